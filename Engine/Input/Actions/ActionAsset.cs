namespace Ombra;

/// <summary>All actions of the game with their bindings.</summary>
public sealed class ActionAsset : Record
{
    private InputDevice[]? devices;

    [Stored]
    public ActionMap[] Maps
    {
        get;
        set
        {
            field = value;
            foreach (var map in value)
                map.Asset = this;
            Changed();
        }
    } = [];

    /// <summary>Only these devices count; none = all.</summary>
    public InputDevice[]? Devices
    {
        get => devices;
        set
        {
            devices = value;
            Changed();
        }
    }

    /// <summary>The same actions, bindings and overrides, changed apart from these.</summary>
    public ActionAsset Copy() => new() { Name = Name, Maps = [.. Maps.Select(static m => m.Copy())] };

    /// <summary>An action by "map/action" or by its name alone, whatever the case.</summary>
    public InputAction? Find(string path)
    {
        var slash = path.IndexOf('/');
        var name = path.AsSpan(slash + 1);
        foreach (var map in Maps)
        {
            if (slash >= 0 && !path.AsSpan(0, slash).Equals(map.Name, StringComparison.OrdinalIgnoreCase))
                continue;
            foreach (var action in map.Actions)
                if (name.Equals(action.Name, StringComparison.OrdinalIgnoreCase))
                    return action;
        }
        return null;
    }

    /// <summary>The player's changes as JSON text.</summary>
    public string OverridesToJson() => OverridesJson.Write(this);

    /// <summary>Puts the player's changes in the place of all present ones. Throws a <see cref="FormatException"/> for a text that holds none, and then changes nothing.</summary>
    public void LoadOverrides(string json)
    {
        var read = OverridesJson.Read(json);
        foreach (var binding in Bindings())
            binding.Override = read.GetValueOrDefault(binding.Id);
    }

    public void ClearOverrides()
    {
        foreach (var binding in Bindings())
            binding.Override = null;
    }

    /// <summary>Which control stands behind the actions may be another one now.</summary>
    internal void Changed()
    {
        Version++;
        Input.ControlsChanged.Raise(this);
    }

    /// <summary>Counts the changes, so that actions know when to look again.</summary>
    internal int Version { get; private set; }

    private IEnumerable<Binding> Bindings() => Maps.SelectMany(static m => m.Actions).SelectMany(static a => a.Bindings);
}
