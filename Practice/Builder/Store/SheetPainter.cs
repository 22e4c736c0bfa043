/*
 * Paints named pieces by carrying out the commands of their lines. The public Paint looks up a
 * piece, confines the canvas to its place and runs its groups in order, so that later groups cover
 * earlier ones. The private Paint reads one group by its first word and hands it to a method for
 * that kind of drawing. The command "use" goes back to the public Paint, so pieces can be built
 * from others. Whatever a line gets wrong, from an unknown word to a text that does not fit, stops
 * the painting with an exception instead of leaving a gap in the picture.
 */
using System.Globalization;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>Paints the pieces of the store's sheets, as the lines of sheets.txt ask.</summary>
/// <param name="lines">The pieces by their names.</param>
/// <param name="common">Has the plates that all windows share.</param>
/// <param name="kit">Has the models for photographs.</param>
/// <param name="isTurkish">Whether it writes the words for Turkish players.</param>
internal sealed class SheetPainter(Dictionary<string, KitLine> lines, LayoutCommon common, ModelKit kit, bool isTurkish)
{
    private const string BetweenLanguages = " / ";

    private const int FinerPhoto = 3;

    /// <summary>Paints a piece of a size into a picture, and nothing beside it.</summary>
    public void Paint(SKCanvas canvas, string name, SKRect place)
    {
        var line = lines.GetValueOrDefault(name) ?? throw new InvalidDataException($"sheets.txt has no \"{name}\"");
        // Gives the canvas back its clip and origin at the end, even after a fault, so a piece
        // that uses another can go on in its own coordinates.
        using var before = new SKAutoCanvasRestore(canvas);
        // Clipped before the origin moves, because the place is in the caller's coordinates. A
        // clip can only shrink, so a used piece is also cut at the edge of the piece that uses it.
        canvas.ClipRect(place);
        canvas.Translate(place.Left, place.Top);
        foreach (var group in line.Groups)
            Paint(canvas, line, group, place.Size);
    }

    private void Paint(SKCanvas canvas, KitLine line, string[] group, SKSize whole)
    {
        // The patterns check the number of words too, so a known command with too few of them,
        // such as a "seal" without its size, ends in the default case.
        switch (group)
        {
            // The words left over are the place: none means the whole piece, four are x, y, width
            // and height, and any other number is a fault.
            case ["flat", var color, .. var place]:
                // Six digits are made opaque, so 2040A0 becomes FF2040A0, while eight digits such
                // as 802040A0 keep their own alpha.
                using (var fill = new SKPaint { Color = Color(line, color) })
                    canvas.DrawRect(Place(line, place, whole), fill);
                break;
            // The two differ only in the light at the top: a "board" has the same colour all the
            // way down.
            case ["panel" or "board", var color, var edge, .. var place]:
                Panel(canvas, Place(line, place, whole), Color(line, color), Color(line, edge), isLit: group[0] == "panel");
                break;
            case ["plate", var look, .. var place]:
                var plate = new Plate(common.Plate(look) ?? throw line.Fault($"there is no plate \"{look}\""));
                var box = Place(line, place, whole);
                // Pictures have whole pixels, so a width of 20.7 is drawn as 20, while the corner
                // may still lie between pixels.
                Draw(canvas, plate.Draw((int)box.Width, (int)box.Height), box.Left, box.Top);
                break;
            case ["scene", var scene, .. var place]:
                var view = Place(line, place, whole);
                Draw(canvas, new BuiltPicture(Paintings.Begin(scene, (int)view.Width, (int)view.Height) ?? throw line.Fault($"there is no painting \"{scene}\"")),
                    view.Left, view.Top);
                break;
            case ["use", var piece, var x, var y]:
                // The size comes from the used piece: first from "size" in its own line, then from
                // the atlas. Used pieces must not lead back to this one, as each is painted at
                // once.
                Paint(canvas, piece, SKRect.Create(new SKPoint(line.ToNumber(x), line.ToNumber(y)), SizeOf(piece, line)));
                break;
            case ["seal", var color, var x, var y, var size]:
                Seal(canvas, Color(line, color), line.ToNumber(x), line.ToNumber(y), line.ToNumber(size));
                break;
            case ["photo", var model, var x, var y, var size, .. var turn]:
                // The angle is optional, and without it the model is not turned.
                Photograph(canvas, line, model, line.ToNumber(x), line.ToNumber(y), (int)line.ToNumber(size), turn is [var angle] ? line.ToNumber(angle) : 0);
                break;
            case ["text" or "left" or "right", var color, var height, var x, var y, var width, .. var words]:
                // The words of the text were split like the rest of the line and are joined again
                // with single spaces.
                Write(canvas, line, group[0], Color(line, color), line.ToNumber(height), new SKPoint(line.ToNumber(x), line.ToNumber(y)),
                    line.ToNumber(width), Translated(string.Join(' ', words)));
                break;
            default:
                throw line.Fault($"a piece knows no \"{string.Join(' ', group)}\"");
        }
    }

    /// <summary>
    /// "Buy / Al" gives "Al" for Turkish and "Buy" otherwise; a text without the separator serves
    /// both. The spaces belong to it, so "1/2" stays whole.
    /// </summary>
    private string Translated(string words) => words.Split(BetweenLanguages) is var both && isTurkish ? both[^1] : both[0];

