/*
 * Runs the market panel: it keeps what is asked for, turns presses into requests and pages through
 * the answers. Paging has two levels, the server's page in m_iSayfa and the part of it that fits
 * the rows in m_iAlt. OnSlot routes the presses; a new category, order, search or page goes out
 * through Iste, and the answer comes back later in TakePage, which refills the lists and draws.
 * Moving between parts only calls ShowPart and needs no server.
 */
using static Velquor.Core.CMobil25;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>What the open stalls of the whole realm sell. "/market" opens it, and one buys without going there.</summary>
public sealed partial class CUIMarketList25 : CUIMobil25, IFollowsBag
{
    private const int MostRows = 20, Tabs = 5, Columns = 4;
    private const string Tab = "tab_kat_", SortBy = "btn_sira_";

    /// <summary>
    /// The server's answers reach the panel through this. While it is null, pages and history are
    /// dropped, but a purchase is still reported to the player.
    /// </summary>
    private static CUIMarketList25? s_p;

    // The rows of the server's page that show, and the history. In English: "rows" and "past".
    private readonly List<Satir> m_Satirlar = [];
    /// <summary>
    /// Like m_Satirlar a filtered copy that Suz rebuilds, so an entry added here directly is lost
    /// at the next Suz.
    /// </summary>
    private readonly List<Gecmis> m_Gecmis = [];

    private RowList? m_Rows;

    // Category, column of the order, the server's page, how many there are, and the part of it that shows.
    private int m_iKat, m_iSira, m_iSayfa, m_iSayfaSay, m_iAlt;

    // The order falls; the history shows; the next page begins at its end, or is the one that shows and stays where it is.
    private bool m_bAzalan, m_bGecmisKipi, m_bAltSonaGit, _staysInPlace;

    private uint m_dwToplam; // In English: "total".
    private string m_szAra = ""; // In English: "search".

    public override string PcId => "re_market_list";

    public override string MobilId => "mobil_auc";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Market list", "Pazar listesi");

    // How many rows there are, and into how many parts they are cut.
    private int Size => m_bGecmisKipi ? m_Gecmis.Count : m_Satirlar.Count;

    /// <summary>
    /// At least 1, also before OnLoaded has made the row list, because Parts divides by it.
    /// </summary>
    private int Capacity => Math.Max(1, m_Rows?.Capacity ?? 1);

    /// <summary>
    /// Rounds up: 45 rows at a Capacity of 20 make 3 parts. An empty list still counts as one part,
    /// which keeps Parts - 1 from falling below 0.
    /// </summary>
    private int Parts => Math.Max(1, (Size + Capacity - 1) / Capacity);

