/*
 * Runs the engine's shape code against the wall, bridge, house, gate and lift of SampleZone. Each
 * test makes its own zone and disposes it, since the zone sets state for the whole process. Most
 * load at once; those that need other files change them first and call Load() afterwards. Expected
 * values follow from the positions in SampleZone and from frames of 1/30 s, so moving an object
 * there means working them out anew here.
 */
using System.Numerics;
using static Velquor.Tests.Core.SampleZone;

namespace Velquor.Tests.Core;

public sealed class ShapeTests
{
    private static readonly __Vector3 s_north = new(0, 0, 1), s_east = new(1, 0, 0), s_down = new(0, -1, 0);

    [Fact]
    public void A_wall_blocks_from_its_front_and_pulls_the_camera_in()
    {
        using var zone = new SampleZone().Load();
        __Vector3 hit = default, normal = default, eye = new(50, 1, WallZ + 4);
        // The step of .5 goes from z = 49.7 to 50.2 and crosses the wall at 50. The next one, from
        // 49, ends at 49.5 and falls short.
        Assert.True(zone.World.CheckCollisionWithShape(new(50, 1, WallZ - .3f), s_north, .5f, new(ref hit), new(ref normal)));
        Near(new(50, 1, WallZ), hit);
        Near(new(0, 0, -1), normal);
        Assert.False(zone.World.CheckCollisionWithShape(new(50, 1, WallZ - 1), s_north, .5f));
        // This step crosses the wall as well, from 50.3 to 49.8, but from behind, which does not
        // count.
        Assert.False(zone.World.CheckCollisionWithShape(new(50, 1, WallZ + .3f), s_north * -1, .5f));
        Assert.False(zone.World.CheckCollisionCameraWithShape(ref eye, new(50, 1, WallZ - 6), 2.5f));
        // Starts from the eye as the call before left it, at z = 54 with the target at 44, and
        // only the last argument differs. The eye ends on the wall.
        Assert.True(zone.World.CheckCollisionCameraWithShape(ref eye, new(50, 1, WallZ - 6), 1));
        Near(new(50, 1, WallZ), eye);

        // Behind somebody who stands right at the wall
        (eye, var at) = (new(50, 3, WallZ + 6), new __Vector3(50, 1, WallZ));
        Assert.True(zone.World.CheckCollisionCameraWithShape(ref eye, at, 1));
        // The eye comes close to the target but not onto it: at a distance of zero there would be
        // no direction to look in.
        Assert.InRange((eye - at).Magnitude(), .01f, .1f);
    }

    [Fact]
    public void A_way_lists_every_square_that_it_crosses_and_no_other()
    {
        using var zone = new SampleZone().Load();
        var found = new CQ7ShapeMgr.__CellSub?[16];
        // The way passes x = 40 at z = 53 and z = 52 at x = 41. It touches three of the four
        // squares that meet at (40, 52) and misses the one that holds (39, 51).
        var count = zone.Shapes.SubCellPathThru(new(39, 0, 54), new(42, 0, 51), found.Length, found);
        Assert.Equal([zone.Shapes.SubCell(41, 51), zone.Shapes.SubCell(39, 53), zone.Shapes.SubCell(41, 53)], found[..count]);
    }

    [Fact]
    public void A_bridge_carries_those_on_it_and_not_those_under_it()
    {
        using var zone = new SampleZone().Load();
        Assert.Equal(BridgeY, zone.World.GetHeightWithShape(42, 64));
        // Under the bridge lies a second surface at y = 1. From 5 the bridge at 6 is nearer, and
        // from 2 the lower one is.
        Assert.Equal(BridgeY, zone.World.GetHeightNearstPosWithShape(new(42, 5, 64)));
        Assert.Equal(1, zone.World.GetHeightNearstPosWithShape(new(42, 2, 64)));
        // x = 46 is beside the bridge, which ends at 44; float.MinValue says that no surface is
        // there.
        Assert.Equal(float.MinValue, zone.World.GetHeightWithShape(46, 64));
    }

