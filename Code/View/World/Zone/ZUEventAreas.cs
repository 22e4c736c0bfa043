using System.Numerics;

namespace Velquor.View;

/// <summary>The rectangles of a zone in which something happens.</summary>
public sealed class ZUEventAreas : Component
{
    private const float HalfHeight = 2, LeastHalfSide = 0.5f;

    public List<Area> areas = [];

    /// <summary>Whether the rectangles count cells of the ground, not world units.</summary>
    public bool rectsAreCells = true;

    /// <summary>Whether tools show the boxes.</summary>
    public bool drawGizmos = true;

    /// <summary>An area as a box that stands on the ground.</summary>
    public Box AreaBounds(Area area, ZUZone? zone)
    {
        var unit = rectsAreCells ? ZUZoneData.TileSize : 1;
        var (from, to) = (new Vector2(area.left, area.top) * unit, new Vector2(area.right, area.bottom) * unit);
        var (middle, half) = ((from + to) / 2, Vector2.Max(Vector2.Abs(to - from) / 2, new Vector2(LeastHalfSide)));
        var ground = zone && zone.data ? zone.data.GetHeight(middle.X, middle.Y) : 0;
        return new Box(new Vector3(middle.X, HalfHeight + (float.IsInfinity(ground) ? 0 : ground), middle.Y),
            new Vector3(half.X, HalfHeight, half.Y));
    }

    /// <summary>Left and right lie along x, top and bottom along z, each pair in either order.</summary>
    [Stored]
    public sealed class Area
    {
        public int left;
        public int top;
        public int right;
        public int bottom;
        public short type;
    }
}
