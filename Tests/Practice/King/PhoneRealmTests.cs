/*
 * Plays the calendar, the kingdom, the election and the commands on the phone's panels, with taps
 * against a lively server. The panels fill when answers arrive and show times that run on, so the
 * tests wait for a text or a row before they tap again. One test moves the elections on through
 * the server's kingdoms, one measures the gallery's exhibits, and one feeds the client cut
 * answers. Clock, site address and similar hooks are static and reach beyond a single client.
 */
using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>Kings and events, by finger.</summary>
public sealed class PhoneRealmTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each gets its own client, and Dispose ends it.
    /// </summary>
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone with { IsLively = true }).Start();

    // What the panels show
    private static readonly PacketWriter[] s_answers =
    [
        PacketWriter.Of(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_SCHEDULE).U8(2).Text16("Chaos Dungeon").U8(0).U8(22).U8(30).Text16("Lantern Night").U8(1).U8(99).U8(99),
        PacketWriter.Of(Packets.WIZ_EVENT).U8(CUIScheduler25.SUB_WEEK).U8(1).Text16("Lantern Night").U8(255).U8(2).U8(77).U8(88).U8(22).U8(0).U8(200),
        KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Candidates).I16(1).U8(200).U8(1).Text8("Bob").Text8("Eelers").U8(2).Text8("Cleo").Text8(""),
        KingCode.Of(KingCode.Tax, KingCode.SetRate).I16(1).U8(255),
        Extension.OfMobile(15, 2).U8(0).Text16("Nerys").Text16("").U32(uint.MaxValue).U8(0).U32(0).U8(255).U8(255).U8(9).U16(65535).U8(99).U8(99).U8(99).U8(99).U8(3).U8(255).U8(9).U8(0).U8(1),
        PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(0).U8(11).U8(1).U16(65535).U16(2).Skip(2).Text16("Bob").U16(203).Skip(2).I16(-24).U8(2).Text8("Dry feet").U8(21).U8(255),
        PartyScoreTests.Table(("Bob", true, uint.MaxValue)),
    ];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Single fails when the panel is missing or there twice, so this also checks that opening a
    /// panel again makes no second one.
    /// </summary>
    private static T Panel<T>() where T : CUIMobil25 => CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().Single();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// Looks at today's events, then at the week with a clock set by hand, and at last joins an
    /// event. Most of the checks on the week rest on Monday at noon.
    /// </summary>
    [Fact]
    public void An_event_is_joined_from_the_calendar()
    {
        _client.EnterWorld();
        _client.Say("+level 40");
        // The level arrives from the server, and the menu should be opened when the client knows
        // it.
        _client.Until(() => CGameBase.s_pPlayer!.m_InfoBase.iLevel == 40);
        FromMenu("btn_m_etkinlikler");
        var panel = Panel<CUIMobilEtkinlik25>();
        // Which event comes first depends on the hour at which the test runs, so three names are
        // allowed.
        _client.Until(() => panel.TextOf("txt_baslik") is "Border Defense War" or "Chaos Dungeon" or "Sabrunt Mountain");
        _client.Wait(0.5f);
        _client.Picture("events/phone-today");
        // The time left is remembered, to see it change without a tap.
        var untilThen = panel.TextOf("txt_d_saat");
        _client.Until(() => panel.TextOf("txt_d_saat") != untilThen); // also while it stays open
        _client.Tap("btn_katilim"); // nothing is on
        _client.Wait(0.3f);
        _client.Picture("events/phone-closed");

        _client.Tap("tab_hafta");
        _client.Until(() => CUIScheduler25.Hafta.Count == 4);
        _client.Wait(0.5f);
        _client.Tap("gun_2");
        Assert.Equal(2, CUIMobilEtkinlik25.MobilGun);
        _client.Wait(0.5f);
        _client.Picture("events/phone-week");
        // The order of the children need not be the order on the screen, so the rows are sorted by
        // their top edge.
        var rows = panel.Control("lst_etkinlik").m_Children.Where(row => row.m_bVisible).OrderBy(row => row.m_rcRegion.top).ToArray();
        Assert.Equal(["08:05 Border Defense War", "12:00 Sabrunt Mountain", "14:00 Border Defense War"], rows.Take(3).Select(row => $"{row.TextOf("txt_saat")} {row.TextOf("txt_ad")}"));
        _client.Click(rows[1]);
        Assert.Equal(("Sabrunt Mountain", "Lv. 35+"), (panel.TextOf("txt_baslik"), panel.TextOf("txt_d_sart")));

        var monday = new DateTime(2025, 3, 10, 12, 0, 0);
        // The clock is a static hook, so it is kept here and put back when the week has been
        // checked.
        var time = Utilities.HostLocalTime;
        var days = new List<int>();
        // Opening the week must choose the current day. The date begins on a Monday, so the days
        // run from 0 to 6, with Sunday as 6.
        foreach (var day in Enumerable.Range(0, 7))
        {
            Utilities.HostLocalTime = () => monday.AddDays(day);
            _client.Tap("tab_hafta");
            days.Add(CUIMobilEtkinlik25.MobilGun);
        }
        Assert.Equal([0, 1, 2, 3, 4, 5, 6], days);
        Utilities.HostLocalTime = () => monday;
        _client.Tap("tab_hafta");
        _client.Wait(7); // no answer is waited for any more
        // The row controls found earlier are used again for Monday. At noon the event of 14:00 is
        // two hours away, and the one of 08:05 has ended and cannot be joined.
        Assert.Equal("2 h 0 min", rows[2].TextOf("txt_durum"));
        Assert.Equal(("Ended", false), (panel.Control("lst_etkinlik").m_Children.Where(row => row.m_bVisible).MinBy(row => row.m_rcRegion.top)!.TextOf("txt_durum"), panel.Control("btn_katilim").m_bVisible));
        _client.Click(rows[2]);
        Assert.True(panel.Control("btn_katilim").m_bVisible);
        // At 13:30 half an hour is left. The wait gives the open panel time to write its rows
        // anew.
        Utilities.HostLocalTime = () => monday.AddMinutes(90);
        _client.Wait(6);
        Assert.Equal("30 min", rows[2].TextOf("txt_durum"));
        Utilities.HostLocalTime = time;

        _client.Tap("tab_bugun");
        _client.Say("+event border");
        var entry = Main.m_pUIBdwEnter25!;
        _client.Until(() => entry.m_bVisible);
        // The window came by itself when the event began. It is hidden so that its return proves
        // that the button works.
        entry.SetVisible(false);
        _client.Tap("btn_katilim");
        _client.Until(() => entry.m_bVisible);
        _client.Step(2);
        _client.Click(entry.Control("btn_enter"));
        _client.Until(() => _client.InfoLines.Contains("Border Defense War: registered."));
    }

    /// <summary>
    /// Tilda founds a clan, nominates herself, votes, rules and loses the crown. The stages are
    /// moved on at the server, and the panels have to follow by asking anew.
    /// </summary>
    [Fact]
    public void A_king_is_elected_and_rules()
    {
        _client.EnterWorld();
        FromMenu("btn_m_krallik");
        var kingdom = Panel<CUIMobilKrallik25>();
        var kingdoms = _client.Server.World.Kingdoms;
        _client.Until(() => kingdom.TextOf("txt_kral") == "Nerys");
        Assert.Equal("100,000,000 Crell", kingdom.TextOf("txt_kasa"));
        _client.Tap("tab_yonetim");
        // Nerys is king at the start, so the tab for ruling gives a reason in place of its orders.
        Assert.Equal("You are not the king.", kingdom.TextOf("txt_km_bilgi"));
        _client.Tap("btn_close");

        // The chief of a clan nominates one of it.
        _client.Server.World.Clans.Found(_client.OnServer, "Eelers");
        _client.Answer("The clan is founded.");
        // Opens the nominations. The clan comes first, because the names to nominate are those of
        // its members.
        kingdoms.MoveOn(kingdoms.Of(2));
        FromMenu("btn_m_krallik");
        _client.Tap("tab_aday");
        _client.Until(() => kingdom.Control("lst_aday").m_Children.Any(row => row.m_bVisible));
        _client.Wait(0.5f);
        _client.Picture("king/phone-nomination");
        _client.Click(kingdom.Control("lst_aday").m_Children.First(row => row.m_bVisible).Control("btn_aday_goster"));
        _client.Answer("Do you nominate Tilda?", "Btn_Yes");
        Told("The nomination is entered.");
        _client.Until(() => kingdom.TextOf("txt_kral_bilgi").StartsWith("Nominations (", StringComparison.Ordinal));
        kingdoms.MoveOn(kingdoms.Of(2));
        _client.Wait(2); // it doesn't ask that often
        Assert.StartsWith("Voting (", kingdom.TextOf("txt_kral_bilgi"), StringComparison.Ordinal);
        _client.Tap("tab_oylama");
        _client.Wait(0.5f);
        _client.Picture("king/phone-vote");
        _client.Tap("btn_oy_listesi");
        var election = Panel<CUIMobilKral25>();
        // The two panels take each other's place, which is tried in both directions below.
        Assert.False(kingdom.IsShown);
        _client.Until(() => Candidate() != null);
        _client.Wait(0.5f);
        _client.Picture("king/phone-election");
        _client.Tap("btn_tab_kral");
        _client.Until(() => election.TextOf("txt_vergi") == "%5"); // though he is no king
        _client.Tap("btn_tab_adaylar");
        _client.Until(() => Candidate() != null);
        // There and back again
        _client.Tap("btn_krallik_paneli");
        _client.Until(() => kingdom.IsShown);
        _client.Tap("tab_oylama");
        _client.Tap("btn_oy_listesi");
        _client.Until(() => election.IsShown && !kingdom.IsShown && Candidate() != null);
        _client.Wait(0.5f);
        _client.Click(Candidate()!.Control("btn_oy_ver"));
        _client.Answer("Do you vote for Tilda?", "Btn_Yes");
        Told("You have voted for Tilda.");
        _client.Wait(2);
        kingdoms.MoveOn(kingdoms.Of(2));
        _client.Until(() => Main.BenKral25());
        _client.Until(() => Candidate() == null); // nobody votes any more

        _client.Tap("btn_krallik_paneli");
        _client.Until(() => kingdom.IsShown);
        _client.Tap("tab_yonetim");
        _client.Wait(0.5f);
        _client.Picture("king/phone-rule");
        _client.Tap("tab_rol");
        Assert.Contains("/rain, /snow, /clear 1-100", kingdom.TextOf("txt_km_bilgi"), StringComparison.Ordinal);
        _client.Tap("tab_yonetim");
        Order("btn_km_wp", "3");
        Chat("The king wills it: 30% more Crell from monsters for half an hour.");
        // The first order has emptied the treasury too far for a second. The bounty checked next
        // stays at 130 for 100, so a refused order leaves the one in force alone.
        Order("btn_km_wp", "1");
        Told("The treasury does not hold that much.");
        Assert.Equal(130, kingdoms.WithBounty(_client.OnServer, 100));
        Order("btn_km_duyuru", "Dry feet for everybody!");
        Told("Dry feet for everybody!");
        AskForRate();
        _client.Until(() => _client.Shows("Edit_Common"));
        Assert.Equal("5", ((CQ7UIEdit)_client.Find("Edit_Common")).GetString()); // the one that holds
        Answer("7");
        Told("The tax rate is now 7.");
        _client.Tap("btn_km_crell");
        _client.Strike(Key.Escape); // neither
        // The button opens a box with two ways on: yes asks for a tax rate and no collects the
        // tribute. Escape must do neither, so the purse has to stay the same.
        var money = CGameBase.s_pPlayer!.m_InfoExt.iGold;
        _client.Wait(0.5f);
        Assert.Equal(money, CGameBase.s_pPlayer.m_InfoExt.iGold);
        _client.Tap("btn_km_crell");
        _client.Click("Btn_No");
        _client.Until(() => CGameBase.s_pPlayer.m_InfoExt.iGold > money);
        _client.Tap("btn_km_crell");
        _client.Click("Btn_No");
        Told("There is no tribute to give.");

        // Who has closed the panel since is asked nothing.
        AskForRate();
        kingdom.Close();
        _client.Wait(1);
        Assert.False(Main.m_pUIOfflineNationTaxRate is { m_bVisible: true } || _client.Shows("Edit_Common"));
        FromMenu("btn_m_krallik");
        _client.Tap("tab_yonetim");

        // Who is king no more is asked for no rate.
        kingdoms.Of(2).Crown(null);
        AskForRate();
        Told("Only the king may do that.");
        // The refused request must not overwrite the rate that the client knows.
        Assert.Equal(7, Main.m_iOfflineKingTariff);

        // Another king is sought, and everybody reads when.
        kingdoms.MoveOn(kingdoms.Of(2));
        _client.Tap("tab_genel");
        // The server keeps the time in UTC and the panel shows local time, so it is converted
        // before the comparison.
        var vote = kingdoms.Of(2).GoesOnAt!.Value.ToLocalTime().ToString("dd.MM HH:mm", CultureInfo.InvariantCulture);
        _client.Until(() => kingdom.TextOf("txt_kral_bilgi").EndsWith($"vote {vote}", StringComparison.Ordinal));
        _client.Picture("king/phone-dates");

        // Entering the world again must clear what the last stay left in the fields, and take the
        // panels away.
        _client.ReenterWorld();
        Assert.Equal((0, 0, ""), (Main.m_iOfflineKingTariff, Main.m_OfflineKingNominees.Count, Main.m_szKingLastMsg25));
        Assert.DoesNotContain(CGameProcedure.s_pUIMgr!.m_Children, window => window is CUIMobilKral25 or CUIMobilKrallik25);

        // Searches anew at each call, because the rows are filled again with each answer. Null
        // means that no visible row names Tilda.
        CQ7UIBase? Candidate() => Rows(election).FirstOrDefault(row => row.m_bVisible && row.TextOf("txt_aday") == "Tilda");

        // Yes in the box asks the server first, and the field for the rate opens when its answer
        // comes. That gap is what the later calls use.
        void AskForRate()
        {
            _client.Tap("btn_km_crell");
            _client.Click("Btn_Yes");
        }

        void Order(string button, string answer)
        {
            _client.Tap(button);
            Answer(answer);
        }
    }

    /// <summary>The kingdom's tabs and the calendar end where their last part does, and a long list of candidates makes its panel higher.</summary>
    [Fact]
    public void No_panel_is_half_empty()
    {
        // A panel may have at most 100 units free below its last part, and 922 is the height it
        // reaches with twelve names.
        const float mostRoom = 100, whole = 922;
        foreach (var exhibit in Exhibit.All().Where(static exhibit => exhibit.Layout is "mobil_kingm" or "mobil_events"))
        {
            // Takes the last exhibit's windows away, so that the one found by its layout is the
            // new one.
            Gallery.Clear(_client);
            exhibit.Open(_client);
            _client.Wait(0.5f);
            var (window, parts) = (Native(exhibit.Layout), new List<GuiGraphic>());
            window.Entity.All(parts);
            // Finds the lowest edge among the parts that run and are not transparent. Y grows
            // downwards, so the greatest value is the bottom.
            var end = parts.Where(static part => part.Running && part.Color.A > 0 && part.Name is not "once").Max(part => TouchFaults.Place(part.Entity, window.Set!).Max.Y);
            Assert.InRange(TouchFaults.Place(window.Entity, window.Set!).Max.Y - end, 0, mostRoom);
        }
        Gallery.Clear(_client);
        Exhibit.All().Single(static exhibit => exhibit.Name == "mobil_kingm-Nomination").Open(_client);
        // Nine names join the three of the exhibit while the panel is open, so it has to grow
        // without being opened again.
        Main.m_pUIVar.m_pPageKnights.m_MemberList.AddRange(Enumerable.Range(0, 9).Select(static n => new __KnightsMemberInfo { szName = $"Eeler{n}" }));
        _client.Until(() => Native("mobil_kingm").Rect.Rect.Height == whole);
        _client.Wait(0.5f);
        _client.Picture("king/phone-candidates");

        static UiWindow Native(string id) => UiHost.Instance!.NativeSet!.Find(id)!;
    }

    [Fact]
    public void Each_command_does_its_work()
    {
        _client.EnterWorld();
        var opened = "";
        // Takes the place of the browser: the address is kept for the check below, and true
        // reports that it was opened.
        CGameBase.HostOpenUrl = address => (opened = address).Length > 0;
        // The address ends in two slashes, and the one opened must have a single slash before its
        // last part.
        CGameBase.s_szSiteUrl = "https://velquor.test//";
        (string Button, string Window)[] commands =
        [
            ("btn_magaza", "re_powerup_store"), ("btn_pazar_ac", "re_tradeinventory"), ("btn_kukla_pazari", "mobil_slave"), ("btn_parti_ara", "mobil_seek"),
            ("btn_ayarlar", "mobil_opt"), ("btn_destek", "mobil_support"),
        ];
        // Each button must open its window and close the menu of commands. The windows are hidden
        // after each turn, so that the next begins from the bare world.
        foreach (var (button, window) in commands)
        {
            FromMenu("btn_m_komutlar");
            if (button == "btn_magaza")
                _client.Picture("commands/phone");
            _client.Tap(button);
            _client.Until(() => Open().Contains(window), window);
            Assert.DoesNotContain("mobil_cmd", Open());
            CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
            _client.Step(2);
        }
        FromMenu("btn_m_komutlar");
        _client.Tap("btn_forum");
        Assert.Equal("https://velquor.test/News", opened);

        string[] Open() => [.. UiHost.Instance!.NativeSet!.OpenWindows.Select(window => window.Id.Value)];
    }

    /// <summary>
    /// The answers are heard with no panel made, with each panel open, and after they are hidden.
    /// They hold numbers beyond their range, so a wrong index or a missing check would throw here.
    /// </summary>
    [Fact]
    public void No_answer_does_harm_whether_it_is_cut_late_or_unasked()
    {
        _client.EnterWorld();
        HearAll();
        Action[] open = [CUIMobilEtkinlik25.Open25, CUIMobilKral25.Open25, CUIMobilKrallik25.Open25, CUIMobilIlan25.Open25, CUIMobilParti25.Skor25, CUIMobilKomut25.Open25];
        foreach (var panel in open)
        {
            panel();
            HearAll();
            _client.Wait(0.6f);
        }
        CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
        HearAll();
        // What was heard must not outlive the stay in the world, so the election's panel has to
        // open without a visible row.
        _client.ReenterWorld();
        Assert.Empty(CGameProcedure.s_pUIMgr.m_Children.OfType<CUIMobilYalniz25>());
        CUIMobilKral25.Open25();
        Assert.DoesNotContain(Rows(Panel<CUIMobilKral25>()), row => row.m_bVisible);

        void HearAll()
        {
            foreach (var answer in s_answers.Select(answer => answer.ToArray()))
            {
                // Starts with the opcode and one byte and adds one byte at a time, so that the
                // answer is cut at each later place and at last comes whole.
                for (var length = 2; length <= answer.Length; length++)
                    _client.Hear(new PacketWriter().Bytes(answer[..length]));
            }
            // The answers can raise message boxes, which would lie over the next panel.
            CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        }
    }

    private static IEnumerable<CQ7UIBase> Rows(CQ7UIBase panel) => panel.m_Children.Where(child => child.m_szID == "satir");

    private void Answer(string text)
    {
        _client.Step(2);
        var edit = (CQ7UIEdit)_client.Find("Edit_Common");
        // The field may come with a value in it, as the tax rate does: with 5 left there, typing 7
        // would not give 7.
        edit.SetString("");
        _client.Click(edit);
        _client.Type(text);
        _client.Click("Btn_Ok");
    }

    /// <summary>
    /// Opens the menu and taps one of its rows; the two steps afterwards let the chosen panel
    /// appear before it is looked for.
    /// </summary>
    private void FromMenu(string row)
    {
        _client.Tap("btn_menu");
        _client.Tap(row);
        _client.Step(2);
    }

    /// <summary>
    /// Accepts the line wherever it stands among the info lines so far, so a line told earlier in
    /// the test meets the wait at once.
    /// </summary>
    private void Told(string line) => _client.Until(() => _client.InfoLines.Contains(line), line);

    private void Chat(string line) => _client.Until(() => _client.ChatLines.Any(said => said.Contains(line, StringComparison.Ordinal)), line);
}
