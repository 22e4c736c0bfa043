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

    internal void Fill<T>(ReadOnlySpan<T> values) where T : unmanaged => values.CopyTo(Room<T>(values.Length));

    /// <summary>The place of so many values, which the caller fills.</summary>
    internal Span<T> Room<T>(int count) where T : unmanaged
    {
        Length = count * Unsafe.SizeOf<T>();
        if (bytes is null || bytes.Length < Length)
            bytes = new byte[bytes is null ? Length : Math.Max(Length, bytes.Length * 2)];
        Colors = typeof(T) == typeof(Color32);
        Parts = Unsafe.SizeOf<T>() / (Colors ? 1 : 4);
        Fresh = true;
        return As<T>();
    }

    /// <summary>Lets go of the values; how many there are stays known.</summary>
    internal void Drop() => bytes = null;

    /// <summary>Takes back the values that were let go.</summary>
    internal void Take(in VertexStream from) => bytes = from.bytes;

    internal void Clear() => (Length, Fresh) = (0, true);
}
