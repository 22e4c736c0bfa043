using System.Security.Cryptography;
using System.Text;

namespace Ombra;

/// <summary>Ties an action to a control, by default and as the player changed it.</summary>
[Stored]
public sealed class Binding
{
    [Stored]
    private string? id;

    private string? changed;

    /// <summary>Names the binding in the player's saved changes. One without an id of its own has it from its action and its place there.</summary>
    public Guid Id
    {
        get => Guid.TryParse(id, out var own) ? own : FromPlace();
        init => id = value.ToString();
    }

    [Stored]
    public string Name { get; set; } = "";

    /// <summary>The default; an override does not change it.</summary>
    [Stored]
    public string Path { get; set; } = "";

    /// <summary>None = no override, empty = the player cleared the binding.</summary>
    public string? Override
    {
        get => changed;
        set
        {
            if (changed == value)
                return;
            changed = value;
            Action?.Map?.Asset?.Changed();
        }
    }

    public string EffectivePath => Override ?? Path;

    [Stored]
    public string Groups { get; set; } = "";

    [Stored]
    public bool IsComposite { get; set; }

    [Stored]
    public bool IsPart { get; set; }

    internal InputAction? Action { get; set; }

    /// <summary>A path as a player reads it: what his own keyboard has on the key.</summary>
    public static string Display(string path)
    {
        var control = path[(path.IndexOf('/') + 1)..];
        var key = path.StartsWith("<Keyboard>/", StringComparison.OrdinalIgnoreCase) ? KeyNames.Find(control) : Key.None;
        return AppWindow.Printed(key) ?? KeyNames.Words(control);
    }

    internal Binding Copy() => new()
    {
        id = Id.ToString(), Name = Name, Path = Path, Override = Override, Groups = Groups, IsComposite = IsComposite, IsPart = IsPart,
    };

    private Guid FromPlace()
    {
        var place = $"{Action?.Path}#{(Action is null ? 0 : Array.IndexOf(Action.Bindings, this))}";
        return new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(place)).AsSpan(0, 16));
    }
}
