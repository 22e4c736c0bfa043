/*
 * Gives these loot messages, the sync tick and the loot command empty bodies, so packets stay
 * unread.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_ItemBundleDrop(Packet pkt)
    {
    }

    public void MsgRecv_ItemBundleOpen(Packet pkt)
    {
    }

    public void MsgRecv_ItemDroppedGetResult(Packet pkt)
    {
    }

    public void LootSyncTick25()
    {
    }

    public void LootCommand25(string args)
    {
    }
}
