/*
 * Launches particles from a moving emitter and ages them. Each Tick sets the thinning limit, moves
 * the emitter, launches if the delay has passed and then steps the living particles. The emitter
 * is a free point or the centre of an animated shape; both ways leave its place in CurrPos and its
 * heading in _emitterDir, which Emit reads. Slots of the pool are reused: a particle at its end is
 * reset and thereby free again.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.View;

/// <summary>A pool of particles. Far from the camera fewer of them fly at a time.</summary>
public sealed partial class FxParticlesRuntime : FxPartRuntime
{
    private const float ThinnedDistance = 30;

    private P[] _ps = [];
    private float _createDelay;
    private Vector3 _emitterDir = Vector3.UnitZ, _prevShapePos, _shapePos;
    private int _numLod;
    private FxMeshRuntime.ShapeInstance? _shape;

    public override void Create(ZUFxPlayer owner, ZUFxPartAsset data)
    {
        // The base class already calls Init here, with the pool still empty and no shape; the call
        // at the end of this method does the full reset.
        base.Create(owner, data);
        EnsureQuadRenderer();
        _ps = new P[Math.Max(data.numParticle, 0)];
        MakeRoom();
        if (data.animKey && data.shape)
            _shape = new FxMeshRuntime.ShapeInstance(data.shape, data.shapeMaterials, Go, "emitter", visible: false);
        Init();
    }

    public override void Init()
    {
        base.Init();
        _shapePos = Data.pos;
        if (_shape != null)
            CurrPos = _prevShapePos = _shape.CenterPosLocal(_shapePos);
        _createDelay = Data.createDelay; // so that the first live frame emits
        foreach (ref var particle in _ps.AsSpan())
            ResetParticle(ref particle);
        Mesh?.Clear();
    }

    /// <summary>
    /// A dying part launches nothing more but runs on until its last particle is gone, whatever its
    /// age.
    /// </summary>
    public override bool IsDead() => AliveCount() == 0;

    public override bool Tick(float dt)
    {
        if (!base.Tick(dt))
            return false;
        _numLod = Threshold(Camera.Main is { } camera ? Vector3.Distance(camera.Entity.Position, Owner.BundlePos) : 0);
        _createDelay += dt;
        if (_shape != null)
            MoveShape(_shape, dt);
        else
            MoveFreely(dt);
        if (_createDelay >= Data.createDelay && State == FxPartState.Live)
        {
            _createDelay = 0;
            CreateParticles();
        }
        // New particles are stepped in the same tick, which gives them their world place and
        // colour before they are drawn.
        foreach (ref var particle in _ps.AsSpan())
        {
            if (particle.alive && !TickParticle(ref particle, dt))
                ResetParticle(ref particle);
        }
        return true;
    }

    public int AliveCount()
    {
        var count = 0;
        foreach (ref readonly var particle in _ps.AsSpan())
            count += particle.alive ? 1 : 0;
        return count;
    }

    /// <summary>Up to how many living particles more are launched: all close by, and a third from some distance on.</summary>
    internal int Threshold(float distance)
    {
        // With 90 particles the limit is 90 at distance 0, 60 at 15, and 30 from 30 on.
        var third = Data.numParticle / 3f;
        return (int)(distance > ThinnedDistance ? third : third + (ThinnedDistance - distance) / ThinnedDistance * (2 * third));
    }

    private void MoveFreely(float dt)
    {
        Advance(dt);
        _emitterDir = CurrVelocity.LengthSquared() > 0 ? Normalized(CurrVelocity) : Vector3.UnitZ;
    }

    // The shape repeats its tracks and carries the emitter along.
    private void MoveShape(FxMeshRuntime.ShapeInstance shape, float dt)
    {
        var (frame, whole) = (CurrLife * Data.meshFps, shape.Asset.WholeFrames);
        // Takes off the whole rounds: frame 95 of a track of 40 becomes 15.
        if (whole > 0)
            frame -= whole * MathF.Truncate(frame / whole);
        CurrVelocity += Data.acceleration * dt;
        _shapePos += CurrVelocity * dt;
        var turn = FxMeshRuntime.Turn(Data.rotVelocity * CurrLife);
        shape.Apply(frame, turn, new Vector3(TargetScale), Owner.BundlePos + _shapePos, Color.White, 0, default);
        CurrPos = shape.CenterPosLocal(_shapePos);
        // A way too short to have a direction is kept as it is; Emit then leaves the part's launch
        // direction unturned.
        var way = CurrPos - _prevShapePos;
        (_emitterDir, _prevShapePos) = (way.LengthSquared() > NoDirection ? Normalized(way) : way, CurrPos);
    }
}
