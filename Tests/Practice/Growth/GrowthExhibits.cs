/*
 * Sets up the windows of character growth so that they can be looked at without playing up to
 * them. A method first writes what the window reads, such as class, level, points or a saved
 * preset, into the client's own state, then opens the window and returns it. The Exhibit attribute
 * names the layout and the ids that may be absent. Tree serves the four skill trees, and Editor
 * goes on from where List stops.
 */
using static Velquor.Tests.Practice.Exhibit;

namespace Velquor.Tests.Practice;

/// <summary>The skill tree of each group of classes, the character window's frame, and the class master's windows.</summary>
internal static class GrowthExhibits
{
    // Trees 1 to 4 have no skills, and the last two are lines of other layouts that the window only hides.
    private const string First = "*_0", Second = "*_1", Third = "*_2", Fourth = "*_3", Unused = "string_skill_vp", Level = "string_skill_level";

    /// <summary>
    /// Class 101 has only the tab of kind 0, so no other kind could be shown here.
    /// </summary>
    [Exhibit("re_skill", Optional = [First, Second, Third, Fourth, Unused, Level])]
    public static CQ7UIBase Warrior(WholeClient client) => Tree(client, 101, kind: 0, slot: 2);

    [Exhibit("re_skill", Optional = [First, Second, Third, Fourth, Unused, Level])]
    public static CQ7UIBase Rogue(WholeClient client) => Tree(client, 208, kind: 1, slot: 2);

    [Exhibit("re_skill", Optional = [First, Second, Third, Fourth, Unused, Level])]
    public static CQ7UIBase Wizard(WholeClient client) => Tree(client, 109, kind: 1, slot: 1);

    [Exhibit("re_skill", Optional = [First, Second, Third, Fourth, Unused, Level])]
    public static CQ7UIBase Priest(WholeClient client) => Tree(client, 212, kind: 0, slot: 4);

    [Exhibit("re_classchange")]
    public static CQ7UIBase Offer(WholeClient client)
    {
        Become(102);
        var dialog = Shown(new CUIClassChange(), "re_classchange");
        dialog.Open(1);
        return dialog;
    }

    [Exhibit("re_pointreset_bill")]
    public static CQ7UIBase Bill(WholeClient client)
    {
        var dialog = Shown(new CUIPointInitDlg(), "re_pointreset_bill");
        dialog.InitDlg(true, 1200);
        return dialog;
    }

    [Exhibit("re_rebirth", Optional = ["*02"])]
    public static CQ7UIBase Reborn(WholeClient client)
    {
        var window = Shown(new CUIRebirth25(), "re_rebirth");
        // One point is placed after opening, so the window shows a choice that has been begun.
        window.Open25(reset: false);
        client.Click("btn_sta_right");
        return window;
    }

    [Exhibit("re_stat_preset")]
    public static CQ7UIBase List(WholeClient client)
    {
        Become(106);
        StaticState.End(Lifetime.Character);
        // The five numbers stand for strength, health, dexterity, magic and intelligence, in this
        // order. They must be stored before the window opens and slot 1 is clicked, or the slot
        // would have nothing to show.
        COption25.SetText(COffline2622StatPreset.Key(1), "155,120,100,100,100");
        COffline2622StatPreset.Toggle();
        client.Click("Btn_slot_1");
        return COffline2622StatPreset.s_pInstance!;
    }

    [Exhibit("re_stat_preset")]
    public static CQ7UIBase Editor(WholeClient client)
    {
        var window = List(client);
        client.Click("Btn_Revise");
        return window;
    }

    [Exhibit("mobil_char")]
    public static CQ7UIBase Points(WholeClient client)
    {
        Become(106);
        var own = CGameBase.s_pPlayer!.m_InfoExt;
        (own.iBonusPointRemain, own.iStrength, own.iStamina, own.iDexterity, own.iMagicAttak, own.iIntelligence) = (12, 155, 120, 65, 50, 50);
        CUIMobilStat25.Toggle25();
        client.Click("btn_hp");
        // Toggle25 hands back no window, so it is looked up among the manager's children. First
        // throws if the window did not open.
        return CGameProcedure.s_pUIMgr!.m_Children.First(window => window is CUIMobilStat25);
    }

    /// <summary>
    /// Changes only the client's fields. Class 101 gets level 7, and any other gets 60.
    /// </summary>
    private static void Become(byte job) =>
        (CGameBase.s_pPlayer!.m_InfoBase.eClass, CGameBase.s_pPlayer.m_InfoBase.iLevel) = (job, job == 101 ? 7 : 60);

    private static CUISkillTreeDlg Tree(WholeClient client, byte job, int kind, int slot)
    {
        Become(job);
        (CGameBase.s_pPlayer!.m_InfoBase.iHP, CGameBase.s_pPlayer.m_InfoExt.iMSP) = (999, 999); // without mana all skills are grey
        var tree = Shown(new CUISkillTreeDlg(), "re_skill");
        tree.InitIconWnd(Q7UIWndBaseDef.UIWND_SKILL_TREE);
        if (job != 101)
        {
            // The array holds the free points at 0 and the points of a tree at its number. It must
            // be filled before InitIconUpdate, which decides by these points which skills look
            // learned.
            tree.m_iSkillInfo[0] = 37;
            tree.m_iSkillInfo[5] = 60;
            tree.m_iSkillInfo[6] = 5;
        }
        tree.InitIconUpdate();
        tree.SetPageInIconRegion(kind, 0);
        if (COfflineUI.Mobil25)
            tree.MobilGuncelle25();
        // Pointing at an icon brings up the lines that describe its skill. The slot must hold a
        // skill on the first page of this kind, or the lookup fails on null.
        client.Point(tree.m_pMySkillTree[kind, 0, slot]!.pUIIcon!);
        return tree;
    }
}
