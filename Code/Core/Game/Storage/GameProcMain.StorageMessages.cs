/*
 * Reads the server's packets for the three storages and passes them to their windows. Each
 * receiver takes the sub-code first; an opening fills the window through EnterWareHouseStateStart,
 * one AddItemInWare per slot and EnterWareHouseStateEnd, in that order, while answers to moves go
 * through TakeStorageResult. Fields are read one after another from the packet's position, so a
 * read that is added, dropped or moved shifts everything behind it.
 */
namespace Velquor.Core;

// What the server says about the three storages: the warehouse, the VIP storage and the clan's bank.
public partial class CGameProcMain
{
    private const int WarehouseSlots = 192, VipStorageSlots = 48;
    private const byte StorageOpens = 1;
    private const uint StorageRefusalColor = 0xFFFF3B3B, StorageToastColor = 0xFFFF6B5B;

    public void MsgRecv_WareHouse(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case Packets.WAREHOUSE_OPEN:
                MsgRecv_WareHouseOpen(pkt);
                break;
            case Packets.WAREHOUSE_REQ:
                // Kept because the request for the clan bank names this NPC later.
                m_iNpcEventID25 = s_pPlayer!.m_iIDTarget;
                if (!m_pUIInn.Open25())
                    m_pUIInn.SetVisible(true);
                break;
            case var sub:
                TakeStorageResult(m_pUIWareHouseDlg, sub, pkt);
                break;
        }
    }

    public void MsgRecv_WareHouseOpen(Packet pkt)
    {
        // A window that is already open keeps its contents, and the packet is left unread.
        if (m_pUIWareHouseDlg.m_bVisible || pkt.read_byte() != StorageOpens)
            return;
        m_pUIWareHouseDlg.EnterWareHouseStateStart(pkt.read_int());
        FillStorage(m_pUIWareHouseDlg, WarehouseSlots, pkt);
        ShowStorage(m_pUIWareHouseDlg);
    }

    public void MsgRecv_VipWare25(Packet pkt)
    {
        var sub = pkt.read_byte();
        // Moves are tried first. When TakeStorageResult returns false it has read nothing, so
        // VipPasswordReply25 still finds its result byte next.
        if (sub == Packets.WAREHOUSE_OPEN)
            OpenVipStorage(pkt);
        else if (!TakeStorageResult(m_pUIVipWare25, sub, pkt))
            VipPasswordReply25(sub, pkt);
    }

    public void MsgRecv_ClanWare25(Packet pkt)
    {
        var sub = pkt.read_byte();
        if (sub != Packets.WAREHOUSE_OPEN)
        {
            TakeStorageResult(m_pUIClanWare25, sub, pkt);
            if (sub == Packets.WAREHOUSE_OUTPUT)
                m_pUIInventory.Settle(); // the bank's records do not tell what is bound
        }
        else if (!m_pUIClanWare25.m_bVisible)
            OpenClanBank(pkt);
    }

    // False, and nothing is read, for a sub-code that answers no move.
    private static bool TakeStorageResult(CUIWareHouseDlg storage, byte sub, Packet pkt)
    {
        Action<int>? take = sub switch
        {
            Packets.WAREHOUSE_INPUT => storage.ReceiveResultToWareMsg,
            Packets.WAREHOUSE_OUTPUT => storage.ReceiveResultFromWareMsg,
            Packets.WAREHOUSE_MOVE => storage.ReceiveResultWareToWareMsg,
            Packets.WAREHOUSE_INVENMOVE => storage.ReceiveResultInvToInvMsg,
            _ => null,
        };
        // With no handler the ?. skips its argument as well, so read_byte does not run and the
        // packet stays whole for the caller.
        take?.Invoke(pkt.read_byte());
        return take != null;
    }

    private void FillStorage(CUIWareHouseDlg storage, int slots, Packet pkt)
    {
        for (var slot = 0; slot < slots; slot++)
        {
            // Empty slots have records too and must be read to reach the next one; AddItemInWare
            // then ignores item 0.
            var item = ItemRecord.ReadWarehouse(pkt);
            StoreUnique25(item.Num, item.Unique);
            storage.AddItemInWare(item.Num, item.Dur, CountOf(item), slot);
            // The slot is still null for an empty record or an unknown item, so there may be
            // nothing to attach flag and unique data to.
            if (storage.Stored(slot) is { } stored)
                (stored.byFlag25, stored.pUnique25) = (item.Flag, item.Unique.Id != 0 ? item.Unique : null);
        }
    }

    private void ShowStorage(CUIWareHouseDlg storage, bool keepsInventory = false, bool keepsSkillTree = false)
    {
        storage.SetVisible(true);
        if (!keepsInventory && m_pUIInventory.m_bVisible)
            CommandToggleUIInventory();
        if (!keepsSkillTree && m_pUISkillTreeDlg.m_bVisible)
            m_pUISkillTreeDlg.Close();
        // Comes last because, unless the form is compact, it borrows the bag, and the inventory
        // window should be put away by then.
        storage.EnterWareHouseStateEnd();
    }

    private void OpenVipStorage(Packet pkt)
    {
        const int unusedBytes = 15;
        var (storage, result) = (m_pUIVipWare25, pkt.read_byte());
        // A refusal is told even while the storage is open; the test below then leaves in either
        // case.
        if (result != StorageOpens)
            TellVipRefusal(result);
        if (result != StorageOpens || storage.m_bVisible)
            return;
        var (hasPassword, isKeyActive, keyExpiry) = (pkt.read_byte() != 0, pkt.read_byte() != 0, pkt.read_uint());
        // Passed over so that FillStorage starts at the first item record.
        pkt.rpos += unusedBytes;
        // The wish for the compact form counts only if the inventory is still open when the answer
        // arrives. It is stored before ShowStorage, since SetVisible and EnterWareHouseStateEnd
        // both look at it, and the static flag is cleared so that it serves one opening.
        var isCompact = storage.m_bCompact25 = CUIWareHouseDlg.s_bOpenCompact25 && m_pUIInventory.m_bVisible;
        CUIWareHouseDlg.s_bOpenCompact25 = false;
        storage.EnterWareHouseStateStart(0);
        FillStorage(storage, VipStorageSlots, pkt);
        ShowStorage(storage, keepsInventory: isCompact, keepsSkillTree: true);
        storage.VipState25(hasPassword, isKeyActive, keyExpiry);
        if (isCompact)
            storage.EnterCompact25();
    }

    private void TellVipRefusal(byte result)
    {
        const int noKey = 21, noKeyText = 1674, refusedText = 1656;
        // The hint about the Inn Hostess belongs to the missing key alone, as + binds tighter than
        // the conditional.
        var text = result != noKey ? CUIWareHouseDlg.Text25(refusedText) : CUIWareHouseDlg.Text25(noKeyText)
            + Q7Lang.L(" Activate a [VIP] Storage Key at the Inn Hostess.", " [VIP] Depo Anahtarı'nı Han Hanımı'nda etkinleştir.");
        MsgOutputBilgi(text, StorageRefusalColor);
        // Text25 leaves marks in the text, so the toast gets it through Plain.
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), StorageToastColor);
    }

    private void OpenClanBank(Packet pkt)
    {
        const int noPremium = 2, recordBytes = 17, unusedBytes = 9;
        // Reads the byte once and names it only when it is not 1, so the refusal can be told apart
        // below.
        if (pkt.read_byte() is not StorageOpens and var result)
        {
            MsgOutput(result == noPremium
                ? Q7Lang.L("The clan bank needs an active clan premium.", "Klan bankası için klanın premiumu etkin olmalı.")
                : Q7Lang.L("The clan bank cannot be opened.", "Klan bankası açılamadı."), StorageRefusalColor);
            return;
        }
        m_pUIClanWare25.EnterWareHouseStateStart(pkt.read_int());
        // Stops when less than a whole record is left, and the remaining slots stay empty. With 40
        // bytes left two records are read and 6 bytes remain.
        for (var slot = 0; slot < WarehouseSlots && pkt.BytesLeft >= recordBytes; slot++)
        {
            // Arguments are evaluated from left to right, which gives the packet's order: item,
            // durability, count. These 8 bytes and the 9 skipped make up the 17 of a record.
            m_pUIClanWare25.AddItemInWare(pkt.read_uint(), pkt.read_short(), pkt.read_ushort(), slot);
            pkt.rpos += unusedBytes;
        }
        ShowStorage(m_pUIClanWare25);
    }
}
