/*
 * Drives ZuNetHost and the game's CAPISocket against a real SessionServer on the local machine.
 * ConnectedHost sets up both sides and records what the server received, which log lines were
 * written and which connections were reported closed. Nothing moves by itself: Until polls host
 * and server in turn until a condition holds, so each test starts an action, waits for its visible
 * effect and then compares the records.
 */
using System.Diagnostics;

namespace Velquor.Tests.View;

public class ZuNetHostTests
{
    [Fact]
    public void A_log_in_connection_sends_ticket_and_device_before_the_requests_that_waited()
    {
        // Environment variables belong to the whole process, hence the finally block that clears
        // them.
        Environment.SetEnvironmentVariable("VELQUOR_LAUNCH_TICKET", "abc");
        Environment.SetEnvironmentVariable("VELQUOR_DEVICE_ID", "de v\tice");
        try
        {
            using var net = new ConnectedHost();
            net.Host.ReadyContent = () => ("7", "hash");
            // The host sends port 15100 to its log-in override, which ConnectedHost has set to the
            // test server's port.
            Assert.Equal(0, net.Socket.Connect(null, "127.0.0.1", 15100));
            // The connection is not open yet, so this request has to wait. Only 3 bytes count; the
            // 99 must not arrive.
            net.Socket.Send([Packets.LS_SERVERLIST, 0, 0, 99], 3);
            net.Until(() => net.ServerGot.Count == 3);

            // Ticket and device go ahead of the waiting request. Each is an opcode, a length with
            // the low byte first, and the text. Space and tab are dropped from the device id, so
            // "de v\tice" arrives as the 6 letters of "device".
            Assert.Equal([[0xF8, 3, 0, .. "abc"u8], [0xF9, 6, 0, .. "device"u8], [Packets.LS_SERVERLIST, 0, 0]], net.ServerGot);
            Assert.Equal("katalog 7 (hash), tablo 0, bolge 0", net.Peers[0].Hello.Content!.ToString());

            net.Peers[0].Send([Packets.LS_SERVERLIST, 1]);
            net.Until(() => net.Socket.m_qRecvPkt.Count == 1);
            Assert.Equal(Packets.LS_SERVERLIST, net.Socket.m_qRecvPkt.Peek().GetOpcode());
        }
        finally
        {
            Environment.SetEnvironmentVariable("VELQUOR_LAUNCH_TICKET", null);
            Environment.SetEnvironmentVariable("VELQUOR_DEVICE_ID", null);
        }
    }

    [Fact]
    public void A_game_connection_exchanges_the_extension_records()
    {
        using var net = new ConnectedHost();
        net.Socket.Connect(null, net.GameAddress, 15001);
        // Connect returns before the server has answered, so no capabilities are known until
        // polling has completed the exchange.
        Assert.Equal(VelquorCaps.None, net.Host.GameCaps);
        net.Until(() => net.Host.GameCaps == VelquorCaps.All);

        Assert.True(net.Host.SendClientPerf(new VelquorClientPerf { Gpu = "x" }));
        net.Peers[0].Send(VelquorMoveCompact.Write([new VelquorMoveCompact.Record { Id = 3 }]));
        net.Peers[0].Send(new VelquorMoveBands { IntervalMs = [100] }.Write());
        // Both directions are awaited together; the two packets are then dequeued in the order the
        // server sent them.
        net.Until(() => net.ServerGot.Count == 1 && net.Socket.m_qRecvPkt.Count == 2);
        Assert.Equal("x", VelquorClientPerf.TryRead(net.ServerGot[0])!.Gpu);
        Assert.True(new VelquorMoveCompact.Reader(net.Socket.m_qRecvPkt.Dequeue().contents).Next(out var move));
        Assert.Equal(3, move.Id);
        Assert.True(VelquorMoveBands.TryRead(net.Socket.m_qRecvPkt.Dequeue().contents, out _));
    }

