namespace Velquor.View;

/// <summary>Tooltips name a control's usual key, as in "Skills (K)". Once the player has chosen another, they name that one.</summary>
public static class KeyHints
{
    // The pointer rests on one control for many frames.
    private static (string Tip, string? Path, string Shown) s_last = ("", null, "");

    public static string WithOwnKey(string tip)
    {
        if (UsualKey(tip) is not { Length: > 0 } key || OwnPath(key) is not { } path)
            return tip;
        if (s_last.Tip != tip || s_last.Path != path)
        {
            var text = tip[..^(key.Length + " ()".Length)];
            s_last = (tip, path, path.Length == 0 ? text : $"{text} ({InputBindings.Display(path)})");
        }
        return s_last.Shown;
    }

    /// <summary>What the player reads for the key that he has put in place of a usual one, empty for nothing; null while it is that.</summary>
    public static string? OwnKey(string usual)
    {
        var path = OwnPath(usual);
        return string.IsNullOrEmpty(path) ? path : InputBindings.Display(path);
    }

    private static ReadOnlySpan<char> UsualKey(ReadOnlySpan<char> tip) =>
        tip.EndsWith(")") && tip.LastIndexOf(" (") is > 0 and var start ? tip[(start + 2)..^1] : default;

    // What the player has put in the key's place, empty for nothing; null while the key is the usual one.
    private static string? OwnPath(ReadOnlySpan<char> key)
    {
        const string Keyboard = "<Keyboard>/";
        if (InputHost.Adapter is not { } adapter)
            return null;
        foreach (var entry in InputPortMap.Entries)
        {
            if (entry.Kind != InputPortKind.Dik || adapter.Asset.Find(entry.Action) is not { } action)
                continue;
            if (InputBindings.KeyboardBindingIndex(action) is not (>= 0 and var index) || action.Bindings[index] is not { Override: { } own } binding)
                continue;
            if (binding.Path.StartsWith(Keyboard, StringComparison.Ordinal) && key.Equals(binding.Path.AsSpan(Keyboard.Length), StringComparison.OrdinalIgnoreCase))
                return own;
        }
        return null;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_last = ("", null, "");
}
