namespace Velquor.Practice.Builder;

/// <summary>How finely a source is made into a mesh.</summary>
/// <param name="SideShare">The share of its sides that a loft keeps.</param>
/// <param name="LeastSides">It keeps this many in any case.</param>
/// <param name="Smallest">A loft is left out when it is not this many metres thick.</param>
/// <param name="Flattest">Rings that change the outline by less than this many metres are left out, and lids hardly larger.</param>
internal sealed record Detail(float SideShare, int LeastSides, float Smallest, float Flattest)
{
    public static readonly Detail Full = new(1, 4, 0, 0);

    /// <summary>The four levels of a figure, the finest first.</summary>
    public static readonly Detail[] Levels = [Full, new(.8f, 4, .0075f, .009f), new(.58f, 4, .034f, .026f), new(.42f, 3, .054f, .045f)];

    public int Sides(int sides) => Math.Max(Math.Min(sides, LeastSides), (int)MathF.Round(sides * SideShare));
}
