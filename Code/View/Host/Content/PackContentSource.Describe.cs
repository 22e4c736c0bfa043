/*
 * Sums up the source's counters, cache use and load times as one line of name=value pairs, which
 * ContentSourceSelect logs once the source is open.
 */
using System.Diagnostics;
using System.Globalization;

namespace Velquor.View;

public sealed partial class PackContentSource
{
    public string Describe() => string.Create(CultureInfo.InvariantCulture,
        $"dizin={_index.Count} paket={_index.PackCount} yukleme={PackLoads} bosaltma={PackEvictions} basarisiz={PackFailures}"
        + $" onbellek_MB={_cached / MB}/{_budget / MB} okuma={Reads} iskalama={Misses}"
        + $" doku={TextureLoads} doku_iskalama={TextureMisses} doku_ms={Milliseconds(_texTicks)} paket_ms={Milliseconds(_packTicks)}"
        + $" onden_paket={PrefetchPackHits} onden_doku={PrefetchTexHits} onden_atilan={PrefetchDropped}"
        + $" havuz={FileIO.PoolRents}/{FileIO.PoolReturns} havuz_disi={FileIO.PoolLarge}");

    /// <summary>
    /// Multiplies first, since dividing first would lose parts of a second: 25,000 ticks at
    /// 10,000,000 per second give 2.
    /// </summary>
    private static long Milliseconds(long ticks) => ticks * 1000 / Stopwatch.Frequency;
}
