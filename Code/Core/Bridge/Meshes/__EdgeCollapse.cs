namespace Velquor.Core;

/// <summary>One step between two levels of detail of a progressive mesh.</summary>
public struct __EdgeCollapse
{
    /// <summary>Indices that the collapse drops from the end of the list.</summary>
    public int NumIndicesToLose;

    /// <summary>How many of the mesh's index changes are this step's.</summary>
    public int NumIndicesToChange;

    /// <summary>Vertices that the collapse drops from the end of the list.</summary>
    public int NumVerticesToLose;

    /// <summary>The first of its index changes.</summary>
    public int iIndexChanges;

    /// <summary>The vertex that the changed indices name after the collapse.</summary>
    public int CollapseTo;

    /// <summary>The level never rests right before this step.</summary>
    public bool bShouldCollapse;
}
