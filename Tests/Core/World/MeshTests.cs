/*
 * Tests collision boxes, meshes with variable detail, and the loading of damaged mesh files.
 * Progressive() supplies a small mesh of 3 to 5 vertices whose index list at each level can be
 * worked out by hand. EngineFiles hands its Content to the loader and collects the log, so a test
 * swaps the bytes and loads again.
 */
using System.Numerics;

namespace Velquor.Tests.Core;

public sealed class MeshTests
{
    [Theory]
    [InlineData(8f, 12f, true, 9f)] // through the near face
    [InlineData(9f, 9.5f, true, 9f)] // from the face itself
    [InlineData(7f, 9f, false, 0f)] // up to it
    [InlineData(9.5f, 10.5f, true, 0f)] // inside, which tells no point
    public void A_segment_collides_with_a_placed_box(float from, float to, bool collides, float hitZ)
    {
        var box = new CQ7VMesh();
        var world = __Matrix44.GetIdentity();
        var hit = default(__Vector3);
        box.CreateCube(new(-1, -1, -1), new(1, 1, 1));
        // The cube reaches from -1 to 1, so in the world its faces are at z = 9 and z = 11.
        world.PosSet(0, 0, 10);
        Assert.Equal((collides, hitZ), (box.CheckCollision(world, new(0, 0, from), new(0, 0, to), new(ref hit)), hit.z));
    }

    /// <summary>
    /// Between the two distances of the mesh the vertex count is interpolated: 20 is halfway from
    /// 10 to 30, which gives 4, halfway from 5 to 3. Nearer than 10 stays at 5, and farther than 30
    /// at 3.
    /// </summary>
    [Theory]
    [InlineData(5f, 5, new ushort[] { 0, 1, 3, 1, 2, 3, 2, 4, 3 })]
    [InlineData(20f, 4, new ushort[] { 0, 1, 3, 1, 2, 3 })]
    [InlineData(99f, 3, new ushort[] { 0, 1, 2 })]
    public void Detail_follows_the_distance_from_wherever_it_was(float distance, int vertices, ushort[] indices)
    {
        using var files = new EngineFiles { Content = Progressive() };
        var mesh = new CQ7PMesh();
        Assert.True(mesh.LoadFromFile("a.q7pmesh"));
        var instance = new CQ7PMeshInstance(mesh);
        // Both numbers lie outside the mesh's 3 to 5 vertices. Starting once from below and once
        // from above makes the same target be reached by splitting and by collapsing.
        foreach (var before in new[] { 0, 99 })
        {
            instance.SetLODByNumVertices(before);
            instance.SetLOD(distance);
            Assert.Equal(vertices, instance.GetNumVertices());
            Assert.Equal(indices, instance.GetIndices()![..instance.GetNumIndices()]);
        }
    }

    [Fact]
    public void A_damaged_mesh_is_refused_with_one_line_or_safe_to_use()
    {
        using var files = new EngineFiles();
        var plain = new Q7MeshFile { Positions = new Vector3[3], Normals = new Vector3[3], UVs = new Vector2[3], Indices = [0, 1, 2] }.ToArray();
        Damage<CQ7PMesh>("a.q7pmesh", Progressive(), UseEveryLevel);
        Damage<CQ7PMesh>("a.q7mesh", plain, UseEveryLevel);
        Damage<CQ7Mesh>("a.q7mesh", plain, mesh => Assert.All(mesh.Indices() ?? [], index => Assert.True(index < mesh.VertexCount())));
        Damage<CQ7VMesh>("a.q7vmesh", new Q7VMeshFile { Vertices = new Vector3[3], Indices = [0, 1, 2] }.ToArray(),
            mesh => mesh.CheckCollision(__Matrix44.GetIdentity(), default, new(1, 1, 1)));

        void Damage<T>(string name, byte[] sample, Action<T> use) where T : CQ7BaseFileAccess, new() => Fuzz.Run<Q7RuntimeError>(sample, copy =>
        {
            files.Content = copy;
            files.Log.Clear();
            var mesh = new T();
            // A load that succeeds logs nothing, and one that fails logs exactly one line. The
            // mesh is used in either case, so a failed load must leave it usable too.
            Assert.Equal(mesh.LoadFromFile(name) ? 0 : 1, files.Log.Count);
            use(mesh);
        });

        static void UseEveryLevel(CQ7PMesh mesh)
        {
            var instance = new CQ7PMeshInstance(mesh);
            // Goes up one vertex at a time until there is nothing left to split, so indices are
            // checked at every level and not just at the ends.
            while (instance.SplitOne())
                Assert.All(instance.GetIndices()![..instance.GetNumIndices()], index => Assert.True(index < mesh.GetMaxNumVertices()));
            instance.SetLOD(20);
            instance.SetLODByNumVertices(0);
        }
    }

    private static byte[] Progressive()
    {
        // The indices are those of the lowest detail followed by what each split adds. The first
        // split adds vertex 3 and three indices and changes position 2 from 2 to 3: 0 1 2 becomes
        // 0 1 3 1 2 3. The second adds vertex 4 and the last three indices, and changes none.
        var mesh = Q7PMeshFile.Solid("fan", new Vector3[5], new Vector3[5], new Vector2[5], [0, 1, 2, 1, 2, 3, 2, 4, 3]);
        mesh.MinVertices = 3;
        mesh.MinIndices = 3;
        mesh.IndexChanges = [2];
        (mesh.Collapses, mesh.Lods) = ([new(3, 1, 1, 0, 2, false), new(3, 0, 1, 1, 0, false)], [new(10, 5), new(30, 3)]);
        return mesh.ToArray();
    }
}
