/*
 * Registers fallbacks for HUD keys: PanelKeys.Run reaches them only when no panel has the key or
 * the panel's action answers false. Most go through the local Otherwise, which hands the action
 * the main procedure.
 */
namespace Velquor.Core;

/// <summary>The HUD's keys for what is older than panels, or stands in for one that cannot open.</summary>
internal static class WindowKeys
{
    private const string Attendance = "attend", Drops = "drop", Lottery = "/lottery";

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        Otherwise(main => main.HookCommand25(Attendance, null), "attendance", "daily");
        Otherwise(main => main.HookCommand25(Drops, null), "loots");
        Otherwise(main => main.ParseChattingCommand(Lottery), "lucky");
        Otherwise(main => main.PowerUpStoreOpen25(), "store");
        Otherwise(main => main.EtkinlikKatilim25(), "join");
        Otherwise(main => main.OfflineMerchantCommand(), "slave");
        Otherwise(main => main.OpenItemSeal2622_25(), "seal");
        Otherwise(main => main.MobilPm25(), "pm");
        Otherwise(_ => COffline2622Genie.s_pInstance?.BarClick("btn_genie_open"), "genie_settings");
        PanelKeys.Otherwise(static () => KingMenu.OpenVote(), "king");
    }

    private static void Otherwise(Action<CGameProcMain> action, params string[] keys) => PanelKeys.Otherwise(
        () =>
        {
            // Looked up at each press, not at registration, so no old procedure is held. Without
            // one nothing happens, yet Run still answers true, because the Action overload reports
            // success regardless.
            if (CGameProcedure.s_pProcMain is { } main)
                action(main);
        }, keys);
}
