using System.Globalization;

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
        (["another nation"], "Your characters belong to the other nation now.",
            "Karakterlerin artık diğer ulusta."),
        (["kicked"], "You were disconnected by the server (another login or a GM action).",
            "Sunucu bağlantını kesti (başka bir giriş ya da GM işlemi)."),
        (["flood"], "Too many packets were sent; the connection was closed.",
            "Çok fazla paket gönderildi; bağlantı kapatıldı."),
        (["protocolmismatch", "badpacket", "badhandshake", "wireversionmismatch", "clientversionmissing", "invalidprotocol"], "Protocol mismatch — please update the game.",
            "Protokol uyuşmazlığı — lütfen oyunu güncelle."),
        (["timeout", "zaman asimi"], "Connection timed out (network).",
            "Bağlantı zaman aşımına uğradı (ağ)."),
        (["hostunreachable", "networkunreachable", "yerel soket", "baglanamadi", "connectionfailed", "connectionrejected"],
            "The server cannot be reached. Please check your internet connection.", "Sunucuya ulaşılamıyor. Lütfen internet bağlantını kontrol et."),
        (["unknownhost", "adresi bulunamadi", "adresi gecersiz"], "The server's address was not found. Please check your internet connection.",
            "Sunucunun adresi bulunamadı. Lütfen internet bağlantını kontrol et."),
        (["peernotfound", "remoteconnectionclose", "disconnectpeercalled", "reconnect", "peertopeerconnection"], "The server has ended the connection.",
            "Sunucu bağlantıyı kapattı."),
        (["etiket", "bozuk", "gecersiz karsi anahtar"], "What the server sent arrived damaged.", "Sunucunun gönderdiği veri bozuk geldi."),
        (["hazir degil"], "The game server is not ready yet. Please try again shortly.",
            "Oyun sunucusu henüz hazır değil. Biraz sonra tekrar dene."),
    ];

    /// <summary>The socket to the game server; it also receives for the log-in server.</summary>
    public static CAPISocket? s_pSocket;
    public static CAPISocket? s_pSocketSub;

    /// <summary>Whether the player hears of a closed game connection. Off while the client closes it itself.</summary>
    public static bool s_bNeedReportConnectionClosed;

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

    /// <summary>Tells the player that a server cannot be reached; with <paramref name="quit"/> the client ends then.</summary>
    public static void ReportServerConnectionFailed(string server, int code, bool quit) =>
        PostFault(fmt.format_text_resource(TextResources.IDS_FMT_CONNECT_ERROR, server, code), quit);

    /// <summary>
    /// The game connection has ended. Unless the client closed it itself, the player hears of it, and with
    /// <paramref name="quit"/> the client ends then, if its procedure cannot go on.
    /// </summary>
    public static void ReportServerConnectionClosed(bool quit)
    {
        s_pProcLogIn?.ResetGameConnectionAttemptTimer();
        s_pProcLogIn1098?.ResetGameConnectionAttemptTimer();
        if (!s_bNeedReportConnectionClosed)
            return;
        var ends = quit && s_pProcActive?.GoesOnWithoutServer() != true;
        var text = fmt.format_text_resource(TextResources.IDS_CONNECTION_CLOSED);
        var hint = Q7Lang.L("The game closes now. Start it again to go on.", "Oyun şimdi kapanıyor. Devam etmek için yeniden başlat.");
        PostFault(text, ends, ends ? hint : "");
        if (s_pPlayer is { } player)
        {
            var place = player.Position();
            CLogWriter.Write("Socket Closed... Zone({}) Pos({}, {}, {}) Exp({})",
                player.m_InfoExt.iZoneCur, Metres(place.x), Metres(place.y), Metres(place.z), player.m_InfoExt.iExp);
        }
        else
        {
            CLogWriter.Write("Socket Closed...");
        }
        s_pSocket?.Release();

        static string Metres(float value) => value.ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>Leaves the game server without a message, for the log-in. When that is there already, it gets a connection of its own again.</summary>
    public static void LeaveGameServer()
    {
        s_bNeedReportConnectionClosed = s_bIsRestarting = false;
        s_pSocket!.Disconnect();
        s_pSocket.m_bEnableSend = true; // also when the answer to the version's request never came
        s_bNeedReportConnectionClosed = true;
        if (s_pProcActive == s_pProcLogIn)
            s_pProcLogIn?.BackToAccount();
        else
            ProcActiveSet(s_pProcLogIn);
    }

    /// <summary>Asked when the game connection was lost: whether the player can go on from here, or from the procedure that is made the active one.</summary>
    protected virtual bool GoesOnWithoutServer() => false;

    /// <summary>Writes a text to the log; nothing is sent.</summary>
    public static void ReportDebugStringAndSendToServer(string? text) => CLogWriter.Write(text);

    // Says in a box what went wrong and, if the server or the network told, why; then what follows.
    private static void PostFault(string text, bool quit, string hint = "")
    {
        var why = RejectText25(CAPISocket.LastConnectError);
        if (why.Length > 0)
            text += "\n" + why;
        if (hint.Length > 0)
            text += "\n" + hint;
        MessageBoxPost(text, "", 0, quit ? GameDef.BEHAVIOR_EXIT : GameDef.BEHAVIOR_NOTHING);
    }

    [Reset(Lifetime.Client)]
    private static void ResetConnectionStatics() => s_bNeedReportConnectionClosed = false;
}
