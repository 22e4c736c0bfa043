/*
 * Checks the client's socket class without a network: how fields are laid out in a packet, how
 * texts are encoded and cut, which hook carries a packet out, and how a close reason is worded.
 * The hooks on CAPISocket are static delegates; tests install their own, which note each call in
 * _calls. Clear runs before and after each test, so that no hook or language is carried over.
 */
namespace Velquor.Tests.View;

public class APISocketTests : IDisposable
{
    private readonly List<string> _calls = [];

    public APISocketTests() => Clear();

    public void Dispose() => Clear();

    [Fact]
    public void Fields_are_written_little_endian_one_after_the_other()
    {
        var packet = new byte[64];
        var at = 0;
        // The value is cut to its low byte, 0xFF. Then -2 and 0xFFFE give the same two bytes, FE
        // FF, and the float 1 gives 00 00 80 3F.
        CAPISocket.MP_AddByte(packet, ref at, 0x1FF);
        CAPISocket.MP_AddShort(packet, ref at, -2);
        CAPISocket.MP_AddWord(packet, ref at, 0xFFFE);
        CAPISocket.MP_AddDword(packet, ref at, 0xFFFFFFFF);
        CAPISocket.MP_AddFloat(packet, ref at, 1);
        CAPISocket.MP_AddStringU16(packet, ref at, "abc");
        Assert.Equal([0xFF, 0xFE, 0xFF, 0xFE, 0xFF, 0xFF, 0xFF, 0xFF, 0xFF, 0, 0, 0x80, 0x3F, 3, 0, .. "abc"u8], packet[..at]);

        // Two bytes are left and four are needed: the call throws, and the position must not have
        // moved.
        at = 62;
        Assert.ThrowsAny<ArgumentException>(() => CAPISocket.MP_AddDword(packet, ref at, 1));
        Assert.Equal(62, at);
    }

    [Fact]
    public void Texts_travel_in_the_client_code_page_and_are_cut_to_the_room()
    {
        // What the code page lacks becomes a question mark. The last character is two units long
        // in the string but gives one mark.
        Assert.Equal([0xF0, 0xE9, (byte)'?', 0x8A, (byte)'?'], CAPISocket.WireBytes("\u011F\u00E9\uE1A0\uE10A\U0001F600"));

        var packet = new byte[300];
        var at = 0;
        // The length stands in one byte, so 255 letters fit, and with that byte the position is
        // 256.
        CAPISocket.MP_AddStringU8(packet, ref at, new string('a', 300));
        Assert.Equal((256, 255), (at, packet[0]));

        using var log = new LogLines();
        // Four bytes of room for ten: four are written, and the log tells of the other six.
        at = 296;
        CAPISocket.MP_AddString(packet, ref at, "0123456789");
        Assert.Equal(300, at);
        Assert.EndsWith("MP_AddString: 10 bayt tampona sigmadi (6 kesildi)", Assert.Single(log));
        // The last byte is taken by the length, which becomes 0 because no letter fits behind it.
        at = 299;
        CAPISocket.MP_AddStringU8(packet, ref at, "abc");
        Assert.Equal((300, 0), (at, packet[299]));
    }

    [Fact]
    public void A_packet_takes_the_best_way_out_that_is_installed()
    {
        using var socket = new CAPISocket();
        socket.Connect(null, "a", 15100);
        using var log = new LogLines();
        // The second argument is the length, so two of the three bytes go out, as the hooks report
        // below.
        socket.Send([1, 2, 3], 2);
        Assert.EndsWith("socket send error! : no host link", Assert.Single(log));

        CAPISocket.HostSend = packet => _calls.Add("game " + packet.Length);
        socket.Send([1, 2, 3], 2);
        CAPISocket.HostSendLogin = packet => _calls.Add("login " + packet.Length);
        socket.Send([1, 2, 3], 2);
        CAPISocket.HostSendN = (_, length) => _calls.Add("game n " + length);
        CAPISocket.HostSendLoginN = (_, length) => _calls.Add("login n " + length);
        // Both hooks that take a length are now installed; the login one is taken, ahead of the
        // three others.
        socket.Send([1, 2, 3], 2);
        socket.m_bEnableSend = false;
        socket.Send([1, 2, 3], 2);
        Assert.Equal(["game 2", "login 2", "login n 2"], _calls);
        // This is not the sum of the bytes given to the hooks, which would be 6.
        Assert.Equal(4 * 8, socket.m_iSendByteCount);
    }

    [Fact]
    public void Connecting_again_closes_the_first_link_and_keeps_the_queue()
    {
        CAPISocket.HostConnect = (address, port) =>
        {
            _calls.Add($"connect {address}:{port}");
            return address != "refused";
        };
        CAPISocket.HostDisconnect = port => _calls.Add("disconnect " + port);
        using var socket = new CAPISocket();
        // An empty address fails before the hook is asked, so _calls has no entry for it.
        Assert.Equal(-1, socket.Connect(null, "", 1));
        Assert.Equal(0, socket.Connect(null, "a", 1));
        // Starts at offset 1 and takes two bytes, so the packet is 7, 8 and its opcode is 7.
        socket.ReceiveBody([0, 7, 8], 1, 2);
        // The old link is closed before the new one is tried, so a refusal leaves the socket
        // without a link, but packets already received can still be read until Release.
        Assert.Equal(-1, socket.Connect(null, "refused", 2));
        Assert.Equal(["connect a:1", "disconnect 1", "connect refused:2"], _calls);
        Assert.False(socket.IsConnected());
        Assert.Equal(7, socket.m_qRecvPkt.Peek().GetOpcode());
        socket.Release();
        Assert.Empty(socket.m_qRecvPkt);
    }

    /// <summary>
    /// The part behind the colon does not matter for a known reason. An unknown one, such as Server
    /// Full with a space, comes back unchanged in both languages, and null gives an empty text.
    /// </summary>
    [Theory]
    [InlineData("ServerFull: 100", "The server is full. Please try again later.", "Sunucu dolu. Lütfen daha sonra tekrar dene.")]
    [InlineData("Timeout", "Connection timed out (network).", "Bağlantı zaman aşımına uğradı (ağ).")]
    [InlineData("Server Full", "Server Full", "Server Full")]
    [InlineData(null, "", "")]
    public void A_close_reason_is_told_in_the_language_of_the_player(string? reason, string english, string turkish)
    {
        Assert.Equal(english, CGameProcedure.RejectText25(reason));
        Q7Lang.SetLanguage(1);
        Assert.Equal(turkish, Q7Lang.FromGame(CGameProcedure.RejectText25(reason)));
    }

    [Fact]
    public void Every_reason_of_transport_and_servers_is_put_into_words()
    {
        // An unknown reason comes back as it is, so a name added to either enum without a text of
        // its own fails here.
        foreach (var reason in Enum.GetNames<LiteNetLib.DisconnectReason>().Concat(Enum.GetNames<RejectReason>()).Append("sunucu adresi bulunamadi"))
            Assert.NotEqual(reason, CGameProcedure.RejectText25(reason));
    }

    private static void Clear()
    {
        CAPISocket.HostConnect = null;
        CAPISocket.HostDisconnect = null;
        CAPISocket.HostSend = CAPISocket.HostSendLogin = null;
        CAPISocket.HostSendN = CAPISocket.HostSendLoginN = null;
        Q7Lang.SetLanguage(0);
    }
}
