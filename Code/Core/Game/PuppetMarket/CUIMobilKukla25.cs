using System.Globalization;
using static Velquor.Core.CMobil25;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>
/// The player's puppet market: a stall that a likeness of the character minds while the player goes on playing. In English: "mobile puppet".
/// </summary>
public sealed partial class CUIMobilKukla25 : CUIMobilYalniz25
{
    /// <summary>The slots of the stall, those with a price below them, and the sales that show. In English: "slot", "state" and "history".</summary>
    public const int YUVA = 12, DURUM = 4, GECMIS = 8;

    private const int BEHAVIOR_KUKLA_KAPAT79 = 122; // In English: "close the puppet market".
    private const int YesOrNo = 4, RowsAtFirst = 2;
    private const string Slot = "slot_", Price = "txt_yuva_durum_";

    private static CUIMobilKukla25? s_p;

    // What was drawn last in each slot. In English: "icon" and "icon's count".
    private readonly uint[] m_Simge = new uint[YUVA];
    private readonly int[] m_SimgeAdet = new int[YUVA];

    private RowList? m_Gecmis; // In English: "history".

    public override string MobilId => "mobil_slave";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("My puppet market", "Kukla Pazarım");

    private static string TakeItems => Q7Lang.L("Take items", "Eşyaları Al");

    public static CUIMobilKukla25? Get() => Get(ref s_p);

    /// <summary>Opens or closes the panel; false where only stalls without puppets can be set up.</summary>
    public static bool Toggle25()
    {
        if (!CGameProcMain.MobilSet25("mobil_slave") || Get() is not { } panel)
            return false;
        panel.Toggle();
        return true;
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Gecmis = new RowList(this, "lst_gecmis", "satir", RowsAtFirst, bKaydir: false);
    }

    public override void OnOpen()
    {
        Array.Fill(m_Simge, uint.MaxValue);
        Array.Fill(m_SimgeAdet, -1);
        DurumIste79();
        Ciz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID == "btn_geliri_al")
        {
            if (s_lGelir > 0)
            {
                Send(SYS_KUKLA79, CollectIncome);
                pNode.TakeNewMeaning(); // a second tap would be told that there is nothing
            }
            return true;
        }
        if (szID != "btn_pazar_kapat")
            return false;
        if (s_bAcik)
        {
            CGameProcedure.MessageBoxPost(
                Q7Lang.L("Are you sure you want to close your puppet market?\nUnsold items are transferred to the system inventory.",
                    "Kukla pazarını kapatmak istediğine emin misin?\nSatılmayan eşyalar sistem envanterine aktarılır."),
                Baslik, YesOrNo, BEHAVIOR_KUKLA_KAPAT79);
        }
        else if (s_bBekleyen)
        {
            KapatOnay79();
            pNode.TakeNewMeaning();
        }
        return true;
    }

    /// <summary>The two buttons are pressed through <see cref="OnSlot"/>.</summary>
    public override bool MobilButton25(string? id, string? act) => id is "btn_pazar_kapat" or "btn_geliri_al";

    protected override void Ciz()
    {
        SonraCiz(1);
        var filled = 0;
        for (var slot = 0; slot < YUVA; slot++)
        {
            var goods = s_Kalem[slot];
            filled += goods == null ? 0 : 1;
            DrawSlot(slot, goods?.Esya ?? 0, goods?.Adet ?? 0);
            if (slot < DURUM)
                Txt(this, Numbered(Price, slot), goods == null ? "" : Num(goods.Fiyat));
        }
        Txt(this, "txt_sure", TimeText());
        Txt(this, "txt_satilan", string.Create(CultureInfo.InvariantCulture,
            $"{s_Satis.Count}{Q7Lang.L(" sold · ", " satış · ")}{filled}{Q7Lang.L(" on stall", " tezgâhta")}"));
        DrawSales();
        Txt(this, "txt_kasa", Num(s_lGelir));
        Vis("btn_geliri_al", s_lGelir > 0);
        Vis("btn_pazar_kapat", s_bAcik || s_bBekleyen);
        CMobilDugme25.Yazi(Find("btn_pazar_kapat"), s_bAcik ? Q7Lang.L("Close puppet market", "Kukla Pazarını Kapat") : TakeItems);
    }

    private static string TimeText()
    {
        var closed = Q7Lang.L("Closed · ", "Kapalı · ");
        var left = KalanSure79;
        return s_bAcik ? SureYazi79(left, true)
            : s_bBekleyen ? closed + Q7Lang.L("items waiting", "eşyalar bekliyor")
            : left < 1 ? Q7Lang.L("No time · scroll required", "Süre yok · parşömen gerekli")
            : closed + SureYazi79(left, true);
    }

    private void DrawSlot(int slot, uint item, int count)
    {
        if (m_Simge[slot] == item && m_SimgeAdet[slot] == count)
            return;
        (m_Simge[slot], m_SimgeAdet[slot]) = (item, count);
        ShowOffered(Find(Numbered(Slot, slot)), item, count);
    }

    // The last sale comes first.
    private void DrawSales()
    {
        if (m_Gecmis is not { Ok: true } rows)
            return;
        var shown = Math.Min(GECMIS, s_Satis.Count);
        rows.Show(shown);
        for (var i = 0; i < shown; i++)
        {
            var sale = s_Satis[^(i + 1)];
            Txt(rows.Row(i), "txt_esya", $"{ItemName(sale.Esya)}{Times(sale.Adet)} · {sale.Alan}");
            Txt(rows.Row(i), "txt_fiyat", Num(sale.Tutar));
        }
    }

    // In English: "times".
    private static string Times(int count) => count < 2 ? "" : string.Create(CultureInfo.InvariantCulture, $" ×{count}");

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        PanelKeys.Register(Toggle25, "slave");
        CUIMessageBox.s_Behaviors25[BEHAVIOR_KUKLA_KAPAT79] = (yes, _) =>
        {
            if (yes)
                KapatOnay79();
        };
    }
}
