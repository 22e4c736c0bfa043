/*
 * Puts the hunting window, one tab at a time, and its small bar on show as exhibits. Made creates
 * both anew and leaves them in the static s_pInstance and s_pBar, so it has to run before either
 * is touched; Tab then fills some slots and clicks the tab's button.
 */
using static Velquor.Core.COffline2622Genie;

namespace Velquor.Tests.Practice;

internal static class AutoHuntExhibits
{
    // A frame around the tabs, a range that nothing reads, and the two options without an effect.
    private const string Frame = "genie", Unread = "Attack_actrange_str", Ninth = "*_etc_*9", Tenth = "*_etc_10";

    [Exhibit("re_genie", Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Fight(WholeClient client) => Tab(client, "btn_attack");

    [Exhibit("re_genie", Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Potions(WholeClient client) => Tab(client, "btn_recovery");

    [Exhibit("re_genie", Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Support(WholeClient client) => Tab(client, "btn_assist");

    [Exhibit("re_genie", Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Town(WholeClient client) => Tab(client, "btn_etc");

    [Exhibit("re_genie", IsForDesktops = true, Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Help(WholeClient client) => Tab(client, "btn_explan");

    [Exhibit("re_genie_sub", Optional = [Frame, Unread, Ninth, Tenth])]
    public static CQ7UIBase Bar(WholeClient client)
    {
        var genie = Made();
        // The first row gets a name and a tick while the other two stay empty, so the bar shows
        // both kinds of row.
        genie.m_bTarget[0] = true;
        genie.m_szTarget[0] = "Bank Crab";
        genie.m_iPresetRows = 3;
        ServerState(false, 9000);
        return s_pBar!;
    }

    private static COffline2622Genie Made()
    {
        Create(CGameProcedure.s_pProcMain!, (int)CQ7Base.s_CameraData.vp.Width, (int)CQ7Base.s_CameraData.vp.Height);
        return s_pInstance!;
    }

    private static COffline2622Genie Tab(WholeClient client, string button)
    {
        var genie = Made();
        // Hidden so that the bar does not lie over the window in the picture.
        s_pBar!.SetVisible(false);
        // One slot of each kind is filled, so that the tabs for fighting, support and potions have
        // an icon to show.
        foreach (var (slot, id) in new[] { (FirstAttack, 204001u), (FirstAssist, 204005u), (FirstPotion, 389160000u) })
            genie.SetSlot(slot, id);
        genie.SetVisible(true);
        client.Click(button);
        return genie;
    }
}
