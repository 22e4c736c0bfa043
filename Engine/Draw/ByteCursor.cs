using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Takes values from the front of stored bytes, little-endian.</summary>
internal ref struct ByteCursor(ReadOnlySpan<byte> left)
{
    /// <summary>What has not been taken yet.</summary>
    internal ReadOnlySpan<byte> Left { get; private set; } = left;

    internal T Take<T>() where T : unmanaged => Take<T>(1)[0];

    /// <exception cref="InvalidDataException">There are not as many, or the count is negative.</exception>
    internal ReadOnlySpan<T> Take<T>(int count) where T : unmanaged
    {
        long length = (long)count * Unsafe.SizeOf<T>();
        if (count < 0 || length > Left.Length) throw new InvalidDataException($"{count} values cannot be in the {Left.Length} bytes that are left.");
        var taken = Left[..(int)length];
        Left = Left[(int)length..];
        return MemoryMarshal.Cast<byte, T>(taken);
    }
}
