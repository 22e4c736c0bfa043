using System.Text;

namespace Velquor.Core;

// The fields of the mobile features' messages. A text has one byte for each character of the client code page.
public static partial class CMobil25
{
    /// <summary>Reads a number; one that the rest is too short for is 0, and the position stays.</summary>
    public static byte R8(Packet packet) => Fits(packet, sizeof(byte)) ? packet.read_byte() : (byte)0;

    /// <inheritdoc cref="R8"/>
    public static ushort R16(Packet packet) => Fits(packet, sizeof(ushort)) ? packet.read_ushort() : (ushort)0;

    /// <inheritdoc cref="R8"/>
    public static uint R32(Packet packet) => Fits(packet, sizeof(uint)) ? packet.read_uint() : 0;

    /// <inheritdoc cref="R8"/>
    public static ulong R64(Packet packet) => Fits(packet, sizeof(ulong)) ? packet.read_ulong() : 0;

    /// <summary>Reads a text; one that the rest is too short for is empty, and only its length is consumed.</summary>
    public static string RStr(Packet packet)
    {
        int length = R16(packet);
        if (length == 0 || !Fits(packet, length))
            return "";
        var text = Encoding.Latin1.GetString(packet.contents.Slice(packet.rpos, length));
        packet.rpos += length;
        return text;
    }

    private static bool Fits(Packet packet, int bytes) => packet.BytesLeft >= bytes;

    /// <summary>The body of a request.</summary>
    public sealed class Body
    {
        private readonly PacketWriter _bytes = new();

        public ReadOnlySpan<byte> Written => _bytes.Written;

        public Body U8(int v)
        {
            _bytes.U8((byte)v);
            return this;
        }

        public Body U16(int v)
        {
            _bytes.U16((ushort)v);
            return this;
        }

        public Body U32(uint v)
        {
            _bytes.U32(v);
            return this;
        }

        /// <summary>Adds the first <paramref name="max"/> characters of a text.</summary>
        public Body Str(string? s, int max)
        {
            _bytes.Text16(s?[..Math.Min(s.Length, max)]);
            return this;
        }
    }
}
