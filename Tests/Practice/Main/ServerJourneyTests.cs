/*
 * Sends the player between two practice servers by WIZ_SERVER_CHANGE. Send gives the order and
 * waits until the old server has let the character go; PlayOn then raises the level by a chat
 * command and looks for it on both the client and the new server. The second server works only
 * while it is polled, so a test hooks its Poll to the client's steps, or leaves that out to have a
 * silent one. Where the player is to get in, the character is prepared there first.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Journeys between two game servers, each with zones of its own.</summary>
public sealed class ServerJourneyTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(new ClientSetup { IsLively = true }).Start();
    private readonly ServerHost _other = new(isLively: true);

    public ServerJourneyTests()
    {
        _client.EnterWorld();
        // Introduce returns a log-in for a WIZ_SEL_CHAR packet and null for others. Both servers
        // need it, as the player goes both ways, and it is set after the first entry, which has a
        // log-in of its own.
        _client.Server.Foreword = _other.Foreword = Introduce;
    }

    public void Dispose()
    {
        _client.Dispose();
        _other.Dispose();
    }

    [Fact]
    public void The_player_plays_on_there_and_comes_back()
    {
        using (var before = new Player(_other))
            before.Prepare(WholeClient.Account, "Tilda");
        _client.Stepping += _other.Poll;
        _client.Say("+zone 71");
        _client.Until(() => CGameBase.s_pPlayer!.m_InfoExt.iZoneCur == 710);
        _client.UntilInWorld();

        Send(_client.Server, _other);
        PlayOn(_other, 7);
        _client.Picture("road/other-server");
        Send(_other, _client.Server);
        PlayOn(_client.Server, 9);
        // Back on the first server he is in the zone he left from, not in the 21 that Send writes
        // into the packet.
        Assert.Equal(710, CGameBase.s_pPlayer!.m_InfoExt.iZoneCur);
    }

    [Fact]
    public void A_zone_that_is_still_being_downloaded_is_waited_for()
    {
        using (var before = new Player(_other))
            before.Prepare(WholeClient.Account, "Tilda");
        _client.Stepping += _other.Poll;
        var isHere = false;
        CGameProcMain.HostZoneContentReady25 = _ => isHere;
        Send(_client.Server, _other);
        _client.Until(() => CGameProcedure.s_pProcMain!.m_bZoneContentWait25);
        // Longer than the patience with a server: time spent on a download must not count as its
        // silence.
        _client.Wait(CGameProcMain.EntryPatience + 5);
        isHere = true;
        PlayOn(_other, 7);
    }

    [Fact]
    public void Without_the_zone_the_player_reads_so_and_can_choose_another_character()
    {
        using (var before = new Player(_other))
            before.Prepare(WholeClient.Account, "Tilda");
        _client.Stepping += _other.Poll;
        CGameBase.s_pTbl_Zones.Find(210)!.szTerrainFN = @"Zones\gone.gtd";
        // The player already stands in 210. With no previous zone noted, the client has to load it
        // again and so meets the missing file.
        CGameProcMain.s_InitZone_iZonePrev = -1;
        Send(_client.Server, _other);
        _client.Until(() => _client.Message != null);
        _client.Wait(CGameProcMain.EntryPatience + 5);
        _client.Answer("Zone 21 is missing from your game.");
        _client.Until<CGameProcCharacterSelect>();
    }

    [Theory]
    [InlineData("silent", "The connection to the server was lost.")]
    [InlineData("closed", "The connection to the server was lost.")]
    [InlineData("falls silent", "The server did not let your character in.")]
    [InlineData("refuses", "The server did not let your character in.")]
    public void A_server_that_lets_nobody_in_leads_back_to_the_log_in(string how, string message)
    {
        if (how != "silent")
            _client.Stepping += _other.Poll;
        if (how == "closed")
            _other.Stop();
        // This server takes the connection and never answers at the door. For "refuses" nothing is
        // changed, but Tilda was not prepared there.
        if (how == "falls silent")
            _other.Door = static (_, _) => { };
        Send(_client.Server, _other);
        _client.Until<CGameProcLogIn>();
        _client.Answer(message);
        _client.EnterWorld();
        PlayOn(_client.Server, 5);
    }

    private void Send(ServerHost from, ServerHost to)
    {
        var traveller = from.World.Players.InWorld.Single(player => player.Character.Name == "Tilda");
        // Both servers have the same address, so the port alone tells the client where to go.
        traveller.Send(PacketWriter.Of(Packets.WIZ_SERVER_CHANGE).Text16("127.0.0.1").U16((ushort)to.GamePort).U8(1).U8(21).U8(0));
        _client.Until(() => from.World.Players.InWorld.All(player => player.Character.Name != "Tilda"));
    }

    private void PlayOn(ServerHost here, int level)
    {
        _client.UntilInWorld();
        _client.Say($"+level {level}");
        _client.Until(() => CGameBase.s_pPlayer!.m_InfoBase.iLevel == level);
        Assert.Single(here.World.Players.InWorld, player => player.Character.Name == "Tilda" && player.Character.Level == level);
    }

    // Servers that know each other need no second log-in. The practice server knows no other one.
    private static byte[]? Introduce(byte[] packet) => packet[0] != Packets.WIZ_SEL_CHAR ? null
        : PacketWriter.Of(Packets.WIZ_LOGIN).Text16(WholeClient.Account).Text16(ServerHost.Password).ToArray();
}
