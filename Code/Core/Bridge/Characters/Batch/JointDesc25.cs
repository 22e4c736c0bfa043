namespace Velquor.Core;

/// <summary>One joint of a mirrored skeleton.</summary>
internal struct JointDesc25
{
    /// <summary>The number of the parent, which is a lower one; −1 for the root.</summary>
    public int Parent;

    public int OrientCount;
    public KeyDesc25 Pos, Rot, Scale, Orient;
}
