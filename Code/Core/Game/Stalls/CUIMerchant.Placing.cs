/*
 * Takes an item from the bag to a slot of the stall and settles it with the server. BeginAdd asks
 * for a count if more than one of a stack is left, otherwise straight for the price; the answers
 * return through CallBackProc, which hands them to AddToSlot. Place then fills the slot, lowers
 * m_InvLeft and sends the request without waiting for a reply. OnItemAdd25 later confirms the slot
 * or undoes the placing through RemoveLocal25.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// Putting items onto the stall: how many, at what price, and what the server says to it.
public sealed partial class CUIMerchant
{
    /// <summary>The slots whose items the server has accepted.</summary>
    public readonly bool[] m_Confirmed25 = new bool[SLOT_COUNT];

    /// <summary>The slots of bag and stall that the open question is about: -1 for no question, and for the first free slot.</summary>
    public int m_iPendingInv = -1, m_iPendingSlot = -1;
    public int m_iPendingCount;

    public int FreeSlot() => Array.IndexOf(m_Slots, null);

    public void BeginAdd(int bagSlot, int slot)
    {
        if (IsSlot(slot) && m_Slots[slot] != null)
            return;
        COffline2622Prompt.MakeWay();
        m_iPendingSlot = slot;
        if (!HasLeft(bagSlot, 1))
            return;
        if (FreeSlot() < 0)
        {
            StallUi.Warn("The stall is full (12 items).");
            return;
        }
        (m_iPendingInv, m_iPendingCount) = (bagSlot, 1);
        if (IsCountable(m_Inv[bagSlot]) && m_InvLeft[bagSlot] > 1)
            m_pUICount?.Open(CHILD_COUNT, this, m_InvLeft[bagSlot]);
        else
            m_pUIPrice?.Open(CHILD_PRICE, this);
    }

    public override void CallBackProc(int id, int flag)
    {
        // With no question pending, m_iPendingInv is -1 and HasLeft fails, so a stray answer only
        // reaches the reset at the end. The check also covers an item that left the bag while the
        // question was open.
        var isAnswered = flag == CUIStallQuestion.CALLBACK_OK && HasLeft(m_iPendingInv, 1);
        if (isAnswered && id == CHILD_COUNT)
        {
            // HasLeft has just shown that at least 1 is left, so the bounds cannot cross. With 20
            // left, an answer of 0 becomes 1 and 500 becomes 20. The early return keeps
            // m_iPendingInv for the price question.
            m_iPendingCount = Math.Clamp(m_pUICount!.Value(), 1, m_InvLeft[m_iPendingInv]);
            m_pUIPrice?.Open(CHILD_PRICE, this);
            return;
        }
        if (isAnswered && id == CHILD_PRICE && m_pUIPrice!.Value() is var price && CCountableItemEditDlg.Takes(price, int.MaxValue))
            AddToSlot(m_iPendingInv, Math.Min(m_iPendingCount, m_InvLeft[m_iPendingInv]), price);
        m_iPendingInv = -1;
    }

    public bool AddToSlot(int bagSlot, int count, int price)
    {
        // The slot aimed at wins only while it is still empty. With -1, or a slot filled
        // meanwhile, the first free one is taken, and a full stall gives -1, which is refused
        // below.
        var slot = IsSlot(m_iPendingSlot) && m_Slots[m_iPendingSlot] == null ? m_iPendingSlot : FreeSlot();
        m_iPendingSlot = -1;
        if (slot < 0 || count < 1 || !HasLeft(bagSlot, count))
            return false;
        Place(slot, bagSlot, count, price, s_bTC25);
        UpdateTotal25();
        return true;
    }

    public static void SendItemAdd25(int slot, Entry entry) => BuyStore25.Send(MERCHANT_ITEM_ADD,
        entry.Item.GetItemID(), (ushort)entry.Count, (uint)entry.Price, (byte)entry.BagPos, (byte)slot, (byte)0, Convert.ToByte(entry.TC));

    private void Place(int slot, int bagSlot, int count, int price, bool isTC)
    {
        var item = m_Inv[bagSlot]!;
        var entry = m_Slots[slot] = new Entry(item, bagSlot, count, price, MakeIcon(item, m_pAreaSlot[slot], m_pStrPrice[slot]), isTC);
        LabelSlot(slot, item, count, price, isTC);
        m_InvLeft[bagSlot] -= count;
        UpdateInvCount(bagSlot);
        SendItemAdd25(slot, entry);
    }

    public void OnItemAdd25(Packet pkt)
    {
        const int echoOfRequest = 13;
        var isAccepted = pkt.read_ushort() == 1;
        // The slot comes after these skipped bytes, so the offset must match the server's layout
        // or the wrong slot is confirmed or emptied.
        pkt.rpos += echoOfRequest;
        var slot = pkt.read_byte();
        if (!isAccepted)
        {
            RemoveLocal25(slot);
            StallUi.Warn(Q7Lang.L("This item can not be put on the stall.", "Bu eşya tezgâha konamaz."));
        }
        else if (IsSlot(slot) && m_Slots[slot] != null)
        {
            // MsgSend_Insert opens the stall only if a slot is confirmed. An answer for a slot
            // emptied in the meantime confirms nothing.
            m_Confirmed25[slot] = true;
        }
    }

    public void RemoveSlot(int slot)
    {
        if (!IsSlot(slot) || m_Slots[slot] == null)
            return;
        BuyStore25.Send(MERCHANT_ITEM_CANCEL, (byte)slot);
        RemoveLocal25(slot);
    }

    /// <summary>
    /// Undoes a placing on this side only; RemoveSlot tells the server first. If 5 of 20 were
    /// placed, m_InvLeft goes from 15 back to 20. An empty or invalid slot is ignored, so nothing
    /// is given back twice.
    /// </summary>
    public void RemoveLocal25(int slot)
    {
        if (!IsSlot(slot) || m_Slots[slot] is not { } entry)
            return;
        EmptySlot(slot);
        m_InvLeft[entry.BagPos] += entry.Count;
        UpdateInvCount(entry.BagPos);
        UpdateTotal25();
    }

    /// <summary>
    /// The cast turns a negative slot into a huge number, so one comparison rejects both -1 and 28.
    /// </summary>
    private bool HasLeft(int bagSlot, int count) => (uint)bagSlot < INV_COUNT && m_Inv[bagSlot] != null && m_InvLeft[bagSlot] >= count;

    private void EmptySlot(int slot)
    {
        DeleteIcon(m_Slots[slot]?.Icon);
        (m_Slots[slot], m_Confirmed25[slot]) = (null, false);
        ClearLabels(slot);
    }
}
