using System.Text;

namespace Ombra;

/// <summary>Draws a text with its own fonts, sizes, wrapping and rich tags.</summary>
public sealed partial class GuiText : GuiLetters
{
    private string text = "";
    private FontFace font = FontFace.Default;
    private FontBits bits;
    private float size = 36, autoMin = 18, autoMax = 72, lineGap, wordGap, charGap;
    private bool autoSize, wrap = true, rich = true, controlCodes = true;
    private TextAlign align = TextAlign.Left | TextAlign.Top;
    private TextOverflow overflow;
    private Vector4 margins;
    private int maxChars = int.MaxValue, maxLines = int.MaxValue;

    /// <summary>Raised in the layout pass for each text whose glyphs were laid out anew.</summary>
    public static Signal<GuiText> Rebuilt { get; } = new();

    [Stored]
    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (Change(ref text, value)) Dirty();
            else if (Alive) text = value; // who compares by identity finds the object that was written last
        }
    }

    [Stored]
    public FontFace Font
    {
        get => font;
        set => Set(ref font, value ? value : FontFace.Default);
    }

    [Stored]
    public FontBits Bits
    {
        get => bits;
        set => Set(ref bits, value);
    }

    [Stored]
    public float Size
    {
        get => size;
        set => Set(ref size, value);
    }

    /// <summary>Takes the largest size between the two limits at which the text fits; <see cref="Size"/> then reads it.</summary>
    [Stored]
    public bool AutoSize
    {
        get => autoSize;
        set => Set(ref autoSize, value);
    }

    [Stored]
    public float AutoMin
    {
        get => autoMin;
        set => Set(ref autoMin, value);
    }

    [Stored]
    public float AutoMax
    {
        get => autoMax;
        set => Set(ref autoMax, value);
    }

    [Stored]
    public TextAlign Align
    {
        get => align;
        set => Set(ref align, value);
    }

    [Stored]
    public bool Wrap
    {
        get => wrap;
        set => Set(ref wrap, value);
    }

    [Stored]
    public TextOverflow Overflow
    {
        get => overflow;
        set => Set(ref overflow, value);
    }

    /// <summary>Left, top, right, bottom; a negative top scrolls the text up.</summary>
    [Stored]
    public Vector4 Margins
    {
        get => margins;
        set => Set(ref margins, value);
    }

    /// <summary>More room between two lines, in hundredths of the font size.</summary>
    [Stored]
    public float LineGap
    {
        get => lineGap;
        set => Set(ref lineGap, value);
    }

    /// <summary>More room at each blank, in hundredths of the font size.</summary>
    [Stored]
    public float WordGap
    {
        get => wordGap;
        set => Set(ref wordGap, value);
    }

    /// <summary>More room after each character, in hundredths of the font size.</summary>
    [Stored]
    public float CharGap
    {
        get => charGap;
        set => Set(ref charGap, value);
    }

    /// <summary>Reads the tags b, i, color and size; others are printed.</summary>
    [Stored]
    public bool Rich
    {
        get => rich;
        set => Set(ref rich, value);
    }

    /// <summary>Reads written control codes such as \n.</summary>
    [Stored]
    public bool ControlCodes
    {
        get => controlCodes;
        set => Set(ref controlCodes, value);
    }

    /// <summary>How many characters are shown.</summary>
    [Stored]
    public int MaxChars
    {
        get => maxChars;
        set => Set(ref maxChars, value);
    }

    /// <summary>How many lines are shown.</summary>
    [Stored]
    public int MaxLines
    {
        get => maxLines;
        set => Set(ref maxLines, value);
    }

    /// <summary>Takes the text over; equal content allocates nothing.</summary>
    public void SetText(StringBuilder text)
    {
        if (!text.Equals(Text)) Text = text.ToString();
    }
}
