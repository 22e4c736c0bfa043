namespace Velquor.Practice.Builder;

/// <summary>How finely a source is made into a mesh.</summary>
/// <param name="SideShare">The share of its sides that a loft keeps.</param>
/// <param name="Smallest">A loft is left out when it is not this many metres thick.</param>
/// <param name="Flattest">A ring is left out when the loft changes by less than this many metres without it.</param>
internal sealed record Detail(float SideShare, float Smallest, float Flattest)
{
    public static readonly Detail Full = new(1, 0, 0);

    /// <summary>The four levels of a figure, the finest first.</summary>
    public static readonly Detail[] Levels = [Full, new(.8f, .009f, .005f), new(.6f, .032f, .02f), new(.45f, .05f, .045f)];

    public int Sides(int sides) => Math.Max(Math.Min(sides, 4), (int)MathF.Round(sides * SideShare));
}
