using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>Where a bird circles.</summary>
internal sealed record Flight(Thing Bird, Vector2 Middle, float Height, float Radius, float Speed);
