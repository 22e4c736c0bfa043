/*
 * Sends requests straight to the server and moves its clock by hand, so that many mining intervals
 * pass at once. The work is started a single time, before the trade: attempts during the trade
 * must find nothing, and the same attempts after it must succeed without a new start.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

/// <summary>Whatever comes into the bag ends a trade, and a miner's work goes on by itself.</summary>
public sealed class TradingMinerTests : RequestTest
{
    private const byte Start = 1, Attempt = 2;

    private int Finds => Bags.CountOf(Own, Iron) + Bags.CountOf(Own, Gem);

    [Fact]
    public void What_a_miner_would_find_waits_until_he_has_traded()
    {
        Own.Items[WornSlot.RightHand] = World.Bags.Make(Pickaxe);
        Hero.Place = new Spot(798.6f, 594.2f);
        var partner = Hero.Zone.Players.First(player => player.IsResident && player.Nation == Hero.Nation);
        partner.Place = Hero.Place;
        Send(PacketWriter.Of(WIZ_MINING).U8(Start), Trades.Message(EXCHANGE_REQ).U16((ushort)partner.Id));
        World.Trades.SideOf(partner)!.HasAgreed = true;
        Try(20);
        Assert.True(World.Trades.SideOf(Hero)?.IsOpen);
        Assert.Equal(0, Finds);

        Send(Trades.Message(EXCHANGE_CANCEL));
        Try(20);
        Assert.NotEqual(0, Finds);
    }

    private void Try(int times)
    {
        for (; times > 0; times--)
        {
            // A whole interval passes before each attempt, so none of them comes too early to
            // count.
            Clock.Now += TimeSpan.FromSeconds(CGameProcMain.MINING_INTERVAL25);
            Send(PacketWriter.Of(WIZ_MINING).U8(Attempt));
        }
    }
}
