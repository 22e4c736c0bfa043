using System.Numerics;

namespace Velquor.Core;

/// <summary>Where a camera stands, what it sees and on which part of the screen.</summary>
public sealed class __CameraData
{
    private const int FrustumPlanes = 6;

    // Of each plane the unit normal, which points inwards, and its distance.
    private readonly Plane[] _frustum = new Plane[FrustumPlanes];

    public __Vector3 vEye = new(15, 5, -15);
    public __Vector3 vAt;
    public __Vector3 vUp = new(0, 1, 0);

    /// <summary>The vertical field of view in radians.</summary>
    public float fFOV = MathUtils.DegreesToRadians(55);

    /// <summary>Width by height.</summary>
    public float fAspect = 4 / 3f;

    /// <summary>The near plane.</summary>
    public float fNP = 0.7f;

    /// <summary>The far plane.</summary>
    public float fFP = 512;

    /// <summary>The part of the screen that the camera fills.</summary>
    public __D3DViewport9 vp;

    public __Matrix44 mtxView;
    public __Matrix44 mtxViewInverse;
    public __Matrix44 mtxProjection;

    public __CameraData() => Update();

    /// <summary>Builds the matrices and the frustum from the other values.</summary>
    public void Update()
    {
        mtxView.LookAtLH(vEye, vAt, vUp);
        mtxViewInverse = mtxView.Inverse();
        mtxProjection.PerspectiveFovLH(fFOV, fAspect, fNP, fFP);

        var clip = mtxView.Simd * mtxProjection.Simd;
        var x = new Vector4(clip.M11, clip.M21, clip.M31, clip.M41);
        var y = new Vector4(clip.M12, clip.M22, clip.M32, clip.M42);
        var z = new Vector4(clip.M13, clip.M23, clip.M33, clip.M43);
        var w = new Vector4(clip.M14, clip.M24, clip.M34, clip.M44);
        _frustum[0] = Plane.Normalize(new Plane(w + x));
        _frustum[1] = Plane.Normalize(new Plane(w - x));
        _frustum[2] = Plane.Normalize(new Plane(w + y));
        _frustum[3] = Plane.Normalize(new Plane(w - y));
        _frustum[4] = Plane.Normalize(new Plane(z));
        _frustum[5] = Plane.Normalize(new Plane(w - z));
    }

    /// <summary>Whether no part of a sphere can be seen.</summary>
    public bool IsOutOfFrustum(__Vector3 centre, float radius)
    {
        if ((centre - vEye).Magnitude() > fFP + radius)
            return true;
        foreach (ref readonly var plane in _frustum.AsSpan())
        {
            if (Plane.DotCoordinate(plane, centre.Simd) < -radius)
                return true;
        }
        return false;
    }

    /// <summary>The ray from the eye through a pixel of the viewport; the direction's length is not 1.</summary>
    public void RayThrough(int x, int y, out __Vector3 origin, out __Vector3 direction) =>
        MathUtils._Convert2D_To_3DCoordinate(x, y, mtxView, mtxProjection, (int)vp.Width, (int)vp.Height, out origin, out direction);

    /// <summary>Takes every value of another camera.</summary>
    public void CopyFrom(__CameraData source)
    {
        vEye = source.vEye;
        vAt = source.vAt;
        vUp = source.vUp;
        fFOV = source.fFOV;
        fAspect = source.fAspect;
        fNP = source.fNP;
        fFP = source.fFP;
        vp = source.vp;
        mtxView = source.mtxView;
        mtxViewInverse = source.mtxViewInverse;
        mtxProjection = source.mtxProjection;
        source._frustum.CopyTo(_frustum, 0);
    }
}
