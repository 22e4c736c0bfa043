namespace Velquor.Core;

public partial class CGameProcMain
{
    [Wiring(WiringGroup.Windows)]
    private void WireItemSeal() => COffline2622Seal.HostItemSeal = MsgSend_ItemSeal25;
}
