namespace Velquor.Core;

/// <summary>How a vertex of a river bobs.</summary>
public struct _RIVER_DIFF
{
    /// <summary>How far it rises with each step.</summary>
    public float fDiff;

    /// <summary>1 while that grows, −1 while it shrinks.</summary>
    public float fWeight;
}
