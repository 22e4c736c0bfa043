/*
 * Paints a landscape in layers onto the brush's canvas, with colours that Tones gives by distance.
 * Later calls cover earlier ones, so Sky comes first, then Hills and whatever stands at the shore.
 * Water then mirrors the picture as it is at that moment, and things in front of the water, Shine
 * among them, have to follow it. The methods share the brush's random sequence, so an added call
 * or a changed count alters all that is painted afterwards.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The low country of the realm, painted from back to front: sky, hills, water and what stands in it.</summary>
internal sealed class Marsh(Brush brush, Tones tones, float horizon)
{
    private readonly SKCanvas _canvas = brush.Canvas;

    /// <summary>The sky with a sun or moon, whose middle and size are given in pixels.</summary>
    public void Sky(float x, float y, float radius, int clouds)
    {
        // Ends 4 pixels below the horizon, so that no bare strip is left between the sky and what
        // begins there.
        brush.Shade(new SKRect(0, 0, brush.Width, horizon + 4), tones.High, Tones.Mix(tones.High, tones.Low, 0.55f), tones.Low);
        brush.Glow(x, y, brush.Height * 0.95f, tones.Glow.WithAlpha(150));
        brush.Glow(x, y, radius * 5, tones.Glow.WithAlpha(170));
        using (var disc = Brush.Fill(tones.Glow, radius * 0.06f))
            _canvas.DrawCircle(x, y, radius, disc);
        for (var i = 0; i < clouds; i++)
        {
            // The share of the way down to the horizon. Low clouds are narrower, flatter and more
            // lit, as if farther off: the factor of the width falls from about 1.18 at 0.05 to
            // 0.75 at 0.9.
            var high = brush.Next(0.05f, 0.9f);
            var cloud = new SKPoint(brush.Next(0, brush.Width), horizon * high);
            var lit = Tones.Mix(tones.High, tones.Glow, brush.Next(0.1f, 0.5f) + high * 0.3f);
            using var paint = Brush.Fill(lit.WithAlpha((byte)brush.Next(30, 80)), 14);
            for (var part = 0; part < 5; part++)
            {
                // Half a width and in pixels, so clouds do not grow with the picture.
                var wide = brush.Next(80, 300) * (1.2f - high * 0.5f);
                _canvas.DrawOval(cloud.X + brush.Next(-200, 200), cloud.Y + brush.Next(-9, 9), wide, brush.Next(4, 13) * (1.3f - high), paint);
            }
        }
    }

    /// <summary>Hills behind each other, the last ones nearest.</summary>
    public void Hills(int rows, float height)
    {
        for (var row = 0; row < rows; row++)
        {
            // With three rows this is 1/3, 2/3 and 1. The tops then lie at most 0.8, 0.55 and 0.3
            // of the height above the horizon, and the distance for the colour falls from 0.87 to
            // 0.5.
            var near = (row + 1f) / rows;
            brush.Hills(horizon - height * (1.05f - near * 0.75f), horizon + 3, height * 0.62f, tones.At(1.05f - near * 0.55f));
            // Veils the foot of this row before the next one is painted over it, which sets the
            // rows apart.
            Mist(horizon - height * 0.06f, height * 0.22f, 46);
        }
    }

    /// <summary>A band of mist.</summary>
    public void Mist(float y, float height, byte alpha)
    {
        // The alpha is that of one oval. Where several of the seven overlap the band is denser.
        using var paint = Brush.Fill(Tones.Mix(tones.Low, tones.Glow, 0.3f).WithAlpha(alpha), height * 0.5f);
        for (var i = 0; i < 7; i++)
            _canvas.DrawOval(brush.Next(0, brush.Width), y + brush.Next(-0.3f, 0.3f) * height, brush.Next(160, 420), height * brush.Next(0.25f, 0.6f), paint);
    }

    /// <summary>Water from the horizon down, which mirrors everything painted so far.</summary>
    public void Water(SKBitmap picture)
    {
        // Drawing that is still pending has to reach the bitmap before the image is made from it.
        _canvas.Flush();
        using var above = SKImage.FromBitmap(picture);
        var depth = brush.Height - horizon;
        for (var y = 0; y < depth + 2; y += 2)
        {
            // Nearer waves are higher and shift more of what they mirror.
            var near = y / depth;
            // Grows from 1 pixel at the horizon to about 10 at the lower edge. The strip is drawn
            // 12 pixels wider on both sides, so that a shift does not bare the picture's edge.
            var shift = MathF.Sin(y * (0.9f - 0.62f * near) + MathF.Sin(y * 0.13f) * 3) * (1 + 9 * near);
            // Goes up by 0.92 for each pixel down, which stretches the mirror image a little. The
            // strip read ends at the horizon or above it, so water is not mirrored in water. Past
            // the top of the picture its first rows repeat.
            var from = Math.Max(0, horizon - 2 - y * 0.92f);
            // Strips are 2.5 high at a step of 2, and the overlap hides the seams.
            _canvas.DrawImage(above, new SKRect(0, from, brush.Width, from + 2), new SKRect(shift - 12, horizon + y, brush.Width + shift + 12, horizon + y + 2.5f),
                new SKSamplingOptions(SKFilterMode.Linear));
        }
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, horizon), new SKPoint(0, brush.Height),
            [tones.Near.WithAlpha(40), tones.Near.WithAlpha(120), tones.Near.WithAlpha(215)], SKShaderTileMode.Clamp);
        using (var shade = new SKPaint { Shader = shader })
            _canvas.DrawRect(0, horizon, brush.Width, depth, shade);
        for (var i = 0; i < brush.Width / 4; i++)
        {
            var near = brush.Next(0, 1);
            // Squaring crowds the ripples towards the horizon: half of the random values fall
            // below 0.25 and so into the upper fifth of the water.
            near *= near;
            var y = horizon + 2 + near * depth * 0.8f;
            using var ripple = Brush.Line(tones.Glow.WithAlpha((byte)brush.Next(8, 46)), 0.7f + near * 1.6f);
            var x = brush.Next(0, brush.Width);
            _canvas.DrawLine(x, y, x + brush.Next(14, 60) * (0.4f + near * 2), y, ripple);
        }
        // Drawn last to cover the edge between land and water.
        using var shore = Brush.Line(tones.At(0.45f).WithAlpha(150), 1.6f);
        _canvas.DrawLine(0, horizon, brush.Width, horizon, shore);
    }

    /// <summary>The path of light on the water below the sun.</summary>
    public void Shine(float x, float radius)
    {
        var depth = brush.Height - horizon;
        // The path widens towards the viewer, from 0.35 of the radius on either side at the
        // horizon to 1.85 at the end, while its brightest glints grow weaker. The given x should
        // be that of the sun in Sky.
        for (var i = 0; i < 150; i++)
        {
            var near = brush.Next(0, 1);
            var y = horizon + 3 + near * depth * 0.85f;
            var half = radius * (0.35f + near * 1.5f);
            var middle = x + brush.Next(-half, half);
            using var glint = Brush.Line(tones.Glow.WithAlpha((byte)brush.Next(25, 120 - 60 * near)), 0.8f + near * 2);
            var length = brush.Next(5, 26) * (0.5f + near);
            _canvas.DrawLine(middle - length, y, middle + length, y, glint);
        }
    }

    /// <summary>A clump of reeds, some with their heads.</summary>
    /// <param name="x">The middle of its foot.</param>
    /// <param name="y">Its foot.</param>
    /// <param name="spread">Half its width.</param>
    /// <param name="length">How high it grows.</param>
    /// <param name="count">How many stalks it has.</param>
    /// <param name="distance">0 near, 1 at the horizon.</param>
    public void Reeds(float x, float y, float spread, float length, int count, float distance)
    {
        for (var i = 0; i < count; i++)
        {
            var place = brush.Next(-1, 1);
            var foot = x + place * spread;
            // The clump is rounded: stalks reach up to 1.1 of the length in the middle and 0.6 at
            // the sides.
            var high = length * brush.Next(0.45f, 1) * (1.1f - 0.5f * place * place);
            // Adds a lean away from the middle to a random one that tends to the right.
            var lean = high * (brush.Next(-0.14f, 0.2f) + place * 0.1f);
            var color = Tones.Mix(tones.At(distance), tones.Low, brush.Next(0, 0.16f));
            var thick = Math.Max(0.8f, length / 130 * brush.Next(0.7f, 1.25f));
            using var stalk = Brush.Line(color, thick);
            using var path = new SKPathBuilder();
            path.MoveTo(foot, y);
            // The control point has a quarter of the lean at 0.6 of the height, so a stalk rises
            // nearly straight and bends towards its tip.
            path.QuadTo(foot + lean * 0.25f, y - high * 0.6f, foot + lean, y - high);
            using (var line = path.Detach())
                _canvas.DrawPath(line, stalk);
            // Of 12 stalks, 0, 4 and 8 get a head and 3, 6 and 9 a leaf. Stalk 0 would fit both
            // and gets the head.
            if (i % 4 == 0)
                Head(foot + lean, y - high, lean / high, thick, color);
            else if (i % 3 == 0)
                Leaf(foot, y, high, lean, thick, color);
        }
    }

    /// <summary>
    /// Here the lean is the shift to the side per height, which keeps the head on the line of its
    /// stalk. With a thickness of 2 it is 26 long and begins 7.8 below the tip, which stays bare
    /// above it.
    /// </summary>
    private void Head(float x, float y, float lean, float thick, SKColor color)
    {
        using var head = Brush.Line(color, thick * 3.4f);
        var length = thick * 13;
        _canvas.DrawLine(x - lean * length * 1.3f, y + length * 1.3f, x - lean * length * 0.3f, y + length * 0.3f, head);
    }

    private void Leaf(float x, float y, float high, float lean, float thick, SKColor color)
    {
        var side = brush.Next(-1, 1) < 0 ? -1 : 1;
        using var path = new SKPathBuilder();
        path.MoveTo(x, y);
        var tip = new SKPoint(x + lean + side * high * brush.Next(0.12f, 0.34f), y - high * brush.Next(0.5f, 0.78f));
        path.QuadTo(x + side * thick * 2, y - high * 0.62f, tip.X, tip.Y);
        // The way back swings out by 5 thicknesses instead of 2 and ends beside the start, which
        // gives the blade its width.
        path.QuadTo(x + side * thick * 5, y - high * 0.5f, x + thick * 2, y);
        using var leaf = path.Detach();
        using var paint = Brush.Fill(color);
        _canvas.DrawPath(leaf, paint);
    }

    /// <summary>Birds on their way, far up.</summary>
    public void Birds(float x, float y, int count, float size)
    {
        using var pen = Brush.Line(tones.At(0.35f), size * 0.16f);
        for (var i = 0; i < count; i++)
        {
            // A wedge: two rows behind the first bird.
            var row = (i + 1) / 2;
            var birdX = x + row * size * 2.6f + brush.Next(-2, 2);
            // Odd birds go above the first one and even ones below, and all further to the right,
            // so the wedge points left. At a size of 10, bird 3 is in row 2, about 52 to the right
            // and 18 up.
            var birdY = y + (i % 2 == 0 ? row : -row) * size * 0.9f + brush.Next(-2, 2);
            using var path = new SKPathBuilder();
            path.MoveTo(birdX - size, birdY - size * 0.35f);
            path.QuadTo(birdX - size * 0.35f, birdY - size * 0.45f, birdX, birdY);
            path.QuadTo(birdX + size * 0.35f, birdY - size * 0.45f, birdX + size, birdY - size * 0.25f);
            using var bird = path.Detach();
            _canvas.DrawPath(bird, pen);
        }
    }

    /// <summary>Draws a shape of <see cref="Shapes"/> with its foot at a point, in the colour of its distance, and its mirror image below.</summary>
    public void Stand(string shape, float x, float foot, float scale, float distance, bool mirrored = true)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        if (mirrored)
        {
            using var reflection = Brush.Fill(tones.At(distance).WithAlpha(90), 1.2f);
            Place(path, x, foot, scale, -scale * 0.85f, reflection);
        }
        using var paint = Brush.Fill(tones.At(distance));
        Place(path, x, foot, scale, scale, paint);
    }

    private void Place(SKPath path, float x, float foot, float scaleX, float scaleY, SKPaint paint)
    {
        // Each placement starts from the same state; without the restore, moves and scales would
        // add up.
        _canvas.Save();
        _canvas.Translate(x, foot);
        _canvas.Scale(scaleX, scaleY);
        _canvas.DrawPath(path, paint);
        _canvas.Restore();
    }

    /// <summary>Darkens the edges, towards the colour of what is near.</summary>
    public void Frame(float strength)
    {
        // Half the diagonal, so the full strength is reached near the corners. Up to half of that
        // nothing is darkened. The strength goes from 0 to 1, as it becomes a byte: 0.4 gives an
        // alpha of 102.
        var radius = MathF.Sqrt(brush.Width * brush.Width + brush.Height * brush.Height) / 2;
        using var shader = SKShader.CreateRadialGradient(new SKPoint(brush.Width / 2f, brush.Height * 0.46f), radius,
            [tones.Near.WithAlpha(0), tones.Near.WithAlpha(0), tones.Near.WithAlpha((byte)(255 * strength))], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        _canvas.DrawRect(0, 0, brush.Width, brush.Height, paint);
    }
}
