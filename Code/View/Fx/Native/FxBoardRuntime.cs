/*
 * Draws one textured quad whose corners are worked out anew at each Render from place, size, spin
 * and camera. Create takes the fixed tilt from the asset, Init loads the starting sizes, and Tick
 * lets them grow. Render moves the board toward the eye and then either stands it upright or turns
 * it to the camera; both ways end in Place, which fills _verts.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>A picture that faces the camera, or stands upright and turns toward it.</summary>
public sealed class FxBoardRuntime : FxPictureRuntime
{
    private const float UsualNear = 0.3f, NearMargin = 0.1f;

    /// <summary>
    /// Clockwise from the upper left. UnitUV and Triangles follow this order, and StandUpright
    /// relies on 3 lying below 0 and 2 below 1.
    /// </summary>
    internal static readonly Vector3[] Unit = [new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0), new(-0.5f, -0.5f, 0)];
    internal static readonly Vector2[] UnitUV = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
    internal static readonly int[] Triangles = [0, 1, 2, 0, 2, 3];

    private readonly Vector3[] _verts = new Vector3[4];
    private float _sizeX, _sizeY, _scaleVelX, _scaleVelY;
    private Quaternion _tilt;

    public override void Create(ZUFxPlayer owner, ZUFxPartAsset data)
    {
        // Only the turn of the matrix is kept; one that cannot be decomposed gives no tilt.
        _tilt = Num.IsPlace(data.boardRot) && Matrix4x4.Decompose(data.boardRot, out _, out var turn, out _) ? turn : Quaternion.Identity;
        base.Create(owner, data);
    }

    public override void Init()
    {
        base.Init();
        _sizeX = Data.sizeX;
        _sizeY = Data.sizeY;
        _scaleVelX = Data.scaleVelX;
        _scaleVelY = Data.scaleVelY;
    }

    public override bool Tick(float dt)
    {
        if (!base.Tick(dt))
            return false;
        // Speed changes before size: from speed 0, an acceleration of 2 over 0.5 s gives speed 1
        // and adds 0.5 to the size.
        _scaleVelX += Data.scaleAccelX * dt;
        _scaleVelY += Data.scaleAccelY * dt;
        _sizeX += _scaleVelX * dt;
        _sizeY += _scaleVelY * dt;
        return true;
    }

    public override void Render(Camera? cam)
    {
        if (!HasPicture())
            return;
        var place = Owner.BundlePos + Owner.ToAbsolute(CurrPos);
        var toEye = (cam ? cam.Entity.Position : default) - place;
        // With radius 2 and the eye 10 away, the board moves 2 toward it. With the eye 1 away, it
        // lands just beyond the near plane.
        var pull = Pull(toEye, cam);
        var size = new Vector3(_sizeX, _sizeY, 0) * TargetScale;
        // The angle comes from the age, not from a running sum, so the length of the ticks does
        // not matter.
        var spin = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, CurrLife * Data.rotVelocity.X);
        if (Data.rotateOnlyY)
            StandUpright(place + pull with { Y = 0 }, Yaw(toEye), spin, size);
        else
            FaceCamera(place, pull, cam ? cam.Entity.Rotation : Quaternion.Identity, spin, size);
        Draw(_verts, UnitUV, Triangles);
    }

    /// <summary>
    /// Height is ignored. An eye at (0, -5) in X and Z gives 0, one at (1, -1) gives -45 degrees.
    /// With Z at 0 the side is chosen by the sign of X.
    /// </summary>
    private static float Yaw(Vector3 toEye) =>
        toEye.Z != 0 ? -MathF.Atan2(toEye.X, -toEye.Z) : toEye.X >= 0 ? -MathF.PI / 2 : MathF.PI / 2;

    // A camera within the radius keeps the board in front of itself.
    private Vector3 Pull(Vector3 toEye, Camera? cam) => toEye.Length() <= Data.radius
        ? toEye + (cam ? cam.Entity.Forward : Vector3.UnitZ) * ((cam ? cam.Near : UsualNear) + NearMargin)
        : Normalized(toEye) * Data.radius;

    private void StandUpright(Vector3 middle, float yaw, Quaternion spin, Vector3 size)
    {
        Place(middle, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw) * spin, size);
        if (!Data.onGround)
            return;
        var ground = ZUFxGround.Height(middle.X, middle.Z, middle.Y);
        // The upper corners move first, because they need the old heights of the lower ones: with
        // 6 over 4 and ground at 1, the upper becomes 3 and the lower 1.
        _verts[0].Y += ground - _verts[3].Y;
        _verts[1].Y += ground - _verts[2].Y;
        _verts[2].Y = _verts[3].Y = ground;
    }

    private void FaceCamera(Vector3 place, Vector3 pull, Quaternion facing, Quaternion spin, Vector3 size)
    {
        var middle = place + pull;
        // Ground height replaces the height of place, while the pull stays: place 5, pull 0.5,
        // ground 3 and height 2 without tilt give 3 + 0.5 + 1 = 4.5.
        if (Data.onGround)
            middle.Y += ZUFxGround.Height(middle.X, middle.Z, middle.Y) - place.Y + Vector3.Transform(Vector3.UnitY * size.Y / 2, _tilt).Y;
        Place(middle, facing * spin, size);
    }

    private void Place(Vector3 middle, Quaternion turn, Vector3 size)
    {
        // The right factor acts first, so a corner is tilted, then spun, then turned to the
        // camera.
        turn *= _tilt;
        for (var i = 0; i < _verts.Length; i++)
            _verts[i] = middle + Vector3.Transform(Unit[i] * size, turn);
    }
}
