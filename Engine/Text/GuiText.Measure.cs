namespace Ombra;

public sealed partial class GuiText
{
    private MeasuredText? measured;
    private TextRun? run;

    // Laid out since the layout pass last told of it.
    private bool news;

    /// <summary>The size that the text would like to have. Measuring draws nothing and changes nothing.</summary>
    public Vector2 Preferred() => Preferred(text, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>
    /// The size of another text in this one's style, wrapped at <paramref name="width"/> when <see cref="Wrap"/> is on.
    /// Positive margins are added to the result and not taken off the width. The height sets no limit.
    /// </summary>
    public Vector2 Preferred(string text, float width, float height)
    {
        var needed = Measured(text ?? "").Measure(autoSize ? autoMax : size, wrap ? width : float.PositiveInfinity, lineGap);
        return needed + new Vector2(Math.Max(0, margins.X) + Math.Max(0, margins.Z), Math.Max(0, margins.Y) + Math.Max(0, margins.W));
    }

    /// <summary>Lays the text out now. <see cref="Rebuilt"/> is still raised in the layout pass.</summary>
    public void Rebuild()
    {
        if (Entity?.Rect is not null) Lay();
    }

    internal override Vector2 SizeWanted(float width) =>
        Preferred(text, width > 0 ? width - Math.Max(0, margins.X) - Math.Max(0, margins.Z) : float.PositiveInfinity, float.PositiveInfinity);

    internal override void Built()
    {
        if (!news) return;
        news = false;
        Rebuilt.Raise(this);
    }

    private protected override TextRun Lay(out TextPen pen)
    {
        var run = Lay();
        pen = new TextPen(Corner, 1, Color) { Style = style, MaxChars = maxChars, MaxLines = maxLines };
        return run;
    }

    /// <summary>The room inside the margins, in the node's own space.</summary>
    private RectF Room
    {
        get
        {
            var rect = Entity.Rect!.Rect;
            return new RectF(rect.X + margins.X, rect.Y + margins.W, rect.Width - margins.X - margins.Z, rect.Height - margins.Y - margins.W);
        }
    }

    private TextRun Lay()
    {
        measured = Measured(text);
        run ??= new TextRun();
        var spec = new TextSpec(autoSize ? 0 : size, Room.Size)
        {
            AutoMin = autoSize ? autoMin : 0, AutoMax = autoSize ? autoMax : 0, Align = align, Wrap = wrap, LineGap = lineGap,
            Cut = overflow switch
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
        var form = new TextForm(font, bits, rich, controlCodes, wordGap, charGap);
        return measured is not null && measured.Is(text, form) ? measured : MeasuredText.Of(text, form);
    }
}
