/*
 * Accepts a nation and its entries, and displays nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIVoteBoard25 : CUIClanSub25
{
    public void Show(int nation, IReadOnlyList<VoteEntry> entries)
    {
    }
}
