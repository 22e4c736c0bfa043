/*
 * Checks the board of notables, which shows the king, the ladder, the clans and the fighters. The
 * first test asks the registrar on a real server; the second writes the message by hand, with
 * places that do not exist and an entry cut short. An entry's code chooses its row, and an entry's
 * clan decides whether a crest is requested.
 */
namespace Velquor.Tests.Practice;

public sealed class NotablesTests
{
    private static COffline2622VoteBoard Board => COffline2622VoteBoard.s_pInstance!;

    [Fact]
    public void The_registrar_shows_who_is_who()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        // Set on the server, this streak puts Tilda first among the fighters, with "4 kills" as
        // her work.
        client.Server.World.BattleNews.SetStreak(client.OnServer, 4);
        client.Say("+clan 3");
        client.Answer("The clan is founded.");
        var clan = client.OnServer.Clan!;
        (clan.Crest, clan.CrestVersion) = ([.. Enumerable.Repeat((byte)0xE8, 2052)], 3);
        client.TalkTo(13070);
        client.Pick("Who is who here?");
        client.Until(() => COffline2622VoteBoard.s_pInstance is { m_bVisible: true });
        Assert.Equal(("Nerys", "Tilda", "4 kills", "IsaudeFen", "Reedcutters"),
            (Board.m_King.Name, Board.m_Battle[0].Name, Board.m_Battle[0].Work, Board.m_Clans[0].Name, Board.m_Clans[0].Clan));
        // The mark appears after the board does, because the crest has to be fetched first.
        client.Until(() => COfflineUI.Find(Board, "BattleKing_mark_0")!.m_bVisible);
        client.Picture("king/notables");
    }

    /// <summary>
    /// The last two digits count from 1 within a group and the rows from 0: 110 is m_Ladder[9], and
    /// 1210, with a thousand added, is m_Clans[9].
    /// </summary>
    [Fact]
    public void Every_entry_finds_its_row_and_each_crest_is_asked_for_once()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        (short Code, Func<COffline2622VoteBoard.Row> Row)[] places =
        [
            (0, () => Board.m_King), (101, () => Board.m_Ladder[0]), (110, () => Board.m_Ladder[9]), (205, () => Board.m_Clans[4]), (1210, () => Board.m_Clans[9]),
            (310, () => Board.m_Battle[2]), (1301, () => Board.m_Battle[0]), (3, () => Board.m_Heroes[2]),
        ];
        var board = PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(13).U8(200);
        // The last four codes belong to no row and must be passed over without harm.
        foreach (var code in (short[])[.. places.Select(place => place.Code), 250, -4, -1000, 999])
            Entry(board, code, $"At {code}  ", clan: 7, version: 2);
        // The last entry announces 999 bytes and holds 3. Its name is kept, and its clan, which is
        // missing, becomes 0.
        var sent = client.SentBy(() => client.Hear(board.I16(104).U16(999).Bytes("Cut"u8)));
        // Twelve entries name clan 7, yet one request goes out, with the 7 as 0700, low byte
        // first.
        Assert.Equal("3C230700", sent);
        Assert.All(places, place => Assert.Equal($"At {place.Code}", place.Row().Name));
        Assert.Equal(("Cut", 0), (Board.m_Ladder[3].Name, Board.m_Ladder[3].ClanID));

        client.Hear(PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(13).U8(0));
        Assert.Equal("The board of notables is empty.", client.InfoLines[^1]);
        // An empty board gives a message and leaves the earlier rows as they were.
        Assert.Equal("At 101", Board.m_Ladder[0].Name);
        COffline2622VoteBoard.OnMarkReceived(7);
        Assert.Single(COffline2622VoteBoard.s_Requested); // It is asked for again, since no crest came with it

        var older = new CUIVoteBoard25().From(@"UI\re_voteboard.uif");
        // 1100 and 1211 lie just outside their groups, so they are neither shown nor counted; a
        // row without an entry shows "-".
        older.Show(1, [new(1000, "Hesk", ""), new(1205, "Osk", "Peatspades"), new(1100, "Nobody", ""), new(1211, "Nobody", ""), new(1110, "Wen", "")]);
        Assert.Equal(("Osk", "Wen", "-", 1, 1, 1), (COffline2622Window.Str(older, "ClanRanking_id_4")!.m_szString, COffline2622Window.Str(older, "LadderRanking_id_9")!.m_szString,
            COffline2622Window.Str(older, "WarHero_id_0")!.m_szString, older.m_iKing, older.m_iClans, older.m_iUsers));
    }

    /// <summary>
    /// Writes the fields in the order that the board reads them, so a new field has to go in at its
    /// place here too.
    /// </summary>
    private static void Entry(PacketWriter board, short code, string name, short clan, short version) =>
        board.I16(code).Text16(name).I16(0).I16(clan).I16(version).Text16("Eelers").I16(0);
}
