/*
 * Fills a phone window with one row for each band of places in the month's ranking: its symbol,
 * its name and its range of places. OnLoaded builds the two sets of rows; OnOpen shows none of the
 * reward rows and has Ciz write the others, with a mark on the band of the player's own tier. The
 * index into s_Sira is the tier, so both lists of names, the ranges and the pictures of SymbolOf
 * must keep one order.
 */
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>On phones: which symbol belongs to which place in the month's ranking. In English: "mobile: monthly".</summary>
public sealed class CUIMobilAylik25 : CUIMobilYalniz25
{
    private const int FirstPicture = 30;

    // In English: "names" and "places".
    private static readonly string[] s_AdEn = ["Gold", "Silver", "Mirage", "Shadow", "Mist", "Training"];
    private static readonly string[] s_AdTr = ["Altın", "Gümüş", "Serap", "Gölge", "Sis", "Eğitim"];
    private static readonly string[] s_Sira = ["1.", "2. – 4.", "5. – 10.", "11. – 40.", "41. – 100.", "101. – 200."];

    private static CUIMobilAylik25? s_p;

    private readonly List<CQ7UIImage> m_Doku = []; // In English: "textures".

    // Symbols and rewards. No server tells rewards, so theirs has no rows.
    private CMobilSatirlar25? m_Sembol, m_Odul;

    public override string MobilId => "mobil_monthly";

    public override string Baslik => Q7Lang.L("Monthly rewards and symbols", "Aylık Ödüller ve Semboller");

    public static void Open25() => Get(ref s_p)?.Open();

    public static void Toggle25() => Get(ref s_p)?.Toggle();

    /// <summary>The picture of a symbol, 0 for that of the first place.</summary>
    public static string SymbolOf(int tier) => Invariant($@"symbol_us\s_0_{FirstPicture + tier}_0.dxt");

    public override void OnLoaded()
    {
        base.OnLoaded();
        m_Sembol = new CMobilSatirlar25(this, "satir_sembol", 1.125f, s_Sira.Length);
        m_Odul = new CMobilSatirlar25(this, "satir_odul", 1.0625f, 3);
    }

    public override void OnOpen()
    {
        m_Odul?.Goster(0);
        Ciz();
    }

    protected override void Ciz()
    {
        if (m_Sembol is not { Ok: true } rows)
            return;
        // Without a player this is 6, one past the last index, so no row gets the mark.
        var own = CGameBase.s_pPlayer?.OfflineNpRankTier() ?? s_Sira.Length;
        rows.Goster(s_Sira.Length);
        for (var i = 0; i < s_Sira.Length && rows.Satir(i) is { } row; i++)
        {
            Txt(row, "txt_sembol", Q7Lang.L(s_AdEn[i], s_AdTr[i]) + (i == own ? Q7Lang.L("  (you)", "  (sen)") : ""));
            Txt(row, "txt_bonus", Q7Lang.L("NP rank ", "NP sırası ") + s_Sira[i]);
            // Ciz can run many times, so a picture is made only while m_Doku has no entry at i;
            // without this test each call would lay one more image over the last. With tier 2 the
            // picture is symbol_us\s_0_32_0.dxt.
            if (i >= m_Doku.Count && COfflineUI.Find(row, "img_sembol") is { } place)
                m_Doku.Add(Image(place.m_pParent ?? row, SymbolOf(i), place.m_rcRegion, 0, 0, 1, 1));
        }
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Toggle25, "monthly");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
