/*
 * Draws labelled still pictures of moving figures and lays them out on one contact sheet. Row
 * reads a text row and gets the skeleton and the mesh at rest, with its plugs, from Dressed; Frame
 * then bends that mesh to each posture and photographs it. Mesh and skeleton are made once a row
 * and shared by its pictures.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>
/// Rows of eight frames, for whoever works on a clip. A row is "model+plug+plug/motion/clip", and may end in "@yaw"; in place of a clip,
/// several poses parted by commas are shown each by itself.
/// </summary>
internal sealed class FilmStrips(FigureSources sources)
{
    private const int Frames = 8, Wide = 210, High = 250, Smoothing = 2;
    private const float UsualYaw = 125, Tilt = -10;

    public Pixmap Draw(IEnumerable<string> rows) => ContactSheet.Of([.. rows.SelectMany(Row)], Frames);

    private IEnumerable<(string, Pixmap)> Row(string row)
    {
        var asking = KitLine.Parse("command line", "strip " + row)[0];
        if (row.Split('/', '@') is not [var figure, var motionName, var shown, .. var rest])
            throw asking.Fault($"\"{row}\" is not model/motion/clip");
        var (mesh, skeleton) = Dressed(figure.Split('+'), asking);
        var motion = sources.Motion(motionName, asking);
        var poses = new Poses(motion, skeleton);
        var turn = KitMath.Turn(0, rest is [var yaw] ? asking.ToNumber(yaw) : UsualYaw, 0) * KitMath.Turn(Tilt, 0, 0);
        // A trailing comma is enough to ask for one pose: "guard," gives only "guard", as empty
        // names are dropped.
        if (shown.Contains(','))
            return shown.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(pose => (pose, Frame(mesh, skeleton, poses.Get(pose, asking), turn)));
        var clip = new MotionClip(motion.Find("clip", shown, asking), poses, skeleton);
        // Dividing by 7 makes the eight times run from 0 through 0.14 to 1, so both ends of the
        // clip show.
        return Enumerable.Range(0, Frames).Select(frame => frame / (Frames - 1f))
            .Select(time => (string.Create(CultureInfo.InvariantCulture, $"{shown} {time:0.00}"), Frame(mesh, skeleton, clip.At(time), turn)));
    }

    private (KitMesh, Skeleton) Dressed(string[] names, KitLine asking)
    {
        var model = new SkinnedModel(sources, names[0], asking);
        var skeleton = new Skeleton(model.Joints);
        var mesh = model.Mesh(BodyBuild.None, 0);
        foreach (var name in names.Skip(1))
        {
            var plug = new PlugModel(sources, sources.Orders.Find(line => line.Kind == "plug" && line.Name == name)
                ?? throw asking.Fault($"there is no plug \"{name}\""));
            // The plug is set at the joint's place at rest, because skinning takes it from there;
            // bound to that joint alone, it moves stiffly with it.
            var place = plug.Placing * Matrix4x4.CreateTranslation(skeleton.At(skeleton.Find(plug.Joint, asking)));
            mesh.Add(plug.Mesh, place, corner => corner with { Binding = new Binding(plug.Joint) });
        }
        return (mesh, skeleton);
    }

    private Pixmap Frame(KitMesh mesh, Skeleton skeleton, Posture posture, Matrix4x4 turn)
    {
        var (low, high) = mesh.Bounds;
        // Taken from the mesh at rest, so the scale holds across a row. A slim figure 2 high gives
        // 2.7, and so a scale of 500 / 2.7, about 185.
        var size = MathF.Max(high.Y * 1.35f, MathF.Max(high.X - low.X, high.Z - low.Z) * 1.5f);
        Matrix4x4[] moves = [.. Enumerable.Range(0, skeleton.Count).Select(posture.Skinning)];
        var posed = mesh.With(corner =>
        {
            var move = Matrix4x4.Lerp(Move(corner.Binding.Joint), Move(corner.Binding.Second), corner.Binding.SecondShare);
            return corner with { Position = Vector3.Transform(corner.Position, move), Normal = Vector3.TransformNormal(corner.Normal, move) };
        });
        var photo = new Photo(sources.Kit.Palette, Wide * Smoothing, High * Smoothing) { Brightness = .82f };
        var floor = new KitMesh().Add(sources.Kit.Make("floor", Detail.Full), Matrix4x4.CreateScale(size));
        photo.Draw(new KitMesh().Add(posed, turn).Add(floor, turn), new Vector2(0, size * .4f), High * Smoothing / size);
        return photo.Picture.Shrunk(Smoothing);

        // A corner without a joint, or with one that the skeleton lacks, follows the root.
        Matrix4x4 Move(string? joint) => moves[joint == null ? 0 : Math.Max(0, skeleton.Find(joint))];
    }
}
