/*
 * Runs a client that plays Tilda against the practice server, with Bob as a second player whose
 * packets the tests write themselves. A party comes about by FoundParty, through an invitation and
 * a yes, or by TryJoin on the server, whose first argument leads. UntilParty waits until the
 * client lists exactly the given names in order, the leader first, and without names until the
 * list is empty. What Hear feeds in reaches the client alone, and the server knows nothing of it.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class PartyTests
{
    /// <summary>
    /// A resident of the lively world, who accepts an invitation without a test answering for him.
    /// </summary>
    private const string Odo = "OdoWeir";

    [Fact]
    public void The_classic_list_shows_health_and_rank_and_chooses_a_member()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var list = talk.Main.m_pUIPartyOrForce;
        var bob = talk.Bob;
        // The list is emptied and loaded anew in the same object, so the game keeps filling it in
        // its classic layout.
        list.Release();
        list.From(@"UI\re_party_classic.uif").AtRightEdge(200);
        talk.FoundParty();
        // FoundParty has made Bob the target, so the target is cleared first. Otherwise the check
        // below would hold even if the click on the row did nothing.
        talk.Main.TargetSelect(-1, false);
        talk.Click(list, "Area_1");
        Assert.Equal((1, bob.Id), (list.m_iIndexSelected, CGameBase.s_pPlayer!.m_iIDTarget));

        client.Server.World.Fights.Damage(talk.Own, bob, bob.Health / 2);
        // Half of his health is gone, so the bar must settle near 0.5. The bounds leave room
        // around it but exclude both an empty bar and a full one.
        client.Until(() => COfflineUI.Find<CQ7UIProgress>(list, "progress_hp_1")!.Ratio25 is > 0 and < .7f);
        list.OfflineMemberRankSet(bob.Id, 7);
        client.Until(ShowsVioletMark);
        talk.Other.Dispose();
        talk.UntilParty();
        Assert.False(list.m_bVisible);

        // Looks ten pixels to the left of the name and six below its top. Violet means blue above
        // 200 and red more than 20 above green: (150, 80, 230) passes, while white fails because
        // its red and green are equal. Each call takes a new picture, so Until can wait for the
        // drawing.
        bool ShowsVioletMark()
        {
            var name = COfflineUI.Find(list, "static_name_1")!.m_rcRegion;
            using var picture = client.Look("party/classic-list");
            var dot = picture.GetPixel(name.left - 10, name.top + 6);
            return dot.Blue > 200 && dot.Red > dot.Green + 20;
        }
    }

    [Fact]
    public void Who_waits_for_his_first_companion_reads_that_there_is_no_party_to_leave()
    {
        using var talk = new Talk();
        talk.Main.MsgSend_PartyOrForceCreate(Talk.OtherName);
        // The list opens as soon as she has invited somebody, with no party behind it. Bob gives
        // no answer in this test, so leaving has nothing to leave.
        talk.Client.Until(() => talk.Main.m_pUIPartyOrForce.m_bVisible);
        talk.Client.Wait(1);
        talk.Click(talk.Main.m_pUIPartyOrForce, "btn_party");
        talk.Click(talk.Main.m_pUIPartyOrForce, "btn_out");
        Assert.Equal("There is no party yet: your invitation has not been answered.", talk.Client.InfoLines[^1]);
    }

    [Fact]
    public void The_mark_over_a_leader_goes_with_the_lead()
    {
        using var talk = new Talk();
        var bob = talk.See(talk.Bob);
        talk.FoundParty();
        Assert.False(bob.PartiLideri82());
        talk.Main.MsgSend_PartyPromote25(bob.IDNumber());
        talk.Client.Until(bob.PartiLideri82);
        Assert.False(CGameBase.s_pPlayer!.PartiLideri82());

        // The client is told that Bob goes and comes again while the server still has him in
        // place. His figure is made anew, so the mark must be restored from what the client knows
        // of the party, and the variable must be fetched again.
        talk.Client.Hear(Surroundings.Leaving(talk.Bob));
        talk.Client.Step();
        talk.Client.Hear(Surroundings.Entering(talk.Bob));
        Assert.True((bob = talk.See(talk.Bob)).PartiLideri82());
        talk.Main.MsgSend_PartyOrForceLeave();
        // Two members are the least a party can have, so Tilda's leaving ends it and the mark must
        // go from Bob, too.
        talk.Client.Until(() => !bob.PartiLideri82());
    }

    [Fact]
    public void The_options_refuse_invitations_trades_and_whispers_without_a_question()
    {
        using var talk = new Talk();
        talk.See(talk.Bob);
        foreach (var option in new[] { "UserOption/Party", "TradeState/Use", "UserOption/Whisper" })
            COption25.Set(option, 1);

        talk.Other.Send(Party.Message(Packets.PARTY_CREATE).Text16("Tilda").U8(0));
        talk.UntilTold("A party invitation was rejected (Quenby Helper option).");
        // Bob must get a real refusal, -1 for the party and 0 for the trade below, so that he does
        // not wait for an answer that nobody was asked for.
        Assert.Equal(-1, talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_INSERT).read_short());
        talk.Other.Send(Trades.Message(Packets.EXCHANGE_REQ).U16(talk.Own.Id));
        talk.UntilTold("A trade request was declined (Quenby Helper option).");
        Assert.Equal(0, talk.OtherGets(Packets.WIZ_EXCHANGE, Packets.EXCHANGE_AGREE).read_short());
        talk.OtherWhispers("Are you there?");

        // Null stands for no message box and no invitation window. The options have to answer
        // before a window is made, not close it afterwards.
        Assert.Equal((null, null, false), (talk.Client.Message, COffline2622PartyAccess.s_pInstance, COffline2622Whisper.IsOpen("Bob")));
    }

    [Fact]
    public void A_leader_who_only_wants_to_leave_is_asked_before_the_party_ends_for_all()
    {
        using var talk = new Talk();
        talk.FoundParty();
        talk.Main.TargetSelect(-1, false);
        talk.Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        // The old party would satisfy UntilParty at once, so a second has to pass first. If the
        // command had left without asking, the change would have arrived by then.
        talk.Client.Wait(1);
        talk.UntilParty("Tilda", "Bob");
        talk.Client.Click("Btn_No");

        // With a member as the target it means him.
        talk.See(talk.Bob);
        talk.Main.TargetSelect(talk.Bob.Id, false);
        talk.Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        talk.Client.Until(() => (talk.Client.Find("Text_Message") as CQ7UIString)?.m_szString == "Remove Bob from the party?");
        talk.Client.Click("Btn_No");
        talk.Client.Wait(1);
        talk.UntilParty("Tilda", "Bob");
        talk.Main.TargetSelect(-1, false);
        talk.Client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        talk.Client.Click("Btn_Yes");
        talk.UntilParty();
    }

    [Fact]
    public void Whom_one_has_blocked_asks_in_vain()
    {
        using var talk = new Talk();
        talk.See(talk.Bob);
        // Bob needs a clan of his own, or his invitation into it would fail for another reason
        // than the block.
        talk.Client.Server.World.Clans.Found(talk.Bob, "Herons");
        COffline2622Whisper.BlockName(Talk.OtherName);
        talk.Other.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
        talk.Client.Wait(1);
        // The refusal looks to Bob like an ordinary no. The same holds for the trade and the clan
        // below, so he does not learn from the codes that he is blocked.
        Assert.Equal(-1, talk.OtherGets(WIZ_PARTY, PARTY_INSERT).read_short());
        talk.Other.Send(Trades.Message(EXCHANGE_REQ).U16(talk.Own.Id));
        talk.Client.Wait(1);
        Assert.Equal(0, talk.OtherGets(WIZ_EXCHANGE, EXCHANGE_AGREE).read_short());
        talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN).U32(talk.Own.Id));
        talk.Client.Wait(1);
        Assert.Equal(ClanResult.TurnedDown, talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN).read_byte());
        Assert.Equal((null, null), (talk.Client.Message, COffline2622PartyAccess.s_pInstance));

        // Nor is he read where strangers talk.
        COffline2622ChatRoom.SendCreate("Weir", "", 4);
        talk.Client.Until(() => COffline2622ChatRoom.CurrentRoom != 0);
        talk.Other.Send(PacketWriter.Of(WIZ_NATION_CHAT).U8(COffline2622ChatRoom.OP_MANUEL).U8(COffline2622ChatRoom.OP_JOIN).U32(COffline2622ChatRoom.CurrentRoom).U8(0).Text16(""));
        talk.OtherSays(Chat.Newcomers, "Trade, now!");
        talk.OtherSays(Chat.Room, "Trade, now!");
        // Bob's own line comes back to him once the server has handed it out, and he sent the one
        // to the newcomers before it. Only after that, and one more second for the client, does
        // the missing text prove that the client left it out.
        while (talk.Other.NextOf(WIZ_CHAT).read_byte() != Chat.Room)
        {
            // until he hears himself in the room
        }
        talk.Client.Wait(1);
        Assert.DoesNotContain(talk.Client.ChatLines, line => line.Contains("Trade, now!", StringComparison.Ordinal));
    }

    [Fact]
    public void Members_are_invited_promoted_expelled_and_leave()
    {
        using var talk = new Talk(isLively: true);
        var (client, list) = (talk.Client, talk.Main.m_pUIPartyOrForce);
        talk.FoundParty();
        // BrennaTurf belongs to the other nation, so the server refuses while the two that follow
        // are accepted.
        PartyMessages.Invite("BrennaTurf");
        talk.UntilTold("Members of one party belong to one nation.");
        PartyMessages.Invite(Odo);
        PartyMessages.Invite("IsaudeFen");
        talk.UntilParty("Tilda", "Bob", Odo, "IsaudeFen");
        talk.OtherSays(Chat.Party, "over here");
        talk.UntilRead("Bob : over here");

        // The selection must not pass to whoever moves up.
        Choose(talk, 2, "btn_out", "party/menu");
        // The party must still have four members after a second, because the expulsion waits for
        // the yes.
        client.Wait(1);
        client.Picture("party/expelling");
        talk.UntilParty("Tilda", "Bob", Odo, "IsaudeFen");
        client.Click("Btn_Yes");
        talk.UntilParty("Tilda", "Bob", "IsaudeFen");
        // IsaudeFen moves up into the row where Odo was selected. If the selection stayed with the
        // row, the next command would hit the wrong member.
        Assert.Null(list.MemberInfoGetSelected());

        client.Say("+zone 71");
        client.Until(() => talk.Own is { Zone.Number: 71, Stage: Stage.Playing });
        talk.UntilParty("Tilda", "Bob", "IsaudeFen");
        Assert.Single(client.InfoLines, line => line == "Bob is in your party now."); // not again in each zone

        Choose(talk, 1, "btn_chief");
        client.Answer("Do you authorize Bob as a Party Leader?", "Btn_Yes");
        talk.UntilParty("Bob", "Tilda", "IsaudeFen");
        client.Step();
        // The lead has moved Bob to the first row, and the star in front of the name shows the
        // leader there.
        Assert.Equal("★ Bob", Q7Lang.Plain(COffline2622Window.Str(list.GetChildByID("Base_Party0"), "str_name")!.m_szString));
        PartyMessages.Invite(Odo);
        Assert.Equal($"{Odo} cannot be invited. In a party only its leader invites.", client.InfoLines[^1]);

        // Sent past the menu, which would not offer it. That the server ignores it shows in the
        // next UntilParty, where IsaudeFen is still listed.
        talk.Main.MsgSend_PartyKick25(talk.VisitorNamed("IsaudeFen").Id); // only a leader may
        // Since the promotion Tilda stands in row 1 herself, so the same button now means leaving
        // and not expelling.
        Choose(talk, 1, "btn_out");
        client.Wait(1);
        client.Picture("party/leaving");
        talk.UntilParty("Bob", "Tilda", "IsaudeFen");
        client.Click("Btn_Yes");
        talk.UntilParty();
        Assert.False(list.m_bVisible);
        // Bob and IsaudeFen remain, which is enough for the party to go on without her.
        Assert.Equal((2, "You are no longer in the party."), (client.Server.World.Parties.Of(talk.Bob)!.Members.Count, client.InfoLines[^1]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_a_member_as_another_leaves_does_not_choose_the_one_who_moves_up(bool byFinger)
    {
        using var talk = new Talk(byFinger ? ClientSetup.Phone : new ClientSetup());
        var (parties, players) = (talk.Client.Server.World.Parties, talk.Client.Server.World.Players);
        using var cleo = talk.Third("Cleo");
        Assert.True(parties.TryJoin(talk.Own, talk.Bob) && parties.TryJoin(talk.Own, players.Named("Cleo")!));
        talk.UntilParty("Tilda", "Bob", "Cleo");
        talk.Client.Wait(1);
        // The control is the row's place on the screen and not a member: first it shows Bob, and
        // after he has left Cleo.
        var row = talk.Main.m_pUIPartyOrForce.GetChildByID("Base_Party1")!;
        talk.Client.Point(row);
        talk.Other.Send(Party.Message(PARTY_REMOVE).U16(talk.Bob.Id));
        talk.UntilParty("Tilda", "Cleo");
        // The pointer has rested on Bob's row since before he left, and the press follows the
        // change without a pause. Such a tap was meant for Bob, so it must choose nobody, and the
        // target stays -1.
        talk.Client.ClickAtOnce();
        Assert.Equal(-1, CGameBase.s_pPlayer!.m_iIDTarget);
        // An ordinary click on the same row, made after the change, means Cleo.
        talk.Client.Click(row);
        Assert.Equal(players.Named("Cleo")!.Id, CGameBase.s_pPlayer.m_iIDTarget);
    }

    [Fact]
    public void The_old_command_bar_removes_the_member_whom_it_has_asked_about()
    {
        using var talk = new Talk();
        var (parties, players) = (talk.Client.Server.World.Parties, talk.Client.Server.World.Players);
        using var cleo = talk.Third("Cleo");
        Assert.True(parties.TryJoin(talk.Own, talk.Bob) && parties.TryJoin(talk.Own, players.Named("Cleo")!));
        talk.UntilParty("Tilda", "Bob", "Cleo");
        // The old bar stands in for the newer taskbar, so the one is hidden and the other shown.
        talk.Main.m_pUITaskbar25!.SetVisible(false);
        talk.Main.m_pUICmd.SetVisible(true);
        talk.Main.TargetSelect(talk.Bob.Id, false);
        talk.Click(talk.Main.m_pUICmd, "btn_disband");
        // The target is taken away while the question is open. The yes must still mean Bob, whose
        // name the question shows, and not fall back to whoever is the target then.
        talk.Main.TargetSelect(-1, false);
        talk.Client.Answer("Bob: remove this player from the party?", "Btn_Yes");
        talk.UntilParty("Tilda", "Cleo");
    }

    [Fact]
    public void The_party_outlives_the_expulsion_of_somebody_who_has_just_left()
    {
        using var talk = new Talk();
        var (parties, players) = (talk.Client.Server.World.Parties, talk.Client.Server.World.Players);
        using var cleo = talk.Third("Cleo");
        Assert.True(parties.TryJoin(talk.Own, talk.Bob) && parties.TryJoin(talk.Own, players.Named("Cleo")!));
        talk.UntilParty("Tilda", "Bob", "Cleo");
        var list = talk.Main.m_pUIPartyOrForce;
        talk.Client.Click(list.GetChildByID("Base_Party1")!);
        // The menu is opened with Bob selected, and he leaves while it is open. The button then
        // has nobody to expel.
        talk.Click(list, "btn_party");
        talk.Other.Send(Party.Message(PARTY_REMOVE).U16(talk.Bob.Id));
        talk.UntilParty("Tilda", "Cleo");
        talk.Click(list, "btn_out");
        talk.Client.Wait(1);
        talk.Client.Picture("party/disbanding");
        // With no member left to mean, the button is about Tilda's own leaving. As she leads, this
        // would end the party for Cleo too, so it must wait for the yes.
        Assert.NotNull(parties.Of(talk.Own));
        talk.Client.Click("Btn_Yes");
        talk.UntilParty();
    }

    [Fact]
    public void An_invitation_is_answered_once_and_a_lost_member_ends_a_party_of_two()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        PartyMessages.Invite("Bob");
        talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        talk.Other.Send(Party.Message(PARTY_PERMIT).U8(0));
        talk.UntilTold("The invitation was turned down.");
        Assert.Empty(talk.PartyNames);

        BobInvites();
        client.Picture("party/invitation");
        // A second invitation arrives while the first is open. It must not replace the window's
        // content but be told in a line; the name with markup and format marks also has to pass
        // without harm.
        client.Hear(Party.Message(PARTY_PERMIT).U32(77).Text16("<b>%s{0}"));
        Assert.Contains("Another party invitation is waiting for your answer.", client.InfoLines);
        client.Wait(1);
        client.Strike(Key.Escape);
        // Escape counts as a no and is sent to Bob, who would otherwise go on waiting.
        Assert.Equal(-1, talk.OtherGets(WIZ_PARTY, PARTY_INSERT).read_short());

        BobInvites();
        client.Click("btn_ok");
        // After the yes, closing the window must send nothing, or the server would get a no for an
        // invitation that is already accepted.
        Assert.Equal("", client.SentBy(COffline2622PartyAccess.s_pInstance!.Close));
        talk.UntilParty("Bob", "Tilda");
        talk.Other.Dispose();
        talk.UntilParty();

        client.Say("+invite");
        client.Until(() => COffline2622PartyAccess.s_pInstance!.m_bVisible);
        client.Click("btn_ok");
        // Somebody else has invited and leads, so Tilda comes second, whoever the first may be.
        client.Until(() => talk.PartyNames is [_, "Tilda"]);

        void BobInvites()
        {
            talk.Other.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
            client.Until(() => COffline2622PartyAccess.s_pInstance?.m_bVisible == true);
        }
    }

    [Fact]
    public void Who_has_healed_since_he_invited_somebody_is_listed_as_he_is()
    {
        using var talk = new Talk();
        var own = CGameBase.s_pPlayer!.m_InfoBase;
        var health = own.iHP;
        // Her health is 1 at the moment of the invitation and restored before Bob accepts. A list
        // that kept the value from the invitation would show 1 and an almost empty bar.
        own.iHP = 1;
        PartyMessages.Invite(Talk.OtherName);
        talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        own.iHP = health;
        talk.Other.Send(Party.Message(PARTY_PERMIT).U8(1));
        talk.UntilParty("Tilda", Talk.OtherName);
        var list = talk.Main.m_pUIPartyOrForce;
        Assert.Equal((health, 1), (list.m_Members[0].iHP, list.GetChildByID("Base_Party0")!.GetChildByID<CQ7UIProgress>("progress_hp")!.Ratio25));
    }

    [Fact]
    public void Who_enters_his_zone_anew_hears_that_the_party_has_ended_meanwhile()
    {
        using var talk = new Talk();
        talk.FoundParty();
        var (own, world) = (talk.Own, talk.Client.Server.World);
        // She is sent into the zone where she already is, so her client is busy entering when the
        // party ends. She must not keep the old list after that.
        world.Travel.Send(own, own.Zone, own.Place, entersAnew: true);
        world.Parties.TakeEnd(own, Packet.Wrap([], 0, 0));
        talk.Client.Until(() => own.Stage == Stage.Playing);
        talk.UntilParty();
    }

    [Fact]
    public void An_invitation_in_vain_is_told_once_and_refused_once()
    {
        using var talk = new Talk();
        var (client, told) = (talk.Client, talk.Client.InfoLines.Count() + talk.Client.ChatLines.Count());
        PartyMessages.Invite("Nobody");
        talk.UntilTold(fmt.format_text_resource(TextResources.IDS_PARTY_INSERT_ERR));
        client.Wait(1);
        // Two lines more in both places together: one for the invitation and one for the refusal.
        // The second of waiting lets a repeated line arrive, which would make it three.
        Assert.Equal(told + 2, client.InfoLines.Count() + client.ChatLines.Count());
    }

    [Fact]
    public void Who_invites_somebody_twice_is_not_refused()
    {
        using var talk = new Talk();
        PartyMessages.Invite(Talk.OtherName);
        PartyMessages.Invite(Talk.OtherName);
        talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        // A refusal of the second invitation would have come within this second. Afterwards Bob's
        // single yes still has to found the party.
        talk.Client.Wait(1);
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_PARTY_INSERT_ERR), talk.Client.InfoLines);
        talk.Other.Send(Party.Message(PARTY_PERMIT).U8(1));
        talk.UntilParty("Tilda", Talk.OtherName);
    }

    [Fact]
    public void An_invitation_stays_while_one_shops_and_goes_when_it_ends()
    {
        using var talk = new Talk();
        var client = talk.Client;
        // A third player is needed because Bob's invitation lapses in this test and another host
        // must be able to follow.
        using var third = new Player(client.Server);
        third.Enter("cleo", "Cleo");
        Invites(talk.Other);
        client.StandBefore(NpcSteps.ClassMaster);
        client.TalkTo(NpcSteps.ClassMaster);
        client.Wait(1);
        client.Picture("party/invitation-beside");
        var window = COffline2622PartyAccess.s_pInstance!;
        // Talking to the class master opens windows of its own, and the invitation has to stay
        // visible beside them.
        Assert.True(window.m_bVisible);
        // After half a minute without an answer the invitation lapses; the window goes, and Bob
        // gets the same -1 as for a no.
        client.Wait(30);
        Assert.False(window.m_bVisible);
        Assert.Equal(-1, talk.OtherGets(WIZ_PARTY, PARTY_INSERT).read_short());

        Invites(third);
        // The same window object serves the next invitation, so its text must have changed from
        // Bob to Cleo.
        Assert.StartsWith("Cleo", Q7Lang.Plain(window.Str("text_msg")!.m_szString));
        client.Click("btn_ok");
        talk.UntilParty("Cleo", "Tilda");

        void Invites(Player host)
        {
            host.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
            client.Until(() => COffline2622PartyAccess.s_pInstance?.m_bVisible == true);
        }
    }

    [Fact]
    public void A_yes_goes_to_the_host_who_asked_even_when_his_connection_has_broken_since()
    {
        using var talk = new Talk();
        var (client, players) = (talk.Client, talk.Client.Server.World.Players);
        using var cleo = talk.Third("Cleo");
        Invites(talk.Other);
        client.Until(() => COffline2622PartyAccess.s_pInstance?.m_bVisible == true);
        talk.Other.Dispose();
        // The server must have dropped the old connection before Cleo invites and Bob logs in
        // again under the same name.
        client.Until(() => players.Named(Talk.OtherName) == null);
        Invites(cleo);
        client.Wait(1);
        using var back = new Player(client.Server);
        back.Enter("bob", Talk.OtherName);
        client.Until(() => players.Named(Talk.OtherName) != null);
        // Three invitations have come while one window was open: Bob's, Cleo's and that of Bob's
        // new connection. The yes must go to the host whom the window names, and reach him where
        // he is now.
        Invites(back);
        client.Wait(1);
        client.Click("btn_ok");
        talk.UntilParty(Talk.OtherName, "Tilda");

        static void Invites(Player host) => host.Send(Party.Message(PARTY_CREATE).Text16("Tilda").U8(0));
    }

    [Fact]
    public void Who_chooses_a_member_of_another_zone_reads_that_he_is_not_the_target()
    {
        using var talk = new Talk();
        talk.FoundParty();
        // For the client Bob is out of sight, although he is still a member. The row can be
        // selected, but there is no figure to become the target.
        talk.Client.Hear(Surroundings.Leaving(talk.Bob));
        talk.Client.Wait(1);
        talk.Client.Click(talk.Main.m_pUIPartyOrForce.GetChildByID("Base_Party1")!);
        talk.UntilTold("Bob is too far away to be your target.");
        Assert.Equal(1, talk.Main.m_pUIPartyOrForce.m_iIndexSelected);
    }

    [Fact]
    public void The_menu_means_nobody_whom_the_list_does_not_mark()
    {
        using var talk = new Talk();
        var (client, list) = (talk.Client, talk.Main.m_pUIPartyOrForce);
        talk.FoundParty();
        client.Click(list.GetChildByID("Base_Party1")!);
        client.Until(() => CGameBase.s_pPlayer!.m_iIDTarget == talk.Bob.Id);
        // Without a target the list no longer marks a row. The menu must then ask for a choice
        // instead of handing the command to Bob, who was marked before.
        talk.Main.ChooseTarget(-1);
        client.Click(COfflineUI.Find(list, "btn_party")!);
        talk.Click(list, "btn_commander");
        talk.UntilTold("Choose a member in the party's list first.");
    }

    [Fact]
    public void Who_lost_the_connection_finds_the_party_again()
    {
        using var talk = new Talk();
        var parties = talk.Client.Server.World.Parties;
        talk.FoundParty();
        parties.Of(talk.Own)!.IsForRift = true;
        var world = talk.Client.Server.World;
        // Bob deals three points of damage, which the party counts as his deed. Together with the
        // rift flag this shows later that he is back in the same party and not in a new one with
        // the same names.
        world.Fights.Damage(talk.Bob, world.Monsters.Spawn(talk.Own.Zone, new CreaturePlace(101, talk.Own.Place.X, talk.Own.Place.Z)), 3);
        talk.Other.Dispose();
        talk.UntilParty();
        using var back = new Player(talk.Client.Server);
        back.Enter("bob", Talk.OtherName);
        talk.UntilParty("Tilda", "Bob");
        Assert.True(parties.Of(talk.Own)!.IsForRift);
        // The deeds are kept by character, so they are found again although Bob is a new visitor
        // after his login.
        Assert.Equal(3u, parties.Of(talk.Own)!.Deeds[talk.Bob.Character].Damage);
    }

    /// <summary>
    /// With one resident, her leaving would bring the party down to a single member; with two, the
    /// residents would be left among themselves. In both cases she must find it as it was.
    /// </summary>
    [Theory]
    [InlineData(Odo)]
    [InlineData(Odo, "IsaudeFen")]
    public void Who_comes_back_to_residents_leads_them_as_before(params string[] residents)
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        Assert.All(residents, name => Assert.True(client.Server.World.Parties.TryJoin(talk.Own, talk.VisitorNamed(name))));
        client.Restart();
        client.EnterWorld();
        talk.UntilParty(["Tilda", .. residents]);
        PartyMessages.Invite(Talk.OtherName);
        // That Bob is asked proves that she leads, because in a party only its leader invites.
        talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);

        // Nor does he give the lead away to one who would do nothing with it.
        talk.Main.MsgSend_PartyPromote25(talk.VisitorNamed(Odo).Id);
        client.Until(() => client.ChatLines.Any(line => line.StartsWith($"{Odo} would invite nobody", StringComparison.Ordinal)));
        talk.UntilParty(["Tilda", .. residents]);
        client.Picture("party/with-residents");
    }

    [Fact]
    public void When_a_leader_goes_a_player_moves_up_and_no_resident()
    {
        using var talk = new Talk(isLively: true);
        var (parties, odo) = (talk.Client.Server.World.Parties, talk.VisitorNamed(Odo));
        Assert.True(parties.TryJoin(talk.Bob, odo) && parties.TryJoin(talk.Bob, talk.Own));
        talk.UntilParty(Talk.OtherName, Odo, "Tilda");
        talk.Other.Dispose();
        // Odo was next in line, but Tilda passes him because she is a player and he a resident.
        talk.UntilParty("Tilda", Odo);
        talk.UntilTold("Tilda is now the party leader.");
        parties.TakeEnd(talk.Own, Packet.Wrap([], 0, 0));

        // One who has invited leads until he goes himself.
        using var cleo = talk.Third("Cleo");
        // Here the resident leads from the start, as the one who has invited. When Cleo goes he
        // stays in front, although Tilda is a player.
        Assert.True(parties.TryJoin(odo, talk.Own) && parties.TryJoin(odo, talk.VisitorNamed("Cleo")));
        cleo.Dispose();
        talk.UntilParty(Odo, "Tilda");
    }

    [Fact]
    public void Who_lost_the_connection_in_the_rift_finds_the_party_there()
    {
        const byte signUp = 58;
        using var talk = new Talk();
        var (client, world) = (talk.Client, talk.Client.Server.World);
        talk.FoundParty();
        world.Parties.Of(talk.Own)!.IsForRift = true;
        // Both members get a voucher before the sign-up, and the sign-up then takes Tilda into
        // zone 89.
        Assert.True(world.Bags.Give(talk.Own, Rift.Voucher) && world.Bags.Give(talk.Bob, Rift.Voucher));
        CGameProcMain.Send(PacketWriter.Of(WIZ_EVENT).U8(signUp));
        client.Until(() => talk.Own is { Zone.Number: 89, Stage: Stage.Playing });
        client.Restart();
        client.EnterWorld();
        client.Until(() => talk.Own is { Zone.Number: 89, Stage: Stage.Playing } && CGameProcedure.s_pProcMain!.IsPlayed);
        // Bob stands first now: the lead passed to him while she was away, and she comes back as a
        // member behind him.
        talk.UntilParty("Bob", "Tilda");
        client.Wait(1);
        client.Picture("party/back-in-the-rift");
        Assert.Contains("Full Moon Rift stage 1 / 4", client.InfoLines);
    }

    [Fact]
    public void Who_lost_the_connection_is_not_put_into_the_party_that_the_other_has_joined_since()
    {
        using var talk = new Talk(isLively: true);
        var parties = talk.Client.Server.World.Parties;
        talk.FoundParty();
        talk.Other.Dispose();
        talk.UntilParty();
        // Tilda has a new party by the time Bob returns. His place was in the old one, so he must
        // stay without a party, and her list must not change.
        Assert.True(parties.TryJoin(talk.Own, talk.VisitorNamed(Odo)));
        using var back = new Player(talk.Client.Server);
        back.Enter("bob", Talk.OtherName);
        talk.See(talk.Bob);
        Assert.Null(parties.Of(talk.Bob));
        talk.UntilParty("Tilda", Odo);

        // Nor into the old one, when he has had another himself.
        Assert.True(parties.TryJoin(talk.Bob, talk.VisitorNamed("IsaudeFen")));
        // Both parties are ended, so that nothing but the remembered places could bring Bob and
        // Tilda together. Reunite must leave him out, because joining another party has cost him
        // his old place.
        foreach (var leader in (Visitor[])[talk.Bob, talk.Own])
            parties.TakeEnd(leader, Packet.Wrap([], 0, 0));
        parties.Places.Reunite();
        Assert.Null(parties.Of(talk.Bob));
    }

    [Fact]
    public void Who_lost_the_connection_finds_those_who_have_stayed_and_not_the_one_who_left()
    {
        using var talk = new Talk();
        var (parties, players) = (talk.Client.Server.World.Parties, talk.Client.Server.World.Players);
        using var cleo = talk.Third("Cleo");
        Assert.True(parties.TryJoin(players.Named("Cleo")!, talk.Own) && parties.TryJoin(players.Named("Cleo")!, talk.Bob));
        talk.Other.Dispose();
        talk.UntilParty("Cleo", "Tilda");
        // Cleo names herself in the removal, which means leaving. One member would remain, so the
        // party ends, yet Bob's place in it must outlast that.
        cleo.Send(Party.Message(PARTY_REMOVE).U16(players.Named("Cleo")!.Id));
        talk.UntilParty();
        using var back = new Player(talk.Client.Server);
        back.Enter("bob", Talk.OtherName);
        // Tilda stayed to the end and Cleo went of her own will, so Bob is joined with Tilda
        // alone.
        talk.UntilParty("Tilda", Talk.OtherName);
        Assert.Null(parties.Of(players.Named("Cleo")!));
    }

    [Fact]
    public void Who_changes_the_zone_reads_who_has_left_meanwhile_and_when_he_comes_back()
    {
        using var talk = new Talk();
        talk.FoundParty();
        var (own, bob, world) = (talk.Own, talk.Bob, talk.Client.Server.World);
        using var cleo = talk.Third("Cleo");
        Assert.True(world.Parties.TryJoin(own, talk.VisitorNamed("Cleo")));
        talk.UntilParty("Tilda", Talk.OtherName, "Cleo");
        world.Travel.Send(own, world.ZoneOf(71)!, new Spot(129, 78));
        // The removal is made on the server while Tilda travels, with Bob's id as the two bytes
        // that such a request holds. Her client has to catch up after it has entered.
        world.Parties.TakeRemoval(bob, Packet.Wrap(new PacketWriter().I16((short)bob.Id).ToArray(), 0, sizeof(short)));
        talk.Client.Until(() => own.Stage == Stage.Playing);
        talk.UntilParty("Tilda", "Cleo");
        talk.UntilTold("Bob left the party.");
        Assert.True(world.Parties.TryJoin(own, bob));
        talk.UntilParty("Tilda", "Cleo", Talk.OtherName);
        // One line comes from founding the party and one from Bob's return. A third would mean
        // that changing the zone had announced him again.
        Assert.Equal(2, talk.Client.InfoLines.Count(static line => line == "Bob is in your party now."));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_mark_of_a_members_rank_shows_in_the_list_and_beside_his_lines_also_from_far_away(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        talk.FoundParty();
        var (client, bob, world) = (talk.Client, talk.Bob, talk.Client.Server.World);
        // Tilda goes to another zone and Bob stays, so his rank must reach her through the party
        // and not through his figure.
        world.Travel.Send(talk.Own, world.ZoneOf(71)!, new Spot(129, 78));
        client.Until(() => talk.Own is { Zone.Number: 71, Stage: Stage.Playing });
        talk.UntilParty("Tilda", Talk.OtherName);
        new ClanPoints(world).Award(bob, 500);
        using var cleo = talk.Third("Cleo"); // whenever somebody comes, the ranks are dealt out
        client.Until(ShowsGold);
        // Entering anew sends her the members once more; the mark must be there again without a
        // new dealing of ranks.
        world.Travel.Send(talk.Own, talk.Own.Zone, talk.Own.Place, entersAnew: true);
        client.Until(() => talk.Own.Stage == Stage.Playing);
        client.Wait(1);
        Assert.True(ShowsGold());
        talk.OtherSays(Chat.Party, "over here");
        // Tier 0 belongs to the gold mark. It is kept with the line of chat itself, as Bob has no
        // figure near her from which it could be read.
        client.Until(() => talk.Window.m_LineBuffer.Any(static line => line.iOfflineRankTier == 0 && line.szChat.Contains("over here", StringComparison.Ordinal)));
        client.Draw();
        client.Wait(1);
        client.Picture($"party/far-ranks-{set}");

        bool ShowsGold()
        {
            client.Draw();
            return talk.Main.m_pUIPartyOrForce.GetChildByID("Base_Party1")!.GetChildByID<CQ7UIImage>("img_rank") is { m_bVisible: true, m_szTexFN: @"symbol_us\s_0_50_0.dxt" };
        }
    }

    [Fact]
    public void Whoever_enters_his_zone_anew_finds_in_the_list_what_has_happened_meanwhile()
    {
        using var talk = new Talk();
        talk.FoundParty();
        // The member's entry is held from before, and the last check reads this same object. The
        // list therefore has to update its entries in place when she enters anew.
        var (own, bob, shown) = (talk.Own, talk.Bob, talk.Main.m_pUIPartyOrForce.m_Members[1]);
        var world = talk.Client.Server.World;
        var crab = world.Monsters.Spawn(own.Zone, new CreaturePlace(101, own.Place.X, own.Place.Z));
        bob.Skills.Doses.Add(new SkillState.LastingDose(new Dose(false, 0, -10, 10, 0, 0), crab, world.Now));
        talk.Client.Until(() => shown.bSufferDown_HP);
        world.Travel.Send(own, own.Zone, own.Place, entersAnew: true);
        // The dose ends and his health is halved while her client is still entering, so what she
        // would have been told in between must be in what she gets on arrival.
        bob.Skills.Doses.Clear();
        bob.Health /= 2;
        talk.Client.Until(() => own.Stage == Stage.Playing);
        talk.Client.Until(() => shown.iHP == bob.Health && !shown.bSufferDown_HP);
    }

    [Fact]
    public void The_bars_follow_a_fight_and_its_gains_are_shared()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var world = talk.Client.Server.World;
        var bob = talk.Bob;
        talk.FoundParty();
        var row = talk.Main.m_pUIPartyOrForce.GetChildByID("Base_Party1")!;
        var (health, drain) = (row.GetChildByID<CQ7UIProgress>("progress_hp")!, row.GetChildByID("progress_hp_1_drop")!);
        // Copies the origin of some monster of Bob's zone and moves it two units beside him, so
        // that both are within reach of each other.
        var monster = world.Monsters.Spawn(bob.Zone,
            bob.Zone.Creatures.First(one => one.Breed.IsMonster).Origin with { X = bob.Place.X + 2, Z = bob.Place.Z });

        world.Fights.Damage(monster, bob, bob.MaxHealth / 2);
        client.Until(() => health.Ratio25 <= 0.51f);
        bob.Skills.Doses.Add(new SkillState.LastingDose(new Dose(false, 0, -10, 10, 0, 0), monster, world.Now));
        // While he loses health by a dose, the other bar takes the place of the ordinary one; the
        // two must not show together.
        client.Until(() => drain.m_bVisible && !health.m_bVisible);
        client.Picture("party/fight");
        var corner = talk.Main.m_pUIPartyOrForce.GetPos();
        client.Drag(corner.x + 80, corner.y + 10, corner.x - 120, corner.y + 10);
        // The window is dragged by 200 to the left, from x + 80 to x - 120. Its new place must
        // also be remembered under the party's key.
        Assert.Equal((corner.x - 200, true), (talk.Main.m_pUIPartyOrForce.GetPos().x, CHudPos25.Has(CHudPos25.PARTY)));

        world.Fights.Damage(bob, monster, monster.Health);
        Assert.Equal(bob.Character.Experience, talk.Own.Character.Experience);
        // Equal experience would also hold if nobody had got any, so it must not be zero.
        Assert.NotEqual(0ul, bob.Character.Experience);

        var (money, box) = (talk.Own.Character.Money, world.Loot.Drop(monster, talk.Own, [(Bags.Money, 101), (BagPlay.Claw, 1)]));
        talk.Other.Send(PacketWriter.Of(WIZ_ITEM_GET).U32(box).U32(Bags.Money).U16(0));
        talk.Other.Send(PacketWriter.Of(WIZ_ITEM_GET).U32(box).U32(BagPlay.Claw).U16(1));
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("Bob takes", StringComparison.Ordinal)));
        // Of 101 coins each of the two gets 50, by whole division. The server's purse and the one
        // that the client shows must agree.
        Assert.Equal((money + 50, money + 50), (talk.Own.Character.Money, (uint)BagPlay.Me.m_InfoExt.iGold));

        bob.Character.Money = Bags.MostMoney;
        box = world.Loot.Drop(monster, talk.Own, [(Bags.Money, 101)]);
        talk.Other.Send(PacketWriter.Of(WIZ_ITEM_GET).U32(box).U32(Bags.Money).U16(0));
        // Bob's purse can take nothing more, so the whole 101 goes to Tilda on top of the 50 from
        // before.
        client.Until(() => BagPlay.Me.m_InfoExt.iGold == money + 50 + 101);
    }

    [Fact]
    public void Whose_purse_is_full_still_picks_up_money_for_the_party_with_the_looting_costume()
    {
        using var talk = new Talk();
        var (client, world, own) = (talk.Client, talk.Client.Server.World, talk.Own);
        talk.FoundParty();
        world.Travel.Send(talk.Bob, own.Zone, own.Place);
        BagPlay.Me.m_dwOfflineCospre[7] = CUIDroppedItemDlg.OFFLINE_FENWYRD_BASE;
        world.Bags.GiveMoney(own, Bags.MostMoney);
        client.Until(() => BagPlay.Me.m_InfoExt.iGold == Bags.MostMoney);
        var (money, crab) = (talk.Bob.Character.Money, world.Monsters.Spawn(own.Zone, new CreaturePlace(QuestSteps.Crab, own.Place.X + 3, own.Place.Z)));
        // The client must know the crab before it drops something, as the test sends no request of
        // its own for the money: the client has to pick it up.
        client.Until(() => CGameBase.CharacterGetByID(crab.Id, true) != null);
        world.Loot.Drop(crab, own, [(Bags.Money, 101)]);
        // Tilda's purse is full, so no share is kept for her and Bob gets all 101. Her full purse
        // must not stop the costume from looting.
        client.Within(5, () => talk.Bob.Character.Money == money + 101);
    }

    [Fact]
    public void What_a_companion_fells_counts_for_the_quest()
    {
        using var talk = new Talk();
        var (client, world) = (talk.Client, talk.Client.Server.World);
        // The errand has to be finished before the guard hands out the quest that counts crabs.
        client.HasFinished(level: 2, QuestSteps.Errand);
        client.TakeQuest(NpcSteps.Guard, QuestSteps.Stockings);
        world.Travel.Send(talk.Bob, talk.Own.Zone, talk.Own.Place);
        talk.FoundParty();
        var crab = world.Monsters.Spawn(talk.Own.Zone, new CreaturePlace(QuestSteps.Crab, talk.Own.Place.X + 3, talk.Own.Place.Z));
        // Bob deals the whole damage, and Tilda has no part in it. Her count still goes to one of
        // five because they are in a party.
        world.Fights.Damage(talk.Bob, crab, crab.Health);
        client.Until(() => QuestSteps.Tracked.Any(row => row.EndsWith("(1/5)", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_commander_marks_and_orders_until_he_hands_over()
    {
        using var talk = new Talk();
        var client = talk.Client;
        talk.FoundParty();
        var smith = client.StandBefore(NpcSteps.Smith);
        talk.Main.TargetSelect(smith);
        var bar = COffline2622CommanderHotkey.s_pInstance!;

        client.Strike(Key.LeftCtrl, Key.Digit1);
        // An order right after the mark must send nothing; the commander has to pause between two
        // of them.
        Assert.Equal("", client.SentBy(() => COffline2622Commander.Use(COffline2622Commander.SKILL_BACK)));
        Assert.Equal(smith.IDNumber(), talk.OtherGets(WIZ_PARTY, PARTY_MARK).read_int());
        client.Until(() => COffline2622Commander.s_pMark?.m_bVisible == true);
        client.Wait(1);
        client.Click(bar.m_Icons[2]!.pUIIcon!);
        Assert.Equal(COffline2622Commander.Back, talk.OtherGets(WIZ_PARTY, PARTY_ORDER).read_byte());
        client.Until(() => COffline2622CommanderAlarm.s_pInstance?.m_bVisible == true);
        client.Step(2);
        client.Picture("party/order");
        // Two steps after the order the picture still shows it; three seconds later both the alarm
        // and its frame must have gone by themselves.
        client.Wait(3);
        Assert.False(COffline2622CommanderAlarm.s_pInstance!.m_bVisible || COffline2622Commander.s_pFrame!.m_bVisible);

        client.Click("btn_change");
        client.Picture("party/upright");
        // The smith's id stands in the middle as two bytes, the lower first on usual machines:
        // 10001 is 0x2711 and appears as 1127.
        Assert.Equal($"2F1F{Convert.ToHexString(BitConverter.GetBytes((short)smith.IDNumber()))}2182070001",
            client.SentBy(() => COffline2622Commander.Use(COffline2622Commander.SKILL_MARK)));
        COffline2622Commander.AskKick(talk.Bob.Id, "Bob");
        client.Answer("Do you expel Bob from the party?", "Btn_No");

        Choose(talk, 1, "btn_commander");
        talk.UntilTold("Bob commands the party now.");
        client.Step();
        // With the command Tilda loses the bar, and the mark that she set goes as well.
        Assert.False(bar.m_bVisible || COffline2622Commander.s_pMark!.m_bVisible);
        CGameProcMain.Send(Party.Message(PARTY_ORDER).U8(COffline2622Commander.Home).I32(0)); // the server must not pass it on
        talk.Main.MsgSend_PartyCommander25(talk.Own.Id);
        talk.UntilTold("You command the party now.");
        // The forbidden order was sent before the command was taken back. Now that the later
        // answer is here, an order let through would already have raised the alarm.
        Assert.False(COffline2622CommanderAlarm.s_pInstance.m_bVisible);
    }

    [Fact]
    public void The_commanders_mark_stays_for_whoever_enters_the_zone_anew_and_lies_behind_all_windows()
    {
        using var talk = new Talk();
        var (client, own) = (talk.Client, talk.Own);
        talk.FoundParty();
        talk.Main.MsgSend_PartyCommander25(own.Id);
        talk.UntilTold("You command the party now.");
        talk.Main.TargetSelect(client.StandBefore(NpcSteps.Smith));
        client.Strike(Key.LeftCtrl, Key.Digit1);
        client.Until(static () => COffline2622Commander.s_pMark?.m_bVisible == true);

        client.Server.World.Travel.Send(own, own.Zone, own.Place, entersAnew: true);
        client.Until(() => own.Stage == Stage.Playing);
        client.Wait(2);
        // Entering builds up the surroundings anew, and the mark has to find the smith again
        // without being set a second time.
        Assert.True(COffline2622Commander.s_pMark!.m_bVisible);

        var windows = CGameProcedure.s_pUIMgr!.m_Children;
        // A lower index lies further in front, so the chat must come before the parent of the
        // mark.
        Assert.True(windows.IndexOf(talk.Main.m_pUIChatDlg) < windows.IndexOf(COffline2622Commander.s_pMark.m_pParent!));
        var above = UiHost.Instance!.NativeSet!.Layers[(int)UiLayer.Overlay].Entity;
        // The order of the children is not enough: an image drawn in the overlay layer would cover
        // the windows, so none may be active there.
        Assert.DoesNotContain(Enumerable.Range(0, above.ChildCount).Select(above.ChildAt),
            static shown => shown.Active && shown.Get<UiElement>()?.Kind == UiOpKind.Image);
    }

    /// <summary>
    /// Selects a member by his row, opens the menu and pushes a button in it. The picture, if asked
    /// for, is taken while the menu is open.
    /// </summary>
    private static void Choose(Talk talk, int row, string button, string? picture = null)
    {
        var list = talk.Main.m_pUIPartyOrForce;
        talk.Client.Click(list.GetChildByID($"Base_Party{row}")!);
        // A double click must leave the menu open like a single one, or the button below could not
        // be clicked.
        talk.Client.DoubleClick(COfflineUI.Find(list, "btn_party")!);
        if (picture != null)
            talk.Client.Picture(picture);
        talk.Click(list, button);
    }
}
