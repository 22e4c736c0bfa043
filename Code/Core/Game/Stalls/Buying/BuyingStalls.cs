/*
 * Directs the server's messages about buying stalls to the windows held on Main, and records which
 * characters run such a stall. Load makes the windows; until then they are null and calls on them
 * are skipped. Take reads what follows the sub-code and acts on it. For the player's own stall,
 * BeginOwn raises Main.m_bBuyMerchant25 and End lowers it, so End can tell whether there is a
 * buying stall to take down.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Stalls that buy: their windows, and what the server tells of them.</summary>
internal static class BuyingStalls
{
    /// <summary>
    /// Signs over the player's own stall and over those of others share it.
    /// </summary>
    private const uint Color = 0xFF7FD2FF;

    /// <summary>
    /// The ! checks nothing at run time: without s_pProcMain the first access through Main throws.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Asks whether the stall is to sell or to buy; false when the content has no window for that.</summary>
    public static bool AskForKind()
    {
        Main.m_pUIStoreSelect25?.Open25();
        return Main.m_pUIStoreSelect25 != null;
    }

    /// <summary>Shows a character's buying stall, with the first items that it wants.</summary>
    public static void Set(int sid, int[] four)
    {
        // Remove looks for the id here before it touches KnownStalls, so a stall that is not added
        // would not be taken down.
        Main.m_BuyStalls25.Add(sid);
        KnownStalls.Set(sid, null, StallMessages.AsSlots(four));
        // Without a character of this id no sign is set, but the stall stays recorded. Sign is
        // passed as a method, not as a finished text.
        s_pOPMgr?.UPCGetByID(sid, false)?.StallSignSet(Sign, Color);
    }

    /// <summary>A character's buying stall has closed.</summary>
    public static void Remove(int ownerId)
    {
        if (Main.m_BuyStalls25.Contains(ownerId))
            KnownStalls.Remove(ownerId);
    }

    /// <summary>
    /// True means that the sub-code belongs to buying stalls. BUY is accepted too, but nothing is
    /// read for it.
    /// </summary>
    public static bool Take(byte sub, Packet pkt)
    {
        switch (sub)
        {
            case BuyStore25.VIEW_CLOSED:
                CloseSellPanel();
                return true;
            case BuyStore25.OPEN:
                if (OwnStall.MayOpen(pkt.read_short()))
                    Main.m_pUIBuyStoreIndex25?.Open25();
                return true;
            case BuyStore25.INSERT:
                if (pkt.read_byte() == StallMessages.Done)
                    BeginOwn();
                else
                    OwnStall.TellNotOpened();
                return true;
            case BuyStore25.LIST:
                if (pkt.read_byte() == StallMessages.Done)
                    TakeWishes(pkt);
                else
                    StallMessages.TellRefusedVisit();
                return true;
            case BuyStore25.SOLD:
                // The arguments are read from left to right, a byte and then a ushort. Without the
                // window neither is read.
                if (pkt.read_byte() == StallMessages.Done)
                    Main.m_pUIBuyStoreInven25?.OnSold(pkt.read_byte(), pkt.read_ushort());
                return true;
            case BuyStore25.BOUGHT:
                TellOfDelivery(pkt);
                return true;
            case BuyStore25.CLOSE:
                End(pkt.read_int());
                return true;
            case BuyStore25.REGION:
                Set(pkt.read_int(), StallMessages.ReadItems(pkt, StallMessages.ItemsInPreview));
                return true;
            default:
                return sub == BuyStore25.BUY;
        }
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUIStoreSelect25 = LoadNpcWnd25<CUIStoreSelect25>(row.szUiReStoreSelect)?.Idle();
        Main.m_pUIBuyStoreIndex25 = MakeDialog<CUIBuyStoreIndex25>(row.szUiReBuystoreindex);
        Main.m_pUIBuyStoreFind25 = MakeDialog<CUIBuyStoreFind25>(row.szUiReBuystorefind);
        Main.m_pUIBuyStoreInven25 = MakeDialog<CUIBuyStoreInven25>(row.szUiReBuystoreinven);
    }

    public static void CloseSellPanel()
    {
        // Both callers in this class answer a message from the server, so closing is done with
        // send: false.
        if (Main.m_pUIBuyStoreInven25 is { m_bVisible: true } panel)
            panel.Close(send: false);
    }

    private static string Label => Main.m_pUIStoreSelect25?.m_szBuyLabel ?? CUIStoreSelect25.UsualBuyLabel;

    private static string Sign() => $"[{Label}]";

    private static void BeginOwn()
    {
        Main.m_bBuyMerchant25 = true;
        // Hidden, not cleared: TellOfDelivery still needs the wishes to name what was sold.
        Main.m_pUIBuyStoreFind25?.SetVisible(false);
        Main.m_pUIBuyStoreIndex25?.SetVisible(false);
        OwnStall.Sit(Sign, Color);
        Main.MsgOutput($"{Label}: {Main.m_pUIBuyStoreIndex25?.Count() ?? 0}", LineColor.Yellow);
    }

    private static void End(int ownerId)
    {
        Remove(ownerId);
        // Another character's stall needs no more than Remove; the rest concerns the player alone.
        if (!OwnStall.IsOwn(ownerId))
            return;
        CloseSellPanel();
        // The flag is down when the player had no buying stall running, and then there is nothing
        // to clear or rise from.
        if (!Main.m_bBuyMerchant25)
            return;
        Main.m_bBuyMerchant25 = false;
        Main.m_pUIBuyStoreIndex25?.Clear();
        OwnStall.Rise();
        OwnStall.TellClosed();
    }

    private static void TakeWishes(Packet pkt)
    {
        // One wish takes 4 + 2 + 2 + 4 = 12 bytes. The loop stops at a partial one: 30 bytes give
        // two wishes, and the other ten slots stay 0.
        const int slots = BuyStore25.SLOTS, wishSize = 12;
        var ownerId = pkt.read_int();
        var items = new int[slots];
        var counts = new int[slots];
        var durabilities = new int[slots];
        var prices = new int[slots];
        for (var i = 0; i < slots && pkt.BytesLeft >= wishSize; i++)
        {
            items[i] = pkt.read_int();
            counts[i] = pkt.read_ushort();
            durabilities[i] = pkt.read_short();
            prices[i] = pkt.read_int();
        }
        Main.m_pUIBuyStoreInven25?.Open(ownerId, items, counts, durabilities, prices);
    }

    private static void TellOfDelivery(Packet pkt)
    {
        // It counts filled slots: with wishes in slots 0, 3 and 7, a 1 means the wish in slot 3. A
        // number beyond the last wish is shown as "#" and the number.
        var slot = pkt.read_byte();
        pkt.read_ushort();
        var name = ReadWireText16(pkt);

        // The list was sent without its gaps, so the server counts only the filled slots.
        var item = Main.m_pUIBuyStoreIndex25?.Wishes.ElementAtOrDefault(slot) is { } wish ? COffline2622Window.ItemName((uint)wish.ItemId) : $"#{slot}";
        Main.MsgOutput(Q7Lang.Fill(Q7Lang.L("{0} sold {1} to your stall.", "{0}, tezgâhına {1} sattı."), name, item), LineColor.Yellow);
        Main.m_pUIInventory.Settle(); // what came does not tell whether it is bound
    }
}
