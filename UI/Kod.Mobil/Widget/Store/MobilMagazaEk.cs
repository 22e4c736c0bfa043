using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>What the power-up store gets on phones: a search, the pages and the second balance. In English: "mobile store: addition".</summary>
public sealed partial class MobilMagazaEk : Component
{
    private UiWindow _w = null!;
    private GuiInput _ara = null!; // In English: "search".
    private RectNode _araRt = null!, _sayfa = null!; // In English of the second: "page".
    private GuiText _sayfaYazi = null!; // In English: "page's text".
    private GuiButton _geri = null!, _ileri = null!; // In English: "back" and "forward".
    private GuiText? _tl82;

    // What is written here, with its sizes.
    private readonly List<(GuiText Text, float Size)> _texts = [];

    // What the page's text was written for. In English: "last page".
    private (int Page, int Pages, int Language)? _sonSayfa;

    private static (uint Tl, bool IsKnown, string Text) s_tl = (0, false, "");

    // In English: "store".
    private static CUIWebView25? Magaza => CGameProcedure.s_pProcMain?.m_pUIPowerUp25;

    /// <summary>Sets a window up, once. In English: "set up".</summary>
    public static MobilMagazaEk? Kur(UiWindow? w)
    {
        if (!w)
            return null;
        if (w.Entity.Get<MobilMagazaEk>() is { } known)
            return known;
        var added = w.Entity.Add<MobilMagazaEk>();
        added._w = w;
        added.Olustur();
        return added;
    }

    /// <summary>The second balance, empty until it is known. In English: "TL text".</summary>
    public static string TlYazi82()
    {
        var (balance, isKnown) = (COffline2622PowerUpStore.TL, COffline2622PowerUpStore.BalanceKnown);
        if (s_tl.Tl != balance || s_tl.IsKnown != isKnown)
            s_tl = (balance, isKnown, isKnown ? "TL : " + CMobilRef25.Sayi(balance) : "");
        return s_tl.Text;
    }

    /// <summary>Places the search left of the balance, and the pages into the left column. In English: "place".</summary>
    public void Yerlestir(RectF balance, RectF column, float searchWidth)
    {
        const float gap = 16, button = 78, beside = 8;
        MobilPencereDuzen.Kutu(_araRt.Entity, _w.Entity, balance.X - gap - searchWidth, balance.Y, searchWidth, balance.Height);
        _araRt.Entity.SiblingIndex = _w.Entity.ChildCount - 1;
        MobilPencereDuzen.Kutu(_sayfa.Entity, _w.Entity, column.X, column.Y, column.Width, button);
        Put(_geri.Entity.Rect!, 0, button);
        Put(_ileri.Entity.Rect!, column.Width - button, button);
        Put(_sayfaYazi.Entity.Parent!.Rect!, button + beside, column.Width - 2 * (button + beside));
        _sayfa.Entity.SiblingIndex = _w.Entity.ChildCount - 1;
        // Where a narrow screen shows the store smaller they grow, as its other texts do.
        var scale = UiYaziStandardi.Olcek(_w.Entity, _w);
        foreach (var (text, size) in _texts)
        {
            var readable = scale > 0 ? UiYaziStandardi.Hedef(text, size, scale) / UiYaziStandardi.Carpan : size;
            if (text == _sayfaYazi)
                MobilPencereDuzen.FitBetween(text, size, readable); // between its two buttons
            else
                MobilPencereDuzen.GiveSize(text, readable);
        }

        static void Put(RectNode rect, float x, float width)
        {
            rect.Pos = new Vector2(x, 0);
            rect.Size = new Vector2(width, button);
        }
    }

    protected override void OnEnable() => ForgetSearch();

    protected override void OnDisable() => ForgetSearch();

    protected override void OnLateUpdate()
    {
        if (!_tl82)
            _tl82 = _w.Entity.Child("txt_tl82")?.Get<GuiText>();
        if (_tl82 && TlYazi82() is var balance && _tl82.Text != balance)
            _tl82.Text = balance;
        if (Magaza is not { } store)
            return;
        var (page, pages, isFound) = (store.m_iMobilSayfa25, store.MobilSayfaSay25, CUIWebView25.MobilArama.Length == 0 || store.MobilUrunSay25 > 0);
        var told = (isFound ? page : -1, pages, Q7Lang.Current);
        if (_sonSayfa != told)
        {
            _sonSayfa = told;
            _sayfaYazi.Text = isFound
                ? FormattableString.Invariant($"{MobilPencereDuzen.Dil("Page", "Sayfa")} {page + 1} / {pages}")
                : MobilPencereDuzen.Dil("No results", "Sonuç bulunamadı");
        }
        Allow(_geri, page > 0);
        Allow(_ileri, page + 1 < pages);
        var hasPages = pages > 1 || !isFound;
        if (_sayfa.Entity.Active != hasPages)
            _sayfa.Entity.Active = hasPages;
        if (CUIWebView25.MobilArama.Length == 0 && _ara.Text.Length > 0 && !_ara.Accepting)
            _ara.SetQuiet("");
    }

    private static void Allow(GuiButton button, bool on)
    {
        if (button.Interactable != on)
            button.Interactable = on;
    }

    // A store that opens shows everything.
    private void ForgetSearch()
    {
        if (_ara)
            _ara.SetQuiet("");
        CUIWebView25.MobilArama = "";
        _sonSayfa = null;
    }

    [Reset(Lifetime.Character)]
    private static void ForgetBalance() => s_tl = (0, false, "");
}
