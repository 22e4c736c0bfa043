/*
 * Checks the hourly ranking by kills, the rankings of day and month by national points, and the
 * marks that good places earn. Most tests deal blows or award points on the server, then run the
 * client until its panel shows the result. Hours and months pass by setting the client's
 * ServerTime forward, so a test must do its deeds before it moves the clock if they are to count
 * for the old period. Several tests run on both the PC and the phone layout, where the same panel
 * is reached and read in different ways.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The rankings by national points and by the kills of an hour.</summary>
public sealed class StandingsTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_hours_fighters_show_with_their_prizes(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { IsLively = true });
        var client = play.Client;
        var chaos = play.World.ZoneOf(85)!;
        client.Say("+zone 85");
        client.Until(() => play.OnServer.Zone == chaos && play.OnServer.Stage == Velquor.Practice.Server.Stage.Playing);
        client.Say("+crowd 3");
        // Three guests and the player make four; BeatAll needs them all present to give the three
        // kills expected below.
        client.Until(() => chaos.Players.Count() == 4);
        BeatAll();
        Open();
        client.Until(() => CUIHourlyRank25.Get()!.TextOf("txt_benim").StartsWith("My kills: 3 · my rank: ", StringComparison.Ordinal));
        var panel = CUIHourlyRank25.Get()!;
        // The list to look in follows the player's nation, as the panel keeps one for each.
        Assert.Contains("Tilda", Names(panel.Control(play.OnServer.Nation == 1 ? "lst_dorvask" : "lst_vantiel"), "txt_ad"));
        client.Click(panel.Control("btn_odul"));
        // The phone tells the prizes in a box that has to be answered, the PC in a text of the
        // panel itself.
        if (set == UiSet.Mobil)
            client.Answer("Active 00:00 – 24:00, top 5 of each nation get a reward by letter each full hour:\n1.: ");
        else
            client.Until(() => panel.TextOf("txt_odul").Contains("2.–3.: ", StringComparison.Ordinal));
        client.Wait(0.5f);
        client.Picture($"ranks/hour-{set}");
        client.Click(panel.Control("tab_onceki"));
        // No hour has ended yet, so the tab of the hour before has neither kills nor a rank.
        client.Until(() => panel.TextOf("txt_benim") == "My kills: 0 · my rank: -");
        Q7Lang.SetLanguage(1);
        Assert.Equal("Öldürmem: 0 · sıram: -", Q7Lang.Plain(panel.TextOf("txt_benim")));
        client.Picture($"ranks/hour-{set}-TR");

        // An hour's leap closes the running hour: the prize comes by letter, and the three kills
        // move to the tab of the hour before.
        client.ServerTime = client.ServerTime.AddHours(1);
        client.Until(() => play.OnServer.Character.Letters.Count > 0);
        Assert.NotNull(play.OnServer.Character.Letters.Single().Item);
        client.Click(panel.Control("tab_onceki"));
        client.Until(() => panel.TextOf("txt_benim").Contains(": 3 ", StringComparison.Ordinal));

        // Who plays at home ends the hour with his game.
        client.Until(() => chaos.Players.Count() == 4);
        BeatAll();
        client.Server.Stop();
        // Stopping the server settles the unfinished hour as well, so the kept account holds two
        // letters, one from the full hour and one from the stop.
        Assert.Equal(2, client.Server.KeptAccounts.Find(WholeClient.Account)!.Characters[0]!.Letters.Count);

        void BeatAll()
        {
            // Guests have no Peer, which keeps the player himself out of the loop. The list is
            // copied first, so that a kill may change the zone's players without upsetting the
            // walk through them.
            foreach (var guest in chaos.Players.Where(player => player.Peer == null).ToList())
                play.World.Fights.Damage(play.OnServer, guest, guest.Health);
        }

        void Open() => play.OpenPanel(set, "hourly", "hourly");
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void All_twenty_fighters_of_a_nation_can_be_read(UiSet set)
    {
        using var client = new WholeClient(ClientSetup.On(set)).Start();
        client.EnterWorld();
        CUIHourlyRank25.Open25();
        // The wait lets any answer to the opening arrive first, lest it replace the names fed
        // next.
        client.Wait(1);
        // Fighter1 gets 49 and Fighter20 gets 30, so the last name is also the lowest in the list.
        client.Hear(AccountAnswers.HourOf([.. Enumerable.Range(1, 20).Select(place => ($"Fighter{place}", (ushort)(50 - place)))]));
        client.Wait(1);
        client.Picture($"ranks/twenty-{set}");
        var list = CUIHourlyRank25.Get()!.Control("lst_vantiel");
        if (set == UiSet.Mobil)
        {
            var (x, y) = WholeClient.Middle(list);
            // Three pulls of 300 upwards bring the end of the list into view; the PC list must
            // show all twenty without any.
            for (var pull = 0; pull < 3; pull++)
                client.Drag(x, y + 150, x, y - 150);
            client.Wait(1);
            client.Picture("ranks/twentieth");
            // The list's half height is in design units and has to be scaled to the screen before
            // it is compared with the middles. With a half height of 200, a design of 1080 and a
            // screen of 540, the top edge lies 100 above the list's middle, and the heading must
            // be higher still.
            var (heading, rows) = (WholeClient.Middle(client.Shown("txt_b_vantiel")), PortBridge.ObjectOf(list)!.Rect!.Rect.Height / 2);
            Assert.True(heading.Y < WholeClient.Middle(list).Y - rows * WindowSetUp.Screen.Height / UiHost.Instance!.NativeSet!.DesignH, "The rows lie over the name of their nation.");
        }
        Assert.True(IsInside(list, Names(list, "txt_ad").ToList().IndexOf("Fighter20")));

        // A row counts as readable when its middle lies less than half the list's height from the
        // list's middle. A name that was not found gives row -1, on which ElementAt throws, so a
        // missing fighter fails the test too.
        bool IsInside(CQ7UIBase around, int row)
        {
            var last = WholeClient.Middle(around.m_Children.Where(child => child.m_bVisible && COfflineUI.Find(child, "txt_ad") != null).ElementAt(row));
            var room = set == UiSet.Mobil ? PortBridge.ObjectOf(around)!.Rect!.Rect.Height / 2 : around.GetHeight() / 2;
            return Math.Abs(last.Y - WholeClient.Middle(around).Y) < room;
        }
    }

    [Fact]
    public void The_open_panel_follows_the_full_hour()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var client = play.Client;
        var time = client.ServerTime;
        // This sets the clock four seconds before the next full hour: 14:20:30 becomes 15:20:30,
        // less 1234 seconds, which is 14:59:56. The panel rounds those seconds up to 1 min and
        // must jump to 60 by itself, with a new hour in its title.
        client.ServerTime = time.AddHours(1) - TimeSpan.FromSeconds(time.Minute * 60 + time.Second + 4);
        play.OpenPanel(UiSet.PC, "hourly", "hourly");
        var panel = CUIHourlyRank25.Get()!;
        client.Until(() => panel.TextOf("txt_kalan") == "Next reward in 1 min");
        var hour = panel.TextOf("txt_baslik");
        client.Until(() => panel.TextOf("txt_kalan") == "Next reward in 60 min");
        Assert.NotEqual(hour, panel.TextOf("txt_baslik"));
    }

    [Fact]
    public void Alt_shows_the_days_ranking_in_the_colony_and_a_click_on_its_title_that_of_the_month()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var client = play.Client;
        client.Strike(Key.LeftAlt);
        Assert.Null(CUIMonthlyRank25.Instance);
        // The points are earned before the journey, so the ranking already has the player first
        // when it opens.
        new ClanPoints(play.World).Award(play.OnServer, 120_000);
        Travel(71);
        client.Strike(Key.LeftAlt);
        var window = CUIMonthlyRank25.Instance!;
        client.Until(() => window.TextOf("st_notice") == "Your rank today: 1  (120,000 NP)");
        client.Picture("ranks/day");
        client.Click(window.Control("title"));
        client.Until(() => window.TextOf("text_page").StartsWith("1/", StringComparison.Ordinal));
        Assert.Contains("Tilda", Names(window, "id_0"));
        client.Picture("ranks/month");
        // The window stands on the month by now; Alt must set it to MODE_VZ at once, without an
        // answer to wait for.
        client.Strike(Key.LeftAlt);
        Assert.Equal(CUIMonthlyRank25.MODE_VZ, window.Mode);
        Travel(21);
        Assert.False(window.m_bVisible);

        void Travel(int zone)
        {
            client.Say($"+zone {zone}");
            client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone * 10 && play.OnServer.Stage == Velquor.Practice.Server.Stage.Playing);
            client.Step(5);
        }
    }

    [Fact]
    public void Points_of_the_month_are_shown_give_a_symbol_at_the_next_entry_and_end_with_the_month()
    {
        using var play = new BagPlay(new ClientSetup());
        var client = play.Client;
        new ClanPoints(play.World).Award(play.OnServer, 500);
        client.Until(() => Shown() == "500 / 500");
        // The symbol is given on entering the world, so the points alone are not enough and the
        // player has to come in again.
        client.ReenterWorld();
        client.Until(() => BagPlay.Me.m_iOfflineNpRank == 1);
        Assert.Equal("500 / 500", Shown());

        // Only the monthly points start afresh with the new month: 500 and 20 make 520 in all, but
        // 20 for the month.
        client.ServerTime = client.ServerTime.AddMonths(1);
        new ClanPoints(play.World).Award(play.OnServer, 20);
        client.Until(() => Shown() == "520 / 20");
        play.OpenBag();
        client.Picture("ranks/points-of-the-month");

        static string Shown() => $"{BagPlay.Me.m_InfoExt.iRealmPoint} / {BagPlay.Me.m_InfoExt.iRealmPointMonthly}";
    }

    [Fact]
    public void The_members_of_the_best_clans_wear_its_ringed_mark_and_a_glow()
    {
        using var talk = new Talk(isLively: true);
        var client = talk.Client;
        client.Say("+clan 3");
        client.Say("+honour 300");
        client.Until(() => BagPlay.Me.m_InfoExt.iRealmPoint == 300);
        // The clans' ranks follow the server's clock, so a quarter of an hour is skipped to have
        // them reckoned with the new honour.
        client.ServerTime = client.ServerTime.AddMinutes(15);
        client.Until(() => BagPlay.Me.m_InfoExt.iKnightsRank == 2); // behind the Reedcutters
        talk.Main.TaskbarButton25("btn_clan");
        client.Until(() => talk.Main.m_pUIClan25.TextOf("rank") == "2");
        client.Picture("ranks/clan");
        talk.Main.m_pUIClan25.SetVisible(false);

        var chief = talk.VisitorNamed("IsaudeFen");
        // The chief is looked up among the players the client knows, so the checks cover what was
        // sent about him and not what the server holds.
        var seen = CGameBase.s_pOPMgr!.UPCGetByID((int)chief.Id, true)!;
        Assert.Equal((1, true), (seen.m_iOfflineNpRank, seen.m_bOfflineNpCerceve82));
        Assert.NotEqual("", seen.Plug(GameDef.PLUG_POS_KNIGHTS_GRADE)!.m_strFXMainName);
        // The player is set down a few steps from the chief, near enough to target him and have
        // him in the picture.
        client.Server.World.Travel.Send(talk.Own, chief.Zone, new Spot(chief.Place.X - 2, chief.Place.Z - 3));
        client.Wait(2);
        talk.Main.TargetSelect(seen);
        client.Wait(1);
        client.Picture("ranks/ringed");
        // A width above zero shows that the frame's texture was really loaded; a missing one gives
        // null and fails the comparison.
        Assert.True(CQ7Base.s_MngTex.Get(talk.Main.m_pUITargetBar.m_szOfflineMarkFrame)?.Width > 0);

        Assert.True(BagPlay.Me.m_bOfflineNpCerceve82);
        // Second place earned the player the mark as well, and he must lose it when his clan is
        // dissolved.
        CGameProcMain.Send(ClanCode.Of(Packets.KNIGHTS_DESTROY));
        client.Until(() => !BagPlay.Me.m_bOfflineNpCerceve82);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_phone_shows_one_nation_at_a_time_and_leads_on(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { IsLively = true, Language = language });
        var client = play.Client;
        new ClanPoints(play.World).Award(play.OnServer, 120_000);
        // More than thirty in the world give the month's ranking the second page that is turned to
        // below.
        client.Say("+crowd 30");
        client.Until(() => play.World.Players.InWorld.Count() > 30);
        client.Tap("btn_menu");
        client.Wait(0.3f);
        client.Tap("btn_m_siralama");
        var own = language == "EN" ? "Your rank: 1 · 120,000 points" : "Senin sıran: 1 · 120.000 puan";
        UntilShown("txt_benim_siram", own);
        client.Picture($"ranks/phone-day-{language}");
        var nation = Text("sel_irk");
        // One tap changes the nation on show and the next brings the first one back, so the rest
        // of the test goes on from where it began.
        client.Tap("sel_irk");
        client.Wait(0.3f);
        Assert.NotEqual(nation, Text("sel_irk"));
        client.Tap("sel_irk");
        client.Tap("btn_kat_pk");
        client.Until(() => Text("txt_sayfa").StartsWith("1 / ", StringComparison.Ordinal) && Text("txt_benim_siram") == own);
        Assert.Equal((false, true), (IsLit("btn_kat_bp"), IsLit("btn_kat_pk")));
        client.Tap("btn_sayfa_sonraki");
        client.Until(() => Text("txt_sayfa").StartsWith("2 / ", StringComparison.Ordinal));
        client.Wait(0.3f);
        client.Picture($"ranks/phone-month-{language}");

        client.ServerTime = client.ServerTime.AddMinutes(15);
        client.Until(() => BagPlay.Me.m_iOfflineNpRank == 1);
        client.Tap("btn_sembol_odulleri");
        client.ClickAtOnce(); // opens nothing again, and closes nothing
        client.Wait(0.5f);
        Assert.Equal(language == "EN" ? "Gold  (you)" : "Altın  (sen)", Text("txt_sembol"));
        client.Picture($"ranks/phone-symbols-{language}");
        client.Tap("btn_close");
        client.Tap("btn_ulus_puani");
        client.Until(() => Text("text_page").StartsWith("1/", StringComparison.Ordinal));
        client.Wait(0.5f);
        client.Picture($"ranks/phone-nations-{language}");
        client.Tap("title"); // The ranking of the day belongs to the colony
        client.Wait(0.5f);
        Assert.True(client.Shows("text_page"));
        client.Say("+zone 71");
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 710 && play.OnServer.Stage == Velquor.Practice.Server.Stage.Playing);
        client.Step(5);
        // The window may have closed on the way, so it is opened only if it isn't showing. In the
        // colony its title now leads to the day's ranking, known by text_cooltime.
        if (CUIMonthlyRank25.Instance is not { m_bVisible: true })
            play.Main.MobilPencere25("np");
        client.Wait(0.5f);
        client.Tap("title");
        client.Until(() => client.Shows("text_cooltime"));

        void UntilShown(string node, string text) => client.Until(() => Text(node) == text, text);

        // A node without a text reads as empty, which lets a wait go on until the text is there.
        string Text(string node) => client.Shown(node).Down<GuiText>()?.Text ?? "";

        // A tab is lit when its image is the one its MobilRefAction holds for the chosen state; a
        // tab without that part counts as unlit.
        bool IsLit(string tab) => client.Shown(tab).Get<MobilRefAction>() is { } look && client.Shown(tab).Get<GuiImage>()!.Sprite == look.seciliSprite;
    }

    /// <summary>
    /// Gathers the texts whose id ends as given, from the window's children and their own children
    /// but no deeper. The order is that of the children, so an index found here can serve as a row
    /// number.
    /// </summary>
    private static string[] Names(CQ7UIBase around, string end) =>
    [
        .. around.m_Children.SelectMany(child => child.m_Children.Prepend(child)).OfType<CQ7UIString>()
            .Where(text => text.m_szID.EndsWith(end, StringComparison.Ordinal)).Select(text => Q7Lang.Plain(text.m_szString)),
    ];
}
