/*
 * Shows the level gifts page by page and sends the request to take one. OnOpen asks the server for
 * the list; when it arrives, m_Liste is filled and Ciz draws the page that m_iSayfa names. OnSlot
 * handles the taps: it turns pages, asks for a gift, or names an item. A tapped row is turned into
 * a gift by adding the start of the page, so drawing and tapping must both count with Capacity.
 * _asked locks the button of the gift asked for until the next list comes.
 */
using static Velquor.Core.CMobil25;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>What each level brings, and what of that waits to be taken. "/levelgift" opens it.</summary>
public sealed partial class CUILevelGift25 : CUIMobil25
{
    /// <summary>The item cells of a row. In English: "slot".</summary>
    private const int YUVA = 6;

    private const int MostRows = 60, Automatic = 1;
    private const string Cell = "yuva_";

    /// <summary>
    /// The only window of its kind, created through Get. The server's messages reach it here, and
    /// it is null until it is first asked for.
    /// </summary>
    private static CUILevelGift25? s_p;

    private readonly List<Odul> m_Liste = []; // In English: "list".
    private RowList? m_Rows;
    private int m_iKip, m_iSayfa; // In English: "mode" and "page".

    // The level whose gift was asked for. Asked for twice, it would be refused the second time.
    private byte _asked;

    public override string PcId => "re_level_gift";

    public override string MobilId => "mobil_lvgift";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Level gift", "Seviye hediyesi");

    private static string AutomaticText =>
        Q7Lang.L("Automatic mode: gifts are given when you level up.", "Otomatik kip: hediyeler seviye atlayınca verilir.");

    /// <summary>
    /// At least 1, also before the rows are loaded, because the page numbers are divided by it.
    /// </summary>
    private int Capacity => Math.Max(1, m_Rows?.Capacity ?? 1);

