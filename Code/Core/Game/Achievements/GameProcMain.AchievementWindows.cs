/*
 * Holds the windows of achievements and titles, and makes both from the layouts that the resource
 * row names.
 */
namespace Velquor.Core;

// The windows of achievements and titles.
public partial class CGameProcMain
{
    public CUIAchieve25? m_pUIAchieve25;
    public CUITitle25? m_pUITitle25;

    private void InitAchieve25(__TABLE_UI_RESRC row)
    {
        m_pUIAchieve25 = MakeDialog<CUIAchieve25>(row.szUiReAchieve);
        m_pUITitle25 = MakeDialog<CUITitle25>(row.szUiReTitleWindow);
    }
}
