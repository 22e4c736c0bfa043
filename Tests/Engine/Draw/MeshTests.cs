/*
 * Sends a mesh with colours, two parts, bind poses and uneven bone weights through ToBytes and
 * Mesh.Read, and then feeds altered bytes to the reader, with InvalidDataException as the expected
 * failure.
 */
namespace Velquor.Tests.Engine.Drawing;

public class MeshTests : EngineTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mesh_goes_through_a_package(bool wide)
    {
        var mesh = new Mesh();
        mesh.SetVertices([new(0, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 2)]);
        mesh.SetColors([new(1, 2, 3), new(4, 5, 6), new(7, 8, 9), new(10, 11, 12)]);
        mesh.SetUv(0, [new(0, 1), new(0, 0), new(1, 0), new(1, 1)]);
        mesh.SetIndices([0, 1, 2, 0, 1, 2], wide);
        mesh.SetParts([new MeshPart(0, 3), new MeshPart(3, 3, 1, MeshKind.Triangles, new Box(Vector3.One, Vector3.One))]);
        mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateScale(2)];
        // The first list counts the weights of each vertex and the second holds them in a row: 1 +
        // 2 + 0 + 1 = 4, so the third vertex has none.
        mesh.SetWeights([1, 2, 0, 1], [new(0, 1), new(0, 0.5f), new(1, 0.5f), new(1, 1)]);
        mesh.RecalcBox();

        var stored = mesh.ToBytes();
        var read = Mesh.Read(stored);

        // Equal bytes also cover colours and weights, but not data that the writer leaves out,
        // hence the direct comparisons below.
        Assert.Equal(stored, read.ToBytes());
        Assert.Equal(mesh.Vertices.ToArray(), read.Vertices.ToArray());
        Assert.Equal(mesh.Uv(0).ToArray(), read.Uv(0).ToArray());
        Assert.Equal(mesh.Parts, read.Parts);
        Assert.Equal(mesh.Box, read.Box);
        Fuzz.Run<InvalidDataException>(stored, static b => Mesh.Read(b));
    }
}
