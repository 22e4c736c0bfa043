/*
 * Shows one of up to three help pages and turns them by button or key. Load finds pages and
 * buttons by id, and SetVisible moves the focus as the window opens or closes. A key becomes a
 * click on the matching button, so both ways go through ReceiveMessage to ShowPage. The open page
 * is not stored, but read from the pages' own visibility.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The plain help: three pages to turn. It serves content without the layout of <see cref="CUIQuenbyHelper25"/>.</summary>
public sealed class CUIHelp : CQ7UIBase
{
    public const int MAX_HELP_PAGE = 3;

    private const string Key = " [F10]";

    private readonly CQ7UIBase?[] m_pPages = new CQ7UIBase?[MAX_HELP_PAGE];
    private CQ7UIButton? m_pBtn_Prev, m_pBtn_Next, m_pBtn_Close;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        for (var page = 0; page < MAX_HELP_PAGE; page++)
            m_pPages[page] = GetChildByID("Page" + page);
        // Opens on the first page found and hides the others. With none found the index is -1,
        // which matches no page.
        ShowPage(Array.FindIndex(m_pPages, page => page != null));
        m_pBtn_Close = GetChildByID<CQ7UIButton>("Btn_Close");
        m_pBtn_Prev = GetChildByID<CQ7UIButton>("Btn_Left");
        m_pBtn_Next = GetChildByID<CQ7UIButton>("Btn_Right");
        if (COfflineUI.Mobil25 && COfflineUI.FindString(this, Key) is { } title)
            title.SetString(Q7Lang.L(" Help", " Yardım")); // no finger presses the key
        return true;
    }

    /// <summary>Turns the pages. After the last one comes the first again, but not the other way.</summary>
    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        // A null sender has to stop here, or it would equal the field of a button that the layout
        // lacks and count as its click.
        if (sender == null || message != UIMSG_BUTTON_CLICK)
            return false;
        // This is -1 when no page shows, and then both buttons lead to page 0: Math.Max(0, -2) and
        // (-1 + 1) % 3.
        var current = Array.FindIndex(m_pPages, page => page is { m_bVisible: true });
        if (sender == m_pBtn_Close)
            SetVisible(false);
        else if (sender == m_pBtn_Prev)
            ShowPage(Math.Max(0, current - 1));
        else if (sender == m_pBtn_Next)
            ShowPage((current + 1) % MAX_HELP_PAGE);
        return false;
    }

    public override bool OnKeyPress(int key)
    {
        var button = key switch
        {
            DInput.DIK_ESCAPE => m_pBtn_Close,
            DInput.DIK_NEXT => m_pBtn_Next,
            DInput.DIK_PRIOR => m_pBtn_Prev,
            _ => null,
        };
        if (button == null)
            return base.OnKeyPress(key);
        // The answer is ignored, since ReceiveMessage returns false even for a click it has
        // handled; the key counts as used.
        ReceiveMessage(button, UIMSG_BUTTON_CLICK);
        return true;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible && !COfflineUI.Mobil25)
            NameOwnKeys();
        if (visible)
            CGameProcedure.s_pUIMgr?.SetVisibleFocusedUI(this);
        else
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    public override void Release()
    {
        base.Release();
        // With the references gone, a later key finds no button and goes to the base class.
        Array.Clear(m_pPages);
        m_pBtn_Prev = null;
        m_pBtn_Next = null;
        m_pBtn_Close = null;
    }

    private void NameOwnKeys()
    {
        KeyTexts.Follow(COfflineUI.FindString(this, Key));
        // Takes the texts that lie directly in a page; those nested deeper are not reached.
        foreach (var text in m_pPages.SelectMany(static page => page?.m_Children.OfType<CQ7UIString>() ?? []))
            KeyTexts.Follow(text);
    }

    private void ShowPage(int shown)
    {
        for (var page = 0; page < MAX_HELP_PAGE; page++)
            m_pPages[page]?.SetVisible(page == shown);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle, "help");

    private static void Toggle()
    {
        var help = CGameProcedure.s_pProcMain!.m_pUIHelp;
        help.SetVisible(!help.m_bVisible);
    }
}
