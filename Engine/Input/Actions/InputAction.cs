namespace Ombra;

/// <summary>Something that the player does, whatever key stands for it.</summary>
[Stored]
public sealed class InputAction
{
    private InputControl[] controls = [];
    private (int Asset, int Devices) seen = (-1, -1);

    [Stored]
    public string Name { get; set; } = "";

    public bool Enabled { get; set; } = true;

    /// <summary>All controls that the bindings resolve to, in the order of the bindings.</summary>
    public IReadOnlyList<InputControl> Controls
    {
        get
        {
            var now = (Map?.Asset?.Version ?? 0, Input.DevicesVersion);
            if (seen == now && Map?.Asset is not null)
                return controls;
            seen = now;
            return controls = [.. Bindings.Where(static b => !b.IsComposite).SelectMany(b => Input.Resolve(b.EffectivePath, Map?.Asset?.Devices)).Distinct()];
        }
    }

    [Stored]
    public Binding[] Bindings
    {
        get;
        set
        {
            field = value;
            foreach (var binding in value)
                binding.Action = this;
            Map?.Asset?.Changed();
        }
    } = [];

    /// <summary>With its map, as in "Move/Forward".</summary>
    public string Path => Map is null ? Name : $"{Map.Name}/{Name}";

    internal ActionMap? Map { get; set; }

    internal InputAction Copy() => new() { Name = Name, Enabled = Enabled, Bindings = [.. Bindings.Select(static b => b.Copy())] };
}
