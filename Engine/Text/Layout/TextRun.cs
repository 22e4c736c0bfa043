using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>A text that was laid out. The origin is the top left corner of its room, y points up.</summary>
internal sealed partial class TextRun
{
    private const char Dots = '…';

    private readonly List<TextLine> lines = [];
    private MeasuredText text = null!;
    private TextSpec spec;

    /// <summary>The font size, which the text may have chosen itself.</summary>
    internal float Size { get; private set; }

    internal ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Lays the text out when it or anything about it changed; false when all is as it was.</summary>
    internal bool Lay(MeasuredText text, in TextSpec spec)
    {
        if (ReferenceEquals(this.text, text) && this.spec == spec)
            return false;
        (this.text, this.spec) = (text, spec);
        Profiler.Count(Counter.TextLayouts);
        Size = spec.AutoMax > 0 ? LargestSize() : spec.Size;
        Break();
        if ((spec.Cut & TextCut.Width) != 0)
            foreach (ref var line in CollectionsMarshal.AsSpan(lines))
                if (line.Width > spec.Room.X + TextLines.Slack)
                    Shorten(ref line);
        Align();
        return true;
    }

    private void Break()
    {
        lines.Clear();
        var rest = new TextLines(text, Size, spec.Wrap ? spec.Room.X : float.PositiveInfinity, spec.LineGap);
        while (rest.Next())
        {
            if ((spec.Cut & TextCut.Height) != 0 && lines.Count > 0 && -rest.Line.Bottom > spec.Room.Y + TextLines.Slack)
            {
                if ((spec.Cut & TextCut.Dots) != 0)
                    Shorten(ref CollectionsMarshal.AsSpan(lines)[^1]);
                return;
            }
            lines.Add(rest.Line);
        }
    }

    // Leaves characters out at the end of a line until it fits, with the dots when it has them.
    private void Shorten(ref TextLine line)
    {
        line.Dots = (spec.Cut & TextCut.Dots) != 0;
        while (line.End > line.Start && (WidthOf(line) > spec.Room.X + TextLines.Slack || line.Dots && text.Chars[line.End - 1].Char == ' '))
            line.End--;
        line.Width = WidthOf(line);
    }

    private float WidthOf(in TextLine line) => text.Width(line.Start, line.End, Size) + (line.Dots ? DotsWidth(line) : 0);

    private float DotsWidth(in TextLine line)
    {
        ref readonly var look = ref text.LookOf(text.Chars[Math.Max(line.Start, line.End - 1)]);
        return text.Form.Font.Letter(Dots, look.Bits).Advance * look.SizeAt(Size);
    }

    private float LargestSize()
    {
        // In steps, so that a text keeps its size while its room changes by a hair.
        int fits = (int)MathF.Ceiling(spec.AutoMin / Feel.AutoSizeStep - 0.01f), tooLarge = (int)MathF.Floor(spec.AutoMax / Feel.AutoSizeStep + 0.01f) + 1;
        while (tooLarge - fits > 1)
        {
            var middle = (fits + tooLarge) / 2;
            if (text.Fits(middle * Feel.AutoSizeStep, spec.Room, spec.Wrap, spec.LineGap))
                fits = middle;
            else
                tooLarge = middle;
        }
        return fits * Feel.AutoSizeStep;
    }

    private void Align()
    {
        var shift = Shift();
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            var free = spec.Room.X - line.Width;
            var stretches = (spec.Align & TextAlign.Flush) != 0 || (spec.Align & TextAlign.Justified) != 0 && !line.Ends;
            if (stretches && free > 0 && Blanks(line.Start, line.End) is > 0 and int blanks)
                line.Stretch = free / blanks;
            else if ((spec.Align & TextAlign.Right) != 0)
                line.X = free;
            else if ((spec.Align & (TextAlign.Center | TextAlign.Geometry)) != 0)
                line.X = free / 2;
            line.Top += shift;
            line.Baseline += shift;
            line.Bottom += shift;
        }
    }

    // How far the lines are moved up from where the first one touches the top of the room.
    private float Shift()
    {
        float middle = -spec.Room.Y / 2, bottom = lines[^1].Bottom;
        if ((spec.Align & TextAlign.Bottom) != 0)
            return -spec.Room.Y - bottom;
        if ((spec.Align & TextAlign.Middle) != 0)
            return middle - bottom / 2;
        if ((spec.Align & TextAlign.Baseline) != 0)
            return middle - lines[0].Baseline;
        if ((spec.Align & TextAlign.Capline) != 0)
            return middle - lines[0].Baseline - text.Form.Font.Capital * Size / 2;
        if ((spec.Align & TextAlign.Midline) != 0)
            return middle - (Ink(lines[0], true) + Ink(lines[^1], false)) / 2;
        return 0;
    }

    // The highest or lowest point that the characters of a line reach.
    private float Ink(in TextLine line, bool high)
    {
        float? reach = null;
        foreach (ref readonly var c in text.Chars[line.Start..line.End])
        {
            ref readonly var look = ref text.LookOf(c);
            var letter = text.Form.Font.Letter(c.Char, look.Bits);
            if (letter.High <= letter.Low)
                continue;
            var at = (high ? letter.High : letter.Low) * look.SizeAt(Size);
            reach = high ? Math.Max(reach ?? at, at) : Math.Min(reach ?? at, at);
        }
        return line.Baseline + (reach ?? 0);
    }

    private int Blanks(int from, int to)
    {
        var blanks = 0;
        foreach (ref readonly var c in text.Chars[from..to])
            if (c.Char == ' ')
                blanks++;
        return blanks;
    }
}
