/*
 * Checks that mesh files survive a round trip, replay their splits and refuse bad counts. A test
 * takes a mesh from Samples, writes it with ToArray, may overwrite four bytes at a known offset,
 * and then loads it or builds index lists from it. Refusals are compared by message, so wording
 * and offsets are part of what is checked.
 */
using System.Numerics;

namespace Velquor.Tests.Content.Formats;

public sealed class MeshFileTests
{
    private static string Refusal(Action read) => Assert.Throws<ZUFormatException>(read).Message;

    private static Q7PMeshFile Load(byte[] file) => Q7PMeshFile.Load(new ZUReader(file, "m"));

    /// <summary>
    /// Writes into the given array itself and returns that same array, so a caller that keeps it
    /// sees the change.
    /// </summary>
    private static byte[] Changed(byte[] file, int at, int value)
    {
        BitConverter.TryWriteBytes(file.AsSpan(at), value);
        return file;
    }

    [Fact]
    public void Splits_lead_from_the_lowest_to_full_detail()
    {
        var mesh = Load(Samples.ProgressiveMesh().ToArray());
        Assert.Equal((2, 3, 4, 6, 2, 0), (mesh.NumCollapses, mesh.TotalIndexChanges, mesh.MaxVertices, mesh.MaxIndices, mesh.MinVertices, mesh.MinIndices));
        // Both splits add three indices and one vertex: the first puts vertex 2 at indices 2 and
        // 4, the second puts vertex 3 at index 5.
        Assert.Equal([0, 1, 2, 0, 2, 3], mesh.BuildFullDetail(out var vertices));
        Assert.Equal(4, vertices);
        // A wanted number of indices is rounded up to the next split and capped at full detail: 1
        // gives 3, 4 gives 6, and 100 gives 6 too.
        Assert.Equal([0, 3, 3, 6, 6], Q7PMeshLod.BuildLevels(mesh, [0, 1, 3, 4, 100]).Select(level => level.Length));
        Assert.Equal([0, 1, 2], Q7PMeshLod.BuildLevels(mesh, [1])[0]);
    }

    [Fact]
    public void A_mesh_without_splits_has_full_detail_only()
    {
        var plain = Samples.Mesh();
        var mesh = Q7PMeshFile.Solid("m", plain.Positions, plain.Normals, plain.UVs, plain.Indices);
        Assert.Equal([0, 1, 2], Load(mesh.ToArray()).BuildFullDetail(out _));
        // With no collapse to add the third vertex, replay ends at 2 vertices and 3 indices.
        mesh.MinVertices = 2;
        Assert.Equal("m: split replay reached 2/3, expected 3/3", Refusal(() => mesh.BuildFullDetail(out _)));
        Assert.Throws<ZUFormatException>(() => mesh.ToArray());
    }

    [Fact]
    public void Splits_that_lead_nowhere_name_their_mesh()
    {
        var mesh = Samples.ProgressiveMesh();
        mesh.IndexChanges[1] = 6;
        Assert.Equal("square: index change target 6 out of range", Refusal(() => mesh.BuildFullDetail(out _)));
        // The first collapse needs changes 0 and 1, so a list of one fails at change 1.
        mesh.IndexChanges = [2];
        Assert.Equal("square: index change 1 out of range", Refusal(() => Q7PMeshLod.BuildLevels(mesh, [6])));
    }

    [Fact]
    public void Counts_have_limits()
    {
        // Behind the name of 6 letters: collapses, index changes, vertices, indices.
        Assert.Equal("m @0x22: implausible pmesh header", Refusal(() => Load(Changed(Samples.ProgressiveMesh().ToArray(), 22, 3_000_001))));
        Assert.StartsWith("m @0x22: read of ", Refusal(() => Load(Changed(Samples.ProgressiveMesh().ToArray(), 18, 1_000_000))));

        var mesh = Samples.ProgressiveMesh();
        mesh.Lods = new Q7PMeshFile.LodValue[1000];
        var file = mesh.ToArray();
        Assert.Equal(1000, Load(file).Lods.Length);
        // The LODs end the file as a count of 4 bytes and 1000 records of 8, hence 8004.
        Assert.EndsWith("implausible LOD count 1001", Refusal(() => Load(Changed(file, file.Length - 8004, 1001))));

        byte[] longer = [.. Samples.CollisionMesh().ToArray(), 0];
        Assert.EndsWith("1 bytes left unread (len " + longer.Length + ")", Refusal(() => Q7VMeshFile.Load(new ZUReader(longer))));
        Assert.EndsWith("implausible vmesh vertex count -1", Refusal(() => Q7VMeshFile.Load(new ZUReader([0, 0, 0, 0, 255, 255, 255, 255]))));
        Assert.EndsWith("implausible mesh vertex count 1000001", Refusal(() => Q7MeshFile.Load(new ZUReader(BitConverter.GetBytes(1_000_001)))));
    }
}
