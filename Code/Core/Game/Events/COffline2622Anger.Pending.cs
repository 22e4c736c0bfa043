/*
 * Ignores packets and ticks, and answers false whenever asked whether a skill is blocked.
 */
namespace Velquor.Core;

public sealed partial class COffline2622Anger : CQ7UIBase
{
    public static void Recv(Packet pkt)
    {
    }

    public static bool BlockAngerSkill(CMagicSkillMng manager, __TABLE_UPC_SKILL skill) => false;

    public static new void Tick()
    {
    }
}
