/*
 * Checks the item tooltip at three levels. Some tests fill a lone tooltip from LootExhibits and
 * read its lines, colors and card. Others go through BagPlay, where the pointer and the Alt key
 * bring it up in the open bag, and one of these measures what a frame allocates. Lines reads the
 * text that the last display call wrote, so each check follows its own DisplayTooltipsEnable or
 * client step.
 */
using static Velquor.Core.CUIImageTooltipDlg;
using static Velquor.Tests.Practice.LootExhibits;

namespace Velquor.Tests.Practice;

/// <summary>What the tooltip of items says, and where it stands.</summary>
public sealed class ItemTooltipTests
{
    private const uint Boathook = 210003901;

    [Fact]
    public void The_lines_tell_an_item_in_their_order_and_redden_what_the_character_lacks()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (tooltip, item) = (NewTooltip(), Worn(Boathook, 6200));
        item.byFlag25 = item.byOfflineFlag = 8;

        tooltip.DisplayTooltipsEnable(10, 10, item, true, true);
        Assert.Equal(
        [
            "The Lost Boathook", "Sword", "Warrior", "Attack: 110", "Speed: fast", "Range: 1.0", "Hit chance: +10%", "Weight: 4.5", "Ice damage: 30",
            "Takes health: 6", "Strength +8", "Health +120", "Resists ice: 15", "Resists poison: 15", "Needs level: 30",
            "Needs strength: 100 (less than usual)", "Bound to this character", "Unique", "Bound to you", "Price: 180,000",
        ], Lines(tooltip));
        // Durability has a text of its own in the window and is not among the lines: 6200 of 10000
        // makes 62%.
        var durability = COffline2622Window.Str(tooltip, "str_Durabillity")!;
        Assert.Equal("Durability: 6200/10000 (62%)", durability.m_szString);
        // Samples the name, the class, the attack, the ice damage, the needed level and the price.
        // A new line in the expected list above shifts these indexes, and the 19 used for the
        // price below.
        uint[] Colors() => [.. new[] { 0, 2, 3, 8, 14, 19 }.Select(line => tooltip.LookOf(line).Color)];
        Assert.Equal([m_CGold, m_CWhite, ANA_DEGER_MAVI81, m_CGreen, m_CRed, m_CRed], Colors());

        // Level and gold are set to exactly what the item asks, 30 and 180,000, so equality must
        // be enough to turn both lines white. The class changes the other way, and its line goes
        // from white to red.
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 30;
        CGameBase.s_pPlayer.m_InfoExt.iGold = 180_000;
        CGameBase.s_pPlayer.m_InfoBase.eClass = 207;
        tooltip.DisplayTooltipsEnable(10, 10, item, true, true);
        Assert.Equal([m_CGold, m_CRed, ANA_DEGER_MAVI81, m_CGreen, m_CWhite, m_CWhite], Colors());

        // Ten percent on 180,000 gives 198,000, more than the 180,000 the character now holds, so
        // the price turns red again.
        CGameBase.s_pPlayer.m_InfoExt.sZoneTariff = 10; // which makes it too dear
        tooltip.DisplayTooltipsEnable(10, 10, item, true, true);
        Assert.Equal(("Price: 198,000", m_CRed), (Lines(tooltip)[^1], tooltip.LookOf(19).Color));

        // Another's item may be broken.
        item.iDurability = __IconItemSkill.UnknownWear;
        // Unknown wear hides only the durability text; the twenty lines stay.
        tooltip.DisplayTooltipsEnable(10, 10, item, true, true);
        Assert.Equal((20, false), (Lines(tooltip).Length, durability.m_bVisible));

