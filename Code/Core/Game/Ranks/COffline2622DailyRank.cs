/*
 * Shows the day's leaders of one category: three on the podium, and eight rows that scroll through
 * the whole list. Open2622 gets the window from Get, which prepares a new one once, and Select
 * draws the kept answer and asks the server if it is missing or too old. The answer comes in
 * through Feed25, which calls Refresh. List choices and scrolling change m_iCat and m_iScroll,
 * which Refresh draws from.
 */
namespace Velquor.Core;

/// <summary>The leaders of the day, by category. An answer is kept for a minute, so that going back and forth asks nothing.</summary>
public sealed partial class COffline2622DailyRank : COffline2622Window
{
    public const byte WIZ_DAILYRANK = Packets.WIZ_DAILYRANK;
    public const int ROWS = 8, TYPE_TORVEK = 5, TYPE_OSKAVETH = 8, CACHE_SECONDS = 60;

    internal const int Podium = 3;

    private const uint PlaceCaption = 43590, NameCaption = 43591, OwnCaption = 43592, KingCaption = 43594;

    public static COffline2622DailyRank? s_pInstance;

    public readonly List<Category> m_Cats = [];
    public readonly Dictionary<int, Answer> m_Answers = [];
    /// <summary>
    /// The index of the shown category, and that of the first name in the rows. Select limits the
    /// first to the list and sets the second to 0.
    /// </summary>
    public int m_iCat, m_iScroll;

    /// <summary>
    /// With no categories this is -1, for which Refresh finds no answer and draws an empty list.
    /// </summary>
    private int ShownType => m_Cats.Count > 0 ? m_Cats[m_iCat].Type : -1;

    public static void Open2622()
    {
        if (Get() is not { } window)
            return;
        window.Toggle();
        // Toggle may just have closed the window, and then nothing is to be asked.
        if (window.m_bVisible)
            window.Select(window.m_iCat);
    }

    public static COffline2622DailyRank? Get()
    {
        var before = s_pInstance;
        s_pInstance = Made(before, @"ui\re_dailyoverallrank.uif", 40);
        // Made can hand back the window that exists. Only a new one needs its categories and
        // captions.
        if (s_pInstance != before)
            s_pInstance?.Prepare();
        return s_pInstance;
    }

    /// <summary>Gives the categories the texts of the new language, which their table has by now.</summary>
    public override void RenewTableTexts()
    {
        Prepare();
        // A hidden window gets its texts from Select when Open2622 shows it again.
        if (m_bVisible)
            Select(m_iCat);
    }

    public void Select(int idx)
    {
        if (m_Cats.Count == 0)
            return;
        (m_iCat, m_iScroll) = (Math.Clamp(idx, 0, m_Cats.Count - 1), 0);
        var category = m_Cats[m_iCat];
        Text("cur_title", category.Title);
        Text("information_0", category.Info0);
        Text("information_1", category.Info1);
        Text("information_2", category.Cond);
        Str("information_2")?.SetColor(category.CondColor);
        Text("default_1", OfflineUI.Text(category.Type == TYPE_OSKAVETH ? KingCaption : NameCaption));
        // Draws what is kept, even if it is old, so the player sees something while the new answer
        // is on its way.
        Refresh();
        // An answer 59 seconds old is still good; at 60 the server is asked again.
        if (!m_Answers.TryGetValue(category.Type, out var kept) || Utilities.RealTime() - kept.Time >= CACHE_SECONDS)
            CGameProcMain.MsgSend_DailyRank25((byte)category.Type);
    }

    public void Refresh()
    {
        // The empty answer clears the names of the category shown before.
        var answer = m_Answers.GetValueOrDefault(ShownType) ?? new Answer();
        // The last start that still fills the rows: 20 names give 12, which shows places 13 to 20.
        // Up to 8 names give 0, and nothing scrolls.
        var greatest = Math.Max(0, answer.Names.Count - ROWS);
        var first = m_iScroll = Math.Min(m_iScroll, greatest);
        Find<CQ7UIScrollBar>("main_scroll")?.SetRange(0, greatest);
        Find<CQ7UIScrollBar>("main_scroll")?.SetCurrentPos(first);
        ShowNames(this, answer.Names, first);
        Text("myrank", answer.Rank != 0 ? $"{answer.Rank}" : Q7Lang.L("No Rank", "Sırasız"));
        // Widened to long because int.MinValue has no positive counterpart in int, and Math.Abs
        // would throw.
        Text("str_fluctuation", answer.Change != 0 ? $"{Math.Abs((long)answer.Change)}" : "-");
        if (Find("base_fluctuation") is not { } signs)
            return;
        // Leaves one kind of sign visible: "0" for a positive change, "1" for a negative one, "2"
        // for none.
        foreach (var sign in signs.m_Children)
            sign.SetVisible(sign.HasId(answer.Change > 0 ? "0" : answer.Change < 0 ? "1" : "2"));
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!sender.HasId("btn_open_title"))
            return base.OnButton(id, sender);
        sender.Toggles(Find("base_title_list"));
        return true;
    }

    public override bool OnListSelect(CQ7UIList list, bool isDouble)
    {
        if (!list.HasId("list_title_list"))
            return false;
        // Nothing is selected, but the event was this list's, so it counts as handled.
        if (list.m_iCurSel < 0)
            return true;
        Select(list.m_iCurSel);
        Show("base_title_list", false);
        return true;
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        if (!bar.HasId("main_scroll"))
            return false;
        // Refresh limits the position to the list and writes it back to the bar.
        m_iScroll = bar.GetCurrentPos();
        Refresh();
        return true;
    }

    /// <summary>Writes the three best, and the rows from one name on. The layout calls the place "str_userid_" and the name "rank_".</summary>
    internal static void ShowNames(CQ7UIBase window, List<string> names, int first)
    {
        for (var i = 0; i < Podium; i++)
            Text(window, $"rank_top_{i + 1}", names.ElementAtOrDefault(i) ?? "");
        for (var i = 0; i < ROWS; i++)
        {
            // Null past the end of the list, which empties the row. With first at 12, row 0 shows
            // place 13.
            var name = names.ElementAtOrDefault(first + i);
            Text(window, $"str_userid_{i}", name == null ? "" : $"{first + i + 1}");
            Text(window, $"rank_{i}", name ?? "");
        }
    }

    private void Prepare()
    {
        // Must come first, as the title list below is built from the categories.
        LoadCategories();
        Text("default_0", OfflineUI.Text(PlaceCaption));
        Text("default_2", OfflineUI.Text(OwnCaption));
        Show("base_title_list", false);
        var list = Find<CQ7UIList>("list_title_list");
        // Prepare runs again after a change of language, and the titles would otherwise be listed
        // twice.
        list?.ResetContent();
        foreach (var category in m_Cats)
            list?.AddString(category.Title);
        FitStrings();
    }

    // The kept answers hold the player's rank, which is not the next character's.
    [Reset(Lifetime.Character)]
    private static void ResetDailyRank() => WindowSetUp.Drop(ref s_pInstance);
}
