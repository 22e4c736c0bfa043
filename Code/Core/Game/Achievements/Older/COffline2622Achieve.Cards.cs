/*
 * Shows one section as lines of categories and a page of cards. MakeCards loads the cards once and
 * hides them; RefreshTab picks the rows by m_iSection and m_iGroup, limits the page and stacks the
 * cards, each filled by FillCard. PressOnCard changes m_iOpenCard or calls Complete, and then
 * refreshes. The arrays of cards, icons and rows share one index, the card's slot, and m_iOpenCard
 * is such a slot too.
 */
using System.Globalization;

namespace Velquor.Core;

// A section's page: its categories, and a card for each achievement, one of which can be open.
public sealed partial class COffline2622Achieve
{
    /// <summary>
    /// Heights of a closed and an open card; opening one moves those below it down by 76.
    /// </summary>
    public const int CARD_H = 80, CARD_OPEN_H = 156;

    /// <summary>
    /// FullPoints is where the bar of points is full; more points change only the text.
    /// </summary>
    private const int CardInset = 8, CardTop = 4, FullPoints = 100;

    /// <summary>
    /// Stands in for the region while m_pRegion is null.
    /// </summary>
    private static readonly _RECT s_usualRegion = new(373, 136, 837, 553);

    /// <summary>
    /// A slot stays null when its layout could not be loaded, so its users check for that.
    /// </summary>
    private readonly CQ7UIBase?[] m_pCards = new CQ7UIBase?[CARDS];
    private readonly CQ7UIImage?[] m_pCardIcons = new CQ7UIImage?[CARDS];
    /// <summary>
    /// What each slot shows, set by RefreshTab and read when the card's button is pressed; null
    /// past the last row.
    /// </summary>
    private readonly Row?[] m_pCardRows = new Row?[CARDS];

    private _RECT CardRegion => m_pRegion?.m_rcRegion ?? s_usualRegion;

    /// <summary>The achievements of the chosen section and category.</summary>
    public List<Row> Filtered() =>
        [.. s_Rows.Where(row => row.Tab == m_iSection && (m_iGroup < 0 || row.Group == m_iGroup)).OrderBy(row => row.Id)];

    private void MakeCards()
    {
        for (var i = 0; i < CARDS; i++)
        {
            var card = new CQ7UIBase();
            card.Init(this);
            if (!card.LoadFromFile(@"ui\re_achievemenu.uif"))
            {
                card.Dispose();
                continue;
            }
            card.m_szID = $"card_{i}";
            // Only a first position: RefreshTab moves the cards again, since an open one takes
            // more room.
            card.SetPos(CardRegion.left + CardInset, CardRegion.top + CardTop + CARD_H * i);
            card.SetVisible(false);
            (m_pCards[i], m_pCardIcons[i]) = (card, IconIn(card));
            foreach (var id in (ReadOnlySpan<string>)["btn_open", "btn_close"]) // Elsewhere they start and stop challenges
                COfflineUI.Find(card, id)?.m_szToolTip = "";
            Show(card, "btn_RewardItem", false);
            Show(card, "Base_type_1", false);
        }
    }

    private void HideCards()
    {
        foreach (var card in m_pCards)
            card?.SetVisible(false);
    }

    private void RefreshTab()
    {
        if (m_pAchieve == null)
            return;
        WriteCategories();
        var rows = Filtered();
        // Rounds up, so one row more than a page holds makes a second page; an empty list still
        // has one.
        var pages = Math.Max(1, (rows.Count + CARDS - 1) / CARDS);
        // Another section or category can have fewer pages than the one shown before.
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        Text(m_pAchieve, "str_page", $"{m_iPage + 1}/{pages}");

        var (region, y) = (CardRegion, CardRegion.top + CardTop);
        for (var i = 0; i < CARDS; i++)
        {
            if (m_pCards[i] is not { } card)
                continue;
            var row = m_pCardRows[i] = rows.ElementAtOrDefault(m_iPage * CARDS + i);
            var height = i == m_iOpenCard ? CARD_OPEN_H : CARD_H;
            // In the usual region cards start at 140 and may reach down to 557. Five closed ones
            // fit, ending at 540; with the first open, only three closed ones fit below it, ending
            // at 536.
            var fits = row != null && y + height <= region.bottom + CardTop;
            card.SetVisible(fits);
            if (!fits)
                continue;
            card.SetPos(region.left + CardInset, y);
            FillCard(i, card, row!);
            y += height;
        }
    }

