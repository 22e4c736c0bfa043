using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A corner of a triangle.</summary>
/// <param name="U">The way around the shape; on a card, the place across its picture.</param>
/// <param name="V">The shade on the paint's ramp; on a card, the place down its picture.</param>
internal readonly record struct Corner(Vector3 Position, Vector3 Normal, float U, float V, Paint Paint, Binding Binding = default);
