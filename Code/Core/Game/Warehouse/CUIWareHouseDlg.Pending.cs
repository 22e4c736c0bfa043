/*
 * Gives the warehouse window its set of calls with almost no behaviour behind them. The methods
 * for entering, filling, counting and answering have empty bodies, so they neither change state
 * nor report anything. Only Text25 does work, by looking up a text resource.
 */
namespace Velquor.Core;

public sealed partial class CUIWareHouseDlg : CQ7UIWndBase
{
    public void MakeVip25()
    {
    }

    public void MakeClan25()
    {
    }

    public void MakeSistem79()
    {
    }

    public override void InitIconUpdate()
    {
    }

    /// <summary>
    /// Null for every icon, so the caller gets no item to highlight.
    /// </summary>
    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void UpdateWeight25(string text)
    {
    }

    public void ItemCountOK()
    {
    }

    public void ItemCountCancel()
    {
    }

    public void GoldCountToWareOK()
    {
    }

    public void GoldCountToWareCancel()
    {
    }

    public void GoldCountFromWareOK()
    {
    }

    public void GoldCountFromWareCancel()
    {
    }

    public void LeaveWareHouseState()
    {
    }

    public bool m_bCompact25;

    /// <summary>
    /// Answers false whatever the slots are, which tells the caller that nothing was put into the
    /// warehouse.
    /// </summary>
    public bool PutFromBag25(int bagSlot, int gridSlot) => false;

    /// <summary>
    /// The cast is needed because the resource lookup is given an unsigned id.
    /// </summary>
    public static string Text25(int id) => fmt.format_text_resource((uint)id);

    public void EnterWareHouseStateStart(int money)
    {
    }

    public void AddItemInWare(uint item, int durability, int count, int index)
    {
    }

    public void EnterWareHouseStateEnd()
    {
    }

    public void VipState25(bool hasPassword, bool isKeyActive, uint keyExpiry)
    {
    }

    public void EnterCompact25()
    {
    }

    public void ReceiveResultToWareMsg(int result)
    {
    }

    public void ReceiveResultFromWareMsg(int result)
    {
    }

    public void ReceiveResultWareToWareMsg(int result)
    {
    }

    public void ReceiveResultInvToInvMsg(int result)
    {
    }

    public void CompactAfterToWare25(bool ok)
    {
    }

    public void CompactAfterFromWare25(bool ok)
    {
    }
}
