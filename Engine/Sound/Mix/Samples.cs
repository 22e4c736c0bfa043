namespace Ombra;

/// <summary>The samples of one playing sound, as the mixer takes them: <see cref="SoundMix.Rate"/> frames a second.</summary>
internal abstract class Samples(int channels)
{
    private volatile bool loop;

    /// <summary>One or two; a frame has one sample for each.</summary>
    internal int Channels => channels;

    /// <summary>Whether the sound begins anew at its end. The main thread sets it.</summary>
    internal bool Loop
    {
        get => loop;
        set => loop = value;
    }

    /// <summary>Nothing comes any more.</summary>
    internal abstract bool Over { get; }

    /// <summary>The next samples, at most this many frames; none at the end, or when they have not been read yet. They hold until the next call.</summary>
    internal abstract ReadOnlySpan<short> Next(int frames);

    /// <summary>Nobody plays them any more.</summary>
    internal virtual void Close() { }
}
