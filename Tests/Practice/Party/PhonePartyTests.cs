/*
 * Plays party scenes on the phone client by taps, against the server that the client carries.
 * Tilda is the player at the screen, Bob is the other end of the talk, and further guests come in
 * through Come. A step is made by a tap, by a packet from another player or directly in the
 * server's world, and is then checked on the panels, in the info lines and in what Bob receives.
 * As client and server need time to pass a change on, the tests wait with Until or UntilParty
 * before they go on.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Playing together, by finger.</summary>
public sealed class PhonePartyTests : IDisposable
{
    private readonly Talk _talk = new(ClientSetup.Phone with { IsLively = true });
    private readonly List<Player> _guests = [];

    private WholeClient Client => _talk.Client;

    /// <summary>
    /// Works only once the panel has been opened, as Single throws on an empty list.
    /// </summary>
    private static T Panel<T>() where T : CUIMobil25 => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().Single();

    public void Dispose()
    {
        // The guests are players on the server of _talk's client, so they go before it does.
        _guests.ForEach(guest => guest.Dispose());
        _talk.Dispose();
    }

    [Fact]
    public void The_commander_gives_orders_while_he_has_a_party()
    {
        _talk.FoundParty();
        Client.Tap("btn_menu");
        Client.Tap("btn_m_emirler");
        Client.Wait(0.5f);
        Client.Picture("party/phone-orders");
        Client.Tap("btn_order_2");
        // The third order button must reach Bob as Back, which proves the order by what the server
        // passes on, not by what the panel shows.
        Assert.Equal(COffline2622Commander.Back, _talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_ORDER).read_byte());
        // Without a target the first order is turned down on the client with a line, and the panel
        // stays open for another try.
        _talk.Main.TargetSelect(null);
        Client.Wait(1);
        Client.Tap("btn_order_0");
        Assert.Equal("Select a target first.", Client.InfoLines[^1]);
        var orders = Panel<CUIPartyOrders25>();
        Assert.True(orders.m_bVisible);
        // Once Bob commands, the open panel has to close by itself, and the menu must answer with
        // a line instead of opening it again.
        _talk.Main.MsgSend_PartyCommander25(_talk.Bob.Id);
        Client.Until(() => !orders.m_bVisible);
        Client.Tap("btn_menu");
        Client.Tap("btn_m_emirler");
        Assert.Equal((false, "Only the party commander can give orders."), (orders.m_bVisible, Client.InfoLines[^1]));
    }

    [Fact]
    public void An_invitation_is_answered_once_whatever_ends_it()
    {
        // Three invitations follow one another, ended by a tap on cancel, by the clock and by a
        // tap on OK. The first two are seen through to Bob's refusal before the next goes out,
        // since the server lets only one wait.
        Invite();
        Client.Until(() => Client.Shows("prg_sure"));
        var prompt = Panel<CUIMobilDavet25>();
        Assert.Equal("30", prompt.TextOf("txt_sure_sn"));
        Client.Picture("party/phone-invitation");
        // The server lets one invitation wait at a time, another one might not.
        Client.Hear(Party.Message(Packets.PARTY_PERMIT).U32(_talk.Bob.Id).Text16("Cleo"));
        // The second inviter gets no prompt of his own. The first question stays, and the cancel
        // below answers Bob.
        Assert.Equal("Another party invitation is waiting for your answer.", Client.InfoLines[^1]);
        Client.Tap("btn_cancel");
        UntilRefused();

        Invite();
        Client.Until(() => prompt.IsShown);
        _talk.Main.RequestExit();
        Client.Step(2);
        _talk.Main.m_pUIExitMenu.SetVisible(false);
        Client.Step(2);
        Assert.True(prompt.IsShown); // another window doesn't take the question away
        // The prompt counts down from 30 seconds, so 31 outlast it: it has to send an answer
        // unasked and then close.
        Assert.True(Client.Sends(Packets.WIZ_PARTY, () => Client.Wait(31)));
        Assert.False(prompt.IsShown);
        Client.Wait(1.5f); // the refusal was held back here, and the server gives up by itself
        UntilRefused();

        Invite();
        Client.Until(() => prompt.IsShown);
        Client.Tap("btn_ok");
        _talk.UntilParty("Bob", "Tilda");
        Assert.False(prompt.IsShown);

        Client.Tap("btn_parti");
        Client.Step(2);
        Client.Picture("party/phone-member");
        Client.Tap("btn_ayril");
        Client.Click("Btn_Yes");
        _talk.UntilParty();
        Client.Until(() => Panel<CUIMobilParti25>().TextOf("txt_ozet") == "You are not in a party.");
    }

    [Fact]
    public void A_member_is_chosen_whenever_he_is_tapped()
    {
        // An even number of taps, so choosing and taking back are tried four times apiece.
        const int taps = 8;
        _talk.FoundParty();
        Client.Tap("btn_parti");
        Client.Wait(1);
        var row = Panel<CUIMobilParti25>().Control("lst_uye").m_Children.Last(static row => row.m_bVisible);
        var (x, y) = WholeClient.Middle(row);
        // The pointer is placed once and then left alone, so the clicks hit the same spot even
        // when the row beneath is drawn anew.
        Client.Point(x, y);
        List<bool> chosen = [];
        for (var tap = 0; tap < taps; tap++)
        {
            // Steps of 0.73 seconds drift against the half-second redraw: the remainders are 0.23,
            // 0.46, 0.19, 0.42 and so on, so the taps fall at different moments between two
            // redraws.
            Client.Wait(0.73f); // the panel draws itself anew twice a second
            Client.ClickAtOnce();
            chosen.Add(row.TextOf("txt_ad").EndsWith('◄'));
        }
        Assert.Equal(Enumerable.Range(0, taps).Select(static tap => tap % 2 == 0), chosen); // a second tap takes it back
    }

    [Fact]
    public void A_party_grows_by_the_board_and_its_leader_rules_it()
    {
        var world = Client.Server.World;
        // The order of arrival matters, because Cleo is addressed as _guests[0] further down.
        Come("Cleo");
        Come("Dan");
        const int filters = 3;
        _talk.Other.Send(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(0).U8(PartyBoard.Register).Text8("Anywhere dry").U16(0).Skip(filters));

        Client.Tap("btn_menu");
        Client.Tap("btn_m_komutlar");
        Client.Tap("btn_parti_ara");
        Client.Until(() => Panel<CUIMobilIlan25>().Control("lst_ilan").m_Children.Any(row => row.m_bVisible && row.TextOf("txt_lider") == Talk.OtherName));
        Client.Wait(0.5f);
        Client.Picture("party/phone-board");
        var ad = Panel<CUIMobilIlan25>().Control("lst_ilan").m_Children.First(row => row.m_bVisible && row.TextOf("txt_lider") == Talk.OtherName);
        Assert.Equal("Anywhere dry", ad.TextOf("txt_not"));
        // Bob's ad is that of a single player, so joining means inviting him: he gets the
        // question, refuses with 0 and, asked again, accepts with 1.
        Client.Click(ad.Control("btn_katil"));
        Assert.Contains("Bob: your invitation is on its way.", Client.Notices); // the board hides the line
        _talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        _talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(0));
        Client.Until(() => Client.Notices.Contains("The invitation was turned down."));
        Client.Picture("party/phone-board-answer");
        Client.Click(ad.Control("btn_katil"));
        _talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        _talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(1));
        _talk.UntilParty("Tilda", "Bob");
        Panel<CUIMobilIlan25>().Close();
        // Both are put into the party in the server's world, which spares the invitations. The
        // client learns of it from the server, hence the wait that follows.
        Assert.True(world.Parties.TryJoin(_talk.Own, _talk.VisitorNamed("Cleo")) && world.Parties.TryJoin(_talk.Own, _talk.VisitorNamed("Dan")));
        _talk.UntilParty("Tilda", "Bob", "Cleo", "Dan");

        // Whoever is chosen stays so when another one leaves.
        Client.Tap("btn_parti");
        var panel = Panel<CUIMobilParti25>();
        Client.Wait(0.5f);
        // Cleo is chosen as third in the list and moves up to second when Bob leaves. The
        // promotion below must still go to her, not to Dan, who now has her old place.
        Choose("Cleo");
        Client.Wait(0.5f);
        Client.Picture("party/phone-leader");
        _talk.Other.Send(Party.Message(Packets.PARTY_REMOVE).I16((short)_talk.Bob.Id));
        _talk.UntilParty("Tilda", "Cleo", "Dan");
        Client.Tap("btn_lider");
        Client.Picture("party/phone-heir");
        Client.Click("Btn_Yes");
        _talk.UntilParty("Cleo", "Tilda", "Dan");

        // Cleo leads now, so only she can hand the party back. UntilParty names the leader first.
        _guests[0].Send(Party.Message(Packets.PARTY_PROMOTE).I16((short)_talk.Own.Id));
        _talk.UntilParty("Tilda", "Cleo", "Dan");
        // Longer than the half second between redraws, so the rows show the new order before one
        // is looked up by name.
        Client.Wait(0.6f);
        Choose("Dan");
        Client.Tap("btn_cikar");
        Client.Click("Btn_Yes");
        _talk.UntilParty("Tilda", "Cleo");

        // The crab stands two steps from Tilda and dies of one blow worth its whole health, which
        // gives her one kill.
        var crab = world.Monsters.Spawn(_talk.Own.Zone, new CreaturePlace(101, _talk.Own.Place.X + 2, _talk.Own.Place.Z));
        world.Fights.Damage(_talk.Own, crab, crab.Health);
        Client.Tap("tab_skor");
        // The pattern wants exactly two rows, Tilda's first with one kill. After the reset the
        // rows remain and only the count goes back to 0.
        Client.Until(() => CUIPartyScore25.Uyeler is [{ Npc: 1 }, _]);
        Client.Picture("party/phone-score");
        Client.Tap("btn_sifirla");
        Client.Click("Btn_Yes");
        Client.Until(() => CUIPartyScore25.Uyeler is [{ Npc: 0 }, _]);
        Client.Tap("tab_uyeler");
        Client.Wait(10); // nobody leaves the game out of a fight

        // Whoever is the target is not meant by it.
        Assert.True(world.Parties.TryJoin(_talk.Own, _talk.VisitorNamed("Dan")));
        _talk.UntilParty("Tilda", "Cleo", "Dan");
        // Cleo is made the target so that disbanding has someone to mistake for its object. The
        // whole party must end, not just her membership.
        CGameBase.s_pPlayer!.m_iIDTarget = (int)_talk.VisitorNamed("Cleo").Id;
        Client.Tap("btn_dagit");
        Client.Click("Btn_Yes");
        _talk.UntilParty();

        Client.Tap("tab_skor");
        Client.Until(() => CUIPartyScore25.Uyeler.Count == 0);
        // Entering the world anew has to drop the panel, or the next lookup would find a leftover
        // one.
        Client.ReenterWorld();
        Assert.Empty(CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilParti25>());

        void Choose(string name)
        {
            // A chosen row carries the mark behind its name, so this finds only a row not chosen
            // yet, and First throws otherwise.
            var row = panel.Control("lst_uye").m_Children.First(row => row.m_bVisible && row.TextOf("txt_ad") == name);
            Client.Click(row);
            Assert.Equal(name + "  ◄", row.TextOf("txt_ad"));
        }
    }

    [Fact]
    public void Whoever_comes_to_lead_while_he_is_asked_to_leave_ends_no_party()
    {
        Come("Cleo");
        var parties = Client.Server.World.Parties;
        // Bob founds the party, so Tilda is a plain member and is asked about leaving.
        Assert.True(parties.TryJoin(_talk.Bob, _talk.Own) && parties.TryJoin(_talk.Bob, _talk.VisitorNamed("Cleo")));
        _talk.UntilParty("Bob", "Tilda", "Cleo");
        Client.Tap("btn_parti");
        Client.Wait(0.6f);
        Client.Tap("btn_ayril");
        Assert.Equal("Leave the party?", Question());
        // Bob takes himself out while the question is open, and the lead falls to Tilda, the next
        // in line.
        _talk.Other.Send(Party.Message(Packets.PARTY_REMOVE).I16((short)_talk.Bob.Id));
        _talk.UntilParty("Tilda", "Cleo");
        // This Yes was meant for leaving. As it would now disband the party, it must not count,
        // and the changed question is put instead.
        Client.Click("Btn_Yes");
        Assert.Equal("Disband the party?", Question());
        Client.Click("Btn_No");
        Client.Wait(0.5f);
        _talk.UntilParty("Tilda", "Cleo");

        string Question() => ((CQ7UIString)Client.Find("Text_Message")).m_szString;
    }

    [Fact]
    public void Whoever_joins_while_he_is_invited_once_more_stays()
    {
        Client.OpenMenuOn(Talk.OtherName);
        Client.Tap("btn_parti");
        _talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);
        Client.Wait(0.5f);
        // The menu opens while Bob is still outside the party, and he accepts before its button is
        // tapped. That late tap must not cost him his place.
        Client.OpenMenuOn(Talk.OtherName);
        _talk.Other.Send(Party.Message(Packets.PARTY_PERMIT).U8(1));
        _talk.UntilParty("Tilda", "Bob");
        Client.Tap("btn_parti");
        Client.Wait(1);
        Assert.Equal(["Tilda", "Bob"], _talk.PartyNames);
    }

    [Fact]
    public void The_board_says_in_words_what_cannot_be()
    {
        const byte seeksMembers = 4;
        Come("Cleo");
        Assert.True(Client.Server.World.Parties.TryJoin(_talk.Bob, _talk.VisitorNamed("Cleo")));
        // Bob already leads Cleo, so his ad stands for a party, not for a single player.
        _talk.Other.Send(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(0).U8(seeksMembers).U16(1).U16(0).Text16("One more"));
        _talk.Main.MobilPencere25("seek");
        var board = Panel<CUIMobilIlan25>();
        Client.Tap("sel_tur"); // players
        Client.Tap("sel_tur"); // parties
        Client.Until(() => board.Control("lst_ilan").m_Children.Count(row => row.m_bVisible) == 1);
        // The digits are the rows seen under the three level filters in turn. At 5 levels apart
        // the ad shows under all three, at 6 the second hides it, and at 11 the third does too, so
        // their limits lie at 5 and 10.
        foreach (var (away, shown) in new[] { (5, "111"), (6, "101"), (10, "101"), (11, "100") })
        {
            CGameBase.s_pPlayer!.m_InfoBase.iLevel = _talk.Bob.Character.Level + away;
            var seen = "";
            // Three taps lead the filter back to where it began, so the next distance starts from
            // the same one.
            for (var filter = 0; filter < 3; filter++)
            {
                seen += board.Control("lst_ilan").m_Children.Count(row => row.m_bVisible);
                Client.Tap("sel_seviye");
            }
            Assert.Equal((away, shown), (away, seen));
        }
        // The true level comes back before the request is sent, because the whisper to Bob quotes
        // it.
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = _talk.Own.Character.Level;
        var party = board.Control("lst_ilan").m_Children.Single(row => row.m_bVisible);
        Assert.Equal(("Bob", "2/8", "Warrior / Savaşçı: One more"), (party.TextOf("txt_lider"), party.TextOf("txt_uye"), party.TextOf("txt_not")));
        Client.Wait(0.5f);
        // On a party's ad the same button invites nobody. It whispers a request to the leader, who
        // has to do the inviting.
        Client.Click(party.Control("btn_katil"));
        Told("Join request sent to Bob.");
        Assert.Contains("Join request sent to Bob.", Client.Notices);
        Assert.Equal((Chat.Whisper, "[Party board] I'd like to join your party (Lv. 1 Warrior)."), _talk.OtherHears());
        Client.Tap("btn_otokatil");
        Told("Auto join on: while your ad is up, party invitations are accepted automatically.");
        Client.Tap("btn_ilan_ver");
        Client.Type("Two feet, dry");
        Client.Click("btn_ok");
        // Invitations are accepted unasked only while the ad is up, so Bob may not invite before
        // the client knows that it is.
        Client.Until(() => CGameBase.s_pPlayer!.m_bRecruitParty);
        Invite();
        _talk.UntilParty("Bob", "Cleo", "Tilda");
        Told("Party invitation from Bob accepted automatically (party board).");

        Client.Tap("btn_ilan_ver");
        Told("You cannot post an ad while you are in a party.");
        Client.Tap("btn_ilan_kaldir");
        Client.Until(() => !CGameBase.s_pPlayer!.m_bRecruitParty);
        Client.Tap("mobil_yenile");
        Told("Party board refreshed.");
        Q7Lang.SetLanguage(1);
        Client.Until(() => Client.Shows("Parti İlanları") || board.TextOf("txt_baslik_pencere") == "Parti İlanları");
        Client.Wait(0.5f);
        Client.Picture("party/phone-board-TR");
        Client.Tap("btn_otokatil");
        Told("Otomatik katıl kapalı.");
        // The language is static and would otherwise stay Turkish for whatever runs next.
        Q7Lang.SetLanguage(0);

        void Told(string line) => Client.Until(() => Client.InfoLines.Contains(line), line);
    }

    private void Come(string name)
    {
        _guests.Add(new Player(Client.Server));
        _guests[^1].Enter(name, name);
        // Entering takes a while, and VisitorNamed can be of use only once the server has the
        // guest in its world.
        Client.Until(() => Client.Server.World.Players.InWorld.Any(visitor => visitor.Character.Name == name));
    }

    /// <summary>
    /// Comes from Bob and names Tilda, so it raises the prompt on the client under test.
    /// </summary>
    private void Invite() => _talk.Other.Send(Party.Message(Packets.PARTY_CREATE).Text16("Tilda").U8(0));

    private void UntilRefused()
    {
        const short turnedDown = -1;
        // Bob hears of the refusal as a signed -1. Waiting for it also makes sure that the server
        // is done with the invitation.
        Assert.Equal(turnedDown, _talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_INSERT).read_short());
    }
}
