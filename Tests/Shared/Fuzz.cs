namespace Velquor.Tests;

/// <summary>Damages sample files, the same way in every run, and watches what their reader does with them.</summary>
internal static class Fuzz
{
    /// <summary>
    /// Reads damaged copies of a sample: cut, filled with 0xFF, with impossible counts, flipped bits and foreign bytes.
    /// Only a <typeparamref name="TError"/> may escape, and no read may allocate more than a copy of the sample could need.
    /// </summary>
    public static void Run<TError>(byte[] sample, Action<byte[]> read, int rounds = 2000, int seed = 1)
        where TError : Exception
    {
        read([.. sample]); // what the first read sets up once is not the damage's doing
        var limit = 1_000_000 + 200L * sample.Length;
        var round = 0;
        foreach (var copy in Copies(sample, rounds, seed))
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            var start = Environment.CpuUsage.TotalTime; // a busy machine takes longer, but works no more
            try
            {
                read(copy);
            }
            catch (TError)
            {
                // the told failure
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"Round {round}: {e.GetType().Name} for {Shown(copy)}", e);
            }
            var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            if (allocated > limit)
                throw new InvalidOperationException($"Round {round}: {allocated} bytes allocated for {Shown(copy)}");
            if (Environment.CpuUsage.TotalTime - start > TimeSpan.FromSeconds(5))
                throw new InvalidOperationException($"Round {round}: too slow for {Shown(copy)}");
            round++;
        }
    }

    /// <summary>The damaged copies themselves.</summary>
    public static IEnumerable<byte[]> Copies(byte[] sample, int rounds, int seed = 1)
    {
        yield return [];
        yield return Filled(sample.Length, 0xFF);
        yield return Filled(sample.Length, 0);
        var random = new Random(seed);
        for (var i = 0; i < rounds; i++)
        {
            byte[] copy = [.. sample];
            switch (i % 5)
            {
                case 0: // cut; the first rounds walk through the header
                    yield return copy[..(i / 5 < Math.Min(64, copy.Length) ? i / 5 : random.Next(copy.Length))];
                    continue;
                case 1: // a count that nothing can hold
                    Overwrite(copy, random, [0xFF, 0xFF, 0xFF, (byte)(random.Next(2) == 0 ? 0xFF : 0x7F)]);
                    break;
                case 2: // a count that looks possible
                    Overwrite(copy, random, BitConverter.GetBytes(random.Next(1 << random.Next(1, 31))));
                    break;
                case 3:
                    for (var n = random.Next(1, 8); n > 0 && copy.Length > 0; n--)
                        copy[random.Next(copy.Length)] ^= (byte)(1 << random.Next(8));
                    break;
                default:
                    var at = random.Next(copy.Length + 1);
                    var foreign = new byte[random.Next(1, 16)];
                    random.NextBytes(foreign);
                    copy = [.. copy[..at], .. foreign, .. copy[at..]];
                    break;
            }
            yield return copy;
        }
    }

    private static byte[] Filled(int length, byte value)
    {
        var bytes = new byte[length];
        Array.Fill(bytes, value);
        return bytes;
    }

    private static void Overwrite(byte[] copy, Random random, byte[] value)
    {
        if (copy.Length >= value.Length)
            value.CopyTo(copy, random.Next(copy.Length - value.Length + 1));
    }

    private static string Shown(byte[] bytes) =>
        Convert.ToHexString(bytes.AsSpan(0, Math.Min(bytes.Length, 256))) + (bytes.Length > 256 ? $"… ({bytes.Length} bytes)" : "");
}
