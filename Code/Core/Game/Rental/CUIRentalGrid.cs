using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window of cells with items and labels, whose owner fills them and hears of clicks.</summary>
/// <param name="areaIDs">The areas, one for each cell.</param>
/// <param name="textIDs">The labels of the first cells.</param>
public sealed class CUIRentalGrid(IReadOnlyList<string> areaIDs, IReadOnlyList<string>? textIDs = null) : CUIFocusWindow, IPlacingWindow
{
    private static CUIImageTooltipDlg? s_tooltip;

    public readonly List<Cell> m_Cells = [];
    public readonly Dictionary<string, CQ7UIButton> m_Buttons = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Gets the id of a button that was clicked.</summary>
    public Action<CUIRentalGrid, string>? OnButton;

    /// <summary>Gets a cell whose item was clicked, with either button.</summary>
    public Action<CUIRentalGrid, Cell>? OnCell;

    /// <summary>Whether a finger's tap on an item is such a click, and not for its card.</summary>
    public bool IsTapped;

    /// <summary>What a click on a cell does, where items are put somewhere.</summary>
    public Func<int, PlacingAction>? ActionOfCell;

    public PlacingAction? ActionOf(CQ7UIBase icon) => ActionOfCell?.Invoke(m_Cells.FindIndex(cell => cell.Icon == icon));

    public override bool TakesTap25(CQ7UIIcon icon) => IsTapped;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_Cells.Clear();
        m_Cells.AddRange(areaIDs.Select((id, i) => new Cell
        {
            Area = COfflineUI.Find<CQ7UIArea>(this, id),
            Text = COfflineUI.Find<CQ7UIString>(this, textIDs?.ElementAtOrDefault(i)),
        }));
        ClearCells();
        m_Buttons.Clear();
        CollectButtons(this);
        return true;
    }

    /// <summary>Fills a cell with a record that is the grid's from now on, or empties it.</summary>
    public void SetCell(int i, __IconItemSkill? item, int key, string? text)
    {
        if ((uint)i >= (uint)m_Cells.Count)
            return;
        var cell = m_Cells[i];
        cell.Item?.ReleaseIcon();
        (cell.Item, cell.Key) = (item, item == null ? -1 : key);
        cell.Text?.SetString(item == null ? "" : text ?? "");
        if (item == null || cell.Area?.m_pParent is not { } parent)
            return;
        item.ShowIcon(parent, null, greyWhenWornOut: false);
        cell.Area.Hold(item);
    }

    public void ClearCells()
    {
        for (var i = 0; i < m_Cells.Count; i++)
            SetCell(i, null, -1, "");
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_BUTTON_CLICK when m_Buttons.GetValueOrDefault(sender.m_szID) == sender:
                OnButton?.Invoke(this, sender.m_szID);
                return true;
            case UIMSG_ICON_UP or UIMSG_ICON_RUP:
                SetState(UI_STATE_COMMON_NONE);
                if (m_Cells.Find(cell => cell.Icon == sender) is { } clicked)
                    OnCell?.Invoke(this, clicked);
                return true;
            default:
                return message is UIMSG_ICON_DOWN_FIRST or UIMSG_ICON_DOWN;
        }
    }

    public override void OnRender()
    {
        base.OnRender();
        TickTooltip();
    }

    protected override void OnHidden25() => TickTooltip();

    private void TickTooltip() => COfflineIconTooltip.Tick(this, ref s_tooltip, static _ => null);

    private void CollectButtons(CQ7UIBase parent)
    {
        foreach (var child in parent.m_Children)
        {
            if (child is CQ7UIButton { m_szID.Length: > 0 } button)
                m_Buttons[button.m_szID] = button;
            CollectButtons(child);
        }
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_tooltip = null;

    public sealed class Cell
    {
        public CQ7UIArea? Area;
        public CQ7UIString? Text;
        public __IconItemSkill? Item;

        /// <summary>What the owner knows the item by; -1 in an empty cell.</summary>
        public int Key = -1;

        /// <summary>For the owner to use.</summary>
        public int Fee, Hours;

        public CQ7UIIcon? Icon => Item?.pUIIcon;
    }
}
