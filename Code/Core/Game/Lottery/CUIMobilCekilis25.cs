using System.Globalization;

namespace Velquor.Core;

/// <summary>The lottery for fingers: what it gives, who takes part, and tickets to buy. In English: "mobile draw".</summary>
public sealed class CUIMobilCekilis25 : CUIMobilYalniz25
{
    /// <summary>The most tickets that are bought at once. In English: "most".</summary>
    public const int AZAMI = 10;

    private const string StatusCommand = "/lottery", TicketCommand = "/lottery join";
    private const string Name = "txt_cekilis_ad", End = "txt_cekilis_bitis", Note = "txt_cekilis_bilgi", Own = "txt_biletlerim", Cost = "txt_tutar";
    private const float LongestWait = 2, BetweenTickets = 0.35f, BeforeStatus = 0.7f, AfterDraw = 1;

    private static CUIMobilCekilis25? s_p;

    private int m_iAdet = 1; // How many tickets the player wants. In English: "count".
    private int m_iGonder; // How many are still to be asked for. In English: "send".
    private float m_fGonderAn; // When the next one is. In English: "moment of sending".
    private bool m_bDurum; // The status has come. In English: "status".
    private float m_fDurumIste; // When the status is asked for again, 0 for never. In English: "ask for the status".
    private float _draw; // When the tickets are drawn, 0 while it is not known
    private string _price = ""; // Of a ticket, "" while it is not known
    private float m_fAcilis25 = -1; // When the panel opened, -1 once it knows whether there is a lottery. In English: "opening".

    /// <summary>The names of the prizes, replaced as a whole. In English: "prizes".</summary>
    public static string[] Oduller { get; private set; } = [];

    public override string MobilId => "mobil_lucky";

    public override string Baslik => Q7Lang.L("Lottery", "Şans Çekilişi");

    private static CUIMobilCekilis25? Shown => s_p is { IsShown: true } panel ? panel : null;

    public static void Open25()
    {
        if (Get(ref s_p) is { IsShown: false } panel)
            panel.Open();
    }

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>How the lottery stands. In English: "status".</summary>
    /// <param name="dwKatilan">Who takes part.</param>
    /// <param name="dwSinir">How many can; 0 for no limit.</param>
    /// <param name="dwKalanSn">Seconds until the draw.</param>
    /// <param name="dwBiletim">The player's tickets.</param>
    /// <param name="szBedel">What a ticket costs.</param>
    /// <param name="szOdul">The prizes.</param>
    public static void Durum25(uint dwKatilan, uint dwSinir, uint dwKalanSn, uint dwBiletim, string szBedel, string szOdul)
    {
        if (Shown is not { } panel)
            return;
        panel.m_bDurum = true;
        panel.m_fAcilis25 = -1;
        panel._draw = dwKalanSn == 0 ? 0 : TimeGet() + dwKalanSn;
        panel.Txt(panel, Note, Q7Lang.Fill(Q7Lang.L("{0} winners · every ticket is a chance", "{0} kazanan · her bilet bir şans"), Math.Max(1, Oduller.Length)));
        panel.Txt(panel, Own, Biletlerim25(dwBiletim));
        panel.Txt(panel, "txt_katilimci_sayisi",
            Q7Lang.L("Participants · ", "Katılımcılar · ") + CMobilRef25.Sayi(dwKatilan) + (dwSinir == 0 ? "" : " / " + CMobilRef25.Sayi(dwSinir)));
        panel._price = szBedel;
        panel.Txt(panel, "txt_odul", szOdul);
        panel.Ciz();
    }

    /// <summary>The prizes, which are told before the status. In English: "prizes".</summary>
    public static void Oduller25(string[]? l) => Oduller = l ?? [];

    /// <summary>A line for each who takes part. In English: "participants".</summary>
    public static void Katilimcilar25(string[] ad) =>
        Shown?.Txt(Shown, "txt_katilimci", ad.Length == 0 ? Q7Lang.L("No participants yet.", "Henüz katılan yok.") : string.Join('\n', ad));

