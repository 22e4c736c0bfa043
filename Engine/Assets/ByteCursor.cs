using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Ombra;

/// <summary>Takes values from the front of stored bytes, little-endian. Nothing is taken or counted beyond their end.</summary>
internal ref struct ByteCursor(ReadOnlySpan<byte> left)
{
    /// <summary>What has not been taken yet.</summary>
    internal ReadOnlySpan<byte> Left { get; private set; } = left;

    /// <exception cref="InvalidDataException">Not as much is left.</exception>
    internal T Take<T>() where T : unmanaged
    {
        if (!MemoryMarshal.TryRead(Left, out T value))
            Count(1, Unsafe.SizeOf<T>()); // says so
        Left = Left[Unsafe.SizeOf<T>()..];
        return value;
    }

    /// <exception cref="InvalidDataException">There are not as many, or the count is negative.</exception>
    internal ReadOnlySpan<T> Take<T>(long count) where T : unmanaged
    {
        var length = Count(count, Unsafe.SizeOf<T>()) * Unsafe.SizeOf<T>();
        var taken = Left[..length];
        Left = Left[length..];
        return MemoryMarshal.Cast<byte, T>(taken);
    }

    /// <summary>A count of things that each take at least this many bytes.</summary>
    /// <exception cref="InvalidDataException">There cannot be as many, or the count is negative.</exception>
    internal readonly int Count(long count, int size) => count >= 0 && count <= Left.Length / size
        ? (int)count
        : throw new InvalidDataException($"{count} values cannot be in the {Left.Length} bytes that are left.");

    /// <summary>u16 length and UTF-8.</summary>
    internal string Text() => Encoding.UTF8.GetString(Take<byte>(Take<ushort>()));

    /// <summary>u32 count and the texts.</summary>
    internal string[] Texts()
    {
        var texts = new string[Count(Take<uint>(), sizeof(ushort))];
        for (var i = 0; i < texts.Length; i++)
            texts[i] = Text();
        return texts;
    }

    /// <summary>The mark of a format and its version, with which a file of that format begins.</summary>
    /// <exception cref="InvalidDataException">It is no such file, or of an unknown version.</exception>
    internal void Begin(ReadOnlySpan<byte> mark, ushort version)
    {
        if (!Left.StartsWith(mark))
            throw new InvalidDataException($"It does not begin with {Encoding.ASCII.GetString(mark)}.");
        Left = Left[mark.Length..];
        var found = Take<ushort>();
        if (found != version)
            throw new InvalidDataException($"Version {found} is unknown.");
    }

    /// <exception cref="InvalidDataException">Something is left.</exception>
    internal readonly void End()
    {
        if (!Left.IsEmpty)
            throw new InvalidDataException($"{Left.Length} bytes follow the end.");
    }
}
