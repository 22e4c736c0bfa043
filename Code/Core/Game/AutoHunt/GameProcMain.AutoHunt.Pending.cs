/*
 * Empty entry points for the auto-hunt: messages and ticks change nothing, and UseGenieSpirit25
 * refuses every item.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Genie25(Packet pkt)
    {
    }

    public void GenieSureGeldi25(int hours)
    {
    }

    public void OfflineGenieState(int id, bool on)
    {
    }

    public void InitGenie25()
    {
    }

    public void TickGenie25()
    {
    }

    public bool UseGenieSpirit25(uint item) => false;
}
