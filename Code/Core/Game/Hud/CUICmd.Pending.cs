/*
 * Holds five action buttons, null until assigned; updating the party buttons changes nothing.
 */
namespace Velquor.Core;

public sealed partial class CUICmd : CQ7UIBase
{
    public CQ7UIButton? m_pBtn_Act_Attack, m_pBtn_Act_Run, m_pBtn_Act_Walk, m_pBtn_Act_SitDown, m_pBtn_Act_StandUp;

    public void UpdatePartyButtons(bool isLeader, bool isMember, int targetIndex, CPlayerBase? target)
    {
    }
}
