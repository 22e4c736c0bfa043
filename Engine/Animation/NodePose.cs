/*
 * Carries a node's position, rotation and scale as one value, to be read from a node, blended and
 * written back.
 */
namespace Ombra;

/// <summary>The local place of one node.</summary>
internal readonly record struct NodePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    internal static NodePose Of(Entity node) => new(node.LocalPosition, node.LocalRotation, node.LocalScale);

    /// <summary>
    /// From a share of 1 on, the target comes back exactly, without interpolation.
    /// </summary>
    internal static NodePose Mix(in NodePose from, in NodePose to, float share) => share >= 1 ? to : new(
        Vector3.Lerp(from.Position, to.Position, share), Quaternion.Slerp(from.Rotation, to.Rotation, share),
        Vector3.Lerp(from.Scale, to.Scale, share));

    internal void PutOn(Entity node) => node.SetLocal(Position, Rotation, Scale);
}
