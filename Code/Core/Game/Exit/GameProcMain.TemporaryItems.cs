namespace Velquor.Core;

// The items whose time runs out, of which the exit menu warns.
public partial class CGameProcMain
{
    [Wiring(WiringGroup.Extension)]
    private void WireTemporaryItems() => CUIExitMenu.HostTempItems = () => Send(Hook(HOOK_TEMPITEMS));

    [ExtensionMessage(HOOK_TEMPITEMS)]
    private void TakeTemporaryItems(Packet pkt)
    {
        var items = pkt.ReadRows(pkt.read_byte(), 11, row => new CUIExitMenu.TempItem(row.read_byte(), row.read_uint(), row.read_ushort(), row.read_uint()));
        CUIExitMenu.TempItems(items);
        ItemList25_Temp(items);
    }
}
