/*
 * Checks where skills that are aimed at a place end up, both in the client and on the server. The
 * first test drives the touch controls of a phone: an aim is begun, dragged, and then either
 * dropped or sent. The second looks for a real wall in the village with Wall and tests sight and
 * movement against it. Playing tells by the number of an effect which marker, ring or blast is
 * visible at the moment.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillAimTests
{
    private const uint Flood = 203006, ShortCut = 210774;
    private const int Marker = 10036, Ring = 30002, FloodEffect = 23038;

    private static readonly __Vector3 s_north = new(0, 0, 1);

    [Fact]
    public void A_finger_drags_an_area_as_far_as_it_reaches_and_a_tap_sends_it_to_the_nearest_enemy()
    {
        using var field = new Field(Wizard, ClientSetup.Phone with { Size = (1600, 720) });
        var (skills, start) = (field.Skills, Me.Position());
        Assert.True(skills.MobilAlanBasla25(Row(Flood)));
        // A second start is refused while an aim is already going on.
        Assert.False(skills.MobilAlanBasla25(Row(Flood)));
        // Before any drag the area lies 8 units ahead and has a radius of 5.
        Assert.Equal((8, 5), (MathF.Round(field.Main.m_vMouseSkillPos.z - start.z), skills.MobilAlanYaricap25()));
        // False drops the aim without using the skill; true, further down, sends it.
        skills.MobilAlanBitir25(false);
        Assert.Equal((0, 0, 0), (Playing(Marker).Count, Playing(Ring).Count, skills.MobilAlanYaricap25()));

        var (near, far) = (field.Spawn(Boar, 6, -4), field.Spawn(Boar, 21));
        Assert.True(skills.MobilAlanBasla25(Row(Flood)));
        // The finger asks for 30 units and the marker stops at 20. The far boar at 21 is then 1
        // unit from the centre and is hit, while the near one, 6 ahead and 4 to the left, is more
        // than 14 away and keeps its health.
        skills.MobilAlanKonum25(start.x, 0, start.z + 30);
        field.Picture("touch-aim", 0.3f);
        Assert.Equal(start.z + 20, Playing(Marker)[0].m_vPos.z, 0.01f);
        skills.MobilAlanBitir25(true);
        field.Client.Until(() => Playing(FloodEffect).Count == 1);
        Assert.Equal((near.MaxHealth, far.MaxHealth - field.HurtBy(Flood, far)), (near.Health, far.Health));

        // With the far boar gone from both server and client, the near one is the only enemy left
        // for the tap, which shows no ring.
        field.Zone.Creatures.Remove(far);
        field.Zone.Tell(Surroundings.Leaving(far));
        field.Client.Wait(16);
        Assert.True(field.Use(Flood));
        Assert.Empty(Playing(Ring));
        field.Client.Until(() => near.Health < near.MaxHealth);
    }

    [Fact]
    public void A_wall_blocks_the_sight_of_an_enemy_and_ends_a_beam_which_else_goes_twenty_units()
    {
        using var field = new Field(MasterWizard);
        var start = field.Hero.Place;
        Assert.True(field.Use(ShortCut));
        field.Client.Until(() => Me.Position().z > start.Z + 1);
        Assert.Equal((20, 20), (MathF.Round(Me.Position().z - start.Z), MathF.Round(field.Hero.Place.Z - start.Z)));

        var wall = Wall();
        // Five units before the wall is inside the stretch that Wall has found to be free.
        field.World.Travel.Send(field.Hero, field.Zone, new Spot(wall.x, wall.z - 5));
        field.Client.Wait(11);
        // The boar is 18 units ahead and the wall 5, so the wall stands between them and the
        // client refuses the skill.
        Assert.False(field.Use(210001, field.Spawn(Boar, 18)));
        Assert.Equal(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), field.LastLine);
        field.Picture("blocked");

        // Goes past the client's own checks and asks the server directly for a place 40 units
        // beyond the wall, in tenths of a unit. Settle then waits for the server's answer, and the
        // hero must not have moved.
        new MagicRecord(ShortCut, field.Hero.Id, field.Hero.Id, (int)wall.x * 10, 0, (int)(wall.z + 40) * 10).Send(Packets.MAGIC_EFFECTING);
        field.Settle();
        Assert.Equal(wall.z - 5, field.Hero.Place.Z, 0.2f);
        Assert.True(field.Use(ShortCut));
        field.Settle();
        // The way now ends 1 unit before the wall, after 4 units instead of 20.
        Assert.Equal(wall.z - 1, Me.Position().z, 0.3f);
    }

    // The first thing north of the meadow that is as high as a character, with a free way before it.
    private static __Vector3 Wall()
    {
        var world = CGameBase.ACT_WORLD!;
        // Goes through the rows from south to north. Two rays, 0.5 and 1.5 above the ground, must
        // meet something at nearly the same distance, so a low fence or a slope does not count,
        // and more than 5 units must be free before it.
        foreach (var (x, z) in from z in Enumerable.Range(560, 40) from x in Enumerable.Range(795, 20) select (x, z))
        {
            __Vector3 feet = new(x, world.GetHeightWithTerrain(x, z), z), low = default, high = default;
            if (world.CheckCollisionWithShape(feet with { y = feet.y + 0.5f }, s_north, 7, new(ref low))
                && world.CheckCollisionWithShape(feet with { y = feet.y + 1.5f }, s_north, 7, new(ref high))
                && low.z - z > 5 && MathF.Abs(high.z - low.z) < 0.1f)
                return low;
        }
        throw new InvalidOperationException("The village has no wall.");
    }
}
