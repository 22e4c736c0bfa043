using System.Numerics;

namespace Velquor.Tests.Practice;

internal static class Triangles
{
    /// <summary>The height of the first triangle that shows its front to somebody who looks down at a place; null when there is none.</summary>
    public static float? HeightAt(ReadOnlySpan<Vector3> corners, Vector2 at)
    {
        for (var i = 0; i < corners.Length; i += 3)
        {
            Vector3 a = corners[i], toB = corners[i + 1] - a, toC = corners[i + 2] - a, toPlace = new Vector3(at.X, 0, at.Y) - a;
            var area = Vector3.Cross(toB, toC).Y;
            var (ofB, ofC) = (Vector3.Cross(toPlace, toC).Y / area, Vector3.Cross(toB, toPlace).Y / area);
            if (area > 0 && ofB >= 0 && ofC >= 0 && ofB + ofC <= 1.00001f)
                return a.Y + toB.Y * ofB + toC.Y * ofC;
        }
        return null;
    }
}