    private void WriteCategories()
    {
        var rows = s_Rows.FindAll(row => row.Tab == m_iSection);
        m_Groups = [.. rows.Select(row => row.Group).Distinct().Order()];
        Text(m_pAchieve, "str_Category_0", Mark(m_iGroup < 0) + "All");
        for (var i = 1; i < CATEGORIES; i++)
        {
            // Lines past the last category get None and with it an empty text, which CategoryAt
            // passes over.
            var group = i <= m_Groups.Count ? m_Groups[i - 1] : None;
            var all = rows.FindAll(row => row.Group == group);
            Text(m_pAchieve, $"str_Category_{i}",
                group < 0 ? "" : $"{Mark(group == m_iGroup)}Category {group} ({all.Count(row => row.Done)}/{all.Count})");
        }

        static string Mark(bool isChosen) => isChosen ? "> " : "  ";
    }

    // The category of the line at a point, -1 for all; null where there is none.
    private int? CategoryAt(_POINT point)
    {
        for (var i = 0; i < CATEGORIES; i++)
        {
            if (Str(m_pAchieve, $"str_Category_{i}") is { m_szString.Length: > 0 } line && line.IsIn(point.x, point.y))
                return i >= 1 && i <= m_Groups.Count ? m_Groups[i - 1] : None;
        }
        return null;
    }

    /// <summary>
    /// Just one of btn_open and btn_close shows, depending on whether this slot is the open one.
    /// btn_Complete serves both to claim a reward and to start or stop a challenge.
    /// </summary>
    private void FillCard(int slot, CQ7UIBase card, Row row)
    {
        var isOpen = slot == m_iOpenCard;
        Text(card, "str_Title", row.Name);
        Text(card, "str_RewardTitle", RewardText(row));
        Text(card, "str_Score", row.Points.ToString(CultureInfo.InvariantCulture));
        Text(card, "str_Content", StatusOf(row));
        Show(card, "btn_Complete", row.IsOpenChallenge || row.Claimable);
        Show(card, "btn_open", !isOpen);
        Show(card, "btn_close", isOpen);
        Show(card, "Base_type_0", isOpen);
        if (isOpen && Find(card, "Base_type_0") is { } details)
            FillDetails(details, row);
        m_pCardIcons[slot]?.SetTex(IconOf(row.Tab));
    }

    private static CQ7UIBase? Find(CQ7UIBase card, string id) => COfflineUI.Find(card, id);

    /// <summary>
    /// The order of the cases matters: a completed state wins over a challenge, and the running
    /// challenge must be met before the case for the others.
    /// </summary>
    private static string StatusOf(Row row) => row.State switch
    {
        AchieveState.RewardWaits => "Completed - take the reward",
        AchieveState.Finished => "Completed - reward received",
        _ when row.IsOpenChallenge && row.Id == s_iChallenge => $"{Q7Lang.Ui("Running: ")}{row.Progress} / {row.Target}",
        _ when row.IsOpenChallenge => $"{Q7Lang.Ui("Time limit ")}{row.Seconds} s - {row.Progress} / {row.Target}{Q7Lang.Ui(" (click to start)")}",
        _ => $"In progress: {row.Progress} / {row.Target}",
    };

    private static void FillDetails(CQ7UIBase details, Row row)
    {
        // The range is at least 1, even for a target of 0. Progress of 12 with a target of 10
        // reads "10 / 10".
        var (progress, range) = (Math.Min(row.Progress, row.Target), Math.Max(1, row.Target));
        Text(details, "str_name_0", NameOf(row.Tab));
        Text(details, "str_GraphValue_0", $"{progress} / {row.Target}");
        // A completed row has a full bar, whatever its progress says.
        Fill(details, "str_GraphImage_0", range, row.Done ? range : progress);
        Text(details, "str_name_1", "Points");
        Text(details, "str_GraphValue_1", row.Points.ToString(CultureInfo.InvariantCulture));
        Fill(details, "str_GraphImage_1", FullPoints, Math.Min(FullPoints, row.Points));
    }

    /// <summary>
    /// Returns false, without a refresh, for a button it does not know.
    /// </summary>
    private bool PressOnCard(int card, CQ7UIBase button)
    {
        // There is a single open slot, so opening a card closes the one that was open.
        if (button.HasId("btn_open"))
            m_iOpenCard = card;
        else if (button.HasId("btn_close"))
            m_iOpenCard = None;
        else if (button.HasId("btn_Complete"))
            Complete(m_pCardRows[card]);
        else
            return false;
        Refresh();
        return true;
    }

    private static void Complete(Row? row)
    {
        // The first argument is true to start and false for the challenge that already runs.
        // Without a HostChallenge handler the id goes to HostClaim instead; a null row does
        // nothing.
        if (row is { IsOpenChallenge: true } && HostChallenge != null)
            HostChallenge(row.Id != s_iChallenge, row.Id);
        else if (row != null)
            HostClaim?.Invoke(row.Id);
    }
}
