using static Velquor.Core.Q7UIDef;
using static Velquor.Core.UIChatDef;

namespace Velquor.Core;

/// <summary>What the chat and the information window share: messages, the lines they are broken into, and the rows that show some of those.</summary>
public abstract partial class CUIConsole : CQ7UIBase
{
    private const uint RowStyle = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNTOP;

    /// <summary>The messages, oldest first.</summary>
    public readonly List<__ChatInfo> m_ChatBuffer = [];

    /// <summary>The lines that can be scrolled to, oldest first.</summary>
    public readonly List<__ChatInfo> m_LineBuffer = [];

    /// <summary>The rows, from the top.</summary>
    public readonly List<CQ7UIString> m_ppUILines = [];

    /// <summary>The layout's text whose place and font the rows take.</summary>
    public CQ7UIString? m_pChatOut;

    public _RECT m_rcChatOutRegion;

    /// <summary>Its position is the line in the top row.</summary>
    public CQ7UIScrollBar? m_pScrollbar;

    // The height of the output's font in the layout. The window may want its texts larger, and another size than before.
    private int _fontHeight;

    public int m_iChatLineCount => m_ppUILines.Count;

    public int LineCount25 => m_LineBuffer.Count;

    /// <summary>The newest message, "" for none.</summary>
    public string LastLine => m_ChatBuffer.Count > 0 ? m_ChatBuffer[^1].szChat : "";

    protected int TopLine => m_pScrollbar?.GetCurrentPos() ?? LastTopLine;

    private int LastTopLine => Math.Max(0, m_LineBuffer.Count - m_iChatLineCount);

    /// <summary>Fills the output's place with rows. Those that are there already stay, because a drag asks for this in every frame.</summary>
    public void CreateLines()
    {
        var height = 0;
        if (m_pChatOut?.GetFontName().Length > 0)
        {
            TakeFont(m_pChatOut); // it is measured with
            height = m_pChatOut.m_pDFont!.LineHeight;
        }
        var count = height > 0 ? Math.Max(0, (m_rcChatOutRegion.bottom - m_rcChatOutRegion.top) / height) : 0;
        while (m_ppUILines.Count > count)
        {
            m_ppUILines[^1].Dispose();
            m_ppUILines.RemoveAt(m_ppUILines.Count - 1);
        }
        for (var i = 0; i < count; i++)
        {
            var region = m_rcChatOutRegion with { top = m_rcChatOutRegion.top + height * i, bottom = m_rcChatOutRegion.top + height * (i + 1) };
            if (i == m_ppUILines.Count)
                m_ppUILines.Add(NewRow());
            m_ppUILines[i].SetRegion(region);
            TakeFont(m_ppUILines[i]);
        }
    }

    /// <summary>Shows the lines from this one on.</summary>
    public void SetTopLine(int iTopLine)
    {
        iTopLine = Math.Clamp(iTopLine, 0, m_LineBuffer.Count);
        for (var row = 0; row < m_iChatLineCount; row++)
            ShowInRow(row, iTopLine + row < m_LineBuffer.Count ? m_LineBuffer[iTopLine + row] : null);
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        if (!m_bVisible || m_pScrollbar == null || !IsIn(s_ptMouse25.x, s_ptMouse25.y))
            return false;
        MobilKonum25(TopLine + WheelLines(delta));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pChatOut = null;
        m_pScrollbar = null;
        m_pResize25 = null;
        m_rcChatOutRegion = default;
        m_ppUILines.Clear();
        m_ChatBuffer.Clear();
        m_LineBuffer.Clear();
    }

    /// <summary>Takes the layout's output and scroll bar.</summary>
    protected void BindOutput(CQ7UIString? output, CQ7UIScrollBar? bar)
    {
        Q7_VERIFY_UI_COMPONENT(out m_pChatOut, output);
        Q7_VERIFY_UI_COMPONENT(out m_pScrollbar, bar);
        m_ppUILines.Clear();
        _fontHeight = m_pChatOut?.GetFontHeight() ?? 0;
        (m_pResize25, _leastSize) = (null, new _SIZE(GetWidth(), GetHeight()));
        FitOutput();
        DebugUtils.__ASSERT(m_iChatLineCount > 0, "chat window is too small");
    }

    /// <summary>Makes rows and lines anew, after the output has got another size or font.</summary>
    protected void FitOutput()
    {
        if (m_pChatOut == null)
            return;
        m_rcChatOutRegion = m_pChatOut.m_rcRegion;
        CreateLines();
        BreakAllMessages();
    }

    protected void Store(__ChatInfo message)
    {
        if (m_ChatBuffer.Count == MAX_CHAT_MESSAGES)
            m_ChatBuffer.RemoveAt(0);
        m_ChatBuffer.Add(message);
    }

    /// <summary>Makes all lines anew and shows the newest.</summary>
    protected void BreakAllMessages()
    {
        m_LineBuffer.Clear();
        foreach (var message in m_ChatBuffer)
            BreakMessage(message);
        m_LineBuffer.RemoveRange(0, Math.Max(0, m_LineBuffer.Count - MAX_CHAT_LINES));
        m_pScrollbar?.SetRange(0, LastTopLine);
        m_pScrollbar?.SetCurrentPos(LastTopLine);
        SetTopLine(LastTopLine);
    }

    /// <summary>Drops that many of the oldest lines. A view of the newest lines follows them; any other stays on its lines.</summary>
    protected void DropLines(int count)
    {
        count = Math.Max(0, count);
        m_LineBuffer.RemoveRange(0, count);
        if (m_pScrollbar is not { } bar)
            return;
        var (position, follows) = (bar.GetCurrentPos(), bar.GetCurrentPos() == bar.GetMaxPos());
        bar.SetRange(0, LastTopLine);
        bar.SetCurrentPos(follows ? LastTopLine : Math.Max(0, position - count));
    }

    /// <summary>Adds the lines of a stored message, if it is to be shown.</summary>
    protected abstract void BreakMessage(__ChatInfo message);

    /// <summary>Shows a line, or nothing, in a row.</summary>
    protected virtual void ShowInRow(int row, __ChatInfo? line)
    {
        if (line != null)
            m_ppUILines[row].SetColor(line.color);
        ShowText(m_ppUILines[row], line?.szChat ?? "");
    }

    protected virtual void ShowText(CQ7UIString row, string text) => row.SetString(text);

    protected static void ShowDown(CQ7UIBase? button, bool isDown) =>
        (button as CQ7UIButton)?.SetState(isDown ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    // Beside the output, so that panels which open over it cover the rows too.
    private CQ7UIString NewRow()
    {
        var row = new CQ7UIString();
        row.Init(m_pChatOut!.m_pParent);
        row.SetStyle(RowStyle);
        row.HasPlayersSize25 = true;
        return row;
    }

    private void TakeFont(CQ7UIString text)
    {
        var output = m_pChatOut!;
        var (flags, isOfLayout) = (output.GetFontFlags(), output.m_bUifFont25);
        // On phones the player's size of texts counts for the lines as for all texts.
        var height = UiYaziStandardi.Min > 0 ? (int)MathF.Round(_fontHeight * UiYaziStandardi.Carpan) : _fontHeight;
        text.SetFont(output.GetFontName(), height, (flags & CDFont.D3DFONT_BOLD) != 0, (flags & CDFont.D3DFONT_ITALIC) != 0);
        text.m_bUifFont25 = isOfLayout;
    }
}
