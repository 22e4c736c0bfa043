/*
 * Declares Stop with an empty body, which changes nothing.
 */
namespace Velquor.Core;

public static partial class COffline2622AchieveTime
{
    public static void Stop()
    {
    }
}
