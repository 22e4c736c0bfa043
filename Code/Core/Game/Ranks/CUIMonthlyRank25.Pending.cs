/*
 * Holds the two mode numbers and the HostRequest hook, which is emptied at the character reset;
 * TickKeys and Fill have empty bodies here.
 */
namespace Velquor.Core;

public static partial class CUIMonthlyRank25
{
    public const int MODE_VZ = 1, MODE_MONTHLY = 4;

    public static Action<int, int>? HostRequest;

    public static void TickKeys()
    {
    }

    public static void Fill(int iMode, IReadOnlyList<RankRow> rows, int iPage, int iPages, int iMyRank, long iMyPoints)
    {
    }

    [Reset(Lifetime.Character)]
    private static void ResetRequest() => HostRequest = null;
}
