using System.Runtime.Intrinsics;
using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// Heights and slopes. Each tile is two triangles: cut from its first corner to its last when x + z is even, else between the other two.
public sealed partial class CQ7Terrain
{
    /// <summary>The playable area ends this many metres before the grid does.</summary>
    private const float Margin = 30;

    /// <summary>This near to the edge the ground counts as flat.</summary>
    private const float FlatMargin = 10;

    private const float AboveGround = 0.1f;

    // The four triangles that a place can lie in, each twice, by: odd tile (4), dx + dz > 1 (2), dz > dx (1).
    private static readonly TriangleLanes[] s_triangles =
    [
        TriangleLanes.EvenRight, TriangleLanes.EvenLeft, TriangleLanes.EvenRight, TriangleLanes.EvenLeft,
        TriangleLanes.OddNear, TriangleLanes.OddNear, TriangleLanes.OddFar, TriangleLanes.OddFar,
    ];

    public static int Real2Tile(float x) => FloatToInt.Truncate(x) / (int)TILE_SIZE;

    public static int Tile2Patch(int tile) => tile / PATCH_TILE_SIZE;

    public static int Real2Patch(float x) => Tile2Patch(Real2Tile(x));

    public static int Log2(int x) => int.Log2(x);

    public float GetWidthByMeter() => (m_ti_MapSize - 1) * TILE_SIZE;

    /// <summary>Whether a place lies in the playable area.</summary>
    public bool IsInTerrain(float x, float z) => x >= Margin && z >= Margin && x <= GetWidthByMeter() - Margin && z <= GetWidthByMeter() - Margin;

    /// <summary>The height of the ground; <see cref="NoGround"/> outside the grid.</summary>
    public float GetHeight(float x, float z)
    {
        var size = m_ti_MapSize;
        var tilesX = x * (1 / TILE_SIZE);
        var tilesZ = z * (1 / TILE_SIZE);
        var tiles = size - 1f;
        if (!(tilesX > -1 && tilesZ > -1 && tilesX < tiles && tilesZ < tiles) || size < 2)
            return NoGround;
        var (tileX, tileZ) = (float.ConvertToIntegerNative<int>(tilesX), float.ConvertToIntegerNative<int>(tilesZ));
        var (dx, dz) = (tilesX - tileX, tilesZ - tileZ);
        var (points, first) = (m_pMapData, tileX * size + tileZ);

        // Which triangle it is cannot be foreseen, so a table picks the operands: branches would cost more than all the rest.
        ref readonly var triangle = ref s_triangles[(tileX + tileZ & 1) * 4 + (dx + dz > 1 ? 1 : 0) * 2 + (dz > dx ? 1 : 0)];
        var corners =
            Vector128.Create(points[first].fHeight, points[first + size].fHeight, points[first + 1].fHeight, points[first + size + 1].fHeight);
        var from = Vector128.ShuffleNative(corners, triangle.From);
        var shares = Vector128.ShuffleNative(Vector128.Create(dx, dz, 1 - dx, 0), triangle.Shares);
        var edges = from + Vector128.Create(shares[0]) * (Vector128.ShuffleNative(corners, triangle.To) - from);
        return shares[2] == 0 ? edges[0] : edges[0] + shares[1] / shares[2] * (edges[1] - edges[0]);
    }

    /// <summary>The ground's normal. Its length is not 1: on flat ground it is 16.</summary>
    public void GetNormal(float x, float z, out __Vector3 normal)
    {
        normal = new __Vector3(0, 1, 0);
        var far = GetWidthByMeter() - FlatMargin;
        if (!(x >= FlatMargin && z >= FlatMargin && x <= far && z <= far))
            return;
        var (tileX, tileZ) = (Real2Tile(x), Real2Tile(z));
        var (dx, dz) = (x / TILE_SIZE - tileX, z / TILE_SIZE - tileZ);
        var isFirst = IsOdd(tileX, tileZ) ? dx + dz < 1 : dx < dz;
        normal = TileTriangle(tileX, tileZ, isFirst).Normal;
    }

    /// <summary>Whether a body goes up a slope that is steeper than the limit, which is the sine of its angle.</summary>
    public bool CheckIncline(__Vector3 position, __Vector3 direction, float limit)
    {
        GetNormal(position.x, position.z, out var downhill);
        downhill.Normalize();
        downhill.y = 0;
        return downhill.Magnitude() > limit && downhill.Dot(direction) <= 0;
    }

    /// <summary>Lifts an eye that is nearer to the ground than the near plane; true when it was that near.</summary>
    public bool CheckCollisionCamera(ref __Vector3 eye, __Vector3 target, float near)
    {
        var lift = GetHeight(eye.x, eye.z) - eye.y + near;
        if (!(lift >= 0))
            return false;
        eye.y += lift;
        return true;
    }

    /// <summary>Whether a flying body is in the ground or will be after this frame. Brings the direction to length 1.</summary>
    public bool CheckCollision(__Vector3 position, ref __Vector3 direction, float speed, Span<__Vector3> vCol = default)
    {
        direction.Normalize();
        var next = position + direction * (s_fSecPerFrm * speed);
        var ground = GetHeight(position.x, position.z);
        if (position.y - ground > 0 && next.y - GetHeight(next.x, next.z) > 0)
            return false;
        if (!vCol.IsEmpty)
            vCol[0] = new __Vector3(position.x, ground + AboveGround, position.z);
        return true;
    }

    /// <summary>Whether a position is lower than the head of a body that stands there.</summary>
    public bool CheckCollisionByHeight(__Vector3 position, float bodyHeight, out float height)
    {
        height = GetHeight(position.x, position.z);
        return position.y < height + bodyHeight;
    }

    internal static bool IsOdd(int tileX, int tileZ) => (tileX + tileZ & 1) != 0;

    /// <summary>One of the two triangles of a tile, its front up.</summary>
    private Triangle3 TileTriangle(int x, int z, bool first) => (IsOdd(x, z), first) switch
    {
        (true, true) => new(GridPoint(x, z), GridPoint(x, z + 1), GridPoint(x + 1, z)),
        (true, false) => new(GridPoint(x + 1, z + 1), GridPoint(x + 1, z), GridPoint(x, z + 1)),
        (false, true) => new(GridPoint(x, z + 1), GridPoint(x + 1, z + 1), GridPoint(x, z)),
        (false, false) => new(GridPoint(x + 1, z), GridPoint(x, z), GridPoint(x + 1, z + 1)),
    };

    internal __Vector3 GridPoint(int x, int z) => new(x * TILE_SIZE, GetMapData(x, z).fHeight, z * TILE_SIZE);

    /// <summary>
    /// How to find a height in a triangle: go the first share along two of its edges, From and To being their corners (00, 10, 01, 11),
    /// then the second share by the third from one edge to the other. The shares are picked from dx, dz and 1 − dx.
    /// </summary>
    private readonly record struct TriangleLanes(Vector128<int> From, Vector128<int> To, Vector128<int> Shares)
    {
        public static TriangleLanes EvenRight => new(Lanes(0, 0), Lanes(1, 3), Lanes(0, 1, 0));

        public static TriangleLanes EvenLeft => new(Lanes(0, 0), Lanes(2, 3), Lanes(1, 0, 1));

        public static TriangleLanes OddNear => new(Lanes(0, 2), Lanes(1, 1), Lanes(0, 1, 2));

        public static TriangleLanes OddFar => new(Lanes(1, 1), Lanes(3, 2), Lanes(1, 2, 1));

        private static Vector128<int> Lanes(int first, int second, int third = 0) => Vector128.Create(first, second, third, 0);
    }
}
