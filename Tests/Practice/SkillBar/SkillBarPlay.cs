/*
 * Gives the tests short ways to the bar, its slots and the icons that are dragged there. Pages and
 * slots count from 0, and 0 as a skill means an empty slot. Page drops the empty slots at the end
 * only, so Strike, 0, Broth and seven zeros read as Strike, 0, Broth.
 */
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the tests of the skill bars do again and again.</summary>
internal static class SkillBarPlay
{
    public const uint Strike = 201001, Sprint = 201002, Broth = 500010, BrothItem = 389160000;

    public static CUIHotKeyDlg Bar => Main.m_pUIHotKeyDlg;

    public static List<COffline2622HotkeyBar> Extras => COffline2622HotkeyBar.s_Bars;

    public static CQ7UIArea Slot(int slot) => Bar.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_SKILL_HOTKEY, slot)!;

    /// <summary>The skills of a page, up to its last one.</summary>
    public static uint[] Page(int page) =>
        [.. Enumerable.Range(0, 10).Select(slot => Bar.OfflineSkillAt(page, slot)).Reverse().SkipWhile(id => id == 0).Reverse()];

    /// <summary>
    /// Places in the tree may be null and are passed over; a skill that has no place there makes
    /// First throw.
    /// </summary>
    public static CQ7UIIcon InTree(uint skill) => Tree.m_pMySkillTree.Cast<__IconItemSkill?>().First(record => record?.pSkill?.dwID == skill)!.pUIIcon!;

    public static CQ7UIIcon InBag(uint item) => Main.m_pUIInventory.Bag.First(record => record?.GetItemID() == item)!.pUIIcon!;

    public static void ClickBar(this Pupil pupil, string button) => pupil.Client.Click(Bar.ActiveBase25!.GetChildByID(button)!);

    public static void DragIntoWorld(this Pupil pupil, CQ7UIBase from) => pupil.Client.Drag(from.m_rcRegion.left + 9, from.m_rcRegion.top + 9, 700, 200);
}
