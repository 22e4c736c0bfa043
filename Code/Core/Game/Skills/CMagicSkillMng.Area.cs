using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Aims a skill at a place on the ground ("alan": area), with the mouse or with a finger.
public sealed partial class CMagicSkillMng
{
    /// <summary>The values of <see cref="m_dwRegionMagicState"/>.</summary>
    public const uint NotAiming = 0, Aiming = 1, AimConfirmed = 2;

    private const int DorvaskMarker = 10039, VantielMarker = 10036;
    private const int RingEffect = 30002, RingPoints = 8;
    private const float RingDegreesPerSecond = 50;
    private const float NearestDefaultSpot = 2, FarthestDefaultSpot = 8;

    private bool _findsPlace;

    // Since when a skill whose place is chosen waits for free hands.
    private float? _aimWaitsSince;

    // The player has aimed with the mouse before, and knows what the ring waits for.
    private bool _knowsAim;

    public uint m_dwRegionMagicState;

    /// <summary>The skill that is being aimed.</summary>
    public __TABLE_UPC_SKILL m_dwRegionSkill = new();

    /// <summary>The effect that marks the place; 0 before the first skill.</summary>
    public int m_iMyRegionTargetFXID;

    /// <summary>A finger is beginning to aim ("nişan").</summary>
    public bool m_bMobilAlanNisan25;

    /// <summary>The ring: its turn, its radius (-1 for none), and how far it has grown.</summary>
    public float m_fZonePointerRotRad, m_fZonePointerRadius, m_fZonePointerRadiusEffective;

    /// <summary>"Area skill".</summary>
    public static bool MobilAlanBecerisi25(__TABLE_UPC_SKILL? skill) => skill?.iTarget is >= SkillTarget.AreaOfEnemies and <= SkillTarget.AreaOfAll;

    /// <summary>"Clever place": where a tap sends an area skill.</summary>
    public __Vector3 MobilAlanAkilliKonum25(__TABLE_UPC_SKILL skill, CPlayerBase? target)
    {
        if (skill.iTarget == SkillTarget.AreaOfFriends)
            return Me.Position();
        if (target != null && target.IsAlive() && Me.IsHostileTarget(target))
            return target.Position();
        if (skill.iValidDist > 0 && s_pOPMgr?.CharacterGetByNearestEnemy(Me.Position()) is { } enemy
            && Me.Distance(enemy.Position()) <= skill.iValidDist)
            return enemy.Position();
        var ahead = Me.Direction() with { y = 0 };
        ahead.Normalize();
        return OnGround(Me.Position() + ahead * Math.Clamp(skill.iValidDist / 2f, NearestDefaultSpot, FarthestDefaultSpot));
    }

    /// <summary>Uses a skill for the auto-hunt: nobody points at the ground then, so an area skill finds its place as for a tap.</summary>
    public bool UseUnaimed(int targetId, __TABLE_UPC_SKILL skill)
    {
        _findsPlace = true;
        try
        {
            return MsgSend_MagicProcess(targetId, skill);
        }
        finally
        {
            _findsPlace = false;
        }
    }

    /// <summary>"Begin" to aim with a finger.</summary>
    public bool MobilAlanBasla25(__TABLE_UPC_SKILL? skill)
    {
        if (!MobilAlanBecerisi25(skill) || m_dwRegionMagicState != NotAiming)
            return false;
        _asked = null; // it would end the aim
        m_bMobilAlanNisan25 = true;
        try
        {
            Main.m_vMouseSkillPos = MobilAlanAkilliKonum25(skill!, Me.TargetPointerCheck(false));
            return MsgSend_MagicProcess(Me.m_iIDTarget, skill) && m_dwRegionMagicState == Aiming;
        }
        finally
        {
            m_bMobilAlanNisan25 = false;
        }
    }

    /// <summary>Moves the aim to a "place", as far as the skill reaches.</summary>
    public void MobilAlanKonum25(float x, float y, float z)
    {
        if (m_dwRegionMagicState != Aiming)
            return;
        var offset = (new __Vector3(x, y, z) - Me.Position()) with { y = 0 };
        var limit = Math.Max(1, m_dwRegionSkill.iValidDist);
        if (offset.Magnitude() > limit)
            offset *= limit / offset.Magnitude();
        Main.m_vMouseSkillPos = OnGround(Me.Position() + offset);
        Effects?.SetBundlePos(m_iMyRegionTargetFXID, m_iMyRegionTargetFXID, Main.m_vMouseSkillPos);
    }

    /// <summary>"End" the aim, and "throw" the skill or not.</summary>
    public void MobilAlanBitir25(bool at)
    {
        if (m_dwRegionMagicState != Aiming)
            return;
        if (at)
            m_dwRegionMagicState = AimConfirmed;
        else
            EndAim();
    }

    /// <summary>The "radius" of the area that is being aimed; 0 for none.</summary>
    public float MobilAlanYaricap25() => m_dwRegionMagicState == Aiming && m_fZonePointerRadius > 0 ? m_fZonePointerRadius + 1 : 0;

    public void CancelZonePointer()
    {
        for (var i = 0; i < RingPoints; i++)
            Effects?.Stop(MyId, 0, RingEffect, RingEffect + i, true);
        ForgetRing();
    }

