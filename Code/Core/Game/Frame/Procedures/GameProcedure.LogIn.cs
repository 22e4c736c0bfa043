namespace Velquor.Core;

// The way into a game server: its version, then the account.
public partial class CGameProcedure
{
    protected const int Version = 2523;
    private const int TaiwanLangID = 1028;

    /// <summary>Asks the game server for its version. All other requests are dropped until it answers.</summary>
    public static void MsgSend_VersionCheck()
    {
        s_pSocket!.Send([Packets.WIZ_VERSION_CHECK], 1);
        s_pSocket.m_bEnableSend = false;
    }

    /// <summary>Gives the server's version. With another than the client's the player can only leave, and reads why.</summary>
    public virtual int MsgRecv_VersionCheck(Packet packet)
    {
        packet.read_byte();
        int version = packet.read_ushort();
        CAPISocket.InitCrypt(0);
        s_pSocket!.m_bEnableSend = true;
        if (version == Version)
            return version;

        var text = GetUserDefaultLangID() == TaiwanLangID
            ? fmt.format_text_resource(TextResources.IDS_VERSION_CONFIRM_TW)
            : fmt.format_text_resource(TextResources.IDS_VERSION_CONFIRM, Version / 1000f, version / 1000f);
        MessageBoxPost(text, "", 0, GameDef.BEHAVIOR_EXIT);
        return version;
    }

    /// <summary>Logs the account in at the game server.</summary>
    public static void MsgSend_GameServerLogIn()
    {
        var request = new byte[128];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, Packets.WIZ_LOGIN);
        CAPISocket.MP_AddStringU16(request, ref length, s_szAccount);
        CAPISocket.MP_AddStringU16(request, ref length, s_szPassWord);
        s_pSocket!.Send(request, length);
    }

    /// <summary>Gives the nation of the account, 0 for none yet; 255 when the server refused it.</summary>
    public virtual int MsgRecv_GameServerLogIn(Packet packet) => packet.read_byte();
}
