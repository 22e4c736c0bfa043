/*
 * Tests how the mixer blends two clips on its lower layer and lays an upper layer over the nodes
 * of its mask. The constructor builds figure, hips and arm, with only the arm in the mask; Slide
 * makes clips whose x position equals the time multiplied by a given distance.
 */
namespace Velquor.Tests.Engine.Objects;

public class ClipMixerTests : EngineTest
{
    private readonly Entity hips, arm;
    private readonly ClipMixer mixer;

    public ClipMixerTests()
    {
        mixer = new Entity("figure").Add<ClipMixer>();
        hips = new Entity("hips", mixer.Entity);
        arm = new Entity("arm", hips) { LocalScale = new Vector3(2) };
        mixer.SetMask(["hips/arm"]);
    }

    [Theory]
    [InlineData(1, 0, 5, 5)]
    [InlineData(0.25f, 0, 16.25f, 16.25f)]
    [InlineData(1, 1, 5, 100)]
    [InlineData(1, 0.5f, 5, 52.5f)]
    public void Clips_blend_by_weight_and_the_upper_layer_moves_only_its_mask(float weight, float upper, float hipsX, float armX)
    {
        // With weight 0.25 the lower layer gives 0.25 * 5 + 0.75 * 20 = 16.25. With weight 1 and
        // an upper weight of 0.5 the arm lies halfway from 5 to 100, at 52.5, and the hips stay at
        // 5.
        mixer.Set(ClipMixer.Lower, Slide(10), 0.5f, Slide(20), 1, weight);
        mixer.Set(ClipMixer.Upper, Slide(100), 1);
        mixer.UpperWeight = upper;

        mixer.Evaluate();
        // The second call shows that a pose is set afresh and does not pile up on the last.
        mixer.Evaluate();

        Assert.Equal((hipsX, armX, 2), (hips.LocalPosition.X, arm.LocalPosition.X, arm.LocalScale.X));
    }

    [Fact]
    public void It_poses_in_each_frame_while_playing_without_looking_nodes_up_or_allocating()
    {
        var clip = Slide(10);
        mixer.Set(ClipMixer.Lower, clip, 1);
        Ombra.Loop.Step();
        Assert.Equal(0, arm.LocalPosition.X);
        mixer.Playing = true;
        Ombra.Loop.Step();
        Assert.Equal(10, arm.LocalPosition.X);

        clip.Sample(mixer.Entity, 0);
        // A search by path would no longer find the arm, so both calls below can move it only
        // through nodes they already hold.
        arm.Name = "renamed";
        var before = GC.GetAllocatedBytesForCurrentThread();
        mixer.Evaluate();
        var mixed = arm.LocalPosition.X;
        clip.Sample(mixer.Entity, 0.5f);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal((10, 5), (mixed, arm.LocalPosition.X));
    }

    // Moves every node from 0 to x in a second; one of them is not there.
    private static Clip Slide(float x) => new()
    {
        Rate = 1,
        Tracks = [.. new[] { "hips", "hips/tail", "hips/arm" }.Select(path => new ClipTrack { Path = path.Split('/'), Positions = [0, 0, 0, x, 0, 0] })],
    };
}
