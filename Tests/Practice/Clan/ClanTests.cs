/*
 * Tests clans from founding to breaking up, with a whole client in front of the server it carries:
 * members and their duties, the board where clans advertise, the fund and the ladder, and what a
 * player hears after being away. Where a second player is needed, Talk adds Bob, who has no
 * windows and answers with packets. Main, Window, Page and Own read the statics of the running
 * client, so they are of use once it is in the world. Most steps are followed by a wait for their
 * result, since client and server exchange packets in between; a fixed pause stands where
 * something should not happen.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class ClanTests
{
    private const string PlaceChanged = "Your place in the clan has changed.";

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIClanWindow25 Window => Main.m_pUIClan25;

    private static CUIKnights Page => Main.m_pUIVar.m_pPageKnights;

    /// <summary>
    /// Clan name, duty, gold and points are here. Level and clan id are in m_InfoBase.
    /// </summary>
    private static __InfoPlayerMySelf Own => BagPlay.Me.m_InfoExt;

    [Fact]
    public void An_applicant_from_elsewhere_is_invited_when_he_meets_the_chief()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        client.Say("+zone 71");
        // The application below must not go out while the player is still between zones, so this
        // waits until the server has him playing in the new one.
        client.Until(() => talk.Own is { Zone.Number: 71, Stage: Stage.Playing });
        var clan = client.Server.World.Clans.Store.Named("Reedcutters")!;
        CGameProcMain.Send(ClanBoard.Message(ClanBoard.Apply).I16(clan.Id));
        // The chief is elsewhere, so the applicant is told who leads the clan. The invitation
        // comes after the move to zone 21, without a second application.
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("IsaudeFen leads that clan", StringComparison.Ordinal)));
        client.Say("+zone 21");
        client.Until(() => client.Message?.Contains("Reedcutters", StringComparison.Ordinal) == true);
        client.Click("Btn_Yes");
        client.Until(() => talk.Own.Clan == clan);
    }

    [Fact]
    public void A_clan_is_founded_filled_ordered_and_broken_up()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        client.Say("+level 20");
        client.Say($"+give {Bags.Money} 500000");
        // Gold and level both have to arrive before the founding. The gold is then noted, as the
        // fee of 500,000 is checked against it.
        client.Until(() => Own.iGold >= 500_000 && BagPlay.Me.m_InfoBase.iLevel == 20);
        var gold = Own.iGold;
        client.AskInnkeeper("Create clan", Main.m_pUICreateClanName);
        // Differs from the existing Reedcutters in its capital letter alone and is refused as
        // taken. The window for the name then comes back for another try.
        Name("reedcutters");
        client.Until(() => Main.m_pUICreateClanName.m_bVisible);
        Name("Eelers");
        client.Answer("The clan is founded.");
        Assert.Equal(("Eelers", ClanDuty.Chief, gold - 500_000), (Own.szKnights, Own.eKnightsDuty, Own.iGold));
        var clan = talk.Own.Clan!;
        Assert.Equal("Eelers", Main.m_pUIKnightsOp.KnightsInfoFind(clan.Id)!.szName);

        OpenWindow(client);
        // The key closes the clan window and must not bring up the character window in its place.
        client.Strike(Key.U);
        Assert.Equal((false, false), (Window.m_bVisible, Main.m_pUIVar.m_bVisible));
        OpenWindow(client);
        // Small letters are enough to find OdoWeir. He is a resident and accepts by himself,
        // whereas Bob has to be answered for.
        Invite("odoweir");
        talk.UntilTold("OdoWeir joined the clan.");
        Invite("GarrowKiln");
        talk.UntilTold("That player belongs to the other nation.");
        Invite("Bob");
        BobAnswers(0);
        talk.UntilTold("The invitation was turned down.");
        Invite("Bob");
        BobAnswers(1);
        UntilMembers(client, "Tilda 1, OdoWeir 4, Bob 4");
        Assert.Equal("Eelers", talk.See(talk.Bob).m_InfoExt.szKnights);
        talk.OtherSays(Chat.Clan, "Well met");
        talk.UntilRead("Bob : Well met");

        // Row 2 is Bob, counted from 0. As number two he moves above OdoWeir, so from here on row
        // 2 means OdoWeir.
        Act(2, "btn_clan_appoint");
        UntilMembers(client, "Tilda 1, Bob 2, OdoWeir 4");
        client.Click("btn_clan_notice");
        client.Type("Şafakta iskelede");
        client.Picture("clans/notice");
        client.Strike(Key.Enter);
        client.Click("btn_clan_memo");
        // Escape has to leave the memo unsaved and the window open, or the next click on the memo
        // button would find nothing.
        client.Strike(Key.Escape);
        client.Click("btn_clan_memo");
        client.Type("Founder");
        client.Click("btn_memo_ok");
        client.Until(() => CUIClanWindow25.MyMemo25() == "Founder");
        Assert.Equal(("Şafakta iskelede", "Şafakta iskelede"), (clan.Notice, Q7Lang.Plain(Page.m_szNotice25)));
        Act(2, "btn_clan_remove");
        // Closes the window while its question is open. When it opens again the question must be
        // gone, or a later yes could hit a member selected before.
        client.Strike(Key.Escape);
        OpenWindow(client);
        Assert.False(COfflineUI.Find(Window, "group_purge")!.m_bVisible);
        Act(2, "btn_clan_remove");
        client.Picture("clans/removal");
        client.Click("btn_purge_ok");
        UntilMembers(client, "Tilda 1, Bob 2");
        Assert.Equal("", talk.See(talk.VisitorNamed("OdoWeir")).m_InfoExt.szKnights);

        Act(1, "btn_clan_transfer");
        client.Click("Btn_Yes");
        UntilMembers(client, "Bob 1, Tilda 4");
        // Tilda is an ordinary member now, and the button for removing others is hidden from her.
        Assert.False(COfflineUI.Find(Window, "btn_clan_remove")!.m_bVisible);
        // Both requests go out past the hidden buttons, so it is the server that has to refuse
        // them. Clan and members stay as they were.
        Main.m_pUIKnightsOp.MsgSend_KnightsDestroy();
        Main.MsgSend_KnightsLeave("Bob");
        talk.UntilTold("Your role does not allow that.");
        Assert.Equal(("Eelers", 2), (Own.szKnights, Page.m_MemberList.Count));
        // Bob first raises Tilda to vice chief, the place he held himself when the clan was given
        // to him, and then hands it back.
        talk.Other.Send(ClanCode.Of(KNIGHTS_VICECHIEF).Text16("Tilda"));
        talk.Other.Send(ClanCode.Of(ClanCode.HandOver).Text16("Tilda"));
        UntilMembers(client, "Tilda 1, Bob 4");

        // The clan window is closed before the walk to the innkeeper, who breaks up the clan.
        client.Click("btn_close");
        Part(client, "Disband clan");
        client.Until(() => talk.See(talk.Bob).m_InfoExt.szKnights.Length == 0 && talk.Bob.Clan == null);
        Assert.DoesNotContain(clan, client.Server.World.Clans.Store.All);

        void Name(string name)
        {
            client.Type(name);
            client.Click("btn_yes");
            // The question about the price comes before the server judges the name, so a name that
            // is refused has to pass it as well.
            client.Answer("Founding a clan costs", "Btn_Yes");
        }

        void Invite(string name)
        {
            client.Click("btn_clan_admit");
            client.Enter(name);
        }

        void BobAnswers(byte yes)
        {
            // Bob must have the invitation before he answers. A yes without one is turned down by
            // the server.
            talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN_REQ);
            talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN_REQ).U8(yes).U32(talk.Own.Id).I16(clan.Id));
        }

        void Act(int row, string button)
        {
            client.Click($"btn_selected{row}");
            client.Click(button);
        }
    }

    [Fact]
    public void No_clan_is_handed_over_to_a_resident()
    {
        using var talk = new Talk(isLively: true);
        var (client, clans) = (talk.Client, talk.Client.Server.World.Clans);
        // Enrolled as vice chief on the server itself, so that a low rank cannot be the reason for
        // the refusal below.
        clans.Enrol(clans.Found(talk.Own, "Eelers"), talk.VisitorNamed("OdoWeir"), ClanMember.ViceChief);
        client.Answer("The clan is founded.");
        OpenWindow(client);
        UntilMembers(client, "Tilda 1, OdoWeir 2");
        client.Click("btn_selected1");
        client.Click("btn_clan_transfer");
        client.Click("Btn_Yes");
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("OdoWeir would do nothing with the clan.", StringComparison.Ordinal)));
        client.Picture("clans/no-heir");
        // Compared on both sides: the server still has Tilda as chief, and so does her client.
        Assert.Equal((ClanMember.Chief, ClanDuty.Chief), (talk.Own.Fame, Own.eKnightsDuty));
    }

    [Fact]
    public void A_chief_sees_the_new_name_of_one_who_has_applied()
    {
        using var talk = new Talk();
        var (client, world) = (talk.Client, talk.Client.Server.World);
        Found(client);
        // The advertisement comes first, because applications are kept with it.
        world.ClanBoard.Advertise(talk.Own.Clan!, "Eels wanted");
        talk.Other.Send(ClanBoard.Message(ClanBoard.Apply).I16(talk.Own.Clan!.Id));
        client.Until(() => talk.Own.Clan.Ad!.Applicants.Count == 1);
        client.Say("/recruit");
        client.Until(() => COffline2622ClanAd.s_pInstance != null);
        client.Click("btn_join_list");
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_Applicants is [{ Name: Talk.OtherName }]);
        client.Wait(1); // what he has asked for would have the new name
        world.Names.GiveUp(Talk.OtherName, "Bert");
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_Applicants is [{ Name: "Bert" }]);
    }

    [Fact]
    public void Who_lies_dead_is_seen_under_the_name_of_his_new_clan()
    {
        using var talk = new Talk();
        // The client's figure of Bob is taken while he lives. The name has to reach this same
        // figure after his death.
        var (client, world, bob) = (talk.Client, talk.Client.Server.World, talk.See(talk.Bob));
        // Damage as high as his health kills him with one blow.
        world.Fights.Damage(talk.Own, talk.Bob, talk.Bob.Health);
        client.Until(() => bob.State() == GameDef.PSA_DEATH);
        world.Clans.Found(talk.Bob, "Eelers");
        client.Until(() => bob.m_InfoExt.szKnights == "Eelers");
    }

    [Fact]
    public void A_player_applies_joins_gives_points_and_leaves()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("/recruit");
        client.Until(() => COffline2622ClanAd.s_pInstance?.m_Ads.Count == 1);
        client.Click("btn_Ladder_0");
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_szApplied == "Reedcutters");
        client.Picture("clans/board");
        // The applicant need do no more than say yes: the clan of the residents answers an
        // application with an invitation.
        client.Answer("Do you want to join the clan Reedcutters?", "Btn_Yes");
        client.Until(() => client.InfoLines.Contains(PlaceChanged));
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_wApplied == 0); // nothing is left to withdraw
        client.Picture("clans/board-joined");
        COffline2622ClanAd.Open(true);

        client.Say("+honour 21000");
        client.Until(() => Own.iRealmPoint == 21_000);
        OpenWindow(client);
        client.Point(client.Find("btn_selected1"));
        client.Picture("clans/window");
        client.Roll(-9);
        // Nine notches down are more than the short list has room for. It has to move, but stop at
        // its end.
        Assert.InRange(Window.m_iTop25, 1, 3);
        client.Strike(Key.U);
        Assert.Equal((false, false), (Window.m_bVisible, Main.m_pUIVar.m_bVisible));
        OpenWindow(client);
        client.Click("btn_clan_point");
        // Of the 21,000 points a tenth goes to the fund by itself: 48,000 + 2,100 = 50,100. The
        // player keeps his own 21,000.
        client.Until(() => Main.m_pUIClanPoint25.m_dwFund25 == 48_000 + 21_000 / 10); // saved automatically
        // Refused although the player holds 21,000, so the gift has a limit of its own.
        Assert.False(Main.m_pUIClanPoint25.Donate25(20_001));
        client.Type("10000");
        // The second click must not give again. 21,000 - 10,000 leaves 11,000 to the player, and
        // the fund grows once, from 50,100 to 60,100.
        client.DoubleClick(client.Find("btn_save"));
        client.Until(() => client.InfoLines.Contains("You have given 10,000 national points to the clan."));
        Assert.Equal((11_000, 60_100u), (Own.iRealmPoint, Main.m_dwClanFund25));
        client.Picture("clans/fund");
        client.Click("btn_close");

        client.Click("btn_clan_save");
        client.Until(() => Main.m_pUIClanMethod25.m_iMethod25 == 0);
        client.Click("btn_freesave");
        client.Click("btn_confirm");
        // The window lets a member choose another method, but the server refuses it and the method
        // stays 0.
        client.Until(() => client.InfoLines.Contains("Only the leader may change that."));
        Assert.Equal(0, Main.m_pUIClanMethod25.m_iMethod25);
        client.Click("btn_close");
        client.Click("btn_clan_ladder_point");
        // The ladder still says 21,000 after 10,000 were given away: it goes by what was earned,
        // not by what is left.
        client.Until(() => Main.m_pUIClanLadder25.m_List25 is [("Tilda", 21_000), ..]);
        client.Picture("clans/ladder");
        client.Click("btn_confirm");
        // The clan window has to give way when another page of the character window is chosen.
        client.Click("btn_friends");
        Assert.True(Main.m_pUIVar.m_pPageFriends.m_bVisible && Main.m_pUIVar.m_bVisible && !Window.m_bVisible);

        // After a new start the client knows nothing, so notice, premium and standing must all
        // come from the server again.
        client.Restart();
        client.EnterWorld();
        client.Until(() => Page.m_szNotice25.StartsWith("We hunt", StringComparison.Ordinal) && Main.ClanPremiumKalanDk25() > 4000);
        Assert.Equal(("Reedcutters", 3), (Own.szKnights, BagPlay.Me.m_iOfflineKnightsFlag));
        Assert.Contains("Days left of your premium: 3.", client.InfoLines);
        Part(client, "Leave clan");
        // Whoever leaves must not go on seeing the notice, the members or the premium of the clan
        // he was in.
        Assert.Equal(("", 0, 0), (Page.m_szNotice25, Page.m_MemberList.Count, Main.ClanPremiumKalanDk25()));
    }

    [Fact]
    public void A_chief_advertises_and_sees_who_applies()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        Found(client);
        COffline2622ClanAd.Open(false);
        var board = COffline2622ClanAd.s_pInstance!;
        client.Click("btn_advertisement");
        client.Enter("Eels wanted");
        // OdoWeir is a resident and applies without help from the test once the advertisement is
        // up.
        client.Until(() => client.ChatLines.Concat(client.InfoLines).Any(line => line.Contains("OdoWeir has applied")));
        client.Click("btn_join_list");
        client.Until(() => board.m_Applicants is [{ Name: "OdoWeir", Level: >= 4 }]);
        client.Click("btn_text_del");
        client.Picture("clans/deletion");
        client.Click("Btn_No");
        client.Wait(1);
        // After the No the server must still have the advertisement and its applicant.
        Assert.Single(client.OnServer.Clan!.Ad!.Applicants);
        // Put into the server's list directly, with an end that is never reached. The client is
        // not told of it, so the list is asked for again below.
        client.OnServer.Clan!.Ad!.Applicants.Add(new("GarrowKiln", 9, Field.Rogue, DateTimeOffset.MaxValue));
        client.Click("btn_join_list");
        client.Until(() => board.m_Applicants.Count == 2);
        client.Picture("clans/applicants");
        // Both steps are done with a double click, and just the first applicant may be gone
        // afterwards.
        client.DoubleClick(client.Find("btn_Ladder_0"));
        client.DoubleClick(client.Find("Btn_Yes"));
        client.Until(() => board.m_Applicants.Count == 1);
        client.Wait(1); // the next one has moved up below the second clicks
        Assert.Equal(("GarrowKiln", null), (client.OnServer.Clan!.Ad!.Applicants.Single().Name, client.Message));
        client.Click("btn_Ladder_0");
        client.Click("Btn_Yes");
        client.Until(() => board.m_Applicants.Count == 0);
        client.Click("btn_wishclanBBS");
        // The first entry is the residents' clan. The chief's own follows, without applicants now
        // that both have been dealt with.
        client.Until(() => board.m_Ads is [_, { Text: "Eels wanted", Applicants: 0 }]);
        client.Click("btn_text_del");
        client.Click("Btn_Yes");
        client.Until(() => board.m_Ads.Count == 1);
    }

    [Fact]
    public void A_chief_who_was_away_hears_of_those_who_have_applied()
    {
        using var talk = new Talk();
        var client = talk.Client;
        Found(client);
        var clan = talk.Own.Clan!;
        client.Server.World.ClanBoard.Advertise(clan, "Eels wanted");
        // The chief has to be out of the world before Bob applies, or he would hear of it at once.
        client.BackToCharacters();
        talk.Other.Send(ClanBoard.Message(ClanBoard.Apply).I16(clan.Id));
        client.Until(() => clan.Ad!.Applicants.Count == 1);
        clan.Ad = clan.Ad! with { Until = client.Server.World.Date }; // the text runs out, the application does not
        client.StartSelected();
        client.UntilInWorld();
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Applications to your clan: 1.", StringComparison.Ordinal)));
        client.Say("/recruit");
        client.Until(() => COffline2622ClanAd.s_pInstance != null);
        client.Click("btn_join_list");
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_Applicants is [{ Name: Talk.OtherName }]);
        // The board no longer shows the text that ran out, yet its chief can still read who
        // applied.
        Assert.Empty(COffline2622ClanAd.s_pInstance!.m_Ads);
        // Once Bob is a member his application is pointless, and it has to vanish from the open
        // list without being asked for.
        client.Server.World.Clans.Enrol(clan, talk.Bob, ClanMember.Trainee);
        client.Until(() => COffline2622ClanAd.s_pInstance!.m_Applicants.Count == 0);
    }

    [Fact]
    public void Who_applies_to_another_clan_hears_that_the_first_application_ends()
    {
        using var talk = new Talk();
        var (client, world) = (talk.Client, talk.Client.Server.World);
        world.ClanBoard.Advertise(world.Clans.Found(talk.Bob, "Eelers"), "Eels wanted");
        var moles = new Clan { Name = "Moles", Nation = talk.Own.Nation };
        // A clan without members is enough here. It goes straight into the store, since founding
        // would need another player.
        world.Clans.Store.Add(moles);
        world.ClanBoard.Advertise(moles, "Moles wanted");
        client.Say("/recruit");
        client.Until(() => COffline2622ClanAd.s_pInstance?.m_Ads.Count == 2);
        foreach (var row in (int[])[0, 1])
        {
            client.DoubleClick(client.Find($"btn_Ladder_{row}"));
            // Waits until the client holds this row's clan as the one applied to. The second
            // application must not start before the first has arrived.
            client.Until(() => COffline2622ClanAd.s_pInstance!.m_wApplied == COffline2622ClanAd.s_pInstance.m_Ads[row].Clan);
        }
        client.Wait(1);
        // Four clicks in two double clicks have made two applications, one for each clan.
        Assert.Equal(2, client.InfoLines.Count(line => line.StartsWith("Applied", StringComparison.Ordinal)));
        // A second withdrawal would fail, as nothing is left to withdraw, so its complaint is
        // looked for below.
        client.DoubleClick(client.Find("btn_join_cancle"));
        client.Until(() => client.InfoLines.Contains("Application withdrawn."));
        client.Wait(1);
        Assert.DoesNotContain("Could not withdraw.", client.InfoLines);
        var ads = COffline2622ClanAd.s_pInstance!.m_Ads;
        client.Until(() => client.ChatLines.Any(line => line.Contains($"so your application to {ads[0].Name} is withdrawn.", StringComparison.Ordinal)));

        client.Wait(1);
        client.Point(client.Find("btn_Ladder_0"));
        COffline2622ClanAd.Board([ads[1]], 0, ""); // the other clan has moved up under the pointer
        client.Step(2);
        // Right after the list has moved, a click was still meant for the clan that stood there
        // before, and no packet goes out. A second later the same click counts.
        Assert.False(client.Sends(WIZ_PVORL_HOOK, client.ClickAtOnce));
        client.Wait(1);
        Assert.True(client.Sends(WIZ_PVORL_HOOK, client.ClickAtOnce));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_taken_off_the_list_of_applicants_hears_it(bool isAway)
    {
        using var talk = new Talk();
        var client = talk.Client;
        var clan = client.Server.World.Clans.Found(talk.Bob, "Eelers");
        client.Server.World.ClanBoard.Advertise(clan, "Eels wanted");
        CGameProcMain.Send(ClanBoard.Message(ClanBoard.Apply).I16(clan.Id));
        client.Until(() => clan.Ad!.Applicants.Count == 1);
        if (isAway)
            client.BackToCharacters();
        talk.Other.Send(ClanBoard.Message(ClanBoard.Remove).Text16("Tilda"));
        // The removal must be done before the player returns, or the second case would turn into
        // the first.
        client.Until(() => clan.Ad!.Applicants.Count == 0);
        if (isAway)
        {
            client.StartSelected();
            client.UntilInWorld();
        }
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Your application to Eelers is off its list.", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_open_window_follows_the_clan_s_standing(UiSet set)
    {
        using var client = new WholeClient(new ClientSetup { Set = set, IsLively = true }).Start();
        client.EnterWorld();
        Found(client);
        // The window stays open to the end and is not opened again, so its new text has to come
        // from a message of the server.
        Window.Open25(0, 0);
        client.Until(() => COffline2622Window.Str(Window, "text_clan_grade")!.m_szString!.StartsWith("In training", StringComparison.Ordinal));
        client.Say("+honour 500"); // its window says the same as before
        client.Until(() => client.ChatLines.Any(line => line.Contains("the clan weaver has capes for it now.", StringComparison.Ordinal)));
        client.Say($"+honour {Clan.HonourForAccreditation}");
        client.Until(() => COffline2622Window.Str(Window, "text_clan_grade")!.m_szString!.StartsWith("Accredited", StringComparison.Ordinal));
    }

    [Fact]
    public void A_member_is_removed_and_a_friend_forgotten_by_plain_letters()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        Found(client);
        // The name has the dotless i twice. The plain "yildiz" typed below has to find it, both in
        // the clan and among the friends.
        using var other = talk.Third("Yıldız");
        client.Server.World.Clans.Enrol(talk.Own.Clan!, talk.VisitorNamed("Yıldız"), ClanMember.Trainee);
        client.Say("/fire yildiz");
        // One member is left, the chief.
        client.Until(() => talk.Own.Clan!.Members.Count == 1);

        var friends = Main.m_pUIVar.m_pPageFriends;
        friends.MsgSend_Add25("yildiz");
        client.Until(() => friends.Names25.Count == 1);
        friends.MsgSend_Remove25("yildiz");
        client.Until(() => friends.Names25.Count == 0);
    }

    [Fact]
    public void Who_was_away_hears_that_he_has_lost_his_clan()
    {
        using var talk = new Talk();
        var client = talk.Client;
        var clans = client.Server.World.Clans;
        var clan = clans.Found(talk.Bob, "Eelers");
        // The removal comes first because the clan must still exist for the second loss, the one
        // that breaks it up.
        LoseItBy(ClanCode.Of(KNIGHTS_REMOVE).Text16("Tilda"), "While you were away you were removed from the clan Eelers.");
        LoseItBy(ClanCode.Of(KNIGHTS_DESTROY), "While you were away the clan Eelers was broken up.");
        // What was told once must not be told again at the next return.
        ComeBack();
        Assert.Empty(Told());

        void LoseItBy(PacketWriter request, string line)
        {
            clans.Enrol(clan, talk.Own, ClanMember.Trainee);
            // Tilda has to be away before Bob's request is sent, as the line is meant for those
            // who missed the event.
            client.BackToCharacters();
            talk.Other.Send(request);
            // One helper serves both losses: after a removal the clan lacks the member, after a
            // breaking up the store lacks the clan.
            client.Until(() => clan.Member("Tilda") == null || !clans.Store.All.Contains(clan));
            ComeBack();
            client.Until(() => Told().Any());
            Assert.StartsWith(line, Assert.Single(Told()));
        }

        void ComeBack()
        {
            // LoseItBy has already gone back to the characters when it calls this. The last call
            // of the test comes from within the world and has to go back first.
            if (CGameProcedure.s_pProcActive is CGameProcMain)
                client.BackToCharacters();
            client.StartSelected();
            client.UntilInWorld();
        }

        IEnumerable<string> Told() => client.ChatLines.Where(said => said.StartsWith("While you were away", StringComparison.Ordinal));
    }

    [Fact]
    public void Lists_that_lie_and_answers_that_come_late_do_no_harm()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        Found(client);
        OpenWindow(client);

        // The count claims 32,767 members. Seven are whole and an eighth breaks off after its
        // name, "Cut", and is dropped. The list is sorted by duty, and fame 3 in the packet
        // becomes duty 5, so M0 comes last.
        client.Hear(MemberList(short.MaxValue, [3, 2, 1, 2, 2, 1, 2]).Text16("Cut"));
        Assert.Equal("M5 1, M2 1, M6 2, M4 2, M3 2, M1 2, M0 5", Members);
        (Window.m_iTop25, Window.m_iSel25) = (2, 6);
        client.Hear(MemberList(2, [3, 1]));
        // Row 6 was M0. In the list of two he is in row 1, and there the selection has to be, not
        // beyond the end.
        Assert.Equal(("M1 1, M0 5", 1), (Members, Window.m_iSel25));
        // Both listed members were present. One has gone, so the window counts 1 although the list
        // still has two rows.
        client.Hear(ClanCode.Of(ClanCode.MemberWent).Text8("M0"));
        Assert.Equal(OfflineUI.Text(30024, 1), COffline2622Window.Str(Window, "text_current_member_count")!.m_szString);
        // A negative count is taken as an empty list, although an entry follows. Scrolling goes
        // back to 0 and the selection to -1, which means none.
        client.Hear(MemberList(-1, [1]));
        Assert.Equal(("", 0, -1), (Members, Window.m_iTop25, Window.m_iSel25));
        // The largest uint and 1 make 4,294,967,296, one more than 32 bits hold. The sum must be
        // kept in something wider or it would show 0.
        client.Hear(ClanCode.Of(ClanCode.Ladder).U16(ushort.MaxValue).Text16("A").U32(uint.MaxValue).Text16("B").U32(1).I16(-1));
        // Here and in the next packet the count is far higher than the entries: 200 against one
        // gift, 999 against one clan. What is there gets read and the rest is not made up.
        client.Hear(ClanCode.Of(ClanCode.Donations).U8(200).Text16("A").U32(5));
        client.Hear(ClanCode.Of(ClanCode.AllClans).U8(1).U16(2).U16(999).U16(7).Text16("Far").U16(3).Text16("Chief").U32(9));
        Assert.Equal("4294967296", COffline2622Window.Str(Main.m_pUIClanLadder25, "str_totalpoint")!.m_szString);
        Assert.Equal((1, "Far", false), (Main.m_ClanDonations25.Count, Main.m_KnightsList25.Single().szName, Main.m_pUIClanLadder25.m_bVisible));

        var id = (ushort)BagPlay.Me.m_InfoBase.iKnightsID;
        // With the own clan's id this code brings its grade and rank, here 2 and 3. In the next
        // packet two zero bytes follow the id; they are an empty list of clans, so the grade has
        // to stay 2.
        client.Hear(ClanCode.Of(ClanCode.AllClans).U8(1).U16(id).U8(2).U8(3));
        Assert.Equal(("Tilda", 2, 3), (Own.szKnights, Own.iKnightsGrade, Own.iKnightsRank));
        client.Hear(ClanCode.Of(ClanCode.AllClans).U8(1).U16(id).U16(0));
        Assert.Equal((2, 0), (Own.iKnightsGrade, Main.m_KnightsList25.Count));
        // The first id is the leading clan and becomes the alliance id, the second is the clan
        // that joins.
        client.Hear(ClanCode.Of(ClanCode.AllyInsert).U8(1).U16(9).U16(id));
        Assert.Equal(9, BagPlay.Me.m_iOfflineAllianceID);
        // The leading clan itself goes, which ends the alliance for its allies as well.
        client.Hear(ClanCode.Of(ClanCode.AllyRemove).U8(1).U16(9).U16(9));
        Assert.Equal(0, BagPlay.Me.m_iOfflineAllianceID);

        // A 0 reports a failure, and the withdrawal below breaks off after the player's id.
        // Neither may take the player out of his clan.
        client.Hear(ClanCode.Of(KNIGHTS_DESTROY).U8(0));
        client.Hear(ClanCode.Of(KNIGHTS_WITHDRAW).U8(1).I32(BagPlay.Me.IDNumber()));
        Assert.Equal(("Tilda", ClanDuty.Chief), (Own.szKnights, Own.eKnightsDuty));
        // This one is whole and does remove the player. The member list and the advertisement
        // behind it come too late: they must fill no page and open no board.
        client.Hear(ClanCode.Of(KNIGHTS_REMOVE).U8(1).I16((short)BagPlay.Me.IDNumber()).I16(0).U8(0).Text16("").U16(0));
        client.Hear(MemberList(1, [1]));
        client.Hear(Extension.Of(Extension.ClanAds).U8(5).U16(9).Text16("Late").U8(1).U16(201).U32(5));
        Assert.Equal(("", "", "--"), (Members, Page.m_szNotice25, COffline2622Window.Str(Window, "text_clan_name")!.m_szString));
        Assert.Null(COffline2622ClanAd.s_pInstance);
    }

    [Fact]
    public void The_older_page_turns_and_keeps_its_buttons_from_being_hammered()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        Found(client);
        Main.m_pUIVar.Open();
        // Turns to the page of the character window, which the taskbar button used by OpenWindow
        // passes over.
        Main.m_pUIVar.UpdatePageButtons(Main.m_pUIVar.m_pBtn_Knights);
        UntilMembers(client, "Tilda 1");
        client.Wait(3.5f);
        client.Hear(MemberList(12, [.. Enumerable.Repeat<byte>(3, 12)]));
        client.Click("btn_clan_down");
        client.Click("btn_clan_down");
        // Two presses within one step may send one packet. It reads: 3C04, the length 3 as 0300,
        // then 4D3130, which is M10 in letters; so the list has also moved far enough for M10 to
        // be selected.
        Assert.Equal("3C0403004D3130", client.SentBy(() => Array.ForEach([1, 2], _ => Page.ReceiveMessage(client.Find("btn_clan_Remove"), 1))));
    }

    [Fact]
    public void On_small_screens_a_member_is_appointed_through_questions()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil }).Start();
        client.EnterWorld();
        client.Server.World.Clans.Found(client.OnServer, "Eelers");
        client.Answer("The clan is founded.");
        Window.Open25(0, 0);
        UntilMembers(client, "Tilda 1");
        client.Wait(.5f); // or a later list of the server would take the place of this one
        client.Hear(MemberList(1, [5]));
        client.Click("btn_selected0");
        client.Click("btn_clan_appoint");
        // A No is not the end here but leads on to the question for another place. The Yes to that
        // one sends the request, with the length 2 as 0200 and the name M0 as 4D30.
        client.Click("Btn_No");
        Assert.Contains("3C0B02004D30", client.SentBy(() => client.Click("Btn_Yes")));
    }

    [Fact]
    public void A_host_reads_why_the_guest_who_said_yes_is_no_member()
    {
        using var talk = new Talk();
        var clan = talk.Client.Server.World.Clans.Found(talk.Own, "Eelers");
        // The order matters: the invitation goes out while there is room, the seats are filled
        // next, and then Bob says yes. A full clan might otherwise stop the invitation already.
        Main.MsgSend_KnightsJoin(talk.See(talk.Bob).IDNumber());
        talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN_REQ);
        // The number in the name grows with the list, so no two members are called the same.
        while (clan.Members.Count < Clan.Seats)
            clan.Members.Add(new ClanMember { Name = $"Weir{clan.Members.Count}" });
        talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN_REQ).U8(1).U32(talk.Own.Id).I16(clan.Id));
        talk.UntilTold(OfflineUI.Text(TextResources.IDS_CLAN_JOIN_FAIL_CLAN_FULL));
    }

    [Fact]
    public void The_server_keeps_its_clans_and_admits_nobody_unasked()
    {
        using var talk = new Talk();
        Found(talk.Client);
        var clan = talk.Own.Clan!;
        // Nobody has invited Bob. His yes names the right host and clan, and the server still has
        // to answer with NoClan.
        talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN_REQ).U8(1).U32(talk.Own.Id).I16(clan.Id));
        Assert.Equal(ClanResult.NoClan, talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN).read_byte());
        talk.Other.Send(ClanCode.Of(KNIGHTS_CREATE).Text16("Young"));
        // Bob's level is too low to found a clan. Other answers may come before this one, so the
        // packets are read until it turns up.
        talk.Other.Until(() => talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_CREATE).read_byte() == ClanFounding.LowLevel);

        // One clan alone is kept, which also shows that Bob's "Young" was not founded.
        var kept = Assert.Single(talk.Client.Server.KeptClans.All);
        Assert.Equal((clan.Id, "Tilda", ClanMember.Chief), (kept.Id, kept.Members.Single().Name, kept.Members[0].Fame));
    }

    /// <summary>
    /// The members in the order of the page, each with the duty the client gave him, which need not
    /// be the fame from the packet.
    /// </summary>
    private static string Members => string.Join(", ", Page.m_MemberList.Select(member => $"{member.szName} {member.eDuty}"));

    /// <summary>
    /// The expected text is passed on as well, besides the condition.
    /// </summary>
    private static void UntilMembers(WholeClient client, string members) => client.Until(() => Members == members, members);

    /// <summary>
    /// Builds a member list as the server would send it, with one member M0, M1 and so on for each
    /// fame. The count is given apart from the fames, so that a test can claim more members than
    /// follow, or a negative number.
    /// </summary>
    private static PacketWriter MemberList(short count, byte[] fames) => fames.Index().Aggregate(
        ClanCode.Of(KNIGHTS_MEMBER_REQ).U8(1).I16(0).I16(count).I16(0).Text16("Notice").I16(count),
        (list, member) => list.Text16($"M{member.Index}").U8(member.Item).U8(0).U8(9).I16(201).U8(1).Text16("").U32(0));

    private static void Found(WholeClient client)
    {
        // The clan has the same name as its founder, so "Tilda" stands for both in these tests.
        // The message is answered right away, or it would lie over the windows the test opens
        // next.
        client.Server.World.Clans.Found(client.OnServer, "Tilda");
        client.Answer("The clan is founded.");
    }

    private static void OpenWindow(WholeClient client)
    {
        Main.TaskbarButton25("btn_clan");
        // The window shows before the server has sent the members, so both are awaited. Clicks on
        // a row would otherwise find none.
        client.Until(() => Window.m_bVisible && Page.m_MemberList.Count > 0);
        Assert.Equal(0, Window.m_rcRegion.left); // Though the character window was still sliding in
    }

    private static void Part(WholeClient client, string entry)
    {
        client.TalkTo(StorageSteps.Innkeeper);
        client.Pick(entry);
        // The text tells leaving from breaking up. It has to be there before the OK is given.
        client.Find(entry == "Leave clan" ? "text_bank" : "text_lost");
        // The second click must not be taken as an answer to the sum that comes up next, which the
        // line below checks.
        client.DoubleClick(client.Find("btn_ok"));
        Assert.DoesNotContain("The answer is not correct.", client.InfoLines);
        var sum = COffline2622ClanBreak.s_pInstance!.Str("str_question")!.m_szString;
        // The question is a sum of two single digits at the places 0 and 4. For "3 + 4" that is 3
        // and 4, and 7 is entered.
        client.Enter($"{sum[0] - '0' + sum[4] - '0'}");
        client.Until(() => BagPlay.Me.m_InfoBase.iKnightsID == 0);
        // Name and duty have to be cleared together with the clan id.
        Assert.Equal(("", ClanDuty.None), (Own.szKnights, Own.eKnightsDuty));
    }
}
