/*
 * Checks bloom, colour grading, tone mapping, vignette, edge smoothing and ambient occlusion by
 * comparing pictures. Typically a test takes a plain shot, switches an effect on through the
 * volume, the camera or Graphics, and compares a second shot with the first. The edge tests have
 * an exact measure instead: Board sets up a tilted square at one unit per pixel, and Covered works
 * out how much of a pixel it fills.
 */
namespace Velquor.Tests.Engine.Drawing;

public class PostProcessingTests : StageTest
{
    private readonly PostVolume volume;

    /// <summary>
    /// xUnit makes a new instance for each test case, so each starts with a volume of its own and
    /// the camera's effects switched on.
    /// </summary>
    public PostProcessingTests() => (volume, Camera.PostFx) = (new Entity("volume").Add<PostVolume>(), true);

    [Fact]
    public void Only_what_is_brighter_than_white_blooms()
    {
        Camera.Hdr = Graphics.TrySet("hdr", true);
        Flat(new Vector3(-3, 1, 0), new Color(3, 2, 0.6f));
        Flat(new Vector3(3, 1, 0), new Color(0.7f, 0.7f, 0.7f));
        var plain = Shot("bloom-off");
        (volume.Bloom.Active, volume.Bloom.Clamp) = (true, 2);

        var picture = Shot("bloom");

        // The block ends at a height of 1.5, so the sample at 1.75 lies on the background just
        // above it and brightens through the glow alone.
        Assert.True(Seen(picture, -3, 1.75f, 0).R > Seen(plain, -3, 1.75f, 0).R + 10);
        Assert.Equal(Seen(plain, 3, 1.75f, 0).R, Seen(picture, 3, 1.75f, 0).R, 1f);
    }

    [Fact]
    public void Colours_tone_and_vignette_act_in_the_same_frame_and_only_with_the_cameras_switch()
    {
        Flat(new Vector3(0, 1, 0), new Color(0.6f, 0.4f, 0.2f));
        Flat(new Vector3(3, 1, 0), Color.White);
        var plain = Shot();

        (volume.Color.Active, volume.Color.Exposure) = (true, 1);
        // One step of exposure doubles the light, which multiplies a stored value by 2^(1/2.2) =
        // 1.37: 153, 102 and 51 become 210, 140 and 70.
        Assert.Equal(new Color32(210, 140, 70), Seen(Shot("exposure"), 0, 1, 0));
        volume.Color.Exposure = 0;
        volume.Color.Saturation = -100;
        volume.Color.Filter = new Color(1, 1, 0.5f);
        // Full desaturation gives a grey of 111 and the filter then halves its blue to 56; the
        // other order would end in plain grey.
        Assert.Equal(new Color32(111, 111, 56), Seen(Shot("filter"), 0, 1, 0));

        (volume.Color.Active, volume.Tone.Active) = (false, true);
        var picture = Shot();
        Assert.Equal(Seen(plain, 0, 1, 0), Seen(picture, 0, 1, 0));
        // Tone mapping leaves the middle tones alone and presses down the bright end, so white has
        // to fall below 255.
        Assert.InRange(Seen(picture, 3, 1, 0).R, 220, 240);

        (volume.Tone.Active, volume.Vignette.Active) = (false, true);
        picture = Shot("vignette");
        Assert.Equal(plain[240, 135], picture[240, 135]);
        Assert.InRange(picture[0, 0].G, plain[0, 0].G * 0.7, plain[0, 0].G * 0.9);

        // The vignette is still active in the volume, so an unchanged picture shows that the
        // camera's switch decides.
        Camera.PostFx = false;
        Assert.Equal(plain.Pixels, Shot().Pixels);
    }

    [Theory]
    [InlineData("fxaa", AntiAlias.Fxaa, AntiAliasQuality.High, 1, 0.75)]
    [InlineData("smaa-medium", AntiAlias.Smaa, AntiAliasQuality.Medium, 1, 0.5)]
    [InlineData("smaa-high", AntiAlias.Smaa, AntiAliasQuality.High, 1, 0.4)]
    [InlineData("msaa", AntiAlias.Off, AntiAliasQuality.High, 4, 0.4)]
    public void Anti_aliasing_brings_an_edge_nearer_to_the_true_line(
        string name, AntiAlias mode, AntiAliasQuality quality, int samples, double errorLeft)
    {
        var board = Board();
        // The error without smoothing is the measure: each mode may leave no more than its share
        // of it.
        var stairs = Error(Shot("edges-plain"), board);

        Camera.AntiAlias = mode;
        Camera.AntiAliasQuality = quality;
        Camera.Msaa = Graphics.TrySet("msaa", samples);

        Assert.InRange(Error(Shot("edges-" + name), board), 0, stairs * errorLeft);
    }

