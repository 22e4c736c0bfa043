using System.Buffers.Binary;
using TextureFormat = Velquor.Content.Formats.TextureFormat;

namespace Velquor.View;

// Pictures in the formats of other programs.
public static partial class OmbraHostHooks
{
    private const int TgaHeader = 18, TgaPlain = 2, TgaRuns = 10;
    private const int BmpHeader = 54;

    /// <summary>Takes a picture file apart: four bytes for each pixel, the top row first. False when it is damaged, or none.</summary>
    /// <param name="data">The whole file.</param>
    /// <param name="name">Its name, whose end tells TGA and BMP.</param>
    /// <param name="rgba">The pixels; what a file that was cut short lacks stays clear.</param>
    /// <param name="w">The width.</param>
    /// <param name="h">The height.</param>
    internal static bool DecodeImage(byte[] data, string name, out byte[]? rgba, out int w, out int h)
    {
        var kind = Path.GetExtension(name).ToLowerInvariant();
        if (kind == ".tga")
            return DecodeTga(data, out rgba, out w, out h);
        if (kind == ".bmp")
            return DecodeBmp(data, out rgba, out w, out h);
        rgba = null;
        w = 0;
        h = 0;
        try
        {
            if (Texture.ReadImage(data, topFirst: true) is not { } image)
                return false;
            (w, h, rgba) = image;
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Warn($"Velquor decode {name}: {e.Message}");
            return false;
        }
    }

    /// <summary>Decodes a TGA with 24 or 32 bits for each pixel.</summary>
    private static bool DecodeTga(ReadOnlySpan<byte> d, out byte[]? rgba, out int w, out int h)
    {
        rgba = null;
        w = 0;
        h = 0;
        if (d.Length < TgaHeader)
            return false;
        int type = d[2], px = d[16] / 8;
        (w, h) = (Word(d, 12), Word(d, 14));
        if (type is not (TgaPlain or TgaRuns) || d[16] is not (24 or 32) || !Fits(w, h))
            return false;

        var colorMap = d[1] == 0 ? 0 : (d[7] + 7) / 8 * Word(d, 5);
        var p = TgaHeader + d[0] + colorMap;
        var topFirst = (d[17] & 32) != 0;
        rgba = new byte[w * h * 4];
        for (int c = 0, pixels = w * h; c < pixels && p < d.Length;)
        {
            // What is not packed is read as one long row of single pixels.
            var n = pixels;
            var isRun = false;
            if (type == TgaRuns)
                (n, isRun) = ((d[p] & 127) + 1, d[p++] > 127);
            for (var end = Math.Min(pixels, c + n); c < end; c++)
            {
                var row = topFirst ? c / w : h - 1 - c / w;
                Pix(d, p, px, rgba, row * w + c % w);
                if (!isRun)
                    p += px;
            }
            if (isRun)
                p += px;
        }
        return true;
    }

    /// <summary>Decodes a BMP that is not packed, with a palette or with 24 or 32 bits for each pixel.</summary>
    private static bool DecodeBmp(ReadOnlySpan<byte> d, out byte[]? rgba, out int w, out int h)
    {
        rgba = null;
        w = 0;
        h = 0;
        if (d.Length < BmpHeader || !d.StartsWith("BM"u8))
            return false;
        int start = Long(d, 10), palette = 14 + Long(d, 14), height = Long(d, 22), bits = Word(d, 28);
        // The height is negative when the top row comes first.
        (w, h) = (Long(d, 18), height < 0 ? -height : height);
        if (Long(d, 30) != 0 || bits is not (8 or 24 or 32) || !Fits(w, h) || start < 0 || palette < 14)
            return false;

        var px = bits / 8;
        long stride = (bits * w + 31) / 32 * 4;
        rgba = new byte[w * h * 4];
        for (var y = 0; y < h; y++)
        {
            var row = start + stride * (height < 0 ? y : h - 1 - y);
            for (var x = 0; x < w; x++)
            {
                var p = row + x * px;
                if (p >= d.Length)
                    break;
                if (px == 1)
                    Pix(d, palette + 4L * d[(int)p], 3, rgba, y * w + x);
                else
                    Pix(d, p, px, rgba, y * w + x);
            }
        }
        return true;
    }

    // One pixel, stored blue first, with its alpha when it has four bytes. Of one that is cut off nothing is taken.
    private static void Pix(ReadOnlySpan<byte> d, long p, int px, byte[] o, int n)
    {
        if (p + px > d.Length)
            return;
        var from = d.Slice((int)p, px);
        o[4 * n] = from[2];
        o[4 * n + 1] = from[1];
        o[4 * n + 2] = from[0];
        o[4 * n + 3] = px == 4 ? from[3] : (byte)255;
    }

    // Negative sides are beyond it too.
    private static bool Fits(int w, int h) => (uint)w <= TextureFormat.MaxSide && (uint)h <= TextureFormat.MaxSide;

    private static int Word(ReadOnlySpan<byte> d, int at) => BinaryPrimitives.ReadUInt16LittleEndian(d[at..]);

    private static int Long(ReadOnlySpan<byte> d, int at) => BinaryPrimitives.ReadInt32LittleEndian(d[at..]);
}
