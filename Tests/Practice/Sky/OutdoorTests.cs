/*
 * Runs the whole client through Outdoors and checks what the engine shows of light, weather,
 * camera, moving shapes and zone scenes, and what it leaves behind in memory. A test usually sets
 * the clock and stands the character at a known place and angle, then measures a picture or
 * compares an engine object with the game's own shape. Pictures that are compared with each other
 * are taken from the same stand, so that just the tested difference changes them.
 */
using System.Numerics;
using SkiaSharp;
using static Velquor.Tests.Practice.Outdoors;

namespace Velquor.Tests.Practice;

/// <summary>Sky, camera and moving things in the whole client. The pictures are in artifacts/pictures/sky.</summary>
public sealed class OutdoorTests
{
    private const float SquareX = 811, SquareZ = 603;

    [Fact]
    public void The_servers_clock_lights_the_day()
    {
        using var world = new Outdoors("yuksek");
        // Warnings from the start do not count; just those that come after this are checked at the
        // end.
        var warned = world.Client.Warnings.Count();
        world.Stand(SquareX, SquareZ, yaw: 0, pitch: 11);
        var dawn = At("dawn", 6, 20);
        var noon = At("noon", 12, 0);
        var afternoon = At("afternoon", 15, 20);
        var (dusk, night) = (At("dusk", 18, 20), At("night", 23, 0));
        Assert.True(night < dusk && dusk < afternoon && night < dawn && dawn < noon, $"{dawn} {noon} {afternoon} {dusk} {night}");
        // Night must be dark but not black: with a noon of 120 it may lie between 25 and 72.
        Assert.InRange(night, 25, noon * .6f);
        Assert.Empty(world.Client.Warnings.Skip(warned));

        float At(string name, int hour, int minute)
        {
            world.SetTime(hour, minute);
            return Brightness(world.Client.Look("sky/" + name));
        }
    }

    /// <summary>While the sun is high the character casts a real one in place of the dark spot.</summary>
    [Theory]
    [InlineData(12, 20, false)]
    [InlineData(18, 20, true)]
    [InlineData(23, 20, true)]
    [InlineData(23, 0, true)]
    public void A_dark_spot_lies_under_a_character_from_dusk_to_dawn(int hour, int casters, bool hasSpot)
    {
        using var world = new Outdoors("yuksek");
        VelquorGraphics.G!.shadowCasters = casters; // 0 is for all
        VelquorGraphics.ApplyGame();
        world.Stand(SquareX, SquareZ - 60, yaw: 0);
        world.SetTime(hour, 10);
        using var seen = world.Client.Look($"sky/spot-{hour}-{casters}");
        // The view is drawn again with iUseShadow at 0, so that the two pictures differ by the
        // spot. The old value is put back afterwards.
        var options = CQ7Base.s_Options!;
        (var spots, options.iUseShadow) = (options.iUseShadow, 0);
        using var without = world.Client.Look($"sky/no-spot-{hour}-{casters}");
        options.iUseShadow = spots;
        // Looks at 120 by 120 pixels below the middle of the picture, around the character's feet.
        // Green must fall by more than 4 to count, and more than 150 of the 14,400 pixels must do
        // so, which leaves room for small differences.
        var darker = 0;
        for (var x = seen.Width / 2 - 60; x < seen.Width / 2 + 60; x++)
            for (var y = seen.Height / 2; y < seen.Height / 2 + 120; y++)
                darker += seen.GetPixel(x, y).Green < without.GetPixel(x, y).Green - 4 ? 1 : 0;
        Assert.True(hasSpot == darker > 150, $"{darker} pixels are darker");
    }

    [Fact]
    public void Night_stays_night_in_the_next_zone_before_the_server_tells_the_time()
    {
        using var world = new Outdoors();
        world.SetTime(23, 0);
        world.Travel(Wood, 129, 78);
        Land.m_pSky!.GetGameTime(out _, out _, out _, out var hour, out _);
        // The time is not set again after the journey, so the hour must have been carried over.
        Assert.Equal(23, hour);
    }

