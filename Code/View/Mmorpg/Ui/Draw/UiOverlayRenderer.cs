using System.Diagnostics;

namespace Velquor.View;

/// <summary>Shows what the game's windows draw by themselves, each thing as an element below the engine's node of its window.</summary>
/// <remarks>A frame that draws the same as the one before changes nothing: elements are used again, and compare what they show.</remarks>
[Order(late: 40)]
public sealed partial class UiOverlayRenderer : Component
{
    private const int Operations = 1024, Points = 256;
    private const double Newest = 0.02;

    private readonly UiStateMaterials _materials = new();
    private (uint State, bool UseTex, bool Daire) _matKey;
    private Material? _matLast;
    private bool _installed;
    private UiHost? _host;
    private Func<CQ7UIBase, int>? _layerKey;

    /// <summary>What the windows record.</summary>
    public static UiDrawList? Ops { get; private set; }

    /// <summary>The camera of the world, whose part of the window the windows take too.</summary>
    public Camera? WorldCamera { get; private set; }

    /// <summary>The time of the last frame, a running mean, and the longest, in milliseconds.</summary>
    public double LastMs { get; private set; }
    public double AvgMs { get; private set; }
    public double MaxMs { get; private set; }

    /// <summary>Becomes the one who hears what the windows draw.</summary>
    public static void InstallSink() => UiDraw.Sink = Ops ??= new UiDrawList(Operations, Points);

    /// <summary>Begins to draw.</summary>
    public void Install(Camera? worldCamera)
    {
        (WorldCamera, _installed) = (worldCamera, true);
        InstallSink();
    }

    protected override void OnCreate() => UiAfterPost.Install();

    protected override void OnLateUpdate()
    {
        if (!_installed)
            return;
        var start = Stopwatch.GetTimestamp();
        try
        {
            Build();
        }
        finally
        {
            LastMs = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            AvgMs = AvgMs > 0 ? Newest * LastMs + (1 - Newest) * AvgMs : LastMs;
            MaxMs = Math.Max(MaxMs, LastMs);
        }
    }

    protected override void OnDestroy()
    {
        _materials.Release();
        if (_layerKey != null && CUIManager.s_LayerOf25 == _layerKey)
            CUIManager.s_LayerOf25 = null;
    }

    /// <summary>Shows the last frame that the windows have finished.</summary>
    private void Build()
    {
        if (!_host)
        {
            _host = UiHost.Ensure(Entity, Layers.Gui);
            SortWorldBehind();
        }
        if (!WorldCamera)
            return;
        var camera = UiCamera.Sync(WorldCamera);
        _host.Canvases.SyncCamera(camera, camera.Near + 0.01f);
        var shown = VirtualScreen.ViewportPixels(Graphics.Width, Graphics.Height);
        Feed(scaled: (shown.Width, shown.Height) != (VirtualScreen.VirtualW, VirtualScreen.VirtualH));
    }

    // Nearly all pictures are drawn alike.
    private Material? MaterialOf(uint state, bool useTex, bool daire)
    {
        if ((state & UiOpState.Valid) == 0)
            return null;
        var wanted = (state & ~(UiOpState.ScreenClear | UiOpState.RawOk | UiOpState.MagLinear), useTex, daire);
        if (!_matLast || wanted != _matKey)
            (_matKey, _matLast) = (wanted, _materials.For(wanted.Item1, useTex, daire));
        return _matLast;
    }

    // Labels that stand at something in the world lie behind all windows.
    private void SortWorldBehind()
    {
        if (CUIManager.s_LayerOf25 is not { } key)
            return;
        CUIManager.s_LayerOf25 = _layerKey = ui => UiLayerRules.IsWorldAnchored(ui) ? UiLayerRules.WorldKey : key(ui);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Ops = null;
}
