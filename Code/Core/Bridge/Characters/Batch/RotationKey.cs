namespace Velquor.Core;

/// <summary>One key of eight rotation tracks, with the way to the next, which is worked out once when the skeleton is mirrored.</summary>
internal struct RotationKey
{
    public QuaternionLanes Value;
    public ArcLanes ToNext;
}
