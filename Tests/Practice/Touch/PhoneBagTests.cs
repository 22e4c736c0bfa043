/*
 * Takes the bag, its costume panel and magic bags, both kinds of storage and the exit menu through
 * their paths by touch. Start builds a BagPlay for a screen size, cut-out and language, and the
 * tests work on it through Client and _play. An action is usually followed by Settle, so that
 * client and server agree before anything is compared. What was moved is checked on the server's
 * account or in the inventory's slots; positions and hits are checked on the drawn nodes.
 */
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>The bag with its costumes and magic bags, the storages and the way out, with a finger.</summary>
public sealed class PhoneBagTests : IDisposable
{
    /// <summary>
    /// Set by Start, which a test calls first. Dispose allows for null in case the test fails
    /// before that.
    /// </summary>
    private BagPlay _play = null!;

    private WholeClient Client => _play.Client;

    private static UiWindow Bag => UiHost.Instance!.NativeSet!.Find("re_inventory")!;

    public void Dispose() => _play?.Dispose();

    [Fact]
    public void The_bin_tells_a_tap_what_it_is_for_and_takes_what_is_dragged_there()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Claw);
        // A tap destroys nothing and only prints the hint. Dragging the item onto the destroy area
        // is what brings up the question, and the test stops there.
        Client.Tap("btn_bin");
        _play.UntilLine("Drag an item onto the bin");
        Client.Picture("touch/bag-bin");
        Client.Drag(_play.Cell(_play.SlotOf(Claw)), _play.Inventory.m_pArea_Destroy!);
        Client.Until(() => _play.Inventory.m_bDestoyDlgAlive);
    }

    /// <summary>
    /// Goes through one item's whole way per screen: worn, hidden, taken off, then a magic bag
    /// fitted, filled, emptied, and a second one fitted by its card.
    /// </summary>
    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    [InlineData(1440, 0, "EN")]
    public void Costumes_and_magic_bags_are_worn_filled_emptied_and_taken_off(int width, int right, string language)
    {
        var folder = $"touch/bag-{width}";
        Start(width, right, language);
        _play.OpenBagWith(Wings, ItemMoves.MagicBag, Claw);
        // Read before the panel opens: the inset must be above 0 then and 0 with the panel open,
        // as the bag then takes touches over the panel's width too.
        var free = Bag.Entity.Get<GuiGraphic>()!.HitInset.X;
        Client.Tap("btn_open_cos");
        Client.Wait(0.5f);
        Client.Picture($"{folder}/panel");
        Assert.True(IsDark());
        Assert.True(MobilTakimCerceve.KostumPaneliPort(Bag));
        Assert.Equal((true, 0), (free > 0, Bag.Entity.Get<GuiGraphic>()!.HitInset.X));

        // On narrow screens the ring of skills takes the joystick's place; elsewhere one walks on.
        Assert.Equal(width <= 1920, TouchJoystick.Instance!.Obscured);
        // Of the three widths only 2400 leaves the joystick free, so only there is walking tried
        // with the bag open.
        if (width > 1920)
            AssertWalks();

        // The button labels in the chosen language. They must be formed after Start, which sets
        // the language.
        var (equip, takeOff) = (Q7Lang.LUnicode("Equip", "Kuşan"), Q7Lang.LUnicode("Unequip", "Çıkar"));
        Client.Choose(Item(Wings), equip);
        _play.Settle();
        Assert.Equal(Wings, _play.Inventory.m_pMyCos[0]?.GetItemID());
        AssertCardLeavesFree(_play.SlotOf(Wings), $"{folder}/wings-card");
        Client.Tap("btn_WingPreView");
        Client.Step(2);
        Client.Picture($"{folder}/hidden-wings");
        // The button stays down after the tap, so hiding the wings is a state that lasts and not a
        // single press.
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DOWN, _play.Inventory.Control("btn_WingPreView").m_eState);
        Client.Choose(_play.Inventory.m_pMyCos[0]!, takeOff);
        _play.Settle();
        Assert.Null(_play.Inventory.m_pMyCos[0]);

        // A page opens with its bag, and an item goes there by a drag and comes back by its card.
        _play.Drag(_play.SlotOf(ItemMoves.MagicBag), ItemSlot.Holders + 1);
        // Holders + 1 is the second holder, which is index 1 of m_pMyBagSlot below.
        _play.Settle();
        Client.Tap("btn_bag2");
        Client.Wait(0.5f);
        Client.Picture($"{folder}/second-page");
        Assert.Equal((1, ItemMoves.MagicBag), (_play.Inventory.m_iBagPage, _play.Inventory.m_pMyBagSlot[1]?.GetItemID()));
        Assert.False(IsDark());
        // Skips one page of slots and then two more, which gives the third place of the second
        // page.
        _play.Drag(_play.SlotOf(Broth), ItemSlot.MagicBag + CUIInventory.MAGIC_BAG_PAGE + 2);
        _play.Settle();
        Client.Wait(0.2f);
        Client.Picture($"{folder}/page");
        // Only the broth lies on this page, with its whole stack of 10. The bag's own items must
        // not add their counts.
        Assert.Equal(["10"], Counts());
        AssertCardLeavesFree(_play.SlotOf(Broth), $"{folder}/page-card");
        Client.Choose(_play.At(ItemSlot.MagicBag + CUIInventory.MAGIC_BAG_PAGE + 2)!, takeOff);
        _play.Settle();
        Client.Wait(0.2f);
        // SlotOf counts over all slots, Bag from its own beginning, so the offset ItemSlot.Bag is
        // taken away.
        Assert.Equal(Broth, _play.Inventory.Bag[_play.SlotOf(Broth) - ItemSlot.Bag]!.GetItemID());
        Assert.Empty(Counts());

        // The card fits one too.
        _play.Give(ItemMoves.MagicBag);
        // Without a drag no holder is named: the bag goes into the free first one, and the window
        // turns to page 0 to show it.
        Client.Choose(Item(ItemMoves.MagicBag), equip);
        _play.Settle();
        Assert.Equal((0, ItemMoves.MagicBag), (_play.Inventory.m_iBagPage, _play.Inventory.m_pMyBagSlot[0]?.GetItemID()));

        // A second opening adds nothing.
        var nodes = Nodes();
        Client.Tap("btn_close_cos");
        Client.Tap("btn_close");
        Client.Wait(0.5f);
        Client.Tap("btn_06");
        Client.Wait(0.5f);
        // Compared after closing and reopening both panel and bag. A larger number would mean that
        // opening creates its nodes again.
        Assert.Equal(nodes, Nodes());
    }

    /// <summary>The panel of costumes is closed while a hat is put on, and opened twice after that.</summary>
    [Fact]
    public void A_costume_lies_in_its_slot_whenever_its_panel_opens()
    {
        Start(1920, 0, "EN");
        _play.OpenBagWith(Hat);
        Client.Choose(Item(Hat), "Equip");
        _play.Settle();
        // Opened twice, because the first opening comes after the hat was put on behind a closed
        // panel and the second after an ordinary close.
        for (var time = 0; time < 2; time++)
        {
            Client.Tap("btn_open_cos");
            Client.Wait(0.5f);
            Client.Picture($"touch/bag-1920/hat-{time}");
            // The icon may be at most 2 away from the middle of its slot.
            Assert.InRange(Vector2.Distance(Middle(_play.Cell(_play.SlotOf(Hat))), Middle(Item(Hat).pUIIcon!)), 0, 2);
            Client.Tap("btn_close_cos");
            Client.Wait(0.5f);
        }
    }

    /// <summary>
    /// Stores 4 of 10 broths and 100 coins, tries to withdraw into a full bag, and takes things
    /// back once there is room.
    /// </summary>
    [Fact]
    public void Parts_of_stacks_and_money_are_stored_and_taken_out_and_a_full_bag_says_so()
    {
        Start(1920, 0, "EN");
        var (main, account) = (_play.Main, _play.OnServer.Account);
        Client.Tap(Client.TalkButton(Client.StandBefore(StorageSteps.Innkeeper)));
        Client.Pick("Use storage.");
        Client.Until(() => main.m_pUIWareHouseDlg.m_bVisible);
        Client.Choose(Item(Broth), "Deposit", "touch/storage/card");
        Client.TapCount(4);
        Client.Until(() => account.Warehouse.Items.Values.Any(item => item is { Number: Broth, Count: 4 }));
        _play.Settle();
        // Noted before the deposit. 100 go in and 100 come out, so the sum at the end must be the
        // same.
        var money = _play.OnServer.Character.Money;
        Client.Tap("btn_gold");
        Client.TapCount(100);
        Client.Until(() => account.Warehouse.Money == 100);
        _play.Settle();
        Client.Wait(0.5f);
        Client.Picture("touch/storage/stored");

        // Another item's place is needed for what comes out, and there is none.
        Assert.True(_play.World.Bags.Take(_play.OnServer, Broth, 6));
        // The 6 broths left of 10 are taken away first; with them in the bag, a withdrawn broth
        // could join their stack and would need no new place.
        _play.FillBag();
        Client.Choose(main.m_pUIWareHouseDlg.Stored(0)!, "Withdraw");
        Client.Picture("touch/storage/full");
        Client.Wait(1);
        Assert.Equal("Your bag is full.", Q7Lang.Plain(WholeClient.LastInfoLine));
        // A refused withdrawal must leave the storage as it was, with 4 pieces.
        Assert.Equal(4, account.Warehouse.Items[0].Count);
        // Taking one hat away frees a single place, which is all that the 3 broths need.
        Assert.True(_play.World.Bags.Take(_play.OnServer, Hat));
        _play.Settle();
        Client.Choose(main.m_pUIWareHouseDlg.Stored(0)!, "Withdraw");
        Client.TapCount(3);
        Client.Until(() => account.Warehouse.Items[0].Count == 1);
        Client.Tap("btn_gold_warehouse");
        Client.TapCount(100);
        Client.Until(() => account.Warehouse.Money == 0);
        _play.Settle();
        Assert.Equal(money, _play.OnServer.Character.Money);
    }

    [Fact]
    public void The_VIP_storage_opens_from_the_bag_and_the_way_out_leads_to_the_characters()
    {
        Start(1920, 0, "TR");
        var (vip, vault) = (_play.Main.m_pUIVipWare25, _play.OnServer.Account.VipStorage);
        // Paid for as long as the number allows, so the storage opens without a purchase.
        vault.PaidUntil = int.MaxValue;
        Client.Tap("btn_06");
        Client.Wait(0.5f);
        Client.Tap("btn_extra");
        Client.Until(() => vip.m_bVisible);
        Client.Wait(0.3f);
        Client.Choose(Item(Broth), "Yatır", "touch/storage/vip-card");
        Client.TapCount(7);
        Client.Until(() => vault.Items.Values.Any(item => item is { Number: Broth, Count: 7 }));
        _play.Settle();
        Client.Wait(0.2f);
        Client.Picture("touch/storage/vip");
        Client.Choose(vip.Stored(0)!, "Çek");
        Client.TapCount(7);
        Client.Until(() => vault.Items.Count == 0);
        _play.Settle();

        // Into the lower half by dragging, and out as everywhere.
        const int low = 40;
        // The first carried cell, where the broth lies. The drag ends on the shelf's place 40, and
        // the server must file the stack under the same number.
        var carried = vip.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_TRADE_MY, 0)!;
        Client.Drag(carried, vip.Shelf(low));
        Client.TapCount(7);
        // GetValueOrDefault gives null while the place is empty, so the pattern just fails and the
        // wait goes on.
        Client.Until(() => vault.Items.GetValueOrDefault(low) is { Number: Broth, Count: 7 });
        _play.Settle();
        Client.Choose(vip.Stored(low)!, "Çek", "touch/storage/vip-low");
        Client.TapCount(7);
        Client.Until(() => vault.Items.Count == 0);
        _play.Settle();
        Client.Tap("btn_close");
        Client.Wait(0.3f);

        Client.Tap("btn_menu");
        Client.Wait(0.3f);
        Client.Tap("btn_m_cikis");
        Client.Wait(0.3f);
        Client.Picture("touch/exit");
        // Cancelling must only close the menu. The way to the characters is then taken from the
        // start.
        Client.Tap("btn_cancel");
        Assert.False(_play.Main.m_pUIExitMenu.m_bVisible);
        Client.Tap("btn_menu");
        Client.Wait(0.3f);
        Client.Tap("btn_m_cikis");
        Client.Wait(0.3f);
        Client.Tap("btn_chr");
        Client.Until<CGameProcCharacterSelect>();
    }

    /// <summary>
    /// At this width the open menu covers some of the bag's items. A tap meant for the menu must
    /// not reach them while the bag is in its repair state.
    /// </summary>
    [Fact]
    public void A_tap_on_the_menu_repairs_nothing_that_lies_behind_it()
    {
        Start(1440, 0, "EN");
        // Wear is set to 10 on all items so that there is something to repair, and the smith and
        // the repair state are set directly in place of a talk with him.
        _play.World.Wear.SetAll(_play.OnServer, 10);
        _play.Main.m_iNpcEventID25 = Client.StandBefore(NpcSteps.Smith).IDNumber();
        _play.Inventory.Open(CUIInventory.INV_STATE_REPAIR);
        Client.Wait(1);
        Client.Tap("btn_menu");
        Client.Wait(0.5f);
        var bag = PortBridge.ObjectOf(_play.Inventory)!;
        // Looks for a carried item whose middle is covered by a node that is not the bag's. Middle
        // gives client coordinates while Top wants screen ones, hence the conversion. First throws
        // if no item is covered, so the test cannot pass without trying anything.
        var (x, y) = Enumerable.Range(0, ItemSlot.Bag).Where(slot => _play.At(slot) != null).Select(slot => WholeClient.Middle(_play.At(slot)!.pUIIcon!))
            .First(place => GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(place.X, place.Y)) is { } top && !top.IsUnder(bag));
        // Sends runs the click and tells whether a repair packet left the client because of it.
        Assert.False(Client.Sends(Packets.WIZ_ITEM_REPAIR, () => Client.Click(x, y)));
    }

    private __IconItemSkill Item(uint number) => _play.At(_play.SlotOf(number))!;

    // Where the player sees a control.
    private static Vector2 Middle(CQ7UIBase control)
    {
        // The box is measured relative to the bag, so middles of a cell and of an icon can be
        // compared although they hang on different parents. With x 100 and width 60 the middle is
        // 130.
        var box = MobilPencereDuzen.Yer((Entity)CMobilVeri25.Yerli(control)!, Bag.Entity);
        return new Vector2(box.X + box.Width / 2, box.Y + box.Height / 2);
    }

    // A tap on an item of the panel shows its card, and leaves the item in sight.
    private void AssertCardLeavesFree(int slot, string picture)
    {
        Client.Click(_play.Cell(slot));
        Client.Wait(0.3f);
        Client.Picture(picture);
        Assert.True(PortBridge.Current!.TryGetNode(_play.Cell(slot), out var cell));
        // The topmost node at the cell's middle must be the cell or something in it; a card lying
        // over it would be hit instead.
        Assert.True(GuiEvents.Current!.Top(Thumbs.Middle(cell))?.IsUnder(cell));
        Client.Tap("btn_kapat");
    }

    private void AssertWalks()
    {
        var knob = TouchJoystick.Instance!.BaseCenterScreen;
        // The point 90 above the knob's centre in screen coordinates, where y grows upwards. The
        // pointer is moved in client coordinates, so both points are converted.
        var (rest, ahead) = (VirtualScreen.ScreenToClient(knob.X, knob.Y), VirtualScreen.ScreenToClient(knob.X, knob.Y + 90));
        Client.Point((int)rest.X, (int)rest.Y);
        Client.Press();
        Client.Point((int)ahead.X, (int)ahead.Y);
        // Checked while the finger is still down, as the push lasts only that long. The release
        // afterwards keeps the hero from walking on through the rest of the test.
        Assert.True(TouchInput.Joystick.Y > 0.5f);
        Client.Release();
    }

    // Whether the shown page has no bag.
    private static bool IsDark() => Bag.Node("base_cos")!.Child("28")!.Child("mobil_canta_ortu")!.Active;

    /// <summary>
    /// Texts of the counts drawn over the items. Without the node that holds them the list stays
    /// empty, the same as when no count is shown.
    /// </summary>
    private string[] Counts()
    {
        List<GuiText> texts = [];
        Bag.Entity.Child("mobil_adetler")?.All(texts);
        return [.. texts.Select(text => text.Text)];
    }

    /// <summary>
    /// Counts all nodes under the bag, including inactive ones, so a closed panel does not change
    /// the number.
    /// </summary>
    private static int Nodes()
    {
        List<Entity> nodes = [];
        Bag.Entity.Tree(nodes);
        return nodes.Count;
    }

    /// <summary>
    /// The height is 1080 in all cases. Only the right side gets a cut-out, the left one is 0.
    /// </summary>
    private void Start(int width, int right, string language) => _play = new BagPlay(ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (0, right) });
}
