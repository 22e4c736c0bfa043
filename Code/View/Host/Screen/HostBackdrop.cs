/*
 * Paints an evening landscape into a byte array, top row first, and shows it as a picture on an
 * entity. Paint colours the image column by column, asking At for each pixel, which layers sky,
 * three lines of hills, river and bank. The reeds come after that, because Cover blends them with
 * the bytes that are already there. A call makes a new texture but the same picture, as the random
 * numbers start from a fixed seed.
 */
namespace Velquor.View;

/// <summary>Paints what stands behind the screens that need no content: evening over hills, a river and reeds.</summary>
internal static class HostBackdrop
{
    private const int Width = 960, Height = 600;
    private const int Horizon = 400, River = 452, Shore = 548;
    private const int Reeds = 190;

    private static readonly Color s_night = new(0.05f, 0.09f, 0.14f);
    private static readonly Color s_dusk = new(0.62f, 0.42f, 0.24f);
    private static readonly Color s_ground = new(0.02f, 0.035f, 0.04f);

    /// <summary>Puts the picture behind everything else on an entity.</summary>
    public static void AddTo(Entity entity)
    {
        // The negative height in Uv turns the picture over, since Paint writes its top row first.
        var picture = entity.Add<GuiPicture>();
        (picture.Texture, picture.Uv) = (Paint(), new RectF(0, 1, 1, -1));
    }

    private static Texture Paint()
    {
        var pixels = new byte[Width * Height * 4];
        for (var x = 0; x < Width; x++)
        {
            // These heights depend on x alone, so one set serves the whole column. They run from
            // far to near, the order in which At lays them over each other.
            Span<int> hills = [Horizon - Hill(x, 0.7f, 46), Horizon + 22 - Hill(x, 1.9f, 34), Horizon + 46 - Hill(x, 4.1f, 22)];
            for (var y = 0; y < Height; y++)
                Set(pixels, x, y, At(x, y, hills));
        }
        var random = new Random(7);
        for (var i = 0; i < Reeds; i++)
            Reed(pixels, random);
        var texture = new Texture(Width, Height) { Wrap = TextureWrap.Clamp };
        texture.Set(pixels);
        return texture;
    }

    private static Color At(int x, int y, ReadOnlySpan<int> hills)
    {
        if (y >= Shore + Hill(x, 5.3f, 9))
            return s_ground;
        // The river shows what is above it, a little darker and in stripes.
        var isRiver = y >= River;
        // Mirrors the row at the waterline: y = 500 shows what stands at 2 * 452 - 500 = 404.
        var seen = isRiver ? 2 * River - y : y;
        var color = Sky(x, seen);
        for (var i = 0; i < hills.Length; i++)
        {
            // Nearer hills take more of the ground's colour, 0.45, 0.65 and then 0.85, mixed over
            // what the farther ones left.
            if (seen >= hills[i])
                color = Mix(color, s_ground, 0.45f + 0.2f * i);
        }
        return isRiver ? Mix(color, s_ground, 0.25f + 0.08f * MathF.Sin(y * 0.9f + MathF.Sin(x * 0.02f) * 2)) : color;
    }

    private static Color Sky(int x, int y)
    {
        // Cubed below, this keeps the glow low: row 200 is halfway to the horizon but gets at most
        // an eighth of the dusk.
        var height = Math.Clamp((float)y / Horizon, 0, 1);
        var away = (x - Width * 0.68f) / Width;
        return Mix(s_night, s_dusk, height * height * height * MathF.Exp(-away * away * 5));
    }

    /// <summary>
    /// The waves sum to 1.7 at most, so the result stays within size, up or down.
    /// </summary>
    private static int Hill(int x, float seed, float size) =>
        (int)(size * (MathF.Sin(x * 0.006f + seed * 3) + 0.5f * MathF.Sin(x * 0.017f + seed * 7) + 0.2f * MathF.Sin(x * 0.051f + seed)) / 1.7f);

    // A stalk that bends with the wind and ends in a thicker head.
    private static void Reed(byte[] pixels, Random random)
    {
        // The foot lies in rows 542 to 573 and a stalk has at most 169 steps, so it reaches row
        // 374 at the highest. Cover relies on this: it checks x but not y.
        var (root, ground) = (random.Next(Width), Shore + random.Next(-6, 26));
        var height = random.Next(40, 170);
        var bend = random.Next(4, 40);
        var thick = 0.5f + random.NextSingle() * 0.5f;
        for (var step = 0; step < height; step++)
        {
            var share = (float)step / height;
            var middle = root + bend * share * share;
            var half = thick * (share is > 0.82f and < 0.96f ? 2.4f : 1 - 0.6f * share);
            // Coverage fades to 0 half a pixel outside the stalk, which softens its edges.
            for (var x = (int)(middle - half - 1); x <= middle + half + 1; x++)
                Cover(pixels, x, ground - step, Math.Clamp(half + 0.5f - MathF.Abs(x - middle), 0, 1));
        }
    }

    private static void Cover(byte[] pixels, int x, int y, float share)
    {
        if (x is < 0 or >= Width)
            return;
        var at = (y * Width + x) * 4;
        Set(pixels, x, y, Mix(new Color32(pixels[at], pixels[at + 1], pixels[at + 2]), s_ground, share));
    }

    private static void Set(byte[] pixels, int x, int y, Color color)
    {
        var at = (y * Width + x) * 4;
        var bytes = (Color32)color;
        pixels[at] = bytes.R;
        pixels[at + 1] = bytes.G;
        pixels[at + 2] = bytes.B;
        pixels[at + 3] = 255;
    }

    private static Color Mix(Color from, Color to, float share) =>
        new(from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share);
}
