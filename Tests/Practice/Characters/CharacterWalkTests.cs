/*
 * Lets the own character and others move over real and made-up ground and checks where they end
 * up. Enter loads the zone and puts the character on its terrain; RunTo gives it a goal and runs
 * frames until it stands still, whether it arrived or was stopped. Tests that need no zone use the
 * arena alone. Most assertions are on the final position, with a tolerance for the length of a
 * frame.
 */
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Arena;

namespace Velquor.Tests.Practice;

/// <summary>How the player's character gets on in the Drowned Wood, and how others follow the server.</summary>
public sealed class CharacterWalkTests : IDisposable
{
    private const int DrownedWood = 710, Gate = 7101;
    private const float Path = 128, BridgeZ = 110;

    private readonly Arena _arena = new();

    private static CQ7WorldBase World => CGameBase.ACT_WORLD!;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void The_own_character_crosses_the_bridge_and_stops_at_the_gate_until_it_opens()
    {
        Enter(Path, 92);
        var gate = (CQ7ShapeExtra)World.ShapeGetByIDWithShape(Gate)!;
        gate.m_bVisible = true;
        // Leaves at 0 are closed and at 1 open.
        ObjectEvents.SetLeaves(gate, 0);
        RunTo(Path, BridgeZ);
        Assert.Equal(World.GetHeightWithShape(Path, Own.Position().z), Own.Position().y, .05f);
        // More than a metre above the bare terrain proves that it stands on the bridge and not in
        // the bed below.
        Assert.True(Own.Position().y > World.GetHeightWithTerrain(Path, BridgeZ) + 1);

        RunTo(Path, 150); // to where the leaves meet
        Assert.InRange(gate.m_vPos.z - Own.Position().z, 0, 1);
        ObjectEvents.SetLeaves(gate, 1);
        RunTo(Path, 150);
        Assert.Equal(150, Own.Position().z, .5f);
    }

    [Fact]
    public void Whoever_a_gate_has_closed_on_gets_out_of_it()
    {
        Enter(Path, 140);
        var gate = (CQ7ShapeExtra)World.ShapeGetByIDWithShape(Gate)!;
        gate.m_bVisible = true;
        ObjectEvents.SetLeaves(gate, 0);
        RunTo(Path, 141); // the gate is solid by then
        Own.PositionSet(Path, Own.Position().y, gate.m_vPos.z, true); // within both leaves
        RunTo(Path, 136);
        Assert.Equal(136, Own.Position().z, .5f);
    }

    [Fact]
    public void A_slow_frame_carries_nobody_past_the_goal_and_whoever_arrives_looks_ahead()
    {
        Enter(Path, 80);
        Own.SetMoveTargetPos(new(Path, 0, 84));
        Own.TargetOrPosMove();
        Own.ActionMove(PSM_RUN);
        // At 4.5 m a second a frame covers 2.7 m, so the second one would end at 85.4, well past
        // 84. Tick is called directly to keep this frame length.
        CQ7Base.s_fSecPerFrm = .6f; // 2.7 m
        for (var frame = 0; frame < 5 && Own.IsMovingNow(); frame++)
            Own.Tick();
        Assert.False(Own.IsMovingNow());
        Assert.Equal(84, Own.Position().z, .5f);
        // Still looking along positive z, so it did not overshoot and turn back.
        Assert.True(Own.Direction().z > .9f);
    }

    [Fact]
    public void A_wall_and_the_edge_of_the_zone_stop_everybody_but_an_operator()
    {
        Enter(Path + 5.5f, 138);
        RunTo(Path + 5.5f, 146);
        Assert.InRange(Own.Position().z, 140, 142);
        Own.m_InfoBase.iAuthority = AUTHORITY_MANAGER;
        RunTo(Path + 5.5f, 146);
        Assert.Equal(146, Own.Position().z, .5f);

        Own.PositionSet(31, 0, Path, true);
        RunTo(-10, Path);
        Assert.InRange(Own.Position().y, -50, 100); // Beyond the terrain it does not fall for ever.
        Own.m_InfoBase.iAuthority = 1;
        RunTo(-20, Path);
        // The operator was left outside at x -10. With ordinary authority again, the character
        // cannot go any further out.
        Assert.Equal(-10, Own.Position().x, .5f);
    }

    [Theory]
    [InlineData(.6f, 20, true)] // A slope
    [InlineData(1.25f, 4, true)] // Too steep, but short enough for a stair
    [InlineData(1.25f, 20, false)]
    [InlineData(4, 4, false)]
    public void Slopes_and_stairs_are_climbed_but_no_cliffs(float slope, float length, bool climbs)
    {
        const int points = 33;
        // The integer division gives the column, with 4 m between columns. The ground is flat up
        // to x 60, then rises for the given length: at column 16, x 64, a slope of 1.25 gives 5 m.
        var heights = Enumerable.Range(0, points * points).Select(i => Math.Clamp(i / points * 4 - 60, 0, length) * slope);
        var file = Content.Formats.GtdFile.FromHeights("hill", points, [.. heights]).ToArray();
        Enter(Path, Path);
        using var reader = new FileReader();
        reader.OpenMemory(file, "hill.gtd");
        var world = (CQ7TerrainManager)World;
        // The shapes of the zone go first, so that only the new ground can stop the character.
        world.m_pShapes!.Release();
        world.m_pTerrain!.Dispose();
        world.m_pTerrain = new CQ7Terrain();
        Assert.True(world.m_pTerrain.LoadSupportedVersions(reader));

        Own.PositionSet(55, 0, 50, true);
        RunTo(85, 50);

        // Whoever climbs reaches the goal on top; whoever cannot is held at the foot, at x 60 and
        // height 0.
        Assert.Equal(climbs ? 85 : 60, Own.Position().x, .6f);
        Assert.Equal(climbs ? slope * length : 0, Own.Position().y, .1f);
    }

