using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>Paints the colour maps of a zone. Their alpha tells the shader where there is sward (1) and where bare earth (0).</summary>
internal sealed class GroundPainter(ZonePlan plan, ZoneGround ground)
{
    /// <summary>The side of the ground that one map shows.</summary>
    public const float BlockSize = 128;

    private const int FinePixels = 512, CoarsePixels = 128;

    private static readonly Vector3 s_shadeTint = new(.5f, .56f, .62f), s_pathEdgeTint = new(.73f, .70f, .67f);

    public TctFile Paint()
    {
        var side = TctFile.NumColorMaps(plan.Points);
        var corners = Enumerable.Range(0, side * side).Select(i => new Vector2(i / side, i % side) * BlockSize);
        return new TctFile { NumCM = side, Maps = [.. corners.Select(Block)] };
    }

    // Not compressed: at the player's feet one pixel fills a tenth of the screen, and blocks would show.
    private Q7TextureFile Block(Vector2 corner)
    {
        var nearest = Vector2.Clamp(plan.Middle, corner, corner + new Vector2(BlockSize));
        var pixels = Vector2.Distance(nearest, plan.Middle) < plan.Dense ? FinePixels : CoarsePixels;
        // The outermost pixels lie on the block's edge, where its neighbour has the same.
        Vector2 Within(float u, float v) => (new Vector2(u, 1 - v) * pixels - new Vector2(.5f)) / (pixels - 1);
        var picture = Pixmap.Paint(pixels, pixels, (u, v) => ColorAt(corner + Within(u, v) * BlockSize));
        return TextureFileWriter.Pack("", picture.Rgba, pixels, pixels, D3DFormat.A8R8G8B8, mips: false);
    }

    private Vector4 ColorAt(Vector2 at)
    {
        var colors = plan.Colors;
        var height = ground.Height(at);
        var path = ground.FromPath(at);
        var color = Mix(colors.Damp, colors.Dry, .45f + Patches(at, .16f, 4) * 1.1f);
        color = Mix(color, colors.Lush, Ease(.3f, .75f, Patches(at, .35f, 2)) * .6f); // only where grass grows, or it looks like a shadow of nothing
        if (height > 4)
            color = Mix(color, colors.Hill, Ease(4, 18, height) * (.58f + Patches(at, .06f, 3) * .45f));
        if (path < 1)
        {
            color = Mix(color, Mix(colors.Dry, colors.Mud, .2f), Ease(.75f, 0, path) * .7f);
            var trodden = Ease(0, -1.1f, path) * (.8f + Patches(at, .3f, 2) * .5f) + Patches(at, 1.9f, 1) * .25f;
            var earth = Mix(Mix(colors.Path * s_pathEdgeTint, colors.Path, trodden), colors.Mud, Ease(.3f, .7f, Patches(at, .55f, 3)) * .45f);
            color = Mix(color, earth, Ease(.1f, -.15f, path));
        }
        var aboveWater = height < .5f ? height + Patches(at, .8f, 1) * .1f : height;
        color = Mix(color, colors.Mud, Ease(.3f, .14f, aboveWater));
        color = Mix(color, colors.Bed, Ease(.14f, -.25f, aboveWater));
        return new Vector4(Mix(color, color * s_shadeTint, ground.Shade(at) * .8f), Ease(-.55f, .45f, path) * Ease(0, .3f, aboveWater));
    }

    private static float Patches(Vector2 at, float perMetre, int octaves) => Noise(at.X * perMetre, at.Y * perMetre, octaves);
}
