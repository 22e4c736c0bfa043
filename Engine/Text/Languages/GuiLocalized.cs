namespace Ombra;

/// <summary>Writes a text of the language tables, when enabled and after each change of the language.</summary>
public sealed class GuiLocalized : Component
{
    [Stored] public string Table { get; set; } = "";
    [Stored] public string Key { get; set; } = "";

    /// <summary>The key's number, where the key itself is not known.</summary>
    [Stored] public int KeyId { get; set; }

    /// <summary>The key, also when only its number was given; none when no table has the number.</summary>
    public string? FullKey => Key.Length > 0 ? Key : Locale.KeyOf(Table, KeyId);

    /// <summary>None = the text beside it.</summary>
    [Stored] public GuiText? Target { get; set; }

    /// <summary>Raised with each text that was written.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>Writes this text instead, until the next one is due.</summary>
    public void Write(string text)
    {
        if ((Target ? Target : Entity.Get<GuiText>()) is { } target)
            target.Text = text;
        Changed.Raise(text);
    }

    protected override void OnEnable()
    {
        Locale.Switched.Add(Renew);
        Renew(Locale.Current);
    }

    protected override void OnDisable() => Locale.Switched.Remove(Renew);

    // A text that no table knows stays as it was stored.
    private void Renew(string code)
    {
        if (FullKey is { } key && Locale.Find(Table, key) is { } text)
            Write(text);
    }
}