    [Fact]
    public void A_lowered_drawbridge_is_a_floor()
    {
        var bridge = Monster(3, 10, 10);
        bridge.RotateTo(MathF.PI / 2, true);
        // This is 110 degrees, 20 below the horizontal. The floor is expected after 1.92 seconds,
        // so the tilt goes at about one radian a second.
        bridge.m_fOfflineTiltTarget = 1.9198622f;
        Assert.Equal(1.92f, _arena.Until(() => CPlayerBase.OfflineBridgeHeight(20, 0, 14, out _)), .05f);
        CPlayerBase.OfflineBridgeHeight(20, 0, 14, out var deck);
        // The hinge is at x 10, so 10 m out the deck has sunk by 3.64 and lies at about -3.54.
        Assert.Equal(.1f - 10 * MathF.Tan(MathUtils.DegreesToRadians(20)), deck, .01f);
        Assert.False(CPlayerBase.OfflineBridgeHeight(20, 0, 16, out _));
    }

    [Fact]
    public void Others_walk_to_where_the_server_says_and_players_a_little_beyond()
    {
        var (monster, player) = (Monster(3, 0, 1), Player(2, 2, 1));
        monster.MoveTo(3, 0, 1, 9, 1);
        // The speed of 9 in the message does not count for a monster here, which walks at 1.7. The
        // 3 m take 1.76 seconds, which leaves about 0.8 after the first.
        Assert.Equal(1.7f, monster.MoveSpeed(), .001f);
        _arena.Run(1);
        Assert.Equal((PSM_WALK, MathF.PI / 2), (monster.StateMove(), monster.Yaw()));
        Assert.Equal(.8f, _arena.Until(() => !monster.IsMovingNow()), .1f);
        Assert.Equal(3, monster.Position().x);

        foreach (var speed in new[] { 4.5f, -1.5f })
        {
            var z = player.Position().z;
            for (var report = 0; report < 10; report++)
            {
                // A report every tenth of a second, each a tenth of the speed further on. With
                // -1.5 the player walks backward and keeps its yaw of 0.
                player.MoveTo(2, 0, z += speed / 10, speed, 3);
                _arena.Run(.1f);
            }
            _arena.Run(.2f);
            Assert.Equal((speed > 0 ? PSM_RUN : PSM_WALK_BACKWARD, 0), (player.StateMove(), MathF.Round(player.Yaw(), 2)));
            // The product is positive only if the player has gone beyond the last reported place
            // in its own direction, forward or backward.
            Assert.True((player.Position().z - z) * speed > 0);
            player.MoveTo(2, 0, z, 0, 0);
            // After the stop a report of kind 3 no longer sets the player going, while one of kind
            // 1 does.
            Assert.Equal((false, true), (player.AcceptSeqMove25(3, speed), player.AcceptSeqMove25(1, speed)));
            _arena.Until(() => !player.IsMovingNow() && player.Position().z == z, atMost: .4f);
            Assert.Equal(0, player.Yaw(), .02f);
        }
    }

    [Fact]
    public void A_character_falls_to_its_ground_and_grows_within_a_second()
    {
        Own.PositionSet(0, 10, 0, false);
        Own.ScaleSetGradually(2);
        _arena.Until(() => Own.Position().y <= 0, atMost: .4f);
        Assert.Equal(0, Own.Position().y);
        // This time counts from the end of the fall, though growing began before it.
        Assert.InRange(_arena.Until(() => Own.Scale().y == 2), .6f, .9f);
    }

    private static void Enter(float x, float z)
    {
        CGameBase.s_pWorldMgr!.InitWorld(Own.m_InfoExt.iZoneCur = DrownedWood);
        Own.PositionSet(x, World.GetHeightWithTerrain(x, z), z, true);
    }

    private void RunTo(float x, float z)
    {
        Own.SetMoveTargetPos(new(x, 0, z));
        Own.TargetOrPosMove();
        // Turns the character towards the goal before the run begins.
        Own.TickYaw();
        Own.ActionMove(PSM_RUN);
        // The camera and the world follow in each round before the question whether the run has
        // ended. It gives up after 30 seconds.
        _arena.Until(
            () =>
            {
                Look(Own.Position() + new __Vector3(0, 3, -6), Own.Position());
                World.Tick();
                return !Own.IsMovingNow();
            },
            atMost: 30);
    }
}
