/*
 * Checks sun shadows, lamps, texture detail and the culling of small meshes on a rendered stage.
 * The tests place blocks with Block, render with Shot and use Seen to read the colour at a point
 * of the world. Sun, Ground and Camera are shared with the base class, and the static Graphics
 * settings steer the rendering, so a setting has to be in place before the Shot that should show
 * it.
 */
namespace Velquor.Tests.Engine.Drawing;

// The sun shines along +x at 45 degrees: a shadow lies as far to the right as its caster is high.
public class LightTests : StageTest
{
    /// <summary>
    /// Red levels of the ground in full sun and in full shadow, against which the shadow tests
    /// compare with a small tolerance.
    /// </summary>
    private const int InSun = 145, InShade = 54;

    [Theory]
    [InlineData(512, 1, false)]
    [InlineData(1024, 2, false)]
    [InlineData(2048, 4, true)]
    public void Shadows_fall_in_every_cascade_and_end_at_their_distance(int map, int cascades, bool soft)
    {
        Assert.True(Graphics.TrySet("shadowMap", map) && Graphics.TrySet("shadowCascades", cascades) && Graphics.TrySet("softShadows", soft));
        Graphics.TrySet("shadowDistance", 40);
        // Each block is 3 high and spans x from -2.5 to -1.5, so its shadow reaches x = 1.5: the
        // ground at x = 0 is shaded and at x = 3 it is lit. The block at 50 stands beyond the
        // shadow distance of 40 and must cast nothing.
        float[] depths = [-2.5f, 3, 12, 24, 50];
        foreach (var z in depths)
            Block(new Vector3(-2, 1.5f, z), new Vector3(1, 3, 1.5f + Math.Max(0, z / 4)), new Color(0.8f, 0.4f, 0.3f));

        var picture = Shot($"shadows-{cascades}");

        Assert.All(depths, z => Assert.Equal(z < 40 ? InShade : InSun, Seen(picture, 0, 0, z).R, 2f));
        Assert.All(depths, z => Assert.Equal(InSun, Seen(picture, 3, 0, z).R, 2f));
    }

    [Theory]
    [InlineData(45)]
    [InlineData(65)]
    public void The_shadow_of_a_leg_begins_at_the_foot(float height)
    {
        Assert.True(Graphics.TrySet("shadowMap", 1024) && Graphics.TrySet("shadowCascades", 2) && Graphics.TrySet("softShadows", false));
        Graphics.TrySet("shadowDistance", 40);
        Sun.Entity.LocalRotation = Num.Euler(height, 90, 0);
        var leg = Block(new Vector3(0, 0.8f, 0), new Vector3(0.12f, 1.6f, 0.12f), new Color(0.8f, 0.4f, 0.3f));
        leg.Entity.LocalRotation = Num.Euler(0, 45, 0);
        // Turned by 45 degrees, the leg has its corner at x = 0.085, so the sample at 0.12 lies
        // just behind it. With the sun at 45 degrees the ray to it passes the leg below a height
        // of 0.21, so a shadow pushed away from its caster would leave this point lit.
        Assert.Equal(InShade, Seen(Shot($"leg-{height}"), 0.12f, 0, 0).R, 10f);
    }

    [Fact]
    public void A_caster_outside_the_view_casts_unless_something_says_no()
    {
        // At 45 degrees a roof 30 high and 30 to the left throws its shadow on the origin, though
        // the roof itself is out of the picture.
        var roof = Block(new Vector3(-30, 30, 0), new Vector3(3, 0.1f, 3), Color.White);
        Assert.Equal(InShade, Seen(Shot(), 0, 0, 0).R, 2f);
        Assert.False(roof.Visible);

        // Each entry takes away one condition for the shadow when given false and restores it when
        // given true. The entries run on the same scene, so one that did not restore its state
        // would spoil those after it.
        Action<bool>[] switches =
        [
            on => roof.Shadow = on ? Shadow.On : Shadow.Off, on => roof.Off = !on, on => Ground.Receives = on,
            on => Sun.Shadow = on ? LightShadow.Soft : LightShadow.None, on => Graphics.TrySet("shadowMap", on ? 1024 : 0),
            on => roof.Shared!.Queue = on ? 2000 : 3000,
            on =>
            {
                roof.Shared!.Keyword("_ALPHATEST_ON", true);
                // With the alpha test on, alpha 0 cuts the whole roof away and alpha 1 keeps it,
                // so the shadow has to follow the cutout.
                roof.Shared.SetColor(Shader.Id("_BaseColor"), new Color(1, 1, 1, on ? 1 : 0));
            },
        ];
        Assert.All(switches, turn =>
        {
            turn(false);
            Assert.Equal(InSun, Seen(Shot(), 0, 0, 0).R, 2f);
            turn(true);
            Assert.Equal(InShade, Seen(Shot(), 0, 0, 0).R, 2f);
        });
    }

