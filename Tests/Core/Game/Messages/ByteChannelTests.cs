/*
 * Writes values with the builder, reads them back in the same order, and then reads on where
 * nothing is left.
 */
namespace Velquor.Tests.Core;

public sealed class ByteChannelTests
{
    [Fact]
    public void The_channel_reads_what_it_writes_and_zeros_past_the_end()
    {
        var bytes = new COffline2622Seal.Buf().B(9).W(0x1234).D(0xFFFFFFFF).S("Ömer").ToArray();
        var read = new COffline2622Seal.Rd(bytes);
        Assert.Equal((9, 0x1234, 0xFFFFFFFFu), (read.B(), read.W(), read.D()));
        Assert.Equal("Ömer", Q7Lang.Plain(read.S()));
        Assert.Equal((0, 0u, ""), (read.Left, read.D(), read.S()));
        // The length says 5 but two bytes follow, so the string is cut to those two.
        Assert.Equal("me", new COffline2622Seal.Rd([5, 0, (byte)'m', (byte)'e']).S());
        Assert.Equal(0, new COffline2622Seal.Rd(null).B());
    }
}
