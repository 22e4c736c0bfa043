using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The sounds that the frames of the animations ask for.
public partial class CPlayerBase
{
    private const int BlowSound = 100;

    /// <summary>The footsteps of the player's character while it moves; it plays them itself.</summary>
    public static CQ7SndObj? m_pSnd_MyMove;

    /// <summary>Sounds and name exist: only characters near the player's have them.</summary>
    public bool m_bSoundAllSet;

    private int _attackSound;

    // All are looked up each time, because the player may switch the sounds on at any moment.
    public CQ7SndObj? m_pSnd_Attack_0 => SoundOf(_attackSound);

    public CQ7SndObj? m_pSnd_Move => SoundOf(m_pLooksRef?.iSndID_Move);

    public CQ7SndObj? m_pSnd_Struck_0 => SoundOf(m_pLooksRef?.iSndID_Struck0);

    public CQ7SndObj? m_pSnd_Breathe_0 => SoundOf(m_pLooksRef?.iSndID_Breathe0);

    public CQ7SndObj? m_pSnd_Blow => SoundOf(BlowSound);

    protected bool AtSoundFrame => m_Chr.NeedPlaySound0() || m_Chr.NeedPlaySound1();

    /// <summary>Takes the sound of attacks from a weapon; without one, from the looks.</summary>
    public void SetSoundPlug(__TABLE_ITEM_BASIC? weapon) => _attackSound = (int?)weapon?.dwSoundID0 ?? m_pLooksRef?.iSndID_Attack0 ?? 0;

    /// <summary>Takes it from what the hands hold now.</summary>
    public void RefreshAttackSound() => SetSoundPlug(RightHandItem ?? LeftHandItem);

    public void TickSound()
    {
        if (m_eState == PSA_ATTACK && AtSoundFrame)
            m_pSnd_Attack_0?.Play(Position());
        if (IsMovingNow())
        {
            if (AtSoundFrame && m_pSnd_Move is { } steps && steps != m_pSnd_MyMove)
                steps.Play(Position());
        }
        else if (m_eState == PSA_DYING && m_pLooksRef != null && m_Chr.NeedPlaySound0())
        {
            if (m_Chr.m_nLOD < 0)
                return; // as all that happens out of view
            s_SndMgr.PlayOnceAndRelease(rand() % 2 == 1 ? m_pLooksRef.iSndID_Dead0 : m_pLooksRef.iSndID_Dead1, Position());
        }
        else if (m_eState == PSA_BASIC && m_Chr.NeedPlaySound0())
        {
            m_pSnd_Breathe_0?.Play(Position());
        }
    }

    private void ForgetSounds() => (m_bSoundAllSet, _attackSound) = (false, 0);

    private CQ7SndObj? SoundOf(int? id) => m_bSoundAllSet && id is { } known ? s_SndMgr.CreateObj(known, CQ7SndObj.SNDTYPE_3D) : null;

    private void LoadSounds(__TABLE_PLAYER_LOOKS looks)
    {
        RefreshAttackSound();
        foreach (var sound in (ReadOnlySpan<int>)[looks.iSndID_Move, _attackSound, looks.iSndID_Struck0, looks.iSndID_Breathe0, BlowSound])
            s_SndMgr.Preload25(sound);
    }
}
