/*
 * Checks the daily ranking, the battle standings and the spoken streaks on a PC client that plays
 * against a live practice server. A test sets up the world through chat commands or server
 * objects, opens a window by button or key, and runs the client until the answer shows. Some tests
 * then feed the client a packet of their own, to see how the window takes counts that don't match
 * the content. Zone changes go through Travel, which waits for client and server alike.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class RankTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object of this class for each test, so no test inherits another's world,
    /// and Dispose ends the game after each.
    /// </summary>
    private readonly BagPlay _play = new(new ClientSetup { IsLively = true });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_daily_ranking_is_filled_kept_for_a_minute_and_bears_a_count_that_lies()
    {
        Client.Say("+crowd 19");
        Client.Until(() => _play.World.Players.InWorld.Count() >= 20);
        // Nobody can own more than the highest int, which puts the player first by coins.
        _play.OnServer.Character.Money = int.MaxValue;
        var yesterday = DateOnly.FromDateTime(_play.World.LocalTime).AddDays(-1);
        // Place 4 yesterday and place 1 now make the rise of 3 expected below; the 9 has no part
        // in it, or the window would show another number.
        _play.OnServer.Character.DailyPlaces[0] = new DailyPlace(yesterday, Place: 4, Before: 9);
        _play.Main.TaskbarButton25("btn_rank");
        var window = COffline2622DailyRank.s_pInstance!;
        Client.Until(() => window.m_Answers.Count > 0);
        Assert.Equal(("1", "3", true), (window.TextOf("myrank"), window.TextOf("str_fluctuation"), window.Control("base_fluctuation").Control("0").m_bVisible));
        Assert.Equal(("Tilda", "By coins", 0xFFE9C67C), (window.TextOf("rank_0"), window.TextOf("information_2"), window.m_Cats[0].CondColor));
        Client.Picture("ranks/daily");

        Client.Click(window.Control("btn_open_title"));
        Client.Picture("ranks/categories");
        Assert.True(window.Control("base_title_list").m_bVisible);
        var list = (CQ7UIList)window.Control("list_title_list");
        Client.Click(list.m_ListString[3]);
        Assert.Equal("Torvek Tower", window.TextOf("cur_title"));
        Client.Until(() => window.m_Answers.ContainsKey(COffline2622DailyRank.TYPE_TORVEK));
        Assert.Equal(["Wen", "Una", "Brack", "Dorrit"], window.m_Answers[COffline2622DailyRank.TYPE_TORVEK].Names);
        // The answer for category 0 is still fresh, so choosing it again must send nothing.
        Assert.False(Client.Sends(Packets.WIZ_DAILYRANK, () => window.Select(0)));
        // Setting the answer's time back by one second more than the cache allows makes it stale
        // without a real wait, and the same choice must now ask the server.
        window.m_Answers[0].Time -= COffline2622DailyRank.CACHE_SECONDS + 1;
        Assert.True(Client.Sends(Packets.WIZ_DAILYRANK, () => window.Select(0)));

        // The count claims 65535 names but only four follow. The window must keep those four,
        // leave the fifth place empty and trim the blank after "A". A change of -3 reads "3" here,
        // while the plain window below keeps the sign.
        Client.Hear(PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(1).U8(0).U32(12).I32(-3).U16(ushort.MaxValue).Text8("A ").Text8("B").Text8("C").Text8("D"));
        Assert.Equal(("A", "", "3"), (window.TextOf("rank_0"), window.TextOf("rank_4"), window.TextOf("str_fluctuation")));
        var plain = _play.Main.m_pUIDailyRank25!;
        Assert.Equal(("D", "4", "-3"), (plain.TextOf("rank_0"), plain.TextOf("str_userid_0"), plain.TextOf("str_fluctuation")));
    }

    [Fact]
    public void Hunters_are_ranked_by_what_they_have_killed_and_climbers_by_their_time()
    {
        var hero = _play.OnServer;
        Client.Until(() => _play.World.Players.InWorld.Count() > 3);
        // Forty creatures are set down where the hero stands and struck for 1000 each, which lifts
        // his kills above those of the others in the world.
        for (var crab = 0; crab < 40; crab++)
            _play.World.Fights.Damage(hero, _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(101, hero.Place.X, hero.Place.Z)), 1000);
        // A best of 200 is meant to come second: Wen stays ahead and the hero's own place reads 2.
        hero.Character.Tower.Best = 200;
        _play.Main.TaskbarButton25("btn_rank");
        var window = COffline2622DailyRank.s_pInstance!;
        Assert.Equal(("By monsters killed", "Tilda", "1"), Ranking(2));
        Client.Picture("ranks/hunters");
        Assert.Equal(("By their fastest climb", "Wen", "2"), Ranking(3));
        Assert.NotEqual("1", Ranking(4).Own); // by level

        (string By, string First, string Own) Ranking(int category)
        {
            window.Select(category);
            // The answers are filed by the category's type and not by its index, so the type is
            // what to wait for. The further step gives the window time to show what has come.
            Client.Until(() => window.m_Answers.ContainsKey(window.m_Cats[category].Type));
            Client.Step();
            return (window.TextOf("information_2"), window.TextOf("rank_0"), window.TextOf("myrank"));
        }
    }

    /// <summary>
    /// The two zones draw the same row differently: 84 puts something ending in "]" before the name
    /// and has "-" for deaths, while 85 shows the bare name and a number. The title differs too, a
    /// score of the nations against a plain heading.
    /// </summary>
    [Theory]
    [InlineData(84, "] Tilda", "-")]
    [InlineData(85, "Tilda", "0")]
    public void Alt_shows_the_battle_which_is_asked_for_again_and_ends_with_the_zone(int zone, string name, string deaths)
    {
        Client.Strike(Key.LeftAlt);
        Assert.Null(COffline2622Ladder.s_pInstance);
        Travel(zone);
        Client.Say("+crowd 20");
        _play.World.Premiums.Extend(_play.OnServer, Premiums.ForExperience, 5);
        // Alt held while the game loses and regains the focus, as when switching programs, must
        // not open the window. Nor may the right Alt between Enter and Escape.
        Client.Hold(Key.LeftAlt);
        Client.TurnTo(game: false);
        Client.TurnTo(game: true);
        Client.LetGo(Key.LeftAlt);
        Client.Strike(Key.Enter);
        Client.Strike(Key.RightAlt);
        Client.Strike(Key.Escape);
        Assert.Null(COffline2622Ladder.s_pInstance);
        Client.Strike(Key.LeftAlt);
        var window = COffline2622Ladder.s_pInstance!;
        var first = window.Control("grp_user_0");
        Client.Until(() => first.m_bVisible);
        // The streak changes only after the first rows are on screen, so the 4 can arrive only if
        // the window is supplied again while it stays open.
        _play.World.BattleNews.SetStreak(_play.OnServer, 4);
        Client.Until(() => first.TextOf("txt_kill") == "4");
        Assert.EndsWith(name, first.TextOf("txt_name"));
        Assert.Equal((deaths, true), (first.TextOf("txt_death"), first.Control("img_myself_bg").m_bVisible));
        Assert.Equal(zone == 84 ? "Dorvask 0 : 0 Vantiel" : "Current Battle Status", window.TextOf("txt_title"));
        Client.Wait(3);
        Client.Picture($"ranks/battle_{zone}");
        Assert.Equal(("33", "9"), (window.TextOf("txt_exp"), window.TextOf("txt_exp_premium")));

        // Each zone has its own packet layout, and both claim far more rows than the single one
        // that follows, 65535 or 255. The whole row must show and the second stay hidden. In zone
        // 85 the pair 7 and 8 also lights "_lose", which stays dark in 84.
        Client.Hear(zone == 84
            ? PacketWriter.Of(Packets.WIZ_RANK).U8(2).U16(ushort.MaxValue).Text16("A").U8(1).U32(0).Text16("").U32(7)
            : PacketWriter.Of(Packets.WIZ_RANK).U8(3).U8(byte.MaxValue).Text16("A").U16(7).U16(8));
        Assert.Equal(("7", zone == 85), (first.TextOf("txt_kill"), first.Control("_lose").m_bVisible));
        Assert.False(window.Control("grp_user_1").m_bVisible);
        Travel(21);
        Assert.False(window.m_bVisible);
    }

    [Fact]
    public void The_daily_ranking_and_the_battle_speak_the_players_language()
    {
        // Language 1 gives the Turkish texts and 0 the English ones. The ranking stays open
        // through both changes and must translate itself, while the battle window is opened and
        // filled anew for each.
        Q7Lang.SetLanguage(1);
        COffline2622DailyRank.Open2622();
        var ranking = COffline2622DailyRank.s_pInstance!;
        // A place of 0 stands for no rank, which is the text checked in both languages.
        COffline2622DailyRank.Feed25(0, 0, 0, []);
        Client.Until(() => Plain(ranking, "cur_title") == "Büyük Tüccar");
        Assert.Equal("Sırasız", Plain(ranking, "myrank"));
        Assert.Equal("Güncel Savaş Durumu", Battle());
        Client.Picture("ranks/daily-TR");

        Q7Lang.SetLanguage(0);
        Client.Until(() => Plain(ranking, "cur_title") == "Grand Merchant");
        Assert.Equal("No Rank", Plain(ranking, "myrank"));
        Assert.Equal("Current Battle Status", Battle());

        static string Battle()
        {
            var window = COffline2622Ladder.Get()!;
            window.m_iType = COffline2622Ladder.ChaosBattle;
            window.Open();
            COffline2622Ladder.Fill(window.m_iType, [], 0, 0);
            return Plain(window, "txt_title");
        }

        static string Plain(CQ7UIBase window, string id) => Q7Lang.Plain(window.TextOf(id));
    }

    [Fact]
    public void Streaks_are_counted_announced_and_spoken_in_the_chosen_voice()
    {
        var spoken = new List<string>();
        // The folder is cut off by its length, so "Snd\Narration\Kill\f3\10.ogg" is noted as
        // "Kill\f3\10.ogg".
        COffline2622Narration.Speaking += (file, _) => spoken.Add(file[@"Snd\Narration\".Length..]);
        COffline2622NarrationSetup.Open2622();
        var setup = COffline2622NarrationSetup.s_pInstance!;
        Client.Step(2);
        // The control and its option carry a 9 where the spoken file carries a 10, as the kills
        // are counted from zero here. One step to the left ends at voice 6, which is stored once
        // applied.
        Client.Click(setup.Control("base_kill_9").Control("btn_left"));
        Client.Click(setup.Control("btn_kill_aply"));
        Client.Picture("ranks/voices");
        Client.Click(setup.Control("btn_close"));
        Assert.Equal(6, COffline2622Option.LoadInt("Narration_Kill_9", 0));

        Client.Say("+kills 10");
        Client.Until(() => _play.LastLine.EndsWith(" has earned: Legend Kill (10 kills in a row)-", StringComparison.Ordinal));
        var kills = COffline2622KillCount.s_pInstance!;
        Assert.True(kills.m_bVisible && kills.Control("img_legend_kill").m_bVisible && kills.Control("Base_num_10").Control("img_1").m_bVisible);
        Client.Picture("ranks/kills");
        Client.Say("+assists 7 1");
        // The assist display takes the place of the kill display, so the kills must vanish before
        // the picture is taken.
        Client.Until(() => !kills.m_bVisible);
        Client.Picture("ranks/assists");
        Client.Wait(3.2f);
        Assert.False(COffline2622AssistCount.s_pInstance!.m_bVisible);

        // The same message comes twice, yet the list below holds one System file: a repeat at once
        // is not spoken again.
        _play.Main.MsgOutput("Your bag is full.", 0);
        _play.Main.MsgOutput("Your bag is full.", 0);
        Assert.Equal([@"Kill\f3\10.ogg", @"Assist\f4\16.ogg", @"System\m1\03.ogg"], spoken);
        Client.Say("+kills 0");
        Client.Until(() => _play.LastLine == "Kill count has been reset.");
    }

    /// <summary>
    /// Sends the player to a zone and returns when both sides have arrived: the client shows ten
    /// times the number, 210 for zone 21, and the server says Playing. The five steps after that
    /// let open windows react, since callers check them straight away.
    /// </summary>
    private void Travel(int zone)
    {
        Client.Say($"+zone {zone}");
        Client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone * 10 && _play.OnServer.Stage == Velquor.Practice.Server.Stage.Playing);
        Client.Step(5);
    }
}
