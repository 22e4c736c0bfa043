namespace Velquor.Core;

/// <summary>One fan of triangles in the vertices of a coarse patch.</summary>
public readonly record struct FANINFO(int NumFace, int NumVertex);
