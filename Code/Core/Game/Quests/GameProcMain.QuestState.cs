namespace Velquor.Core;

// The quest request that is out.
public partial class CGameProcMain
{
    /// <summary>Until when its answer is waited for (görev yanıtı: quest answer); -1 when none is.</summary>
    public float m_fGorevYanit25;

    private void ForgetQuests()
    {
        m_fGorevYanit25 = -1;
    }
}
