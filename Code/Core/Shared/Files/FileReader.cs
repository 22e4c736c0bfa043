using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Reads a whole file image, little-endian. Past the end every value is 0, the position stops at the end and the result is false.</summary>
public sealed class FileReader : IDisposable
{
    /// <summary>The highest byte of a masked 32-bit integer.</summary>
    public const byte MaskMarker = ZUReader.MaskMarker;

    /// <summary>The mask of files of the generation 2720.</summary>
    public const uint XorKey2720 = ZUReader.ZoneXorKey;

    private byte[]? _data;
    private int _length;
    private int _position;
    private bool _pooled;

    /// <summary>The path under which the image was opened, "" when closed.</summary>
    public string Path { get; private set; } = "";

    /// <summary>Where the next value is read.</summary>
    public int Position => _position;

    /// <summary>Bytes between the position and the end.</summary>
    public int Remaining => _length - _position;

    /// <summary>Unmasks 32-bit integers that carry <see cref="MaskMarker"/>; 0 takes them as stored.</summary>
    public uint XorKey { get; set; }

    /// <summary>Where a tool lets objects save themselves. The game has none: its data is never written.</summary>
    public Stream? Output { get; init; }

    /// <summary>Opens a file of the game's data; false when there is none.</summary>
    public bool OpenExisting(string path)
    {
        Dispose();
        if (!FileIO.ReadWhole(path, out var data, out var length, out var pooled))
            return false;
        _data = data;
        _length = length;
        _pooled = pooled;
        Path = path;
        return true;
    }

    /// <summary>Reads bytes of the caller, which are not copied.</summary>
    public bool OpenMemory(byte[]? bytes, string path)
    {
        Dispose();
        if (bytes == null)
            return false;
        _data = bytes;
        _length = bytes.Length;
        Path = path;
        return true;
    }

    /// <summary>The whole image, wherever the position stands; empty when closed.</summary>
    public byte[] Memory() => _data == null ? [] : _pooled ? _data.AsSpan(0, _length).ToArray() : _data;

    /// <summary>Bytes at a place of the image, without moving; empty unless all of them are there.</summary>
    public ReadOnlySpan<byte> Peek(long offset, int count) =>
        offset >= 0 && count > 0 && offset <= _length - count ? _data.AsSpan((int)offset, count) : default;

    /// <summary>The length of the image.</summary>
    public int Size() => _length;

    /// <summary>Moves the position relative to the start (0), itself (1) or the end (2). False, and unmoved, when that lies outside.</summary>
    public bool Seek(long offset, int origin)
    {
        long? from = origin switch { 0 => 0, 1 => _position, 2 => _length, _ => null };
        if (_data == null || from is not { } start || offset < -start || offset > _length - start)
            return false;
        _position = (int)(start + offset);
        return true;
    }

    public bool Read(out sbyte value) => Take(out value);

    public bool Read(out byte value) => Take(out value);

    public bool Read(out short value) => Take(out value);

    public bool Read(out ushort value) => Take(out value);

    public bool Read(out float value) => Take(out value);

    /// <summary>Reads one byte, true unless 0.</summary>
    public bool Read(out bool value)
    {
        var read = Take(out byte stored);
        value = stored != 0;
        return read;
    }

    /// <summary>Reads a 32-bit integer and unmasks it.</summary>
    public bool Read(out uint value)
    {
        var read = Take(out value);
        if (XorKey != 0 && value >> 24 == MaskMarker)
            value ^= XorKey;
        return read;
    }

    /// <inheritdoc cref="Read(out uint)"/>
    public bool Read(out int value)
    {
        var read = Read(out uint stored);
        value = (int)stored;
        return read;
    }

    /// <summary>Reads bytes; when fewer remain, those, and false.</summary>
    public bool Read(byte[] buffer, int offset, int count, out int read) => Read(buffer.AsSpan(offset, count), out read);

    /// <inheritdoc cref="Read(byte[], int, int, out int)"/>
    public bool Read(Span<byte> buffer, out int read)
    {
        read = Math.Min(buffer.Length, Remaining);
        _data.AsSpan(_position, read).CopyTo(buffer);
        _position += read;
        return read == buffer.Length;
    }

    /// <summary>Reads a field of <paramref name="n"/> bytes as text up to its first zero byte, one character for each byte.</summary>
    public bool ReadFixedString(int n, out string text)
    {
        var length = Math.Clamp(n, 0, Remaining);
        var field = _data.AsSpan(_position, length);
        var end = field.IndexOf((byte)0);
        text = Utilities.Enc.GetString(end < 0 ? field : field[..end]);
        _position += length;
        return length == n;
    }

    /// <inheritdoc cref="Write(ReadOnlySpan{byte})"/>
    public bool Write(byte[] bytes, int n) => Write(bytes.AsSpan(0, n));

    /// <summary>Accepts nothing, unless there is an <see cref="Output"/>.</summary>
    public bool Write(ReadOnlySpan<byte> bytes)
    {
        Output?.Write(bytes);
        return Output != null;
    }

    /// <summary>Closes the image; the reader can open another one.</summary>
    public void Dispose()
    {
        if (_pooled)
            FileIO.ReturnBuffer(_data!);
        _data = null;
        _length = 0;
        _position = 0;
        _pooled = false;
        Path = "";
    }

    internal bool Take<T>(out T value) where T : unmanaged
    {
        if (Remaining < Unsafe.SizeOf<T>())
        {
            value = default;
            _position = _length;
            return false;
        }
        value = MemoryMarshal.Read<T>(_data.AsSpan(_position));
        _position += Unsafe.SizeOf<T>();
        return true;
    }
}
