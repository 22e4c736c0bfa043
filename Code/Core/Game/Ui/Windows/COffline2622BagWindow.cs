using System.Globalization;

namespace Velquor.Core;

/// <summary>The base of run-time windows that show the player's bag, from which one picks items.</summary>
public class COffline2622BagWindow : COffline2622Window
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
        for (int cell = 0; cell < m_pBag.Length; cell++)
        {
            __IconItemSkill? item = COffline2622Seal.BagItem(cell);
            string number = cell.ToString(CultureInfo.InvariantCulture);
            Text("s_count_" + number, item is { iCount: > 1 } ? item.iCount.ToString(CultureInfo.InvariantCulture) : "");
            if (item == null || Find<CQ7UIArea>("a_slot_" + number) is not { m_pParent: { } parent } area) continue;

            __IconItemSkill copy = m_pBag[cell] = item.Clone(parent);
            if (copy.pUIIcon is not { } icon) continue;
            icon.SetRegion(area.m_rcRegion);
            icon.SetVisible(true);
            // Right in front of its slot, so that the count stays readable.
            parent.m_Children.Move(parent.m_Children.IndexOf(icon), parent.m_Children.IndexOf(area) - 1);
        }
        ShowGold();
    }

    /// <summary>The slot whose icon a control is, -1 for any other control.</summary>
    public int BagIndexOf(CQ7UIBase? icon) => icon == null ? -1 : Array.FindIndex(m_pBag, item => item?.pUIIcon == icon);

    public override void OnRender()
    {
        if ((CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0) != _gold) ShowGold();
        base.OnRender();
    }

    public override void Close()
    {
        DropBag();
        base.Close();
    }

    private void DropBag()
    {
        for (int cell = 0; cell < m_pBag.Length; cell++) DropIcon(ref m_pBag[cell]);
        m_iSelected = -1;
    }

    private void ShowGold()
    {
        _gold = CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0;
        Text("text_gold", Num(_gold));
    }
}
