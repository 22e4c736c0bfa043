namespace Ombra;

/// <summary>One draw call with everything that it needs.</summary>
internal readonly record struct GpuDraw(int Vertices, int Indices, int Start, int Count, int BaseVertex, int Instances, MeshKind Kind, Material Material);
