/*
 * Right-clicks and drags the six pieces of a set between bag, body, storages, shop and clan bank
 * while the server's answers are outstanding. Many tests silence the server, click the pieces, add
 * a disturbance such as a key or loot, and only then let it speak and call Settle. That order
 * matters: if the silence ended earlier, the answers could be there before the disturbance and the
 * race would not be played. Results are read mainly from the server's side, through Numbers or a
 * vault, and partly from the client's windows.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>A player who clicks and drags one item after the other, faster than the server answers.</summary>
public sealed class QuickItemsTests : IDisposable
{
    /// <summary>
    /// The order counts where pieces are expected slot by slot; elsewhere both sides are sorted
    /// before they are compared.
    /// </summary>
    private static readonly uint[] s_armour = [291002000, 292002000, 293002000, 294002000, 295002000, Shield];

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the bag or vault
    /// of another.
    /// </summary>
    private readonly BagPlay _play = new(new ClientSetup { Size = (1280, 768), Level = 20 });

    public QuickItemsTests()
    {
        _play.Give(s_armour);
        _play.OpenBag();
    }

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Each_item_of_a_set_is_worn_taken_off_stored_fetched_and_sold()
    {
        // With no other window open a right click puts a piece on, and the same click on a worn
        // piece takes it off again.
        ClickEach(_play.SlotOf);
        // Slots below ItemSlot.Bag are the worn ones, those from it upwards are carried.
        Assert.Equal(s_armour.Order(), Numbers(slot => slot < ItemSlot.Bag));
        ClickEach(_play.SlotOf);
        Assert.Equal(s_armour.Order(), Numbers(slot => slot >= ItemSlot.Bag));

        var (storage, vault) = (_play.Main.m_pUIWareHouseDlg, _play.OnServer.Account.Warehouse);
        Client.AskInnkeeper("Use storage.", storage);
        // The same right click stores a piece now, because the storage is open.
        ClickEach(_play.SlotOf);
        Assert.Equal(s_armour.Order(), vault.Items.Values.Select(item => item.Number).Order());
        // Besides the server's vault, what the window shows must agree with it.
        Assert.Empty(storage.Differences(vault));
        // The vault was empty, so the six pieces lie on shelves 0 to 5.
        for (var shelf = 0; shelf < s_armour.Length; shelf++)
            Click(storage.Shelf(shelf));
        _play.Settle();
        Assert.Empty(vault.Items);
        Assert.Empty(storage.Differences(vault));
        Client.Strike(Key.Escape);

        Client.OpenShop(NpcSteps.Grocer);
        Client.GoToSellTab();
        ClickEach(_play.SlotOf);
        Client.CheckOut("btn_sell");
        Client.UntilBagAgrees();
        // Neither worn nor carried: with a condition that is true for any slot, a single piece
        // left over would fail this.
        Assert.Empty(Numbers(_ => true));
    }

    /// <summary>
    /// With false the answers come in while the amount window is open; with true they are held back
    /// until the amount has been confirmed.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_types_an_amount_meanwhile_is_not_interrupted(bool isFasterThanTheServer)
    {
        var vault = _play.OnServer.Account.Warehouse;
        Client.AskInnkeeper("Use storage.", _play.Main.m_pUIWareHouseDlg);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Click("btn_gold");
        Client.IsServerSilent = isFasterThanTheServer;
        Client.Wait(1);
        Client.Type("100");
        Client.Strike(Key.Enter);
        Client.IsServerSilent = false;
        _play.Settle();
        // Both must arrive, the 100 coins typed and the six pieces clicked before.
        Assert.Equal((100u, s_armour.Length), (vault.Money, vault.Items.Count));
    }

    [Fact]
    public void A_stack_among_them_is_counted_and_the_others_are_stored_all_the_same()
    {
        var vault = _play.OnServer.Account.Warehouse;
        Client.AskInnkeeper("Use storage.", _play.Main.m_pUIWareHouseDlg);
        Client.IsServerSilent = true;
        ClickAStackAmongThem();
        _play.Settle();
        // Single also fails if the broth was split over two shelves. Seven entries are six pieces
        // and one stack of three.
        Assert.Equal((3, s_armour.Length + 1), (vault.Items.Values.Single(item => item.Number == Broth).Count, vault.Items.Count));
    }

    [Fact]
    public void So_are_they_sold()
    {
        Client.OpenShop(NpcSteps.Grocer);
        Client.GoToSellTab();
        Client.IsServerSilent = true;
        // The shield is still on its way to slot 20 when it is clicked for sale, so the cart has
        // to cope with an item whose move is unanswered.
        _play.Drag(_play.SlotOf(Shield), ItemSlot.Bag + 20);
        ClickAStackAmongThem();
        Client.Wait(0.2f);
        // The check is on the cart: six pieces and the broth, one entry for each.
        Assert.Equal(s_armour.Append(Broth).Order(), ShopSteps.Shop.m_Cart25.OfType<CUITransactionDlg.Cart25>().Select(entry => entry.Item.GetItemID()).Order());
    }

    [Fact]
    public void All_of_them_come_out_of_the_clan_bank()
    {
        var (bank, vault) = (_play.Main.m_pUIClanWare25, _play.World.Clans.Found(_play.OnServer, "Eels").Bank);
        // The next key is the present count, which gives 0 to 5, the shelves clicked below. The
        // bank is filled on the server before the client asks to open it.
        foreach (var number in s_armour)
            vault.Items[vault.Items.Count] = _play.World.Bags.Make(number);
        // The request to open is sent directly, without the innkeeper's menu, so the client must
        // be told first which NPC it concerns.
        _play.Main.m_iNpcEventID25 = Client.StandBefore(StorageSteps.Innkeeper).IDNumber();
        _play.Main.MsgSend_ClanBankOpen25();
        Client.Until(() => bank.m_bVisible);
        Client.Wait(1);
        for (var shelf = 0; shelf < s_armour.Length; shelf++)
            Click(bank.Shelf(shelf));
        _play.Settle();
        Assert.Empty(vault.Items);
        Assert.Empty(bank.Differences(vault));
    }

    [Fact]
    public void All_that_was_sold_is_bought_back()
    {
        // Gives the player money of his own, so that buying back does not hang on what the sale
        // brings in.
        _play.World.Bags.GiveMoney(_play.OnServer, 5000);
        Client.OpenShop(NpcSteps.Grocer);
        Client.GoToSellTab();
        ClickEach(_play.SlotOf);
        Client.CheckOut("btn_sell");
        Client.UntilBagAgrees();
        Client.Strike(Key.Escape);
        Client.TalkTo(NpcSteps.Grocer);
        Client.Pick("I want something back that I sold.");
        Client.Until(() => COffline2622Rebuy.s_pInstance?.m_bVisible == true);
        for (var row = 0; row < s_armour.Length; row++)
        {
            // The button is that of group01 in each round, so the six come back only if the next
            // sold piece has moved up into that row by then.
            Client.Click(COfflineUI.Find(Client.Find("group01"), "btn_rebuy")!);
            Client.Wait(0.1f);
            Client.Strike(Key.Enter);
        }
        Client.Within(5, () => Numbers(slot => slot >= ItemSlot.Bag).SequenceEqual(s_armour.Order()));
        _play.Settle();
    }

    [Fact]
    public void A_set_is_put_on_also_while_loot_comes()
    {
        // The loot is asked for before the first click, so its answer may fall between those to
        // the clicks. Claw is no part of the set and Numbers leaves it out.
        Loot(Claw);
        ClickEach(_play.SlotOf);
        Assert.Equal(s_armour.Order(), Numbers(slot => slot < ItemSlot.Bag));
    }

    [Fact]
    public void It_is_put_on_also_when_the_bag_is_closed_right_after_the_last_click()
    {
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Strike(Key.I);
        // The bag has to close while the server is still silent; only then may the answers come.
        Client.Until(() => !_play.Inventory.m_bVisible);
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Equal(s_armour.Order(), Numbers(slot => slot < ItemSlot.Bag));
    }

    [Fact]
    public void It_is_taken_off_also_when_the_VIP_storage_is_opened_right_after_the_last_click()
    {
        // A time far ahead, so that the storage counts as paid for.
        _play.OnServer.Account.VipStorage.PaidUntil = uint.MaxValue / 2;
        // Puts the set on first; the clicks under silence then take it off.
        ClickEach(_play.SlotOf);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Click("Btn_VipVault");
        Client.IsServerSilent = false;
        Client.Until(() => _play.Main.m_pUIVipWare25.m_bVisible);
        _play.Settle();
        Assert.Equal(s_armour.Order(), Numbers(slot => slot >= ItemSlot.Bag));
    }

    [Fact]
    public void It_is_taken_off_also_while_blows_wear_it_down()
    {
        ClickEach(_play.SlotOf);
        var whole = 100;
        foreach (var number in s_armour)
        {
            Click(_play.Cell(_play.SlotOf(number)));
            // The wear is set on the server after each click, to 90, 80, 70, 60, 50 and 40, so
            // news about worn pieces mixes with the answers about taking them off.
            _play.World.Wear.SetAll(_play.OnServer, whole -= 10);
        }
        _play.Settle();
        Assert.Equal(s_armour.Order(), Numbers(slot => slot >= ItemSlot.Bag));
    }

    [Fact]
    public void It_is_taken_off_also_while_loot_falls_into_the_slot_of_a_piece()
    {
        ClickEach(_play.SlotOf);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        // The server puts Claw into its bag while the client, knowing nothing of it, has already
        // chosen places for the pieces. One of these places may now be taken, and the piece must
        // go elsewhere.
        Assert.True(_play.World.Bags.Give(_play.OnServer, Claw));
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Equal(s_armour.Order(), Numbers(slot => slot >= ItemSlot.Bag));
        // The player must not hear of the clash either.
        Assert.DoesNotContain("The server refused to put the item there.", Client.InfoLines);
    }

    [Fact]
    public void So_does_it_come_out_of_a_storage()
    {
        var (storage, vault) = (_play.Main.m_pUIWareHouseDlg, _play.OnServer.Account.Warehouse);
        Client.AskInnkeeper("Use storage.", storage);
        ClickEach(_play.SlotOf);
        Client.IsServerSilent = true;
        for (var shelf = 0; shelf < s_armour.Length; shelf++)
            Click(storage.Shelf(shelf));
        // As with the worn set, loot takes a place in the bag that the client may have meant for a
        // fetched piece.
        Assert.True(_play.World.Bags.Give(_play.OnServer, Claw));
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Empty(vault.Items);
        Assert.Empty(storage.Differences(vault));
        Assert.DoesNotContain(Client.InfoLines, line => line.StartsWith("You cannot carry that", StringComparison.Ordinal));
    }

    [Theory, InlineData(Key.Escape), InlineData(Key.W)]
    public void All_of_them_are_stored_also_when_the_player_leaves_or_walks_off_right_after_the_last_click(Key key)
    {
        var (storage, vault) = (_play.Main.m_pUIWareHouseDlg, _play.OnServer.Account.Warehouse);
        Client.AskInnkeeper("Use storage.", storage);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        // Held for half a second, because walking needs more than a stroke; Escape goes the same
        // way.
        Client.Hold(key);
        Client.Wait(0.5f);
        Client.LetGo(key);
        Client.IsServerSilent = false;
        _play.Settle();
        // The window may close only once the six pieces have reached the vault.
        Assert.Equal((s_armour.Length, false), (vault.Items.Count, storage.m_bVisible));
    }

    [Fact]
    public void They_are_stored_on_the_page_that_showed_and_fetched_from_it_also_when_it_is_turned_right_after_the_last_click()
    {
        var (storage, vault) = (_play.Main.m_pUIWareHouseDlg, _play.OnServer.Account.Warehouse);
        Client.AskInnkeeper("Use storage.", storage);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Strike(Key.PageDown);
        Client.IsServerSilent = false;
        _play.Settle();
        // Keys 0 to 5 are the first page, although the second one shows by now.
        Assert.Equal(Enumerable.Range(0, s_armour.Length), vault.Items.Keys.Order());
        Assert.Equal(1, storage.m_iCurPage);

        Client.Strike(Key.PageUp);
        Client.IsServerSilent = true;
        // The shelves are clicked on the first page and the page is turned before any answer, so
        // the numbers must keep the meaning they had at the click.
        for (var shelf = 0; shelf < s_armour.Length; shelf++)
            Click(storage.Shelf(shelf));
        Client.Strike(Key.PageDown);
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Empty(vault.Items);
    }

    [Fact]
    public void The_bag_opens_also_when_its_key_comes_before_the_storage_has_closed()
    {
        var storage = _play.Main.m_pUIWareHouseDlg;
        Client.AskInnkeeper("Use storage.", storage);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Strike(Key.Escape);
        // The storage is still waiting for its answers when this key comes. The wish for the bag
        // has to be kept until the storage has closed.
        Client.Strike(Key.I);
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Equal((s_armour.Length, false, true), (_play.OnServer.Account.Warehouse.Items.Count, storage.m_bVisible, _play.Inventory.m_bVisible));
    }

    /// <summary>
    /// The three orders of keys end alike: a second K does not close the skills again, and an
    /// Escape before it does not swallow it.
    /// </summary>
    [Theory, InlineData(Key.K), InlineData(Key.K, Key.K), InlineData(Key.Escape, Key.K)]
    public void So_does_the_skill_window_which_takes_its_place(params Key[] keys)
    {
        var (storage, skills) = (_play.Main.m_pUIWareHouseDlg, _play.Main.m_pUISkillTreeDlg);
        Client.AskInnkeeper("Use storage.", storage);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        foreach (var key in keys)
            Client.Strike(key);
        Client.IsServerSilent = false;
        _play.Settle();
        Assert.Equal((s_armour.Length, false, true), (_play.OnServer.Account.Warehouse.Items.Count, storage.m_bVisible, skills.m_bVisible));
    }

    /// <summary>
    /// With one key the storage stays until the six pieces are in. With Escape twice it closes at
    /// once, and only the first piece, whose request was already under way, is stored.
    /// </summary>
    [Theory]
    [InlineData(6, Key.I)]
    [InlineData(1, Key.Escape, Key.Escape)] // who asks twice does not wait
    public void What_was_to_go_into_the_compact_VIP_storage_is_not_put_on_when_that_closes(int stored, params Key[] keys)
    {
        var (storage, vault) = (_play.Main.m_pUIVipWare25, _play.OnServer.Account.VipStorage);
        vault.PaidUntil = uint.MaxValue / 2;
        Client.Click("Btn_VipVault");
        Client.Until(() => storage.m_bVisible);
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        foreach (var key in keys)
            Client.Strike(key);
        Client.Wait(1);
        Client.IsServerSilent = false;
        _play.Settle();
        Client.Until(() => !storage.m_bVisible);
        // In a bag without a storage a right click means putting on, so a click carried out after
        // the closing would dress the player instead.
        Assert.Empty(Numbers(slot => slot < ItemSlot.Bag));
        Assert.Equal(stored, vault.Items.Count);
    }

    [Fact]
    public void Nor_is_what_was_to_go_into_the_magic_bag_when_its_panel_closes()
    {
        Client.Click("btn_open_cos");
        _play.Give(ItemMoves.MagicBag);
        // A magic bag must be worn in a holder before the clicks can send pieces into it; until
        // the panel closes they mean that, and not putting on.
        Client.Drag(_play.Cell(_play.SlotOf(ItemMoves.MagicBag)), _play.Cell(ItemSlot.Holders));
        _play.Settle();
        Client.IsServerSilent = true;
        foreach (var number in s_armour)
            Click(_play.Cell(_play.SlotOf(number)));
        Client.Click("btn_close_cos");
        Client.IsServerSilent = false;
        _play.Settle();
        // The pieces must lie in the magic bag's own slots, which begin at ItemSlot.MagicBag; a
        // piece left in the ordinary bag would be missing here.
        Assert.Equal(s_armour.Order(), Numbers(slot => slot >= ItemSlot.MagicBag));
        Assert.False(_play.Inventory.m_bCosOpen);
    }

    [Fact]
    public void A_potion_on_the_skill_bar_waits_for_no_item()
    {
        Client.IsServerSilent = true;
        Click(_play.Cell(_play.SlotOf(Shield)));
        // Makes sure that the client really is waiting for the shield, for otherwise the next
        // check would prove nothing.
        Assert.True(CQ7UIBase.s_bWaitFromServer);
        Assert.True(Client.Sends(Packets.WIZ_MAGIC_PROCESS, () => Client.Click(_play.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, 1]!.pUIIcon!)));
    }

    [Fact]
    public void Each_item_comes_to_where_it_is_dragged()
    {
        // The server is not silenced here. The waits of 0.3, 0.3 and 0.2 seconds spread press,
        // move and release, so an answer may come while the next piece is in hand.
        for (var item = 0; item < s_armour.Length; item++)
        {
            Client.Point(_play.Cell(_play.SlotOf(s_armour[item])));
            Client.Press();
            Client.Wait(0.3f);
            Client.Point(_play.Cell(ItemSlot.Bag + 14 + item));
            Client.Wait(0.3f);
            Client.Release();
            Client.Wait(0.2f);
        }
        _play.Settle();
        Assert.Equal(s_armour, Enumerable.Range(14, s_armour.Length).Select(slot => _play.Inventory.BagSlot(slot)?.GetItemID() ?? 0));
    }

    [Fact]
    public void It_is_dragged_on_also_while_loot_comes()
    {
        var from = _play.SlotOf(Shield);
        Client.Point(_play.Cell(from));
        Client.Press();
        Client.Point(_play.Cell(ItemSlot.Bag + 14));
        Loot(Claw);
        // The loot must have arrived while the shield is still held, before the drag goes on to
        // slot 20.
        Client.Until(() => _play.Inventory.GetCountInInvByID(Claw) == 1);
        Client.Point(_play.Cell(ItemSlot.Bag + 20));
        Client.Release();
        _play.Settle();
        // The old slot has to be empty, which rules out both a second shield and loot that took
        // its place.
        Assert.Equal((ItemSlot.Bag + 20, null), (_play.SlotOf(Shield), _play.At(from)));
    }

    [Fact]
    public void So_is_the_next_one_while_loot_comes_before_the_answer_to_the_last()
    {
        var from = _play.SlotOf(Shield);
        Loot(Claw);
        _play.Drag(_play.SlotOf(s_armour[0]), ItemSlot.Bag + 14);
        // The next drag starts only when the client has stopped waiting, and the held button then
        // gives late answers a second to disturb it.
        Client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        Client.Point(_play.Cell(from));
        Client.Press();
        Client.Wait(1);
        Client.Point(_play.Cell(ItemSlot.Bag + 20));
        Client.Release();
        _play.Settle();
        Assert.Equal((ItemSlot.Bag + 20, null), (_play.SlotOf(Shield), _play.At(from)));
    }

    /// <summary>
    /// Makes a body with one item next to the player on the server and lets the client pick it up.
    /// It does not wait for the item, so the caller can go on clicking meanwhile.
    /// </summary>
    private void Loot(uint number)
    {
        var (world, player) = (_play.World, _play.OnServer);
        var body = world.Monsters.Spawn(player.Zone, new CreaturePlace(NpcSteps.Smith, player.Place.X + 3, player.Place.Z, player.Nation));
        Bundles.Pick((int)world.Loot.Drop(body, player, [(number, 1)]), number, 0);
    }

    /// <summary>
    /// Reads the character on the server, not the client's bag, and keeps only pieces of the set.
    /// Slots are the keys; the sorted numbers make the result independent of where the pieces lie.
    /// </summary>
    private uint[] Numbers(Func<int, bool> isMeant) =>
        [.. _play.OnServer.Character.Items.Where(one => isMeant(one.Key) && s_armour.Contains(one.Value.Number)).Select(one => one.Value.Number).Order()];

    /// <summary>
    /// Looks each piece up just before its click, as the clicks before it may have moved things,
    /// and settles only after the last one.
    /// </summary>
    private void ClickEach(Func<uint, int> slotOf)
    {
        foreach (var number in s_armour)
            Click(_play.Cell(slotOf(number)));
        _play.Settle();
    }

    // Of the stack the player takes three.
    private void ClickAStackAmongThem()
    {
        // The broth comes third, between two pieces and the other four, so that its amount window
        // opens with clicks still pending. Callers silence the server beforehand; the silence ends
        // here after the last click.
        foreach (var number in s_armour.Take(2).Append(Broth).Concat(s_armour[2..]))
            Click(_play.Cell(_play.SlotOf(number)));
        Client.IsServerSilent = false;
        Client.Until(() => CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible);
        Client.Wait(1);
        Client.Type("3");
        Client.Strike(Key.Enter);
    }

    // Some five in a second
    private void Click(CQ7UIBase cell)
    {
        Client.Click(cell, WholeClient.RightButton);
        // The short pause lets the client run between two clicks, without leaving time for a
        // settled answer.
        Client.Wait(0.07f);
    }
}
