using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>Where a vertex of a skin stands at rest, and the joints that move it. Only two joints or more have weights.</summary>
public readonly record struct Q7SkinVertex(Vector3 Origin, int[] Joints, float[]? Weights = null);
