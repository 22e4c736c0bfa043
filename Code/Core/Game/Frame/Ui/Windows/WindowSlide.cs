namespace Velquor.Core;

/// <summary>The pace of windows that slide in from an edge of the screen, and out again.</summary>
internal static class WindowSlide
{
    private const float FirstSpeed = 5000, LeastStep = 2, Overshoot = 4;

    /// <summary>The pixels slid after this frame: fast at first, slow at the end. The engine's windows do not slide and are there at once.</summary>
    public static float Advance(float slid, float width) =>
        UiNative25.Active || width <= 0 ? width + Overshoot : slid + Math.Max(LeastStep, CQ7Base.s_fSecPerFrm * FirstSpeed * (width - slid) / width);
}
