namespace Velquor.Core;

public sealed partial class CUIInventory : CQ7UIWndBase
{
    public readonly __IconItemSkill?[] m_pMySlot = new __IconItemSkill?[GameDef.ITEM_SLOT_COUNT];
    public readonly __IconItemSkill?[] m_pMyInvWnd = new __IconItemSkill?[28];
    public bool m_bDestoyDlgAlive;
    public CUIImageTooltipDlg? m_pUITooltipDlg;

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void ReleaseItem()
    {
    }

    public void LoadCos25(__Item25[] extra)
    {
    }

    public int GetCountInInvByID(uint item) => Array.Find(m_pMyInvWnd, carried => carried?.GetItemID() == item)?.iCount ?? 0;

    public int GetIndexItemCount(uint item) => 0;
}
