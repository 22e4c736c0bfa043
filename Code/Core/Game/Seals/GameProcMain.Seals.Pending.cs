/*
 * Ignores the sealed experience message and takes no item for a jar.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_SealExp25(Packet pkt)
    {
    }

    public bool UseSealJar25(uint item, int cell) => false;
}
