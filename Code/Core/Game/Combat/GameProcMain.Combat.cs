namespace Velquor.Core;

// What the rest of the game knows of fights. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public void MsgRecv_Attack(Packet pkt) => Attacks.Take(pkt);

    public void MsgRecv_TargetHP(Packet pkt) => Attacks.TakeTargetHealth(pkt);

    public void MsgRecv_Dead(Packet pkt) => Deaths.Take(pkt);

    public bool MsgRecv_Regen(Packet pkt) => Deaths.TakeRevival(pkt);
}
