namespace Ombra;

/// <summary>Plays one clip, flat or from where its entity stands.</summary>
public sealed class SoundVoice : Component
{
    private Playback? playback;

    /// <summary>What the next <see cref="Play"/> plays.</summary>
    [Stored] public SoundClip? Clip { get; set; }

    [Stored] public float Volume { get; set; } = 1;
    [Stored] public bool Loop { get; set; }

    /// <summary>0 = the same everywhere, 1 = from its place in the world.</summary>
    [Stored] public float Spatial { get; set; }

    [Stored] public SoundGroup? Group { get; set; }

    /// <summary>Volume over distance, as a share of <see cref="MaxDistance"/>; none = evenly down to nothing there.</summary>
    public Curve? Rolloff { get; set; }

    [Stored] public float MaxDistance { get; set; } = 500;

    /// <summary>True from the call of <see cref="Play"/> until the last sample.</summary>
    public bool Playing => playback is { Ended: false };

    /// <summary>What the last <see cref="Play"/> began; none after <see cref="Stop"/>.</summary>
    internal Playback? Playback => playback;

    /// <summary>Plays the clip from its beginning, and as the voice is set at the end of the frame; nothing while it does not run.</summary>
    public void Play()
    {
        Stop();
        if (!Running || !Clip)
            return;
        playback = new Playback(Clip.Open());
        Sound.Add(this);
    }

    public void Stop()
    {
        playback?.Stop();
        playback = null;
    }

    protected override void OnDisable() => Stop();

    /// <summary>Tells the mixer how the voice is heard now; false when nothing plays.</summary>
    internal bool Follow(Entity? ears)
    {
        if (playback is not { Ended: false } sounding)
            return false;
        sounding.Samples.Loop = Loop;
        float volume = Volume * (Group ? Group.Gain : 1), side = 0;
        if (Spatial > 0 && ears is not null)
        {
            var way = Entity.Position - ears.Position;
            float distance = way.Length(), share = distance / MaxDistance;
            volume *= 1 + Spatial * ((Rolloff?.At(share) ?? Math.Clamp(1 - share, 0, 1)) - 1);
            if (distance > 0)
                side = Math.Clamp(Spatial * Vector3.Dot(way, ears.Right) / distance, -1, 1);
        }
        // A place that is no number would spoil all that is heard.
        if (!float.IsFinite(volume + side))
            (volume, side) = (0, 0);
        // Both together are as strong wherever it is.
        (sounding.Left, sounding.Right) = (volume * MathF.Sqrt(1 - side), volume * MathF.Sqrt(1 + side));
        sounding.Begin();
        return true;
    }
}
