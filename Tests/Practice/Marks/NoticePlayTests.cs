/*
 * Runs a whole client against a practice server whose world the tests can reach directly, and
 * checks what the player reads in the notice window, the top banner, the side column and the event
 * list. News comes in by one of three ways: a call to the server's Notices, a packet handed to the
 * client with Hear or the hero's Send, or a direct call on the column or the banner. Column,
 * banner and event list keep their state in static members, so the tests read it there after
 * starting a client of their own. What is sent shows only after frames have run, hence an Until,
 * Wait or Step before most checks.
 */
using Velquor.Practice.Server;
using Column = Velquor.Core.COffline2622InfoColumn;

namespace Velquor.Tests.Practice;

/// <summary>The side column, the event list and the three kinds of notice, with what the practice server sends.</summary>
public sealed class NoticePlayTests
{
    /// <summary>
    /// Tags, format placeholders and a control character together: text that would look different
    /// if any step read it as markup or as a format.
    /// </summary>
    private const string Odd = "<b>{0}%s</b>\u0007<color=#FF0000>";

    [Theory]
    [InlineData("EN", 15, "Welcome to the Sedgemark")]
    [InlineData("TR", 23, "hoş geldin")]
    public void The_realm_greets_and_the_column_switches_premiums_folds_and_lists_events(string language, int hour, string greeting)
    {
        using var client = new WholeClient(new ClientSetup { Language = language, Size = (1024, 768) }).Start();
        var world = client.Server.World;
        world.Notices.Greets = true;
        world.Sky.SetTime(hour, 0);
        var notice = client.EnterWorld().m_pUINotice;
        // The Turkish greeting is awaited among the info lines whatever the client's language; the
        // greeting in the player's own language is checked further down, in the notice window.
        client.Until(() => client.InfoLines.Contains(world.Notices.Plan.Greeting["TR"]) && Column.s_pPremium!.m_bVisible);
        Assert.False(notice.m_bVisible);
        var hero = world.Players.InWorld.Single();
        Notices.SendLines(hero, world.Notices.Plan.Lines);
        Notices.SendTitled(hero, "Exp +20%", "Only for show, remaining time 30 min.");
        Notices.SendBanner(hero, world.Notices.Plan.Banner);
        Notices.SendWar(hero, world.Notices.Plan.War);
        // The banner is sent before the war message, so its text appearing does not prove that all
        // has arrived; the six seconds after it leave time for the rest.
        client.Until(() => COffline2622TopNotice.Current != "");
        client.Wait(6);
        client.Picture($"marks/notices-{language}");
        Assert.Contains(greeting, Q7Lang.Plain(notice.m_pText_Notice!.m_szString));
        client.Click(notice.m_pBtn_OK!);
        CGameProcedure.s_pProcMain!.m_pWarMessage.m_fTime = 0;

        client.Click(Column.s_pPremium!);
        // Hidden rows are left out, and the order counts: the third visible name is the row
        // clicked next by its index 2.
        Assert.Equal(["EXP PREMIUM", "DC PREMIUM", "WAR PREMIUM"],
            Column.s_pSwitchRows.Where(row => row!.m_bVisible).Select(row => row!.Text!.m_szString));
        client.Click(Column.s_pSwitchRows[2]!);
        client.Until(() => Column.s_pPanel!.Title.m_szString == "WAR PREMIUM");
        client.Wait(1);
        client.Picture($"marks/premium-{language}");
        // Reads the server's account as well as the client's line, so the choice must have reached
        // the server and not just changed the panel's title.
        Assert.Equal((Premiums.ForWar, "Exp +20%"), (hero.Account.PremiumInUse, Column.s_pFlash!.Text!.m_szString));
        Assert.True(CUIScheduler25.Instance!.m_rcRegion.top > Column.s_pFlash.m_rcRegion.bottom);

        client.Click(Column.s_pServer!);
        // Opening the clock folds the premium rows again; one panel takes the place of the other.
        Assert.Equal((Column.ClockPanel, false), (Column.s_iPanel, Column.s_pSwitchRows[0]!.m_bVisible));
        client.Picture($"marks/clock-{language}");
        Assert.NotEqual("", Column.s_pNotice!.Reduce!.m_szToolTip);
        client.Click(Column.s_pNotice.Reduce);
        // Folded, the column ends where its notice ends, which is what Bottom25 must then report.
        Assert.Equal((false, Column.s_pNotice.m_rcRegion.bottom), (Column.s_pServer!.m_bVisible, Column.Bottom25()));
        client.Click(Column.s_pNotice.Extend!);

        var list = CUIScheduler25.Instance;
        client.Step(2);
        client.Click(list.Find("btn_normal")!);
        CUIScheduler25.HostRequestWeek!();
        // The week's events are read only after this number has reached 1, as the request is
        // answered some frames later.
        client.Until(() => CUIScheduler25.HaftaSurum == 1);
        client.Picture($"marks/events-{language}");
        Assert.Matches(@"\d\d:\d\d \w", list.Str("str_title_3")!.m_szString);
        // Equivalent compares the arrays by their contents; plain equality of arrays would compare
        // references and fail.
        Assert.Equivalent(new HaftaEtk("Sabrunt Mountain", 42, [12, 18], [0, 0], 35), CUIScheduler25.Hafta[2]);

        CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcCharacterSelect);
        client.Until<CGameProcCharacterSelect>();
        Assert.DoesNotContain(CGameProcedure.s_pUIMgr!.m_Children, window => window is Column.Box or CUIScheduler25 or COffline2622TopNotice);
    }

    [Fact]
    public void The_banner_shows_what_waits_in_order_then_its_permanent_text_until_it_is_cleared()
    {
        // With frames of a tenth of a second, the forty seconds watched below need only some four
        // hundred frames.
        using var client = new WholeClient(new ClientSetup { FrameTime = 0.1f }).Start();
        COffline2622TopNotice.Push("  ");
        Assert.Equal("", COffline2622TopNotice.Current);
        // The blanks at the ends are trimmed and the line break becomes a space, so this is later
        // seen as "first line". The permanent text is set between two pushes to show that it waits
        // for both.
        COffline2622TopNotice.Push(" first\nline ");
        COffline2622TopNotice.Set("always");
        COffline2622TopNotice.Push("second");
        // The text is written out letter by letter: Current already holds the whole line while the
        // label shows its first letter.
        Assert.Equal("f", COffline2622TopNotice.Instance()!.m_pText!.m_szString);

        var seen = new List<string>();
        for (var second = 0; second < 40; second++, client.Wait(1))
            seen.Add(COffline2622TopNotice.Current);
        // Distinct keeps the order of first appearance, so many equal samples of one text shrink
        // to a single entry.
        Assert.Equal(["first line", "second", "always"], seen.Distinct());
        COffline2622TopNotice.Set(" ");
        Assert.Equal(("", ""), (COffline2622TopNotice.Current, COffline2622TopNotice.Permanent));
    }

    [Fact]
    public void Notices_of_any_length_and_with_markup_show_as_the_text_that_they_are()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1024, 768) }).Start();
        var notice = client.EnterWorld().m_pUINotice;
        var hero = client.Server.World.Players.InWorld.Single();
        // Ten characters repeated 3000 times, with a line break in each, make about 30,000
        // characters after the odd beginning.
        var endless = Odd + string.Concat(Enumerable.Repeat(" on and\non", 3000));
        Notices.SendLines(hero, Odd);
        Notices.SendTitled(hero, Odd, endless);
        Notices.SendBanner(hero, endless);
        Notices.SendWar(hero, endless);
        // The packet promises three events but holds one whole event and the bare name of a
        // second. The whole one must show and the cut one must leave its row empty.
        hero.Send(PacketWriter.Of(Packets.WIZ_EVENT).U8(EventSchedule.Upcoming).U8(3).Text16(endless).U8(1).U8(8).U8(5).Text16("cut"));
        var list = CUIScheduler25.Instance!;
        client.Until(() => list.Str("str_title_0")!.m_szString != "");
        client.Wait(7);
        client.Picture("marks/odd-notices");

        // The numbers 1, 8 and 5 become "Tomorrow 08:05"; the name keeps its tag as plain letters
        // and is cut short with three dots.
        Assert.Matches(@"^Tomorrow 08:05 <b>.{1,20}\.\.\.$", list.Str("str_title_0")!.m_szString);
        Assert.Equal("", list.Str("str_title_1")!.m_szString);
        var text = notice.m_pText_Notice!;
        // Had the tags been taken as markup, the first line would be narrower than the same
        // characters measured one by one.
        Assert.True(text.GetStringRealWidth(text.m_szString.Split('\n')[0]) >= text.m_pDFont!.Measure(Odd).cx);
        client.Point(text);
        client.Roll(-3);
        Assert.True(text.m_iStartLine > 0);
    }

    [Fact]
    public void What_the_realm_tells_unasked_leaves_the_Return_to_the_chat()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        client.Hear(Extension.Of(Extension.TitledNotice).Text16("Sedgemark").Text16("The ferry is late."));
        // The first Return opens the chat although a message is showing; only after Escape has
        // left the chat does the next Return close the message.
        BeginToChat();
        Assert.Equal("The ferry is late.", client.Message);
        client.Strike(Key.Escape);
        client.Wait(1);
        client.Strike(Key.Enter);
        Assert.Null(client.Message);

        main.DuyuruGirisSifirla81();
        client.Hear(PacketWriter.Of(Packets.WIZ_NOTICE).U8(1).U8(1).Text8("The ferry is late."));
        BeginToChat();
        Assert.True(main.m_pUINotice.m_bVisible);

        void BeginToChat()
        {
            client.Strike(Key.Enter);
            Assert.True(main.m_pUIChatDlg.IsChatMode());
        }
    }

    [Fact]
    public void The_Return_after_the_end_of_a_whisper_closes_a_notice()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // The whisper is half typed when the notice comes, so the rest of the words and the first
        // Return must still go to the whisper.
        COffline2622Whisper.OpenFor("Joris");
        client.Type("See");
        client.Hear(Extension.Of(Extension.TitledNotice).Text16("Sedgemark").Text16("The ferry is late."));
        client.Wait(1);
        client.Type(" you");
        client.Strike(Key.Enter);
        Assert.Equal("The ferry is late.", client.Message);
        client.Wait(1);
        client.Strike(Key.Enter);
        Assert.Null(client.Message);
    }

    [Fact]
    public void The_side_column_shows_the_whole_notice_of_a_clan()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld().m_pUIVar.m_pPageKnights.m_szNotice25 = string.Concat(Enumerable.Repeat("Meet me at the weir. ", 6));
        client.DoubleClick(Column.s_pNotice!);
        client.Wait(0.5f);
        Assert.True(Column.s_pPanel!.m_bVisible);
        client.Picture("marks/clan-notice");
        var text = Column.s_pPanel!.Body;
        // Counts the wrapped lines of the 126 characters: their total height must fit the body, or
        // the end of the notice would be cut off.
        Assert.True(text.m_iLineCount * text.m_pDFont!.LineHeight <= text.GetHeight());
    }

    [Fact]
    public void Each_line_of_the_side_column_opens_something()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld().m_iTempleEvent25 = CGameProcMain.EVENT_CHAOS25;
        // Kind 2 with 20 reads as "+20% experience"; kind 1, used in the last test, is the drop.
        Column.SetFlash(2, 20, 30);
        Column.SetClanPremium(true);
        client.Wait(1);
        Opens(Column.s_pFlash!, "+20% experience");
        client.Picture("marks/flash");
        Opens(Column.s_pClanPremium!, "Premium Service");
        client.Click(Column.s_pEvent!);
        Assert.True(CUIScheduler25.List!.m_bVisible);
        client.Wait(1);
        // A second click on the same line hides the list again.
        client.Click(Column.s_pEvent!);
        Assert.False(CUIScheduler25.List.m_bVisible);

        // Of a folded column only the notice shows.
        Opens(Column.s_pServer!, ":");
        // The clock's panel is open at this moment, and folding the column has to close it too.
        client.Click(Column.s_pNotice!.Reduce!);
        client.Wait(1);
        Assert.False(Column.s_pPanel!.m_bVisible);
        Opens(Column.s_pNotice, "You are not in a clan.");
        client.Picture("marks/folded-notice");

        void Opens(Column.Box line, string text)
        {
            client.Click(line);
            client.Wait(0.5f);
            Assert.Equal((true, true), (Column.s_pPanel!.m_bVisible, Column.s_pPanel.Body.m_szString.Contains(text, StringComparison.Ordinal)));
        }
    }

    [Theory]
    [InlineData(0, "Drop +15%", "0.8% higher", "DC Flash +15%")]
    [InlineData(1, "Drop +15%", "%0,8 artar", "DC Flash +%15")]
    public void A_flash_is_described_in_the_players_language(int language, string box, string description, string caption)
    {
        using var client = new WholeClient(new ClientSetup { Language = Q7Lang.LanguageCodes[language] }).Start();
        // No world is entered here, so the column has to be created by hand before a flash is set.
        Column.Create();
        Column.SetFlash(1, 15, 2);
        Assert.Equal((box, caption, 2), (Column.s_pFlash!.Text!.m_szString, Column.FlashYazi25(), Column.FlashKalanDk25));
        Assert.Contains(description, Column.FlashAciklama25());
        // A flash of zero percent is none: its line disappears and its description is empty.
        Column.SetFlash(1, 0, 2);
        Assert.Equal((false, ""), (Column.s_pFlash.m_bVisible, Column.FlashAciklama25()));
    }
}
