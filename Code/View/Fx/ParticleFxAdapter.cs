using System.Numerics;

namespace Velquor.View;

/// <summary>Plays the effects of the <see cref="FxCatalog"/> as copies of their particle templates, which are kept for the next time.</summary>
[Order(late: 60)]
public sealed class ParticleFxAdapter : Component, IFxView
{
    private const float MostSortingFudge = 50;

    private readonly Dictionary<string, Pool> _pools = [];
    private readonly List<Inst> _active = new(64);
    private readonly HandleTable<Inst> _byHandle = new();
    private Entity _root = null!;
    private bool _hdr;

    public static ParticleFxAdapter? Instance { get; private set; }

    /// <summary>Copies that play or fade.</summary>
    public static int ActiveCount => Instance?._active.Count ?? 0;

    /// <summary>Copies that wait.</summary>
    public static int PooledCount => Instance?._pools.Values.Sum(static pool => pool.Free.Count) ?? 0;

    /// <summary>Copies ever made.</summary>
    public static int Instantiated { get; private set; }

    public static ParticleFxAdapter? Install(FxPlayer? renderer)
    {
        if (!renderer)
            return null;
        CQ7FXMgr.s_fnGorunumIsit87 = static key => Instance?.Isit87(key);
        Instance = renderer.Entity.GetOrAdd<ParticleFxAdapter>();
        Instance.SetHdr(FxPlayer.Hdr);
        return Instance;
    }

    public bool Has(string? key) => FxCatalog.Particle(key) != null;

    /// <summary>The copy that plays under a handle; none when that was given back.</summary>
    public Entity? Get(int handle) => _byHandle.Has(handle) ? _byHandle[handle].Go : null;

    /// <summary>Gives -1 when the effect has no template.</summary>
    public int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target)
    {
        if (FxCatalog.Particle(key) is not { } entry || PoolFor(entry) is not { Template: not null } pool)
            return -1;
        var inst = pool.Free.TryPop(out var idle) ? idle : Create(pool, entry);
        (inst.Entry, inst.CoreReleased) = (entry, false);
        inst.SetLayer(FxPlayer.LayerOverride >= 0 ? FxPlayer.LayerOverride : FxPlayer.FxLayer);
        Place(inst.Go, pos, dir);
        inst.Go.LocalScale = new Vector3((scale > 0 ? scale : 1) * entry.scale);
        inst.Go.Active = true;
        foreach (var system in inst.Systems)
        {
            system.Clear();
            system.Play();
        }
        _active.Add(inst);
        return _byHandle.Add(inst);
    }

    /// <summary>Plays an entry without the game's effects manager.</summary>
    public int PlayDirect(FxCatalogAsset.Entry? entry, __Vector3 pos, __Vector3 dir) => entry == null ? -1 : Play(entry.BundleKey, pos, dir, 1, -1);

    public void SetPosition(int handle, __Vector3 pos, __Vector3 dir)
    {
        if (Get(handle) is { } entity)
            Place(entity, pos, dir);
    }

    /// <summary>Does nothing: a template plays from its start.</summary>
    public void Trigger(int handle)
    {
    }

    /// <summary>Ends the emission of a looping effect; any other one plays to its end. Particles live out their time.</summary>
    public void Stop(int handle, bool immediately)
    {
        if (!_byHandle.Has(handle))
            return;
        var inst = _byHandle[handle];
        if (inst.Entry.loop)
            inst.Systems.ForEach(static system => system.StopEmitting());
        if (!immediately)
            return;
        inst.CoreReleased = true;
        _byHandle.Remove(handle);
    }

    public void SetHdr(bool on) => _hdr = on;

    public bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count) => false;

    /// <summary>Warms an effect up ("ısıt"): loads its template and makes the first copy, so that play does not wait for it.</summary>
    public void Isit87(string? key)
    {
        if (FxCatalog.Particle(key) is not { } entry || PoolFor(entry) is not { Template: not null, Isindi87: false, Free.Count: 0 } pool)
            return;
        pool.Isindi87 = true;
        pool.Free.Push(Create(pool, entry));
    }

    protected override void OnCreate() => _root = new Entity("VelquorParticleFx", Entity);

    protected override void OnLateUpdate()
    {
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            var inst = _active[i];
            if (inst.Go && (!inst.CoreReleased || inst.Systems.Exists(static system => system.AnyAlive)))
                continue;
            _active[i] = _active[^1];
            _active.RemoveAt(_active.Count - 1);
            if (!inst.Go)
                continue;
            inst.Go.Active = false;
            inst.Pool.Free.Push(inst);
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    private static void Place(Entity entity, __Vector3 pos, __Vector3 dir)
    {
        var forward = dir.ToEngine();
        entity.Position = pos.ToEngine();
        entity.Rotation = forward.LengthSquared() > FxPlayer.NoDirection ? Num.Look(forward, Vector3.UnitY) : Quaternion.Identity;
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Instance = null;
        Instantiated = 0;
        CQ7FXMgr.s_fnGorunumIsit87 = null;
    }

    // A template that cannot be loaded gets a pool too, so that it is tried and logged once.
    private Pool? PoolFor(FxCatalogAsset.Entry entry)
    {
        var address = _hdr && !string.IsNullOrEmpty(entry.hdrAddress) ? entry.hdrAddress : entry.address;
        if (string.IsNullOrEmpty(address))
            return null;
        if (_pools.TryGetValue(address, out var pool))
            return pool;
        var template = FxCatalog.HasAddress(address) ? ContentLoader.Load<Template>(address) : null;
        if (!template)
            EngineLog.Warn($"Velquor: efekt prefab'ı yüklenemedi {address} ({entry.name})");
        return _pools[address] = new Pool(template);
    }

    private Inst Create(Pool pool, FxCatalogAsset.Entry entry)
    {
        var inst = new Inst(pool.Template!.Spawn(_root, active: false), pool) { Entry = entry };
        inst.Go.Name = pool.Template.Name;
        inst.Go.All(inst.Systems, inactive: true);
        inst.Go.Tree(inst.All);
        foreach (var system in inst.Systems)
        {
            system.Shadow = Shadow.Off;
            system.Receives = false;
            system.PlayOnStart = false;
            if (entry.sortingFudge != 0)
                system.SortShift = Math.Clamp(entry.sortingFudge, -MostSortingFudge, MostSortingFudge);
        }
        Instantiated++;
        return inst;
    }

    private sealed class Pool(Template? template)
    {
        public readonly Template? Template = template;
        public readonly Stack<Inst> Free = new(8);

        /// <summary>Warmed up ("ısındı").</summary>
        public bool Isindi87;
    }

    // One copy of a template.
    private sealed class Inst(Entity entity, Pool pool)
    {
        public readonly Entity Go = entity;
        public readonly Pool Pool = pool;
        public readonly List<Particles> Systems = [];
        public readonly List<Entity> All = [];
        public required FxCatalogAsset.Entry Entry;

        /// <summary>The game has given its handle back.</summary>
        public bool CoreReleased;

        public void SetLayer(int layer)
        {
            foreach (var node in All)
                node.Layer = layer;
        }
    }
}
