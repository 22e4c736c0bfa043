/*
 * Checks a ZUZone and the components that work with it: its heights and limits, event parts and
 * areas, water and the minimap overlay. The constructor builds the zone anew for each test, with
 * random heights from a fixed seed, so that a failure can be repeated. Most tests add a component
 * to the zone's entity or ask the zone directly; the overlay also needs steps of the loop to
 * appear and to go.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Tests.View;

/// <summary>The components that a zone's scene carries.</summary>
public sealed class ZoneComponentTests : IDisposable
{
    /// <summary>
    /// Nine points each way bound eight cells of 4 units, so the ground is 32 units wide.
    /// </summary>
    private const int Points = 9;

    private readonly ZUZone _zone;

    public ZoneComponentTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        var random = new Random(1);
        _zone = new Entity("zone").Add<ZUZone>();
        _zone.data = new ZUZoneData { mapSize = Points, heights = [.. Enumerable.Range(0, Points * Points).Select(_ => random.NextSingle() * 9)] };
    }

    public void Dispose() => Loop.Init(new LoopOptions { Headless = true });

    [Fact]
    public void The_height_is_that_of_the_terrain_file_wherever_the_zone_stands()
    {
        var ground = GtdFile.FromHeights("zone", Points, _zone.data!.heights);
        var random = new Random(2);
        _zone.Entity.Position = new Vector3(100, 0, -50);
        for (var i = 0; i < 500; i++)
        {
            var (x, z) = (random.NextSingle() * 31.9f, random.NextSingle() * 31.9f);
            // The zone must take its own position off again before it looks up the height, and the
            // 7 in y must not matter. The terrain file gives the height to compare with.
            Assert.Equal(ground.GetHeight(x, z), _zone.GetHeight(new Vector3(x + 100, 7, z - 50)), 0.001f);
        }
    }

    [Theory]
    [InlineData(-2, true), InlineData(31.99f, true), InlineData(-4, false), InlineData(32, false)]
    [InlineData(float.NaN, false), InlineData(float.PositiveInfinity, false)]
    public void The_ground_ends(float at, bool isGround)
    {
        // Off the ground the height is not finite. The low side reaches a little below 0: -2 / 4
        // cut toward zero is still cell 0, while -4 / 4 = -1 lies outside.
        Assert.Equal(isGround, float.IsFinite(_zone.data!.GetHeight(at, 1)));
        Assert.Equal(isGround, float.IsFinite(_zone.data.GetHeight(1, at)));
    }

    [Fact]
    public void A_zone_is_listed_while_it_is_enabled()
    {
        Assert.Equal([_zone], ZUZone.Active);
        _zone.Enabled = false;
        Assert.Empty(ZUZone.Active);
    }

    [Fact]
    public void The_first_child_of_a_number_is_the_part()
    {
        var gate = new Entity("gate").Add<EventObject>();
        // "Part0" fails by its case, "part" and "partX" have no number, 5 is beyond the three
        // places, and the last number overflows an int. "part1_lod" counts as 1 and comes before
        // "part1", so it wins.
        string[] names = ["part", "Part0", "partX", "part1_lod", "part1", "part5", "part99999999999"];
        var children = Array.ConvertAll(names, name => new Entity(name, gate.Entity));
        gate.CollectParts(3);
        Assert.Equal([null, children[3], null], gate.parts);
    }

    [Fact]
    public void An_area_stands_on_the_ground_and_is_never_flat()
    {
        // Left and right may be swapped: their middle 6 gives x = 24, and the 2 cells between them
        // give a half width of 4. Top and bottom are equal, so the half depth is raised from 0 to
        // 0.5. The centre lies 2 above the ground, as much as the half height, so the box stands
        // on it.
        var box = _zone.Entity.Add<ZUEventAreas>().AreaBounds(new ZUEventAreas.Area { left = 7, right = 5, top = 2, bottom = 2 }, _zone);
        Assert.Equal(new Box(new Vector3(24, _zone.data!.HeightAt(6, 2) + 2, 8), new Vector3(4, 2, 0.5f)), box);
    }

    [Fact]
    public void Only_a_river_flows()
    {
        var mesh = new Mesh();
        mesh.SetVertices([new(0, 1, 0), new(0, 2, 5), new(0, 3, -5)]);
        // The second coordinate rises from 0 to 2 as z falls from 5 to -5, which makes the flow
        // (0, -1). The height of 2 is the middle of 1, 2 and 3.
        mesh.SetUv(0, [new(0, 1), new(0, 0), new(0, 2)]);
        var water = _zone.Entity.Add<WaterSurface>();
        water.Init(WaterSurface.Kind.River, mesh, "water");
        Assert.Equal((2, new Vector2(0, -1)), (water.height, water.flow));
        // The same component is used again, so Init must clear the flow that the river left.
        water.Init(WaterSurface.Kind.Pond, mesh, "water");
        Assert.Equal(default, water.flow);
    }

    [Fact]
    public void The_overlay_marks_the_player_and_goes_when_it_is_switched_off()
    {
        var overlay = _zone.Entity.Add<ZUMinimapOverlay>();
        (overlay.zone, overlay.minimap) = (_zone, new Texture(4, 4, Ombra.TextureFormat.Rgba8, 1));
        // On a map 32 units wide, x = 8 gives 8 / 32 = 0.25; z = 99 lies beyond the edge and is
        // held at 1.
        overlay.player = new Entity("player") { Position = new Vector3(8, 0, 99) };
        Loop.Step();
        var screen = _zone.Entity.Scene.Roots.Single(root => root.Name == "minimap overlay");
        Assert.Equal(new Vector2(0.25f, 1), screen.Child("map")!.Child("player")!.Rect!.AnchorMin);
        overlay.Enabled = false;
        Loop.Step();
        // A destroyed entity counts as false, so this shows that the overlay's root is gone and
        // not merely hidden.
        Assert.False(screen);
    }
}
