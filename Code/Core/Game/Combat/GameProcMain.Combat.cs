namespace Velquor.Core;

// What the rest of the game knows of fights. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public bool MsgRecv_Regen(Packet pkt) => Deaths.TakeRevival(pkt);
}
