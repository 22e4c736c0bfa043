namespace Ombra;

public enum MeshKind { Triangles, Lines, Points }

/// <summary>A range of a mesh's indices that is drawn with one material.</summary>
public readonly record struct MeshPart(int Start, int Count, int BaseVertex = 0, MeshKind Kind = MeshKind.Triangles, Box Box = default);

/// <summary>How much one bone moves a vertex.</summary>
public readonly record struct BoneWeight(int Bone, float Weight);
