using System.Buffers;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// An asset that lies packed, as an LZ4 block, in its package. Unpacking takes no longer than reading the whole of it would. Most of these are large
/// and soon done with, so the garbage collector has no part in their memory.
/// </summary>
internal sealed unsafe class UnpackedBytes : MemoryManager<byte>
{
    // What is smaller or larger, or saves less, is read where it lies.
    private const int WorthPacking = 4096, Largest = 1 << 28;
    private const double MostLeft = 0.8;

    private readonly int length;
    private byte* start;

    private UnpackedBytes(int length)
    {
        this.length = length;
        start = (byte*)NativeMemory.Alloc((nuint)length);
    }

    internal static bool MayPack(byte[] made) => made.Length is >= WorthPacking and <= Largest;

    /// <summary>Whether a block of this length can hold as much: a catalog may come from a server, and memory is taken for what it says.</summary>
    internal static bool MayUnpack(uint packed, uint length) => packed < length && length <= Math.Min(Largest, (long)packed * PackedBlock.MostTimes);

    /// <summary>None when the bytes are no block of this length.</summary>
    internal static UnpackedBytes? Of(ReadOnlySpan<byte> packed, int length)
    {
        var made = new UnpackedBytes(length);
        if (PackedBlock.Unpack(packed, made.GetSpan()))
            return made;
        made.Dispose(true);
        return null;
    }

    /// <summary>The bytes as a package holds them; the same ones when packing them does not pay.</summary>
    internal static byte[] Pack(byte[] made) => MayPack(made) && PackedBlock.Pack(made, (int)(made.Length * MostLeft)) is { } packed ? packed : made;

    public override Span<byte> GetSpan() =>
        start == null ? throw new ObjectDisposedException(nameof(UnpackedBytes), "The asset was released.") : new Span<byte>(start, length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(start);
        start = null;
    }
}
