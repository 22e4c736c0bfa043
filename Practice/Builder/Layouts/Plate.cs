/*
 * Reads the description of a panel from the source and paints it as a bitmap in any wanted size.
 * The constructor checks the keys and fills readonly fields; Draw then starts Paint as a task, so
 * one plate can be drawn several times at once. Paint works from the ground upwards: fill, inner
 * line, edge, corner marks, own lines, sign. Colours that the source leaves out stay transparent.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>
/// A plain panel, drawn from its colours: "fill" (one colour, or that of the top and of the bottom), "edge" around it, "inner" inside the edge,
/// "round" corners, a "mark" in each corner, and a "sign" in "ink": up, down, left, right, close or check. In its place may stand
/// the "lines" of a sign of its own: an SVG path on a square of 24.
/// </summary>
internal sealed class Plate
{
    /// <summary>
    /// MarkSize is how far a corner mark reaches, measured before the thickness is applied;
    /// LinesSquare is the side of the square that "lines" are drawn on.
    /// </summary>
    private const int MarkSize = 18, LinesSquare = 24;

    private readonly SKColor _top, _bottom, _edge, _inner, _mark, _ink;
    private readonly int _round;
    private readonly string _sign = "", _lines = "";

    public Plate(SourceValue source)
    {
        foreach (var (key, value) in source.Members ?? throw source.Fault("a plate is an object"))
        {
            switch (key)
            {
                // Two items are the top and the bottom colour; a single colour serves as both,
                // which makes the gradient even.
                case "fill": (_top, _bottom) = value.Items is [var top, var bottom] ? (Color(top), Color(bottom)) : (Color(value), Color(value)); break;
                case "edge": _edge = Color(value); break;
                case "inner": _inner = Color(value); break;
                case "mark": _mark = Color(value); break;
                case "ink": _ink = Color(value); break;
                case "round": _round = (int)(value.Number ?? throw value.Fault($"{value} is no number")); break;
                // Checked here because Sign draws any other word as "up".
                case "sign": _sign = value.Text is "up" or "down" or "left" or "right" or "close" or "check" ? value.Text : throw value.Fault($"there is no sign {value}"); break;
                case "lines": _lines = Path(value); break;
                default: throw value.Fault($"a plate has no \"{key}\"");
            }
        }
    }

    /// <summary>Begins to draw it, beside the reading of the layouts.</summary>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="thickness">How thick its lines are; corners and marks are as much larger.</param>
    public BuiltPicture Draw(int width, int height, int thickness = 1) =>
        new(Task.Run(() => Paint(width, height, thickness))) { Border = Math.Min(thickness * Math.Max(_round + 2, _mark.Alpha > 0 ? MarkSize + 1 : 0), (Math.Min(width, height) - 1) / 2) };

    /// <summary>
    /// Draws in units of the thickness: 60 by 30 pixels at thickness 2 are 30 by 15 units on a
    /// canvas scaled by 2. So lines, corners and marks grow together.
    /// </summary>
    private SKBitmap Paint(int pixelWidth, int pixelHeight, int thickness)
    {
        var bitmap = new SKBitmap(new SKImageInfo(pixelWidth, pixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        var (width, height) = ((float)pixelWidth / thickness, (float)pixelHeight / thickness);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(thickness);
            using var fill = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, height), [_top, _bottom], SKShaderTileMode.Clamp) };
            canvas.DrawRoundRect(0, 0, width, height, _round, _round, fill);
            // A line of width 1 lies half to each side of its path: inset 0.5 covers the outermost
            // unit, inset 1.5 the one inside it.
            Outline(canvas, 1.5f, _inner);
            Outline(canvas, 0.5f, _edge);
            Marks(canvas, width, height);
            Lines(canvas, width, height);
            // Has to stay last, since it moves, turns and scales the canvas without restoring it.
            Sign(canvas);

            void Outline(SKCanvas canvas, float inset, SKColor color)
            {
                using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1, Color = color };
                // The radius shrinks with the inset, so that both lines run parallel around the
                // corners.
                var round = Math.Max(0, _round - inset);
                canvas.DrawRoundRect(inset, inset, width - 2 * inset, height - 2 * inset, round, round, line);
            }
        }
        return BuiltPicture.Plain(bitmap);

        void Sign(SKCanvas canvas)
        {
            if (_sign.Length == 0)
                return;
            using var pen = new SKPaint
            {
                IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Math.Max(1.5f, Math.Min(width, height) / 9f), Color = _ink, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
            };
            // A sign spans two of these sizes. On 18 by 18 the size is 4 and the pen 2 wide.
            var size = Math.Min(width, height) / 4.5f;
            canvas.Translate(width / 2f, height / 2f);
            // The arrow is drawn pointing up and turned clockwise; "close" and "check" are not
            // turned.
            canvas.RotateDegrees(_sign switch { "right" => 90, "down" => 180, "left" => 270, _ => 0 });
            canvas.Scale(size);
            // The canvas scale widens the pen as well, so it is divided out: 2 / 4 = 0.5, drawn as
            // 2 again.
            pen.StrokeWidth /= size;
            (float X, float Y)[] points = _sign switch
            {
                "close" => [(-1, -1), (1, 1), (-1, 1), (1, -1)],
                "check" => [(-1, 0), (-0.3f, 0.8f), (-0.3f, 0.8f), (1, -0.8f)],
                _ => [(-1, 0.5f), (0, -0.5f), (0, -0.5f), (1, 0.5f)],
            };
            // Two points in a row make one line, which is why a bend stands twice in the list.
            for (var i = 0; i < points.Length; i += 2)
                canvas.DrawLine(points[i].X, points[i].Y, points[i + 1].X, points[i + 1].Y, pen);
        }
    }

    private void Lines(SKCanvas canvas, float width, float height)
    {
        if (_lines.Length == 0)
            return;
        using var path = SKPath.ParseSvgPathData(_lines);
        using var pen = Brush.Line(_ink, 1.7f);
        // Puts the canvas back at the end of the method, as Sign counts from the unmoved corner.
        using var before = new SKAutoCanvasRestore(canvas);
        (pen.StrokeCap, pen.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        canvas.Translate(width / 2f, height / 2f);
        // The square takes 80 percent of the shorter side: at 30 units the scale is 30 * 0.8 / 24
        // = 1. The last shift brings the middle of the square to the middle of the plate.
        canvas.Scale(Math.Min(width, height) * .8f / LinesSquare);
        canvas.Translate(-LinesSquare / 2f, -LinesSquare / 2f);
        canvas.DrawPath(path, pen);
    }

    private static string Path(SourceValue value)
    {
        // Parsed just to check it, so that a bad path is reported at its place in the source
        // before any drawing; Lines parses the text again.
        using var path = SKPath.ParseSvgPathData(value.Text ?? "");
        return path is { IsEmpty: false } ? value.Text! : throw value.Fault($"{value} is no path");
    }

    // An angle with a dot in it, as on the lid of a box.
    private void Marks(SKCanvas canvas, float width, float height)
    {
        if (_mark.Alpha == 0)
            return;
        using var pen = Brush.Line(_mark, 1);
        using var dot = Brush.Fill(_mark);
        for (var corner = 0; corner < 4; corner++)
        {
            canvas.Save();
            // Corners 0 to 3 run left to right, then down. Number 3 moves to (width, height) and
            // mirrors both axes, so the same strokes point inwards in every corner.
            canvas.Translate(corner % 2 * width, corner / 2 * height);
            canvas.Scale(corner % 2 == 0 ? 1 : -1, corner / 2 == 0 ? 1 : -1);
            canvas.DrawLine(5.5f, 5.5f, MarkSize, 5.5f, pen);
            canvas.DrawLine(5.5f, 5.5f, 5.5f, MarkSize, pen);
            canvas.DrawCircle(9.5f, 9.5f, 1.3f, dot);
            canvas.Restore();
        }
    }

    private static SKColor Color(SourceValue value) =>
        value.Text is { } text && ColorText.TryRead(text, out var color) ? new SKColor(UiNodeMeta.ToArgb(color)) : throw value.Fault($"{value} is no colour");
}