    public void UpdateZonePointerPositions()
    {
        var centre = OnGround(Main.m_vMouseSkillPos);
        for (var i = 0; i < RingPoints; i++)
        {
            var (sin, cos) = MathF.SinCos(m_fZonePointerRotRad + i * MathF.Tau / RingPoints);
            Effects?.SetBundlePos(RingEffect, RingEffect + i, centre + new __Vector3(cos, 0, sin) * m_fZonePointerRadiusEffective);
        }
    }

    // On the terrain, or on the bridge where the character stands.
    private static __Vector3 OnGround(__Vector3 place) =>
        place with { y = ACT_WORLD?.GetHeightAround(place with { y = Me.Position().y }, place.x, place.z) ?? place.y };

    private void ChooseMarker()
    {
        if (m_iMyRegionTargetFXID == 0)
            m_iMyRegionTargetFXID = Me.Nation() switch { NATION_DORVASK => DorvaskMarker, NATION_VANTIEL => VantielMarker, _ => 0 };
    }

    private bool UseOnArea(__TABLE_UPC_SKILL skill, CPlayerBase? target)
    {
        if (m_bMobilAlanNisan25 || !(COfflineUI.Mobil25 || _findsPlace))
        {
            if (!m_bMobilAlanNisan25)
            {
                Main.AimAtPointer();
                TellOfAim(skill);
            }
            StartAim(skill);
            return true;
        }
        var spot = skill.iValidDist == 0 ? Me.Position() : MobilAlanAkilliKonum25(skill, target);
        if (skill.iValidDist != 0 && !CheckValidDistance(skill, spot, target?.Radius() ?? 0))
            return false;
        StartSkillMagicAtPosPacket(skill, spot);
        return true;
    }

    private void TellOfAim(__TABLE_UPC_SKILL skill)
    {
        if (_knowsAim)
            return;
        var name = Q7Lang.Plain(skill.szName);
        Main.MsgOutputBilgi(Q7Lang.L($"{name}: click on the ground where it is to strike.", $"{name}: vuracağı yere tıkla."), LineColor.Yellow);
    }

    private void StartAim(__TABLE_UPC_SKILL skill)
    {
        (m_dwRegionMagicState, m_dwRegionSkill) = (Aiming, skill.Clone());
        Effects?.TriggerBundle(MyId, 0, m_iMyRegionTargetFXID, Main.m_vMouseSkillPos, m_iMyRegionTargetFXID);
        if (RadiusOf(skill) is not { } radius)
            return;
        m_fZonePointerRadius = radius - 1;
        for (var i = 0; i < RingPoints; i++)
            Effects?.TriggerBundle(MyId, 0, RingEffect, Main.m_vMouseSkillPos, RingEffect + i);
    }

    private int? RadiusOf(__TABLE_UPC_SKILL skill) => skill.dw1stTableType switch
    {
        SkillKind.Area => m_pTbl_Type_7.Find(skill.dwID)?.iRadius ?? 0,
        SkillKind.Buff => m_pTbl_Type_4.Find(skill.dwID)?.iRadius ?? 0,
        SkillKind.Health => m_pTbl_Type_3.Find(skill.dwID)?.iRadius ?? 0,
        _ => null,
    };

    /// <summary>False when the chosen place was too far.</summary>
    private bool TickArea()
    {
        if (m_dwRegionMagicState != NotAiming && Me.IsDead())
            EndAim();
        if (m_fZonePointerRadius > 0)
        {
            if (m_fZonePointerRadius >= m_fZonePointerRadiusEffective)
                m_fZonePointerRadiusEffective++;
            m_fZonePointerRotRad += s_fSecPerFrm * float.DegreesToRadians(RingDegreesPerSecond);
            UpdateZonePointerPositions();
        }
        if (m_dwRegionMagicState != AimConfirmed || AimMustWait())
            return true;
        EndAim();
        _knowsAim = true;
        if (!CheckValidDistance(m_dwRegionSkill, Main.m_vMouseSkillPos, 0))
            return false;
        StartSkillMagicAtPosPacket(m_dwRegionSkill, Main.m_vMouseSkillPos);
        return true;
    }

    // A stun would break the cast off. So it waits as all that he asks for then, with its place marked, and as long as that.
    private bool AimMustWait()
    {
        if (IsFreeFor(m_dwRegionSkill))
            return false;
        if (Main.IsOutdated(_aimWaitsSince ??= TimeGet()))
            EndAim();
        return true;
    }

    private void EndAim()
    {
        (m_dwRegionMagicState, _aimWaitsSince) = (NotAiming, null);
        Effects?.Stop(MyId, MyId, m_iMyRegionTargetFXID, m_iMyRegionTargetFXID, true);
        CancelZonePointer();
    }

    private void ForgetRing()
    {
        m_fZonePointerRotRad = 0;
        m_fZonePointerRadius = -1;
        m_fZonePointerRadiusEffective = 0;
    }

    private void ForgetArea()
    {
        (m_dwRegionMagicState, _aimWaitsSince, m_iMyRegionTargetFXID, _knowsAim) = (NotAiming, null, 0, false);
        ForgetRing();
    }
}
