namespace Ombra;

/// <summary>Something that the player does, whatever key stands for it.</summary>
public sealed class InputAction
{
    public string Name { get; init; } = "";
    public bool Enabled { get; set; }

    /// <summary>All controls that the bindings resolve to, in the order of the bindings.</summary>
    public IReadOnlyList<InputControl> Controls { get; internal set; } = [];

    public List<Binding> Bindings { get; init; } = [];
}
