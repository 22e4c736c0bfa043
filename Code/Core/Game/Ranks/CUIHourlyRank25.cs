/*
 * Shows each nation's leading killers of this hour or the last, the player's own place and the
 * minutes to the next reward. Opening the window or pressing a tab calls Iste, which asks the
 * server; TakeRanking stores the answer and calls Ciz to draw it. Tick renews the countdown each
 * second and asks again once the hour is over. Iste clears _end and an answer sets it, so Tick
 * does not repeat a question that is still open.
 */
using static System.FormattableString;
using static Velquor.Core.CMobil25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Who kills the most in the chaos zone within an hour, and what that brings. "/hourly" opens it.</summary>
public sealed partial class CUIHourlyRank25 : CUIMobil25
{
    /// <summary>
    /// ThisHour and LastHour are sent to the server as they are, and also serve as the number of
    /// hours to go back in RoundText.
    /// </summary>
    private const int MostRows = 50, ThisHour = 0, LastHour = 1, HoursOfDay = 24;

    private static CUIHourlyRank25? s_p;

    // One list for each nation.
    private readonly List<Sira> m_Dorvask = [], m_Vant = [];
    /// <summary>
    /// Null until OnLoaded has run; Liste skips a list that is null or not Ok.
    /// </summary>
    private RowList? m_RowsD, m_RowsV;

    // Which hour shows, the player's own kills in it, and his place. In English: "which one", "mine" and "my place".
    private int m_iHangisi, m_iBenim, m_iBenimSira;
    private bool m_bEtkin; // In English: "active".
    /// <summary>
    /// In Unix seconds, and 0 while it is not known.
    /// </summary>
    private uint m_dwSaatBasi; // In English: "beginning of the hour".
    /// <summary>
    /// Before this time Tick does no more than its base class.
    /// </summary>
    private float m_fNext;
    private float _end; // When the present hour ends and another list holds, 0 while it is not known

    public override string PcId => "re_hourly_rank";

    public override string MobilId => "mobil_hourly";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Hourly ranking", "Saatlik sıralama");

    public static CUIHourlyRank25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_RowsD = new RowList(this, "lst_dorvask", "satir_dorvask", MostRows, bKaydir: true);
        m_RowsV = new RowList(this, "lst_vantiel", "satir_vantiel", MostRows, bKaydir: true);
        CokSatir("txt_odul");
    }

    /// <summary>
    /// Every opening starts with the present hour, even if the last one was showing before.
    /// </summary>
    public override void OnOpen() => Iste(ThisHour);

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible || TimeGet() < m_fNext)
            return;
        m_fNext = TimeGet() + 1;
        // KalanYaz rounds up: 61 seconds give (61 + 59) / 60 = 2 minutes, 60 give 1, and 0 gives
        // 0.
        KalanYaz();
        // Iste sets _end to 0, so this happens once for each end that an answer has set. The same
        // tab is asked for again.
        if (_end > 0 && TimeGet() > _end)
            Iste(m_iHangisi);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "tab_bu": Iste(ThisHour); return true;
            case "tab_onceki": Iste(LastHour); return true;
            // The answer goes to TakeRewards and leaves the lists as they are.
            case "btn_odul": Send(SYS_SAATLIK, Rewards); return true;
            default: return false;
        }
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        DugmeYazi("tab_bu", Q7Lang.L("This hour", "Bu saat"));
        DugmeYazi("tab_onceki", Q7Lang.L("Last hour", "Önceki saat"));
        DugmeYazi("btn_odul", Q7Lang.L("Rewards", "Ödüller"));
    }

    protected override void Ciz()
    {
        Txt(this, "txt_baslik", Mobil ? RoundText() : HourText());
        KalanYaz();
        // A place below 1 means that the player is not ranked, and shows as "-".
        Txt(this, "txt_benim", Q7Lang.Fill(
            Q7Lang.L("My kills: {0} · my rank: {1}", "Öldürmem: {0} · sıram: {1}"), m_iBenim, m_iBenimSira < 1 ? "-" : m_iBenimSira));
        Liste(m_RowsD, m_Dorvask);
        Liste(m_RowsV, m_Vant);
        // The tabs follow m_iHangisi, which the answer sets again, so they show the hour that the
        // lists belong to.
        Find<CQ7UIButton>("tab_bu")?.SetState(m_iHangisi == ThisHour ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        Find<CQ7UIButton>("tab_onceki")?.SetState(m_iHangisi == LastHour ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    // In English: "ask".
    private void Iste(int h)
    {
        (m_iHangisi, _end) = (h, 0);
        // Until the answer comes, the old lists stay on the screen.
        Send(SYS_SAATLIK, Ranking, new Body().U8(h));
    }

    private string RoundText()
    {
        // The server's time counts if it is known. Otherwise the local hour is taken, less one for
        // the last hour; adding 24 first keeps midnight right, as (0 + 24 - 1) % 24 is 23.
        var hour = m_dwSaatBasi != 0
            ? DateTimeOffset.FromUnixTimeSeconds(m_dwSaatBasi).ToLocalTime().Hour
            : (Utilities.LocalTime().Hour + HoursOfDay - m_iHangisi) % HoursOfDay;
        return Q7Lang.L("Chaos Zone · ", "Chaos Zone · ") + Invariant($"{hour:00}:00") + Q7Lang.L(" round", " turu");
    }

    /// <summary>
    /// The time is left out while the beginning of the hour is not known, and a note follows when
    /// the ranking is not active.
    /// </summary>
    private string HourText() =>
        (m_iHangisi == ThisHour ? Q7Lang.L("Chaos Zone · this hour ", "Chaos Zone · bu saat ") : Q7Lang.L("Chaos Zone · last hour ", "Chaos Zone · önceki saat "))
        + (m_dwSaatBasi == 0 ? "" : Tarih(m_dwSaatBasi))
        + (m_bEtkin ? "" : Q7Lang.L(" (not active now)", " (şu an etkin değil)"));

    // Begun minutes count. In English: "write what is left".
    private void KalanYaz() => Txt(this, "txt_kalan",
        SaatlikKalanSn is >= 0 and var left ? Q7Lang.Fill(Q7Lang.L("Next reward in {0} min", "Ödüle {0} dk"), (left + 59) / 60) : "");

    // In English: "list".
    private void Liste(RowList? rows, List<Sira> list)
    {
        if (rows is not { Ok: true })
            return;
        // Names beyond the rows that the list can hold are left out.
        var shown = Math.Min(rows.Capacity, list.Count);
        rows.Show(shown);
        for (var i = 0; i < shown; i++)
        {
            Txt(rows.Row(i), "txt_sira", Invariant($"{list[i].No}"));
            Txt(rows.Row(i), "txt_ad", list[i].Ad);
            Txt(rows.Row(i), "txt_puan", Num(list[i].Puan));
        }
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open the window, while the key closes it as well.
        ChatCommandWords.Register(Open25, "hourly", "saatlik");
        PanelKeys.Register(Toggle25, "hourly");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
