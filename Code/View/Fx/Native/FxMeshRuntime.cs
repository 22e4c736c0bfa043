using System.Numerics;

namespace Velquor.View;

/// <summary>A part whose animated meshes turn, grow and fade.</summary>
public sealed partial class FxMeshRuntime : FxPartRuntime
{
    private ShapeInstance? _shape;
    private Vector3 _scaleVel;
    private Vector2 _uv;

    public override void Create(ZUFxPlayer owner, ZUFxPartAsset data)
    {
        base.Create(owner, data);
        if (data.shape)
            _shape = new ShapeInstance(data.shape, data.shapeMaterials, Go, "mesh", visible: false);
        Init();
    }

    public override void Init()
    {
        base.Init();
        (_scaleVel, _uv) = (Data.scaleVel, default);
        _shape?.ResetTextures();
    }

    public override void Hide() => _shape?.SetVisible(false);

    public override void Show() => _shape?.SetVisible(true);

    public override bool Tick(float dt)
    {
        if (!base.Tick(dt) || _shape is not { Asset: var shape })
            return false;
        var frame = CurrLife * Data.meshFps;
        if (shape.WholeFrames is > 0 and var whole)
            frame = Math.Min(frame, whole - 1);
        if (Data.textureMoveDir > 0)
            _uv += new Vector2(Data.u, Data.v) * dt;
        // Files are tuned to a growth that goes by the age, not by the length of the frame.
        _scaleVel += Data.scaleAccel * CurrLife;
        var scale = ((Data.hasUnitScale ? Data.unitScale : shape.scale) + _scaleVel * CurrLife) * TargetScale;
        Advance(dt);

        var heading = RotationBetween(out _, Vector3.UnitZ, Owner.direction);
        _shape.Apply(frame, heading * Turn(Data.rotVelocity * CurrLife), Vector3.Max(scale, default),
            Owner.BundlePos + Vector3.Transform(CurrPos, heading), new Color(1, 1, 1, FadeAlpha()), dt, _uv);
        return true;
    }

    /// <summary>Nothing to do: the renderers of the shape draw by themselves.</summary>
    public override void Render(Camera? cam)
    {
    }

    /// <summary>The turn about z, then x, then y, in radians.</summary>
    internal static Quaternion Turn(Vector3 angles) => Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
}
