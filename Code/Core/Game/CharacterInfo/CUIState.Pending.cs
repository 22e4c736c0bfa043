/*
 * Takes the character's values, such as experience, hit points, weight and the stats with their
 * deltas, and holds references to the controls that go with them. The update methods have empty
 * bodies: a call returns at once, keeps none of its arguments and touches no control, so neither
 * their order nor their values matter here. They also don't read the fields below, so calling them
 * before those are set does no harm.
 */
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

    /// <summary>
    /// These references start as null and nothing in this class body assigns them, so whoever reads
    /// one has to allow for null.
    /// </summary>
    public CQ7UIString? m_pText_Class, m_pText_Race, m_pText_Nation;

    public CQ7UIButton? m_pBtn_Strength, m_pBtn_Stamina, m_pBtn_Dexterity, m_pBtn_Intelligence, m_pBtn_MagicAttak;

    public CQ7UIBase? m_pImg_Str, m_pImg_Sta, m_pImg_Dex, m_pImg_Int, m_pImg_MAP;

    public void UpdateLevel(int level)
    {
    }

    public void Offline2622StatTitleColors(int job)
    {
    }
}
