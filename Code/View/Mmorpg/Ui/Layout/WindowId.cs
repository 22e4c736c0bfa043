namespace Velquor.View;

/// <summary>By which a window's place is kept.</summary>
public readonly record struct WindowId
{
    private readonly string? _value;

    public WindowId(string? value) => _value = string.IsNullOrEmpty(value) ? null : value;

    /// <summary>Never null; empty for no window.</summary>
    public string Value => _value ?? "";

    public bool IsEmpty => _value == null;

    /// <summary>The name of a window's layout; for a window without one its class, with its id behind a slash.</summary>
    public static WindowId From(CQ7UIBase? ui)
    {
        if (ui == null)
            return default;
        if (ui.m_szFileName.Length > 0)
            return new WindowId(OfFile(ui.m_szFileName));
        return new WindowId(ui.m_szID.Length > 0 ? $"{ui.GetType().Name}/{ui.m_szID}" : ui.GetType().Name);
    }

    /// <summary>The id of the window that a layout file describes: its name alone, in lower case.</summary>
    public static string OfFile(string path)
    {
        var name = path[(path.LastIndexOfAny(['/', '\\']) + 1)..];
        var dot = name.LastIndexOf('.');
        return (dot > 0 ? name[..dot] : name).ToLowerInvariant();
    }

    public override string ToString() => Value;
}
