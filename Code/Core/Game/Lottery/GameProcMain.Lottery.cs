/*
 * Decodes the server's lottery messages into chat lines and calls to CUIMobilCekilis25. The first
 * byte picks the branch, a status or the answer to a ticket request, and any other value does
 * nothing. Fields are read strictly in wire order, so moving one read shifts those after it.
 */
namespace Velquor.Core;

// What the server tells of the lottery.
public partial class CGameProcMain
{
    private const int LotteryCosts = 5, LotteryPrizes = 4;

    [ExtensionMessage(HOOK_LOTTERY25)]
    public void MsgRecv_HookLottery25(Packet pkt)
    {
        const byte Status = 1, Joined = 3;
        switch (pkt.read_byte())
        {
            case Status: TakeLotteryStatus(pkt); break;
            case Joined: TakeLotteryTicket(pkt); break;
        }
    }

    private void TakeLotteryTicket(Packet pkt)
    {
        const byte Bought = 1;
        // A refusal is followed by its reason as text, a purchase by the new ticket count, so this
        // byte decides how the rest is read.
        if (pkt.read_byte() != Bought)
        {
            MsgOutput(Q7Lang.L("Lottery: ", "Piyango: ") + ReadWireText16(pkt), LineColor.Loss);
            return;
        }
        var tickets = pkt.read_uint();
        CUIMobilCekilis25.Bilet25(tickets);
        Say("Lottery ticket bought. Your tickets: {0}.", "Piyango bileti alındı. Biletiniz: {0}.", tickets);
    }

    private void TakeLotteryStatus(Packet pkt)
    {
        // ToArray takes all five pairs, 40 bytes, even when slots are empty. Without it the lazy
        // query would read them only at the join below, after the later fields.
        var costs = Enumerable.Range(0, LotteryCosts).Select(_ => (Item: pkt.read_uint(), Amount: pkt.read_uint())).ToArray()
            .Where(cost => cost is { Item: not 0, Amount: not 0 }).Select(cost => CostText(cost.Item, cost.Amount));
        var prizes = Enumerable.Range(0, LotteryPrizes).Select(_ => pkt.read_uint()).ToArray().Where(item => item != 0).Select(ExchangeItemName25).ToArray();
        var limit = pkt.read_uint();
        var seconds = pkt.read_uint();
        var joined = pkt.read_uint();
        var tickets = pkt.read_uint();
        // A row with fewer than four bytes after the name counts as 0 tickets, which the list
        // shows like 1, without a multiplier.
        var participants = pkt.ReadRows(pkt.read_ushort(), sizeof(ushort), row =>
            (Name: ReadWireText16(row), Tickets: row.BytesLeft >= sizeof(uint) ? row.read_uint() : 0));
        var (costText, prizeText) = (string.Join(", ", costs), string.Join(", ", prizes));

        CUIMobilCekilis25.Katilimcilar25([.. participants.Select((one, i) => $"{i + 1}. {one.Name}{(one.Tickets > 1 ? $"  ×{one.Tickets}" : "")}")]);
        // Must precede Durum25, which counts the winners from Oduller: three filled slots give "3
        // winners", none gives 1.
        CUIMobilCekilis25.Oduller25(prizes);
        Say("Lottery: {0} joined (limit {1}), {2} left, your tickets {3}. \"/lottery join\" to enter.",
            "Piyango: {0} katılan (sınır {1}), kalan {2}, biletiniz {3}. Katılmak için \"/lottery join\".",
            joined, limit, FormatSec25(seconds), tickets);
        if (costText.Length > 0)
            MsgOutput(Q7Lang.L("Ticket costs: ", "Bilet bedeli: ") + costText, LineColor.Detail);
        if (prizeText.Length > 0)
            MsgOutput(Q7Lang.L("Prizes: ", "Ödüller: ") + prizeText, LineColor.Detail);
        CUIMobilCekilis25.Durum25(joined, limit, seconds, tickets, costText, prizeText);
    }

    private static string CostText(uint item, uint amount) =>
        item == ITEM_PSEUDO_CRELL25 ? $"{CMobilRef25.Sayi(amount)} Crell" : $"{ExchangeItemName25(item)} x{amount}";
}
