/*
 * Checks the ground of a small sample zone: heights, normals, edges, slopes, picks, collision,
 * patch detail, light maps and water. Each test loads a zone of its own and disposes it at the
 * end. The camera is static state that tests aim with Look. Patches and light maps follow it only
 * after a Tick, while a pick uses it directly.
 */
using static Velquor.Tests.Core.SampleZone;

namespace Velquor.Tests.Core;

public sealed class TerrainTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Heights_and_normals_are_those_of_the_triangles_in_the_file(bool is2720)
    {
        using var zone = new SampleZone(is2720).Load();
        Assert.Empty(zone.Complaints);
        var random = new Random(2);
        for (var i = 0; i < 10_000; i++)
        {
            // NextSingle stays below 1, so both coordinates stay below 127.9; at 128 the ground
            // has already ended.
            var (x, z) = (random.NextSingle() * 127.9f, random.NextSingle() * 127.9f);
            Assert.Equal(zone.Ground.GetHeight(x, z), zone.World.GetHeightWithTerrain(x, z), .001f);
        }
        foreach (var (x, z) in new[] { (41f, 106.5f), (43f, 105.5f), (45f, 105f), (47f, 107f) })
        {
            zone.Terrain.GetNormal(x, z, out var normal);
            var height = zone.Terrain.GetHeight(x, z);
            // Height differences over steps of .1 give a vector at right angles to the triangle,
            // so each step has to stay within one triangle. Times 160 its y is 16, the 4 by 4 area
            // of a tile: GetNormal gives a cross product that is not scaled to length 1.
            Near(new __Vector3(height - zone.Terrain.GetHeight(x + .1f, z), .1f, height - zone.Terrain.GetHeight(x, z + .1f)) * 160, normal);
        }
        Assert.Equal([8, 4], zone.Terrain.m_TileTex.Select(texture => texture.Width));
        Assert.Same(zone.Terrain.m_TileTex[0], zone.Terrain.GetTileTex(16, 9));
    }

    /// <summary>
    /// The ground still answers at -3.5 and ends only at -4, one tile width below zero. Beyond the
    /// edges, and for NaN or infinity, the answer is float.MinValue, because 0 is a real height.
    /// </summary>
    [Theory]
    [InlineData(-3.5f, 0, 0)]
    [InlineData(100, 8, 4)]
    [InlineData(-4, 10, float.MinValue)]
    [InlineData(128, 10, float.MinValue)]
    [InlineData(float.NaN, 10, float.MinValue)]
    [InlineData(10, float.PositiveInfinity, float.MinValue)]
    public void The_ground_ends_at_its_edges(float x, float z, float height)
    {
        using var zone = new SampleZone().Load();
        Assert.Equal(height, zone.Terrain.GetHeight(x, z));
        Assert.Equal(float.MinValue, new CQ7Terrain().GetHeight(x, z));
    }

    /// <summary>
    /// Other tests here find the ground 4 high at x = 100 and 8 high at x = 104. That is a rise of
    /// 45 degrees, whose sine of about .71 lies between the limits .6 and .8.
    /// </summary>
    [Theory]
    [InlineData(102, 1, .6f, true)]
    [InlineData(102, -1, .6f, false)]
    [InlineData(102, 1, .8f, false)]
    [InlineData(60, 1, .1f, false)]
    public void A_steep_slope_blocks_only_the_way_up(float x, float direction, float limit, bool blocks)
    {
        using var zone = new SampleZone().Load();
        Assert.Equal(blocks, zone.World.CheckInclineWithTerrain(new(x, 0, 50), new(direction, 0, 0), limit));
    }

    [Fact]
    public void A_pick_finds_the_ground_under_the_pixel_and_ends_when_it_goes_straight_up()
    {
        using var zone = new SampleZone().Load();
        foreach (var point in new __Vector3[] { new(64, 0, 80), new(40, 0, 90), new(97, 1, 92) })
        {
            // A round trip: the point is projected to its pixel, and the pick at that pixel has to
            // come back to within half a unit of it.
            Assert.True(zone.World.PickWideWithTerrain(PixelOf(point).x, PixelOf(point).y, out var picked));
            Near(point, picked, .5f);
        }
        Look(new(64, 6, 26), new(64, 0, 36)); // behind somebody who stands at the edge of where one may go
        Assert.True(zone.World.PickWideWithTerrain(400, 300, out var near));
        Near(new(64, 0, 36), near, .5f);

        // The next view goes straight up. An up vector along y would be parallel to it and leave
        // the camera no sideways axis.
        CQ7Base.s_CameraData.vUp = new(0, 0, 1);
        Look(new(64, 5, 64), new(64, 50, 64));
        Assert.True(zone.World.PickWideWithTerrain(400, 300, out var sky));
        // A ray that meets no ground still counts as a pick and ends 2000 units from the eye: 5 +
        // 2000 = 2005.
        Near(new(64, 2005, 64), sky);
    }

    [Fact]
    public void The_ground_lifts_the_camera_and_stops_what_flies_into_it()
    {
        using var zone = new SampleZone().Load();
        __Vector3 eye = new(104, 2, 50), forward = new(2, 0, 0), hit = default;
        Assert.True(zone.World.CheckCollisionCameraWithTerrain(ref eye, default, .5f));
        // The ground is 8 high here, and the eye is put .5 above it.
        Assert.Equal(8.5f, eye.y);
        Assert.False(zone.World.CheckCollisionWithTerrain(new(96, 2, 50), ref forward, 30));
        Assert.True(zone.World.CheckCollisionWithTerrain(new(96, 2, 50), ref forward, 90, new(ref hit)));
        Near(new(96, .1f, 50), hit);
    }

    [Fact]
    public void Patches_are_fine_near_the_camera_and_meet_finer_neighbours_without_cracks()
    {
        using var zone = new SampleZone().Load();
        var under = zone.Terrain.m_ppPatch[33, 33];
        Assert.Equal((1, new _POINT(16, 8), 1), (under.GetLevel(), under.m_ti_LBPoint, under.Mesh!.m_NumLightMapTex));
        // Each tile has four vertices of its own, so 4 to 7 belong to the patch's second tile.
        // With tiles of 4 units, tile (16, 9) spans x 64 to 68 and z 36 to 40.
        var odd = ((__VertexT2[])under.Mesh.m_pVB.Vertices!)[4..8]; // tile (16, 9), laid the second way
        Assert.Equal([(64, 40, 0, 1), (68, 40, 0, 0), (68, 36, 1, 0), (64, 36, 1, 1)], odd.Select(v => ((int)v.x, (int)v.z, (int)v.tu, (int)v.tv)));

        Look(new(16, 30, -112), new(16, 0, 64));
        zone.Tick();
        var (bordering, behind) = (zone.Terrain.m_ppPatch[33, 37], zone.Terrain.m_ppPatch[33, 38]);
        // Two fans have three vertices more than the plain 6, which lets their edge follow the
        // points of the finer neighbour. The patch behind touches no finer one and needs none.
        Assert.Equal([9, 6, 9, 6], bordering.Mesh!.m_FanInfoList.Select(fan => fan.NumVertex));
        Assert.Equal([6, 6, 6, 6], behind.Mesh!.m_FanInfoList.Select(fan => fan.NumVertex));
    }

    [Fact]
    public void Light_maps_move_with_the_camera()
    {
        using var zone = new SampleZone().Load();
        var kept = zone.Terrain.GetLightMap(19, 12);
        Assert.NotNull(kept);
        Assert.Null(zone.Terrain.GetLightMap(0, 8));
        Look(new(60, 40, 70), new(64, 0, 100));
        zone.Tick();
        // A light map that is still in range after the move is kept as the same object and not
        // loaded again.
        Assert.Same(kept, zone.Terrain.GetLightMap(19, 12));
        Assert.NotNull(zone.Terrain.GetLightMap(0, 8));
        Look(new(10, 40, 70), new(64, 0, 100));
        zone.Tick();
        // Once out of range it gives up its texture, which shows on the reference held since the
        // start.
        Assert.Null(kept.m_lpTexture);
    }

    [Fact]
    public void Water_in_view_flows_and_ripples()
    {
        using var zone = new SampleZone().Load();
        zone.Tick(59);
        var (river, pond) = (zone.Terrain.m_pRiver!.m_Rivers[0], zone.Terrain.m_pPond!.m_PondMeshes[0]);
        Assert.Equal(.02f, river.pVertices[0].v, .0001f);
        // The outer two vertices of a row stay at the bank's height of 1, and only the inner two
        // ripple.
        Assert.Equal([true, false, false, true], river.pVertices[..4].Select(vertex => vertex.y == 1));
        Assert.NotEqual(1, pond.m_pVertices[12].y);
        Assert.All(pond.m_pVertices, vertex => Assert.InRange(vertex.y, .5f, 1.41f));
    }
}
