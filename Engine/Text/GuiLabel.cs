namespace Ombra;

/// <summary>Draws a plain text without tags. Searches for <see cref="GuiText"/> do not find it.</summary>
public sealed class GuiLabel : GuiLetters
{
    private MeasuredText? measured;
    private TextRun? run;

    [Stored] public string Text { get; set => Set(ref field, value ?? ""); } = "";

    [Stored] public FontFace Font { get; set => Set(ref field, value ? value : FontFace.Default); } = FontFace.Default;

    [Stored] public int Size { get; set => Set(ref field, value); } = 14;

    [Stored] public bool Bold { get; set => Set(ref field, value); }

    [Stored] public GuiAlign Align { get; set => Set(ref field, value); }

    [Stored] public bool Wrap { get; set => Set(ref field, value); } = true;

    /// <summary>Lines that do not fit into the height are left out, but never the first.</summary>
    [Stored] public bool CutHeight { get; set => Set(ref field, value); } = true;

    /// <summary>How wide the text is when nothing wraps it.</summary>
    public float PreferredWidth => Measured.Measure(Size, float.PositiveInfinity, 0).X;

    /// <summary>How high the text is when nothing wraps it.</summary>
    public float PreferredHeight => Measured.Measure(Size, float.PositiveInfinity, 0).Y;

    /// <summary>How high the text is when it wraps at a width.</summary>
    public float HeightWithin(float width) => Measured.Measure(Size, width, 0).Y;

    // Kept here as well: a label that only changes its colour is laid out again, and among hundreds the common memory may have forgotten it.
    private MeasuredText Measured
    {
        get
        {
            var form = new TextForm(Font, Bold ? FontBits.Bold : FontBits.None);
            return measured is not null && measured.Is(Text, form) ? measured : measured = MeasuredText.Of(Text, form);
        }
    }

    internal override Vector2 SizeWanted(float width) => Measured.Measure(Size, Wrap && width > 0 ? width : float.PositiveInfinity, 0);

    private protected override TextRun Lay(out TextPen pen)
    {
        var room = Entity.Rect!.Rect;
        run ??= new TextRun();
        run.Lay(Measured, new TextSpec(Size, room.Size) { Align = AlignOf(Align), Wrap = Wrap, Cut = CutHeight ? TextCut.Height : TextCut.None });
        pen = new TextPen(new Vector2(room.X, room.Max.Y), 1, Color);
        return run;
    }

    private static TextAlign AlignOf(GuiAlign align) =>
        (TextAlign)(1 << (int)align % 3) | (TextAlign)((int)TextAlign.Top << (int)align / 3);
}
