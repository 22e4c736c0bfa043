namespace Velquor.View;

/// <summary>
/// Shows the game's effects on the engine. What they draw in a frame is gathered in one mesh, with one draw for each run of primitives
/// that look alike. Effects that the catalog knows are played from its templates.
/// </summary>
[Order(late: 60)]
public sealed partial class FxPlayer : Component, IFxView
{
    public const int FxLayer = Layers.Effects;

    /// <summary>Set in the handles of the <see cref="ParticleFxAdapter"/>.</summary>
    public const int ParticleBit = 0x40000000;

    /// <summary>The layer of all effects; below 0 the world's camera decides.</summary>
    public static int LayerOverride = -1;

    private static readonly int s_HdrId = Shader.Id("_VelquorFxHdr");
    private static bool? s_HdrWritten;

    private readonly FxPool _pool = new();
    private readonly HandleTable<Inst> _handles = new();

    public static FxPlayer? Instance { get; private set; }

    /// <summary>Whether the game's effects come here.</summary>
    public static new bool Enabled => Instance && ReferenceEquals(CQ7FXView.s_View, Instance);

    /// <summary>Whether effects may be brighter than white.</summary>
    public static bool Hdr { get; private set; }

    public Camera? WorldCamera { get; private set; }

    /// <summary>Has the game's effects, translucent primitives and shadows drawn for a camera.</summary>
    public static FxPlayer? Install(Entity? host, Camera? worldCamera)
    {
        if (!host)
            return null;
        var player = host.GetOrAdd<FxPlayer>();
        (player.WorldCamera, Instance) = (worldCamera, player);
        ParticleFxAdapter.Install(player);
        CQ7FXView.s_View = player;
        CQ7AlphaPrimitiveManager.HostDraw = CQ7FXView.DrawAlphaPrimitive;
        return player;
    }

    public static void ApplyHdr(bool on)
    {
        Hdr = on;
        if (s_HdrWritten == on)
            return;
        s_HdrWritten = on;
        Globals.Set(s_HdrId, on ? 1 : 0);
        ParticleFxAdapter.Instance?.SetHdr(on);
    }

    public int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target)
    {
        Plays++;
        if (ParticleFxAdapter.Instance?.Play(key, pos, dir, scale, target) is >= 0 and var handle)
            return handle | ParticleBit;
        return _handles.Add(new Inst { Key = key, Pos = pos, Dir = dir, Scale = scale, Target = target });
    }

    public void SetPosition(int handle, __Vector3 pos, __Vector3 dir)
    {
        if (handle >= ParticleBit)
            ParticleFxAdapter.Instance?.SetPosition(handle - ParticleBit, pos, dir);
        else if (_handles.Has(handle))
            (_handles[handle].Pos, _handles[handle].Dir) = (pos, dir);
    }

    public void Trigger(int handle)
    {
        if (handle >= ParticleBit)
            ParticleFxAdapter.Instance?.Trigger(handle - ParticleBit);
    }

    public void Stop(int handle, bool immediately)
    {
        if (handle >= ParticleBit)
            ParticleFxAdapter.Instance?.Stop(handle - ParticleBit, immediately);
        else if (immediately)
            _handles.Remove(handle);
        else if (_handles.Has(handle))
            _handles[handle].Stopping = true;
    }

    public void SetHdr(bool on) => ApplyHdr(on);

    protected override void OnLateUpdate()
    {
        try
        {
            Flush();
        }
        finally
        {
            ResetFrame();
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(CQ7FXView.s_View, this))
            CQ7FXView.s_View = null;
        if (ReferenceEquals(Instance, this))
            Instance = null;
        _pool.Dispose();
    }

    // The collector has set the device's states; its primitives then take the road of all others.
    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Instance = null;
        LayerOverride = -1;
        Hdr = false;
        s_HdrWritten = null;
        s_Last = default;
        TotalPrims = 0;
        TotalDraws = 0;
        Plays = 0;
    }

    // An effect that the game draws itself. Nothing is drawn from this.
    private struct Inst
    {
        public bool Stopping;
        public string Key;
        public __Vector3 Pos, Dir;
        public float Scale;
        public int Target;
    }
}
