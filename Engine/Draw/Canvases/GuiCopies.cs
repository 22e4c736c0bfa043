namespace Ombra;

/// <summary>
/// A canvas's vertices on the graphics card. A canvas that changes gets several copies in turn, so that one can be written while the
/// card still draws from another, and each takes over only what changed since it was last written.
/// </summary>
internal sealed class GuiCopies : IDisposable
{
    private const int Most = 3;

    private readonly Copy[] copies = new Copy[Most];
    private int at;

    /// <summary>How many copies all canvases have, for those who look for leaks.</summary>
    internal static int Owned { get; private set; }

    /// <summary>The copy to draw from.</summary>
    internal int Geometry => copies[at].Handle!.Name;

    /// <summary>Whether the copies belong to the device that draws now.</summary>
    internal bool Current => copies[at].Handle is not { Current: false };

    internal void Follow(GuiBuffer buffer)
    {
        if (copies[at] is { Handle: not null } newest && newest.Version == buffer.Version && newest.IndexVersion == buffer.IndexVersion)
            return;
        at = (at + 1) % Most;
        ref var copy = ref copies[at];
        if (copy.Handle == null)
            Owned++;
        copy.Handle ??= new GpuHandle(Graphics.Gpu, GpuKind.Geometry, Graphics.Gpu.CreateGeometry());
        var (from, to) = buffer.Since(copy.Version);
        if (buffer.VertexCount > copy.Room)
        {
            GuiGeometry.Size(Geometry, copy.Room = buffer.Vertices.Length);
            (from, to) = (0, buffer.VertexCount);
        }
        if (from < to)
            GuiGeometry.Upload(Geometry, from, buffer.Vertices.AsSpan(from, to - from));
        if (copy.IndexVersion != buffer.IndexVersion)
            GuiGeometry.Upload(Geometry, buffer.Indices.AsSpan(0, buffer.IndexCount));
        (copy.Version, copy.IndexVersion) = (buffer.Version, buffer.IndexVersion);
    }

    public void Dispose()
    {
        foreach (var copy in copies)
        {
            if (copy.Handle is { Name: not 0 })
                Owned--;
            copy.Handle?.Dispose();
        }
    }

    private struct Copy
    {
        internal GpuHandle? Handle;
        internal int Version, IndexVersion, Room;
    }
}
