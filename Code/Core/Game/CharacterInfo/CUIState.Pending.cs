namespace Velquor.Core;

public sealed partial class CUIState : CQ7UIBase
{
    public void UpdateID(string name)
    {
    }

    public void UpdateExp(long exp, long expNext)
    {
    }

    public void UpdateHP(int hp, int max)
    {
    }

    public void UpdateMSP(int msp, int max)
    {
    }

    public void UpdateWeight(int weight, int max)
    {
    }

    public void UpdateRealmPoint(int points, int monthly)
    {
    }

    public void UpdateBonusPointAndButtons(int points)
    {
    }

    public void UpdateAttackPoint(int value, int delta)
    {
    }

    public void UpdateStrength(int value, int delta)
    {
    }

    public void UpdateStamina(int value, int delta)
    {
    }

    public void UpdateDexterity(int value, int delta)
    {
    }

    public void UpdateIntelligence(int value, int delta)
    {
    }

    public void UpdateMagicAttak(int value, int delta)
    {
    }

    public void UpdateGuardPoint(int value, int delta)
    {
    }

    public void UpdateRegistFire(int value, int delta)
    {
    }

    public void UpdateRegistCold(int value, int delta)
    {
    }

    public void UpdateRegistLight(int value, int delta)
    {
    }

    public void UpdateRegistMagic(int value, int delta)
    {
    }

    public void UpdateRegistCurse(int value, int delta)
    {
    }

    public void UpdateRegistPoison(int value, int delta)
    {
    }
}
