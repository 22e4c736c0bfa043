/*
 * Takes the player's values, magic, map and position, and does nothing with them: each method has
 * an empty body, so no call depends on an earlier one. What it does hold are three public fields
 * for other code to read and write.
 */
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

    /// <summary>
    /// Static, so it is shared by all bars and outlives each of them; it starts at -1, the filter
    /// below at 0.
    /// </summary>
    public static int Offline2622MarkedNpc = -1;
    public static int Offline2622PlayerFilter;

    public void Attach25(CUIHudPart25? miniMap, CUIHudPart25? taskbar)
    {
    }

    public void LoadMap(string file, float width, float length)
    {
    }

    public void ZoomSet(float zoom)
    {
    }

    public void ZoneTitle25(int zone)
    {
    }

    public void UpdatePosition(float x, float y, float z, float yaw)
    {
    }

    public void PositionInfoClear()
    {
    }

    public void PositionInfoAdd(int iID, float x, float y, float z, uint crID, bool bDrawTop)
    {
    }

    public void AddMagic(__TABLE_UPC_SKILL pSkill, float fDuration)
    {
    }

    public void DelMagic(__TABLE_UPC_SKILL pSkill)
    {
    }

    public CQ7UIBase? m_pMiniMap25;
}
