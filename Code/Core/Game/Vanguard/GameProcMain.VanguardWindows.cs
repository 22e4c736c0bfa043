/*
 * Makes both forms of the offer from one class, each with its own layout from the resource row.
 */
namespace Velquor.Core;

// The windows of the vanguard.
public partial class CGameProcMain
{
    private void InitVanguard25(__TABLE_UI_RESRC row)
    {
        m_pUIVanguard25 = MakeDialog<CUIVanguard25>(row.szUiReBountyVanguard);
        m_pUIVanguardMini25 = MakeDialog<CUIVanguard25>(row.szUiReBountyVanguardMini);
    }
}
