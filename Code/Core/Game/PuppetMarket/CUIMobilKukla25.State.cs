using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

// What the server has told of the market. The stall's window and the HUD read it too, so it is kept without the panel.
public sealed partial class CUIMobilKukla25
{
    /// <summary>The scroll that gives market time. In English: "scroll".</summary>
    public const uint PARSOMEN79 = 800087000;

    /// <summary>The most market time, in seconds. In English: "greatest time of the puppet".</summary>
    public const int KUKLA_SURE_MAX82 = 20 * Hour;

    private const int Minute = 60, Hour = 60 * Minute;

    private static readonly Kalem?[] s_Kalem = new Kalem?[YUVA];
    private static readonly List<Satis> s_Satis = [];

    /// <summary>Whether the market is open (açık), and whether things of a closed one wait (bekleyen).</summary>
    public static bool s_bAcik, s_bBekleyen;

    /// <summary>How often the server has told the state. In English: "counter of the state".</summary>
    public static int s_iDurumSayac82;

    // The time that was left (süre), and when it was told; the money that waits (gelir: income).
    private static int s_iSure;
    private static float s_fSureAn;
    private static long s_lGelir;

    public static bool Acik25 => s_bAcik;

    /// <summary>How many scrolls the player has. In English: "scroll".</summary>
    public static int Parsomen79 { get; private set; }

    /// <summary>The seconds of market time that are left; they run only while the market is open. In English: "remaining time".</summary>
    public static int KalanSure79 => Math.Max(0, s_bAcik ? s_iSure - (int)(TimeGet() - s_fSureAn) : s_iSure);

    /// <summary>A time in words, without seconds from a minute on if so wished. In English: "time text".</summary>
    public static string SureYazi79(int sn, bool saniyesiz)
    {
        var seconds = Math.Max(0, sn);
        var (h, m, s) = Q7Lang.IsTurkish ? ("sa", "dk", "sn") : ("hr", "min", "sec");
        var hours = seconds < Hour ? "" : string.Create(CultureInfo.InvariantCulture, $"{seconds / Hour} {h} ");
        var minutes = seconds < Minute ? "" : string.Create(CultureInfo.InvariantCulture, $"{seconds % Hour / Minute} {m}");
        return seconds >= Minute && saniyesiz
            ? hours + minutes
            : string.Create(CultureInfo.InvariantCulture, $"{hours}{minutes} {seconds % Minute} {s}").TrimStart();
    }

    /// <summary>What a player must know who has no switch for puppets: only the stall's window for fingers has one.</summary>
    public static string ForPhones => Q7Lang.L("A puppet minds only stalls that are set up on a phone.", "Kukla yalnız telefonda kurulan tezgâhlara bakar.");

    /// <summary>Gives the scroll its name. In English: "item's name".</summary>
    public static void EsyaAdi79()
    {
        if (CGameBase.s_pTbl_Items_Basic?.Find(PARSOMEN79) is not { } scroll)
            return;
        scroll.szName = Q7Lang.L("Puppet Market Scroll", "Kukla Pazar Parşömeni");
        scroll.szRemark = Q7Lang.L("Zaded Uvadoduz Scroll. Each use adds 2 hours of puppet market time (max 20 hours).",
            "Zaded Uvadoduz Scroll. Her kullanım kukla pazar süresine 2 saat ekler (en çok 20 saat).");
        if (!COfflineUI.Mobil25)
            scroll.szRemark += "|" + ForPhones;
    }

    /// <summary>The player's own stall has opened, or closed: it has nothing to do with the puppet's. In English: "stall opened" and "closed".</summary>
    public static void TezgahAcildi25(CUIMerchant? window)
    {
    }

    /// <inheritdoc cref="TezgahAcildi25"/>
    public static void TezgahKapandi25()
    {
    }

    private static void TakeState(Packet packet)
    {
        s_bAcik = R8(packet) != 0;
        s_bBekleyen = R8(packet) != 0;
        s_iSure = (int)R32(packet);
        s_fSureAn = TimeGet();
        s_iDurumSayac82++;
        s_lGelir = (long)R64(packet);
        Parsomen79 = R16(packet);
        Array.Clear(s_Kalem);
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            TakeGoods(packet);
        s_Satis.Clear();
        for (var left = R8(packet); left > 0 && packet.rpos < packet.size; left--)
            s_Satis.Add(Satis.From(packet));
        if (s_p is { IsShown: true } panel)
            panel.Ciz();
    }

    private static void TakeGoods(Packet packet)
    {
        var (slot, item, count) = (R8(packet), R32(packet), R16(packet));
        R16(packet);
        var price = R32(packet);
        if (slot < YUVA)
            s_Kalem[slot] = new Kalem(item, count, price);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        Array.Clear(s_Kalem);
        s_Satis.Clear();
        s_bAcik = s_bBekleyen = false;
        s_iDurumSayac82 = s_iSure = Parsomen79 = 0;
        s_fSureAn = 0;
        s_lGelir = 0;
    }

    /// <summary>Goods on the stall, with the price of one. In English: "item".</summary>
    private sealed record Kalem(uint Esya, int Adet, long Fiyat);

    /// <summary>What was sold, for how much, and who took it. In English: "sale".</summary>
    private sealed record Satis(uint Esya, int Adet, long Tutar, string Alan)
    {
        public static Satis From(Packet packet)
        {
            var (item, count, amount) = (R32(packet), R16(packet), R32(packet));
            R32(packet);
            return new Satis(item, count, amount, Q7Lang.WireToGame(RStr(packet)));
        }
    }
}
