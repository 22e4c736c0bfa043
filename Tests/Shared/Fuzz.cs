namespace Velquor.Tests;

/// <summary>Feeds readers damaged copies of a good file; every run makes the same copies.</summary>
internal static class Fuzz
{
    /// <summary>
    /// Hands <paramref name="read"/> damaged copies of <paramref name="sample"/>. It may throw one of the
    /// <paramref name="refusals"/>; any other exception fails, and so does a read that allocates more than
    /// <paramref name="limit"/> bytes.
    /// </summary>
    public static void Read(byte[] sample, Action<byte[]> read, long limit, params Type[] refusals)
    {
        read(sample);
        var round = 0;
        foreach (var copy in Damaged(sample))
        {
            round++;
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                read(copy);
            }
            catch (Exception error) when (refusals.Contains(error.GetType()))
            {
            }
            catch (Exception error)
            {
                Assert.Fail($"Damaged copy {round}: {error}");
            }
            var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            Assert.True(allocated <= limit, $"Damaged copy {round} made the reader allocate {allocated} bytes.");
        }
    }

    /// <summary>Copies that are cut, lengthened, overwritten with 0xFF or changed in single bytes and numbers.</summary>
    public static IEnumerable<byte[]> Damaged(byte[] sample, int rounds = 2000)
    {
        var random = new Random(20240517);
        yield return [];
        yield return Enumerable.Repeat((byte)0xFF, sample.Length).ToArray();
        for (var i = 0; i < rounds; i++)
        {
            var copy = sample.ToArray();
            var at = random.Next(Math.Max(1, copy.Length));
            // Headers decide most, so every other round damages the first bytes.
            if (i % 2 == 0) at %= 64;
            switch (random.Next(6))
            {
                case 0:
                    copy = copy[..Math.Min(at, copy.Length)];
                    break;
                case 1:
                    copy = [.. copy, .. new byte[1 + random.Next(64)]];
                    break;
                case 2:
                    copy.AsSpan(Math.Min(at, copy.Length)).Fill(0xFF);
                    break;
                case 3 when at + 4 <= copy.Length:
                    BitConverter.TryWriteBytes(copy.AsSpan(at), s_Numbers[random.Next(s_Numbers.Length)]);
                    break;
                default:
                    for (var n = random.Next(1, 5); n > 0 && copy.Length > 0; n--) copy[random.Next(copy.Length)] = (byte)random.Next(256);
                    break;
            }
            yield return copy;
        }
    }

    private static readonly int[] s_Numbers = [-1, int.MinValue, int.MaxValue, 0, 1, 0x7FFF, 0xFFFF, 0x10000, 0x1000000, 0x40000000];
}
