using System.Numerics;

namespace Velquor.View;

/// <summary>Finds the point of the world that the game's camera shows at a pixel and depth.</summary>
internal sealed class FxUnprojection
{
    // What lies exactly on the near or far plane might be clipped.
    private const float NearestDepth = 0.00001f, FarthestDepth = 0.99999f;
    private const float SmallestW = 1e-12f;

    private int _frame = -1;
    private bool _valid;
    private Matrix4x4 _inverse;
    private __D3DViewport9 _viewport;

    /// <summary>Reads the camera, once a frame; false when it shows nothing.</summary>
    public bool Prepare()
    {
        if (_frame == Clock.Frame)
            return _valid;
        var camera = CQ7Base.s_CameraData;
        (_frame, _viewport) = (Clock.Frame, camera.vp);
        var toClip = OmbraChrVisual.ToOmbra(camera.mtxView) * OmbraChrVisual.ToOmbra(camera.mtxProjection);
        return _valid = _viewport is { Width: not 0, Height: not 0 } && Matrix4x4.Invert(toClip, out _inverse) && FxGeometry.IsFinite(_inverse);
    }

    /// <summary>NaN when there is no such point.</summary>
    public Vector3 ToWorld(float x, float y, float z)
    {
        var range = _viewport.MaxZ > _viewport.MinZ ? _viewport.MaxZ - _viewport.MinZ : 1;
        var clip = new Vector3(
            2 * (x + 0.5f - _viewport.X) / _viewport.Width - 1,
            1 - 2 * (y + 0.5f - _viewport.Y) / _viewport.Height,
            Math.Clamp((z - _viewport.MinZ) / range, NearestDepth, FarthestDepth));
        var point = Vector4.Transform(clip, _inverse);
        return MathF.Abs(point.W) <= SmallestW ? Vector3.NaN : point.AsVector3() / point.W;
    }
}
