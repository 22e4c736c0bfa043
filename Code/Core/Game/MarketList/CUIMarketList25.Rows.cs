/*
 * Draws the part of the list that shows and the texts around it. Ciz takes a slice of m_Gecmis or
 * m_Satirlar, as m_bGecmisKipi says, has the row list show that many rows, fills each through the
 * matching Fill and ends with DescribePast or DescribePage. It only reads the paging state, so
 * callers set the lists, the mode and m_iAlt first.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the rows say.
public sealed partial class CUIMarketList25
{
    /// <summary>
    /// Gives GbYazi its decimal comma, whichever language the game shows.
    /// </summary>
    private static readonly CultureInfo s_turkish = CultureInfo.GetCultureInfo("tr-TR");

    /// <summary>The grade that an item's name tells, with its plus; empty for none. In English: "grade".</summary>
    public static string Derece(uint item) => CUIMobilCanta25.ArtiOf(item) is > 0 and var grade ? Plus(grade) : "";

    /// <summary>A large price in thousands of millions; empty for any other. In English: "text of the large coins".</summary>
    public static string GbYazi(uint fiyat, bool tc)
    {
        // 250,000,000 gives "(0,25 GB)", while 99,999,999 and prices in TC give an empty text.
        const uint least = 100_000_000;
        const double large = 1_000_000_000;
        return tc || fiyat < least ? "" : string.Create(s_turkish, $"({fiyat / large:0.00} GB)");
    }

    protected override void Ciz()
    {
        // Without a usable row list the texts below stay as they are too.
        if (m_Rows is not { Ok: true } rows)
            return;
        var first = m_iAlt * Capacity;
        // With 45 rows, a Capacity of 20 and m_iAlt 2, first is 40 and 5 rows show. Should m_iAlt
        // lie beyond a list that Suz has shortened, the difference is negative and the clamp makes
        // it 0.
        var shown = Math.Clamp(Size - first, 0, Capacity);
        // An offer goes in without its amount and its time, so two that differ only in these
        // compare as equal. The rows themselves are filled from the full offer below.
        rows.Show(shown, i => m_bGecmisKipi ? m_Gecmis[first + i] : m_Satirlar[first + i] with { Adet = 0, AcikSn = 0 });
        for (var i = 0; i < shown; i++)
        {
            if (rows.Row(i) is not { } row)
                continue;
            if (m_bGecmisKipi)
                Fill(row, m_Gecmis[first + i]);
            else
                Fill(row, m_Satirlar[first + i]);
        }
        if (m_bGecmisKipi)
            DescribePast();
        else
            DescribePage();
    }

    private static string Plus(int grade) => string.Create(CultureInfo.InvariantCulture, $"+{grade}");

    private static string PriceOf(uint price, bool tc) => Num(price) + (tc ? " TC" : "");

    private void Fill(CQ7UIBase row, Satir offer)
    {
        Txt(row, "txt_satici", offer.Premium ? "★ " + offer.Satici : offer.Satici);
        Txt(row, "txt_sure", offer.AcikSn == 0 ? Q7Lang.L("Permanent", "Sürekli") : Sure(offer.AcikSn));
        // A grade from the server goes before the one that the name tells; 0 falls back on the
        // name.
        ShowGrade(row, offer.Arti != 0 ? Plus(offer.Arti) : Derece(offer.Esya), offer.Esya);
        FillItem(row, offer.Esya, offer.Adet, offer.Fiyat, offer.Tc);
        COfflineUI.Find(row, "btn_satin_al")?.SetVisible(Has(BIT_UZAKTAN));
    }

    private void Fill(CQ7UIBase row, Gecmis deal)
    {
        const byte bought = 1;
        Txt(row, "txt_satici", (deal.Yon == bought ? Q7Lang.L("Bought from ", "Aldım: ") : Q7Lang.L("Sold to ", "Sattım: ")) + deal.Karsi);
        Txt(row, "txt_sure", Tarih(deal.Zaman));
        ShowGrade(row, Derece(deal.Esya), deal.Esya);
        FillItem(row, deal.Esya, deal.Adet, deal.Fiyat, deal.Tc);
        // The same row controls serve offers and deals, so each Fill sets the button anew.
        COfflineUI.Find(row, "btn_satin_al")?.SetVisible(false);
    }

    // Only what the name does not say already
    private void ShowGrade(CQ7UIBase row, string grade, uint item)
    {
        Txt(row, "txt_derece", grade);
        // An offer of grade 7 whose name already tells +7 hides the text. Deals pass the name's
        // own grade, so theirs stays hidden.
        COfflineUI.Find(row, "txt_derece")?.SetVisible(grade != Derece(item));
    }

    private void FillItem(CQ7UIBase row, uint item, int count, uint price, bool tc)
    {
        Txt(row, "txt_ad", ItemName(item));
        Txt(row, "txt_adet", count.ToString(CultureInfo.InvariantCulture));
        Txt(row, "txt_fiyat", PriceOf(price, tc));
        var large = GbYazi(price, tc);
        Txt(row, "txt_fiyat_gb", large);
        PlacePrice(row, isLarge: large.Length > 0);
        ShowOffered(COfflineUI.Find(row, "yuva_esya"), item, count);
    }

    // A large price has a second line, for which the first one goes up. Small screens place theirs themselves.
    private static void PlacePrice(CQ7UIBase row, bool isLarge)
    {
        const int firstLine = 20;
        // The bottom is set in both cases, because a row that held a large price may get a small
        // one next.
        if (!COfflineUI.Mobil25 && COfflineUI.Find(row, "txt_fiyat") is { } price)
            price.SetRegion(price.m_rcRegion with { bottom = isLarge ? price.m_rcRegion.top + firstLine : row.m_rcRegion.bottom });
    }

    private void DescribePast()
    {
        Sayfa(m_iAlt, Parts);
        // _deals holds the whole history and m_Gecmis what the chosen kinds leave of it, which
        // tells an empty history from one that is filtered away.
        Txt(this, "txt_bilgi", m_Gecmis.Count == 0
            ? _deals.Count == 0 ? Q7Lang.L("No purchases or sales yet.", "Henüz alış / satış yok.") : Q7Lang.L("None of this kind.", "Bu türden yok.")
            : Q7Lang.L("Purchase / sale history", "Alış / satış geçmişi"));
        CMobilDugme25.Yazi(Find("btn_gecmis"), Title);
    }

    private void DescribePage()
    {
        // Pages count from 0 inside and from 1 on the screen: m_iSayfa 2 of 7, at the first of 3
        // parts, reads "3 / 7 (1/3)".
        var page = m_iSayfaSay < 1 ? "" : string.Create(CultureInfo.InvariantCulture, $"{m_iSayfa + 1} / {m_iSayfaSay}");
        if (page.Length > 0 && Parts > 1)
            page += string.Create(CultureInfo.InvariantCulture, $" ({m_iAlt + 1}/{Parts})");
        Txt(this, "txt_sayfa", page);
        // These conditions match those in GoBack and GoOn; change them together.
        Etkin("btn_onceki", m_iAlt > 0 || m_iSayfa > 0);
        Etkin("btn_sonraki", m_iAlt + 1 < Parts || m_iSayfa + 1 < m_iSayfaSay);
        // The count is the server's total and takes no account of the chosen kinds, while the
        // empty text goes by the filtered rows.
        Txt(this, "txt_bilgi", m_Satirlar.Count == 0
            ? Q7Lang.L("No open stall sells this.", "Bunu satan açık tezgâh yok.")
            : Q7Lang.Fill(Q7Lang.L(m_dwToplam == 1 ? "{0} item on open stalls" : "{0} items on open stalls", "Açık tezgâhlarda {0} satır"), m_dwToplam));
        CMobilDugme25.Yazi(Find("btn_gecmis"), Q7Lang.L("Buy / sell history", "Alış / Satış Geçmişi"));
    }
}
