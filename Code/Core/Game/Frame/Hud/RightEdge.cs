namespace Velquor.Core;

/// <summary>The right edge of the screen, where several parts of the HUD stand: each makes way for those that were there before it.</summary>
internal static class RightEdge
{
    private const int Gap = 2;

    // What the device covers belongs to nobody.
    private static int Side => WindowSetUp.Screen.Width - CHudPos25.s_iSafeRight25;

    /// <summary>The upper end of what the side column and the button of the events leave free.</summary>
    public static int BelowColumn => COffline2622InfoColumn.Bottom25() + (CUIScheduler25.Instance != null ? CUIScheduler25.ButtonRow : 0) + Gap;

    /// <summary>As <see cref="BelowColumn"/>, and below the list of events while that is open.</summary>
    public static int BelowOpenList => CUIScheduler25.List is { m_bVisible: true } list ? list.m_rcRegion.bottom + Gap : BelowColumn;

    /// <summary>The upper right corner for a part that begins at a height: at the edge, or beside the party's list where that reaches so far.</summary>
    public static _POINT BesideParty(int top, CQ7UIBase part)
    {
        var edge = new _POINT(Side, Math.Max(top, BelowColumn));
        return CGameProcedure.s_pProcMain?.m_pUIPartyOrForce is { } party && Covers(party, edge, part) ? new _POINT(party.m_rcRegion.left, top) : edge;
    }

    /// <summary>The upper right corner for a window that stands so far from the screen's edge, or from the party's list where it would cover that.</summary>
    public static _POINT ClearOfParty(int fromEdge, int top, CQ7UIBase window)
    {
        var corner = new _POINT(WindowSetUp.Screen.Width - fromEdge, top);
        return CGameProcedure.s_pProcMain?.m_pUIPartyOrForce is { } party && Covers(party, corner, window) ? new _POINT(party.m_rcRegion.left - fromEdge, top) : corner;
    }

    /// <summary>As <see cref="BesideParty"/>, but below the open list of events and the auto-hunt's bar where they stand in the way.</summary>
    public static _POINT BelowEvents(int top, CQ7UIBase part) =>
        BesideParty(Below(COffline2622Genie.s_pBar, Below(CUIScheduler25.List, top, part), part), part);

    /// <summary>As <see cref="BelowEvents"/>, but also below the pet's bars.</summary>
    public static _POINT BelowPet(int top, CQ7UIBase part)
    {
        top = Below(CUIScheduler25.List, top, part);
        top = Below(COffline2622Pet.s_pBar, top, part);
        return BesideParty(Below(COffline2622Pet.s_pHotkey, top, part), part);
    }

    /// <summary>Where the free part of a height ends on the right, for a notice that comes and goes.</summary>
    public static int LeftOfAll(int top, CQ7UIBase notice)
    {
        ReadOnlySpan<CQ7UIBase?> parts = [CGameProcedure.s_pProcMain?.m_pUIPartyOrForce, COffline2622QuestMiniTip.s_pInstance,
            COffline2622Pet.s_pBar, COffline2622Pet.s_pHotkey, CUIScheduler25.List];
        var edge = new _POINT(Side, top);
        for (var i = 0; i < parts.Length; i++)
        {
            if (parts[i] is { } part && Covers(part, edge, notice))
                (edge.x, i) = (part.m_rcRegion.left, -1); // there it may meet one that it was clear of
        }
        return edge.x;
    }

    private static int Below(CQ7UIBase? other, int top, CQ7UIBase part) =>
        other != null && Covers(other, BesideParty(top, part), part) ? other.m_rcRegion.bottom + Gap : top;

    private static bool Covers(CQ7UIBase other, _POINT corner, CQ7UIBase part) =>
        other is { m_bVisible: true, m_rcRegion: var taken } && taken.left < corner.x && taken.right > corner.x - part.GetWidth()
        && taken.top < corner.y + part.GetHeight() && taken.bottom > corner.y;
}
