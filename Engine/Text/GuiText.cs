namespace Ombra;

/// <summary>Draws a text with its own fonts, sizes, wrapping and rich tags.</summary>
public sealed partial class GuiText : GuiLetters
{
    private string? text = "";
    private float size = 36;

    /// <summary>Raised in the layout pass for each text whose glyphs were laid out anew.</summary>
    public static Signal<GuiText> Rebuilt { get; } = new();

    [Stored]
    public string Text
    {
        get => text ??= new string(Letters);
        set
        {
            value ??= "";
            if (Change(ref text, value))
                Dirty();
            else if (Alive)
                text = value; // who compares by identity finds the object that was written last
        }
    }

    [Stored] public FontFace Font { get; set => Set(ref field, value ? value : FontFace.Default); } = FontFace.Default;

    [Stored] public FontBits Bits { get; set => Set(ref field, value); }

    [Stored]
    public float Size
    {
        get => size;
        set => Set(ref size, value);
    }

    /// <summary>Takes the largest size between the two limits at which the text fits; <see cref="Size"/> then reads it.</summary>
    [Stored] public bool AutoSize { get; set => Set(ref field, value); }

    [Stored] public float AutoMin { get; set => Set(ref field, value); } = 18;

    [Stored] public float AutoMax { get; set => Set(ref field, value); } = 72;

    [Stored] public TextAlign Align { get; set => Set(ref field, value); } = TextAlign.Left | TextAlign.Top;

    [Stored] public bool Wrap { get; set => Set(ref field, value); } = true;

    [Stored] public TextOverflow Overflow { get; set => Set(ref field, value); }

    /// <summary>Left, top, right, bottom; a negative top scrolls the text up.</summary>
    [Stored] public Vector4 Margins { get; set => Set(ref field, value); }

    /// <summary>More room between two lines, in hundredths of the font size.</summary>
    [Stored] public float LineGap { get; set => Set(ref field, value); }

    /// <summary>More room at each blank, in hundredths of the font size.</summary>
    [Stored] public float WordGap { get; set => Set(ref field, value); }

    /// <summary>More room after each character, in hundredths of the font size.</summary>
    [Stored] public float CharGap { get; set => Set(ref field, value); }

    /// <summary>Reads the tags b, i, color and size; others are printed.</summary>
    [Stored] public bool Rich { get; set => Set(ref field, value); } = true;

    /// <summary>Reads written control codes such as \n.</summary>
    [Stored] public bool ControlCodes { get; set => Set(ref field, value); } = true;

    /// <summary>How many characters are shown.</summary>
    [Stored] public int MaxChars { get; set => Set(ref field, value); } = int.MaxValue;

    /// <summary>How many lines are shown.</summary>
    [Stored] public int MaxLines { get; set => Set(ref field, value); } = int.MaxValue;
}
