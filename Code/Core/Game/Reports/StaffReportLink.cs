using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Joins the report to the game's staff to the server and to the chat.</summary>
internal static class StaffReportLink
{
    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        COffline2622Report.HostSend = (type, subject, message) => Send(Extension.Of(Extension.Support).U8(type).Text16(subject).Text16(message));
        ChatCommandWords.Register(() => COffline2622Report.Open(true), "report", "destek", "bildir");
    }
}
