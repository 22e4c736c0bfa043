/*
 * Builds the rows of the list, fills them with achievements and answers the buttons in them.
 * MakeRows clones ROWS copies of a template into m_Rows; IdOf turns a row's index and the current
 * page into an achievement id, and RowOf finds the index from a pressed button, so a click goes
 * from button to row to id to request. FillRow draws a row from s_Main and m_Status and can be
 * repeated whenever a state changes. The boxes of the summary share RowIcon25 and Describe with
 * the rows.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The rows of a list.
public sealed partial class CUIAchieve25
{
    /// <summary>
    /// The step from one row's top to the next, and the longest item name in characters: a longer
    /// one is cut to 23 plus an ellipsis, 24 again.
    /// </summary>
    private const int RowHeight = 84, LongestItemName = 24;

    /// <summary>The pictures of the sections (bölüm simge: section symbol).</summary>
    public static readonly string[] s_BolumSimge25 =
    [
        @"ui\achieve_icon_general.dxt", @"ui\achieve_icon_quest.dxt", @"ui\achieve_icon_warfare.dxt", @"ui\achieve_icon_adventure.dxt",
        @"ui\achieve_icon_challenge.dxt",
    ];

    /// <summary>
    /// One picture for each row or summary box, made when it is first filled. Later fills only
    /// change its texture, so pictures do not pile up.
    /// </summary>
    private readonly Dictionary<CQ7UIBase, CQ7UIImage> m_RowIcon25 = [];

    // The achievement whose reward was asked for, until the server answers or a page is shown; 0 for none.
    private int _askedReward;

    public void FillRow(CQ7UIBase row, int id)
    {
        // An id that the table lacks leaves the row as it was.
        if (!s_Main.TryGetValue(id, out var achievement))
            return;
        // An achievement the server has not told of yet counts as state 0.
        var state = m_Status.GetValueOrDefault(id).State;
        var hasItem = achievement.dwItemNum != 0;
        RowIcon25(row, achievement);
        // Must come before the reward text below: it writes the title into str_RewardTitle, which
        // an item's reward then replaces.
        Describe(row, achievement);
        Sigdir25(F(row, "str_Content"));
        if (m_iSection == SEC_ODUL25 && hasItem)
            Set(F(row, "str_RewardTitle"), Q7Lang.ToGame(RewardText(achievement, state)));

        // A finished one has its button pressed, except where the list is about items.
        var button = F(row, "btn_Complete") as CQ7UIButton;
        // A waiting reward shows the button on all tabs, a finished one only where the row's text
        // does not already say "Received".
        button?.SetVisible(state == AchieveState.RewardWaits || state == AchieveState.Finished && !(m_iSection == SEC_ODUL25 && hasItem));
        button?.SetState(state == AchieveState.Finished ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        COfflineUI.SetButtonText(button, Q7Lang.ToGame(state == AchieveState.Finished ? Q7Lang.L("Received", "Alındı") : Q7Lang.L("Reward", "Ödül")));
        // Of the two buttons below at most one shows: start before a timed achievement runs, stop
        // while it does.
        var isTimed = IsTimed(achievement);
        (F(row, "btn_open") as CQ7UIButton)?.SetVisible(isTimed && state != AchieveState.Running && !AchieveState.IsCompleted(state));
        (F(row, "btn_close") as CQ7UIButton)?.SetVisible(isTimed && state == AchieveState.Running);
    }

    /// <summary>Shows the picture of an achievement's section in a row.</summary>
    public void RowIcon25(CQ7UIBase row, __TABLE_ACHIEVE_MAIN25 achievement)
    {
        if (F(row, "Area_Icon") is not { } area)
            return;
        if (!m_RowIcon25.TryGetValue(row, out var icon))
            m_RowIcon25.Add(row, icon = COffline2622Window.Image(row, null, area.m_rcRegion, 0, 0, 1, 1));
        // A section without a picture of its own, 5 or above, gets the first.
        icon.SetTex(s_BolumSimge25[achievement.bySection < s_BolumSimge25.Length ? achievement.bySection : 0]);
        if (!icon.m_bVisible)
            icon.SetVisible(true);
    }

    // What a row and a box of the summary share.
    private static void Describe(CQ7UIBase box, __TABLE_ACHIEVE_MAIN25 achievement)
    {
        var title = TitleName(achievement.sTitleID);
        Set(F(box, "str_Title"), achievement.szName);
        Set(F(box, "str_Content"), achievement.szDesc);
        Set(F(box, "str_RewardTitle"), title.Length > 0 ? $"[{title}]" : "");
        Set(F(box, "str_Score"), achievement.sPoint.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Joins label and item in plain Unicode, hence FromGame on the label; FillRow turns the whole
    /// into game text once. A count of 3 adds " x3", a count of 1 nothing.
    /// </summary>
    private static string RewardText(__TABLE_ACHIEVE_MAIN25 achievement, int state)
    {
        var item = ItemName25(achievement.dwItemNum);
        if (item.Length > LongestItemName)
            item = item[..(LongestItemName - 1)] + "…";
        var label = Q7Lang.FromGame(state == AchieveState.Finished ? Q7Lang.L("Received: ", "Alındı: ") : Q7Lang.L("Reward: ", "Ödül: "));
        return achievement.iCount >= 2 ? $"{label}{item} x{achievement.iCount}" : label + item;
    }

    private void MakeRows()
    {
        // Without the area or the template the entries of m_Rows stay null, which their readers
        // check for.
        if (F("area_region") is not { } area || COfflineUI.Template(@"UI\re_achievemenu.uif") is not { } template)
            return;
        var (parent, corner) = (F("Base_Achieve") ?? this, area.m_rcRegion);
        for (var i = 0; i < ROWS; i++)
        {
            var row = m_Rows[i] = COfflineUI.CloneAt(template, parent, corner.left, corner.top + RowHeight * i, $"ach_row_{i}");
            foreach (var id in (ReadOnlySpan<string>)["Base_type_0", "Base_type_1", "btn_open", "btn_close", "btn_RewardItem"])
                F(row, id)?.SetVisible(false);
        }
    }

    // The achievement in a row of this page; null for an empty row.
    private int? IdOf(int row) => m_iPage * ROWS + row is var position && position < m_List.Count ? m_List[position] : null;

    /// <summary>
    /// Gives -1 unless the button's direct parent is a row. Press relies on that to tell a row's
    /// btn_close from the window's.
    /// </summary>
    private int RowOf(CQ7UIBase button) => Array.FindIndex(m_Rows, row => row != null && row == button.m_pParent);

    // All rows, or those of one achievement.
    private void FillRows(int? only = null)
    {
        for (var i = 0; i < ROWS; i++)
        {
            if (m_Rows[i] is { } row && IdOf(i) is { } id && (only ?? id) == id)
                FillRow(row, id);
        }
    }

    private void TakeReward(CQ7UIBase button)
    {
        if (RowOf(button) is not (>= 0 and var row) || IdOf(row) is not { } id)
            return;
        // Another click on the same button sends nothing while _askedReward holds its id.
        if (m_Status.GetValueOrDefault(id).State == AchieveState.RewardWaits && _askedReward != id)
        {
            _askedReward = id;
            Main?.MsgSend_AchieveGift25(id);
        }
        FillRow(m_Rows[row]!, id); // The click has changed the button's look
    }

    /// <summary>
    /// Only asks: the row changes when the answer comes in through OnDetail or OnCount25.
    /// </summary>
    private void StartOrStop(CQ7UIBase button, byte request)
    {
        if (RowOf(button) is >= 0 and var row && IdOf(row) is { } id)
            Main?.MsgSend_AchieveStartStop25(request, id);
    }
}