    [Fact]
    public void The_game_server_hears_of_the_move_settings_at_first_and_when_they_change()
    {
        using var net = new ConnectedHost();
        // Both values lie beyond what the record carries: the server is told 2 for 5 and 65535 for
        // 70000.
        var graphics = VelquorSettings.Current.graphics = new VelquorGraphicsSettings { playerMotion = 5, visiblePlayers = 70000 };
        try
        {
            net.Socket.Connect(null, net.GameAddress, 15001);
            // This first record comes from connecting alone; TellServer has not been called here.
            net.Until(() => net.ServerGot.Count == 1);
            (graphics.playerMotion, graphics.visiblePlayers) = (1, 50);
            VelquorGraphics.TellServer(graphics);
            // Nothing changed since the call before, so this one must not add a record.
            VelquorGraphics.TellServer(graphics);
            net.Until(() => net.ServerGot.Count == 2);
            var told = net.ServerGot.Select(record => VelquorNetSettings.TryRead(record)!);
            Assert.Equal([(2, 65535), (1, 50)], told.Select(settings => ((int)settings.MoveSmoothness, (int)settings.VisibleCap)));
        }
        finally
        {
            // The settings are static and would otherwise reach later tests.
            VelquorSettings.Current.graphics = null;
        }
    }

    [Theory]
    [InlineData(RejectReason.ClientVersionTooOld, "Your game version is outdated. Please update from the launcher.")]
    [InlineData(RejectReason.ServerFull, "The server is full. Please try again later.")]
    [InlineData(RejectReason.ProtocolMismatch, "Protocol mismatch — please update the game.")]
    public void The_player_reads_why_a_server_refuses(RejectReason reason, string expected)
    {
        // Two of the reasons come from Admit; the mismatch is brought about by a server with a
        // different connection key.
        using var net = new ConnectedHost(new SessionServer("Test")
        {
            Admit = _ => new Refusal(reason, ""),
            ConnectionKey = reason == RejectReason.ProtocolMismatch ? "another" : ProtocolSettings.Current.ConnectionKey,
        });
        net.Socket.Connect(null, net.GameAddress, 15001);
        net.Until(() => net.Closed.Count > 0);
        // The prefix is the one ConnectedHost adds for game connections. LastConnectError begins
        // with the reason's name, from which RejectText25 makes the sentence for the player.
        Assert.StartsWith($"oyun {reason}: ", Assert.Single(net.Closed));
        Assert.Equal(expected, CGameProcedure.RejectText25(ZuNetHost.LastConnectError));
        Assert.Null(net.Host.Game);
    }

    [Fact]
    public void A_server_that_does_not_answer_is_reported_after_the_told_time()
    {
        using var net = new ConnectedHost();
        net.Host.ConnectTimeoutMs = 100;
        net.Host.LoginPortOverride = 9; // nobody is there
        // Returns 0 even though nobody listens: the outcome is known only later and arrives
        // through the closed callback during polling.
        Assert.Equal(0, net.Socket.Connect(null, "127.0.0.1", 15100));
        net.Until(() => net.Closed.Count > 0);
        Assert.Equal(["giris zaman asimi"], net.Closed);
        Assert.Equal("Connection timed out (network).", CGameProcedure.RejectText25(ZuNetHost.LastConnectError));
        Assert.Contains(net.Lines, line => line == "[net] 127.0.0.1:9 baglanamadi: zaman asimi");
    }

    [Fact]
    public void A_request_reaches_the_server_although_the_connection_is_closed_at_once()
    {
        using var net = new ConnectedHost();
        net.Socket.Connect(null, net.GameAddress, 15001);
        // Sent and closed before the connection is even established, so closing has to let waiting
        // packets out first.
        net.Socket.Send([Packets.WIZ_KICKOUT, 1], 2);
        net.Socket.Disconnect();
        net.Until(() => net.ServerGot.Count == 1 && !net.Peers[0].IsOpen);

        // The same for a connection that has long been open.
        net.Socket.Connect(null, net.GameAddress, 15001);
        net.Until(() => net.Host.GameCaps != 0);
        net.Socket.Send([Packets.WIZ_DATASAVE], 1);
        net.Socket.Disconnect();
        net.Until(() => net.ServerGot.Count == 2 && !net.Peers[1].IsOpen);

        Assert.Equal([[Packets.WIZ_KICKOUT, 1], [Packets.WIZ_DATASAVE]], net.ServerGot);
        // A connection that the game closes itself is not reported to it as lost.
        Assert.Empty(net.Closed);
    }

