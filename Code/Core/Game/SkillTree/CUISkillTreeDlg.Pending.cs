/*
 * Gives the skill window its base class and plain answers: no skill is locked by a quest, no icon
 * yields a record, and the calls for pages, icons and closing do nothing.
 */
namespace Velquor.Core;

public sealed partial class CUISkillTreeDlg : CQ7UIWndBase
{
    public int m_iCurKindOf;
    public int m_iCurSkillPage;

    public void SetPageInIconRegion(int kind, int page)
    {
    }

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public readonly int[] m_iSkillInfo = new int[9];

    public void UpdateDisableCheck()
    {
    }

    public static bool OfflineSkillQuestLocked(__TABLE_UPC_SKILL skill) => false;

    public static string OfflineSkillQuestText(__TABLE_UPC_SKILL skill) => "";

    public void Close()
    {
    }
}
