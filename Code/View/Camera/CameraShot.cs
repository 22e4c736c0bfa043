using System.Numerics;

namespace Velquor.View;

/// <summary>Where a camera stands and how it looks; the field of view is in radians.</summary>
internal readonly record struct CameraShot(Vector3 Eye, Quaternion Turn, float FieldOfView)
{
    /// <summary>The shot a share of the way to another; it sets off and arrives slowly.</summary>
    public CameraShot Eased(CameraShot to, float share)
    {
        var weight = share * share * (3 - 2 * share);
        return new(Vector3.Lerp(Eye, to.Eye, weight), Quaternion.Slerp(Turn, to.Turn, weight), float.Lerp(FieldOfView, to.FieldOfView, weight));
    }
}
