/*
 * Runs the story prologue inside a whole client and checks what the player sees during and after
 * it. A case starts a client, enters the world (with the Story setting the prologue then runs by
 * itself, otherwise a case calls Show), lets game time pass and reads the static state of
 * COffline2622MainStory beside the windows of CGameProcMain. The cases cover its natural end,
 * skipping, a resize, the typed form of the small screen and a trade that arrives meanwhile. Since
 * that state is static, it can be read without a handle on the story window.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>The prologue.</summary>
public sealed class StoryTests
{
    /// <summary>
    /// Read anew at each use and null before a client has built its main process, so use it only
    /// after the client has started.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Theory]
    [InlineData("EN", 1229, 768, "I came down the Orla")]
    [InlineData("TR", 1920, 1080, "Orla'dan aşağı")]
    public void A_new_character_sees_it_once_and_then_has_its_windows(string language, int width, int height, string beginning)
    {
        // On the quick line, since the seconds of the prologue are counted here from the entry on.
        using var client = new WholeClient(new ClientSetup { Story = true, Language = language, Size = (width, height), IsLively = true, HasQuickLine = true }).Start();
        client.EnterWorld();
        client.Wait(1.5f);
        client.Picture($"story/{language}");
        Assert.StartsWith(beginning, COffline2622MainStory.s_pInstance!.TextOf("str_mainstory"));
        // Waits until one visible window is left at the top level, the merchant displays not
        // counted: the story has then hidden the HUD.
        client.Until(() => CGameProcedure.s_pUIMgr!.m_Children.Count(window => window.m_bVisible && window is not CUIMerchantItemDisplay) == 1); // those lie behind it
        client.Wait(12);
        Assert.StartsWith("0/3/4", COffline2622MainStory.State());
        client.Wait(4);
        client.Picture($"story/{language}-after");
        Assert.Equal((false, true, true), (COffline2622MainStory.Showing, Main.m_pUIChatDlg.m_bVisible, Main.m_pUITaskbar25!.m_bVisible));

        // The second entry must not show the story, so the fact that it was seen has to outlive
        // the restart of the client.
        client.Restart();
        client.EnterWorld();
        client.Wait(1);
        Assert.False(COffline2622MainStory.Showing);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_is_skipped_by_Escape_or_a_click_on_its_foot(bool byKey)
    {
        using var client = new WholeClient(new ClientSetup { Story = true }).Start();
        client.EnterWorld();
        // A click in the middle must not skip: the state still begins with "0/" afterwards. Only
        // then is the real way out tried, by key or by texts_skip.
        client.Click(500, 400);
        Assert.StartsWith("0/", COffline2622MainStory.State());
        if (byKey)
            client.Strike(Key.Escape);
        else
            client.Click("texts_skip");
        client.Wait(1);
        Assert.Equal((false, true), (COffline2622MainStory.Showing, Main.m_pUIChatDlg.m_bVisible));
    }

    [Fact]
    public void It_gives_all_windows_back_but_those_that_are_over_by_then()
    {
        using var client = new WholeClient(new ClientSetup()).Start();
        client.EnterWorld();
        // The true level is kept, because putting it back during the story is what takes the
        // tracker's reason to be shown away.
        var level = CGameBase.s_pPlayer!.m_InfoBase.iLevel;
        CGameBase.s_pPlayer.m_InfoBase.iLevel = 10; // of which the tracker has a hint
        client.Until(() => COffline2622QuestMiniTip.s_pInstance is { m_bVisible: true });
        client.Wait(1);
        // Taken while the tracker is visible and before the story hides anything; the comparison
        // at the end rests on this moment.
        var shown = Shown();
        COffline2622MainStory.Show();
        client.Wait(1);
        CGameBase.s_pPlayer.m_InfoBase.iLevel = level;
        client.Wait(1);
        client.Strike(Key.Escape);
        client.Until(() => !COffline2622MainStory.Showing);
        client.Wait(1);
        client.Picture("story/tracker-over");
        // Except leaves the windows that were visible before and are not now. Exactly the two of
        // the quest hint may be missing; any other name here is a window that the story failed to
        // give back.
        Assert.Equal(["base_quest", "base_quest_tracker"], shown.Except(Shown()).Select(static window => window.m_szID).Order(StringComparer.Ordinal)); // its line in the side column too

        static CQ7UIBase[] Shown() => [.. CGameProcedure.s_pUIMgr!.m_Children.Where(static window => window.m_bVisible)];
    }

    [Fact]
    public void After_it_the_HUD_stands_as_ever_though_the_window_was_resized_meanwhile()
    {
        using var client = new WholeClient(new ClientSetup { Story = true }).Start();
        client.EnterWorld();
        client.Wait(1);
        AppWindow.Resize(1280, 720);
        client.Wait(1);
        client.Picture("story/resized");
        client.Strike(Key.Escape);
        client.Wait(2);
        client.Picture("story/resized-after");
        // The places are read first and the layout is run afterwards. If it moves nothing, the HUD
        // already stood where the layout for 1280 x 720 puts it.
        var places = Places();
        Main.HudFrameRelayout25();
        Assert.Equal(Places(), places);

        static _RECT[] Places() => [Main.m_pUIMiniMap25!.m_rcRegion, Main.m_pUIHotKeyDlg.m_rcRegion, Main.m_pUIChatDlg.m_rcRegion, Main.m_pUIMsgDlg.m_rcRegion];
    }

    [Fact]
    public void On_a_small_screen_it_is_typed_and_a_tap_completes_it_first()
    {
        using var client = new WholeClient(new ClientSetup { Story = true, Set = UiSet.Mobil }).Start();
        client.EnterWorld();
        client.Wait(5);
        client.Picture("story/typed");
        // After five seconds the text must be partly typed: the first number of Daktilo25 counts
        // what is typed, the second the whole.
        Assert.InRange(Typed()[0], 80, 130);
        // The first tap only completes the text, so both numbers are equal and the story goes on.
        // From here it stays for 2 seconds, is fading at 3.4 and is gone at 4.0.
        COffline2622MainStory.MobilGec25();
        Assert.Equal(Typed()[1], Typed()[0]);
        client.Step();
        client.Picture("story/whole");
        client.Wait(2);
        Assert.True(COffline2622MainStory.Showing);
        client.Wait(1.4f);
        client.Picture("story/fading");
        client.Wait(0.6f);
        Assert.False(COffline2622MainStory.Showing);

        static int[] Typed() => Array.ConvertAll(COffline2622MainStory.Daktilo25().Split('/'), int.Parse);
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void It_gives_way_to_a_trade(UiSet set)
    {
        var setup = ClientSetup.On(set);
        using var talk = new Talk(setup with { Story = true, Tip = true });
        var (client, trade) = (talk.Client, Main.m_pSubProcPerTrade);
        talk.See(talk.Bob);
        COffline2622MainStory.Show();
        client.Wait(1);
        // The request comes from the other player during the story. Its question has to appear
        // while the story is still showing, so that it can be answered.
        talk.Other.Send(Trades.Message(EXCHANGE_REQ).U16(talk.Own.Id));
        client.Until(() => client.Message != null);
        client.Wait(1);
        client.Picture($"story/asked-{set}");
        Assert.True(COffline2622MainStory.Showing);

        client.Click("Btn_Yes");
        client.Until(() => trade.IsUnderWay);
        // Long enough for the story to interfere if it still could. Afterwards the trade must be
        // open in the client's window and on the server's side alike.
        client.Wait(20);
        client.Picture($"story/trade-{set}");
        Assert.True(trade.IsUnderWay && trade.m_pUIPerTradeDlg!.m_bVisible && client.Server.World.Trades.SideOf(talk.Own) is { IsOpen: true });

        talk.Other.Send(Trades.Message(EXCHANGE_CANCEL));
        client.Until(() => !trade.IsUnderWay);
        client.Wait(1);
        Assert.False(trade.m_pUIPerTradeDlg!.m_bVisible);
    }
}
