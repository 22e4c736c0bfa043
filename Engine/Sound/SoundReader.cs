/*
 * Decode opens the file and decodes it whole if it lasts 8 seconds or less; Finish makes the clip
 * from that result. A null sample array marks the clip as streamed, and only then does it keep the
 * file's bytes.
 */
namespace Ombra;

/// <summary>Makes clips of sound files: short ones are decoded at once, long ones while they play.</summary>
internal sealed class SoundReader : IAssetReader<SoundClip>
{
    private const int LongestStored = 8; // seconds

    public object Decode(AssetBlob blob)
    {
        var file = SoundFile.Open(blob.Bytes);
        return (file, blob.Bytes, file.Length > (long)LongestStored * file.Rate ? null : ReadAll(file));
    }

    public SoundClip Finish(object decoded)
    {
        var (file, bytes, samples) = ((SoundFile, ReadOnlyMemory<byte>, short[]?))decoded;
        return new SoundClip(file, samples is null ? bytes : default, samples);
    }

    private static short[] ReadAll(SoundFile file)
    {
        using var decoder = new SoundDecoder(file);
        // The division rounds down, hence one frame more: 44,100 frames at 44,100 Hz in stereo get
        // 48,001 frames, or 96,002 samples.
        var samples = new short[(file.Length * SoundMix.Rate / file.Rate + 1) * decoder.Channels];
        try
        {
            var count = 0;
            // Ends when a read yields 0 or the array is full; the unused rest is cut off below.
            for (var read = 1; read > 0 && count < samples.Length; count += read)
                read = decoder.Read(samples.AsSpan(count));
            return samples[..count];
        }
        catch (Exception e) when (e is not (InvalidDataException or OutOfMemoryException))
        {
            throw new InvalidDataException($"The sound is damaged: {e.Message}", e);
        }
    }
}
