/*
 * Gives out mapped memory without copying it. Each piece takes a reference on the mapping's handle
 * when made and returns it when disposed, so closing the package unmaps nothing while a piece is
 * in use.
 */
using System.Buffers;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>A piece of a mapped package. The package stays mapped until the piece is given back.</summary>
internal sealed unsafe class PackageBytes : MemoryManager<byte>
{
    private readonly SafeBuffer mapping;
    private readonly byte* start;
    private readonly int length;
    private bool given;

    internal PackageBytes(SafeBuffer mapping, byte* start, int length)
    {
        var held = false;
        // Package.Open releases its own pointer right after this, so the piece needs a reference
        // of its own.
        mapping.DangerousAddRef(ref held);
        (this.mapping, this.length) = (mapping, length);
        this.start = start;
    }

    public override Span<byte> GetSpan() =>
        given ? throw new ObjectDisposedException(nameof(PackageBytes), "The asset was released.") : new Span<byte>(start, length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        // A second release would take away a reference that belongs to another piece.
        if (given)
            return;
        given = true;
        mapping.DangerousRelease();
    }
}
