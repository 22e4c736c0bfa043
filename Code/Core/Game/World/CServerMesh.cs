namespace Velquor.Core;

/// <summary>For developers: the lines of a server's grid around the player, as walls on the ground.</summary>
public sealed class CServerMesh : CQ7Base
{
    /// <summary>Metres from line to line.</summary>
    public const float SGRID_SIZE = 64;

    private const int WallsEachWay = 4;
    private const int VerticesPerWall = 6;
    private const int FirstAlongX = WallsEachWay * VerticesPerWall;

    /// <summary>Two triangles for each wall: four along z, then four along x.</summary>
    public readonly __Vector3[] m_vSMesh = new __Vector3[2 * FirstAlongX];

    public void Tick(CQ7Terrain terrain, __Vector3 playerPosition)
    {
        var (left, bottom) = (MathF.Truncate(playerPosition.x) - SGRID_SIZE, MathF.Truncate(playerPosition.z) - SGRID_SIZE);
        var (right, top) = (left + (WallsEachWay - 1) * SGRID_SIZE, bottom + (WallsEachWay - 1) * SGRID_SIZE);
        for (var i = 0; i < WallsEachWay; i++)
        {
            var (x, z) = (left + i * SGRID_SIZE, bottom + i * SGRID_SIZE);
            Wall(x, x, bottom, top, i * VerticesPerWall);
            Wall(left, right, z, z, FirstAlongX + i * VerticesPerWall);
        }

        void Wall(float fromX, float toX, float fromZ, float toZ, int start)
        {
            var (from, to) = (terrain.GetHeight(fromX, fromZ), terrain.GetHeight(toX, toZ));
            AutoConcMesh(fromX, toX, fromZ, toZ, Math.Min(from, to), Math.Max(from, to) + 1, start);
        }
    }

    /// <summary>Writes the wall that begins at a vertex; nothing when none begins there.</summary>
    public void AutoConcMesh(float left, float right, float bottom, float top, float low, float high, int iStart)
    {
        if ((uint)iStart >= m_vSMesh.Length || iStart % VerticesPerWall != 0)
            return;
        if (iStart < FirstAlongX)
            right = left;
        else
            bottom = top;
        ReadOnlySpan<__Vector3> wall =
            [new(left, low, bottom), new(left, high, bottom), new(right, low, top), new(right, high, top), new(right, low,
                top), new(left, high, bottom)];
        wall.CopyTo(m_vSMesh.AsSpan(iStart));
    }

    /// <summary>Records nothing.</summary>
    public void Render()
    {
    }
}
