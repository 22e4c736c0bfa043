namespace Velquor.Core;

// News, and the list of game servers.
public partial class CGameProcLogIn_1298
{
    private const string NewsTitle = "Login Notice";
    private const int LongestNews = 4095;
    private const float NewsPatience = 5, EmptyListPause = 5;

    private static readonly PacketTable<CGameProcLogIn_1298> s_packets = new()
    {
        [Packets.LS_LOGIN_REQ] = (procedure, packet) => procedure.MsgRecv_AccountLogIn(packet),
        [Packets.LS_VORNU_LOGIN] = (procedure, packet) => procedure.MsgRecv_AccountLogIn(packet),
        [Packets.LS_NEWS] = (procedure, packet) => procedure.MsgRecv_News(packet),
        [Packets.LS_SERVERLIST] = (procedure, packet) => procedure.MsgRecv_ServerList(packet),
    };

    // When each was asked for; the first is 0 once the news are there.
    private float m_fNewsSentAt, m_fListSentAt;

    // The player may have gone on to the servers without them.
    private bool AwaitsNews => m_fNewsSentAt > 0 && !m_pUILogIn!.CanChooseServer;

    // The player was told that no server is open, with this text; null when not.
    private string? m_szNoServer;

    public override bool ProcessPacket(Packet packet) => base.ProcessPacket(packet) || s_packets.Process(this, packet);

    /// <summary>Asks for the news; always true.</summary>
    public bool MsgSend_NewsReq()
    {
        m_fNewsSentAt = TimeGet();
        s_pSocket!.Send([Packets.LS_NEWS], 1);
        return true;
    }

    /// <summary>Asks for the game servers, which replace those of the list.</summary>
    public void MsgSend_ServerListRequest25()
    {
        m_fListSentAt = TimeGet();
        m_pUILogIn?.m_ListServerInfos.Clear();
        s_pSocket!.Send([Packets.LS_SERVERLIST, 0, 0], 3);
    }

    private void MsgRecv_AccountLogIn(Packet packet)
    {
        if (!m_bLogIn)
            return; // the player was told that no answer came, and types again
        const int shortest = 4; // with the number before the result
        if (packet.size >= shortest)
            packet.read_ushort();
        MsgRecv_AccountLogIn(packet.GetOpcode(), packet);
    }

    private void MsgRecv_News(Packet packet)
    {
        if (!AwaitsNews)
            return;
        m_fNewsSentAt = 0;
        var title = packet.readString(packet.read_ushort());
        int length = packet.read_ushort();
        if (title == NewsTitle && length is > 0 and <= LongestNews && s_szAutoLogInID == null)
            m_pUILogIn!.AddNews(packet.readString(length));
        else
            m_pUILogIn!.OpenServerList();
    }

    private void MsgRecv_ServerList(Packet packet)
    {
        m_bLossTold = false;
        packet.read_ushort();
        int count = packet.read_byte();
        for (var i = 0; i < count && packet.rpos < packet.size; i++)
        {
            packet.readString(packet.read_short());
            var server = new LogInWindow.__GameServerInfo
            {
                szIP = packet.readString(packet.read_short()),
                szName = packet.readString(packet.read_short()),
                iConcurrentUserCount = packet.read_short(),
                iServerNo = packet.read_short(),
                iGroup = packet.read_short(),
                iCapacity = packet.read_short(),
                iFreeCapacity = packet.read_short(),
            };
            packet.read_byte();
            server.byScreenType = packet.read_byte();
            server.szDorvaskKing = packet.readString(packet.read_short());
            server.szDorvaskNotice = packet.readString(packet.read_short());
            server.szVantKing = packet.readString(packet.read_short());
            server.szVantNotice = packet.readString(packet.read_short());
            // An answer that took long comes after it was asked for again.
            var servers = m_pUILogIn!.m_ListServerInfos;
            var known = servers.FindIndex(one => (one.szIP, one.szName) == (server.szIP, server.szName));
            if (known < 0)
                m_pUILogIn.ServerInfoAdd(server);
            else
                servers[known] = server;
        }
        m_pUILogIn!.ServerInfoUpdate();
    }

    private void TickServerList()
    {
        var window = m_pUILogIn!;
        if (AwaitsNews && TimeGet() - m_fNewsSentAt > NewsPatience)
            window.OpenServerList();
        if (window.CanChooseServer && window.ServerInfoCount() == 0)
            AskForServersAgain();
        else if (m_szNoServer != null)
        {
            MessageBoxClose(m_szNoServer);
            m_szNoServer = null;
        }
    }

    private void AskForServersAgain()
    {
        m_szNoServer ??= MessageBoxPost(Q7Lang.L("No game server is open right now.\nThe list fills by itself as soon as one is.",
            "Şu anda açık oyun sunucusu yok.\nBiri açılır açılmaz liste kendiliğinden dolar."), LogInTitle, Q7UIDef.MB_OK);
        if (TimeGet() - m_fListSentAt > EmptyListPause)
            MsgSend_ServerListRequest25();
    }
}
