namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Binds or releases the item in a cell of the bag; the key is the account's seal code, where the type needs it.</summary>
    public void MsgSend_ItemSeal25(byte type, uint item, int position, string key)
    {
        CUIItemSeal25.Await2622Answer();
        Send(Request(Packets.WIZ_ITEM_UPGRADE).U8(CUIItemUpgrade.ITEM_SEAL25).U8(type).U32(0).U32(item).U8((byte)position).Text16(key));
    }

    public void OpenItemSeal2622_25() => COffline2622ItemSeal.Open2622();

    public void OpenHermeticSeal25() => COffline2622HermeticSeal.Open2622();

    public void OpenCharSealInn25() => COffline2622CharSeal.OpenInn25();

    [Wiring(WiringGroup.Windows)]
    private void WireItemSeal()
    {
        COffline2622Seal.HostItemSeal = MsgSend_ItemSeal25;
        PanelKeys.Otherwise(OpenItemSeal2622_25, "seal");
    }
}
