using System.Runtime.CompilerServices;

namespace Velquor.Core;

/// <summary>
/// Reads the counts of a file, and what they count, without trusting them: each throws <see cref="Q7RuntimeError"/> for a bad
/// one.
/// </summary>
public static class Q7CheckedFileExt
{
    /// <summary>Reads how many records follow, each of at least <paramref name="recordSize"/> bytes. A negative count is 0.</summary>
    public static int ReadCount(this FileReader reader, int recordSize, string what)
    {
        if (!reader.Read(out int count))
            throw new Q7RuntimeError($"the file ends before the number of {what}");
        reader.Require(count, recordSize, what);
        return Math.Max(count, 0);
    }

    /// <summary>Makes sure that the rest of the file can hold so many records.</summary>
    public static void Require(this FileReader reader, long count, int recordSize, string what)
    {
        if (count > reader.Remaining / recordSize)
            throw new Q7RuntimeError($"{count} {what} do not fit into the {reader.Remaining} bytes that are left");
    }

    /// <summary>Passes over bytes that nobody needs.</summary>
    public static void Skip(this FileReader reader, long bytes, string what)
    {
        if (!reader.Seek(bytes, (int)SeekOrigin.Current))
            throw new Q7RuntimeError($"the file ends inside the {what}");
    }

    /// <summary>Reads records that hold their numbers as the file has them.</summary>
    public static T[] ReadArray<T>(this FileReader reader, int count, string what) where T : unmanaged
    {
        if (count <= 0)
            return [];
        reader.Require(count, Unsafe.SizeOf<T>(), what);
        var records = GC.AllocateUninitializedArray<T>(count);
        reader.ReadRecords(records.AsSpan());
        return records;
    }

    /// <summary>Reads a count and then so many records.</summary>
    public static T[] ReadCountedArray<T>(this FileReader reader, string what) where T : unmanaged =>
        reader.ReadArray<T>(reader.ReadCount(Unsafe.SizeOf<T>(), what), what);

    /// <summary>Reads a length and a name of so many bytes; "" when the length is 0 or less.</summary>
    public static string ReadName(this FileReader reader) => reader.ReadString(reader.ReadCount(1, "letters of a name"));
}
