namespace Velquor.Core;

public sealed partial class CUIInventory
{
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

    public int GetCountInInvByID(uint item) => Array.Find(Bag, carried => carried?.GetItemID() == item)?.iCount ?? 0;

    public int GetIndexItemCount(uint item) => 0;

    public bool HasAnyItemInSlot() => false;

    public static int GosterilenAdet25(__IconItemSkill? item) => -1;

    public static bool AdetGizli82(__IconItemSkill? item) => false;

    public bool CheckWeightValidate(__IconItemSkill? item) => true;

    public void Open(int state = INV_STATE_NORMAL) => SetVisible(true);

    public void Close(bool byKey = false) => SetVisible(false);

    public void GoldUpdate()
    {
    }

    public void UpdateWeight(string text)
    {
    }

    public void ItemAdd(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, int slot)
    {
    }

    public void ItemDelete(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, int slot)
    {
    }

    public void SunucuYuvaYaziyor82(int slot, uint item)
    {
    }

    public void YuvaBosalt82(int slot) => SetBagSlot(slot, null);

    public void EsitlemeIste82()
    {
    }

    public void DurabilityChange(int slot, int durability)
    {
    }

    public void ReceiveResultFromServer(int result, int gold)
    {
    }

    public void ReplaceInventory25(__IconItemSkill?[] records)
    {
    }
}
