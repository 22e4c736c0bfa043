namespace Ombra;

/// <summary>A picture on the graphics card. Its first data row lies at v = 0.</summary>
public partial class Texture : EngineObject
{
    private static Texture? white;

    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba8, int mips = 1)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(mips, 1);
        Width = width;
        Height = height;
        Format = format;
        Mips = mips;
    }

    public static Texture White
    {
        get
        {
            white ??= new Texture(1, 1) { Name = "white" };
            if (!white.Stored)
                white.Set([255, 255, 255, 255]);
            return white;
        }
    }

    public int Width { get; protected set; }
    public int Height { get; protected set; }
    public int Mips { get; }
    public TextureFormat Format { get; }

    public TextureWrap Wrap { get; set; }
    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    /// <summary>The first data row is the top of the picture. Only sprites turn by it.</summary>
    public bool TopFirst { get; set; }

    /// <summary>The part outside which everything is quite clear, for those who draw no more than shows; whole unless its maker says so.</summary>
    public RectF Filled { get; set; } = new(0, 0, 1, 1);

    /// <summary>Whoever made the texture wants to read its pixels.</summary>
    public bool Readable { get; protected set; }

    /// <summary>The group whose mip limit holds.</summary>
    public string Group { get; set; } = "";

    public override long MemoryBytes => Bytes(Format);

    /// <summary>Refills a level; nothing is allocated.</summary>
    /// <exception cref="ArgumentException">There is no such level, or the data are too short for it.</exception>
    public void Set(ReadOnlySpan<byte> data, int level = 0) => Upload(data, level, 0);

    /// <summary>Says that the picture is complete, and whether anybody will read its pixels.</summary>
    public void Finish(bool keepPixels) => Readable = keepPixels;

    /// <summary>Refills a part of the largest level; for formats without blocks.</summary>
    internal void Set(RectI part, ReadOnlySpan<byte> data) => Graphics.Gpu.Upload(Stores(), 0, 0, part, data);

    /// <summary>How many levels there are down to a single pixel.</summary>
    internal static int MostMips(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    internal int LevelBytes(int level) => Format.Bytes(Math.Max(1, Width >> level), Math.Max(1, Height >> level));

    // What the levels of a layer take in a format.
    private long Bytes(TextureFormat format, int first = 0)
    {
        long bytes = 0;
        for (var level = first; level < Mips; level++)
            bytes += format.Bytes(Math.Max(1, Width >> level), Math.Max(1, Height >> level));
        return bytes;
    }
}
