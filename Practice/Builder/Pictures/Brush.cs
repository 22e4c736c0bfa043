using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>Paints what the realm's pictures are made of. The same seed gives the same strokes.</summary>
internal sealed class Brush(SKCanvas canvas, int width, int height, int seed)
{
    private readonly Random _random = new(seed);

    public SKCanvas Canvas { get; } = canvas;
    public int Width { get; } = width;
    public int Height { get; } = height;

    public float Next(float from, float to) => from + (to - from) * (float)_random.NextDouble();

    public static SKPaint Fill(SKColor color, float blur = 0) => new()
    {
        Color = color, IsAntialias = true, MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };

    public static SKPaint Line(SKColor color, float width) => new()
    {
        Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
    };

    /// <summary>Fills a part of the picture with colours from its top to its bottom.</summary>
    public void Shade(SKRect place, params SKColor[] colors)
    {
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom), colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        Canvas.DrawRect(place, paint);
    }

    /// <summary>Light that falls off from a point.</summary>
    public void Glow(float x, float y, float radius, SKColor color)
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(x, y), radius,
            [color, color.WithAlpha((byte)(color.Alpha * 0.45f)), color.WithAlpha((byte)(color.Alpha * 0.12f)), color.WithAlpha(0)], [0, 0.25f, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Screen };
        Canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>A line of hills that ends at a height of the picture.</summary>
    public void Hills(float top, float bottom, float roughness, SKColor color)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, bottom);
        float a = Next(0, 6), b = Next(0, 6), c = Next(0, 6);
        for (var x = 0; x <= Width + 8; x += 8)
        {
            var t = x / 1024f;
            var y = 0.5f * MathF.Sin(t * 4.1f + a) + 0.3f * MathF.Sin(t * 9.7f + b) + 0.14f * MathF.Sin(t * 23 + c) + 0.05f * MathF.Sin(t * 61 + a);
            path.LineTo(x, top + (1 - y) * 0.5f * roughness);
        }
        path.LineTo(Width, bottom);
        using var outline = path.Detach();
        using var paint = Fill(color);
        Canvas.DrawPath(outline, paint);
    }

    /// <summary>Noise so fine that only smooth gradients show it: without it they have steps.</summary>
    public static void Grain(SKBitmap picture, int strength)
    {
        var random = new Random(7);
        var pixels = picture.GetPixelSpan();
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var change = random.Next(-strength, strength + 1);
            for (var channel = 0; channel < 3; channel++)
                pixels[i + channel] = (byte)Math.Clamp(pixels[i + channel] + change, 0, pixels[i + 3]);
        }
    }
}
