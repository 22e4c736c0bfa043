/*
 * Answers as a party list without members: lookups give null, an index of -1 or no leader, and
 * calls such as MemberAdd change nothing. MemberCount does read m_Members, which is public, so it
 * counts whatever a caller puts into the list directly.
 */
namespace Velquor.Core;

public sealed partial class CUIPartyOrForce : CQ7UIBase
{
    public __InfoPartyOrForce? MemberInfoGetByID(int id, out int index)
    {
        index = -1;
        return null;
    }

    public bool MobilLider82(int id) => false;

    public void MemberInfoReInit()
    {
    }

    public readonly List<__InfoPartyOrForce> m_Members = [];

    public void MemberHPChange(int id, int hp, int hpMax, int mp, int mpMax)
    {
    }

    public void MemberDestroy()
    {
    }

    public __InfoPartyOrForce? MemberInfoGetSelected() => null;

    public int MemberCount() => m_Members.Count;

    public CPlayerBase? MemberGetByNearst(float x, float y, float z) => null;

    public __InfoPartyOrForce? MemberInfoGetByIndex(int index) => null;

    public void MemberSelect(int index)
    {
    }

    public void MemberAdd(int id, string name, int level, int eClass, int hp, int hpMax, int mp, int mpMax)
    {
    }
}
