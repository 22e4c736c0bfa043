namespace Velquor.Core;

/// <summary>A value that fades to another, in steps of a good tenth of a second.</summary>
public abstract class SkyFade<T>(T first) : CQ7Base where T : struct, IEquatable<T>
{
    private const float StepSeconds = 0.1f;

    private T _previous = first;

    /// <summary>The share of the fade that is done, and the share of a second; no rate while idle.</summary>
    private float m_fPercentage, m_fRate;

    /// <summary>The seconds since the last step.</summary>
    private float m_fTempSec;

    protected T Current { get; private set; } = first;

    protected T Next { get; private set; } = first;

    /// <summary>How far the fade has come, also after a jump that does not show yet.</summary>
    public T Reached => m_fRate == 0 ? Current : Between(_previous, Next, m_fPercentage);

    public void Tick()
    {
        if (m_fRate == 0 || (m_fTempSec += s_fSecPerFrm) <= StepSeconds)
            return;
        m_fPercentage += m_fTempSec * m_fRate;
        m_fTempSec = 0;
        if (m_fPercentage > 1)
            Finish();
        else
            Current = Between(_previous, Next, m_fPercentage);
    }

    /// <summary>Jumps to a share of the fade, which shows with the next step; 1 ends it at once.</summary>
    public void SetPercentage(float fraction)
    {
        if (fraction == 1)
            Finish();
        else if (fraction is >= 0 and < 1)
            (m_fPercentage, m_fTempSec) = (fraction, 0);
    }

    protected void Change(T next, float seconds)
    {
        Next = next;
        if (seconds > 0 && !next.Equals(Current))
        {
            _previous = Current;
            m_fPercentage = 0;
            m_fRate = 1 / seconds;
        }
        else
            Finish();
    }

    protected abstract T Between(T from, T to, float share);

    private void Finish()
    {
        Current = Next;
        _previous = Next;
        m_fPercentage = 0;
        m_fRate = 0;
        m_fTempSec = 0;
    }
}