    [Fact]
    public void A_gate_turns_while_in_view_and_out_of_view_blocks_at_once_where_it_will_stand()
    {
        using var zone = new SampleZone().Load();
        // Two probes tell where the leaf stands. Closed, it spans x = 64 to 67 at z = 70 and stops
        // the step north; turned by 90 degrees it lies along x = 64 and stops the step east.
        var gate = (CQ7ShapeExtra)zone.World.ShapeGetByIDWithShape(GateID)!;
        (bool Passage, bool Side) Blocked() =>
            (zone.Shapes.CheckCollision(new(66, 1, 69.5f), s_north, 1), zone.Shapes.CheckCollision(new(63.5f, 1, 68), s_east, 1));
        // Looks up and away to the south, so that the gate is out of view. The tick lets the world
        // take in the new view.
        Look(new(64, 40, 32), new(64, 80, 0));
        zone.Tick();
        Assert.Equal((true, false), Blocked());

        gate.RotateTo(0, new(0, 1, 0), MathF.PI / 2, 1);
        zone.Tick(60);
        // After two seconds out of view the drawn angle is still 0, yet the collision is already
        // that of the open gate.
        Assert.Equal((0, (false, true)), (gate.OfflineRotationCur(0), Blocked()));
        Look(new(64, 40, 32), new(64, 0, 80));
        // One second at speed 1 turns the gate by 1 radian. The 18 frames after that bring it to
        // 1.6, past the goal of 1.571, so the turn is over.
        zone.Tick(30);
        Assert.Equal(1, gate.OfflineRotationCur(0), .001f);
        zone.Tick(18);
        Assert.Equal((false, true), Blocked());
    }

    [Fact]
    public void A_lift_is_solid_where_it_arrives_and_bounces_once_on_the_way_down()
    {
        using var zone = new SampleZone().Load();
        var lift = (CQ7ShapeExtra)zone.World.ShapeGetByIDWithShape(LiftID)!;
        lift.OfflineMoveUp(3);
        zone.Tick(120);
        __Vector3 top = default;
        Assert.True(zone.Shapes.CheckCollision(new(50, 4, 80), s_down, 4, new(ref top)));
        // The deck is .5 thick, so raised by 3 its upper side is at 3.5.
        Near(new(50, 3.5f, 80), top);

        lift.OfflineMoveUp(0);
        var bounces = 0;
        for (var i = 0; i < 200; i++)
        {
            var before = lift.m_fOfflineHeightCur;
            zone.Tick();
            // A bounce is a rise of more than .1 within one frame. The total must be 1, so the way
            // down may hold a single such jump, and the lift must then come to rest at exactly 0.
            bounces += lift.m_fOfflineHeightCur > before + .1f ? 1 : 0;
        }
        Assert.Equal((1, 0f), (bounces, lift.m_fOfflineHeightCur));
    }

    [Fact]
    public void A_lift_is_solid_in_its_finest_detail()
    {
        using var zone = new SampleZone();
        // At full detail the indices are 0 1 3 1 2 3, the whole square. At the lowest only 0 1 2
        // is left, which covers the half where z is not above x.
        var deck = Q7PMeshFile.Solid("deck", [new(2, 0, 2), new(2, 0, -2), new(-2, 0, -2), new(-2, 0, 2)], new Vector3[4], new Vector2[4],
            [0, 1, 2, 1, 2, 3]);
        (deck.MinVertices, deck.MinIndices, deck.IndexChanges) = (3, 3, [2]);
        (deck.Collapses, deck.Lods) = ([new(3, 1, 1, 0, 2, false)], [new(10, 4), new(30, 3)]);
        zone.Files["deck.q7pmesh"] = deck.ToArray();
        zone.Load();
        // Seen from the deck's middle, the points are (-1, .5) and (0, 1.8). Each lies in a
        // different triangle of the full square, and neither in that of the lowest detail.
        Assert.True(zone.Shapes.CheckCollision(new(49, 2, 80.5f), s_down, 4));
        Assert.True(zone.Shapes.CheckCollision(new(50, 2, 81.8f), s_down, 4)); // a corner that only full detail has
    }

    [Fact]
    public void Generated_collision_meshes_are_never_confused_and_go_with_the_zone()
    {
        var before = CQ7Base.s_MngVMesh.Count;
        using (var zone = new SampleZone().Load())
        {
            var (gate, lift) = (zone.Shapes.ShapeGetByID(GateID)!, zone.Shapes.ShapeGetByID(LiftID)!);
            // Making the meshes repeatedly must replace them: the count below grows by two, not by
            // two for each round. The differing maxima show that the gate and the lift do not
            // share one mesh.
            for (var i = 0; i < 3; i++)
                Assert.True(gate.MakeCollisionMeshByParts() && lift.MakeCollisionMeshByParts());
            Near(new(3, 3, .1f), gate.CollisionMesh()!.Max());
            Near(new(2, .5f, 2), lift.CollisionMesh()!.Max());
            Assert.Equal(before + 2, CQ7Base.s_MngVMesh.Count);
            Assert.Empty(zone.Complaints);
        }
        Assert.True(CQ7Base.s_MngVMesh.Count <= before);
    }

