namespace Ombra;

/// <summary>Draws a plain text without tags. Searches for <see cref="GuiText"/> do not find it.</summary>
public sealed class GuiLabel : GuiLetters
{
    private string text = "";
    private FontFace font = FontFace.Default;
    private int size = 14;
    private bool bold, wrap = true, cutHeight = true;
    private GuiAlign align;
    private TextRun? run;

    [Stored]
    public string Text
    {
        get => text;
        set => Set(ref text, value ?? "");
    }

    [Stored]
    public FontFace Font
    {
        get => font;
        set => Set(ref font, value ? value : FontFace.Default);
    }

    [Stored]
    public int Size
    {
        get => size;
        set => Set(ref size, value);
    }

    [Stored]
    public bool Bold
    {
        get => bold;
        set => Set(ref bold, value);
    }

    [Stored]
    public GuiAlign Align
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

    /// <summary>Lines that do not fit into the height are left out, but never the first.</summary>
    [Stored]
    public bool CutHeight
    {
        get => cutHeight;
        set => Set(ref cutHeight, value);
    }

    /// <summary>How wide the text is when nothing wraps it.</summary>
    public float PreferredWidth => Measured.Measure(size, float.PositiveInfinity, 0).X;

    private MeasuredText Measured => MeasuredText.Of(text, new TextForm(font, bold ? FontBits.Bold : FontBits.None));

    internal override Vector2 SizeWanted(float width) => Measured.Measure(size, wrap && width > 0 ? width : float.PositiveInfinity, 0);

    private protected override TextRun Lay(out TextPen pen)
    {
        var room = Entity.Rect!.Rect;
        run ??= new TextRun();
        run.Lay(Measured, new TextSpec(size, room.Size) { Align = AlignOf(align), Wrap = wrap, Cut = cutHeight ? TextCut.Height : TextCut.None });
        pen = new TextPen(new Vector2(room.X, room.Max.Y), 1, Color);
        return run;
    }

    private static TextAlign AlignOf(GuiAlign align) =>
        (TextAlign)(1 << (int)align % 3) | (TextAlign)((int)TextAlign.Top << (int)align / 3);
}
