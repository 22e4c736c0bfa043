namespace Ombra;

/// <summary>A box to type into.</summary>
public sealed class GuiInput : GuiSelectable
{
    private string text = "";

    public Signal<string> Changed { get; } = new();

    /// <summary>Enter in a single line.</summary>
    public Signal<string> Submitted { get; } = new();

    public Signal<string> Selected { get; } = new();
    public Signal<string> Deselected { get; } = new();

    [Stored]
    public string Text
    {
        get => text;
        set
        {
            if (string.Equals(text, value, StringComparison.Ordinal)) return;
            text = value ?? "";
            Changed.Raise(text);
        }
    }

    /// <summary>How many characters it takes; 0 = any number.</summary>
    [Stored] public int Limit { get; set; }

    [Stored] public bool Password { get; set; }
    [Stored] public bool SingleLine { get; set; } = true;
    [Stored] public bool RichText { get; set; }
    [Stored] public GuiText? TextPart { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    [Stored] public GuiText? Placeholder { get; set; }

    [Stored] public RectNode? Viewport { get; set; }

    /// <summary>The child "Caret" beside the text, made when the box is first activated.</summary>
    public RectNode? Caret { get; private set; }

    /// <summary>Whether it takes what is typed.</summary>
    public bool Accepting { get; private set; }

    /// <summary>Sets the text without telling anybody.</summary>
    public void SetQuiet(string value) => text = value ?? "";

    /// <summary>Selects the box and lets it take what is typed.</summary>
    public void Activate() => Accepting = true;

    public void Deactivate() => Accepting = false;

    /// <summary>Shows the text as it now is.</summary>
    public void RefreshLabel() { }
}
