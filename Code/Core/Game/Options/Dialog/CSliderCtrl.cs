namespace Velquor.Core;

/// <summary>A number within a range.</summary>
public sealed class CSliderCtrl
{
    public int m_iMin;
    public int m_iMax = 100;
    public int m_iPos;

    public int GetRangeMin() => m_iMin;

    public int GetRangeMax() => m_iMax;

    public int GetPos() => m_iPos;

    /// <summary>Sets the range and moves the position into it.</summary>
    public void SetRange(int min, int max)
    {
        (m_iMin, m_iMax) = (min, max);
        SetPos(m_iPos);
    }

    /// <summary>Moves to a position, or to the end of the range that is nearest to it.</summary>
    public void SetPos(int position) => m_iPos = Math.Clamp(position, m_iMin, m_iMax);
}
