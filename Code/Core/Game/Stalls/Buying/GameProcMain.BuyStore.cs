/*
 * Handles the server's messages about buying stalls and drives the windows for them.
 * MsgRecv_BuyMerchant25 picks the action by sub-code and reads the rest of the packet in wire
 * order. A list goes through TakeWishes to the sell window, while an accepted INSERT seats the own
 * character and sets m_bBuyMerchant25, which EndBuyStall needs to make it rise again. Stalls of
 * all characters, the own one too, pass through BuyStallSet25 and BuyStallClear25, which use
 * m_BuyStalls25 to tell buying stalls apart.
 */
using System.Globalization;

namespace Velquor.Core;

// Stalls that buy: their windows, and what the server tells of them.
public partial class CGameProcMain
{
    private const uint BuyStallColor = 0xFF7FD2FF;

    public CUIStoreSelect25? m_pUIStoreSelect25;
    public CUIBuyStoreIndex25? m_pUIBuyStoreIndex25;
    public CUIBuyStoreFind25? m_pUIBuyStoreFind25;
    public CUIBuyStoreInven25? m_pUIBuyStoreInven25;

    /// <summary>The own character keeps a stall that buys.</summary>
    public bool m_bBuyMerchant25;

    /// <summary>The characters whose stall buys.</summary>
    public readonly HashSet<int> m_BuyStalls25 = [];

    /// <summary>
    /// The caption read from the selection window, or the usual one where that window is absent.
    /// </summary>
    private string BuyStallLabel => m_pUIStoreSelect25?.m_szBuyLabel ?? CUIStoreSelect25.UsualBuyLabel;

    /// <summary>Asks whether the stall is to sell or to buy; false when the content has no window for that.</summary>
    public bool StoreSelect25()
    {
        m_pUIStoreSelect25?.Open25();
        return m_pUIStoreSelect25 != null;
    }

    public void MsgSend_BuyList25(int ownerId) => BuyStore25.Send(BuyStore25.LIST, (uint)ownerId);

    /// <summary>Shows a character's buying stall, with the first items that it wants.</summary>
    public void BuyStallSet25(int sid, int[] four)
    {
        // Noted so that BuyStallClear25 acts only for stalls that were announced as buying.
        m_BuyStalls25.Add(sid);
        OfflineMerchantStallSet(sid, null, AsStallSlots(four));
        s_pOPMgr?.UPCGetByID(sid, false)?.InfoStringSet($"[{BuyStallLabel}]", BuyStallColor);
    }

    /// <summary>A character's buying stall has closed.</summary>
    public void BuyStallClear25(int ownerId)
    {
        if (m_BuyStalls25.Contains(ownerId))
            OfflineMerchantStallClear(ownerId);
    }

    /// <summary>
    /// True means that the sub-code belongs to buying stalls, even if the result was a refusal or
    /// the window is absent; false leaves the packet to the caller.
    /// </summary>
    public bool MsgRecv_BuyMerchant25(byte sub, Packet pkt)
    {
        switch (sub)
        {
            case BuyStore25.VIEW_CLOSED:
                CloseSellPanel();
                return true;
            case BuyStore25.OPEN:
                if (MayOpenStall(pkt.read_short()))
                    m_pUIBuyStoreIndex25?.Open25();
                return true;
            case BuyStore25.INSERT:
                if (pkt.read_byte() == StallDone)
                    BeginOwnBuyStall();
                return true;
            case BuyStore25.LIST:
                if (pkt.read_byte() == StallDone)
                    TakeWishes(pkt);
                return true;
            case BuyStore25.SOLD:
                // Results other than StallDone leave the wishes as they are. The arguments are
                // read from left to right: first the slot, then the count still wanted.
                if (pkt.read_byte() == StallDone)
                    m_pUIBuyStoreInven25?.OnSold(pkt.read_byte(), pkt.read_ushort());
                return true;
            case BuyStore25.BOUGHT:
                TellOfDelivery(pkt);
                return true;
            case BuyStore25.CLOSE:
                EndBuyStall(pkt.read_int());
                return true;
            case BuyStore25.REGION:
                BuyStallSet25(pkt.read_int(), ReadStallItems(pkt, ItemsInPreview));
                return true;
            default:
                // BUY is accepted without any action; an unknown sub-code gives false.
                return sub == BuyStore25.BUY;
        }
    }

