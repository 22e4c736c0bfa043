/*
 * Plays two clients against one practice server and checks that trades, stall purchases and
 * withdrawn requests leave client and server in agreement. The first test drives both players
 * through the screen: WholeClient is Tilda, and Borg's steps run through Fellow.Does. The other
 * two use Talk, where Bob's side sends bare exchange packets, so that a request can be withdrawn
 * at an exact moment between pointing and clicking. State is read from the server's World and from
 * the client's static fields, and Until bridges the time a message needs between them.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Two players with a client each deal with one another: both by finger, or one of them at a desk.</summary>
public sealed class TwoHandsTests
{
    [Theory]
    [InlineData(UiSet.Mobil, UiSet.Mobil)]
    [InlineData(UiSet.Mobil, UiSet.PC)]
    [InlineData(UiSet.PC, UiSet.Mobil)]
    public void They_trade_and_buy_at_each_others_stall(UiSet hers, UiSet his)
    {
        using var client = new WholeClient(ClientSetup.On(hers)).Start();
        client.EnterWorld();
        using var borg = new Fellow(client, his == UiSet.PC ? static () => ClientSetup.On(UiSet.PC) : static () => ClientSetup.Phone);
        borg.Does(static self => self.EnterWorld("Borg", "borg"));
        var world = client.Server.World;
        var (tilda, other) = (client.OnServer, world.Players.Named("Borg")!);
        Assert.True(world.Bags.Give(tilda, Claw, 20) && world.Bags.Give(tilda, Axe) && world.Bags.Give(other, Staff));
        world.Bags.GiveMoney(tilda, 5000);
        world.Bags.GiveMoney(other, 5000);
        world.Travel.Send(other, tilda.Zone, tilda.Place with { X = tilda.Place.X + 2 });
        // The gifts above were made on the server; her client has to show the new sum before she
        // can offer from it.
        client.Until(() => CGameBase.s_pPlayer!.m_InfoExt.iGold == tilda.Character.Money);
        // The height is borrowed from her own character, so a difference in height cannot keep the
        // distance above 0.5; the wait is for his figure to reach the place two units along X.
        client.Until(() => CGameBase.s_pOPMgr!.UPCGetByID((int)other.Id, false)?.Distance(new __Vector3(other.Place.X, CGameBase.s_pPlayer!.Position().y, other.Place.Z)) < 0.5f); // or the first tap misses him

        // Taken after the 5000 was given, so the later comparison measures the 150 from the trade
        // alone.
        var purse = other.Character.Money;

        // She asks, and gives four claws, an axe and 150 for his staff.
        client.AskToTrade("Borg");
        borg.Does(static self => self.AgreeToTrade());
        client.Offer(Axe);
        client.Offer(Claw, 4);
        client.OfferMoney(150);
        borg.Does(static self => self.Offer(Staff));
        client.Wait(1);
        client.Picture($"hands/trade-{hers}-{his}");
        borg.Does(static self => self.Picture("hands/trade-his"));
        client.Click("btn_trade_my");
        borg.Does(static self => self.Click("btn_trade_my"));
        // An abandoned trade leaves SideOf null as well; the staff in her bag is what tells a
        // completed one.
        client.Until(() => world.Trades.SideOf(tilda) == null && Bags.CountOf(tilda.Character, Staff) == 1);
        client.Wait(1);
        Assert.Equal(purse + 150, other.Character.Money);
        // Of her 20 claws four went over, leaving 16 and 4; the single axe changed hands, leaving
        // 0 and 1.
        Assert.Equal((16, 0, 4, 1), (Bags.CountOf(tilda.Character, Claw), Bags.CountOf(tilda.Character, Axe), Bags.CountOf(other.Character, Claw), Bags.CountOf(other.Character, Axe)));

        // Then he, and nothing comes of it.
        borg.Does(static self => self.AskToTrade("Tilda"));
        client.AgreeToTrade();
        client.Offer(Claw, 5);
        borg.Does(static self => self.Offer(Axe));
        // Both have laid something down by now, so the comparison below also shows that offered
        // goods are back in their slots after the trade is broken off.
        client.Strike(Key.Escape);
        client.Until(() => world.Trades.SideOf(tilda) == null);
        client.Wait(1);
        Same(client, borg, tilda, other);

        client.KeepStall(Claw, 10, 25, "Claws");
        borg.Does(static self => self.BuyAtStall("Tilda", 3));
        // Four claws from the trade and three from the stall make seven.
        client.Until(() => Bags.CountOf(other.Character, Claw) == 7);
        client.Wait(1);
        Same(client, borg, tilda, other);
    }

    [Fact]
    public void A_tap_for_a_trade_that_has_just_ended_opens_nothing_behind_it()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var (client, trade) = (talk.Client, talk.Main.m_pSubProcPerTrade);
        // The spot is measured before the trade dialog opens, while the chat field is shown.
        var (x, y) = WholeClient.Middle(client.Shown("edit0"));
        client.Server.World.Travel.Send(talk.Bob, talk.Own.Zone, talk.Own.Place);
        talk.See(talk.Bob);
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(talk.Own.Id));
        client.AgreeToTrade();
        client.Until(() => trade.m_pUIPerTradeDlg!.m_bVisible);
        client.Wait(1);
        client.Point(x, y);
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_CANCEL));
        client.Until(() => trade.m_ePerTradeState == SubProcPerTradeDef.PER_TRADE_STATE_NONE);
        // The pointer was set while the dialog was up, and the click falls right after the client
        // has dropped the trade. It must not reach the chat field at that spot.
        client.ClickAtOnce();
        client.Wait(1);
        Assert.False(talk.Window.IsChatMode());
        // The same click once more does open the chat, which proves that the spot was a live one
        // and the first click was really held back.
        client.ClickAtOnce();
        client.Wait(1);
        Assert.True(talk.Window.IsChatMode());
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_click_for_a_question_that_was_just_withdrawn_is_for_nothing_behind_it(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        var client = talk.Client;
        client.Server.World.Travel.Send(talk.Bob, talk.Own.Zone, talk.Own.Place with { X = talk.Own.Place.X + 8 });
        var bob = talk.See(talk.Bob);
        client.Until(() => bob.Distance(Me.Position()) > 7);
        talk.Main.TargetSelect(bob);
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(talk.Own.Id));
        client.Until(() => client.Message != null);
        client.Wait(1);
        // The pointer rests on the button before the withdrawal, so the click that follows lands
        // where the question has just vanished.
        client.Point(client.Find("Btn_No"));
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_CANCEL));
        client.Until(() => client.Message == null);
        client.ClickAtOnce();
        client.Wait(1);
        // Had the first click gone through to the world, Bob would no longer be the target; the
        // second click below shows that it does change the target there.
        Assert.Equal(bob.IDNumber(), Me.m_iIDTarget);
        client.ClickAtOnce(); // now it is meant for the world
        client.Wait(1);
        Assert.NotEqual(bob.IDNumber(), Me.m_iIDTarget);
    }

    // What each sees of his own bag is what the server has.
    private static void Same(WholeClient client, Fellow borg, Visitor tilda, Visitor other)
    {
        // Waiting instead of asserting at once gives messages on their way time to arrive. Held
        // reads static client fields, so for Borg it has to be run through Sees.
        client.Until(() => Held() == Kept(tilda));
        client.Until(() => borg.Sees(static _ => Held()) == Kept(other));
    }

    /// <summary>
    /// Gold first, then one entry per slot in bag order, "-" for an empty one: "4850 - 7×16" is
    /// 4850 gold, an empty slot and 16 of item 7. Kept must build the same form from the server's
    /// data, since the two strings are compared whole, positions included.
    /// </summary>
    private static string Held() => $"{Me.m_InfoExt.iGold} {string.Join(' ', CGameProcedure.s_pProcMain!.m_pUIInventory.Bag.Select(item => item == null ? "-" : $"{item.GetItemID()}×{item.iCount}"))}";

    private static string Kept(Visitor player) => $"{player.Character.Money} {string.Join(' ', Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(player.Character, slot) is { } item ? $"{item.Number}×{item.Count}" : "-"))}";
}
