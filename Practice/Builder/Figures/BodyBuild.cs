using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>The build of a people: the one source of a body made wider or narrower, its head larger or smaller.</summary>
internal sealed record BodyBuild(string Name, float Wide, float Head)
{
    /// <summary>Leaves a model as it is.</summary>
    public static readonly BodyBuild None = new("", 1, 1);

    private Vector3 Stretch => new(Wide, 1, Wide);

    public Skeleton Apply(List<RestJoint> joints) => new(joints.ConvertAll(joint => joint with { At = joint.At * Stretch }));

    /// <summary>The head and what is in a fist keep their shape.</summary>
    public KitMesh Apply(KitMesh mesh, List<RestJoint> joints) => this == None ? mesh : mesh.With(corner => corner.Binding.Joint switch
    {
        "head" => Rigid(corner, joints, Head),
        "gripR" or "gripL" => Rigid(corner, joints, 1),
        _ => corner with { Position = corner.Position * Stretch, Normal = KitMath.Unit(corner.Normal / Stretch) },
    });

    private Corner Rigid(Corner corner, List<RestJoint> joints, float size)
    {
        var joint = joints.Find(joint => joint.Name == corner.Binding.Joint)!.At;
        return corner with { Position = joint * Stretch + (corner.Position - joint) * size };
    }
}
