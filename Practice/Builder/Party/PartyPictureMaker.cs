/*
 * Builds three textures of 64 by 64 pixels from drawing code and offers them to the build as one
 * recipe. Recipes passes Pictures on as a delegate, Pictures pairs each game name with a drawing
 * routine, and Texture runs that routine and stores the result without smaller levels.
 */
using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the pictures of a party's commander: the flashes of his orders, and the marker over his target.</summary>
internal sealed class PartyPictureMaker : IMaker
{
    private const int Side = 64;

    public IEnumerable<Recipe> Recipes() => [new("party/commander", Pictures) { Code = ["Practice/Builder/Party", "Practice/Builder/Kit"] }];

    private static IEnumerable<DataFile> Pictures() =>
    [
        Texture(@"ui\com_ui_all_a002.dxt", canvas => DrawFlash(canvas, 0xC0B8503C)),
        Texture(@"ui\com_ui_all_a003.dxt", canvas => DrawFlash(canvas, 0xC058A0D0)),
        Texture(@"ui\ui_commander_target_01.dxt", DrawMarker),
    ];

    private static DataFile Texture(string name, Action<SKCanvas> draw) =>
        new(name, Pixmap.Draw(Side, Side, draw).ToTexture(name, D3DFormat.A8R8G8B8, mips: false));

    // Only at the edges of the screen, so that the fight stays in view.
    private static void DrawFlash(SKCanvas canvas, SKColor color)
    {
        // Clear up to half of the 44.8 pixel radius, so nothing within 22.4 pixels of the middle
        // is tinted. The middle of an edge, 32 pixels out, gets about 43 per cent of the colour's
        // alpha, and a corner gets all of it.
        using var glow = SKShader.CreateRadialGradient(
            new SKPoint(Side / 2f, Side / 2f), Side * 0.7f, [color.WithAlpha(0), color], [0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        canvas.DrawPaint(paint);
    }

    private static void DrawMarker(SKCanvas canvas)
    {
        using var arrow = SKPath.ParseSvgPathData("M32 60L8 26L22 30L22 5L32 12L42 5L42 30L56 26Z");
        using var fill = new SKPaint { IsAntialias = true, Color = 0xFFE0583C };
        using var edge = new SKPaint { IsAntialias = true, Color = 0xFFF5E6B0, IsStroke = true, StrokeWidth = 3, StrokeJoin = SKStrokeJoin.Round };
        // The fill comes first: half of the 3 pixel edge lies inside the outline and would be
        // covered otherwise.
        canvas.DrawPath(arrow, fill);
        canvas.DrawPath(arrow, edge);
    }
}
