namespace Ombra;

/// <summary>All assets that anybody still holds. They are known weakly: one that its users forget is taken by the collector.</summary>
internal static class LooseObjects
{
    private static readonly Lock Gate = new();
    private static readonly List<WeakReference<EngineObject>> All = [];
    private static int sweepAt = 1024;

    internal static void Add(EngineObject o)
    {
        lock (Gate)
        {
            if (All.Count >= sweepAt)
            {
                All.RemoveAll(static r => !r.TryGetTarget(out var target) || !target.Alive);
                sweepAt = Math.Max(1024, All.Count * 2);
            }
            All.Add(new WeakReference<EngineObject>(o));
        }
    }

    /// <summary>Adds every living asset to the list, oldest first.</summary>
    internal static void CopyTo(List<EngineObject> into)
    {
        lock (Gate)
        {
            foreach (var reference in All)
                if (reference.TryGetTarget(out var target) && target.Alive)
                    into.Add(target);
        }
    }
}