    [Fact]
    public void A_pick_finds_a_turned_house_and_the_side_that_was_met()
    {
        using var zone = new SampleZone().Load();
        __Vector3 roof = new(82.5f, 4, 80), hit = default, normal = default;
        var (pixel, house) = (PixelOf(roof), zone.Shapes.ShapeByIndex(0)!);
        Assert.Same(house, zone.World.PickWithShape(pixel.x, pixel.y, false, new(ref hit)));
        // The pick goes through a whole pixel, which is coarser than the point it came from, hence
        // the wider tolerance.
        Near(roof, hit, .4f);
        // With true as the third argument the same pixel finds nothing; the house has an event id
        // of 0.
        Assert.Null(zone.World.PickWithShape(pixel.x, pixel.y, true));
        // The house is turned by 45 degrees, so a ray north at x = 81, just right of its middle,
        // meets the side that faces right and front.
        Assert.Equal(0, house.CheckCollisionPrecisely(false, new __Vector3(81, 1, 60), s_north, default, new(ref normal)));
        Near(new(.707f, 0, -.707f), normal);
    }

    [Fact]
    public void Parts_face_the_camera_sway_and_leaf_through_textures_that_load_when_first_asked_for()
    {
        // Must be set before the load, as the textures would otherwise be fetched during it.
        CQ7ShapeMgr.HostDeferZoneTextures25 = () => true;
        using var zone = new SampleZone().Load();
        var (board, tree) = (zone.Shapes.m_Shapes[0].m_Parts[0], zone.Shapes.m_Shapes[2].m_Parts[0]);
        Assert.Equal([null, null, null], board.m_TexRefs);
        // Asking for a texture loads it. Slot 1 stays null because its name is empty.
        Assert.Equal([true, false, true], Enumerable.Range(0, 3).Select(i => board.Tex(i) != null));
        (board.m_Mtl.nRenderFlags, tree.m_Mtl.nRenderFlags) = (My3D.RF_BOARD_Y, My3D.RF_WINDY);
        (tree.m_fTimeToSetWind, tree.m_fWindFactorToReach) = (10, .9f);
        zone.Tick(6);
        Assert.Equal(2, (int)board.m_fTexIndex);
        // From the house at (80, 80) the eye at (64, 32) lies in the direction (-16, -48). Height
        // is left out, because the board turns about y only.
        Near(new __Vector3(-16, 0, -48) * (1 / MathF.Sqrt(16 * 16 + 48 * 48)), board.m_Matrix.Turn(new(0, 0, -1)));
        Assert.InRange(tree.m_Matrix.Turn(new(0, 1, 0)).z, .005f, .05f);
    }

    /// <summary>
    /// The zone has three shapes, of which the gate and the lift carry event ids. When the scene
    /// says that it draws, two are still drawn here.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public void A_steady_tick_allocates_nothing_and_leaves_scenery_to_a_scene_that_draws_it(bool sceneDraws, int drawnEachFrame)
    {
        using var zone = new SampleZone().Load();
        var drawn = 0;
        (CQ7ShapeMgr.HostSahneCiziyor86, CQ7Shape.HostRender) = (_ => sceneDraws, _ => drawn++);
        void Frame()
        {
            zone.Tick();
            zone.World.RenderShape();
            zone.Shapes.CheckCollision(new(66, 1, 69.5f), s_north, 1);
            zone.Shapes.Pick(400, 300, false);
        }
        // The first ten frames may allocate while buffers grow to their size. Only the 90 after
        // them are measured, but the draws of all 100 are counted.
        for (var i = 0; i < 10; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 90; i++)
            Frame();
        Assert.Equal((0, 100 * drawnEachFrame), (GC.GetAllocatedBytesForCurrentThread() - before, drawn));
    }

    [Fact]
    public void The_collision_block_is_written_as_it_was_read()
    {
        using var zone = new SampleZone().Load();
        var written = new MemoryStream();
        zone.Shapes.SaveCollisionData(new BinaryWriter(written));
        Assert.Equal(ZUWriter.ToArray(zone.Objects.WriteCollision), written.ToArray());
    }

    [Fact]
    public void A_newer_file_gets_its_gate_back_from_the_older_one()
    {
        using var zone = new SampleZone();
        // Keeps the bytes that the constructor wrote, with the gate intact, before the shapes are
        // changed below.
        zone.Files["old.opd"] = zone.Files["z.opd"];
        zone.Objects.NewFormat = true;
        zone.Objects.Shapes[1].EventID = 0;
        // Without the id and the bit 0x1000 the gate would load as plain scenery.
        zone.Objects.Shapes[1].TypeFlags = 0x400;
        zone.Files["z.opd"] = zone.Objects.ToArray();
        // The link to the older file has to be registered before Load() reads the newer one.
        Q7Offline2720Events.RegisterOpd("z.opd", "old.opd");
        zone.Load();
        // The shape found by id is the very one at index 1, so the gate was restored in its place
        // and not added as a further shape.
        Assert.Same(Assert.IsType<CQ7ShapeExtra>(zone.Shapes.ShapeGetByID(GateID)), zone.Shapes.ShapeByIndex(1));
        Assert.True(zone.Shapes.CheckCollision(new(66, 1, 69.5f), s_north, 1));
    }
}
