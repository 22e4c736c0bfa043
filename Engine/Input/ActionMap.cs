namespace Ombra;

/// <summary>Actions that belong together.</summary>
public sealed class ActionMap
{
    public string Name { get; init; } = "";
    public List<InputAction> Actions { get; init; } = [];
}