    [Fact]
    public void Lamps_light_their_range_and_cone_as_finely_as_the_setting_says()
    {
        Sun.Enabled = false;
        SceneLook.Sky = SceneLook.Equator = new Color(0.1f, 0.1f, 0.15f);
        var point = new Entity("point") { LocalPosition = new Vector3(-3, 1.5f, 0) }.Add<Light>();
        point.Kind = LightKind.Point;
        point.Range = 3.5f;
        point.Color = new Color(2, 1.2f, 0.4f);
        var spot = new Entity("spot") { LocalPosition = new Vector3(3, 3, 0), LocalRotation = Num.Euler(90, 0, 0) }.Add<Light>();
        spot.Kind = LightKind.Spot;
        spot.InnerAngle = 30;
        spot.OuterAngle = 50;
        spot.Color = new Color(0.3f, 0.7f, 1.5f);
        var block = Block(new Vector3(-3, 0.25f, 1), new Vector3(0.5f), Color.White);

        var picture = Shot("lamps");
        // This point is outside both lamps: 3.8 from the point light, whose range is 3.5, and 2.5
        // from the axis of the spot, whose cone of 50 degrees has a radius of 1.4 on the ground.
        // The point at x = 4.6 is 1.6 from that axis and must look the same.
        var dark = Seen(picture, 0.5f, 0, 0);
        Assert.True(Seen(picture, -3, 0, 0).R > 180 && Seen(picture, 3, 0, 0).B > 150 && dark.R < 20);
        Assert.Equal(dark, Seen(picture, 4.6f, 0, 0));

        // The corners of the ground lie far from both.
        Graphics.TrySet("addLights", 1);
        picture = Shot();
        // With the setting at 1 lamp light reaches a surface by way of its corners, so the wide
        // ground loses the glow between them while the small block, whose corners are within
        // range, keeps it.
        Assert.Equal(dark, Seen(picture, -3, 0, 0));
        Assert.True(Seen(picture, -3, 0.5f, 1).R > 180);

        Graphics.TrySet("addLights", 0);
        Assert.True(Seen(Shot(), -3, 0.5f, 1).R < 30);
        // Their glow on the ground and on plants stays.
        block.Shared = Paint(Color.White, "Velquor/Scenery");
        block.Shared.Keyword("_ALPHATEST_ON", true);
        Assert.True(Seen(Shot(), -3, 0.5f, 1).R > 180);
    }

    [Fact]
    public void A_detail_bias_moves_where_a_texture_turns_to_its_smaller_level()
    {
        // The full level is white and the smaller one black, so the sum of the pixels tells how
        // much of the view uses the full level.
        var texture = Ground.Shared!.Main = new Texture(2048, 2048, TextureFormat.R8, mips: 2);
        texture.Set([.. Enumerable.Repeat((byte)255, 2048 * 2048)]);
        texture.Set(new byte[1024 * 1024], 1);
        // One repeat per unit of the mesh puts 2048 texels on each unit, dense enough for the
        // change of level to fall inside the view.
        Ground.Mesh!.SetUv(0, [.. Ground.Mesh.Vertices.ToArray().Select(static v => new Vector2(v.X, v.Z))]);

        // A positive bias turns to the black level sooner and a negative one later, so the sums
        // must rise from 0.5 over 0 to -1.
        int[] detail = [.. new[] { 0.5f, 0, -1 }.Select(bias =>
        {
            Ground.DetailBias = bias;
            return Shot().Pixels.Sum(static value => value);
        })];

        Assert.True(detail[0] < detail[1] && detail[1] < detail[2]);
    }

    [Fact]
    public void A_coarser_mesh_threshold_leaves_out_what_looks_tiny()
    {
        var pebble = Block(new Vector3(0, 1, 20), new Vector3(0.2f), Color.White);
        // Visible is brought up to date by drawing, so a shot has to come before each look at it.
        Shot();
        Assert.True(pebble.Visible);
        Graphics.MeshLod = 2;
        Shot();
        Assert.False(pebble.Visible);
    }
}
