/*
 * Plays the inventory with mouse and keys on a whole client and checks what the panel, the
 * character and the practice server hold afterwards. xUnit makes a new instance for each test, so
 * the constructor gives each one a fresh game with the panel already open, and Dispose ends it.
 * The private Drag and RightClick take an item's number, find its present slot and settle before
 * they return, so a check may follow at once. Tests about late or missing answers call _play
 * directly and hold the server back through its Door or IsServerSilent.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The inventory, played with the mouse against the practice server.</summary>
public sealed class InventoryPlayTests : IDisposable
{
    private const int Bag = ItemSlot.Bag, RightHand = WornSlot.RightHand, LeftHand = WornSlot.LeftHand;

    private readonly BagPlay _play = new();

    public InventoryPlayTests()
    {
        Client.Strike(Key.I);
        Assert.True(Inventory.m_bVisible);
    }

    private WholeClient Client => _play.Client;

    private CUIInventory Inventory => _play.Inventory;

    // Gear that raises mana or health brings news of recovery at any time.
    private string Told => Client.InfoLines.Last(line => !line.StartsWith("You regain", StringComparison.Ordinal));

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Where_no_stall_can_have_a_puppet_its_scroll_says_so()
    {
        _play.Give(CUIMobilKukla25.PARSOMEN79);
        Assert.EndsWith("|" + CUIMobilKukla25.ForPhones, _play.At(_play.SlotOf(CUIMobilKukla25.PARSOMEN79))!.pItemBasic!.szRemark);
        RightClick(CUIMobilKukla25.PARSOMEN79);
        Assert.Equal("A puppet minds only stalls that are set up on a phone.", Told);
    }

    [Fact]
    public void What_is_worn_shows_on_the_character_and_changes_its_values()
    {
        _play.Give(Helmet, Shield, GreatSword, ReedRing + 3);
        // Kept for the whole test and read again after each change, so the starting numbers are
        // copied out of it first.
        var own = Me.m_InfoExt;
        var hair = HeadFile();
        var sword = HeldFile();
        var (attack, guard) = (own.iAttack, own.iGuard);
        Client.Picture("inventory/start");

        Drag(Helmet, Inventory.m_pArea_User!);
        Drag(Shield, _play.Cell(LeftHand));
        RightClick(ReedRing + 3);
        // Guard is measured against the noted start and must be 28 higher, while the strength
        // bonus is compared as it stands.
        Assert.Equal((guard + 16 + 12, 3), (own.iGuard, own.iStrength_Delta));
        Assert.NotEqual(hair, HeadFile());
        Client.Picture("inventory/worn");

        // The sword and the shield still fill both hands, so this click must bring a message and
        // move nothing.
        RightClick(GreatSword);
        Assert.Equal(("That takes both hands. Free one first.", Sword), (Told, _play.At(RightHand)!.GetItemID()));
        RightClick(Sword);
        // Noted before the click, because the shield must end in the very slot that the great
        // sword leaves.
        var left = _play.SlotOf(GreatSword);
        RightClick(GreatSword);
        Assert.Equal((RightHand, left), (_play.SlotOf(GreatSword), _play.SlotOf(Shield)));
        Assert.Equal($"{ContentText.ItemName(Shield)} is in your bag now. The two cannot be held together.", Told);
        Assert.True(own.iAttack > attack + 8);
        Assert.NotEqual(sword, HeldFile());
        Assert.True(string.IsNullOrEmpty(HeldFile(GameDef.PLUG_POS_LEFTHAND)));

        Client.Click("btn_helmetview");
        Client.Until(() => Me.m_bHideHelmet25);
        // The helmet is still worn; the head just goes back to the file it had before.
        Assert.Equal(hair, HeadFile());
        Client.Picture("inventory/two-handed");

        // It stays hidden when the armour of an event comes off, and when the character enters again.
        COffline2622GoldShell.Set(false);
        Assert.Equal(hair, HeadFile());
        Client.ReenterWorld();
        Assert.Equal((true, hair), (Me.m_bHideHelmet25, HeadFile()));

        // Hair and helmet share one part of the body, so its file name tells which of the two is
        // shown.
        static string HeadFile() => Me.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName;
        // An empty hand may give null here, which the check of the left hand accepts.
        static string? HeldFile(int hand = GameDef.PLUG_POS_RIGHTHAND) => Me.m_Chr.Plug(hand)?.m_szFileName;
    }

    /// <summary>
    /// The client hides the helmet itself, then the server's record is set to the opposite, as
    /// another device would leave it. After entering again the server's word must win over what was
    /// clicked here.
    /// </summary>
    [Fact]
    public void What_is_hidden_on_another_device_is_ticked_on_this_one()
    {
        Client.Click("btn_helmetview");
        Client.Until(() => Me.m_bHideHelmet25);
        (_play.OnServer.Character.HidesHelmet, _play.OnServer.Character.HidesCostume) = (false, true);
        Client.ReenterWorld();
        Client.Until(() => Me.m_bHideCospre25);
        Assert.Equal((false, true), (IsTicked("btn_helmetview"), IsTicked("btn_CosPreView")));
        // Narrowed to these two ids, so other entries do not matter; a helmet entry left over from
        // the first click would show up here.
        Assert.Equal(["btn_CosPreView"], CPlayerBase.s_OfflineCosViewOff.Where(id => id is "btn_helmetview" or "btn_CosPreView"));

        static bool IsTicked(string id) => CUIInventory.IsToggleOn(COfflineUI.Find(CGameProcedure.s_pProcMain!.m_pUIInventory, id));
    }

    [Fact]
    public void Items_are_moved_stacked_used_arranged_and_destroyed()
    {
        // The bag starts with 10 broths in its first slot, so the new one makes 11 there, and the
        // axe and the claw take the next two slots.
        _play.Give(Axe, Broth, Claw);
        Assert.Equal("11", Inventory.GetChildStringByiOrder(0)!.m_szString);
        Drag(Broth, _play.Cell(Bag + 9));
        // The cell is taken by now, so the two change places: the axe goes to Bag + 9 and the
        // broth to the axe's old slot, Bag + 1.
        Drag(Axe, _play.Cell(Bag + 9));
        Assert.Equal((Bag + 9, Bag + 1), (_play.SlotOf(Axe), _play.SlotOf(Broth)));

        // A right click puts a potion into the first free slot of the skill bar, where a click drinks it; once, however often one clicks.
        var bar = _play.Main.m_pUIHotKeyDlg;
        // The broth is already at index 1 of the bar, which the message counts from 1 and calls
        // slot 2. It has to be dragged off before a click can place it anew.
        RightClick(Broth);
        Assert.Equal("Nettle Broth is on the skill bar (slot 2). Use it there.", Client.InfoLines[^1]);
        Client.Drag(bar.m_pMyHotkey[0, 1]!.pUIIcon!, _play.Main.m_pUIChatDlg);
        Assert.True(bar.GetEmptySlotIndex(out var free));
        RightClick(Broth);
        Assert.Equal($"Nettle Broth was put on the skill bar (slot {free + 1}). Use it there.", Client.InfoLines[^1]);
        Client.Click(bar.m_pMyHotkey[0, free]!.pUIIcon!);
        Client.Until(() => Inventory.GetCountInInvByID(Broth) == 10);

        // Put into a slot of its own, where Give would have added to the first stack, so that
        // arranging has to join 10 and 5 to 15.
        _play.World.Bags.AddAt(_play.OnServer, 20, _play.World.Bags.Make(Broth, 5));
        Client.Click("btn_item_arrangement");
        Client.Picture("inventory/arrange");
        // Escape must close the question and leave the panel open. Nothing is arranged by that, so
        // the button is clicked again for Enter to confirm.
        Client.Strike(Key.Escape);
        Assert.True(Inventory is { m_bVisible: true, m_bClosingNow: false } && Inventory.GetChildByID("base_inven_notice") is { m_bVisible: false });
        Client.Click("btn_item_arrangement");
        Client.Strike(Key.Enter);
        _play.Settle();
        // TakeWhile stops at the first empty slot, so this also proves that the three items stand
        // at the front without a gap.
        Assert.Equal([(Axe, 1), (Claw, 1), (Broth, 15)],
            Inventory.Bag.TakeWhile(item => item != null).Select(item => (item!.GetItemID(), item.iCount)));
        // Broth + 1 finds the same 15, so the count does not ask for the exact number, while 1
        // matches nothing.
        Assert.Equal((15, 0), (_play.Main.OfflineCountInBag25(Broth + 1), _play.Main.OfflineCountInBag25(1)));

        // The drag is done step by step, so that a picture can be taken before the item is let go.
        Client.Point(_play.Cell(Bag));
        Client.Press();
        Client.Point(_play.Cell(Bag + 2).m_rcRegion.left, _play.Cell(Bag + 2).m_rcRegion.bottom);
        Client.Picture("inventory/drag");
        Client.Point(Inventory.m_pArea_Destroy!);
        Client.Release();
        Client.Picture("inventory/destroy");
        Client.Strike(Key.Escape);
        _play.Settle();
        Assert.Equal(Bag, _play.SlotOf(Axe));

        // What is worn can be destroyed like what is in the bag, so the sword in the hand goes the
        // same way as the axe.
        foreach (var slot in (int[])[Bag, RightHand])
        {
            Client.Drag(_play.Cell(slot), Inventory.m_pArea_Destroy!);
            Client.Click(CUIItemDestroyConfirm25.Instance!.Find("btn_ok")!);
            _play.Settle();
            Assert.Null(_play.At(slot));
        }
    }

    [Fact]
    public void A_question_about_another_item_puts_the_first_one_back()
    {
        _play.Give(Axe, Claw);
        Client.Drag(_play.Cell(_play.SlotOf(Axe)), Inventory.m_pArea_Destroy!);
        // The second question must replace the first even while this is set. The flag is static,
        // so it is cleared right after the drag.
        CQ7UIBase.s_bWaitFromServer = true; // as while the smith repairs something
        Client.Drag(_play.Cell(_play.SlotOf(Claw)), Inventory.m_pArea_Destroy!);
        CQ7UIBase.s_bWaitFromServer = false;
        Client.Wait(1);
        Client.Picture("inventory/destroy-another");
        Client.Click(CUIItemDestroyConfirm25.Instance!.Find("btn_ok")!);
        _play.Settle();
        // The confirmation counts for the claw, which was asked about last; the axe is back in the
        // bag.
        Assert.Equal((1, 0), (Inventory.GetCountInInvByID(Axe), Inventory.GetCountInInvByID(Claw)));
    }

    [Fact]
    public void A_refusal_puts_the_item_back_and_says_why()
    {
        const uint betterSword = 210002000;
        _play.Give(Staff, betterSword, Helmet);
        // A copy, because the live items would change along with a move that got through and the
        // comparison would prove nothing.
        var before = _play.OnServer.Character.Items.ToArray();
        Client.Click("btn_trashlock");
        Client.Click("btn_inven_notice_ok");
        Client.Click("btn_open_cos");
        // The rows share one game, so the server's items are compared after each of them: a move
        // that got through would spoil the rows behind it.
        foreach (var (item, cell, why) in new (uint, CQ7UIBase, string)[]
        {
            (Staff, _play.Cell(RightHand), "Your class cannot use that."),
            (betterSword, _play.Cell(RightHand), "Your level does not fit this item."),
            (Helmet, _play.Cell(WornSlot.Shoes), "That item does not go there."),
            (Helmet, Inventory.m_pArea_Destroy!, "The bin is locked."),
            (Helmet, _play.Cell(ItemSlot.MagicBag), "The server refused to put the item there."),
        })
        {
            Drag(item, cell);
            Assert.Equal(why, Told);
            Assert.Equal(before, _play.OnServer.Character.Items);
        }
        Client.Picture("inventory/refused");

        // One ring for each free slot leaves no room, so the sword cannot be taken off and stays
        // in the hand.
        _play.Give([.. Enumerable.Repeat(ReedRing, Bags.FreeSlots(_play.OnServer.Character))]);
        RightClick(Sword);
        Assert.Equal(("Your bag is full.", RightHand), (Told, _play.SlotOf(Sword)));
    }

    /// <summary>
    /// There are three holders and four bags. Each click must fill the next holder, open the
    /// costume side and turn to the page of that bag, so the page runs through 0, 1 and 2; the
    /// fourth bag finds no holder.
    /// </summary>
    [Fact]
    public void A_right_click_fits_a_bag_and_shows_its_slots()
    {
        _play.Give(ItemMoves.MagicBag, ItemMoves.MagicBag, ItemMoves.MagicBag, ItemMoves.MagicBag);
        for (var page = 0; page < 3; page++)
        {
            RightClick(ItemMoves.MagicBag);
            _play.Settle();
            Assert.Equal((true, page, ItemMoves.MagicBag), (_play.Inventory.m_bCosOpen, _play.Inventory.m_iBagPage, _play.At(ItemSlot.Holders + page)!.GetItemID()));
        }
        Client.Point(_play.Cell(_play.SlotOf(ItemMoves.MagicBag)));
        Client.Picture("inventory/fitted");
        RightClick(ItemMoves.MagicBag);
        Assert.Equal("You cannot wear any more bags.", Told);
    }

    [Fact]
    public void Costumes_and_the_magic_bag_are_there_again_after_a_new_start()
    {
        _play.Give(Wings, Wings + 1, Hat, ItemMoves.MagicBag, Claw);
        Client.Click("btn_open_cos");
        RightClick(Wings);
        RightClick(Hat);
        // Costume slot 0 is taken by the first wings, so these must replace them.
        RightClick(Wings + 1);
        Client.Until(() => Me.m_dwOfflineCospre[0] == Wings + 1);
        Assert.True(Me.m_bOfflineCosPart[GameDef.PART_POS_HAIR_HELMET]);

        Drag(ItemMoves.MagicBag, _play.Cell(ItemSlot.Holders + 1));
        Drag(ItemMoves.MagicBag, _play.Cell(ItemSlot.Bag + 20));
        Assert.Equal("A bag that you wear cannot be taken off.", Told);
        Client.Click("btn_bag2");
        RightClick(Broth);
        // Gives the claw a time limit, a flag and a label besides its number and count, to see
        // that these outlast a refill of the panel and a restart.
        _play.Change(Claw, claw => TimedItems.ForHours(claw, 900) with { Flag = ItemFlag.Bound, Ring = new RingLabel(7, "Osric", 1, 7, 12) });
        // With the second bag shown, cell 0 stands for slot 12. The broth went to 12 and the claw
        // lands on cell 5, that is 17; the next drag swaps them, so the claw ends at 12 and the
        // broth at 17.
        Drag(Claw, _play.Cell(ItemSlot.MagicBag + 5));
        Drag(Claw, _play.Cell(ItemSlot.MagicBag));
        Assert.Equal((ItemSlot.MagicBag + 12, ItemSlot.MagicBag + 17), (_play.SlotOf(Claw), _play.SlotOf(Broth)));
        Client.Wait(1);
        Client.Picture("inventory/costumes");

        // The server's change of one slot fills the whole panel anew.
        var change = PacketWriter.Of(Packets.WIZ_ITEM_COUNT_CHANGE);
        StackChange.Write(change, [new StackChange { Section = 4, Slot = 17, Num = Broth, Count = 3, Dur = 1 }]);
        // The message changes the client alone, so the server's record gets the same 3 broths by
        // hand; the check after the restart reads what the server kept.
        _play.OnServer.Character.Items[ItemSlot.MagicBag + 17] = new Item(Broth, 3, 1);
        _play.OnServer.Send(change);
        _play.Settle();
        Assert.Equal("Osric", _play.At(ItemSlot.MagicBag + 12)!.pUnique25?.Name);

        Client.Restart();
        // Set up before the client enters, so that it hears the warnings given while the items are
        // loaded.
        using var log = new LogLines(LogLevel.warn);
        var panel = Client.EnterWorld().m_pUIInventory;
        Assert.DoesNotContain(log, static line => line.Contains("Unknown Item", StringComparison.Ordinal));
        Assert.Equal("Osric", panel.m_pMyMagicBag[12]!.pUnique25?.Name);
        Assert.Equal((Wings + 1, 3), (panel.m_pMyCos[0]!.GetItemID(), panel.m_pMyMagicBag[17]!.iCount));
        Assert.Equal((byte)ItemFlag.Bound, panel.m_pMyMagicBag[12]!.byFlag25);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_move_without_an_answer_is_taken_back_until_the_server_tells_of_it(bool answersAtLast)
    {
        _play.Give(Axe);
        List<Action> held = [];
        // A request goes no further until its stored action is called, so to the client the server
        // seems dead.
        Client.Server.Door = (_, answer) => held.Add(answer);
        _play.RightClick(_play.SlotOf(Axe));
        // Long enough for the client to give up waiting; ItemShuffle calls the same 9
        // LongerThanTheLock.
        Client.Wait(9);
        Assert.Equal(("The server did not answer. The item is back in its place.", RightHand), (Told, _play.SlotOf(Sword)));

        Client.Server.Door = (_, answer) => answer();
        // The held actions let the server carry out the first move after all, and the axe ends in
        // the hand. Without them the second click moves nothing, and the sword stays there.
        if (answersAtLast)
            held.ForEach(answer => answer());
        else
            _play.RightClick(_play.SlotOf(Axe));
        _play.Settle();
        Assert.Equal(answersAtLast ? Axe : Sword, _play.At(RightHand)!.GetItemID());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_that_is_older_than_a_move_does_not_tell_how_that_ended(bool wasAskedFor)
    {
        List<Action> held = [];
        // Holds back what comes under the opcode of a move and lets the rest pass at once.
        // Arranging uses that opcode too, so it is held as well.
        Client.Server.Door = (request, answer) => (request[0] == Packets.WIZ_ITEM_MOVE ? held.Add : (Action<Action>)(now => now()))(answer);
        Action sendList = () => ItemMoves.SendBag(_play.OnServer, new Packet());
        if (wasAskedFor)
        {
            Inventory.SendArrange();
            Client.Until(() => held.Count == 1);
            // The held answer to arranging now serves as the old list, and held is emptied so that
            // it counts just what the move brings about.
            sendList = held[0];
            held.Clear();
        }
        _play.Drag(Bag, Bag + 5);
        Client.Wait(9);
        // By now the client has sent a second request of its own under the same opcode, behind the
        // move.
        Client.Until(() => held.Count == 2);
        var broth = _play.At(Bag);
        sendList();
        // The list fills the slot with a new object, so a changed reference shows that it has
        // arrived, though the same broth lies there.
        Client.Until(() => _play.At(Bag) != broth);
        // The list was made before the server handled the move, so it cannot settle it, and the
        // client must still refuse to act.
        _play.RightClick(RightHand);
        Assert.Equal("The server has not answered yet. Try again in a moment.", Told);

        Client.Server.Door = (_, answer) => answer();
        held.ForEach(answer => answer());
        _play.Settle();
        Assert.Equal((Bag + 5, RightHand), (_play.SlotOf(Broth), _play.SlotOf(Sword)));
    }

    [Fact]
    public void An_answer_finds_the_bag_while_it_is_lent()
    {
        var (shop, slots) = (new CUIInventory(), new __IconItemSkill?[CUIInventory.BagSlots]);
        shop.From(@"UI\re_inventory.uif").Hidden();
        Client.IsServerSilent = true;
        // Sent before the bag is lent and answered afterwards, so the answer has to find its way
        // into the lent slots.
        _play.Drag(Bag, Bag + 5);
        Inventory.LendBag(shop, slots, Q7UIDef.UI_AREA_TYPE_INV);
        Client.IsServerSilent = false;
        _play.Settle();
        _play.Give(Claw);
        // The broth has moved to 5, and the claw, given later, takes the freed slot 0. The icons
        // belong to the borrower meanwhile, and the inventory's own slots are empty.
        Assert.Equal((Claw, Broth, shop), (slots[0]!.GetItemID(), slots[5]!.GetItemID(), slots[0]!.pUIIcon!.m_pParent));
        Assert.All(Inventory.m_pMyInvWnd, Assert.Null);

        Inventory.TakeBackBag(shop);
        Assert.Empty(_play.Differences());
        Assert.Empty(shop.m_Children.OfType<CQ7UIIcon>());
    }

    [Fact]
    public void Others_are_told_what_is_worn_and_seen_in_it()
    {
        using var other = new Player(Client.Server);
        other.Enter("Ada", "Osric");
        var osric = _play.World.Players.InWorld.Single(visitor => visitor.Character.Name == "Osric");
        Client.Until(() => Seen() != null);
        var hair = Seen()!.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName;
        foreach (var (direction, item, to) in new (byte, uint, byte)[] { (1, Helmet, WornSlot.Head), (7, Wings, 0) })
        {
            // Add gives the slot it used or null, and Value stops the test on null.
            var from = _play.World.Bags.Add(osric, item, 1)!.Value;
            other.Send(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(1).U8(direction).U32(item).U8((byte)from).U8(to));
            // Waits for the answer, so that the first move is over before the second is sent.
            other.SkipTo(Packets.WIZ_ITEM_MOVE);
        }
        // The wings are put on last, so once they are seen the news of the helmet should be here
        // too.
        Client.Until(() => Seen()!.m_dwOfflineCospre[0] == Wings);
        Assert.NotEqual(hair, Seen()!.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName);

        // Looked up anew at each call; null until the client knows of the other player.
        CPlayerOther? Seen() => CGameBase.s_pOPMgr!.UPCGetByID(osric.Id, false);
    }

    [Fact]
    public void A_search_marks_and_lists_what_it_finds()
    {
        Client.Click("Btn_search");
        Client.Step(2);
        // The blank in front and the capitals must not keep the broth from being found.
        Client.Type(" BROTH");
        Client.Strike(Key.Enter);
        Client.Step(2);
        Assert.Equal("Found: Nettle Broth (bag slot 1) x10", Told);
        Assert.NotEqual(0u, _play.At(Bag)!.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_ICON_HIGHLIGHT);
    }

    private void Drag(uint item, CQ7UIBase to)
    {
        Client.Drag(_play.Cell(_play.SlotOf(item)), to);
        _play.Settle();
    }

    /// <summary>
    /// The slot is looked up at the call, so a test can go on naming an item after it has moved.
    /// </summary>
    private void RightClick(uint item)
    {
        _play.RightClick(_play.SlotOf(item));
        _play.Settle();
    }
}
