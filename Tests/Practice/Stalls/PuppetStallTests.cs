/*
 * Plays a stall on the phone from the dragging of goods to the sale, first with the owner at it
 * and then with a puppet in his place. SetUp goes through the window by finger and needs ten claws
 * and an axe in the bag; Buy lets the second player, Bob, purchase through packets. The tests
 * compare the server's world with what the client shows, while the owner is present, travels or is
 * back at the choice of characters. A puppet's earnings and unsold goods stay apart until they are
 * fetched.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>A stall set up by finger, and one that goes on without its owner.</summary>
public sealed class PuppetStallTests : IDisposable
{
    private const uint Scroll = CUIMobilKukla25.PARSOMEN79, Mend = 204003;

    private readonly Talk _talk = new(ClientSetup.Phone);

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    /// <summary>
    /// Found among the players in the world, so it serves only while she is there.
    /// </summary>
    private Visitor Own => World.Players.Named("Tilda")!;

    /// <summary>
    /// Found through the account, so it can be read also while she is out of the world.
    /// </summary>
    private Character Tilda => World.Players.Accounts.Find(WholeClient.Account)!.Characters[0]!;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIMerchant Window => Main.m_pUIOfflineMerchant!;

    private static CUIMobilKukla25 Panel => CUIMobilKukla25.Get()!;

    public void Dispose() => _talk.Dispose();

    [Fact]
    public void A_finger_sets_up_a_stall_which_sells()
    {
        World.Bags.Give(Own, Claw, 10);
        World.Bags.Give(Own, Axe);
        SetUp("Kıskaç & axe", "stalls/phone");
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("Stall opened with 2 items.", StringComparison.Ordinal)));
        var money = Own.Character.Money;
        Buy(Own, 0, Axe, 1);
        // The axe's 1,500 must arrive in the server's purse and in the one the client shows.
        Client.Until(() => Own.Character.Money == money + 1500 && Me.m_InfoExt.iGold == money + 1500);
        Assert.Equal((0, 10), (Bags.CountOf(Own.Character, Axe), Bags.CountOf(Own.Character, Claw)));
    }

    [Fact]
    public void A_puppet_sells_while_its_master_travels_and_while_he_is_away()
    {
        World.Bags.Give(Own, Claw, 10);
        World.Bags.Give(Own, Axe);
        World.Bags.Give(Own, Scroll);
        Client.Until(() => Main.m_pUIInventory.GetCountInInvByID(Scroll) == 1);

        // Without market time the switch says what is missing.
        OpenSetUp();
        Client.Tap("mobil_kukla_tik");
        Client.Until(() => Client.InfoLines[^1].StartsWith("You have no puppet market time.", StringComparison.Ordinal));
        Client.Picture("stalls/phone-no-time");
        Client.Click("btn_cancel");
        Client.Tap("btn_06");
        Client.Wait(0.5f);
        // The slot is looked up in the server's bag and clicked in the client's window, as both
        // count the slots alike.
        Client.Click(Main.m_pUIInventory.BagSlot(Enumerable.Range(0, Bags.Slots).First(slot => Bags.At(Own.Character, slot)?.Number == Scroll))!.pUIIcon!);
        Client.Wait(0.2f);
        Client.Picture("stalls/scroll");
        Client.Tap("btn_kusan");
        Client.Until(() => Client.InfoLines.Contains("Puppet market time: 2 hr 0 min"));
        Client.Tap("btn_close");

        // The switch is touched after the goods are laid out and before the stall is opened, which
        // turns it into a puppet's.
        SetUp("Claws", null, () => Client.Tap("mobil_kukla_tik"));
        Client.Answer("Your puppet market is open.");
        var puppet = World.Players.InWorld.Single(visitor => visitor.Master != null);
        // The goods have left her bag for the puppet's, and she herself is not bound to a stall.
        Assert.Equal((0, 0, false), (Bags.CountOf(Own.Character, Claw), Bags.CountOf(Own.Character, Axe), Main.m_bOfflineMerchant));
        Client.Until(() => Main.m_OfflineStalls.ContainsKey(puppet.Id));
        // A puppet is no target for this skill, even for its own master.
        Assert.False(new SkillRules(World).MayAim(Own, World.Realm.Skills[Mend]!, new MagicRecord(Mend, Own.Id, puppet.Id)));
        Client.Wait(1);
        Client.Picture("stalls/puppet");
        var money = Own.Character.Money;

        var wood = World.ZoneOf(71)!;
        World.Travel.Send(Own, wood, new Spot(129, 78));
        Client.Until(() => Own is { Stage: Stage.Playing } && Own.Zone == wood);
        // Four claws at 25 make the 100 that the message names. She is in another zone by now.
        Buy(puppet, 1, Claw, 4);
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("Puppet market sale: Crab Claw ×4 — 100 Crell (Bob)", StringComparison.Ordinal)));
        Client.UntilInWorld();

        // The market's list has his goods too, though not for himself, and leads to the puppet.
        Main.MobilPencere25("auc");
        var list = CUIMarketList25.Get()!;
        Client.Until(() => list.TextOf("txt_bilgi") == "2 items on open stalls");
        var row = list.Control("lst_pazar").m_Children.First(row => row.m_bVisible && row.TextOf("txt_ad") == "Peat Axe");
        // Part of the scroll's two hours has run, so it is one hour and some minutes.
        Assert.StartsWith("1h ", row.TextOf("txt_sure"), StringComparison.Ordinal);
        Client.Click(row.Control("btn_satin_al"));
        Client.Click("Btn_Yes");
        Client.Answer("You cannot buy from your own account's stall.");
        Client.Click(list.Control("btn_pazarim"));
        Client.Until(() => Panel.TextOf("txt_kasa") == "100");
        // One sale of four claws counts as one sold, and the rest of the claws and the axe as two
        // on the stall.
        Assert.Equal(("1 sold · 2 on stall", "Crab Claw ×4 · Bob"), (Panel.TextOf("txt_satilan"), Panel.Control("lst_gecmis").m_Children.First(row => row.m_bVisible && row.m_szID == "satir").TextOf("txt_esya")));
        Client.Picture("stalls/puppet-panel");

        Client.BackToCharacters();
        Buy(puppet, 0, Axe, 1);
        Client.Until(() => Tilda.Puppet!.Sales.Count == 2);
        Client.StartSelected();
        Client.UntilInWorld();
        // Neither sale has touched her purse: the 100 and the 1,500 wait as income until they are
        // collected.
        Assert.Equal(money, Own.Character.Money);
        Client.Until(() => CUIMobilKukla25.KalanSure79 > 0); // the card among the effects asks for it
        Client.Wait(1);
        Client.Picture("stalls/puppet-card");
        Main.MobilPencere25("slave");
        Client.Until(() => Panel.TextOf("txt_kasa") == "1,600");
        // The second click of the two must not be answered with the lack of an income that the
        // first has just fetched.
        Client.DoubleClick(Panel.Control("btn_geliri_al"));
        Client.Until(() => Client.InfoLines.Contains("Income collected: 1,600 Crell"));
        Client.Wait(0.5f);
        Assert.DoesNotContain("There is no income to collect.", Client.InfoLines);
        Assert.Equal((money + 1600, (ulong)0), (Own.Character.Money, Own.Character.Puppet!.Income));

        Client.Click(Panel.Control("btn_pazar_kapat"));
        Client.Answer("Are you sure you want to close your puppet market?", "Btn_Yes");
        Client.Answer("1 item(s) were transferred to the system inventory.");
        // Of the ten claws four were sold, so six come back as one delivery, and the puppet leaves
        // the world.
        Assert.Equal((6, false), (Own.Character.Deliveries.Values.Single().Count, World.Players.InWorld.Any(visitor => visitor.Master != null)));
        Client.Until(() => !Panel.Control("btn_pazar_kapat").m_bVisible);
        Assert.StartsWith("Closed · 1 hr", Panel.TextOf("txt_sure"), StringComparison.Ordinal);
    }

    private void OpenSetUp()
    {
        Client.OpenStallByFinger();
        Client.Until(() => Window.m_bVisible);
        Client.Wait(0.3f);
    }

    // Ten claws for 25 and an axe for 1,500.
    private void SetUp(string sign, string? picture, Action? also = null)
    {
        // The client must know exactly these goods before they can be found in its window.
        Client.Until(() => Main.m_pUIInventory.GetCountInInvByID(Axe) == 1 && Main.m_pUIInventory.GetCountInInvByID(Claw) == 10);
        OpenSetUp();
        Client.Point(Window.m_pAreaInv[SlotOf(Axe)]!);
        // The axe is dragged over slot 9 and let go on slot 0; only the place of letting go may
        // count.
        Client.Press();
        Client.Point(Window.m_pAreaSlot[9]!);
        TouchBeside(Window.m_pAreaInv[SlotOf(Claw)]!);
        Client.Point(Window.m_pAreaSlot[0]!);
        Client.Release();
        // A single piece is asked for its price alone. The claws, being a stack, are asked for
        // their count first and then for the price of one.
        Answer("1500");
        Client.Point(Window.m_pAreaInv[SlotOf(Claw)]!);
        Client.Press();
        Client.Point(Window.m_pAreaSlot[9]!);
        Client.Point(Window.m_pAreaSlot[1]!);
        if (picture != null)
            Client.Picture(picture + "-drag");
        Client.Release();
        if (picture != null)
            Client.Picture(picture + "-count");
        Answer("10");
        Answer("25");
        Client.Click("edit_message");
        Client.Step(2);
        Client.Type(sign);
        // Waits until the second lot, the claws, is confirmed; the stall is opened only after
        // that.
        Client.Until(() => Window.m_Confirmed25[1]);
        also?.Invoke();
        Client.Wait(0.3f);
        if (picture != null)
            Client.Picture(picture);
        Client.Click("btn_ok");

        // Another finger takes nothing over.
        void TouchBeside(CQ7UIBase cell)
        {
            // Presses, drags and lifts a second finger on the claws while the first still holds
            // the axe.
            var (x, y) = WholeClient.Middle(cell);
            Client.Point(x, y, finger: 1);
            Client.Press(finger: 1);
            Client.Point(x, y - 60, finger: 1);
            Client.Release(finger: 1);
        }

        int SlotOf(uint item) => Array.FindIndex(Window.m_Inv, held => held?.GetItemID() == item);

        void Answer(string text)
        {
            Client.Step(2);
            CQ7UIBase.s_pFocusedEdit!.SetString("");
            Client.Step(2);
            Client.Enter(text);
            Client.Step(2);
        }
    }

    // The other player comes to a stall and buys from it.
    private void Buy(Visitor keeper, byte slot, uint item, ushort count)
    {
        var bob = _talk.Bob;
        World.Bags.GiveMoney(bob, 5000);
        // Bob is put at the keeper's place, since he buys on the spot and not through the market's
        // list.
        World.Travel.Put(bob, keeper.Place);
        var before = Bags.CountOf(bob.Character, item);
        // He looks into the stall first; the purchase that follows refers to it.
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_LIST).U32(keeper.Id));
        // The last byte is the bag slot for the goods. It goes with the stall's slot, so claws and
        // axe do not meet in one.
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_BUY).U32(item).U16(count).U8(slot).U8((byte)(20 + slot)));
        Client.Until(() => Bags.CountOf(bob.Character, item) == before + count);
    }
}
