using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>A character that the server moves: it walks to the last position that it was told.</summary>
public partial class CPlayerNPC : CPlayerBase
{
    // An NPC is told where it will be this much later, and takes a little longer so that it need not wait there.
    private const float NpcMoveInterval = 1.5f;
    private const float NpcSpeedFactor = 0.85f;

    // A player walks on this much longer than the next report should take.
    private const float ExtrapolationGrace = 0.25f;
    private const float ShortestReportedStep = 0.01f;

    // At a stop, a player jumps a gap below the first and closes a larger one within the second.
    private const float StopSnapDistance = 0.25f;
    private const float StopCatchUpTime = 0.1f;
    private const float StaleMoveTime = 0.15f;

    private const float RunSpeed = 3;
    private const float LongestStepBack = 2;
    private const float HighestStep = 1;
    private const uint InfoColor = 0xFF00FF00;

    public int m_iNpcType25;
    public int m_iNpcProto25;

    /// <summary>The row of the table of names; -1 when the server sent the name.</summary>
    public int m_iNpcKind85 = -1;

    // Dead reckoning of players: the report before the last, the way and speed since, and until when they go on so (0: not at all).
    public __Vector3 m_vDrPrevServer, m_vDrDir;
    public float m_fDrSpeed, m_fDrUntil;

    /// <summary>The seconds between two reports of a player's moves.</summary>
    public float m_fMoveInterval25 = 0.1f;

    public float m_fLastStop25 = -1;

    // Whether a player has stopped, and is only taken to the place of it.
    private bool _hasStopped;

    /// <summary>"Game master's information, id": the id that the line for operators was written for.</summary>
    public int m_iGmBilgiKimlik80 = int.MinValue;

    public CPlayerNPC()
    {
        m_ePlayerType = PLAYER_NPC;
        m_vPosFromServer = Position();
    }

    private bool IsPlayer => m_ePlayerType == PLAYER_OTHER;

    /// <summary>Takes an order of the server. Speed or mode 0 is a stop, a negative speed walks backwards.</summary>
    public void MoveTo(float fPosX, float fPosY, float fPosZ, float fSpeed, int iMoveMode)
    {
        m_vPosFromServer = new __Vector3(fPosX, fPosY, fPosZ);
        if (m_pShapeExtraRef != null)
            return;
        var distance = WayLeft().Magnitude();
        _hasStopped = IsPlayer && (fSpeed == 0 || iMoveMode == 0);
        if (fSpeed != 0 && iMoveMode != 0)
        {
            if (IsPlayer)
                Extrapolate(MathF.Abs(fSpeed));
            var speed = IsPlayer ? distance / m_fMoveInterval25 : NpcSpeedFactor * distance / NpcMoveInterval;
            m_fMoveSpeedPerSec = fSpeed < 0 || MakesRoom(distance) ? -speed : speed;
        }
        else if (IsPlayer)
        {
            StopWithin(distance);
        }
    }

    /// <summary>False for a compact move record that was still on its way when a stop arrived.</summary>
    public bool AcceptSeqMove25(byte echo, float fSpeed) =>
        echo == 1 || fSpeed == 0 || m_fLastStop25 < 0 || TimeGet() - m_fLastStop25 > StaleMoveTime;

    public override void Tick()
    {
        if (m_pShapeExtraRef == null)
        {
            if (FallsUnstruck)
                Action(PSA_DYING, false);
            else if (m_fTimeAfterDeath <= 0)
                TickAlive();
        }
        base.Tick();
    }

    /// <summary>An operator also sees the id above the character.</summary>
    public override void SetSoundAndInitFont(uint dwFontFlag = 0)
    {
        base.SetSoundAndInitFont(dwFontFlag);
        if (IsPlayer || s_pPlayer?.m_InfoBase.iAuthority != AUTHORITY_MANAGER || (m_pInfoFont != null && m_iGmBilgiKimlik80 == IDNumber()))
            return;
        m_iGmBilgiKimlik80 = IDNumber();
        InfoStringSet(FormattableString.Invariant($"ID({IDNumber()}) : TYPE({0})"), InfoColor);
    }

    /// <summary>The frame of a character that follows no orders.</summary>
    protected void TickInPlace() => base.Tick();

