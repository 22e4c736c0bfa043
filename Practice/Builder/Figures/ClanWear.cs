using System.Numerics;
using Velquor.Content.Formats;
using static System.FormattableString;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>What the members of a clan wear: capes with their cloth and patterns, and armbands. The game computes their names.</summary>
internal sealed class ClanWear(FigureSources sources)
{
    private const int ClothSize = 128, Folds = 6;
    private const float Hem = .9f;

    /// <summary>The patterns from 2 on: how far a place of the cloth lies inside the pattern.</summary>
    private static readonly Func<float, float, float>[] s_patterns =
    [
        (u, v) => MathF.Max(v - Hem, MathF.Abs(u - .5f) - .45f), // border
        (u, _) => .11f - MathF.Abs(u - .5f), // stripe
        (u, v) => .05f - MathF.Abs(v - .74f + MathF.Abs(u - .5f) * .6f), // chevron
        (u, v) => .03f - MathF.Abs(MathF.Abs(v - .76f + float.CosPi(u * 8) * .025f) - .07f), // waves
        (u, v) => .16f - new Vector2(Between(u * 6), Between(v * 6)).Length(), // dots
        (u, _) => .05f - MathF.Abs(MathF.Abs(u - .5f) - .2f), // two stripes
        (u, v) => .12f - MathF.Abs(Between((u + v) * 4)), // slanted bands
        (u, v) => .06f - MathF.Min(MathF.Abs(u - .5f), MathF.Abs(v - .45f)), // cross
        (u, v) => .04f - MathF.Abs(new Vector2(u - .5f, v - .5f).Length() - .3f), // ring
        (u, v) => .03f - MathF.Abs(MathF.Abs(u - .5f) + MathF.Abs(v - .5f) - .36f), // lozenge
        (u, v) => Between(u * 4) * Between(v * 4) - .002f, // checks
        (_, v) => .02f - MathF.Abs(Between((v - .6f) * 8) / 8) - MathF.Max(0, .55f - v), // bars along the hem
        (u, v) => .1f - MathF.Abs(Between(MathF.Atan2(v - 1, u - .5f) / MathF.PI * 9)), // rays
        (u, v) => .08f - MathF.Abs(Between(u * 7 + float.CosPi(v * 3) * .2f)) - MathF.Max(0, .4f - v), // reeds
        (u, v) => v - .78f - MathF.Abs(Between(u * 5)) * .2f, // teeth
    ];

    /// <summary>A cape for each race. "type" is its kind in the table of capes.</summary>
    public IEnumerable<DataFile> Cape(KitLine line)
    {
        line.Allow(["type"]);
        var type = (int)line.Number("type", 1);
        return Plugs(line, "cape", @"Item\Cloak_C_00.dxt", Cloth, race => Invariant($@"Item\Cloak_{type - 1}{race:00}"));
    }

    /// <summary>The armband of a clan's grade, for each race.</summary>
    public IEnumerable<DataFile> Armband(KitLine line)
    {
        line.Allow(["grade"]);
        return Plugs(line, "armL", FigureFiles.PaletteTexture, mesh => mesh.ToPMeshFile(line.Name),
            race => Invariant($@"Item\ClanAddOn_{race:000}_{line.Number("grade")}"));
    }

    /// <summary>The cloth of each colour from 0 on, and all patterns.</summary>
    public IEnumerable<DataFile> Cloths(KitLine line)
    {
        foreach (var (number, name) in line.Head.Skip(1).Index())
        {
            var paint = sources.Kit.Palette.Find(name, line);
            yield return Texture(Invariant($"Cloak_C_{number:00}"), D3DFormat.DXT1,
                (u, v) => new Vector4(paint.Shaded(Shade(u, v) + (v > Hem ? .2f : 0)), 1));
        }

        // The first is a white hem: the game multiplies the cloth of a cape without a pattern by its colour.
        yield return Texture("Cloak_M_01", D3DFormat.DXT5, (_, v) => new Vector4(Vector3.One, Ease(-.006f, .006f, v - Hem)));
        var thread = sources.Kit.Palette.Find("gold", line);
        foreach (var (index, inside) in s_patterns.Index())
        {
            yield return Texture(Invariant($"Cloak_M_{index + 2:00}"), D3DFormat.DXT5,
                (u, v) => new Vector4(thread.Shaded(Shade(u, v) + .1f), Ease(-.006f, .006f, inside(u, v))));
        }
    }

    // How far a number lies from the middle between two whole ones, -0.5 to 0.5.
    private static float Between(float x) => x - MathF.Floor(x) - .5f;

    // Lighter on the shoulders, and in stripes that follow the folds of the mesh.
    private static float Shade(float u, float v) => .6f - v * .14f - float.CosPi(u * Folds * 2) * .13f * v + Noise(u * 24, v * 4, 2) * .025f;

    private static DataFile Texture(string name, D3DFormat format, Func<float, float, Vector4> colorAt) =>
        new($@"Item\{name}.dxt", Pixmap.Paint(ClothSize, ClothSize, colorAt).ToTexture(name, format, mips: true));

    // Clans paint capes, so the texture lies on them from 0 to 1: from left to right as seen from behind, or a crest would be mirrored.
    private static Q7PMeshFile Cloth(KitMesh mesh)
    {
        var (low, high) = mesh.Bounds;
        var around = mesh.Corners.Max(corner => corner.U);
        var (vertices, indices) = mesh.Join(corner => (corner.Position, corner.Normal, corner.U));
        return Q7PMeshFile.Solid("cape", Array.ConvertAll(vertices, vertex => vertex.Position), Array.ConvertAll(vertices, vertex => vertex.Normal),
            Array.ConvertAll(vertices,
                vertex => new Vector2(1 - vertex.U / around, (high.Y - vertex.Position.Y) / (high.Y - low.Y)) * .98f + new Vector2(.01f)), indices);
    }

    private IEnumerable<DataFile> Plugs(KitLine line, string jointName, string texture, Func<KitMesh, Q7PMeshFile> toFile, Func<int, string> pathOf)
    {
        var joints = sources.Mannequin.Joints;
        var model = sources.Model(line.Name, line, Detail.Full);
        foreach (var races in sources.Races.GroupBy(race => race.Build))
        {
            var skeleton = races.Key.Apply(joints);
            var joint = skeleton.Find(jointName, line);
            var meshFile = pathOf(races.First().Number) + ".q7pmesh";
            var plug = new CPlugFile
            {
                Name = line.Name, JointIndex = joint, Material = FigureFiles.Material(Vector3.One), MeshFile = meshFile,
                TextureFile = texture,
            };
            yield return new DataFile(meshFile, toFile(new KitMesh().Add(races.Key.Apply(model, joints), Place(-skeleton.At(joint)))).ToArray());
            foreach (var race in races)
                yield return new DataFile(pathOf(race.Number) + ".q7cplug", plug.ToArray());
        }
    }
}
