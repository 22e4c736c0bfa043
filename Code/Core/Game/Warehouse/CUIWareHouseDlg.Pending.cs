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
}
