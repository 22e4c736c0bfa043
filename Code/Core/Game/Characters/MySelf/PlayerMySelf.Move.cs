using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Walking, running and turning, by keys or towards a goal.
public sealed partial class CPlayerMySelf
{
    private const float WalkSpeed = 1.5f;
    private const float RunSpeed = 4.5f;
    private const float TurboFactor = 10;
    private const float BesideFriend = 0.8f;

    /// <summary>A factor on the speed, for operators.</summary>
    public static float s_fOfflineGmSpeed = 1;

    public bool m_bRunning;

    /// <summary>Goes forward without a key held.</summary>
    public bool m_bMoveContinous;

    public bool m_bTempMoveTurbo;

    /// <summary>Steers to the character <see cref="m_iMoveTarget"/> or, when that is -1, to <see cref="m_vTargetPos"/>.</summary>
    public bool m_bTargetOrPosMove;

    public int m_iMoveTarget = -1;
    public __Vector3 m_vTargetPos;

    // Half a metre before the corner of a wall, that is still in the way to the next one.
    private static float GoalReached => WayRound.IsLeading ? 0.1f : 0.5f;

    private bool IsHeadingForPlace => m_bTargetOrPosMove && m_iMoveTarget < 0;

    private float ForwardSpeed => (m_bRunning ? RunSpeed : WalkSpeed) * m_fMoveDelta;

    public bool IsRunning() => m_bRunning;

    public void SetMoveTargetID(int iID)
    {
        m_iMoveTarget = iID;
        m_bTargetOrPosMove = true;
    }

    public void SetMoveTargetPos(__Vector3 vPos)
    {
        m_vTargetPos = vPos;
        SetMoveTargetID(-1);
    }

    /// <summary>Where the character will be after some seconds if it goes on as it does.</summary>
    public __Vector3 NextPos(float fTimeAfter) => Position() + Direction() * (m_fMoveSpeedPerSec * fTimeAfter);

    /// <summary>How long the character takes for a way straight ahead.</summary>
    public float SecondsFor(float way) => way / ForwardSpeed;

    /// <summary>Turns for the time of this frame.</summary>
    public void RotAdd(float fRotRadianPerSec)
    {
        m_fYawCur += fRotRadianPerSec * s_fSecPerFrm;
        if (MathF.Abs(m_fYawCur) >= MathF.Tau)
            m_fYawCur -= MathF.CopySign(MathF.Tau, m_fYawCur);
        m_fYawToReach = m_fYawCur;
    }

    /// <summary>Changes between walking and running; true when it runs from now on.</summary>
    public bool ToggleRunMode()
    {
        var wasGoing = m_eStateMove == ForwardMove();
        m_bRunning = !m_bRunning;
        if (wasGoing)
        {
            m_eStateMove = ForwardMove();
            PlayForwardMove();
        }
        return m_bRunning;
    }

    /// <summary>Starts or ends going forward without a key held. It does not start against a wall.</summary>
    public void ToggleMoveMode()
    {
        m_bMoveContinous = !m_bMoveContinous;
        AnimationClear();
        if (m_bMoveContinous)
        {
            m_eStateMove = ForwardMove();
            if (MoveSpeedCalculationAndCheckCollision() != 0)
            {
                PlayForwardMove();
                return;
            }
            m_bMoveContinous = false;
        }
        m_eStateMove = PSM_STOP;
        m_eState = PSA_BASIC;
        m_Chr.AniCurSet(JudgeAnimationBreath(), false, FLT_MIN, 0, true);
    }

    /// <summary>Makes the step of this frame and gives its speed: negative backwards, 0 when something is in the way.</summary>
    public float MoveSpeedCalculationAndCheckCollision()
    {
        var speed = m_eStateMove switch
        {
            PSM_WALK => WalkSpeed,
            PSM_RUN => RunSpeed,
            PSM_WALK_BACKWARD => -WalkSpeed,
            _ => 0,
        };
        m_fMoveSpeedPerSec = speed * m_fMoveDelta * (m_bTempMoveTurbo ? TurboFactor : 1) * s_fOfflineGmSpeed;
        if (IsHeadingForPlace)
            m_fMoveSpeedPerSec = MathF.Min(m_fMoveSpeedPerSec, Away(m_vTargetPos) / s_fSecPerFrm); // a long frame does not carry it past
        if (CheckCollision())
        {
            Main?.CommandMove(MD_STOP, true);
            m_fMoveSpeedPerSec = 0;
        }
        return m_fMoveSpeedPerSec;
    }

    /// <summary>Faces the goal and stops there. An enemy is attacked as soon as it is within reach.</summary>
    public void TargetOrPosMove()
    {
        if (!m_bTargetOrPosMove)
            return;
        var target = s_pOPMgr?.CharacterGetByID(m_iMoveTarget, true);
        m_vTargetPos = target?.Position() ?? m_vTargetPos with { y = Position().y };
        var distance = Distance(m_vTargetPos);
        if (IsHeadingForPlace && distance < GoalReached)
        {
            StopAndTell(); // he goes on looking ahead
            return;
        }
        if (IsHeadingForPlace && !WayRound.IsLeading)
            FaceWayTo(m_vTargetPos);
        else
            RotateAlong(m_vTargetPos - Position(), true);
        if (target == null)
        {
            if (m_iMoveTarget >= 0)
                StopAndTell();
        }
        else if (HasComeTo(target))
        {
            Main?.CommandEnableAttackContinous(true, target);
            StopAndTell();
        }
    }

    // An enemy is near enough for a shot; with anybody else one wants to talk.
    private bool HasComeTo(CPlayerBase target) => IsHostileTarget(target) ? IsWithinReach(target) : DistanceExceptRadius(target) <= BesideFriend;

    private float Away(__Vector3 place) => Distance(place with { y = Position().y });

    private byte ForwardMove() => m_bRunning ? PSM_RUN : PSM_WALK;

    private void PlayForwardMove() => m_Chr.AniCurSet(m_bRunning ? ANI_RUN : ANI_WALK, false, FLT_MIN, 0, true);

    private void StopAndTell()
    {
        ActionMove(PSM_STOP);

        // The height still settles, which is reported too. With the old speed the others would see the character run on.
        m_fMoveSpeedPerSec = 0;
        Main?.MsgSend_Move(false, false);
    }

    private void TickMove()
    {
        if (!IsMovingNow())
        {
            m_pSnd_MyMove = null;
            m_fMoveSpeedPerSec = 0;
            m_bMoveContinous = m_bTargetOrPosMove = false; // who stands has no way to go on, whatever has ended it: a click begins only a new one
            ForgetSideAlong();
            return;
        }
        if (MoveSpeedCalculationAndCheckCollision() == 0)
            StopAndTell();
        m_pSnd_MyMove = m_pSnd_Move;
        if (AtSoundFrame)
            m_pSnd_MyMove?.Play(Position());
        TargetOrPosMove();
    }
}
