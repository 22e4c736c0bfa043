/*
 * Swaps a renderer's shared material as time passes. Enabled flipbooks stand in a static list and
 * make sure that the driver exists; each call of Step then advances the position by the seconds
 * given and touches the renderer only when another frame is due.
 */
namespace Velquor.View;

/// <summary>Shows a thing in one material after the other, round and round. <see cref="ZUWorldAnimDriver"/> steps all.</summary>
public sealed class ZUTextureFlipbook : Component
{
    private const float SlowestFps = 0.01f;

    internal static readonly List<ZUTextureFlipbook> s_Active = [];

    public Material[] frames = [];
    public float fps = 10;

    private Renderer? _renderer;
    private float _frame;
    /// <summary>
    /// No frame has this number, so the first step sets a material.
    /// </summary>
    private int _shown = -1;

    public void Step(float seconds)
    {
        if (!_renderer || frames.Length == 0)
            return;
        // The remainder keeps the position below the frame count: with 4 frames at 10 fps, 3.95
        // and 0.1 seconds give 0.95, the first frame again.
        _frame = (_frame + Math.Max(fps, SlowestFps) * seconds) % frames.Length;
        if ((int)_frame != _shown)
            _renderer.Shared = frames[_shown = (int)_frame];
    }

    protected override void OnCreate() => VelquorWorldRules.ExcludeFromGpuDriven(_renderer = Entity.Get<Renderer>());

    protected override void OnEnable()
    {
        s_Active.Add(this);
        ZUWorldAnimDriver.Ensure();
    }

    protected override void OnDisable() => s_Active.Remove(this);

    [Reset(Lifetime.Host)]
    private static void Reset() => s_Active.Clear();
}
