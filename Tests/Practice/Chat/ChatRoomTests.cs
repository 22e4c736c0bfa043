/*
 * Drives the chat room windows of a whole client against its practice server, by clicks, typed
 * text and packets sent by further players. The exhibits put one window each into a state to be
 * pictured; they build on Rooms, which resets the static room state and fills the list by hand.
 * The facts open rooms through the windows, by SendCreate or by packet, and wait for client or
 * server to show a result before the next step relies on it. s_pInstance, Members, CurrentRoom and
 * CurrentTitle are static, so each scene begins with a reset or a new client.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622ChatRoom;

namespace Velquor.Tests.Practice;

public sealed class ChatRoomTests
{
    [Exhibit("re_chatroom_channellist")]
    internal static CQ7UIBase Rooms(WholeClient client)
    {
        Reset25();
        Open(bToggle: false);
        s_pInstance!.m_Rooms.AddRange([new(1, "Crab hunters", false, 2, 3, 10), new(2, "Peat diggers", false, 1, 20, 20), new(3, "Ours", true, 2, 1, 2)]);
        // m_iSel is an index into the shown rooms, so the list is filled first, then row 1 is
        // chosen, and the second Refresh brings that choice to the window.
        s_pInstance.Refresh();
        s_pInstance.m_iSel = 1;
        s_pInstance.Refresh();
        return s_pInstance;
    }

    [Exhibit("re_chatroom_creat", Optional = ["btn_change"])]
    internal static CQ7UIBase Creating(WholeClient client)
    {
        Rooms(client);
        client.Click("btn_make");
        // The list is hidden only after its button has opened the creation window, which then
        // stands alone. Option 1 is the private kind, for which the first fact is asked a
        // password.
        s_pInstance!.SetVisible(false);
        client.Click("btn_option");
        client.Click("str_option_1");
        client.Click("btn_persons");
        return s_pInstance.m_pCreate!;
    }

    [Exhibit("re_chatroom_password")]
    internal static CQ7UIBase Password(WholeClient client)
    {
        Rooms(client).SetVisible(false);
        // Index 2 is the room marked private, so Join stops to ask for the password and
        // m_pPassword is there to be returned.
        s_pInstance!.Join(s_pInstance.m_Rooms[2]);
        return s_pInstance.m_pPassword!;
    }

    [Exhibit("re_chatroom_room", Optional = ["str_userlistoutput"])]
    internal static CQ7UIBase Inside(WholeClient client)
    {
        Rooms(client).SetVisible(false);
        (CurrentTitle, s_iSeats) = ("Crab hunters", 10);
        // The client's own player takes the name of the member marked as leader. All this state is
        // set by hand and has to stand before OpenRoomWindow shows it.
        CGameBase.s_pPlayer!.m_InfoBase.szID = "Tilda";
        Members.AddRange([new(1, "Tilda", true), new(2, "Odo", false)]);
        s_pInstance!.OpenRoomWindow();
        return s_pInstance.m_pRoom!;
    }

    /// <summary>
    /// One room lives through the whole test, and each step needs the state that the last one left.
    /// Bob is made leader before Tilda leaves; he keeps the room open, so the search and her second
    /// entry still find it.
    /// </summary>
    [Fact]
    public void A_room_is_made_joined_talked_in_handed_over_and_left()
    {
        using var talk = new Talk();
        var client = talk.Client;
        client.Click("btn_chatroom");
        client.Click("btn_make");
        client.Type("Çay ocağı");
        client.Click("btn_option");
        client.Click("str_option_1");
        client.Click("btn_ok");
        Assert.Equal("A private room needs a password.", client.InfoLines[^1]);
        client.Click("edit_password");
        client.Type("reed");
        client.Click("btn_ok");
        talk.UntilTold("Chat room created: Çay ocağı");
        talk.UntilTold("You entered the chat room. Use the chat room tab to talk.");
        var (list, room) = (s_pInstance!, s_pInstance!.m_pRoom!);

        OtherJoins();
        client.Click("btn_chatroom");
        client.Say("in the room");
        Assert.Equal((Chat.Room, "in the room"), talk.OtherHears());
        client.Click("btn_private");
        talk.Click(room, "str_01");
        client.Picture("chat/room");
        client.Click("btn_kickout");
        // The list shrinks only once the kick has been answered. Bob has to be out before he can
        // join again below.
        client.Until(() => Members.Count == 1);
        OtherJoins();
        client.Click("btn_handover");
        // The row chosen for the kick does not stay chosen for the member who comes next, so the
        // handover asks for a new choice.
        Assert.Equal("Select a member first.", client.InfoLines[^1]);
        talk.Click(room, "str_01");
        client.Click("btn_handover");
        client.Until(() => !room.Find("btn_kickout")!.m_bVisible);
        // The button is hidden from a member who does not lead, so the request is sent directly,
        // to show that it is refused as well.
        SendKick(Members[0].Key);
        talk.UntilTold("Only the room leader can do that.");
        talk.Click(room, "btn_close");
        talk.UntilTold("You left the chat room.");
        Assert.Equal(Chat.General, talk.Window.m_eChatMode);

        // "çAY" finds "Çay ocağı" whatever the case of its letters. It comes second because the
        // row it leaves in the list is the one clicked next.
        foreach (var (search, found) in ((string, int)[])[("tea", 0), ("çAY", 1)])
        {
            client.Click("btn_search");
            client.Enter(search);
            Assert.Equal(found, list.m_Shown.Count);
        }
        // A room with a password is listed in the private area; 8 below the upper edge lies within
        // its first row.
        var area = list.Find("base_pri_channel_area")!.m_rcRegion;
        client.Click(area.left + 50, area.top + 8);
        foreach (var (password, answer) in ((string, string)[])[("rush", "Wrong password."), ("reed", "You entered the chat room. Use the chat room tab to talk.")])
        {
            client.Click("btn_join");
            client.Enter(password);
            talk.UntilTold(answer);
        }
        // The same welcome was already told at the first entry, so it is the count of members that
        // proves the second one.
        client.Until(() => Members.Count == 2);
        // Bob leads the room when the server takes him out of the world, so the leadership has to
        // pass back to Tilda, the last member.
        client.Server.World.Players.Leave(talk.VisitorNamed(Talk.OtherName));
        client.Until(() => Members is [{ Name: "Tilda", Admin: true }]);

        // Cut inside its second room.
        byte[] cut = [25, 11, 4, 2, 0, 9, 0, 1, 0, 65, 0, 1, 0, 1, 0, 2, 0, 8, 0, 3, 0, 66, 67, 68, 0, 1, 0];
        // The count says 2. Room 9, "A", is whole with its flag 0 and the numbers 1, 1, 2; room 8,
        // "BCD", ends after the first of its three numbers. Just the whole one may enter the list.
        talk.Main.ProcessPacket(Packet.Wrap(cut, 0, cut.Length));
        Assert.Equal([new Room(9, "A", false, 1, 1, 2)], list.m_Rooms);

        // Reads CurrentRoom, so it can be called only after the client has its room. Bob sends the
        // password "reed" himself, and the wait for two members presumes that Tilda was alone.
        void OtherJoins()
        {
            talk.Other.Send(PacketWriter.Of(25).U8(11).U8(6).U32(CurrentRoom).U8(1).Text16("reed"));
            client.Until(() => Members.Count == 2);
        }
    }

    /// <summary>The room above has closed, and the list was renewed between the click on a row and that on the button.</summary>
    [Fact]
    public void One_joins_the_room_that_one_has_chosen()
    {
        using var talk = new Talk();
        var client = talk.Client;
        using Player ada = new(client.Server), ben = new(client.Server);
        ada.Enter("ada", "Ada");
        ben.Enter("ben", "Ben");
        // Each host waits for the answer to his request before the next one asks, which fixes the
        // order of the rows: Crabs, Eels, Peat.
        foreach (var (host, title) in ((Player, string)[])[(talk.Other, "Crabs"), (ada, "Eels"), (ben, "Peat")])
        {
            host.Send(PacketWriter.Of(25).U8(11).U8(5).Text16(title).U8(0).U32(10));
            host.SkipTo(25);
        }
        client.Click("btn_chatroom");
        client.Until(() => s_pInstance!.m_Shown.Count == 3);
        var rows = s_pInstance!.Find("base_pub_channel_area")!.m_rcRegion;
        // One and a half rows down is the middle of the second row, Eels. Once Crabs has closed,
        // Eels moves up to the first row, and a choice kept as a row number would join Peat.
        client.Click(rows.left + 50, rows.top + ROW_H * 3 / 2);
        talk.Other.Dispose();
        client.Wait(1);
        client.Click("btn_pub_refresh");
        client.Until(() => s_pInstance.m_Shown.Count == 2);
        // The second click of the pair must not send a second request; the wait below leaves time
        // for its refusal to arrive.
        client.DoubleClick(s_pInstance.Find("btn_join")!);
        client.Until(() => Members.Count == 2);
        client.Wait(1);
        Assert.Equal("Eels", CurrentTitle);
        Assert.DoesNotContain("You are already in a chat room.", client.InfoLines);
    }

    [Fact]
    public void Who_travels_as_his_room_opens_finds_himself_in_it()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var world = client.Server.World;
        var hero = world.Players.InWorld.Single();
        Open(bToggle: false);
        SendCreate("Eels", "", 4);
        // This looks at the room on the server, whose audience includes the hero himself. The
        // journey can thus begin before the client has dealt with the answer to its request.
        client.Until(() => world.Chat.Audiences[Chat.Room](hero).Any());
        world.Travel.Send(hero, world.ZoneOf(71)!, new Spot(129, 78));
        client.Until(() => hero.Stage == Stage.Playing);
        client.Wait(2);
        Assert.Equal("Tilda", Assert.Single(Members).Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_of_a_full_room_can_be_sent_out(bool isPhone)
    {
        using var talk = new Talk(isPhone ? ClientSetup.Phone : new ClientSetup());
        var client = talk.Client;
        Open(bToggle: false);
        SendCreate("Eels", "", 20);
        client.Until(() => CurrentRoom != 0);
        // A to K are 11 guests, which makes 12 members with Tilda.
        for (var guest = 'A'; guest <= 'K'; guest++)
            talk.Third($"Guest{guest}").Send(PacketWriter.Of(25).U8(11).U8(6).U32(CurrentRoom).U8(0).Text16(""));
        client.Until(() => Members.Count == 12);
        var room = s_pInstance!.m_pRoom!;
        client.Wait(1);
        if (isPhone)
        {
            var (x, y) = WholeClient.Middle(client.Shown("str_07"));
            client.Drag(x, y, x, y - 200);
        }
        else
        {
            var bar = room.Find("scroll_members")!.m_rcRegion;
            client.Click((bar.left + bar.right) / 2, bar.bottom - 24);
        }
        // GuestK is the twelfth, index 11, and stands in str_09, so the list has moved by two
        // rows. The kick has to reckon with that shift to hit him and not the member of index 9.
        client.Until(() => room.Str("str_09")!.m_szString == "GuestK");
        client.Click(room.Str("str_09")!);
        client.Picture($"chat/room-full-{isPhone}");
        client.Click("btn_kickout");
        client.Until(() => Members.Count == 11);
        Assert.DoesNotContain(Members, member => member.Name == "GuestK");
    }

    [Fact]
    public void A_finger_scrolls_the_rooms_to_the_last_one_and_chooses_it()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        Open(bToggle: false);
        client.Wait(1);
        var list = s_pInstance!;
        list.m_Rooms.AddRange(Enumerable.Range(1, 12).Select(static number => new Room((ushort)number, $"Room {number}", false, 1, 1, 10)));
        list.Refresh();
        client.Wait(0.5f);
        // Rows count from 0, so img_dorv_07 belongs to the eighth room. The point stays the same
        // for the click, the swipes and the last click.
        var (x, y) = WholeClient.Middle(client.Shown("img_dorv_07"));
        x += 100;
        client.Click(x, y);
        Assert.Equal("Room 8", list.m_Shown[list.m_iSel].Title);
        // Swiping moves the list without choosing: Room 8 stays chosen. At the end the list has
        // moved by four rows, and the same point lies on Room 12.
        for (var swipe = 0; swipe < 3; swipe++)
            client.Drag(x, y, x, y - 300);
        client.Wait(1);
        Assert.Equal("Room 8", list.m_Shown[list.m_iSel].Title);
        client.Click(x, y);
        client.Step(2);
        client.Picture("chat/phone-rooms-end");
        Assert.Equal("Room 12", list.m_Shown[list.m_iSel].Title);
    }

    [Fact]
    public void A_finger_finds_the_way_to_talk_in_a_room()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        FromMenu();
        client.Tap("btn_make");
        client.Wait(0.5f);
        client.Type("Eels");
        client.Picture("chat/phone-room-made");
        client.Tap("btn_ok");
        talk.UntilTold("Chat room created: Eels");
        talk.Other.Send(PacketWriter.Of(25).U8(11).U8(6).U32(CurrentRoom).U8(0).Text16(""));
        client.Until(() => Members.Count == 2);
        client.Wait(0.5f);
        client.Picture("chat/phone-room");
        FromMenu();
        client.Picture("chat/phone-room-chosen");
        client.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("edit0")!);
        client.Type("At the weir");
        client.Tap("btn_gonder");
        Assert.Equal((Chat.Room, "At the weir"), talk.OtherHears());
        FromMenu();
        client.Tap("btn_persons");
        Assert.True(s_pInstance!.m_pRoom!.m_bVisible && Members.Count == 2);

        // Outside a room this way leads to the list with btn_make; inside one it sets the chat to
        // the room, as the line that Bob hears proves.
        void FromMenu()
        {
            client.Tap("btn_menu");
            client.Wait(0.5f);
            client.Tap("btn_m_odalar");
            client.Wait(0.5f);
        }
    }

    [Fact]
    public void A_shout_costs_its_item_and_reaches_everybody()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        client.Say($"+give {Shouts.Item}");
        var bag = talk.Main.m_pUIInventory;
        client.Until(() => SlotOfShout() >= 0);
        bag.Open();
        client.Wait(1);
        client.Click(bag.BagCell(SlotOfShout())!, WholeClient.RightButton);
        // The braces and the %s have to arrive as they were typed, so no step on the way may take
        // the text for a format.
        client.Type("  Balık tuttum {0} %s");
        client.Picture("chat/shout-asked");
        client.Enter(new string('!', 200));
        var shout = "Tilda : Balık tuttum {0} %s".PadRight("Tilda : ".Length + 126, '!'); // of 128 that the field takes, with two blanks
        // The prefix has 8 characters, so the line is filled up to 134.
        talk.UntilTold(shout);
        Assert.Equal(shout, Q7Lang.Plain(ZivadShout.Read(talk.Other.NextOf(Packets.WIZ_LOGOSSHOUT)).Text));
        client.Wait(2);
        client.Picture("chat/shout");

        // The first shout used up the item, so the second is refused.
        COffline2622ZivadShout.Ask();
        client.Enter("once more");
        client.Until(() => client.InfoLines.Any(line => line.StartsWith("Zivad Shout: a Zivad Shout item")));
        Assert.Equal(-1, SlotOfShout());

        // Gives -1 when no slot holds the item; empty slots are null and never match.
        int SlotOfShout() => Array.FindIndex(bag.Bag, item => item?.GetItemID() == Shouts.Item);
    }

    [Fact]
    public void Who_answers_in_the_chat_while_he_writes_a_shout_does_not_shout_half_of_it()
    {
        using var talk = new Talk();
        var client = talk.Client;
        Assert.True(client.Server.World.Bags.Give(talk.Own, Shouts.Item));
        COffline2622ZivadShout.Ask();
        client.Type("Half a");
        client.Click(talk.Window.m_pEdit!);
        client.Enter("In a moment");
        // The second Enter meets an empty chat line. It must not fall through to the shout field
        // and send "Half a".
        client.Strike(Key.Enter); // twice, as many do
        Assert.Equal("In a moment", talk.OtherHears().Text);
        client.Wait(1);
        Assert.DoesNotContain("Tilda : Half a", client.InfoLines);
        // Typed without a click: the shout field has the keys again and still holds its first
        // half.
        client.Enter(" shout");
        talk.UntilTold("Tilda : Half a shout");
    }
}
