using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A thing where it stands.</summary>
/// <param name="Turn">Degrees about the vertical.</param>
internal sealed record Placing(Thing Thing, Vector2 At, float Turn, float Size)
{
    /// <summary>Null for on the ground.</summary>
    public float? Y { get; init; }

    /// <summary>The number under which the server moves it, 0 for mere scenery.</summary>
    public int EventId { get; init; }
}
