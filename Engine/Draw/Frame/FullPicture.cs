namespace Ombra;

/// <summary>A picture over the whole part of the target that was entered last, at the far end of the view.</summary>
internal static class FullPicture
{
    private static Mesh? mesh;

    private static Mesh Mesh
    {
        get
        {
            if (mesh)
                return mesh;
            mesh = new Mesh { Name = "full" };
            mesh.SetVertices([new(-1, -1, 1), new(-1, 1, 1), new(1, 1, 1), new(1, -1, 1)]);
            mesh.SetUv(0, [new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
            mesh.SetIndices([0, 1, 2, 0, 2, 3], false);
            return mesh;
        }
    }

    /// <summary>Draws the material over it; <paramref name="source"/> stands in for its "_BaseMap".</summary>
    internal static void Draw(Material material, Texture? source = null, int pass = 0)
    {
        var draw = new GpuDraw { Count = 6, Instances = 1 };
        if (!material.Fill(ref draw, pass))
            return;
        if (source is not null)
            material.Overlay(ref draw, source, null);
        draw.Geometry = Mesh.Geometry();
        draw.Objects = FrameValues.Add(new ObjectValues(Matrix4x4.Identity, Vector4.One));
        Graphics.Draw(draw);
    }
}
