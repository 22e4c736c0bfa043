/*
 * Scatters white stars at random and moves the number shown towards a target at an even pace. Init
 * places them, SetStar fixes target and pace, and Tick turns the gathered frame time into whole
 * stars.
 */
namespace Velquor.Core;

/// <summary>The stars, which come out and go one by one, the brightest first in and last out.</summary>
public sealed class CQ7Star : CQ7Base
{
    public const int MaxStars = 200;

    private const float NearestStar = 2, DimmingPerStar = 0.635f;

    public readonly __VertexXyzColor[] m_Stars = new __VertexXyzColor[MaxStars];
    public int m_iCurNumStar, m_iNextNumStar;

    /// <summary>The seconds from one star to the next; 0 while their number stands.</summary>
    public float m_fAddTime;

    public bool m_bIncrease;

    private float _gathered;

    public void Init()
    {
        Release();
        for (var i = 0; i < MaxStars; i++)
        {
            __Vector3 place;
            do
                place = new __Vector3(Q7SkyBridgeCrt.Share() * 10 - 5, Q7SkyBridgeCrt.Share() * 10 - 2, Q7SkyBridgeCrt.Share() * 10 - 5);
            while (place.Magnitude() < NearestStar);
            // Alpha falls with the index, from 255 for the first star to 255 - 126 = 129 for the
            // last.
            m_Stars[i].Set(place.x, place.y, place.z, D3D9.D3DCOLOR_ARGB(255 - (int)(i * DimmingPerStar), 255, 255, 255));
        }
    }

    public int GetNumStar() => m_iCurNumStar;

    public void SetStar(int count, float seconds)
    {
        m_iNextNumStar = Math.Clamp(count, 0, MaxStars);
        // Written as a negation so that NaN, like zero or less, sets the number at once.
        if (!(seconds > 0))
            m_iCurNumStar = m_iNextNumStar;
        if (m_iNextNumStar != m_iCurNumStar)
            (m_fAddTime, m_bIncrease) = (seconds / Math.Abs(m_iNextNumStar - m_iCurNumStar), m_iNextNumStar > m_iCurNumStar);
    }

    public void Tick()
    {
        if (m_fAddTime == 0 || (_gathered += s_fSecPerFrm) <= m_fAddTime)
            return;
        // A long frame takes several steps: with 0.5 s per star, 1.2 s gives two and keeps 0.2 s.
        // The cap bounds the quotient before the cast.
        var steps = (int)Math.Min(_gathered / m_fAddTime, MaxStars);
        _gathered -= steps * m_fAddTime;
        m_iCurNumStar += m_bIncrease ? steps : -steps;
        // Steps may overshoot, so the number is set to the target. This also ends a pace left over
        // when SetStar jumped during a fade.
        if (m_bIncrease ? m_iCurNumStar >= m_iNextNumStar : m_iCurNumStar <= m_iNextNumStar)
        {
            m_iCurNumStar = m_iNextNumStar;
            m_fAddTime = 0;
            _gathered = 0;
        }
    }

    public override void Release()
    {
        base.Release();
        m_iCurNumStar = 0;
        m_iNextNumStar = 0;
        m_fAddTime = 0;
        _gathered = 0;
    }
}
