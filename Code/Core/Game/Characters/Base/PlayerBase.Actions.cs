using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The two state machines, what a character does and how it moves, and the queue of their animations.
public partial class CPlayerBase
{
    private const float GuardHoldTime = 1.5f;

    // How long an action lasts when the files of the model are missing; without an end nobody would finish a cast or die.
    private const float UnanimatedActionTime = 1;

    /// <summary>[now, wanted]: not 0 where one action may follow the other.</summary>
    public static readonly int[,] sTableAction =
    {
        // basic, attack, guard, struck, dying, dead, casting, sitting
        { 1, 1, 1, 1, 1, 0, 1, 1 },
        { 1, 1, 0, 0, 1, 0, 1, 0 },
        { 1, 1, 1, 0, 1, 0, 1, 0 },
        { 1, 1, 1, 1, 1, 0, 1, 0 },
        { 0, 0, 0, 0, 0, 1, 0, 0 },
        { 0, 0, 0, 0, 0, 0, 0, 0 },
        { 1, 0, 0, 0, 1, 1, 1, 0 },
        { 1, 0, 0, 0, 1, 0, 0, 0 },
    };

    /// <summary>The same for the ways of moving.</summary>
    public static readonly int[,] sStateTableMove =
    {
        { 0, 1, 1, 1 },
        { 1, 0, 1, 1 },
        { 1, 1, 0, 1 },
        { 1, 1, 1, 0 },
    };

    /// <summary>"Don't cut animations": an attack or cast plays to its end, at its own speed.</summary>
    public static bool s_bAniKesme85 = true;

    /// <summary>What plays after the current animation.</summary>
    public readonly Queue<short> m_AnimationDeque = new();

    public byte m_eState, m_eStatePrev;

    /// <summary>The action that begins when the animation ends.</summary>
    public byte m_eStateNext;

    public byte m_eStateMove;
    public sbyte m_eStateDying = PSD_UNKNOWN;
    public float m_fTimeDying;

    /// <summary>Seconds since the server told of the death; 0 for the living.</summary>
    public float m_fTimeAfterDeath;

    /// <summary>Where the killing blow came from; the body slides the other way.</summary>
    public __Vector3 m_vDirDying = new(0, 0, 1);

    public bool m_bAnimationChanged;

    /// <summary>"Animation queued": standing still waits for an attack or cast to play out.</summary>
    public bool m_bAniKuyruk85;

    /// <summary>Factors on the speed of attacking and of moving.</summary>
    public float m_fAttackDelta = 1, m_fMoveDelta = 1;

    private float _unanimatedTimeLeft;

    // A beast's shape has none for what people cast: it would go on breathing, and the cast end with a breath.
    private bool HasAnimation => m_Chr.m_FrmCtrl.pAniData != null && m_Chr.Joint() != null
        && (m_eState != PSA_SPELLMAGIC || m_Chr.AniCtrl()?.DataGet(m_iMagicAni) != null);

    private bool HasAnimationEnded => HasAnimation ? m_Chr.IsAnimEnd() : _unanimatedTimeLeft <= 0;

    public byte State() => m_eState;

    public byte StateMove() => m_eStateMove;

    public bool IsAlive() => !IsDead();

    public bool IsDead() => m_eState is PSA_DYING or PSA_DEATH;

    public bool IsMovingNow() => m_eStateMove is PSM_WALK or PSM_RUN or PSM_WALK_BACKWARD;

    public bool IsAnimationChange() => m_bAnimationChanged;

    public int AnimationCountRemain() => m_AnimationDeque.Count + 1;

    public void AnimationClear() => m_AnimationDeque.Clear();

    /// <summary>Begins an action (PSA_) if it may follow the current one. Forced, it always does and shows its end.</summary>
    public bool Action(byte state, bool bLooping, CPlayerBase? target = null, bool bForceSet = false) =>
        Action(state, bLooping, target, bForceSet, stopUpperBody: true);

    /// <summary>Sits down or stands up, also out of a blow or a cast, which sitting does not follow by itself.</summary>
    public void ChangePosture(bool sits, bool immediately = false)
    {
        var posture = sits ? PSA_SITDOWN : PSA_BASIC;
        if (!Action(posture, true, null, immediately) && IsAlive())
            Action(posture, true, null, true);
    }

