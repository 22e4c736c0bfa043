using System.Runtime.Intrinsics;

namespace Velquor.Core;

/// <summary>A group of eight joints of a mirrored skeleton.</summary>
internal unsafe struct JointDesc25
{
    /// <summary>All bits are set for the joints whose orientation counts, because it has keys.</summary>
    public Vector256<float> Oriented;

    /// <summary>The number of each joint's parent, which is a lower one; −1 for the root.</summary>
    public fixed int Parent[JointState25.Lanes];

    /// <summary>Which of the skeleton's tracks are this group's: from the first to before the second.</summary>
    public int FirstTrack, EndTrack;
}
