using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A vertex as mesh files hold it, 32 bytes.</summary>
internal readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 UV)
{
    /// <summary>Reads vertices into one array for each of their parts.</summary>
    public static void Read(ZUReader reader, int count, out Vector3[] positions, out Vector3[] normals, out Vector2[] uvs)
    {
        var vertices = reader.ReadArray<MeshVertex>(count);
        positions = Array.ConvertAll(vertices, vertex => vertex.Position);
        normals = Array.ConvertAll(vertices, vertex => vertex.Normal);
        uvs = Array.ConvertAll(vertices, vertex => vertex.UV);
    }

    /// <summary>Writes the vertices that lie in three arrays of equal length.</summary>
    public static void Write(ZUWriter writer, Vector3[] positions, Vector3[] normals, Vector2[] uvs)
    {
        ZUWriter.Require(normals.Length == positions.Length && uvs.Length == positions.Length,
            $"{positions.Length} positions with {normals.Length} normals and {uvs.Length} texture coordinates");
        for (var i = 0; i < positions.Length; i++)
        {
            writer.WriteVector3(positions[i]);
            writer.WriteVector3(normals[i]);
            writer.WriteVector2(uvs[i]);
        }
    }
}
