/*
 * Tests sampling a clip on a small tree: keys are blended, times outside the clip hold its first
 * or last key, and a track whose node is missing is passed over. A track without a path acts on
 * the root itself.
 */
namespace Velquor.Tests.Engine.Objects;

public class ClipTests : EngineTest
{
    [Fact]
    public void A_clip_moves_the_nodes_that_it_names_and_holds_its_ends()
    {
        var root = new Entity("root");
        var joint = new Entity("joint", new Entity("skeleton", root));
        joint.LocalScale = new Vector3(5);
        var turn = Quaternion.CreateFromYawPitchRoll(1, 0, 0);
        var clip = new Clip
        {
            Rate = 2,
            Tracks =
            [
                new() { Path = ["skeleton", "joint"], Positions = [0, 0, 0, 2, 4, 6, 4, 8, 12], Rotations = [0, 0, 0, 1, turn.X, turn.Y, turn.Z, turn.W] },
                new() { Scales = [3, 3, 3] },
                new() { Path = ["skeleton", "none"], Scales = [9, 9, 9] },
            ],
        };
        // Three keys span two steps, and at a rate of 2 that makes 1 second. Time 0.25 is then key
        // 0.5, halfway from 0 to (2, 4, 6).
        Assert.Equal(1, clip.Length);
        clip.Sample(root, 0.25f);
        Assert.Equal(new Vector3(1, 2, 3), joint.LocalPosition);
        // The absolute value is needed because q and -q are the same rotation.
        Assert.True(Math.Abs(Quaternion.Dot(joint.LocalRotation, Quaternion.CreateFromYawPitchRoll(0.5f, 0, 0))) > 0.9999f);
        Assert.Equal((new Vector3(5), new Vector3(3)), (joint.LocalScale, root.LocalScale));
        clip.Sample(root, 99);
        Assert.Equal(new Vector3(4, 8, 12), joint.LocalPosition);
        clip.Sample(root, -1);
        Assert.Equal(Vector3.Zero, joint.LocalPosition);
    }
}
