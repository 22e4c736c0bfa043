namespace Velquor.Core;

/// <summary>The upgrade scrolls whose class limits the items that they work on.</summary>
public static class OfflineUpgradeItems
{
    private const int Middle = 2;
    private const int Low = 1;

    private static readonly Dictionary<uint, Scroll> s_scrolls = All().ToDictionary(scroll => scroll.Id);

    /// <summary>A scroll: its basic item, the scroll of the next class that does the same (0 for none), its class, price and name.</summary>
    public sealed record Scroll(uint Id, uint HighClassId, int Class, int Price, string Name);

    /// <summary>The scroll of a basic item number, or null.</summary>
    public static Scroll? FindScroll(uint id) => s_scrolls.GetValueOrDefault(id);

    private static IEnumerable<Scroll> All()
    {
        // The number between the first two middle scrolls belongs to another item.
        uint[] middle = [379205000, 379206000, .. Enumerable.Range(0, 13).Select(i => 379208000 + (uint)i * 1000)];
        for (var i = 0; i < middle.Length; i++)
        {
            yield return new Scroll(middle[i], 0, Middle, 50_000, $"Upgrade Scroll {i + 1} (Middle Class item)");
            yield return new Scroll(379221000 + (uint)i * 1000, middle[i], Low, 10_000, $"Upgrade Scroll {i + 1} (Low Class item)");
        }
    }
}
