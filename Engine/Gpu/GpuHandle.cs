namespace Ombra;

/// <summary>Owns a name of the graphics card. One that its owner forgets is given back on the main thread.</summary>
/// <param name="bytes">What a texture or target takes there.</param>
internal sealed class GpuHandle(IGpu gpu, GpuKind kind, int name, long bytes = 0) : IDisposable
{
    private int name = Counted(name, bytes);

    /// <summary>How many names are owned, for those who look for leaks.</summary>
    internal static int Owned { get; private set; }

    /// <summary>What all textures together take on the card.</summary>
    internal static long TextureBytes { get; private set; }

    internal int Name => name;

    /// <summary>Whether the name belongs to the device that draws now.</summary>
    internal bool Current => ReferenceEquals(gpu, Graphics.Gpu) && name != 0;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    ~GpuHandle() => Loop.Post(Free);

    private static int Counted(int name, long bytes)
    {
        if (name == 0)
            return 0;
        Owned++;
        TextureBytes += bytes;
        return name;
    }

    private void Free()
    {
        if (name == 0)
            return;
        Owned--;
        TextureBytes -= bytes;
        if (Current)
            gpu.Free(kind, name);
        name = 0;
    }
}
