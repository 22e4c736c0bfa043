/*
 * Passes reads of both scores on to COffline2622Ladder, storing nothing itself.
 */
namespace Velquor.Core;

public static partial class COffline2622Score
{
    public static int s_iBdwDorvask => COffline2622Ladder.s_iBdwDorvask25;

    public static int s_iBdwVant => COffline2622Ladder.s_iBdwVant25;
}
