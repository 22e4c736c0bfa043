/*
 * Offers a Reset25 that can be called without any effect.
 */
namespace Velquor.Core;

public static partial class COffline2622QuestMap
{
    public static void Reset25()
    {
    }
}
