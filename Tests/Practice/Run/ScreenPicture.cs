using System.Buffers.Binary;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>Reads the picture of a whole screen out of an X window dump.</summary>
internal static class ScreenPicture
{
    // Numbers of the header, by their place in it
    private const int HeaderSize = 0, Width = 4, Height = 5, LineBytes = 12, Colors = 19;
    private const int ColorBytes = 12;

    public static SKBitmap Read(string dump)
    {
        using var file = File.Open(dump, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        int Number(int place) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(place * sizeof(int)));

        var picture = new SKBitmap(Number(Width), Number(Height), SKColorType.Bgra8888, SKAlphaType.Opaque);
        var start = Number(HeaderSize) + Number(Colors) * ColorBytes;
        Marshal.Copy(bytes, start, picture.GetPixels(), Number(LineBytes) * Number(Height));
        return picture;
    }

    /// <summary>The pixels of a part, line by line.</summary>
    public static SKColor[] Part(SKBitmap picture, SKRectI part)
    {
        using var pixels = new SKBitmap();
        Assert.True(picture.ExtractSubset(pixels, part));
        return pixels.Pixels;
    }
}
