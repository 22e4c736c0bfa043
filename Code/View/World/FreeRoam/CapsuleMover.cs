using System.Numerics;

namespace Velquor.View;

/// <summary>Moves an upright body, whose feet are at its entity, among the <see cref="ZoneObstacles"/>.</summary>
public sealed class CapsuleMover : Component
{
    public float height = 1.8f;
    public float radius = 0.35f;

    /// <summary>The highest step that it takes, up or down.</summary>
    public float stepOffset = 0.5f;

    /// <summary>The steepest ground that it climbs, in degrees.</summary>
    public float slopeLimit = 55;

    /// <summary>Whether the last move ended on the ground.</summary>
    public bool Grounded { get; private set; }

    public void Move(Vector3 way)
    {
        var from = Entity.Position;
        // Against a wall it slides along one of the axes.
        var to = Step(from, way with { Y = 0 }) ?? Step(from, way * Vector3.UnitX) ?? Step(from, way * Vector3.UnitZ) ?? from;
        var floor = ZoneObstacles.FloorBelow(to + stepOffset * Vector3.UnitY);
        var followsGround = Grounded && way.Y < 0;
        to.Y += way.Y;
        Grounded = to.Y <= floor + (followsGround ? stepOffset : 0);
        Entity.Position = Grounded ? to with { Y = floor } : to;
    }

    // Where a level step ends, lifted on to rising ground; none when a wall or a slope is in the way.
    private Vector3? Step(Vector3 from, Vector3 way)
    {
        var length = way.Length();
        if (length == 0)
            return null;
        var to = from + way;
        var rise = ZoneObstacles.Ground(to) - Math.Max(from.Y, ZoneObstacles.Ground(from));
        if (rise > length * MathF.Tan(float.DegreesToRadians(slopeLimit))
            || ZoneObstacles.Wall(from + height / 2 * Vector3.UnitY, way / length, length + radius) != null)
            return null;
        return to with { Y = to.Y + Math.Max(0, rise) };
    }
}
