/*
 * Turns event packets into the tournament score, the board of notables and a castle message. The
 * windows, scores and end time live on CGameProcMain, and only the last time shown is kept here.
 * Load makes the windows; until then the packets are still read and the scores stored, but nothing
 * is shown. ShowTournament opens the score window, and Tick then counts it down and hides it
 * outside the tournament zones.
 */
using static System.FormattableString;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>The score of the tournament between Red and Blue, and the board of the nation's notables.</summary>
internal static class EventBoards
{
    private const int ScoreTop = 60;

    /// <summary>
    /// The time left that was last written to the window. ShowTournament sets it to -1 so that Tick
    /// sees a difference and writes the new time.
    /// </summary>
    private static int s_tourShown;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_BATTLE_EVENT)]
    public static void Take(Packet pkt)
    {
        const byte Notables = 13, Tournament = 18;
        // Recv may move the read position even when it declines, so the position is put back
        // before the sub-code is read.
        var start = pkt.rpos;
        if (COffline2622VoteBoard.Recv(pkt))
            return;
        pkt.rpos = start;
        switch (pkt.read_byte())
        {
            case Tournament: ShowTournament(pkt); break;
            case Notables: ShowNotables(pkt); break;
        }
    }

    /// <summary>What happens under the castle.</summary>
    [GameMessage(Packets.WIZ_UTC_MOVIE)]
    public static void TakeCastleStage(Packet pkt)
    {
        // The stage is the second number; the first must be read to get to it.
        _ = pkt.read_uint();
        Main.MsgOutput(Invariant($"{Q7Lang.L("Under the Castle: stage ", "Kale Altı: bölüm ")}{pkt.read_uint()}"), LineColor.Yellow);
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUIVoteBoard25 = LoadNpcWnd25<CUIVoteBoard25>(row.szUiReVoteboard);
        Main.m_pUIScore25 = LoadNpcWnd25<TournamentScore>(row.szUiReScore);
        // The & binds tighter than the |, so one style bit is cleared first and the other is then
        // added.
        Main.m_pUIScore25?.Styled(Main.m_pUIScore25.m_dwStyle & ~Q7UIDef.UISTYLE_USER_MOVE_HIDE | Q7UIDef.UISTYLE_FOCUS_UNABLE);
    }

    [EachFrame(445)]
    public static void Tick()
    {
        if (Main.m_pUIScore25 is not { m_bVisible: true } window)
            return;
        var left = EventClock.LeftUntil(Main.m_fTourEnd25);
        if (left != s_tourShown)
            window.Set("str_time", EventClock.Minutes(s_tourShown = left));
        // Without a player, or in zones up to 9, the window stays. Zone 21 hides it, 77 does not.
        if (s_pPlayer?.m_InfoExt.iZoneCur is > 9 and var zone && !IsTournamentZone25(zone))
            window.SetVisible(false);
    }

    private static void ShowTournament(Packet pkt)
    {
        // Tuples are evaluated from left to right, so red is read before blue, and the time after
        // both.
        _ = pkt.read_byte();
        (Main.m_iTourRed25, Main.m_iTourBlue25) = (pkt.read_ushort(), pkt.read_ushort());
        (Main.m_fTourEnd25, s_tourShown) = (EventClock.EndIn(EventTimers.SecondsOf(pkt.read_uint())), -1);
        if (Main.m_pUIScore25 is not { } window)
            return;
        window.Set("str_clan_name_1", Q7Lang.L("Red", "Kırmızı"));
        window.Set("str_clan_name_2", Q7Lang.L("Blue", "Mavi"));
        window.Set("str_clan_score_1", Invariant($"{Main.m_iTourRed25}"));
        window.Set("str_clan_score_2", Invariant($"{Main.m_iTourBlue25}"));
        if (window.m_bVisible)
            return;
        // Placed only when it opens, so a later score does not move it. A window 200 wide on a
        // screen of 1024 starts at 412.
        window.SetPos((WindowSetUp.Screen.Width - window.GetWidth()) / 2, ScoreTop);
        window.SetVisible(true);
    }

    private static void ShowNotables(Packet pkt)
    {
        var entries = pkt.ReadRows(pkt.read_byte(), sizeof(ushort), row =>
        {
            var (kind, name) = (row.read_ushort(), ReadWireText16(row));
            // Unused, but read so that the clan's name starts at the right byte.
            _ = (row.read_ushort(), row.read_uint());
            var clan = ReadWireText16(row);
            _ = row.read_ushort();
            return new VoteEntry(kind, name, clan);
        });
        Main.m_pUIVoteBoard25?.Show(s_pPlayer?.m_InfoBase.eNation ?? 0, entries);
    }

    [Reset(Lifetime.Character)]
    private static void Forget() => s_tourShown = 0;

    // Only looked at: the pointer goes through.
    private sealed class TournamentScore : CUIClanSub25
    {
        public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;
    }
}
