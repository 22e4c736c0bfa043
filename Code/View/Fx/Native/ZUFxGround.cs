using System.Numerics;

namespace Velquor.View;

/// <summary>Finds the ground for effects that lie on it.</summary>
public static class ZUFxGround
{
    private const float RayStart = 200, RayLength = 1000;

    /// <summary>The height of the zone's ground, else of the first thing below, else <paramref name="fallbackY"/>.</summary>
    public static float Height(float x, float z, float fallbackY)
    {
        var above = new Vector3(x, fallbackY + RayStart, z);
        var ground = ZoneObstacles.Ground(above);
        return float.IsFinite(ground) ? ground
            : ZoneObstacles.Wall(above, -Vector3.UnitY, RayLength) is { } way ? above.Y - way
            : fallbackY;
    }
}
