namespace Velquor.Core;

// The VIP storage's compact form: its slots alone, at the side of the inventory, which keeps the bag.
public sealed partial class CUIWareHouseDlg
{
    public const int COMPACT_WIDTH25 = 335;

    private const int DockGap = 2;

    /// <summary>The opening that was asked for last is to be compact.</summary>
    public static bool s_bOpenCompact25;

    public bool m_bCompact25;

    private readonly List<CQ7UIBase> m_CompactHidden25 = [];
    private int m_iVipMainLeft25;

    // 0 while the window has it.
    private int _fullWidth;

    public void EnterCompact25()
    {
        if (_fullWidth != 0)
            return;
        (m_bCompact25, _fullWidth) = (true, GetWidth());
        foreach (var child in m_Children.Where(child => child.m_bVisible && child != m_pUITooltipDlg).ToArray())
            ShowVipPart(child, true);
        SetRegion(m_rcRegion with { right = m_rcRegion.left + COMPACT_WIDTH25 });
        Dock(Math.Max(0, Math.Min(Inventory.m_rcRegion.top, WindowSetUp.Screen.Height - GetHeight())));
    }

    /// <summary>Stores from the inventory's bag, in the first empty slot for -1. False when that is not this window's to do.</summary>
    public bool PutFromBag25(int bagSlot, int gridSlot)
    {
        if (!m_bCompact25 || !m_bVisible || Inventory.BagSlot(bagSlot) is not { } item || s_bWaitFromServer)
            return false;
        if (!m_bVipKey25 && !IsVipKey(item))
            Warn(TextNoKey);
        else if (CUIInventory.InRange25(gridSlot, m_iSlots25))
            Move(new Place(true, bagSlot), new Place(false, gridSlot));
        else
            MoveToOtherSide(new Place(true, bagSlot));
        return true;
    }

    private void CompactDropFromBag25(int bagSlot, __IconItemSkill item, _POINT point)
    {
        if (Inventory.BagSlot(bagSlot) != item || PlaceAt(point) is not { } to)
            return;
        Inventory.IconRestore();
        PutFromBag25(bagSlot, IsEmpty(to) ? to.Index : -1);
    }

    private void ShowVipPart(string id, bool shows) => ShowVipPart(COfflineUI.Find(this, id), shows);

    // What lies beyond the compact width shows only when the window has its full width again.
    private void ShowVipPart(CQ7UIBase? part, bool shows)
    {
        if (part == null)
            return;
        var isCutOff = _fullWidth != 0 && part.m_rcRegion.left - m_rcRegion.left >= COMPACT_WIDTH25;
        m_CompactHidden25.Remove(part);
        if (shows && isCutOff)
            m_CompactHidden25.Add(part);
        part.SetVisible(shows && !isCutOff);
    }

    private void FollowInventory()
    {
        if (m_bCompact25 && !Inventory.m_bVisible && !MustWait) // what was clicked before is still put away
            LeaveWareHouseState();
        else if (m_bCompact25 && Inventory.Offline2622MainLeft() != m_iVipMainLeft25)
            Dock(m_rcRegion.top);
    }

    // At the inventory's left; at its right when there is no room.
    private void Dock(int y)
    {
        m_iVipMainLeft25 = Inventory.Offline2622MainLeft();
        var x = m_iVipMainLeft25 - COMPACT_WIDTH25 - DockGap;
        SetPos(x >= 0 ? x : Math.Min(Math.Max(0, WindowSetUp.Screen.Width - COMPACT_WIDTH25), Inventory.m_rcRegion.right + DockGap), y);
    }

    private void LeaveCompact25()
    {
        m_bCompact25 = false;
        if (_fullWidth == 0)
            return;
        m_CompactHidden25.ForEach(part => part.SetVisible(true));
        m_CompactHidden25.Clear();
        SetRegion(m_rcRegion with { right = m_rcRegion.left + _fullWidth });
        SetPos(Math.Max(0, Math.Min(m_rcRegion.left, WindowSetUp.Screen.Width - _fullWidth)), m_rcRegion.top);
        _fullWidth = 0;
    }
}
