namespace Ombra;

/// <summary>Owns a name of the graphics card. One that its owner forgets is given back on the main thread.</summary>
internal sealed class GpuHandle(IGpu gpu, GpuKind kind, int name) : IDisposable
{
    private int name = Counted(name);

    /// <summary>How many names are owned, for those who look for leaks.</summary>
    internal static int Owned { get; private set; }

    internal int Name => name;

    /// <summary>Whether the name belongs to the device that draws now.</summary>
    internal bool Current => ReferenceEquals(gpu, Graphics.Gpu) && name != 0;

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    ~GpuHandle() => Loop.Post(Free);

    private static int Counted(int name)
    {
        if (name != 0) Owned++;
        return name;
    }

    private void Free()
    {
        if (name != 0) Owned--;
        if (Current) gpu.Free(kind, name);
        name = 0;
    }
}
