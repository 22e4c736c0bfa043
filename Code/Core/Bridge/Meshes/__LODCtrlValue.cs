namespace Velquor.Core;

/// <summary>How many vertices a progressive mesh shall have at a distance.</summary>
public struct __LODCtrlValue(float distance, int vertices)
{
    public float fDist = distance;
    public int iNumVertices = vertices;
}
