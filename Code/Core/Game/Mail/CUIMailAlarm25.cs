/*
 * Shows a notice of new mail with the player's name, and leads to the mailbox. Show25 fills in the
 * name, rearranges the text on the mobile interface, then places, shows and focuses the window. A
 * click on OK hides it and opens the mailbox at the new letters.
 */
namespace Velquor.Core;

/// <summary>Tells the player that a letter has come.</summary>
public sealed class CUIMailAlarm25 : CQ7UIBase
{
    /// <summary>
    /// Show25 can run many times on one window; this keeps a second backdrop from being added.
    /// </summary>
    private bool _hasBackdrop;

    public void Show25()
    {
        var name = COffline2622Window.Str(this, "str_username");
        name?.SetString(COffline2622Window.PlayerName());
        if (COfflineUI.Mobil25)
            ArrangeForSmallScreen(name);
        // Centred across, with a third of the free height above: a window 180 high on a screen of
        // 780 starts at 200.
        SetPos((WindowSetUp.Screen.Width - GetWidth()) / 2, (WindowSetUp.Screen.Height - GetHeight()) / 3);
        SetVisible(true);

        // It comes unasked, so it must not close a window that stands alone, such as a stall.
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        COffline2622Window.Show(this, "str_text", false);
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || !sender.HasId("btn_ok"))
            return false;
        SetVisible(false);
        CGameProcedure.s_pProcMain?.m_pUIMailBox25?.Open25(CUIMailBox25.TAB_NEW);
        return true;
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    // Greeting and name become one line, on an opaque ground.
    private void ArrangeForSmallScreen(CQ7UIString? name)
    {
        const int inset = 6, leastHeight = 24;
        const uint ground = 0xFF0F120D;
        if (CMobilVeri25.YerliBul(this, "group_mail_metin0") is not { } node)
            return;
        var window = m_rcRegion;
        var inner = new _RECT(window.left + inset, window.top + inset, window.right - inset, window.bottom - inset);
        if (!_hasBackdrop)
            COffline2622Window.Backdrop25(this, inner, ground);
        _hasBackdrop = true;
        // Without a greeting to carry the name, the separate name text has to stay visible.
        if (TextOf(this, node) is not { m_rcRegion: var old } greeting)
            return;
        greeting.SetString(Q7Lang.L("Hello, ", "Merhaba, ") + COffline2622Window.PlayerName());
        name?.SetVisible(false);
        CMobilVeri25.YerliKisalt(greeting);
        var height = Math.Max(leastHeight, greeting.GetHeight());
        // Keeps the middle of the old text: from 100 to 120 with height 30, the top becomes 95.
        // The right margin mirrors the left one, unless the name reached further right.
        var (top, right) = ((old.top + old.bottom - height) / 2, Math.Max(window.right - (old.left - window.left), name?.m_rcRegion.right ?? 0));
        greeting.SetRegion(new _RECT(old.left, top, right, top + height));
    }

    /// <summary>
    /// Searches depth first and gives the first text control tied to this very node, or null.
    /// </summary>
    private static CQ7UIString? TextOf(CQ7UIBase control, object node) => control is CQ7UIString text && CMobilVeri25.Yerli(text) == node
        ? text
        : control.m_Children.Select(child => TextOf(child, node)).FirstOrDefault(found => found != null);
}
