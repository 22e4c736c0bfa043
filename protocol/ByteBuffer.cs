using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Protocol;

/// <summary>Bytes that grow at the end and are read from the front, little-endian.</summary>
/// <remarks>
/// A read past the end gives 0 and still moves the position on, so that <see cref="BytesLeft"/> turns negative and
/// every test for bytes that remain holds.
/// </remarks>
public class ByteBuffer
{
    /// <summary>Told of each read within the bytes: the buffer, the place, and the length. For tests that ask what is read at all.</summary>
    internal static Action<ByteBuffer, int, int>? ReadFound;

    private readonly Encoding _encoding;
    private byte[] _bytes;
    private int _start;
    private int _room;

    /// <summary>An empty buffer; texts are read with <see cref="Utilities.Enc"/> unless told otherwise.</summary>
    public ByteBuffer(Encoding? encoding = null)
    {
        _encoding = encoding ?? Utilities.Enc;
        _bytes = [];
    }

    /// <summary>The position of the next read.</summary>
    public int rpos { get; set; }

    /// <summary>The number of bytes held.</summary>
    public int size { get; private set; }

    /// <summary>The number of bytes behind the position of the next read.</summary>
    public int BytesLeft => size - rpos;

    /// <summary>All bytes held, wherever the position stands.</summary>
    public ReadOnlySpan<byte> contents => _bytes.AsSpan(_start, size);

    /// <summary>Adds bytes at the end.</summary>
    public void append(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length > _room - size)
        {
            var grown = new byte[Math.Max(checked(size + bytes.Length), Math.Min(2 * (long)size, Array.MaxLength))];
            contents.CopyTo(grown);
            _bytes = grown;
            _start = 0;
            _room = grown.Length;
        }
        bytes.CopyTo(_bytes.AsSpan(_start + size));
        size += bytes.Length;
    }

    /// <summary>Copies all bytes to <paramref name="offset"/> of another array.</summary>
    public void CopyTo(byte[] dest, int offset)
    {
        if (size > 0)
            contents.CopyTo(dest.AsSpan(offset));
    }

    /// <summary>Reads one number (or a truth value, true unless 0); 0 past the end.</summary>
    public T read<T>() where T : unmanaged
    {
        var at = rpos;
        rpos = at + Unsafe.SizeOf<T>();
        if (at < 0 || at > size - Unsafe.SizeOf<T>())
            return default;
        ReadFound?.Invoke(this, at, Unsafe.SizeOf<T>());
        var from = _bytes.AsSpan(_start + at);
        if (typeof(T) == typeof(bool))
        {
            var value = from[0] != 0; // a byte other than 0 and 1 makes a truth value that equals neither
            return Unsafe.BitCast<bool, T>(value);
        }
        return MemoryMarshal.Read<T>(from);
    }

    /// <inheritdoc cref="read{T}"/>
    public bool read_bool() => read<bool>();

    /// <inheritdoc cref="read{T}"/>
    public byte read_byte() => read<byte>();

    /// <inheritdoc cref="read{T}"/>
    public sbyte read_sbyte() => read<sbyte>();

    /// <inheritdoc cref="read{T}"/>
    public short read_short() => read<short>();

    /// <inheritdoc cref="read{T}"/>
    public ushort read_ushort() => read<ushort>();

    /// <inheritdoc cref="read{T}"/>
    public int read_int() => read<int>();

    /// <inheritdoc cref="read{T}"/>
    public uint read_uint() => read<uint>();

    /// <inheritdoc cref="read{T}"/>
    public long read_long() => read<long>();

    /// <inheritdoc cref="read{T}"/>
    public ulong read_ulong() => read<ulong>();

    /// <inheritdoc cref="read{T}"/>
    public float read_float() => read<float>();

    /// <summary>Reads a text of <paramref name="n"/> bytes. When fewer remain: what there is, the position at the end, and false.</summary>
    public bool readString(out string text, int n)
    {
        var at = Math.Clamp(rpos, 0, size);
        var whole = n >= 0 && rpos >= 0 && n <= BytesLeft;
        var length = whole ? n : size - at;
        ReadFound?.Invoke(this, at, length);
        text = length == 0 ? "" : _encoding.GetString(_bytes, _start + at, length);
        rpos = whole ? rpos + n : Math.Max(rpos, size);
        return whole;
    }

    /// <summary>Reads a text of <paramref name="n"/> bytes, or what remains of it.</summary>
    public string readString(int n)
    {
        readString(out var text, n);
        return text;
    }

    /// <summary>Holds a range of another's bytes without copying them; they are never written to.</summary>
    protected void Use(byte[] data, int offset, int length)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(offset);
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(length, data.Length - offset);
        _bytes = data;
        _start = offset;
        _room = length;
        size = length;
        rpos = 0;
    }

    /// <summary>Holds the bytes that follow the position of <paramref name="source"/>, at most <paramref name="n"/>, and moves it behind them.</summary>
    protected void UseNext(ByteBuffer source, int n)
    {
        var at = Math.Clamp(source.rpos, 0, source.size);
        var length = Math.Clamp(n, 0, source.size - at);
        Use(source._bytes, source._start + at, length);
        source.rpos = Math.Max(source.rpos, at + length);
    }
}
