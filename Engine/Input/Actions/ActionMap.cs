/*
 * Links its actions back to itself, so that they reach the asset whose version tells them to
 * resolve controls again.
 */
namespace Ombra;

/// <summary>Actions that belong together.</summary>
[Stored]
public sealed class ActionMap
{
    [Stored]
    public string Name { get; set; } = "";

    [Stored]
    public InputAction[] Actions
    {
        get;
        set
        {
            field = value;
            foreach (var action in value)
                action.Map = this;
            Asset?.Changed();
        }
    } = [];

    internal ActionAsset? Asset { get; set; }

    /// <summary>
    /// Copies the actions too: an action knows one map, so sharing would tear it from this one.
    /// </summary>
    internal ActionMap Copy() => new() { Name = Name, Actions = [.. Actions.Select(static a => a.Copy())] };
}
