using System.Globalization;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// The basket on small screens. What is in it stays until the server has sold it.
public sealed partial class CUIWebView25
{
    private const float SEPET_ADIM25 = 97; // In English: "step", from one row to the next.
    private const string RowTemplate = "sepet_satir_0", RowSample = "sepet_satir_1";

    // One for each unit, in the order in which they were put in.
    private readonly List<Store.PusItem> m_MobilSepet25 = [];

    // In English: "lines" and "rows".
    private readonly List<SepetKalem> m_MobilSepetGrup25 = [];
    private readonly List<CQ7UIBase> m_MobilSepetSatir25 = [];

    private CQ7UIBase? m_pSepetSablon25; // In English: "template".
    private int _pricedBy;

    /// <summary>Whether the basket shows. In English: "basket's tab".</summary>
    public bool MobilSepetSekmesi25 => m_iMobilSekme25 == Basket;

    /// <summary>How many of its rows show. In English: "shown of the basket".</summary>
    public int MobilSepetGorunen25 { get; private set; }

    /// <summary>A product of the basket, and how often it is in it. In English: "line of the basket".</summary>
    public readonly record struct SepetKalem(Store.PusItem Urun, int Adet);

    // Groups the units; at their present prices. In English: "group the basket".
    private void MobilSepetGrupla25()
    {
        if (_pricedBy != Store.CatalogueNumber)
        {
            _pricedBy = Store.CatalogueNumber;
            for (var unit = m_MobilSepet25.Count - 1; unit >= 0; unit--)
            {
                if (Store.Product(m_MobilSepet25[unit].Id) is { } product)
                    m_MobilSepet25[unit] = product;
                else
                    m_MobilSepet25.RemoveAt(unit);
            }
        }
        m_MobilSepetGrup25.Clear();
        foreach (var units in m_MobilSepet25.GroupBy(static product => product.Id))
            m_MobilSepetGrup25.Add(new SepetKalem(units.First(), units.Count()));
    }

    // In English: "write the basket".
    private void MobilSepetYaz25()
    {
        var first = m_iMobilSayfa25 * MOBIL_KART25;
        MobilSepetGorunen25 = Math.Clamp(m_MobilSepetGrup25.Count - first, 0, MOBIL_KART25);
        while (m_MobilSepetSatir25.Count < MobilSepetGorunen25 && AddRow())
        {
        }
        for (var row = 0; row < m_MobilSepetSatir25.Count; row++)
        {
            var shown = m_MobilSepetSatir25[row];
            shown.SetVisible(row < MobilSepetGorunen25);
            if (row >= MobilSepetGorunen25)
                continue;
            var (product, count) = m_MobilSepetGrup25[first + row];
            Set(F(shown, "txt_sepet_ad_0"), NameOf(product) + (count > 1 ? string.Create(CultureInfo.InvariantCulture, $"  ×{count}") : ""));
            Set(F(shown, "txt_sepet_fiyat_0"), Fiyat25((long)product.Price * count, product.PriceType));
        }
        Set("txt_sepet_toplam", m_MobilSepet25.Count == 0 ? Q7Lang.L("Your basket is empty.", "Sepetin boş.") : Q7Lang.L("Total: ", "Toplam: ") + TotalOf(m_MobilSepet25));
        COffline2622Window.Enable(this, "btn_sepet_al", m_MobilSepet25.Count > 0);
    }

    private bool AddRow()
    {
        if (m_pSepetSablon25 is not { } template)
            return false;
        var (at, distance) = (template.m_rcRegion, SEPET_ADIM25 * m_MobilSepetSatir25.Count);
        if (COfflineUI.CloneAt(template, template.m_pParent, at.left, at.top + (int)distance) is not { } row)
            return false;
        CMobilYerli25.Kopya(row, template, distance);
        m_MobilSepetSatir25.Add(row);
        return true;
    }

    private void HideTemplates()
    {
        m_pSepetSablon25 ??= F(RowTemplate);
        m_pSepetSablon25?.SetVisible(false);
        F(RowSample)?.SetVisible(false);
    }

    private static (long Tc, long Tl) SumOf(IEnumerable<Store.PusItem> units)
    {
        var (tc, tl) = (0L, 0L);
        foreach (var unit in units)
        {
            if (unit.PriceType == 0)
                tc += unit.Price;
            else
                tl += unit.Price;
        }
        return (tc, tl);
    }

    private static string TotalOf(IEnumerable<Store.PusItem> units) => SumOf(units) switch
    {
        var (tc, tl) when tl == 0 => Fiyat25(tc, 0),
        var (tc, tl) when tc == 0 => Fiyat25(tl, 1),
        var (tc, tl) => $"{Fiyat25(tc, 0)} + {Fiyat25(tl, 1)}",
    };

    private void AskToAdd(Store.PusItem product)
    {
        var question = Q7Lang.L("Add {0} ({1}) to the basket?", "{0} ({1}) sepete eklensin mi?");
        COffline2622Prompt.Choose(Title, Q7Lang.Fill(question, NameOf(product), Fiyat25(product.Price, product.PriceType)), () =>
        {
            if (Store.Product(product.Id) != product)
            {
                TellChanged();
                return;
            }
            m_MobilSepet25.Add(product);
            var added = Q7Lang.L("Added to the basket ({0} in basket).", "Sepete eklendi (sepette {0} adet).");
            Tell(Q7Lang.Fill(added, m_MobilSepet25.Count(unit => unit.Id == product.Id)), LineColor.Yellow);
            Redraw();
        }, null);
    }

    // The row in which the player has pressed something.
    private void TakeOutOfPressedRow()
    {
        if (s_MobilSonDugme25 is not { } pressed || UiNative25.Nodes is not { } nodes)
            return;
        var row = m_MobilSepetSatir25.FindIndex(row => CMobilVeri25.Yerli(row) is { } node && nodes.IsWithin(pressed, node));
        if (row < 0 || m_MobilSepetGrup25.ElementAtOrDefault(row + m_iMobilSayfa25 * MOBIL_KART25) is not { Adet: > 0 } line)
            return;
        m_MobilSepet25.RemoveAt(m_MobilSepet25.FindLastIndex(unit => unit.Id == line.Urun.Id));
        Redraw();
    }
}
