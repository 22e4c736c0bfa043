namespace Velquor.Practice.Server;

/// <summary>A place on the ground, in units of the zone. The server knows no terrain: clients find the height.</summary>
internal readonly record struct Spot(float X, float Z)
{
    public ushort TenthsX => Tenths(X);

    public ushort TenthsZ => Tenths(Z);

    public static Spot OfTenths(ushort x, ushort z) => new(x / 10f, z / 10f);

    public float DistanceTo(Spot other) => float.Hypot(other.X - X, other.Z - Z);

    /// <summary>So far along the way to a goal, but not past it.</summary>
    public Spot Towards(Spot goal, float distance)
    {
        var whole = DistanceTo(goal);
        return distance >= whole ? goal : new Spot(float.Lerp(X, goal.X, distance / whole), float.Lerp(Z, goal.Z, distance / whole));
    }

    private static ushort Tenths(float units) => (ushort)Math.Clamp(MathF.Round(units * 10), 0, ushort.MaxValue);
}
