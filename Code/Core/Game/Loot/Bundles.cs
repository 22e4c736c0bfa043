/*
 * Carries the talk with the game server about loot, from the drop to the item in the bag. TakeDrop
 * notes the box on the creature that left it, Open asks for its content, TakeContent fills the
 * loot window, Pick asks for one item and TakeResult applies the answer. The window
 * m_pUIDroppedItemDlg holds the state between these messages. After a content or a result it is
 * asked to go on by OfflineFenwyrdNext, and FenwyrdBitti25 is called when that returns false.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>The messages about the boxes that monsters leave.</summary>
internal static class Bundles
{
    private const int HighestNamedGrade = 9;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>The name of an item, with the grade of equipment unless it has a name of its own. In English: "mobile: item's name".</summary>
    public static string NameOf(__TABLE_ITEM_BASIC? row, uint id)
    {
        if (COffline2622Window.UsesExtHeader(FindItemExt25(row, id)))
            return Q7Lang.FromGame(ContentText.ItemName(id));
        var name = Q7Lang.FromGame(row?.szName);
        // The last three digits of the id are the grade: an id ending in 007 adds "(+7)", while
        // 000 or 010 adds nothing. Without a row the comparison with null is false, so no grade is
        // added.
        return row?.byAttachPoint <= GameDef.ITEM_POS_BELT && id % 1000 is >= 1 and <= HighestNamedGrade ? $"{name} (+{id % 1000})" : name;
    }

    public static void Open(int bundle)
    {
        // Before the request leaves, so the window knows the box when the answer comes.
        Main.m_pUIDroppedItemDlg.Await(bundle);
        Send(Main.Request(WIZ_BUNDLE_OPEN_REQ).I32(bundle));
    }

    [GameMessage(Packets.WIZ_ITEM_DROP)]
    public static void TakeDrop(Packet pkt)
    {
        var (id, bundle) = ((int)pkt.read_uint(), (int)pkt.read_uint());
        // The creature may already have become a corpse, so both places are searched; an unknown
        // id is dropped.
        if ((s_pOPMgr?.NPCGetByID(id, false) ?? s_pOPMgr?.CorpseGetByID(id)) is not { } holder)
            return;
        // Stored even when it is 0 or less, so an earlier box number does not stay on the
        // creature.
        holder.m_iDroppedItemID = bundle;
        if (bundle <= 0)
            return;
        CPlayerOtherMgr.LootBoxKur(holder);
        if (CUIDroppedItemDlg.LootsAutomatically)
            Main.m_pUIDroppedItemDlg.FenwyrdEkle25(bundle);
    }

    [GameMessage(Packets.WIZ_BUNDLE_OPEN_REQ)]
    public static void TakeContent(Packet pkt)
    {
        var window = Main.m_pUIDroppedItemDlg;
        var bundle = (int)pkt.read_uint();
        var isOpen = pkt.read_byte() != 0;
        // A refused click must not take the box from the looter that is emptying one.
        if (window.IsTooLate(bundle) || !isOpen && !window.IsOpening(bundle))
            return;
        window.FenwyrdYanit25(bundle);
        if (!isOpen)
        {
            // The content of a box that did not open is not read.
            window.SkipBox();
            return;
        }
        window.BeginBox(bundle);
        window.EnterDroppedState(CUIManager.MousePoint.x, CUIManager.MousePoint.y);
        for (var slot = 0; slot < CUIDroppedItemDlg.Slots; slot++)
        {
            // Both numbers are read before the test, so an empty slot still uses up its six bytes
            // and the next one starts in the right place.
            if ((pkt.read_uint(), pkt.read_ushort()) is (not 0 and var item, var count))
                window.AddToItemTable(item, count, slot);
        }
        window.InitIconUpdate();
        if (!window.OfflineFenwyrdNext())
            window.FenwyrdBitti25(false);
    }

    [GameMessage(Packets.WIZ_ITEM_GET)]
    public static void TakeResult(Packet pkt)
    {
        var (window, result) = (Main.m_pUIDroppedItemDlg, (LootResult)pkt.read_byte());
        // The box number is read only if four bytes are left, otherwise it counts as 0.
        var bundle = pkt.BytesLeft >= sizeof(int) ? pkt.read_int() : 0;
        var (pos, item, count, gold, name) = ReadLootAnswer(result, pkt);
        // Refusals carry item 0 and so are not announced, nor are gold and what another player
        // took.
        if (item is not (0 or CUIDroppedItemDlg.GoldItem) && result != LootResult.TakenByOther)
            AnnounceLoot(result, item, pos, count);
        window.GetItemByIDToInventory(result, item, gold, pos, count, name, bundle);

        // These three results tell the window that the looting stopped because of the bag or a
        // refusal.
        var bagFull = result is LootResult.Refused or LootResult.TooHeavy or LootResult.BagFull;
        if (!window.OfflineFenwyrdNext())
            window.FenwyrdBitti25(bagFull);
    }

    // Somebody has taken the last of what a corpse held.
    [ExtensionMessage(Extension.CorpseRemoval)]
    private static void TakeEmptiedBundle(Packet pkt)
    {
        // Too short for a box number, so nothing is removed.
        if (pkt.BytesLeft < sizeof(int))
            return;
        var bundle = pkt.read_int();
        s_pOPMgr?.CorpseRemoveByBundle(bundle);
        Main.m_pUIDroppedItemDlg.CloseEmptied(bundle);
        Main.m_pUIDroppedItemDlg.ForgetBox(bundle);
    }

    public static void Pick(int bundle, uint item, int slot) => Send(Main.Request(WIZ_ITEM_GET).I32(bundle).U32(item).U16((ushort)slot));

    /// <summary>
    /// Each tuple is read from left to right, so its order is the order on the wire and must not be
    /// changed. Shared gold brings no count, and results not listed read nothing further.
    /// </summary>
    private static (int Pos, uint Item, int Count, int Gold, string Name) ReadLootAnswer(LootResult result, Packet pkt) => result switch
    {
        LootResult.Taken or LootResult.Handed => (pkt.read_byte(), pkt.read_uint(), (short)pkt.read_ushort(), (int)pkt.read_uint(), ""),
        LootResult.GoldShared => (pkt.read_byte(), pkt.read_uint(), 0, (int)pkt.read_uint(), ""),
        LootResult.TakenByOther => (0, pkt.read_uint(), 0, 0, ReadWireText16(pkt)),
        _ => (0, 0, 0, 0, ""),
    };

    // Before the bag changes: the floater tells how many have been added.
    private static void AnnounceLoot(LootResult result, uint item, int pos, int count)
    {
        // The answer gives the new size of the stack: with 30 in the bag and a count of 35 the
        // floater says 5. A different item, or a place outside the bag, counts as 0 before. At
        // least 1 is shown, as for shared gold, whose count is 0.
        var before = pos < CUIInventory.BagSlots && Main.m_pUIInventory.BagSlot(pos) is { } stack && stack.GetItemID() == item ? stack.iCount : 0;
        COffline2622FloatingIcons.Loot(item, Math.Max(1, count - before));
        if (result != LootResult.GoldShared)
            Main.m_pUIInventory.SunucuYuvaYaziyor82(pos, item);
    }

    [Reset(Lifetime.Host)]
    private static void ResetLootStatics() => MobilEsyaAlindi25 = null;
}
