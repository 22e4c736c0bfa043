namespace Velquor.View;

/// <summary>What one text component was given last, so that a text that stays the same costs nothing.</summary>
public sealed class UiTextState
{
    /// <summary>The game's text, and what shows of it.</summary>
    public string? Src, Shown;

    /// <summary>The font's name.</summary>
    public string? Face;

    /// <summary>The font's height in pixels of the game's screen.</summary>
    public int Px = -1;

    /// <summary>1 bold, 2 italic.</summary>
    public uint Flags;

    /// <summary>The text scale for which the font was measured.</summary>
    public float Scale;

    /// <summary>The style of the string that the alignment follows.</summary>
    public uint Style;

    /// <summary>0xAARRGGBB.</summary>
    public uint Color;

    /// <summary>Whether the text begins at the left whatever its style says.</summary>
    public bool Left;

    public bool AlignSet, ColorSet;

    /// <summary>The distance of the lines has to be found anew.</summary>
    public bool LineDirty = true;

    /// <summary>For which text, font and room the fitting size was found.</summary>
    public string? FitFor;
    public int FitPx = -1, FitW = -1, FitH = -1;
    public uint FitStyle;

    public float FitSize;
}
