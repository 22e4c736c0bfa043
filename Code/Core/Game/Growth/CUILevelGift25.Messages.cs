/*
 * Reads the server's three kinds of level gift message and brings the window and the count of
 * waiting gifts up to date. Recv picks the reader by the first byte. The result of taking a gift
 * and the news of one are handled even without a window, and both then ask for the list again if
 * the window is shown. That list replaces the old one, frees the take buttons and redraws. Fields
 * are read straight off the packet, so the order of the reads is the format itself.
 */
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// The server's list, what came of taking a gift, and its news of one that waits.
public sealed partial class CUILevelGift25
{
    private const byte List = 1, Take = 2, News = 3;

    /// <summary>
    /// A list that arrives when no window exists is dropped unread.
    /// </summary>
    [MobileFeature(SYS_HEDIYE)]
    public static void Recv(byte op, Packet packet)
    {
        switch (op)
        {
            case List:
                s_p?.TakeList(R8(packet), packet);
                break;
            case Take:
                // Arguments are evaluated from left to right, so the first byte is the result and
                // the second the level. Swapping the parameters would swap the two.
                TakeResult(R8(packet), R8(packet), packet);
                break;
            case News:
                TakeWaiting(packet);
                if (BekleyenHediye > 0)
                {
                    SystemMsg(Q7Lang.Fill(Q7Lang.L("A level gift is waiting ({0}). /hediye", "Bekleyen seviye hediyesi var ({0}). /hediye"), BekleyenHediye));
                }
                AskAgain();
                break;
        }
    }

    private static void TakeWaiting(Packet packet)
    {
        BekleyenHediye = R16(packet);
        BekleyenHediyeSeviye = R8(packet);
        Notify();
    }

    /// <summary>
    /// A hidden window needs no list, since OnOpen asks for one anyway.
    /// </summary>
    private static void AskAgain()
    {
        if (s_p is { IsShown: true })
            Send(SYS_HEDIYE, List);
    }

    /// <summary>
    /// The waiting count follows the result in the packet whether the gift was given or not, so it
    /// is read before the two cases part.
    /// </summary>
    private static void TakeResult(int result, int level, Packet packet)
    {
        TakeWaiting(packet);
        if (result == MobileResult.Done)
            SystemMsg(Q7Lang.Fill(Q7Lang.L("Level {0} gift received.", "{0}. seviye hediyesi alındı."), level));
        else
        {
            CMobil25.Box(result, Title, result switch
            {
                6 => Q7Lang.L("Free bag slots are needed for the items.", "Eşyalar için çantada boş yer gerekir."),
                11 => Q7Lang.L("Already received.", "Zaten alındı."),
                12 => Q7Lang.L("Your Crell would pass the limit.", "Crell tavanı aşılır."),
                13 => Q7Lang.L("You have not reached that level yet.", "Bu seviyeye henüz ulaşmadın."),
                _ => null,
            });
        }
        AskAgain();
    }

    /// <summary>
    /// _asked is cleared first, even when the list was refused, so that a gift can be asked for
    /// again.
    /// </summary>
    private void TakeList(int result, Packet packet)
    {
        _asked = 0;
        if (result != MobileResult.Done)
        {
            Box(result);
            Txt(this, "txt_bilgi", Rc(result));
            return;
        }
        m_iKip = R8(packet);
        BekleyenHediye = R16(packet);
        m_Liste.Clear();
        // Ends at the announced count or at the end of the packet, whichever comes first; a short
        // packet gives a shorter list.
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            m_Liste.Add(Odul.From(packet));
        // It comes anew after each gift: whoever can take more where he is stays there.
        if (!m_Liste.Skip(m_iSayfa * Capacity).Take(Capacity).Any(IsClaimable))
        {
            // With 5 rows to a page, a first claimable gift at index 12 leads to page 2, counted
            // from 0. With none claimable the page stays, but not past the last: 11 gifts end on
            // page 2, and an empty list gives page 0.
            var first = m_Liste.FindIndex(IsClaimable);
            m_iSayfa = first >= 0 ? first / Capacity : Math.Min(m_iSayfa, Math.Max(0, (m_Liste.Count - 1) / Capacity));
        }
        Notify();
        Log.info("[mobil] seviye hediyesi listesi: kip {}, {} grup", m_iKip, m_Liste.Count);
        Ciz();

        static bool IsClaimable(Odul gift) => gift.Durum == Odul.Claimable;
    }

    /// <summary>What a level brings. In English: "reward".</summary>
    /// <param name="Seviye">The level.</param>
    /// <param name="Durum">Whether it can be taken, was, or is locked. In English: "state".</param>
    /// <param name="Crell">Money.</param>
    /// <param name="Tc">Premium currency.</param>
    /// <param name="Tl">Its second kind.</param>
    /// <param name="Np">National points.</param>
    private sealed record Odul(byte Seviye, byte Durum, uint Crell, uint Tc, uint Tl, uint Np)
    {
        public const byte Claimable = 1, Received = 2;

        /// <summary>In English: "items".</summary>
        public List<(uint Item, uint Count)> Esyalar { get; } = [];

        /// <summary>
        /// Ordered as shown in the row; Fill leaves out amounts of 0.
        /// </summary>
        public IEnumerable<(uint Amount, string Name)> Amounts => [(Crell, " Crell"), (Tc, " TC"), (Tl, " TL"), (Np, " NP")];

        /// <summary>
        /// Reads one gift and leaves the packet at the start of the next. The constructor's
        /// arguments must stay in the order of the packet.
        /// </summary>
        public static Odul From(Packet packet)
        {
            var gift = new Odul(R8(packet), R8(packet), R32(packet), R32(packet), R32(packet), R32(packet));
            for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            {
                gift.Esyalar.Add((R32(packet), R32(packet)));
                // Each item has a third number, which is not used but must be read, or the next
                // item would start four bytes early.
                R32(packet);
            }
            return gift;
        }
    }
}
