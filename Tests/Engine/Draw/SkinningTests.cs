/*
 * Checks that skinned meshes follow their bones in shape, shadow and visibility. Limb builds a red
 * strip standing on the ground with a hip and a knee bone, the tests change bones, weights, bind
 * poses or boxes, and IsLimb tells from a shot whether the strip shows at a place.
 */
namespace Velquor.Tests.Engine.Drawing;

public class SkinningTests : StageTest
{
    /// <summary>
    /// Thirteen rows make twelve steps of 0.25, so a limb is 3 high and the knee at 1.5 sits in its
    /// middle.
    /// </summary>
    private const int Rows = 13;
    private const float Step = 0.25f, Knee = 1.5f;

    [Fact]
    public void A_mesh_bends_with_its_bones_and_so_does_its_shadow()
    {
        // The sun now shines along +z at 45 degrees, so something at height 1.5 throws its shadow
        // on the ground at z = 1.5.
        Sun.Entity.LocalRotation = Num.Euler(45, 0, 0);
        var (straight, bent) = (Limb(-3), Limb(1));
        // The upper half of the limb at x = 1 tips over to the right and then reaches from x = 1
        // to 2.5 at knee height.
        bent.Bones[1].LocalRotation = Num.Euler(0, 0, -90);

        var picture = Shot("skinning");

        Assert.True(IsLimb(picture, -3, 2.8f) && IsLimb(picture, 1, 0.5f) && IsLimb(picture, 2.3f, Knee));
        Assert.False(IsLimb(picture, 1, 2.8f) || IsLimb(picture, -1.7f, Knee));
        // Both points are 1.3 to the right of their limb, but the bent one alone has something
        // above the ground there to cast a shadow.
        Assert.True(Seen(picture, 2.3f, 0, Knee).R < Seen(picture, -1.7f, 0, Knee).R - 50);
        Assert.True(straight.Visible);
    }

    [Theory]
    [InlineData(4, 1.2f)]
    [InlineData(2, 0)]
    public void The_strongest_weights_count_as_many_as_the_setting_allows(int allowed, float shift)
    {
        Graphics.SkinWeights = allowed;
        var limb = Limb(0);
        limb.Bones = [.. new[] { 50, 4, 0, 4, 0 }.Select(static x => new Entity("bone") { LocalPosition = new Vector3(x, 0, 0) })];
        limb.Mesh!.BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, 5)];
        // Bone 9 does not exist and must not take a place. Of the rest, four allowed weights give
        // 0.4 * 0 + 0.3 * 0 + 0.2 * 4 + 0.1 * 4 = 1.2, and two leave both bones at 0. Bone 0, far
        // off at 50, is the weakest and drops out in both cases.
        BoneWeight[] weights = [new(0, 0.01f), new(1, 0.1f), new(2, 0.4f), new(3, 0.2f), new(4, 0.3f), new(9, 0.9f)];
        limb.Mesh.SetWeights([.. Enumerable.Repeat((byte)weights.Length, 2 * Rows)],
            [.. Enumerable.Repeat(weights, 2 * Rows).SelectMany(static w => w)]);

        var picture = Shot();

        Assert.True(IsLimb(picture, shift, 1));
        Assert.False(IsLimb(picture, 1.2f - shift, 1));
    }

    [Fact]
    public void Parts_on_the_same_bones_keep_their_own_bind_poses()
    {
        var (first, second) = (Limb(0), Limb(0));
        second.Bones = first.Bones;
        // The added shift takes effect after the pose, so the second limb appears 2 to the right,
        // although both share one array of bones.
        second.Mesh!.BindPoses = [.. second.Mesh.BindPoses.Select(static pose => pose * Matrix4x4.CreateTranslation(2, 0, 0))];
        var picture = Shot();
        Assert.True(IsLimb(picture, 0, 1) && IsLimb(picture, 2, 1));
    }

    [Fact]
    public void Only_a_box_that_follows_the_bones_finds_a_mesh_far_from_its_root()
    {
        var limb = Limb(0);
        // The fixed box hangs on the root, so it moves out of view with it while the bones stay in
        // front of the camera.
        limb.Root = new Entity("far") { LocalPosition = new Vector3(0, 0, -500) };
        Assert.False(IsLimb(Shot(), 0, 1));
        limb.OffScreen = true;
        Assert.True(IsLimb(Shot(), 0, 1));
    }

    /// <summary>
    /// The limits are wide enough for the red of a limb in light or shade, and the low green rules
    /// out ground and background.
    /// </summary>
    private bool IsLimb(Picture picture, float x, float y) => Seen(picture, x, y, 0) is { R: > 60, G: < 40 };

    private static SkinnedRenderer Limb(float x)
    {
        var root = new Entity("hip") { LocalPosition = new Vector3(x, 0, 0) };
        var limb = new Entity("limb").Add<SkinnedRenderer>();
        limb.Root = root;
        limb.LocalBox = new Box(default, new Vector3(4));
        limb.Shared = Paint(new Color(1, 0.1f, 0.1f));
        limb.Bones = [root, new Entity("knee", root) { LocalPosition = new Vector3(0, Knee, 0) }];
        limb.Mesh = Strip(0.6f, new Vector3(0, Step, 0), Rows);
        // A bind pose takes a vertex from the mesh into the space of its bone, so the knee's takes
        // its height off again.
        limb.Mesh.BindPoses = [Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -Knee, 0)];
        // The share of the knee bone for each vertex, with two vertices to a row. It blends over
        // one unit around the knee: 0 up to height 1, 0.5 at 1.5 and 1 from 2 upwards.
        var shares = Enumerable.Range(0, 2 * Rows).Select(static i => Math.Clamp(i / 2 * Step - Knee + 0.5f, 0, 1));
        // Each vertex gets two weights, even where one is zero, so that the counts match the flat
        // list beside them.
        limb.Mesh.SetWeights([.. shares.Select(static _ => (byte)2)],
            [.. shares.SelectMany(static s => new BoneWeight[] { new(0, 1 - s), new(1, s) })]);
        return limb;
    }
}
