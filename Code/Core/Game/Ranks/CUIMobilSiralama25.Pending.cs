/*
 * Holds a static Fill with an empty body: an answer given to it changes nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIMobilSiralama25
{
    public static void Fill(int iMode, IReadOnlyList<RankRow> rows, int iPage, int iPages, int iMyRank, long iMyPoints)
    {
    }
}