    /// <summary>Changes the way of moving, a PSM_ of <see cref="GameDef"/>. What the upper body does plays on.</summary>
    public bool ActionMove(byte move)
    {
        if (IsDead() || move >= PSM_COUNT || sStateTableMove[m_eStateMove, move] == 0)
            return false;
        m_eStateMove = move;
        m_eStateNext = m_eState;
        var animation = JudgeAnimationMove();
        Action(PSA_BASIC, true, null, false, stopUpperBody: false);
        AnimationClear();
        m_Chr.AniCurSet(animation, false, FLT_MIN, 0, false);
        return true;
    }

    /// <summary>Falls in one of the ways PSD_ of <see cref="GameDef"/>, by a blow that came from a direction.</summary>
    public void ActionDying(int kind, __Vector3 direction)
    {
        ActionMove(PSM_STOP);
        Action(PSA_DYING, false);
        m_eStateDying = (sbyte)kind;
        m_fTimeDying = 0;
        m_vDirDying = direction;
        var animation = kind switch
        {
            PSD_KNOCK_DOWN => IsNpcRace ? ANI_NPC_DEAD1 : ANI_DEAD_KNOCKDOWN,
            PSD_DISJOINT => IsNpcRace ? ANI_NPC_DEAD1 : ANI_DEAD_ROLL,
            _ => IsNpcRace ? ANI_NPC_DEAD0 : ANI_DEAD_NEATLY,
        };
        m_Chr.AniCurSet(animation, true, FLT_MIN, 0, true);
    }

    /// <summary>Plays an animation now, or after those that wait.</summary>
    public void AnimationAdd(int animation, bool bImmediately)
    {
        if (!bImmediately)
        {
            m_AnimationDeque.Enqueue((short)animation);
            return;
        }
        AnimationClear();
        StopWaitingForIdle();
        m_Chr.AniCurSet(animation, false, FLT_MIN, 0, true);
        m_bAniKuyruk85 = !IsNpcRace && m_eStateMove == PSM_STOP && m_eState <= PSA_ATTACK;
    }

    /// <summary>Plays on, and at the end of an animation starts the next of the queue or the next action.</summary>
    public void TickAnimation()
    {
        var speed = AnimationSpeed();
        DebugUtils.__ASSERT(speed is >= 0.1f and < 10, "Invalid Animation Speed Delta!!!");
        m_Chr.AniSpeedDeltaSet(speed);
        m_Chr.Tick(My3D.FRAME_SELFPLAY);
        if (m_eState == PSA_DYING && m_Chr.m_nLOD < 0)
            m_Chr.TickAnimationFrame(); // or who falls unseen would be no corpse, with nothing to loot, until somebody looks there
        if (_unanimatedTimeLeft > 0)
            _unanimatedTimeLeft -= s_fSecPerFrm;

        m_bAnimationChanged = HasAnimationEnded;
        if (!m_bAnimationChanged)
            return;
        if (m_AnimationDeque.TryDequeue(out var next))
            m_Chr.AniCurSet(next, false, FLT_MIN, 0, true);
        else
            Action(m_eStateNext, true, TargetPointerCheck(true));
    }

    private float AnimationSpeed()
    {
        if (IsMovingNow())
            return m_fMoveDelta;
        if (m_eState == PSA_SPELLMAGIC && CastSkill25 != NoSkill)
            return CastAniSpeed25();
        return m_eState == PSA_ATTACK && !YayTakili81() ? m_fAttackDelta : 1;
    }

    private bool Action(byte state, bool looping, CPlayerBase? target, bool forced, bool stopUpperBody)
    {
        if (state >= PSA_COUNT || (!forced && sTableAction[m_eState, state] == 0))
            return false;
        var previous = m_eState;
        m_eState = m_eStateNext = state;
        if (state == PSA_BASIC && !forced && MayWaitForIdle() && (m_bAniKuyruk85 || previous is PSA_ATTACK or PSA_SPELLMAGIC))
        {
            m_bAniKuyruk85 = true;
            m_Chr.m_FrmCtrl.fFreezeTime = 0;
            return true;
        }
        StopWaitingForIdle();
        if (state == PSA_ATTACK && previous == PSA_ATTACK && !looping && HasAnimation)
        {
            if (!m_Chr.HasStruck())
            {
                m_eStateNext = PSA_BASIC;
                return true; // the blow that is on its way shows both
            }
            StrikeAnew();
        }

        if (state == PSA_DEATH)
        {
            if (forced)
                m_Chr.AniFixToLastFrame(JudgeAnimationDying());
            RegenerateCollisionMesh();
            return true;
        }
        // A single blow is the server's word, also between two who are enemies only to each other.
        if (state == PSA_ATTACK && looping && target != null && !IsHostileTarget(target))
            return false;

        if (state is PSA_GUARD or PSA_STRUCK or PSA_SPELLMAGIC || (state == PSA_ATTACK && !looping))
            m_eStateNext = PSA_BASIC;
        else if (state == PSA_DYING)
            (m_eStateNext, m_eStateMove) = (PSA_DEATH, PSM_STOP);
        Play(AnimationOf(state, previous, target), forced, stopUpperBody);
        return true;
    }

