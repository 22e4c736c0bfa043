using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>What the game puts before players who keep a stall: the usual counter, a premium player's, and a buying merchant's.</summary>
internal static class StallCounters
{
    private static readonly (string File, string Thing)[] s_counters =
        [("obj_counter", "wares_counter"), ("obj_counter_g", "rich_counter"), ("buyer", "buyer_counter")];

    public static IEnumerable<DataFile> Files(ThingCatalog catalog, ThingFiles things) =>
        from counter in s_counters
        let parts = things.PartsOf(catalog.All.First(thing => thing.Name == counter.Thing))
        select new DataFile($@"Misc\{counter.File}.q7shape", new Q7Shape { Name = counter.Thing, Parts = parts }.ToArray());
}
