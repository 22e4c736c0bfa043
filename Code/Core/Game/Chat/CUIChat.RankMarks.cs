/*
 * Draws a rank image before the first line of a ranked speaker's message, in room made by leading
 * blanks. BreakMessage parks the tier in m_iOfflineLineTier, OfflineTakeLineTier moves it to the
 * first line added and resets it, and ShowInRow hands it to OfflineSetLineTier for the row.
 * ShowRankMarks then lays pooled images over the visible rows that have a tier.
 */
using static Velquor.Core.CPlayerBase;

namespace Velquor.Core;

// The mark of the speaker's rank before the first line of a message.
public sealed partial class CUIChat
{
    public const int OFFLINE_CHAT_MARK_W = 56, OFFLINE_CHAT_MARK_H = 14, OFFLINE_RANK_INDENT_PX = 72;

    private const int MarkGap = 2, UsualBlankWidth = 4;
    private const int AnimatedTiers = 3, MarkFrames = 10, MarkFramesPerSecond = 10;
    private const float MarkTextureSize = 64;

    // By tier and frame.
    private static readonly string[][] s_markFiles = [.. Enumerable.Range(0, NP_RANK_TIER_NONE).Select(tier => Enumerable.Range(0, MarkFrames)
        .Select(frame => tier < AnimatedTiers ? $@"symbol_us\ani_0_4{tier}_{frame}.dxt" : $@"symbol_us\s_0_4{tier}_0.dxt").ToArray())];

    // The marks that were ever needed at once, each with the file that it shows.
    private readonly List<(CQ7UIImage Image, string File)> m_pOfflineLineMarks = [];

    private int[] m_iOfflineLineTiers = [];
    private int m_iOfflineLineTier = NP_RANK_TIER_NONE;
    /// <summary>
    /// Measured on first use and kept until ReleaseOutput drops it.
    /// </summary>
    private string? m_szOfflineRankIndent;
    private int m_iOfflineIndentPx = -1;

    /// <summary>The blanks that leave room for a mark.</summary>
    public string OFFLINE_RANK_INDENT => m_szOfflineRankIndent ??= MeasureIndent();

    /// <summary>Gives a line the tier that waits for the first line of its message.</summary>
    public void OfflineTakeLineTier(__ChatInfo pLine) => (pLine.iOfflineRankTier, m_iOfflineLineTier) = (m_iOfflineLineTier, NP_RANK_TIER_NONE);

    public void OfflineSetLineTier(int i, int tier)
    {
        // A changed row count starts the tiers afresh, with no mark in any row.
        if (m_iOfflineLineTiers.Length != m_iChatLineCount)
            m_iOfflineLineTiers = [.. Enumerable.Repeat<int>(NP_RANK_TIER_NONE, m_iChatLineCount)];
        // The cast turns a negative index into a huge one, so one test covers both ends.
        if ((uint)i < m_iOfflineLineTiers.Length)
            m_iOfflineLineTiers[i] = tier;
    }

    private string MeasureIndent()
    {
        var blank = m_pChatOut?.GetStringRealWidth(" ") is > 0 and int width ? width : UsualBlankWidth;
        // Rounds up, so the blanks never fall short: at 5 pixels each, (72 + 4) / 5 gives 15
        // blanks, 75 pixels.
        var indent = new string(' ', (OFFLINE_RANK_INDENT_PX + blank - 1) / blank);

        // A blank is no whole number of pixels wide.
        m_iOfflineIndentPx = m_pChatOut?.GetStringRealWidth(indent) is > 0 and int all ? all : blank * indent.Length;
        return indent;
    }

    private void ShowRankMarks()
    {
        // The clock picks the frame, so the marks move in step: at 12.34 seconds, 123 % 10 gives
        // frame 3.
        var (frame, used) = ((int)((long)(Utilities.RealTime() * MarkFramesPerSecond) % MarkFrames), 0);
        for (var row = 0; row < Math.Min(m_iOfflineLineTiers.Length, m_iChatLineCount); row++)
        {
            if (m_iOfflineLineTiers[row] is >= 0 and < NP_RANK_TIER_NONE and var tier && m_ppUILines[row].m_bVisible)
                ShowRankMark(used++, m_ppUILines[row], s_markFiles[tier][frame]);
        }
        // Images left over from a fuller view are hidden and kept for reuse.
        for (; used < m_pOfflineLineMarks.Count; used++)
            m_pOfflineLineMarks[used].Image.SetVisible(false);
    }

    /// <summary>
    /// The mark number may be at most the pool's count, as the pool grows by one; ShowRankMarks
    /// ensures this by counting up from 0.
    /// </summary>
    private void ShowRankMark(int mark, CQ7UIString row, string file)
    {
        // Ends the mark 2 pixels before the text: an indent of 72 puts it 72 - 56 - 2 = 14 pixels
        // in. A narrower indent never pushes it left of the row.
        var x = row.m_rcRegion.left + Math.Max(0, m_iOfflineIndentPx - OFFLINE_CHAT_MARK_W - MarkGap);
        var y = row.m_rcRegion.top + (row.GetHeight() - OFFLINE_CHAT_MARK_H) / 2;
        var region = new _RECT(x, y, x + OFFLINE_CHAT_MARK_W, y + OFFLINE_CHAT_MARK_H);
        if (mark == m_pOfflineLineMarks.Count)
        {
            // The picture fills only a corner of its square texture: 56 / 64 = 0.875 across and 14
            // / 64 = 0.21875 down.
            var (right, bottom) = (OFFLINE_CHAT_MARK_W / MarkTextureSize, OFFLINE_CHAT_MARK_H / MarkTextureSize);
            m_pOfflineLineMarks.Add((COffline2622Window.Image(row.m_pParent!, file, region, 0, 0, right, bottom), file));
        }
        var (image, shown) = m_pOfflineLineMarks[mark];
        // Tiers without animation name the same file for every frame, so their texture is not set
        // again.
        if (shown != file)
            image.SetTex(file);
        m_pOfflineLineMarks[mark] = (image, file);
        if (image.m_rcRegion != region)
            image.SetRegion(region);
        image.SetVisible(true);
    }
}
