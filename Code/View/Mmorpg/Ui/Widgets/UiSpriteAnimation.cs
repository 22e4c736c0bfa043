/*
 * Steps a GuiImage through an array of sprites on real time. Play starts at the first frame,
 * OnUpdate collects time and hands each due step to Show, and looping decides whether the end
 * wraps round or stops.
 */
namespace Velquor.View;

/// <summary>Shows sprites one after the other.</summary>
public sealed class UiSpriteAnimation : Component
{
    private const float DefaultRate = 30;

    public GuiImage? target;
    public Sprite[] frames = [];

    /// <summary>Frames a second.</summary>
    public float fps = DefaultRate;

    public bool loop = true;
    public bool playOnEnable = true;

    private float _t;
    private int _i;
    private bool _playing;

    public int Frame => _i;
    public bool IsPlaying => _playing;

    /// <summary>Begins with the first frame.</summary>
    public void Play()
    {
        (_t, _playing) = (0, frames.Length > 0);
        Show(0);
    }

    /// <summary>The frame that shows stays.</summary>
    public void Stop() => _playing = false;

    /// <summary>Stops at a frame.</summary>
    public void SetFrame(int index)
    {
        _playing = false;
        // The inner Max keeps the upper bound at 0 for an empty array, since Math.Clamp throws
        // when it lies below the lower one.
        Show(Math.Clamp(index, 0, Math.Max(frames.Length - 1, 0)));
    }

    protected override void OnEnable()
    {
        if (playOnEnable)
            Play();
    }

    protected override void OnDisable() => _playing = false;

    protected override void OnUpdate()
    {
        if (!_playing || frames.Length < 2)
            return;
        _t += Clock.RealDelta;
        var period = 1 / (fps > 0 ? fps : DefaultRate);
        if (_t < period)
            return;
        // The rest is carried over: at 5 fps the period is 0.2 s, so 0.25 s shows one new frame
        // and leaves 0.05 s.
        _t -= period;
        if (_i + 1 < frames.Length)
            Show(_i + 1);
        else if (loop)
            Show(0);
        else
            _playing = false;
    }

    private void Show(int index)
    {
        _i = index;
        if (target && index < frames.Length)
            target.Sprite = frames[index];
    }
}
