namespace Velquor.Core;

public sealed partial class CUIVarious : CQ7UIBase
{
    public readonly CUIState m_pPageState = new();
    public readonly CUIKnights m_pPageKnights = new();
    public readonly CUIFriends m_pPageFriends = new();
    public readonly CUIQuest m_pPageQuest = new();
    public void UpdateKnightsInfo()
    {
    }

    public void UpdateAllStates(__InfoPlayerBase info, __InfoPlayerMySelf own)
    {
    }
}
