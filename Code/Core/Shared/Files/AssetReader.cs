using System.Buffers.Binary;
using System.Text;

namespace Velquor.Core;

/// <summary>Reads the client's own small formats; whatever does not fit the bytes left is refused.</summary>
/// <remarks>Every method throws an <see cref="InvalidDataException"/> that names the fault; the client's own messages around it are Turkish.</remarks>
internal ref struct AssetReader
{
    private ReadOnlySpan<byte> _rest;

    /// <summary>Starts behind the format's mark, which must be there.</summary>
    public AssetReader(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> mark)
    {
        _rest = bytes;
        if (!Take(mark.Length).SequenceEqual(mark))
            throw new InvalidDataException("dosya imzası tanınmıyor");
    }

    /// <summary>The next <paramref name="n"/> bytes.</summary>
    public ReadOnlySpan<byte> Take(int n)
    {
        if (n > _rest.Length)
            throw new InvalidDataException("dosya yarım");
        var taken = _rest[..n];
        _rest = _rest[n..];
        return taken;
    }

    /// <summary>A count of items that take at least <paramref name="smallest"/> bytes each.</summary>
    public int Count(int smallest)
    {
        var count = BinaryPrimitives.ReadUInt32LittleEndian(Take(4));
        if (count > _rest.Length / smallest)
            throw new InvalidDataException($"sayı dosyaya sığmıyor: {count}");
        return (int)count;
    }

    /// <summary>A text in UTF-8 behind its length in 16 bits.</summary>
    public string Text() => Encoding.UTF8.GetString(Take(BinaryPrimitives.ReadUInt16LittleEndian(Take(2))));

    /// <summary>Checks that nothing is left.</summary>
    public readonly void End()
    {
        if (!_rest.IsEmpty)
            throw new InvalidDataException($"sonda {_rest.Length} bayt fazla");
    }

    /// <summary>Writes what <see cref="Text"/> reads.</summary>
    public static void Write(BinaryWriter writer, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        writer.Write(checked((ushort)bytes.Length));
        writer.Write(bytes);
    }
}
