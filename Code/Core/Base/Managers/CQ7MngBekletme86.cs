namespace Velquor.Core;

/// <summary>Knows every resource manager, to free what none of their users holds any more. In English: "the managers' holding back".</summary>
public static class CQ7MngBekletme86
{
    private static readonly List<Func<bool, int>> s_managers = [];

    /// <summary>Frees the unused resources of all managers. In English: "empty it".</summary>
    public static void Bosalt()
    {
        // A freed resource gives back others, perhaps to a manager that had its turn.
        while (s_managers.Sum(release => release(false)) > 0)
        {
        }
    }

    /// <summary>Takes in a manager by what frees its unused resources, or with true all of them, and counts them.</summary>
    internal static void Add(Func<bool, int> release) => s_managers.Add(release);

    // Also what somebody still holds: its textures went with the host, and the next one must load them anew.
    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_managers.ForEach(release => release(true));
}
