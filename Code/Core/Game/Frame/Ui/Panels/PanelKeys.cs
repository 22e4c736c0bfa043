namespace Velquor.Core;

/// <summary>
/// The short keys under which the touch HUD opens windows. Each feature registers its own at every entry, and the HUD what it does itself. The key
/// stands in the same line, so that <c>git grep 'PanelKeys.*"KEY"'</c> tells what it opens.
/// </summary>
public static class PanelKeys
{
    private static readonly Dictionary<string, Func<bool>> s_panels = [], s_others = [];

    /// <summary>Sets what some keys do.</summary>
    public static void Register(Action action, params string[] keys) => Register(Always(action), keys);

    /// <summary>Sets what some keys do, where it can be done: an answer of false leaves the key to <see cref="Otherwise(Func{bool}, string[])"/>.</summary>
    public static void Register(Func<bool> action, params string[] keys) => Set(s_panels, action, keys);

    /// <summary>Sets what a key does on small screens that have a layout; on others it is left to <see cref="Otherwise(Func{bool}, string[])"/>.</summary>
    public static void Register(string layout, Action action, string key) => Register(() =>
    {
        if (!CGameProcMain.MobilSet25(layout))
            return false;
        action();
        return true;
    }, key);

    /// <summary>Sets what some keys do without a panel, or when it cannot open.</summary>
    public static void Otherwise(Action action, params string[] keys) => Otherwise(Always(action), keys);

    /// <inheritdoc cref="Otherwise(Action, string[])"/>
    public static void Otherwise(Func<bool> action, params string[] keys) => Set(s_others, action, keys);

    /// <summary>Whether anything stands behind a key, so that it deserves a button.</summary>
    public static bool Knows(string key) => s_panels.ContainsKey(key) || s_others.ContainsKey(key);

    /// <summary>Does what a key is registered for; false for any other, and when it cannot be done.</summary>
    public static bool Run(string key) => Does(s_panels, key) || Does(s_others, key);

    private static Func<bool> Always(Action action) => () =>
    {
        action();
        return true;
    };

    private static void Set(Dictionary<string, Func<bool>> actions, Func<bool> action, string[] keys)
    {
        foreach (var key in keys)
            actions[key] = action;
    }

    private static bool Does(Dictionary<string, Func<bool>> actions, string key) => actions.TryGetValue(key, out var action) && action();

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_panels.Clear();
        s_others.Clear();
    }
}
