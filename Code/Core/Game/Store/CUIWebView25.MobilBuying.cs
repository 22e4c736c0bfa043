/*
 * Turns button presses of the small-screen store into purchases and settles the answers to them.
 * MobilButton25 finds what was pressed, MobilSatinAl25 checks the price and puts a question to the
 * player, and Buy runs once he agrees. Buy notes its lines in _asked before it sends them through
 * Store.HostBasket. TakeResults later matches each answer to a noted line, and only then do sold
 * units leave the basket.
 */
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// Buying on small screens.
public sealed partial class CUIWebView25
{
    // The most lines of a request, and the most units of a line. In English: "package" and "quantity".
    private const int PUS_SEPET_PAKET25 = 7, PUS_ADET_EN25 = 28;

    private const int MostOfOne = 10;
    /// <summary>
    /// While lines wait for an answer, Buy refuses another purchase for this long; after that it
    /// gives them up.
    /// </summary>
    private const double AnswerSeconds = 15;

    // What was sent and not answered yet, in its order.
    private readonly List<(uint Id, byte Count, bool IsOfBasket)> _asked = [];
    /// <summary>
    /// Has a meaning only while _asked holds lines.
    /// </summary>
    private double _askedAt;

    private static string Title => Q7Lang.L("Power-Up Store", "Güç Mağazası");

    public override bool MobilButton25(string? id, string? act)
    {
        // False tells the caller that the press was not dealt with here.
        if (id == null || !MobilMagaza25)
            return false;
        if (Array.IndexOf(s_tabs, id) is >= 0 and var tab)
        {
            MobilArama = m_szMobilArama25 = ""; // or the tab would show what was found
            ChooseTab(tab);
        }
        else if (ControlNumbers.NumberAfter("btn_satin_al_", id) is >= 0 and var bought)
            WithCard(bought, product => MobilSatinAl25([product], isBasket: false));
        else if (ControlNumbers.NumberAfter("btn_sepete_ekle_", id) is >= 0 and var added)
            WithCard(added, AskToAdd);
        else if (id.StartsWith("btn_sepet_cikar_", StringComparison.Ordinal))
            TakeOutOfPressedRow();
        else if (id == "btn_sepet_al")
            MobilSatinAl25(m_MobilSepet25, isBasket: true);
        else if (id == "btn_elmas_yukle")
            OpenTopUp();
        else
            return false;
        return true;
    }

    /// <summary>Buys products after a question: one of them as often as the player wants, several once. In English: "buy".</summary>
    /// <param name="units">One for each unit.</param>
    /// <param name="isBasket">They are those of the basket, which they leave when they are sold.</param>
    public void MobilSatinAl25(IReadOnlyList<Store.PusItem> units, bool isBasket)
    {
        if (units.Count == 0)
            return;
        // Buy calls HostBasket without a check of its own and relies on this one.
        if (Store.HostBasket == null)
        {
            TellUnavailable();
            return;
        }
        if (!CanPay(SumOf(units)))
            return;
        // Without a window that asks for a number, a single unit goes through the plain question
        // too. The spread copies the units, since the basket's own list may change while the
        // question is open.
        if (units.Count == 1 && CMobilSecim83.AdetSor is { } ask)
            AskHowMany(ask, units[0], isBasket);
        else
            AskForAll([.. units], isBasket);
    }

    /// <summary>Takes the answer to a request: what was sold leaves the basket.</summary>
    public void TakeResults(List<(uint Id, bool IsBought)> results)
    {
        foreach (var (id, isBought) in results)
        {
            var line = _asked.FindIndex(asked => asked.Id == id);
            // An answer without a waiting line changes nothing, such as one whose line Buy has
            // given up.
            if (line < 0)
                continue;
            var (_, count, isOfBasket) = _asked[line];
            // A refused line goes too, or it would hold up the next purchase; its units stay in
            // the basket.
            _asked.RemoveAt(line);
            for (var left = isBought && isOfBasket ? count : 0; left > 0; left--)
            {
                // A basket of one unit can be bought as several, so more may be sold than it
                // holds; the search then gives -1 and nothing is removed.
                if (m_MobilSepet25.FindLastIndex(unit => unit.Id == id) is >= 0 and var unit)
                    m_MobilSepet25.RemoveAt(unit);
            }
        }
        if (m_bVisible)
            Redraw();
    }

    private static void Tell(string text, uint color) => CGameProcedure.s_pProcMain?.MsgOutput(text, color);

    private static void TellUnavailable() => Tell(Q7Lang.L("The store is not available now.", "Mağaza şu an kullanılamıyor."), LineColor.Loss);

