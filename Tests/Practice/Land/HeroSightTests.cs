/*
 * Runs the whole client with its server and checks that the camera keeps the hero in sight near
 * houses, bridges, trees and rocks, and that walls stop him where they are drawn. Some tests work
 * out where the eye would like to be, pass it through VelquorCameraCollision and measure the
 * result. Others move the hero through the server, wait for the client to settle and compare
 * pictures, often with HeroSight switched off for the second. Triangles yields the drawn surfaces,
 * whereas CheckCollisionWithShape asks for what blocks. Many limits allow a few misses.
 */
using System.Numerics;
using SkiaSharp;

namespace Velquor.Tests.Practice;

public sealed class HeroSightTests
{
    /// <summary>Wherever one stands and looks in the village, no house comes between the eye and the hero.</summary>
    [Fact]
    public void The_eye_stays_out_of_houses_and_roofs()
    {
        // At 25 degrees and 7 off, the eye wants to be about 6.3 away on the level and 3 above the
        // chest.
        const float distance = 7, pitch = 25 * MathF.PI / 180, chest = 1.4f;
        string[] houses = ["cottage", "stone_cottage", "inn", "stilt_house", "croft", "forge"];
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var (looks, hidden) = (0, new List<string>());
        foreach (var house in world.m_pShapes!.m_Shapes.Where(shape => houses.Contains(shape.m_szName)))
        {
            var walls = Triangles(house).ToList();
            for (var side = 0; side < 16; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / 16);
                // Sixteen places on a circle of 5 around the middle of the house, 22.5 degrees
                // apart.
                var at = house.m_vPos + new __Vector3(sin, 0, cos) * 5;
                at.y = world.GetHeightWithTerrain(at.x, at.z) + chest;
                // Looks inwards from 8 to 5 off the middle; whatever blocks on that stretch
                // belongs to something beside the house.
                if (world.CheckCollisionWithShape(at + new __Vector3(sin, 0, cos) * 3, new __Vector3(-sin, 0, -cos), 3))
                    continue; // in the house next door
                for (var turn = 0; turn < 16; turn++)
                {
                    var (turnSin, turnCos) = MathF.SinCos(turn * MathF.Tau / 16);
                    var eye = at + new __Vector3(turnSin * MathF.Cos(pitch), MathF.Sin(pitch), turnCos * MathF.Cos(pitch)) * distance;
                    // A new collision object for each look keeps one look from influencing the
                    // next. It works in the engine's coordinates, the shapes in the game's, hence
                    // the conversions both ways.
                    eye = new VelquorCameraCollision { Collide = true }.Correct(eye.ToEngine(), at.ToEngine(), 0).ToCore();
                    looks++;
                    // Measured against the drawn triangles of this house, so a gap between what
                    // blocks and what is drawn shows up too.
                    if (walls.Exists(wall => wall.IsCrossedBy(eye, at, out _)))
                        hidden.Add($"{house.m_szName} {at.x:0.0} {at.z:0.0} {turn}");
                }
            }
        }
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(802.6f, 630.9f));
        client.Wait(2);
        client.Picture("land/beside-a-house");
        // One look in a hundred may fail, rounded down: the 256 looks around a single house would
        // allow 2.
        Assert.True(hidden.Count <= looks / 100, $"{hidden.Count} of {looks}: {string.Join(", ", hidden.Take(20))}");
    }

    /// <summary>The eye has no room behind him then, and looks over his head, but not only at the ground before him.</summary>
    [Fact]
    public void Whoever_stands_with_his_back_to_a_house_sees_himself_and_who_comes()
    {
        string[] houses = ["cottage", "inn", "croft", "stilt_house", "mill"];
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var lost = new List<string>();
        foreach (var house in houses.Select(name => world.m_pShapes!.m_Shapes.First(shape => shape.m_szName == name)))
        {
            foreach (var (x, z) in ((int, int)[])[(0, 1), (0, -1), (1, 0), (-1, 0)])
            {
                // A step along the house's own axis, turned into the world by its matrix; taking
                // off the position leaves only the direction.
                var away = new __Vector3(x, 0, z) * house.m_Matrix - house.m_vPos;
                away.Normalize();
                // Starts 9 outside and looks back towards the middle, which yields the point on
                // the wall from which the gaps are measured.
                __Vector3 wall = default, from = house.m_vPos + away * 9;
                from.y = world.GetHeightWithTerrain(from.x, from.z) + 1;
                Assert.True(world.CheckCollisionWithShape(from, away * -1, 9, new(ref wall)));
                foreach (var gap in (float[])[.1f, -.02f]) // who comes back stands where the server has rounded him to
                {
                    var place = wall + away * gap;
                    client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(place.x, place.z));
                    // He looks straight away from the wall, so the usual place of the eye behind
                    // him lies in the house.
                    CGameProcedure.s_pEng!.m_fRotYawVPGod = MathF.Atan2(away.x, away.z);
                    client.Wait(1.5f);
                    var (camera, hero) = (TessunGame.Instance!.MainCamera!, CGameBase.s_pPlayer!.Position());
                    var head = camera.ToViewport(hero.ToEngine() + new Vector3(0, 1.6f, 0));
                    var archer = camera.ToViewport((hero + away * 15).ToEngine() + new Vector3(0, .5f, 0));
                    // The head must be between .7 and 3 from the eye and well within the picture.
                    // Heights count from the lower edge, so an archer above .98 has slipped out at
                    // the top because the eye looks down too steeply.
                    if (head.Z is < .7f or > 3 || head.X is < .2f or > .8f || head.Y is < .1f or > .9f || archer.Y > .98f)
                        lost.Add($"{house.m_szName} {x} {z} {gap}: {head}, 15 m off {archer}");
                }
            }
        }
        Assert.Empty(lost);
    }

    /// <summary>Within it, beams and the underside of the roof would stand before him.</summary>
    [Fact]
    public void The_eye_does_not_back_into_a_house()
    {
        const float distance = 7, pitch = 10 * MathF.PI / 180, chest = 1.4f;
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var within = new List<string>();
        foreach (var house in world.m_pShapes!.m_Shapes.Where(static shape => shape.m_szName is "cottage" or "croft"))
        {
            // At 10 degrees the eye wants to be about 6.9 behind him on the level. With these gaps
            // it would end up between .5 and 1.1 behind the face of the wall.
            foreach (var gap in (float[])[5.8f, 6.1f, 6.4f])
            {
                var away = new __Vector3(0, 0, 1) * house.m_Matrix - house.m_vPos;
                away.Normalize();
                __Vector3 wall = default, at = house.m_vPos + away * 5;
                at.y = world.GetHeightWithTerrain(at.x, at.z) + chest;
                Assert.True(world.CheckCollisionWithShape(at, away * -1, 5, new(ref wall)));
                at = wall + away * gap;
                var eye = at + (away * -MathF.Cos(pitch) + new __Vector3(0, MathF.Sin(pitch), 0)) * distance;
                var seen = new VelquorCameraCollision { Collide = true }.Correct(eye.ToEngine(), at.ToEngine(), 0);
                // The line to the eye rises, so it meets an upright wall at gap / cos(pitch), for
                // 5.8 at about 5.89. Anything more than .1 beyond that is within the house.
                if (Vector3.Distance(seen, at.ToEngine()) > gap / MathF.Cos(pitch) + .1f)
                    within.Add($"{house.m_szName} {at.x:0.0} {at.z:0.0}");
            }
        }
        Assert.Empty(within);
    }

    [Fact]
    public void Through_ones_own_eyes_one_sees_the_wall_ahead_and_not_ones_face()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        var (hero, engine) = (CGameBase.s_pPlayer!, CGameProcedure.s_pEng!);
        var camera = TessunGame.Instance!.MainCamera!;
        var faults = new List<string>();
        foreach (var (kind, z) in ((string, float)[])[("cottage", 5), ("inn", 6), ("stone_cottage", -5)])
        {
            var house = ((CQ7TerrainManager)CGameBase.ACT_WORLD!).m_pShapes!.m_Shapes.First(shape => shape.m_szName == kind);
            // The offset is in the house's own axes, so he starts before the same side however the
            // house is turned.
            var place = new __Vector3(0, 0, z) * house.m_Matrix;
            var ahead = house.m_vPos - place;
            client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(place.x, place.z));
            client.Wait(1);
            engine.m_fRotYawVPGod = MathF.Atan2(ahead.x, ahead.z);
            hero.RotateTo(engine.m_fRotYawVPGod, true);
            // Walks on until the wall stops him, as the fault can only show with the eye right
            // before it.
            client.Hold(Key.W);
            client.Wait(2);
            client.LetGo(Key.W);
            // Two strokes lead from the usual view to the first person. The two at the end of the
            // loop leave it again, so that the next house starts from the same view.
            client.Strike(Key.F9);
            client.Strike(Key.F9);
            client.Wait(.5f);
            Assert.Equal(GameEngDef.VP_FIRST_PERSON, engine.m_eViewPoint);

            var (eye, walls) = (camera.Entity.Position, Triangles(house).ToList());
            foreach (var (x, y) in ((int, int)[])[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            {
                // A corner of the near plane in the camera's space: dividing by the projection's
                // scale gives the slope to the edge of the picture, and Near the depth. If a drawn
                // wall crosses the way from the eye to it, that part of the wall is cut away and
                // one sees through.
                var corner = new Vector3(x / camera.Projection.M11, y / camera.Projection.M22, 1) * camera.Near;
                if (walls.Exists(wall => wall.IsCrossedBy(eye.ToCore(), (eye + Vector3.Transform(corner, camera.Entity.Rotation)).ToCore(), out _)))
                    faults.Add($"{kind}: one sees through the wall at {x} {y}");
            }
            using var seen = client.Look($"land/own-eyes-{kind}");
            var own = new List<Renderer>();
            ((OmbraChrVisual)hero.m_Chr.m_pVisual!).Root!.All(own);
            // The second picture is taken without his own parts, so what differs from the first is
            // what he sees of himself. They are switched on again before the next house.
            own.ForEach(static renderer => renderer.Off = true);
            using var alone = client.Look($"land/own-eyes-{kind}-alone");
            own.ForEach(static renderer => renderer.Off = false);
            if (Differences(seen, alone, 190) is > 100 and var count)
                faults.Add($"{kind}: {count} pixels of himself");
            client.Strike(Key.F9);
            client.Strike(Key.F9);
        }
        client.Wait(1);
        Assert.InRange(camera.Near, .4f, 1); // far things tremble with a nearer one
        Assert.Empty(faults);
    }

    /// <summary>It looks over the rail, at whose ends the bridge lies lower.</summary>
    [Fact]
    public void The_eye_comes_no_nearer_to_whoever_stands_at_the_rail_of_a_bridge()
    {
        const float distance = 7, pitch = 25 * MathF.PI / 180, chest = 1.4f;
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var bridge = world.m_pShapes!.m_Shapes.First(static shape => shape.m_szName == "bridge").m_vPos;
        var caught = new List<string>();
        for (var along = -12; along <= 12; along++)
        {
            foreach (var side in (float[])[-1.5f, 1.5f])
            {
                var at = bridge + new __Vector3(along, 0, side); // it is walked along x here
                // The height of the shape and not of the terrain, as he stands on the planks and
                // not on the ground below.
                at.y = world.GetHeightWithShape(at.x, at.z) + chest;
                // The eye lies on his own side of the bridge, out over the nearer rail.
                var eye = at + new __Vector3(0, MathF.Sin(pitch), MathF.Sign(side) * MathF.Cos(pitch)) * distance;
                var seen = new VelquorCameraCollision { Collide = true }.Correct(eye.ToEngine(), at.ToEngine(), 0);
                // Of its distance of 7 the eye may lose no more than 1.
                if (Vector3.Distance(seen, at.ToEngine()) < distance - 1)
                    caught.Add($"{along} {side}");
            }
        }
        Assert.Empty(caught);

        // Nor to whoever sits there, and so lies lower himself.
        var hero = CGameBase.s_pPlayer!;
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(bridge.x, bridge.z + 1.4f));
        client.Wait(2);
        // He looks towards lower z from the side of higher z, which puts the eye beyond the rail
        // next to him.
        CGameProcedure.s_pEng!.m_fRotYawVPGod = MathF.PI;
        client.Strike(Key.C);
        client.Wait(3);
        Assert.Equal(GameDef.PSA_SITDOWN, hero.State());
        // Here the running camera is measured, not a single correction, with room for its movement
        // and for his lower seat.
        Assert.InRange(hero.Distance(CQ7Base.s_CameraData.vEye), distance - 1, distance + 2);
    }

    /// <summary>A trunk only thins out, also while it passes; the eye would jump into whoever fights before one.</summary>
    [Fact]
    public void The_eye_comes_no_nearer_to_whoever_stands_before_a_tree()
    {
        const float distance = 7, pitch = 25 * MathF.PI / 180, chest = 1.4f;
        string[] trees = ["willow", "alder", "autumn", "dead_tree"];
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        // Counted for each kind of tree by itself, so that a kind that fails can't hide among many
        // that pass.
        foreach (var kind in world.m_pShapes!.m_Shapes.Where(shape => trees.Contains(shape.m_szName)).GroupBy(static shape => shape.m_szName))
        {
            var (looks, caught) = (0, 0);
            foreach (var tree in kind)
            {
                foreach (var beside in (float[])[-.4f, 0, .4f])
                {
                    // He stands 1.2 from the trunk on one side while the eye is drawn to the
                    // other, so the line passes through the trunk or just beside it.
                    var at = new __Vector3(beside, 0, 1.2f) * tree.m_Matrix;
                    var away = new __Vector3(0, 0, -1) * tree.m_Matrix - tree.m_vPos;
                    at.y = world.GetHeightWithTerrain(at.x, at.z) + chest;
                    // Made level before it is normalized, so that the pitch alone decides how high
                    // the eye goes.
                    away.y = 0;
                    away.Normalize();
                    var eye = at + (away * MathF.Cos(pitch) + new __Vector3(0, MathF.Sin(pitch), 0)) * distance;
                    var seen = new VelquorCameraCollision { Collide = true }.Correct(eye.ToEngine(), at.ToEngine(), 0);
                    looks++;
                    caught += Vector3.Distance(seen, at.ToEngine()) < distance - 1 ? 1 : 0;
                }
            }
            // A fifth may be caught, rounded down: two trees give 6 looks, of which 1 may fail.
            Assert.True(caught <= looks / 5, $"{kind.Key}: {caught} of {looks}");
        }
    }

    /// <summary>A house is not narrow, though one sees past its corner: it would hide who stands there.</summary>
    [Fact]
    public void The_eye_does_not_stay_behind_the_corner_of_a_house()
    {
        const float distance = 7, pitch = 25 * MathF.PI / 180, chest = 1.4f;
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var behind = new List<string>();
        foreach (var house in world.m_pShapes!.m_Shapes.Where(static shape => shape.m_szName == "cottage"))
        {
            foreach (var (x, z) in ((float, float)[])[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            {
                var at = new __Vector3(2 * x, 0, 2.9f * z) * house.m_Matrix; // at the long wall, a step from its end
                // Leads one step out past the end of the wall and one step back along the house,
                // so the line to the eye cuts across the corner.
                var away = new __Vector3(3 * x, 0, 1.9f * z) * house.m_Matrix - at;
                at.y = world.GetHeightWithTerrain(at.x, at.z) + chest;
                away.y = 0;
                away.Normalize();
                var eye = at + (away * MathF.Cos(pitch) + new __Vector3(0, MathF.Sin(pitch), 0)) * distance;
                var seen = new VelquorCameraCollision { Collide = true }.Correct(eye.ToEngine(), at.ToEngine(), 0);
                // The reverse of the tests with bridge and trees: here the eye must come in, to
                // 3.5 or nearer.
                if (Vector3.Distance(seen, at.ToEngine()) > distance / 2)
                    behind.Add($"{at.x:0.0} {at.z:0.0}");
            }
        }
        Assert.Empty(behind);
    }

    /// <summary>Who walks against a wall stops before its stones; in them nobody would see him.</summary>
    [Theory]
    [InlineData(71, "tower")]
    [InlineData(30, "keep")]
    public void Nobody_sinks_into_the_foot_of_a_building(int zone, string kind)
    {
        const float reach = 12, hips = .8f;
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say($"+zone {zone}");
        client.Until(() => client.OnServer is { Stage: Velquor.Practice.Server.Stage.Playing } player && player.Zone.Number == zone);
        // The server moves him first; the client's world is usable only once it has loaded the
        // building.
        client.Until(() => CGameBase.ACT_WORLD is CQ7TerrainManager { m_pShapes: { } shapes } && shapes.m_Shapes.Exists(shape => shape.m_szName == kind));
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var building = world.m_pShapes!.m_Shapes.Find(shape => shape.m_szName == kind)!;
        var walls = Triangles(building).ToList();
        var depths = new List<float>();
        foreach (var (x, z) in ((int, int)[])[(0, 1), (1, 0), (-1, 0)])
        {
            for (var beside = -2; beside <= 2; beside++)
            {
                // Points from that side to the middle of the building. The start below lies 12 out
                // on the same side, shifted by up to 2 along the wall, which makes 15 measurements
                // over the three sides.
                var inwards = building.m_vPos - new __Vector3(x, 0, z) * building.m_Matrix;
                inwards.Normalize();
                var start = new __Vector3(x * reach + z * beside, hips, z * reach + x * beside) * building.m_Matrix;
                __Vector3 blocked = default;
                Assert.True(world.CheckCollisionWithShape(start, inwards, reach, new(ref blocked)));
                // The nearest drawn stone on the way, or the full reach if none is crossed.
                var drawn = walls.Min(wall => wall.IsCrossedBy(start, start + inwards * reach, out var hit) ? (hit - start).Magnitude() : reach);
                // Positive when he gets past the drawn face: blocked at 9 with stones drawn at 8.9
                // means that he sinks in by .1.
                depths.Add((blocked - start).Magnitude() - drawn);
            }
        }
        depths.Sort();
        // The median is tested, the eighth of 15, so single stones don't decide the outcome.
        Assert.InRange(depths[depths.Count / 2], -1, .05f); // some stones jut out
    }

    [Fact]
    public void Nobody_sinks_into_the_rocks_around_a_pit()
    {
        const float hips = .8f, deep = .3f;
        const int pit = 81, directions = 40;
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say($"+zone {pit}");
        client.Until(() => client.OnServer is { Stage: Velquor.Practice.Server.Stage.Playing } player && player.Zone.Number == pit);
        client.Wait(2);
        var world = (CQ7TerrainManager)CGameBase.ACT_WORLD!;
        var rocks = world.m_pShapes!.m_Shapes.Where(static shape => shape.m_szName == "rock_wall").SelectMany(Triangles).ToList();
        var (ways, sunk, outOfReach) = (0, new List<string>(), new List<string>());
        foreach (var (x, z) in ((float, float)[])[(128, 108), (114, 106), (142, 106), (128, 120), (128, 140), (128, 152), (120, 154), (136, 154)])
        {
            var start = new __Vector3(x, world.GetHeightWithTerrain(x, z) + hips, z);
            for (var direction = 0; direction < directions; direction++)
            {
                var (sin, cos) = MathF.SinCos(direction * MathF.Tau / directions);
                var ahead = new __Vector3(sin, 0, cos);
                __Vector3 blocked = default;
                // Nothing blocks within 30 in this direction, so it isn't counted among the ways.
                if (!world.CheckCollisionWithShape(start, ahead, 30, new(ref blocked)))
                    continue;
                ways++;
                // The line ends .3 before the point where he is stopped. A rock drawn across it
                // therefore means that he stands more than .3 deep in it.
                if (rocks.Exists(rock => rock.IsCrossedBy(start, blocked - ahead * deep, out _)))
                    sunk.Add($"{blocked.x:0.0} {blocked.z:0.0}");
                // The server has its own idea of where walls are, and must still count the point
                // at which the client stops him as open ground.
                if (client.OnServer.Zone.IsInWall(new Velquor.Practice.Server.Spot(blocked.x, blocked.z)))
                    outOfReach.Add($"{blocked.x:0.0} {blocked.z:0.0}");
            }
        }
        Assert.Empty(outOfReach); // no blow would meet who stands there
        // One way in twenty may sink in; if all 320 were blocked, 16 could.
        Assert.True(sunk.Count <= ways / 20, $"{sunk.Count} of {ways}: {string.Join(", ", sunk)}");
    }

    [Fact]
    public void A_crown_of_leaves_between_the_eye_and_the_hero_thins_out()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+goto 790 628"); // below a tree in autumn
        client.Wait(1.5f);
        var engine = CGameProcedure.s_pEng!;
        // Looks down steeply from further off, so that the crown comes between the eye and the
        // hero.
        engine.m_fRotPitchThirdFirson = .9f;
        engine.m_fOffsetVPGod = 9;
        client.Wait(1);
        var seen = Leaves("land/hero-below-a-tree");
        TessunGame.Instance!.Entity.Get<HeroSight>()!.Enabled = false;
        client.Wait(.5f);
        // The leaves were counted first with HeroSight at work; this second count, with it off, is
        // evaluated only now. At most a quarter of them may have remained.
        Assert.InRange(seen, 0, Leaves("land/hero-hidden") / 4);

        // Around the hero, from one pixel in sixteen
        int Leaves(string name)
        {
            using var picture = client.Look(name);
            var (middle, count) = (new SKPointI(picture.Width / 2, picture.Height / 2), 0);
            for (var x = middle.X - 200; x < middle.X + 200; x += 4)
                for (var y = middle.Y - 200; y < middle.Y + 100; y += 4)
                    count += picture.GetPixel(x, y) is var color && color.Red > color.Blue + 60 ? 1 : 0;
            return count;
        }
    }

    /// <summary>The eye keeps out of houses, but not out of what blocks nothing, and it looks past what is thin.</summary>
    [Theory]
    [InlineData("river_banner", 818.6f, 585.5f, 1.8f)]
    [InlineData("stall", 809.8f, 588.4f, 1.2f)]
    [InlineData("altar", 128, 138, 1.4f, 84)]
    [InlineData("ruin_wall", 122.5f, 142, 1.1f, 71)]
    public void What_stands_between_the_eye_and_the_hero_thins_out(string thing, float x, float z, float behind, int zone = 21)
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        if (zone != client.OnServer.Zone.Number)
        {
            client.Say($"+zone {zone}");
            client.Until(() => client.OnServer is { Stage: Velquor.Practice.Server.Stage.Playing } player && player.Zone.Number == zone);
        }
        var engine = CGameProcedure.s_pEng!;
        engine.m_fRotPitchThirdFirson = .9f;
        engine.m_fOffsetVPGod = 9;
        client.Wait(1);
        // The level direction from the eye to the hero, taken after the camera has settled. Set
        // down that way beyond the thing, he has it between himself and the eye.
        var away = CGameBase.s_pPlayer!.Position() - CQ7Base.s_CameraData.vEye;
        away = new __Vector3(away.x, 0, away.z);
        away.Normalize();
        away *= behind;
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(x + away.x, z + away.z));
        client.Wait(2);

        var place = new __Vector3(x, 0, z).ToEngine();
        var things = ZUZone.Active[0].Entity.Child("Objects")!;
        // Several objects may share the name, so the nearest to the given place is taken, compared
        // in the engine's coordinates.
        var node = Enumerable.Range(0, things.ChildCount).Select(things.ChildAt)
            .Where(node => node.Name.StartsWith(thing + "_", StringComparison.Ordinal))
            .MinBy(node => Vector2.Distance(new Vector2(node.Position.X, node.Position.Z), new Vector2(place.X, place.Z)))!;
        using var seen = client.Look($"land/hero-behind-{thing}");
        // Three pictures from one place: with the thing thinned out, without it, and with it
        // whole. It must be active again before the last, or there would be nothing to hide him.
        node.Active = false;
        using var free = client.Look($"land/hero-without-{thing}");
        node.Active = true;
        TessunGame.Instance!.Entity.Get<HeroSight>()!.Enabled = false;
        client.Step();
        using var hidden = client.Look($"land/hero-hidden-by-{thing}");
        // Thinned out, it may change at most a third of the pixels that it changes when whole. The
        // next check makes sure that HeroSight made a visible difference at all.
        Assert.InRange(Differences(seen, free), 0, Differences(hidden, free) / 3);
        Assert.NotInRange(Differences(seen, hidden), 0, 100); // the game itself shows an altar again
    }

    /// <summary>It would fill a third of the picture.</summary>
    [Fact]
    public void A_roof_right_beside_the_eye_thins_out_until_one_has_gone_on()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // Objects without LookedPast are put at the greatest distance, so the nearest of those
        // that have it is chosen.
        var roof = Things(ZUZone.Active[0].Entity.Child("Objects")!).MinBy(static thing =>
            thing.Get<LookedPast>() ? Vector2.Distance(new Vector2(thing.Position.X, thing.Position.Z), new Vector2(794, 637)) : float.MaxValue)!;
        var parts = new List<Renderer>();
        roof.All(parts);
        // Remembers which materials the parts share while the roof is whole, to find the same ones
        // again after he has gone on.
        var usual = parts.ConvertAll(static part => part.Shared);

        GoTo(790);
        using var seen = client.Look("land/roof-beside-the-eye");
        // Undoes the thinning in the material now in use, so both pictures are taken from the same
        // place and differ by the roof alone.
        parts.ForEach(static part => part.Shared!.SetFloat(Shader.Id("_Thinned"), 0));
        using var whole = client.Look("land/roof-whole");
        // Compares the square over the full height. At least a twentieth of the picture must
        // differ, which for 1280 by 720 would be 46,080 pixels.
        Assert.InRange(Differences(seen, whole, whole.Height / 2), whole.Width * whole.Height / 20, int.MaxValue);

        GoTo(782);
        Assert.Equal(usual, parts.ConvertAll(static part => part.Shared));

        // Yaw 0 looks towards higher z from the same z each time, so only x decides whether the
        // roof is beside the eye. The wait lets the thinning come or go.
        void GoTo(float x)
        {
            client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(x, 640));
            CGameProcedure.s_pEng!.m_fRotYawVPGod = 0;
            client.Wait(3);
        }
    }

    [Fact]
    public void The_planks_on_which_he_stands_do_not_thin_out()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, new Velquor.Practice.Server.Spot(831.5f, 668)); // on the weir
        // Turned to look towards higher x.
        CGameProcedure.s_pEng!.m_fRotYawVPGod = MathF.PI / 2;
        client.Wait(2);
        using var seen = client.Look("land/hero-on-planks");
        TessunGame.Instance!.Entity.Get<HeroSight>()!.Enabled = false;
        client.Step();
        using var whole = client.Look("land/hero-on-planks-whole");
        // With HeroSight off nothing thins out, so the two pictures must nearly agree: 500 of the
        // 90,000 pixels compared may differ.
        Assert.InRange(Differences(seen, whole, 150), 0, 500); // he breathes
    }

    private static IEnumerable<Entity> Things(Entity objects) => Enumerable.Range(0, objects.ChildCount).Select(objects.ChildAt);

    // In the middle of two pictures, so many pixels to each side
    private static int Differences(SKBitmap a, SKBitmap b, int reach = 60)
    {
        var (middle, count) = (new SKPointI(a.Width / 2, a.Height / 2), 0);
        for (var x = middle.X - reach; x < middle.X + reach; x++)
            for (var y = middle.Y - reach; y < middle.Y + reach; y++)
                count += a.GetPixel(x, y) is var one && b.GetPixel(x, y) is var other && Math.Abs(one.Red - other.Red) + Math.Abs(one.Blue - other.Blue) > 40 ? 1 : 0;
        return count;
    }

    /// <summary>
    /// Three successive entries of a part's index buffer make one triangle, so triangle 2 takes the
    /// entries 6, 7 and 8.
    /// </summary>
    private static IEnumerable<Triangle3> Triangles(CQ7Shape shape) =>
        from part in Enumerable.Range(0, shape.PartCount())
        from triangle in Enumerable.Range(0, shape.GetIndexbufferCount(part) / 3)
        select new Triangle3(Corner(shape, part, 3 * triangle), Corner(shape, part, 3 * triangle + 1), Corner(shape, part, 3 * triangle + 2));

    /// <summary>
    /// Goes from the place in the index buffer to the vertex, and with the part's matrix into the
    /// world, where positions and rays are given.
    /// </summary>
    private static __Vector3 Corner(CQ7Shape shape, int part, int order) =>
        shape.GetVertexByIndex(part, shape.GetIndexByiOrder(part, order)) * shape.Part(part)!.m_Matrix;
}
