namespace Ombra;

/// <summary>The graphics card. Nothing else in the engine calls it.</summary>
internal interface IGpu
{
    /// <summary>A handle that is never 0.</summary>
    int CreateTexture(int width, int height, TextureFormat format, int mips, int layers = 1);

    void Upload(int texture, int level, int layer, ReadOnlySpan<byte> data);

    int CreateBuffer(ReadOnlySpan<byte> data, bool dynamic);

    void Upload(int buffer, int offset, ReadOnlySpan<byte> data);

    void Free(int handle);

    void Draw(in GpuDraw draw);

    /// <summary>RGBA, bottom row first, from a texture or, with 0, from the window.</summary>
    void Read(int texture, RectI rect, Span<byte> into);

    void Present();
}
