using System.Text;

namespace Velquor.View;

/// <summary>Lets the player choose the keys of the game's actions.</summary>
public static partial class InputBindings
{
    /// <summary>What no action can have: pointer and wheel, the buttons that play, and the keys that go with others.</summary>
    public static readonly string[] ExcludedPaths =
    [
        "<Pointer>/position", "<Pointer>/delta", "<Mouse>/scroll", "<Mouse>/scroll/x", "<Mouse>/scroll/y",
        "<Mouse>/leftButton", "<Mouse>/rightButton", "<Mouse>/press", "<Pointer>/press",
        "<Keyboard>/anyKey", "<Keyboard>/escape",
        "<Keyboard>/leftCtrl", "<Keyboard>/rightCtrl", "<Keyboard>/ctrl",
        "<Keyboard>/leftAlt", "<Keyboard>/rightAlt", "<Keyboard>/alt",
        "<Keyboard>/leftShift", "<Keyboard>/rightShift", "<Keyboard>/shift",
        "<Keyboard>/leftMeta", "<Keyboard>/rightMeta",
    ];

    private static readonly string[] s_allowedPaths = ["<Keyboard>", "<Mouse>/middleButton", "<Mouse>/forwardButton", "<Mouse>/backButton"];

    /// <summary>Whether the player may choose the key of an action.</summary>
    public static bool CanRebind(string action) =>
        InputPortMap.IndexOf(action) is >= 0 and var row && InputPortMap.Entries[row] is { Kind: InputPortKind.Dik, Fixed: false };

    /// <summary>The binding of an action that the player changes, -1 when it has none.</summary>
    public static int KeyboardBindingIndex(InputAction action) => Array.FindIndex(action.Bindings, static binding =>
        !binding.IsComposite && !binding.IsPart
        && (binding.Groups.Length == 0 || binding.Groups.Contains(InputAdapter.SchemeKeyboardMouse, StringComparison.Ordinal)));

    /// <summary>The binding of an action that has a key, -1 for none.</summary>
    public static int BindingIndex(InputAction action, string path) =>
        Array.FindIndex(action.Bindings, binding => binding.EffectivePath.Equals(path, StringComparison.OrdinalIgnoreCase));

    /// <summary>Waits for the next key and gives it to an action. Escape changes nothing.</summary>
    /// <param name="done">Hears of the end, also when it cannot begin; then the result is null.</param>
    public static Rebind? StartRebind(InputAdapter? adapter, string action, Action<Result>? done)
    {
        var result = new Result { Action = action };
        var found = adapter?.Asset.Find(action);
        var index = found == null ? -1 : KeyboardBindingIndex(found);
        result.Error = found == null ? "eylem yok: " + action
            : !CanRebind(action) ? "yeniden eşlenemez (sabit tuş): " + action
            : index < 0 ? "klavye bağlaması yok: " + action
            : null;
        if (result.Error != null)
        {
            done?.Invoke(result);
            return null;
        }
        var binding = found!.Bindings[index];
        result.OldPath = binding.EffectivePath;
        var wait = new Rebind(found, index) { CancelPath = "<Keyboard>/escape" };
        wait.Allow.AddRange(s_allowedPaths);
        wait.Exclude.AddRange(ExcludedPaths);
        wait.Canceled.Add(_ => done?.Invoke(result));
        wait.Done.Add(_ =>
        {
            (result.Completed, result.NewPath) = (true, binding.EffectivePath);
            result.Conflicts = FindConflicts(adapter!.Asset, action);
            done?.Invoke(result);
        });
        wait.Start();
        return wait;
    }

    /// <summary>Gives an action a key, and tells which other actions have it too.</summary>
    /// <param name="adapter">Has the actions.</param>
    /// <param name="action">The action.</param>
    /// <param name="path">Its new key, empty for none.</param>
    /// <param name="instead">Which of its keys goes for that; null for the one that the player changes.</param>
    /// <exception cref="InvalidOperationException">There is no such action, or it has no such key.</exception>
    public static List<Conflict> SetBinding(InputAdapter adapter, string action, string? path, string? instead = null)
    {
        var found = Find(adapter, action);
        var index = instead == null ? KeyboardBindingIndex(found) : BindingIndex(found, instead);
        if (index < 0)
            throw new InvalidOperationException("klavye bağlaması yok: " + action);
        found.Bindings[index].Override = path ?? "";
        return FindConflicts(adapter.Asset, action);
    }

    /// <summary>Takes a key from an action: that which the player changes, or one of several.</summary>
    public static void ClearBinding(InputAdapter adapter, string action, string? path = null) => SetBinding(adapter, action, "", path);

    /// <summary>Gives the key that an action had before to the other one, which lost its own to it.</summary>
    public static void SwapWith(InputAdapter adapter, string oldPath, string other, string? lost = null) => SetBinding(adapter, other, oldPath, lost);

    /// <summary>Gives an action its usual keys again.</summary>
    public static void Revert(InputAdapter adapter, string action)
    {
        foreach (var binding in Find(adapter, action).Bindings)
            binding.Override = null;
    }

    /// <summary>Gives all actions their usual keys again.</summary>
    public static void ResetAll(InputAdapter adapter) => adapter.Asset.ClearOverrides();

    /// <summary>What the player reads for a key.</summary>
    public static string Display(string? path) => string.IsNullOrEmpty(path) ? "(yok)" : Binding.Display(path);

    /// <summary>All actions with their keys, a line for each, for developers.</summary>
    public static string Table(ActionAsset asset)
    {
        var table = new StringBuilder();
        foreach (var action in asset.Maps.SelectMany(static map => map.Actions))
        {
            var keys = action.Bindings.Where(static binding => !binding.IsComposite)
                .Select(static binding => Display(binding.EffectivePath) + (binding.Override == null ? "" : "*"));
            table.Append(action.Path).Append(" | ").AppendJoin(" / ", keys).Append(" | ");
            if (InputPortMap.IndexOf(action.Path) is >= 0 and var row && InputPortMap.Entries[row] is var entry)
                table.Append(InputPortMap.CodeName(entry)).Append(entry.Fixed ? " | sabit | " : " | eşlenebilir | ").Append(entry.PortEvent).Append('\n');
            else
                table.Append("TABLODA YOK\n");
        }
        return table.ToString();
    }

    private static InputAction Find(InputAdapter adapter, string action) =>
        adapter.Asset.Find(action) ?? throw new InvalidOperationException("eylem yok: " + action);
}
