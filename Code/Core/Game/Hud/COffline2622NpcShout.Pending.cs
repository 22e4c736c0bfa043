/*
 * Takes a character's hit points and does nothing with them.
 */
namespace Velquor.Core;

public static partial class COffline2622NpcShout
{
    public static void MonsterHp(int id, CPlayerBase character, int hp, int max)
    {
    }
}
