/*
 * Drags, clicks and keys skills on the bar, its extra bars and its presets, and then reads the
 * pages to see what stayed. What is kept is proved by logging in again and waiting for
 * m_bLoaded25, since the pages are filled by an answer of the server. The server keeps the first
 * 64 slots of a character and this device the rest, so several tests use page 7 to reach the
 * second store. Changes are saved after a short pause, which is why some tests wait for about a
 * second before they go on.
 */
using static Velquor.Tests.Practice.Pupil;
using static Velquor.Tests.Practice.SkillBarPlay;

namespace Velquor.Tests.Practice;

public sealed class SkillBarTests
{
    [Fact]
    public void Skills_and_potions_are_dragged_onto_the_bar_used_and_there_again_for_their_own_character()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        Assert.Equal([Strike, Broth], Page(0));
        pupil.Toggle(Key.K);
        client.Drag(InTree(Sprint), Slot(3));
        pupil.Toggle(Key.K);
        pupil.Toggle(Key.I);
        client.Drag(InBag(BrothItem), Slot(5));
        // The same potion may lie in several slots at once, so this adds one and takes none from
        // slot 5.
        client.Drag(InBag(BrothItem), Slot(2));
        pupil.Toggle(Key.I);
        Assert.Equal([Strike, Broth, Broth, Sprint, 0, Broth], Page(0));

        // Digit 4 is slot 3, as the keys count from 1; digit 0 stands for slot 9.
        client.Strike(Key.Digit4);
        client.Until(() => Bar.MobilBeklemeKalan25(3) > 0);
        client.Wait(15);
        client.Click(Slot(5));
        client.Until(() => Bar.m_pCountStr[5]!.m_szString == "9");
        client.Click(Slot(0), WholeClient.RightButton);
        client.Wait(0.5f);
        client.Picture("skillbar/recast");
        Assert.Equal((0, 0), (Bar.m_iSelectPage, Bar.m_iSelectIndex));

        // One of ten was drunk, and the server takes the other nine. With none left the icon turns
        // grey but keeps its slot.
        pupil.World.Bags.Take(pupil.Hero, BrothItem, 9);
        client.Until(() => (Bar.m_pMyHotkey[0, 5]!.pUIIcon!.m_dwStyle & Q7UIDef.UISTYLE_DISABLE_SKILL) != 0);

        // A drag onto a taken slot replaces what was there and empties its own: Sprint leaves slot
        // 3 and the broth of slot 1 is gone, not swapped. A drop into the world empties slot 2.
        client.Drag(Slot(3), Slot(1));
        pupil.DragIntoWorld(Slot(2));
        Assert.Equal([Strike, Sprint, 0, 0, 0, Broth], Page(0));
        client.Strike(Key.F8);
        pupil.Toggle(Key.K);
        // A right click in the tree lays the skill into the first free slot of the shown page,
        // here slot 0 of page 7. That is place 70, beyond the 64 that the server keeps, so the
        // player is told.
        client.Click(InTree(Sprint), WholeClient.RightButton);
        Assert.Equal("Quick slots after page 7 slot 4 are saved only on this PC.", LastLine);
        pupil.Settle();
        // Page 7 slot 4 in the message counts from 1: six full pages and four slots are 64.
        Assert.Equal(64, pupil.Hero.Character.SkillBar.Length);

