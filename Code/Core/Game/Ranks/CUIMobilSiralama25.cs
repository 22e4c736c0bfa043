using static System.FormattableString;
using static Velquor.Core.CUIMonthlyRank25;

namespace Velquor.Core;

/// <summary>On phones: the rankings by national points, one nation at a time, with the player's own place. In English: "mobile: ranking".</summary>
public sealed class CUIMobilSiralama25 : CUIMobilYalniz25
{
    private const int MostRows = 100;

    private static CUIMobilSiralama25? s_p;

    // The rows of the nation that shows, and those of the whole answer. In English: "list" and "all".
    private readonly List<RankRow> m_Liste = [], m_Tum = [];

    private RowList? m_Rows;

    // Mode, page and number of pages; the player's own place and points; the nation that shows, 0 for the player's own.
    private int m_iKip = MODE_VZ, m_iSayfa, m_iSayfaSayisi = 1, m_iBenim, m_iUlus;
    private long m_lBenim;
    private bool m_bGeldi; // The answer has come.

    public override string MobilId => "mobil_rank";

    public override string Baslik => Q7Lang.L("Ranking", "Sıralama");

    /// <summary>The nation whose list shows.</summary>
    public int Ulus => m_iUlus != 0 ? m_iUlus : PlayerIsDorvask() ? GameDef.NATION_DORVASK : GameDef.NATION_VANTIEL;

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>Takes an answer of the server; one for another mode than the one that shows is dropped.</summary>
    public static void Fill(int iMode, IReadOnlyList<RankRow> rows, int iPage, int iPages, int iMyRank, long iMyPoints)
    {
        if (s_p is not { IsShown: true } panel || panel.m_iKip != iMode)
            return;
        panel.m_Tum.Clear();
        panel.m_Tum.AddRange(rows);
        panel.m_bGeldi = true;
        panel.Suz();
        (panel.m_iSayfa, panel.m_iSayfaSayisi) = (iPage, Math.Max(1, iPages));
        // Only the page that has the player tells his place in the month, so it stays known on the others.
        if (iMyRank >= 1)
            (panel.m_iBenim, panel.m_lBenim) = (iMyRank, iMyPoints);
        else if (panel.m_Liste.Find(row => IsOwnName(row.Name)) is { Rank: > 0 } own)
            (panel.m_iBenim, panel.m_lBenim) = (own.Rank, own.Points);
        panel.Ciz();
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Rows = new RowList(this, "lst_siralama", "satir", MostRows, bKaydir: true);
        CokSatir("txt_benim_siram");
        if (Mobil)
            CMobilYerli25.Yerine(Find("btn_kat_pk"), Find("btn_kat_dv"));
    }

    public override void OnOpen()
    {
        // Nothing is kept that these could rank by.
        foreach (var category in (ReadOnlySpan<string>)["btn_kat_dv", "btn_kat_lv", "btn_kat_klan"])
            Etkin(category, false);
        Iste(m_iKip, 0);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "btn_kat_bp":
                Iste(MODE_VZ, 0);
                return true;
            case "btn_kat_pk":
                Iste(MODE_MONTHLY, 0);
                return true;
            case "btn_sayfa_onceki":
                TurnTo(m_iSayfa - 1);
                return true;
            case "btn_sayfa_sonraki":
                TurnTo(m_iSayfa + 1);
                return true;
            case "sel_irk":
                m_iUlus = Ulus == GameDef.NATION_DORVASK ? GameDef.NATION_VANTIEL : GameDef.NATION_DORVASK;
                Suz();
                Ciz();
                return true;
            default:
                return szID is "sel_sunucu" or "btn_kat_lv" or "btn_kat_klan" or "btn_kat_dv";
        }
    }

    protected override void Ciz()
    {
        CMobilDugme25.Yazi(Find("sel_irk"), Ulus == GameDef.NATION_DORVASK ? "Dorvask" : "Vantiel");
        CMobilDugme25.Yazi(Find("sel_sunucu"), CGameProcedure.s_szServer is { Length: > 0 } server ? server : "Velquor");
        SekmeSecili(m_iKip == MODE_VZ ? "btn_kat_bp" : "btn_kat_pk");
        ShowRows();
        var own = OwnPlace();
        Txt(this, "txt_benim_siram", own);
        CMobilVeri25.YerliYazi(Find("txt_benim_siram"), own);

        var hasPages = m_iKip == MODE_MONTHLY;
        Txt(this, "txt_sayfa", hasPages ? Invariant($"{m_iSayfa + 1} / {m_iSayfaSayisi}") : "");
        Etkin("btn_sayfa_onceki", hasPages && m_iSayfa > 0);
        Etkin("btn_sayfa_sonraki", hasPages && m_iSayfa + 1 < m_iSayfaSayisi);
    }

    private void TurnTo(int page)
    {
        if (m_iKip == MODE_MONTHLY && page >= 0 && page < m_iSayfaSayisi)
            Iste(MODE_MONTHLY, page);
    }

    // In English: "ask".
    private void Iste(int mode, int page)
    {
        if (mode != m_iKip || page == 0)
            m_iBenim = 0;
        (m_iKip, m_iSayfa) = (mode, page);
        m_Liste.Clear();
        m_Tum.Clear();
        m_bGeldi = false;
        m_Rows?.Basa();
        Ciz();
        HostRequest?.Invoke(mode, page);
    }

    // In English: "filter".
    private void Suz()
    {
        m_Liste.Clear();
        m_Liste.AddRange(m_Tum.Where(row => row.Nation == Ulus));
    }

    private void ShowRows()
    {
        if (m_Rows is not { Ok: true } rows)
            return;
        var shown = Math.Min(rows.Capacity, m_Liste.Count);
        rows.Show(shown);
        for (var i = 0; i < shown; i++)
        {
            var (row, ranked) = (rows.Row(i), m_Liste[i]);
            Txt(row, "txt_sira", Invariant($"{ranked.Rank}"));
            Txt(row, "txt_oyuncu", ranked.Name);
            Txt(row, "txt_unvan", "");
            Txt(row, "txt_klan", ranked.Clan);
            Txt(row, "txt_seviye", "");
            Txt(row, "txt_puan", Num(ranked.Points));
        }
    }

    private string OwnPlace() =>
        m_iBenim >= 1 ? Q7Lang.Fill(Q7Lang.L("Your rank: {0} · {1} points", "Senin sıran: {0} · {1} puan"), m_iBenim, Num(m_lBenim))
        : !m_bGeldi ? Q7Lang.L("Loading...", "Yükleniyor...")
        : m_Liste.Count > 0 ? Q7Lang.L("You are not ranked.", "Sıralamada değilsin.")
        : Q7Lang.L("No rankings yet.", "Henüz sıralama yok.");

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "rank");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
