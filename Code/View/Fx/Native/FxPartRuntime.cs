using System.Numerics;

namespace Velquor.View;

/// <summary>
/// A part of an effect while a <see cref="ZUFxPlayer"/> has it. It is made once and begins anew with each run. Its time goes through
/// fade-in, life and fade-out.
/// </summary>
public abstract class FxPartRuntime
{
    /// <summary>The squared length up to which a vector points nowhere.</summary>
    private protected const float NoDirection = 1e-8f;

    private const float ShortVector = 1e-5f, NoAxis = 1e-10f;

    private static readonly int s_frame = Shader.Id("_Frame");

    public ZUFxPartAsset Data = null!;
    public ZUFxPlayer Owner = null!;
    public FxPartState State;

    /// <summary>Seconds since the part started.</summary>
    public float CurrLife;

    /// <summary>How the part moves, and where it is, as seen from the player.</summary>
    public Vector3 CurrVelocity, CurrPos;

    public Entity Go = null!;
    public readonly MaterialBlock Mpb = new();

    // Those of parts that draw corners of their own; meshes have renderers in their shape
    public MeshRenderer? Mr;
    public Mesh? Mesh;

    /// <summary>The age at which the fade-out ends.</summary>
    protected float WholeLife => Data.fadeIn + Data.life + Data.fadeOut;

    protected float TargetScale => Owner.bundle is { dependScale: true } ? Owner.targetScale : 1;

    protected bool IsRunning => State is FxPartState.Live or FxPartState.Dying;

    public virtual void Create(ZUFxPlayer owner, ZUFxPartAsset data)
    {
        (Owner, Data) = (owner, data);
        Go = new Entity($"part{data.slot}_{data.type}", owner.Entity) { NoClone = true };
        Init();
    }

    /// <summary>Ends the part with all that it has in the scene.</summary>
    public void Destroy()
    {
        Mesh?.Destroy();
        Go.Destroy();
    }

    /// <summary>Goes back to the start. The first call comes before a derived part has all it needs.</summary>
    public virtual void Init()
    {
        CurrLife = 0;
        CurrVelocity = Data.velocity;
        CurrPos = Data.pos;
    }

    public void Start()
    {
        State = FxPartState.Live;
        Show();
    }

    /// <summary>Begins the fade-out of a live part.</summary>
    public void Stop()
    {
        if (State == FxPartState.Live)
            (State, CurrLife) = (FxPartState.Dying, Data.life + Data.fadeIn);
    }

    /// <summary>Whether a dying part has nothing more to show.</summary>
    public virtual bool IsDead() => CurrLife >= WholeLife;

    public virtual void Hide() => Mr?.Off = true;

    public virtual void Show() => Mr?.Off = false;

    /// <summary>Goes on by some seconds; false when the part does not run.</summary>
    public virtual bool Tick(float dt)
    {
        if (!IsRunning)
            return false;
        CurrLife += dt;
        if (Data.life > 0 && CurrLife >= Data.life + Data.fadeIn)
            Stop();
        if (State != FxPartState.Dying || !IsDead())
            return true;
        Init();
        SetDead();
        return false;
    }

    /// <summary>Draws the part as it is now, for a camera or for none.</summary>
    public abstract void Render(Camera? cam);

    public void SetReady()
    {
        State = FxPartState.Ready;
        Hide();
    }

    public void SetDead()
    {
        State = FxPartState.Dead;
        Hide();
    }

    /// <summary>The shortest turn of one direction onto another. Opposite ones have none: vectors are then to be negated.</summary>
    public static Quaternion RotationBetween(out bool flip, Vector3 from, Vector3 to)
    {
        flip = false;
        if (from.LengthSquared() < NoDirection || to.LengthSquared() < NoDirection)
            return Quaternion.Identity;
        (from, to) = (Normalized(from), Normalized(to));
        if (Vector3.Cross(from, to).LengthSquared() >= NoAxis)
            return Num.Arc(from, to);
        flip = Vector3.Dot(from, to) < 0;
        return Quaternion.Identity;
    }

    /// <summary>Turns a vector as +z is turned onto a direction.</summary>
    internal static Vector3 Along(Vector3 direction, Vector3 vector)
    {
        var turn = RotationBetween(out var flip, Vector3.UnitZ, direction);
        return flip ? -vector : Vector3.Transform(vector, turn);
    }

    /// <summary>The vector with length 1; zero for one that has next to none.</summary>
    internal static Vector3 Normalized(Vector3 vector) => vector.Length() is > ShortVector and var length ? vector / length : default;

    protected void Advance(float dt)
    {
        CurrVelocity += Data.acceleration * dt;
        CurrPos += CurrVelocity * dt;
    }

    protected float FadeAlpha()
    {
        if (State == FxPartState.Dying)
            return Data.fadeOut > 0 ? Math.Clamp((WholeLife - CurrLife) / Data.fadeOut, 0, 1) : 0;
        return Data.fadeIn > 0 ? Math.Clamp(CurrLife / Data.fadeIn, 0, 1) : 1;
    }

    /// <summary>The number of the picture to show; without a loop it runs on past the last one.</summary>
    protected int TexIndex(bool loopTex)
    {
        if (Data.numTex < 1)
            return 0;
        var i = (int)(CurrLife * Data.texFps);
        return loopTex ? (i % Data.numTex + Data.numTex) % Data.numTex : i;
    }

    protected void ApplyFrame(int index)
    {
        if (!Mr)
            return;
        Mpb.SetFloat(s_frame, index);
        Mr.Block = Mpb;
    }

    /// <summary>Gives the part a mesh whose corners lie in the world, wherever the player goes.</summary>
    protected void EnsureQuadRenderer()
    {
        if (Mr)
            return;
        Go.OwnSpace = true;
        Mesh = new Mesh { Name = "fx", Dynamic = true };
        Mr = Go.Add<MeshRenderer>();
        Mr.Mesh = Mesh;
        Mr.Shared = Data.material;
        Mr.Shadow = Shadow.Off;
        Mr.Receives = false;
    }
}
