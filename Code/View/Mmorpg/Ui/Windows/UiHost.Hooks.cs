/*
 * Connects the host to the game through static fields: InstallHooks fills them with delegates and
 * shared objects, through which the game calls back for layers, Escape, input capture and
 * settings. RemoveHooks compares the delegates it kept with what the fields hold before clearing
 * them.
 */
namespace Velquor.View;

// How the game reaches the host.
public sealed partial class UiHost
{
    // The same objects in every read, so that the host can tell its own hooks from those of a later one.
    private Func<CQ7UIBase, int>? _layerKey;
    private Func<bool>? _escapeHook, _captureHook;
    private Action? _openSettings;

    private void InstallHooks()
    {
        CUIManager.s_LayerOf25 = _layerKey = LayerKey;
        (CHudPos25.s_Store, CHudPos25.s_fFrameAspect25) = (WindowLayoutStore.Instance, HudAspect);
        CGameProcedure.s_EscapeHook25 = _escapeHook = EscapeFromKey;
        CGameProcedure.s_UiCapture25 = _captureHook = Capture;
        CUIOption.HostOpenGameSettings25 = _openSettings = OpenSettings;
        CGameProcedure.HostIsTyping = IsTyping;
        WindowTexts.Install();
        UiHostLink.Current = this;
    }

    /// <summary>
    /// Without a selected object, or with one that has no GuiInput, the pattern meets null and the
    /// answer is false.
    /// </summary>
    private static bool IsTyping() => GuiEvents.Current?.Selected?.Get<GuiInput>() is { Accepting: true };

    private void RemoveHooks()
    {
        if (CUIManager.s_LayerOf25 == _layerKey)
            CUIManager.s_LayerOf25 = null;
        // Delegates are equal when target and method are, so a hook bound to another host stays.
        if (CGameProcedure.s_EscapeHook25 == _escapeHook)
            CGameProcedure.s_EscapeHook25 = null;
        if (CGameProcedure.s_UiCapture25 == _captureHook)
            CGameProcedure.s_UiCapture25 = null;
        if (CUIOption.HostOpenGameSettings25 == _openSettings)
            CUIOption.HostOpenGameSettings25 = null;
        if (ReferenceEquals(UiHostLink.Current, this))
        {
            // HostApply has no kept copy to compare, so being the current host decides for both.
            UiHostLink.Current = null;
            UiYaziStandardi.HostApply = null;
        }
        if (CHudPos25.s_Store == WindowLayoutStore.Instance)
            CHudPos25.s_Store = null;
        CHudPos25.s_iSafeLeft25 = 0;
        CHudPos25.s_iSafeRight25 = 0;
        // The same 0 that SetHudFrame writes to switch the frame off.
        CHudPos25.s_fFrameAspect25 = 0;
    }
}
