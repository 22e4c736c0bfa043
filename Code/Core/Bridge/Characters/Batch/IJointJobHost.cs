namespace Velquor.Core;

/// <summary>The host's worker threads, which run one joint job at a time.</summary>
public interface IJointJobHost
{
    /// <summary>
    /// Starts on the items 0 to <paramref name="count"/> − 1, <paramref name="unit"/> at a time, and returns at once. False: they are too few to be
    /// worth it, and nothing was started.
    /// </summary>
    bool Start(JointJob25 job, int count, int unit);

    /// <summary>Returns when all items are done.</summary>
    void Complete();
}
