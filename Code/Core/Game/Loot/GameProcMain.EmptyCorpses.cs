namespace Velquor.Core;

public partial class CGameProcMain
{
    // Somebody has taken the last of what a corpse held.
    [ExtensionMessage(HOOK_KUTU_BOS25)]
    private static void TakeEmptiedBundle(Packet pkt)
    {
        if (pkt.BytesLeft >= sizeof(int))
            s_pOPMgr?.CorpseRemoveByBundle(pkt.read_int());
    }
}
