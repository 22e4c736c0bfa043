namespace Velquor.Core;

// The windows that keep themselves in static fields, dropped between two characters.
public partial class CGameProcMain
{
    /// <summary>Called whenever the character selection starts. The windows are made again when they are first used.</summary>
    public static void SessionReset25()
    {
        Guarded("[ui] Ridod reset: {}", COffline2622Genie.Reset25);
        Guarded("[ui] InfoColumn reset: {}", COffline2622InfoColumn.Reset25);
        Guarded("[ui] HotkeyBar reset: {}", COffline2622HotkeyBar.Reset);
        Guarded("[ui] Whisper reset: {}", COffline2622Whisper.Reset25);
        Guarded("[ui] Chaotic reset: {}", COffline2622Chaotic.Reset25);
        Guarded("[ui] CharSeal reset: {}", COffline2622CharSeal.Reset25);
        Guarded("[ui] QuestTip reset: {}", static () =>
        {
            COffline2622QuestMiniTip.Reset25();
            COffline2622QuestMap.Reset25();
        });
        COffline2622RightExchange.Reset25();
        Guarded("[ui] GlobalMap reset: {}", static () =>
        {
            COffline2622GlobalMap.s_pInstance?.Release();
            COffline2622GlobalMap.s_pInstance = null;
        });
        COffline2622ChatRoom.Reset25();
        CUIMerchant.s_bTC25 = false;
        CQ7UIBase.s_bWaitFromServer = false;
    }
}