    private static void TellChanged() => Tell(Q7Lang.L("The prices have changed. Please look again.", "Fiyatlar değişti. Lütfen yeniden bak."), LineColor.Loss);

    private static void OpenTopUp()
    {
        if (!GameSite.Exists)
            TellUnavailable();
        else if (GameSite.Open(GameSite.Store))
            Tell(Q7Lang.L("The TC page opened in your browser.", "TC yükleme sayfası tarayıcında açıldı."), LineColor.Yellow);
    }

    private static bool CanPay((long Tc, long Tl) price)
    {
        // An unknown balance does not stop the purchase. A known one must cover both currencies,
        // each by itself.
        if (!Store.BalanceKnown || price.Tc <= Store.TC && price.Tl <= Store.TL)
            return true;
        Tell(Q7Lang.L("Your balance is not enough.", "Bakiyen yetersiz."), LineColor.Loss);
        return false;
    }

    private void WithCard(int card, Action<Store.PusItem> act)
    {
        // Counts from the card on the page to the place in the whole list: card 2 of page 1 is
        // MOBIL_KART25 + 2. An empty card of the last page does nothing.
        if (card < MOBIL_KART25 && card + m_iMobilSayfa25 * MOBIL_KART25 is var place && place < m_MobilListe25.Count)
            act(m_MobilListe25[place]);
    }

    private void AskHowMany(CMobilSecim83.AskCount ask, Store.PusItem product, bool isBasket)
    {
        var question = Q7Lang.Fill(Q7Lang.L("{0}\nPrice: {1}", "{0}\nBirim fiyat: {1}"), NameOf(product), Fiyat25(product.Price, product.PriceType));
        // The chosen number becomes that many copies of the product, because Buy takes one entry
        // for each unit.
        ask(Title, question + WarningFor(product), MostOfOne,
            count => Q7Lang.Fill(Q7Lang.L("Total: {0}", "Toplam: {0}"), Fiyat25((long)product.Price * count, product.PriceType)),
            count => Buy([.. Enumerable.Repeat(product, count)], isBasket));
    }

    private static string WarningFor(params ReadOnlySpan<Store.PusItem> units)
    {
        // One unit with a price type other than 0 is enough, and the warning is added once.
        foreach (var unit in units)
        {
            if (unit.PriceType != 0)
                return "\n" + Store.NoRefundOfTL;
        }
        return "";
    }

    private void AskForAll(Store.PusItem[] units, bool isBasket)
    {
        var what = units.Length == 1 ? COffline2622Window.ItemName(units[0].ItemId) : Q7Lang.Fill(Q7Lang.L("{0} items", "{0} ürün"), units.Length);
        var question = Q7Lang.L("Buy {0} for {1}?", "{0} {1} karşılığında satın alınsın mı?");
        COffline2622Prompt.Choose(Title, Q7Lang.Fill(question, what, TotalOf(units)) + WarningFor(units), () => Buy(units, isBasket), null);
    }

    // The player has agreed to what he saw: so many pieces for that price, in that currency.
    private void Buy(Store.PusItem[] units, bool isBasket)
    {
        // Sent at 100 and still unanswered, a purchase is refused at 110 and let through at 115.
        if (_asked.Count > 0 && Utilities.RealTime() - _askedAt < AnswerSeconds)
        {
            Tell(Q7Lang.L("Please wait a moment.", "Lütfen biraz bekle."), LineColor.Loss);
            return;
        }
        // One product that is gone or differs from what was shown stops the whole purchase.
        if (Array.Exists(units, static unit => Store.Product(unit.Id) != unit))
        {
            TellChanged();
            return;
        }
        // Checked again, as the balance may have changed while the question was open.
        if (!CanPay(SumOf(units)))
            return;
        _asked.Clear();
        _askedAt = Utilities.RealTime();
        List<(uint Id, byte Count)> lines = [];
        foreach (var same in units.GroupBy(static unit => unit.Id))
        {
            // Splits a large count so that each part fits the line and its byte: 60 units become
            // 28, 28 and 4.
            for (var left = same.Count(); left > 0; left -= PUS_ADET_EN25)
                lines.Add((same.Key, (byte)Math.Min(left, PUS_ADET_EN25)));
        }
        // Noted before sending, so that an answer finds its lines however soon it comes.
        _asked.AddRange(lines.Select(line => (line.Id, line.Count, isBasket)));
        // 16 lines go out as requests of 7, 7 and 2.
        foreach (var request in lines.Chunk(PUS_SEPET_PAKET25))
            Store.HostBasket!([.. request]);
        Redraw();
    }
}
