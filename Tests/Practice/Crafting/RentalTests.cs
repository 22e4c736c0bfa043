/*
 * Lends, rents and takes back items at the lender, and compares what the client shows with what
 * the server holds. Visit opens his menu, from which btn_00 leads to the entry grid and btn_01 to
 * the board. Refused, EnterFee and TakeBack are steps within those windows and need the right one
 * to be open. The last test visits nobody and feeds finished answers to the client.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class RentalTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    private CUIRentalGrid Entry => Main.m_pUIRentalEntry!;

    private CUIRentalGrid Board => Main.m_pUIRentalBoard!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void An_axe_is_lent_and_taken_back()
    {
        _play.Give(Axe, Claw, Rentals.Voucher);
        _play.Change(Axe, axe => axe with { Flag = ItemFlag.Unbound }); // which must come back with it

        Visit("btn_00");
        // The refusals follow the order in which the terms are filled in: no item, an item of the
        // wrong kind, then an item without a period.
        Refused("btn_add", "Choose the item");
        Refused($"{_play.PositionOf(Claw)}", "Only weapons and armour");
        Client.Click(Entry.Control($"{_play.PositionOf(Axe)}"));
        Refused("btn_add", "Choose 6");
        Client.Click("btn_12hour");
        Assert.Equal("Rental period: 12 h", _play.LastLine);
        // Exactly one period may stay pressed, and it must be the one chosen.
        Assert.Equal(["btn_12hour"], Entry.m_Buttons.Values.Where(button => button.m_eState == Q7UIDef.UI_STATE_BUTTON_DOWN).Select(button => button.m_szID));
        Client.Picture("rental/entry");
        EnterFee("0");
        _play.UntilLine("The fee must be");
        EnterFee("75");
        // The question is open at this point. A press on a period must hide it, or a yes would
        // agree to terms that no longer hold, so the fee is entered anew afterwards.
        Main.OfflineRentalEntryButton(Entry, "btn_12hour");
        Assert.False(Main.m_pUIRentalMsg!.m_bVisible); // it asked about other terms
        EnterFee("75");
        Assert.Equal("Lend Peat Axe for 75 Crell?", Main.m_pUIRentalMsg!.TextOf("text_explanation01"));
        Client.Picture("rental/question");
        Client.Click(Main.m_pUIRentalMsg!.Control("btn_ok"));
        _play.UntilLine("Your item is on the board");
        _play.Settle();
        var offer = Assert.Single(_play.OnServer.Character.Rentals);
        // The two zeros are the counts in the bag: both the axe and the voucher have left it.
        Assert.Equal((Axe, 75u, (byte)12, 0, 0), (offer.Item.Number, offer.Fee, offer.Hours, _play.CountOf(Axe), _play.CountOf(Rentals.Voucher)));

        Visit("btn_00");
        Client.Click(Entry.Control("btn_cancel"));
        Client.Until(() => Main.m_pUIRentalMine!.m_bVisible);
        Client.Picture("rental/mine");
        // A due time ahead means that somebody has the item, so it cannot be taken back; the
        // default value below means that it is free again.
        offer.Due = _play.World.Date.AddHours(1);
        TakeBack("Somebody has rented it.");
        offer.Due = default;
        TakeBack("Your item is back");
        // The only offer is gone, so the list closes by itself.
        Client.Until(() => !Main.m_pUIRentalMine!.m_bVisible);
        _play.Settle();
        Assert.Equal(1, _play.CountOf(Axe));
    }

    [Fact]
    public void Who_rents_pays_the_owner_and_has_the_item_for_its_hours()
    {
        // A visitor without a peer has no client connected, so the owner cannot be the hero.
        var owner = _play.World.Players.InWorld.First(visitor => visitor.Peer == null);
        owner.Character.Rentals.Add(new RentalOffer { Item = _play.World.Bags.Make(Axe), Fee = 7, Hours = 6 });
        owner.Character.Rentals.Add(new RentalOffer { Item = _play.World.Bags.Make(Sword), Fee = 5, Hours = 6 });
        var (own, owners) = (_play.OnServer.Character.Money, owner.Character.Money);
        Visit("btn_01");
        Client.Until(() => Board.m_bVisible);
        Client.Point(Board.m_Cells[1].Area!);
        Client.Step(2);
        Client.Picture("rental/board");
        // Found by its item, so the test does not depend on the order of the offers.
        var cell = Board.m_Cells.Single(cell => cell.Item?.GetItemID() == Axe);
        Assert.Equal(["Rental period: 6 h"], CUIImageTooltipDlg.ItemStateLines25(cell.Item));
        // With a fee of 7 the owner would end 1 above the most he can hold, so the renting is
        // refused. His money is put back before the next try.
        owner.Character.Money = Bags.MostMoney - 6; // the fee would vanish
        Client.Click(cell.Area!, WholeClient.RightButton);
        _play.UntilLine("That item is out");
        owner.Character.Money = owners;
        Client.DoubleClick(cell.Area!); // the second click is not for the sword, which moves up
        _play.UntilLine("The rented item");
        _play.Settle();
        // Only the axe's fee of 7 has moved. Had the second click rented the sword too, the hero
        // would have paid 12.
        Assert.Equal((own - 7, owners + 7), (_play.OnServer.Character.Money, owner.Character.Money));
        Assert.True(_play.OnServer.Character.Items[_play.SlotOf(Axe)] is { IsFree: false, Expires: > 0 });
        Client.Until(() => _play.At(_play.SlotOf(Axe))?.byFlag25 == COffline2622Seal.FLAG_RENTED);
        // The time left is counted in whole minutes, so a moment after the renting it may already
        // read one minute less than 6 hours.
        Assert.Matches("^Rented item, Time left: (6 hours 0|5 hours 59) min$", string.Join(", ", CUIImageTooltipDlg.ItemStateLines25(_play.At(_play.SlotOf(Axe)))));
        Client.Until(() => Board.m_bVisible && Board.m_Cells.TrueForAll(cell => cell.Item?.GetItemID() != Axe));

        // Whoever has what he wanted closes the board, and its new list does not open it again.
        Client.Wait(1);
        Client.Click(Board.m_Cells[0].Area!, WholeClient.RightButton);
        // Escape comes before the answer to the click, so the list that follows the renting meets
        // a closed board.
        Client.Strike(Key.Escape);
        _play.UntilLine("The rented item");
        Client.Wait(1);
        Assert.False(Board.m_bVisible);
        Visit("btn_01");
        Client.Until(() => Board.m_bVisible);
    }

    [Fact]
    public void Refusals_have_their_texts_and_long_lists_are_cut()
    {
        (byte Operation, short Result, uint Text)[] cases =
            [(1, -5, 10745), (1, -8, 10707), (1, -2, 10704), (2, -2, 10752), (4, 0, 10727), (3, 0, 10729)];
        foreach (var (operation, result, text) in cases)
        {
            Client.Hear(Rentals.Answer(operation).I16(result));
            Assert.Equal(fmt.format_text_resource(text), _play.LastLine);
        }
        // Twenty rows with the keys 0 to 19 are announced and sent, but the grid takes 18, so the
        // keys 18 and 19 are dropped.
        Client.Hear(Enumerable.Range(0, 20).Aggregate(Rentals.Answer(3).U8(20), (list, key) => list.I16((short)key).U32(Axe).U32(0).U8(0)));
        Assert.Equal(Enumerable.Range(0, 18), Main.m_pUIRentalMine!.m_Cells.Select(cell => cell.Key));
        Client.Hear(Rentals.Answer(10).U8(1).I16(7).U32(Axe).I16(1).U32(9).U8(6).Text16("Odo"));
        // The last four digits are the offer's key 7 as two bytes, low byte first: the request
        // names the offer by its key and not by its cell, which is 0 here.
        Assert.Equal("7302020700", Client.SentBy(() => Board.ReceiveMessage(Board.m_Cells[0].Icon!, Q7UIDef.UIMSG_ICON_UP)));
    }

    private void Visit(string button)
    {
        Client.TalkTo(Lender, Main.m_pUIRentalNpc);
        Client.Click(Main.m_pUIRentalNpc!.Control(button));
    }

    /// <summary>
    /// Reads the last line straight after the click, without the wait of UntilLine, so it suits
    /// only refusals that are told at once.
    /// </summary>
    private void Refused(string control, string line)
    {
        Client.Click(Entry.Control(control));
        Assert.StartsWith(line, _play.LastLine, StringComparison.Ordinal);
    }

    /// <summary>
    /// The button asks for the fee only after an item and a period are chosen; before that it
    /// refuses.
    /// </summary>
    private void EnterFee(string fee)
    {
        Client.Click("btn_add");
        Client.Enter(fee);
    }

    /// <summary>
    /// Picks the first cell of the hero's own list and says yes to the question, so the offer meant
    /// must stand first and the list must be open.
    /// </summary>
    private void TakeBack(string line)
    {
        Client.Click("area00");
        Client.Click("btn_regist_cancel");
        Client.Click(Main.m_pUIRentalMsg!.Control("btn_ok"));
        _play.UntilLine(line);
    }
}
