namespace Velquor.Core;

/// <summary>The tabs that the character, clan and title windows share: one window takes the place of the other.</summary>
public static class COffline2622CharTabs
{
    /// <summary>Goes from a window to that of a tab; false when the tab leads nowhere from there.</summary>
    public static bool Switch(CQ7UIBase? pSource, string? szTab)
    {
        if (CGameProcedure.s_pProcMain is not { m_pUIVar: { } character } main || string.IsNullOrEmpty(szTab))
            return false;
        return szTab.ToLowerInvariant() switch
        {
            "btn_state" => ToCharacter(pSource, character, character.m_pBtn_State),
            "btn_friends" => ToCharacter(pSource, character, character.m_pBtn_Friends),
            "btn_quest" => ToCharacter(pSource, character, character.m_pBtn_Quest),
            "btn_clan" or "btn_knights" => ToClan(pSource, main.m_pUIClan25, szTab),
            "btn_title" => ToTitles(pSource, szTab),
            _ => false,
        };
    }

    /// <summary>Moves a window to where another stands, so that their tabs cover each other, but not off the screen.</summary>
    public static void Align(CQ7UIBase? pTarget, CQ7UIBase? pSource)
    {
        if (pTarget == null || pSource == null || pTarget == pSource)
            return;
        var (from, to) = COfflineUI.Find(pTarget, "btn_state") is { } ownTab && COfflineUI.Find(pSource, "btn_state") is { } otherTab
            ? (ownTab.GetPos(), otherTab.GetPos())
            : (pTarget.GetPos(), pSource.GetPos());
        var (corner, (width, height)) = (pTarget.GetPos(), WindowSetUp.Screen);
        var x = Math.Max(0, Math.Min(corner.x + to.x - from.x, width - pTarget.GetWidth()));
        var y = Math.Max(0, Math.Min(corner.y + to.y - from.y, height - pTarget.GetHeight()));
        pTarget.MoveOffset(x - corner.x, y - corner.y);
    }

    /// <summary>Whether the source is the tab's window already; its tab then stays pressed.</summary>
    public static bool KeepDown(CQ7UIBase? pSource, CQ7UIBase? pWindow, string szTab)
    {
        if (pSource == null || pSource != pWindow)
            return false;
        (COfflineUI.Find(pSource, szTab) as CQ7UIButton)?.SetState(Q7UIDef.UI_STATE_BUTTON_DOWN);
        return true;
    }

    private static bool ToCharacter(CQ7UIBase? source, CUIVarious character, CQ7UIButton? tab)
    {
        if (source == character)
            return false;
        character.Offline2622ShowNow();
        Align(character, source);
        character.ShowTab(tab);
        Hide(source);
        return true;
    }

    private static bool ToClan(CQ7UIBase? source, CUIClanWindow25? clan, string tab)
    {
        if (clan == null || clan == source)
            return KeepDown(source, clan, tab);
        var corner = source?.GetPos() ?? default;
        clan.Open25(corner.x, corner.y);
        Hide(source);
        return true;
    }

    private static bool ToTitles(CQ7UIBase? source, string tab)
    {
        if (KeepDown(source, COffline2622Title.s_pInstance, tab))
            return true;
        COffline2622Title.Open(false);
        if (COffline2622Title.s_pInstance is { } titles)
        {
            Align(titles, source);
            Hide(source);
        }
        return true;
    }

    private static void Hide(CQ7UIBase? source)
    {
        if (source is CUIVarious character)
            character.Offline2622HideNow();
        else
            source?.SetVisible(false);
    }
}