    public static CUILevelGift25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        // BindCells is handed over as Created, so that the item cells of a row answer to taps.
        m_Rows = new RowList(this, "lst_hediye", "satir_hediye", MostRows, bKaydir: true) { Created = BindCells };
    }

    /// <summary>
    /// Clears what is left of the last visit: the lock on a gift and the page. The old list stays
    /// in m_Liste until the answer replaces it.
    /// </summary>
    public override void OnOpen()
    {
        _asked = 0;
        m_iSayfa = 0;
        m_Rows?.Basa();
        Send(SYS_HEDIYE, List);
        Txt(this, "txt_bilgi", Q7Lang.L("Loading...", "Yükleniyor..."));
    }

    /// <summary>
    /// Returns true when the tap was dealt with. Page buttons belong to no row, so they are tested
    /// before the row is looked up.
    /// </summary>
    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID is "btn_onceki" or "btn_sonraki")
        {
            // Only the lower end is held here; Ciz brings a page past the last one back.
            m_iSayfa = Math.Max(0, m_iSayfa + (szID == "btn_sonraki" ? 1 : -1));
            Ciz();
            return true;
        }
        var row = m_Rows?.IndexOf(pNode) ?? -1;
        // On page 2 with 5 rows, row 1 is gift 11. A row with no gift behind it, such as the one
        // that says there are none, yields null and the tap is passed on.
        if (row < 0 || m_Liste.ElementAtOrDefault(m_iSayfa * Capacity + row) is not { } gift)
            return false;
        if (szID == "btn_al")
        {
            if (CanTake(gift))
            {
                // _asked is set while the message is built, so the Ciz that follows already finds
                // CanTake false and disables the button. A second tap then sends nothing.
                Send(SYS_HEDIYE, Take, new Body().U8(_asked = gift.Seviye));
                Ciz();
            }
            return true;
        }
        // Cells beyond the gift's items are drawn empty and have nothing to name.
        if (Index(szID, Cell) is not (>= 0 and var cell) || cell >= gift.Esyalar.Count)
            return false;
        Txt(this, "txt_bilgi", $"{ItemName(gift.Esyalar[cell].Item)} × {Num(gift.Esyalar[cell].Count)}");
        Tell(pNode);
        return true;
    }

    /// <summary>
    /// Writes the information line anew each time, so an item's name or "Loading..." lasts only
    /// until the next draw.
    /// </summary>
    protected override void Ciz()
    {
        Txt(this, "txt_bekleyen", BekleyenHediye < 1 ? "" : Q7Lang.Fill(Q7Lang.L("Waiting: {0}", "Bekleyen: {0}"), BekleyenHediye));
        Txt(this, "txt_bilgi", m_iKip == Automatic ? AutomaticText : m_Liste.Count == 0 ? Q7Lang.L("No level gifts.", "Seviye hediyesi yok.") : "");
        if (m_Rows is not { Ok: true } rows)
            return;
        // Rounds up: 11 gifts at 5 to a page give 15 / 5 = 3 pages. No gifts give 4 / 5 = 0,
        // raised to 1 so that the clamp below has a valid range.
        var pages = Math.Max(1, (Capacity + m_Liste.Count - 1) / Capacity);
        m_iSayfa = Math.Clamp(m_iSayfa, 0, pages - 1);
        var first = m_iSayfa * Capacity;
        var shown = Math.Clamp(m_Liste.Count - first, 0, Capacity);
        // One row is shown even without gifts, as FillEmpty needs it for its text. For that row
        // the function gives 0 instead of reaching into the list.
        rows.Show(Math.Max(1, shown), i => i < shown ? m_Liste[first + i].Seviye : 0);
        for (var i = 0; i < shown; i++)
            Fill(rows.Row(i), m_Liste[first + i]);
        if (shown == 0)
            FillEmpty(rows.Row(0));
        Sayfa(m_iSayfa, pages);
    }

    /// <summary>
    /// The mode must be 0, the gift claimable, and not the one already asked for. OnSlot and Fill
    /// both ask here, so the button looks enabled just when a tap would send something.
    /// </summary>
    private bool CanTake(Odul gift) => m_iKip == 0 && gift.Durum == Odul.Claimable && gift.Seviye != _asked;

    private void BindCells(CQ7UIBase row)
    {
        for (var i = 0; i < YUVA; i++)
            BindTap(COfflineUI.Find(row, Numbered(Cell, i)));
    }

    private void Fill(CQ7UIBase? row, Odul gift)
    {
        if (row == null)
            return;
        Txt(row, "txt_seviye", Q7Lang.Fill(Q7Lang.L("Take at level {0}", "{0}. seviyede al"), gift.Seviye));
        Txt(row, "txt_odul", string.Join(" · ", gift.Amounts.Where(one => one.Amount > 0).Select(one => Num(one.Amount) + one.Name)));
        for (var i = 0; i < YUVA; i++)
        {
            // Past the last item this gives item 0 and count 0, which clears what the cell showed
            // for another gift.
            var (item, count) = gift.Esyalar.ElementAtOrDefault(i);
            var cell = COfflineUI.Find(row, Numbered(Cell, i));
            // FillEmpty hides the cells and the button of the first row, so a row that is filled
            // has to show them again.
            cell?.SetVisible(true);
            // The count is unsigned and may exceed an int; it is capped before the cast, which
            // could otherwise turn it negative.
            EsyaSimge(cell, item, (int)Math.Min(int.MaxValue, count));
        }
        if (COfflineUI.Find(row, "btn_al") is not CQ7UIButton button)
            return;
        button.SetVisible(true);
        button.SetState(CanTake(gift) ? Q7UIDef.UI_STATE_BUTTON_NORMAL : Q7UIDef.UI_STATE_BUTTON_DISABLE);
        CMobilDugme25.Yazi(button, gift.Durum switch
        {
            Odul.Claimable => Q7Lang.L("Take", "Al"),
            Odul.Received => Q7Lang.L("Received", "Alındı"),
            _ => Q7Lang.L("Locked", "Kilitli"),
        });
    }

    /// <summary>
    /// Uses the same row that Fill does, so it must also blank the amounts and hide what a gift
    /// would have shown.
    /// </summary>
    private void FillEmpty(CQ7UIBase? row)
    {
        if (row == null)
            return;
        Txt(row, "txt_seviye", m_iKip == Automatic ? AutomaticText : Q7Lang.L("No level gifts on this server.", "Bu sunucuda seviye hediyesi yok."));
        Txt(row, "txt_odul", "");
        for (var i = 0; i < YUVA; i++)
        {
            EsyaSimge(COfflineUI.Find(row, Numbered(Cell, i)), 0, 0);
            COfflineUI.Find(row, Numbered(Cell, i))?.SetVisible(false);
        }
        COfflineUI.Find(row, "btn_al")?.SetVisible(false);
    }

    /// <summary>
    /// The chat words only open the window, while the panel key also closes it.
    /// </summary>
    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "levelgift", "hediye", "seviyehediyesi");
        PanelKeys.Register(Toggle25, "lvgift");
    }

    /// <summary>
    /// The list and the lock belong to one character, so the window is dropped with him and the
    /// next one starts with a new one.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
