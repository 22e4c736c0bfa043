namespace Ombra;

/// <summary>
/// The graphics card. Nothing else in the engine calls it. Every name that it hands out is above 0; 0 stands for none.
/// Rows and rectangles count from the bottom of what is drawn, and from the first data row of a texture.
/// </summary>
internal interface IGpu : IDisposable
{
    GpuFacts Facts { get; }

    bool Supports(TextureFormat format);

    int CreateTexture(int width, int height, TextureFormat format, int mips, int layers);

    /// <summary>Refills a part of a level; compressed formats take whole levels only.</summary>
    void Upload(int texture, int level, int layer, RectI part, ReadOnlySpan<byte> data);

    /// <summary>A level as RGBA, first data row first; not for those with layers.</summary>
    void ReadTexture(int texture, int level, Span<byte> into);

    /// <summary>Leaves out the largest levels when the texture is read.</summary>
    void SkipLevels(int texture, int levels);

    /// <summary>Something to draw into, with the textures that show it. Without <paramref name="depth"/> the second one is 0.</summary>
    int CreateTarget(int width, int height, TextureFormat format, bool depth, int samples, out int colorTexture, out int depthTexture);

    /// <summary>A target of depth alone, for shadows.</summary>
    int CreateDepthTarget(int width, int height, out int depthTexture);

    /// <summary>All draws and clears go here from now on, inside this part of it.</summary>
    void SetTarget(int target, RectI part, bool writesAlpha);

    /// <summary>Empties the part that was set; none = keep.</summary>
    void Clear(Color? color, bool depth);

    /// <summary>Brings the textures of a target with several samples up to date.</summary>
    void Resolve(int target);

    /// <summary>A program; throws <see cref="GpuException"/> with the driver's words. Textures get the places of their names in the list.</summary>
    int CreateProgram(string vertex, string fragment, ReadOnlySpan<string> textures);

    int CreateGeometry();

    /// <summary>Makes room for vertices; what was there is lost.</summary>
    void SizeVertices(int geometry, int bytes, bool dynamic);

    void UploadVertices(int geometry, int offset, ReadOnlySpan<byte> data);

    /// <summary>Where the vertices hold which attribute; those that are not named read as white, or 0.</summary>
    void Arrange(int geometry, ReadOnlySpan<GpuAttribute> attributes);

    void UploadIndices(int geometry, ReadOnlySpan<byte> data, bool wide, bool dynamic);

    /// <summary>
    /// The values of all shader blocks of this frame in one piece. What lies before <paramref name="from"/> was handed over earlier;
    /// 0 begins a frame.
    /// </summary>
    void UploadValues(ReadOnlySpan<byte> all, int from);

    /// <summary>Which values the block of the camera, the globals or the lights reads from the next draw on; the others come with each draw.</summary>
    void Bind(GpuBlock block, int offset, int size);

    void Draw(in GpuDraw draw);

    /// <summary>RGBA, bottom row first.</summary>
    void Read(int target, RectI part, Span<byte> into);

    /// <summary>Copies a target into the window, over all of it.</summary>
    void Present(int target, int width, int height);

    /// <summary>Begins and ends the span whose time <see cref="Milliseconds"/> tells a few frames later.</summary>
    void Time(bool begin);

    /// <summary>What the card needed for the newest span of which it is known.</summary>
    double Milliseconds { get; }

    void Free(GpuKind kind, int name);
}

/// <summary>What a name of the graphics card stands for.</summary>
internal enum GpuKind { Texture, Target, Program, Geometry }

/// <summary>The blocks of values that shaders read.</summary>
internal enum GpuBlock { Camera, Globals, Material, Objects, Lights }

internal readonly record struct GpuFacts(string Device, string Api, string Version, int MemoryMb);

/// <summary>One attribute of a vertex: its number, how many parts it has, whether they are bytes from 0 to 255 that read as 0 to 1, and where it begins.</summary>
internal readonly record struct GpuAttribute(int Number, int Parts, bool Bytes, int Offset, int Stride);

/// <summary>The driver refused something; the message holds its own words.</summary>
internal sealed class GpuException(string message) : Exception(message);
