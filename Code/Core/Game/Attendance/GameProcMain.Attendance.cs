namespace Velquor.Core;

// The board of daily rewards, as the server last sent it.
public partial class CGameProcMain
{
    private const byte AttendanceClaimed = 2, AttendanceRefused = 3;
    private const int AttendanceDayBytes = 6, AttendanceCumulativeBytes = 12;

    /// <summary>Whether the board has opened by itself since the character entered.</summary>
    public static bool s_bAttendAutoShown25;

    /// <summary>The next board is the one after the entry: it opens only when a reward waits.</summary>
    public bool m_bAttendAutoOpen25 = true;

    /// <summary>The player has asked for the board (açık: open).</summary>
    public bool m_bAttendAcik25;

    // Until then the board after the entry is waited for.
    private float m_fAttendPatience;

    /// <summary>Whether the board shows, or may open by itself in a moment.</summary>
    public bool MayAttendanceShow => COffline2622Attendance.s_pInstance is { m_bVisible: true }
        || !m_bAttendAsked25 || m_bAttendAutoOpen25 && TimeGet() < m_fAttendPatience;

    public int m_iAttendDays25 = 25;

    /// <summary>The reward of each day, whether it was taken, and on which day of the month.</summary>
    public uint[] m_AttendItems25 = new uint[COffline2622Attendance.BOXES];
    public byte[] m_AttendTaken25 = new byte[COffline2622Attendance.BOXES], m_AttendDay25 = new byte[COffline2622Attendance.BOXES];

    /// <summary>The rewards for 15, 20 and 25 days.</summary>
    public uint[] m_AttendCum25 = new uint[COffline2622Attendance.CumulativeBoxes];

    /// <summary>Gives the window the board, and tells whether a reward can be taken now.</summary>
    public bool AttendBoard25(bool bShow, bool bAcik)
    {
        List<(int Slot, byte State, uint Item)> slots = [];
        var (found, taken) = (false, m_AttendTaken25.Take(m_iAttendDays25).Count(isTaken => isTaken != 0));
        var wasToday = Enumerable.Range(0, m_iAttendDays25).Any(day => m_AttendTaken25[day] != 0 && m_AttendDay25[day] == Utilities.LocalTime().Day);
        for (var day = 0; day < m_iAttendDays25; day++)
        {
            if (m_AttendItems25[day] == 0)
                continue;
            var isNext = m_AttendTaken25[day] == 0 && day == taken && !wasToday;
            found |= isNext;
            var state = m_AttendTaken25[day] != 0 ? COffline2622Attendance.STATE_CLAIMED : isNext ? COffline2622Attendance.STATE_CLAIMABLE : (byte)0;
            slots.Add((day + 1, state, m_AttendItems25[day]));
        }
        foreach (var (i, item) in m_AttendCum25.Index().Where(entry => entry.Item != 0))
        {
            var isReached = taken >= COffline2622Attendance.CumulativeDays + COffline2622Attendance.CumulativeStep * i;
            slots.Add((COffline2622Attendance.CUMULATIVE_FIRST + i, isReached ? COffline2622Attendance.STATE_CLAIMED : (byte)0, item));
        }
        COffline2622Attendance.Rewards.Clear();
        slots.ForEach(slot => COffline2622Attendance.Rewards.Add(slot.Slot, new COffline2622Attendance.Reward(slot.Item, 1)));

        var shows = bShow && slots.Count > 0 && (bAcik || !s_bAttendAutoShown25);
        s_bAttendAutoShown25 |= shows;
        if (bShow || slots.Count > 0)
            COffline2622Attendance.Board([.. slots.Select(slot => slot.Slot)], [.. slots.Select(slot => slot.State)], shows);
        return found;
    }

    [ExtensionMessage(HOOK_DAILY_REWARD)]
    private void TakeAttendance(Packet pkt)
    {
        var answer = pkt.read_byte();
        if (answer != AttendanceBoard)
            COffline2622Attendance.Answered();
        if (answer == AttendanceRefused && m_pUIInventory.FirstFreeInv() < 0)
            COffline2622Attendance.Bildir25("Çantanda boş yer yok — önce bir yuva boşalt.", "There is no free slot in your bag.", LineColor.Loss);
        else if (answer == AttendanceRefused)
            COffline2622Attendance.Bildir25("Yoklama ödülü şu an alınamaz.", "The attendance reward cannot be taken now.", LineColor.Loss);
        if (answer is not (AttendanceBoard or AttendanceClaimed))
            return;
        ReadAttendance(pkt);
        if (answer == AttendanceClaimed)
        {
            AttendBoard25(true, m_bAttendAcik25);
            MsgOutput(Q7Lang.L("Attendance reward received.", "Yoklama ödülü alındı."), LineColor.Yellow);
        }
        else if (AttendBoard25(!m_bAttendAutoOpen25, m_bAttendAcik25) && m_bAttendAutoOpen25)
        {
            AttendBoard25(true, false);
        }
        m_bAttendAutoOpen25 = m_bAttendAcik25 = false;
    }

    // The days have no count: they are what lies before the last three rewards.
    private void ReadAttendance(Packet pkt)
    {
        m_iAttendDays25 = Math.Clamp((pkt.BytesLeft - AttendanceCumulativeBytes) / AttendanceDayBytes, 0, COffline2622Attendance.BOXES);
        ClearAttendanceDays();
        for (var day = 0; day < m_iAttendDays25; day++)
        {
            m_AttendItems25[day] = pkt.read_uint();
            m_AttendTaken25[day] = pkt.read_byte();
            m_AttendDay25[day] = pkt.read_byte();
        }
        for (var i = 0; i < m_AttendCum25.Length && pkt.BytesLeft >= sizeof(uint); i++)
            m_AttendCum25[i] = pkt.read_uint();
    }

    private void ClearAttendanceDays()
    {
        Array.Clear(m_AttendItems25);
        Array.Clear(m_AttendTaken25);
        Array.Clear(m_AttendDay25);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetShownBoard() => s_bAttendAutoShown25 = false;
}
