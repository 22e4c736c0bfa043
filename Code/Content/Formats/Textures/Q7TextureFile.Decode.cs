namespace Velquor.Content.Formats;

public sealed partial class Q7TextureFile
{
    /// <summary>The pixels of a level: red, green, blue and alpha bytes, rows as stored or, with <paramref name="flipY"/>, turned over.</summary>
    public byte[] DecodeRgba32(int level, bool flipY = false)
    {
        var (w, h) = (LevelWidth(level), LevelHeight(level));
        if (!IsCompressed && TextureFormat.PixelSize(Format) == 0)
            throw new ZUFormatException("cannot decode format " + Format);
        if (Mips[level].Length < TextureFormat.DecodedFrom(Format, w, h))
            throw new ZUFormatException($"level {level} is shorter than its {w} x {h} pixels");

        var rgba = TextureFormat.DecodeRgba32(Format, Mips[level], w, h);
        if (flipY)
            FlipRows(rgba, w * 4, h);
        return rgba;
    }

    /// <summary>Turns rows of bytes over in place.</summary>
    public static void FlipRows(byte[] data, int rowBytes, int rows)
    {
        var spare = new byte[rowBytes];
        for (var (top, bottom) = (0, rows - 1); top < bottom; top++, bottom--)
        {
            var upper = data.AsSpan(top * rowBytes, rowBytes);
            var lower = data.AsSpan(bottom * rowBytes, rowBytes);
            upper.CopyTo(spare);
            lower.CopyTo(upper);
            spare.CopyTo(lower);
        }
    }
}
