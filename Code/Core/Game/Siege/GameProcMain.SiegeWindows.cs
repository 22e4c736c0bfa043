/*
 * Creates the siege's info window, its opening button and the ranking, and fits their visibility
 * to the player's zone. InitSiege25 fills the fields; TickSiege25 then compares the wanted state
 * with the present one on each call and passes over windows that are null.
 */
namespace Velquor.Core;

// The windows that show the state of a siege in the castle zones.
public partial class CGameProcMain
{
    private const int SiegeButtonFromRight = 230, SiegeButtonTop = 8;

    public CUIClanSub25? m_pUISiegeInfo25;
    public CUISiegeOpen25? m_pUISiegeOpen25;
    public CUISiegeRank25? m_pUISiegeRank25;

    private void InitSiege25(__TABLE_UI_RESRC row)
    {
        m_pUISiegeInfo25 = LoadNpcWnd25<CUIClanSub25>(row.szUiCoSiegewarfare);
        m_pUISiegeOpen25 = new CUISiegeOpen25().FromOptional(row.szUiCoSiegewarfareSituationOpen)?.AlsoStyled(HudStyle).Hidden();
        var rank = new CUISiegeRank25();
        // The field is set only after the layout has loaded; otherwise the object is disposed and
        // the ranking stays null.
        if (rank.TryFrom(@"UI\re_siege_warfare_challenge.uif"))
            m_pUISiegeRank25 = rank.AsDialog();
        else
            rank.Dispose();
    }

    // The button stands in for the later siege windows, where the content lacks those.
    private void TickSiege25()
    {
        var isInCastle = InMirvane25();
        var showsButton = isInCastle && !COffline2622Siege.Loaded25;
        // Acts only when the visibility has to change, so repeated ticks do not place the button
        // again.
        if (m_pUISiegeOpen25 is { } button && button.m_bVisible != showsButton)
            button.At(WindowSetUp.Screen.Width - button.GetWidth() - SiegeButtonFromRight, SiegeButtonTop).SetVisible(showsButton);
        if (isInCastle)
            return;
        if (m_pUISiegeInfo25 is { m_bVisible: true })
            m_pUISiegeInfo25.SetVisible(false);
        if (m_pUISiegeRank25 is { m_bVisible: true })
            m_pUISiegeRank25.SetVisible(false);
    }
}
