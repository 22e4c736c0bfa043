/*
 * Sends the puppet market's requests and turns the server's answers into messages for the player.
 * Recv79 picks a Take method by the operation byte; the fields must be read in the order in which
 * they lie in the packet. TakeState replaces the stored market data that the panel draws from,
 * while the other answers end in a box or a coloured line. In the answers to opening, income and
 * scroll, a result of 0 means success and other codes select the reason for a refusal.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What is asked of the server, and its answers. Only the state changes anything here.
public sealed partial class CUIMobilKukla25
{
    /// <summary>The feature's number. In English: "system: puppet".</summary>
    public const byte SYS_KUKLA79 = 17;

    /// <summary>Opens the stall that is being set up as a puppet market, and uses a scroll.</summary>
    public const byte OpenMarket = 2, UseScroll = 5;

    private const byte State = 1, CloseMarket = 3, CollectIncome = 4, News = 6;
    private const byte Done = 0;

    /// <summary>
    /// Stands in for the result codes that TakeIncome and TakeScroll do not list, such as 2.
    /// </summary>
    private static string NotNow => Q7Lang.L("You cannot do this right now.", "Şu an yapılamaz (meşgulsün).");

    /// <summary>Asks for the state. In English: "ask for the state".</summary>
    public static void DurumIste79() => Send(SYS_KUKLA79, State);

    /// <summary>Closes the market, or takes what waits of a closed one. In English: "confirm closing".</summary>
    public static void KapatOnay79() => Send(SYS_KUKLA79, CloseMarket);

    /// <summary>
    /// An operation without a case here is ignored, and its packet is left unread.
    /// </summary>
    [MobileFeature(SYS_KUKLA79)]
    public static void Recv79(byte op, Packet packet)
    {
        switch (op)
        {
            case State:
                TakeState(packet);
                break;
            case OpenMarket:
                // Both flags are cleared before the result is looked at, so a refused opening ends
                // the puppet request too.
                CUIMerchant.s_bKukla79 = CUIMerchant.s_bKuklaIstendi79 = false;
                TakeOpening(R8(packet));
                break;
            case CloseMarket:
                TakeClosing(packet);
                break;
            case CollectIncome:
                // Arguments are evaluated from left to right, which is what reads the result
                // before the amount; swapping them would misread the packet.
                TakeIncome(R8(packet), (long)R64(packet));
                break;
            case UseScroll:
                TakeScroll(R8(packet), (int)R32(packet));
                break;
            case News:
                TakeNews(packet);
                break;
        }
    }

    // In English: "message".
    private static void Ileti(string text, bool error) =>
        CGameProcedure.s_pProcMain?.MsgOutput(text, error ? LineColor.Loss : LineColor.Yellow);

    // In English: "box".
    private static void Kutu(string text) => CGameProcedure.MessageBoxPost(text, Title, 0);

    private static void TakeOpening(int result)
    {
        // After a refusal the draft stays, so the goods laid out are not lost from it.
        if (result == Done)
            StallDraft.Goods.Forget(); // the puppet has all that was laid out
        Kutu(OpeningText(result));
    }

    /// <summary>
    /// Codes without an entry, 1 among them, get the general text at the end.
    /// </summary>
    private static string OpeningText(int result) => result switch
    {
        Done => Q7Lang.L("Your puppet market is open. Your clone sells here while you keep playing.\nFollow the sales from Menu > Commands > My puppet market.",
            "Kukla pazarın açıldı. Klonun burada satış yaparken sen oynamaya devam edebilirsin.\nSatışları Menü > Komutlar > Kukla Pazarım'dan izle."),
        2 => Q7Lang.L("You have no puppet market time. A Puppet Market Scroll is required.",
            "Kukla pazar süren yok. Kukla Pazar Parşömeni (Zaded Uvadoduz Scroll) gerekli."),
        3 => Q7Lang.L("Your puppet market is already open.", "Kukla pazarın zaten açık."),
        4 => Q7Lang.L("Items of your previous puppet market are waiting. Take them first (My puppet market).",
            "Önceki kukla pazarının eşyaları bekliyor. Önce onları al (Kukla Pazarım)."),
        5 => Q7Lang.L("A puppet market can only be opened in Pellisar.", "Kukla pazar yalnız Pellisar'da açılabilir."),
        6 => Q7Lang.L("Items priced in TC cannot be put on a puppet market.", "TC fiyatlı eşya kukla pazara konamaz."),
        7 => Q7Lang.L("The clone could not be created. Try again.", "Klon oluşturulamadı. Yeniden dene."),
        8 => Q7Lang.L("An item on the stall could not be verified. Set the stall up again.", "Tezgâhtaki bir eşya doğrulanamadı. Tezgâhı yeniden kur."),
        _ => Q7Lang.L("The puppet market could not be opened.", "Kukla pazar açılamadı."),
    };

    private static void TakeClosing(Packet packet)
    {
        // The first value is zero when there was a market to close; the other two count the items
        // moved and the items still waiting.
        var (missing, moved, waiting) = (R8(packet), R8(packet), R8(packet));
        if (missing != 0)
        {
            Ileti(Q7Lang.L("You have no puppet market.", "Kukla pazarın yok."), error: true);
            return;
        }
        // Both counts can be above zero when only a part fitted: 5 moved and 2 waiting give a box
        // of two lines. With both at zero the box just says that the market is closed.
        List<string> lines = [];
        if (moved > 0)
            lines.Add(Q7Lang.Fill(Q7Lang.L("{0} item(s) were transferred to the system inventory.", "Eşyalar sistem envanterine aktarıldı ({0} eşya)."), moved));
        if (waiting > 0)
        {
            // The button is named through TakeItems, the same property that Ciz uses for its
            // caption, so the text and the button cannot drift apart.
            lines.Add(Q7Lang.Fill(Q7Lang.L("The system inventory is full: {0} item(s) are waiting. Make room and press \"{1}\".",
                "Sistem envanteri dolu: {0} eşya bekliyor. Yer açıp \"{1}\" düğmesine bas."), waiting, TakeItems));
        }
        Kutu(lines.Count > 0 ? string.Join('\n', lines) : Q7Lang.L("The puppet market is closed.", "Kukla pazar kapandı."));
    }

    /// <summary>
    /// The amount is used only on success; any other result is shown in the loss colour.
    /// </summary>
    private static void TakeIncome(int result, long amount) => Ileti(
        result switch
        {
            Done => string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.L("Income collected: ", "Gelir alındı: ")}{Num(amount)} Crell"),
            1 => Q7Lang.L("There is no income to collect.", "Alınacak gelir yok."),
            3 => Q7Lang.L("You carry the maximum Crell.", "Üzerindeki Crell tavanda; gelir alınamadı."),
            _ => NotNow,
        }, result != Done);

    /// <summary>
    /// On success the seconds are worded by SureYazi79 without the odd seconds: 5400 gives "1 hr 30
    /// min" in English, while less than a minute, such as 45, still shows "45 sec".
    /// </summary>
    private static void TakeScroll(int result, int seconds) => Ileti(
        result switch
        {
            Done => Q7Lang.L("Puppet market time: ", "Kukla pazar süresi yüklendi. Toplam süre: ") + SureYazi79(seconds, true),
            1 => Q7Lang.L("You have no Puppet Market Scroll.", "Kukla Pazar Parşömenin yok."),
            3 => Q7Lang.L("The puppet market time cannot exceed 20 hours.", "Kukla pazar süresi en çok 20 saat olabilir."),
            _ => NotNow,
        }, result != Done);

    private static void TakeNews(Packet packet)
    {
        const int sold = 1, timeOver = 2, soldOut = 3;
        // All the fields are read before the kind is examined, though only a sale uses the item,
        // count, amount and buyer. A kind other than these three shows nothing.
        var (kind, item, count) = (R8(packet), R32(packet), R16(packet));
        var (amount, buyer) = (R32(packet), Q7Lang.WireToGame(RStr(packet)));
        // Times leaves the count out below 2, so a single item shows only its name, and three show
        // " ×3" after it.
        if (kind == sold)
            Ileti($"{Q7Lang.L("Puppet market sale: ", "Kukla pazarından satıldı: ")}{ItemName(item)}{Times(count)} — {Num(amount)} Crell ({buyer})", error: false);
        else if (kind == timeOver)
            Ileti(Q7Lang.L("Your puppet market time is over; the market is closed.", "Kukla pazar süren bitti; pazar kapandı."), error: true);
        else if (kind == soldOut)
            Ileti(Q7Lang.L("Everything on your puppet market is sold; the market is closed.", "Kukla pazarındaki her şey satıldı; pazar kapandı."), error: false);
    }
}
