namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_ZivadShout25(Packet pkt)
    {
    }

    public bool PerkCommand25(string word, string[] words) => false;
}
