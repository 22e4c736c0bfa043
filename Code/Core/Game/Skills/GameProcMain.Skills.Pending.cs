namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineMsgRecv_MagicB(byte sub, Packet pkt)
    {
    }

    public bool OfflineStateTransform(CPlayerBase player, int state) => false;

    public static bool s_bBuyuIz25;
}