    private static void Panel(SKCanvas canvas, SKRect place, SKColor color, SKColor edge, bool isLit)
    {
        const float round = 3, lighter = 0.07f;
        using var shade = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom),
            [isLit ? Tones.Mix(color, SKColors.White, lighter) : color, color], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = shade };
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1, Color = edge };
        // A line one pixel wide lies half on each side of its path. Drawn half a pixel further in,
        // it fills whole pixels and stays within the clip: an edge at 0 moves to 0.5 and covers 0
        // to 1.
        place.Inflate(-0.5f, -0.5f);
        canvas.DrawRoundRect(place, round, round, fill);
        canvas.DrawRoundRect(place, round, round, line);
    }

    // Round, with a gold rim
    private static void Seal(SKCanvas canvas, SKColor color, float x, float y, float size)
    {
        const float rim = 0.06f;
        // One pixel less than half the size leaves room for the outer half of the rim: at size 20
        // the radius is 9 and the rim 1.2 wide, so it ends at 9.6.
        var (middle, radius) = (new SKPoint(x + size / 2, y + size / 2), size / 2 - 1);
        // The light sits a third of the radius up and to the left. The farthest point of the disc
        // is about 1.47 radii from it, so with a reach of 1.6 the lower right edge comes close to
        // the darkest tone without a flat band.
        using var shade = SKShader.CreateRadialGradient(middle - new SKPoint(radius / 3, radius / 3), radius * 1.6f,
            [Tones.Mix(color, SKColors.White, 0.25f), color, Tones.Mix(color, SKColors.Black, 0.4f)], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = shade };
        using var line = Brush.Line(0xFFE9C67C, Math.Max(1, size * rim));
        canvas.DrawCircle(middle, radius, fill);
        canvas.DrawCircle(middle, radius, line);
    }

    // A piece of the sheets, or a part that only other pieces use
    private SKSize SizeOf(string piece, KitLine user) =>
        lines.GetValueOrDefault(piece)?.List("size", 2) is [var width, var height] ? new SKSize(width, height)
        : COfflinePusAtlas.TryGet(piece, out var found) ? new SKSize(found.W, found.H)
        : throw user.Fault($"\"{piece}\" is neither a piece of the sheets nor a part with a size");

    private void Photograph(SKCanvas canvas, KitLine line, string model, float x, float y, int size, float turn)
    {
        if (!kit.Has(model))
            throw line.Fault($"there is no model \"{model}\"");
        const float fromAbove = -14;
        // Taken three times as large and shrunk again, which smooths the edges: a size of 64 is
        // rendered at 192.
        var photo = Photo.Of(kit.Get(model, onGround: false), kit.Palette, KitMath.Turn(0, turn, 0) * KitMath.Turn(fromAbove, 0, 0), size * FinerPhoto).Shrunk(FinerPhoto);
        using var image = photo.ToImage();
        // The shadow falls one pixel to the right and two down, and is blurred beyond that. The
        // piece's clip cuts it too, so a photo needs some space at its right and lower edges.
        using var shadow = SKImageFilter.CreateDropShadow(1, 2, 2, 2, 0xC0101414);
        using var paint = new SKPaint { ImageFilter = shadow };
        canvas.DrawImage(image, x, y, SKSamplingOptions.Default, paint);
    }

    private static void Write(SKCanvas canvas, KitLine line, string side, SKColor color, float height, SKPoint at, float width, string text)
    {
        // Must come before Measure, which would fail on an unknown letter without naming the line.
        if (!SheetLetters.CanWrite(text))
            throw line.Fault($"there are no letters for \"{text}\"");
        // What the text leaves of its width: with 100 for a text of 60, "text" starts 20 in,
        // "right" 40 and "left" at once. Font and strokes differ in width, so a text that fits
        // with one may not fit with the other.
        var free = width - SheetLetters.Measure(text, height);
        if (free < 0)
            throw line.Fault($"\"{text}\" is {-free:0} too wide");
        var left = at.X + side switch { "text" => free / 2, "right" => free, _ => 0 };
        SheetLetters.Write(canvas, text, left, at.Y + 0.5f, height, color);
    }

    private static void Draw(SKCanvas canvas, BuiltPicture picture, float x, float y)
    {
        // The pixels are red, green, blue and alpha, with colours not multiplied by alpha; a wrong
        // alpha type here would change the look of soft edges.
        using var image = SKImage.FromPixelCopy(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), picture.Pixels);
        canvas.DrawImage(image, x, y, SKSamplingOptions.Default);
    }

    // Without numbers all of the piece
    private static SKRect Place(KitLine line, string[] words, SKSize whole) => words switch
    {
        [] => SKRect.Create(whole),
        [var x, var y, var width, var height] => SKRect.Create(line.ToNumber(x), line.ToNumber(y), line.ToNumber(width), line.ToNumber(height)),
        _ => throw line.Fault($"\"{string.Join(' ', words)}\" is no place"),
    };

    // RRGGBB, or AARRGGBB
    private static SKColor Color(KitLine line, string word) =>
        word.Length is 6 or 8 && uint.TryParse(word, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color)
            ? new SKColor(word.Length == 6 ? color | 0xFF000000 : color) : throw line.Fault($"\"{word}\" is no colour");
}
