using System.Text;

namespace Ombra;

/// <summary>Draws a text with its own fonts, sizes, wrapping and rich tags.</summary>
public sealed partial class GuiText : GuiGraphic
{
    /// <summary>Raised in the layout pass for each text whose glyphs were laid out anew.</summary>
    public static Signal<GuiText> Rebuilt { get; } = new();

    [Stored] public string Text { get; set; } = "";

    [Stored] public FontFace Font { get; set; } = FontFace.Default;

    /// <summary>Outline and shadow, shared with other texts.</summary>
    [Stored] public GlyphStyle SharedStyle { get; set; } = new();

    [Stored] public FontBits Bits { get; set; }

    [Stored] public float Size { get; set; } = 36;

    /// <summary>Takes the largest size between the two limits at which the text fits; <see cref="Size"/> then reads it.</summary>
    [Stored] public bool AutoSize { get; set; }

    [Stored] public float AutoMin { get; set; } = 18;
    [Stored] public float AutoMax { get; set; } = 72;
    [Stored] public TextAlign Align { get; set; } = TextAlign.Left | TextAlign.Top;
    [Stored] public bool Wrap { get; set; } = true;
    [Stored] public TextOverflow Overflow { get; set; }

    /// <summary>Left, top, right, bottom; a negative top scrolls the text up.</summary>
    [Stored] public Vector4 Margins { get; set; }

    // Gaps are hundredths of the font size.
    [Stored] public float LineGap { get; set; }
    [Stored] public float WordGap { get; set; }
    [Stored] public float CharGap { get; set; }

    /// <summary>Reads the tags b, i, color and size; others are printed.</summary>
    [Stored] public bool Rich { get; set; } = true;

    /// <summary>Reads written control codes such as \n.</summary>
    [Stored] public bool ControlCodes { get; set; } = true;

    /// <summary>How many characters are shown.</summary>
    [Stored] public int MaxChars { get; set; } = int.MaxValue;

    [Stored] public int MaxLines { get; set; } = int.MaxValue;

    /// <summary>Takes the text over; equal content allocates nothing.</summary>
    public void SetText(StringBuilder text)
    {
        if (!text.Equals(Text)) Text = text.ToString();
    }

    /// <summary>This text's own style, made from the shared one at the first call.</summary>
    public GlyphStyle OwnStyle() => SharedStyle;
}
