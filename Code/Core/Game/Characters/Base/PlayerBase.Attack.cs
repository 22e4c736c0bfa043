using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The server decides every hit. This shows it at the moment when the attacker's animation strikes.
public partial class CPlayerBase
{
    // A skill strikes like a weapon only up to this range, and with this gap between the two bodies.
    private const int LongestMeleeSkillRange = 5;
    private const float LongestMeleeSkillGap = 2.5f;

    private const float ShapeProbeLength = 256;
    private const float HitTintTime = 0.3f;

    /// <summary>"Strike effect": the number of strikes that were shown.</summary>
    public static int s_iVurusEfekti25;

    /// <summary>The last blow of this character did no harm. Others may strike the same target meanwhile.</summary>
    public bool m_bGuardSuccess;

    /// <summary>When this character last struck at the player's own.</summary>
    public float m_fStruckAtMe = float.MinValue;

    /// <summary>When this character last lost health by the player's own, or by its pet.</summary>
    public float m_fHurtByMe = float.MinValue;

    /// <summary>Who has struck this character down, which falls when that blow is seen to land; -1 while that is not known.</summary>
    public int m_iIDKiller = -1;

    /// <summary>Whether the dead still stand and will not be seen to be struck: the killer is at something else already or out of view, or it was long ago.</summary>
    protected bool FallsUnstruck => m_fTimeAfterDeath > PlayerBaseDef.TIME_DYING_AT_LATEST || (m_fTimeAfterDeath > 0 && m_iIDKiller >= 0
        && !(CharacterGetByID(m_iIDKiller, true) is { m_eState: PSA_ATTACK } killer && killer.m_iIDTarget == IDNumber() && killer.LODLevel() >= 0));

    /// <summary>In a strike frame, shows the blow on the target of <see cref="m_iIDTarget"/>: it flinches, or falls if the blow killed it.</summary>
    public virtual bool ProcessAttack(CPlayerBase? target)
    {
        if (m_eState is not (PSA_ATTACK or PSA_SPELLMAGIC) || !(m_Chr.NeedStrike0() || m_Chr.NeedStrike1()))
            return false;
        target = TargetPointerCheck(false);
        if (target == null || (m_eState == PSA_SPELLMAGIC && !CastTouches(target)) || !FindContact(target, out var point))
            return false;

        s_iVurusEfekti25++;
        if (target.IsDead())
            return true;
        if (target.m_fTimeAfterDeath > 0)
        {
            ShowBlow(target, point);
            target.ActionDying(DeathByWeapon(), Unit(Position() - target.Position()));
        }
        else if (!m_bGuardSuccess)
        {
            ShowBlow(target, point);
            target.DurationColorSet(1, 0.2f, 0.2f, 1, HitTintTime);
            target.m_pSnd_Struck_0?.Play(target.Position());
            target.Action(PSA_STRUCK, false);
        }
        return true;
    }

    /// <summary>Where the blade of a plug, taken twice as long, meets the target.</summary>
    public bool CheckCollisionToTargetByPlug(CPlayerBase? target, int slot, out __Vector3 point)
    {
        point = default;
        if (target == null || target.IsDead() || Plug(slot) is not { } plug || plug.m_fTrace0 >= plug.m_fTrace1)
            return false;
        if (PointOnBlade(plug, plug.m_fTrace0) is not { } hilt || PointOnBlade(plug, plug.m_fTrace1) is not { } tip)
            return false;
        var end = tip + (tip - hilt);
        return target.m_pShapeExtraRef is { } shape && shape.CollisionMesh() != null
            ? HitTests.Segment(shape, hilt, end, out point, out _)
            : target.CheckCollisionByBox(hilt, end, out point, out _);
    }

    /// <summary>Where a segment meets the box of this character.</summary>
    public bool CheckCollisionByBox(__Vector3 from, __Vector3 to, out __Vector3 point, out __Vector3 normal)
    {
        point = normal = default;
        return !EtkilesimKapali81() && HitTests.Segment(m_Chr, from, to, out point, out normal);
    }

