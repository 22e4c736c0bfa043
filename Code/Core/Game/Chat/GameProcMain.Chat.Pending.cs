namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Notice(Packet pkt)
    {
    }

    public void MsgRecv_ZivadShout25(Packet pkt)
    {
    }

    public static uint ChatColor25(byte mode) => LineColor.White;

    public int Rank25_ChatRankTier(int iSenderID, int iChatRank) => CPlayerBase.NP_RANK_TIER_NONE;
}
