/*
 * Gives the skill bar dialog bodies that do no work: commands return without touching pages or
 * slots, and lookups answer null or false, so a caller takes its nothing-found path.
 */
namespace Velquor.Core;

public sealed partial class CUIHotKeyDlg : CQ7UIWndBase
{
    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void MsgRecv_SkillData25(Packet pkt)
    {
    }

    public void ReleaseItem()
    {
    }

    public void UpdateDisableCheck()
    {
    }

    public void PageUp()
    {
    }

    public void PageDown()
    {
    }

    public void SetHotKeyPage(int page)
    {
    }

    public void EffectTriggerByHotKey(int slot)
    {
    }

    public bool EffectTriggerByMouse() => false;

    /// <summary>
    /// The assignment yields -1, which is then compared with 0, so the result is false and slot
    /// holds -1.
    /// </summary>
    public bool GetEmptySlotIndex(out int slot) => (slot = -1) >= 0;

    public void SetReceiveSelectedSkill(int slot)
    {
    }

    public bool IsSelectedSkillInRealIconArea() => false;

    public void CloseIconRegistry()
    {
    }

    public void AllFactorClear()
    {
    }

    public void ClassChangeHotkeyFlush()
    {
    }

    public bool m_bVertical25;

    public void Place25(bool bByRule)
    {
    }

    public bool SetReceiveSelectedItem(int slot) => false;
}
