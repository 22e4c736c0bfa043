using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A round piece of ground.</summary>
/// <param name="Height">How deep a pond is, or how high a rise.</param>
internal readonly record struct Oval(Vector2 Middle, Vector2 Radii, float Height)
{
    /// <summary>0 in the middle, 1 on the edge.</summary>
    public float Reach(Vector2 at) => ((at - Middle) / Radii).Length();
}
