/*
 * Plays the attendance board and the achievement window on a phone layout against the practice
 * server. The constructor waits for the board, which opens by itself after entering, so each test
 * starts with it in front. Some steps call the entry points the small-screen set uses, others tap
 * the screen.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Achievements and daily rewards on the set for small screens, with a finger.</summary>
public sealed class SmallScreenRewardTests : IDisposable
{
    private readonly BagPlay _play = new(ClientSetup.Phone with { Size = (1600, 720), IsLively = true, Board = true, Level = 2 });

    public SmallScreenRewardTests() => Client.Until(() => COffline2622Attendance.s_pInstance is { m_bVisible: true });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_button_takes_the_reward_of_the_day()
    {
        var board = COffline2622Attendance.s_pInstance!;
        // The layout loaded here lacks this button, so it is added by hand. It has to be there
        // before Refresh.
        var button = new CQ7UIButton();
        button.Init(board);
        button.m_szID = "btn_odul_al"; // As a design for small screens has it
        board.Refresh();
        Assert.Equal(("Nettle Broth", "Day 1", "March · 0 / 28"), (board.Control("group_daily_reward_0").TextOf("str_item_reward"),
            board.Control("group_daily_reward_0").TextOf("str_days"), Q7Lang.Plain(board.GetChildByID<CQ7UIString>("str_cumulative_days")!.m_szString)));
        // The call stands first because the tuple is evaluated from left to right: count is set by
        // it and read after.
        Assert.Equal((COffline2622Attendance.STATE_CLAIMABLE, 1), (COffline2622Attendance.MobilKutu25(0, out var count), count));
        Assert.NotNull(COffline2622Attendance.MobilKutuYerli25(29));
        Client.Picture("attendance/small");

        var broth = Bags.CountOf(_play.OnServer.Character, BagPlay.Broth);
        Assert.True(board.MobilButton25("btn_odul_al", ""));
        Client.Until(() => Client.InfoLines.Contains("Attendance reward received."));
        // The second press is handled too, hence true, but it is answered with a line at once and
        // gives no second broth.
        Assert.True(board.MobilButton25("btn_odul_al", ""));
        Assert.Contains("Today's reward has already been taken — come back tomorrow.", Client.InfoLines);
        Assert.Equal(broth + 1, Bags.CountOf(_play.OnServer.Character, BagPlay.Broth));
    }

    [Fact]
    public void The_tap_that_ends_the_prologue_opens_no_card_below()
    {
        var board = COffline2622Attendance.s_pInstance!;
        // Taken while the board is in view, to aim the tap at the place of the first reward under
        // the prologue.
        var cell = board.Control("group_daily_reward_0").m_rcRegion;
        COffline2622MainStory.Show();
        COffline2622MainStory.MobilGec25();
        Client.Click((cell.left + cell.right) / 2, (cell.top + cell.bottom) / 2);
        Client.Until(() => board.m_bVisible && !COffline2622MainStory.Showing);
        // Leaves time for a card that opens late, so that its absence means something.
        Client.Wait(0.5f);
        Assert.DoesNotContain(UiHost.Instance!.NativeSet!.OpenWindows, window => window.Id.Value == "re_newtooltip");
    }

    [Fact]
    public void Achievements_with_an_item_have_a_tab_of_their_own()
    {
        // The board would lie over the achievements and catch the taps.
        COffline2622Attendance.s_pInstance!.SetVisible(false);
        var window = _play.Main.m_pUIAchieve25!;
        window.Open25();
        Client.Until(() => window.m_List.Take(CUIAchieve25.ROWS).All(window.m_Status.ContainsKey));
        // Achievements that give an item are left out of the section shown first.
        Assert.All(window.m_List, id => Assert.Equal(0u, CUIAchieve25.s_Main[id].dwItemNum));
        Client.Click(window.Control("btn_Section_0"));
        // Waits for the whole list and not just the first page, as the comparison needs it
        // complete.
        Client.Until(() => window.m_List.All(window.m_Status.ContainsKey)); // Those of the other pages as well
        Assert.Equal([387, 610, 612, 621, 622, 624, 631, 632], window.m_List);
        Assert.Equal("Reward: Eel Broth x10", window.m_Rows[0]!.TextOf("str_RewardTitle"));
        Client.Picture("achievements/small");
    }
}
