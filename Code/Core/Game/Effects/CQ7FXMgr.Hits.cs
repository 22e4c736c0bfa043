namespace Velquor.Core;

// The client, not the server, finds what its own missiles hit, and those that an NPC sends at it.
public sealed partial class CQ7FXMgr
{
    private const float CandidateRadius = 16;
    private const float NpcStepFactor = 1.2f;

    /// <summary>"Area target": an area skill hits the place, not the character that stands there.</summary>
    public static int AlanHedef25(uint skill, int id) => IsAreaSkill(skill) ? -1 : id;

    /// <summary>"Area place": only an area skill tells where it hit a character.</summary>
    public static __Vector3 AlanYer25(uint skill, __Vector3 v) => IsAreaSkill(skill) ? v : default;

    /// <summary>Whether a missile whose hit this client would report is still on its way under an index.</summary>
    public bool IsInFlight(int idx)
    {
        var ownId = s_pPlayer?.IDNumber();
        foreach (var bundle in m_ListBundle)
        {
            if (bundle.IsFlying && bundle.m_iIdx == idx && (bundle.m_iSourceID == ownId || bundle.m_iTargetID == ownId))
                return true;
        }
        return false;
    }

    private static bool IsAreaSkill(uint skill) => CMagicSkillMng.MobilAlanBecerisi25(s_pTbl_Skill.Find(skill));

    private static void DetectHit(CQ7FXBundleGame missile)
    {
        if (s_pPlayer is not { } me || s_pOPMgr is not { } others)
            return;
        var isOwn = missile.m_iSourceID == me.IDNumber();
        var isOfPlayer = others.UPCGetByID(missile.m_iSourceID, true) != null;
        if (!isOwn && !isOfPlayer && others.NPCGetByID(missile.m_iSourceID, true) == null)
            missile.Stop();
        if (!isOwn && (isOfPlayer || missile.m_iTargetID != me.IDNumber()))
            return;

        var step = missile.m_fVelocity * s_fSecPerFrm;
        CPlayerBase? shooter = isOwn ? me : others.NPCGetByID(missile.m_iSourceID, false);
        var victim = !isOwn && Pierces(missile, me, step) ? me : PlayerHit(missile, isOwn ? me : null, step) ?? NpcHit(missile, shooter, step);
        if (victim != null || HitsWorld(missile, step))
            Report(missile, isOwn ? ChosenInsteadOf(victim, missile) : victim);
    }

    // Monsters crowd together before the player, and all of them would be in the way to the one that he has chosen.
    // Where a tree is in the way to one that bites him past it, that one is hit all the same.
    private static CPlayerBase? ChosenInsteadOf(CPlayerBase? victim, CQ7FXBundleGame missile) =>
        s_pOPMgr!.CharacterGetByID(missile.m_iTargetID, true) is { } chosen && !chosen.EtkilesimKapali81() && s_pPlayer!.IsHostileTarget(chosen)
        && (victim == null ? CPlayerMySelf.IsStruckBy(chosen) : chosen.Distance(victim.Position()) < chosen.Radius() + victim.Radius())
            ? chosen
            : victim;

    private static CPlayerBase? PlayerHit(CQ7FXBundleGame missile, CPlayerBase? shooter, float step)
    {
        foreach (var (_, player) in s_pOPMgr!.m_UPCs)
        {
            if (shooter?.IsHostileTarget(player) != false && Pierces(missile, player, step))
                return player;
        }
        return null;
    }

    private static CPlayerBase? NpcHit(CQ7FXBundleGame missile, CPlayerBase? shooter, float step)
    {
        var reach = step * NpcStepFactor;
        foreach (var (id, npc) in s_pOPMgr!.m_NPCs)
        {
            if (npc.Distance(missile.m_vPos) > CandidateRadius || npc.EtkilesimKapali81() || shooter?.IsHostileTarget(npc) == false)
                continue;
            var isTargetObject = id == missile.m_iTargetID && npc.m_pShapeExtraRef != null;
            if (isTargetObject ? (npc.Center() - missile.m_vPos).Magnitude() <= reach : Pierces(missile, npc, reach))
                return npc;
        }
        return null;
    }

    /// <summary>Moves the missile to where it enters a character, if its next step does.</summary>
    private static bool Pierces(CQ7FXBundleGame missile, CPlayerBase character, float step)
    {
        if (character.Distance(missile.m_vPos) > CandidateRadius
            || !character.CheckCollisionByBox(missile.m_vPos, missile.m_vPos + missile.m_vDir * step, out var point, out _))
            return false;
        missile.m_vPos = point;
        return true;
    }

    private static bool HitsWorld(CQ7FXBundleGame missile, float step)
    {
        var (point, direction) = (missile.m_vPos, missile.m_vDir);
        var isHit = ACT_WORLD is { } world && (world.CheckCollisionWithShape(missile.m_vPos, direction, step, new(ref point))
            || world.CheckCollisionWithTerrain(missile.m_vPos, ref direction, missile.m_fVelocity, new(ref point)));
        if (isHit)
            missile.m_vPos = point;
        return isHit;
    }

    private static void Report(CQ7FXBundleGame missile, CPlayerBase? victim)
    {
        missile.Stop();
        var (point, index) = (missile.m_vPos, (short)missile.m_iIdx);
        var skill = CGameProcedure.s_pProcMain?.m_pMagicSkillMng.GetMagicID(missile.m_iIdx) ?? 0;
        var hit = MagicMessage.Between(skill, missile.m_iSourceID, victim == null ? -1 : AlanHedef25(skill, victim.IDNumber()));
        (hit.At(victim == null ? point : AlanYer25(skill, point)) with { Data3 = index }).Send(Packets.MAGIC_EFFECTING);
        (hit.At(point) with { Data3 = MagicRecord.FlightEnded, Data4 = index }).Send(Packets.MAGIC_FAIL);
    }
}
