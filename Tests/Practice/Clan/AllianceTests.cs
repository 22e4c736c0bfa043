/*
 * Plays a whole client against the server it carries to test alliances between clans: offer,
 * answer, notice, removal and leaving. The tests act by clicks and typed lines, or hand the client
 * packets of their own making through Hear and Recv25, and then compare the window, the own
 * player's alliance id and what the client sends. Main and Window read the static s_pProcMain, so
 * a client has to be in the world before they are used. Where a packet of the test's own follows
 * one the server sends by itself, the test waits for the server's first.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class AllianceTests
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIUnionWindow25 Window => Main.m_pUIUnion25;

    /// <summary>
    /// Joined in the order of the list, so one comparison checks names, order and number. An empty
    /// list gives "".
    /// </summary>
    private static string Clans => string.Join(", ", Window.m_Clans25.Select(clan => clan.Name));

    [Fact]
    public void A_residents_clan_joins_and_is_removed()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan 3");
        client.Answer("The clan is founded.");
        client.Say("+level 60");
        OpenWindow(client);
        // Nobody is targeted yet, so the click ends in a hint instead of a question.
        client.Click("btn_ally_teklif");
        Assert.StartsWith("Target the leader", client.InfoLines[^1]);

        var leader = client.Server.World.Players.InWorld.Single(visitor => visitor.Character.Name == "IsaudeFen");
        client.Server.World.Travel.Send(client.OnServer, leader.Zone, leader.Place);
        // The player's own height stands in for the leader's, so the distance is measured on the
        // ground alone. Being near is not enough: the client must also know the leader as a
        // player, as TargetSelect below is given that object.
        client.Until(() => BagPlay.Me.Distance(leader.Place.X, BagPlay.Me.Position().y, leader.Place.Z) < 5 && CGameBase.s_pOPMgr!.UPCGetByID(leader.Id, true) != null);
        client.Wait(1);
        Main.TargetSelect(CGameBase.s_pOPMgr!.UPCGetByID(leader.Id, true)!);
        OpenWindow(client);
        client.Click("btn_ally_teklif");
        client.Click("Btn_Yes");
        client.Until(() => Clans == "Tilda, Reedcutters");
        Assert.Contains("The alliance has been formed.", client.InfoLines);
        // An alliance carries the id of the clan that leads it. Equal ids show that the player's
        // own clan leads here.
        Assert.Equal(BagPlay.Me.m_InfoBase.iKnightsID, BagPlay.Me.m_iOfflineAllianceID);
        client.Click("btn_knights_notice");
        client.Type("Yarın şafakta köprüde");
        client.Click("btn_notice_ok");
        client.Until(() => Q7Lang.Plain(Window.m_szNotice25) == "Yarın şafakta köprüde");
        client.Picture("clans/alliance");

        // Row 0 is the own clan. It can be selected but not removed: the question (group_purge)
        // stays hidden and a hint comes instead.
        client.Click("btn_selected0");
        client.Click("btn_knights_remove");
        Assert.Equal((false, "Select an allied clan column first (not your own)."), (COfflineUI.Find(Window, "group_purge")!.m_bVisible, client.InfoLines[^1]));
        client.Click("btn_selected1");
        client.Click("btn_knights_remove");
        client.Picture("clans/alliance-removal");
        client.Click("btn_purge_ok");
        // With its one ally gone the alliance itself ends, so the leader's list is emptied as well
        // and both clans are back at alliance 0, on the client and on the server.
        client.Until(() => Clans == "" && BagPlay.Me.m_iOfflineAllianceID == 0);
        Assert.Equal(0, leader.Clan!.Alliance);
    }

    [Fact]
    public void An_invited_clan_talks_with_its_allies_and_leaves()
    {
        using var talk = new Talk();
        var (client, clans) = (talk.Client, talk.Client.Server.World.Clans);
        client.Server.World.Growth.SetLevel(talk.Own, 60);
        clans.Found(talk.Own, "Eelers");
        client.Answer("The clan is founded.");
        var leading = clans.Found(talk.Bob, "Herons");
        talk.See(talk.Bob);
        Offer();
        client.Answer("The clan Herons offers an alliance.", "Btn_No");
        // The No travels back to the leader who asked, as a failure under the code of the
        // question.
        Assert.Equal(ClanResult.Failed, talk.OtherGets(WIZ_KNIGHTS_PROCESS, ClanCode.AllyAsk).read_byte());
        // This question is made up by the test: the server knows of no offer from the Moles. The
        // true offer that follows has to take its place on the screen.
        client.Hear(ClanCode.Of(ClanCode.AllyAsk).U8(ClanResult.Done).Text8("Moles").U16(99));
        Offer();
        client.Until(() => !client.Message!.Contains("Moles", StringComparison.Ordinal));
        client.Answer("The clan Herons offers an alliance.", "Btn_Yes");
        Assert.Null(client.Message); // nobody could answer the Moles any more
        client.Until(() => BagPlay.Me.m_iOfflineAllianceID == leading.Id);
        client.Click(talk.Window.m_pBtnUnion25!);
        client.Say("Well met");
        Assert.Equal((Chat.Alliance, "Well met"), talk.OtherHears());
        talk.OtherSays(Chat.Alliance, "To the ford");
        talk.UntilRead("Bob : To the ford");

        // Who joins an ally is one, too.
        using var carl = talk.Third("Carl");
        var recruit = talk.VisitorNamed("Carl");
        talk.See(recruit);
        talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN).U32(recruit.Id));
        // Bob's invitation and Carl's yes come over two connections, which keep no order between
        // them. The pause lets the server take the invitation first.
        client.Wait(1);
        carl.Send(ClanCode.Of(KNIGHTS_JOIN_REQ).U8(1).U32(talk.Bob.Id).I16(leading.Id));
        client.Until(() => talk.See(recruit).m_InfoBase.iKnightsID == leading.Id);
        // Carl's clan was allied before he joined it, so the client has to learn the alliance
        // together with his new clan.
        Assert.Equal(leading.Id, talk.See(recruit).m_iOfflineAllianceID);

        OpenWindow(client);
        // The leading clan comes first, though the window belongs to a member of the other one. In
        // the brackets stand the members, a number before each name: 1 for both founders, 5 for
        // the recruit.
        client.Until(() => Window.Cols25() == "Herons[1:Bob 5:Carl ],Eelers[1:Tilda ],");
        Assert.Equal("False|True|False", Window.Buttons25());
        client.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_QUIT_KNIGHTS]);
        client.Picture("clans/alliance-leaving");
        client.Click("Btn_No");
        // Nothing can be awaited when nothing should happen. The pause gives a request sent in
        // error the time to reach the server before the alliance is checked.
        client.Wait(1);
        Assert.Equal(leading.Id, leading.Alliance);
        client.Click("btn_knights_leave");
        client.Click("Btn_Yes");
        client.Until(() => BagPlay.Me.m_iOfflineAllianceID == 0 && Clans == "");
        Assert.Equal(0, leading.Alliance);

        void Offer() => talk.Other.Send(ClanCode.Of(ClanCode.AllyCreate).U16(talk.Own.Id));
    }

    [Fact]
    public void Content_without_the_newer_windows_has_pages_for_clan_and_alliance()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var clans = client.Server.World.Clans;
        var clan = clans.Found(client.OnServer, "Eelers");
        client.Answer("The clan is founded.");
        // Kept from before the change of standing, because m_pPageKnights will point to another
        // page after it. The end of the test needs this one to see that it comes back.
        var classic = Main.m_pUIVar.m_pPageKnights;
        clans.SetStanding(clan, flag: 2, grade: 4);
        // Released and hidden, the two windows are out of the way, and the button of the character
        // window has to lead to a page instead.
        foreach (var newer in (CQ7UIBase[])[Main.m_pUIClan25, Main.m_pUIUnion25])
        {
            newer.Release();
            newer.SetVisibleWithNoSound(false);
        }
        Main.m_pUIVar.Open();
        client.Wait(1);
        client.Click(Main.m_pUIVar.m_pBtn_Knights!);
        // The page must be visible, hold the one member and also be the one the character window
        // now uses, hence the comparison with m_pPageKnights.
        client.Until(() => Main.m_pUIOfflineKnightsPage is { m_bVisible: true, m_MemberList: [{ szName: "Tilda" }] } later && later == Main.m_pUIVar.m_pPageKnights);
        // The two bytes of the id differ so that their order shows: 0x0102 goes out low byte
        // first, as 0201, behind the two bytes of the offer.
        BagPlay.Me.m_iIDTarget = 0x0102;
        Assert.Contains("3C1C0201", client.SentBy(() => client.Click("btn_union")).Split(' '));

        client.Hear(ClanCode.Of(ClanCode.AllyInsert).U8(1).I16(clan.Id).I16(77).I16(0));
        // The same button now asks for the list of the alliance, since the packet above has put
        // the clan into one. Before it, the click sent an offer.
        Assert.Contains("3C22", client.SentBy(() => client.Click("btn_union")).Split(' '));
        // The packet claims 200 clans but holds two whole ones and a third that breaks off after
        // its name, "Cut". The two are kept and the third is dropped.
        client.Hear(ClanCode.Of(ClanCode.AllyList).U8(200).Text8("Herons").I16(77).Text8("Herons").Skip(3).Text8("Bob").I16(12)
            .I16(clan.Id).Text8("Eelers").U8(0).U8(1).U8(0).Text8("Tilda").I16(3).I16(5).Text8("Cut"));
        Assert.Equal([new(77, "Herons", "Bob", 12, false), new(clan.Id, "Eelers", "Tilda", 3, true)], Main.m_pUIOfflineUnionMain!.m_Clans);
        client.Picture("clans/alliance-page");
        client.Click("Btn_knights_leave");
        Assert.Contains("3C1F", client.SentBy(() => client.Click("Btn_Yes")).Split(' '));
        client.Hear(ClanCode.Of(ClanCode.AllyRemove).U8(1).I16(clan.Id).I16(clan.Id).I16(0));
        Assert.True(Main.m_pUIOfflineKnightsPage!.m_bVisible && !Main.m_pUIOfflineUnionMain.m_bVisible);

        // Flag 1 brings back the page the test began with, filled and visible, and the other one
        // has to hide.
        clans.SetStanding(clan, flag: 1, grade: 4);
        client.Until(() => Main.m_pUIVar.m_pPageKnights == classic && classic is { m_bVisible: true, m_MemberList.Count: 1 });
        Assert.False(Main.m_pUIOfflineKnightsPage.m_bVisible);
    }

    [Fact]
    public void Lists_that_lie_and_answers_that_come_late_do_no_harm()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var clan = client.Server.World.Clans.Found(client.OnServer, "Eelers");
        client.Answer("The clan is founded.");
        OpenWindow(client);
        // Waits for the server's own answer, an empty list. Coming later, it would wipe out the
        // lists that the test feeds in below.
        client.Until(() => Window.m_iListCount25 == 0);
        // Two clans are announced, but the packet is cut short within the second. Eelers and the
        // notice still count.
        Window.Recv25(AllianceList.Of("Notice", [("Eelers", 4), ("Herons", 2)], cut: 8));
        Assert.Equal(("Eelers", "Notice"), (Clans, Window.m_szNotice25));
        // The count says 255 and five clans follow. Reading stops at the end of the packet, and a
        // clan with 0 members is listed like the others.
        Window.Recv25(AllianceList.Of("Notice", [("Eelers", 6), ("A", 0), ("B", 1), ("C", 1), ("D", 1)], count: 255));
        Assert.Equal("Eelers, A, B, C, D", Clans);
        client.Click("btn_selected1");
        client.Click("btn_knights_remove");
        // The ids run from 1 by place, so row 1 is A with id 2 and row 3 is C with id 4. The
        // question was opened for A, and selecting C under it must not change whom it removes:
        // 0200 is id 2, low byte first.
        client.Click("btn_selected3");
        Assert.Contains("3C200200", client.SentBy(() => client.Click("btn_purge_ok")).Split(' ')); // whom the question named
        client.Click("btn_selected2");
        Window.Recv25(AllianceList.Of("", [("Eelers", 1), ("B", 1), ("C", 1)], ids: [1, 3, 4])); // the clan before the selected one has left
        // Row 2 was B with id 3. In the new list id 3 stands in row 1, and the selection follows
        // the id and not the row.
        Assert.Equal("B", Window.m_Clans25[Window.m_iSel25].Name);
        Window.Recv25(AllianceList.Of("", [("Eelers", 1)]));
        // The selected clan is no longer in the list, so nothing is selected and the click sends
        // nothing.
        Assert.False(client.Sends(WIZ_KNIGHTS_PROCESS, () => client.Click("btn_knights_remove")));

        // The player is out of his clan from here on. List, crest and cape below come too late for
        // it and must leave no trace: window hidden, list empty, the cape still at -1.
        client.Hear(ClanCode.Of(KNIGHTS_WITHDRAW).U8(1).I32(BagPlay.Me.IDNumber()).I16(0).U8(0));
        Window.Recv25(AllianceList.Of("Late", [("Eelers", 1)]));
        client.Hear(ClanCode.Of(ClanCode.CrestUpload).I16(1).I16(3));
        client.Hear(PacketWriter.Of(WIZ_CAPE).I16(1).I16(0).I16(clan.Id).I16(302).Skip(3));
        Assert.Equal((false, "", 0, 0, -1), (Window.m_bVisible, Clans, BagPlay.Me.m_iOfflineAllianceID, BagPlay.Me.m_iOfflineMarkVersion, BagPlay.Me.m_iOfflineCape));
    }

    [Fact]
    public void On_small_screens_questions_come_before_every_step()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil }).Start();
        client.EnterWorld();
        client.Server.World.Clans.Found(client.OnServer, "Eelers");
        client.Answer("The clan is founded.");
        // Opened directly, not by way of the clan window as OpenWindow does it.
        Window.Open25(0, 0);
        client.Until(() => Window.m_iListCount25 == 0);
        Window.Recv25(AllianceList.Of("", [("Eelers", 1), ("Herons", 2)]));
        client.Step(2);
        client.Picture("clans/alliance-small");
        client.Click("btn_knights_remove");
        Assert.StartsWith("Select an allied clan", client.InfoLines[^1]);
        client.Click("btn_selected1");
        client.Click("btn_knights_remove");
        Assert.Contains("3C200200", client.SentBy(() => client.Click("Btn_Yes")).Split(' '));
        client.Click("btn_knights_notice");
        // The client itself refuses 129 letters: it shows the hint and sends no packet.
        client.Type(new string('a', 129));
        Assert.False(client.Sends(WIZ_KNIGHTS_PROCESS, () => client.Click("Btn_Ok")));
        Assert.Equal("The notice is too long.", client.InfoLines[^1]);

        // Only the client's copy of the clan id changes. The list gives id 1 to Eelers and id 2 to
        // Herons, so the player now counts as one of Herons and may leave.
        BagPlay.Me.m_InfoBase.iKnightsID = 2; // now the clan is not the leading one
        Window.Show25();
        client.Wait(0.5f); // the buttons are shared out anew
        client.Click("btn_knights_leave");
        Assert.Contains("3C1F", client.SentBy(() => client.Click("Btn_Yes")).Split(' '));
    }

    /// <summary>
    /// Gets to the alliance window by way of the character window and the clan window. If either
    /// clan window is open already the first steps are skipped, so a test may call this again. The
    /// last click has to show the window at once, without a wait.
    /// </summary>
    private static void OpenWindow(WholeClient client)
    {
        if (!Main.m_pUIClan25.m_bVisible && !Window.m_bVisible)
        {
            Main.m_pUIVar.Open();
            client.Wait(1);
            client.Click(Main.m_pUIVar.m_pBtn_Knights!);
            client.Until(() => Main.m_pUIClan25.m_bVisible);
        }
        if (!Window.m_bVisible)
            client.Click("btn_clan_union");
        Assert.True(Window.m_bVisible);
    }
}
