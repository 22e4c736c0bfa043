namespace Velquor.Core;

public sealed partial class CUIVarious : CQ7UIBase
{
    public CUIState? m_pPageState;

    public CUIFriends? m_pPageFriends;

    public void UpdateKnightsInfo()
    {
    }

    public void UpdateAllStates(__InfoPlayerBase info, __InfoPlayerMySelf own)
    {
    }
}
