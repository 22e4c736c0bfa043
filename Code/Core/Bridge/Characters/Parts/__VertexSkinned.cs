namespace Velquor.Core;

/// <summary>Where a position of a skin lies in the bind pose, and which joints move it.</summary>
public struct __VertexSkinned
{
    public __Vector3 vOrigin;

    /// <summary>The number of joints.</summary>
    public int nAffect;

    /// <summary>This and the weights are shared with other vertices of the skin.</summary>
    public int[]? pnJoints;

    /// <summary>Only with two joints or more: a single one has the weight 1.</summary>
    public float[]? pfWeights;
}
