namespace Velquor.View;

// Which of the game's windows lies in front of which.
public sealed partial class UiHost
{
    /// <summary>The layer of one of the game's windows.</summary>
    public static int LayerKey(CQ7UIBase? ui) => ui == null ? 0 : LayerOf(ui, Classify(ui));

    /// <summary>How one of the game's windows stacks.</summary>
    public static WindowKind Classify(CQ7UIBase ui)
    {
        if (ui == CQ7UIBase.s_pTooltipCtrl || ui is CGameCursor)
            return WindowKind.Overlay;
        if (ui is CUIMessageBox)
            return WindowKind.Modal;
        return IsHudPart(ui) ? WindowKind.Hud : UiWindow.KindOf(ui.m_dwStyle);
    }

    /// <summary>The layer key of a window of a kind: a <see cref="UiLayer"/>.</summary>
    public static int LayerOf(CQ7UIBase ui, WindowKind kind)
    {
        if (ui is CGameCursor)
            return (int)UiLayer.Top;
        if (kind != WindowKind.Hud)
            return (int)(kind == WindowKind.Overlay ? UiLayer.Overlay : UiLayer.Windows);
        var main = CGameProcedure.s_pProcMain;
        var isStatic = main != null && (ui == main.m_pUITaskbar25 || ui == main.m_pUIMiniMap25 || ui == main.m_pUICmd) || ui is COffline2622GenieBar || IsInfoColumn(ui);
        return (int)(isStatic ? UiLayer.HudStatic : UiLayer.HudDynamic);
    }

    /// <summary>Whether a window is always there while the character is in the world.</summary>
    public static bool IsHudPart(CQ7UIBase ui) =>
        ui is CUIMagicRow or COffline2622SubHpBar ||
        ui is COffline2622HotkeyBar or COffline2622GenieBar or COffline2622QuestMiniTip or COffline2622Anger || IsInfoColumn(ui) || CGameProcedure.s_pProcMain is { } main &&
        (ui == main.m_pUIStateBarAndMiniMap || ui == main.m_pUIMiniMap25 || ui == main.m_pUITaskbar25 || ui == main.m_pUIHotKeyDlg || ui == main.m_pUIChatDlg ||
         ui == main.m_pUIMsgDlg || ui == main.m_pUIChatDlg2 || ui == main.m_pUIMsgDlg2 || ui == main.m_pUIPartyOrForce || ui == main.m_pUITargetBar || ui == main.m_pUICmd);

    // The column's windows are classes inside it.
    private static bool IsInfoColumn(CQ7UIBase ui) => ui.GetType().DeclaringType == typeof(COffline2622InfoColumn);
}
