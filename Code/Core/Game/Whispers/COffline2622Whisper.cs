using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The conversation with one partner. It can be folded into a bar at the screen's right edge.</summary>
public sealed partial class COffline2622Whisper : COffline2622Window
{
    public const int LINES = 40;

    private const int BarMoveBar = 32;

    public readonly List<string> m_Lines = [];

    /// <summary>In the in-game form; empty for a window that only offers the partners of the history.</summary>
    public string m_szPartner = "";

    public CQ7UIEdit? m_pEdit;
    public CQ7UIString? m_pChat;

    /// <summary>Made when the window is first folded.</summary>
    public COffline2622WhisperBar? m_pBar;

    public bool m_bFolded;

    /// <summary>A line has come while it was folded.</summary>
    public bool m_bNew;

    private CQ7UIBase? m_pOption, m_pBarNormal, m_pBarOn;

    private WhisperPlace _place;

    // How many of the newest lines the wheel has moved out of sight.
    private int _scrolledBack;

    public override bool CloseOnWorkHide25 => false;

    public override bool ComesBack => true;

    /// <summary>All conversations have one layout, and would open on the same spot.</summary>
    public override bool KeepsPlace25 => false;

    // How much would be lost with the window: the keys of who types in it, what he has written, or nothing.
    private int Worth => m_pEdit is not { } edit ? 0 : edit.HaveFocus() ? 2 : edit.GetString().Length > 0 ? 1 : 0;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pEdit, m_pChat) = (Find<CQ7UIEdit>("edit_chat"), Str("exit_chat"));
        m_pOption = Find("base_option");
        m_pBarNormal = Find("top_bar_normal");
        m_pBarOn = Find("top_bar_on");
        m_pEdit?.SetMaxString(CGameProcMain.LongestChatLine);
        m_pChat?.SetStyle(UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNBOTTOM);
        ShowAll(false, "exit_opponent", "exit_myself", "base_option", "top_bar_on");
        return true;
    }

    public override void Open()
    {
        base.Open();
        MobilListe25();
        NameBlocking();
    }

    public override void Tick()
    {
        base.Tick();
        _place.Follow(this);
    }

    /// <summary>Ends the window. The next whisper makes a new one.</summary>
    public override void Close()
    {
        m_pEdit?.KillFocus();
        m_pBar?.Close();
        base.Close();
        Drop();
        Arrange();
    }

    /// <summary>Whispers what was typed.</summary>
    public void Send()
    {
        var text = m_pEdit?.GetString().Trim() ?? "";
        if (text.Length == 0)
            return;
        if (m_szPartner.Length == 0)
        {
            SystemMsg(Q7Lang.L("Choose a conversation first.", "Önce listeden bir kişi seç."));
            return;
        }
        if (CGameProcedure.s_pProcMain?.SendWhisperBeside(m_szPartner, text) == false)
            return;
        CPmGecmis25.Ekle(m_szPartner, incoming: false, text);
        AddLine(Line(incoming: false, text));
        m_pEdit!.SetString("");
        m_pEdit.SetFocus();
        WarnIfBlocked(m_szPartner);
    }

    /// <param name="line">The line.</param>
    /// <param name="isNews">Lights the bar of a folded window: the player has not written it himself.</param>
    public void AddLine(string line, bool isNews = true)
    {
        m_Lines.Add(line);
        ShowLines();
        if (!m_bFolded || !isNews)
            return;
        m_bNew = true;
        m_pBar?.Light(true);
    }

    public void Fold()
    {
        m_pBar = Made(m_pBar, @"ui\re_whisper_close.uif", BarMoveBar);
        if (m_pBar == null)
            return;
        m_pBar.m_pOwner = this;
        m_pBar.Text("exit_id", m_szPartner);
        m_bFolded = true;
        COffline2622Emoticon.Forget(m_pEdit); // else a picture would give the keys to an edit that nobody sees
        m_pEdit?.KillFocus();
        SetVisible(false);
        m_pBar.Light(m_bNew);
        m_pBar.Open();
        Arrange();
    }

    public void Unfold()
    {
        (m_bFolded, m_bNew) = (false, false);
        m_pBar?.Close();
        m_pBarOn?.SetVisible(false);
        m_pBarNormal?.SetVisible(true);
        Arrange();
        SetVisible(true);
    }

    /// <summary>Blocks the partner, which closes the window; or lifts the block, also of one who is far away.</summary>
    public void Block()
    {
        PlayerMenuParts.ToggleBlock(m_szPartner);
        NameBlocking();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_block":
                Block();
                break;
            case "btn_hide":
                Fold();
                break;
            case "btn_option":
                sender.Toggles(m_pOption);
                break;
            case "btn_save":
                m_pOption?.SetVisible(false);
                break;
            case "btn_emoticon":
                sender.Toggles(() => COffline2622Emoticon.Open(m_pEdit));
                break;
            default:
                return id is "btn_small" or "btn_middle" or "btn_high" || base.OnButton(id, sender);
        }
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        if (edit != m_pEdit)
            return false;
        Send();
        return true;
    }

    public override bool OnScroll(CQ7UIScrollBar bar) => bar.HasId("scroll_alpha");

    public override bool OnMouseWheelEvent(int delta)
    {
        if (!IsIn(s_ptMouse25.x, s_ptMouse25.y))
            return false;
        ShowLines(_scrolledBack - WheelLines(delta));
        return true;
    }

    // Always one line, so that nobody can write a second one under another name.
    private string Line(bool incoming, string text) =>
        CUIConsole.WithoutControls(CPmGecmis25.Temiz($"{(incoming ? m_szPartner : InGame(PlayerName()))} : {InGame(text)}"));

    private void ShowLines(int scrolledBack = 0)
    {
        m_Lines.RemoveRange(0, Math.Max(0, m_Lines.Count - LINES));
        _scrolledBack = Math.Clamp(scrolledBack, 0, Math.Max(0, m_Lines.Count - 1));
        if (m_pChat?.m_pDFont is not { } font)
            return;
        var text = string.Join('\n', m_Lines.SkipLast(_scrolledBack));
        EmoticonText.Show(m_pChat, text);

        // Several lines begin at the top: empty ones before them bring the newest to the bottom.
        if (text.Length > 0 && m_pChat.GetHeight() / font.LineHeight - m_pChat.m_iLineCount is > 0 and var free)
            EmoticonText.Show(m_pChat, new string('\n', free) + text);
    }

    private void Drop()
    {
        s_Windows.Remove(this);
        COffline2622Emoticon.Forget(m_pEdit);
        m_pBar?.Dispose();
        Dispose();
        m_pBar = null;
        m_pEdit = null;
        m_pChat = null;
    }
}
