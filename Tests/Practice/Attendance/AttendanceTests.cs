/*
 * Tests the attendance board and the daily hunt by moving Client.ServerTime instead of waiting for
 * days. The board's state comes from the server: after each move of the clock a test asks with a
 * chat command or waits, then reads Claimable and clicks that box. Rewards are counted in the
 * server's bag before and after. One test silences the server and feeds the client board packets
 * of its own, to check how they are read.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The daily rewards and the daily quests, by a clock that the test moves.</summary>
public sealed class AttendanceTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { IsLively = true, Board = true, Level = 2 });

    private WholeClient Client => _play.Client;

    private COffline2622Attendance Board => COffline2622Attendance.s_pInstance!;

    /// <summary>
    /// Index of the first box that can be taken, counted from 0, or -1 when there is none. The
    /// first day is therefore 0.
    /// </summary>
    private int Claimable => Array.IndexOf(Board.m_States, COffline2622Attendance.STATE_CLAIMABLE);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_board_opens_when_a_reward_waits_and_gives_one_a_day()
    {
        Client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
        Client.Wait(1);
        Client.Picture("attendance/first-day");
        var broth = Bags.CountOf(_play.OnServer.Character, BagPlay.Broth);
        Client.Click(Board.Control("group_daily_reward_0"));
        Client.Until(() => Client.InfoLines.Contains("Attendance reward received."));
        Assert.Equal((broth + 1, -1), (Bags.CountOf(_play.OnServer.Character, BagPlay.Broth), Claimable));

        // A client that asks all the same, at once or at the end of the day, gets nothing.
        Client.ServerTime = Client.ServerTime.Date.AddHours(23.9);
        // Goes round the board, which would not offer the box, so that the server has to refuse by
        // itself.
        COffline2622Attendance.HostClaim!(2, 0);
        Client.Until(() => Client.InfoLines.Contains("The attendance reward cannot be taken now."));
        // A board that stays open over midnight shows the new day.
        Client.ServerTime = Client.ServerTime.Date.AddDays(1);
        Client.Until(() => Claimable == 1);
        Client.Click(Board.Control("btn_close"));

        // The boxes count visits and not dates. The day that began at midnight above passes
        // without a claim, and the next visit still finds box 1, the second one.
        for (var day = 2; day <= 15; day++)
        {
            Client.ServerTime += TimeSpan.FromDays(1);
            Client.Say("/attend");
            Client.Until(() => Claimable == day - 1, $"day {day}");
            Client.Click(Board.Control($"group_daily_reward_{day - 1}"));
            // Waits until the claim is through before the clock moves, or the next day would begin
            // with this one still open.
            Client.Until(() => Claimable < 0);
        }
        Client.Point(Board.Control("group_daily_reward_16").Control("img_item_reward"));
        Client.Picture("attendance/fifteenth-day");
        // Fifteen visits are enough for the first of the three collected rewards only; its item is
        // looked for in the bag next.
        Assert.Equal([true, false, false], Enumerable.Range(0, 3).Select(i => Board.Control($"group_cumulative_reward_{i}").Control("img_accept").m_bVisible));
        Assert.Equal(1, Bags.CountOf(_play.OnServer.Character, 379210000));

        // Twenty days on lies in another month, where the boxes start again at 0 and the count of
        // visits with them.
        Client.ServerTime += TimeSpan.FromDays(20);
        Client.Say("/attend");
        Client.Until(() => Claimable == 0);
        Assert.Equal("Days you came this month: 0", Q7Lang.Plain(Board.GetChildByID<CQ7UIString>("str_cumulative_days")!.m_szString));

        Client.Strike(Key.Escape);
        Assert.False(Board.m_bVisible);
    }

    /// <summary>
    /// Broth fits onto a stack that is already there, so the first reward arrives in spite of the
    /// full bag. The second needs a slot of its own: it is refused and must stay claimable, not be
    /// lost.
    /// </summary>
    [Fact]
    public void A_full_bag_takes_what_goes_onto_a_stack_and_is_named_as_the_reason_for_the_rest()
    {
        Client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
        _play.FillBag();
        var broth = _play.CountOf(BagPlay.Broth);
        Assert.NotEqual(0, broth);
        Client.Click(Board.Control("group_daily_reward_0"));
        Client.Until(() => Claimable < 0);
        _play.Settle();
        Assert.Equal(broth + 1, _play.CountOf(BagPlay.Broth));

        Client.ServerTime += TimeSpan.FromDays(1);
        Client.Say("/attend");
        Client.Until(() => Claimable == 1);
        Client.Click(Board.Control("group_daily_reward_1"));
        Client.Until(() => Client.InfoLines.Contains("There is no free slot in your bag."));
        Assert.Equal(1, Claimable);
    }

    [Fact]
    public void A_board_is_read_by_its_length_and_finds_the_day_to_take()
    {
        // Without this the server's own board could arrive in between and overwrite the one under
        // test.
        Client.IsServerSilent = true;
        Client.Step(3);
        (int Taken, int Today, int Empty, int Expected)[] cases = [(3, 0, -1, 3), (3, 3, -1, -1), (3, 0, 3, -1), (0, 0, -1, 0)];
        // With three boxes taken the next is index 3. It is not offered if the third was taken
        // today (Today = 3) or if it holds no item (Empty = 3). With nothing taken it is index 0.
        foreach (var (taken, today, empty, expected) in cases)
        {
            var board = Extension.Of(Extension.Attendance).U8(0);
            // Six bytes for each day: the item, whether it was taken, and the day of the month if
            // that was today, otherwise 0.
            for (var day = 0; day < 5; day++)
                board.U32(day == empty ? 0 : BagPlay.Broth).U8(Convert.ToByte(day < taken)).U8(day < taken && day == today - 1 ? (byte)Utilities.LocalTime().Day : (byte)0);
            _play.Main.m_bAttendAcik25 = true;
            Client.Hear(board.U32(1).U32(0).U32(3));
            Assert.Equal((5, expected), (_play.Main.m_iAttendDays25, Claimable));
        }
        // The number of days follows from the length: 41 bytes less 12 for the three collected
        // rewards leave 29, which is four whole days of 6 and a rest that is ignored.
        Client.Hear(Extension.Of(Extension.Attendance).U8(0).Skip(5 * 6 + 11));
        Assert.Equal(4, _play.Main.m_iAttendDays25);
        // Too short even for the collected rewards, so there are no days rather than a negative
        // number.
        Client.Hear(Extension.Of(Extension.Attendance).U8(0).U8(7));
        Assert.Equal(0, _play.Main.m_iAttendDays25);
    }

    [Fact]
    public void A_daily_hunt_is_listed_rewarded_once_and_there_again_the_next_day()
    {
        Client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });
        Board.SetVisible(false);
        Client.Say("/daily");
        Client.Until(() => Client.InfoLines.Contains("  [0] Bank Crab Hunt (Lv.1-15) : 0/8"));
        var hero = _play.OnServer;
        for (var crabs = 0; crabs < 8; crabs++)
        {
            var crab = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(101, hero.Place.X, hero.Place.Z + 3));
            // Damage equal to its full health kills the crab in one blow, and the kill counts for
            // the hero.
            _play.World.Fights.Damage(hero, crab, crab.Health);
        }
        Client.Until(() => QuestSteps.Tracked.Any(row => row.StartsWith("Bank Crab Hunt", StringComparison.Ordinal)));
        Client.Click(COfflineUI.Find(QuestSteps.Tracker.Find("row_0"), "btn_seedopen")!);
        Client.Picture("attendance/daily-hunt");
        var broth = Bags.CountOf(hero.Character, BagPlay.Broth);
        Client.Click(QuestSteps.Viewer.Find("btn_accept")!);
        Client.Until(() => CGameProcMain.s_Daily25[0].St == CGameProcMain.DailyQuest25.Waiting);
        // Asks for the same reward a second time. The list requested after it shows that the
        // server has got past this, and the bag must have gained 5 broth and not 10.
        _play.Main.MobilGunlukOdulAl25(0);
        Client.Say("/daily");
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("  [0] Bank Crab Hunt (Lv.1-15) : wait ", StringComparison.Ordinal)));
        Assert.Equal(broth + 5, Bags.CountOf(hero.Character, BagPlay.Broth));

        Client.ServerTime += TimeSpan.FromDays(1);
        Client.Say("/daily");
        Client.Until(() => CGameProcMain.s_Daily25[0] is { St: CGameProcMain.DailyQuest25.Running, Kill: 0 });
    }

    /// <summary>Also one whom the last monster has raised beyond the hunt's levels, and who comes back another day.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(16, 0)]
    [InlineData(2, 3)]
    public void Who_logs_out_with_a_hunts_reward_ready_sees_it_again(int level, int days)
    {
        var hero = _play.OnServer;
        for (var crabs = 0; crabs < 8; crabs++)
        {
            var crab = _play.World.Monsters.Spawn(hero.Zone, new CreaturePlace(101, hero.Place.X, hero.Place.Z + 3));
            _play.World.Fights.Damage(hero, crab, crab.Health);
        }
        // Level 16 lies above the hunt's range of 1 to 15, yet a reward that is already earned
        // must remain.
        _play.World.Growth.SetLevel(hero, level);
        Client.Stop();
        Client.ServerTime += TimeSpan.FromDays(days);
        Client.Start();
        Client.EnterWorld();
        Client.Until(() => QuestSteps.Tracked.Any(row => row.StartsWith("Bank Crab Hunt", StringComparison.Ordinal)));
        Assert.DoesNotContain(Client.InfoLines, line => line.StartsWith("Daily quests", StringComparison.Ordinal)); // nobody has asked
        if (days == 0)
            return;
        var broth = Bags.CountOf(_play.OnServer.Character, BagPlay.Broth);
        // The hunt of an earlier day is paid out first and only then starts again from 0 kills.
        _play.Main.MobilGunlukOdulAl25(0);
        Client.Until(() => Bags.CountOf(_play.OnServer.Character, BagPlay.Broth) == broth + 5);
        Client.Until(() => CGameProcMain.s_Daily25[0] is { St: CGameProcMain.DailyQuest25.Running, Kill: 0 });
    }

    /// <summary>
    /// The name is cut at the first bracket of either kind and double spaces become one. If nothing
    /// would be left, as with "(all of it)", the whole name stays.
    /// </summary>
    [Theory]
    [InlineData("Old Coat (7 days) Exchange Voucher", "Old Coat")]
    [InlineData("Reed  Ring [rare] - a gift", "Reed Ring")]
    [InlineData("(all of it)", "(all of it)")]
    public void Long_names_of_rewards_are_shortened(string name, string shorter) => Assert.Equal(shorter, COffline2622Attendance.KisaAd25(name));

    [Exhibit("re_attendance_check")]
    internal static CQ7UIBase Days(WholeClient client)
    {
        var main = CGameProcedure.s_pProcMain!;
        main.m_iAttendDays25 = COffline2622Attendance.BOXES;
        // Two items take turns, and 16 boxes count as taken, so the picture shows both kinds of
        // box.
        for (var day = 0; day < main.m_iAttendDays25; day++)
            (main.m_AttendItems25[day], main.m_AttendTaken25[day]) = (day % 2 == 0 ? BagPlay.Broth : 810953000, Convert.ToByte(day < 16));
        main.m_AttendCum25[0] = 379210000;
        main.m_AttendCum25[1] = 800099000;
        main.m_AttendCum25[2] = 810001000;
        main.AttendBoard25(true, true);
        return COffline2622Attendance.s_pInstance!;
    }
}
