/*
 * Types at the log-in of a whole client and compares both boxes with what the player meant. Some
 * tests send all keys within one frame, where text, Tab, Enter and clicks must still act in the
 * order they came. Others restart the client, so that the name or password remembered from the
 * log-in before meets new typing. Boxes reads the name and the password together, because text in
 * the wrong box is the failure looked for.
 */
namespace Velquor.Tests.Practice;

/// <summary>What is typed at the log-in reaches the box that the player means, so that no password shows or is remembered as a name.</summary>
public sealed class LogInTypingTests
{
    /// <summary>
    /// Tab goes to the other box and back, and text is added to what is there: "rob" and "ert" make
    /// the name, "Sek" and "ret" the password. Two tabs in a row lead back to the name.
    /// </summary>
    [Theory]
    [InlineData("robert12\tSekr3tPw99", "robert12", "Sekr3tPw99")]
    [InlineData("rob\tSek\tert\tret", "robert", "Sekret")]
    [InlineData("rob\t\tert\tpw", "robert", "pw")]
    public void Keys_and_text_of_one_slow_frame_arrive_in_their_order(string typed, string account, string password)
    {
        using var client = new WholeClient().Start();
        client.TypeInOneFrame(typed);
        Assert.Equal((account, password), Boxes(client));
    }

    [Fact]
    public void A_whole_log_in_in_one_frame_remembers_the_name_and_the_next_start_asks_for_the_password()
    {
        using var client = new WholeClient().Start();
        client.TypeInOneFrame("robert12\tSekr3tPw99\r");
        // The notice shows only after the log-in was taken, so the file is not read too early.
        client.Until(() => client.LogInWindow.GetChildByID("Group_Notice_1")!.m_bVisible);
        Assert.DoesNotContain("Sek", client.Read("Option.ini"));

        client.Restart();
        // Nothing is clicked first: with a remembered name the caret has to stand in the password
        // box already.
        client.Type("pw");
        Assert.Equal(("robert12", "pw"), Boxes(client));
    }

    /// <summary>
    /// Typing the remembered name again behind itself leaves it once, in its remembered spelling,
    /// so "mina" gives "Mina". Other text is simply added: "a" and "aron" make "aaron". After the
    /// box was emptied, "jojo" stays whole, although it is the remembered "jo" twice.
    /// </summary>
    [Theory]
    [InlineData("robert", "robert", "robert")]
    [InlineData("robert", "robert", "robert", false, true)]
    [InlineData("Mina", "mina", "Mina")]
    [InlineData("alexanderking", "alexanderking", "alexanderking")] // more than half of what the box takes
    [InlineData("a", "aron", "aaron")]
    [InlineData("jo", "jojo", "jojo", true)]
    public void Who_types_his_remembered_name_once_more_gets_no_account_of_both(string remembered, string typed, string account, bool emptiesBox = false, bool isPhone = false)
    {
        using var client = new WholeClient(isPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        client.Click("Edit_ID");
        client.Type(remembered);
        client.Click("Edit_PW");
        client.Type("pw");
        client.Strike(Key.Enter);
        client.Until(() => client.LogInWindow.GetChildByID("Group_Notice_1")!.m_bVisible);

        client.Restart();
        client.Click("Edit_ID");
        // One Backspace for each remembered letter.
        if (emptiesBox)
            client.Strike([.. remembered.Select(_ => Key.Backspace)]);
        client.Type(typed);
        client.Strike(Key.Enter); // without a password
        Assert.Equal((account, ""), Boxes(client));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void An_account_has_any_letters_and_is_found_by_capitals_too(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.ReachServers("Işıl "); // as a screen keyboard completes it
        client.Restart();
        Assert.Equal("Işıl", Q7Lang.Plain(client.LogInWindow.m_pEdit_id!.GetString()));
        // The capital of the dotless ı is I, so this is the same name. The answer speaks of the
        // password, which shows that the account was found.
        client.LogIn("IŞIL", "other");
        client.Answer("The password is wrong.");
    }

    [Fact]
    public void Text_waits_for_the_click_before_it()
    {
        using var client = new WholeClient().Start();
        client.Point(client.Find("Edit_PW"));
        // Press, release and text wait in the same queue. If the text went ahead of the click, it
        // would land in the name box, where the caret stands at the start.
        SystemEvents.Queue.AddRange([new SystemEvent(SystemEventKind.MouseDown, 0), new SystemEvent(SystemEventKind.MouseUp, 0)]);
        client.TypeInOneFrame("pw");
        Assert.Equal(("", "pw"), Boxes(client));
    }

    [Fact]
    public void The_caret_comes_back_after_the_options_and_after_a_click_beside_the_boxes()
    {
        using var client = new WholeClient().Start();
        client.Click("btn_option");
        client.Click("btn_cancel");
        client.Type("rob");
        // This point is beside both boxes. "ert" must still follow "rob" in the name.
        client.Click(20, 20);
        client.TypeInOneFrame("ert\tpw");
        Assert.Equal(("robert", "pw"), Boxes(client));
    }

    [Fact]
    public void After_a_wrong_password_the_player_types_the_next_one()
    {
        using var client = new WholeClient().Start();
        // Makes the account known to the server with another password, so that the next one is
        // refused.
        using (var player = new Player(client.Server))
            player.LogIn(WholeClient.Account);
        client.LogIn(password: "wrong");
        client.Answer("");
        // Typed without a click, and it replaces the refused password instead of following it.
        client.Type("right");
        Assert.Equal((WholeClient.Account, "right"), Boxes(client));
    }

    [Fact]
    public void A_log_in_with_an_empty_box_puts_the_caret_there()
    {
        using var client = new WholeClient().Start();
        // Tab skips the empty name, and Enter then moves the caret back to it, so "robert" arrives
        // there and not behind "pw".
        client.TypeInOneFrame("\tpw\rrobert");
        Assert.Equal(("robert", "pw"), Boxes(client));
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_remembered_password_gives_way_to_a_typed_one_and_to_another_account(UiSet set)
    {
        const string password = "reed42";
        var files = new Dictionary<string, string> { ["Option.ini"] = "[Velquor]\nLanguage=EN\nLanguageChosen=1\n[Login]\nSaveID=1\nSavePassword=1\n" };
        using var client = new WholeClient(new ClientSetup { Set = set, Touch = set == UiSet.Mobil, Files = files }).Start();
        client.ReachServers(password: password);

        client.Restart();
        Assert.Equal((WholeClient.Account, password), Boxes(client));
        using (var player = new Player(client.Server))
            player.LogIn("Osric");
        client.LogIn("Osric", "wrong"); // that does not touch what is remembered of the first
        client.Answer("The password is wrong.");
        client.Restart();
        Assert.Equal((WholeClient.Account, password), Boxes(client));
        client.Click("Edit_PW");
        // The same password typed over the remembered one stands there once, not twice.
        client.Type(password);
        client.Step();
        Assert.Equal((WholeClient.Account, password), Boxes(client));

        client.Restart();
        client.Click("Edit_ID");
        // One more letter makes it another account, so the remembered password must be gone from
        // its box.
        client.Type("2");
        client.Step();
        Assert.Equal((WholeClient.Account + "2", ""), Boxes(client));
    }

    private static (string, string) Boxes(WholeClient client) => (client.LogInWindow.m_pEdit_id!.GetString(), client.LogInWindow.m_pEdit_pw!.GetString());
}
