/*
 * Drives the party board through its newer and its classic layout, and the small selector beside
 * it. The newer layout keeps its entries in m_List25 and shows them in m_Cell25, the classic one
 * keeps them in m_Datas. Most steps click buttons and wait until the server's answer shows, while
 * the test of zone names fills the list by hand and redraws it.
 */
namespace Velquor.Tests.Practice;

public sealed class PartyBoardTests
{
    /// <summary>
    /// Columns of m_Cell25, whose first index is the row.
    /// </summary>
    private const int Note = 2, Name = 3, Zone = 5, Members = 7;

    [Fact]
    public void The_board_pages_filters_takes_notes_and_invites()
    {
        using var talk = new Talk(isLively: true);
        var (client, board) = (talk.Client, talk.Main.m_pUIPartyBBS);
        talk.Own.Account.Language = "EN";
        client.Say("+crowd 48"); // half of them, and two residents, are of the player's nation
        talk.Main.TaskbarButton25("btn_partywanted");
        UntilPage("1 / 4");
        client.Click(board.m_Row25[0]!);
        client.Picture("party/board");
        // In this window btn_page_up leads on to later pages and btn_page_down back: the clicks go
        // from page 1 to 2 and 3, then down to 2 and 1.
        client.Click("btn_page_up");
        Assert.Equal(("13", ""), (Cell(0, 0), Cell(10, 0)));
        client.Click("btn_page_up");
        UntilPage("3 / 4");
        client.Click("btn_page_down");
        UntilPage("2 / 4");
        client.Click("btn_page_down");

        client.Click(board.m_Row25[0]!);
        talk.Click(board, "btn_party");
        // The resident accepts by himself, so the party stands without an answer from the test. It
        // also makes the note below one of a leader with two members.
        talk.UntilParty("Tilda", "OdoWeir");

        client.Click("btn_add");
        // The text holds markup, format marks and a command, and is longer than a note may be. It
        // must come back literally and cut after "/town".
        client.Type("<b>%s{0} /town and more");
        // The first try is refused because no class is chosen; the typed text survives for the
        // second.
        client.Click("btn_ok");
        Assert.Contains("Choose the classes you need.", client.InfoLines);
        client.Click("btn_priest");
        client.Click("btn_mage");
        client.Picture("party/note");
        client.Click("btn_ok");
        client.Click("btn_state");
        client.Click("str_List_2");
        UntilPage("1 / 2");
        // The classes stand in the board's own order, Mage before Priest, although the priest was
        // clicked first.
        Assert.Equal(("Mage, Priest: <b>%s{0} /town", "Tilda", "2", ""), (Cell(0, Note), Cell(0, Name), Cell(0, Members), Cell(1, Name)));
        client.Click(board.m_Row25[0]!);
        // The chosen entry is the player's own, and inviting oneself must not send a packet.
        Assert.False(client.Sends(Packets.WIZ_PARTY, () => talk.Click(board, "btn_party")));

        client.Click("btn_delete");
        client.Click("btn_refresh");
        client.Until(() => board.m_List25.Count == 0);
        client.Hear(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(0).U8(11).U8(1).U16(0).U16(ushort.MaxValue));
        Assert.Empty(board.m_List25);

        string Cell(int row, int column) => Q7Lang.Plain(board.m_Cell25[row, column]!.m_szString);

        void UntilPage(string label) => client.Until(() => COffline2622Window.Str(board, "string_page")!.m_szString == label, label);
    }

    [Fact]
    public void Every_zone_has_its_name()
    {
        using var client = new WholeClient().Start();
        var board = client.EnterWorld().m_pUIPartyBBS;
        // The first four numbers have names; 47 has none here and falls back to the number itself.
        board.m_List25.AddRange(new[] { 21, 30, 64, 85, 47 }.Select(static zone => new CUIPartyBBS.Entry25("Odo", "", 203, 4, zone, 1, false)));
        board.Refresh25();
        Assert.Equal(["Pellisar", "Mirvane", "Lumbrith Island", "Chaos Dungeon", "47"], Enumerable.Range(0, 5).Select(row => board.m_Cell25[row, Zone]!.m_szString));
    }

    [Fact]
    public void Who_follows_in_a_party_hears_when_the_board_will_list_him()
    {
        using var talk = new Talk();
        var (client, board) = (talk.Client, talk.Main.m_pUIPartyBBS);
        var parties = client.Server.World.Parties;
        // Bob is the first argument and so the leader. Tilda merely follows, which is why the
        // board answers her note with a line of chat and leaves her unlisted.
        Assert.True(parties.TryJoin(talk.Bob, talk.Own));
        client.Until(() => talk.Main.m_pUIPartyOrForce.MemberCount() == 2);
        talk.Main.TaskbarButton25("btn_partywanted");
        client.Click("btn_add");
        client.Enter("Eels");
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("The board lists you as soon as", StringComparison.Ordinal)));
        Assert.Empty(board.m_List25);
        client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        // The refresh must wait until the server has let her go, or it would still fetch a board
        // without her.
        client.Until(() => parties.Of(talk.Own) == null);
        client.Click("btn_refresh");
        client.Until(() => board.m_List25 is [{ Name: "Tilda" }]);
    }

    [Fact]
    public void The_classic_board_registers_invites_and_outlives_a_lost_answer()
    {
        using var talk = new Talk(isLively: true);
        var (client, board) = (talk.Client, talk.Main.m_pUIPartyBBS);
        // The same object is emptied and loaded with the classic layout, so the game goes on
        // feeding it.
        board.Release();
        board.From(@"UI\re_partyboard_classic.uif").Centred().Hidden();

        client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_RECRUITPARTY]);
        client.Until(() => talk.Own.SeeksParty);
        Assert.Equal(["OdoWeir", "IsaudeFen", "Tilda"], board.m_Datas.Select(entry => entry.szID));
        client.Click("text_01");
        client.Picture("party/classic-board");
        talk.Click(board, "btn_party");
        talk.UntilParty("Tilda", "IsaudeFen");

        Assert.Equal("4F030000", client.SentBy(() => board.MsgSend_RefreshData(0)));
        // The refresh sent just before has no answer yet, and until then the board sends nothing
        // more. After nine seconds it has given up waiting, and the delete button works again.
        Assert.Equal("", client.SentBy(board.MsgSend_RegisterCancel));
        client.Wait(9);
        client.Click("btn_delete");
        client.Answer("Take yourself off", "Btn_Yes");
        client.Until(() => !talk.Own.SeeksParty);
        // IsaudeFen has left the board by joining the party and Tilda by taking herself off, so
        // OdoWeir remains.
        Assert.Equal(["OdoWeir"], board.m_Datas.Select(entry => entry.szID));
    }

    [Fact]
    public void Each_button_of_the_selector_only_closes_it()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var selector = new CUIPartyBBSSelector().PageOf(CGameProcedure.s_pUIMgr!, @"UI\re_partyboard_selector.uif").Centred();
        foreach (var id in new[] { "Btn_WantParty", "Btn_WantPartyMember", "Btn_Cancel" })
        {
            selector.SetVisible(true);
            // The selector is shown anew in each round because the button before has hidden it. A
            // round fails when a packet goes out or when the selector stays visible; the id in the
            // message tells which button it was.
            Assert.False(client.Sends(Packets.WIZ_PARTY_BBS, () => client.Click(selector.GetChildByID(id)!)) || selector.m_bVisible, id);
        }
    }
}
