namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_SealExp25(Packet pkt)
    {
    }

    public void MsgSend_ItemSeal25(byte type, uint item, int position, string code)
    {
    }

    public bool UseSealJar25(uint item, int cell) => false;
}