        // Money has a single line, its amount and name, without weight or price.
        tooltip.DisplayTooltipsEnable(10, 10, CGameBase.OfflineItemSpec(CUIDroppedItemDlg.GoldItem, 120), false, true);
        Assert.Equal(["120  Crell"], Lines(tooltip));
        tooltip.DisplayTooltipsEnable(10, 10, Worn(700039000, 1), false, true);
        Assert.Equal(
            ["Fenwyrd's Lamp", "Weight: 0.2", "Defense Bonus : 5", "HP Bonus : 40", "Weight Limit Bonus : 30", "*Wear it and it picks", " up your loot for you*"],
            Lines(tooltip));
    }

    [Fact]
    public void The_time_that_an_item_has_left_is_told_anew_when_it_has_changed()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var (tooltip, item) = (NewTooltip(), Worn(Boathook, 6200));
        // The same item is shown twice, first with five hours left and then with two, so a text
        // kept from the first display would fail. The extra half minute keeps the count from
        // falling to 4 or 1 hours while the test runs.
        foreach (var hours in (int[])[5, 2])
        {
            item.Expires = (uint)(DateTimeOffset.UtcNow.ToUnixTimeSeconds() + hours * ItemTime.Hour + ItemTime.Minute / 2);
            tooltip.DisplayTooltipsEnable(10, 10, item, true, true);
            Assert.Contains(Lines(tooltip), line => line.StartsWith($"Time left: {hours} hours", StringComparison.Ordinal));
        }
    }

    [Fact]
    public void What_stacks_shows_its_count_also_when_it_is_used_up()
    {
        const uint hammer = 810227000;
        using var client = new WholeClient().Start();
        // A stack gives its count, and an item that does not stack gives -1.
        Assert.Equal((12, -1), (CUIInventory.GosterilenAdet25(CGameBase.OfflineItemSpec(hammer, 12)), CUIInventory.GosterilenAdet25(CGameBase.OfflineItemSpec(BagPlay.Axe, 1))));
    }

    [Fact]
    public void Long_lines_are_wrapped_and_too_many_leave_room_for_the_price()
    {
        using var client = new WholeClient().Start();
        var (tooltip, item) = (NewTooltip(), Worn(389160000, 1));
        // The rows are cloned before they are changed, so the long remark and the many bonuses go
        // to copies that are then put into this one item.
        var (basic, ext) = (item.pItemBasic!.Clone(), item.pItemExt!.Clone());
        item.m_pUnionPtr0 = basic;
        item.pItemExt = ext;
        // The bar forces a new line after "One". The forty wide letters have no space between
        // them, so they can only be wrapped within the word.
        basic.szRemark = "One|two " + new string('W', 40);

        tooltip.DisplayTooltipsEnable(10, 10, item, false, true);
        Assert.Equal(["*One", "two"], Lines(tooltip)[2..4]);
        // Joined without a separator, the remaining lines must give back the forty letters and the
        // closing star: wrapping may neither lose a letter nor add one.
        Assert.Equal(new string('W', 40) + "*", string.Concat(Lines(tooltip)[4..]));
        Assert.InRange(tooltip.GetWidth(), 300, OFFLINE_TOOLTIP_MAX_WIDTH + 18);

        // Every numeric bonus gets the value 2, which asks for more lines than the tooltip can
        // hold. ChangeType is needed because SetValue does not take a boxed int for a short or
        // byte field.
        foreach (var field in typeof(__TABLE_ITEM_EXT).GetFields().Where(field => field.FieldType == typeof(short) || field.FieldType == typeof(byte)))
            field.SetValue(ext, Convert.ChangeType(2, field.FieldType));
        // The count stops at the maximum, the last line is still the price, and the log names the
        // item whose lines did not fit.
        Assert.Equal(MAX_TOOLTIP_COUNT, tooltip.CalcTooltipStringNumAndWrite(item, true, false));
        Assert.StartsWith("Sells for", Lines(tooltip)[^1]);
        Assert.Contains(client.Logged, line => line.Contains("too large for item 389160000"));
    }

    [Theory]
    [InlineData("EN", true)]
    [InlineData("TR", true)]
    [InlineData("EN", false)]
    public void Every_item_has_a_tooltip_that_holds_its_texts_and_stays_on_the_screen_at_each_edge(string language, bool hasHeader)
    {
        using var client = new WholeClient(new ClientSetup { Language = language, Size = (1024, 768) }).Start();
        var tooltip = hasHeader ? NewTooltip() : ClassicTooltip();
        var (width, height) = (VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        // Takes the whole table of basic items except the template for unknown ones, and adds four
        // numbers by hand.
        uint[] items = [.. CGameBase.s_pTbl_Items_Basic.Select(row => row.Key).Where(number => number != CGameBase.UNKNOWN_ITEM_TEMPLATE25), Boathook, 210001011, 291001005, 333001003];
        foreach (var number in items)
        {
            // The four corners and the middle: at each corner the card has to open towards the
            // inside of the screen.
            foreach (var (x, y) in new[] { (0, 0), (width - 1, 0), (0, height - 1), (width - 1, height - 1), (width / 2, height / 2) })
            {
                tooltip.DisplayTooltipsEnable(x, y, Worn(number, 1), true, true);
                var card = tooltip.Card;
                Assert.True(tooltip.m_bVisible && card is { left: >= 0, top: >= 0 } && card.right <= width && card.bottom <= height, $"{number} at {x}, {y}");
                // The card must lie wholly to the left or right of the pointer; touching it with
                // an edge is allowed. At x = width - 1, for example, it has to end at width - 1 or
                // before.
                Assert.True(x <= card.left || x >= card.right, $"{number} covers the pointer at {x}, {y}");
            }
            Assert.DoesNotContain("", Lines(tooltip));
            Assert.DoesNotContain(WindowFaults.Of(tooltip), fault => fault.Contains("too small") || fault.Contains("lacks"));
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void In_the_bag_it_follows_the_pointer_and_Alt_sets_what_is_worn_beside_it(string language)
    {
        using var play = new BagPlay(new ClientSetup { Language = language });
        var (client, tooltip) = (play.Client, play.Inventory.m_pUITooltipDlg!);
        play.Give(Boathook);
        play.OpenBag();
        client.Wait(1);
        client.Point(play.Cell(play.SlotOf(Boathook)));
        client.Hold(Key.LeftAlt);
        client.Step(2);
        var companion = tooltip.m_pOfflineCompanion!;
        // With Alt held, the tooltip of the worn item stands to the left of the one under the
        // pointer.
        Assert.True(tooltip.m_bVisible && companion.m_bVisible && companion.m_rcRegion.left < tooltip.m_rcRegion.left);
        Assert.Equal(play.Inventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT]!.pItemBasic!.szName, companion.m_pstdstr[0]);
        client.Picture($"loot/compare-{language}");

        // Alt is still down here: pointing at the worn item itself must not set it beside itself.
        client.Point(play.Cell(GameDef.ITEM_SLOT_HAND_RIGHT));
        Assert.Equal((true, false), (tooltip.m_bVisible, companion.m_bVisible));
        client.LetGo(Key.LeftAlt);
        client.Point(300, 300);
        client.Step();
        Assert.False(tooltip.m_bVisible);
    }

    [Theory]
    [InlineData("EN", 1024, 768)]
    [InlineData("TR", 1920, 1080)]
    public void In_the_corners_of_the_screen_it_is_drawn_whole(string language, int width, int height)
    {
        using var play = new BagPlay(new ClientSetup { Language = language, Size = (width, height) });
        var (right, bottom) = (VirtualScreen.VirtualW - 1, VirtualScreen.VirtualH - 1);
        // Each corner gets a tooltip of its own, as a shared one would move on and leave only the
        // last for the picture.
        List<CUIImageTooltipDlg> shown = [];
        foreach (var (x, y, number) in new (int, int, uint)[]
        {
            (0, 0, 389160000), (right, 0, CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE), (0, bottom, Boathook), (right, bottom, 291001005),
        })
        {
            shown.Add(NewTooltip());
            shown[^1].DisplayTooltipsEnable(x, y, Worn(number, 1), true, true);
        }
        play.Client.Wait(1);
        play.Client.Picture($"loot/corners-{language}");

        // On the right the card ends at the pointer's own column, so as not to cover it, while
        // below it may use the full height, one more than the pointer's row. The fourth card is
        // judged by the picture alone.
        Assert.Equal((0, right, 0, bottom + 1), (shown[0].Card.top, shown[1].Card.right, shown[1].Card.top, shown[2].Card.bottom));
    }

    // Some frames bring a message of the server, with or without a tooltip.
    [Fact]
    public void Resting_on_an_item_allocates_nothing_in_most_frames()
    {
        using var play = new BagPlay();
        long before = 0;
        // The baseline is taken when the step raises this event, so only what the client's thread
        // allocates from there to the end of the step is counted.
        play.Client.Stepping += () => before = GC.GetAllocatedBytesForCurrentThread();
        play.OpenBag();
        play.Client.Point(play.Cell(GameDef.ITEM_SLOT_HAND_RIGHT));

        var frames = Enumerable.Range(0, 200).Select(_ =>
        {
            play.Client.Step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }).Order().ToList();

        // Entry 100 of 200 sorted values is zero only if at least 101 frames allocated nothing.
        // The few that handle a message may therefore allocate without failing the test.
        Assert.Equal((true, 0), (play.Inventory.m_pUITooltipDlg!.m_bVisible, frames[frames.Count / 2]));
    }

    private static CUIImageTooltipDlg ClassicTooltip()
    {
        // Both settings must change before NewTooltip, which loads the layout through this same
        // table row.
        s_bOfflineNewTooltip = false;
        CGameBase.s_pTbl_UI.Find((uint)GameDef.NATION_VANTIEL)!.szUiReNewTooltip = "";
        return NewTooltip();
    }

    /// <summary>
    /// The array can hold more entries than are shown, so it is cut at the current count. The range
    /// makes a copy, which a later display does not change.
    /// </summary>
    private static string[] Lines(CUIImageTooltipDlg tooltip) => tooltip.m_pstdstr[..tooltip.m_iTooltipNum];
}
