/*
 * Keeps the books of a graphics device without having one: names for textures, targets, programs
 * and geometry come from one rising counter, and the calls that set state or draw have empty
 * bodies. CreateTexture decides whether a picture is kept, Upload fills its levels in their stored
 * format, and ReadTexture decodes them from those bytes. A texture that is not kept still has a
 * name; uploads to it are dropped and reading it gives zeros.
 */
namespace Ombra;

/// <summary>Draws nothing. It hands out names and keeps pictures, so that they can be read back.</summary>
internal sealed class NullGpu : IGpu
{
    // Nobody reads larger ones back, and the sheet of all letters would cost each run 16 MB.
    private const int LargestKept = 2048;

    private readonly Dictionary<int, (TextureFormat Format, int Width, int Height, byte[]?[] Levels)> pictures = [];
    /// <summary>
    /// Raised before it is handed out, so the first name is 1 and 0 can mean "no depth texture".
    /// </summary>
    private int last;

    public GpuFacts Facts => new("none", "none", "", 0);

    public double Milliseconds => 0;

    public bool Supports(TextureFormat format) => true;

    public int CreateTexture(int width, int height, TextureFormat format, int mips, int layers)
    {
        // 2048 x 2048 is kept, 2049 x 1 is not, nor is anything with layers. The levels start as
        // null and get their bytes with their first upload.
        if (layers == 0 && Math.Max(width, height) <= LargestKept)
            pictures[++last] = (format, width, height, new byte[mips][]);
        else
            last++;
        return last;
    }

    public void Upload(int texture, int level, int layer, RectI part, ReadOnlySpan<byte> data)
    {
        if (!pictures.TryGetValue(texture, out var picture))
            return;
        var format = picture.Format;
        var width = Math.Max(1, picture.Width >> level);
        var height = Math.Max(1, picture.Height >> level);
        // Allocated for the whole level, so what no upload covers stays zero. Each level halves
        // the sides down to 1: 256 x 64 at level 7 is 2 x 1.
        var whole = picture.Levels[level] ??= new byte[format.Bytes(width, height)];
        // Rows of full width lie next to each other, so one copy does. Compressed data goes to the
        // start of the level, whatever the part says.
        if (format.Compressed() || part.Width == width)
        {
            data.CopyTo(whole.AsSpan(format.Compressed() ? 0 : part.Y * format.Bytes(width, 1)));
            return;
        }
        int pixel = format.Bytes(1, 1), row = part.Width * pixel;
        // With a level 8 wide, 4 bytes a pixel and a part at X 2, Y 1, the first row goes to byte
        // (1 * 8 + 2) * 4 = 40, the next to 72.
        for (var y = 0; y < part.Height; y++)
            data.Slice(y * row, row).CopyTo(whole.AsSpan(((part.Y + y) * width + part.X) * pixel));
    }

    public void ReadTexture(int texture, int level, Span<byte> into)
    {
        // An unknown name gives a default tuple whose levels are null, so it ends in the same
        // clearing as a level without an upload.
        var (format, width, height, levels) = pictures.GetValueOrDefault(texture);
        if (levels?[level] is { } data)
            Blocks.Decode(format, data, Math.Max(1, width >> level), Math.Max(1, height >> level), into);
        else
            into.Clear();
    }

    public void SkipLevels(int texture, int levels) { }

    public int CreateTarget(int width, int height, TextureFormat format, bool depth, int samples, out int colorTexture, out int depthTexture)
    {
        colorTexture = ++last;
        depthTexture = depth ? ++last : 0;
        return ++last;
    }

    public int CreateDepthTarget(int width, int height, out int depthTexture)
    {
        depthTexture = ++last;
        return ++last;
    }

    public void SetTarget(int target, RectI part, bool writesAlpha) { }

    public void Clear(Color? color, bool depth) { }

    public void Resolve(int target) { }

    public int CreateProgram(string vertex, string fragment, ReadOnlySpan<string> textures) => ++last;

    public int CreateGeometry() => ++last;

    public void SizeVertices(int geometry, int bytes, bool dynamic) { }

    public void UploadVertices(int geometry, int offset, ReadOnlySpan<byte> data) { }

    public void Arrange(int geometry, ReadOnlySpan<GpuAttribute> attributes) { }

    public void UploadIndices(int geometry, ReadOnlySpan<byte> data, bool wide, bool dynamic) { }

    public void UploadValues(ReadOnlySpan<byte> all, int from) { }

    public void Bind(GpuBlock block, int offset, int size) { }

    public void Draw(in GpuDraw draw) { }

    public void Read(int target, RectI part, Span<byte> into) => into.Clear();

    public void Present(int target, int width, int height) { }

    public void Time(bool begin) { }

    /// <summary>
    /// The kind does not matter, because no two kinds share a name; removing one without a picture
    /// does nothing.
    /// </summary>
    public void Free(GpuKind kind, int name) => pictures.Remove(name);

    public void Dispose() { }
}
