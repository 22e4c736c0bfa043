namespace Ombra;

/// <summary>
/// Where a picture lacks columns or rows because those on both sides tell what they are: panels are plain between their edges, or shaded
/// evenly, and so one takes no more room than its corners.
/// </summary>
/// <param name="At">How many lie before it.</param>
/// <param name="Width">How many are missing.</param>
public readonly record struct Seam(float At, float Width)
{
    // Colours run from the middle of the last pixel before the seam to the middle of the first one behind it.
    private float Start => Width > 0 ? At - 0.5f : At;

    private float End => Width > 0 ? At + Width + 0.5f : At;

    /// <summary>Where a place in the whole picture lies among the pixels that are there.</summary>
    internal float Kept(float at) => at <= Start ? at : at >= End ? at - Width : Start + (at - Start) / (Width + 1);

    /// <summary>The seam as a part of the picture has it, given by where it begins and how long it is.</summary>
    internal Seam Within(float from, float length)
    {
        float start = Math.Clamp(At - from, 0, length), end = Math.Clamp(At + Width - from, 0, length);
        return new Seam(start, end - start);
    }

    /// <summary>Cuts a part of the picture before and behind the seam; the ends are shares of the part, and those of an empty piece are the same.</summary>
    internal void Cut(Span<float> ends, float from, float length)
    {
        ends[0] = 0;
        ends[1] = Math.Clamp((Start - from) / length, 0, 1);
        ends[2] = Math.Clamp((End - from) / length, 0, 1);
        ends[3] = 1;
    }
}
