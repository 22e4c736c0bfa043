/*
 * Shows the player's support tickets in one panel with three modes: the paged list, a single
 * ticket, and the form for a new one. OnSlot takes the taps and changes the mode through
 * KipAyarla, turns a page, opens a prompt or sends a SYS_DESTEK request. KipAyarla sets m_eKip and
 * the visibility first and then calls Ciz, which draws from m_Liste and m_iSayfa. m_dwDetay
 * decides which ticket a reply or a closing is for.
 */
using static Velquor.Core.CMobil25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The player's tickets to the game's staff, with the answers. "/tickets" opens it.</summary>
public sealed partial class CUISupport25 : CUIMobil25
{
    private const int MostRows = 50;

    /// <summary>
    /// The two arrays pair by index, so a category must stand at the same place in both.
    /// </summary>
    private static readonly string[] s_KatEn = ["Account", "Payment", "Bug", "Report", "Other"];
    private static readonly string[] s_KatTr = ["Hesap", "Ödeme", "Hata", "Şikâyet", "Diğer"];

    /// <summary>
    /// Filled through Get and dropped by ResetStatics, so a panel does not outlive its character.
    /// </summary>
    private static CUISupport25? s_p;

    private readonly List<Bilet> m_Liste = []; // In English: "list".
    private RowList? m_Rows;
    private Kip m_eKip;

    // The list's page, and the ticket that was read last; 0 for none. In English: "page" and "detail".
    private int m_iSayfa;
    private uint m_dwDetay;

    // What the player wrote last, until the server has taken it.
    private (uint Ticket, string Text) _reply;

    /// <summary>What the panel shows. In English: "mode".</summary>
    public enum Kip
    {
        /// <summary>The player's tickets. In English: "list".</summary>
        Liste,

        /// <summary>One ticket. In English: "detail".</summary>
        Detay,

        /// <summary>The form for another one. In English: "new".</summary>
        Yeni,
    }

    public override string PcId => "re_support";

    public override string MobilId => "mobil_support";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Support", "Destek");

