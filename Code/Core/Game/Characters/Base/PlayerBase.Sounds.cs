using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The sounds that the frames of the animations ask for.
public partial class CPlayerBase
{
    private const int BlowSound = 100;

    /// <summary>The footsteps of the player's character while it moves; it plays them itself.</summary>
    public static CQ7SndObj? m_pSnd_MyMove;

    public CQ7SndObj? m_pSnd_Attack_0, m_pSnd_Move, m_pSnd_Struck_0, m_pSnd_Breathe_0, m_pSnd_Blow;

    /// <summary>Sounds and name exist: only characters near the player's have them.</summary>
    public bool m_bSoundAllSet;

    protected bool AtSoundFrame => m_Chr.NeedPlaySound0() || m_Chr.NeedPlaySound1();

    /// <summary>Takes the sound of attacks from a weapon; without one, from the looks.</summary>
    public void SetSoundPlug(__TABLE_ITEM_BASIC? weapon)
    {
        s_SndMgr.ReleaseObj(ref m_pSnd_Attack_0);
        if (((int?)weapon?.dwSoundID0 ?? m_pLooksRef?.iSndID_Attack0) is { } sound)
            m_pSnd_Attack_0 = CreateSound(sound);
    }

    public void TickSound()
    {
        if (m_eState == PSA_ATTACK && AtSoundFrame)
            m_pSnd_Attack_0?.Play(Position());
        if (IsMovingNow())
        {
            if (m_pSnd_Move != m_pSnd_MyMove && AtSoundFrame)
                m_pSnd_Move?.Play(Position());
        }
        else if (m_eState == PSA_DYING && m_pLooksRef != null && m_Chr.NeedPlaySound0())
        {
            s_SndMgr.PlayOnceAndRelease(rand() % 2 == 1 ? m_pLooksRef.iSndID_Dead0 : m_pLooksRef.iSndID_Dead1, Position());
        }
        else if (m_eState == PSA_BASIC && m_Chr.NeedPlaySound0())
        {
            m_pSnd_Breathe_0?.Play(Position());
        }
    }

    private static CQ7SndObj? CreateSound(int id) => s_SndMgr.CreateObj(id, CQ7SndObj.SNDTYPE_3D);

    private void CreateSounds(__TABLE_PLAYER_LOOKS looks)
    {
        m_pSnd_Move ??= CreateSound(looks.iSndID_Move);
        m_pSnd_Struck_0 ??= CreateSound(looks.iSndID_Struck0);
        m_pSnd_Breathe_0 ??= CreateSound(looks.iSndID_Breathe0);
        m_pSnd_Blow ??= CreateSound(BlowSound);
        SetSoundPlug(RightHandItem ?? LeftHandItem);
    }

    private void ReleaseSounds()
    {
        m_bSoundAllSet = false;
        s_SndMgr.ReleaseObj(ref m_pSnd_Move);
        s_SndMgr.ReleaseObj(ref m_pSnd_Attack_0);
        s_SndMgr.ReleaseObj(ref m_pSnd_Struck_0);
        s_SndMgr.ReleaseObj(ref m_pSnd_Breathe_0);
        s_SndMgr.ReleaseObj(ref m_pSnd_Blow);
    }
}
