/*
 * Decides whether an effect is shown, from the player's two settings, the party and the distance.
 * AllowFx25 judges by source and target, AllowFxAt25 by the place first.
 */
namespace Velquor.Core;

// Whose effects the player has chosen to see.
public sealed partial class CQ7FXMgr
{
    /// <summary>The first id of an NPC.</summary>
    public const int NPC_BAND25 = 10000;

    public const float ReducedFxRange25 = 48, AreaFxNearRange25 = 48;

    private const int NearPlayers = 1, AllPlayers = 2;

    /// <summary>Of other players: 0 only what touches the player's character or its party, 1 also those nearby, 2 all.</summary>
    public static int s_iOtherPlayerFx25 = AllPlayers;

    public static bool s_bNpcFx25 = true;

    public static bool AllowFx25(int SourceID, int TargetID)
    {
        // Effects without a source, or from or at the player, pass whatever the settings say.
        if (SourceID < 0 || s_pPlayer is not { } me || SourceID == me.IDNumber() || TargetID == me.IDNumber())
            return true;
        // With NPC effects off, those aimed at a party member still show.
        if (SourceID >= NPC_BAND25)
            return s_bNpcFx25 || IsPartyMember25(TargetID);
        if (s_iOtherPlayerFx25 >= AllPlayers || IsPartyMember25(SourceID) || IsPartyMember25(TargetID))
            return true;
        // Under setting 1 a source that can't be found counts as near.
        return s_iOtherPlayerFx25 == NearPlayers
            && (s_pOPMgr?.UPCGetByID(SourceID, false) is not { } source || IsWithin(source.Position() - me.Position(), ReducedFxRange25));
    }

    /// <summary>
    /// Farther away only the source counts, since -1 matches no target.
    /// </summary>
    public static bool AllowFxAt25(int SourceID, __Vector3 vTarget) =>
        s_pPlayer is not { } me || IsWithin(vTarget - me.Position(), AreaFxNearRange25) || AllowFx25(SourceID, -1);

    public static bool IsPartyMember25(int iID) =>
        iID is >= 0 and < NPC_BAND25 && CGameProcedure.s_pProcMain?.m_pUIPartyOrForce.MemberInfoGetByID(iID, out _) != null;

    /// <summary>
    /// Compares squares and ignores height: offsets of 30 and 30 give 1800, within 48 * 48 = 2304.
    /// </summary>
    private static bool IsWithin(__Vector3 offset, float range) => offset.x * offset.x + offset.z * offset.z <= range * range;

    [Reset(Lifetime.Host)]
    private static void ResetSettings()
    {
        s_iOtherPlayerFx25 = AllPlayers;
        s_bNpcFx25 = true;
        s_bSkillFxPreload25 = true;
        s_fnGorunumIsit87 = null;
    }
}
