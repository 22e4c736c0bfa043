namespace Velquor.Tests.Engine.Drawing;

/// <summary>A camera that looks straight ahead, with a unit for a pixel and its corner at the origin.</summary>
public abstract class WorldTest : DrawingTest
{
    protected static readonly Color32 Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255), White = new(255, 255, 255), Black = new(0, 0, 0);

    protected Camera Camera { get; }

    protected WorldTest()
    {
        Camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        Camera.Ortho = true;
        Camera.OrthoSize = Height / 2f;
        Camera.Clear = ClearMode.Color;
        Camera.Entity.LocalPosition = new Vector3(Width / 2f, Height / 2f, -10);
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = Color.White;
    }

    public override void Dispose()
    {
        SceneLook.Sky = SceneLook.Equator = SceneLook.Ground = default;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    // One unit is one pixel, counted from the bottom left; the top row of the picture comes first, as in old files.
    protected static Mesh Square(float size = 20, Color32? color = null)
    {
        var c = color ?? White;
        var mesh = new Mesh();
        mesh.SetVertices([new(0, 0, 0), new(0, size, 0), new(size, size, 0), new(size, 0, 0)]);
        mesh.SetColors([c, c, c, c]);
        mesh.SetUv(0, [new(0, 1), new(0, 0), new(1, 0), new(1, 1)]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3], false);
        mesh.RecalcBox();
        return mesh;
    }

    protected static Material Effect(bool blends = false, int queue = 3000)
    {
        var material = new Material(Shader.Find("Velquor/FX")) { Queue = queue };
        if (blends)
            return material;
        material.SetFloat(Shader.Id("_SrcBlend"), 1);
        material.SetFloat(Shader.Id("_DstBlend"), 0);
        return material;
    }

    protected static Matrix4x4 At(float x, float y, float z = 0) => Matrix4x4.CreateTranslation(x, y, z);
}
