namespace Ombra;

public sealed partial class GuiText
{
    private MeasuredText? measured;
    private TextRun? run;

    // Laid out since the layout pass last told of it.
    private bool news;

    /// <summary>The size that the text would like to have. Measuring draws nothing and changes nothing.</summary>
    public Vector2 Preferred() => Preferred(Text, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>
    /// The size of another text in this one's style, wrapped at <paramref name="width"/> when <see cref="Wrap"/> is on.
    /// Positive margins are added to the result and not taken off the width. The height sets no limit.
    /// </summary>
    public Vector2 Preferred(string text, float width, float height)
    {
        var needed = Measured(text ?? "").Measure(AutoSize ? AutoMax : size, Wrap ? width : float.PositiveInfinity, LineGap);
        return needed + new Vector2(Math.Max(0, Margins.X) + Math.Max(0, Margins.Z), Math.Max(0, Margins.Y) + Math.Max(0, Margins.W));
    }

    /// <summary>Lays the text out now. <see cref="Rebuilt"/> is still raised in the layout pass.</summary>
    public void Rebuild()
    {
        if (Entity?.Rect is not null)
            Lay();
    }

    internal override Vector2 SizeWanted(float width) =>
        Preferred(Text, width > 0 ? width - Math.Max(0, Margins.X) - Math.Max(0, Margins.Z) : float.PositiveInfinity, float.PositiveInfinity);

    internal override void Built()
    {
        if (!news)
            return;
        news = false;
        Rebuilt.Raise(this);
    }

    private protected override TextRun Lay(out TextPen pen)
    {
        var run = Lay();
        pen = new TextPen(Corner, 1, Color) { Style = style, MaxChars = MaxChars, MaxLines = MaxLines };
        return run;
    }

    /// <summary>The room inside the margins, in the node's own space.</summary>
    private RectF Room
    {
        get
        {
            var rect = Entity.Rect!.Rect;
            return new RectF(rect.X + Margins.X, rect.Y + Margins.W, rect.Width - Margins.X - Margins.Z, rect.Height - Margins.Y - Margins.W);
        }
    }

    private TextRun Lay()
    {
        measured = text is null ? MeasuredLetters() : Measured(text);
        run ??= new TextRun();
        var spec = new TextSpec(AutoSize ? 0 : size, Room.Size)
        {
            AutoMin = AutoSize ? AutoMin : 0, AutoMax = AutoSize ? AutoMax : 0, Align = Align, Wrap = Wrap, LineGap = LineGap,
            Cut = Overflow switch
            {
                TextOverflow.Ellipsis => TextCut.Width | TextCut.Height | TextCut.Dots,
                TextOverflow.Truncate => TextCut.Width | TextCut.Height,
                TextOverflow.Masking => TextCut.Edge,
                _ => TextCut.None,
            },
        };
        news |= run.Lay(measured, spec);
        size = run.Size;
        return run;
    }

    private MeasuredText Measured(string text)
    {
        var form = Form;
        return measured is not null && measured.Is(text, form) ? measured : MeasuredText.Of(text, form);
    }

    private TextForm Form => new(Font, Bits, Rich, ControlCodes, WordGap, CharGap);
}
