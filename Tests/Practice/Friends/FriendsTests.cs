/*
 * Drives the friends page and the player menu in a whole client that plays against the practice
 * server. Most tests start a Talk, where Bob and others are online beside the client's own player.
 * They act by clicks, wheel or messages and then wait with Until, because the server's answers
 * arrive only some frames later. Rows25 gives the friends page as text, a name and a state for
 * each row and then the count. One test instead hands messages straight to a page of its own, to
 * see what gets into the friends file.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class FriendsTests
{
    [Fact]
    public void Friends_come_and_go_and_are_kept()
    {
        using var talk = new Talk(isLively: true);
        var (client, page) = (talk.Client, talk.Main.m_pUIVar.m_pPageFriends);
        talk.Main.m_pUIVar.Open();
        client.Wait(1);
        client.Click("btn_friends");
        talk.Main.TargetSelect(talk.See(talk.Bob));
        const string refusal = "That player cannot be added: not here, or a friend already.";
        client.DoubleClick(COfflineUI.Find(page, "btn_add")!);
        client.Wait(1);
        Assert.DoesNotContain(refusal, client.InfoLines);
        // The first name is found although its case is wrong, and is listed below in its right
        // spelling. Only "Nobody" is refused. It is asked for last, so once the refusal is told
        // the other two have been answered, and the rows can be compared without more waiting.
        foreach (var name in new[] { "odoweir", "IsaudeFen", "Nobody" })
            page.MsgSend_Add25(name);
        talk.UntilTold(refusal);
        // Rows stand in the order of the names, not in that of adding: IsaudeFen was added after
        // OdoWeir and comes before him.
        Assert.Equal("Bob:on,IsaudeFen:on,OdoWeir:on,#3 / 24", page.Rows25);

        // Rows count from 0, so base_friend2 is OdoWeir, and base_friend1 further down is
        // IsaudeFen.
        talk.Click(page, "base_friend2");
        talk.Click(page, "btn_party");
        talk.UntilParty("Tilda", "OdoWeir");
        talk.Other.Dispose();
        // The server must have let Bob go before the refresh, or it could still answer that he is
        // there.
        client.Until(() => client.Server.World.Players.Named("Bob") == null);
        client.Wait(3);
        talk.Click(page, "btn_refresh");
        client.Until(() => page.Rows25 == "Bob:off,IsaudeFen:on,OdoWeir:party,#3 / 24");
        client.Picture("friends/page");
        // A second click right after the first sends nothing.
        Assert.False(client.Sends(Packets.WIZ_FRIEND_PROCESS, () => talk.Click(page, "btn_refresh")));

        talk.Click(page, "base_friend1");
        talk.Click(page, "Btn_Delete");
        client.Click("Btn_Yes");
        client.Until(() => page.m_MapFriends.Count == 2);
        // The deletion took the chosen friend away, so the button has no one to act on and sends
        // nothing.
        Assert.False(client.Sends(Packets.WIZ_FRIEND_PROCESS, () => talk.Click(page, "Btn_Delete")));
        var file = CUIFriends.FriendsFileName();
        client.Restart();
        // The file holds names only, one to a line; who is there is asked again after each start.
        Assert.Equal("Bob\r\nOdoWeir\r\n", File.ReadAllText(file));
        var various = client.EnterWorld().m_pUIVar;
        page = various.m_pPageFriends;
        various.Open();
        client.Wait(1);
        client.Click("btn_friends"); // which asks anew
        client.Until(() => page.Rows25 == "Bob:off,OdoWeir:party,#2 / 24");
    }

    [Fact]
    public void The_classic_page_turns_asks_about_its_names_and_acts_on_the_chosen_one()
    {
        using var talk = new Talk();
        var (client, page) = (talk.Client, talk.Main.m_pUIVar.m_pPageFriends);
        // The page is emptied and built again from the classic layout, in which the friends stand
        // in a list with pages.
        page.Release();
        page.PageOf(talk.Main.m_pUIVar, @"UI\re_friends_classic.uif").Hidden();
        // These go straight into the server's character, without requests from the client. Eleven
        // names at ten to a page leave Bob, the last in order, alone on the second one.
        talk.Own.Character.Friends.AddRange([.. Enumerable.Range(0, 10).Select(n => $"Absent{n}"), "Bob"]);
        page.MsgSend_Request25();
        talk.Main.m_pUIVar.Open();
        client.Wait(1);
        client.Click("btn_friends");
        var list = page.GetChildByID<CQ7UIList>("List_Friends")!;
        client.Until(() => list.GetCount() == 10);
        client.Picture("friends/classic");

        talk.Click(page, "Btn_Page_Down");
        talk.Click(page, "Btn_Page_Down");
        // Pages count from 0. The second click finds no further page, so the page stays 1, with
        // one row.
        Assert.Equal((1, 1), (page.m_iPageCur, list.GetCount()));
        Assert.Equal("49020100" + "0300426F62", client.SentBy(() => page.MsgSend_MemberInfo(false)));
        client.Click(list.m_rcRegion.left + 20, list.m_rcRegion.top + 6);
        talk.Click(page, "Btn_Party");
        talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        talk.Click(page, "Btn_Delete");
        client.Click("Btn_Yes");
        // Bob was the only one on his page, so deleting him has to lead back to the page before
        // it.
        client.Until(() => (page.m_iPageCur, list.GetCount()) == (0, 10));
    }

    [Fact]
    public void Friends_who_come_into_sight_show_how_they_are_now()
    {
        using var talk = new Talk();
        var (client, page) = (talk.Client, talk.Main.m_pUIVar.m_pPageFriends);
        // Absenta to Absentl are twelve names, and Bob comes thirteenth, below the rows that are
        // in sight at first.
        talk.Own.Character.Friends.AddRange([.. Enumerable.Range(0, 12).Select(n => $"Absent{(char)('a' + n)}"), "Bob"]);
        page.MsgSend_Request25();
        client.Until(() => page.m_MapFriends.Count == 13);
        talk.Main.m_pUIVar.Open();
        client.Wait(1);
        client.Click("btn_friends");
        talk.Other.Dispose();
        client.Until(() => client.Server.World.Players.Named("Bob") == null);
        client.Wait(1);
        // The page last heard that Bob is there. Nothing is clicked to refresh it, so scrolling
        // down to him has to be enough to make it ask.
        while (page.m_iTop25 < 2)
            page.OnMouseWheelEvent(-120);
        client.Until(() => page.Rows25.Contains("Bob:off", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_opens_the_window_again_sees_which_friends_are_there_now(bool isPhone)
    {
        using var talk = new Talk(isPhone ? ClientSetup.Phone : new ClientSetup());
        var (client, window) = (talk.Client, talk.Main.m_pUIVar);
        window.m_pPageFriends.MsgSend_Add25(Talk.OtherName);
        client.Until(() => IsThere() == true);
        Open();
        client.Click("btn_friends");
        client.Wait(1);
        client.Strike(Key.Escape);
        client.Until(() => !window.m_bVisible);
        talk.Other.Dispose();
        client.Until(() => client.Server.World.Players.Named(Talk.OtherName) == null);
        Open();
        client.Until(() => IsThere() == false);
        client.Picture($"friends/again-{isPhone}");
        using var again = talk.Third(Talk.OtherName);
        client.Until(() => IsThere() == true); // while it stays open

        void Open()
        {
            WindowToggles.ToggleState();
            client.Wait(1);
        }

        // Null means that the name is not in the list at all. Waiting for true therefore also
        // waits for the friend to be added, and waiting for false wants him still listed, but
        // away.
        bool? IsThere() => window.m_pPageFriends.m_MapFriends.GetValueOrDefault(Talk.OtherName)?.bRaViri;
    }

    [Fact]
    public void The_file_stays_in_its_folder_and_is_replaced_only_by_a_whole_list()
    {
        using var client = new WholeClient().Start();
        (CGameProcedure.s_szAccount, CGameProcedure.s_szServer) = ("Merel", @"../..\x");
        var (page, file) = (new CUIFriends(), CUIFriends.FriendsFileName());
        // Both kinds of slash in the server's name become underscores, so ../..\x turns into
        // .._.._x and cannot lead out of the folder.
        Assert.Equal(Path.Combine(Files.Data, "Merel_.._.._x.txt"), file);
        // The names have 2, 3, 21 and 22 characters. Loading takes the middle two and drops "Ab"
        // as too short and the last as too long.
        var kept = $"Ab\r\nOld\r\n{new string('a', 21)}\r\n{new string('b', 22)}\r\n";
        File.WriteAllText(file, kept);
        File.WriteAllText(file + ".tmp", "Hal"); // what a kill in the middle of a write leaves
        page.LoadListFromTextFile();
        Assert.Equal(["Old", new string('a', 21)], page.Names25);

        page.MsgSend_Request25();
        // The message promises 65535 friends and holds one. Such a cut list must not replace the
        // file, or the names that did not arrive would be lost.
        Hear(PacketWriter.Of(2).U16(ushort.MaxValue).Text16("Cut").I32(1).U8(1));
        page.SaveListToTextFile("");
        Assert.Equal(kept, File.ReadAllText(file));

        // This list is whole, but a name with a line break would become two lines in the file, so
        // only the first name is written in the end.
        Hear(PacketWriter.Of(2).U16(2).Text16("Şule").I32(1).U8(1).Text16("Two\nLines").I32(2).U8(0));
        // While the file is held open without sharing it cannot be replaced. Saving must then
        // leave the old text and throw nothing; Dispose below saves again and succeeds.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
            page.SaveListToTextFile("");
        Assert.Equal(kept, File.ReadAllText(file));
        page.Dispose();
        // Bytes are compared because the file is in the client's code page, where the first letter
        // is written otherwise than in UTF-8.
        Assert.Equal(ClientCodePage.GetBytes("Şule\r\n"), File.ReadAllBytes(file));

        void Hear(PacketWriter message) => page.MsgRecv25(Packet.Wrap(message.ToArray(), 0, message.Length));
    }

    [Fact]
    public void The_menu_acts_on_its_player_whoever_is_the_target()
    {
        using var talk = new Talk();
        var (client, main) = (talk.Client, talk.Main);
        var smith = client.StandBefore(NpcSteps.Smith);
        // Three units ahead of the player Bob is in view and near enough to be clicked and traded
        // with.
        var beside = BagPlay.Me.Position() + BagPlay.Me.Direction() * 3;
        client.Server.World.Travel.Send(talk.Bob, talk.Bob.Zone, new Spot(beside.x, beside.z));
        var bob = talk.See(talk.Bob);
        client.Until(() => bob.Distance(BagPlay.Me.Position()) < 4);
        COffline2622Whisper.BlockName("Bob");

        Choose("btn_dynamic01", "player-menu/open");
        Assert.False(COffline2622Whisper.IsBlocked("Bob"));
        Choose("btn_default02");
        client.Until(() => main.m_pUIVar.m_pPageFriends.m_MapFriends.ContainsKey("Bob"));
        Choose("btn_default00");
        Assert.Equal(talk.Own.Id, talk.OtherGets(Packets.WIZ_EXCHANGE, Packets.EXCHANGE_REQ).read_int());
        client.Click("Btn_Cancel");
        Choose("btn_dynamic00");
        talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(1));
        talk.UntilParty("Tilda", "Bob");
        // The button that invited Bob now ends the party, as there is one.
        Choose("btn_dynamic00");
        client.Click("Btn_Yes"); // it asks first
        talk.UntilParty();

        talk.Bob.Character.Rebirths = 3;
        talk.Bob.Character.Honour = 1234;
        Choose("btn_default05");
        client.Until(() => COffline2622UserInfo.s_pInstance?.m_bVisible == true);
        var info = COffline2622UserInfo.s_pInstance!;
        client.Picture("player-menu/inspection");
        Assert.Equal(["Bob", "1 / 3", "75"], new[] { "Id", "Level", "Strength" }.Select(id => info.Str("Text_" + id)!.m_szString));
        Assert.StartsWith("National Points: 1,234", info.Str("Text_Notice")!.m_szString);
        // Only items under keys below 14 may be shown; the rest of what Bob has stays unseen.
        Assert.Equal(talk.Bob.Character.Items.Where(item => item.Key < 14).Select(item => item.Value.Number),
            info.m_Icons.Select(item => item.dwTamNo25));
        info.Close();
        main.MsgSend_EquipView25("Bob");
        main.MsgSend_EquipView25("Bob"); // Before the first answer
        client.Until(() => main.m_szEquipView25 == null);
        Assert.Null(COffline2622CharPreview.s_pInstance);
        info.Close();

        main.m_pUIMiniMenu25!.OpenFor(bob, 300, 200);
        client.Click("btn_default03");
        talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);

        COffline2622MiniMenu.OpenFor(bob, new _POINT(1200, 760));
        client.Wait(0.3f);
        var menu = COffline2622MiniMenu.s_pInstance!;
        // Opened at a height of 760 the menu would run off the screen, so it is moved up until its
        // content ends at 768.
        Assert.Equal((1229, 768), (menu.m_rcRegion.right, menu.TopOfContent + menu.Height));
        client.Click(600, 120);
        Assert.False(COffline2622MiniMenu.IsOpen);

        // Makes the smith the target before each choice, so that a menu acting on the target
        // instead of on Bob would fail. It then right-clicks where Bob's chest, at 0.8 of his
        // height, falls on the screen.
        void Choose(string button, string? picture = null)
        {
            main.TargetSelect(smith);
            var camera = CQ7Base.s_CameraData;
            var chest = bob.Position() + new __Vector3(0, bob.Height() * .8f, 0);
            var at = MathUtils._Convert3D_To_2DCoordinate(chest, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
            client.Wait(1); // or it is a double click
            client.Click(at.x, at.y, WholeClient.RightButton);
            if (picture != null)
                client.Picture(picture);
            client.Click(button);
        }
    }

    [Fact]
    public void A_turn_of_the_view_that_begins_on_a_player_leaves_no_menu_behind()
    {
        using var talk = new Talk();
        var (x, y) = talk.Client.PointOn(talk.See(talk.Bob));
        var yaw = CGameProcedure.s_pEng!.m_fRotYawVPGod;
        talk.Client.Drag(x, y, x + 200, y, WholeClient.RightButton); // the menu opens in its way
        // The view must have turned by more than 0.1, or the drag was taken by the menu.
        Assert.NotEqual(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod, .1f);
        Assert.False(COffline2622MiniMenu.IsOpen);

        // A plain click must still open the menu after the drag.
        talk.Client.OpenMenuOn("Bob");
    }
}
