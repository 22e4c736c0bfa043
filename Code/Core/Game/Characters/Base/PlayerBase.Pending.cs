/*
 * Identity comes from m_InfoBase, which IDNumber and IDString read on each call, so a change to
 * that record shows at once; name hiding and label distance are static, one setting shared by
 * every character.
 */
namespace Velquor.Core;

public partial class CPlayerBase : CGameBase
{
    public static bool s_bHideUserID25;

    public __InfoPlayerBase m_InfoBase = new();
    public int m_iCoverTitle83;
    public bool m_bRunning;
    public bool m_bStun;

    public bool IsAlive => true;

    public int IDNumber() => m_InfoBase.iID;

    public string IDString() => m_InfoBase.szID;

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

    public static float s_fNameDistance25 = 48;
}
