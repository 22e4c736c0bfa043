/*
 * Follows a change of name from the class master's talk to everything that refers to the old name.
 * Most tests use Talk, in which the client plays Tilda and Bob is a second player who acts by
 * packets. The usual path is to pay the fee, pick the wish, enter a name, confirm it in the check
 * window and wait for the done window. Around it the tests cover the reasons for a refusal and
 * what has to follow the name, such as tags, settings, friends, letters and votes. Client.Until
 * waits for a result, so a plain assert belongs only after such a wait.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class NameChangeTests
{
    private const string Wish = "I want another name (1,000 Crell).";

    [Fact]
    public void The_class_master_gives_a_free_name_for_his_fee()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var main = talk.Main;
        var own = talk.Own;
        // One coin short of the fee, so the wish is refused before any window opens.
        own.Character.Money = NameChanges.Fee - 1;
        client.TalkTo(NpcSteps.ClassMaster);
        client.Pick(Wish);
        talk.UntilTold(OfflineUI.Text(7670));

        // Now she has the fee and 5 coins more, and these 5 must be left at the end.
        own.Character.Money += 6;
        client.TalkTo(NpcSteps.ClassMaster);
        client.Pick(Wish);
        client.Until(() => main.m_pUINameChange!.m_bVisible);
        // A name with a blank inside is stopped in the client: no packet leaves, only a line of
        // information appears.
        Assert.False(client.Sends(Packets.WIZ_NAME_CHANGE, () => client.Enter("Til da")));
        Assert.Contains(OfflineUI.Text(7654), client.InfoLines);
        // This name gets as far as the check window and is refused only after it is confirmed,
        // although it differs from Bob's in its capital.
        client.Enter("bob");
        talk.Click(main.m_pUINameCheck!, "btn_ok");
        talk.UntilTold(OfflineUI.Text(7620));

        // From here to the HUD position, things are stored while she is still Tilda. They have to
        // be in place before the change, or AssertKept would have nothing to find.
        own.Character.Tag = new NameTag("Reed", 9, 8, 7);
        TagsLink.AskForAll();
        // Without this wait, the tag seen on Mathilda later could be one that had only just
        // arrived, not one that moved with her.
        client.Until(() => COffline2622Tags.Decorate("Tilda") == "[Reed] Tilda");
        COffline2622Whisper.BlockName("Odo");
        talk.OtherWhispers("Well met");
        COption25.SetText(COffline2622Genie.OptKey("Range"), "77");
        COption25.SetText(COffline2622HotkeyBar.CountKey(), "2");
        CHudPos25.SetPos(CHudPos25.INFO, "L,12,T,34");
        client.Click("btn_hide");
        main.m_pUINameChange!.Open();
        // The blanks around the name are typed on purpose; she is called Mathilda without them.
        client.Type(" Mathilda ");
        client.Picture("names/entry");
        client.Enter("");
        client.Picture("names/check");
        talk.Click(main.m_pUINameCheck!, "btn_ok");
        client.Until(() => main.m_pUINameDone!.m_bVisible);
        client.Picture("names/done");
        client.Until(() => COffline2622Tags.Decorate("Mathilda") == "[Reed] Mathilda");
        Assert.Equal("Tilda", COffline2622Tags.Decorate("Tilda")); // whoever is called so now
        Assert.Equal(("Mathilda", "Mathilda", 5), (CGameBase.s_pPlayer!.IDString(), own.Character.Name, CGameBase.s_pPlayer.m_InfoExt.iGold));
        AssertKept();
        // The restart shows that the settings were stored under the new name and did not just
        // remain in memory.
        client.Restart();
        client.EnterWorld("Mathilda");
        Assert.Equal("Mathilda", CGameBase.s_pPlayer!.IDString());
        AssertKept();

        // Runs before and after the restart. The option keys are asked for anew each time, so they
        // are those of whoever is playing then.
        static void AssertKept()
        {
            Assert.True(COffline2622Whisper.IsBlocked("Odo"));
            Assert.Equal(["Well met"], CPmGecmis25.Satirlar("Bob", 5).Select(line => line.Metin));
            Assert.Equal(("77", "2"), (COption25.GetText(COffline2622Genie.OptKey("Range"), ""), COption25.GetText(COffline2622HotkeyBar.CountKey(), "")));
            Assert.StartsWith("L,12,T,34", CHudPos25.GetPos(CHudPos25.INFO));
        }
    }

    [Fact]
    public void Nobody_slips_out_of_a_duel_under_a_new_name()
    {
        using var talk = new Talk();
        talk.Own.Character.Money = NameChanges.Fee;
        talk.Client.TalkTo(NpcSteps.ClassMaster);
        // The duel begins between the talk and the pick, so the refusal has to come from a check
        // made at the pick. She has the whole fee, because a lack of money is answered with the
        // same text.
        talk.Own.Opponent = talk.Bob;
        talk.Client.Pick(Wish);
        talk.UntilTold(OfflineUI.Text(7670));
    }

    [Fact]
    public void Under_a_new_name_nobody_is_a_beginner_again()
    {
        // Story and tip are both switched on here, and each is seen and closed once under the old
        // name. Only then does their absence under the new one mean anything.
        using var client = new WholeClient(new ClientSetup { Story = true, Tip = true }).Start();
        var main = client.EnterWorld();
        client.Until(() => COffline2622MainStory.Showing);
        client.Strike(Key.Escape);
        client.Until(() => COffline2622RookieTip.s_pInstance is { m_bVisible: true });
        client.Click("btn_close");
        client.OnServer.Character.Money = NameChanges.Fee;
        client.TalkTo(NpcSteps.ClassMaster);
        client.Pick(Wish);
        client.Until(() => main.m_pUINameChange!.m_bVisible);
        client.Enter("Mathilda");
        client.Click(COfflineUI.Find(main.m_pUINameCheck, "btn_ok")!);
        client.Until(() => CGameBase.s_pPlayer!.IDString() == "Mathilda");
        // Gives the story and the tip time to come back. Checked at once, their absence would
        // prove nothing.
        client.Wait(1);
        Assert.Equal((false, false, true), (COffline2622MainStory.Showing, COffline2622RookieTip.s_pInstance!.m_bVisible, main.m_pUINameDone!.m_bVisible));
    }

    [Fact]
    public void Letters_a_puppet_and_a_block_go_with_the_new_name()
    {
        using var talk = new Talk();
        var (client, world, bob) = (talk.Client, talk.Client.Server.World, talk.Bob);
        // Bob needs money, goods in slot 20 and puppet time on the server before his packets can
        // send the letter and open the stall.
        world.Bags.GiveMoney(bob, 10_000);
        world.Bags.AddAt(bob, 20, world.Bags.Make(BagPlay.Claw, 3));
        bob.Character.Puppet = new PuppetStall { Seconds = 600 };
        talk.Other.Send(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(Post.Family).U8(Mail25.LETTER_SEND).Text8("Tilda").Text8("Eels").U8(1).Text8("They run."));
        talk.Other.Send(Stalls.Message(Packets.MERCHANT_OPEN));
        talk.Other.Send(Stalls.Message(Packets.MERCHANT_ITEM_ADD).U32(BagPlay.Claw).U16(3).U32(7).U8(20).U8(0).Skip(2));
        talk.Other.Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket).Text16("Claws"));
        client.Until(() => talk.Main.m_OfflineStalls.Count == 1);
        // The puppet's id is noted before the change. The stall must have the same id afterwards
        // and must not appear a second time.
        var puppet = talk.Main.m_OfflineStalls.Keys.Single();

        COffline2622Whisper.BlockName("Bob");
        // The change is carried out on the server's objects directly, without master or fee: first
        // the name itself, then what refers to it, then Bob is shown anew to those around him.
        bob.Character.Name = "Robert";
        world.Names.GiveUp("Bob", "Robert");
        Surroundings.ShowAnew(bob);
        client.Until(() => COffline2622Whisper.IsBlocked("Robert"));
        client.Until(() => CGameProcMain.UPCName25(puppet) == "Robert");
        // A doubled stall might arrive late, so some time passes before the stalls are compared.
        client.Wait(2);
        client.Picture("names/puppet");
        Assert.Equal([puppet], talk.Main.m_OfflineStalls.Keys);
        talk.Main.m_pUIMailBox25!.Open25(CUIMailBox25.TAB_NEW);
        // The letter was sent while he was Bob, so its sender must have been renamed in the post.
        client.Until(() => talk.Main.m_pUIMailBox25.m_Letters is [{ Sender: "Robert" }]);
    }

    [Fact]
    public void Neither_a_lost_election_nor_anothers_report_keeps_a_name()
    {
        using var talk = new Talk();
        var (client, own) = (talk.Client, talk.Own);
        var (kingdoms, kingdom) = (client.Server.World.Kingdoms, client.Server.World.Kingdoms.Of(own));
        // Each MoveOn takes the election one stage further: to the nominations, to the ballot, and
        // at last to the king.
        kingdoms.MoveOn(kingdom);
        CGameProcMain.Send(KingCode.Of(KingCode.Election, KingCode.Nominate).Text8("Bob"));
        talk.Other.Send(KingCode.Of(KingCode.Election, KingCode.Nominate).Text8("Tilda"));
        client.Until(() => kingdom.Candidates.Count == 2);
        kingdoms.MoveOn(kingdom);
        // Bob's vote for himself is the only one, which makes him king and leaves Tilda the loser.
        talk.Other.Send(KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Vote).Text8("Bob"));
        client.Until(() => kingdom.Voters.Count == 1);
        // Enough for exactly three changes: Second, Third and Fourth. The refused requests in
        // between must cost nothing.
        own.Character.Money = 3 * NameChanges.Fee;
        // She is still a candidate here, and that alone keeps her name.
        Ask();
        talk.UntilTold(OfflineUI.Text(7670)); // and not that she is king
        kingdoms.MoveOn(kingdom);
        Assert.Equal("Bob", kingdom.King);
        TakeName("Second");

        using var accused = new Player(client.Server);
        accused.Enter("ada", "Ada");
        // This report is against Ada. Tilda only votes on it, so it must not hold her name, but
        // her vote has to be listed under each new one.
        talk.Other.Send(ReportCode.Of(ReportCode.File).Text8("Ada").Text8("Idles"));
        talk.OtherGets(Packets.WIZ_REPORT, ReportCode.File);
        client.Say("/sheriff");
        var list = talk.Main.m_pUISheriffList25!;
        client.Until(() => list.m_Rows.Count == 1);
        talk.Click(list, "text_user0");
        talk.Click(list, "btn_doing2");
        client.Until(() => list.m_Rows[0].YesNames.Contains("Second"));
        list.SetVisible(false);
        TakeName("Third");
        client.Say("/sheriff");
        client.Until(() => list.m_Rows[0].YesNames.Contains("Third"));
        list.SetVisible(false);

        // Now the report is against herself, and the next request must be refused.
        talk.Other.Send(ReportCode.Of(ReportCode.File).Text8("Third").Text8("Idles"));
        talk.OtherGets(Packets.WIZ_REPORT, ReportCode.File);
        Ask();
        // The first such line is from the election and still stands among the others, so only a
        // second one proves this refusal.
        client.Until(() => client.InfoLines.Count(line => line == OfflineUI.Text(7670)) == 2);
        // An hour later on the server the report no longer holds her name.
        client.ServerTime += TimeSpan.FromHours(1);
        TakeName("Fourth");

        void Ask()
        {
            client.TalkTo(NpcSteps.ClassMaster);
            client.Pick(Wish);
        }

        // Goes the whole way from the talk to the done window, so it needs the fee and a name that
        // nothing holds.
        void TakeName(string name)
        {
            Ask();
            client.Until(() => talk.Main.m_pUINameChange!.m_bVisible);
            client.Enter(name);
            talk.Click(talk.Main.m_pUINameCheck!, "btn_ok");
            client.Until(() => talk.Main.m_pUINameDone!.m_bVisible);
            Assert.Equal(name, own.Character.Name);
            // If the done window stayed open, the next call would take it for its own answer.
            talk.Main.m_pUINameDone!.SetVisible(false);
        }
    }

    /// <summary>
    /// The old name counts only as a whole piece of the key after a dot, in the middle or at the
    /// end. Tildas is a longer word, and a bare Tilda has nothing before it, so both give null.
    /// </summary>
    [Theory]
    [InlineData("HotkeyBar.Tilda.2", "HotkeyBar.Mathilda.2")]
    [InlineData("VelquorHud.btn_menu.Tilda", "VelquorHud.btn_menu.Mathilda")]
    [InlineData("HotkeyBars_Tildas", null)]
    [InlineData("Tilda", null)]
    public void A_key_with_the_old_name_has_one_with_the_new(string key, string? expected) => Assert.Equal(expected, KeptByName.KeyFor(key, "Tilda", "Mathilda"));

    [Fact]
    public void Another_player_sees_the_new_name_and_keeps_his_friend()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var bob = talk.Bob;
        var friends = talk.Main.m_pUIVar.m_pPageFriends;
        // Standing before the master first makes her place a spot near him, and Bob is then sent
        // there. He can thus address the master and is seen by her client.
        var master = client.StandBefore(NpcSteps.ClassMaster);
        client.Server.World.Travel.Send(bob, bob.Zone, talk.Own.Place);
        talk.See(bob);
        friends.MsgSend_Add25("Bob");
        client.Until(() => friends.Names25 is ["Bob"]);

        bob.Character.Money = NameChanges.Fee;
        talk.Other.Send(PacketWriter.Of(Packets.WIZ_NPC_EVENT).U8(1).I32(master.IDNumber()).I32(-1));
        talk.Other.Send(NameChange.Of(NameChange.Character).Text16("Robin"));
        client.Until(() => CGameProcMain.UPCName25(bob.Id) == "Robin");
        client.Until(() => friends.Rows25 == "Robin:on,#1 / 24");
        // The friend must have the new name in the stored account too, not only in the open
        // window.
        Assert.Equal(["Robin"], client.Server.KeptAccounts.Find(WholeClient.Account)!.Characters[0]!.Friends);

        // The same name in other letters is a new one, too, but not in the same
        bob.Character.Money = 2 * NameChanges.Fee;
        // Both requests are sent in a row. The first turns Robin into ROBIN for one fee; the
        // second asks for the name he already has and is not charged, so one of his two fees is
        // left.
        foreach (var name in (string[])["ROBIN", "ROBIN"])
            talk.Other.Send(NameChange.Of(NameChange.Character).Text16(name));
        client.Until(() => CGameProcMain.UPCName25(bob.Id) == "ROBIN");
        client.Until(() => friends.Rows25 == "ROBIN:on,#1 / 24");
        Assert.Equal(NameChanges.Fee, bob.Character.Money);
    }

    [Fact]
    public void A_clan_is_renamed_without_a_question_and_never_by_mistake()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        HearOfClan(NameChange.Open);
        // The last four bytes are the letters of Reed, and 0400 before them is their count, low
        // byte first. The byte 10 marks a clan; in a character's message below, 00 stands there.
        Assert.Contains("6E100400" + "52656564", client.SentBy(() => client.Enter("Reed")));
        client.Hear(NameChange.Of(NameChange.Clan).U8(NameChange.ClanChanged).Text16("Reed"));
        Assert.Equal(("Reed", "Clan name changed: Reed"), (CGameBase.s_pPlayer!.m_InfoExt.szKnights, client.InfoLines[^1]));

        // A cancelled entry must leave nothing behind: the next answer has to open the window
        // again.
        HearOfClan(NameChange.Open);
        client.Click(COfflineUI.Find(main.m_pUINameChange, "btn_cancel")!);
        HearOfClan(NameChange.Open);
        Assert.True(main.m_pUINameChange!.m_bVisible);
        // The same window now turns from the clan to the character. Entering a name must therefore
        // send nothing until the check window is confirmed, and then as a character's request.
        client.Hear(NameChange.Of(NameChange.Open));
        Assert.False(client.Sends(Packets.WIZ_NAME_CHANGE, () => client.Enter("Own")));
        Assert.Equal("6E000300" + "4F776E", client.SentBy(main.m_pUINameCheck!.OnOk!));

        // Two openings with no entry between them end in the line about the scroll. The answer
        // about the king adds its own, so the last two lines are compared in this order.
        HearOfClan(NameChange.Open);
        HearOfClan(NameChange.Open);
        client.Hear(NameChange.Of(NameChange.IsKing));
        Assert.Equal(["You need a Clan Name Scroll.", "The King cannot change the name."], client.InfoLines[^2..]);

        // Plays the server's answer to the client directly, without a clan or a scroll on the
        // server.
        void HearOfClan(byte result)
        {
            client.Hear(NameChange.Of(NameChange.Clan).U8(result));
            client.Step(2);
        }
    }
}
