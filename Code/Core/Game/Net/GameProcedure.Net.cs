namespace Velquor.Core;

// The connections, and what the player reads when one fails.
public partial class CGameProcedure
{
    // Parts of a close reason, in lower case, and what they mean to the player.
    private static readonly (string[] Words, string En, string Tr)[] s_RejectTexts =
    [
        (["clientversiontooold"], "Your game version is outdated. Please update from the launcher.",
            "Oyun sürümün eski. Lütfen launcher'dan güncelle."),
        (["contentoutdated"], "Game content is out of date. Restart the game to download the update.",
            "Oyun içeriği güncel değil. Güncellemeyi indirmek için oyunu yeniden başlat."),
        (["mapmismatch"], "Map data does not match the server. Restart the game to download the update.",
            "Harita verisi sunucuyla uyuşmuyor. Güncellemeyi indirmek için oyunu yeniden başlat."),
        (["shutdown"], "The server is restarting or under maintenance. Please try again in a few minutes.",
            "Sunucu yeniden başlıyor ya da bakımda. Birkaç dakika sonra tekrar dene."),
        (["serverfull"], "The server is full. Please try again later.",
            "Sunucu dolu. Lütfen daha sonra tekrar dene."),
        (["kicked"], "You were disconnected by the server (another login or a GM action).",
            "Sunucu bağlantını kesti (başka bir giriş ya da GM işlemi)."),
        (["flood"], "Too many packets were sent; the connection was closed.",
            "Çok fazla paket gönderildi; bağlantı kapatıldı."),
        (["protocolmismatch", "badpacket"], "Protocol mismatch — please update the game.",
            "Protokol uyuşmazlığı — lütfen oyunu güncelle."),
        (["timeout", "zaman asimi"], "Connection timed out (network).",
            "Bağlantı zaman aşımına uğradı (ağ)."),
        (["hazir degil"], "The game server is not ready yet. Please try again shortly.",
            "Oyun sunucusu henüz hazır değil. Biraz sonra tekrar dene."),
    ];

    /// <summary>The socket to the game server; it also receives for the log-in server.</summary>
    public static CAPISocket? s_pSocket;
    public static CAPISocket? s_pSocketSub;

    /// <summary>What a close reason means to the player, in the current language; the reason itself when it is none of the known.</summary>
    public static string RejectText25(string? reason)
    {
        if (string.IsNullOrEmpty(reason))
            return "";
        foreach (var (words, en, tr) in s_RejectTexts)
        {
            if (words.Any(word => reason.Contains(word, StringComparison.OrdinalIgnoreCase)))
                return Q7Lang.L(en, tr);
        }
        return reason;
    }
}
