using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A point of a river or pond, 44 bytes in a file.</summary>
public readonly record struct WaterVertex(Vector3 Pos, Vector3 Normal, uint Color, Vector2 UV, Vector2 UV2);
