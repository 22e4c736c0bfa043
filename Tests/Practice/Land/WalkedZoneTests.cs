/*
 * Enters zones through the whole client and questions the world manager: whether the ground at
 * random places has the height its file gives, whether a bridge lies above the ground, and whether
 * a gate blocks the way only until its parts have turned.
 */
using Velquor.Content.Formats;

namespace Velquor.Tests.Practice;

/// <summary>The practice zones as the whole client loads them.</summary>
public sealed class WalkedZoneTests
{
    [Theory]
    [InlineData(210, "heron_flats")]
    [InlineData(710, "drowned_wood")]
    public void A_zone_loads_with_its_scene_and_the_ground_of_its_file(int zone, string name)
    {
        using var client = new WholeClient().Start();
        // Warnings from starting up are skipped, so only those that come with entering the zone
        // fail the test.
        var before = client.Warnings.Count();
        var world = Enter(zone);
        Assert.Empty(client.Warnings.Skip(before));
        Assert.True(world.m_pTerrain!.m_bHeightsFromBake25 && world.m_pShapes!.m_bCollisionFromBake25);
        var (ground, random) = (ShownZone.Files.Read<GtdFile>($@"Zones\{name}.gtd"), new Random(1));
        for (var i = 0; i < 10_000; i++)
        {
            var (x, z) = (random.NextSingle() * (ground.WorldSize - 1), random.NextSingle() * (ground.WorldSize - 1));
            Assert.Equal(ground.GetHeight(x, z), world.GetHeightWithTerrain(x, z), .001f);
        }
        var bridge = world.m_pShapes.m_Shapes.First(shape => shape.m_szName.Contains("bridge")).m_vPos;
        Assert.InRange(world.GetHeightWithShape(bridge.x, bridge.z) - world.GetHeightWithTerrain(bridge.x, bridge.z), 1, 10);
        client.Until(() => ZUZone.Active.Count == 1);
    }

    [Fact]
    public void The_gate_of_the_ruin_lets_pass_once_it_has_turned()
    {
        using var client = new WholeClient().Start();
        var world = Enter(710);
        var gate = (CQ7ShapeExtra)world.ShapeGetByIDWithShape(7101)!;
        gate.m_bVisible = true;
        (CQ7Base.s_CameraData.vEye, CQ7Base.s_CameraData.vAt) = (gate.m_vPos + new __Vector3(0, 5, -12), gate.m_vPos);
        CQ7Base.s_CameraData.Update();
        // Starts 1 short of the gate's position and looks along +z, across the gate. Asked before
        // the turn as well, it shows that the gate did block.
        bool IsShut() => world.CheckCollisionWithShape(gate.m_vPos + new __Vector3(.3f, 1.2f, -1), new __Vector3(0, 0, 1), 2);
        world.Tick();
        Assert.True(IsShut());
        // The two parts turn in opposite senses, at once rather than over time, and the world
        // ticks before the next check.
        gate.RotateTo(0, new __Vector3(0, 1, 0), 1.4f, 1, immediately: true);
        gate.RotateTo(1, new __Vector3(0, 1, 0), -1.4f, 1, immediately: true);
        world.Tick();
        Assert.False(IsShut());
    }

    private static CQ7TerrainManager Enter(int zone)
    {
        // The player's record gets the zone number before InitWorld runs, and the world is fetched
        // only afterwards.
        CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = zone;
        CGameBase.s_pWorldMgr!.InitWorld(zone);
        return (CQ7TerrainManager)CGameBase.ACT_WORLD!;
    }
}
