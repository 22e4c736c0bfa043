namespace Velquor.Core;

/// <summary>The chat words of the features. Each feature registers what its words do, at every entry.</summary>
public static class ChatCommandWords
{
    private static readonly Dictionary<string, Action<string[]>> s_actions = [];

    /// <summary>All that is registered: the words that do the same belong together.</summary>
    internal static IEnumerable<IEnumerable<string>> All => s_actions.GroupBy(static entry => entry.Value, static entry => entry.Key);

    /// <summary>Sets what some words do, which are written in lower case.</summary>
    public static void Register(Action action, params string[] words) => Register(_ => action(), words);

    /// <summary>Sets what some words do with the ones typed behind them, of which any may be empty or missing.</summary>
    public static void Register(Action<string[]> action, params string[] words)
    {
        foreach (var word in words)
            s_actions[word] = action;
    }

    /// <summary>Does what a word, in any case and form, is registered for; false for any other.</summary>
    public static bool Run(string word, params string[] rest)
    {
        if (!s_actions.TryGetValue(Lower(word), out var action))
            return false;
        action(rest);
        return true;
    }

    /// <summary>A typed word as the code writes it.</summary>
    internal static string Lower(string? word) => Q7Lang.Plain(word).ToLowerInvariant();

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_actions.Clear();
}
