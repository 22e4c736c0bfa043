/*
 * Connects the exchange window with the server. WireRightExchange gives the window's three
 * delegates their messages, and TakeRightExchange reads the first byte of each answer to choose
 * which of the window's static methods gets the rest. Codes without a case are ignored.
 */
using Exchange = Velquor.Core.COffline2622RightExchange;

namespace Velquor.Core;

// Boxes in the bag that a right click exchanges for what is in them.
public partial class CGameProcMain
{
    private const byte ExchangeMarks = 0, ExchangeLists = 2, ExchangeInfo = 3, ExchangeGive = 4, ExchangeRandom = 5;

    [Wiring(WiringGroup.Extension)]
    private void WireRightExchange()
    {
        Exchange.HostInfo = (type, box) => Send(Hook(HOOK_EXCHANGE).U8(ExchangeInfo).U8(type).U32(box));
        Exchange.HostGive = (type, box, choice) => Send(Hook(HOOK_EXCHANGE).U8(ExchangeGive).U8(type).U32(box).U32(choice));
        // Unlike the other two requests this one sends no type, and leaves two bytes between slot
        // and count.
        Exchange.HostGenerator = (box, slot, count) => Send(Hook(HOOK_EXCHANGE).U8(ExchangeRandom).U32(box).U8(slot).Skip(2).U8(count));
    }

    [ExtensionMessage(HOOK_EXCHANGE)]
    private static void TakeRightExchange(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case ExchangeMarks:
                TakeExchangeMarks(pkt);
                break;
            case ExchangeLists:
                Exchange.Lists(pkt.read_byte(), pkt.ReadRows(pkt.read_ushort(), 4, row => row.read_uint()));
                break;
            case ExchangeInfo:
                // Both must be read before the rows that follow them; a row is three numbers of 4
                // bytes, hence 12.
                var (type, box) = (pkt.read_byte(), pkt.read_uint());
                Exchange.Info(type, box,
                    pkt.ReadRows(pkt.read_byte(), 12, row => new Exchange.Entry(row.read_uint(), row.read_uint(), row.read_uint())));
                break;
            case ExchangeRandom:
                Exchange.Result(pkt.read_byte() == 1, pkt.read_uint());
                break;
        }
    }

    private static void TakeExchangeMarks(Packet pkt)
    {
        // A cell takes 6 bytes, the second unused. Cells that a short packet does not reach stay
        // 0, which TryOpen refuses.
        var (types, items) = (new byte[CUIInventory.BagSlots], new uint[CUIInventory.BagSlots]);
        for (var slot = 0; slot < types.Length && pkt.BytesLeft >= 6; slot++)
        {
            types[slot] = pkt.read_byte();
            _ = pkt.read_byte();
            items[slot] = pkt.read_uint();
        }
        Exchange.Marks(types, items);
    }
}
