/*
 * Shows two scores, the altar's holder and two countdowns. Scores, Altar, AltarTimer and MatchEnd
 * write or store their news and then call ShowAt25, which opens the window only in zones 840 to
 * 849. Tick runs both countdowns towards stored end times, where a negative end means that none is
 * running. Reset25 clears all this, including the scores shared through COffline2622Score.
 */
namespace Velquor.Core;

/// <summary>The scores of the border defence war, who holds the altar, and the times until it returns and the war ends.</summary>
public sealed class CUIBorderScore25 : CUIClanSub25
{
    public const int FX_FRAGMENT_OF_VELMIRE25 = 32162;

    private const float Off = -1;
    private const int FromRight = 230, Top = 120;

    public float m_fAltarEnd = Off, m_fMatchEnd = Off;

    /// <summary>
    /// The seconds last written, so that a text is set only when its number changes. A new end puts
    /// -1 here, lest an equal old number hold back the first write.
    /// </summary>
    private int _altarShown, _matchShown;

    public override bool Load(FileReader? reader)
    {
        // A failed load returns before the reset and so leaves the shared scores untouched.
        if (!base.Load(reader))
            return false;
        Reset25();
        return true;
    }

    public void Reset25()
    {
        foreach (var id in (ReadOnlySpan<string>)["str_name", "str_time", "str_endTime"])
            Set(id, "");
        Set("str_dvscore", "0");
        Set("str_vnscore", "0");
        ShowHolder(0);
        m_fAltarEnd = m_fMatchEnd = Off;
        COffline2622Score.s_iBdwDorvask = COffline2622Score.s_iBdwVant = 0;
    }

    public void Scores(int dorvask, int vantiel)
    {
        Set("str_dvscore", $"{dorvask}");
        Set("str_vnscore", $"{vantiel}");
        (COffline2622Score.s_iBdwDorvask, COffline2622Score.s_iBdwVant) = (dorvask, vantiel);
        ShowAt25();
    }

    /// <summary>Somebody has taken the altar. His name takes the place of the time until it was back.</summary>
    public void Altar(string? name, int nation)
    {
        m_fAltarEnd = Off;
        Set("str_time", "");
        Set("str_name", name ?? "");
        ShowHolder(nation);
        ShowAt25();
    }

    /// <summary>The altar is gone, and returns in so many seconds.</summary>
    public void AltarTimer(int seconds)
    {
        Set("str_name", "");
        ShowHolder(0);
        CGameProcedure.s_pFX?.StopAllOfFX(FX_FRAGMENT_OF_VELMIRE25, false);
        (m_fAltarEnd, _altarShown) = (EventClock.EndIn(seconds), -1);
        // Must come before Tick, which returns early while the window is hidden and would not
        // write the time at once.
        ShowAt25();
        Tick();
    }

    public void MatchEnd(int seconds)
    {
        (m_fMatchEnd, _matchShown) = (EventClock.EndIn(seconds), -1);
        ShowAt25();
        Tick();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        // Taken before CountDown, which turns the end to Off when time runs out. Running before
        // and negative after means that it ended in this very frame, so the text is emptied just
        // once.
        var isAway = m_fAltarEnd >= 0;
        CountDown(ref m_fAltarEnd, ref _altarShown, "str_time", " : ");
        if (isAway && m_fAltarEnd < 0)
            Set("str_time", ""); // it is back, and has no time any more
        CountDown(ref m_fMatchEnd, ref _matchShown, "str_endTime", ":");
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.IsBlankAt(current) ? Q7UIDef.UI_MOUSEPROC_NONE : base.MouseProc(flags, current, previous);

    public override void SetVisible(bool visible)
    {
        if (visible != m_bVisible)
            base.SetVisible(visible);
    }

    private void ShowAt25()
    {
        // A window that is already open is not placed again.
        if (m_bVisible || COffline2622Window.PlayerZone() is < 840 or > 849)
            return;
        EventCorner.AtRight(this, FromRight, Top);
        SetVisible(true);
    }

    private void ShowHolder(int nation)
    {
        // A nation that matches neither constant hides both images.
        F("img_dv")?.SetVisible(nation == GameDef.NATION_DORVASK);
        F("img_vn")?.SetVisible(nation == GameDef.NATION_VANTIEL);
    }

    private void CountDown(ref float end, ref int shown, string id, string separator)
    {
        if (end < 0)
            return;
        var left = EventClock.LeftUntil(end);
        if (left != shown)
            Set(id, EventClock.Minutes(shown = left, separator));
        // Dropped only after the last number is written. That text stays: Tick empties it for the
        // altar, but not for the match.
        if (TimeGet() >= end)
            end = Off;
    }
}
