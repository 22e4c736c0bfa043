/*
 * Builds a warp list packet with one entry and checks how ParseWarpList25 rates it when asked for
 * the positioned or the plain form.
 */
namespace Velquor.Tests.Core;

public class WarpListTests
{
    /// <summary>
    /// Rated 2, the bytes fit the asked form exactly; rated 1, some are left over; rated 0, the
    /// list stays empty.
    /// </summary>
    [Theory]
    [InlineData(4, 21, 0, false, 2)]
    [InlineData(4, 21, 6, false, 1)]
    [InlineData(4, 21, 6, true, 2)]
    [InlineData(4, 21, 5, true, 0)]
    [InlineData(65, 21, 0, false, 0)]
    [InlineData(4, 301, 0, false, 0)]
    public void A_list_tells_how_well_it_fits_a_form(int nameLength, short zone, int bytesBehind, bool positioned, int fit)
    {
        var bytes = new PacketWriter().I16(7).Text16(new string('a', nameLength)).Text16("Go?")
            .I16(zone).I16(100).U32(250).Skip(bytesBehind).ToArray();
        List<__WarpInfo> warps = [];
        Assert.Equal(fit, CGameProcMain.ParseWarpList25(Packet.Wrap(bytes, 0, bytes.Length), 1, positioned, warps));
        Assert.Equal(fit == 0 ? [] : [(7, "Go?", 250u)], warps.Select(warp => (warp.iID, warp.szAgreement, warp.iGold)));
    }
}