    [Theory]
    [InlineData(CQ7SkyMng.SW_RAINY, "Rain")]
    [InlineData(CQ7SkyMng.SW_SNOW, "Snow")]
    public void Weather_falls_darkens_the_sky_and_passes(byte kind, string name)
    {
        using var world = new Outdoors("yuksek");
        var warned = world.Client.Warnings.Count();
        world.Stand(SquareX, SquareZ, yaw: 0, pitch: 11);
        world.SetTime(12, 30);
        var (falling, sky) = (World.First<WeatherSystem>()!.Entity.Child(name)!.Get<Particles>()!, Land.m_pSky!);
        // Taken in fine weather, as the measure for both checks below.
        var fine = sky.GetSkyColor();

        world.SetWeather(kind, 100);
        world.Client.Picture("sky/" + name.ToLowerInvariant());
        Assert.True(falling.Count > 1000);
        // The cast keeps the lowest byte of the colour. Bad weather halves it: 200 may become 98
        // to 102.
        Assert.Equal((byte)fine / 2f, (byte)sky.GetSkyColor(), 2f);

        world.SetWeather(CQ7SkyMng.SW_CLEAR, 0);
        Assert.False(falling.AnyAlive);
        // The emitters must be gone, not just hidden.
        Assert.True(sky is { m_pGERain: null, m_pGESnow: null });
        Assert.Equal((byte)fine, (byte)sky.GetSkyColor(), 2f);
        Assert.Empty(world.Client.Warnings.Skip(warned));
    }

    [Fact]
    public void Each_view_point_has_its_place_and_a_wall_pulls_the_camera_in()
    {
        using var world = new Outdoors("yuksek");
        world.SetTime(15, 20);
        world.Stand(SquareX, SquareZ, yaw: 0);
        foreach (var (name, side) in new[] { ("behind", -1), ("first-person", 0), ("in-front", 1), ("orbit", -1) })
        {
            // The same call leads to a different view each time, so 255 moves on to the next one.
            // The order of the names above must follow the order of the views.
            Eng.ViewPointChange(255);
            world.Client.Wait(2);
            world.Client.Picture("sky/view-" + name);
            // He looks along Z, so a camera behind him has the smaller Z. Rounding makes the small
            // offset of the first-person view 0.
            Assert.Equal(side, Math.Sign(MathF.Round(Eye.Z - SquareZ)));
        }

        var house = ShapeNamed("stone_cottage").m_vPos;
        // Here the camera's place behind him is towards the house, so the wall must bring it from
        // 10 to at most 4. Turned to 270 it has open ground behind it and keeps its distance.
        world.Stand(house.x + 6, house.z, yaw: 90, pitch: 10, distance: 10);
        world.Client.Picture("sky/view-wall");
        Assert.InRange(Own.Position().x - Eye.X, .5f, 4);
        world.Stand(house.x + 6, house.z, yaw: 270, pitch: 10, distance: 10);
        Assert.InRange(Eye.X - Own.Position().x, 9, 10);

        Eng.ViewPointChange(GameEngDef.VP_BACKWARD);
        // Far more than the camera can turn, so it ends at its limit.
        Eng.CameraPitchAdd(-1000);
        world.Client.Wait(2);
        // At the distance of its near plane the camera does not cut into the ground.
        Assert.Equal(Camera.Main!.Near, Eye.Y - Land.GetHeightWithTerrain(Eye.X, Eye.Z), .01f); // looking up, it stays above the ground
    }

    [Fact]
    public void Mill_and_birds_move_and_a_pick_finds_what_is_drawn()
    {
        using var world = new Outdoors("yuksek");
        world.SetTime(15, 20);
        var mill = ShapeNamed("mill");
        world.Stand(mill.m_vPos.x, mill.m_vPos.z - 24, yaw: 0, pitch: 0);
        var sails = World.First<KeyedTurn>()!.Entity;
        var before = sails.Rotation;
        world.Client.Picture("sky/mill-1");
        world.Client.Wait(1.5f);
        world.Client.Picture("sky/mill-2");
        Assert.NotEqual(before, sails.Rotation);

        var (x, y) = PixelOf(mill.m_vPos.ToEngine() + new Vector3(0, 3, 0));
        Assert.Same(mill, Land.PickWithShape(x, y, false));
        // A little aside from the character, so that he does not cover the point. Its height is
        // then taken from the terrain.
        var ground = Own.Position().ToEngine() + new Vector3(3, 0, -1);
        (x, y) = PixelOf(ground with { Y = Land.GetHeightWithTerrain(ground.X, ground.Z) });
        Assert.True(Land.PickWideWithTerrain(x, y, out var picked));
        Assert.InRange(float.Hypot(picked.x - ground.X, picked.z - ground.Z), 0, .1f);

        var flight = Land.m_pBirdMng!.Birds()[0];
        // A narrow circle close in front of him keeps the bird in the picture, and the view is
        // tilted up towards it.
        flight.m_vPivot = new __Vector3(SquareX, 10, SquareZ + 10);
        flight.m_fRadius = 1;
        flight.m_fRadiusY = 1;
        var bird = flight.Shape()!;
        Eng.ViewPointChange(GameEngDef.VP_FIRST_PERSON);
        Eng.m_fRotPitchFirstPerson = -.5f;
        world.Stand(SquareX, SquareZ, yaw: 0);
        using var picture = world.Client.Look("sky/birds");
        var seen = Camera.Main!.ToScreen(bird.m_vPos.ToEngine());
        const int side = 100; // more sky than bird, however it holds its wings
        // The engine counts Y from the bottom and the picture from the top, hence the subtraction.
        // Half a side less gives the corner of a square around the bird.
        var (left, top) = ((int)seen.X - side / 2, picture.Height - (int)seen.Y - side / 2);
        var blues = Enumerable.Range(0, side * side).Select(i => (int)picture.GetPixel(left + i % side, top + i / side).Blue).Order().ToArray();
        // The bird covers less than half of the square, so the median is sky and the smallest
        // value is the darkest part of the bird.
        Assert.True(blues[blues.Length / 2] > 100 && blues[blues.Length / 2] - blues[0] > 50, "the bird stands out from the open sky");
    }

