namespace Ombra;

/// <summary>Owns a name of the graphics card. One that its owner forgets is given back on the main thread.</summary>
internal sealed class GpuHandle(IGpu gpu, GpuKind kind, int name) : IDisposable
{
    private int name = name;

    internal int Name => name;

    /// <summary>Whether the name belongs to the device that draws now.</summary>
    internal bool Current => ReferenceEquals(gpu, Graphics.Gpu) && name != 0;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    ~GpuHandle() => Loop.Post(Free);

    private void Free()
    {
        if (Current) gpu.Free(kind, name);
        name = 0;
    }
}
