namespace Velquor.Core;

/// <summary>A box of falling particles at the height of the eye. One that leaves it comes back in on the other side.</summary>
public class CQ7GlobalEffect : CQ7Transform
{
    private const int FadingIn = 1, FadingOut = -1;

    /// <summary>Hears after each tick how many particles are falling.</summary>
    public static Action<CQ7GlobalEffect, int>? HostTick;

    public int m_iVC;
    public IDirect3DVertexBuffer9? m_pVB;
    public uint m_dwEffectType;
    public bool m_bActive;

    /// <summary>The length of the fade in seconds, and how much of it has passed.</summary>
    public float m_fFadeTime, m_fFadeTimeCur;

    public int m_iFadeMode;
    public float m_fWidth, m_fHeight;
    public __Vector3 m_vVelocity;

    public void SetActive(bool active) => m_bActive = active;

    public bool IsActive() => m_bActive;

    public uint EffectType() => m_dwEffectType;

    public float Width() => m_fWidth;

    public float Height() => m_fHeight;

    public __Vector3 Velocity() => m_vVelocity;

    public void SetVelocity(__Vector3 velocity) => m_vVelocity = velocity;

    public virtual int ParticleCount() => 0;

    public virtual float ParticleSize() => 0;

    public void FadeSet(float seconds, bool fadeIn)
    {
        m_fFadeTime = seconds;
        m_fFadeTimeCur = 0;
        m_iFadeMode = fadeIn ? FadingIn : FadingOut;
    }

    /// <summary>Whether it has faded out.</summary>
    public bool NeedDelete() => m_iFadeMode == FadingOut && m_fFadeTimeCur >= m_fFadeTime;

    /// <summary>Only moves the box: the host draws the weather.</summary>
    public void Render(__Vector3 position) => PosSet(position);

    public override void Tick(float frame)
    {
        base.Tick(frame);
        if (m_iFadeMode != 0 && m_fFadeTime > 0)
            m_fFadeTimeCur = Math.Min(m_fFadeTimeCur + s_fSecPerFrm, m_fFadeTime);
        if (m_bActive && m_pVB != null && FallingCount() is > 0 and var count)
        {
            Move(count);
            HostTick?.Invoke(this, count);
        }
    }

    public override void Release()
    {
        m_pVB?.Release();
        m_pVB = null;
        m_iVC = 0;
        m_bActive = false;
        m_fFadeTime = 0;
        m_fFadeTimeCur = 0;
        m_iFadeMode = 0;
        m_fWidth = 0;
        m_fHeight = 0;
        m_vVelocity = default;
        base.Release();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    /// <summary>Moves the first so many particles on by a frame.</summary>
    protected virtual void Move(int count)
    {
    }

    /// <summary>Starts afresh, fading in, and gives the number of particles for the box: none without a device.</summary>
    protected int Begin(float density, float width, float height, __Vector3 velocity, float fadeSeconds)
    {
        if (s_lpD3DDev == null)
            return 0;
        Release();
        FadeSet(fadeSeconds, fadeIn: true);
        m_fWidth = width;
        m_fHeight = height;
        m_vVelocity = velocity;
        return Math.Max(0, FloatToInt.Truncate(width * width * height * density));
    }

    /// <summary>Makes the vertex buffer and gives what it holds; nothing when there is none.</summary>
    protected T[] CreateVertices<T>(int count, uint format) where T : struct
    {
        const int managedPool = 1;
        if (count > 0)
            s_lpD3DDev?.CreateVertexBuffer(count * System.Runtime.CompilerServices.Unsafe.SizeOf<T>(), 0, format, managedPool, out m_pVB);
        if (m_pVB == null)
            return [];
        var vertices = new T[m_iVC = count];
        m_pVB.Vertices = vertices;
        return vertices;
    }

    protected __Vector3 RandomPlace() => new(RandomAcross(m_fWidth), RandomAcross(m_fHeight), RandomAcross(m_fWidth));

    /// <summary>Lets a particle fall for a frame; true when it left the box at the bottom and starts again somewhere else.</summary>
    protected bool Fall(ref __Vector3 place)
    {
        place += m_vVelocity * s_fSecPerFrm;
        var eye = s_CameraData.vEye.y;
        var fellOut = place.y < eye - m_fHeight / 2;
        place.y = eye + Wrapped(place.y - eye, m_fHeight);
        (place.x, place.z) = fellOut ? (RandomAcross(m_fWidth), RandomAcross(m_fWidth)) : (Wrapped(place.x, m_fWidth), Wrapped(place.z, m_fWidth));
        return fellOut;
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => HostTick = null;

    private static float RandomAcross(float size) => (Q7SkyBridgeCrt.Share() - 0.5f) * size;

    private static float Wrapped(float offset, float size) => offset - size * MathF.Round(offset / size);

    private int FallingCount()
    {
        var faded = m_fFadeTimeCur < m_fFadeTime ? m_fFadeTimeCur / m_fFadeTime : 1;
        return (int)((m_iFadeMode == FadingOut ? 1 - faded : faded) * ParticleCount());
    }
}
