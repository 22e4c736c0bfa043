using System.Globalization;

namespace Velquor.Core;

// The texts that the mobile features share.
public static partial class CMobil25
{
    private const uint Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    // By result code
    private static readonly (string En, string Tr)[] s_results =
    [
        ("Done.", "Tamam."),
        ("This system is closed right now.", "Bu sistem şu an kapalı."),
        ("Invalid request.", "Geçersiz istek."),
        ("You are busy (dead, trading, stall, mining, fishing or another job).", "Meşgulsün (ölü, takas, tezgâh, madencilik, balık ya da süren iş)."),
        ("Open this from the NPC menu and stay next to the NPC.", "Bunu NPC menüsünden aç ve NPC'nin yanında kal."),
        ("Not enough Crell.", "Crell yetersiz."),
        ("Your bag is full.", "Çantan dolu."),
        ("Too heavy.", "Ağırlık sınırı aşıldı."),
        ("Not found / sold out / no item.", "Bulunamadı / tükendi / eşya yok."),
        ("Too fast, wait a moment.", "Çok sık; biraz bekle."),
        ("Database error, try again.", "Veritabanı hatası; tekrar dene."),
        ("Not allowed / wrong code.", "Yetkisiz / kod yanlış."),
        ("Limit reached.", "Sınıra ulaşıldı."),
        ("Not suitable (item, level or type).", "Uygun değil (eşya, seviye ya da tür)."),
        ("Expired.", "Süresi geçmiş."),
    ];

    /// <summary>The text of a result code.</summary>
    public static string Rc(int code) =>
        (uint)code < s_results.Length ? Q7Lang.L(s_results[code].En, s_results[code].Tr) : Q7Lang.L("Error ", "Hata ") + code;

    /// <summary>Shows a box with the special text, or else with that of a code other than 0.</summary>
    public static void Box(int code, string? title, string? special = null)
    {
        if (code != 0 || special != null)
            CGameProcedure.MessageBoxPost(special ?? Rc(code), title ?? "", 0);
    }

    /// <summary>A time that is left (süre), in its two largest units.</summary>
    public static string Sure(uint seconds)
    {
        var days = seconds / Day;
        var hours = seconds % Day / Hour;
        var minutes = seconds % Hour / Minute;
        var (d, h, m) = Q7Lang.IsTurkish ? ("g", "sa", "dk") : ("d", "h", "m");
        return seconds switch
        {
            0 => "-",
            < Hour => $"{Math.Max(1, minutes)}{m}",
            < Day => $"{hours}{h} {minutes}{m}",
            _ => $"{days}{d} {hours}{h}",
        };
    }

    /// <summary>A date (tarih) and time in the device's time zone, from seconds since 1970.</summary>
    public static string Tarih(uint unixSeconds) =>
        unixSeconds == 0 ? "-" : DateTimeOffset.FromUnixTimeSeconds(unixSeconds).ToLocalTime().ToString("dd.MM.yy HH:mm", CultureInfo.InvariantCulture);
}
