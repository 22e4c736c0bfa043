namespace Velquor.Core;

// The character nearest to a point. Of two at the same distance the player wins, then the lower id.
public sealed partial class CPlayerOtherMgr
{
    /// <summary>The NPC that the server last placed on exactly this spot of the ground.</summary>
    public CPlayerNPC? NPCGetByPos(__Vector3 vPos)
    {
        foreach (var (_, npc) in m_NPCs)
        {
            if (npc.m_vPosFromServer.x == vPos.x && npc.m_vPosFromServer.z == vPos.z)
                return npc;
        }
        return null;
    }

    public CPlayerNPC? CharacterGetByNearestEnemy(__Vector3 vPosPlayer)
    {
        if (s_pPlayer is not { } own)
            return null;
        var nearest = new Nearest(vPosPlayer);
        foreach (var (_, player) in m_UPCs)
        {
            if (player.m_bVisible && own.IsHostileTarget(player) && !player.IsDoomed())
                nearest.Offer(player);
        }
        foreach (var (_, npc) in m_NPCs)
        {
            if (own.IsHostileTarget(npc) && !npc.IsDoomed())
                nearest.Offer(npc);
        }
        return nearest.Character;
    }

    /// <summary>Friend or foe, as far as the player sees, but no pet: those are always at somebody's side, and would stand before all others.</summary>
    public CPlayerNPC? CharacterGetByNearestNPC(__Vector3 vPosPlayer)
    {
        var nearest = new Nearest(vPosPlayer);
        foreach (var (_, npc) in m_NPCs)
        {
            if (npc is not { m_iNpcProto25: NpcRecord.ProtoNamed, m_iNpcType25: NpcRecord.TypeNamed })
                nearest.Offer(npc);
        }
        return nearest.Distance > s_Options?.iViewDist ? null : nearest.Character;
    }

    /// <summary>Among the NPCs of other nations that are not yet corpses; if asked, only those with loot.</summary>
    public CPlayerNPC? CorpseGetNearstNPC(bool bMustHaveItem, sbyte eNation, __Vector3 vPosPlayer)
    {
        var nearest = new Nearest(vPosPlayer);
        foreach (var (_, npc) in m_NPCs)
        {
            if (npc.Nation() != eNation && (!bMustHaveItem || npc.m_iDroppedItemID >= 1))
                nearest.Offer(npc);
        }
        return nearest.Character;
    }

    private struct Nearest(__Vector3 to)
    {
        public CPlayerNPC? Character { get; private set; }

        public float Distance { get; private set; } = float.MaxValue;

        public void Offer(CPlayerNPC character)
        {
            var distance = character.Distance(to);
            if (distance < Distance)
                (Character, Distance) = (character, distance);
        }
    }
}
