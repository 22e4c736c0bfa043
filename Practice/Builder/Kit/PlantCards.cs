/*
 * Builds the mesh of one plant line from flat cards. Make goes through the line's groups, lets
 * Crossed or Around give each card as a middle and two half-axes, and AddCard turns these into a
 * quad with normals and picture coordinates. Leaves draw from the caller's random source, so
 * another number or order of draws changes what comes after them.
 */
using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>
/// Plants: a "tuft" of crossed cards, or "leaves" around a mass, each given as "x y z width height". A card takes the normal of its
/// mass, never its own, so that a plant is lit as one body.
/// </summary>
internal static class PlantCards
{
    public static readonly string[] Words = ["n", "card", "hang"];

    private static readonly Vector3 s_level = new(1, 0, 1);

    public static KitMesh Make(KitLine line, Palette palette, Random random)
    {
        var mesh = new KitMesh();
        var paint = palette.Find(line.Name, line);
        var count = (int)line.Number("n", 2);
        foreach (var mass in line.Groups.Select(group => line.Numbers(group, least: 5)))
        {
            var centre = new Vector3(mass);
            for (var i = 0; i < count; i++)
            {
                if (line.Kind == "tuft")
                    AddCard(mesh, paint, Crossed(mass, i / (float)count), _ => Vector3.UnitY);
                else
                    AddCard(mesh, paint, Around(line, mass, i, count, random),
                        at => Unit(Unit(at - centre) + Unit(at * s_level) * .5f + Vector3.UnitY * .45f));
            }
        }
        return mesh;
    }

    /// <summary>
    /// The cards share out half a turn, since a card turned by 180 degrees covers itself again:
    /// with n 2 they stand at 0 and 90 degrees. The width counts to either side, the height from
    /// edge to edge. Adding up to the place keeps the lower edge on it.
    /// </summary>
    private static (Vector3 At, Vector3 Right, Vector3 Up) Crossed(float[] mass, float share)
    {
        var (sin, cos) = float.SinCosPi(share);
        var up = new Vector3(-sin * .25f, 1, cos * .25f) * mass[4] / 2;
        return (new Vector3(mass) + up, new Vector3(cos, 0, sin) * mass[3], up);
    }

    private static (Vector3 At, Vector3 Right, Vector3 Up) Around(KitLine line, float[] mass, int number, int count, Random random)
    {
        // From near the top down to above -.5, so the underside stays bare: with count 2 the
        // heights are .625 and -.125.
        var height = 1 - (number + .5f) / count * 1.5f;
        var (sin, cos) = MathF.SinCos(number * 2.4f + mass[0]);
        var half = line.Number("card", 1) * random.Between(.8f, 1.2f);
        var away = new Vector3(cos, 0, sin) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
        var at = new Vector3(mass) + away * new Vector3(mass[3], mass[4], mass[3]);
        var facing = Unit(away + random.InCube() * .7f);
        var right = Unit(Vector3.Cross(Vector3.UnitY, facing)) * half;
        if (line.List("hang") is not [var hang, ..])
            return (at, right, Vector3.Cross(facing, right));
        var up = (Vector3.UnitY - away * s_level * .3f) * hang * random.Between(.35f, .65f);
        // Lowers the middle by .8 of the half-height, so that the card hangs from just below its
        // top edge.
        return (at - up * .8f, right, up);
    }

    private static void AddCard(KitMesh mesh, Paint paint, (Vector3 At, Vector3 Right, Vector3 Up) card, Func<Vector3, Vector3> normalAt)
    {
        mesh.Quad(At(-1, -1), At(1, -1), At(1, 1), At(-1, 1));

        Corner At(float x, float y)
        {
            var place = card.At + card.Right * x + card.Up * y;
            return new Corner(place, normalAt(place), .5f + x * .49f, .5f - y * .49f, paint);
        }
    }
}
