/*
 * Feeds short model and motion sources to the kit and checks the meshes, the source text and the
 * error messages that come back. Kit sets the same paints and the opening of the model "thing"
 * before the lines of a test, so most tests need to write only what they are about. The motion
 * test parses its own text and builds a Timeline on a skeleton with a single joint.
 */
using System.Numerics;

namespace Velquor.Tests.Practice;

public sealed class ModelKitTests
{
    private const string Head = "paint | wood 7E6448 | iron 6C7880 metal | flame FFC860 lamp | thatch 988458 straw\nmodel thing\n";

    [Theory]
    [InlineData("loft wood | 0 0 0 .2 | 0 1 0 .1")]
    [InlineData("loft wood curve | 0 1 0 .2 | 0 .5 .2 .3 | 0 0 0 .1")]
    [InlineData("beam wood both | .5 0 0 .1 | 1.5 0 0")]
    [InlineData("ball wood size=-1,1,1 | 0 0 0 .3 .5 .2")]
    public void A_solid_faces_outward_whichever_way_its_rings_run(string line)
    {
        var triangles = Kit(line).Get("thing").Corners.Chunk(3).ToList();

        // The sum is six times the signed volume, which is positive only if the triangles of the
        // closed solid wind outward on the whole. The cases cover rising and falling rings and a
        // mirroring size of -1.
        Assert.True(triangles.Sum(corners => Vector3.Dot(corners[0].Position, Vector3.Cross(corners[1].Position, corners[2].Position))) > 0);
        // Each corner's normal must also point to the side from which its triangle is seen.
        Assert.All(triangles, corners => Assert.True(
            Vector3.Dot(corners[0].Normal,
                Vector3.Cross(corners[1].Position - corners[0].Position, corners[2].Position - corners[0].Position)) > 0));
    }

    [Fact]
    public void A_used_model_is_repainted_and_its_mirror_image_hangs_on_the_other_side()
    {
        var mesh = Kit("use stick wood:iron both at=1,0,0 @armR\nmodel stick\nbeam wood | 0 0 0 .1 | 0 1 0").Get("thing");

        // Distinct keeps the order of first appearance, so the model itself is expected before its
        // mirror image, whose joint changes from armR to armL.
        Assert.Equal([(true, "armR", "iron"), (false, "armL", "iron")],
            mesh.Corners.Select(c => (c.Position.X > 0, c.Binding.Joint, c.Paint.Name)).Distinct());
    }

    [Fact]
    public void Lamps_and_paints_with_a_texture_of_their_own_are_parts_by_themselves()
    {
        // A paint named after a point holds from there on: wood, iron, flame and thatch each cover
        // one stretch. Wood and iron share the plain palette part, so four paints give three
        // parts.
        var mesh = Kit("beam wood | 0 0 0 .1 | 0 1 0 iron | 0 2 0 flame | 0 3 0 thatch | 0 4 0").Get("thing");

        Assert.Equal([("palette", PaintKind.Plain), ("palette", PaintKind.Lamp), ("thatch", PaintKind.Straw)],
            mesh.Parts().Select(part => (part.Texture, part.Kind)));
    }

    [Fact]
    public void The_source_of_a_model_changes_with_what_it_uses_and_with_nothing_else()
    {
        // "thing" uses a, and a uses b, so the change of b has to come through two steps; c is
        // used by nobody.
        static string Source(string used, string other) =>
            Kit($"use a\nmodel a\nuse b\nmodel b\nball {used} | 0 0 0 1\nmodel c\nball {other} | 0 0 0 1").SourceOf(["thing"]);

        Assert.NotEqual(Source("wood", "wood"), Source("iron", "wood"));
        Assert.Equal(Source("wood", "wood"), Source("wood", "iron"));
    }

    [Theory]
    [InlineData("loft oak | 0 0 0 1 | 0 1 0", "a.txt(3): there is no paint \"oak\".")]
    [InlineData("# a note\n\nloft wood\n  | 0 0 0 1\n  | 0 1", "a.txt(5): \"0 1\" needs 3 numbers.")]
    [InlineData("loft wood | 0 0 0 1", "a.txt(3): a loft needs two rings and a side.")]
    [InlineData("loft wood curved | 0 0 0 1 | 0 1 0", "a.txt(3): \"loft\" knows no \"curved\".")]
    [InlineData("loft wood n=six | 0 0 0 1 | 0 1 0", "a.txt(3): \"six\" is no number.")]
    [InlineData("use nothing", "a.txt(3): there is no model \"nothing\".")]
    [InlineData("use thing", "a.txt(3): \"thing\" uses itself.")]
    [InlineData("model thing", "a.txt(3): there are two models \"thing\".")]
    [InlineData("joints | hips - 0 0 0 | hand arm 0 1 0", "a.txt(3): the parent of \"hand\" must stand before it.")]
    public void A_fault_in_a_model_is_told_with_file_and_line(string lines, string message) =>
        Assert.Equal(message, Assert.Throws<SourceFault>(() => Kit(lines).Get("thing")).Message);

    [Theory]
    [InlineData("pose rest | tail 5\nclip c | 0 rest\nentries | 0 c", "m.txt(2): there is no joint \"tail\".")]
    [InlineData("clip c | 0 rest\nentries | 0 c", "m.txt(2): there is no pose \"rest\".")]
    [InlineData("pose rest\nclip c | 0 rest | .5 rest | .4 rest\nentries | 0 c", "m.txt(3): the times of a clip rise from 0 to 1.")]
    [InlineData("pose rest\nclip c | 0 rest\nentries | 0 c c | 1 c", "m.txt(4): entry 1 stands where 2 should.")]
    public void A_fault_in_a_motion_is_told_with_file_and_line(string text, string message)
    {
        var lines = KitLine.Parse("m.txt", "motion m\n" + text);
        var motion = new MotionSource(lines[0], null);
        // Stands outside the assertion, so Add has to accept the faulty lines; the fault is
        // expected only when the Timeline is built.
        lines[1..].ForEach(motion.Add);

        Assert.Equal(message, Assert.Throws<SourceFault>(() => new Timeline(motion, new Skeleton([new RestJoint("body", "-", default)]))).Message);
    }

    private static ModelKit Kit(string lines) => new(KitLine.Parse("a.txt", Head + lines));
}
