/*
 * Builds the inventory and the question before an item is destroyed as exhibits, each filled by
 * hand with made icons instead of by messages from a server.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

internal static class InventoryExhibits
{
    [Exhibit("re_inventory", Optional = ["img_back2", "img_bar_*", "string_?", "string_??"])] // what its tooltip does without
    public static CQ7UIBase WithPanel(WholeClient client)
    {
        var inventory = new CUIInventory();
        inventory.From(@"UI\re_inventory.uif").WithIcons(Q7UIWndBaseDef.UIWND_INVENTORY);
        inventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT] = CGameProcMain.MakeInvIcon25(Sword, 1, 100);
        // Index numbers the pairs from 0, so the broth lands in bag slot 0 and the wings in slot
        // 3.
        foreach (var (slot, (number, count)) in new (uint, int)[] { (Broth, 9999), (Claw, 7), (Axe, 1), (Wings, 1) }.Index())
            inventory.SetBagSlot(slot, CGameProcMain.MakeInvIcon25(number, count, 1));
        inventory.InitIconUpdate();
        inventory.Offline2622ShowCos(true);
        inventory.Open();
        return inventory;
    }

    [Exhibit("re_trademessagebox")]
    public static CQ7UIBase Destroying(WholeClient client)
    {
        // The icon is made just to read the item's name from it.
        CUIItemDestroyConfirm25.Open25(null, CGameProcMain.MakeInvIcon25(700003000, 1, 1)!.pItemBasic!.szName);
        return CUIItemDestroyConfirm25.Instance!;
    }
}
