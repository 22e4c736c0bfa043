namespace Ombra;

/// <summary>Ties an action to a control, by default and as the player changed it.</summary>
public sealed class Binding
{
    public Guid Id { get; init; } = Guid.NewGuid();

    public string Name { get; init; } = "";

    /// <summary>The default; an override does not change it.</summary>
    public string Path { get; init; } = "";

    /// <summary>None = no override, empty = the player cleared the binding.</summary>
    public string? Override { get; set; }

    public string EffectivePath => Override ?? Path;

    public string Groups { get; init; } = "";
    public bool IsComposite { get; init; }
    public bool IsPart { get; init; }

    /// <summary>A path as a player reads it.</summary>
    public static string Display(string path) => path[(path.LastIndexOf('/') + 1)..];
}
