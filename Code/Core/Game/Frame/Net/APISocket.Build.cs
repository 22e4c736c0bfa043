using System.Buffers.Binary;

namespace Velquor.Core;

// Builds requests field by field, little-endian. The array must have the room: numbers that do not fit are an error, texts are cut.
public sealed partial class CAPISocket
{
    /// <summary>Writes the low 8 bits.</summary>
    public static void MP_AddByte(byte[] dest, ref int off, int value) => dest[off++] = (byte)value;

    /// <summary>Writes 16 bits.</summary>
    public static void MP_AddShort(byte[] dest, ref int off, int value)
    {
        BinaryPrimitives.WriteInt16LittleEndian(dest.AsSpan(off), (short)value);
        off += 2;
    }

    /// <summary>Writes 16 bits.</summary>
    public static void MP_AddWord(byte[] dest, ref int off, int value) => MP_AddShort(dest, ref off, value);

    /// <summary>Writes the low 32 bits.</summary>
    public static void MP_AddDword(byte[] dest, ref int off, long value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(dest.AsSpan(off), (uint)value);
        off += 4;
    }

    public static void MP_AddFloat(byte[] dest, ref int off, float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(dest.AsSpan(off), value);
        off += 4;
    }

    /// <summary>Writes a text in byte form; its length is the caller's to write before it.</summary>
    public static void MP_AddString(byte[] dest, ref int off, string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;
        var bytes = Utilities.Enc.GetBytes(text);
        var length = Math.Min(bytes.Length, dest.Length - off);
        if (length < bytes.Length)
            CLogWriter.Write("MP_AddString: {} bayt tampona sigmadi ({} kesildi)", bytes.Length, bytes.Length - length);
        if (length <= 0)
            return;
        bytes.AsSpan(0, length).CopyTo(dest.AsSpan(off));
        off += length;
    }

    /// <summary>Writes a text in the client code page behind a length of one byte.</summary>
    public static void MP_AddStringU8(byte[] dest, ref int off, string? text)
    {
        var bytes = WireBytes(text);
        var length = Math.Max(0, Math.Min(Math.Min(bytes.Length, byte.MaxValue), dest.Length - off - 1));
        MP_AddByte(dest, ref off, length);
        bytes.AsSpan(0, length).CopyTo(dest.AsSpan(off));
        off += length;
    }

    /// <summary>Writes a text in the client code page behind a length of two bytes.</summary>
    public static void MP_AddStringU16(byte[] dest, ref int off, string? text)
    {
        var bytes = WireBytes(text);
        var length = Math.Max(0, Math.Min(Math.Min(bytes.Length, ushort.MaxValue), dest.Length - off - 2));
        MP_AddWord(dest, ref off, length);
        bytes.AsSpan(0, length).CopyTo(dest.AsSpan(off));
        off += length;
    }

    /// <summary>The bytes under which a text travels, one for each character.</summary>
    public static byte[] WireBytes(string? text) => ClientCodePage.GetBytes(text);
}
