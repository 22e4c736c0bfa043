/*
 * Loads the full moon window, has rebirth and board set up, and offers flags to rebirth before
 * events.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void InitNpcWindows25(__TABLE_UI_RESRC row)
    {
        m_pUIFullMoon25 = LoadNpcWnd25<CUIFullMoon25>(row.szUiReFullmoonPopup);
        InitRebirth25(row);
        InitBoard25(row);
    }

    public bool SelectMsgWindow25(int flag, int npcId) => OpenRebirthFor(flag) || OpenEventWindowFor(flag);
}
