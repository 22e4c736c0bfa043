namespace Velquor.Core;

// Items and skills that are dragged from one window to another.
public partial class CUIManager
{
    /// <summary>Gets dropped icons before the window under the pointer does. In English: "drop target".</summary>
    public static CQ7UIWndBase? s_pDropHedef25;

    /// <summary>The storage window in use, of several that share one number.</summary>
    public static Func<CQ7UIWndBase?>? s_ActiveWare25;

    /// <summary>The game's pointer, which touches move too.</summary>
    public static _POINT MousePoint => s_clickedAt ?? CGameProcedure.s_pLocalInput?.MouseGetPos() ?? s_ptMouse25;

    // While the player types how many or how much, a click from before would close that question or ask another one.
    private static bool IsAmountAsked => CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true } || s_OnlyWindow25?.Invoke() != null;

    // What was clicked after a stack follows once that is counted. On small screens a shop goes on to ask whether to buy.
    private static bool IsStackCounted =>
        CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true } question
        && !(COfflineUI.Mobil25 && question.GetCallerWnd() == Q7UIWndBaseDef.UIWND_TRANSACTION);

    /// <summary>Offers a dropped icon to the window under the pointer. When it is not taken, the window that it comes from hears of it.</summary>
    public bool BroadcastIconDropMsg(__IconItemSkill? item)
    {
        var mouse = MousePoint;
        if ((s_pDropHedef25 ?? IconWindowAt(mouse))?.ReceiveIconDrop(item, mouse) == true)
            return true;
        SourceWindow()?.CancelIconDrop(item);
        return false;
    }

    /// <summary>The window that gets what is dropped at a point.</summary>
    internal CQ7UIWndBase? IconWindowAt(_POINT point)
    {
        foreach (var child in m_Children)
        {
            if (child is CQ7UIWndBase { m_bVisible: true, m_eType: UiNodeType.IconManager } window && Contains(window.m_rcRegion, point))
                return window;
        }
        return null;
    }

    private CQ7UIWndBase? SourceWindow()
    {
        var kind = CQ7UIWndBase.s_sSelectedIconInfo.UIWndSelect.UIWnd;
        if (kind == Q7UIWndBaseDef.UIWND_WARE_HOUSE && s_ActiveWare25 != null)
            return s_ActiveWare25();
        foreach (var child in m_Children)
        {
            if (child is CQ7UIWndBase window && window.m_eUIWnd == kind)
                return window;
        }
        return null;
    }

    [Reset(Lifetime.Character)]
    private static void ResetDropTarget() => s_pDropHedef25 = null;

    [Reset(Lifetime.Host)]
    private static void ResetIconHooks() => s_ActiveWare25 = null;
}
