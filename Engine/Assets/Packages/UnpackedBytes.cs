using System.Buffers;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>
/// An asset that lies deflated in its package. Pictures are large and needed only until the graphics card has them, so the garbage collector
/// has no part in their memory.
/// </summary>
internal sealed unsafe class UnpackedBytes : MemoryManager<byte>
{
    // Higher levels take longer and save next to nothing on plates and paintings.
    private const int Level = 3;

    // What saves less is not worth the time of unpacking it.
    private const double WorthPacking = 0.8;

    private readonly int length;
    private byte* start;

    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    internal UnpackedBytes(Stream packed, int length)
    {
        this.length = length;
        start = (byte*)NativeMemory.Alloc((nuint)length);
        try
        {
            using var unpacking = new DeflateStream(packed, CompressionMode.Decompress);
            unpacking.ReadExactly(GetSpan());
        }
        catch
        {
            Dispose(true);
            throw;
        }
    }

    /// <summary>The bytes as a package holds them; the same ones when packing them would not pay.</summary>
    internal static byte[] Pack(byte[] made)
    {
        using var packed = new MemoryStream();
        using (var packing = new DeflateStream(packed, new ZLibCompressionOptions { CompressionLevel = Level }, leaveOpen: true)) packing.Write(made);
        return packed.Length < made.Length * WorthPacking ? packed.ToArray() : made;
    }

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
