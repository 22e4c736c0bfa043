using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Reads and writes the records that all engine files share.</summary>
public static class Q7FileExt
{
    /// <summary>Reads a text field of <paramref name="n"/> bytes, or of those that are left, up to its first zero byte.</summary>
    public static string ReadString(this FileReader reader, int n)
    {
        reader.ReadFixedString(n, out var text);
        return text;
    }

    /// <summary>Reads a matrix row by row; true only when all 16 numbers came.</summary>
    public static bool Read(this FileReader reader, out __Matrix44 matrix) => reader.ReadRecord(out matrix);

    /// <summary>Reads x, y, z and w; true only when all came.</summary>
    public static bool Read(this FileReader reader, out __Quaternion rotation) => reader.ReadRecord(out rotation);

    /// <summary>Reads r, g, b and a; true only when all came.</summary>
    public static bool Read(this FileReader reader, out __ColorValue color) => reader.ReadRecord(out color);

    /// <summary>Fills an array of records that hold numbers as the file has them; true only when all came.</summary>
    internal static bool ReadRecords<T>(this FileReader reader, Span<T> records) where T : unmanaged =>
        reader.Read(MemoryMarshal.AsBytes(records), out _);

    /// <summary>Writes records as <see cref="ReadRecords"/> reads them.</summary>
    internal static void WriteRecords<T>(this BinaryWriter file, ReadOnlySpan<T> records) where T : unmanaged =>
        file.Write(MemoryMarshal.AsBytes(records));

    internal static void WriteRecord<T>(this BinaryWriter file, T record) where T : unmanaged =>
        file.WriteRecords(new ReadOnlySpan<T>(in record));

    private static bool ReadRecord<T>(this FileReader reader, out T record) where T : unmanaged
    {
        record = default;
        return reader.ReadRecords(new Span<T>(ref record));
    }
}
