using System.Numerics;

namespace Velquor.View;

/// <summary>What is solid in a zone's scene: its ground, and while the game has the zone loaded, the walls and floors of its shapes.</summary>
internal static class ZoneObstacles
{
    private const float CastStep = 0.1f;

    /// <summary>Negative infinity where there is none.</summary>
    public static float Ground(Vector3 at) => ZUZone.Active is [var zone, ..] ? zone.GetHeight(at) : float.NegativeInfinity;

    /// <summary>The highest ground or floor that is not above a point; negative infinity where there is none.</summary>
    public static float FloorBelow(Vector3 at) =>
        Math.Max(NotAbove(Ground(at), at), NotAbove(CGameBase.ACT_WORLD?.GetHeightNearstPosWithShape(at.ToCore()), at));

    /// <summary>How far a ray goes until it meets a shape; none when it meets none.</summary>
    public static float? Wall(Vector3 from, Vector3 direction, float length)
    {
        __Vector3 hit = default;
        return CGameBase.ACT_WORLD is { } world && world.CheckCollisionWithShape(from.ToCore(), direction.ToCore(), length, new(ref hit))
            ? Vector3.Distance(from, hit.ToEngine())
            : null;
    }

    /// <summary>How far a ball goes until it touches something; none when it gets through.</summary>
    public static float? SphereCast(Vector3 from, Vector3 direction, float radius, float length)
    {
        var wall = Wall(from, direction, length + radius) - radius;
        for (var way = 0f; way <= (wall ?? length); way += CastStep)
        {
            var centre = from + direction * way;
            if (centre.Y - radius < Ground(centre))
                return way;
        }
        return wall;
    }

    private static float NotAbove(float? height, Vector3 at) => height <= at.Y ? height.Value : float.NegativeInfinity;
}
