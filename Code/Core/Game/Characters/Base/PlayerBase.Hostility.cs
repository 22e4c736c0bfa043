using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Who may be attacked, and who can be hit at all.
public partial class CPlayerBase
{
    /// <summary>"The dead collide": switches <see cref="EtkilesimKapali81"/> off.</summary>
    public static bool s_bOluCarpisir81;

    // Who fights whom in a zone, as the server numbers it
    private enum ZoneAbility
    {
        Neutral = 0,
        Nations = 1,
        Everybody = 2,
        Clans = 3,
        Alliances = 4,
        Siege = 6,
        OtherSiege = 7,
        NationsWithoutNpcs = 8,
    }

    /// <summary>Whether all players are enemies by the rules of the zone, as they are in a duel.</summary>
    internal static bool EverybodyFights => (ZoneAbility)GetCurrentZoneAbilityType() == ZoneAbility.Everybody;

    private bool IsNpc => m_ePlayerType == PLAYER_NPC;

    /// <summary>Whether the other is an enemy by the rules of the zone that the player is in.</summary>
    public bool IsHostileTarget(CPlayerBase? other)
    {
        if (other == null || other == this || m_InfoBase.iAuthority == AUTHORITY_LIMITED_MANAGER)
            return false;
        var withNpc = IsNpc || other.IsNpc;
        var oneIsWild = Nation() == NATION_NOTSELECTED != (other.Nation() == NATION_NOTSELECTED);
        return (ZoneAbility)GetCurrentZoneAbilityType() switch
        {
            ZoneAbility.Neutral => IsAtWarWith(other) || (withNpc && oneIsWild),
            ZoneAbility.Nations => IsAtWarWith(other) || Nation() != other.Nation(),
            ZoneAbility.Everybody => other.IsNpc ? other.Nation() == NATION_NOTSELECTED : IsNpc || MayDuelWith(other),
            ZoneAbility.Clans => IsHostileAmongClans(other),
            ZoneAbility.Alliances => m_InfoBase.iAllianceID >= 1
                ? !other.IsTownsfolk() && m_InfoBase.iAllianceID != other.m_InfoBase.iAllianceID
                : IsHostileAmongClans(other),
            ZoneAbility.Siege or ZoneAbility.OtherSiege => COffline2622Siege.PlayersHostile(this, other) ?? IsHostileAmongClans(other),
            ZoneAbility.NationsWithoutNpcs => Nation() != other.Nation() && (!withNpc || oneIsWild),
            _ => true,
        };
    }

    /// <summary>"Interaction closed": the character is as good as dead, and can be neither hit nor picked.</summary>
    public bool EtkilesimKapali81() => !s_bOluCarpisir81 && IsDoomed();

    /// <summary>Dead, dying, or only waiting for the blow that the server has already told of.</summary>
    internal bool IsDoomed() => IsDead() || m_fTimeAfterDeath > 0 || m_InfoBase is { iHPMax: > 0, iHP: < 1 };

    private bool IsAtWarWith(CPlayerBase other) =>
        m_InfoBase.iKnightsWarEnemyID != 0 && m_InfoBase.iKnightsWarEnemyID == other.m_InfoBase.iKnightsID;

    // The rules of the zone let everybody fight in a duel, too, but then the two can hit only each other.
    private bool MayDuelWith(CPlayerBase other)
    {
        var own = s_pPlayer!;
        if (own.m_InfoExt.szOpponent.Length == 0)
            return true;
        var partner = this == own ? other : other == own ? this : null;
        return partner != null && Q7Lang.SameText(partner.IDString(), own.m_InfoExt.szOpponent);
    }

    private bool IsTownsfolk() => IsNpc && m_InfoBase.iKnightsID < 1 && Nation() != NATION_NOTSELECTED;

    private bool IsHostileAmongClans(CPlayerBase other) =>
        !other.IsTownsfolk() && (m_InfoBase.iKnightsID < 1 || m_InfoBase.iKnightsID != other.m_InfoBase.iKnightsID);
}
