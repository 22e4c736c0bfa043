using System.Numerics;

namespace Velquor.Core;

/// <summary>Angles, pick rays and their hits.</summary>
public static class MathUtils
{
    private const float Epsilon = 0.0001f;
    private const int OutOfView = 32768;

    /// <summary>The corners of a box's 12 triangles, outer side first; bit 0 of a corner picks the larger x, bit 1 y, bit 2 z.</summary>
    private static ReadOnlySpan<byte> BoxTriangles =>
    [
        0, 2, 3, 0, 3, 1, // front, towards −z
        4, 5, 7, 4, 7, 6, // back
        0, 4, 6, 0, 6, 2, // left
        1, 3, 7, 1, 7, 5, // right
        2, 6, 7, 2, 7, 3, // top
        0, 1, 5, 0, 5, 4, // bottom
    ];

    public static float DegreesToRadians(float degrees) => degrees * 0.017453292f;

    public static float RadiansToDegrees(float radians) => radians * 57.295776f;

    /// <summary>The turn about y, from 0 up to 2π, that faces along (x, z).</summary>
    public static float _Yaw2D(float x, float z)
    {
        var yaw = MathF.Atan2(x, z);
        if (yaw < 0)
            yaw += MathF.Tau;
        return yaw < MathF.Tau ? yaw : 0; // a tiny negative angle rounds up to the full turn
    }

    /// <inheritdoc cref="_Yaw2D"/>
    public static float Yaw2D(float x, float z) => _Yaw2D(x, z);

    /// <summary>The ray from the eye through a pixel; the direction's length is not 1.</summary>
    public static void _Convert2D_To_3DCoordinate(
        int px, int py, in __Matrix44 view, in __Matrix44 projection, int width, int height, out __Vector3 origin, out __Vector3 direction)
    {
        var x = (2f * px / width - 1) / projection[0, 0];
        var y = -(2f * py / height - 1) / projection[1, 1];
        var eye = view.Inverse();
        origin = eye.Pos();
        direction = new __Vector3(
            x * eye[0, 0] + y * eye[1, 0] + eye[2, 0],
            x * eye[0, 1] + y * eye[1, 1] + eye[2, 1],
            x * eye[0, 2] + y * eye[1, 2] + eye[2, 2]);
    }

    /// <inheritdoc cref="_Convert2D_To_3DCoordinate"/>
    public static void Convert2D_To_3DCoordinate(
        int px, int py, in __Matrix44 view, in __Matrix44 projection, int width, int height, out __Vector3 origin, out __Vector3 direction) =>
        _Convert2D_To_3DCoordinate(px, py, view, projection, width, height, out origin, out direction);

    /// <summary>The pixel that shows a point of the world; one far outside the view for a point behind the eye.</summary>
    public static _POINT _Convert3D_To_2DCoordinate(
        __Vector3 point, in __Matrix44 view, in __Matrix44 projection, int width, int height)
    {
        var clip = Vector4.Transform(Vector4.Transform(point.Simd, view.Simd), projection.Simd);
        if (!(clip.W > 0))
            return new _POINT(-OutOfView, -OutOfView);
        return new _POINT(
            Pixel((clip.X / clip.W + 1) * width / 2),
            Pixel((1 - clip.Y / clip.W) * height / 2));

        static int Pixel(float value) => (int)Math.Clamp(value, -OutOfView, OutOfView);
    }

    /// <inheritdoc cref="_Convert3D_To_2DCoordinate(__Vector3, in __Matrix44, in __Matrix44, int, int)"/>
    public static _POINT _Convert3D_To_2DCoordinate(
        float x, float y, float z, in __Matrix44 view, in __Matrix44 projection, int width, int height) =>
        _Convert3D_To_2DCoordinate(new __Vector3(x, y, z), view, projection, width, height);

    /// <summary>Whether a ray meets the front of a triangle, its edges and corners included.</summary>
    public static bool _IntersectTriangle(__Vector3 origin, __Vector3 direction, __Vector3 a, __Vector3 b, __Vector3 c) =>
        _IntersectTriangle(origin, direction, a, b, c, out _, out _, out _);

    /// <summary>Also tells where: t along the ray in lengths of its direction, u and v along the edges to b and c.</summary>
    public static bool _IntersectTriangle(
        __Vector3 origin, __Vector3 direction, __Vector3 a, __Vector3 b, __Vector3 c, out float t, out float u, out float v)
    {
        t = u = v = 0;
        var toB = b - a;
        var toC = c - a;
        __Vector3 cross = default;
        cross.Cross(direction, toC);
        var det = toB.Dot(cross); // the triangle's normal against the direction: negative from behind, 0 edge-on
        if (!(det >= Epsilon))
            return false;

        var fromA = origin - a;
        var rawU = fromA.Dot(cross);
        if (!(rawU >= 0 && rawU <= det))
            return false;

        cross.Cross(fromA, toB);
        var rawV = direction.Dot(cross);
        if (!(rawV >= 0 && rawU + rawV <= det))
            return false;

        var rawT = toC.Dot(cross);
        if (!(rawT >= 0))
            return false;

        t = rawT / det;
        u = rawU / det;
        v = rawV / det;
        return true;
    }

    /// <summary>Also gives the point that the ray meets.</summary>
    public static bool _IntersectTriangle(
        __Vector3 origin, __Vector3 direction, __Vector3 a, __Vector3 b, __Vector3 c,
        out float t, out float u, out float v, out __Vector3 hit)
    {
        var meets = _IntersectTriangle(origin, direction, a, b, c, out t, out u, out v);
        hit = meets ? origin + direction * t : default;
        return meets;
    }

    /// <summary>Whether a ray enters the box between two opposite corners from outside.</summary>
    public static bool _CheckCollisionByBox(__Vector3 origin, __Vector3 direction, __Vector3 min, __Vector3 max)
    {
        // The corners of a turned shape come in any order, and would turn the box inside out.
        (min, max) = (new __Vector3(Vector3.Min(min.Simd, max.Simd)), new __Vector3(Vector3.Max(min.Simd, max.Simd)));
        Span<__Vector3> corners = stackalloc __Vector3[8];
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = new __Vector3((i & 1) == 0 ? min.x : max.x, (i & 2) == 0 ? min.y : max.y, (i & 4) == 0 ? min.z : max.z);
        }
        for (var i = 0; i < BoxTriangles.Length; i += 3)
        {
            if (_IntersectTriangle(origin, direction, corners[BoxTriangles[i]], corners[BoxTriangles[i + 1]], corners[BoxTriangles[i + 2]]))
                return true;
        }
        return false;
    }
}
