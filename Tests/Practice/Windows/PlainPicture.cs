/*
 * Paints a recorded list of window operations onto a bitmap with SkiaSharp and gives the game the
 * letter widths it lays its texts out with. Measure and Text both take their fonts from Font, so a
 * text is drawn with the font it was measured with. The constructor sets static hooks of the game
 * and Dispose resets them, so two of these must not live at the same time. Draw can be called
 * again and again; fonts and images are kept between the calls.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

/// <summary>Draws what the game's windows recorded, as simply as it can be drawn, and measures their texts with the same fonts.</summary>
internal sealed class PlainPicture : IDisposable
{
    private readonly Dictionary<(string, int, uint), SKFont> _fonts = [];
    /// <summary>
    /// Pixels are copied on first use, so a texture that changes later keeps its first picture
    /// here.
    /// </summary>
    private readonly Dictionary<CQ7Texture, SKImage> _images = [];
    /// <summary>
    /// Shared by boxes, lines and texts, which is why whoever changes its style must put it back.
    /// </summary>
    private readonly SKPaint _paint = new() { IsAntialias = false };

    public PlainPicture(int width, int height)
    {
        Bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        CDFont.HostGetFontAtlas = Measure;
        CQ7Texture.s_bKeepRGBA32 = true;
    }

    public SKBitmap Bitmap { get; }

    public void Dispose()
    {
        CDFont.HostGetFontAtlas = null;
        CQ7Texture.s_bKeepRGBA32 = false;
        foreach (var font in _fonts.Values) font.Dispose();
        foreach (var image in _images.Values) image.Dispose();
        _paint.Dispose();
        Bitmap.Dispose();
    }

    public void Draw(UiDrawList list)
    {
        using var canvas = new SKCanvas(Bitmap);
        // An opaque ground wipes out the picture of the call before.
        canvas.Clear(new SKColor(0xFF4A5A4E));
        // Only the first FrontCount entries belong to the list. They are drawn in their order, so
        // later ones cover earlier ones.
        foreach (ref readonly var op in list.Front.AsSpan(0, list.FrontCount))
        {
            var place = new SKRect(op.L, op.T, op.R, op.B);
            switch (op.Kind)
            {
                case UiOpKind.Image:
                    Image(canvas, op, place);
                    break;
                case UiOpKind.ImageFlat or UiOpKind.Fill:
                    Box(canvas, place, op.Color, SKPaintStyle.Fill);
                    break;
                case UiOpKind.Frame:
                    Box(canvas, place, op.Color, SKPaintStyle.Stroke);
                    break;
                case UiOpKind.Line:
                    _paint.Color = new SKColor(op.Color);
                    canvas.DrawLine(op.L, op.T, op.R, op.B, _paint);
                    break;
                // The fill, a border on the edge and a second border one pixel further in, drawn
                // in this order so that the fill does not cover the borders.
                case UiOpKind.TooltipFrame:
                    Box(canvas, place, op.Color, SKPaintStyle.Fill);
                    Box(canvas, place, op.Color2, SKPaintStyle.Stroke);
                    Box(canvas, SKRect.Inflate(place, -1, -1), op.Color3, SKPaintStyle.Stroke);
                    break;
                case UiOpKind.Text when op.Src is CQ7UIString text:
                    Text(canvas, text);
                    break;
            }
        }
    }

    private void Box(SKCanvas canvas, SKRect place, uint color, SKPaintStyle style)
    {
        _paint.Color = new SKColor(color);
        _paint.Style = style;
        // A thin line is centred on its coordinates, so a frame is pulled in by half a pixel: from
        // 10 to 20 it runs from 10.5 to 19.5 and covers the pixels 10 to 19, none outside.
        canvas.DrawRect(style == SKPaintStyle.Stroke ? new SKRect(place.Left + 0.5f, place.Top + 0.5f, place.Right - 0.5f, place.Bottom - 0.5f) : place, _paint);
        // Back to filling, or the next text would be drawn as outlines.
        _paint.Style = SKPaintStyle.Fill;
    }

    private void Image(SKCanvas canvas, in UiOp op, SKRect place)
    {
        // An image without a texture, or whose texture holds no pixels in memory, is left out.
        if (op.Src is not CQ7UIImage { m_pTexRef: { m_RGBA32: { } pixels } texture }) return;
        if (!_images.TryGetValue(texture, out var image))
            image = _images[texture] = SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
        // The operation gives fractions of the texture: 0.25 of a width of 256 starts at pixel 64.
        var part = new SKRect(op.U0 * texture.Width, op.V0 * texture.Height, op.U1 * texture.Width, op.V1 * texture.Height);
        // Modulate multiplies each channel with the colour, so white leaves the picture as it is
        // and a lower alpha makes it fainter.
        using var tinted = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(op.Color), SKBlendMode.Modulate) };
        canvas.DrawImage(image, part, place, new SKSamplingOptions(SKFilterMode.Linear), tinted);
    }

    private void Text(SKCanvas canvas, CQ7UIString text)
    {
        var written = text.m_pDFont!;
        // The sign is turned because Skia wants a positive size.
        var font = Font(written.m_szFontName, -written.GetFontHeightInLogicalUnit(), written.m_dwFontFlags);
        _paint.Color = new SKColor(text.m_Color);
        var isSingle = (text.m_dwStyle & Q7UIDef.UISTYLE_STRING_SINGLELINE) != 0;
        // A single line starts at its own drawing position, but not left of its region: position
        // 90 in a region from 100 starts at 100. Text of several lines starts at the region's
        // corner.
        float x = isSingle ? Math.Max(text.m_ptDrawPos.x, text.m_rcRegion.left) : text.m_rcRegion.left;
        // Skia draws from the baseline and counts the ascent as negative: a top of 100 and an
        // ascent of -12 give a baseline at 112.
        float y = (isSingle ? text.m_ptDrawPos.y : text.m_rcRegion.top) - font.Metrics.Ascent;
        foreach (var line in written.m_szText25.Split('\n'))
        {
            canvas.DrawText(Q7Lang.Plain(line), x, y, SKTextAlign.Left, font, _paint);
            y += written.LineHeight;
        }
    }

    /// <summary>
    /// Answers the game's question for a font's measures. Each letter is measured alone, as the
    /// game adds up single advances. The two letters put at the end give even an empty text some
    /// glyphs.
    /// </summary>
    private __FontAtlas Measure(string face, int height, uint flags, string text)
    {
        var font = Font(face, height, flags);
        // Rounded up so that lines do not overlap: an ascent of -12.3 and a descent of 3.1 make
        // 16.
        var atlas = new __FontAtlas { LineHeight = (int)MathF.Ceiling(font.Metrics.Descent - font.Metrics.Ascent) };
        foreach (var letter in text + "xg")
        {
            var width = (int)MathF.Round(font.MeasureText(Q7Lang.Plain(letter.ToString())));
            // Letters above 255 are filed 65536 higher, so 351 is found at 65887; the others keep
            // their own number.
            atlas.Glyphs[letter > 255 ? letter + 65536 : letter] = new __FontGlyph { w = width, h = height, advance = width };
        }
        return atlas;
    }

    /// <summary>
    /// Makes each font once for its face, height and flags. The cache owns it, so callers must not
    /// dispose what they get.
    /// </summary>
    private SKFont Font(string face, int height, uint flags)
    {
        if (_fonts.TryGetValue((face, height, flags), out var font)) return font;
        var weight = (flags & CDFont.D3DFONT_BOLD) != 0 ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal;
        var slant = (flags & CDFont.D3DFONT_ITALIC) != 0 ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
        var typeface = SKTypeface.FromFamilyName(face, weight, SKFontStyleWidth.Normal, slant) ?? SKTypeface.Default;
        return _fonts[(face, height, flags)] = new SKFont(typeface, height) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.Full };
    }
}
