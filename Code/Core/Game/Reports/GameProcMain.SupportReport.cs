namespace Velquor.Core;

// A report to the game's staff.
public partial class CGameProcMain
{
    [Wiring(WiringGroup.Extension)]
    private void WireSupportReport() =>
        COffline2622Report.HostSend = (type, subject, message) => Send(Hook(HOOK_SUPPORT).U8(type).Text16(subject).Text16(message));
}
