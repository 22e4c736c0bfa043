using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// Where the ray through a pixel meets the ground. A ray that misses it gives a point far along itself.
public sealed partial class CQ7Terrain
{
    /// <summary>Half the side of the box in which a missed <see cref="Pick"/> ends.</summary>
    public const float COLLISION_BOX = 100;

    private const float WideCollisionBox = 2000;
    private const float PickLift = 0.5f;

    /// <summary>Steps that carry a ray across the largest zone more than once; an upright one never leaves it.</summary>
    private const int MostPickSteps = 16384;

    private static ReadOnlySpan<sbyte> TilesAround => [0, 0, -1, 0, 0, -1, -1, -1, 1, -1, -1, 1, 0, 1, 1, 1, 1, 0];

    // The faces of the box look inwards.
    private static ReadOnlySpan<byte> BoxTriangles =>
        [0, 1, 3, 2, 3, 1, 7, 3, 6, 2, 6, 3, 4, 0, 7, 3, 7, 0, 6, 2, 5, 1, 5, 2, 5, 1, 4, 0, 4, 1, 7, 6, 4, 5, 4, 6];

    public static void ScreenRay(int x, int y, out __Vector3 origin, out __Vector3 direction) =>
        s_CameraData.RayThrough(x, y, out origin, out direction);

    /// <summary>Where a ray leaves the box around its origin.</summary>
    public static bool PickVirtualBox(__Vector3 origin, __Vector3 direction, float halfSize, out __Vector3 picked)
    {
        for (var i = 0; i < BoxTriangles.Length; i += 3)
        {
            var face = new Triangle3(Corner(BoxTriangles[i]), Corner(BoxTriangles[i + 1]), Corner(BoxTriangles[i + 2]));
            if (face.IsMetBy(origin, direction, out picked))
                return true;
        }
        picked = default;
        return false;

        __Vector3 Corner(int n) => origin + new __Vector3(n % 4 is 1 or 2 ? 1 : -1, n < 4 ? -1 : 1, n % 4 < 2 ? 1 : -1) * halfSize;
    }

    /// <summary>Looks only at the ground right under the eye.</summary>
    public bool Pick(int x, int y, out __Vector3 picked)
    {
        ScreenRay(x, y, out var origin, out var direction);
        var under = TileTriangle(Real2Tile(origin.x), Real2Tile(origin.z), first: true);
        var lifted = new Triangle3(Lifted(under.A), Lifted(under.B), Lifted(under.C));
        return lifted.IsMetBy(origin, direction, out picked) || PickVirtualBox(origin, direction, COLLISION_BOX, out picked);

        __Vector3 Lifted(__Vector3 corner) => new(corner.x, GetHeight(corner.x, corner.z) + PickLift, corner.z);
    }

    /// <summary>Follows the ray over the whole map: behind whoever stands at the edge of the playable area, the eye is beyond it.</summary>
    public bool PickWide(int x, int y, out __Vector3 picked)
    {
        ScreenRay(x, y, out var origin, out var direction);
        direction.Normalize();
        var (point, tested) = (origin, default(_POINT));
        for (var step = 0; step < MostPickSteps && IsOnMap(point); step++)
        {
            var tile = new _POINT(Real2Tile(point.x), Real2Tile(point.z));
            if (tile != tested && PickAround(tile, origin, direction, out picked))
                return true;
            if (direction.y >= 0 ? point.y > _highest : point.y < _lowest)
                break;
            (point, tested) = (point + direction * TILE_SIZE, tile);
        }
        return PickVirtualBox(origin, direction, WideCollisionBox, out picked);
    }

    private bool IsOnMap(__Vector3 point) => point.x >= 0 && point.z >= 0 && point.x <= GetWidthByMeter() && point.z <= GetWidthByMeter();

    private bool PickAround(_POINT tile, __Vector3 origin, __Vector3 direction, out __Vector3 picked)
    {
        for (var i = 0; i < TilesAround.Length; i += 2)
        {
            var (x, z) = (tile.x + TilesAround[i], tile.y + TilesAround[i + 1]);
            if (TileTriangle(x, z, true).IsMetBy(origin, direction, out picked) || TileTriangle(x, z, false).IsMetBy(origin, direction, out picked))
                return true;
        }
        picked = default;
        return false;
    }
}
