namespace Ombra;

/// <summary>A sound that voices play.</summary>
public sealed class SoundClip : EngineObject
{
    private readonly Lock gate = new();
    private readonly short[] samples; // none of a streamed one
    private readonly int soundChannels; // of the samples
    private ReadOnlyMemory<byte> file;

    internal SoundClip(SoundFile file, ReadOnlyMemory<byte> bytes, short[]? samples)
    {
        Length = file.Length / (float)file.Rate;
        Rate = file.Rate;
        Channels = file.Channels;
        Streamed = samples is null;
        this.file = bytes;
        this.samples = samples ?? [];
        soundChannels = Math.Min(2, file.Channels);
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>Samples a second.</summary>
    public int Rate { get; }

    public int Channels { get; }

    /// <summary>Decoded in small pieces while it plays.</summary>
    public bool Streamed { get; }

    public override long MemoryBytes => samples.Length * sizeof(short);

    /// <summary>The sound from its beginning.</summary>
    internal Samples Open() => Streamed ? new StreamedSamples(this, soundChannels) : new StoredSamples(samples, soundChannels);

    /// <summary>Reads on in the file, which stays there meanwhile; 0 when there is nothing more, also because the clip is gone.</summary>
    internal int Read(ref SoundDecoder? decoder, Span<short> into, bool loop)
    {
        lock (gate)
        {
            if (file.IsEmpty)
                return 0;
            decoder ??= new SoundDecoder(SoundFile.Open(file));
            decoder.Loop = loop;
            return decoder.Read(into);
        }
    }

    // The bytes belong to a package that may be closed now.
    private protected override void Free()
    {
        lock (gate)
            file = default;
    }
}
