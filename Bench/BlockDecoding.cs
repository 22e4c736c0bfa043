/*
 * Encodes one picture of noise as DXT1 and DXT5, then times the decoding of each. The result is
 * the shortest DXT5 time divided by the shortest time for copying the same 4 MiB of pixels, which
 * makes it depend less on the machine's speed; DXT1 shows only in the remark.
 */
using System.Globalization;

namespace Velquor.Bench;

/// <summary>Decodes a block-compressed picture, as happens to every texture whose pixels are wanted.</summary>
internal sealed class BlockDecoding() : Measurement("block decoding of 1024 x 1024 pixels: times as long as copying them", limit: 150)
{
    private const int Side = 1024;

    private readonly byte[] _rgba = new byte[Side * Side * 4];
    private readonly byte[] _copy = new byte[Side * Side * 4];

    public override double Run()
    {
        // The fixed seed gives the same noise, and so the same blocks, in every run.
        new Random(1).NextBytes(_rgba);
        var (one, five) = (DxtEncoder.Encode(D3DFormat.DXT1, _rgba, Side, Side), DxtEncoder.Encode(D3DFormat.DXT5, _rgba, Side, Side));
        // Decoding overwrites the source picture, which is why both encodings are made beforehand.
        var dxt1 = ShortestOf(20, () => DxtDecoder.DecodeDxt1(one, Side, Side, _rgba));
        var dxt5 = ShortestOf(20, () => DxtDecoder.DecodeDxt5(five, Side, Side, _rgba));
        Remark = string.Create(CultureInfo.InvariantCulture, $"DXT1 {Speed(dxt1):0}, DXT5 {Speed(dxt5):0} megapixels a second");
        return dxt5 / ShortestOf(20, () => _rgba.CopyTo(_copy, 0));
    }

    /// <summary>
    /// The picture has about 1.05 megapixels, so 0.01 seconds gives 105.
    /// </summary>
    private static double Speed(double seconds) => Side * Side / 1e6 / seconds;
}
