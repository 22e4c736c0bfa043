namespace Velquor.Core;

// A finger in the world chooses, and does no more: to talk, to loot and to use the things of a zone there are buttons.
public partial class CGameProcMain
{
    /// <summary>Counts the characters that taps have found. In English: "mobile choice".</summary>
    public static int s_iMobilSecim25;

    /// <summary>A finger that was on the world has lifted. In English: "mobile: touch on the world".</summary>
    /// <param name="x">Where, on the game's screen.</param>
    /// <param name="y">Where, on the game's screen.</param>
    /// <param name="bosBirak">It was a short tap, which beside everybody gives up the target. In English: "let go on nothing".</param>
    /// <param name="met">What <see cref="CharacterUnder"/> told when it came down: since then he, or the player, may have run on.</param>
    public void MobilDunyaDokunus25(int x, int y, bool bosBirak, int met = Nobody)
    {
        if (s_pPlayer is not { } player || s_pOPMgr is not { } others || s_pProcActive != this)
            return;
        if (m_pUIMiniMenu25 is { m_bVisible: true } menu)
        {
            menu.SetVisible(false);
            return;
        }
        if (COffline2622MiniMenu.IsOpen)
        {
            COffline2622MiniMenu.CloseMenu();
            return;
        }
        if (IsTradingWithPlayer)
            return; // as with a mouse, the target stays the partner
        var character = others.CharacterGetByID(met, true) ?? others.PickPrecisely(x, y, out _, out _);
        if (character?.IDNumber() is not (>= 0 and var id))
        {
            if (bosBirak && (player.m_iIDTarget >= 0 || AwaitsTarget))
                ChooseTarget(Nobody);
            return;
        }
        s_iMobilSecim25++;
        if (id != player.m_iIDTarget || AwaitsTarget)
            ChooseTarget(id);
        else if (character.PlayerType() == GameDef.PLAYER_OTHER && !player.IsHostileTarget(character) && !StallMessages.Visit(character))
            m_pUIMiniMenu25?.OpenFor(character, x, y);
    }

    /// <summary>Whom a finger meets that comes down on the world; -1 for nobody.</summary>
    public static int CharacterUnder(_POINT point)
    {
        var id = Nobody;
        s_pOPMgr?.PickPrecisely(point.x, point.y, out id, out _);
        return id;
    }

    [Reset(Lifetime.Client)]
    private static void ResetWorldTaps() => s_iMobilSecim25 = 0;
}
