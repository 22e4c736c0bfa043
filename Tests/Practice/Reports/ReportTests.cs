/*
 * Plays the reports between players and those to the staff through a real client and a server,
 * with Talk supplying the client and the other players. Commands and clicks go in, and the tests
 * then wait until a message, a chat line or a window shows the answer. While IsServerSilent is
 * set, answers are held back, which gives the time to prove that a second click sends nothing.
 * Shown reads a label of whichever window is tested, as plain text.
 */
namespace Velquor.Tests.Practice;

public sealed class ReportTests
{
    /// <summary>
    /// Holds signs that mark-up, format strings and commands would act on; it must come through
    /// unchanged. Its 13 characters stay within the 15 that a charge may have.
    /// </summary>
    private const string Hostile = "<b>%s{0}/town";

    private static COffline2622ReportList List => COffline2622ReportList.s_pInstance!;

    [Fact]
    public void A_player_is_reported_and_the_reports_are_voted_on()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        talk.Main.m_pUINotice.SetVisible(false);
        client.Wait(3);
        // With this switch on, /report accuses a player. The test of the staff report leaves it
        // alone, and there the same command opens a window.
        CGameProcMain.s_bOfflineReportCommand25 = true;
        client.Say("/report");
        // A name of 21 characters gets the same message as no name at all.
        client.Say("/report " + new string('x', 21));
        Assert.Equal([OfflineUI.Text(11503), OfflineUI.Text(11503)], client.InfoLines[^2..]);
        // A blank charge is refused, and so is one of 16 characters. The one of 15 passes the
        // check of its length and fails only at the unknown name, so the three messages differ.
        Charge("/report Bob", " ", 11515);
        Charge("/report Bob", new string('x', 16), 11514);
        Charge("/report Nobody", new string('x', 15), 11516);
        // The next command names nobody, so the accused is the player who is selected here. Its
        // capital letter makes no difference.
        talk.Main.TargetSelect(talk.See(talk.Bob));
        Charge("/Report", Hostile, 11513);
        client.Wait(2);

        client.Say("/reportlist");
        // One case was filed above; the other, against GarrowKiln, was not filed by this test.
        client.Until(() => List.m_Entries.Count == 2);
        Assert.Equal(("Accused: Bob", Hostile, "1. OdoWeir"), (Shown(List, "text_target"), Shown(List, "text_contents"), Shown(List, "text_agree0")));
        client.Picture("reports/list");
        // The list shows the case against Bob first, which this player filed himself, so the click
        // brings a message instead of a vote.
        talk.Click(List, "btn_doing2");
        client.Answer(OfflineUI.Text(11542));
        talk.Click(List, "text_user1");
        // There are only two cases, so this row is empty, and the click leaves the selection on
        // row 1.
        talk.Click(List, "text_user5");
        // The first vote stays unanswered, so the second click meets one that is still under way
        // and must send nothing. Once the server speaks again, the vote counts as the second No.
        client.IsServerSilent = true;
        talk.Click(List, "btn_doing0");
        Assert.False(client.Sends(Packets.WIZ_REPORT, () => talk.Click(List, "btn_doing0")));
        client.IsServerSilent = false;
        client.Until(() => Shown(List, "text_opposite1") == "2. Tilda");
        Assert.Equal("- Yes 1     /       NO 2", Shown(List, "text_yesno"));
        client.Picture("reports/voted");
        // He has voted on this case by now, so another try ends in a message.
        talk.Click(List, "btn_doing2");
        client.Answer(OfflineUI.Text(11527));

        // After Tilda's second No, this third one closes the case, and the chat tells of it.
        talk.Other.Send(ReportCode.Of(ReportCode.Disagree).Text8("GarrowKiln"));
        client.Until(() => client.ChatLines.Any(line => line.Contains("GarrowKiln was dismissed.", StringComparison.Ordinal)));

