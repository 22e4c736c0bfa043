namespace Velquor.Core;

// The server's events: when they take place, and what they are called.
public partial class CGameProcMain
{
    /// <summary>The temple event that the server announced last; 0 for none.</summary>
    public int m_iTempleEvent25;

    public static string TempleName25(int id) => id switch
    {
        4 => Q7Lang.L("Border Defense War", "Sınır Savunması"),
        24 => Q7Lang.L("Chaos Dungeon", "Kaos Zindanı"),
        100 => Q7Lang.L("Sabrunt Mountain", "Sabrunt Dağı"),
        _ => "",
    };

    public void MsgSend_EventSchedule25() => Send(Request(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_SCHEDULE));

    public void MsgSend_EventWeek25() => Send(Request(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_WEEK));

    public void MsgRecv_Event25(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case CUIScheduler25.SUB_SCHEDULE:
                CUIScheduler25.Fill(pkt);
                break;
            case CUIScheduler25.SUB_WEEK:
                CUIScheduler25.FillWeek(pkt);
                break;
        }
    }
}
