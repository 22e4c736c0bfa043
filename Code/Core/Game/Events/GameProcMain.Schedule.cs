namespace Velquor.Core;

// When the server's events take place.
public partial class CGameProcMain
{
    public void MsgSend_EventSchedule25() => Send(Request(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_SCHEDULE));

    public void MsgSend_EventWeek25() => Send(Request(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_WEEK));
}
