namespace Ombra;

/// <summary>A sound file, read piece by piece from its beginning.</summary>
internal abstract class SoundFile
{
    /// <summary>Frames a second. A frame has one sample for each channel.</summary>
    internal int Rate { get; private protected init; }

    internal int Channels { get; private protected init; }

    /// <summary>In frames, as the file tells it.</summary>
    internal long Length { get; private protected init; }

    /// <summary>Fills the buffer with whole frames, as far as there are any; 0 at the end.</summary>
    internal abstract int Read(float[] samples);

    /// <summary>Goes back to the beginning.</summary>
    internal abstract void Rewind();

    /// <summary>Opens whatever file the bytes are.</summary>
    /// <exception cref="InvalidDataException">They are no sound, or a damaged one.</exception>
    internal static SoundFile Open(ReadOnlyMemory<byte> bytes)
    {
        SoundFile file;
        try
        {
            file = bytes.Span.StartsWith("OggS"u8) ? new VorbisFile(bytes) : bytes.Span.StartsWith("RIFF"u8) ? new WaveFile(bytes) : new Mp3File(bytes);
        }
        catch (Exception e) when (e is not (InvalidDataException or OutOfMemoryException))
        {
            // The decoders trust what they read, and fail in many ways.
            throw new InvalidDataException($"The sound cannot be read: {e.Message}", e);
        }
        if (file.Rate is < 1000 or > 384_000 || file.Channels is < 1 or > 8 || file.Length < 0)
            throw new InvalidDataException($"No sound has {file.Channels} channels of {file.Rate} samples a second.");
        return file;
    }
}
