using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Content.Formats;

/// <summary>
/// A cursor over a whole file of the desktop client. It reads little-endian values and refuses, with file name and
/// position, whatever would run past the end.
/// </summary>
public sealed partial class ZUReader
{
    /// <summary>The highest byte of a masked 32-bit integer.</summary>
    public const byte MaskMarker = 0xB7;

    /// <summary>The longest text with its length in front.</summary>
    public const int MaxString = 4096;

    private readonly byte[] _d;
    private int _p;

    /// <summary>Reads <paramref name="data"/>, which is neither copied nor changed; the path only serves messages.</summary>
    public ZUReader(byte[] data, string? path = null)
    {
        ArgumentNullException.ThrowIfNull(data);
        _d = data;
        Path = path ?? "<memory>";
    }

    /// <summary>Reads the file at <paramref name="path"/> into memory; errors of the file system reach the caller.</summary>
    public static ZUReader Open(string path) => new(File.ReadAllBytes(path), path);

    /// <summary>The path of the file, as messages name it.</summary>
    public string Path { get; }

    /// <summary>The path without its folders.</summary>
    internal string FileName => LegacyPath.FileName(Path);

    /// <summary>The mask of marked integers; 0 takes them as stored.</summary>
    public uint XorKey { get; set; }

    /// <summary>The length of the file.</summary>
    public int Length => _d.Length;

    /// <summary>Bytes between the position and the end.</summary>
    public int Remaining => _d.Length - _p;

    /// <summary>Where the next byte is read.</summary>
    public int Position
    {
        get => _p;
        set => _p = value >= 0 && value <= _d.Length ? value : throw Refusal($"seek out of range: {value}");
    }

    /// <summary>Refuses a read of <paramref name="n"/> bytes that would run past the end.</summary>
    public void Need(int n) => Need((long)n);

    /// <summary>Moves on by <paramref name="n"/> bytes.</summary>
    public void Skip(int n)
    {
        Need(n);
        _p += n;
    }

    /// <summary>Refuses a file of which something is left unread.</summary>
    public void ExpectEof()
    {
        if (Remaining != 0)
            throw Refusal($"{Remaining} bytes left unread (len {Length})");
    }

    /// <summary>Makes the exception that refuses this file, with its name and the position in front of the message.</summary>
    public ZUFormatException Error(string message) =>
        new(string.Create(CultureInfo.InvariantCulture, $"{FileName} @0x{_p:X}: {message}"));

    public byte ReadByte() => Read<byte>();

    public short ReadInt16() => Read<short>();

    public ushort ReadUInt16() => Read<ushort>();

    /// <summary>A 32-bit integer as stored.</summary>
    public int ReadInt32Raw() => Read<int>();

    /// <summary>A 32-bit integer, unmasked when it is marked.</summary>
    public int ReadInt32() => (int)ReadUInt32();

    /// <inheritdoc cref="ReadInt32"/>
    public uint ReadUInt32()
    {
        var stored = Read<uint>();
        return stored >> 24 == MaskMarker ? stored ^ XorKey : stored;
    }

    /// <summary>A 32-bit integer as a truth value: true unless 0.</summary>
    public bool ReadBool32() => ReadUInt32() != 0;

    public float ReadSingle() => Read<float>();

    public Vector2 ReadVector2() => Read<Vector2>();

    public Vector3 ReadVector3() => Read<Vector3>();

    public Quaternion ReadQuaternion() => Read<Quaternion>();

    public Color4 ReadColor4() => Read<Color4>();

    public byte[] ReadBytes(int n) => ReadArray<byte>(n);

    public void ReadBytes(byte[] dst, int dstOffset, int n)
    {
        Need(n);
        _d.AsSpan(_p, n).CopyTo(dst.AsSpan(dstOffset, n));
        _p += n;
    }

    /// <summary>Integers as stored.</summary>
    public int[] ReadInt32s(int count) => ReadArray<int>(count);

    /// <inheritdoc cref="ReadInt32s"/>
    public uint[] ReadUInt32s(int count) => ReadArray<uint>(count);

    public float[] ReadSingles(int count) => ReadArray<float>(count);

    public ushort[] ReadUInt16s(int count) => ReadArray<ushort>(count);

    /// <summary>A text with its length in front, up to its first zero byte.</summary>
    public string ReadString()
    {
        var length = ReadInt32();
        if ((uint)length > MaxString)
            throw Refusal($"implausible string length {length}");
        return ReadFixedString(length);
    }

    /// <summary>A text in a field of <paramref name="size"/> bytes, up to its first zero byte.</summary>
    public string ReadFixedString(int size)
    {
        Need(size);
        var text = Latin1(_d, _p, size);
        _p += size;
        return text;
    }

    /// <summary>The 32-bit integer <paramref name="offset"/> bytes further on, as stored.</summary>
    public int PeekInt32(int offset)
    {
        var at = (long)_p + offset;
        if (at < 0 || at + 4 > _d.Length)
            throw Error("peek past end of file");
        return MemoryMarshal.Read<int>(_d.AsSpan((int)at));
    }

    /// <summary>The byte <paramref name="offset"/> bytes further on.</summary>
    internal byte PeekByte(int offset) => _d[_p + offset];

    /// <summary>Whether the bytes <paramref name="offset"/> further on exist and are printable ASCII.</summary>
    public bool PeekPrintable(int offset, int count)
    {
        var at = (long)_p + offset;
        return count > 0 && at >= 0 && at + count <= _d.Length
            && !_d.AsSpan((int)at, count).ContainsAnyExceptInRange((byte)32, (byte)126);
    }

    /// <summary>Bytes as text, one character each, up to the first zero byte.</summary>
    public static string Latin1(byte[] data, int offset, int length)
    {
        var bytes = data.AsSpan(offset, length);
        var end = bytes.IndexOf((byte)0);
        return Encoding.Latin1.GetString(end < 0 ? bytes : bytes[..end]);
    }

    /// <summary>As <see cref="Error"/>, with numbers written the same under every culture.</summary>
    internal ZUFormatException Refusal(FormattableString message) => Error(message.ToString(CultureInfo.InvariantCulture));

    /// <summary>A count from 0 to <paramref name="most"/>; any other is refused with the text and the count.</summary>
    internal int ReadCount(int most, string refusal)
    {
        var count = ReadInt32();
        return (uint)count <= (uint)most ? count : throw Refusal($"{refusal}{count}");
    }

    /// <summary>Records that lie in the file as they do in memory, read in one piece once it is known that they are there.</summary>
    internal T[] ReadArray<T>(int count) where T : unmanaged
    {
        NeedRecords(count, Unsafe.SizeOf<T>());
        if (count == 0)
            return [];
        var records = GC.AllocateUninitializedArray<T>(count);
        var bytes = MemoryMarshal.AsBytes(records.AsSpan());
        _d.AsSpan(_p, bytes.Length).CopyTo(bytes);
        _p += bytes.Length;
        return records;
    }

    /// <summary>Refuses a number of records that the rest of the file cannot hold; to be asked before room is made for them.</summary>
    internal void NeedRecords(int count, int size) => Need((long)count * size);

    private void Need(long n)
    {
        if (n < 0)
            throw Refusal($"negative read {n}");
        if (n > Remaining)
            throw Refusal($"read of {n} bytes past end of file (len {Length})");
    }

    private T Read<T>() where T : unmanaged
    {
        Need(Unsafe.SizeOf<T>());
        var value = MemoryMarshal.Read<T>(_d.AsSpan(_p));
        _p += Unsafe.SizeOf<T>();
        return value;
    }
}
