namespace Ombra;

/// <summary>Plays one clip, flat or from where its entity stands.</summary>
public sealed class SoundVoice : Component
{
    [Stored] public SoundClip? Clip { get; set; }
    [Stored] public float Volume { get; set; } = 1;
    [Stored] public bool Loop { get; set; }

    /// <summary>0 = the same everywhere, 1 = from its place in the world.</summary>
    [Stored] public float Spatial { get; set; }

    [Stored] public SoundGroup? Group { get; set; }

    /// <summary>Volume over distance, as a share of <see cref="MaxDistance"/>.</summary>
    public Curve? Rolloff { get; set; }

    [Stored] public float MaxDistance { get; set; } = 500;

    /// <summary>True from the call of <see cref="Play"/> until the last sample.</summary>
    public bool Playing => false;

    public void Play() { }

    public void Stop() { }
}
