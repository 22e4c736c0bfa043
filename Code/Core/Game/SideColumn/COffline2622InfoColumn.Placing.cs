/*
 * Decides which boxes of the column are visible, stacks them downward from the upper right corner
 * and keeps the resulting lower edge. Place works everything out again from the current state, so
 * callers change that state first and then call it. Stack hands the running y from one box to the
 * next, and PartyPlace25 is called when the final edge has moved.
 */
namespace Velquor.Core;

// Which boxes show, and where.
public static partial class COffline2622InfoColumn
{
    private const int RowIndent = 6, LeastBoxesToFold = 3;

    // The auto-hunt bar counts as standing above the column within so many pixels of the corner.
    private const int CornerWidth = 160, CornerHeight = 59;

    private static int s_iBottom25;

    /// <summary>The lower edge of the column, for what stands below it.</summary>
    public static int Bottom25() => s_iBottom25;

    public static void Relayout25() => Place();

    public static void OnQuestEntriesChanged()
    {
        if (s_pQuest != null)
            Place();
    }

    private static void Place()
    {
        var hasPremiums = !COfflineUI.Mobil25;
        ReadOnlySpan<(Box? Box, bool IsWanted)> boxes =
        [
            (s_pPremium, hasPremiums && s_iPremiumType is not (0 or ClanKind)),
            (s_pClanPremium, hasPremiums && (s_bClanPremium || s_iPremiumType == ClanKind)),
            (s_pNotice, true),
            (s_pServer, true),
            (s_pEvent, s_szEvent.Length > 0),
            (s_pFlash, HasFlash),
            (s_pQuest, COffline2622QuestMiniTip.HasEntries),
        ];
        var wanted = 0;
        // A box whose layout failed to load is null and does not count.
        foreach (var (box, isWanted) in boxes)
            wanted += box != null && isWanted ? 1 : 0;
        var canFold = wanted >= LeastBoxesToFold;
        // With fewer than three wanted boxes a fold is undone, so two remaining boxes both show
        // and Extend disappears.
        s_bFolded &= canFold;

        var (right, y) = (CHudPos25.FrameR - GAP, Top());
        for (var i = 0; i < boxes.Length; i++)
        {
            // Unwanted boxes pass through Stack too, because that is what hides them.
            Stack(boxes[i].Box, boxes[i].IsWanted && (!s_bFolded || boxes[i].Box == s_pNotice), right, ref y);
            // The rows come right after the premium's box, at i 0, and read the visibility that
            // Stack has just given it, so a fold hides them too.
            for (var row = 0; i == 0 && row < SWITCH_ROWS; row++)
                Stack(s_pSwitchRows[row], s_bSwitchOpen && s_pPremium is { m_bVisible: true } && row < s_entries.Count, right - RowIndent, ref y);
        }
        Show(s_pNotice?.Reduce, canFold && !s_bFolded);
        Show(s_pNotice?.Extend, s_bFolded);

        // The premium's panel stands beside the column, and may end above its last box.
        var bottom = Math.Max(wanted == 0 ? 0 : y, PlacePanel(y));
        if (bottom == s_iBottom25)
            return;
        // Stored before the call, so that Bottom25 already returns the new edge while PartyPlace25
        // runs.
        s_iBottom25 = bottom;
        CGameProcedure.s_pProcMain?.PartyPlace25();
    }

    private static void Stack(Box? box, bool shows, int right, ref int y)
    {
        Show(box, shows);
        if (box == null || !shows)
            return;
        if (box.m_rcRegion.right != right || box.m_rcRegion.top != y)
            box.SetPos(right - box.GetWidth(), y);
        y += box.GetHeight();
    }

    private static void Show(CQ7UIBase? control, bool shows)
    {
        if (control != null && control.m_bVisible != shows)
            control.SetVisibleWithNoSound(shows);
    }

    /// <summary>
    /// A bar with its top at 59 and its right edge 160 short of the frame still pushes the column
    /// down; with its top at 60 the column starts at GAP.
    /// </summary>
    private static int Top() =>
        COffline2622Genie.s_pBar is { m_bVisible: true, m_rcRegion.top: <= CornerHeight } bar && bar.m_rcRegion.right >= CHudPos25.FrameR - CornerWidth
            ? VisibleBottom(bar) + GAP
            : GAP;

    /// <summary>
    /// Measures visible children, going down into groups, instead of the window's own rectangle;
    /// with none visible the result is the window's top.
    /// </summary>
    private static int VisibleBottom(CQ7UIBase window)
    {
        var bottom = window.m_rcRegion.top;
        foreach (var child in window.m_Children)
        {
            var isGroup = child.m_eType == UiNodeType.Base && child.GetChildrenCount() > 0;
            if (child.m_bVisible)
                bottom = Math.Max(bottom, isGroup ? VisibleBottom(child) : child.m_rcRegion.bottom);
        }
        return bottom;
    }

    private static bool IsShownAt(CQ7UIBase? control, _POINT point) => control is { m_bVisible: true } && control.IsIn(point.x, point.y);
}
