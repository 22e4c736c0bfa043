/*
 * Gives callers a quest tip that does nothing: HasEntries is constantly false, and the static
 * methods have empty bodies.
 */
namespace Velquor.Core;

public sealed partial class COffline2622QuestMiniTip : CQ7UIBase
{
    public static COffline2622QuestMiniTip? s_pInstance;

    public static void IpucuDenetle79()
    {
    }

    public static void DilYenile85()
    {
    }

    public static void Reset25()
    {
    }

    public static bool HasEntries => false;

    public static void Toggle()
    {
    }
}
