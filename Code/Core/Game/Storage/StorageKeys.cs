namespace Velquor.Core;

/// <summary>Opens storages without a talk to their keeper: from the touch HUD, and the system inventory by a chat word.</summary>
internal static class StorageKeys
{
    private const float KeeperReach = 12;

    // Parts of the names of those who keep storages, in both languages. In English: "storage" and "lady of the inn".
    private static readonly string[] s_keepers = ["[depo", "warehouse", "inn", "han hanım"];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        PanelKeys.Otherwise(OpenClanBank, "cbank");
        PanelKeys.Otherwise(OpenExtra, "extra");
        PanelKeys.Otherwise(StorageRequests.OpenSystem, "sistem");
        ChatCommandWords.Register(StorageRequests.OpenSystem, "system", "sistem");
    }

    // Where a storage keeper stands near by.
    private static void OpenClanBank()
    {
        if (NearestKeeper() is not { } keeper)
        {
            var reason = Q7Lang.L("The clan bank opens next to a warehouse keeper (Inn Hostess).", "Klan bankası bir depo görevlisinin (Han hanımı) yanında açılır.");
            Main.MsgOutput(reason, LineColor.Yellow);
            UiHostLink.Current?.Toast(Q7Lang.Plain(reason), LineColor.Yellow); // the clan's window lies over the line
            return;
        }
        Main.m_iNpcEventID25 = keeper.IDNumber();
        if (CGameProcMain.MobilSet25("mobil_cbank") && Main.m_pUIClan25.m_bVisible)
            Main.m_pUIClan25.SetVisible(false);
        Main.MsgSend_ClanBankOpen25();
    }

    // The VIP storage or, without one, further pages of the bag; false when there are none.
    private static bool OpenExtra()
    {
        if (Main.m_pUIVipWare25 is not { m_Children.Count: > 0 } storage)
            return CUIMobilEkstra25.Gecis25() || Main.m_pUIInventory.MobilEkstra25(-1);
        if (storage.m_bVisible)
            storage.SetVisible(false);
        else if (CGameProcMain.VipZoneBlocked25())
            StorageRequests.RefuseVip();
        else
            Main.MsgSend_VipOpen25("", false);
        return true;
    }

    private static CPlayerNPC? NearestKeeper()
    {
        if (CGameBase.s_pPlayer is not { } own || CGameBase.s_pOPMgr is not { } others)
            return null;
        CPlayerNPC? nearest = null;
        var least = KeeperReach;
        foreach (var (_, npc) in others.m_NPCs)
        {
            if (npc.Nation() == 0 || npc.Distance(own.Position()) is var distance && distance >= least || !IsKeeper(npc))
                continue;
            nearest = npc;
            least = distance;
        }
        return nearest;
    }

    private static bool IsKeeper(CPlayerNPC npc)
    {
        var name = Q7Lang.Plain(npc.IDString()).ToLowerInvariant();
        return s_keepers.Any(word => name.Contains(word, StringComparison.Ordinal));
    }
}
