using static Velquor.Core.CPlayerBase;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The messages that the window takes.
public sealed partial class CUIChat
{
    /// <summary>Counts all messages, so that a folded chat can tell how many are new (ileti sayacı: message counter).</summary>
    public static int s_iMobilIletiSayaci25;

    /// <summary>Notices that are shown a second time.</summary>
    public readonly List<__ChatInfo> m_ContinueMsg = [];

    public int m_iCurContinueMsg;

    /// <summary>Where a standing notice would show; no layout has such a text.</summary>
    public CQ7UIString? m_pNoticeTitle;

    /// <summary>The rank of the speaker whose message is being added.</summary>
    public int m_iOfflinePendingRankTier = NP_RANK_TIER_NONE;

    /// <summary>Adds a message, unless the player does not listen to its mode.</summary>
    public void AddChatMsg(int eCM, string? szString, uint color)
    {
        if (string.IsNullOrEmpty(szString) || !Listens((byte)eCM))
            return;
        var text = m_iOfflinePendingRankTier < NP_RANK_TIER_NONE ? OFFLINE_RANK_INDENT + szString : szString;
        var message = new __ChatInfo(text, color) { iOfflineRankTier = m_iOfflinePendingRankTier };
        Store(message);
        s_iMobilIletiSayaci25++;
        BreakMessage(message);
        AdjustScroll();
    }

    public void AddContinueMsg(int eCM, string szString, uint color)
    {
        m_ContinueMsg.Add(new __ChatInfo(szString, color));
        AddChatMsg(eCM, szString, color);
    }

    /// <summary>Shows the first stored notice once more, and then no other until the list was emptied.</summary>
    public void ShowContinueMsg()
    {
        if (m_iCurContinueMsg > m_ContinueMsg.Count)
            m_iCurContinueMsg = 0;
        if (m_iCurContinueMsg != 0 || m_ContinueMsg is not [var notice, ..])
            return;
        AddChatMsg(Q7_CHAT_CONTINUE, notice.szChat, notice.color);
        m_iCurContinueMsg = 1;
    }

    public void DeleteContinueMsg()
    {
        m_ContinueMsg.Clear();
        m_iCurContinueMsg = 0;
    }

    public void SetNoticeTitle(string szString, uint color)
    {
        m_pNoticeTitle?.SetString(szString);
        m_pNoticeTitle?.SetColor(color);
    }

    public void RecalcLineBuffers() => BreakAllMessages();

    /// <summary>Drops the lines that are too many, and shows the rest.</summary>
    public void AdjustScroll()
    {
        DropLines(LineCount25 - UIChatDef.MAX_CHAT_LINES);
        SetTopLine(TopLine);
    }

    protected override void BreakMessage(__ChatInfo message)
    {
        m_iOfflineLineTier = message.iOfflineRankTier;
        AddLineBuffer(message.szChat, message.color);
    }

    protected override void AddLine(__ChatInfo line)
    {
        OfflineTakeLineTier(line);
        base.AddLine(line);
    }

    protected override void ShowInRow(int row, __ChatInfo? line)
    {
        base.ShowInRow(row, line);
        OfflineSetLineTier(row, line?.iOfflineRankTier ?? NP_RANK_TIER_NONE);
    }

    protected override void ShowText(CQ7UIString row, string text) => EmoticonText.Show(row, text);

    private void ReleaseOutput()
    {
        DeleteContinueMsg();
        m_pOfflineLineMarks.Clear();
        m_iOfflineLineTiers = [];
        m_szOfflineRankIndent = null;
    }
}