    public static CUISupport25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    /// <summary>How far a ticket is. In English: "state text".</summary>
    public static string DurumYazi(int durum) => durum switch
    {
        0 => Q7Lang.L("Open (ticket)", "Açık"),
        1 => Q7Lang.L("Answered", "Yanıtlandı"),
        _ => Q7Lang.L("Closed", "Kapalı"),
    };

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_talep", "satir_talep", MostRows, bKaydir: false) { Created = TakeInRow };
        CokSatir("txt_detay");
        CokSatir("txt_metin");
    }

    /// <summary>
    /// Also runs for "tab_liste" and "btn_geri", so going back to the list asks the server for it
    /// anew. Until the answer comes, the tickets already in m_Liste are drawn. The page number is
    /// kept.
    /// </summary>
    public override void OnOpen()
    {
        _sent = default;
        KipAyarla(Kip.Liste);
        Send(SYS_DESTEK, TicketList);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // Category buttons are tried first, then the fixed names; whatever is left may be a
        // ticket's row, and only OpenTicketOf can answer false.
        if (ChooseCategory(szID))
            return true;
        switch (szID)
        {
            case "btn_konu": AskForSubject(); return true;
            case "btn_metin": AskForMessage(); return true;
            case "btn_onceki": ShowPage(m_iSayfa - 1); return true;
            case "btn_sonraki": ShowPage(m_iSayfa + 1); return true;
            case "tab_yeni": KipAyarla(Kip.Yeni); return true;
            case "tab_liste" or "btn_geri": OnOpen(); return true;
            case "btn_talep_kapat": AskToClose(); return true;
            case "btn_yanitla": AskForReply(m_dwDetay); return true;
            case "btn_gonder": SendTicket(); return true;
            default: return OpenTicketOf(pNode);
        }
    }

    /// <summary>Shows the rest of a long ticket.</summary>
    public override bool OnMouseWheelEvent(int delta) => m_eKip == Kip.Detay ? UiMessageRoom.Scroll(Str("txt_detay"), delta) : base.OnMouseWheelEvent(delta);

    /// <summary>Shows one of the panel's pages; the list where the layout lacks it. In English: "set the mode".</summary>
    public void KipAyarla(Kip k)
    {
        // Settled before anything is shown or hidden, so that a layout without the group falls
        // back to the list and not to an empty panel.
        if ((k == Kip.Detay && Find("grp_detay") == null) || (k == Kip.Yeni && Find("grp_yeni") == null))
            k = Kip.Liste;
        m_eKip = k;
        Vis("grp_detay", k == Kip.Detay);
        Vis("grp_yeni", k == Kip.Yeni);
        Vis("lst_talep", k == Kip.Liste);
        // Ciz fills the rows only in list mode, so they are emptied here for the other two.
        if (k != Kip.Liste)
            m_Rows?.Show(0);
        ShowAll(k == Kip.Liste, "btn_onceki", "btn_sonraki", "txt_sayfa");
        ShowPressed("tab_liste", k == Kip.Liste);
        ShowPressed("tab_yeni", k == Kip.Yeni);
        // Ciz writes this text only for the list; without this line "You have no support tickets."
        // would stay over the form.
        if (k != Kip.Liste)
            Txt(this, "txt_bilgi", "");
        Ciz();
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        // The mobile layout skips this loop, as the condition is false from the start.
        for (var i = 0; i < s_KatEn.Length && !Mobil; i++)
            DugmeYazi(ControlNumbers.Numbered(CategoryButton, i), CategoryName(i));
        Etiket("tab_liste", "My tickets", "Destek taleplerim");
        Etiket("tab_yeni", "New ticket", "Yeni talep");
        Etiket("btn_yanitla", "Reply", "Yanıtla");
        Etiket("btn_talep_kapat", "Close ticket", "Talebi kapat");
        Etiket("btn_geri", "Back", "Geri");
        Etiket("btn_konu", "Subject", "Konu");
        Etiket("btn_metin", "Message", "Metin");
        Etiket("btn_gonder", "Send", "Gönder");
    }

    /// <summary>Draws the list, or the form in its place.</summary>
    protected override void Ciz()
    {
        if (m_eKip == Kip.Yeni)
            YeniCiz();
        if (m_eKip != Kip.Liste)
            return;
        // Written before the rows are checked, so the notice for an empty list appears even when
        // the rows are not usable.
        Txt(this, "txt_bilgi", m_Liste.Count == 0 ? Q7Lang.L("You have no support tickets.", "Destek talebin yok.") : "");
        if (m_Rows is not { Ok: true } rows)
            return;
        // Rounds up, with at least one page. With 8 rows, 17 tickets give (8 + 17 - 1) / 8 = 3
        // pages; no tickets give 7 / 8 = 0, raised to 1.
        var pages = Math.Max(1, (rows.Capacity + m_Liste.Count - 1) / rows.Capacity);
        // The upper bound for ShowPage, and for a list that has become shorter since the page was
        // chosen.
        m_iSayfa = Math.Clamp(m_iSayfa, 0, pages - 1);
        var first = rows.Capacity * m_iSayfa;
        // The last page may be partly filled: with 8 rows and 17 tickets, page index 2 starts at
        // ticket 16 and shows 1.
        var shown = Math.Max(0, Math.Min(rows.Capacity, m_Liste.Count - first));
        rows.Show(shown, i => m_Liste[first + i].No);
        for (var i = 0; i < shown; i++)
        {
            var (row, ticket) = (rows.Row(i), m_Liste[first + i]);
            // A ticket without an update time (0) shows when it was opened.
            var changed = ticket.Guncel == 0 ? ticket.Acilis : ticket.Guncel;
            Txt(row, "txt_no", $"#{ticket.No}");
            Txt(row, "txt_konu", ticket.Konu);
            Txt(row, "txt_tarih", Mobil ? KisaTarih(changed) : Tarih(changed));
        }
        Sayfa(m_iSayfa, pages);
    }

    private void ShowPressed(string id, bool isPressed) =>
        Find<CQ7UIButton>(id)?.SetState(isPressed ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    /// <summary>
    /// Only the lower bound is kept here; Ciz cuts a page past the end back to the last one.
    /// </summary>
    private void ShowPage(int page)
    {
        m_iSayfa = Math.Max(0, page);
        Ciz();
    }

    private void TakeInRow(CQ7UIBase row)
    {
        BindTap(row);
        if (!Mobil)
            return;
        foreach (var text in row.m_Children.OfType<CQ7UIString>())
            CMobilVeri25.YerliKisalt(text);
    }

    private bool OpenTicketOf(CQ7UIBase tapped)
    {
        // No rows, or a negative index for a node that is not a row, means the tap was not for the
        // list.
        if (m_Rows?.IndexOf(tapped) is not (>= 0 and var row))
            return false;
        // Row 2 on page index 1 with 8 rows is ticket 10. A row past the end of the list yields no
        // ticket number and sends nothing, yet the tap still counts as handled.
        if (m_Liste.ElementAtOrDefault(row + m_iSayfa * m_Rows.Capacity) is { No: not 0 } ticket)
            Send(SYS_DESTEK, OneTicket, new Body().U32(ticket.No));
        return true;
    }

    private void AskToClose()
    {
        // Copied because the answer to the prompt comes later: it must close the ticket that was
        // on show when the question was asked, even if m_dwDetay has changed since.
        var ticket = m_dwDetay;
        if (ticket == 0)
            return;
        COffline2622Prompt.Choose(Baslik, Q7Lang.L("Close this ticket?", "Bu talep kapatılsın mı?"),
            () => Send(SYS_DESTEK, CloseTicket, new Body().U32(ticket)), null);
    }

    private void AskForReply(uint ticket)
    {
        if (ticket == 0)
            return;
        // The earlier text is offered only for the ticket it was written for, so a draft cannot
        // slip into another ticket's reply.
        COffline2622Prompt.Ask(Baslik, Q7Lang.L("Your reply (2-2000 characters):", "Yanıtın (2-2000 karakter):"), _reply.Ticket == ticket ? _reply.Text : "", typed =>
        {
            // Kept untrimmed and before the length check, so a reply that is too short to send is
            // offered again the next time.
            _reply = (ticket, typed);
            if (typed.Trim() is { Length: >= ShortestReply } reply)
                Send(SYS_DESTEK, Reply, new Body().U32(ticket).Str(reply, LongestReply));
        });
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open the panel, while the key also closes it.
        ChatCommandWords.Register(Open25, "tickets", "talep", "destektalebi");
        PanelKeys.Register(Toggle25, "support");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
