using System.Globalization;
using static Velquor.Core.ControlNumbers;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// The store itself, on small screens: tabs, six products a page, and a search. In English: "mobile".
public sealed partial class CUIWebView25
{
    private const int MOBIL_KART25 = 6; // In English: "cards".
    private const int Specials = 0, PowerUp = 1, Costumes = 2, Bundles = 3, Basket = 4;
    private const byte CostumeCategory = 4;
    private const string FirstCard = "kart_0";
    private const float SmallestCaption = 0.8f;

    private static readonly string[] s_tabs = ["btn_tab_yeni", "btn_tab_onerilen", "btn_tab_etkinlik", "btn_tab_premium", "btn_tab_sepet"];

    /// <summary>What the player searches. In English: "mobile search".</summary>
    public static string MobilArama = "";

    /// <summary>The shown page, from 0.</summary>
    public int m_iMobilSayfa25;

    /// <summary>What the tab has, or the search has found. In English: "list".</summary>
    public readonly List<Store.PusItem> m_MobilListe25 = [];

    private int m_iMobilSekme25; // In English: "tab".
    private int m_iMobilImza25 = int.MinValue; // In English: "signature", of what is drawn.
    private bool m_bMobilEtiket25; // In English: "captions", once they are written.
    private string m_szMobilArama25 = "";

    // Where in the window the finger is, and the product whose picture it has touched there.
    private _POINT? _finger;
    private __IconItemSkill? _touched;

    /// <summary>Whether the layout has the store. In English: "mobile store".</summary>
    public bool MobilMagaza25 => F(FirstCard) != null;

    /// <summary>How many pages there are, at least one. In English: "number of pages".</summary>
    public int MobilSayfaSay25 => Math.Max(1, ((MobilSepetSekmesi25 ? m_MobilSepetGrup25.Count : MobilUrunSay25) + MOBIL_KART25 - 1) / MOBIL_KART25);

    /// <summary>In English: "number of products".</summary>
    public int MobilUrunSay25 => m_MobilListe25.Count;

    /// <summary>Opens the store, or closes it. In English: "open the mobile store".</summary>
    public void MobilMagazaAc25()
    {
        if (m_bVisible)
        {
            SetVisible(false);
            OnClose?.Invoke();
            return;
        }
        Store.HostRequest?.Invoke();
        m_iMobilSekme25 = Specials;
        Open25();
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (!visible || F("txt_elmas") == null)
            return;
        F("flash_mall")?.SetVisible(false);
        Set("txt_cok_satan", "");
        HideTemplates();
        if (!m_bMobilEtiket25)
            MobilSekmeYazilari25();
        MobilArama = m_szMobilArama25 = "";
        ChooseTab(Specials);
    }

    public override void MobilGuncelle25() => MobilMagazaGuncelle25();

    /// <summary>Draws what has changed. In English: "update the mobile store".</summary>
    public void MobilMagazaGuncelle25()
    {
        if (!m_bVisible || !MobilMagaza25)
            return;
        MobilMagazaYenile25();
        TellTouched();
    }

    /// <summary>Turns to the nearest page that there is. In English: "go to the page".</summary>
    public void MobilSayfaGit25(int page)
    {
        page = Math.Clamp(page, 0, MobilSayfaSay25 - 1);
        if (page == m_iMobilSayfa25)
            return;
        m_iMobilSayfa25 = page;
        Redraw();
    }

    /// <summary>An amount with its currency. In English: "price".</summary>
    public static string Fiyat25(long amount, byte priceType) => CMobilRef25.Sayi(amount) + (priceType != 0 ? " TL" : " TC");

    /// <summary>A name whose bracket stands apart, with "pieces" in the player's language. In English: "product's name".</summary>
    public static string MobilUrunAdi25(string name)
    {
        var bracket = name.IndexOf('[');
        if (bracket > 0 && name[bracket - 1] != ' ')
            name = name.Insert(bracket, " ");
        return Q7Lang.IsTurkish ? name.Replace(" ea]", " adet]") : name;
    }

    private static string NameOf(Store.PusItem product) => MobilUrunAdi25(COffline2622Window.ItemName(product.ItemId));

    // In English: "package".
    private static bool MobilPaket25(Store.PusItem product)
    {
        var name = Q7Lang.FromGame(COffline2622Window.ItemName(product.ItemId));
        return name.Contains("Package", StringComparison.OrdinalIgnoreCase) || name.Contains("Paket", StringComparison.OrdinalIgnoreCase);
    }

    private void ChooseTab(int tab)
    {
        (m_iMobilSekme25, m_iMobilSayfa25) = (tab, 0);
        UiNative25.Rows?.SelectTab(this, s_tabs[tab]);
        Redraw();
    }

    private void Redraw()
    {
        m_iMobilImza25 = int.MinValue;
        MobilMagazaYenile25();
    }

