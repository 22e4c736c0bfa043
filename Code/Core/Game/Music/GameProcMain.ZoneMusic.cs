namespace Velquor.Core;

// Each zone has its own music, for peace and for the battles of either nation.
public partial class CGameProcMain
{
    /// <summary>Replaces both pieces of music by those of a zone, and starts that of the town.</summary>
    public void Offline2622ZoneBgm(int zone)
    {
        var row = s_pTbl_Zones.Find((uint)zone) ?? s_pTbl_Zones.Find((uint)ZoneNumber.ToClient(zone));
        s_SndMgr.ReleaseStreamObj(ref m_pSnd_Town);
        s_SndMgr.ReleaseStreamObj(ref m_pSnd_Battle);
        m_pSnd_Battle = LoopedMusic(IsDorvask ? row?.iIdk4 : row?.iIdk2, UsualBattleMusic(IsDorvask), BattleVolume);
        m_pSnd_Battle?.Stop();
        m_pSnd_Town = LoopedMusic(row?.iIdk5, TownMusic, TownVolume);
        m_pSnd_Town?.Play(delay: MusicDelay);
    }

    private static CQ7SndObj? LoopedMusic(uint? wanted, int usual, float volume)
    {
        var music = ((int?)wanted is > 0 and var id ? s_SndMgr.CreateStreamObj(id) : null) ?? s_SndMgr.CreateStreamObj(usual);
        music?.Looping(true);
        music?.SetMaxVolume(volume);
        return music;
    }
}
