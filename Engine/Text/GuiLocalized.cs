namespace Ombra;

/// <summary>Writes a text of the language tables, when enabled and after each change of the language.</summary>
public sealed class GuiLocalized : Component
{
    [Stored] public string Table { get; set; } = "";
    [Stored] public string Key { get; set; } = "";

    /// <summary>The key's number, where the key itself is not known.</summary>
    [Stored] public int KeyId { get; set; }

    /// <summary>None = the text beside it.</summary>
    [Stored] public GuiText? Target { get; set; }

    /// <summary>Raised with the text that was found.</summary>
    public Signal<string> Changed { get; } = new();
}