    private bool MayWaitForIdle() => s_bAniKesme85 && !IsNpcRace && m_eStateMove == PSM_STOP && HasAnimation && !m_Chr.IsAnimEnd();

    // The model would not start the animation that was waited for a second time.
    private void StopWaitingForIdle()
    {
        if (m_bAniKuyruk85)
            m_Chr.m_FrmCtrl.iAni = ANI_UNKNOWN;
        m_bAniKuyruk85 = false;
    }

    // Each blow is shown, also while the last one plays out with the same animation.
    private void StrikeAnew() => (IsMovingNow() && !IsNpcRace ? m_Chr.m_FrmCtrlUpper : m_Chr.m_FrmCtrl).iAni = ANI_UNKNOWN;

    private ActionAnimation AnimationOf(byte state, byte previous, CPlayerBase? target) => state switch
    {
        PSA_ATTACK when target == null => new(ANI_UNKNOWN),
        PSA_ATTACK when IsNpcRace || !IsMovingNow() => new(JudgeAnimationAttack()),
        PSA_ATTACK => new(RightHandItem != null ? ANI_ATTACK_WITH_WEAPON_WHEN_MOVE : ANI_ATTACK_WITH_NAKED_WHEN_MOVE, UpperBody: true),
        PSA_GUARD => new(JudgeAnimationGuard(), UpperBody: !IsNpcRace, Hold: GuardHoldTime),
        PSA_STRUCK => new(JudgeAnimationStruck(), UpperBody: !IsNpcRace),
        PSA_DYING => new(JudgeAnimationDying(), Once: true),
        PSA_SPELLMAGIC => new(JudgetAnimationSpellMagic(), Once: true, Hold: m_fCastFreezeTime),
        PSA_SITDOWN => new(ANI_SITDOWN, Once: true, Then: ANI_SITDOWN_BREATH),
        _ when previous == PSA_SITDOWN && m_eStateMove == PSM_STOP => new(ANI_STANDUP, Once: true, Then: JudgeAnimationBreath()),
        _ => new(JudgeAnimationMove()),
    };

    private void Play(ActionAnimation animation, bool forced, bool stopUpperBody)
    {
        AnimationClear();
        if (animation.Then != ANI_UNKNOWN)
            m_AnimationDeque.Enqueue(animation.Then);
        _unanimatedTimeLeft = UnanimatedActionTime + animation.Hold;

        if (forced)
        {
            m_Chr.m_FrmCtrl.Init();
            m_Chr.AniCurSet(animation.Number, animation.Once, 0, animation.Hold, true);
            if (m_Chr.m_FrmCtrl.pAniData is { } data)
                m_Chr.m_FrmCtrl.fFrmCur = data.fFrmEnd;
        }
        else if (animation.UpperBody)
        {
            m_Chr.AniUpperSet(animation.Number, animation.Hold);
        }
        else
        {
            m_Chr.AniCurSet(animation.Number, animation.Once, FLT_MIN, animation.Hold, stopUpperBody);
        }
    }

    private void ResetActions()
    {
        AnimationClear();
        m_eState = m_eStateNext = PSA_BASIC;
        m_eStateMove = PSM_STOP;
        m_eStateDying = PSD_UNKNOWN;
        m_fTimeDying = m_fTimeAfterDeath = m_fCastFreezeTime = _unanimatedTimeLeft = 0;
        m_fAttackDelta = m_fMoveDelta = 1;
        m_vDirDying = new(0, 0, 1);
        m_bAnimationChanged = m_bAniKuyruk85 = false;
        m_dwCastSkill25 = m_dwCastAniSkill25 = NoSkill;
    }

    /// <summary>What an action plays: on which part of the body, how long its last frame is held, and what follows.</summary>
    private readonly record struct ActionAnimation(
        short Number, bool UpperBody = false, bool Once = false, float Hold = 0, short Then = ANI_UNKNOWN);
}