        // Gives the command, fills in the charge it asks for and waits for the expected message,
        // so that one case is over before the next begins.
        void Charge(string line, string charge, uint told)
        {
            client.Say(line);
            client.Enter(charge);
            talk.UntilTold(OfflineUI.Text(told));
        }
    }

    [Fact]
    public void The_form_accuses_and_both_lists_turn_their_pages()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        var form = talk.Main.m_pUIReport25!;
        var sheriffs = talk.Main.m_pUISheriffList25!;
        talk.Main.m_pUINotice.SetVisible(false);
        client.Wait(3);
        // The guests have to be known to the server before they can be accused; an unknown name
        // would be refused.
        client.Say("+crowd 10");
        client.Say("/accuse Guest1");
        // As long as no reason is picked, the button sends nothing. btn_3 picks the one that the
        // sheriffs' list shows later as "Wall Hacking".
        Assert.False(client.Sends(Packets.WIZ_REPORT, () => talk.Click(form, "btn_report")));
        talk.Click(form, "btn_3");
        client.Picture("reports/form");
        talk.Click(form, "btn_report");
        talk.UntilTold(OfflineUI.Text(11513));
        // Nine more cases make ten with the one from the form, enough for a second page. Each
        // answer is awaited before the next case is filed.
        for (var guest = 2; guest <= 10; guest++)
        {
            talk.Other.Send(ReportCode.Of(ReportCode.File).Text8($"Guest{guest}").Text8("Idles"));
            talk.OtherGets(Packets.WIZ_REPORT, ReportCode.File);
        }

        client.Wait(2);
        client.Say("/sheriff");
        client.Until(() => sheriffs.m_iPages == 2);
        talk.Click(sheriffs, "text_user3");
        // The same guard as in the other list: with the first vote unanswered, the second click
        // sends nothing. The vote then turns up in row 3, the one that was clicked.
        client.IsServerSilent = true;
        talk.Click(sheriffs, "btn_doing2");
        Assert.False(client.Sends(Packets.WIZ_REPORT, () => talk.Click(sheriffs, "btn_doing2")));
        client.IsServerSilent = false;
        client.Until(() => sheriffs.m_Rows[3].YesNames.Contains("Tilda"));
        talk.Click(sheriffs, "btn_next");
        client.Until(() => sheriffs.m_iPage == 2);
        talk.Click(sheriffs, "text_user1");
        Assert.Equal(("Tilda", "Wall Hacking"), (Shown(sheriffs, "text_reporting"), Shown(sheriffs, "text_contents")));
        client.Picture("reports/sheriffs");
        talk.Click(sheriffs, "btn_doing1");

        client.Say("/reportlist");
        client.Until(() => List.m_iPages == 2);
        // There is no page before the first, so nothing is asked for; the same holds for the next
        // button on the last page below.
        Assert.False(client.Sends(Packets.WIZ_REPORT, () => talk.Click(List, "btn_prev")));
        talk.Click(List, "text_user5");
        talk.Click(List, "btn_next");
        client.Until(() => List.m_iPage == 2);
        // Row 5 was clicked on the page before, but this one is shorter: the selection ends at 2,
        // and text_user3 is empty.
        Assert.Equal((2, ""), (List.m_iSel, Shown(List, "text_user3")));
        Assert.False(client.Sends(Packets.WIZ_REPORT, () => talk.Click(List, "btn_next")));

        // A packet that breaks off after a single name, though its first number is 255, must leave
        // both lists with one row on page 1 of 1.
        client.Hear(ReportCode.Of(ReportCode.List).U8(byte.MaxValue).Text8("Cut"));
        Assert.Equal((1, 1, 1, 1), (List.m_Entries.Count, sheriffs.m_Rows.Count, List.m_iPage, List.m_iPages));
        // OpenList makes the client send exactly these bytes at once, and the sheriffs' window is
        // left visible.
        Assert.Equal("7C0E01", client.SentBy(() => client.Hear(ReportCode.Of(ReportCode.OpenList))));
        Assert.True(sheriffs.m_bVisible);
    }

    /// <summary>The first vote closes the case, and the list moves up below the second click.</summary>
    [Theory]
    [InlineData("/reportlist")]
    [InlineData("/sheriff")]
    public void A_double_click_votes_on_one_case_alone(string list)
    {
        using var talk = new Talk();
        var client = talk.Client;
        using Player ada = Enter("Ada"), ben = Enter("Ben"), cleo = Enter("Cleo"), dan = Enter("Dan");
        foreach (var name in (string[])["Ada", "Ben"])
        {
            talk.Other.Send(ReportCode.Of(ReportCode.File).Text8(name).Text8("Idles"));
            talk.OtherGets(Packets.WIZ_REPORT, ReportCode.File);
        }
        // Two votes leave the case against Ben one short of its end, so the client's first click
        // closes it.
        foreach (var voter in (Player[])[cleo, dan])
        {
            voter.Send(ReportCode.Of(ReportCode.Agree).Text8("Ben"));
            voter.SkipTo(Packets.WIZ_REPORT);
        }
        client.Say(list);
        client.Wait(1);
        var window = list == "/sheriff" ? (CQ7UIBase)talk.Main.m_pUISheriffList25! : List;
        Assert.Equal("Ben", Shown(window, "text_user0"));
        talk.Click(window, "text_user0");
        client.DoubleClick(COfflineUI.Find(window, "btn_doing2")!);
        client.Until(() => Shown(window, "text_user0") == "Ada");
        // By now Ada stands in the row where Ben was, so a click that still counted would fall on
        // her case. Her zero Yes votes prove that none did.
        client.ClickAtOnce(); // he goes on clicking
        client.Wait(2);
        Assert.Equal(0, (list == "/sheriff" ? talk.Main.m_pUISheriffList25!.m_Rows : List.m_Entries).Single().Yes);

        Player Enter(string name)
        {
            var player = new Player(client.Server);
            player.Enter(name, name);
            return player;
        }
    }

    [Fact]
    public void A_report_to_the_staff_needs_both_texts_and_reaches_the_server()
    {
        using var talk = new Talk();
        var client = talk.Client;
        client.Say("/report");
        var window = COffline2622Report.s_pInstance!;
        // Nothing is clicked before typing, so the subject has the focus when the window opens.
        // The description is still empty, and the report is refused.
        client.Type(Hostile + new string('x', 30));
        talk.Click(window, "btn_report");
        Assert.Contains("Write a subject and a description.", client.InfoLines);
        talk.Click(window, "btn_zuxp");
        talk.Click(window, "edit_message");
        client.Type(" A crab flies ");
        client.Picture("reports/staff");
        // The subject is cut to 25 characters, the 13 of Hostile and 12 of the 30 that were added,
        // and the description loses the blanks at its ends. The 1 is the type that btn_zuxp has
        // set.
        var report = Extension.Of(Extension.Support).U8(1).Text16(Hostile + new string('x', 12)).Text16("A crab flies");
        Assert.Contains(Convert.ToHexString(report.Written), client.SentBy(() => talk.Click(window, "btn_report")).Split(' '));
        Assert.False(window.m_bVisible);
        talk.Main.ParseChattingCommand("/report");
        client.Type("a");
        talk.Click(window, "edit_message");
        client.Type("b");
        talk.Click(window, "btn_report");
        client.Until(() => client.ChatLines.Any(line => line.Contains("Thank you.")));

        // Opened again, the window has forgotten type and subject. The second command finds it
        // open and closes it.
        talk.Main.ParseChattingCommand("/destek");
        Assert.Equal((true, 0, ""), (window.m_bVisible, window.m_byType, window.m_pSubject!.GetString()));
        talk.Main.ParseChattingCommand("/bildir");
        Assert.False(window.m_bVisible);
    }

    private static string Shown(CQ7UIBase window, string id) => Q7Lang.Plain(COffline2622Window.Str(window, id)!.m_szString);
}
