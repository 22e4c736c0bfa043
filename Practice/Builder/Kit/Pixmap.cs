using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>A picture as red, green, blue and alpha bytes, rows from the top. Unlike Skia's, its clear pixels keep their colour.</summary>
internal sealed class Pixmap(int width, int height)
{
    public int Width => width;

    public int Height => height;

    public byte[] Rgba { get; } = new byte[width * height * 4];

    private SKImageInfo Info => new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    public Vector4 this[int x, int y]
    {
        get
        {
            var at = (y * width + x) * 4;
            return new Vector4(Rgba[at], Rgba[at + 1], Rgba[at + 2], Rgba[at + 3]) / 255;
        }
        set
        {
            var at = (y * width + x) * 4;
            var bytes = Vector4.Clamp(value, Vector4.Zero, Vector4.One) * 255 + new Vector4(.5f);
            Rgba[at] = (byte)bytes.X;
            Rgba[at + 1] = (byte)bytes.Y;
            Rgba[at + 2] = (byte)bytes.Z;
            Rgba[at + 3] = (byte)bytes.W;
        }
    }

    /// <summary>Asks for the colour in the middle of each pixel, with u and v from 0 to 1, on all cores.</summary>
    public static Pixmap Paint(int width, int height, Func<float, float, Vector4> colorAt)
    {
        var picture = new Pixmap(width, height);
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                picture[x, y] = colorAt((x + .5f) / width, (y + .5f) / height);
        });
        return picture;
    }

    /// <summary>What is drawn with Skia on a clear ground.</summary>
    public static unsafe Pixmap Draw(int width, int height, Action<SKCanvas> draw)
    {
        var picture = new Pixmap(width, height);
        using var surface = SKSurface.Create(picture.Info.WithAlphaType(SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        fixed (byte* pixels = picture.Rgba)
            surface.ReadPixels(picture.Info, (nint)pixels, width * 4, 0, 0);
        return picture;
    }

    public static SKColor ToSkia(Vector3 color, float alpha = 1)
    {
        var bytes = Vector4.Clamp(new Vector4(color, alpha), Vector4.Zero, Vector4.One) * 255;
        return new SKColor((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
    }

    /// <summary>The pixel at a texture coordinate; the picture repeats.</summary>
    public Vector4 At(Vector2 uv) => this[(int)((uv.X - MathF.Floor(uv.X)) * width) % width, (int)((uv.Y - MathF.Floor(uv.Y)) * height) % height];

    /// <summary>The sum of a block of pixels, their colours weighted by their alpha.</summary>
    public Vector4 Sum(int left, int top, int wide, int high)
    {
        var sum = Vector4.Zero;
        for (var y = top; y < top + high; y++)
        {
            for (var x = left; x < left + wide; x++)
            {
                var pixel = this[x, y];
                sum += pixel with { W = 1 } * pixel.W;
            }
        }
        return sum;
    }

    /// <summary>So many times smaller on each side.</summary>
    public Pixmap Shrunk(int times) => Paint(width / times, height / times, (u, v) =>
    {
        var sum = Sum((int)(u * (width / times)) * times, (int)(v * (height / times)) * times, times, times);
        return sum.W > 0 ? new Vector4(sum.AsVector3() / sum.W, sum.W / (times * times)) : default;
    });

    public SKImage ToImage() => SKImage.FromPixelCopy(Info, Rgba);

    /// <summary>Packed fast rather than small: most only go on to the package writer.</summary>
    public byte[] ToPng()
    {
        using var image = ToImage();
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        return data.ToArray();
    }

    /// <summary>A BMP file of three bytes a pixel. The width is a multiple of 4.</summary>
    public byte[] ToBitmap() => ZUWriter.ToArray(writer =>
    {
        const int fileHead = 14, pictureHead = 40, onePlaneOf24Bits = 24 << 16 | 1;
        var bytes = Width * Height * 3;
        writer.WriteArray("BM"u8);
        writer.WriteArray([fileHead + pictureHead + bytes, 0, fileHead + pictureHead]);
        writer.WriteArray([pictureHead, Width, Height, onePlaneOf24Bits, 0, bytes, 0, 0, 0, 0]);
        // From the lowest row up, and blue first.
        writer.WriteArray<byte>([.. Rgba.Chunk(4 * Width).Reverse().SelectMany(row => row.Chunk(4)).SelectMany(pixel => pixel.Take(3).Reverse())]);
    });

    /// <summary>What a texture file of the game shows.</summary>
    public static Pixmap Read(DataFile file)
    {
        var texture = Q7TextureFile.Load(new ZUReader(file.Content, file.Name));
        var picture = new Pixmap(texture.Width, texture.Height);
        texture.DecodeRgba32(0).CopyTo(picture.Rgba, 0);
        return picture;
    }

    /// <summary>The picture as a texture file of the game.</summary>
    public byte[] ToTexture(string name, D3DFormat format, bool mips) => TextureFileWriter.Write(name, Rgba, width, height, format, mips);
}
