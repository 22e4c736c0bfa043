/*
 * Drags an item from a trade, from the system inventory and from the anvil onto a bag cell, and
 * expects it to stay where it was. Each test first brings its window into that state through
 * client and server, then hands the item and a target cell to AssertStays, which compares the
 * icon's place before and after. The first two go on to finish the business, which shows that the
 * item was still held there and not merely drawn.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What a window does not give back to the bag: a finger that drags it there moves nothing, and sees that.</summary>
public sealed class PhoneKeptItemTests
{
    [Fact]
    public void An_offer_of_a_trade_stays_offered_and_is_what_the_other_player_gets()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var (client, world) = (talk.Client, talk.Client.Server.World);
        Assert.True(world.Bags.Give(talk.Own, Axe));
        client.AskToTrade(Talk.OtherName);
        client.Until(() => world.Trades.SideOf(talk.Bob) != null);
        // The other player has no client window here; his agreement and later his decision go to
        // the server as plain messages.
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_AGREE).U8(1));
        client.Offer(Axe);

        var trade = talk.Main.m_pSubProcPerTrade.m_pUIPerTradeDlg!;
        // The last empty cell is the target, so that a drop would find room and the drag cannot
        // fail merely for want of it.
        var free = Array.FindLastIndex(trade.m_pPerTradeInv, static item => item == null);
        AssertStays(client, trade.m_pPerTradeMy.First(static item => item != null)!, trade.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_INV, free)!, "trade");
        client.Tap("btn_trade_my");
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_DECIDE));
        // The other player gets the axe only if the offer outlived the drag.
        client.Until(() => Bags.CountOf(talk.Bob.Character, Axe) == 1);
    }

    [Fact]
    public void An_item_of_the_system_inventory_stays_there_until_it_is_taken_out()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var (client, system) = (play.Client, play.Main.m_pUISistemWare79);
        play.World.SystemInventory.Deliver(play.OnServer, play.World.Bags.Make(Axe));
        client.Until(() => CUIWareHouseDlg.s_iSistemDolu79 == 1);
        client.Tap("btn_06");
        client.Wait(0.5f);
        client.Tap("btn_sistem");
        client.Until(() => system.m_bVisible && system.Stored(0) != null);
        client.Wait(0.5f);
        AssertStays(client, system.Stored(0)!, system.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_TRADE_MY, Array.FindLastIndex(play.Inventory.Bag, static item => item == null))!, "system");

        // The menu still finds the item in the window, and a position of 0 or more means that it
        // has now reached the bag.
        client.Choose(system.Stored(0)!, "Withdraw");
        client.Until(() => play.PositionOf(Axe) >= 0);
    }

    [Fact]
    public void What_lies_on_the_anvil_stays_there()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        play.Give(AnvilSteps.Tempered);
        const uint forUpgrades = 3200;
        var anvil = play.AskFor(CGameBase.s_pTbl_QuestMenu.Find(forUpgrades)!.szMenu, play.Main.m_pUIItemUpgrade, "upgrade_1");
        play.Client.Wait(0.5f);
        // Read before the item is placed, since the same index is used afterwards to find it on
        // the anvil.
        var position = play.PositionOf(AnvilSteps.Tempered);
        play.Client.Choose(anvil.m_pMyUpgradeInv[position]!, "Place");
        AssertStays(play.Client, anvil.m_pMyUpgradeInv[position]!, anvil.m_pAreaInv[^1]!, "anvil");
    }

    private static void AssertStays(WholeClient client, __IconItemSkill item, CQ7UIArea cell, string picture)
    {
        client.Wait(0.5f);
        // Both the control's own region and the middle of the icon on the screen are kept, so a
        // shift in either one fails. The wait before lets the window come to rest first.
        var place = Place();
        client.Drag(item.pUIIcon!, cell);
        client.Wait(0.5f);
        client.Picture($"touch/kept-{picture}");
        Assert.Equal(place, Place());

        (_RECT, (int, int)) Place() => (item.pUIIcon!.m_rcRegion, WholeClient.Middle(item.pUIIcon));
    }
}
