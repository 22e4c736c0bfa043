using System.Runtime.Intrinsics;

namespace Velquor.Core;

/// <summary>The tracks of one kind, rate and length in a group of joints. Their keys lie side by side, so one read samples them all.</summary>
internal struct KeyDesc25
{
    /// <summary>All bits are set for the joints that have such a track.</summary>
    public Vector256<float> Lanes;

    public JointTrack Kind;

    /// <summary>Where the keys begin among the skeleton's vectors or rotations.</summary>
    public int Offset;

    public int Count;

    /// <summary>Keys in a second.</summary>
    public float Rate;
}
