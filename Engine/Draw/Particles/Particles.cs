namespace Ombra;

/// <summary>Small pictures that face the view, born in a box and carried by their speed, gravity and noise. All are one draw.</summary>
[Order(late: 80)]
public sealed partial class Particles : Renderer
{
    private const float EarthGravity = 9.81f;

    private Particle[] particles = [];
    private float played, owed;
    private Box box;

    // Particles are as much larger and faster as their entity is scaled.
    private float scale = 1;

    /// <summary>Emits without end; else for <see cref="Duration"/> seconds after <see cref="Play"/>.</summary>
    [Stored] public bool Looping { get; set; } = true;
    [Stored] public float Duration { get; set; } = 5;

    /// <summary>Plays whenever it is switched on; read then, so set it on an inactive entity or in a template.</summary>
    [Stored] public bool PlayOnStart { get; set; }

    /// <summary>Particles stay in the world when the entity moves on.</summary>
    [Stored] public bool World { get; set; }

    /// <summary>No more than these live at once.</summary>
    [Stored] public int Most { get; set; } = 1000;

    /// <summary>Particles a second.</summary>
    [Stored] public float Rate { get; set; } = 10;

    [Stored] public float Lifetime { get; set; } = 5;
    [Stored] public float Speed { get; set; } = 5;
    [Stored] public float Size { get; set; } = 1;
    [Stored] public Color Color { get; set; } = Color.White;

    /// <summary>The share of the earth's pull.</summary>
    [Stored] public float Gravity { get; set; }

    /// <summary>The box in which they are born, along the entity's own axes.</summary>
    [Stored] public Vector3 ShapeSize { get; set; }

    /// <summary>Degrees that turn the direction in which they start away from +z: (90, 0, 0) is down. The box does not turn.</summary>
    [Stored] public Vector3 ShapeAngles { get; set; }

    /// <summary>The speed of the eddies that push them about; 0 = none.</summary>
    [Stored] public float Noise { get; set; }

    /// <summary>Eddies in a unit of length.</summary>
    [Stored] public float NoiseFrequency { get; set; } = 0.5f;

    /// <summary>Drawn along their motion, as long as size times <see cref="LengthScale"/> plus speed times <see cref="VelocityScale"/>.</summary>
    [Stored] public bool Stretched { get; set; }
    [Stored] public float VelocityScale { get; set; }
    [Stored] public float LengthScale { get; set; } = 1;

    /// <summary>Among transparent things it counts as this much further away.</summary>
    [Stored] public float SortShift { get; set; }

    /// <summary>Whether it emits.</summary>
    public bool Playing { get; private set; }

    public int Count { get; private set; }

    /// <summary>Whether it emits or has particles left.</summary>
    public bool AnyAlive => Playing || Count > 0;

    public override Box WorldBox => Count == 0 ? base.WorldBox : World ? box : box.Transformed(Entity.ToWorld);

    public void Play()
    {
        if (!Playing)
        {
            Playing = true;
            played = 0;
            owed = 0;
        }
    }

    /// <summary>Those that were born live on to their end.</summary>
    public void StopEmitting() => Playing = false;

    /// <summary>Takes all particles away; emitting goes on.</summary>
    public void Clear() => Count = 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnStart)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (Playing, Count) = (false, 0);
    }

    protected override void OnLateUpdate()
    {
        if (!AnyAlive)
            return;
        scale = MathF.Abs(Entity.WorldScale.X);
        var pull = new Vector3(0, -EarthGravity * Gravity, 0);
        if (!World)
            pull = Vector3.TransformNormal(pull, Entity.ToLocal);
        Move(Clock.Delta, pull);
        if (Playing)
            Bear(Clock.Delta, pull);
        MeasureBox();
    }

    private void Move(float seconds, Vector3 pull)
    {
        var time = (float)(Clock.Now % (1000 * Math.Tau));
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Advance(seconds, pull);
            if (Noise != 0)
                particle.Place += Eddy(particle.Place * (NoiseFrequency * MathF.Tau), time) * (Noise * seconds);
            if (particle.Left <= 0)
                particle = particles[--Count];
        }
    }

    // Each axis is pushed by waves along the other two, so particles swirl and never gather.
    private static Vector3 Eddy(Vector3 at, float time) =>
        0.5f * (Vector3.Sin(new Vector3(at.Y, at.Z, at.X) + new Vector3(time))
            + Vector3.Cos(0.7f * new Vector3(at.Z, at.X, at.Y) - new Vector3(time)));

    private void Bear(float seconds, Vector3 pull)
    {
        owed += Math.Max(0, Rate) * (Looping ? seconds : Math.Clamp(Duration - played, 0, seconds));
        played += seconds;
        if (!Looping && played >= Duration)
            Playing = false;
        var born = Math.Clamp((int)owed, 0, Math.Max(0, Most - Count));
        owed -= MathF.Floor(owed);
        if (Count + born > particles.Length)
            Array.Resize(ref particles, Math.Min(Most, 2 * (Count + born)));

        var place = World ? Entity.ToWorld : Matrix4x4.Identity;
        var turn = (World ? Entity.Rotation : Quaternion.Identity) * Num.Euler(ShapeAngles.X, ShapeAngles.Y, ShapeAngles.Z);
        var velocity = Vector3.Transform(Vector3.UnitZ, turn) * (World ? Speed * scale : Speed);
        for (var i = 0; i < born; i++)
        {
            var inBox = new Vector3(Random.Shared.NextSingle(), Random.Shared.NextSingle(), Random.Shared.NextSingle()) - new Vector3(0.5f);
            ref var particle = ref particles[Count++];
            particle = new Particle { Place = Vector3.Transform(inBox * ShapeSize, place), Velocity = velocity, Left = Lifetime };
            // Spread over the frame, or slow frames would make rain fall in sheets.
            particle.Advance(seconds * i / born, pull);
        }
    }

    private void MeasureBox()
    {
        Vector3 least = new(float.MaxValue), most = new(float.MinValue);
        float fastest = 0;
        foreach (ref readonly var particle in particles.AsSpan(0, Count))
        {
            (least, most) = (Vector3.MinNative(least, particle.Place), Vector3.MaxNative(most, particle.Place));
            fastest = Math.Max(fastest, particle.Velocity.LengthSquared());
        }
        if (Count > 0)
            box = new Box((least + most) / 2, (most - least) / 2 + new Vector3(Math.Max(Width, LengthAt(MathF.Sqrt(fastest)))));
    }

    private float Width => Size * scale;

    private float LengthAt(float speed) => Stretched ? Width * LengthScale + speed * VelocityScale : Width;

    private struct Particle
    {
        internal Vector3 Place, Velocity;

        // Seconds to live.
        internal float Left;

        internal void Advance(float seconds, Vector3 pull)
        {
            Place += (Velocity + pull * (seconds / 2)) * seconds;
            Velocity += pull * seconds;
            Left -= seconds;
        }
    }
}
