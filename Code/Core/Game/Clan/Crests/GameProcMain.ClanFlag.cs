/*
 * Gives characters the flag and cape of their clan. A server message goes through TakeCapeAndFlag,
 * which fills the tables of the clan's paint and flag before SetFlagAndCape applies cape and
 * armband to the own character and then to the clan's others. OfflineKnightsExtSet ends in the
 * same method for one character, with values its caller already has.
 */
namespace Velquor.Core;

// A clan's flag is its standing: in training, accredited or royal. It comes together with the cape.
public partial class CGameProcMain
{
    public void OfflineKnightsExtSet(CPlayerBase player, int allianceId, byte flag, int markVersion, int capeId)
    {
        (player.m_iOfflineAllianceID, player.m_iOfflineMarkVersion) = (allianceId, markVersion);
        SetFlagAndCape(player, flag, capeId);
    }

    private void TakeCapeAndFlag(Packet pkt)
    {
        var (clan, flag, cape) = (pkt.read_short(), pkt.read_byte(), pkt.read_short());
        var paint = CPlayerBase.OfflinePaint(pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        // A cut message or a clan id below 1 changes nothing, not even the tables.
        if (IsCut(pkt) || clan < 1)
            return;
        (CPlayerBase.s_OfflineClanPaint[clan], CPlayerBase.s_OfflineClanFlag[clan]) = (paint, flag);
        if (clan == s_pPlayer!.m_InfoBase.iKnightsID)
            SetFlagAndCape(s_pPlayer, flag, cape);
        foreach (var other in OthersOfClan(clan))
            SetFlagAndCape(other, flag, cape);
    }

    private void SetFlagAndCape(CPlayerBase player, byte flag, int cape)
    {
        (player.m_iOfflineKnightsFlag, player.m_iOfflineCape) = (flag, cape);
        player.OfflineCapeApply();
        player.OfflineArmbandApply();
        if (player == s_pPlayer)
            OfflineSetKnightsPage();
    }
}
