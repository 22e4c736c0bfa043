using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window with the server's notices and the event that is running.</summary>
public sealed class CUINotice : CQ7UIBase
{
    private const string TitleStart = "<b><color=#FFD678>", TitleEnd = "</color></b>";

    /// <summary>The lines, in the order in which they are shown. Only those of <see cref="TitleLine"/> carry tags.</summary>
    public readonly List<string> m_Texts = [];

    public CQ7UIString? m_pText_Notice;
    public CQ7UIScrollBar? m_pScrollBar;
    public CQ7UIButton? m_pBtn_OK;

    /// <summary>The player has closed the window. In English: "was closed".</summary>
    public bool m_bKapatildi81;

    public static string TitleLine(string title) => TitleStart + title + TitleEnd;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pText_Notice, GetChildByID<CQ7UIString>("Text_Notice"));
        Q7_VERIFY_UI_COMPONENT(out m_pScrollBar, GetChildByID<CQ7UIScrollBar>("scroll"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_OK, GetChildByID<CQ7UIButton>("Btn_Quit"));
        m_pScrollBar?.SetRange(0, 100);
        return true;
    }

    public override void Release()
    {
        RemoveNotice();
        base.Release();
        m_pText_Notice = null;
        m_pScrollBar = null;
        m_pBtn_OK = null;
    }

    public override void Dispose()
    {
        RemoveNotice();
        base.Dispose();
    }

    public void RemoveNotice() => m_Texts.Clear();

    /// <summary>Shows the lines; without any the old text stays.</summary>
    public void GenerateText()
    {
        if (m_pText_Notice is not { } text || m_Texts.Count == 0)
            return;
        text.m_bTags25 = true;
        text.SetString(string.Concat(m_Texts.Select(line => Shown(line) + '\n')));
        m_pScrollBar?.SetRange(0, text.HiddenLines);
        Scroll();
        GetChildByID<CQ7UIString>("text_event")?.SetString(COffline2622InfoColumn.EventText25 is { Length: > 0 } running
            ? running
            : Q7Lang.L("No event is running right now.", "Şu an süren etkinlik yok."));
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS)
        {
            Scroll();
        }
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtn_OK)
        {
            m_pText_Notice?.SetString("");
            m_bKapatildi81 = true;
            SetVisible(false);
        }
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DInput.DIK_RETURN or DInput.DIK_ESCAPE))
            return base.OnKeyPress(key);
        if (m_pBtn_OK != null)
            ReceiveMessage(m_pBtn_OK, UIMSG_BUTTON_CLICK);
        return true;
    }

    public override void SetVisible(bool visible)
    {
        // Closing has emptied the text.
        if (visible && !m_bVisible)
            GenerateText();
        base.SetVisible(visible);
        if (visible)
            CGameProcedure.s_pUIMgr?.SetVisibleFocusedUI(this);
        else
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    private static string Shown(string line) =>
        line.StartsWith(TitleStart, StringComparison.Ordinal) && line.EndsWith(TitleEnd, StringComparison.Ordinal)
            ? TitleLine(ServerText.WithoutTags(line[TitleStart.Length..^TitleEnd.Length]))
            : ServerText.WithoutTags(line);

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => TaskbarButtons.Register(ToggleEvents, "btn_event");

    // The host opens only http and https addresses.
    private static void ToggleEvents()
    {
        var main = CGameProcedure.s_pProcMain!;
        if (main.m_pUINotice is { m_Texts.Count: > 0 } window)
            window.SetVisible(!window.m_bVisible);
        else if (GameSite.Exists)
            GameSite.Open(GameSite.Events);
        else
            main.MsgOutput(Q7Lang.L("No event notice.", "Etkinlik duyurusu yok."), LineColor.Yellow);
    }

    // On a phone the text scrolls by itself, and would begin anew with each line that it lost here.
    private void Scroll() => m_pText_Notice?.SetStartLine(COfflineUI.Mobil25 ? 0 : m_pScrollBar?.GetCurrentPos() ?? 0);
}
