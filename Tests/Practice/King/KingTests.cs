/*
 * Plays the king's part of the game through a whole client: elections, impeachment, laying down
 * the crown, the treasury and the royal commands. Some tests click through the windows against a
 * lively server and move the election on with "+election", others change the kingdom on the server
 * directly, and a third kind hands made-up messages to the client and compares the bytes it sends
 * back. The helpers at the end wait for an info line or a chat line, and these waits keep client
 * and server in step, so their order matters.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class KingTests
{
    /// <summary>
    /// The number of the NPC who opens both the crown's menu and the treasury.
    /// </summary>
    private const short Registrar = 13070;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Goes through one election from the closed stage to the crown. Tilda is the client's own
    /// player; she stands beside OdoWeir, who becomes a candidate without the test's doing.
    /// </summary>
    [Fact]
    public void A_player_is_nominated_elected_and_rules()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        OpenMenu(client);
        Assert.Equal("King: Nerys", Main.m_pUIOfflineKingMain!.TextOf("textmain_half_up"));
        client.Click("btn00");
        client.Until(() => Main.m_pUIOfflineKingMain!.TextOf("textmain_half_down").StartsWith("There is no election now.", StringComparison.Ordinal));
        client.Picture("king/menu");
        client.Click("btn01");
        // With no election on, the server has to refuse even a good name.
        Nominate(client, "Tilda", "Nominations are closed now.");

        // Each "+election" moves the kingdom one stage on: to the nominations here, then to the
        // vote, then to the count.
        client.Say("+election");
        UntilChat(client, "OdoWeir stands for election.");
        Nominate(client, "Nobody", "Nobody of your nation is here by that name.");
        // Written in small letters, the name still finds the candidate OdoWeir, so names are
        // compared without regard to case.
        Nominate(client, "odoweir", "That player is a candidate already.");
        Nominate(client, "Tilda", "The nomination is entered.");
        // Opening the window again must empty the field, or the last name would be nominated once
        // more.
        client.Click("btn00");
        Assert.Equal("", COfflineUI.Find<CQ7UIEdit>(Main.m_pUIOfflineKingNominate, "edit_id")!.GetString());
        client.Click("btn_cancel");
        client.Click("btn02");
        client.Click("btn00");
        client.Type("Dry feet for everybody.");
        client.Picture("king/pledge");
        client.Click("btn_write");
        UntilTold(client, "It is written down.");

        client.Say("+election");
        UntilChat(client, "The nominations are closed. Everybody may vote at the registrar's.");
        client.Click("btn02");
        client.Click("btn03");
        var ballot = Main.m_pUIKingVote25!;
        // Tilda has to be the second of two, because the slates count from 0 and grp_slate_1 is
        // used below.
        client.Until(() => Main.m_OfflineKingNominees is [_, "Tilda"]);
        AsksOnce(client, COfflineUI.Find(ballot.F("grp_slate_1"), "btn_pledge")!);
        client.Until(() => client.Message != null);
        client.Picture("king/ballot");
        client.Answer("Tilda\nDry feet for everybody.");
        client.Click(COfflineUI.Find(ballot.F("grp_slate_1"), "btn_vote")!);
        client.Answer("Do you vote for Tilda?", "Btn_Yes");
        UntilTold(client, "You have voted for Tilda.");
        // The ballot closes by itself once the vote is accepted.
        Assert.False(ballot.m_bVisible);
        client.Wait(2);
        client.Say("+election");
        client.Until(() => client.ChatLines.Any(line => line.Contains("Tilda is king, with ", StringComparison.Ordinal)));

        // Rule needs the crown that was just won, and a treasury and tribute that nobody has
        // touched yet.
        Rule(client);
        OpenMenu(client);
        Assert.True(Main.BenKral25());
    }

    /// <summary>
    /// The name stands first in one Turkish sentence and last in the other, so a text put together
    /// in a fixed order would fail one of them.
    /// </summary>
    [Fact]
    public void News_in_one_language_name_whom_they_are_about()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+language TR");
        client.Say("+election");
        UntilChat(client, "OdoWeir kral olmaya aday.");
        client.Say("+election");
        client.Wait(2);
        client.Say("+election");
        UntilChat(client, "Yeni kral OdoWeir: ");
    }

    /// <summary>
    /// One proposal is Tilda's and the second comes from somebody else, which opens the vote. The
    /// test then leaves the kingdom alone, to see that a new election follows without "+election".
    /// </summary>
    [Fact]
    public void A_king_is_removed_by_the_nation()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        OpenMenu(client);
        client.Click("btn02");
        AsksOnce(client, client.Find("btn01")); // or the answer's box would come back after its OK
        client.Answer("Impeachment proposals 0 / 2: -");
        // A verdict before the vote is open must be refused, while a proposal is possible.
        client.Click("btn02");
        UntilTold(client, "You cannot vote on that now.");
        client.Click("btn00");
        client.Answer("Do you propose the impeachment of the King?", "Btn_Yes");
        UntilTold(client, "Impeachment proposed (1 / 2).");
        UntilChat(client, "The nation votes on its king. Shall Nerys go? The registrar counts.");
        client.Click("btn02");
        // Tilda has not answered yet, so this one verdict is another's. Waiting for it gives the
        // picture a fixed moment.
        client.Until(() => client.Server.World.Kingdoms.Of(2).Verdicts.Count == 1);
        client.Picture("king/impeachment");
        client.Click("Btn_Yes");
        UntilTold(client, "Your impeachment vote has been recorded.");
        UntilChat(client, "Nerys is king no more.");
        client.Until(() => Main.m_szOfflineKingName.Length == 0); // the open window follows
        Assert.Equal("Nobody wears the crown.", Main.m_pUIOfflineKingMain!.TextOf("textmain_half_up"));

        // Then the nation elects another by itself.
        OpenMenu(client);
        client.Click("btn00");
        client.Until(() => Main.m_pUIOfflineKingMain!.TextOf("textmain_half_down").StartsWith("There is no election now.", StringComparison.Ordinal));
        client.Picture("king/no-election");
        client.Click("btn01");
        client.Click("btn03");
        UntilTold(client, "There is no vote now. Ask the registrar when.");
        Assert.False(Main.m_pUIKingVote25!.m_bVisible);
        UntilChat(client, "OdoWeir stands for election.");
        // Three minutes of waiting bring the next stage. No command is given, so the kingdom's own
        // clock is what is tested.
        client.Wait(180);
        UntilChat(client, "The nominations are closed.");
        client.Wait(180);
        UntilChat(client, "OdoWeir is king, with ");
        Assert.Equal(ElectionStage.None, client.Server.World.Kingdoms.Of(2).Stage);
    }

    /// <summary>
    /// The crown blocks a change of name, and giving it up clears the way. The same request is made
    /// before and after, so that the crown is the one thing that differs.
    /// </summary>
    [Fact]
    public void A_king_who_wants_another_name_lays_down_the_crown()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var kingdom = client.Server.World.Kingdoms.Of(2);
        // The purse holds the whole fee, so a refusal cannot come from want of money.
        client.OnServer.Character.Money = NameChanges.Fee;
        kingdom.Crown(client.OnServer.Character);
        AskForName();
        UntilTold(client, "The King cannot change the name.");
        UntilChat(client, "A king can lay down the crown: ask the registrar, \"The king must go\".");
        OpenMenu(client);
        client.Click("btn02");
        client.Click("btn00");
        client.Until(() => client.Message != null);
        client.Picture("king/laid-down");
        client.Answer("Give up the crown?", "Btn_Yes");
        UntilChat(client, "Tilda has laid down the crown.");
        // Both sides must forget the reign: the kingdom its king's name and the character its
        // Reign.
        Assert.Equal(("", null), (kingdom.King, client.OnServer.Character.Reign));
        AskForName();
        client.Until(() => Main.m_pUINameChange!.m_bVisible);

        void AskForName()
        {
            client.TalkTo(NpcSteps.ClassMaster);
            client.Pick("I want another name (1,000 Crell).");
        }
    }

    /// <summary>
    /// Stages pass while Tilda is at the character list. On her return the chat tells the news, and
    /// letters tell her that she was elected and later that she lost the crown.
    /// </summary>
    [Fact]
    public void Who_was_away_hears_what_his_nation_decides_and_whether_he_is_king()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // The character is taken once and kept, because the letters are read from it after she has
        // left and come back.
        var (kingdoms, kingdom, tilda) = (client.Server.World.Kingdoms, client.Server.World.Kingdoms.Of(2), client.OnServer.Character);
        kingdoms.MoveOn(kingdom);
        // One vote given by hand is enough to win, as nobody else stands in this election.
        kingdom.Candidates.Add(new(tilda, "", isResident: false) { Votes = 1 });
        Miss(() => kingdoms.MoveOn(kingdom));
        UntilChat(client, "The nominations are closed. Everybody may vote at the registrar's.");
        Miss(() => kingdoms.MoveOn(kingdom));
        Assert.StartsWith("You were elected king.", Assert.Single(tilda.Letters).Text);
        // A whole second election passes in one absence: it opens, Odo enters with one vote, the
        // nominations close and the count crowns him.
        Miss(() =>
        {
            kingdoms.MoveOn(kingdom);
            kingdom.Candidates.Add(new(new Character { Name = "Odo", Race = 12, Class = 201, Face = 1, Hair = 0 }, "", isResident: true) { Votes = 1 });
            kingdoms.MoveOn(kingdom);
            kingdoms.MoveOn(kingdom);
        });
        // The newest letter is the first in the list. It is checked by its end, which is Turkish,
        // while the earlier one was checked by its English beginning.
        Assert.EndsWith("artık kral değilsin.", tilda.Letters[0].Text);
        client.Click("btn_mail");
        client.Wait(1);
        client.Picture("king/letters");

        // Leaves the world, lets the decision fall and comes back. The decision must run between
        // the two steps, or the player would hear of it at once.
        void Miss(Action decision)
        {
            client.BackToCharacters();
            decision();
            client.StartSelected();
            client.UntilInWorld();
        }
    }

    /// <summary>
    /// Feeds the client messages that announce more than they hold, or that come unasked, and then
    /// looks at what it shows and sends. The later steps use what the earlier messages left behind,
    /// such as the nominees Bob and Cleo.
    /// </summary>
    [Fact]
    public void Lists_that_lie_and_late_answers_do_no_harm()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var ballot = KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Candidates);
        // The count says 200, yet the message ends after Cleo's name, before her clan. Both names
        // that arrived are kept and no empty ones follow.
        client.Hear(ballot.I16(1).U8(200).U8(1).Text8("Bob").Text8("Eelers").U8(2).Text8("Cleo"));
        Assert.Equal(["Bob", "Cleo"], Main.m_OfflineKingNominees);
        client.Hear(KingCode.Of(KingCode.Election, KingCode.Board).U8(2).U8(1).I16(1).U8(255).Text8("Bob"));
        Assert.Equal(["Bob"], Main.m_OfflineKingBoardNames);
        client.Hear(KingCode.Of(KingCode.Impeachment, KingCode.Situation).I16(1).U8(1).U8(9).Text8("Bob"));
        client.Answer("Impeachment proposals 1 / 0: Bob");
        // The 3 becomes the number needed, and the number of proposals, which is missing, reads as
        // 0: "(0 / 3)".
        client.Hear(KingCode.Of(KingCode.Impeachment, KingCode.Propose).I16(1).U8(3));
        // The length says 999 where 8 bytes follow, and the text that is there is still shown. The
        // first row is empty because nobody's pledge was asked for, and the blank line stays a row
        // of its own.
        client.Hear(KingCode.Of(KingCode.Election, KingCode.Board).U8(2).U8(2).I16(1).U16(999).Bytes("One\n\nTwo"u8));
        Assert.Equal(["", "One", "", "Two"], COfflineUI.Find<CQ7UIList>(Main.m_pUIOfflineKingBoard, "list_board")!.m_ListString.Select(row => row.m_szString));
        client.Hear(KingCode.Of(KingCode.Command, KingCode.RoyalOrder).I16(-1));
        Assert.Equal(["Impeachment proposed (0 / 3).", "Only the king may do that."], client.InfoLines[^2..]);
        // The messages above were not asked for, so they may fill these windows but must not open
        // them.
        Assert.False(Main.m_pUIOfflineKingMain!.m_bVisible || Main.m_pUIKingVote25!.m_bVisible || Main.m_pUIOfflineNationTax!.m_bVisible);

        // Without this window the candidates are shown in the older list, whose own buttons are
        // tried next.
        Main.m_pUIKingVote25 = null;
        client.Hear(PacketWriter.Of(Packets.WIZ_KING).U8(KingCode.Menu).U8(0));
        client.Click("btn01");
        Assert.Contains("78010401", client.SentBy(() => client.Click("btn03")).Split(' ')); // besides what is sent now and then
        // Picks the second row, Cleo, from the nominees that the first message left.
        client.Click("btn01");
        Assert.True(COfflineUI.Find<CQ7UIButton>(Main.m_pUIOfflineKingList, "btn01")!.CheckOn25);
        client.Click("btn_agree");
        client.Answer("Do you vote for Cleo?", "Btn_No");
        client.Click("btn_close");

        client.Hear(KingCode.Of(KingCode.Tax, KingCode.AskRate).I16(1).I32(-3));
        Assert.Equal("7", Main.m_pUIOfflineNationTaxRate!.TextOf("text_money"));
        // Five steps up from 7 would be 12, but the message ends in 0A, which is 10: the rate
        // stops there.
        for (var i = 0; i < 5; i++)
            client.Click("btn_up");
        Assert.Equal("7803040A", client.SentBy(() => client.Click("btn_ok")));

        // Five calls send two messages. The 300 is cut to FF, 255, the most that its byte can
        // hold, while an experience of 0 and an order without words send nothing.
        Assert.Equal("780402FF 780402FF", client.SentBy(() =>
        {
            Main.ParseChattingCommand("/experience 300");
            Main.KingExpEvent25(300);
            Main.KingExpEvent25(0);
            Main.ParseChattingCommand("/royalorder");
            Main.KingRoyalOrder25("  ");
        }));
        var order = client.SentBy(() => Main.ParseChattingCommand("/royalorder one two three four five " + new string('x', 300)));
        // The first 56 hex digits are 4 bytes of head and 24 of text. The words keep their spaces,
        // so the command takes the whole rest of the line.
        Assert.Equal("780406FF" + Convert.ToHexString("one two three four five "u8), order[..56]);
        // The 324 characters typed are cut to 255, since the length travels in one byte. With the
        // 4 bytes of head that makes 259 bytes, two hex digits for each.
        Assert.Equal(2 * (4 + 255), order.Length);
    }

    /// <summary>
    /// The vote that is sent must be for the name in the box, whatever was pressed while the box
    /// stood open. The expected bytes are the head, the length of the name and the name in ASCII.
    /// </summary>
    [Fact]
    public void A_yes_is_for_the_candidate_whom_the_box_names()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var ballot = KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Candidates);
        client.Hear(ballot.I16(1).U8(2).U8(1).Text8("Bob").Text8("Eelers").U8(2).Text8("Cleo").Text8(""));
        Main.KingVote25(0, readsPledge: false);
        // Reading Cleo's pledge moves the choice to her while the box still asks about Bob, and
        // the yes must stay Bob's.
        Main.KingVote25(1, readsPledge: true);
        Assert.Equal("7801040203" + "426F62", client.SentBy(() => client.Answer("Do you vote for Bob?", "Btn_Yes")));

        // A second question takes the place of the first.
        Main.KingVote25(0, readsPledge: false);
        // Three questions come in a row, and the last one counts. No box may be left behind after
        // it, which the check for null proves.
        Main.KingNominate25("Dora");
        Main.KingVote25(1, readsPledge: false);
        Assert.Equal("7801040204" + "436C656F", client.SentBy(() => client.Answer("Do you vote for Cleo?", "Btn_Yes")));
        Assert.Null(client.Message);
    }

    /// <summary>
    /// A pledge is a player's text, so its size tag must appear as plain letters, and long lines
    /// must be broken to the width of the list.
    /// </summary>
    [Fact]
    public void A_long_pledge_stands_whole_on_the_board_and_orders_nothing()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        CGameProcMain.OfflineOpen(Main.m_pUIOfflineKingBoard);
        // The name of the pledge's owner becomes the first row, hence "Bob " before the pledge in
        // the comparison.
        Main.m_szKingBoardReading25 = "Bob";
        var pledge = "<size=90>Dry feet</size> for everybody, " + string.Concat(Enumerable.Repeat("new planks for the long jetty, ", 5)) + "and soup.";
        client.Hear(KingCode.Of(KingCode.Election, KingCode.Board).U8(2).U8(2).I16(1).Text16(pledge));
        client.Step(2);
        client.Picture("king/board");
        var list = COfflineUI.Find<CQ7UIList>(Main.m_pUIOfflineKingBoard, "list_board")!;
        // Joining the rows with single spaces gives the pledge back, which shows that lines break
        // at spaces and that no word is lost.
        Assert.Equal("Bob " + pledge, string.Join(' ', list.m_ListString.Select(row => row.m_szString)));
        Assert.All(list.m_ListString, row => Assert.InRange(row.GetStringRealWidth(row.m_szString!), 0, list.GetWidth()));
    }

    /// <summary>
    /// Tries the king's rights in turn: tribute, tax rate, introduction and commands. The steps
    /// build on each other; for instance, the tribute must be collected before the window can say
    /// that there is none.
    /// </summary>
    private static void Rule(WholeClient client)
    {
        // Taken before the collecting, because the purse is compared with it plus 50,000
        // afterwards.
        var money = BagPlay.Me.m_InfoExt.iGold;
        client.TalkTo(Registrar);
        client.Pick("Show me the treasury.");
        client.Until(() => Main.m_pUIOfflineNationTax!.m_bVisible);
        client.Click("btn_checktax");
        Assert.Equal("The treasury holds 100,000,000 Crell.", client.InfoLines[^1]);
        client.Picture("king/treasury");
        // Answered with no, so the tribute must still be there for the collecting that follows.
        client.Click("btn_tribute");
        client.Picture("king/tribute");
        client.Click("Btn_No");
        client.Click("btn_taxcollection");
        client.Answer("Do you collect your tribute of 50,000 Crell?", "Btn_Yes");
        client.Until(() => BagPlay.Me.m_InfoExt.iGold == money + 50_000);
        client.Click("btn_tribute");
        UntilTold(client, "There is no tribute to give.");
        client.Click("btn_taxcollection"); // nor to collect
        Assert.Null(client.Message);
        client.Click("btn_taxchange");
        client.Until(() => Main.m_pUIOfflineNationTaxRate!.m_bVisible);
        // One step up from the starting rate of 5, which gives the 6 below.
        client.Click("btn_up");
        client.Picture("king/rate");
        client.Click("btn_ok");
        UntilTold(client, "The tax rate is now 6.");

        client.TalkTo(Registrar);
        client.Pick("Show me the treasury.");
        client.Until(() => Main.m_pUIOfflineNationTax!.m_bVisible);
        client.Click("btn_introduce");
        client.Until(() => Main.m_pUIOfflineKingRegist!.m_bVisible);
        // These are 257 characters, and the server's notice must end at LongestIntroduction.
        client.Type("Tilda. " + new string('x', 250));
        client.Click("btn_write");
        client.Until(() => client.Server.World.Kingdoms.Of(2).Notice.Length == KingCode.LongestIntroduction);

        client.Say("/royalorder Dry feet for everybody, at once!");
        UntilTold(client, "Dry feet for everybody, at once!");
        // The dot is taken as a mark for thousands, so 1,000 Crell are given and not 1.
        client.Say("/prize OdoWeir 1.000");
        UntilChat(client, "The king gives OdoWeir 1,000 Crell.");
        client.Say("/prize BrennaTurf 700");
        UntilTold(client, "Nobody of your nation is here by that name.");
        client.Say("/rain 60");
        client.Until(() => client.OnServer.Zone.Weather.Kind == 2);
        client.Say("/experience 50");
        UntilChat(client, "The king wills it: 50% more experience for half an hour.");
        // With 50% more, a gain of 100 becomes 150.
        Assert.Equal(150ul, client.Server.World.Kingdoms.WithLesson(client.OnServer, 100));
    }

    /// <summary>
    /// A double click must send one king message, or the player would be asked or answered twice.
    /// Other packets may go out meanwhile, so the ones sent are filtered by their opcode.
    /// </summary>
    private static void AsksOnce(WholeClient client, CQ7UIBase button)
    {
        Assert.Single(client.SentBy(() => client.DoubleClick(button)).Split(' '), sent => sent.StartsWith($"{Packets.WIZ_KING:X2}", StringComparison.Ordinal));
        client.Click(button); // the server has heard nothing yet
    }

    private static void OpenMenu(WholeClient client)
    {
        // Closed first, so that the wait below cannot be met by a window still open from before.
        CGameProcMain.OfflineClose(Main.m_pUIOfflineKingMain);
        client.TalkTo(Registrar);
        client.Pick("About the crown.");
        client.Until(() => Main.m_pUIOfflineKingMain!.m_bVisible);
    }

    /// <summary>
    /// Enters a name as a player would and answers the question. The told line is the server's
    /// answer and has to be the newest info line.
    /// </summary>
    private static void Nominate(WholeClient client, string name, string told)
    {
        if (!Main.m_pUIOfflineKingNominate!.m_bVisible)
            client.Click("btn00");
        // The field may still hold the name of the last attempt, and typing would add to it.
        COfflineUI.Find<CQ7UIEdit>(Main.m_pUIOfflineKingNominate, "edit_id")!.SetString("");
        client.Click("edit_id");
        client.Type(name);
        client.Strike(Key.Enter);
        client.Answer($"Do you nominate {name}?", "Btn_Yes");
        UntilTold(client, told);
    }

    /// <summary>
    /// Looks at the newest info line alone, so a line that came earlier and was followed by another
    /// does not count.
    /// </summary>
    private static void UntilTold(WholeClient client, string line) => client.Until(() => client.InfoLines.LastOrDefault() == line, line);

    /// <summary>
    /// Searches the whole chat so far for a part of a line. A text that was said before is found at
    /// once, so wait for words that are new in the test.
    /// </summary>
    private static void UntilChat(WholeClient client, string line) =>
        client.Until(() => client.ChatLines.Any(said => said.Contains(line, StringComparison.Ordinal)), line);
}
