namespace Velquor.Core;

public sealed partial class CUISkillTreeDlg : CQ7UIBase
{
    public int m_iCurKindOf;
    public int m_iCurSkillPage;

    public void SetPageInIconRegion(int kind, int page)
    {
    }
}
