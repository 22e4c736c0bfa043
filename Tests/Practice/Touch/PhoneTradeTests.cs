/*
 * Plays trades between the phone client's player and Bob, whose side is played by packets, and
 * compares what the server holds with what the client shows. A Talk holds both players; Agree
 * opens a trade, Offer fills it by way of Place, and UntilAtRest waits until both ends have closed
 * it and the bags match. Client, Trade and World read _talk, so a test has to create it before it
 * uses any of them. The test with the fighter works on a Field of its own and leaves _talk null.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>A trade with another player, with nothing but a finger.</summary>
public sealed class PhoneTradeTests : IDisposable
{
    /// <summary>
    /// Positions in the server's numbering of all slots. Where a window counts the bag alone,
    /// ItemSlot.Bag has to be subtracted, as in the test with the stall.
    /// </summary>
    private const int ClawCell = 14, AxeCell = 16;

    private Talk? _talk;

    private WholeClient Client => _talk!.Client;

    private CSubProcPerTrade Trade => _talk!.Main.m_pSubProcPerTrade;

    public void Dispose() => _talk?.Dispose();

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void Items_and_money_change_hands_or_return(int width, int left, string language)
    {
        // The same offer is made three times: closed by the player himself, cancelled by Bob after
        // he had consented, and at last carried through. The first two must leave everything as it
        // was, so the third starts from the same holdings.
        _talk = new Talk(ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });
        var (own, bob, bags) = (_talk.Own, _talk.Bob, Client.Server.World.Bags);
        _talk.See(bob);
        bags.AddAt(own, ClawCell, bags.Make(Claw, 10));
        // The unusual durability marks this axe, so that the end of the test can tell that this
        // very state of it reached Bob.
        bags.AddAt(own, AxeCell, bags.Make(Axe) with { Durability = 77 });
        bags.AddAt(bob, AxeCell, bags.Make(Staff));
        bags.GiveMoney(own, 1000);
        bags.GiveMoney(bob, 1000);
        // The bags were filled on the server, so the client's inventory is brought in line before
        // the two are compared.
        _talk.Main.m_pUIInventory.Settle();
        UntilAtRest();
        var (before, money, hisMoney) = (Holdings(), own.Character.Money, bob.Character.Money);

        Offer($"touch/trade-{language}/broken-off");
        Client.Tap("btn_close");
        UntilAtRest();
        Assert.Equal(before, Holdings());

        Offer($"touch/trade-{language}/broken-off");
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        // The consent must be seen in the window before Bob cancels; otherwise the case of a
        // cancelled consent would not be tested for certain.
        Client.Until(() => Consent() == Q7Lang.LUnicode("Accepted", "Onayladı"));
        BobSends(Trades.Message(EXCHANGE_CANCEL));
        UntilAtRest();
        Assert.Equal(before, Holdings());

        Offer($"touch/trade-{language}/offers");
        Client.Tap("btn_trade_my");
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        // The server drops the trade once both sides have consented, here the player first and Bob
        // second.
        Client.Until(() => World.Trades.SideOf(own) == null);
        UntilAtRest();
        var (mine, his) = (own.Character, bob.Character);
        // 150 given and 30 received make 120 less. Of ten claws four went, which leaves 6; the axe
        // is gone and the staff has come.
        Assert.Equal((money - 120, 6, 0, 1), (mine.Money, Bags.CountOf(mine, Claw), Bags.CountOf(mine, Axe), Bags.CountOf(mine, Staff)));
        Assert.Equal((hisMoney + 120, 4, 0), (his.Money, Bags.CountOf(his, Claw), Bags.CountOf(his, Staff)));
        Assert.Contains(new Item(Axe, 1, 77), his.Items.Values);
    }

    // On a narrow screen the card lies over the trade.
    [Theory]
    [InlineData(ReedRing, 21)]
    [InlineData(Axe, AxeCell)]
    public void A_second_tap_where_a_thing_was_placed_agrees_to_nothing(uint thing, int cell)
    {
        _talk = new Talk(ClientSetup.Phone with { Size = (1024, 768) });
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Own, cell, World.Bags.Make(thing));
        _talk.Main.m_pUIInventory.Settle();
        Agree();
        Client.Click(_talk.Main.m_pUIInventory.BagCell(cell)!);
        Client.Wait(0.5f);
        Client.Picture($"touch/trade-narrow-{cell}");
        // The middle of the button is kept as a bare point, because the second tap has to hit the
        // same place on the screen whatever lies there once the card has gone.
        var (x, y) = WholeClient.Middle(Client.Shown("btn_kusan"));
        Client.Click(x, y);
        var offer = World.Trades.SideOf(_talk.Own)!;
        // The first tap must have reached the server before the second follows, so that the second
        // cannot be taken for part of the placing.
        Client.Until(() => offer.Items.ContainsKey(cell));
        Client.Wait(0.5f);
        Client.Click(x, y);
        Client.Wait(0.5f);
        Assert.False(offer.HasConfirmed);
    }

    [Fact]
    public void Whoever_asks_a_fighter_does_not_hold_him_fast()
    {
        using var field = new Field(Field.Warrior, ClientSetup.Phone);
        using var joris = new Player(field.Client.Server);
        field.Join(joris, Field.Priest);
        field.World.Monsters.Provoke(field.Spawn(Field.Boar, 2), field.Hero);
        // Lost health proves that the fight has begun before Joris asks.
        field.Client.Until(() => field.Hero.Health < field.Hero.MaxHealth);
        joris.Send(Trades.Message(EXCHANGE_REQ).U16(field.Hero.Id));
        field.Client.Until(() => field.LastLine == "Joris wants to trade with you. Ask in turn after the fight.");
        // The request is answered with a line in the chat and no question opens. The steps below
        // then show that the hero can still be steered, by more than 3 units within the limit of
        // 2.
        Assert.Null(field.Client.Message);

        var place = Field.Me.Position();
        field.Client.Steer(0, -1);
        field.Client.Within(2, () => (Field.Me.Position() - place).Magnitude() > 3);
    }

    [Fact]
    public void A_tap_beside_the_windows_leaves_the_trade_and_its_partner_alone()
    {
        _talk = new Talk(ClientSetup.Phone);
        _talk.See(_talk.Bob);
        Agree();
        var (x, y) = Client.PointOn(null);
        Client.Click(x, y);
        Client.Wait(0.6f);
        // The tap must not clear the target, which is still the partner of the trade.
        Assert.Equal(_talk.Bob.Id, Me.m_iIDTarget);

        // "Follow" in the menu of a player
        WayRound.SetOut(Me.Position() + new __Vector3(8, 0, 0));
        Client.Wait(0.6f);
        // The order to walk is refused while the trade stays open, and the notice tells the player
        // why.
        Assert.Equal((true, false), (Trade.IsUnderWay, Me.IsMovingNow()));
        Assert.Contains("You are trading. Close the trade before you walk on.", Client.Notices);
    }

    [Fact]
    public void What_a_stall_asked_does_not_lie_over_the_trade_that_closed_it()
    {
        _talk = new Talk(ClientSetup.Phone);
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Own, ClawCell, World.Bags.Make(Claw, 10));
        _talk.Main.m_pUIInventory.Settle();
        Client.Say("/stall");
        Client.Until(() => _talk.Main.m_pUIOfflineMerchant!.m_bVisible);
        // The stall's areas cover only the bag, hence the subtraction. The tap brings up the entry
        // box Edit_Common, which is still open when Bob's request comes in.
        Client.Click(_talk.Main.m_pUIOfflineMerchant!.m_pAreaInv[ClawCell - ItemSlot.Bag]!);
        Client.Until(() => Client.Shows("Edit_Common"));
        BobSends(Trades.Message(EXCHANGE_REQ).U16(_talk.Own.Id));
        Client.Until(() => Client.Message != null);
        Client.Click("Btn_Yes");
        Client.Until(() => Trade.m_pUIPerTradeDlg!.m_bVisible);
        Assert.False(Client.Shows("Edit_Common"));
    }

    private GameWorld World => Client.Server.World;

    /// <summary>
    /// Opens a trade from the player's side: Bob is targeted, the menu sends the request, and Bob
    /// accepts by packet. His answer waits until the server has a side for him, since before that
    /// there is no request to accept. Returns with the window visible.
    /// </summary>
    private void Agree()
    {
        _talk!.Main.TargetSelect(CGameBase.s_pOPMgr!.UPCGetByID(_talk.Bob.Id, true)!);
        Client.Tap("btn_menu");
        Client.Step(2);
        Client.Tap("btn_m_takas");
        Client.Until(() => World.Trades.SideOf(_talk.Bob) != null);
        BobSends(Trades.Message(EXCHANGE_AGREE).U8(1));
        Client.Until(() => Trade.m_pUIPerTradeDlg!.m_bVisible);
        Client.Wait(0.5f);
    }

    // An axe, four claws and 150 Crell for a staff and 30.
    private void Offer(string picture)
    {
        // Each offer starts a trade of its own, so none may be under way when this is called.
        Agree();
        Assert.Equal(Q7Lang.LUnicode("Waiting", "Bekleniyor"), Consent());

        Place(AxeCell, picture);
        // The claws are a stack, so placing them opens a box for the count; it is photographed and
        // checked for faults before 4 is typed.
        Place(ClawCell);
        Client.Wait(0.3f);
        Client.Picture(picture + "-count");
        Assert.Empty(Faults());
        Client.Tap("edit_trade");
        Client.Type("4");
        Client.Tap("btn_ok");
        Answered();
        // Money is typed into the same edit_trade field as the count, which is why the answer
        // about the claws had to come first.
        Client.Tap("mobil_para_dokun");
        Client.Wait(0.3f);
        Client.Tap("edit_trade");
        Client.Type("150");
        Client.Picture(picture + "-money");
        Client.Tap("btn_ok");
        Answered();
        // Money is kept apart from the things offered, so the count of 2 stands for the axe and
        // the claws.
        Assert.Equal((150, 2), (World.Trades.SideOf(_talk!.Own)!.Money, World.Trades.SideOf(_talk.Own)!.Items.Count));

        BobSends(Trades.Message(EXCHANGE_ADD).U8(AxeCell).U32(Staff).U32(1));
        // Money travels like a thing: Bags.Money is its item number and 30 the count.
        BobSends(Trades.Message(EXCHANGE_ADD).U8(255).U32(Bags.Money).U32(30));
        Client.Until(() => Trade.m_pUIPerTradeDlg!.m_pPerTradeOther[0] != null);
        Client.Wait(0.5f);
        Assert.Equal(("150", "30"), (Client.Shown("string_money_my").Down<GuiText>()!.Text, Client.Shown("string_money_other").Down<GuiText>()!.Text));
        Client.Picture(picture);
        Assert.Empty(Faults());
    }

    // Taps an item, and the button on its card.
    private void Place(int cell, string? picture = null)
    {
        Client.Click(_talk!.Main.m_pUIInventory.BagCell(cell)!);
        Client.Wait(0.3f);
        if (picture != null)
            Client.Picture(picture + "-card");
        Assert.Equal(Q7Lang.LUnicode("Place", "Koy"), Client.Shown("btn_kusan").Down<GuiText>()!.Text);
        Client.Tap("btn_kusan");
        Client.Step(2);
        // The picture also decides about the waiting. The axe, with a picture, goes to the server
        // at once; the claws, without one, are sent only after their count is confirmed, and Offer
        // waits for that itself.
        if (picture != null)
            Answered();
    }

    private string Consent() => Client.Shown("img_trade_other_normal").Down<GuiText>()!.Text;

    /// <summary>
    /// The flag is shared by the whole client, and it must be down before the next tap that sends
    /// something.
    /// </summary>
    private void Answered() => Client.Until(() => !CQ7UIBase.s_bWaitFromServer);

    private void BobSends(PacketWriter message) => _talk!.Other.Send(message);

    /// <summary>
    /// Waits for the end of a trade on both ends: the client's state is back to none, the server
    /// has no side for the player, and the inventory is settled. Gold is awaited separately. Then
    /// every slot is compared by number, count and durability, with null for an empty one, so a
    /// thing that is lost, doubled or moved on one end alone fails here.
    /// </summary>
    private void UntilAtRest()
    {
        Client.Until(() => Trade.m_ePerTradeState == SubProcPerTradeDef.PER_TRADE_STATE_NONE && World.Trades.SideOf(_talk!.Own) == null && !_talk.Main.m_pUIInventory.IsUnsettled);
        var character = _talk!.Own.Character;
        Client.Until(() => character.Money == Me.m_InfoExt.iGold);
        Assert.Equal(
            Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(character, slot)),
            _talk.Main.m_pUIInventory.m_pMyInvWnd.Select(item => item == null ? null : new Item(item.GetItemID(), (ushort)item.iCount, (short)item.iDurability)));
    }

    /// <summary>
    /// Writes the money and things of both players, as the server has them, into one text, so a
    /// single comparison covers both and a failure shows what differs.
    /// </summary>
    private string Holdings() => string.Join('\n', new[] { _talk!.Own, _talk.Bob }.Select(player => $"{player.Character.Money} {string.Join(' ', player.Character.Items)}"));

    private static IEnumerable<string> Faults() =>
        UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Id.Value.StartsWith("re_personal", StringComparison.Ordinal)).SelectMany(TouchFaults.Of);
}