    // One that stood too close to the player whom it fights steps back, and would turn its tail on him.
    private bool MakesRoom(float distance) => !IsPlayer && distance < LongestStepBack && CPlayerMySelf.IsStruckBy(this)
        && Flat(m_vPosFromServer - s_pPlayer!.Position()).Magnitude() > Flat(Position() - s_pPlayer.Position()).Magnitude();

    private __Vector3 WayLeft() => Flat(m_vPosFromServer - Position());

    private void Extrapolate(float speed)
    {
        var step = Flat(m_vPosFromServer - m_vDrPrevServer);
        if (step.Magnitude() > ShortestReportedStep && m_vDrPrevServer.Magnitude() != 0)
        {
            m_vDrDir = Unit(step);
            m_fDrSpeed = speed;
            m_fDrUntil = TimeGet() + m_fMoveInterval25 + ExtrapolationGrace;
        }
        m_vDrPrevServer = Flat(m_vPosFromServer);
    }

    private void StopWithin(float distance)
    {
        m_fLastStop25 = TimeGet();
        m_fDrUntil = 0;
        m_vDrPrevServer = Flat(m_vPosFromServer);
        if (distance >= StopSnapDistance)
        {
            m_fMoveSpeedPerSec = MathF.Max(m_fDrSpeed, distance / StopCatchUpTime);
            return;
        }
        m_fMoveSpeedPerSec = 0;
        Arrive();
    }

    private void TickAlive()
    {
        if (IsPlayer && m_fDrUntil > 0 && TimeGet() < m_fDrUntil && WayLeft().Magnitude() < m_fDrSpeed * s_fSecPerFrm * 2)
        {
            m_fMoveSpeedPerSec = m_fMoveSpeedPerSec < 0 ? -m_fDrSpeed : m_fDrSpeed;
            m_vPosFromServer += m_vDrDir * (m_fDrSpeed * s_fSecPerFrm);
        }
        if (WayLeft() is { x: not 0 } or { z: not 0 })
            WalkOn();
        else
            Go(PSM_STOP);
        AllocProbe.Isaret("npc hareket");
        if (m_eState is PSA_ATTACK or PSA_SPELLMAGIC)
            ProcessAttack(TargetPointerCheck(false));
    }

    private void WalkOn()
    {
        var way = WayLeft();
        if (m_fMoveSpeedPerSec == 0)
            m_fMoveSpeedPerSec = way.Magnitude();
        var speed = MathF.Abs(m_fMoveSpeedPerSec);
        if (way.Magnitude() < speed * s_fSecPerFrm)
        {
            Arrive();
            return;
        }
        var backwards = m_fMoveSpeedPerSec < 0;
        if (!_hasStopped) // he has mostly walked on beyond that place, and would turn his back
            RotateAlong(backwards ? way * -1 : way, false);
        Go(backwards ? PSM_WALK_BACKWARD : speed < RunSpeed * (IsPlayer ? 1 : m_Chr.Radius()) ? PSM_WALK : PSM_RUN);
        StepTo(Position() + Unit(way) * (speed * s_fSecPerFrm));
    }

    private void Arrive()
    {
        StepTo(m_vPosFromServer with { y = Position().y });
        Go(PSM_STOP);
    }

    private void Go(byte move)
    {
        var strikes = m_eState == PSA_ATTACK;
        if (strikes && IsNpcRace && m_Chr.m_nLOD >= 0)
            return; // a creature strikes with its whole body, and shows that before it stops or sets out; out of view nothing plays
        if (_hasStopped && m_eState is PSA_SPELLMAGIC or PSA_SITDOWN)
        {
            m_eStateMove = PSM_STOP; // he has begun that where he stopped, and is only taken there
            return;
        }
        ActionMove(move);
        if (strikes && m_Chr.m_FrmCtrlUpper.pAniData != null)
            (m_eState, m_eStateNext) = (PSA_ATTACK, PSA_BASIC); // the arm's blow still has to land
    }

    // A floor carries the character only when it can step onto it: it walks under a bridge, not up to it.
    private void StepTo(__Vector3 position)
    {
        var terrain = TerrainHeight(position);
        var floor = ACT_WORLD?.GetHeightNearstPosWithShape(position, null) ?? NoGround;
        StandOn(floor > terrain && floor < m_fYNext + HighestStep ? floor : terrain);
        PositionSet(position, false);
    }
}