    [Fact]
    public void The_gate_in_the_scene_turns_with_its_shape()
    {
        using var world = new Outdoors("yuksek");
        world.SetTime(15, 20);
        world.Travel(Wood, 129, 78);
        world.Client.Picture("sky/wood");
        var gate = (CQ7ShapeExtra)Land.ShapeGetByIDWithShape(7101)!;
        world.Stand(gate.m_vPos.x, gate.m_vPos.z - 7, yaw: 0, pitch: 10);
        var shown = OmbraSceneShapeSync.GetLink(gate)!.Root;
        foreach (var (name, radians) in new[] { ("shut", 0), ("open", 1.4f) })
        {
            gate.m_bVisible = true;
            gate.RotateTo(0, new __Vector3(0, 1, 0), radians, 1);
            // The two wings turn in opposite directions.
            gate.RotateTo(1, new __Vector3(0, 1, 0), -radians, 1);
            world.Client.Wait(2);
            world.Client.Picture("sky/gate-" + name);
            // The product of the two directions is the cosine of the angle between them: 1 when
            // shut and about .17 at 1.4 radians.
            Assert.Equal(MathF.Cos(radians), Vector3.Dot(shown.Child("part0")!.Forward, shown.Forward), .01f);
        }
        gate.m_bVisible = false;
        world.Client.Step(2);
        Assert.False(shown.Active);
    }

    [Fact]
    public void The_lift_in_the_scene_rises_with_its_shape()
    {
        using var world = new Outdoors();
        world.Travel(Wood, 129, 78);
        var lift = (CQ7ShapeExtra)Land.ShapeGetByIDWithShape(7102)!;
        world.Stand(lift.m_vPos.x, lift.m_vPos.z - 8, yaw: 0, pitch: 10);
        lift.m_bVisible = true;
        var deck = OmbraSceneShapeSync.GetLink(lift)!.Root.Child("part0")!;
        // Noted before the lift moves, as its height depends on where the zone puts it.
        var below = deck.Position.Y;
        lift.OfflineMoveUp(2);
        world.Client.Wait(5);
        world.Client.Picture("sky/lift-up");
        Assert.Equal(below + 2, deck.Position.Y, .01f);
    }

    [Fact]
    public void A_zone_without_a_scene_draws_its_shapes_one_by_one()
    {
        using var world = new Outdoors();
        world.SetTime(15, 20);
        // Both hooks are replaced before InitZone: the first says that no zone has a scene, and
        // the second loads none, so the shapes have to be drawn without one.
        CQ7Terrain.HostZoneSceneExists = _ => false;
        CQ7TerrainManager.HostLoadZoneVisual = (zone, _) => TessunGame.Instance!.LoadZoneScene(zone, null);
        // The test enters the zone by itself, and the server must not interfere.
        world.Client.IsServerSilent = true;
        CGameProcedure.s_pProcMain!.InitZone(Wood, 128, 0, 132);
        world.Stand(128, 132, yaw: 0, pitch: 10);
        Assert.Empty(ZUZone.Active);

        using var drawn = world.Client.Look("sky/no-scene");
        // With the shapes released, the same view shows how many pixels they had covered.
        Land.m_pShapes!.ReleaseShapes();
        using var bare = world.Client.Look("sky/no-scene-no-shapes");
        Assert.InRange(drawn.Pixels.Zip(bare.Pixels).Count(pixel => Math.Abs(pixel.First.Green - pixel.Second.Green) > 15), 50_000, int.MaxValue);
    }

