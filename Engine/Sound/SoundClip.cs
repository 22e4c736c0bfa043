namespace Ombra;

/// <summary>A sound that voices play.</summary>
public sealed class SoundClip : EngineObject
{
    internal SoundClip() { }

    /// <summary>In seconds.</summary>
    public float Length { get; internal set; }

    /// <summary>Samples a second.</summary>
    public int Rate { get; internal set; }

    public int Channels { get; internal set; }

    /// <summary>Decoded in small pieces while it plays.</summary>
    public bool Streamed { get; internal set; }
}
