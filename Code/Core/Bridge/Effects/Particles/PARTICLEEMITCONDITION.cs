namespace Velquor.Core;

/// <summary>What a pattern of emission needs: the point where particles gather, or in the same bytes the angle by which they spread.</summary>
public struct PARTICLEEMITCONDITION
{
    public POINT3D vGatherPoint;

    /// <summary>The whole opening of the cone, in degrees.</summary>
    public float fEmitAngle
    {
        readonly get => vGatherPoint.x;
        set => vGatherPoint.x = value;
    }
}
