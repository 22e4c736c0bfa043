namespace Velquor.Core;

/// <summary>The short keys under which the touch HUD opens windows. Each panel registers its own at every entry.</summary>
public static class PanelKeys
{
    private static readonly Dictionary<string, Action> s_actions = [];

    /// <summary>Sets what some keys do.</summary>
    public static void Register(Action action, params string[] keys)
    {
        foreach (var key in keys)
            s_actions[key] = action;
    }

    /// <summary>Does what a key is registered for; false for any other.</summary>
    public static bool Run(string key)
    {
        if (!s_actions.TryGetValue(key, out var action))
            return false;
        action();
        return true;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_actions.Clear();
}