    [Fact]
    public void The_game_may_release_its_socket_when_it_hears_of_a_lost_connection()
    {
        using var net = new ConnectedHost();
        net.Socket.Connect(null, net.GameAddress, 15001);
        net.Until(() => net.Host.GameCaps != 0);
        var told = 0;
        // Replaces the recorder of ConnectedHost. The release happens inside the host's own
        // polling, so the host must bear losing its socket in the middle of the callback.
        CAPISocket.ServerConnectionClosed = _ =>
        {
            told++;
            net.Socket.Release();
        };
        net.Peers[0].Send([1]);
        net.Peers[0].Disconnect(RejectReason.Kicked, "");
        net.Until(() => told > 0);
        // One more round after the release: the loss must not be reported a second time.
        net.Host.Poll();
        Assert.Equal(1, told);
        Assert.Null(net.Host.Game);
        Assert.Equal("Kicked: ", ZuNetHost.LastConnectError);
    }

    [Fact]
    public void After_a_long_stall_a_failed_connection_is_tried_once_more()
    {
        // The server refuses the first attempt and admits the next, so the test passes only if the
        // host connects again by itself.
        var asked = 0;
        using var net = new ConnectedHost(new SessionServer("Test")
        {
            Admit = _ => ++asked == 1 ? new Refusal(RejectReason.Shutdown, "") : null,
        });
        net.Socket.Connect(null, net.GameAddress, 15001);
        // Waits for a connection that will be refused, and must be carried over to the second
        // attempt.
        net.Socket.Send([1], 1);
        // The refusal comes in while the host is not polled. When polling resumes it finds a
        // failed connection after a long gap, and retries instead of reporting it.
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 1.7;) // the server goes on, no frame comes
        {
            net.Server.Poll();
            Thread.Sleep(10);
        }
        net.Until(() => net.ServerGot.Count > 0);
        Assert.Equal([[1]], net.ServerGot);
        Assert.Empty(net.Closed);
    }

    /// <summary>
    /// An expected port of 0 marks an address that must be refused. A port is split off after a
    /// single colon or after a closing bracket. Other addresses with several colons are IPv6 and
    /// stay whole, as does "host:x", whose ending is no number. Valid ports run from 1 to 65535,
    /// and the rule holds for the port argument too. For the log-in server the address is not read
    /// at all, so its 70000 does no harm.
    /// </summary>
    [Theory]
    [InlineData(15100, "1.2.3.4:70000", "gate", 16000)] // the log-in server is where the settings say
    [InlineData(15001, "1.2.3.4", "1.2.3.4", 15001)]
    [InlineData(15001, "1.2.3.4:16001", "1.2.3.4", 16001)]
    [InlineData(15001, "host:x", "host:x", 15001)]
    [InlineData(15001, "::1", "::1", 15001)]
    [InlineData(15001, "fe80::1:2", "fe80::1:2", 15001)]
    [InlineData(15001, "[::1]:16001", "[::1]", 16001)]
    [InlineData(15001, "1.2.3.4:0", "", 0)]
    [InlineData(15001, "1.2.3.4:65536", "", 0)]
    [InlineData(15001, "1.2.3.4:-1", "", 0)]
    [InlineData(70000, "1.2.3.4", "", 0)]
    public void A_server_address_may_name_its_port(int port, string address, string expectedHost, int expectedPort)
    {
        using var host = new ZuNetHost("1.0", manual: false) { LoginHostOverride = "gate", LoginPortOverride = 16000 };
        var valid = host.TryResolveTarget(address, (uint)port, port == 15100, out var name, out var target);
        Assert.Equal(expectedPort != 0, valid);
        // For a refused address the out values say nothing; Connect has to return false as well.
        if (valid)
            Assert.Equal((expectedHost, expectedPort), (name, target));
        else
            Assert.False(host.Connect(address, (uint)port));
    }

    [Fact]
    public void Requests_without_a_connection_get_three_lines_and_then_a_summary()
    {
        using var net = new ConnectedHost();
        // Of ten dropped packets the first three get a line each, the fourth brings the summary
        // with total 4, and the other six add nothing.
        for (var i = 0; i < 10; i++)
            CAPISocket.HostSend!([0x0A]);
        Assert.Equal("[net] oyun soketi kapali, paket dustu 0A", net.Lines[0]);
        Assert.Equal(["[net] soket kapali: toplam 4 paket dustu (ozet)"], net.Lines.Skip(3));
    }
}
