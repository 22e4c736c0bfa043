namespace Velquor.Core;

// The windows in which players are reported, and the sheriffs judge.
public partial class CGameProcMain
{
    private const uint SheriffCommandText = 9412;

    // With a word for the sheriffs, these chat commands take their words from other texts.
    private static readonly (int Command, uint Text)[] s_sheriffWords =
        [(33, TextResources.IDS_CMD_DECLARATION), (34, 8805), (70, SheriffCommandText)];

    public CUIReport25? m_pUIReport25;
    public CUISheriffList25? m_pUISheriffList25;

    private void InitSheriff25(__TABLE_UI_RESRC row)
    {
        m_pUIReport25 = MakeDialog<CUIReport25>(row.szUiCoReportQuestionnaire);
        m_pUISheriffList25 = MakeDialog<CUISheriffList25>(row.szUiCoCheck);
    }

    private static uint? SheriffTextOf(int command)
    {
        foreach (var (own, text) in s_sheriffWords)
        {
            if (own == command && !string.IsNullOrWhiteSpace(s_pTbl_Texts.Find(SheriffCommandText)?.szText))
                return text;
        }
        return null;
    }
}
