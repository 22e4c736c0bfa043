namespace Velquor.Core;

/// <summary>A copy of the bag from which the player picks the one item that is to be sealed or released.</summary>
/// <param name="slotArea">The id of the area that shows the picked item.</param>
/// <param name="resultArea">The id of the area that shows what became of it.</param>
public abstract class SealPickWindow(string slotArea, string? resultArea) : COffline2622BagWindow
{
    protected const int MoveBar = 50;

    /// <summary>The text that asks for an item first.</summary>
    public const uint TextPickOne = 19007;

    public __IconItemSkill? m_pOnSlot;
    public __IconItemSkill? m_pResult;

    /// <summary>The copy of the picked item in the bag.</summary>
    protected __IconItemSkill? Selected => m_pBag.ElementAtOrDefault(m_iSelected);

    /// <summary>Picks the item of a bag slot, if the window takes it; -1 picks none.</summary>
    public virtual void Select(int cell)
    {
        DropIcon(ref m_pOnSlot);
        m_iSelected = -1;
        if (m_pBag.ElementAtOrDefault(cell) is not { } item || Find(slotArea) == null)
            return;
        if (Refusal(item) is { } why)
            SystemMsg(why);
        else
            (m_iSelected, m_pOnSlot) = (cell, CopyOver(slotArea, item));
    }

    public override void Close()
    {
        ClearPick();
        base.Close();
    }

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon) =>
        icon == m_pOnSlot?.pUIIcon ? m_pOnSlot
        : icon == m_pResult?.pUIIcon ? m_pResult
        : BagIndexOf(icon) is >= 0 and var cell ? m_pBag[cell] : null;

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_ok")
            Confirm();
        else if (id == "btn_cancel")
            Cancel();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnIconDown(CQ7UIBase icon)
    {
        if (BagIndexOf(icon) is >= 0 and var cell)
        {
            DropIcon(ref m_pResult);
            Select(cell);
        }
        else if (icon == m_pOnSlot?.pUIIcon)
            Select(-1);
        else
            return false;
        return true;
    }

    protected override bool IsPlaced(CQ7UIBase icon) => icon == m_pOnSlot?.pUIIcon;

    protected override void TakeBack(int slot)
    {
        if (slot == m_iSelected)
            Select(-1);
    }

    /// <summary>Gives the bag's item the flag that the server has granted.</summary>
    protected static void SetFlag(uint number, int cell, byte flag)
    {
        var item = COffline2622Seal.BagItem(cell);
        if (item?.GetItemID() == number)
            item.byFlag25 = flag;
        // The player has moved something meanwhile, so only the server knows which item it was.
        if (item?.GetItemID() != number || s_bWaitFromServer)
            CGameProcedure.s_pProcMain?.m_pUIInventory.Settle();
    }

    protected static void Tell(uint text) => SystemMsg(COffline2622Seal.Txt(text));

    /// <summary>Why the window does not take an item; null when it does.</summary>
    protected abstract string? Refusal(__IconItemSkill item);

    protected abstract void Confirm();

    protected virtual void Cancel() => ClearPick();

    protected void OpenWithBag()
    {
        FillBag();
        Select(-1);
        Show("group_fx", false);
        Open();
    }

    /// <summary>Shows what became of an item, unless the player has picked the next one meanwhile.</summary>
    protected void ShowResult(int cell)
    {
        if (!m_bVisible)
            return;
        FollowBag();
        if (m_iSelected >= 0 && m_iSelected != cell)
        {
            Select(m_iSelected); // it may cost what the last one has left
            return;
        }
        ClearPick();
        if (resultArea != null && m_pBag.ElementAtOrDefault(cell) is { } item)
            m_pResult = CopyOver(resultArea, item);
    }

    private void ClearPick()
    {
        Select(-1);
        DropIcon(ref m_pResult);
    }

    private __IconItemSkill? CopyOver(string id, __IconItemSkill item)
    {
        if (Find(id) is not { } area)
            return null;
        var copy = item.Clone(this);
        copy.pUIIcon?.SetRegion(area.m_rcRegion);
        copy.pUIIcon?.m_rcMovable = area.m_rcRegion;
        copy.pUIIcon?.SetVisible(true);
        return copy;
    }
}
