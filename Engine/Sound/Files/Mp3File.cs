/*
 * Decodes MP3 through NLayer, whose reader takes the bytes as a stream and keeps the place.
 */
using NLayer;

namespace Ombra;

internal sealed class Mp3File : SoundFile
{
    private readonly MpegFile reader;

    internal Mp3File(ReadOnlyMemory<byte> bytes)
    {
        reader = new MpegFile(new BytesStream(bytes));
        (Rate, Channels) = (reader.SampleRate, reader.Channels);
        // The reader counts bytes of decoded floats: 80 in stereo are 10 frames.
        Length = reader.Length / sizeof(float) / Math.Max(1, Channels);
    }

    internal override int Read(float[] samples) => reader.ReadSamples(samples, 0, samples.Length / Channels * Channels);

    internal override void Rewind() => reader.Position = 0;
}
