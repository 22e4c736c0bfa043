/*
 * Fills the cells of the quest window, closes the gaps of empty rows and outlines the chosen
 * option. FillCells drops the old icons, fills three sections from the record and then calls Pack,
 * which hides unused parts, moves the rest up and shortens the window. Pack first goes back to the
 * positions recorded on its first run, so repeated fills do not add up. m_Tips links an icon to
 * the item for its tooltip, and a press on an icon goes to the button beneath it.
 */
using System.Globalization;
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Needs, rewards and options: three sections of three rows with two cells each. What is empty is left out, and the rest moves up.
public sealed partial class COffline2622QuestView
{
    private const string NeedRow = "group_", RewardRow = "requital_", OptionRow = "addrequital_";
    private const string NeedButton = "btn_needs_", RewardButton = "btn_return_";
    private const int Rows = 3, CellsInRow = 2;
    private const uint ChosenColor = 0xFFFFD200;

    private readonly List<__IconItemSkill> m_Icons = [];
    private readonly Dictionary<CQ7UIIcon, __IconItemSkill> m_Tips = [];
    private readonly Dictionary<CQ7UIBase, _RECT> m_FilePos = [];
    private _RECT m_rcFile;
    private CQ7UIBase? _chosenButton;

    public override void OnRender()
    {
        base.OnRender();
        // The parent is checked too, because Pack hides a whole row without touching the button's
        // own flag.
        if (!m_bVisible || _chosenButton is not { m_bVisible: true, m_pParent.m_bVisible: true, m_rcRegion: var box })
            return;
        RenderLines(box, ChosenColor);
        RenderLines(new _RECT(box.left + 1, box.top + 1, box.right - 1, box.bottom - 1), ChosenColor);
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) => m_Tips.GetValueOrDefault(icon);

    private void DropCellIcons()
    {
        m_Icons.DropIcons();
        m_Tips.Clear();
    }

