using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velquor.Practice.Builder;

internal static class SideBySide
{
    /// <summary>Works on all things at once and gives the results in their order. A fault comes out as it was thrown.</summary>
    public static TResult[] Select<T, TResult>(IEnumerable<T> things, Func<T, TResult> work)
    {
        try
        {
            // Few at a time to each thread: some take a thousand times as long as others.
            return [.. Partitioner.Create(things.ToArray(), loadBalance: true).AsParallel().AsOrdered().Select(work)];
        }
        catch (AggregateException faults)
        {
            ExceptionDispatchInfo.Throw(faults.Flatten().InnerExceptions[0]);
            throw;
        }
    }
}
