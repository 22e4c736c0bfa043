using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>A skeleton at one moment: how each joint is turned against its parent, and how far the root has moved.</summary>
internal sealed class Posture(Skeleton skeleton)
{
    /// <summary>How a weapon lies in the fist at rest: its point ahead, its edge down.</summary>
    public static readonly Quaternion InFist = Rotation(new Vector3(80, 0, 0));

    public Quaternion[] Turns { get; } = [.. Enumerable.Repeat(Quaternion.Identity, skeleton.Count)];

    public Vector3 Move { get; set; }

    /// <summary>How far up the right hand's weapon the left hand holds it; null when it doesn't.</summary>
    public float? SecondHand { get; set; }

    /// <summary>The feet that are put in their places; the others go where their legs take them.</summary>
    public List<int> Planted { get; } = [];

    public static Quaternion Rotation(Vector3 angles) => Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    /// <summary>How a joint is turned in the model.</summary>
    public Quaternion Facing(int joint) => joint < 0 ? Quaternion.Identity : Facing(skeleton.Parent(joint)) * Turns[joint];

    /// <summary>Where a joint is in the model.</summary>
    public Vector3 Place(int joint) =>
        joint < 0 ? Move : Place(skeleton.Parent(joint)) + Vector3.Transform(skeleton.Bone(joint), Facing(skeleton.Parent(joint)));

    /// <summary>Takes what is bound to a joint from its place at rest to its place now.</summary>
    public Matrix4x4 Skinning(int joint) =>
        Matrix4x4.CreateTranslation(-skeleton.At(joint)) * Matrix4x4.CreateFromQuaternion(Facing(joint)) * Matrix4x4.CreateTranslation(Place(joint));

    /// <summary>The same with left and right changed.</summary>
    public Posture Mirrored()
    {
        var other = new Posture(skeleton) { Move = Move with { X = -Move.X } };
        foreach (var (joint, turn) in Turns.Index())
            other.Turns[Opposite(joint)] = new Quaternion(turn.X, -turn.Y, -turn.Z, turn.W);
        other.Planted.AddRange(Planted.Select(Opposite));
        return other;

        int Opposite(int joint) => skeleton.Find(Binding.OtherSide(skeleton.Name(joint)));
    }

    /// <summary>Bends the limb of two bones that ends in a joint, so that the joint comes to a place, or as near as it can.</summary>
    /// <param name="end">A foot or a hand.</param>
    /// <param name="target">Where it goes.</param>
    /// <param name="facing">How it is turned there.</param>
    /// <param name="pull">Draws the knee or elbow this way.</param>
    public void Reach(int end, Vector3 target, Quaternion facing, Vector3 pull = default)
    {
        var middle = skeleton.Parent(end);
        var top = skeleton.Parent(middle);
        var (upper, lower) = (skeleton.Bone(middle), skeleton.Bone(end));
        var restHinge = Unit(Vector3.Cross(upper, lower));

        // The limb goes on bending the way it does now.
        var start = Place(top);
        var along = Unit(target - start);
        var hinge = Vector3.Transform(restHinge, Swing(Place(end) - start, along) * Facing(top));
        var bend = Unit(Across(Vector3.Cross(along, hinge) + pull, along));
        hinge = Vector3.Cross(bend, along);

        var distance = Math.Clamp(Vector3.Distance(start, target), .05f, (upper.Length() + lower.Length()) * .999f);
        var toMiddle = (distance * distance + upper.LengthSquared() - lower.LengthSquared()) / (2 * distance);
        var newUpper = along * toMiddle + bend * MathF.Sqrt(MathF.Max(0, upper.LengthSquared() - toMiddle * toMiddle));
        Face(top, Frame(newUpper, hinge) * Quaternion.Inverse(Frame(upper, restHinge)));
        Face(middle, Frame(along * distance - newUpper, hinge) * Quaternion.Inverse(Frame(lower, restHinge)));
        Face(end, facing);
    }

    /// <summary>Brings a fist to a place, with its weapon pointing in a direction.</summary>
    /// <param name="grip">The joint in the fist.</param>
    /// <param name="place">Where it goes.</param>
    /// <param name="point">The direction of the weapon's point.</param>
    /// <param name="edge">The direction of its edge; without one, whichever leaves the wrist straightest.</param>
    public void Hold(int grip, Vector3 place, Vector3 point, Vector3? edge)
    {
        var hand = skeleton.Parent(grip);
        var shoulder = skeleton.Parent(skeleton.Parent(hand));
        var elbow = Place(shoulder) + Vector3.Transform(skeleton.Bone(skeleton.Parent(hand)), Facing(skeleton.Parent(shoulder))) * .7f;
        var facing = Frame(point, Vector3.Cross(point, edge ?? place - elbow)) * Quaternion.Inverse(InFist);
        var toGrip = Vector3.Transform(skeleton.Bone(grip), facing);
        Reach(hand, place - toGrip, facing, pull: -Unit(toGrip));
    }

    /// <summary>Puts the left hand on the right one's weapon, if it holds it.</summary>
    public void JoinHands()
    {
        if (SecondHand is not { } height)
            return;
        var right = skeleton.Find("gripR");
        var point = Vector3.Transform(Vector3.UnitY, Facing(right) * InFist);
        var place = Place(right) + point * height;
        Hold(skeleton.Find("gripL"), place, point, edge: place - Place(skeleton.Find("armL")));
    }

    private static Vector3 Across(Vector3 vector, Vector3 direction) => vector - direction * Vector3.Dot(vector, direction);

    // The turn that takes y to a direction, and x as near as possible to another.
    private static Quaternion Frame(Vector3 up, Vector3 right)
    {
        var y = Unit(up);
        var x = Unit(Across(right, y));
        return Quaternion.CreateFromRotationMatrix(Matrix4x4.Create(new Vector4(x, 0), new Vector4(y, 0), new Vector4(Vector3.Cross(x, y), 0),
            Vector4.UnitW));
    }

    // The shortest turn from one direction to another.
    private static Quaternion Swing(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new Quaternion(Vector3.Cross(Unit(from), Unit(to)), 1.0001f + Vector3.Dot(Unit(from), Unit(to))));

    private void Face(int joint, Quaternion facing) =>
        Turns[joint] = Quaternion.Normalize(Quaternion.Inverse(Facing(skeleton.Parent(joint))) * facing);
}
