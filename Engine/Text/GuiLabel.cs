namespace Ombra;

/// <summary>Draws a plain text without tags. Searches for <see cref="GuiText"/> do not find it.</summary>
public sealed class GuiLabel : GuiGraphic
{
    [Stored] public string Text { get; set; } = "";
    [Stored] public FontFace Font { get; set; } = FontFace.Default;

    /// <summary>In pixels.</summary>
    [Stored] public int Size { get; set; } = 14;

    [Stored] public bool Bold { get; set; }
    [Stored] public GuiAlign Align { get; set; }
    [Stored] public bool Wrap { get; set; } = true;

    /// <summary>Lines that do not fit into the height are left out.</summary>
    [Stored] public bool CutHeight { get; set; } = true;

    public float PreferredWidth => TextEngine.Layout.Layout(new TextSpec(Text, Font, Size)).Size.X;
}
