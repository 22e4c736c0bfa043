using System.Buffers;
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.Content.Formats;

/// <summary>
/// Builds a file that <see cref="ZUReader"/> and the game's own loaders read alike. A record that one of them would
/// refuse or take otherwise is refused here.
/// </summary>
public sealed class ZUWriter
{
    /// <summary>The longest name at the head of a file.</summary>
    internal const int MaxName = 256;

    private readonly ArrayBufferWriter<byte> _file = new();

    /// <summary>The mask that the written integers get; 0 leaves them plain.</summary>
    public uint XorKey { get; set; }

    /// <summary>How many bytes stand so far.</summary>
    public int Length => _file.WrittenCount;

    /// <summary>The file so far.</summary>
    public byte[] ToArray() => _file.WrittenSpan.ToArray();

    /// <summary>The whole file that <paramref name="write"/> makes.</summary>
    public static byte[] ToArray(Action<ZUWriter> write)
    {
        var writer = new ZUWriter();
        write(writer);
        return writer.ToArray();
    }

    public void WriteByte(byte value) => Write(value);

    public void WriteBool(bool value) => Write((byte)(value ? 1 : 0));

    public void WriteInt16(short value) => Write(value);

    /// <summary>A 32-bit integer that is never masked.</summary>
    public void WriteInt32Raw(int value) => Write(value);

    /// <summary>A 32-bit integer, masked when a mask is set.</summary>
    public void WriteInt32(int value) => WriteUInt32((uint)value);

    /// <inheritdoc cref="WriteInt32"/>
    public void WriteUInt32(uint value)
    {
        if (XorKey != 0)
        {
            Require(value >> 24 != ZUReader.MaskMarker, $"a masked file cannot hold the value {value}");
            // Small values are masked. All others would not carry the marker, so they stay as they are.
            if (value >> 24 == 0)
                value ^= XorKey;
        }
        Write(value);
    }

    public void WriteBool32(bool value) => WriteInt32(value ? 1 : 0);

    public void WriteSingle(float value) => Write(value);

    public void WriteVector2(Vector2 value) => Write(value);

    public void WriteVector3(Vector3 value) => Write(value);

    public void WriteQuaternion(Quaternion value) => Write(value);

    public void WriteColor4(Color4 value) => Write(value);

    /// <summary>Records as they lie in memory; 32-bit integers among them are never masked.</summary>
    public void WriteArray<T>(ReadOnlySpan<T> records) where T : unmanaged => _file.Write(MemoryMarshal.AsBytes(records));

    /// <summary>A text with its length in front; null is written as an empty one.</summary>
    public void WriteString(string? text, int longest = ZUReader.MaxString)
    {
        var bytes = Bytes(text, longest);
        WriteInt32(bytes.Length);
        _file.Write(bytes);
    }

    /// <summary>A text in a field of <paramref name="size"/> bytes, filled up with zeros.</summary>
    public void WriteFixedString(string? text, int size)
    {
        var bytes = Bytes(text, size - 1);
        _file.Write(bytes);
        WriteZeros(size - bytes.Length);
    }

    public void WriteZeros(int count)
    {
        _file.GetSpan(count)[..count].Clear();
        _file.Advance(count);
    }

    /// <summary>
    /// The header of a terrain or object-placement file: version and name, or, when scrambled, a name that nobody reads and
    /// a mask for the integers that follow.
    /// </summary>
    public void WriteZoneHeader(int version, string? name, bool scrambled)
    {
        Require(version is >= 0 and <= 2, $"zone file version {version}");
        if (scrambled)
        {
            WriteNameMarker();
            XorKey = ZUReader.ZoneXorKey;
            WriteInt32(version);
            return;
        }
        Require(name is { Length: >= 1 and <= 30 } && !name.AsSpan().ContainsAnyExceptInRange(' ', '~'),
            $"the zone name \"{name}\" (1 to 30 printable characters)");
        WriteInt32(version);
        WriteString(name);
    }

    /// <summary>One of the scrambled names that stand between the sections of a zone file.</summary>
    public void WriteNameMarker()
    {
        WriteInt32(8);
        WriteArray<byte>([0x9C, 0xE1, 0x87, 0xF0, 0xB3, 0xD5, 0x8E, 0xA2]);
    }

    /// <summary>Refuses what the loaders would not read alike.</summary>
    internal static void Require(bool holds, FormattableString what)
    {
        if (!holds)
            throw new ZUFormatException("cannot write " + what.ToString(CultureInfo.InvariantCulture));
    }

    private static byte[] Bytes(string? text, int longest)
    {
        text ??= "";
        Require(text.Length <= longest, $"a text of {text.Length} characters into {longest} bytes");
        Require(!text.AsSpan().ContainsAnyExceptInRange('\u0001', '\u00FF'), $"the text \"{text}\": one byte a character, none of them 0");
        return Encoding.Latin1.GetBytes(text);
    }

    private void Write<T>(T value) where T : unmanaged
    {
        MemoryMarshal.Write(_file.GetSpan(Unsafe.SizeOf<T>()), value);
        _file.Advance(Unsafe.SizeOf<T>());
    }
}
