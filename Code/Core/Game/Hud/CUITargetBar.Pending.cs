/*
 * Takes a target's name and hit points without effect; it stores just a public time, initially 0.
 */
namespace Velquor.Core;

public sealed partial class CUITargetBar : CQ7UIBase
{
    public void UpdateHP(int hp, int max, bool immediately)
    {
    }

    public float m_fTimeSendPacketLast;

    public void SetIDString(string name, uint color)
    {
    }

    public void SetTarget25(CPlayerBase target)
    {
    }
}
