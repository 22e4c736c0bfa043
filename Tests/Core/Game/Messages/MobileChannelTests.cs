/*
 * Checks how CMobil25 words a length of time and how its reads behave when a packet runs short.
 */
namespace Velquor.Tests.Core;

public sealed class MobileChannelTests
{
    /// <summary>
    /// Rests are cut off, not rounded: 3599 seconds are 59m. Yet 30 seconds count as 1m, and zero
    /// gives a dash.
    /// </summary>
    [Theory]
    [InlineData(0u, "-")]
    [InlineData(30u, "1m")]
    [InlineData(3599u, "59m")]
    [InlineData(3600u, "1h 0m")]
    [InlineData(86399u, "23h 59m")]
    [InlineData(86400u, "1d 0h")]
    public void A_time_is_told_in_its_two_largest_units(uint seconds, string text) => Assert.Equal(text, CMobil25.Sure(seconds));

    [Fact]
    public void What_the_rest_is_too_short_for_stays_unread()
    {
        // The length 2 covers 0x61 and 0xFE; the next length, 10, exceeds the one byte left, so
        // that string is empty. R32 and R16 find too little and leave the 7 for R8.
        var packet = Packet.Wrap([2, 0, 0x61, 0xFE, 10, 0, 7], 0, 7);
        Assert.Equal(("aþ", ""), (CMobil25.RStr(packet), CMobil25.RStr(packet)));
        Assert.Equal((0u, 0, 7, 0), (CMobil25.R32(packet), (int)CMobil25.R16(packet), (int)CMobil25.R8(packet), (int)CMobil25.R8(packet)));
    }
}
