/*
 * Checks loot, tooltips and repairs on the phone layout at 1600 by 720. The loot test drops a box
 * and takes from it by tap and by the take-all call; the tooltip test shows made-up items and
 * reads the lines back. The repair tests start from BringWornThingsToTheSmith, which skips the
 * talk and opens the inventory in its repair state, then tap item icons and compare durability
 * with the full 3000.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Loot, tooltips and repairs on the set for small screens, with a finger.</summary>
public sealed class SmallScreenItemTests : IDisposable
{
    private const uint Stone = CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE;

    private readonly BagPlay _play = new(ClientSetup.Phone with { Size = (1600, 720) });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_box_opens_in_the_middle_and_taking_all_passes_over_the_filter()
    {
        List<(string, int)> told = [];
        // Records the name and count of each thing the client reports as taken. The money in the
        // box is not among them.
        CGameProcMain.MobilEsyaAlindi25 = (_, name, count) => told.Add((name, count));
        Client.Until(() => _play.Main.m_bLootKnown25);
        // Emptied only once the client knows its loot settings, so the test starts from a filter
        // with nothing set.
        Array.Clear(_play.Main.m_Loot25);
        var (window, guard) = (_play.Main.m_pUIDroppedItemDlg, Client.StandBefore(NpcSteps.Guard).IDNumber());
        var holder = (Creature)_play.OnServer.Zone.Find((uint)guard)!;

        Bundles.Open((int)_play.World.Loot.Drop(holder, _play.OnServer, [(Bags.Money, 9), (Sword + 1, 1), (Axe, 1), (Claw, 2)]));
        Client.Until(() => window.m_bVisible);
        Client.Wait(1);
        Client.Picture("loot/small-box");
        // Left plus right is twice the middle of the window, which should equal the screen width;
        // one pixel either way allows for rounding.
        Assert.InRange(window.m_rcRegion.left + window.m_rcRegion.right - WindowSetUp.Screen.Width, -1, 1);

        // Slot 2 holds the axe, the third thing dropped. It is taken alone first and therefore
        // heads the list below, before the sword and the claws.
        Client.Click(window.m_pMyDroppedItem[2]!.pUIIcon!);
        Client.Until(() => told.Count == 1);
        window.MobilTakeAll25();
        Client.Until(() => !window.m_bVisible);
        _play.Settle();
        Assert.Equal([("Peat Axe", 1), ("Ferryman's Sword (+1)", 1), ("Crab Claw", 2)], told);
        Assert.Empty(COffline2622FloatingIcons.s_Loot);
    }

    [Fact]
    public void A_costume_tells_its_time_and_a_short_description_and_a_weapon_none()
    {
        var (tooltip, stone) = (LootExhibits.NewTooltip(), LootExhibits.Worn(Stone, 1));
        tooltip.DisplayTooltipsEnable(100, 100, stone, false, true);
        Assert.Equal(("Duration: 30 days", "*Automatically collects all dropped boxes.*"), (Time(), string.Join(' ', Description())));

        // 50.5 hours are 2 days and 2.5 hours. The spare half hour keeps "2 days 2 hours" true
        // while the test runs, and only the beginning of the text is compared.
        var end = DateTimeOffset.UtcNow.AddHours(50.5).ToUnixTimeSeconds();
        _play.Main.m_aItem25Extra[6] = new __Item25(Stone, 1, 1, 0, 0, (uint)end);
        // The same item object is shown again and only the data about its end has changed, so the
        // tooltip is reset first.
        tooltip.ResetItem();
        tooltip.DisplayTooltipsEnable(100, 100, stone, false, true);
        Assert.StartsWith("Time left: 2 days 2 hours", Time());
        Client.Picture("loot/small-tooltip");

        foreach (var (number, shown) in new (uint, string[])[] { (Sword, []), (Claw, ["*It goes on here.", "This does not*"]) })
        {
            var item = LootExhibits.Worn(number, 1);
            // The claw shows how bars are read: the first, in mid-sentence, joins its two halves
            // into one line, while the second, after a full stop, begins a new one. Stars mark the
            // start and end of the whole description.
            item.pItemBasic!.szRemark = "It goes | on here.|This does not";
            tooltip.DisplayTooltipsEnable(100, 100, item, false, true);
            Assert.Equal(shown, Description());
        }

        // However many lines there are, the buttons below them can be pressed.
        stone.pItemBasic!.szRemark = string.Join('|', Enumerable.Repeat("One more line.", 24));
        stone.pItemBasic.byAttachPoint = 0;
        tooltip.ResetItem();
        tooltip.DisplayTooltipsEnable(100, 100, stone, false, true);
        Client.Step(3);
        Client.Picture("loot/small-long");
        var card = Client.Shown("btn_kapat").Up<UiWindow>()!;
        // A scale below 1 proves that the long card was shrunk to fit, and 0.7 is the least the
        // test accepts.
        Assert.InRange(card.Entity.LocalScale.X, 0.7f, 0.99f);
        Assert.DoesNotContain(TouchFaults.Of(card), fault => fault.StartsWith("btn_", StringComparison.Ordinal));

        // Only the first m_iTooltipNum entries are in use. Lines before the first star are
        // skipped, so an item without a description gives an empty sequence.
        IEnumerable<string> Description() => tooltip.m_pstdstr.Take(tooltip.m_iTooltipNum).SkipWhile(line => !line.StartsWith('*'));

        string Time() => COffline2622Window.Str(tooltip, "str_Durabillity")!.m_szString;
    }

    [Fact]
    public void A_tap_repairs_an_item_and_marks_it_without_a_tooltip_for_the_fee()
    {
        BringWornThingsToTheSmith();
        Client.Step(3);

        Client.Click(_play.Cell(WornSlot.RightHand));
        _play.Settle();
        Client.Picture("loot/small-repair");
        var sword = _play.At(WornSlot.RightHand)!;
        Assert.Equal((3000, false), (sword.iDurability, _play.Main.m_pUIRepairTooltip.m_bVisible));
        // The style is a set of flags, so the highlight is masked out and compared with zero.
        Assert.NotEqual(0u, sword.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_ICON_HIGHLIGHT);
    }

    [Fact]
    public void A_repaired_item_can_be_taken_off_and_put_on_at_the_first_tap_afterwards()
    {
        _play.Give(Axe);
        BringWornThingsToTheSmith();
        Client.Wait(1);
        Client.Click(_play.Cell(WornSlot.RightHand));
        _play.Settle();
        Client.Wait(0.5f);
        // This is the first tap after the repair, on another item, and it must open the card at
        // once.
        Client.Click(_play.At(_play.SlotOf(Axe))!.pUIIcon!);
        Client.Wait(0.5f);
        Client.Picture("loot/small-card-at-smith");
        Assert.Equal((true, false), (Client.Shows("btn_kapat"), Client.Shows("btn_kusan"))); // the smith's window only repairs
        Client.Tap("btn_close");
        Client.Wait(1);

        _play.Inventory.Open(CUIInventory.INV_STATE_NORMAL);
        Client.Wait(1);
        Client.Picture("loot/small-after-repair");
        // Each choice has to work at its first attempt. Equipping the axe fills the right hand,
        // which is then emptied again.
        Client.Choose(_play.At(_play.SlotOf(Axe))!, "Equip");
        _play.Settle();
        Client.Choose(_play.At(WornSlot.RightHand)!, "Unequip");
    }

    [Fact]
    public void Whoever_taps_one_piece_after_the_other_has_all_of_them_repaired()
    {
        // The slots are noted once and used for all five rounds, since repairing leaves the pieces
        // where they are.
        int[] worn = [.. Enumerable.Range(0, ItemSlot.Bag).Where(slot => _play.At(slot) != null)];
        BringWornThingsToTheSmith();
        Client.Wait(1);
        for (var visit = 0; visit < 5; visit++)
        {
            foreach (var slot in worn)
            {
                // Press and release fall within a single frame, the shortest tap there can be.
                Client.InOneFrame(() => Client.Click(_play.At(slot)!.pUIIcon!));
                Client.Wait(0.2f);
            }
            _play.Settle();
            Assert.All(worn, slot => Assert.Equal(3000, _play.At(slot)!.iDurability));
            // Wears everything down again so that the next round has work; the window stays open
            // between rounds.
            _play.World.Wear.SetAll(_play.OnServer, 10);
            _play.Settle();
        }
    }

    /// <summary>
    /// Standing before the smith gives both the nearness a repair needs and the id noted for the
    /// window. It does not wait for the window to open, so callers let some time pass before they
    /// tap.
    /// </summary>
    private void BringWornThingsToTheSmith()
    {
        _play.World.Wear.SetAll(_play.OnServer, 10);
        _play.Main.m_iNpcEventID25 = Client.StandBefore(NpcSteps.Smith).IDNumber();
        _play.Inventory.Open(CUIInventory.INV_STATE_REPAIR);
    }
}
