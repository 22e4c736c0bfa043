/*
 * Plays the mailbox from both ends: the client is clicked and typed into as by a player, while
 * letters, bags and money are arranged and checked on the server's character. Answers arrive
 * later, so steps that need one wait for it with Until. Some tests call Mail25 directly or let the
 * client hear a packet made by hand, to bring about an answer that is late, refused or unasked. A
 * fresh BagPlay for each test, made with the class and disposed after it, keeps the letters of one
 * test out of the next.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Letters, played against the practice server.</summary>
public sealed class MailTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { Size = (1280, 768), IsLively = true });

    /// <summary>
    /// Waits for an unread count of 0, so that what changes it later is the test's own doing.
    /// </summary>
    public MailTests() => Client.Until(() => Main.m_iMailUnread25 == 0);

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    private CUIMailBox25 Box => Main.m_pUIMailBox25!;

    private CUIMailRead25 Open => Main.m_pUIMailRead25!;

    /// <summary>
    /// Each tab has its own str_empty, so the group is chosen by the open tab; a missing text reads
    /// as empty.
    /// </summary>
    private string Note => COffline2622Window.Str(In(Box, Box.m_iTab25 == CUIMailBox25.TAB_READ ? "group_remove_item" : "group_receive_item"), "str_empty")?.m_szString ?? "";

    /// <summary>
    /// The newest line of the message window. A line that is already there satisfies a wait at
    /// once, so wait for a different one than the last.
    /// </summary>
    private string Told => Q7Lang.Plain(Main.m_pUIMsgDlg.LastLine);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_letter_with_an_item_is_announced_read_emptied_and_deleted()
    {
        Client.Say($"+letter {Broth} 5");
        Client.Until(() => Main.m_pUIMailAlarm25!.m_bVisible);
        Client.Picture("mail/notice");
        Client.Click("btn_ok");
        Client.Until(() => Box.m_Letters.Count == 1);
        Client.Click(In(In(Box, "group_mail00"), "area_mail"));
        Client.Until(() => Q7Lang.Plain(Open.m_Letter25?.Text ?? "") == "This was left at the inn for you. / Bunu sana hana bıraktılar.");
        Client.Picture("mail/read");
        Client.Until(() => Main.m_iMailUnread25 == 0); // and its sign goes out

        // The server keeps a letter that still carries something.
        Client.Click(In(Open, "btn_remove"));
        // A letter that was read is listed on this tab, which is why it is sought there as
        // group_remove_mail00.
        Client.Click("btn_remove_item");
        Client.Until(() => Box.m_Letters.Count == 1 && Main.m_iMailUnread25 == 0);
        Client.Click(In(In(Box, "group_remove_mail00"), "area_remove_mail"));
        Client.Click(In(Open, "btn_receive_item"));
        Client.Until(() => Told == "The attachment was moved to your inventory.");
        _play.Settle();
        // The letter's 5 joined the 10 in the first bag slot, and its icon is gone.
        Assert.Equal((15, null), (_play.At(ItemSlot.Bag)!.iCount, Open.IconFile25));
        // Asked for again, past the button, the attachment that is already out is refused.
        Mail25.GetItem(Open.m_Letter25!.ID);
        Client.Until(() => Told == "The attachment could not be taken.");

        Client.Click(In(Open, "btn_remove"));
        Client.Until(() => _play.OnServer.Character.Letters.Count == 0);
    }

    [Fact]
    public void A_letter_that_was_begun_is_not_lost_by_answering_another()
    {
        Box.OpenWrite25("Carl", "");
        Client.Type("The eels run");
        Main.SendLine($"+letter {Broth} 5", GameDef.Q7_CHAT_NORMAL);
        Client.Until(() => Main.m_pUIMailAlarm25!.m_bVisible);
        Client.Click("btn_ok");
        Client.Until(() => Box.m_Letters.Count == 1);
        Client.Click(In(In(Box, "group_mail00"), "area_mail"));
        // Answering would overwrite the letter to Carl, so the box asks first. No keeps it; Yes,
        // further down, drops subject and text and leaves the new name.
        Client.Click(In(Open, "btn_remail"));
        Client.Wait(1);
        Client.Picture("mail/begun");
        Client.Click("Btn_No");
        Assert.Equal("Carl||The eels run", Box.Write25());
        Box.OpenWrite25("Dora", "");
        Client.Click("Btn_Yes");
        Assert.Equal("Dora||", Box.Write25());
    }

    [Fact]
    public void A_letter_that_was_begun_waits_for_its_writer_when_the_line_is_lost()
    {
        // Write25 joins name, subject and text with bars. Bars inside the draft check that it is
        // stored in a way that does not split there.
        Box.OpenWrite25("Carl", "Eels | pikes");
        Client.Type("The eels | run");
        _play.World.Players.Kick(_play.OnServer.Account);
        Client.Until(() => Client.Message?.Contains("The game closes now.", StringComparison.Ordinal) == true);
        Client.Restart();
        // Another account on the same machine must not find the draft.
        var box = Client.EnterWorld("Dora", "dora").m_pUIMailBox25!;
        box.OpenWrite25("Ada", "");
        Assert.Equal("Ada||", box.Write25());
        Client.Restart();
        box = Client.EnterWorld().m_pUIMailBox25!;
        Client.Strike(Key.L);
        Client.Click(box.GetChildByID("btn_mailsend")!);
        var (subject, text) = (COfflineUI.Find<CQ7UIEdit>(box, "edit_subject")!.GetString(), COfflineUI.Find<CQ7UIEdit>(box, "edit_text")!.GetString());
        Assert.Equal(("Eels | pikes", "The eels | run"), (subject, text));
    }

    [Fact]
    public void A_gift_waits_for_room_and_is_not_taken_for_that_of_the_next_letter()
    {
        var letters = _play.OnServer.Character.Letters;
        // The item number doubles as the letter's id, so GetItem(Axe) below asks for the letter
        // with the axe.
        foreach (var gift in (uint[])[Axe, ReedRing])
            letters.Add(new Letter("Osric", "Yours", "It lay here.", _play.World.Date) { Id = gift, Item = _play.World.Bags.Make(gift) });
        _play.FillBag();
        Client.Strike(Key.L);
        Client.Until(() => Box.m_Letters.Count == 2);
        Client.Click(In(In(Box, "group_mail00"), "area_mail"));
        Client.Click(In(Open, "btn_receive_item"));
        Client.Until(() => Told == Q7Lang.Plain(Mail25.T(2301)));
        Assert.Equal(Axe, letters[0].Item?.Number);

        _play.World.Bags.Take(_play.OnServer, Hat);
        _play.Settle();
        Mail25.GetItem(Axe);
        // The other letter is open when the answer arrives. Its icon must stay, since the answer
        // belongs to the first.
        Open.OpenRead25(Box.m_Letters[1]); // before the answer
        Client.Until(() => Told == "The attachment was moved to your inventory.");
        _play.Settle();
        Assert.Equal((1, null), (_play.CountOf(Axe), letters[0].Item));
        Assert.NotNull(Open.IconFile25);
    }

    [Fact]
    public void Money_for_which_the_purse_has_no_room_stays_in_its_letter_and_the_player_hears_why()
    {
        var letters = _play.OnServer.Character.Letters;
        letters.Add(new Letter("Osric", "Yours", "It lay here.", _play.World.Date) { Id = 7, Money = 50 });
        // 49 below the limit, so 50 would be one too many. Nothing is paid out in part: the letter
        // keeps all 50.
        _play.OnServer.Character.Money = Bags.MostMoney - 49;
        Mail25.GetItem(7);
        Client.Until(() => Told == "The attachment could not be taken.");
        Assert.Contains(Client.ChatLines, line => line.Contains($"The purse of {_play.OnServer.Character.Name} has no room for that much.", StringComparison.Ordinal));
        Assert.Equal(50u, letters[0].Money);
    }

    [Fact]
    public void Letters_whose_gifts_were_taken_unread_keep_no_others_out()
    {
        var (own, post) = (_play.OnServer, _play.World.Post);
        // Fills the box until a letter is refused. Each of them is unread and holds an item.
        while (post.Deliver(own.Account, own.Character, Letter.OfRealm("Post", "A gift", "Take it.", _play.World.Date) with { Item = _play.World.Bags.Make(Claw) }))
            continue;
        var (first, full) = (own.Character.Letters[^1], own.Character.Letters.Count);
        Mail25.GetItem(first.Id);
        Client.Until(() => first.Item == null);
        Assert.False(first.IsRead);
        var letter = new Letter("Osric", "Eels", "Come.", _play.World.Date);
        Assert.True(post.Deliver(own.Account, own.Character, letter));
        Assert.False(post.Deliver(own.Account, own.Character, letter with { }));
        // The emptied letter was marked as read to make room, and stays in the list, hence one
        // more than full. The second delivery found no other such letter.
        Assert.Equal((true, full + 1), (first.IsRead, own.Character.Letters.Count));
    }

    [Fact]
    public void A_letter_costs_postage_and_reaches_one_who_is_away()
    {
        // Prepares the addressee and leaves again, so Osric is away when the letter comes.
        using (var other = new Player(Client.Server))
            other.Prepare("Ada", "Osric");
        Client.Strike(Key.L);
        Client.Click(Box.GetChildByID("btn_mailsend")!);
        Client.Type("Ada");
        Assert.Equal("Ada||", Box.Write25());
        Client.Click("edit_text");
        // With its 128 letters this text is just as long as allowed.
        Client.Type("The eels have come up the river early this year, so bring your net, the long line and whoever is still awake at that hour. Osric");
        Client.Picture("mail/written");
        // The order of the checks shows here: name, then oneself, subject, text and postage. The
        // second row lacks subject and text as well, yet hears about the name, which is compared
        // without regard to case.
        foreach (var (to, subject, text, refusal) in new[]
        {
            (" ", "a", "b", "Say whom the letter is for."),
            ("TILDA", "", "", "You cannot write to yourself."),
            ("Osric", " ", "b", "Give a subject of at most 31 letters."),
            ("Osric", "a", "", "Write a text of at most 128 letters."),
            ("Osric", "a", "b", "You have too little Crell for the postage."),
        })
        {
            Box.SetWrite25(to, subject, text);
            Send();
            Assert.Equal(refusal, Told);
        }

        _play.World.Bags.GiveMoney(_play.OnServer, 2000);
        _play.Settle();
        Box.SetWrite25("Nobody", "a", "b");
        Send();
        Client.Until(() => Main.m_iMailLastSend25 == -1);
        Assert.Equal("Nobody|a|b", Box.Write25());

        // It also comes back when the player has just opened the form for an answer to somebody.
        Box.SetWrite25("", "", "");
        Box.OpenWrite25("Osric", "Re: Eels");
        // The refusal of the letter to Nobody, heard once more. Nothing was written yet in the
        // answer to Osric, so the refused letter may take its place.
        Client.Hear(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(6).U8(6).U8(0xFF));
        Assert.Equal("Nobody|a|b", Box.Write25());
        Box.SetWrite25("", "", "");

        Client.Click("btn_address_list");
        Assert.Equal(("You have no friends on your list yet. Write the name yourself.", false), (Told, Main.m_pUIMailList25!.m_bVisible));
        Main.m_pUIVar.m_pPageFriends.m_MapFriends["osric"] = new __FriendsInfo();
        Client.Wait(0.5f);
        Client.Click("btn_address_list");
        Client.Click("btn_receive_item");
        Assert.False(Main.m_pUIMailList25.m_bVisible);
        Client.Click(Box.GetChildByID("btn_mailsend")!);
        Client.Click("btn_address_list");
        Client.Picture("mail/addresses");
        // Choosing a name fills it in and moves on to the subject, where the next typing goes.
        Client.Click(((CQ7UIList)Client.Find("list_address")).m_ListString[0]);
        Client.Step(2);
        Client.Type("Eels");
        Client.Strike(Key.Tab);
        Client.Step(2);
        Client.Type("Come.");
        Client.Picture("mail/write");
        Client.Click("btn_remove_item"); // a look at another letter
        Client.Click(Box.GetChildByID("btn_mailsend")!);
        Assert.Contains("6A0606" + "056F73726963" + "0445656C73" + "01" + "05436F6D652E", Client.SentBy(Send)); // the refused one is no reason to wait
        Box.SetWrite25("osric", "Eels", "Come.");
        // A second letter right after the first is held back by the client; five seconds later it
        // goes out.
        Assert.False(Client.Sends(Packets.WIZ_SHOPPING_MALL, Send));
        Client.Wait(5);
        Box.SetWrite25("osric", "Eels", "Come.");
        Send();
        Client.Until(() => Box.m_iTab25 == CUIMailBox25.TAB_NEW);

        // The answer of a slow server finds the player at the next letter.
        Box.OpenWrite25("osric", "Pikes");
        // A success that comes late must neither change the tab nor empty the letter begun since,
        // unlike the one awaited above.
        Client.Hear(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(6).U8(6).U8(1));
        Assert.Equal((CUIMailBox25.TAB_WRITE, "osric|Pikes|"), (Box.m_iTab25, Box.Write25()));

        var kept = Assert.Single(Client.Server.KeptAccounts.Find("Ada")!.Characters[0]!.Letters);
        // The purse was given 2000 and ends at 1500, so the letter to Nobody cost nothing and
        // postage was paid once.
        Assert.Equal(("Tilda", "Eels", "Come.", 1500), (kept.Sender, kept.Subject, kept.Text, Me.m_InfoExt.iGold));

        void Send() => Client.Click(In(In(Box, "group_mailsend"), "btn_mailsend"));
    }

    [Fact]
    public void Read_letters_are_paged_answered_and_deleted_five_at_a_time()
    {
        var letters = _play.OnServer.Character.Letters;
        letters.AddRange(Enumerable.Range(1, 7)
            .Select(n => new Letter("Osric", $"Day {n}", "Rain.", _play.World.Date) { Id = (uint)n, IsRead = true }));
        Client.Strike(Key.L);
        Client.Click("btn_remove_item");
        Client.Until(() => Box.m_Letters.Count == 7);
        Client.Click("btn_remove_check_all");
        // Of seven ticked letters the second is unticked, which leaves 1, 3, 4, 5, 6 and 7. One
        // request deletes five, so 2 and 7 remain, with 7 still ticked.
        Client.Click(In(In(Box, "group_remove_mail01"), "btn_check"));
        Client.Picture("mail/ticked");
        Client.Click("btn_remove_next");
        Client.Click("btn_remove_next");
        Assert.Equal("2/2", COffline2622Window.Str(Box, "str_remove_page")!.m_szString);

        Client.Click("btn_remove_delete");
        Client.Until(() => Box.m_Letters.Count == 2);
        Assert.Equal([2u, 7u], letters.Select(letter => letter.Id));
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DOWN, In(In(Box, "group_remove_mail01"), "btn_check").m_eState); // the sixth waits for the next time

        Client.Click(In(In(Box, "group_remove_mail01"), "area_remove_mail"));
        Client.Click("btn_remail");
        Assert.Equal(("Osric|Re: Day 7|", "2005-12-31"), (Box.Write25(), Mail25.DateText(51231)));
    }

    [Fact]
    public void A_gift_that_was_left_in_a_read_letter_stays_in_reach()
    {
        const int listed = 20;
        var letters = _play.OnServer.Character.Letters;
        // One letter more than the list holds. The last has the gift, and must come first in the
        // list rather than fall off its end.
        letters.AddRange(Enumerable.Range(1, listed + 1)
            .Select(n => new Letter("Osric", $"Day {n}", "Rain.", _play.World.Date) { Id = (uint)n, IsRead = true }));
        letters[^1].Item = _play.World.Bags.Make(Axe);
        Client.Strike(Key.L);
        Client.Click("btn_remove_item");
        Client.Until(() => Box.m_Letters.Count == listed);
        Assert.Equal(Axe, Box.m_Letters[0].ItemId);
    }

    [Fact]
    public void An_empty_box_says_so_when_the_server_has_answered()
    {
        Client.Strike(Key.L);
        Client.Until(() => Note == "There are no letters here.");
        Client.Picture("mail/empty");
        Client.IsServerSilent = true;
        // With the server silent the box cannot know whether the tab is empty, so it must not say
        // so yet.
        Client.Click("btn_remove_item");
        Assert.Equal("", Note);
        Client.IsServerSilent = false;
        Client.Until(() => Note == "There are no letters here.");
        Client.Picture("mail/empty-read");
    }

    [Fact]
    public void A_resident_writes_back_with_a_gift()
    {
        _play.World.Bags.GiveMoney(_play.OnServer, 500);
        Mail25.SendLetter("OdoWeir", "Hello", "How is the weir?");
        Client.Until(() => Main.m_iMailUnread25 == 1);
        Assert.Equal(("OdoWeir", 3), (_play.OnServer.Character.Letters[0].Sender, (int)_play.OnServer.Character.Letters[0].Item!.Count));
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 1)]
    public void Unasked_a_count_of_one_is_one_more_letter(bool wasAsked, int unread)
    {
        (Main.m_iMailUnread25, Main.m_bMailQuery25) = (3, wasAsked);
        Client.Hear(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(6).U8(1).U8(1));
        Assert.Equal((unread, !wasAsked), (Main.m_iMailUnread25, Main.m_pUIMailAlarm25!.m_bVisible));
    }

    /// <summary>
    /// Searches within one group, because ids such as btn_mailsend occur in more than one.
    /// </summary>
    private static CQ7UIBase In(CQ7UIBase group, string id) => COfflineUI.Find(group, id)!;
}
