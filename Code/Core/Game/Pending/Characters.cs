/*
 * Declares the characters, from the common base to the player himself, NPCs and other players,
 * with the registry that keeps the latter two in separate maps. What a character is stands in
 * public fields, from which IDNumber and IDString read. Methods for moving, naming and drawing
 * leave that state untouched, and the registry's lookups give null.
 */
namespace Velquor.Core;

// Characters and their registry: signatures only.

public class CPlayerBase : CGameBase
{
    public static bool s_bHideUserID25;

    public __InfoPlayerBase m_InfoBase = new();
    public int m_iCoverTitle83;
    public bool m_bRunning;
    public bool m_bStun;

    public bool IsAlive => true;

    public int IDNumber() => m_InfoBase.iID;

    public string IDString() => m_InfoBase.szID;

    /// <summary>
    /// Gives the zero vector, whatever was passed to PositionSet.
    /// </summary>
    public __Vector3 Position() => default;

    public void PositionSet(float x, float y, float z, bool bForcely)
    {
    }

    public void IDSet(int id, string name, uint color)
    {
    }

    public void TagSet83(int title)
    {
    }

    public void RotateTo(float yaw, bool immediately)
    {
    }
}

public sealed class CPlayerMySelf : CPlayerBase
{
    public __InfoPlayerMySelf m_InfoExt = new();
    public bool m_bAttackContinous;

    public void RotAdd(float speed)
    {
    }
}

public class CPlayerNPC : CPlayerBase
{
    public int m_iNpcProto25;
}

public sealed class CPlayerOther : CPlayerBase;

public sealed class CPlayerOtherMgr : CGameBase
{
    public CIdHarita87<CPlayerOther> m_UPCs = new();
    public CIdHarita87<CPlayerNPC> m_NPCs = new();

    /// <summary>
    /// Hides the base's method and does not override it, so calls made through CGameBase do not
    /// arrive here.
    /// </summary>
    public new CPlayerNPC? CharacterGetByID(int id, bool bFromAliveOnly) => null;

    public CPlayerNPC? NPCGetByID(int id, bool bFromAliveOnly) => null;

    public new bool IsValidCharacter(CPlayerBase character) => false;
}

/// <summary>Weapons and what else hangs on a character.</summary>
public static class CQ7CPlug
{
    public static bool s_bRenderFX25 = true;
}

/// <summary>The models of characters.</summary>
public sealed class CQ7Chr : CQ7BaseFileAccess
{
    public void AniCurSet(int animation)
    {
    }

    public void Tick(float frame)
    {
    }

    public void Render()
    {
    }

    public static void BeginJointBatch25()
    {
    }

    public static void EndJointBatch25()
    {
    }
}
