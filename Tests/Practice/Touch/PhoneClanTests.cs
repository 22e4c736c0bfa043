/*
 * Plays clan life through the phone's windows and checks it against both the client and the
 * practice server, whose World the tests can reach directly. Set-up is mostly done on that World,
 * while the steps under test are taps, typing and drags. Where a second player is needed, Talk
 * supplies Own, who holds the phone, and Bob, whose replies are sent as packets. A tap merely
 * starts something, so the tests wait with Until for the server's state or the client's copy of it
 * before they rely on the result. OpenClan and Faults are shared by several tests.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>A clan is founded, ruled and allied, with nothing but a finger.</summary>
public sealed class PhoneClanTests
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIClanWindow25 Window => Main.m_pUIClan25;

    [Theory]
    [InlineData("EN", 1)]
    [InlineData("TR", 1.3f)]
    public void Who_has_no_clan_reads_how_to_found_one(string language, float textSize)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        client.EnterWorld();
        // The size is set before the windows below are opened, so they have to cope with it: 1 for
        // English, 1.3 for Turkish.
        UiYaziStandardi.CarpanAyarla(textSize);
        client.Tap("btn_05");
        client.Wait(1);
        client.Tap("btn_knights");
        client.Wait(1);
        client.Picture($"touch/no-clan-{language}");
        // The same price is grouped with a point in Turkish and with a comma in English.
        Assert.Contains(language == "TR" ? "500.000 Crell" : "500,000 Crell", client.Shown("txt_klan_yok").Get<GuiText>()!.Text);
        client.Tap("btn_klan_parti");
        client.Until(() => client.InfoLines.Contains(Q7Lang.Plain(Q7Lang.L("Tap the player you want to invite first.", "Önce davet edeceğin oyuncuya dokun."))));
    }

    [Theory]
    [InlineData(2400, 1080)]
    [InlineData(1024, 768)]
    public void A_chief_mixes_a_paint_for_the_cape(int width, int height)
    {
        using var talk = new Talk(ClientSetup.Phone with { Size = (width, height) });
        var client = talk.Client;
        var clans = client.Server.World.Clans;
        clans.SetStanding(clans.Found(talk.Own, "Eelers"), flag: 3, grade: 5);
        client.Answer("The clan is founded.");
        Main.m_pUIOfflineMantleShop!.Open();
        client.Wait(1);
        client.Tap("btn_paint");
        client.Wait(0.5f);
        var palette = client.Shown("img_palette");
        // The topmost element at the middle of each button must belong to that button; otherwise
        // the open palette would catch the finger meant for it.
        foreach (var beside in (string[])["btn_purchase", "btn_patternup", "btn_colorup"])
            Assert.True(GuiEvents.Current!.Top(Thumbs.Middle(client.Shown(beside)))?.IsUnder(client.Shown(beside)), $"The palette covers {beside}.");
        client.Tap(palette);
        client.Wait(0.5f);
        client.Picture($"touch/cape-{width}");
        Assert.Equal(CUIKnightsMantleShop.CustomPaint, Main.m_pUIOfflineMantleShop.m_iPaint);
        client.Tap("btn_paint"); // no palette lies on it
        Assert.False(client.Shows("img_palette"));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_longest_announcement_shows_whole(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language, Size = (1024, 768) }).Start();
        client.EnterWorld();
        client.IsServerSilent = true;
        Exhibit.All().Single(static exhibit => exhibit.Name == "re_clan_advertisement-Board").Open(client);
        client.Wait(0.5f);
        Assert.Null(client.Shown("clan_advertise_0").Get<MobilMetinKaydir>()); // it would scroll

        // A chief sees all buttons.
        (CGameBase.s_pPlayer!.m_InfoBase.iKnightsID, CGameBase.s_pPlayer.m_InfoExt.eKnightsDuty) = (1, 1);
        // Clan and duty were set in the client's own data, so the handler is called directly and
        // no clan has to be founded for this view.
        COffline2622ClanAd.s_pInstance!.OnButton("btn_join_list", COffline2622ClanAd.s_pInstance);
        client.Wait(0.5f);
        client.Picture($"touch/clan-board-{language}");
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_clan_is_founded_and_ruled(string language)
    {
        using var talk = new Talk(ClientSetup.Phone with { Language = language });
        var (client, world, folder) = (talk.Client, talk.Client.Server.World, $"touch/clan-{language}");
        world.Growth.SetLevel(talk.Own, 60);
        // 600,000 covers the 500,000 that the notice in the first test names as the price.
        world.Bags.GiveMoney(talk.Own, 600_000);
        world.Growth.SetLevel(talk.Bob, 60);
        // Money given on the server reaches the client later, so the innkeeper is visited once the
        // client knows of it.
        client.Until(() => BagPlay.Me.m_InfoExt.iGold >= 600_000);

        client.Tap(client.TalkButton(client.StandBefore(StorageSteps.Innkeeper)));
        client.Pick(Q7Lang.Ui("Create clan"));
        Name("Low Eelers");
        // A name of two words is refused, and the name window is there again for another try.
        client.Until(() => Main.m_pUICreateClanName.m_bVisible);
        client.Picture($"{folder}/name-refused");
        Name("Eelers "); // the blank is the screen keyboard's
        // Founding is done when the server has the clan and the client shows its message, which
        // has to be closed before the menu is tapped.
        client.Until(() => talk.Own.Clan != null && client.Message != null);
        client.Tap("Btn_Ok");

        OpenClan(client);
        talk.See(talk.Bob);
        client.Tap("btn_clan_admit");
        // The invitation takes one of two ways: a box asks for the name, or an info line already
        // names Bob. Either ends the wait, and the name is typed in the first case only.
        client.Until(() => client.Shows("Edit_Common") || client.InfoLines[^1].Contains("Bob"));
        if (client.Shows("Edit_Common"))
        {
            client.Type("Bob");
            client.Tap("Btn_Ok");
        }
        talk.OtherGets(WIZ_KNIGHTS_PROCESS, KNIGHTS_JOIN_REQ);
        // Bob agrees with 1, followed by the id of the inviter and that of the clan.
        talk.Other.Send(ClanCode.Of(KNIGHTS_JOIN_REQ).U8(1).U32(talk.Own.Id).I16(talk.Own.Clan!.Id));
        client.Until(() => Main.m_pUIVar.m_pPageKnights.m_MemberList.Count == 2);
        client.Tap("btn_clan_notice");
        client.Wait(0.3f);
        client.Type("Low tide");
        client.Tap("Btn_Ok");
        client.Until(() => talk.Own.Clan.Notice == "Low tide");
        client.Tap("btn_selected1");
        client.Wait(0.6f);
        client.Picture($"{folder}/members");
        Assert.Empty(Faults());
        client.Tap("btn_clan_appoint");
        client.Wait(0.3f);
        client.Tap("Btn_Yes");
        client.Until(() => talk.Own.Clan.Member(talk.Bob)!.Fame == ClanMember.ViceChief);

        world.Clans.SetStanding(talk.Own.Clan, flag: 3, grade: 4);
        new ClanPoints(world).Award(talk.Own, 11_000);
        client.Until(() => BagPlay.Me.m_InfoExt.iRealmPoint == 11_000 && BagPlay.Me.m_iOfflineKnightsFlag == 3);
        client.Tap("btn_clan_point");
        client.Wait(0.6f);
        client.Tap("btn_wp_bagisla");
        client.Wait(0.3f);
        client.Type("5000");
        client.Tap("Btn_Ok");
        // Of 11,000 points 5,000 are given away, which leaves 6,000.
        client.Until(() => talk.Own.Character.Honour == 6000);
        client.Wait(1);
        client.Picture($"{folder}/points");
        Assert.Empty(Faults());
        Window.SetVisible(false);
        new ClanPoints(world).Award(talk.Own, 10_000); // of which the clan gets a tenth
        OpenClan(client);
        // The sum has three parts: a tenth of the first award (1,100), the gift (5,000) and a
        // tenth of the second award (1,000), together 7,100.
        client.Until(() => client.Shown("txt_bagis_kalan").Get<GuiText>()!.Text == Q7Lang.Number(7100));
        client.Tap("tab_derece");
        client.Wait(0.6f);
        client.Picture($"{folder}/grades");
        Assert.Empty(Faults());
        client.Tap("btn_clan");

        client.Tap("btn_klan_bankasi");
        client.Until(() => Main.m_pUIClanWare25.m_bVisible);
        client.Wait(0.3f);
        client.Picture($"{folder}/bank");
        client.Tap("btn_close");

        // Enters a name and confirms it twice, first in the name window and then in the message
        // that follows. It returns without waiting for the server's verdict, so the caller must
        // wait for the refusal or for the clan.
        void Name(string name)
        {
            client.Until(() => Main.m_pUICreateClanName.m_bVisible);
            client.Tap("Edit_Clan");
            client.Type(name);
            client.Wait(0.3f);
            client.Tap("btn_yes");
            client.Until(() => client.Message != null);
            client.Tap("Btn_Yes");
        }
    }

    [Fact]
    public void A_chief_commands_whom_he_has_tapped()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        var clans = client.Server.World.Clans;
        var clan = clans.Found(talk.Own, "Eelers");
        clans.Enrol(clan, talk.Bob, ClanMember.ViceChief);
        // Gone has an entry in the clan but no player in the world, so the removal is tried on a
        // member who is away.
        clan.Members.Add(new ClanMember { Name = "Gone" });
        clans.SetStanding(clan, flag: 3, grade: 5);
        client.Until(() => client.Message != null);
        client.Tap("Btn_Ok");
        OpenClan(client);
        client.Until(() => Main.m_pUIVar.m_pPageKnights.m_MemberList.Count == 3);

        // The rows follow rank: the chief is in row 0, Bob as vice chief in row 1 and Gone in row
        // 2.
        Command("btn_selected2", "btn_clan_remove");
        client.Tap("Btn_Yes");
        client.Until(() => clan.Member("Gone") == null);
        Command("btn_selected1", "btn_Clan_party");
        talk.OtherGets(WIZ_PARTY, PARTY_PERMIT);
        Command("btn_clan_memo");
        client.Type("Heals");
        client.Tap("Btn_Ok");
        client.Until(() => clan.Member(talk.Own)!.Memo == "Heals");
        Command("btn_clan_save");
        Assert.True(Main.m_pUIClanMethod25.m_bVisible);
        Main.m_pUIClanMethod25.SetVisible(false);
        client.Wait(0.6f);
        Command("btn_clan_ladder_point");
        Assert.True(client.Shows("txt_bagis_uye_0"));
        Command("btn_clan");
        Command("btn_selected1", "btn_clan_transfer");
        client.Tap("Btn_Yes");
        // The handover has to reach both the server's record and the client's own duty; before
        // that the notice button might still work for the old chief.
        client.Until(() => clan.Member(talk.Bob)!.Fame == ClanMember.Chief && ClanDuty.Own != ClanDuty.Chief);
        client.Wait(0.6f);
        Command("btn_clan_notice"); // is no longer his
        Assert.False(client.Shows("Edit_Common"));
        client.Picture("touch/clan-member");
        // Bob is chief now and has moved up from row 1 to row 0.
        Command("btn_selected0", "btn_clan_whisper");
        Assert.Equal("Bob", Assert.Single(COffline2622Whisper.s_Windows).m_szPartner);

        // Taps the buttons in the order given and lets 0.6 seconds pass after each, so that a
        // member's row can be chosen and its command given in one call.
        void Command(params ReadOnlySpan<string> buttons)
        {
            foreach (var button in buttons)
            {
                client.Tap(button);
                client.Wait(0.6f);
            }
        }
    }

    [Theory]
    [InlineData(1024, 768, "EN")]
    [InlineData(2400, 1080, "TR")]
    public void A_long_list_of_members_is_read_whole_and_scrolled(int width, int height, string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (width, height), Language = language }).Start();
        client.EnterWorld();
        var clan = client.Server.World.Clans.Found(client.OnServer, "LongestNameOfAClan20");
        // The founder and these seven make the eight members waited for below.
        for (var i = 2; i <= 8; i++)
            clan.Members.Add(new ClanMember { Name = $"TheLongestNameOfAll{i}", Fame = ClanMember.ViceChief, Level = 80, Class = 203, Memo = "Evenings, if it rains" });
        clan.Notice = "We meet at the ford when the moon is up, whatever the weather, and hunt on the flats until the water is back. Bring food with you";
        client.Until(() => client.Message != null);
        client.Tap("Btn_Ok");
        OpenClan(client);
        client.Until(() => Main.m_pUIVar.m_pPageKnights.m_MemberList.Count == 8);
        client.Wait(0.6f);
        Assert.Empty(Faults());
        Swipe("btn_selected4");
        client.Tap("btn_selected4");
        // Row buttons keep their numbers while the members behind them change: after the swipe row
        // 4 stands for the last of the eight.
        Assert.Equal(Main.m_pUIVar.m_pPageKnights.m_MemberList[^1].szName, Window.SelectedName);
        client.Wait(0.6f);
        client.Picture($"touch/members-{width}");
        Window.SetVisible(false);
        client.Wait(0.6f);

        client.Tap("btn_05");
        client.Wait(1);
        client.Tap("btn_knights");
        client.Wait(1);
        Assert.Empty(Faults());
        Assert.False(Main.m_pUIVar.m_pPageKnights.m_bVisible); // the desktop's
        Swipe("klan_satir_4");
        client.Wait(1);
        client.Picture($"touch/clan-tab-{width}");
        RectF last = Place("klan_satir_7"), list = Place("klan_uyeler");
        // Once scrolled, the last row must end where the list ends, to within 1; a larger
        // difference would mean a row cut off or a gap left over.
        Assert.Equal(list.Max.Y, last.Max.Y, 1f);

        RectF Place(string name) => TouchFaults.Place(client.Shown(name), UiHost.Instance!.NativeSet!);

        // Drags from the middle of the row up by a third of the screen's height, which is 256 at
        // 768 and 360 at 1080.
        void Swipe(string row)
        {
            var (x, y) = WholeClient.Middle(client.Shown(row));
            client.Drag(x, y, x, y - height / 3);
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Two_clans_ally_and_part(string language)
    {
        using var talk = new Talk(ClientSetup.Phone with { Language = language });
        var (client, world, folder) = (talk.Client, talk.Client.Server.World, $"touch/alliance-{language}");
        world.Growth.SetLevel(talk.Own, 60);
        world.Clans.Found(talk.Own, "Eelers");
        world.Clans.Found(talk.Bob, "LongestNameOfAClan20");
        client.Until(() => client.Message != null);
        client.Tap("Btn_Ok");
        var bob = talk.See(talk.Bob);

        // No name is typed for the offer, so Bob has to be the target before the alliance window
        // is used.
        Main.TargetSelect(bob);
        OpenClan(client);
        client.Tap("btn_clan_union");
        client.Until(() => Main.m_pUIUnion25.m_bVisible);
        client.Tap("btn_ally_teklif");
        client.Wait(0.3f);
        client.Tap("Btn_Yes");
        talk.OtherGets(WIZ_KNIGHTS_PROCESS, ClanCode.AllyAsk);
        // The 1 is Bob's consent, after which the list holds both clans.
        talk.Other.Send(ClanCode.Of(ClanCode.AllyAsk).U8(1));
        client.Until(() => Main.m_pUIUnion25.m_Clans25.Count == 2);
        client.Wait(0.6f);
        client.Picture($"{folder}/allied");
        Assert.Empty(Faults());
        client.Tap("btn_selected1");
        client.Tap("btn_knights_remove");
        client.Wait(0.3f);
        client.Tap("Btn_Yes");
        client.Until(() => talk.Own.Clan!.Alliance == 0);
    }

    /// <summary>
    /// Goes by way of the menu and returns as soon as the window is visible. Members and points may
    /// arrive later, so callers wait for what they need.
    /// </summary>
    private static void OpenClan(WholeClient client)
    {
        client.Tap("btn_menu");
        client.Step(2);
        client.Tap("btn_m_klan");
        client.Until(() => Window.m_bVisible);
    }

    /// <summary>
    /// Looks at those of the three named windows that are open at the time of the call. With none
    /// of them open the result is empty, so a caller must have its window on the screen first.
    /// </summary>
    private static IEnumerable<string> Faults() =>
        UiHost.Instance!.NativeSet!.OpenWindows.Where(static window => window.Id.Value is "re_clan_window" or "re_union_window" or "re_various_frame").SelectMany(TouchFaults.Of);
}
