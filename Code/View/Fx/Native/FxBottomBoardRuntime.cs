/*
 * Lays a fan of eight triangles over the ground, each corner at the height found beneath it, so
 * the picture bends with the terrain. Tick changes the size and then calls Drape, which stores the
 * corners; Render only draws what was stored and does not use the camera.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>A picture that lies on the ground and follows it.</summary>
public sealed class FxBottomBoardRuntime : FxPictureRuntime
{
    // The middle, then once around it.
    private static readonly Vector3[] s_unit =
    [
        new(0, 0, 0), new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0), new(-0.5f, 0, 0.5f), new(0, 0, 0.5f),
        new(0.5f, 0, 0.5f), new(0.5f, 0, 0), new(0.5f, 0, -0.5f), new(0, 0, -0.5f), new(-0.5f, 0, -0.5f),
    ];

    /// <summary>
    /// Static fields are set from top to bottom, so s_unit must stay above the fields built from
    /// it. Z runs against V: 0.5 gives 0 and -0.5 gives 1.
    /// </summary>
    private static readonly Vector2[] s_unitUV = Array.ConvertAll(s_unit, static corner => new Vector2(corner.X + 0.5f, 0.5f - corner.Z));
    /// <summary>
    /// With ten points k runs from 1 to 8, ending in 0, 8, 9. Point 9 repeats point 1 and closes
    /// the ring.
    /// </summary>
    private static readonly int[] s_triangles = [.. Enumerable.Range(1, s_unit.Length - 2).SelectMany(static k => new[] { 0, k, k + 1 })];

    private readonly Vector3[] _verts = new Vector3[s_unit.Length];

    // Where each corner asked for the ground last; it asks again only when it has moved.
    private readonly float[] _lastX = new float[s_unit.Length], _lastZ = new float[s_unit.Length];

    private float _sizeX, _sizeZ, _scaleVelX, _scaleVelZ;

    public override void Init()
    {
        base.Init();
        _sizeX = Data.sizeX;
        _sizeZ = Data.sizeZ;
        _scaleVelX = Data.scaleVelX;
        _scaleVelZ = Data.scaleVelZ;
        // NaN differs from every number, so the first Drape places all corners.
        Array.Fill(_lastX, float.NaN);
        Array.Fill(_lastZ, float.NaN);
    }

    public override bool Tick(float dt)
    {
        if (!base.Tick(dt))
            return false;
        _scaleVelX += Data.scaleAccelX * dt;
        _scaleVelZ += Data.scaleAccelY * dt;
        // Shrinking stops at 0: size 0.1 at speed -1 over 0.5 s gives 0 and not -0.4, which would
        // mirror the picture.
        _sizeX = Math.Max(0, _sizeX + _scaleVelX * dt);
        _sizeZ = Math.Max(0, _sizeZ + _scaleVelZ * dt);
        Drape();
        return true;
    }

    public override void Render(Camera? cam)
    {
        if (HasPicture())
            Draw(_verts, s_unitUV, s_triangles);
    }

    private void Drape()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, CurrLife * Data.rotVelocity.Y);
        // The height of the middle serves only the ground query; CurrPos adds just X and Z.
        var (middle, size) = (Owner.BundlePos, new Vector3(_sizeX, 0, _sizeZ) * TargetScale);
        for (var i = 0; i < _verts.Length; i++)
        {
            var corner = Vector3.Transform(s_unit[i] * size, turn);
            var (x, z) = (middle.X + CurrPos.X + corner.X, middle.Z + CurrPos.Z + corner.Z);
            // The new X and Z are stored while the corner is built, ready for the next comparison.
            // The gap lifts the corner off the ground.
            if (x != _lastX[i] || z != _lastZ[i])
                _verts[i] = new Vector3(_lastX[i] = x, ZUFxGround.Height(x, z, middle.Y) + Data.gap, _lastZ[i] = z);
        }
    }
}
