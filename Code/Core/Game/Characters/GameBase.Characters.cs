namespace Velquor.Core;

// Characters by their number.
public partial class CGameBase
{
    /// <summary>The character that the server gave a number, the player's included; null when there is none.</summary>
    public static CPlayerBase? CharacterGetByID(int id, bool bFromAliveOnly)
    {
        if (id < 0)
            return null;
        return s_pPlayer?.IDNumber() == id ? s_pPlayer : s_pOPMgr?.CharacterGetByID(id, bFromAliveOnly);
    }

    /// <summary>Whether a character that was remembered is still there.</summary>
    public static bool IsValidCharacter(CPlayerBase? character) =>
        character != null && (character == s_pPlayer || s_pOPMgr?.IsValidCharacter(character) == true);

    /// <summary>What the current zone allows. The player's character must exist.</summary>
    public static byte GetCurrentZoneAbilityType() => s_pPlayer!.m_InfoExt.eZoneAbilityType;
}
