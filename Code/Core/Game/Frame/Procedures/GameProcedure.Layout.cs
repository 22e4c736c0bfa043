namespace Velquor.Core;

// Windows follow the size of the screen, the language and the size of texts.
public partial class CGameProcedure
{
    // How many pixels a window may stand beside the middle and still count as centred
    private const int CentreTolerance = 2;

    /// <summary>The screen has another size: lays out all windows and message boxes anew.</summary>
    public static void RelayoutAll(int oldWidth, int oldHeight)
    {
        if (s_pProcActive != null)
            s_pProcActive.OnViewportChanged(oldWidth, oldHeight);
        else
            RelayoutWindows(oldWidth, oldHeight);
        foreach (var box in MessageBoxes())
            RelayoutUI(box, oldWidth, oldHeight, ScreenWidth, ScreenHeight);
    }

    /// <summary>The screen has another size; the base lays out all windows anew.</summary>
    public virtual void OnViewportChanged(int oldWidth, int oldHeight) => RelayoutWindows(oldWidth, oldHeight);

    /// <summary>Fits the children of a window into another screen.</summary>
    public static void RelayoutChildren(CQ7UIBase parent, int oldWidth, int oldHeight, int newWidth, int newHeight)
    {
        foreach (var child in parent.m_Children)
            RelayoutUI(child, oldWidth, oldHeight, newWidth, newHeight);
    }

    /// <summary>
    /// Fits a window into another screen: one that filled the old screen fills the new one, any other keeps its distance to the
    /// nearer edge or stays in the middle.
    /// </summary>
    public static void RelayoutUI(CQ7UIBase? window, int oldWidth, int oldHeight, int newWidth, int newHeight)
    {
        if (window == null || Math.Min(Math.Min(oldWidth, oldHeight), Math.Min(newWidth, newHeight)) < 1)
            return;
        var region = window.m_rcRegion;
        if (region.left <= 0 && region.top <= 0 && region.right >= oldWidth && region.bottom >= oldHeight)
        {
            // Each half by itself, so that many small steps add up to the large one.
            window.MoveOffset(newWidth / 2 - oldWidth / 2, newHeight / 2 - oldHeight / 2);
            window.SetRegion(new _RECT(0, 0, newWidth, newHeight));
            return;
        }
        MoveTo(window,
            KeepOnScreen(AnchoredPos(region.left, window.GetWidth(), oldWidth, newWidth), window.GetWidth(), newWidth),
            KeepOnScreen(AnchoredPos(region.top, window.GetHeight(), oldHeight, newHeight), window.GetHeight(), newHeight));
    }

    /// <summary>Where a window goes when its screen grows from one length to another.</summary>
    public static int AnchoredPos(int position, int size, int oldLength, int newLength)
    {
        var far = oldLength - (position + size);
        if (Math.Abs(position - far) <= CentreTolerance)
            return (newLength - size) / 2;
        return position <= far ? position : newLength - size - far;
    }

    /// <summary>The nearest place at which a window lies on the screen; a larger one sticks out on both sides.</summary>
    public static int KeepOnScreen(int position, int size, int length) =>
        size < length ? Math.Clamp(position, 0, length - size) : (length - size) / 2;

    /// <summary>Moves a window back onto the screen.</summary>
    public static void ClampToScreen(CQ7UIBase? window)
    {
        if (window == null)
            return;
        MoveTo(window,
            KeepOnScreen(window.m_rcRegion.left, window.GetWidth(), ScreenWidth),
            KeepOnScreen(window.m_rcRegion.top, window.GetHeight(), ScreenHeight));
    }

    /// <summary>Texts have another size: breaks all of them into lines anew.</summary>
    public static void RefreshTextScale()
    {
        if (s_pUIMgr != null)
            RefreshStrings(s_pUIMgr);
        foreach (var box in MessageBoxes())
            RefreshStrings(box);
    }

    /// <summary>Breaks the texts below a window into lines anew.</summary>
    public static void RefreshStrings(CQ7UIBase window)
    {
        foreach (var child in window.m_Children)
        {
            (child as CQ7UIString)?.Refresh25();
            RefreshStrings(child);
        }
    }

