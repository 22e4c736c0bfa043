/*
 * Draws a skill's sign from the two SVG paths in a line's groups, the body first and the core
 * second, in layers from the blurred halo up to the bright core. The paths are written for a
 * square of 100 units, which is scaled to the icon's ground.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The icon of a skill is a sign that glows in the colour of its school: a body and a bright core.</summary>
internal static class SkillSign
{
    private const float Square = 100;

    public static void Draw(SKCanvas canvas, KitLine line, IconGround school)
    {
        if (line.Groups.Length != 2)
            throw line.Fault("a sign needs two paths, its body and its core");
        using var body = Path(line, 0);
        using var core = Path(line, 1);
        var glow = Pixmap.ToSkia(school.Glow);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8);
        using var fade = SKShader.CreateLinearGradient(new SKPoint(30, 0), new SKPoint(60, Square),
            [0xFFFFF4D0, glow, Pixmap.ToSkia(school.Glow * .7f)], SKShaderTileMode.Clamp);
        using var halo = new SKPaint { Color = glow, MaskFilter = blur };
        using var edge = new SKPaint { Color = 0xC0181410, IsAntialias = true, IsStroke = true, StrokeWidth = 3.5f, StrokeJoin = SKStrokeJoin.Round };
        using var fill = new SKPaint { IsAntialias = true, Shader = fade };
        using var bright = new SKPaint { Color = 0xFFFFF8E0, IsAntialias = true };

        // Scales by 2.56 and leaves the canvas so; the caller restores it.
        canvas.Scale(IconGround.Size / Square);
        canvas.DrawPath(body, halo);
        // The fill then covers the inner half of this stroke, leaving about 1.75 units outside the
        // body.
        canvas.DrawPath(body, edge);
        canvas.DrawPath(body, fill);
        canvas.DrawPath(core, bright);
    }

    private static SKPath Path(KitLine line, int group)
    {
        var text = string.Join(' ', line.Groups[group]);
        // Skia gives null for text it cannot parse, which becomes a fault at the source line.
        return SKPath.ParseSvgPathData(text) ?? throw line.Fault($"\"{text}\" is no path");
    }
}
