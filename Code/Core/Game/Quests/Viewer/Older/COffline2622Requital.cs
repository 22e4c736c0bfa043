/*
 * Lists items with their counts in a fixed set of rows and ends the window below the last row in
 * use. Show builds or reuses the window, has Fill hand the items to FillRow, opens it and moves it
 * off the quest viewer. The icons and the present shortening are kept between calls, so each Fill
 * starts from what the last one left.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>The older list of a quest's rewards, which nothing opens; players use <see cref="COffline2622QuestView"/>.</summary>
public sealed class COffline2622Requital : COffline2622Window
{
    public const int ROWS = 8;

    private const string Layout = @"ui\re_quest_requital.uif";
    private const int MoveBar = 50;
    private const uint OtherPoints = 900_003_000;

    public static COffline2622Requital? s_pInstance;

    private readonly List<__IconItemSkill> m_Icons = [];
    /// <summary>
    /// How far the foot now stands above its place in the layout. A later Fill moves it by the
    /// difference: from 90 to 30 is 60 down.
    /// </summary>
    private int m_iBottomShift;

    public static void Show(IReadOnlyList<(uint Item, int Count)>? items)
    {
        if (items is not { Count: > 0 } || (s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } window)
            return;
        window.Fill(items);
        window.Open();
        COffline2622QuestView.KeepBeside(window);
    }

    private static string? SpecialText(uint item, int count) => item switch
    {
        CGameProcMain.ITEM_PSEUDO_CRELL25 => Num(count) + " Crell",
        CGameProcMain.ITEM_PSEUDO_EXP25 => Num(count) + " EXP",
        CGameProcMain.ITEM_PSEUDO_NP25 or OtherPoints => $"{Num(count)} {Q7Lang.Ui("National Points")}",
        _ => null,
    };

    private CQ7UIBase? Row(int number) => Find(Numbered("group_", number));

    private void Fill(IReadOnlyList<(uint Item, int Count)> items)
    {
        m_Icons.DropIcons();
        CQ7UIBase? lastShown = null;
        for (var i = 0; i < ROWS; i++)
        {
            if (Row(i) is not { } row)
                continue;
            // Hides rows left from a longer list. Items beyond the last row are not shown.
            row.SetVisible(i < items.Count);
            if (i < items.Count)
                FillRow(lastShown = row, items[i].Item, items[i].Count);
        }
        if (lastShown == null || Row(ROWS - 1) is not { } last || Find("group_bottom") is not { } foot)
            return;
        var gap = last.m_rcRegion.bottom - lastShown.m_rcRegion.bottom;
        foot.MoveOffset(0, m_iBottomShift - gap);
        this.EndAt(m_rcRegion.bottom + m_iBottomShift - gap);
        // Stored last, since both moves above need the old value.
        m_iBottomShift = gap;
    }

    private void FillRow(CQ7UIBase row, uint item, int count)
    {
        var special = SpecialText(item, count);
        Text(row, "txt_first", special ?? ItemName(item));
        // A special reward has its amount in the first text already, so this one stays empty and
        // the icon gets a count of 1.
        Text(row, "txt_second", special == null && count > 1 ? "x " + Num(count) : "");
        if (COfflineUI.Find(row, "area") is not { } area || ItemIcon(item, special == null ? count : 1, row, area.m_rcRegion) is not { } icon)
            return;
        m_Icons.Add(icon);
        if (special != null)
            COfflineIconTooltip.Forget(icon.pUIIcon!);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
