namespace Velquor.Core;

/// <summary>The calendar of the server's events on a phone: the next ones, or those of a day of the week, and what is known of the chosen one.</summary>
/// <remarks>It reads what <see cref="CUIScheduler25"/> was told. In English: "mobile events".</remarks>
public sealed partial class CUIMobilEtkinlik25 : CUIMobilYalniz25
{
    private const int MostRows = 24, DaysOfWeek = 7, None = -1;
    private const float FirstLook = 0.2f, LookEvery = 0.25f, LooksFor = 6, DrawEvery = 5;
    private const string TodayTab = "tab_bugun", WeekTab = "tab_hafta", TodayGroup = "grp_bugun", WeekGroup = "grp_hafta", Row = "satir_etkinlik";

    private static CUIMobilEtkinlik25? s_p;

    // Texts of the first row and of the list's head, which stay in one line. The heads are noon, evening and night.
    private static readonly string[] s_short = ["txt_saat", "txt_ad", "txt_bolge", "txt_durum", "txt_h_oglen", "txt_h_aksam", "txt_h_gece"];

    private RowList? m_Rows;

    // Whether the week shows. In English: "all".
    private bool m_bHepsi;

    // Whose details show. Its row moves up when those before it are over.
    private Etk? _chosen;

    // The day of the week that shows, from 0 for Monday. In English: "day".
    private int m_iGun = BugunIndeks();

    // When the answers are looked for next, 0 for no more, and for how long. In English: "read" and "last read".
    private float m_fOku, m_fOkuSon;

    private float _nextAsk;

    // The answers that show. In English: "version of the week", "version of today".
    private int m_iHaftaSurum = None, m_iNextEventsVersion = None;

    public override string MobilId => "mobil_events";

    public override string Baslik => Q7Lang.L("Event calendar", "Etkinlik Takvimi");

    /// <summary>Whether the week shows, so that the days deserve their buttons. In English: "week".</summary>
    public static bool MobilHafta => s_p is { m_bHepsi: true };

    /// <summary>The day that shows, from 0 for Monday. In English: "day".</summary>
    public static int MobilGun => s_p?.m_iGun ?? BugunIndeks();

    /// <summary>Today, from 0 for Monday. In English: "today's index".</summary>
    public static int BugunIndeks() => ((int)Utilities.LocalTime().DayOfWeek + DaysOfWeek - 1) % DaysOfWeek;

    /// <summary>What a day's button says; today has a dot. In English: "name of the day".</summary>
    public static string MobilGunAdi(int i) => (Q7Lang.IsTurkish, i == BugunIndeks()) switch
    {
        (true, true) => s_todayTr[i],
        (true, false) => s_KisaTr[i],
        (false, true) => s_todayEn[i],
        (false, false) => s_KisaEn[i],
    };

    /// <summary>Shows another day of the week. In English: "choose the day".</summary>
    public static void MobilGunSec(int i)
    {
        if (s_p is not { } panel)
            return;
        panel.m_iGun = Math.Clamp(i, 0, DaysOfWeek - 1);
        panel.Restart();
    }

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_etkinlik", Row, MostRows, bKaydir: true) { Created = BindTap };
        CokSatir("txt_aciklama");
        foreach (var id in s_short)
            CMobilVeri25.YerliKisalt(Find(id));
    }

    public override void OnOpen()
    {
        Sekme(false);
        Ask(CUIScheduler25.HostRequest);
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && TimeGet() >= _nextAsk)
            Ask(m_bHepsi ? CUIScheduler25.HostRequestWeek : CUIScheduler25.HostRequest);
        if (!m_bVisible || m_fOku <= 0 || TimeGet() < m_fOku)
            return;
        m_fOku = TimeGet() < m_fOkuSon ? TimeGet() + LookEvery : 0;
        if (m_iHaftaSurum != CUIScheduler25.HaftaSurum || m_iNextEventsVersion != CUIScheduler25.NextEventsVersion)
            Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case TodayTab or WeekTab:
                Sekme(szID == WeekTab);
                return true;
            case Row:
                _chosen = Gorunen().ElementAtOrDefault(m_Rows?.IndexOf(pNode) ?? None);
                Ciz();
                return true;
            default:
                return false;
        }
    }

    protected override void Ciz()
    {
        SonraCiz(DrawEvery); // the rows tell how long it still is
        m_iHaftaSurum = CUIScheduler25.HaftaSurum;
        m_iNextEventsVersion = CUIScheduler25.NextEventsVersion;
        var events = Gorunen();
        var shown = Math.Min(m_Rows?.Capacity ?? 0, events.Count);
        m_Rows?.Show(shown, i => events[i]);
        for (var i = 0; i < shown; i++)
        {
            var (row, happening) = (m_Rows?.Row(i), events[i]);
            if (row == null)
                continue;
            var known = Bilgi(happening);
            Txt(row, "txt_saat", (happening.Yarin && !m_bHepsi ? Q7Lang.L("Tom. ", "Yarın ") : "") + TimeOf(happening));
            Txt(row, "txt_ad", known.Ad);
            Txt(row, "txt_bolge", known.Bolge);
            Txt(row, "txt_durum", Durum(happening));
        }
        if (_chosen == null || !events.Contains(_chosen))
            _chosen = events.FirstOrDefault();
        ShowDetails(_chosen);
        CMobilVeri25.YerliGoster(this, WeekGroup, false);
        CMobilVeri25.YerliGoster(this, TodayGroup, true);
    }

    private static string TimeOf(Etk happening) => FormattableString.Invariant($"{happening.Saat:00}:{happening.Dakika:00}");

    private void ShowDetails(Etk? happening)
    {
        var known = happening is { } one ? Bilgi(one) : new EtkBilgi("", "", "", "");
        Txt(this, "txt_baslik", happening == null ? Q7Lang.L("No upcoming events", "Yaklaşan etkinlik yok") : known.Ad);
        Txt(this, "txt_d_saat", happening is { } chosen ? GunOnek(chosen) + TimeOf(chosen) + (chosen.Ofset <= 1 ? $" ({Durum(chosen)})" : "") : "");
        Txt(this, "txt_d_bolge", known.Bolge);
        Txt(this, "txt_d_sart", known.Sart);
        Txt(this, "txt_aciklama", known.Aciklama);
        CMobilVeri25.YerliGoster(this, "btn_katilim", happening is { } next && !HasEnded(next));
    }

    // In English: "tab".
    private void Sekme(bool week)
    {
        m_bHepsi = week;
        if (week)
        {
            m_iGun = BugunIndeks();
            Ask(CUIScheduler25.HostRequestWeek);
        }
        SekmeSecili(week ? WeekTab : TodayTab);
        Restart();
    }

    // The answer is looked for from now on.
    private void Ask(Action? request)
    {
        request?.Invoke();
        m_fOku = TimeGet() + FirstLook;
        m_fOkuSon = TimeGet() + LooksFor;
        _nextAsk = TimeGet() + CUIScheduler25.AskEvery;
    }

    // Shows the list from its head, with its first event chosen.
    private void Restart()
    {
        _chosen = null;
        m_Rows?.Basa();
        Ciz();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "events");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
