using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.View;

/// <summary>
/// Plays a converted effect at its entity, with meshes and renderers of the engine and without the game's effects manager. For scenes:
/// the game itself plays its effects through <see cref="FxPlayer"/>.
/// </summary>
[Order(late: 60)]
public sealed class ZUFxPlayer : Component
{
    private const float ShortDirection = 1e-6f, Opposite = -0.9999f;

    public ZUFxBundleAsset? bundle;
    public bool playOnEnable = true;

    /// <summary>Begins again after each run, once so many seconds have passed.</summary>
    public bool loop = true;
    public float loopDelay = 0.3f;

    /// <summary>Where the effect points.</summary>
    public Vector3 direction = Vector3.UnitZ;

    /// <summary>The size of the parts of an effect that grows with its target.</summary>
    public float targetScale = 1;

    /// <summary>Stands in for the effect's own speed when it is 0 or more.</summary>
    public float velocityOverride = -1;

    /// <summary>The entity flies along the direction while the effect plays.</summary>
    public bool moveAlongDirection;

    private readonly List<FxPartRuntime> _parts = [];
    private float _life, _restart = -1;
    private bool _live;
    private ZUFxBundleAsset? _built;

    public bool IsPlaying => _live;

    /// <summary>Seconds since the last start.</summary>
    public float Life => _life;

    public Vector3 BundlePos => Entity.Position;

    /// <summary>The turn from ahead to the direction. There is none to the opposite one: then vectors are negated.</summary>
    public Quaternion DirRotation { get; set; } = Quaternion.Identity;
    public bool DirFlip { get; set; }

    internal IReadOnlyList<FxPartRuntime> Parts => _parts;

    /// <summary>Makes the parts of the effect, unless they are there.</summary>
    public void Build()
    {
        if (ReferenceEquals(_built, bundle) && _parts.Count > 0)
            return;
        Teardown();
        _built = bundle;
        if (!bundle || !bundle.Playable)
            return;
        foreach (var part in bundle.parts)
        {
            if (RuntimeOf(part.type) is not { } runtime)
                continue;
            runtime.Create(this, part);
            _parts.Add(runtime);
        }
    }

    /// <summary>Starts from the beginning, also during a run. With the parts made, it allocates nothing.</summary>
    public void Trigger()
    {
        Build();
        _life = 0;
        _live = true;
        _restart = -1;
        UpdateDirection();
        foreach (var part in _parts)
        {
            part.Init();
            part.SetReady();
        }
    }

    /// <summary>Ends the run at once, or lets its live parts fade; those that wait still come.</summary>
    public void Stop(bool immediately)
    {
        if (!_live)
            return;
        if (immediately)
        {
            StopImmediate();
            return;
        }
        foreach (var part in _parts)
            part.Stop();
    }

    public void StopImmediate()
    {
        _live = false;
        foreach (var part in _parts)
        {
            part.Init();
            part.SetDead();
        }
    }

    public void Teardown()
    {
        foreach (var part in _parts)
            part.Destroy();
        _parts.Clear();
        _built = null;
    }

    public void Step(float dt)
    {
        if (!bundle)
            return;
        if (_live)
            Run(bundle, dt);
        else if (loop)
            Rest(dt);
    }

    /// <summary>Has all parts draw themselves for the main camera.</summary>
    public void RenderParts()
    {
        var camera = Camera.Main;
        foreach (var part in _parts)
            part.Render(camera);
    }

    public void UpdateDirection()
    {
        var heading = direction.LengthSquared() > ShortDirection ? FxPartRuntime.Normalized(direction) : Vector3.UnitZ;
        DirFlip = heading.Z < Opposite;
        DirRotation = DirFlip ? Quaternion.Identity : Num.Arc(Vector3.UnitZ, heading);
    }

    /// <summary>Turns a vector of the effect into the world.</summary>
    public Vector3 ToAbsolute(Vector3 v) => DirFlip ? -v : Vector3.Transform(v, DirRotation);

    protected override void OnEnable()
    {
        Build();
        if (playOnEnable)
            Trigger();
    }

    protected override void OnUpdate() => Step(Clock.Delta);

    protected override void OnLateUpdate() => RenderParts();

    protected override void OnDisable() => StopImmediate();

    protected override void OnDestroy() => Teardown();

    private static FxPartRuntime? RuntimeOf(FxPartType type) => type switch
    {
        FxPartType.Particle => new FxParticlesRuntime(),
        FxPartType.Board => new FxBoardRuntime(),
        FxPartType.Mesh => new FxMeshRuntime(),
        FxPartType.BottomBoard => new FxBottomBoardRuntime(),
        _ => null,
    };

    private void Run(ZUFxBundleAsset effect, float dt)
    {
        _life += dt;
        if (moveAlongDirection)
            Entity.Position += ToAbsolute(Vector3.UnitZ) * (velocityOverride >= 0 ? velocityOverride : effect.velocity) * dt;
        if (!_parts.Exists(static part => part.State != FxPartState.Dead) || (effect.life0 != 0 && _life > effect.life0))
        {
            StopImmediate();
            return;
        }
        foreach (var part in _parts)
        {
            if (part.Data.startTime <= _life && part.State == FxPartState.Ready)
                part.Start();
            part.Tick(dt);
        }
    }

    private void Rest(float dt)
    {
        if (_restart < 0)
            _restart = loopDelay;
        _restart -= dt;
        if (_restart <= 0)
            Trigger();
    }
}