    /// <summary>Starts the effect of the element of the weapon in a hand; false when it has none.</summary>
    public bool TryWeaponElementEffect(int slot, CPlayerBase target, __Vector3 point)
    {
        if (!IsHand(slot) || m_pItemPlugExts[slot] is not { } ext || ElementHitEffect(ext) is not { } effect)
            return false;
        CGameProcedure.s_pFX?.TriggerBundle(target.IDNumber(), 0, effect, point);
        return true;
    }

    // Unlike with glows, poison comes before lightning here.
    internal static int? ElementHitEffect(__TABLE_ITEM_EXT ext)
    {
        var threshold = ext.byMagicOrRare == ITEM_ATTRIB_UNIQUE ? 0 : ItemElements.CommonThreshold;
        return ext.byDamageFire > threshold ? FXID_SWORD_FIRE_TARGET
            : ext.byDamageIce > threshold ? FXID_SWORD_ICE_TARGET
            : ext.byDamagePoison > threshold ? FXID_SWORD_POISON_TARGET
            : ext.byDamageThuner > threshold ? FXID_SWORD_LIGHTNING_TARGET
            : null;
    }

    private bool CastTouches(CPlayerBase target) =>
        BuyuMenzil25 <= LongestMeleeSkillRange
        && Distance(target.Position()) <= Radius() + target.Radius() + LongestMeleeSkillGap
        && !IsFlyingSkill(s_pTbl_Skill.Find(CastSkill25))
        && m_iMagicAni is not (ANI_SHOOT_ARROW_B or ANI_SHOOT_QUARREL_B);

    private __Vector3? PointOnBlade(CQ7CPlug plug, float along) =>
        JointMatrixGet(plug.m_nJointIndex) is { } joint ? new __Vector3(0, along, 0) * plug.m_Matrix * joint * m_Chr.m_Matrix : null;

    // A blade that misses still hits, since the server said so: then the point is sought on the way to the target.
    private bool FindContact(CPlayerBase target, out __Vector3 point)
    {
        if (CheckCollisionToTargetByPlug(target, PLUG_POS_RIGHTHAND, out point)
            || CheckCollisionToTargetByPlug(target, PLUG_POS_LEFTHAND, out point))
            return true;
        var start = StrikeOrigin();
        if (target.JointMatrixGet(0) != null)
        {
            var body = target.Position() + target.RootPosition();
            if (!target.CheckCollisionByBox(start, body, out point, out _))
                point = body + Unit(start - body) * (target.Height() / 3);
            return true;
        }
        if (target.m_pShapeExtraRef is not { } shape || shape.CollisionMesh() == null)
            return false;
        if (!HitTests.Segment(shape, start, start + Unit(Direction()) * ShapeProbeLength, out point, out _))
            point = start + Unit(Raised(shape.m_vPos, target.Height() / 2) - start) * Radius();
        return true;
    }

    private __Vector3 StrikeOrigin()
    {
        if (JointMatrixGet(0) == null)
            return Raised(Position(), m_Chr.Height() / 2);
        var tip = Plug(PLUG_POS_RIGHTHAND) is { } plug ? PointOnBlade(plug, plug.m_fTrace1) : null;
        return tip ?? Position() + RootPosition();
    }

    private sbyte DeathByWeapon() => ItemClass_RightHand() switch
    {
        ITEM_CLASS_SWORD or ITEM_CLASS_AXE or ITEM_CLASS_MACE or ITEM_CLASS_SPEAR => PSD_KNOCK_DOWN,
        var weapon => IsTwoHanded(weapon) ? PSD_DISJOINT : PSD_KEEP_POSITION,
    };

    private void ShowBlow(CPlayerBase target, __Vector3 point)
    {
        target.m_pSnd_Blow?.Play(target.Position());
        if (!TryWeaponElementEffect(PLUG_POS_RIGHTHAND, target, point) && !TryWeaponElementEffect(PLUG_POS_LEFTHAND, target, point))
            CGameProcedure.s_pFX?.TriggerBundle(target.IDNumber(), 0, FXID_BLOOD, point);
    }
}
