namespace Velquor.Content.Formats;

/// <summary>One animation of a character: a stretch of its skeleton's tracks, in frames.</summary>
public sealed class Q7AnimData
{
    public string Name { get; set; } = "";

    public float FrameStart { get; set; }

    public float FrameEnd { get; set; }

    public float FramesPerSec { get; set; } = 30;

    /// <summary>From here to <see cref="PlugTraceEnd"/> a weapon draws its trail.</summary>
    public float PlugTraceStart { get; set; }

    public float PlugTraceEnd { get; set; }

    public float Sound0 { get; set; }

    public float Sound1 { get; set; }

    /// <summary>Seconds of blending from the animation before.</summary>
    public float TimeBlend { get; set; } = 0.25f;

    public int BlendFlags { get; set; }

    /// <summary>The frames at which an attack strikes.</summary>
    public float Strike0 { get; set; }

    public float Strike1 { get; set; }
}
