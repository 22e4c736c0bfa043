namespace Velquor.Core;

/// <summary>Segments and rays against the collision mesh of a model or shape, where it stands. One without a mesh is never hit.</summary>
internal static class HitTests
{
    public static bool Segment(CQ7TransformCollision body, __Vector3 from, __Vector3 to, out __Vector3 point, out __Vector3 normal)
    {
        point = normal = default;
        return body.CollisionMesh()?.CheckCollision(body.m_Matrix, from, to, new(ref point), new(ref normal)) == true;
    }

    public static bool Ray(CQ7TransformCollision body, __Vector3 origin, __Vector3 direction, out __Vector3 point)
    {
        point = default;
        return body.CollisionMesh()?.Pick(body.m_Matrix, origin, direction, new(ref point)) == true;
    }

    /// <summary>Whether a pixel shows the posed skin of a model, not only its box.</summary>
    public static bool Skin(CQ7Chr model, int x, int y, out __Vector3 point)
    {
        point = default;
        return model.CheckCollisionPrecisely(x, y, new Span<__Vector3>(ref point)) != -1;
    }
}
