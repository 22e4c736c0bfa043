namespace Velquor.Core;

// Two looping streams: the zone's own music, and that of a fight.
public partial class CGameProcMain
{
    private const int TownMusic = 20000, DorvaskBattleMusic = 20002, VantielBattleMusic = 20003;
    private const float TownVolume = 0.6f, BattleVolume = 0.8f;
    private const float MusicDelay = 3, MusicFade = 3;
    private const float BattleMusicRange = 12;

    // A hunter has found the next monster by then. Without this time each one would begin both pieces anew.
    private const float LongestLull = 12;

    /// <summary>The streams; null while music is switched off.</summary>
    public CQ7SndObj? m_pSnd_Town, m_pSnd_Battle;

    /// <summary>The rows of the sound table that <see cref="ZoneBgm25"/> last made them from.</summary>
    public int m_iSndTownID25 = -1, m_iSndBattleID25 = -1;

    private float _lastEnemyNear;

    /// <summary>Both streams in a line, for the log (kasaba: town; savaş: battle; çalıyor: playing; durgun: still).</summary>
    public string Bgm25State => $"kasaba={m_iSndTownID25}{StreamState(m_pSnd_Town)} savas={m_iSndBattleID25}{StreamState(m_pSnd_Battle)}";

    private static bool IsDorvask => s_pPlayer?.Nation() == GameDef.NATION_DORVASK;

    /// <summary>The music of a zone for a nation; the usual tracks where its row names none.</summary>
    public static (int Battle, int Town) ZoneBgmIDs25(__TABLE_ZONE zone, bool isDorvask)
    {
        var (battle, town) = isDorvask ? ((int)zone.iIdk4, (int)zone.iIdk5) : ((int)zone.iIdk2, (int)zone.iIdk3);
        return (battle > 0 ? battle : UsualBattleMusic(isDorvask), town > 0 ? town : TownMusic);
    }

    /// <summary>Plays the town music of a zone and gets its battle music ready. A stream that is the right one already stays.</summary>
    public void ZoneBgm25(__TABLE_ZONE? zone)
    {
        if (zone == null)
            return;
        var (battle, town) = ZoneBgmIDs25(zone, IsDorvask);
        if (m_pSnd_Battle == null || m_iSndBattleID25 != battle)
            ReplaceStream(ref m_pSnd_Battle, m_iSndBattleID25 = battle, BattleVolume);
        if (m_pSnd_Town == null || m_iSndTownID25 != town)
            ReplaceStream(ref m_pSnd_Town, m_iSndTownID25 = town, TownVolume);
        if (m_pSnd_Town?.IsStarted() == false)
            m_pSnd_Town.Play(null, MusicDelay);
    }

    /// <summary>Applies the current zone's music again, after the options have changed.</summary>
    public void RestartZoneBgm25() => ZoneBgm25(CQ7TerrainManager.CurrentZone());

    /// <summary>Ends the battle music once no enemy has been near for a while. Only a fight starts it.</summary>
    public void UpdateBGM()
    {
        if (m_pSnd_Battle?.IsStarted() != true)
            return;
        if (IsEnemyNear())
            _lastEnemyNear = CQ7Base.TimeGet();
        else if (CQ7Base.TimeGet() - _lastEnemyNear > LongestLull)
            PlayBGM_Town();
    }

    /// <summary>For whoever begins to fight. With no enemy near, the music would only interrupt the other.</summary>
    public void PlayBGM_Battle()
    {
        if (!IsEnemyNear())
            return;
        _lastEnemyNear = CQ7Base.TimeGet();
        CrossFade(m_pSnd_Town, m_pSnd_Battle);
    }

    public void PlayBGM_Town() => CrossFade(m_pSnd_Battle, m_pSnd_Town);

    /// <summary>Makes the streams that the zone has not made, from the usual tracks.</summary>
    public void InitStepSounds25()
    {
        if (m_pSnd_Battle == null)
            ReplaceStream(ref m_pSnd_Battle, UsualBattleMusic(IsDorvask), BattleVolume);
        if (m_pSnd_Town != null)
            return;
        ReplaceStream(ref m_pSnd_Town, TownMusic, TownVolume);
        m_pSnd_Town?.Play(null, MusicDelay);
    }

    /// <summary>Ends the music and the sounds of the weather.</summary>
    public void ReleaseSound()
    {
        ACT_WORLD?.GetSkyRef()?.ReleaseSound();
        s_SndMgr.ReleaseStreamObj(ref m_pSnd_Town);
        s_SndMgr.ReleaseStreamObj(ref m_pSnd_Battle);
    }

    private static int UsualBattleMusic(bool isDorvask) => isDorvask ? DorvaskBattleMusic : VantielBattleMusic;

    private static string StreamState(CQ7SndObj? stream) => stream?.IsStarted() == true ? "(calıyor)" : "(durgun)";

    // The new stream loops, and does not play yet.
    private static void ReplaceStream(ref CQ7SndObj? stream, int id, float volume)
    {
        s_SndMgr.ReleaseStreamObj(ref stream);
        stream = s_SndMgr.CreateStreamObj(id);
        stream?.Looping(true);
        stream?.SetMaxVolume(volume);
        stream?.Stop();
    }

    private static void CrossFade(CQ7SndObj? from, CQ7SndObj? to)
    {
        from?.Stop(MusicFade);
        if (to?.IsStarted() == false)
            to.Play(null, MusicDelay);
    }

    private static bool IsEnemyNear() => IsEnemyNear(s_pOPMgr!.m_NPCs) || IsEnemyNear(s_pOPMgr.m_UPCs);

    private static bool IsEnemyNear<T>(CIdHarita87<T> characters) where T : CPlayerBase
    {
        foreach (var (_, character) in characters)
        {
            if (s_pPlayer!.Distance(character.Position()) < BattleMusicRange && s_pPlayer.IsHostileTarget(character))
                return true;
        }
        return false;
    }
}
