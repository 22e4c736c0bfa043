namespace Velquor.View;

public static partial class InputBindings
{
    /// <summary>What came of waiting for a key.</summary>
    public sealed class Result
    {
        public string Action = "";

        /// <summary>Whether the action has a new key.</summary>
        public bool Completed;

        public string OldPath = "";
        public string NewPath = "";

        /// <summary>Other actions with the new key.</summary>
        public List<Conflict> Conflicts = [];

        /// <summary>Why there was nothing to wait for.</summary>
        public string? Error;
    }

    /// <summary>A key that several actions have.</summary>
    public sealed record Conflict(string Path, string Display, List<string> Actions)
    {
        public override string ToString() => $"{Display}: {string.Join(", ", Actions)}";
    }

    /// <summary>The keys that several actions have.</summary>
    /// <param name="onlyAction">Tells only of those that this action has.</param>
    public static List<Conflict> FindConflicts(ActionAsset asset, string? onlyAction = null)
    {
        var keys = new OrderedDictionary<string, Conflict>(StringComparer.OrdinalIgnoreCase);
        foreach (var action in asset.Maps.SelectMany(static map => map.Actions))
        {
            var row = InputPortMap.IndexOf(action.Path);
            if (row < 0 || InputPortMap.Entries[row].Kind is InputPortKind.None or InputPortKind.Wheel)
                continue;
            foreach (var binding in action.Bindings)
            {
                if (binding.IsComposite || binding.EffectivePath is not { Length: > 0 } path)
                    continue;
                if (!keys.TryGetValue(path, out var key))
                    keys.Add(path, key = new Conflict(path, Display(path), []));
                if (!key.Actions.Contains(action.Path))
                    key.Actions.Add(action.Path);
            }
        }
        return [.. keys.Values.Where(key => key.Actions.Count > 1
            && (onlyAction == null || key.Actions.Contains(onlyAction, StringComparer.OrdinalIgnoreCase)))];
    }
}
