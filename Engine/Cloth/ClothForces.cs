namespace Ombra;

/// <summary>What acts on a cloth in one frame: gravity, wind, and the line and radius of its capsule, which is none at radius 0.</summary>
internal readonly record struct ClothForces(Vector3 Gravity, Vector3 Wind, float Turbulence, Vector3 Start, Vector3 Along, float Radius);
