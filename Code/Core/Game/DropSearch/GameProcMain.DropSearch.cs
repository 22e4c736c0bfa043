/*
 * Sends the drop search's requests from the game procedure and takes the answers. WireDropSearch
 * sets the window's hooks, CommandDropSearch opens the window and asks about the current target,
 * and TakeDropList hands the rows that arrive to the window.
 */
namespace Velquor.Core;

// What monsters drop, and the items that the player does not want from chests.
public partial class CGameProcMain
{
    private const byte DropsOfTarget = 1, DropsOfMonster = 3, SaveBlockList = 0, ClearBlockList = 1;

    [Wiring(WiringGroup.Extension)]
    private void WireDropSearch()
    {
        COffline2622DropSearch.HostMob = monster => Send(Hook(HOOK_DROP).U8(DropsOfMonster).U16(monster));
        COffline2622DropSearch.HostTarget = id => Send(Hook(HOOK_DROP).U8(DropsOfTarget).U32(id));
        COffline2622DropSearch.HostBlockSave = SendDropBlockList;
        COffline2622DropSearch.HostBlockClear = () => Send(Hook(Extension.DropBlockList).U8(ClearBlockList));
    }

    /// <summary>"/drop" opens the window, with what the target drops.</summary>
    private void CommandDropSearch()
    {
        InitHookWindows25();
        COffline2622DropSearch.Open(false);
        // The kind, then four zero bytes where HostTarget sends an id.
        if (s_pPlayer?.m_iIDTarget >= 0)
            MsgSend_Hook25(HOOK_DROP, [DropsOfTarget, 0, 0, 0, 0]);
    }

    private void SendDropBlockList(List<uint> items)
    {
        // The count goes ahead of the items, each of which takes four bytes.
        var request = Hook(Extension.DropBlockList).U8(SaveBlockList).U16((ushort)items.Count);
        foreach (var item in items)
            request.U32(item);
        Send(request);
    }

    [ExtensionMessage(HOOK_DROP)]
    private static void TakeDropList(Packet pkt)
    {
        const int MonsterKind = 1;
        // The tuple reads from left to right, as the packet is laid out: kind, then monster.
        var (isOfTarget, monster) = (pkt.read_byte() == DropsOfTarget, pkt.read_ushort());
        var count = isOfTarget ? pkt.read_byte() : pkt.read_ushort();
        var drops = pkt.ReadRows(count, 6, row => new COffline2622DropSearch.Drop(row.read_uint(), row.read_ushort()));
        // A null name keeps the one that the search has set.
        COffline2622DropSearch.Drops(monster, drops, isOfTarget ? NpcName25(monster, MonsterKind) : null);
    }
}
