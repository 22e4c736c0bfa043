/*
 * Plays the storages of the inn through the whole client against a practice server whose objects
 * the tests can reach directly. A test lays out goods through _play or in the server's own vaults,
 * opens a storage by way of the innkeeper, a button or a chat command, and then clicks, drags and
 * types as a player would. The usual check is Agree, which lets the play settle and then demands
 * that window and vault show no differences. Changes made straight on the server stand for what
 * other members or events do meanwhile. Dial types on the keypad of the VIP storage, and
 * OpenClanBank prepares a clan with a filled bank.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The four storages, played against the practice server.</summary>
public sealed class StorageTests : IDisposable
{
    /// <summary>
    /// The server's item slots reach the bag at this number, while the inventory window counts its
    /// cells from 0: Bag + 1 here is BagSlot(1) and BagCell(1) there.
    /// </summary>
    private const int Bag = ItemSlot.Bag;
    private const uint DayKey = 810442000;

    /// <summary>
    /// The tests count on what a new play gives: ten Broth in the first bag slot and 500 of money.
    /// Given items follow from Bag + 1 on.
    /// </summary>
    private readonly BagPlay _play = new(new ClientSetup { Size = (1280, 768) });
    private readonly LogLevel _logLevel = Log.MinLevel;

    private WholeClient Client => _play.Client;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIWareHouseDlg Warehouse => Main.m_pUIWareHouseDlg;

    private static CUIWareHouseDlg Vip => Main.m_pUIVipWare25;

    private static string Told => Q7Lang.Plain(WholeClient.LastInfoLine);

    private Account Account => _play.OnServer.Account;

    public void Dispose()
    {
        // The level is static, so the trace level that one test sets would otherwise stay on for
        // the tests after it.
        Log.MinLevel = _logLevel;
        _play.Dispose();
    }

    [Fact]
    public void Items_and_money_stay_in_the_warehouse_until_they_are_taken_out()
    {
        _play.Give(Axe, Helmet);
        Client.TalkTo(StorageSteps.Innkeeper);
        Client.Picture("storage/inn");
        Client.Pick("Use storage.");
        Client.Until(() => Warehouse.m_bVisible);
        _play.RightClick(Bag);
        // More than the ten carried. The refusal leaves the question open, so the next count
        // answers the same one.
        Client.Count(11);
        Assert.Equal("You only have 10.", Told);
        Client.Count(4);
        Agree(Warehouse, Account.Warehouse);
        // From here on the shelves are those of page 2. With 24 to a page, its shelf 8 is slot 24
        // + 8 = 32.
        Client.Click("btn_page_down");
        Client.Drag(_play.Cell(Bag + 1), Warehouse.Shelf(7));
        Agree(Warehouse, Account.Warehouse);
        Client.Drag(Warehouse.Shelf(7), Warehouse.Shelf(8));
        Agree(Warehouse, Account.Warehouse);
        // Swaps Helmet and Broth inside the bag while the storage holds it, so the six Broth left
        // are now at Bag + 2.
        _play.Drag(Bag + 2, Bag);
        Agree(Warehouse, Account.Warehouse);

        // A stack finds its like on another page.
        Client.Drag(_play.Cell(Bag + 2), Warehouse.Shelf(3));
        Client.Count(2);
        Agree(Warehouse, Account.Warehouse);
        Assert.EndsWith(": stored on page 1.", Client.InfoLines[^1]);
        Client.Click("btn_gold");
        // One more than the 500 carried; it is refused, and the 300 below goes through and leaves
        // 200.
        Client.Count(501);
        Client.Count(300);
        Agree(Warehouse, Account.Warehouse);
        // The two Broth joined the four in slot 0 instead of lying on shelf 3 of page 2, where
        // they were dropped.
        Assert.Equal([(0, Broth, 6), (32, Axe, 1)], Account.Warehouse.Items.Select(kept => (kept.Key, kept.Value.Number, (int)kept.Value.Count)));

        // A new client knows only what the server sends it, so what it shows now has really been
        // kept.
        Client.Restart();
        Client.EnterWorld();
        Client.AskInnkeeper("Use storage.", Warehouse);
        Client.Picture("storage/warehouse");
        Client.Click("Edt_search");
        // Without its first letter and in capitals, the name is found only if the search takes
        // parts of names and ignores case.
        Client.Type(Warehouse.Stored(32)!.pItemBasic!.szName[1..].ToUpperInvariant());
        Client.Click("Btn_search");
        // The window opens on page 1, so shelf 8 is the axe's slot 32 only if the search has
        // turned to page 2.
        Client.Click(Warehouse.Shelf(8), WholeClient.RightButton);
        Client.UntilBagAgrees();
        Client.Click("btn_gold_warehouse");
        Client.Count(250); // more than is carried
        Client.UntilBagAgrees();
        // 200 carried and 250 taken out make 450, and 300 less 250 leaves 50 in the storage.
        Assert.Equal((450, 50u, Axe), (Me.m_InfoExt.iGold, Account.Warehouse.Money, Main.m_pUIInventory.BagSlot(1)!.GetItemID()));
        // Walking off must close the window and hand the bag back to the inventory.
        Client.Strike(Key.W);
        Assert.Equal((false, Main.m_pUIInventory), (Warehouse.m_bVisible, Main.m_pUIInventory.BagHolder));
    }

    [Fact]
    public void A_right_click_finds_room_on_other_pages_and_on_stacks_before_it_calls_anything_full()
    {
        const int pages = 8, slots = 24;
        var (items, bags) = (Account.Warehouse.Items, _play.World.Bags);
        // Fills all 8 * 24 = 192 slots, with a single Broth in slot 5 as the only stack to add to.
        // Slot 27, the fourth on page 2, is then emptied.
        for (var index = 0; index < pages * slots; index++)
            items[index] = bags.Make(index == 5 ? Broth : Helmet);
        items.Remove(slots + 3);
        _play.Give(Axe, Sword);
        Client.AskInnkeeper("Use storage.", Warehouse);
        _play.RightClick(Bag + 1);
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal((Axe, "Peat Axe: stored on page 2."), (items[slots + 3].Number, Told));
        // The Axe has taken the last gap and no like stack can take the Sword, so this is the
        // first real refusal.
        _play.RightClick(Bag + 2);
        Assert.Equal("The storage is full.", Told);
        _play.RightClick(Bag);
        Client.Count(4);
        Agree(Warehouse, Account.Warehouse);
        // The one Broth that lay there and the four added; a stack needs no free slot.
        Assert.Equal(5, items[5].Count);

        _play.FillBag();
        Client.Click(Warehouse.Shelf(6), WholeClient.RightButton);
        Assert.Equal("Your bag is full.", Told);
        // Fetching also works on a full bag when a like stack is there: 10 - 4 = 6 are left in the
        // bag, and 5 more make 11.
        Client.Click(Warehouse.Shelf(5), WholeClient.RightButton);
        Client.Count(5);
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal((11, false), (_play.At(Bag)!.iCount, items.ContainsKey(5)));
    }

    [Fact]
    public void A_single_piece_is_stored_and_fetched_without_a_question()
    {
        _play.Give(Claw);
        Client.AskInnkeeper("Use storage.", Warehouse);
        // No count is given afterwards. If the question did open, nothing would be stored and
        // Assert.Single would fail.
        _play.RightClick(Bag + 1);
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal(Claw, Assert.Single(Account.Warehouse.Items).Value.Number);
        Client.Click(Warehouse.Shelf(0), WholeClient.RightButton);
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal((0, 1), (Account.Warehouse.Items.Count, _play.CountOf(Claw)));
    }

    [Fact]
    public void What_boxes_send_to_the_warehouse_shows_in_its_open_window()
    {
        Assert.True(_play.World.Bags.Give(_play.OnServer, CraftingPlay.Casket, 4));
        _play.Settle();
        Client.AskInnkeeper("Use storage.", Warehouse);
        // The panel is opened over the warehouse, which has to stay open and follow what arrives
        // from the boxes.
        Client.Say("/boxes");
        var panel = CUIBoxBatch25.Get()!;
        Client.Until(() => panel.m_bVisible);
        Client.Click(panel.Control($"canta_{_play.PositionOf(CraftingPlay.Casket)}"));
        Client.Click(panel.Control("btn_depo"));
        Client.Click(panel.Control("btn_baslat"));
        Client.Until(() => panel.TextOf("txt_ilerleme").StartsWith("4 opened", StringComparison.Ordinal));
        // The progress text may be ahead of the shelves, so the contents are waited for
        // separately.
        Client.Until(() => Warehouse.m_bVisible && !Warehouse.Differences(Account.Warehouse).Any());
        Client.Picture("storage/boxes");
        // The warehouse must still hold the bag; if the panel had taken it over, the window could
        // not go on.
        Assert.Equal((Warehouse, true), (Main.m_pUIInventory.BagHolder, panel.m_bVisible));
    }

    [Fact]
    public void Who_has_gone_away_with_the_warehouse_open_is_told_why_nothing_is_stored()
    {
        _play.Give(Axe);
        Client.AskInnkeeper("Use storage.", Warehouse);
        // Moves him within the zone on the server, so no step of his own closes the window as
        // walking would.
        _play.World.Travel.Send(_play.OnServer, _play.OnServer.Zone, new Spot(815, 537));
        // The click has to wait until the client too has him there.
        Client.Until(() => Me.Distance(815, Me.Position().y, 537) < 1);
        _play.RightClick(Bag + 1);
        Client.Until(() => Client.ChatLines.Concat(Client.InfoLines).Any(line => line.Contains("You are too far away to be heard.", StringComparison.Ordinal)));
        Agree(Warehouse, Account.Warehouse);
        // The item shown as stored has to be back in the bag, with nothing left in the vault.
        Assert.Empty(Account.Warehouse.Items);
    }

    [Fact]
    public void A_storage_goes_on_with_its_keeper_while_somebody_else_is_spoken_to()
    {
        _play.Give(Axe);
        Client.AskInnkeeper("Use storage.", Warehouse);
        // Requests carry the keeper's id that the storage window itself holds, so this talk must
        // not redirect them to the neighbour.
        Client.TalkTo(StorageSteps.Neighbour);
        Client.Picture("storage/second-talk");
        _play.RightClick(Bag + 1);
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal(Axe, Assert.Single(Account.Warehouse.Items).Value.Number);

        // His shop needs the bag.
        Client.Pick("Let us talk business.");
        Client.Pick("I would like to trade.");
        Client.Step(2);
        // Only one window can hold the bag, so the shop's opening closes the warehouse.
        Assert.Equal((false, true, ShopSteps.Shop), (Warehouse.m_bVisible, ShopSteps.Shop.m_bVisible, Main.m_pUIInventory.BagHolder));
        Assert.Equal(Broth, Main.m_pUIInventory.BagSlot(0)!.GetItemID());
    }

    [Fact]
    public void A_move_that_another_member_has_overtaken_shows_the_clan_bank_anew()
    {
        var (clan, bank) = OpenClanBank();
        // Taken straight from the server's vault, without word to the client, as if another member
        // had been quicker. The window still shows the axe that is clicked next.
        clan.Bank.Items.Remove(0);
        clan.Bank.Money = 70;
        Client.Click(bank.Shelf(0), WholeClient.RightButton);
        Client.UntilTold("Another member has changed the clan bank.");
        Same();
        Client.Picture("storage/clan-bank-anew");
        // Works only if the refusal has brought a new list: the helmet is still there and lands in
        // the first free bag cell.
        Client.Click(bank.Shelf(1), WholeClient.RightButton);
        Same();
        Assert.Equal(Helmet, Main.m_pUIInventory.BagSlot(1)!.GetItemID());

        // Nobody has been there: the reason is the player's own.
        var items = _play.OnServer.Character.Items;
        // Only the server's copy is bound. The client does not know it, sends the request, and
        // gets the reason from the server.
        items[Bag + 1] = items[Bag + 1] with { Flag = ItemFlag.Bound };
        Client.Click(Main.m_pUIInventory.BagCell(1)!, WholeClient.RightButton);
        Client.Until(() => Told == "This item cannot be stored.");

        void Same()
        {
            Client.UntilBagAgrees();
            Assert.Empty(bank.Differences(clan.Bank));
        }
    }

    [Fact]
    public void What_another_member_does_shows_in_the_open_clan_bank_and_a_look_that_finds_nothing_new_leaves_a_dragged_item_alone()
    {
        var (clan, bank) = OpenClanBank();
        clan.Bank.Items.Remove(0);
        (clan.Bank.Items[5], clan.Bank.Money) = (_play.World.Bags.Make(Broth, 3), 70);
        // Nothing is clicked: the open window has to ask the server again by itself within this
        // time.
        Client.Within(5, () => !bank.Differences(clan.Bank).Any());
        Client.UntilTold("Another member has changed the clan bank.");

        Client.Point(bank.Shelf(1));
        Client.Press();
        Client.Point(bank.Shelf(7));
        // Longer than the 5 in which a change had to show above, so the window looks again while
        // the helmet hangs on the pointer. The drop must still reach shelf 7.
        Client.Wait(8);
        Client.Release();
        Client.Until(() => clan.Bank.Items.ContainsKey(7));
        Client.UntilBagAgrees();
        Assert.Empty(bank.Differences(clan.Bank));
    }

    [Fact]
    public void Of_two_members_who_reach_for_the_same_thing_one_gets_it_and_both_see_the_rest()
    {
        const byte Member = 5;
        var clan = _play.World.Clans.Found(_play.OnServer, "Eels");
        (clan.Bank.Items[0], clan.Bank.Items[1], clan.Bank.Money) = (_play.World.Bags.Make(Axe), _play.World.Bags.Make(Broth, 10), 100);
        // The clan was founded on the server, and by entering anew the client comes in as a member
        // with the bank already filled.
        Client.Restart();
        Client.EnterWorld();
        // A second player without windows, who sends his packets by hand and so can time them
        // exactly.
        using var friend = new Player(Client.Server);
        friend.Enter("Ada", "Osric");
        var osric = _play.World.Players.Named("Osric")!;
        _play.World.Clans.Enrol(clan, osric, Member);
        Client.Until(() => osric.Stage == Stage.Playing && osric.Clan == clan);
        var tilda = Client.OnServer;
        var bank = Main.m_pUIClanWare25;
        Client.AskInnkeeper("Clan bank", bank);
        // The bank answers only near the innkeeper, so he is put where she stands.
        _play.World.Travel.Send(osric, osric.Zone, tilda.Place);
        // A full client reports by itself that the zone is loaded; here it must be sent, or he
        // would not get back to playing.
        friend.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        Client.Until(() => osric.Stage == Stage.Playing);

        // Both at once: his request is on its way when she clicks.
        friend.Send(Output(Axe, from: 0, to: 5, count: 1));
        Client.Click(bank.Shelf(0), WholeClient.RightButton);
        Client.UntilTold("Another member has changed the clan bank.");
        Client.UntilBagAgrees();
        Assert.Empty(bank.Differences(clan.Bank));
        // The one axe has gone to the first request and was neither doubled nor lost.
        Assert.Equal((1, 0), (Bags.CountOf(osric.Character, Axe), Bags.CountOf(tilda.Character, Axe)));

        friend.Send(Output(Broth, from: 1, to: 6, count: 4));
        Client.Click(bank.Shelf(1), WholeClient.RightButton);
        // He takes 4 of the 10, so her request for all ten comes too late and the remaining 6 must
        // show on the shelf.
        Client.Count(10);
        Client.Wait(2);
        Client.UntilBagAgrees();
        Assert.Empty(bank.Differences(clan.Bank));
        Client.Picture("storage/clan-bank-shared");

        // Who is no member any more finds no dead window.
        clan.Members.RemoveAll(member => member.Name == tilda.Character.Name);
        // Membership is kept in the clan's list and on the player; both must go for the server to
        // see her as a stranger.
        tilda.Clan = null;
        Client.Click(bank.Shelf(1), WholeClient.RightButton);
        Client.Count(1);
        Client.UntilTold("The clan bank cannot be opened.");
        Assert.False(bank.m_bVisible);

        // Packs a withdrawal in the widths of the clan bank: the keeper's id in 16 bits, then
        // item, page 0, both slots and the count in 32 bits.
        PacketWriter Output(uint item, byte from, byte to, int count) => PacketWriter.Of(Packets.WIZ_PVORL_CLAN).U8(Packets.WAREHOUSE_OUTPUT)
            .U16((ushort)bank.m_iNpcID).U32(item).U8(0).U8(from).U8(to).I32(count);
    }

    [Fact]
    public void A_chest_that_found_no_room_after_an_event_is_fetched_with_a_word()
    {
        _play.FillBag();
        // With the bag full the chest cannot be handed over, so it goes to the deliveries that the
        // system inventory shows.
        EventPay.Give(_play.World, _play.OnServer, "border", hasWon: true);
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("/system opens it", StringComparison.Ordinal)));
        var system = Main.m_pUISistemWare79;
        Client.Say("/system");
        Client.Until(() => system.m_bVisible);
        Client.Click(system.Shelf(0), WholeClient.RightButton);
        Client.UntilTold("Your bag is full.");
        Client.Picture("storage/system-full");
        Client.Strike(Key.Escape);

        // Frees one slot. Take must succeed, so this counts on FillBag having put hats in the bag.
        Assert.True(_play.World.Bags.Take(_play.OnServer, Hat));
        _play.Settle();
        Client.Say("/system");
        Client.Until(() => system.m_bVisible);
        Client.Click(system.Shelf(0), WholeClient.RightButton);
        Client.Until(() => system.Stored(0) == null);
        Client.Strike(Key.Escape);
        _play.Settle();
        Assert.Equal((0, 1), (_play.OnServer.Character.Deliveries.Count, _play.CountOf(EventPay.VictorsChest)));
    }

    [Fact]
    public void Quick_clicks_take_all_that_they_meet_out_of_the_system_inventory()
    {
        uint[] items = [Axe, Sword, Helmet, Shield, Hat];
        foreach (var item in items)
            _play.World.SystemInventory.Deliver(_play.OnServer, _play.World.Bags.Make(item) with { Flag = ItemFlag.Unbound }); // which it stays
        Client.Say("/system");
        var system = Main.m_pUISistemWare79;
        Client.Until(() => system.m_bVisible);
        Client.Step(2);
        // The clicks do not wait for answers, so later ones fall while earlier requests may still
        // be under way.
        for (var shelf = 0; shelf < items.Length; shelf++)
            Client.Click(system.Shelf(shelf), WholeClient.RightButton);
        Client.Click(system.Shelf(items.Length - 1), WholeClient.RightButton); // once too often
        Client.Until(() => _play.OnServer.Character.Deliveries.Count == 0);
        // Gives a late refusal of the extra click time to arrive before the lines are searched.
        Client.Wait(2);
        Assert.All(items, item => Assert.Equal(1, _play.CountOf(item)));
        Assert.DoesNotContain("The item could not be withdrawn.", Client.InfoLines);
        // The deliveries are used up, so an empty vault is the right thing to compare with.
        Agree(system, new Vault());
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 0)]
    [InlineData(false, 9)]
    public void An_answer_that_finds_the_window_closed_and_the_bag_changed_loses_nothing(bool isRefused, float secondsLate)
    {
        Client.AskInnkeeper("Use storage.", Warehouse);
        List<Action> held = [];
        // Holds the requests back: the server handles one only when its answer action is called.
        Client.Server.Door = (_, answer) => held.Add(answer);
        _play.RightClick(Bag);
        Client.Count(10);
        // The client shows the move before the server has agreed to it, which is the state that
        // has to be undone or confirmed later.
        Assert.Equal((null, 10), (_play.At(Bag), Warehouse.Stored(0)!.iCount));
        Client.Strike(Key.Escape);
        Client.Wait(secondsLate);

        // Taking 3 leaves 7, too few for the held request to store 10, so it is refused. Giving 3
        // makes 13, and storing 10 leaves 3.
        Assert.True(isRefused ? _play.World.Bags.Take(_play.OnServer, Broth, 3) : _play.World.Bags.Give(_play.OnServer, Broth, 3));
        // Opened before the held requests run, so that what follows from them is no longer held
        // up.
        Client.Server.Door = (_, answer) => answer();
        held.ForEach(answer => answer());
        Agree(Warehouse, Account.Warehouse);
        Assert.Equal(isRefused ? 7 : 3, _play.At(Bag)!.iCount);
        Assert.Equal(isRefused, Client.InfoLines.Contains("This item cannot be stored."));
    }

    [Fact]
    public void The_VIP_storage_takes_a_key_and_then_opens_only_to_its_password()
    {
        const string password = "7301";
        // With the lowest level on, the search for the password further down covers the detailed
        // lines too.
        Log.MinLevel = LogLevel.trace;
        // Makes the server log a new account, by which the test later proves that the server's
        // lines are among those it searches.
        using (var other = new Player(Client.Server))
            other.Prepare("Ada", null);
        _play.Give(Axe, DayKey);
        Client.TalkTo(StorageSteps.Innkeeper);
        _play.Main.ChooseTarget(-1); // he has clicked elsewhere meanwhile
        Client.AskInnkeeperFor("Use [VIP] storage", Vip);
        _play.RightClick(Bag + 1);
        Assert.Equal("No key is in use.", Told);
        // The key may be dropped on this control as well as on a shelf. The first question is
        // declined, and the key has to remain usable for the second drop.
        Client.Drag(_play.Cell(Bag + 2), Vip.m_Children.Single(child => child.HasId("99")));
        Client.Click("Btn_No");
        Client.Drag(_play.Cell(Bag + 2), Vip.Shelf(0));
        Client.Picture("storage/vip-key");
        Client.Click("Btn_Yes");
        Client.Until(() => Vip.m_bVipKey25);
        Agree(Vip, Account.VipStorage);
        Client.Drag(_play.Cell(Bag + 1), Vip.Shelf(40));
        Agree(Vip, Account.VipStorage);

        Client.Click("btn_lock");
        // 7302 does not repeat the first entry, and 73 is too short; neither may set a password.
        Array.ForEach([password, "7302", "73"], Dial);
        Assert.Equal("A password has four digits.", Said());
        Array.ForEach(["019", password], Dial);
        Client.Until(() => !Vip.m_bVisible);

        Client.AskInnkeeper("Use [VIP] storage", Main.m_pUIVipPw25);
        // Sent past the keypad, straight to the server, while the storage is locked. The password
        // dialled later still has to be asked for, so this request must have no effect.
        _play.World.VipStorage.Take(_play.OnServer, Request(PacketWriter.Of(VipStorageCodes.RemovePassword)));
        Array.ForEach(["1111", "2222"], Dial);
        // The count of tries shows that both wrong numbers reached the server.
        Client.Until(() => Said() == "Wrong password (try 2).");
        Client.Picture("storage/keypad");
        Assert.False(Vip.m_bVisible);
        Dial(password);
        Client.Until(() => Vip.m_bVisible);
        Assert.Contains(Client.Logged, line => line.Contains("new account", StringComparison.Ordinal)); // the server's log is among them
        // Looks for the password as text and as the hex codes of its digits, 37 33 30 31, with up
        // to one character between them, since packets may be logged as bytes.
        Assert.All(Client.Logged, line => Assert.DoesNotMatch($@"\b{password}\b|37.?33.?30.?31", line));
        // The account file must not hold the password in plain form either.
        Assert.DoesNotContain($"\"{password}\"", File.ReadAllText(Path.Combine(Client.Server.Data, "account-merel.json")));

        Client.Click("btn_unlock");
        Client.Picture("storage/vip");
        Client.Click("btn_notice_cancel_release");
        Client.Until(() => !Vip.m_bVipPassword25);
        Client.Drag(Vip.Shelf(40), _play.Cell(Bag + 9));
        Agree(Vip, Account.VipStorage);
        Assert.Equal(Bag + 9, _play.SlotOf(Axe));

        static string Said() => COffline2622Window.Str(Main.m_pUIVipPw25, "text_message")!.m_szString;
    }

    [Fact]
    public void A_changed_password_replaces_the_old_one_and_guessing_is_stopped()
    {
        var keypad = Main.m_pUIVipPw25;
        Client.AskInnkeeper("Use [VIP] storage", Vip);
        Client.Click("btn_lock");
        // Keeps the answer to the new password away, so that the request stays open for the next
        // check.
        Client.IsServerSilent = true;
        Array.ForEach(["7301", "7301"], Dial);
        // While that answer is awaited, a second press of the button must send nothing.
        Assert.False(Client.Sends(Packets.WIZ_VIPWAREHOUSE, () => Client.Click(COfflineUI.Find(keypad, "btn_ok")!)));
        Client.IsServerSilent = false;
        Client.Until(() => !Vip.m_bVisible);
        Client.AskInnkeeper("Use [VIP] storage", keypad);
        Dial("7301");
        Client.Until(() => Vip.m_bVisible);
        Client.Step(2);
        Client.Click("btn_unlock");
        Client.Click("btn_notice_ok_change");
        Array.ForEach(["4455", "4455"], Dial);
        Client.Until(() => !Vip.m_bVisible);

        Client.AskInnkeeper("Use [VIP] storage", keypad);
        // The old number is now a wrong one, and the new one opens the storage.
        Array.ForEach(["7301", "4455"], Dial);
        Client.Until(() => Vip.m_bVisible);
        Client.Strike(Key.Escape);
        Client.AskInnkeeper("Use [VIP] storage", keypad);
        // Five wrong tries use up the patience of the server: the sixth is the right number and is
        // refused all the same, which makes six failures.
        Array.ForEach(["0000", "0001", "0002", "0003", "0004", "4455"], Dial);
        Client.Until(() => Main.m_iVipPwFail25 == 6);
        Assert.False(Vip.m_bVisible);

        // Who has forgotten it reads what to do.
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("delete the line \"password\" below \"vipStorage\"", StringComparison.Ordinal)));
        Client.Strike(Key.Escape);
        Account.VipStorage.Password = ""; // or all that he has left of the line
        Client.AskInnkeeper("Use [VIP] storage", Vip);
    }

    [Fact]
    public void The_compact_VIP_storage_stands_beside_the_inventory_while_a_key_lasts()
    {
        _play.Give(Axe);
        _play.OpenBag();
        Client.Click("Btn_VipVault");
        // Without paid time the button only explains; the window stays shut.
        Client.UntilTold("No key is in use. Activate");

        // Far ahead, yet 2,147,483,647 still fits into a signed 32-bit number.
        Account.VipStorage.PaidUntil = uint.MaxValue / 2;
        Client.Click("Btn_VipVault");
        Client.Until(() => Vip.m_bVisible);
        _play.RightClick(Bag);
        Client.Count(3);
        Agree(Vip, Account.VipStorage);
        Client.Drag(_play.Cell(Bag + 1), Vip.Shelf(5));
        Agree(Vip, Account.VipStorage);
        Client.Picture("storage/vip-compact");
        Assert.Equal([0, 5], Account.VipStorage.Items.Keys);
        Client.Click(Vip.Shelf(5), WholeClient.RightButton);
        Agree(Vip, Account.VipStorage);
        Client.Click("btn_open_cos");
        Client.Step(2);
        // The storage has to move aside for the wider inventory and keep a gap of 2 to its left
        // edge.
        Assert.Equal((Bag + 1, _play.Inventory.Offline2622MainLeft() - 2), (_play.SlotOf(Axe), Vip.m_rcRegion.right));

        // Also with a page of the magic bag open beside them.
        _play.Give(ItemMoves.MagicBag);
        // Puts the magic bag into a holder slot, which gives the inventory further cells; the
        // right click must still find the axe's place.
        Client.Drag(_play.Cell(_play.SlotOf(ItemMoves.MagicBag)), _play.Cell(ItemSlot.Holders));
        _play.Settle();
        _play.RightClick(_play.SlotOf(Axe));
        Agree(Vip, Account.VipStorage);
        Assert.Contains(Account.VipStorage.Items.Values, item => item.Number == Axe);

        // The compact window belongs to the inventory, so closing that closes it too.
        Client.Strike(Key.I);
        Client.Until(() => !Vip.m_bVisible);
        // The width of the full window has to be restored, since the same object serves both
        // forms.
        Assert.Equal(720, Vip.GetWidth());
    }

    [Fact]
    public void The_compact_VIP_storage_takes_its_first_key_too()
    {
        _play.Give(DayKey);
        Client.AskInnkeeper("Use [VIP] storage", Vip);
        Client.Strike(Key.Escape);
        _play.OpenBag();
        Client.Click("Btn_VipVault");
        Client.Until(() => Vip.m_bVisible && Vip.m_bCompact25);
        // On the key a right click asks whether to use it, where on other items it stores them.
        _play.RightClick(_play.SlotOf(DayKey));
        Client.Picture("storage/vip-compact-key");
        Client.Click("Btn_Yes");
        Client.Until(() => Vip.m_bVipKey25);
    }

    [Fact]
    public void The_clan_bank_is_for_members_at_the_inn_and_disbanding_the_clan_takes_a_sum()
    {
        Main.m_iNpcEventID25 = Client.StandBefore(StorageSteps.Innkeeper).IDNumber();
        // Sent directly with a keeper's id set by hand, since the player has no clan yet and the
        // server has to turn the request down itself.
        Main.MsgSend_ClanBankOpen25();
        Client.UntilTold("The clan bank cannot be opened.");
        _play.World.Clans.Found(_play.OnServer, "Eels");
        _play.Give(Axe);
        Client.Restart();
        Client.EnterWorld();

        var bank = Main.m_pUIClanWare25;
        Client.AskInnkeeper("Clan bank", bank);
        Client.Click(Main.m_pUIInventory.BagCell(1)!, WholeClient.RightButton);
        Client.UntilBagAgrees();
        var load = (CQ7UIString)COfflineUI.Find(Main.m_pUIInventory, "text_weight")!;
        // The window has its own text for the load, which must follow the inventory's after the
        // axe has left the bag.
        Client.Until(() => COfflineUI.Find<CQ7UIString>(bank, "text_weight")!.m_szString == load.m_szString);
        Client.Click("btn_gold");
        Client.Count(120);
        Client.UntilBagAgrees();
        Client.Strike(Key.Escape);
        var kept = Client.Server.KeptClans.All[0].Bank;
        Assert.Equal((Axe, 120u), (kept.Items[0].Number, kept.Money));

        Client.AskInnkeeper("Clan bank", bank);
        Client.Picture("storage/clan-bank");
        Client.Drag(bank.Shelf(0), Main.m_pUIInventory.BagCell(5)!);
        Client.UntilBagAgrees();
        Assert.Equal(Axe, Main.m_pUIInventory.BagSlot(5)!.GetItemID());
        Client.Strike(Key.Escape);

        Client.AskInnkeeper("Disband clan");
        Client.Click("btn_ok");
        // A wrong sum must be caught by the client, without a request to the server.
        Assert.False(Client.Sends(Packets.WIZ_KNIGHTS_PROCESS, () => Client.Enter("1")));
        Client.Picture("storage/clan-break");
        // Adds up the digits in the question: 3 and 4 give 7. It works for one-digit numbers only,
        // as 12 would count as 1 + 2.
        var sum = COffline2622ClanBreak.s_pInstance!.Str("str_question")!.m_szString.Where(char.IsDigit).Sum(digit => digit - '0');
        List<byte[]> heard = [];
        _play.OnServer.Hears = heard.Add;
        // Blanks around the sum must not spoil the answer.
        Client.Enter($" {sum} ");

        // Money is left in the bank, so the server refuses.
        Client.Until(() => heard.Exists(answer => answer is [Packets.WIZ_KNIGHTS_PROCESS, Packets.KNIGHTS_DESTROY, not 1, ..]));
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("Something is left in the clan's bank.", StringComparison.Ordinal)));
        Assert.Equal("You cannot leave the clan now.", Client.InfoLines[^1]);
    }

    [Fact]
    public void Founding_a_clan_takes_level_and_money_a_name_and_a_yes()
    {
        (int, int, string)[] cases = [(19, 500_000, "You can found a clan from level 20 on."), (20, 499_999, "Founding a clan takes 500,000 Crell.")];
        // Both cases miss by one: level 19 with enough money, then level 20 with 499,999.
        foreach (var (level, money, refusal) in cases)
        {
            (Me.m_InfoBase.iLevel, Me.m_InfoExt.iGold) = (level, money);
            Main.m_pUIInn.MakeClan();
            Client.Answer(refusal);
        }
        // The last case left level 20 and 499,999, so this reaches the 500,000 exactly.
        Me.m_InfoExt.iGold++;
        Client.AskInnkeeper("Create clan", Main.m_pUICreateClanName);
        // Pressed with no name typed; the dialog has to stay open for the name that follows.
        Client.Click("btn_yes");
        Client.Click("Edit_Clan");
        Client.Type("Eels");
        Client.Click("btn_yes");
        // After the two leading bytes come the length 4 in two bytes, low byte first, and the four
        // letters typed above.
        Assert.Contains("3C01040045656C73", Client.SentBy(() => Client.Answer("Founding a clan costs 500,000 Crell. Found it?", "Btn_Yes")));
    }

    [Fact]
    public void The_system_inventory_gives_what_the_bag_has_room_for_and_takes_nothing()
    {
        var system = Main.m_pUISistemWare79;
        _play.World.SystemInventory.Deliver(_play.OnServer, _play.World.Bags.Make(Broth, 5));
        _play.World.SystemInventory.Deliver(_play.OnServer, _play.World.Bags.Make(Axe));
        // This counter is kept up while the window is closed, so it tells of the two deliveries
        // before anything is opened.
        Client.Until(() => CUIWareHouseDlg.s_iSistemDolu79 == 2);
        Main.SistemEnvanterAc79();
        Client.Until(() => system.m_bVisible);
        Client.Drag(_play.Cell(Bag), system.Shelf(4));
        Assert.Equal("Items cannot be put into the system inventory.", Told);
        Client.Picture("storage/system");

        Client.Click(system.Shelf(0), WholeClient.RightButton);
        Client.Until(() => system.Stored(0) == null);
        // Rings take every free slot, so the axe has no room, while the five Broth before them had
        // joined the ten in the bag.
        _play.Give([.. Enumerable.Repeat(ReedRing, Bags.FreeSlots(_play.OnServer.Character))]);
        Client.Click(system.Shelf(1), WholeClient.RightButton);
        Client.UntilTold("Your bag is full.");
        // The deliveries have the form of a vault's items, so the usual comparison serves here
        // too; the money is 0 on both sides.
        Agree(system, new Vault { Items = _play.OnServer.Character.Deliveries });
        Assert.Equal((15, 1), (_play.At(Bag)!.iCount, CUIWareHouseDlg.s_iSistemDolu79));

        // What is left comes in a new list, for which nobody has to wait.
        Assert.True(_play.World.Bags.Take(_play.OnServer, ReedRing));
        _play.Settle();
        Client.Click(system.Shelf(1), WholeClient.RightButton);
        Client.Until(() => !system.m_bSistemBekliyor79);
        Client.Strike(Key.Escape);
        Client.Wait(2);
        // The list that follows the withdrawal may arrive after the window was closed and must not
        // open it again.
        Assert.Equal((0, false), (CUIWareHouseDlg.s_iSistemDolu79, system.m_bVisible));
    }

    [Fact]
    public void Who_enters_reads_that_things_wait_in_the_system_inventory_and_how_it_opens()
    {
        _play.World.SystemInventory.Deliver(_play.OnServer, _play.World.Bags.Make(Axe));
        Client.ReenterWorld();
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("Items in your system inventory: 1. /system opens it.", StringComparison.Ordinal)));
        Client.Say("/system");
        Client.Until(() => Main.m_pUISistemWare79.Stored(0)?.GetItemID() == Axe);
    }

    /// <summary>
    /// A case names the storage, the bytes of storing three Broth on shelf 2 and those of a swap in
    /// the bag. The two differ between storages in the width of the keeper's id and of the count.
    /// </summary>
    [Theory]
    [InlineData(0, "4502" + "34120000" + "401C3217" + "000002" + "03000000", "4505" + "34120000" + "401C3217" + "000001")]
    [InlineData(1, "8B02" + "34120000" + "401C3217" + "000002" + "0300", "8B05" + "34120000" + "401C3217" + "000001" + "0000")]
    [InlineData(2, "D102" + "3412" + "401C3217" + "000002" + "03000000", "D105" + "3412" + "401C3217" + "000001")]
    public void Each_storage_has_its_widths_and_the_server_refuses_one_that_is_out_of_reach(int which, string storing, string swapping)
    {
        // The clan's bank looks again by itself, and would close when it hears that nobody keeps it.
        Client.Server.Door = (request, answer) =>
        {
            if (request is not [Packets.WIZ_PVORL_CLAN, Packets.WAREHOUSE_OPEN, ..])
                answer();
        };
        var storage = new[] { Warehouse, Vip, Main.m_pUIClanWare25 }[which];
        (storage.m_iNpcID, storage.m_bVipKey25) = (0x1234, true);
        storage.SetVisible(true);
        // Opens the window without asking the server, which would not open it for an unknown
        // keeper.
        storage.EnterWareHouseStateEnd();
        Client.Step(2);
        Client.Drag(_play.Cell(Bag), storage.Shelf(2));
        Assert.Contains(storing, Client.SentBy(() => Client.Count(3)).Split(' '));
        // The three pieces shown on the shelf must go back after the refusal, leaving the window
        // as empty as a new vault.
        Agree(storage, new Vault());
        Assert.Contains(swapping, Client.SentBy(() => _play.Drag(Bag, Bag + 1)).Split(' '));
        Agree(storage, new Vault());
        // The swap is refused as well, so the ten are whole again and in their old slot.
        Assert.Equal(10, _play.At(Bag)!.iCount);
    }

    /// <summary>
    /// The body starts with the code of the request and has no packet number before it, so reading
    /// begins at 0.
    /// </summary>
    private static Packet Request(PacketWriter body)
    {
        var packet = Packet.Wrap(body.ToArray(), 0, body.Length);
        packet.rpos = 0;
        return packet;
    }

    // With an axe and a helmet in it.
    private (Clan Clan, CUIWareHouseDlg Window) OpenClanBank()
    {
        var clan = _play.World.Clans.Found(_play.OnServer, "Eels");
        (clan.Bank.Items[0], clan.Bank.Items[1]) = (_play.World.Bags.Make(Axe), _play.World.Bags.Make(Helmet));
        // Clan and bank are made on the server first; the client learns of them by entering the
        // world anew.
        Client.Restart();
        Client.EnterWorld();
        Client.AskInnkeeper("Clan bank", Main.m_pUIClanWare25);
        return (clan, Main.m_pUIClanWare25);
    }

    private void Agree(CUIWareHouseDlg storage, Vault vault)
    {
        // The client shows moves ahead of the server's answer, so a comparison before things
        // settle could find differences that are only passing.
        _play.Settle();
        Assert.Empty(storage.Differences(vault));
    }

    private void Dial(string digits)
    {
        // The buttons count from the digit 1: 1 is btn_00, 7 is btn_06 and 0 is btn_09. The
        // confirming button is pressed after the digits, also when there are too few. Only the
        // characters 0 to 9 give a valid name.
        foreach (var key in digits.Select(digit => $"btn_0{(digit - '0' + 9) % 10}").Append("btn_ok"))
            Client.Click(COfflineUI.Find(Main.m_pUIVipPw25, key)!);
    }
}
