namespace Velquor.Core;

// Ways from one game server to another, or back to the same one.
public partial class CGameProcedure
{
    private static float s_fReconnectAt25;
    private static string s_szReconnectIP25 = "";
    private static uint s_dwReconnectPort25;

    /// <summary>Whether the client is on its way from the game back to character selection, through a connection of its own.</summary>
    public static bool s_bIsRestarting;

    /// <summary>Leaves the game server, and connects to it again for character selection after a delay in seconds.</summary>
    public static void BeginReconnectToCharacterSelect25(float delay)
    {
        if (s_bIsRestarting)
            return; // the connection is cut already, and has no address any more
        s_szReconnectIP25 = s_pSocket!.GetCurrentIP();
        s_dwReconnectPort25 = s_pSocket.GetCurrentPort();
        s_pProcMain?.m_pUIHotKeyDlg.HurrySave();
        s_bNeedReportConnectionClosed = false;
        s_pSocket.Disconnect();
        s_fReconnectAt25 = TimeGet() + delay;
        s_bIsRestarting = true;
    }

    /// <summary>Connects again to the current game server.</summary>
    public static void ReConnect()
    {
        s_bNeedReportConnectionClosed = false;
        s_pSocket!.ReConnect();
        s_bNeedReportConnectionClosed = true;
    }

    // The server sends the player on to the one that has the next zone.
    protected virtual void MsgRecv_ServerChange(Packet packet)
    {
        var address = packet.readString(packet.read_short());
        var port = packet.read_ushort();
        var zone = s_pPlayer!.m_InfoExt;
        zone.iZoneInit = packet.read_byte();
        zone.iZoneCur = packet.read_byte();
        packet.read_byte();

        LoadingScreen25();
        s_pProcMain?.m_pUIHotKeyDlg.HurrySave();
        s_bNeedReportConnectionClosed = false;
        s_pSocket!.Disconnect();
        var result = s_pSocket.Connect(s_hWndBase, address, port);
        s_bNeedReportConnectionClosed = true;
        if (result != 0)
            ReportServerConnectionFailed(Q7Lang.L("Current Zone", "Bölge"), result, true);
        else
            MsgSend_VersionCheck();
    }

    private static void TickReconnect25()
    {
        if (s_fReconnectAt25 == 0 || TimeGet() < s_fReconnectAt25)
            return;
        s_fReconnectAt25 = 0;
        var result = s_pSocket!.Connect(s_hWndBase, s_szReconnectIP25, s_dwReconnectPort25);
        s_bNeedReportConnectionClosed = true;
        if (result == 0)
        {
            ProcActiveSet(s_pProcCharacterSelect);
            return;
        }
        s_bIsRestarting = false;
        ReportServerConnectionFailed(Q7Lang.L("Current", "Oyun"), result, true);
    }

    [Reset(Lifetime.Client)]
    private static void ResetReconnectStatics()
    {
        s_fReconnectAt25 = 0;
        s_szReconnectIP25 = "";
        s_dwReconnectPort25 = 0;
        s_bIsRestarting = false;
    }
}