    /// <summary>The player has bought a ticket. In English: "ticket".</summary>
    public static void Bilet25(uint dwBiletim) => Shown?.Txt(Shown, Own, Biletlerim25(dwBiletim));

    /// <summary>In English: "my tickets".</summary>
    public static string Biletlerim25(uint n) => Q7Lang.L("Your tickets: ", "Biletlerin: ") + n.ToString(CultureInfo.InvariantCulture);

    public override void OnOpen()
    {
        (m_iAdet, m_iGonder) = (1, 0);
        m_bDurum = false;
        (_draw, _price) = (0, "");
        m_fAcilis25 = TimeGet();
        Oduller = [];
        Txt(this, Name, Baslik);
        Txt(this, End, Q7Lang.L("Checking…", "Durum alınıyor…"));
        foreach (var id in (ReadOnlySpan<string>)[Note, Own, "txt_odul", "txt_katilimci"])
            Txt(this, id, "");
        Txt(this, "txt_katilimci_sayisi", Q7Lang.L("Participants", "Katılımcılar"));
        PM?.ParseChattingCommand(StatusCommand);
        Ciz();
    }

    public override void Tick()
    {
        base.Tick();
        var now = TimeGet();
        if (!m_bDurum && m_fAcilis25 > 0 && now - m_fAcilis25 > LongestWait)
            TellThereIsNone();
        if (m_bVisible && _draw > 0 && m_iGonder == 0 && now > _draw + AfterDraw)
            OnOpen(); // what shows was of that draw
        if (m_fDurumIste > 0 && m_iGonder == 0 && now >= m_fDurumIste)
        {
            m_fDurumIste = 0;
            PM?.ParseChattingCommand(StatusCommand);
        }
        if (m_iGonder == 0 || now < m_fGonderAn)
            return;
        PM?.ParseChattingCommand(TicketCommand);
        m_iGonder--;
        m_fGonderAn = now + BetweenTickets;
        if (m_iGonder > 0)
            return;
        m_fDurumIste = now + BeforeStatus;
        if (m_bVisible)
            Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "btn_azalt":
                m_iAdet = Math.Max(1, m_iAdet - 1);
                break;
            case "btn_artir":
                m_iAdet = Math.Min(AZAMI, m_iAdet + 1);
                break;
            case "btn_bilet_al" when m_iGonder == 0:
                (m_iGonder, m_fGonderAn) = (m_iAdet, 0);
                break;
            case "btn_bilet_al":
                return true;
            default:
                return false;
        }
        Ciz();
        return true;
    }

    protected override void Ciz()
    {
        SonraCiz(1);
        if (m_bDurum)
            Txt(this, End, Q7Lang.L("Draw in: ", "Çekiliş bitişine: ") + CMobil25.Sure(_draw == 0 ? 0 : (uint)Math.Max(1, MathF.Round(_draw - TimeGet()))));
        Txt(this, "txt_adet", m_iAdet.ToString(CultureInfo.InvariantCulture));
        Txt(this, Cost, _price.Length == 0 ? "" : Q7Lang.L("Cost: ", "Tutar: ") + (m_iAdet == 1 ? _price : string.Create(CultureInfo.InvariantCulture, $"{m_iAdet} × {_price}")));
        Etkin("btn_azalt", m_iAdet > 1);
        Etkin("btn_artir", m_iAdet < AZAMI);
        Etkin("btn_bilet_al", m_iGonder == 0 && m_bDurum);
    }

    private void TellThereIsNone()
    {
        m_fAcilis25 = -1;
        Txt(this, End, Q7Lang.L("No active lottery right now.", "Şu an aktif çekiliş yok."));
        Txt(this, Note, Q7Lang.L("Tickets can be bought when the lottery event starts.", "Çekiliş etkinliği başlayınca bilet alınabilir."));
        Txt(this, Own, Biletlerim25(0));
        Ciz();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        PanelKeys.Register("mobil_lucky", Toggle25, "lucky");
        PanelKeys.Otherwise(static () => CGameProcedure.s_pProcMain!.ParseChattingCommand("/lottery"), "lucky");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        Oduller = [];
    }
}