    private void FillCells(Data data)
    {
        DropCellIcons();
        FillSection(NeedRow, "needs", data.Needs);
        FillSection(RewardRow, "return", data.Rewards);
        FillSection(OptionRow, "return", data.Options);
        Pack([(NeedRow, data.Needs.Count), (RewardRow, data.Rewards.Count), (OptionRow, data.Options.Count)]);
        _chosenButton = null;
        for (var k = 0; k < Rows * CellsInRow; k++)
        {
            // Cell numbers run through the section, so option 3 is in row 1. Options and rewards
            // share the same button names, so the search must start inside the option's row.
            var button = COfflineUI.Find(Find(Numbered(OptionRow, k / CellsInRow)), Numbered(RewardButton, k));
            button?.SetState(k == m_iChoice ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            if (k == m_iChoice)
                _chosenButton = button;
        }
    }

    private void FillSection(string prefix, string cell, List<Line> lines)
    {
        for (var k = 0; k < Rows * CellsInRow; k++)
        {
            if (Find(Numbered(prefix, k / CellsInRow)) is not { } row)
                continue;
            // Past the end of the list this is null: the cell gets null texts, a hidden button and
            // no icon. Lines after the sixth are not shown.
            var line = lines.ElementAtOrDefault(k);
            Text(row, Numbered($"txt_{cell}_first_", k), line?.First);
            Text(row, Numbered($"txt_{cell}_second_", k), line?.Second);
            // Must follow both texts, since the height depends on whether the second one is empty.
            CentreAlone(row, Numbered($"txt_{cell}_first_", k), Numbered($"txt_{cell}_second_", k));
            if (prefix == NeedRow)
                Text(row, Numbered($"txt_{cell}_count_", k), line?.Count);
            Show(row, Numbered($"btn_{cell}_", k), line != null);
            if (line is { ItemId: not 0 } && COfflineUI.Find(row, Numbered($"area_{cell}_", k)) is { } area)
                AddIcon(row, area, line);
        }
    }

    // A name without a line below it has the height of both. On phones they stand side by side.
    private static void CentreAlone(CQ7UIBase row, string name, string below)
    {
        if (COfflineUI.Find<CQ7UIString>(row, name) is not { } first || COfflineUI.Find<CQ7UIString>(row, below) is not { } second
            || second.m_rcRegion.top <= first.m_rcRegion.top)
            return;
        // With the second text at 24 to 38, the first ends at 38 if the second is empty and at 24
        // if not. Both cases set the bottom, so a later fill undoes an earlier stretch.
        first.SetRegion(first.m_rcRegion with { bottom = second.m_szString.Length == 0 ? second.m_rcRegion.bottom : second.m_rcRegion.top });
    }

    private void AddIcon(CQ7UIBase row, CQ7UIBase area, Line line)
    {
        if (ItemIcon(line.ItemId, 1, row, area.m_rcRegion) is not { } icon)
            return;
        m_Icons.Add(icon);
        if (ItemOf(line) is { } item)
            m_Tips[icon.pUIIcon!] = item;
        else
            COfflineIconTooltip.Forget(icon.pUIIcon!);
    }

    // Money, experience and points have no properties.
    private static __IconItemSkill? ItemOf(Line line)
    {
        // "x5" gives 5. Text that is not a whole number gives 1, as does anything below 1.
        var count = int.TryParse(line.Second.TrimStart('x'), CultureInfo.InvariantCulture, out var amount) ? Math.Max(1, amount) : 1;
        return CGameProcMain.IsPseudoItem25(line.ItemId) ? null : CGameBase.OfflineItemSpec(line.ItemId, count);
    }

    /// <summary>A press on an option's icon chooses it, as one on its cell does.</summary>
    public override bool OnIconDown(CQ7UIBase icon) =>
        icon.m_pParent?.m_Children.FirstOrDefault(cell => cell is CQ7UIButton && cell.IsIn(icon.m_rcRegion.left, icon.m_rcRegion.top)) is { } button
        && OnButton(button.m_szID, button);

    private void Pack(ReadOnlySpan<(string Prefix, int Lines)> sections)
    {
        // The moves below are relative, so they must start from the loaded layout and full height.
        Unpack();
        var shift = 0;
        for (var section = 0; section < sections.Length; section++)
        {
            var (prefix, lines) = sections[section];
            KeepOrLeaveOut(Numbered("group_middle_", section), lines > 0);
            // With 3 lines, rows 0 and 1 stay (0 < 3, 2 < 3) and row 2 goes (4 < 3 fails).
            for (var row = 0; row < Rows; row++)
                KeepOrLeaveOut(Numbered(prefix, row), row * CellsInRow < lines);
        }
        KeepOrLeaveOut("group_bottom", true);
        this.EndAt(m_rcRegion.bottom - shift);

        // Each part left out adds its height to shift, and each kept part moves up by the sum so
        // far. The calls must therefore run from top to bottom. An id that is not found changes
        // nothing.
        void KeepOrLeaveOut(string id, bool isKept)
        {
            if (Find(id) is not { } part)
                return;
            part.SetVisible(isKept);
            if (isKept)
                part.MoveOffset(0, -shift);
            else
                shift += part.GetHeight();
        }
    }

    // Back to the layout as it was loaded, wherever the window stands now.
    private void Unpack()
    {
        // An empty region means nothing is recorded yet. This has to happen before Pack first
        // moves a child, or the shifted places would be taken for the loaded ones.
        if (m_rcFile == default)
        {
            m_rcFile = m_rcRegion;
            foreach (var child in m_Children)
                m_FilePos[child] = child.m_rcRegion;
        }
        // A child loaded at 120 in a window at 100 goes to 320 when the window stands at 300.
        foreach (var (child, loaded) in m_FilePos)
            child.SetPos(loaded.left - m_rcFile.left + m_rcRegion.left, loaded.top - m_rcFile.top + m_rcRegion.top);
        this.EndAt(m_rcRegion.top + m_rcFile.bottom - m_rcFile.top);
    }
}
