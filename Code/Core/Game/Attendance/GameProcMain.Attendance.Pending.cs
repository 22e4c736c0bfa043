/*
 * Keeps the attendance board's state: two flags shared by all instances, the rest held by each
 * one.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public static bool s_bAttendAutoShown25;
    public static bool s_bDailyKomut25;
    public bool m_bAttendAutoOpen25;
    public bool m_bAttendAcik25;

    public void AttendBoard25(bool open, bool asked)
    {
    }

    public int m_iAttendDays25;
    public uint[] m_AttendItems25 = [];
}
