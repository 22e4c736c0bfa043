using System.Globalization;

namespace Velquor.Core;

/// <summary>The base of run-time windows that show the player's bag, from which one picks items.</summary>
public class COffline2622BagWindow : COffline2622Window, IPlacingWindow
{
    private int _gold;

    /// <summary>Copies of what lies in the bag, slot by slot.</summary>
    public readonly __IconItemSkill?[] m_pBag = new __IconItemSkill?[COffline2622Seal.BagCells];

    /// <summary>The chosen slot, -1 for none.</summary>
    public int m_iSelected = -1;

    /// <summary>Shows the bag as it is now: items in the slots "a_slot_" and a number, counts in "s_count_" and the number.</summary>
    public void FillBag()
    {
        DropBag();
        for (var cell = 0; cell < m_pBag.Length; cell++)
        {
            var item = COffline2622Seal.BagItem(cell);
            var number = cell.ToString(CultureInfo.InvariantCulture);
            Text("s_count_" + number, item is { iCount: > 1 } ? item.iCount.ToString(CultureInfo.InvariantCulture) : "");
            if (item != null)
                m_pBag[cell] = Find<CQ7UIArea>("a_slot_" + number).ShowCopy(item);
        }
        ShowGold();
    }

    /// <summary>Whether the copies are still what lies in the bag.</summary>
    public bool IsBagCurrent()
    {
        for (var cell = 0; cell < m_pBag.Length; cell++)
        {
            (var copy, var item) = (m_pBag[cell], COffline2622Seal.BagItem(cell));
            if (!IsSame(copy, item) || (copy?.iCount, copy?.byFlag25) != (item?.iCount, item?.byFlag25))
                return false;
        }
        return true;
    }

    /// <summary>The slot whose icon a control is, -1 for any other control.</summary>
    public int BagIndexOf(CQ7UIBase? icon) => m_pBag.IndexOfIcon(icon);

    public PlacingAction? ActionOf(CQ7UIBase icon) =>
        BagIndexOf(icon) is >= 0 and var slot && !IsPicked(slot) ? PlacingAction.Place
        : IsPlaced(icon) ? PlacingAction.TakeBack : PlacingAction.None;

    /// <summary>A right click picks an item as a left one does.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == Q7UIDef.UIMSG_ICON_RUP ? OnIconDown(sender) : base.ReceiveMessage(sender, message);

    public override void OnRender()
    {
        if (m_bVisible && !IsDragging)
            FollowBag();
        if ((CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0) != _gold)
            ShowGold();
        base.OnRender();
    }

    public override void Close()
    {
        DropBag();
        base.Close();
    }

    /// <summary>Whether one of the copies is on its way to a cell.</summary>
    protected virtual bool IsDragging => false;

    /// <summary>Whether an icon is that of an item which was picked.</summary>
    protected virtual bool IsPlaced(CQ7UIBase icon) => false;

    /// <summary>Whether what lies in a slot of the bag was picked, and is not picked again.</summary>
    protected virtual bool IsPicked(int slot) => slot == m_iSelected;

    /// <summary>A slot of the bag holds something else now: what was picked from it is picked no longer.</summary>
    protected virtual void TakeBack(int slot)
    {
    }

    /// <summary>Shows the bag anew if anything in it has changed, as when the player moves things in the bag beside this window.</summary>
    protected void FollowBag()
    {
        if (IsBagCurrent())
            return;
        for (var slot = 0; slot < m_pBag.Length; slot++)
        {
            if (m_pBag[slot] is { } copy && !IsSame(copy, COffline2622Seal.BagItem(slot)))
                TakeBack(slot);
        }
        var selected = m_iSelected;
        FillBag();
        m_iSelected = selected;
    }

    // Two pets have one number, and two rings with characters differ in what else would be their durability.
    private static bool IsSame(__IconItemSkill? copy, __IconItemSkill? item) =>
        (copy?.GetItemID(), copy?.iDurability, copy?.pUnique25?.Id) == (item?.GetItemID(), item?.iDurability, item?.pUnique25?.Id);

    private void DropBag()
    {
        for (var cell = 0; cell < m_pBag.Length; cell++)
            DropIcon(ref m_pBag[cell]);
        m_iSelected = -1;
    }

    private void ShowGold()
    {
        _gold = CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0;
        Text("text_gold", Num(_gold));
    }
}
