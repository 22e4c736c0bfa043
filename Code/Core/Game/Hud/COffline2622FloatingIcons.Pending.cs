/*
 * Takes a skill's id and does nothing with it.
 */
namespace Velquor.Core;

public static partial class COffline2622FloatingIcons
{
    public static void Skill(uint skillId)
    {
    }
}
