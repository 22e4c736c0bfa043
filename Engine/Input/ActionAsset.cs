namespace Ombra;

/// <summary>All actions of the game with their bindings.</summary>
public sealed class ActionAsset : Record
{
    public List<ActionMap> Maps { get; } = [];

    /// <summary>Only these devices count; none = all.</summary>
    public InputDevice[]? Devices { get; set; }

    public ActionAsset Copy() => new();

    /// <summary>An action by "map/action" or by its name alone, whatever the case.</summary>
    public InputAction? Find(string path) => null;

    public string OverridesToJson() => "{\"bindings\":[]}";

    public void LoadOverrides(string json) { }

    public void ClearOverrides() { }
}
