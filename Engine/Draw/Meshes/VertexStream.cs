using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>One attribute of all vertices of a mesh. Refilling keeps the capacity.</summary>
internal struct VertexStream
{
    private byte[]? bytes;

    /// <summary>Floats or bytes of one vertex.</summary>
    internal int Parts;
    internal bool Colors;

    /// <summary>Filled since the graphics card got it.</summary>
    internal bool Fresh;

    internal int Length { get; private set; }

    internal readonly int Stride => Colors ? 4 : 4 * Parts;

    internal readonly ReadOnlySpan<byte> Bytes => bytes.AsSpan(0, Length);

    internal readonly Span<T> As<T>() where T : unmanaged => MemoryMarshal.Cast<byte, T>(bytes.AsSpan(0, Length));

    internal void Fill<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        var from = MemoryMarshal.AsBytes(values);
        if (bytes is null || bytes.Length < from.Length) bytes = new byte[bytes is null ? from.Length : Math.Max(from.Length, bytes.Length * 2)];
        from.CopyTo(bytes);
        Length = from.Length;
        Colors = typeof(T) == typeof(Color32);
        Parts = Unsafe.SizeOf<T>() / (Colors ? 1 : 4);
        Fresh = true;
    }

    internal void Clear() => (Length, Fresh) = (0, true);
}
