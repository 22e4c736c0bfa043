namespace Ombra;

/// <summary>
/// Where a picture lacks columns because they are all alike: panels are plain between their edges, and so one takes no more room than its corners.
/// The columns on both sides of the seam are like those that it stands for.
/// </summary>
/// <param name="At">How many columns lie left of it.</param>
/// <param name="Width">How many are missing.</param>
public readonly record struct Seam(float At, float Width)
{
    /// <summary>Where a place in the whole picture lies among the columns that are there.</summary>
    internal float Kept(float x) => x <= At ? x : Math.Max(At, x - Width);

    /// <summary>The seam as a part of the picture has it, given by its left edge and its width.</summary>
    internal Seam Within(float left, float width)
    {
        float from = Math.Clamp(At - left, 0, width), to = Math.Clamp(At + Width - left, 0, width);
        return new Seam(from, to - from);
    }
}
