namespace Velquor.Core;

public static partial class COffline2622Seal
{
    /// <summary>Builds a request, little-endian.</summary>
    public sealed class Buf
    {
        private readonly PacketWriter _writer = new();

        /// <summary>Adds the low 8 bits.</summary>
        public Buf B(int value)
        {
            _writer.U8((byte)value);
            return this;
        }

        /// <summary>Adds the low 16 bits.</summary>
        public Buf W(int value)
        {
            _writer.U16((ushort)value);
            return this;
        }

        /// <summary>Adds the low 32 bits.</summary>
        public Buf D(long value)
        {
            _writer.U32((uint)value);
            return this;
        }

        /// <summary>Adds a text behind its length of 16 bits.</summary>
        public Buf S(string? text)
        {
            _writer.Text16(text);
            return this;
        }

        public byte[] ToArray() => _writer.ToArray();
    }

    /// <summary>Reads an answer. Past its end numbers are 0 and texts cut.</summary>
    public sealed class Rd : ByteBuffer
    {
        public Rd(byte[]? bytes)
        {
            if (bytes != null)
                Use(bytes, 0, bytes.Length);
        }

        /// <summary>The bytes that were not read yet.</summary>
        public int Left => Math.Max(0, size - rpos);

        public byte B() => read_byte();

        public ushort W() => read_ushort();

        public uint D() => read_uint();

        /// <summary>Reads a text behind its length of 16 bits.</summary>
        public string S() => Str(W());

        /// <summary>Reads a text of a number of bytes.</summary>
        public string Str(int length) => readString(length);
    }
}
