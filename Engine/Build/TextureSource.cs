namespace Ombra;

/// <summary>A picture on its way into a package.</summary>
public sealed class TextureSource
{
    private readonly byte[][] levels;

    /// <param name="width">Of the largest level.</param>
    /// <param name="height">Of the largest level.</param>
    /// <param name="format">How the levels are stored.</param>
    /// <param name="levels">The largest first.</param>
    /// <exception cref="ArgumentException">A level has another length than its size asks for.</exception>
    public TextureSource(int width, int height, TextureFormat format, params byte[][] levels)
    {
        Width = width;
        Height = height;
        Format = format;
        this.levels = levels;
        if (levels.Length == 0 || levels.Length > Texture.MostMips(width, height))
            throw new ArgumentException($"{width} x {height} pixels cannot have {levels.Length} levels.", nameof(levels));
        for (var i = 0; i < levels.Length; i++)
        {
            var needed = format.Bytes(Math.Max(1, width >> i), Math.Max(1, height >> i));
            if (levels[i].Length != needed)
                throw new ArgumentException($"Level {i} takes {needed} bytes, not {levels[i].Length}.", nameof(levels));
        }
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }
    public TextureWrap Wrap { get; set; }
    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    /// <summary>The first data row is the top of the picture.</summary>
    public bool TopFirst { get; init; }

    /// <summary>The group whose mip limit holds.</summary>
    public string Group { get; set; } = "";

    /// <summary>From the bytes of a PNG or JPEG, with all smaller levels when wanted.</summary>
    /// <exception cref="InvalidDataException">They are damaged.</exception>
    public static TextureSource FromImage(ReadOnlySpan<byte> file, bool topFirst, bool smaller = false)
    {
        var (width, height, pixels) = Texture.ReadImage(file, topFirst) ?? throw new InvalidDataException("The picture cannot be read.");
        var levels = new List<byte[]> { pixels };
        for (int w = width, h = height; smaller && (w > 1 || h > 1); w = Math.Max(1, w / 2), h = Math.Max(1, h / 2))
            levels.Add(Halve(levels[^1], w, h));
        return new TextureSource(width, height, TextureFormat.Rgba8, [.. levels]) { TopFirst = topFirst };
    }

    /// <summary>The bytes that a package holds.</summary>
    public byte[] Save() => Save(0, [this]);

    /// <summary>An array of pictures that are alike in size, format and levels; the first one says how they are read.</summary>
    /// <exception cref="ArgumentException">One is different, or there is none.</exception>
    public static byte[] SaveArray(IReadOnlyList<TextureSource> layers)
    {
        if (layers.Count == 0)
            throw new ArgumentException("An array needs a picture.", nameof(layers));
        foreach (var layer in layers)
        {
            if ((layer.Width, layer.Height, layer.Format, layer.levels.Length) != (layers[0].Width, layers[0].Height, layers[0].Format, layers[0].levels.Length))
                throw new ArgumentException("The pictures of an array must be alike.", nameof(layers));
        }
        return layers[0].Save(layers.Count, layers);
    }

    private byte[] Save(int count, IReadOnlyList<TextureSource> layers)
    {
        var all = new MemoryStream(layers.Sum(static layer => layer.levels.Sum(static level => level.Length)));
        foreach (var layer in layers)
            foreach (var level in layer.levels)
                all.Write(level);
        return new StoredTexture(Width, Height, count, levels.Length, Format)
        {
            Wrap = Wrap, Filter = Filter, TopFirst = TopFirst, Group = Group, Levels = all.GetBuffer().AsMemory(0, (int)all.Length),
        }.Write();
    }

    // The mean of four pixels. Colours count by how much they cover, so that what is clear leaves no edge around the rest.
    private static byte[] Halve(byte[] from, int width, int height)
    {
        int w = Math.Max(1, width / 2), h = Math.Max(1, height / 2);
        var half = new byte[w * h * 4];
        for (var y = 0; y < h; y++)
        {
            for (var x = 0; x < w; x++)
            {
                int right = Math.Min(2 * x + 1, width - 1), below = Math.Min(2 * y + 1, height - 1);
                ReadOnlySpan<int> four = [(2 * y * width + 2 * x) * 4, (2 * y * width + right) * 4, (below * width + 2 * x) * 4, (below * width + right) * 4];
                var alpha = 0;
                foreach (var at in four)
                    alpha += from[at + 3];
                var into = (y * w + x) * 4;
                for (var part = 0; part < 3; part++)
                {
                    var sum = 0;
                    foreach (var at in four)
                        sum += from[at + part] * (alpha > 0 ? from[at + 3] : 1);
                    half[into + part] = (byte)(sum / (alpha > 0 ? alpha : 4));
                }
                half[into + 3] = (byte)(alpha / 4);
            }
        }
        return half;
    }
}