    private void InitBuyStore25(__TABLE_UI_RESRC row)
    {
        m_pUIStoreSelect25 = LoadNpcWnd25<CUIStoreSelect25>(row.szUiReStoreSelect)?.Idle();
        m_pUIBuyStoreIndex25 = MakeDialog<CUIBuyStoreIndex25>(row.szUiReBuystoreindex);
        m_pUIBuyStoreFind25 = MakeDialog<CUIBuyStoreFind25>(row.szUiReBuystorefind);
        m_pUIBuyStoreInven25 = MakeDialog<CUIBuyStoreInven25>(row.szUiReBuystoreinven);
    }

    /// <summary>
    /// Runs once the server has accepted the list: the two editing windows are hidden, not cleared,
    /// so Count still finds the wishes for the message.
    /// </summary>
    private void BeginOwnBuyStall()
    {
        m_bBuyMerchant25 = true;
        m_pUIBuyStoreFind25?.SetVisible(false);
        m_pUIBuyStoreIndex25?.SetVisible(false);
        SitAtStall($"[{BuyStallLabel}]", BuyStallColor);
        MsgOutput($"{BuyStallLabel}: {m_pUIBuyStoreIndex25?.Count() ?? 0}", LineColor.Yellow);
    }

    private void EndBuyStall(int ownerId)
    {
        BuyStallClear25(ownerId);
        // For a stranger's stall, taking down its sign is all there is to do.
        if (!IsOwnStall(ownerId))
            return;
        CloseSellPanel();
        // The own stall may be one that sells; then the character must not rise here, nor be told
        // of a closed buying stall.
        if (!m_bBuyMerchant25)
            return;
        m_bBuyMerchant25 = false;
        m_pUIBuyStoreIndex25?.Clear();
        RiseFromStall();
        TellStallClosed();
    }

    private void CloseSellPanel()
    {
        // Passes send: false because the server already knows; an answer would be a needless
        // CLOSE.
        if (m_pUIBuyStoreInven25 is { m_bVisible: true } panel)
            panel.Close(send: false);
    }

    private void TakeWishes(Packet pkt)
    {
        // One wish takes 4 bytes for the item, 2 for the count, 2 for the durability and 4 for the
        // price, so 12.
        const int slots = BuyStore25.SLOTS, wishSize = 12;
        var ownerId = pkt.read_int();
        var (items, counts, durabilities, prices) = (new int[slots], new int[slots], new int[slots], new int[slots]);
        // A short packet ends the loop early. The slots left over keep a count of 0, which Open
        // takes as empty.
        for (var i = 0; i < slots && pkt.BytesLeft >= wishSize; i++)
        {
            items[i] = pkt.read_int();
            counts[i] = pkt.read_ushort();
            durabilities[i] = pkt.read_short();
            prices[i] = pkt.read_int();
        }
        m_pUIBuyStoreInven25?.Open(ownerId, items, counts, durabilities, prices);
    }

    private void TellOfDelivery(Packet pkt)
    {
        // The middle number is not used but must be read, or the name would begin two bytes too
        // early.
        var (slot, _, name) = (pkt.read_byte(), pkt.read_ushort(), ReadWireText16(pkt));

        // The list was sent without its gaps, so the server counts only the filled slots.
        var item = m_pUIBuyStoreIndex25?.Wishes.ElementAtOrDefault(slot)?.Item?.pItemBasic?.szName ?? $"#{slot}";
        // If the slot has no known item, its number stands in for the name, such as "#3".
        MsgOutput(string.Format(CultureInfo.InvariantCulture, Q7Lang.L("{0} bought {1} from your stall.", "{0}, tezgâhından {1} satın aldı."), name, item), LineColor.Yellow);
    }
}
