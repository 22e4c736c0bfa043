/*
 * Turns the server's item and money messages into changes of the player's record, the bag and the
 * windows that show them. The handlers read their packets field by field, so the order of the
 * reads is the layout of the message. The answer to a move goes either to the shop or to the
 * inventory, by a flag that the shop holds while it waits. Money passes through SetMoney, and
 * items outside the bag live in m_aItem25Extra, which the inventory is handed again after a
 * change.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// What the server says about the player's items and money.
public partial class CGameProcMain
{
    private const uint ItemNewsColor = 0xFFFFFF00, MoneyGainColor = 0xFF6565FF, MoneyLossColor = 0xFFFF3B3B;

    /// <summary>The answer to a move, or the whole bag.</summary>
    [GameMessage(Packets.WIZ_ITEM_MOVE)]
    public bool MsgRecv_ItemMove(Packet pkt)
    {
        // Tuple parts are evaluated from left to right, so the command byte is read before the
        // result.
        var (command, result) = (pkt.read_byte(), pkt.read_byte());
        if (command == CUIInventory.ITEM_ARRANGE)
        {
            // With another result the bag stays as it is, and the message still counts as handled.
            if (result == 1)
                TakeBagList(pkt);
            return true;
        }
        // The new values of the character are read only for a result other than 0, and before a
        // window hears of the answer.
        if (result != 0)
            TakeValuesAfterMove(pkt);

        // The inventory's overdue answer was asked for first.
        if (m_pUITransactionDlg is { m_bWaitTradeMove25: true } shop && !m_pUIInventory.AwaitsOverdueMove)
        {
            // Cleared before the shop is told, so that this answer is used up once and a flag set
            // during the call survives.
            shop.m_bWaitTradeMove25 = false;
            if (result != 0)
                shop.ReceiveResultTradeMoveSuccess();
            else
                shop.ReceiveResultTradeMoveFail();
        }
        else
        {
            m_pUIInventory.ReceiveResultFromServer(result);
        }
        // Runs on both routes, after the window that waited has dealt with the answer, but not
        // after an arrange.
        m_pUIInventory.TasimaYanitiSonrasi82();
        return true;
    }

    /// <summary>
    /// One packet can hold several changes. Each goes to the extra entries or to the inventory by
    /// its section, and a changed bag record is then completed with what ItemCountChange is not
    /// given.
    /// </summary>
    [GameMessage(Packets.WIZ_ITEM_COUNT_CHANGE)]
    public void MsgRecv_ItemCountChange(Packet pkt)
    {
        const byte bag = 1, costumes = 3, magicBag = 4;
        foreach (var change in StackChange.Read(pkt))
        {
            // An Id of 0 stores nothing, so this needs no test here.
            StoreUnique25(change.Num, change.Unique);
            var isNew = change.NewFlag == Packets.ITEM_COUNT_CHANGE_NEW;
            // The magic bag stands behind the costumes in one array: its slot 2 is entry
            // COSPRE_EXTRA_COUNT + 2.
            if (change.Section is costumes or magicBag)
                ChangeExtraItem(change.Slot + (change.Section == magicBag ? CUIInventory.COSPRE_EXTRA_COUNT : 0), change, isNew);
            else
                m_pUIInventory.ItemCountChange(change.Section, change.Slot, (int)Math.Min(change.Count, int.MaxValue), change.Num, change.Dur, isNew);
            // Looked up after ItemCountChange, so that it finds the record now in the slot; an
            // emptied slot gives null and is passed over.
            if (change.Section == bag && m_pUIInventory.BagSlot(change.Slot) is { } item)
            {
                item.Expires = change.Expire;
                // Two rings have one number, so each keeps its own character.
                if (change.Unique.Id != 0)
                    item.pUnique25 = change.Unique;
            }
            // A stack that only changes its count brings no news, nor does an item without a basic
            // row.
            if (isNew && BasicRowOf(change.Num) != null)
                MsgOutput(fmt.format_text_resource(IDS_ITEM_RECEIVED, ContentText.ItemName(change.Num)), ItemNewsColor);
        }
        // Once per packet, after the last change, so that it sees the final stacks.
        GreyUnusableSkills();
    }

    /// <summary>
    /// The byte is taken as signed: 255 arrives as -1.
    /// </summary>
    [GameMessage(Packets.WIZ_ITEM_REMOVE)]
    public void MsgRecv_ItemDestroy(Packet pkt) => m_pUIInventory.ReceiveResultItemRemoveFromServer((sbyte)pkt.read_byte());

    [GameMessage(Packets.WIZ_WEIGHT_CHANGE)]
    public bool MsgRecv_ItemWeightChange(Packet pkt)
    {
        var own = s_pPlayer!.m_InfoExt;
        own.iWeight = pkt.read_int();
        // Only the carried weight comes with this message; the limit is the one last stored by
        // TakeValuesAfterMove or other code.
        m_pUIVar.m_pPageState?.UpdateWeight(own.iWeight, own.iWeightMax);
        return true;
    }

    [GameMessage(Packets.WIZ_DURATION)]
    public void MsgRecv_DurabilityChange(Packet pkt)
    {
        var (slot, durability) = (pkt.read_byte(), pkt.read_short());
        s_pPlayer!.DurabilitySet(slot, durability);
        m_pUIInventory.DurabilityChange(slot, durability);
    }

    [GameMessage(Packets.WIZ_GOLD_CHANGE)]
    public void MsgRecv_CrellChange(Packet pkt)
    {
        // A jackpot has a layout of its own, so it must branch off before the amount and the total
        // are read.
        const byte jackpot = 5;
        var change = pkt.read_byte();
        if (change == jackpot)
        {
            // A win of another player is read and dropped. Not even the own win changes the money
            // here.
            if (Jackpot.ReadCoin(pkt) is var won && won.Id == s_pPlayer!.IDNumber())
                MsgOutput(FormattableString.Invariant($"Crell jackpot x{won.Multiplier}!"), ItemNewsColor);
            return;
        }
        var (amount, total) = (pkt.read_uint(), pkt.read_int());
        if (IsCut(pkt))
            return;
        // Other kinds of change print nothing, yet their total still counts below.
        if (change == Packets.GOLD_CHANGE_GAIN)
            MsgOutput(fmt.format_text_resource(IDS_CRELL_CHANGE_GET, amount), MoneyGainColor);
        else if (change is Packets.GOLD_CHANGE_LOSE or Packets.GOLD_CHANGE_SPEND)
            MsgOutputBilgi(fmt.format_text_resource(change == Packets.GOLD_CHANGE_LOSE ? IDS_CRELL_CHANGE_LOST : IDS_CRELL_CHANGE_SPEND, amount),
                MoneyLossColor);
        // Money that is on its way in a trade is held back: a total of 1000 with 200 on its way
        // shows 800.
        SetMoney(total - m_pSubProcPerTrade.MoneyOnItsWay);
    }

    /// <summary>Sets the player's money, and shows it in every open window that tells it.</summary>
    public void SetMoney(int total)
    {
        // Stored first, because the GoldUpdate calls below are given no amount.
        s_pPlayer!.m_InfoExt.iGold = total;
        m_pUIInventory.GoldUpdate();
        if (m_pUIItemUpgrade.m_bVisible)
            m_pUIItemUpgrade.GoldUpdate();
        if (m_pUITransactionDlg.m_bVisible)
            m_pUITransactionDlg.GoldUpdate();
        if (m_pSubProcPerTrade?.m_pUIPerTradeDlg is { m_bVisible: true } trade)
            trade.GoldUpdate();
    }

    /// <summary>
    /// Builds a whole new bag, where the position in the list is the slot. Slots that the list does
    /// not reach, and items for which no record can be made, stay null and so become empty.
    /// </summary>
    private void TakeBagList(Packet pkt)
    {
        var records = new __IconItemSkill?[CUIInventory.BagSlots];
        foreach (var (slot, item) in ItemRecord.ReadInventoryList(pkt, records.Length).Index())
        {
            StoreUnique25(item.Num, item.Unique);
            records[slot] = MakeInvIcon25(item);
        }
        m_pUIInventory.ReplaceInventory25(records);
    }

    private void TakeValuesAfterMove(Packet pkt)
    {
        var (info, own) = (s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        own.iAttack = pkt.read_ushort();
        m_pMagicSkillMng.RenewAttack();
        own.iGuard = pkt.read_ushort();
        own.iWeightMax = pkt.read_int();
        // Two bytes without a use here; skipping the read would shift every value after it.
        pkt.read_ushort();
        (info.iHPMax, own.iMSPMax) = (pkt.read_ushort(), pkt.read_ushort());
        // The changes to the stats are signed, as equipment can also lower them.
        own.iStrength_Delta = pkt.read_short();
        own.iStamina_Delta = pkt.read_short();
        own.iDexterity_Delta = pkt.read_short();
        (own.iIntelligence_Delta, own.iMagicAttak_Delta) = (pkt.read_short(), pkt.read_short());
        own.iRegistFire = pkt.read_ushort();
        own.iRegistCold = pkt.read_ushort();
        own.iRegistLight = pkt.read_ushort();
        own.iRegistMagic = pkt.read_ushort();
        own.iRegistCurse = pkt.read_ushort();
        own.iRegistPoison = pkt.read_ushort();
        (info.iHP, own.iMSP) = (Math.Min(info.iHP, info.iHPMax), Math.Min(own.iMSP, own.iMSPMax));
        // HP and MSP have been cut to the new maxima by now: 900 HP under a maximum of 800 is
        // shown as 800.
        m_pUIVar.UpdateAllStates(info, own);
        m_pUIStateBarAndMiniMap.UpdateHP(info.iHP, info.iHPMax, false);
        m_pUIStateBarAndMiniMap.UpdateMSP(own.iMSP, own.iMSPMax, false);
    }

    private void ChangeExtraItem(int entry, StackChange change, bool isNew)
    {
        // An entry past the end of the array is ignored, and the window is not reloaded.
        if (entry >= m_aItem25Extra.Length)
            return;
        var (old, count) = (m_aItem25Extra[entry], (ushort)Math.Min(change.Count, ushort.MaxValue));
        // The change does not tell what holds the item to its owner: one that stays keeps it, also when it has become another.
        var (flag, rental) = count > 0 && (!isNew || old.nNum == change.Num) ? (old.bFlag, old.sRentalMinutes) : default;
        // The entry is replaced as a whole. A count of 0 stores item 0 without flag or rental
        // time, and a count of 70000 is stored as 65535.
        m_aItem25Extra[entry] = new __Item25(count > 0 ? change.Num : 0, (short)change.Dur, count, flag, rental, change.Expire) { Unique = change.Unique };
        m_pUIInventory.LoadCos25(m_aItem25Extra);
    }
}