    public static CUIMarketList25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_pazar", "satir_pazar", MostRows, bKaydir: true) { Created = row => BindTap(COfflineUI.Find(row, "yuva_esya")) };
        Vis("btn_kaydet", false);
        if (!Has(BIT_UZAKTAN))
            Txt(this, "txt_bilgi", Q7Lang.L("Remote buying is closed.", "Uzaktan satın alma kapalı."));
    }

    public override void OnOpen()
    {
        // The panel opens on the offers, and the rows of the last page show until the answer
        // comes. Iste goes last, since its "Loading..." would otherwise be overwritten by the text
        // that Ciz sets.
        m_bGecmisKipi = false;
        ShowBalance();
        KatGoster();
        Suz();
        ShowPart(0); // the history may have shown last
        Iste(0);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (ChooseKind(szID))
            return true;
        if (Index(szID, Tab) is >= 0 and var tab)
        {
            m_iKat = Math.Min(Tabs - 1, tab);
            KatGoster();
            Iste(0);
            return true;
        }
        if (Index(szID, SortBy) is >= 0 and var column)
        {
            // Must be worked out before m_iSira changes. Pressing the present column turns the
            // order round; another column starts rising.
            m_bAzalan = column == m_iSira && !m_bAzalan;
            m_iSira = Math.Min(Columns - 1, column);
            Iste(0);
            return true;
        }
        switch (szID)
        {
            case "btn_ara": AskForSearch(); return true;
            case "btn_onceki": GoBack(); return true;
            case "btn_sonraki": GoOn(); return true;
            case "btn_gecmis": SwitchToPast(); return true;
            case "btn_pazarim": OpenOwn(); return true;
            case "btn_satin_al" or "yuva_esya": return TakeRow(szID, pNode);
            default: return false;
        }
    }

    public override bool OnEditReturn(CQ7UIEdit pEdit)
    {
        if (!pEdit.HasId("edit_ara"))
            return false;
        Search(pEdit.GetString());
        return true;
    }

    /// <summary>The design for small screens has a button that asks again.</summary>
    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "btn_yenile")
            return false;
        // Asks for the same page with the present search and order. When the history shows, the
        // answer leads back to the offers.
        Iste(m_iSayfa);
        return true;
    }

    public void OnBagChanged() => ShowBalance();

    protected override void Yazilar()
    {
        base.Yazilar();
        CMobilDugme25.Yazi(Find("btn_sira_2"), Q7Lang.L("↕ Open for", "↕ Açık Süre"));
        ShowKinds();
        KatGoster();
    }

    private void ShowBalance() => Txt(this, "txt_bakiye", Num(Crell()));

    // In English: "show the category".
    private void KatGoster()
    {
        for (var i = 0; i < Tabs; i++)
            Find<CQ7UIButton>(Numbered(Tab, i))?.SetState(i == m_iKat ? Q7UIDef.UI_STATE_BUTTON_DOWN : Q7UIDef.UI_STATE_BUTTON_NORMAL);
        Txt(this, "txt_ara", m_szAra.Length == 0 ? "" : Q7Lang.L("Search: ", "Arama: ") + m_szAra);
    }

    private void AskForSearch()
    {
        // A design without the edit field gets a prompt instead, and both ways end in Search.
        if (Find<CQ7UIEdit>("edit_ara") is { } edit)
            Search(edit.GetString());
        else
            COffline2622Prompt.Ask(Baslik, Q7Lang.L("Item name (empty = all):", "Eşya adı (boş = hepsi):"), m_szAra, Search, isProposal: true);
    }

    private void Search(string text)
    {
        // Set before the request, as Iste reads it. A new search begins at page 0, because the old
        // page number belongs to other results.
        m_szAra = text.Trim();
        KatGoster();
        Iste(0);
    }

    private void GoBack()
    {
        if (m_iAlt > 0)
            ShowPart(m_iAlt - 1);
        else if (!m_bGecmisKipi && m_iSayfa > 0)
        {
            // Makes TakePage open the earlier page at its last part, so that going back continues
            // where that page ends. With 45 rows at a Capacity of 20 that is m_iAlt 2. TakePage
            // clears the flag.
            m_bAltSonaGit = true;
            Iste(m_iSayfa - 1);
        }
    }

    private void GoOn()
    {
        // The parts of the present page come first; only after the last one is the next page asked
        // for, and that opens at its first part.
        if (m_iAlt + 1 < Parts)
            ShowPart(m_iAlt + 1);
        else if (!m_bGecmisKipi && m_iSayfa + 1 < m_iSayfaSay)
            Iste(m_iSayfa + 1);
    }

    /// <summary>
    /// Does not check the range: callers pass 0 or a neighbour that they have tested.
    /// </summary>
    private void ShowPart(int part)
    {
        m_iAlt = part;
        Ciz();
    }

    private void SwitchToPast()
    {
        // The mode does not change here but when the answer arrives, so a refused request leaves
        // the present view standing.
        if (m_bGecmisKipi)
            Iste(m_iSayfa);
        else
            Send(SYS_PAZAR, Past, new Body().U8(0));
    }

    private void OpenOwn()
    {
        Close();
        // Toggle25 is tried only while Acik25 holds; if it does not, or Toggle25 returns false,
        // the taskbar's button does the work.
        if (!CUIMobilKukla25.Acik25 || !CUIMobilKukla25.Toggle25())
            CGameProcedure.s_pProcMain?.TaskbarButton25("btn_merchant");
    }

    private bool TakeRow(string id, CQ7UIBase control)
    {
        // In the history no row counts, so a past deal can't be taken for an offer.
        var row = m_bGecmisKipi ? -1 : m_Rows?.IndexOf(control) ?? -1;
        // Row 3 in part 2 at a Capacity of 20 is entry 43. Past the end, the default offer has
        // Esya 0 and is turned away here. The press counts as handled all the same.
        if (row < 0 || m_Satirlar.ElementAtOrDefault(row + m_iAlt * Capacity) is not { Esya: not 0 } offer)
            return true;
        if (id == "btn_satin_al")
            SatinAl(offer);
        else
        {
            Txt(this, "txt_bilgi", $"{ItemName(offer.Esya)} — {offer.Satici}");
            Tell(control);
        }
        return true;
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "market", "pazar", "pazarlistesi");
        PanelKeys.Register(Toggle25, "auc");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
