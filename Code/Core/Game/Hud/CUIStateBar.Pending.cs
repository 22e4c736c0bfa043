namespace Velquor.Core;

public sealed partial class CUIStateBar : CQ7UIBase
{
    public void UpdateExp(long iExp, long iExpNext, bool bUpdateImmediately)
    {
    }

    public void UpdateLevelID25(int iLevel, string szName)
    {
    }

    public void UpdateHP(int iHP, int iHPMax, bool bUpdateImmediately)
    {
    }

    public void UpdateMSP(int iMSP, int iMSPMax, bool bUpdateImmediately)
    {
    }

    public void ClearMagic()
    {
    }

    public void ExtendMagic25(uint dwSkillID, float fSeconds)
    {
    }

    public void SetHpStatus25(byte kind, bool on)
    {
    }
}
