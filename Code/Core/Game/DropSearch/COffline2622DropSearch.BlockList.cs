/*
 * Keeps the item ids that a character blocks from chests, with the panel that shows and edits
 * them. Clicks change m_Block at once, and RefreshBlockPanel redraws the icons from it;
 * SaveBlockList then writes it to the options and hands it to the host. MouseProc deals with the
 * panel first and leaves other input to the base. Entry n of m_BlockIcons stands for entry n of
 * m_Block, so each edit must be followed by a redraw before the next click is looked up.
 */
using System.Globalization;
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The items that the character does not want from chests. A button shows them, or a right click; what is clicked counts once it is saved.
public sealed partial class COffline2622DropSearch
{
    public const int BLOCK = 10;

    public static Action<List<uint>>? HostBlockSave;
    public static Action? HostBlockClear;

    private readonly List<uint> m_Block = [];
    private readonly __IconItemSkill?[] m_BlockIcons = new __IconItemSkill?[BLOCK];
    private CQ7UIBase? m_pBlock;

    /// <summary>Under which the option file keeps the list.</summary>
    public static string BlockKey => "ChestBlock_" + PlayerName();

    /// <summary>While the list shows, a tap on a drop blocks it.</summary>
    public override bool TakesTap25(CQ7UIIcon icon) => m_pBlock is { m_bVisible: true };

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || m_pBlock == null)
            return base.MouseProc(flags, current, previous);
        // A right click over m_pList is left to the base; elsewhere in the window it toggles the
        // panel. Without an m_pList the whole window toggles it, as null is not true.
        if ((flags & UI_MOUSE_RBCLICK) != 0 && IsIn(current.x, current.y) && m_pList?.IsIn(current.x, current.y) != true)
            m_pBlock.SetVisible(!m_pBlock.m_bVisible);
        else if (!IsPress(flags) || !m_pBlock.m_bVisible || !EditBlockListAt(current))
            return base.MouseProc(flags, current, previous);
        // Reached after a toggle or an edit only, since the branch above has returned for all
        // other input.
        RefreshBlockPanel();
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    // On phones the list lies over what the search has found.
    private void UncoverResults()
    {
        if (COfflineUI.Mobil25)
            ShowBlockList(false);
    }

    private void ShowBlockList(bool isOpen)
    {
        m_pBlock?.SetVisible(isOpen);
        // Has to follow the change of visibility, because icons are placed only while the panel is
        // visible.
        RefreshBlockPanel();
    }

    private bool EditBlockListAt(_POINT point)
    {
        // Blocked icons are tried before the drops. A drop's cell counts within its page, so cell
        // 3 of page 1 is drop CELLS + 3.
        if (m_BlockIcons.IndexAt(point) is >= 0 and var entry)
        {
            m_Block.RemoveAt(entry);
            m_pBlock!.TakeNewMeaning(); // whoever clicks twice keeps the next one
        }
        else if (m_Icons.IndexAt(point) is >= 0 and var cell)
            Block(m_Drops[m_iPage * CELLS + cell].Item);
        else
            return false;
        return true;
    }

    private void Block(uint item)
    {
        // Tested before the limit, so tapping an item that is already blocked brings no message
        // about a full list.
        if (item == 0 || m_Block.Contains(item))
            return;
        if (m_Block.Count >= BLOCK)
            SystemMsg(Q7Lang.L("The block list is full (10).", "Engel listesi dolu (10)."));
        else
            m_Block.Add(item);
    }

    private void LoadBlockList()
    {
        m_Block.Clear();
        // Parts that are no number, zero or repeated are passed over: "12,0,x,12" loads just 12,
        // and an empty text loads nothing.
        foreach (var part in GetText(BlockKey, "").Split(','))
        {
            if (uint.TryParse(part, CultureInfo.InvariantCulture, out var item) && item != 0 && !m_Block.Contains(item))
                m_Block.Add(item);
        }
    }

    private void SaveBlockList()
    {
        var isSaved = SetText(BlockKey, string.Join(',', m_Block));
        // The host gets a new list, so later clicks do not alter what it holds, and it gets it
        // even when the option was not saved.
        HostBlockSave?.Invoke([.. m_Block]);
        if (isSaved)
            SystemMsg(Q7Lang.L("Chest block list saved.", "Sandık engel listesi kaydedildi."));
        else
            CUIOption.TellNotSaved();
    }

    private void ClearBlockList()
    {
        m_Block.Clear();
        // Unlike single clicks, clearing is written at once and needs no save.
        SetText(BlockKey, "");
        RefreshBlockPanel();
        HostBlockClear?.Invoke();
    }

    private void RefreshBlockPanel()
    {
        // Old icons go first, so a hidden panel keeps none. Min holds the loop to the ten cells
        // even if more ids were loaded.
        m_BlockIcons.DropIcons();
        for (var cell = 0; m_pBlock is { m_bVisible: true } && cell < Math.Min(BLOCK, m_Block.Count); cell++)
            m_BlockIcons[cell] = COfflineUI.Find(COfflineUI.Find(m_pBlock, Numbered("base", cell + 1)), "area").ShowItem(m_Block[cell]);
        Text(m_pBlock, "str_page", string.Create(CultureInfo.InvariantCulture, $"{m_Block.Count} / {BLOCK}"));
    }
}
