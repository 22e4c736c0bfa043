/*
 * Loads the siege's information window, its button and its ranking, and keeps them in step with
 * where the player is. Load fills the fields on Main, and Tick then shows or hides what is there,
 * skipping any window that is missing.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The windows that show the state of a siege in the castle zones.</summary>
internal static class SiegeWindows
{
    private const int ButtonFromRight = 230, ButtonTop = 8;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUISiegeInfo25 = LoadNpcWnd25<CUIClanSub25>(row.szUiCoSiegewarfare);
        Main.m_pUISiegeOpen25 = new CUISiegeOpen25().FromOptional(row.szUiCoSiegewarfareSituationOpen)?.AlsoStyled(HudStyle).Hidden();
        var rank = new CUISiegeRank25();
        // Without the layout the new window is disposed of and the field is left as it was, so
        // Tick must allow for null.
        if (rank.TryFrom(@"UI\re_siege_warfare_challenge.uif"))
            Main.m_pUISiegeRank25 = rank.AsDialog();
        else
            rank.Dispose();
    }

    // The button stands in for the later siege windows, where the content lacks those.
    [EachFrame(430)]
    public static void Tick()
    {
        var isInCastle = CastleOwner.IsInside();
        var showsButton = isInCastle && !COffline2622Siege.Loaded25;
        // Placed only when its visibility changes: on a screen 1,024 wide, a button of 100 starts
        // at 694.
        if (Main.m_pUISiegeOpen25 is { } button && button.m_bVisible != showsButton)
            button.At(WindowSetUp.Screen.Width - button.GetWidth() - ButtonFromRight, ButtonTop).SetVisible(showsButton);
        if (isInCastle)
            return;
        if (Main.m_pUISiegeInfo25 is { m_bVisible: true })
            Main.m_pUISiegeInfo25.SetVisible(false);
        if (Main.m_pUISiegeRank25 is { m_bVisible: true })
            Main.m_pUISiegeRank25.SetVisible(false);
    }
}