    /// <summary>Shows all windows and message boxes in the current language; a handler of <see cref="Q7Lang.Changed"/>.</summary>
    public static void OnLanguageChanged(int oldLanguage, int newLanguage)
    {
        s_pUIMgr?.ReapplyLanguage(oldLanguage);
        foreach (var window in s_pUIMgr?.m_Children ?? [])
        {
            // What was said stays as it was.
            if (window is not (CUIConsole or CUIMessageWnd2))
                ShownTexts.FollowBelow(window);
        }
        KeyTexts.ShowAll(); // with another key in it, a text is not the layout's any more
        foreach (var box in MessageBoxes())
            box.ReapplyLanguage(oldLanguage);
        if (s_pProcActive is not CGameProcMain main)
            return;
        main.RenewCommandWords();
        PlayersInView.RenewInfos(); // the signs of stalls begin with such a word
    }

    /// <summary>Whether no other window covers a point of a window. Those that let clicks through cover nothing.</summary>
    public static bool OfflineIsTopAt(CQ7UIBase? window, int x, int y)
    {
        if (window == null || s_pUIMgr == null)
            return true;
        if (s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true } box && box != window && box.IsIn(x, y))
            return false;
        while (window.m_pParent != null && window.m_pParent != s_pUIMgr)
            window = window.m_pParent;
        foreach (var other in s_pUIMgr.m_Children)
        {
            if (other is { m_bVisible: true } and not CUIClickThrough && other.IsIn(x, y))
                return other == window;
        }
        return true;
    }

    /// <summary>Where in a window the pointer is; null when it is beside it, or something covers the window there.</summary>
    /// <remarks>
    /// A phone shows a window smaller or larger than the game has it, and covers it with things that the game does not know. There only a tap
    /// that the window was given tells the place, until something else is touched.
    /// </remarks>
    public static _POINT? PointerIn(CQ7UIBase window)
    {
        if (UiNative25.Active && !UiNative25.PortMouse)
            return UiNative25.Tapped is { } tap && (tap.Control == window || tap.Control.IsBelow25(window)) ? tap.Place : null;
        var pointer = CUIManager.MousePoint;
        return window.IsIn(pointer.x, pointer.y) && OfflineIsTopAt(window, pointer.x, pointer.y) ? pointer : null;
    }

    /// <summary>Another nation has won the war, and has its own loading screen.</summary>
    public static void LoadingUIChange(int victoryNation)
    {
        var player = s_pPlayer!.m_InfoExt;
        if (victoryNation == player.iVictoryNation)
            return;
        player.iVictoryNation = victoryNation;
        s_pUILoading?.Dispose();
        s_pUILoading = new CUILoading();
        if (s_pTbl_UI.Find(CommonLayouts) is not { } layouts)
        {
            DebugUtils.__ASSERT(false, "no default UI.");
            return;
        }
        s_pUILoading.LoadFromFile(victoryNation switch
        {
            GameDef.NATION_VANTIEL => layouts.szVaLoading,
            GameDef.NATION_DORVASK => layouts.szDoLoading,
            _ => layouts.szLoading,
        });
    }

    private static int ScreenWidth => (int)s_CameraData.vp.Width;

    private static int ScreenHeight => (int)s_CameraData.vp.Height;

    private static IEnumerable<CQ7UIBase> MessageBoxes() => s_pMsgBoxMgr?.m_UBMs.Values ?? [];

    private static void RelayoutWindows(int oldWidth, int oldHeight)
    {
        if (s_pUIMgr == null)
            return;
        RelayoutChildren(s_pUIMgr, oldWidth, oldHeight, ScreenWidth, ScreenHeight);
        foreach (var window in s_pUIMgr.m_Children)
        {
            if (window is IBesideWindow { } beside && window.m_bVisible)
                beside.PlaceBeside();
        }
    }

    private static void MoveTo(CQ7UIBase window, int x, int y)
    {
        if ((x, y) != (window.m_rcRegion.left, window.m_rcRegion.top))
            window.SetPos(x, y);
    }
}