        client.Restart();
        client.EnterWorld("Odo", "Sedge");
        client.Until(() => Bar.m_bLoaded25);
        Assert.Equal([Strike, Broth], Page(0));
        // What this device keeps belongs to one character too and must not show up for the next.
        Assert.Empty(Page(7));
        pupil.LogInAgain();
        client.Until(() => Bar.m_bLoaded25);
        Assert.Equal([Strike, Sprint, 0, 0, 0, Broth], Page(0));
        Assert.Equal([Sprint], Page(7));
    }

    [Fact]
    public void A_skill_that_is_laid_onto_the_bar_before_it_is_learned_is_grey_until_then()
    {
        const uint later = 205610;
        using var pupil = new Pupil(level: 13, promotions: 1);
        pupil.Toggle(Key.K);
        pupil.Click("btn_blade1");
        pupil.Client.Drag(InTree(later), Slot(3));
        pupil.Client.Wait(1);
        pupil.Picture("bar-unlearned");
        // Grey is a style on the icon and not another picture, so the texture stays the same
        // before and after learning.
        Assert.Equal((CGameBase.OfflineSkillIconFN(later), true), Shown());
        pupil.Click("btn_5", times: 10);
        pupil.Client.Wait(1);
        pupil.Picture("bar-learned");
        Assert.Equal((CGameBase.OfflineSkillIconFN(later), false), Shown());

        static (string, bool) Shown()
        {
            var icon = Bar.m_pMyHotkey[0, 3]!.pUIIcon!;
            return (icon.m_szTexFN, (icon.m_dwStyle & Q7UIDef.UISTYLE_DISABLE_SKILL) != 0);
        }
    }

    [Fact]
    public void A_click_that_slips_onto_the_next_slot_uses_its_skill_and_moves_none()
    {
        using var pupil = new Pupil();
        var slot = Slot(1).m_rcRegion;
        // The mouse goes down 3 pixels inside slot 1 and comes up 6 above its edge, over slot 0.
        // So short a way counts as a click on the slot where it began.
        Assert.True(pupil.Client.Sends(Packets.WIZ_MAGIC_PROCESS, () => pupil.Client.Drag(slot.left + 9, slot.top + 3, slot.left + 9, slot.top - 6)));
        Assert.Equal([Strike, Broth], Page(0));
    }

    [Fact]
    public void The_slots_that_are_not_used_are_hidden_and_take_no_skill_nor_lose_one()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        client.Picture("skillbar/used");
        // Eight slots are in use at first, so 7 is the last one that shows.
        Assert.Equal((true, false, false), (Slot(7).m_bVisible, Slot(8).m_bVisible, Slot(9).m_bVisible));
        client.Drag(Slot(0), Slot(8));
        pupil.Toggle(Key.K);
        client.Drag(InTree(Sprint), Slot(9));
        Assert.Equal([Strike, Broth], Page(0));
        pupil.Toggle(Key.K);
        pupil.ClickBar("btn_open");
        Extras[0].SetSlot(0, Broth);
        client.Step();
        // A refused drop must leave the skill where it came from; only the drop on slot 2 below
        // empties the extra bar's slot.
        client.Drag(Extras[0].Slot(0)!, Slot(8));
        Assert.Equal(Broth, Extras[0].SkillAt(0));
        client.Drag(Extras[0].Slot(0)!, Slot(2));
        Assert.Equal(0u, Extras[0].SkillAt(0));
        Assert.Equal([Strike, Broth, Broth], Page(0));
        pupil.Toggle(Key.K);

        // Fills the eight slots in use, so that the right click finds no free one and must not
        // fall back on the hidden 8 and 9.
        for (var slot = 2; slot < 8; slot++)
            Bar.OfflineSetSkillAt(0, slot, Broth);
        client.Click(InTree(Sprint), WholeClient.RightButton);
        Assert.Equal([Strike, .. Enumerable.Repeat(Broth, 7)], Page(0));
    }

    [Fact]
    public void A_new_class_leaves_no_old_skill_on_the_extra_bars_even_on_those_that_are_closed()
    {
        using var pupil = new Pupil();
        COffline2622HotkeyBar.SetCount(3, true, true);
        foreach (var bar in Extras)
        {
            // Slots 8 and 9 of an extra bar are its own and belong to no page, so clearing the
            // pages alone would miss them.
            bar.SetSlot(8, Sprint);
            bar.SetSlot(9, Broth);
        }
        // One bar is closed before the class changes. Reset and the new count then bring it back
        // from what was saved, which shows whether the flush reached it.
        COffline2622HotkeyBar.SetCount(2, true, true);
        Bar.ClassChangeHotkeyFlush();
        COffline2622HotkeyBar.Reset();
        COffline2622HotkeyBar.SetCount(3, true, true);
        Assert.All(Extras, bar => Assert.Equal((0u, Broth), (bar.SkillAt(8), bar.SkillAt(9))));
    }

    [Fact]
    public void A_new_class_leaves_no_old_skill_in_the_slots_that_this_device_keeps()
    {
        using var pupil = new Pupil(level: 10);
        // Page 7 lies beyond the server's 64 slots, so only the client can clear the old skill
        // there.
        Bar.OfflineSetSkillAt(7, 1, Sprint);
        Bar.OfflineSetSkillAt(7, 2, Broth);
        pupil.Client.Wait(1.2f);
        pupil.World.ClassMaster.Promote(pupil.Hero);
        pupil.Settle();
        pupil.LogInAgain();
        pupil.Client.Until(() => Bar.m_bLoaded25);
        // The skills of the old class are gone and the potions stay in their places; nothing moves
        // up into the gaps.
        Assert.Equal([[0, Broth], [0, 0, Broth]], new[] { Page(0), Page(7) });
    }

    [Fact]
    public void A_locked_bar_is_used_but_neither_changed_nor_moved()
    {
        using var pupil = new Pupil();
        var (client, corner) = (pupil.Client, Bar.GetPos());
        pupil.ClickBar("btn_lock");
        pupil.Toggle(Key.K);
        client.Drag(InTree(Sprint), Slot(3));
        pupil.Toggle(Key.K);
        pupil.Toggle(Key.I);
        client.Drag(InBag(BrothItem), Slot(4));
        client.Drag(Slot(0), Slot(2));
        pupil.DragIntoWorld(Slot(1));
        Assert.Equal(fmt.format_text_resource(4599), LastLine);
        Assert.Equal([Strike, Broth], Page(0));
        Assert.True(client.Sends(Packets.WIZ_MAGIC_PROCESS, () => client.Click(Slot(1))));
        // The first drag happens under the lock and must move nothing; the same drag after
        // unlocking moves the bar, and its place outlasts the login.
        DragGrip();
        Assert.Equal(corner, Bar.GetPos());

        pupil.ClickBar("btn_lock");
        DragGrip();
        pupil.LogInAgain();
        Assert.Equal(new _POINT(corner.x + 300, corner.y - 100), Bar.GetPos());

        // From 8, 8 inside the corner to 308, -92: a way of 300 to the right and 100 up.
        void DragGrip() => client.Drag(corner.x + 8, corner.y + 8, corner.x + 308, corner.y - 92);
    }

    [Fact]
    public void Extra_bars_show_the_pages_keep_two_slots_of_their_own_and_heed_the_zone()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        for (var i = 0; i < 3; i++)
            pupil.ClickBar("btn_open");
        pupil.Toggle(Key.K);
        client.Drag(InTree(Sprint), Extras[0].Slot(9)!);
        pupil.Toggle(Key.K);
        client.Drag(Slot(1), Extras[0].Slot(2)!);
        client.Drag(Extras[0].Slot(2)!, Extras[2].Slot(0)!);
        // The extra bars show pages 1 to 3, so the broth went from page 1 to page 3. Sprint
        // appears on no page, as slot 9 is the bar's own.
        Assert.Equal([[Strike], [], [], [Broth]], Enumerable.Range(0, 4).Select(Page));
        Assert.True(client.Sends(Packets.WIZ_MAGIC_PROCESS, () => client.Click(Extras[0].Slot(9)!)));

        // Onto the same slot of the same page.
        client.Strike(Key.F4);
        client.Drag(Extras[2].Slot(0)!, Slot(0));
        // The main bar shows page 3 now, as Extras[2] does, so source and target are one slot.
        // Emptying the source after the drop would lose the skill.
        Assert.Equal([Broth], Page(3));
        client.Wait(1.1f);
        client.Picture("skillbar/upright");
        Assert.True(Main.m_pUIChatDlg.m_rcRegion.left >= Extras[2].m_rcRegion.right);

        pupil.ClickBar("btn_change");
        client.Click(Extras[2].Bar()!.GetChildByID("btn_close")!);
        pupil.Settle();
        pupil.LogInAgain();
        client.Until(() => Bar.m_bLoaded25);
        client.Until(() => !VelquorPerfStats.ZoneLoading);
        client.Picture("skillbar/flat");
        // Three extra bars less the closed one are two; Count says 3, as it includes the main bar.
        Assert.Equal((false, 3, Sprint), (Bar.m_bVertical25, COffline2622HotkeyBar.Count, Extras[0].SkillAt(9)));
        Assert.Equal([Broth], Page(3));
        // A flat extra bar sits right on top of the main one, left edges in line.
        Assert.Equal((Bar.m_rcRegion.left, Bar.m_rcRegion.top), (Extras[0].m_rcRegion.left, Extras[0].m_rcRegion.bottom));

        foreach (var (zone, shown) in new[] { (290, 1), (21, 2) })
        {
            Own.iZoneCur = zone;
            COffline2622HotkeyBar.ZoneLimit25();
            Assert.Equal(shown, Extras.Count(bar => bar.m_bVisible));
        }
    }

    [Fact]
    public void A_skill_that_is_put_on_the_bar_at_the_last_moment_is_there_again()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        pupil.ClickBar("btn_open");
        client.Drag(Slot(1), Extras[0].Slot(2)!);
        // No wait after the drag: the change is still due to be saved and has to go out on
        // leaving.
        client.ReenterWorld();
        client.Until(() => Bar.m_bLoaded25);
        Assert.Equal([[Strike], [0, 0, Broth]], Enumerable.Range(0, 2).Select(Page));
    }

    [Fact]
    public void A_preset_replaces_all_pages_and_the_number_of_slots_holds_from_the_entry_on()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        pupil.Toggle(Key.K);
        client.Click("btn_preset_hotkey");
        var presets = COffline2622HotkeyPreset.s_pInstance!;
        presets.SetPos(120, 200);
        // Nothing is in the preset yet, so applying it only brings a message and leaves the bar
        // alone.
        client.Click("Btn_aply");
        Assert.Equal("This skill tree has no skills yet.", LastLine);
        client.Drag(InTree(Sprint), presets.m_pSlotImgs[0, 9]!);
        client.Drag(InTree(Sprint), presets.m_pSlotImgs[0, 0]!);
        // A click empties a slot of the preset, so of the two Sprints only the one in slot 9
        // remains, as page 0 shows later.
        client.Click(presets.m_pSlotImgs[0, 0]!);
        client.Click("Btn_next");
        client.Click(COfflineUI.Find(COfflineUI.Find(presets, "Base_Slot_0"), "Btn_Slot")!);
        Assert.Equal(4, Bar.m_iCurPage); // the bar shows the page that the first row is for
        // The rows now stand for page 4 onwards, so row 1 is page 5.
        client.Drag(InTree(Strike), presets.m_pSlotImgs[1, 1]!);
        // From 8 slots two clicks reach the 10 that a page has; the third finds nothing to add.
        pupil.Click("btn_uslot_up", times: 3);
        client.Click("Btn_aply");
        client.Picture("skillbar/preset");
        client.Click(presets.m_pChildUI!.GetChildByID("btn_ok")!);
        client.Wait(1.1f);
        pupil.Settle();

        pupil.LogInAgain();
        client.Until(() => Bar.m_bLoaded25);
        Assert.Equal([0, 0, 0, 0, 0, 0, 0, 0, 0, Sprint], Page(0));
        Assert.Equal([0, Strike], Page(5));
        // Slot 9 was hidden at first, so its key works only if the new number of slots has
        // outlasted the login.
        Assert.True(client.Sends(Packets.WIZ_MAGIC_PROCESS, () => client.Strike(Key.Digit0)));
    }

    [Fact]
    public void A_preset_from_before_a_promotion_brings_the_skills_of_the_new_class()
    {
        using var pupil = new Pupil(level: 10);
        var client = pupil.Client;
        COption25.SetText(COffline2622HotkeyPreset.OptKey("A0_S0_1"), $"{Strike}");
        COption25.SetText(COffline2622HotkeyPreset.OptKey("A0_S0_2"), $"{Broth}");
        pupil.World.ClassMaster.Promote(pupil.Hero);
        pupil.Settle();
        pupil.Toggle(Key.K);
        client.Click("btn_preset_hotkey");
        client.Click("Btn_aply");
        client.Strike(Key.Enter);
        Assert.Equal("Skill tree 1 applied.", LastLine);
        // Strike, 201001, was written into the preset before the promotion and arrives as 205001,
        // its counterpart in the new class; the potion has no class and stays as it is.
        Assert.Equal([0, 205001, Broth], Page(0));
    }

    [Fact]
    public void A_skill_that_goes_from_the_bar_into_a_preset_stays_on_the_bar_too()
    {
        using var pupil = new Pupil();
        pupil.Toggle(Key.K);
        pupil.Client.Click("btn_preset_hotkey");
        var presets = COffline2622HotkeyPreset.s_pInstance!;
        presets.SetPos(120, 200);
        pupil.Client.Drag(Slot(0), presets.m_pSlotImgs[0, 3]!);
        Assert.True(presets.m_pSlotImgs[0, 3]!.m_bVisible);
        Assert.Equal([Strike, Broth], Page(0));
    }

    [Fact]
    public void Nothing_is_saved_before_the_answer_which_keeps_only_what_the_character_can_use()
    {
        using var pupil = new Pupil();
        var client = pupil.Client;
        // Puts the bar back to the state before the answer. Saving now would overwrite the
        // server's bar with one that was never filled.
        Bar.m_bLoaded25 = false;
        Assert.Equal("", client.SentBy(Bar.CloseIconRegistry));

        // The device's own list starts at slot 64, so its third entry is 66, page 6 slot 6. The
        // unreadable x counts as an empty place and does not shift what follows.
        COption25.SetText(CUIHotKeyDlg.OverflowKey25(), $"0,x,{Sprint}");
        // Announces 100 slots but holds four whole ones and half a number. Reading has to end with
        // the data, and the two ids that he can't use become empty slots.
        client.Hear(PacketWriter.Of(Packets.WIZ_SKILLDATA).U8(2).U16(100).U32(103001).U32(Strike).U32(999999).U32(Broth).U16(7));
        Assert.Equal([0, Strike, 0, Broth], Page(0));
        Assert.Equal(Sprint, Bar.OfflineSkillAt(6, 6));

        Bar.AllFactorClear();
        Assert.Equal("7901010000000000", client.SentBy(Bar.CloseIconRegistry));
        // Two changes within a short time make one packet, as Single demands, with the later
        // skill: 2AA10700 is 500010, low byte first. The count 0200 covers the slots up to the
        // last filled one.
        Assert.Equal("79010200" + "00000000" + "2AA10700", client.SentBy(() =>
        {
            Bar.OfflineSetSkillAt(0, 1, Strike);
            client.Wait(0.7f);
            Bar.OfflineSetSkillAt(0, 1, Broth);
            client.Wait(1.2f);
        }).Split(' ').Single(sent => sent.StartsWith("79", StringComparison.Ordinal)));

        // Broth already lies in slot 1, so the call places nothing and answers with that slot;
        // Sprint is new and gets the first free one, 0.
        Assert.Equal((CUIHotKeyDlg.RingHasIt, 1), (Bar.MobilHalkayaKoy81(Broth, out var slot, out _), slot));
        Assert.Equal((CUIHotKeyDlg.RingPlaced, 0), (Bar.MobilHalkayaKoy81(Sprint, out slot, out _), slot));
    }
}
