/*
 * Carries requests and answers between the drop search and the server. Wire fills the window's
 * hooks with senders and registers Open for the chat words and the panel key. TakeDrops unpacks an
 * answer and passes it to the window's Drops.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Joins the drop search to the server and to the chat.</summary>
internal static class DropSearchLink
{
    /// <summary>
    /// The first two are kinds of Drops messages, the last two of DropBlockList, so the shared
    /// value 1 doesn't clash.
    /// </summary>
    private const byte OfTarget = 1, OfMonster = 3, SaveBlockList = 0, ClearBlockList = 1;

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        COffline2622DropSearch.HostMob = monster => Send(Extension.Of(Extension.Drops).U8(OfMonster).U16(monster));
        COffline2622DropSearch.HostTarget = id => Send(Extension.Of(Extension.Drops).U8(OfTarget).U32(id));
        COffline2622DropSearch.HostBlockSave = SendBlockList;
        COffline2622DropSearch.HostBlockClear = () => Send(Extension.Of(Extension.DropBlockList).U8(ClearBlockList));
        ChatCommandWords.Register(Open, "drop", "düşen", "dusen");
        PanelKeys.Otherwise(Open, "loots");
    }

    // With what the target drops. The server knows the target.
    private static void Open()
    {
        // The window comes first, as Drops discards an answer that finds none.
        COffline2622DropSearch.Open(false);
        if (CGameBase.s_pPlayer?.m_iIDTarget >= 0)
            Send(Extension.Of(Extension.Drops).U8(OfTarget).U32(0));
    }

    private static void SendBlockList(List<uint> items)
    {
        var request = Extension.Of(Extension.DropBlockList).U8(SaveBlockList).U16((ushort)items.Count);
        foreach (var item in items)
            request.U32(item);
        Send(request);
    }

    [ExtensionMessage(Extension.Drops)]
    private static void TakeDrops(Packet pkt)
    {
        const int MonsterKind = 1;
        var (isOfTarget, monster) = (pkt.read_byte() == OfTarget, pkt.read_ushort());
        // The count is one byte for a target and two for a searched monster; the wrong width would
        // shift all the rows.
        var count = isOfTarget ? pkt.read_byte() : pkt.read_ushort();
        // A row takes 6 bytes: 4 for the item, 2 for the chance.
        var drops = pkt.ReadRows(count, 6, row => new COffline2622DropSearch.Drop(row.read_uint(), row.read_ushort()));
        COffline2622DropSearch.Drops(monster, drops, isOfTarget ? NpcName25(monster, MonsterKind) : null);
    }
}
