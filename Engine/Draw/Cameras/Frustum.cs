/*
 * Takes six planes from a view-projection matrix; a box wholly behind any one of them is unseen.
 */
namespace Ombra;

/// <summary>What a camera can see, as six planes that face inwards.</summary>
public readonly struct Frustum
{
    private readonly Plane left, right, bottom, top, near, far;

    public Frustum(Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        // Points are row vectors, so x >= -w becomes column 4 plus column 1.
        left = new(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41);
        right = new(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41);
        bottom = new(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42);
        top = new(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42);
        // Depth starts at 0, not -w, so column 3 stands alone.
        near = new(m.M13, m.M23, m.M33, m.M43);
        far = new(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43);
    }

    /// <summary>Whether any of the box may be seen.</summary>
    public bool Touches(Box box) =>
        Inside(left, box) && Inside(right, box) && Inside(bottom, box) && Inside(top, box) && Inside(near, box) && Inside(far, box);

    /// <summary>
    /// Adds the box's reach along the normal: distance -1.5 and reach 2 give 0.5, so it touches.
    /// Both terms scale with the normal, which needs no unit length.
    /// </summary>
    private static bool Inside(Plane plane, Box box) =>
        Plane.DotCoordinate(plane, box.Center) + Vector3.Dot(Vector3.Abs(plane.Normal), box.Half) >= 0;
}
