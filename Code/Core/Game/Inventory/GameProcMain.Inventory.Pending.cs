/*
 * Calling one of these bodies reads nothing from its packet and leaves the game state as it was.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_ItemMove(Packet pkt)
    {
    }

    public void MsgRecv_ItemCountChange(Packet pkt)
    {
    }

    public void MsgRecv_ItemDestroy(Packet pkt)
    {
    }

    public void MsgRecv_ItemWeightChange(Packet pkt)
    {
    }

    public static void StoreUnique25(uint num, ItemUnique unique)
    {
    }
}