    // In English: "tabs' captions".
    private void MobilSekmeYazilari25()
    {
        string[] captions =
        [
            Q7Lang.L("Specials", "Özel"), Q7Lang.L("Power-Up", "Güçlendirme"), Q7Lang.L("Costumes", "Kostüm"), Q7Lang.L("Bundles", "Paketler"),
            Q7Lang.L("Basket", "Sepetim"),
        ];
        m_bMobilEtiket25 = true;
        foreach (var (id, caption) in s_tabs.Zip(captions))
        {
            var tab = F(id);
            CMobilDugme25.Yazi(tab, caption);
            CMobilVeri25.YerliSigdir(tab, SmallestCaption);
            m_bMobilEtiket25 &= CMobilVeri25.Yerli(tab) != null;
        }
    }

    // In English: "renew the mobile store".
    private void MobilMagazaYenile25()
    {
        if (!MobilMagaza25)
            return;
        FollowSearch();
        var signature = HashCode.Combine(HashCode.Combine(Store.CatalogueNumber, Store.TC, Store.BalanceKnown, Q7Lang.Current),
            m_iMobilSekme25, m_iMobilSayfa25, m_MobilSepet25.Count, m_szMobilArama25);
        if (signature == m_iMobilImza25)
            return;
        m_iMobilImza25 = signature;
        (_finger, _touched) = (CGameProcedure.PointerIn(this), null);
        MobilSekmeYazilari25();
        Set("txt_elmas", Store.BalanceKnown ? "TC : " + CMobilRef25.Sayi(Store.TC) : "");
        MobilListeKur25();
        MobilSepetGrupla25();
        m_iMobilSayfa25 = Math.Min(m_iMobilSayfa25, MobilSayfaSay25 - 1);
        for (var card = 0; card < MOBIL_KART25; card++)
            FillCard(card, m_iMobilSayfa25 * MOBIL_KART25 + card);
        F("grp_sepet")?.SetVisible(MobilSepetSekmesi25);
        if (MobilSepetSekmesi25)
            MobilSepetYaz25();
    }

    private void FollowSearch()
    {
        if (MobilArama == m_szMobilArama25)
            return;
        (m_szMobilArama25, m_iMobilSayfa25) = (MobilArama, 0);
        if (MobilArama.Length > 0 && MobilSepetSekmesi25)
            ChooseTab(Specials);
    }

    // In English: "build the list".
    private void MobilListeKur25()
    {
        var sought = m_szMobilArama25.Trim();
        m_MobilListe25.Clear();
        m_MobilListe25.AddRange(Store.Items.Where(product => product.Price > 0
            && (Store.Cats.Count == 0 || Store.Cats.Exists(category => category.Id == product.Cat))
            && (sought.Length > 0 ? Q7Lang.Finds(NameOf(product), sought) : IsOnTab(product))));
        if (sought.Length == 0 && m_iMobilSekme25 == Specials)
            m_MobilListe25.Sort(static (one, other) => other.Id.CompareTo(one.Id));
    }

    private bool IsOnTab(Store.PusItem product) => m_iMobilSekme25 switch
    {
        Specials => true,
        PowerUp => product.Cat is 1 or 2 or 3 && !MobilPaket25(product),
        Costumes => product.Cat == CostumeCategory,
        Bundles => MobilPaket25(product),
        _ => false,
    };

    private void FillCard(int card, int place)
    {
        if (F(Numbered("kart_", card)) is not { } shown)
            return;
        var isFilled = !MobilSepetSekmesi25 && place < m_MobilListe25.Count;
        if (shown.m_bVisible != isFilled)
            shown.SetVisible(isFilled);
        if (!isFilled)
            return;
        var product = m_MobilListe25[place];
        Set(F(shown, Numbered("txt_urun_ad_", card)), NameOf(product) + (product.BuyCount > 1 ? string.Create(CultureInfo.InvariantCulture, $" ×{product.BuyCount}") : ""));
        Set(F(shown, Numbered("txt_urun_fiyat_", card)), Fiyat25(product.Price, product.PriceType));
        CMobilVeri25.YerliGoster(this, Numbered("zemin:txt_etiket_", card), false);
        if (F(shown, Numbered("img_urun_", card)) is not CQ7UIImage picture)
            return;
        var icon = CGameBase.OfflineItemSpec(product.ItemId, 1)?.szIconFN;
        picture.SetVisible(!string.IsNullOrEmpty(icon));
        if (!picture.m_bVisible)
            return;
        picture.SetTex(icon);
        picture.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
    }

    // Shows the product whose picture the finger has touched, until it is elsewhere.
    private void TellTouched()
    {
        var finger = CGameProcedure.PointerIn(this);
        if (finger != _finger)
            (_finger, _touched) = (finger, finger is { } place ? ProductAt(place) : null);
        if (_touched != null && finger is { } at && !MobilSepetSekmesi25)
            COfflineIconTooltip.ShowNow(at.x, at.y, _touched);
    }

    private __IconItemSkill? ProductAt(_POINT place)
    {
        __IconItemSkill? found = null;
        for (var card = 0; card < MOBIL_KART25; card++)
        {
            if (F(Numbered("img_urun_", card)) is { m_bVisible: true } picture && picture.IsIn(place.x, place.y))
                WithCard(card, product => found = CGameBase.OfflineItemSpec(product.ItemId, (int)product.BuyCount));
        }
        return found;
    }

    [Reset(Lifetime.Character)]
    private static void ForgetSearch() => MobilArama = "";
}
