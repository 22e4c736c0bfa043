namespace Ombra;

/// <summary>How a group of a <see cref="SoundMixer"/> is stored.</summary>
[Stored]
public sealed class SoundBus
{
    /// <summary>Its name after those of the groups around it, as in "Master/Music".</summary>
    public string Path = "";

    /// <summary>The name under which its volume can be set, or empty.</summary>
    public string Parameter = "";

    public float Decibels;
}
