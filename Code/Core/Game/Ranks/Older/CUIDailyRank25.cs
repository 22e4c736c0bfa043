/*
 * Shows one daily ranking at a time: a list of titles to choose from, the player's own place with
 * its change, and names that scroll. Select stores the type and asks the server; the answer comes
 * to Show, which keeps the names and has Fill write them from m_iTop on. ReceiveMessage turns a
 * choice in the list into Select and a move of the scroll bar into Fill.
 */
using static Velquor.Core.COffline2622DailyRank;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older window of the daily ranking, which nothing opens; players use <see cref="COffline2622DailyRank"/>.</summary>
public sealed class CUIDailyRank25 : CUIClanSub25
{
    /// <summary>
    /// The order is that of the lines in the list, while Type is what the server is asked for. They
    /// part at the end: index 7 is Type 8, so an index must go through this table.
    /// </summary>
    public static readonly (int Type, string English, string Turkish)[] Types =
    [
        (0, "Grand Merchant", "Büyük Tüccar"), (1, "Knight Caldris", "Caldris Şövalyesi"), (2, "Hero of Chaos", "Kaos Kahramanı"),
        (3, "Monster Hunter", "Canavar Avcısı"), (4, "Ulbrecht", "Ulbrecht"), (5, "Torvek Tower", "Torvek Kulesi"),
        (6, "Disciple of Vastrel", "Vastrel'in Çırağı"), (8, "King of Oskaveth", "Oskaveth Kralı"),
    ];

    public List<string> m_Names = [];
    public int m_iType, m_iMyRank = -1, m_iDiff, m_iTop;

    private CQ7UIList? m_pList;
    private CQ7UIScrollBar? m_pScroll;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pList, m_pScroll) = (F("list_title_list") as CQ7UIList, F("main_scroll") as CQ7UIScrollBar);
        m_pList?.ResetContent();
        foreach (var (_, english, turkish) in Types)
            m_pList?.AddString(Q7Lang.L(english, turkish));
        F("base_title_list")?.SetVisible(false);
        foreach (var id in (string[])["information_0", "information_1", "information_2", "default_2"])
            Set(id, "");
        Set("default_0", Q7Lang.L("Daily Ranking", "Günlük Sıralama"));
        Set("default_1", Q7Lang.L("My rank", "Sıram"));
        return true;
    }

    public void Open25(int type)
    {
        Open25();
        Select(type);
    }

    public void Select(int type)
    {
        m_iType = type;
        // For an unknown type Find gives an empty tuple whose English is null; the old title then
        // stays, but the request is still sent.
        if (Array.Find(Types, known => known.Type == type) is { English: not null } title)
            Set("cur_title", Q7Lang.L(title.English, title.Turkish));
        CGameProcMain.MsgSend_DailyRank25((byte)type);
    }

    public void Show(int my, int diff, IEnumerable<string> names)
    {
        m_iMyRank = my;
        m_iDiff = diff;
        // Kept in a list of its own, because each scroll step calls Fill again without a new
        // answer.
        m_Names = [.. names];
        m_iTop = 0;
        Set("myrank", my < 1 ? Q7Lang.L("No Rank", "Sırasız") : $"{my}");
        // With a place, a diff of 3 reads +3, -2 reads -2 and 0 reads 0; without one the text is
        // empty.
        Set("str_fluctuation", my < 1 ? "" : FormattableString.Invariant($"{diff:+0;-0;0}"));
        // Fill starts at m_iTop + Podium, so the first Podium names are not part of the scrolling.
        // With Podium + ROWS names or fewer the range is 0.
        m_pScroll?.SetRange(0, Math.Max(0, m_Names.Count - Podium - ROWS));
        m_pScroll?.SetCurrentPos(0);
        Fill();
    }

    public void Fill() => ShowNames(this, m_Names, m_iTop + Podium);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK && sender.HasId("btn_open_title"))
        {
            sender.Toggles(F("base_title_list"));
        }
        else if (message == UIMSG_LIST_SELCHANGE && sender == m_pList)
        {
            // The cast turns a negative index, as when nothing is chosen, into a huge number, so
            // one test covers both ends.
            if ((uint)m_pList.m_iCurSel < Types.Length)
                Select(Types[m_pList.m_iCurSel].Type);
            F("base_title_list")?.SetVisible(false);
        }
        else if (message == UIMSG_SCROLLBAR_POS && sender == m_pScroll)
        {
            m_iTop = m_pScroll.GetCurrentPos();
            Fill();
        }
        else
        {
            return base.ReceiveMessage(sender, message);
        }
        return true;
    }
}
