/*
 * Checks that the two sorted maps keep their entries in key order: CIdHarita87 with integer keys,
 * CSiraliHarita88 with text keys and an optional comparer. Every test builds its own map, so
 * nothing is shared between them.
 */
namespace Velquor.Tests.Core;

public class CSiraliHarita88Tests
{
    [Fact]
    public void Pairs_come_in_ascending_order_also_after_changes()
    {
        var map = new CIdHarita87<string> { { 7, "g" }, { -2, "a" }, { 3, "c" } };
        Assert.Equal([new(-2, "a"), new(3, "c"), new(7, "g")], map);
        map[3] = "C";
        map[5] = "e";
        Assert.True(map.Remove(7));
        Assert.False(map.Remove(7));
        Assert.Equal([-2, 3, 5], map.Keys);
        Assert.Equal(["a", "C", "e"], map.Values);
        map.Clear();
        Assert.Empty(map);
    }

    [Fact]
    public void A_change_ends_a_running_walk()
    {
        var map = new CIdHarita87<string> { { 1, "a" }, { 2, "b" } };
        // Removing the first entry changes the map under its own enumerator, which has to throw
        // instead of skipping or repeating entries.
        Assert.Throws<InvalidOperationException>(() =>
        {
            foreach (var (id, _) in map)
                map.Remove(id);
        });
        // ToArray copies the pairs first, so the removals no longer touch what is being walked.
        foreach (var (id, _) in map.ToArray())
            map.Remove(id);
        Assert.Equal(0, map.Count);
    }

    [Fact]
    public void Text_keys_order_ordinally_in_every_culture()
    {
        var map = new CSiraliHarita88<string, int> { { "i", 1 }, { "Z", 2 }, { "I", 3 }, { "ı", 4 } };
        Assert.Equal(["I", "Z", "i", "ı"], map.Keys);
        var names = new CSiraliHarita88<string, int>(StringComparer.OrdinalIgnoreCase) { { "i", 1 } };
        Assert.True(names.ContainsKey("I"));
    }
}
