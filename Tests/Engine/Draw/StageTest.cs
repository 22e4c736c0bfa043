/*
 * Builds a small lit scene for drawing tests: a camera, a light with soft shadows, an even ambient
 * colour and a wide ground, made in the constructor. Tests derive from it, add things with Paint,
 * Block and Strip, take a picture with Shot and look up a place in world units with Seen. The
 * ambient colours are static and outlive a test, so Dispose has to put them back.
 */
namespace Velquor.Tests.Engine.Drawing;

/// <summary>A sunlit ground seen from above at a slant. Its pictures go to artifacts/pictures/engine.</summary>
public abstract class StageTest : DrawingTest
{
    // The tests run from Tests/Engine/bin/CONFIGURATION/FRAMEWORK.
    private static readonly string Pictures = Path.Combine(AppContext.BaseDirectory, "../../../../../artifacts/pictures/engine");

    protected StageTest() : base(480, 270)
    {
        Camera = new Entity("camera")
            { Tag = "MainCamera", LocalPosition = new Vector3(0, 4, -7), LocalRotation = Num.Euler(25, 0, 0) }.Add<Camera>();
        (Camera.Clear, Camera.Background) = (ClearMode.Color, new Color(0.3f, 0.45f, 0.55f));
        Sun = new Entity("sun") { LocalRotation = Num.Euler(45, 90, 0) }.Add<Light>();
        (Sun.Color, Sun.Shadow) = (new Color(0.6f, 0.5f, 0.3f), LightShadow.Soft);
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = new Color(0.35f, 0.4f, 0.45f);
        // One unit high with its middle at -0.5, the block has its upper side at y = 0, so what is
        // placed at height 0 stands on it.
        Ground = Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200), new Color(0.6f, 0.7f, 0.5f));
    }

    protected Camera Camera { get; }
    protected Light Sun { get; }
    protected MeshRenderer Ground { get; }

    public override void Dispose()
    {
        Graphics.ResetSettings();
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = default;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Picture Shot(string name)
    {
        Assert.Null(Capture.Save(Path.Combine(Pictures, name + ".png")));
        return Shot();
    }

    protected static Material Paint(Color color, string shader = "Velquor/Object")
    {
        var material = new Material(Shader.Find(shader));
        material.SetColor(Shader.Id("_BaseColor"), color);
        return material;
    }

    protected static MeshRenderer Block(Vector3 middle, Vector3 size, Color color)
    {
        // The cube is one unit wide around its origin, so the scale is the size in world units.
        var renderer = new Entity("block") { LocalPosition = middle, LocalScale = size }.Add<MeshRenderer>();
        (renderer.Mesh, renderer.Shared) = (Cube(), Paint(color));
        return renderer;
    }

    /// <summary>Rows of two vertices, each row a step further; it faces -z when the step leads up.</summary>
    protected static Mesh Strip(float width, Vector3 step, int rows)
    {
        var mesh = new Mesh();
        // Even indices lie on the left edge, odd ones on the right, and i / 2 is the row. Width 2,
        // step (0, 1, 0) and 2 rows give (-1, 0), (1, 0), (-1, 1), (1, 1), joined as 0 2 3 and 0 3
        // 1. One row gives no triangle; with none, Range throws.
        mesh.SetVertices([.. Enumerable.Range(0, 2 * rows).Select(i => new Vector3((i % 2 - 0.5f) * width, 0, 0) + step * (i / 2))]);
        mesh.SetNormals([.. Enumerable.Repeat(-Vector3.UnitZ, 2 * rows)]);
        mesh.SetIndices([.. Enumerable.Range(0, rows - 1).SelectMany(static r => new[] { 0, 2, 3, 0, 3, 1 }.Select(i => 2 * r + i))], false);
        mesh.RecalcBox();
        return mesh;
    }

    protected Color32 Seen(Picture picture, float x, float y, float z)
    {
        // The cast below cuts off the fraction, so 12.9 reads pixel 12. The camera must still
        // stand as it did for the picture.
        var at = Camera.ToScreen(new Vector3(x, y, z));
        return picture[(int)at.X, (int)at.Y];
    }

    private static Mesh Cube()
    {
        List<Vector3> places = [], normals = [];
        foreach (var normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            // The shifted normal a and the cross product b span the side, and all six sides wind
            // alike. For the normal (1, 0, 0), a is (0, 0, 1), b is (0, -1, 0) and the first
            // corner (0.5, 0.5, -0.5).
            Vector3 a = new(normal.Y, normal.Z, normal.X), b = Vector3.Cross(normal, a);
            places.AddRange([(normal - a - b) / 2, (normal + a - b) / 2, (normal + a + b) / 2, (normal - a + b) / 2]);
            normals.AddRange([normal, normal, normal, normal]);
        }
        var mesh = new Mesh();
        mesh.SetVertices([.. places]);
        mesh.SetNormals([.. normals]);
        mesh.SetIndices([.. Enumerable.Range(0, 6).SelectMany(static side => new[] { 0, 1, 2, 0, 2, 3 }.Select(i => 4 * side + i))], false);
        mesh.RecalcBox();
        return mesh;
    }
}
