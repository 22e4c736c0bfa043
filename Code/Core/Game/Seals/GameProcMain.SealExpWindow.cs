namespace Velquor.Core;

// The window of the sealed experience.
public partial class CGameProcMain
{
    public CUISealExp25? m_pUISealExp25;

    private void InitSealExp25(__TABLE_UI_RESRC row) => m_pUISealExp25 = LoadNpcWnd25<CUISealExp25>(row.szUiReSealExp);
}
