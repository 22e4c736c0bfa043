/*
 * Decodes Ogg Vorbis through NVorbis, whose reader keeps the place.
 */
using NVorbis;

namespace Ombra;

internal sealed class VorbisFile : SoundFile
{
    private readonly VorbisReader reader;

    internal VorbisFile(ReadOnlyMemory<byte> bytes)
    {
        reader = new VorbisReader(new BytesStream(bytes));
        Rate = reader.SampleRate;
        Channels = reader.Channels;
        Length = reader.TotalSamples;
    }

    /// <summary>
    /// Asks for whole frames only: room for 5 samples in stereo becomes 4.
    /// </summary>
    internal override int Read(float[] samples) => reader.ReadSamples(samples, 0, samples.Length / Channels * Channels);

    internal override void Rewind() => reader.SeekTo(0);
}
