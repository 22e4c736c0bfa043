/*
 * Keeps the tournament's windows, scores and end time, and handles the same events as instance
 * methods. MsgRecv_BattleEvent25 offers a packet to COffline2622VoteBoard first, then picks the
 * score or the notables by its sub-code. InitBoard25 has to run before either can be seen.
 * TickBoard25 refreshes the clock of a visible score window and closes it when the player is in
 * another zone. EventBoards reads and writes the public fields too, so a change to their meaning
 * affects both.
 */
using static System.FormattableString;

namespace Velquor.Core;

// The score of the tournament between Red and Blue, and the board of the nation's notables.
public partial class CGameProcMain
{
    private const int ScoreTop = 60;

    /// <summary>
    /// Null until loaded, so each use checks for it.
    /// </summary>
    public CUIVoteBoard25? m_pUIVoteBoard25;
    public CUIClanSub25? m_pUIScore25;

    /// <summary>
    /// A score from the wire is 0 to 65535, so -1 can only mean that none has come.
    /// </summary>
    public int m_iTourRed25 = -1, m_iTourBlue25 = -1;
    /// <summary>
    /// The moment of the end as EventClock.EndIn gives it, not the seconds left; LeftUntil turns it
    /// into those.
    /// </summary>
    public float m_fTourEnd25;

    /// <summary>
    /// Separate from the one in EventBoards: setting either to -1 does not make the other write its
    /// time again.
    /// </summary>
    private int _tourShown;

    /// <summary>By the server's number of a zone, or by the client's, which is ten times that.</summary>
    public static bool IsTournamentZone25(int zone) => (zone < 100 ? zone : ZoneNumber.ToServer(zone)) is 77 or 78 or (>= 96 and <= 99);

    public void MsgRecv_BattleEvent25(Packet pkt)
    {
        const byte Notables = 13, Tournament = 18;
        var start = pkt.rpos;
        if (COffline2622VoteBoard.Recv(pkt))
            return;
        // Back to the sub-code, in case Recv has read past it. Values other than the two below are
        // ignored.
        pkt.rpos = start;
        switch (pkt.read_byte())
        {
            case Tournament: ShowTournament(pkt); break;
            case Notables: ShowNotables(pkt); break;
        }
    }

    /// <summary>What happens under the castle.</summary>
    public void MsgRecv_UtcMovie25(Packet pkt)
    {
        _ = pkt.read_uint();
        MsgOutput(Invariant($"{Q7Lang.L("Under the Castle: stage ", "Kale Altı: bölüm ")}{pkt.read_uint()}"), LineColor.Yellow);
    }

    private void InitBoard25(__TABLE_UI_RESRC row)
    {
        m_pUIVoteBoard25 = LoadNpcWnd25<CUIVoteBoard25>(row.szUiReVoteboard);
        m_pUIScore25 = LoadNpcWnd25<TournamentScore>(row.szUiReScore);
        m_pUIScore25?.Styled(m_pUIScore25.m_dwStyle & ~Q7UIDef.UISTYLE_USER_MOVE_HIDE | Q7UIDef.UISTYLE_FOCUS_UNABLE);
    }

    private void TickBoard25()
    {
        if (m_pUIScore25 is not { m_bVisible: true } window)
            return;
        var left = EventClock.LeftUntil(m_fTourEnd25);
        // The text is set only when the time left has changed, not at every call.
        if (left != _tourShown)
            window.Set("str_time", EventClock.Minutes(_tourShown = left));
        if (s_pPlayer?.m_InfoExt.iZoneCur is > 9 and var zone && !IsTournamentZone25(zone))
            window.SetVisible(false);
    }

    private void ShowTournament(Packet pkt)
    {
        _ = pkt.read_byte();
        (m_iTourRed25, m_iTourBlue25) = (pkt.read_ushort(), pkt.read_ushort());
        (m_fTourEnd25, _tourShown) = (EventClock.EndIn(SecondsOf(pkt.read_uint())), -1);
        // The scores and the end are stored by now, so they are kept even without a window.
        if (m_pUIScore25 is not { } window)
            return;
        window.Set("str_clan_name_1", Q7Lang.L("Red", "Kırmızı"));
        window.Set("str_clan_name_2", Q7Lang.L("Blue", "Mavi"));
        window.Set("str_clan_score_1", Invariant($"{m_iTourRed25}"));
        window.Set("str_clan_score_2", Invariant($"{m_iTourBlue25}"));
        if (window.m_bVisible)
            return;
        window.SetPos((WindowSetUp.Screen.Width - window.GetWidth()) / 2, ScoreTop);
        window.SetVisible(true);
    }

    private void ShowNotables(Packet pkt)
    {
        // The count is read before the rows. Each row must consume all its fields, used or not, or
        // the next would start in the middle of this one.
        var entries = pkt.ReadRows(pkt.read_byte(), sizeof(ushort), row =>
        {
            var (kind, name) = (row.read_ushort(), ReadWireText16(row));
            _ = (row.read_ushort(), row.read_uint());
            var clan = ReadWireText16(row);
            _ = row.read_ushort();
            return new VoteEntry(kind, name, clan);
        });
        // Nation 0 stands for no player. The packet is read to its last row even when there is no
        // board.
        m_pUIVoteBoard25?.Show(s_pPlayer?.m_InfoBase.eNation ?? 0, entries);
    }

    // Only looked at: the pointer goes through.
    private sealed class TournamentScore : CUIClanSub25
    {
        public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;
    }
}
