using System.Text;

namespace Velquor.Protocol;

/// <summary>One message: its opcode in the first byte, then its fields. Reading starts at the opcode.</summary>
public class Packet : ByteBuffer
{
    /// <inheritdoc cref="ByteBuffer(Encoding?)"/>
    public Packet(Encoding? encoding = null)
        : base(encoding)
    {
    }

    /// <summary>The first byte, 0 when the packet is empty.</summary>
    public byte GetOpcode() => size > 0 ? contents[0] : (byte)0;

    /// <summary>A packet over a range of received bytes, which are not copied and must stay as they are.</summary>
    public static Packet Wrap(byte[] data, int offset, int length)
    {
        var packet = new Packet();
        packet.Use(data, offset, length);
        return packet;
    }

    /// <summary>Becomes the next <paramref name="n"/> bytes of another packet (or what remains), which moves on behind them.</summary>
    public void readFrom(ByteBuffer source, int n) => UseNext(source, n);

    /// <summary>Reads up to <paramref name="count"/> rows, for as long as the shortest row still fits.</summary>
    public List<T> ReadRows<T>(int count, int leastBytes, Func<Packet, T> read)
    {
        var rows = new List<T>();
        while (rows.Count < count && BytesLeft >= leastBytes)
            rows.Add(read(this));
        return rows;
    }
}
