/*
 * Fills the drop search window for pictures of its layout, handing it a list directly instead of
 * waiting for the server's answer. BlockList builds on Drops and then makes the block list visible
 * as well.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

internal static class DropSearchExhibits
{
    private static readonly uint[] s_drops = [Sword, Axe, Shield, Helmet, Broth, Claw];

    [Exhibit("re_search_monster_drop")]
    public static CQ7UIBase Drops(WholeClient client)
    {
        COffline2622DropSearch.Open(false);
        // Rates are in hundredths of a percent, so 1234 reads as %12.34.
        COffline2622DropSearch.Drops(101, [.. s_drops.Select(item => new COffline2622DropSearch.Drop(item, 1234))],
            CGameBase.s_pTbl_MobNames25.Find(101)!.szName);
        return COffline2622DropSearch.s_pInstance!;
    }

    [Exhibit("re_search_monster_drop")]
    public static CQ7UIBase BlockList(WholeClient client)
    {
        var window = Drops(client);
        window.Control("base_block").SetVisible(true);
        return window;
    }
}
