namespace Velquor.Core;

/// <summary>Where a camera stands, what it sees and on which part of the screen.</summary>
public sealed class __CameraData
{
    public __Vector3 vEye;
    public __Vector3 vAt;
    public __Vector3 vUp;

    /// <summary>The vertical field of view in radians.</summary>
    public float fFOV;

    /// <summary>Width by height.</summary>
    public float fAspect;

    /// <summary>The near plane.</summary>
    public float fNP;

    /// <summary>The far plane.</summary>
    public float fFP;

    public __D3DViewport9 vp;

    public __Matrix44 mtxView = __Matrix44.GetIdentity();
    public __Matrix44 mtxViewInverse = __Matrix44.GetIdentity();
    public __Matrix44 mtxProjection = __Matrix44.GetIdentity();
}
