/*
 * Builds the boxes of the side column, fills in their texts and takes them down again. Create
 * loads them through Make, and Keep enters each in s_windows, the list that Tick and
 * ReleaseWindows walk. Changes of content go through Refresh, which writes the texts and ends in
 * Place. Tick looks twice a second for another event or language, and Reset25 clears the state
 * when the character's lifetime ends.
 */
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>The small boxes at the upper right: premium, clan notice, server, running event, bonus and quest list.</summary>
public static partial class COffline2622InfoColumn
{
    /// <summary>Between the column and the edges of the HUD.</summary>
    public const int GAP = 2;

    public const int SWITCH_ROWS = 6;

    private const string PremiumLayout = @"ui\re_eventpremium.uif", NoticeLayout = @"ui\re_eventnotice.uif", QuestLayout = @"ui\re_eventquest.uif";
    private const float StepSeconds = 0.5f;

    /// <summary>
    /// The index of a row is also its index in s_entries; an element is null when its layout did
    /// not load.
    /// </summary>
    public static readonly Box?[] s_pSwitchRows = new Box?[SWITCH_ROWS];
    public static Box? s_pPremium, s_pClanPremium, s_pNotice, s_pServer, s_pEvent, s_pFlash, s_pQuest;

    /// <summary>Only the clan notice shows.</summary>
    public static bool s_bFolded;

    // The boxes, rows and the panel that were built
    private static readonly List<CQ7UIBase> s_windows = [];

    private static string s_szEvent = "";
    private static float s_fNextTick;
    /// <summary>
    /// The language in which the texts were last written; Tick compares it to notice a switch.
    /// </summary>
    private static int s_language;

    /// <summary>The name of the event that is running; empty for none.</summary>
    public static string EventText25 => s_szEvent;

    public static void Create()
    {
        (s_iFlashType, s_iFlashBonus) = (0, 0);
        // Releases the boxes of an earlier call first, so Create can run again without leaving
        // them behind.
        ReleaseWindows();
        s_pPremium = Make(PremiumLayout, ToggleSwitch);
        // With foreach each handler captures its own row. The variable of a for loop would be
        // shared, and every click would then report 6.
        foreach (var row in Enumerable.Range(0, SWITCH_ROWS))
            s_pSwitchRows[row] = Make(PremiumLayout, () => RowClick(row));
        s_pClanPremium = Make(PremiumLayout, static () => TogglePanel(ClanPremiumPanel));
        s_pNotice = Make(NoticeLayout, static () => TogglePanel(NoticePanel));
        s_pNotice?.OnReduce = static () => Fold(true);
        s_pNotice?.OnExtend = static () => Fold(false);
        s_pServer = Make(NoticeLayout, static () => TogglePanel(ClockPanel));
        s_pEvent = Make(NoticeLayout, ToggleCalendar);
        s_pFlash = Make(NoticeLayout, static () => TogglePanel(FlashPanel));
        s_pQuest = Make(QuestLayout, COffline2622QuestMiniTip.Toggle);

        CUIScheduler25.Create25();
        // The hooks can follow Create25 because it leaves the list folded, and only an unfolded
        // list asks the server.
        CUIScheduler25.HostRequest = static () => s_pProcMain?.MsgSend_EventSchedule25();
        CUIScheduler25.HostRequestWeek = static () => s_pProcMain?.MsgSend_EventWeek25();
        s_pPanel = MakePanel();
        Refresh();
    }

    /// <summary>Takes the column away, with all that it knows of the character.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        ReleaseWindows();
        ForgetPremium();
        s_szEvent = "";
        // With 0 the next Tick does its full step at once instead of waiting out the half second.
        s_fNextTick = 0;
        s_bFolded = false;
        s_iBottom25 = 0;
        s_iFlashType = 0;
        s_iFlashBonus = 0;
        s_iFlashKalanDk = 0;
        s_fFlashAn = 0;
    }

    public static void SetEvent(string? szEvent)
    {
        s_szEvent = szEvent ?? "";
        Refresh();
    }

    [EachFrame(130)]
    public static void Tick()
    {
        // Stands before the time check so that it runs on each frame; behind it, a short press
        // could be missed.
        ClosePanelOnPressOutside();
        if (CQ7Base.TimeGet() < s_fNextTick)
            return;
        s_fNextTick = CQ7Base.TimeGet() + StepSeconds;
        var running = CGameProcMain.TempleName25(s_pProcMain?.m_iTempleEvent25 ?? 0);
        // The polled name wins: a different text given to SetEvent from elsewhere is replaced at
        // the next step.
        if (running != s_szEvent || s_language != Q7Lang.Current)
            SetEvent(running);
        foreach (var window in s_windows)
        {
            // A window that has lost its parent is attached again, before Place lays out the
            // column.
            if (window.m_pParent == null)
                s_pUIMgr?.AddChildBack25(window);
        }
        // Runs even when no text changed, because the auto-hunt bar and the frame can move without
        // calling Place.
        Place();
    }

    private static void Refresh()
    {
        // Without this, Tick would see a changed language at each step and rewrite the texts over
        // and over.
        s_language = Q7Lang.Current;
        RefreshPremium();
        s_pClanPremium?.Write(ClanPremiumTitle);
        s_pNotice?.Write(ClanNoticeTitle);
        s_pServer?.Write(s_szServer.Length > 0 ? s_szServer : "Velquor");
        s_pEvent?.Write(s_szEvent);
        s_pFlash?.Write(FlashText());
        s_pQuest?.Write(Q7Lang.Ui("Quest list"));
        Place();
    }

    private static void ToggleCalendar()
    {
        if (COfflineUI.Mobil25)
            CUIMobilEtkinlik25.Toggle25();
        else
            CUIScheduler25.Toggle25();
    }

    private static void Fold(bool folded)
    {
        // Place may undo this at once when too few boxes are wanted.
        s_bFolded = folded;
        Place();
    }

    private static Box? Make(string szFN, Action onClick)
    {
        if (s_pUIMgr == null)
            return null;
        var box = new Box { OnClick = onClick };
        box.Init(s_pUIMgr);
        if (box.LoadFromFile(szFN))
            return Keep(box);
        // The failed box is not in s_windows yet, so it has to be released here. Callers get null
        // and skip it.
        box.Release();
        return null;
    }

    private static T Keep<T>(T window) where T : CQ7UIBase
    {
        // The mask applies before the OR: one style bit is cleared, then the other is set.
        window.SetStyle(window.m_dwStyle & ~Q7UIDef.UISTYLE_USER_MOVE_HIDE | Q7UIDef.UISTYLE_HIDE_UNABLE);
        // Starts hidden, since visibility is decided by the layout that follows.
        window.SetVisibleWithNoSound(false);
        s_windows.Add(window);
        return window;
    }

    private static void ReleaseWindows()
    {
        foreach (var window in s_windows)
            window.Release();
        s_windows.Clear();
        Array.Clear(s_pSwitchRows);
        // Cleared along with the list, because the rest of the class takes a non-null field for a
        // live window.
        s_pPremium = s_pClanPremium = s_pNotice = s_pServer = s_pEvent = s_pFlash = s_pQuest = null;
        s_pPanel = null;
        s_iPanel = NoPanel;
        s_bSwitchOpen = false;
    }

    private static string Filled(string form, params ReadOnlySpan<object?> values) =>
        Q7Lang.Fill(form, values);
}
