namespace Ombra;

/// <summary>Hands out handles and draws nothing.</summary>
internal sealed class NullGpu : IGpu
{
    private int last;

    public int CreateTexture(int width, int height, TextureFormat format, int mips, int layers = 1) => ++last;

    public void Upload(int texture, int level, int layer, ReadOnlySpan<byte> data) { }

    public int CreateBuffer(ReadOnlySpan<byte> data, bool dynamic) => ++last;

    public void Upload(int buffer, int offset, ReadOnlySpan<byte> data) { }

    public void Free(int handle) { }

    public void Draw(in GpuDraw draw) { }

    public void Read(int texture, RectI rect, Span<byte> into) => into.Clear();

    public void Present() { }
}
