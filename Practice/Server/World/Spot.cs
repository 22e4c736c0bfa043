namespace Velquor.Practice.Server;

/// <summary>A place on the ground, in units of the zone. The server knows no heights: clients find them.</summary>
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

    public Spot TurnedAbout(Spot middle, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        var (x, z) = (X - middle.X, Z - middle.Z);
        return new Spot(middle.X + x * cos + z * sin, middle.Z - x * sin + z * cos);
    }

    private static ushort Tenths(float units) => (ushort)Math.Clamp(MathF.Round(units * 10), 0, ushort.MaxValue);
}
