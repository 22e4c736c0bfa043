namespace Velquor.Core;

/// <summary>The last scores of the border defence war.</summary>
public static class COffline2622Score
{
    public static int s_iBdwDorvask, s_iBdwVant;

    [Reset(Lifetime.Character)]
    private static void ResetScores() => (s_iBdwDorvask, s_iBdwVant) = (0, 0);
}
