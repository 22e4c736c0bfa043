/*
 * Checks with plain values how COfflinePusStore chooses tabs, writes sums and shortens names,
 * without starting a client.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Tests.Practice;

/// <summary>What the premium store works out without a window.</summary>
public sealed class PremiumStoreRulesTests
{
    [Fact]
    public void Tabs_totals_and_cut_names_follow_their_rules()
    {
        // The word "package" in a name outranks the number: 4 gives tab 3 there, but 2 for a hat.
        Assert.Equal([3, 2, 1, 1, -1, -1], new[] { ("a package b", 4), ("Hat", 4), ("Hat", 1), ("Hat", 9), ("Hat", 0), (null, -2) }
            .Select(goods => COfflinePusStore.TabOf(new Entry(0, 0, 0, goods.Item1!, goods.Item2, 1, 0))));
        Assert.Equal(["0 TC", "1,500 TC", "20 TL", "1,500 TC + 20 TL"],
            new[] { (0, 0), (1500, 0), (0, 20), (1500, 20) }.Select(sum => COfflinePusStore.TotalText(sum.Item1, sum.Item2)));
        Assert.Equal(("Hat", "Ha.."), (COfflinePusStore.Cut("Hat", 3), COfflinePusStore.Cut("Hat", 2)));
        // With 4 of 5 TC one is missing, and a TL balance of -1 counts as nothing, so both TL are.
        // Enough of each gives null.
        Assert.Equal(("1 TC + 2 TL", null), (COfflinePusStore.ShortText(5, 2, 4, -1), COfflinePusStore.ShortText(5, 2, 5, 9)));
    }
}
