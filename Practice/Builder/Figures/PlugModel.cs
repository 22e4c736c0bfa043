using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>A rigid thing on a joint of a person: a weapon, a shield, a quiver.</summary>
internal sealed class PlugModel(FigureSources sources, KitLine line)
{
    private const int TrailSteps = 30;
    private const uint TrailColor = 0xFFD8E0E8;
    private const float GlowWidth = .16f;

    public string Joint => line.Text("joint") ?? "gripR";

    /// <summary>Its place on the joint. What has no turn of its own lies as a weapon does in the fist.</summary>
    public Matrix4x4 Placing => Turn * Matrix4x4.CreateTranslation(line.Vector("at"));

    public KitMesh Mesh =>
        sources.Kit.Has(line.Name) ? sources.Kit.Get(line.Name, onGround: false) : throw line.Fault($"there is no model \"{line.Name}\"");

    private Matrix4x4 Turn => line.Text("turn") == null ? Matrix4x4.CreateFromQuaternion(Posture.InFist) : KitMath.Turn(line.Vector("turn"));

    /// <summary>Its mesh, and a plug for each item's resource number or path that the line gives.</summary>
    public IEnumerable<DataFile> Files()
    {
        line.Allow(["joint", "at", "turn", "blade"]);
        var meshFile = $@"Item\{line.Name}_{Joint}.q7pmesh";
        var plug = new CPlugFile
        {
            Name = line.Name, JointIndex = new Skeleton(sources.Mannequin.Joints).Find(Joint, line), Position = line.Vector("at"), RotD3D = Turn,
            Material = FigureFiles.Material(Vector3.One), MeshFile = meshFile, TextureFile = FigureFiles.PaletteTexture,
        };
        if (line.List("blade", least: 2) is [var hilt, var tip, ..])
        {
            plug.TraceStep = TrailSteps;
            plug.TraceColor = TrailColor;
            plug.Trace0 = hilt;
            plug.Trace1 = tip;
            plug.FxMesh = Glow(hilt, tip);
        }

        yield return new DataFile(meshFile, Mesh.ToPMeshFile(line.Name).ToArray());
        foreach (var word in line.Groups.SelectMany(words => words))
            yield return new DataFile((uint.TryParse(word, out var resource) ? FigureFiles.ItemPath(resource) : word) + ".q7cplug", plug.ToArray());
    }

    // Two crossed boards along the blade, on which the game draws the glow of an enchanted weapon.
    private static Q7PMeshFile Glow(float hilt, float tip)
    {
        Vector2[] square = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)];
        var corners = (from across in new[] { Vector3.UnitX, Vector3.UnitZ } from uv in square select (across, uv)).ToArray();
        return Q7PMeshFile.Solid("glow",
            Array.ConvertAll(corners,
                corner => corner.across * GlowWidth * (corner.uv.X * 2 - 1) + Vector3.UnitY * float.Lerp(tip + GlowWidth, hilt, corner.uv.Y)),
            Array.ConvertAll(corners, corner => Vector3.Cross(corner.across, Vector3.UnitY)),
            Array.ConvertAll(corners, corner => corner.uv),
            [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7]);
    }
}
