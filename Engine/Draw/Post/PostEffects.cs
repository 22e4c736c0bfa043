namespace Ombra;

/// <summary>A glow around what is brighter than the threshold. Only a camera with <see cref="Camera.Hdr"/> has anything above 1.</summary>
[Stored]
public sealed class PostBloom
{
    public bool Active;
    public float Threshold = 1, Intensity = 0.5f;

    /// <summary>How wide the glow is, 0 to 1.</summary>
    public float Scatter = 0.7f;

    /// <summary>Nothing counts as brighter than this.</summary>
    public float Clamp = 65_000;

    /// <summary>By how much its largest picture is smaller than the camera's, and how many pictures there are at most, each half the last.</summary>
    public int Downscale = 2, MaxIterations = 6;
}

/// <summary>A neutral curve: it leaves dark and middle tones alone, and bends the brightest so that they do not burn out.</summary>
[Stored]
public sealed class PostTone
{
    public bool Active;
}

[Stored]
public sealed class PostColor
{
    public bool Active;

    /// <summary>In stops: 1 doubles the light.</summary>
    public float Exposure;

    /// <summary>Percent more, or less.</summary>
    public float Contrast, Saturation;

    public Color Filter = Color.White;
}

/// <summary>Darker corners.</summary>
[Stored]
public sealed class PostVignette
{
    public bool Active;
    public float Intensity = 0.2f, Smoothness = 0.45f;
}
