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
            if ((copy?.GetItemID(), copy?.iCount, copy?.iDurability) != (item?.GetItemID(), item?.iCount, item?.iDurability))
                return false;
        }
        return true;
    }

    /// <summary>The slot whose icon a control is, -1 for any other control.</summary>
    public int BagIndexOf(CQ7UIBase? icon) => m_pBag.IndexOfIcon(icon);

    public PlacingAction? ActionOf(CQ7UIBase icon) =>
        BagIndexOf(icon) >= 0 ? PlacingAction.Place : IsPlaced(icon) ? PlacingAction.TakeBack : PlacingAction.None;

    /// <summary>A right click picks an item as a left one does.</summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == Q7UIDef.UIMSG_ICON_RUP ? OnIconDown(sender) : base.ReceiveMessage(sender, message);

    public override void OnRender()
    {
        if ((CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0) != _gold)
            ShowGold();
        base.OnRender();
    }

    public override void Close()
    {
        DropBag();
        base.Close();
    }

    /// <summary>Whether an icon is that of an item which was picked.</summary>
    protected virtual bool IsPlaced(CQ7UIBase icon) => false;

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