    [Fact]
    public void An_edge_loses_most_of_its_steps_before_it_is_enlarged()
    {
        var board = Board();
        Graphics.TrySet("renderScale", 0.6f);
        // Steps adds up the signed differences of a column before taking the absolute value, so an
        // edge that is blurred evenly to both sides counts as nothing and a displaced one counts
        // in full. Rows 50 to 99 above the middle hold the edge, which runs from about 75 to 86
        // there.
        var plain = Steps(Shot("edges-enlarged"));
        Graphics.TrySet("upscaler", 1);
        Assert.InRange(Steps(Shot("edges-upscaler")), 0, plain * 0.4);

        // How far the upper edge is from its true line in each column, however soft it is.
        double Steps(Picture picture) => Enumerable.Range(-60, 120).Sum(x =>
            Math.Abs(Enumerable.Range(50, 50).Sum(y => picture[240 + x, 135 + y].R / 255.0 - Covered(board, x, y))));
    }

    [Fact]
    public void Ambient_occlusion_darkens_corners_and_leaves_open_ground()
    {
        Block(new Vector3(0, 1, 1), new Vector3(3, 2, 2), Color.White);
        Block(new Vector3(-2, 0.5f, 0), Vector3.One, Color.White);
        var plain = Shot();
        Graphics.TrySet("ssao", true);

        var picture = Shot("occlusion");

        // The large block's front face is at z = 0, so this point lies on the ground 0.1 before
        // the wall; the one at z = -2 is in the open.
        Assert.True(Seen(picture, 0, 0, -0.1f).G < Seen(plain, 0, 0, -0.1f).G - 12);
        Assert.Equal(Seen(plain, 0, 0, -2), Seen(picture, 0, 0, -2));
        Assert.Equal(plain[5, 268], picture[5, 268]);
    }

    [Fact]
    public void All_passes_together_keep_a_letterboxed_picture_in_its_place()
    {
        Camera.View = new RectF(0.25f, 0, 0.5f, 1);
        Flat(new Vector3(2, 2, 0), new Color(0.6f, 0, 0));
        Camera.Hdr = Camera.Msaa = Graphics.TrySet("hdr", true) && Graphics.TrySet("msaa", 2) && Graphics.TrySet("ssao", true);
        Assert.True(Graphics.TrySet("renderScale", 0.6f) && Graphics.TrySet("upscaler", 1));
        (Camera.AntiAlias, volume.Bloom.Active) = (AntiAlias.Smaa, true);

        var picture = Shot("letterbox");

        // 0.6 * 255 = 153: smoothing, enlarging and bloom must leave the middle of an even surface
        // exactly as it was.
        Assert.Equal(new Color32(153, 0, 0), Seen(picture, 2, 2, -0.5f));
        // The view starts at a quarter of 480 columns, which is 120, so column 110 belongs to the
        // bar beside it.
        Assert.Equal(new Color32(0, 0, 0), picture[110, 100]);
    }

    // A white square on black that leans a little, so that its edges are stairs.
    private Entity Board()
    {
        Ground.Off = true;
        Camera.Background = Color.Black;
        Camera.Ortho = true;
        // Half the height of the 270 rows, which makes one unit one pixel and puts the origin at
        // pixel (240, 135). Error, Steps and Covered rely on this scale.
        Camera.OrthoSize = 135;
        (Camera.Entity.LocalPosition, Camera.Entity.LocalRotation) = (new Vector3(0, 0, -10), Quaternion.Identity);
        var board = Flat(default, Color.White).Entity;
        (board.LocalScale, board.LocalRotation) = (new Vector3(160, 160, 1), Num.Euler(0, 0, 5));
        return board;
    }

    // How far the pixels are from the share of each that the board covers.
    private static double Error(Picture picture, Entity board) => Enumerable.Range(0, 200 * 200).Sum(i =>
        Math.Abs(picture[140 + i % 200, 35 + i / 200].R / 255.0 - Covered(board, i % 200 - 100, i / 200 - 100)));

    /// <summary>
    /// Gives the share of a pixel, counted from the middle of the picture, that the board fills.
    /// The pixel's centre is turned back into the board's own axes, and its distance to each edge
    /// decides: 79.5 from the middle gives 1, 80 gives 0.5 and 80.5 gives 0. The small tilt of the
    /// pixel itself is neglected.
    /// </summary>
    private static double Covered(Entity board, int x, int y)
    {
        var onBoard = Vector3.Transform(new Vector3(x + 0.5f, y + 0.5f, 0), Quaternion.Conjugate(board.Rotation));
        var inside = new Vector3(80.5f) - Vector3.Abs(onBoard);
        return Math.Clamp(inside.X, 0, 1) * Math.Clamp(inside.Y, 0, 1);
    }

    private static MeshRenderer Flat(Vector3 middle, Color color)
    {
        var block = Block(middle, Vector3.One, color);
        // Without lighting the colour on screen follows from the given one, so tests can expect
        // exact values.
        block.Shared!.Keyword("_ZU_UNLIT", true);
        return block;
    }
}
