/*
 * Checks how a packet reads numbers, texts and nested packets, above all when the bytes run out.
 * Reads move rpos and are compared with size, so most tests follow the position as well as the
 * value. Running short gives zeros or shorter texts instead of an exception.
 */
namespace Velquor.Tests.Protocol;

public class ByteBufferTests
{
    private static Packet Of(params byte[] bytes) => Packet.Wrap(bytes, 0, bytes.Length);

    [Fact]
    public void Numbers_are_little_endian_and_start_at_the_opcode()
    {
        // The window starts at offset 1, so the 9 is outside it. Its 12 bytes split into 1 + 2 + 4
        // + 4 + 1 for the reads below, and GetOpcode leaves rpos where it was.
        var packet = Packet.Wrap([9, 7, 0xFE, 0xFF, 1, 0, 0, 0x80, 0, 0, 0x80, 0x3F, 2], 1, 12);
        Assert.Equal(7, packet.GetOpcode());
        Assert.Equal(7, packet.read_byte());
        Assert.Equal(-2, packet.read_short());
        Assert.Equal(0x80000001, packet.read_uint());
        Assert.Equal(1f, packet.read_float());
        Assert.True(packet.read_bool());
        Assert.Equal(packet.size, packet.rpos);
    }

    [Fact]
    public void A_read_past_the_end_gives_zero_and_leaves_a_negative_remainder()
    {
        var packet = Of(1, 2, 3);
        // Four bytes are asked of three: the value is zero, yet rpos goes to 4. The empty text
        // then moves nothing, while the byte read moves on to 5.
        Assert.Equal(0u, packet.read<uint>());
        Assert.Equal(-1, packet.size - packet.rpos);
        Assert.Equal("", packet.readString(2));
        Assert.Equal(0, packet.read_byte());
        Assert.Equal(-2, packet.size - packet.rpos);
        packet.rpos = -5;
        Assert.Equal(0, packet.read_byte());
    }

    [Theory]
    [InlineData(2, "ab", true, 3)]
    [InlineData(9, "abc", false, 4)]
    [InlineData(-1, "abc", false, 4)]
    [InlineData(int.MaxValue, "abc", false, 4)]
    public void A_text_longer_than_the_packet_is_what_remains(int length, string text, bool whole, int position)
    {
        var packet = Of(1, (byte)'a', (byte)'b', (byte)'c');
        packet.rpos = 1;
        // From position 1, length 2 fits and ends at 3. The lengths 9, -1 and int.MaxValue take
        // the three remaining letters, end at 4 and return false.
        Assert.Equal(whole, packet.readString(out var read, length));
        Assert.Equal((text, position), (read, packet.rpos));
    }

    [Fact]
    public void A_packet_inside_a_packet_takes_its_bytes_and_never_writes_to_them()
    {
        byte[] received = [1, 10, 11, 12, 13];
        var outer = Packet.Wrap(received, 0, 5);
        outer.rpos = 1;
        var inner = new Packet();
        inner.readFrom(outer, 2);
        Assert.Equal((10, 2, 3), (inner.GetOpcode(), inner.size, outer.rpos));

        // Appending in place would overwrite the 12 that follows in the received array, so the
        // inner packet must move to bytes of its own.
        inner.append([99]);
        Assert.Equal([10, 11, 99], inner.contents.ToArray());
        Assert.Equal([1, 10, 11, 12, 13], received);

        inner.readFrom(outer, int.MaxValue);
        Assert.Equal([12, 13], inner.contents.ToArray());
        Assert.Equal(0, new Packet().GetOpcode());
    }

    [Fact]
    public void A_damaged_packet_gives_zeros_and_short_texts()
    {
        byte[] sample = [72, 2, 0, 3, 0, .. "abc"u8, 1, 0, 0, 0, 2, 0, .. "de"u8, 9, 0, 0, 0];
        Fuzz.Run<NotSupportedException>(sample, bytes =>
        {
            var packet = Packet.Wrap(bytes, 0, bytes.Length);
            packet.read_byte();
            // A damaged row count can be as high as 65535, so the loop also stops once the
            // position reaches the end.
            for (var rows = packet.read_ushort(); rows > 0 && packet.rpos < packet.size; rows--)
            {
                Assert.True(packet.readString(packet.read_ushort()).Length <= bytes.Length);
                packet.read_int();
            }
            var rest = new Packet();
            rest.readFrom(packet, packet.read_int());
            rest.readString(int.MinValue);
        });
    }
}
