using System.Numerics;

namespace Velquor.View;

/// <summary>A river or a pond of a zone's scene.</summary>
public sealed class WaterSurface : Component
{
    private const float LeastFlowSquared = 1e-6f;

    public enum Kind { River, Pond }

    public Kind kind;

    /// <summary>The mean height of its vertices.</summary>
    public float height;

    public Box area;

    /// <summary>Where a river runs, as x and z of length 1; zero for still water.</summary>
    public Vector2 flow;

    public string textureName = "";

    /// <summary>The mean height of a surface.</summary>
    public static float HeightOf(ReadOnlySpan<Vector3> vertices)
    {
        var sum = 0f;
        foreach (var vertex in vertices)
            sum += vertex.Y;
        return vertices.IsEmpty ? 0 : sum / vertices.Length;
    }

    /// <summary>A river runs from the top of its picture to the bottom.</summary>
    public static Vector2 FlowOf(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector2> uvs)
    {
        if (vertices.Length < 2 || uvs.Length != vertices.Length)
            return default;
        var (first, last) = (0, 0);
        for (var i = 1; i < uvs.Length; i++)
        {
            first = uvs[i].Y < uvs[first].Y ? i : first;
            last = uvs[i].Y > uvs[last].Y ? i : last;
        }
        var way = new Vector2(vertices[last].X - vertices[first].X, vertices[last].Z - vertices[first].Z);
        return way.LengthSquared() > LeastFlowSquared ? Vector2.Normalize(way) : default;
    }

    /// <summary>Takes the measures of a mesh.</summary>
    public void Init(Kind kind, Mesh? mesh, string textureName)
    {
        (this.kind, this.textureName) = (kind, textureName);
        if (!mesh)
            return;
        (height, area) = (HeightOf(mesh.Vertices), mesh.Box);
        flow = kind == Kind.River ? FlowOf(mesh.Vertices, mesh.Uv(0)) : default;
    }
}