    [Fact]
    public void A_device_without_compressed_textures_gets_other_tiles()
    {
        using var world = new Outdoors();
        var tiles = Shader.Id(ZoneMobileTextures.TileArrayProperty);
        var ground = ZUZone.Active[0].terrainMaterial!;
        var usual = ground.GetTexture(tiles);
        ZoneMobileTextures.s_Need = ZoneMobileTextures.s_NeedCm = true; // the colour map is one that every card reads
        ZoneMobileTextures.Apply(new Scene(TessunGame.Instance!.LoadedZoneScene), "Heron_Flats");
        // The new tiles do not come at once, so the test waits until the material holds another
        // texture.
        world.Client.Until(() => ground.GetTexture(tiles) != usual);
        // As many layers as before, so that each layer number still finds a tile.
        Assert.Equal(((TextureArray)usual!).Layers, Assert.IsType<TextureArray>(ground.GetTexture(tiles)).Layers);
        Assert.DoesNotContain(world.Client.Warnings, line => line.Contains(ZoneMobileTextures.ColorMapKeyPrefix));
    }

    [Fact]
    public void Twenty_changes_of_zone_leave_as_much_as_two()
    {
        using var world = new Outdoors();
        world.Stand(SquareX, SquareZ, yaw: 0);
        world.Client.Hold(Key.W); // the minimap takes its final form once it has scrolled
        world.Client.Wait(1);
        world.Client.LetGo(Key.W);
        // A round trip is two changes of zone; nine more bring the total to twenty.
        var afterTwo = RoundTrips(1);
        var afterTwenty = RoundTrips(9);
        Assert.True(afterTwo == afterTwenty, $"{afterTwo}\n{afterTwenty}");

        string RoundTrips(int count)
        {
            for (var i = 0; i < count; i++)
            {
                world.Travel(Wood, 129, 78);
                // Drawn in each zone, so that what is created only for drawing is counted too.
                world.Client.Draw();
                world.Travel(Flats, SquareX, SquareZ);
                world.Client.Draw();
            }
            return Census(world.Client);
        }
    }

    [Fact]
    public void Camera_sky_weather_and_shapes_allocate_nothing_in_a_steady_frame()
    {
        using var world = new Outdoors();
        world.Stand(SquareX, SquareZ, yaw: 10, pitch: 0);
        world.SetWeather(CQ7SkyMng.SW_SNOW, 100);
        var (main, bytes) = (CGameProcedure.s_pProcMain!, 0L);
        for (var frame = 0; frame < 60; frame++)
        {
            world.Client.Step();
            // Counting starts after Step, so just the four calls below are measured. Over 60
            // frames they may not allocate a single byte.
            var before = GC.GetAllocatedBytesForCurrentThread();
            main.UpdateCameraAndLight();
            Land.Tick();
            main.m_pLightMgr.Tick();
            Land.RenderShape();
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(0, bytes);
    }

    private static Vector3 Eye => Camera.Main!.Entity.Position;

    private static CQ7Shape ShapeNamed(string name) => Land.m_pShapes!.m_Shapes.First(shape => shape.m_szName == name);

    /// <summary>Where the engine draws a point, in the pixels of the game's screen.</summary>
    private static (int X, int Y) PixelOf(Vector3 point)
    {
        // The share runs from 0 at the bottom to 1 at the top, while pixels count downwards: .25
        // of a height of 1080 is row 810.
        var (share, screen) = (Camera.Main!.ToViewport(point), CQ7Base.s_CameraData.vp);
        return ((int)(share.X * screen.Width), (int)((1 - share.Y) * screen.Height));
    }

    /// <summary>
    /// Average of all pixels, from 0 to 255. It disposes the picture, so the caller must not use it
    /// afterwards.
    /// </summary>
    private static float Brightness(SKBitmap picture)
    {
        using (picture)
            return (float)picture.Pixels.Average(pixel => (pixel.Red + pixel.Green + pixel.Blue) / 3.0);
    }

    /// <summary>
    /// Describes what is alive as one text, so that two counts can be compared and a difference
    /// read directly. What is released late has to go first, hence the many steps before counting.
    /// </summary>
    private static string Census(WholeClient client)
    {
        client.Step(100);
        client.Draw(); // gives back the targets of earlier frames, which the engine keeps for a while
        ((PackContentSource)ContentSource.Current!).ReleaseAll(); // packs stay for some seconds after a load, however many it read
        GC.Collect();
        // Finalizers may hand things back to the engine, which gets two more steps to let go of
        // them.
        GC.WaitForPendingFinalizers();
        client.Step(2);
        var kinds = new List<string>();
        World.Each(thing => kinds.Add(thing.GetType().Name));
        // Sorted by name, since the order in which the world lists its things must not matter.
        var counts = string.Join(' ', kinds.CountBy(kind => kind).OrderBy(kind => kind.Key));
        // A canvas takes up to three buffers, whenever it happens to change; the canvases themselves are among the kinds.
        return $"on the card {GpuHandle.Owned - GuiCopies.Owned}, game textures {CQ7Base.s_MngTex.Count}, {counts}";
    }
}
