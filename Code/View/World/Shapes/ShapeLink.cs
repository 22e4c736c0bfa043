using System.Numerics;

namespace Velquor.View;

/// <summary>The thing in the scene that shows a shape, and its children that show the parts.</summary>
internal sealed class ShapeLink(Entity root, Entity?[] parts)
{
    private const float ShortestAxisSquared = 1e-12f;

    /// <summary>The matrices that the parts were last put to.</summary>
    private readonly Matrix4x4[] _applied = new Matrix4x4[parts.Length];

    public Entity Root => root;

    public static ShapeLink Of(EventObject found, int partCount) =>
        new(found.Entity, [.. Enumerable.Range(0, partCount).Select(i => found.parts.ElementAtOrDefault(i))]);

    public static ShapeLink Of(Entity thing, int partCount) => new(thing, EventObject.PartsOf(thing, partCount));

    /// <summary>Puts and turns the parts as the shape's are; their sizes stay.</summary>
    public void ApplyParts(CQ7ShapeExtra shape)
    {
        for (var i = 0; i < parts.Length; i++)
        {
            if (parts[i] is not { Alive: true } child || shape.Part(i) is not { } part)
                continue;
            __Matrix44 moved = default;
            var world = OmbraChrVisual.ToOmbra(shape.PartMatrixFromState25(i, ref moved) ? moved : part.m_Matrix);
            if (world == _applied[i])
                continue;
            _applied[i] = world;
            var local = world * root.ToLocal;
            Vector3 up = local.Y.AsVector3(), forward = local.Z.AsVector3();
            if (up.LengthSquared() >= ShortestAxisSquared && forward.LengthSquared() >= ShortestAxisSquared)
                (child.LocalPosition, child.LocalRotation) = (local.Translation, Num.Look(Vector3.Normalize(forward), Vector3.Normalize(up)));
        }
    }
}
