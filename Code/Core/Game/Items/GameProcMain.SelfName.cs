namespace Velquor.Core;

// Some items are named after their owner.
public partial class CGameProcMain
{
    private string? m_szSelfName25;

    [EachFrame(320)]
    private void SelfNameTick25()
    {
        if (s_pPlayer?.IDString() is not { Length: > 0 } name || name == m_szSelfName25)
            return;
        m_szSelfName25 = name;
        OfflineApplySelfName(name);
    }
}
