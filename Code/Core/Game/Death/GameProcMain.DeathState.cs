namespace Velquor.Core;

// What the last death has cost.
public partial class CGameProcMain
{
    /// <summary>The national points lost (ölüm: death); -1 when none are known.</summary>
    public int m_iOlumNp25;

    private void ForgetDeath()
    {
        m_iOlumNp25 = -1;
    }
}
