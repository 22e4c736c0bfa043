/*
 * Photographs a head with hair from several sides and fails if skin shows through as a patch of
 * middling size. SkinPatches gathers neighbouring skin-coloured pixels into patches and returns
 * their sizes, which the test holds against the two limits.
 */
using System.Numerics;
using Velquor.Practice.Builder;

namespace Velquor.Tests.Practice;

public sealed class HairTests
{
    private const int Side = 260, PixelsAMetre = 560;

    /// <summary>In pixels: an ear is larger than a patch, and a gap at the edge of a lock smaller.</summary>
    private const int SmallestPatch = 15, SmallestEar = 150;

    [Theory]
    [InlineData("dyed_crop"), InlineData("dyed_knot")]
    public void No_skin_shows_through_hair_in_the_world_or_in_a_window(string hair)
    {
        var kit = new ModelKit(Path.Combine(ContentSources.Folder, "models"));
        // Two levels of detail and five yaws make ten photos for each kind of hair.
        foreach (var (level, yaw) in from level in (int[])[0, 1] from yaw in (int[])[180, 155, 205, 120, 90] select (level, yaw))
        {
            var head = new KitMesh();
            foreach (var part in (string[])["head", hair])
                head.Add(kit.Make(part, Detail.Levels[level]), KitMath.Turn(0, yaw, 0));
            var photo = new Photo(kit.Palette, Side, Side);
            photo.Draw(head, new Vector2(0, head.Bounds.High.Y - .22f), PixelsAMetre);
            // Sizes from 16 to 149 fail; smaller ones pass as edges of locks, larger ones as ears
            // or face.
            Assert.DoesNotContain(SkinPatches(photo.Picture), size => size is > SmallestPatch and < SmallestEar);
        }
    }

    private static List<int> SkinPatches(Pixmap picture)
    {
        var (rgba, sizes) = (picture.Rgba, new List<int>());
        // Skin is a pixel that is not fully transparent and whose red exceeds its blue by more
        // than 45: 200 against 120 counts, 100 against 80 does not.
        var skin = Enumerable.Range(0, rgba.Length / 4).Where(pixel => rgba[pixel * 4 + 3] > 0 && rgba[pixel * 4] - rgba[pixel * 4 + 2] > 45).ToHashSet();
        while (skin.Count > 0)
        {
            var (open, size) = (new Stack<int>([skin.First()]), 0);
            while (open.TryPop(out var pixel))
            {
                // Remove fails for a pixel already counted, for one that is not skin and for an
                // index outside the picture, so this one test ends the fill.
                if (!skin.Remove(pixel))
                    continue;
                size++;
                foreach (var next in (ReadOnlySpan<int>)[pixel - 1, pixel + 1, pixel - Side, pixel + Side])
                    open.Push(next);
            }
            sizes.Add(size);
        }
        return sizes;
    }
}
