namespace Ombra;

/// <summary>A picture on the graphics card. Its first data row lies at v = 0.</summary>
public class Texture : EngineObject
{
    private static Texture? white;

    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba8, int mips = 1) =>
        (Width, Height, Format, Mips) = (width, height, format, mips);

    public static Texture White => white ??= new Texture(1, 1) { Name = "white" };

    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public int Mips { get; }
    public TextureFormat Format { get; }

    public TextureWrap Wrap { get; set; }
    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    /// <summary>The first data row is the top of the picture. Only sprites turn by it.</summary>
    public bool TopFirst { get; set; }

    /// <summary>The pixels can be read back.</summary>
    public bool Readable { get; protected set; }

    /// <summary>The group whose mip limit holds.</summary>
    public string Group { get; set; } = "";

    /// <summary>Refills a level; nothing is allocated.</summary>
    public void Set(ReadOnlySpan<byte> data, int level = 0) { }

    /// <summary>Uploads what was set, and keeps or drops the copy in memory.</summary>
    public void Finish(bool keepPixels) => Readable = keepPixels;

    /// <summary>The pixels of a level, first data row first; none when they cannot be had any more.</summary>
    public byte[]? Pixels(int level = 0) => null;

    /// <summary>A part of the picture at another size, worked out on the processor; RGBA, bottom row first.</summary>
    public byte[] Sample(RectF rect, int width, int height) => new byte[width * height * 4];

    /// <summary>A texture from the bytes of a PNG or JPEG; none when they are damaged.</summary>
    public static Texture? FromImage(ReadOnlySpan<byte> bytes) => null;

    public byte[] ToPng() => [];
}
