namespace Velquor.Core;

// What blocks a way, what carries, and what lies under the pointer. Outputs are optional, and written from element 0.
public abstract partial class CQ7ShapeMgr
{
    private const int MostSubCellsOnAWay = 128;

    /// <summary>Floors are looked for from this height down.</summary>
    private const float AboveEverything = 5000;

    private readonly __CellSub?[] m_CellSubBuf25 = new __CellSub?[MostSubCellsOnAWay];
    private readonly List<CQ7Shape> m_ColShapesBuf80 = new(256);

    /// <summary>
    /// Whether the way from a position, so many times the direction long, is blocked: by the nearest collision face, whose three corners
    /// are told too, or else by the collision mesh of a shape nearby.
    /// </summary>
    public bool CheckCollision(
        __Vector3 position, __Vector3 direction, float length,
        Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default, Span<__Vector3> vCorners = default)
    {
        if (!(length > 0))
            return false;
        var end = position + direction * length;
        var count = SubCellPathThru(position, position + direction * Math.Max(length, SubCellSize), MostSubCellsOnAWay, m_CellSubBuf25);
        var nearest = float.MaxValue;
        foreach (var subCell in m_CellSubBuf25.AsSpan(0, count))
        {
            for (var i = 0; i < subCell!.nCCPolyCount; i++)
            {
                var face = Face(subCell, i);
                if (!face.IsMetBy(position, direction, out var hit) || face.IsMetBy(end, direction, out _)
                    || !((hit - position).Magnitude() < nearest))
                    continue;
                nearest = (hit - position).Magnitude();
                Write(vCol, hit);
                Write(vNormal, face.UnitNormal);
                Write(vCorners, face.A, face.B, face.C);
            }
        }
        return nearest < float.MaxValue || (count > 0 && CollidesWithShape(position, end, vCol, vNormal));
    }

    /// <summary>Pulls the eye in to the first thing between it and its target, unless that is within twice the near plane of it.</summary>
    public bool CheckCollisionCamera(ref __Vector3 eye, __Vector3 target, float near)
    {
        const float nearest = 0.05f; // in its very target, as behind somebody who stands right at a wall, it would look nowhere
        var direction = eye - target;
        var length = direction.Magnitude();
        direction.Normalize();
        var hit = eye; // a target inside a shape gives no point, and must not move the eye
        if (!CheckCollision(target, direction, length, new Span<__Vector3>(ref hit)))
            return false;
        var hidden = MathF.Min((eye - hit).Magnitude(), length - nearest);
        if (hidden < 2 * near)
            return false;
        eye -= direction * hidden;
        return true;
    }

    /// <summary>The highest floor at a place; <see cref="Q7TerrainDef.NoGround"/> when there is none.</summary>
    public float GetHeight(float x, float z, Span<__Vector3> vNormal = default) => FindFloor(x, z, null, vNormal);

    /// <summary>The floor that is nearest above or below a position.</summary>
    public float GetHeightNearstPos(__Vector3 position, Span<__Vector3> vNormal = default) => FindFloor(position.x, position.z, position.y, vNormal);

    /// <summary>The shape in view under a pixel, those nearer to the eye first; if asked, only one that the server knows.</summary>
    public CQ7Shape? Pick(int x, int y, bool mustHaveEvent, Span<__Vector3> vPick = default)
    {
        s_CameraData.RayThrough(x, y, out var origin, out var direction);
        m_ColShapesBuf80.Clear();
        foreach (var shape in m_ShapesToRender)
        {
            if (!mustHaveEvent || shape.m_iEventID > 0)
                m_ColShapesBuf80.Add(shape);
        }
        m_ColShapesBuf80.Sort(m_SortByCamDist80);
        foreach (var shape in m_ColShapesBuf80)
        {
            if (shape.CheckCollisionPrecisely(false, origin, direction, vPick) >= 0)
                return shape;
        }
        return null;
    }

    public CQ7Shape? PickMovable(int x, int y, Span<__Vector3> vPick = default) => Pick(x, y, false, vPick);

    /// <summary>Records nothing: collision faces are never shown.</summary>
    public void RenderCollision(__Vector3 position)
    {
    }

    private static void Write(Span<__Vector3> output, params ReadOnlySpan<__Vector3> values) =>
        values[..Math.Min(values.Length, output.Length)].CopyTo(output);

    private Triangle3 Face(__CellSub subCell, int face)
    {
        var corners = subCell.pdwCCVertIndices;
        return new Triangle3(m_pvCollisions[corners[3 * face]], m_pvCollisions[corners[3 * face + 1]], m_pvCollisions[corners[3 * face + 2]]);
    }

    private bool CollidesWithShape(__Vector3 start, __Vector3 end, Span<__Vector3> vCol, Span<__Vector3> vNormal)
    {
        m_ColShapesBuf80.Clear();
        foreach (var shape in _solidShapes)
        {
            if ((shape.m_vPos - start).Magnitude() <= 2 * shape.Radius())
                m_ColShapesBuf80.Add(shape);
        }
        m_ColShapesBuf80.Sort(m_SortByCamDist80);
        foreach (var shape in m_ColShapesBuf80)
        {
            if (shape.m_pMeshCollision!.CheckCollision(shape.m_Matrix, start, end, vCol, vNormal))
                return true;
        }
        return false;
    }

    /// <summary>The floor nearest to a height, or without one the highest.</summary>
    private float FindFloor(float x, float z, float? nearTo, Span<__Vector3> vNormal)
    {
        var (floor, best) = (Q7TerrainDef.NoGround, float.MaxValue);
        if (SubCell(x, z) is not { } subCell)
            return floor;
        for (var i = 0; i < subCell.nCCPolyCount; i++)
        {
            var face = Face(subCell, i);
            if (!face.IsMetBy(new __Vector3(x, AboveEverything, z), new __Vector3(0, -1, 0), out var hit))
                continue;
            var distance = nearTo is { } height ? MathF.Abs(hit.y - height) : -hit.y;
            if (!(distance < best))
                continue;
            (floor, best) = (hit.y, distance);
            Write(vNormal, face.UnitNormal);
        }
        return floor;
    }
}
