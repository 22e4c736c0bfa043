/*
 * Connects the attendance window, chat words and panel keys to the server's daily reward message.
 * The window calls the hooks set here, and OpenAttendance serves both words and keys.
 */
namespace Velquor.Core;

// What the attendance board asks of the server.
public partial class CGameProcMain
{
    private const byte AttendanceBoard = 0, AttendanceClaim = 1;

    [Wiring(WiringGroup.Extension)]
    private void WireAttendance()
    {
        COffline2622Attendance.HostRequest = () => Send(Hook(HOOK_DAILY_REWARD).U8(AttendanceBoard));
        COffline2622Attendance.HostClaim = (day, _) =>
        {
            // Day 1 is entry 0. The server is sent the item, not the day, and a day without one
            // sends nothing.
            if (day >= 1 && day <= m_iAttendDays25 && m_AttendItems25[day - 1] is not 0 and var reward)
                Send(Hook(HOOK_DAILY_REWARD).U8(AttendanceClaim).U32(reward));
        };
        ChatCommandWords.Register(OpenAttendance, "attend", "yoklama");
    }

    [Wiring(WiringGroup.Windows)]
    private void WireAttendanceKeys() => PanelKeys.Otherwise(OpenAttendance, "attendance", "daily");

    private void OpenAttendance()
    {
        (m_bAttendAutoOpen25, m_bAttendAcik25) = (false, true);
        Send(Hook(HOOK_DAILY_REWARD).U8(AttendanceBoard));
        AttendBoard25(true, true);
    }
}
