/*
 * Uses the main taskbar as a player would, in a client that has entered the world. xUnit makes a
 * new instance for each test, so the constructor gives each a fresh client and Dispose ends it.
 * Press finds a button through Part, clicks it and waits for the windows to finish sliding; the
 * tests then look at the windows of CGameProcMain, at the info line or at the server. Some clicks
 * go to fixed points, which is why the size of the screen is set.
 */
namespace Velquor.Tests.Practice;

public sealed class TaskbarTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1366, 768) }).Start();
    private readonly CGameProcMain _main;

    public TaskbarTests() => _main = _client.EnterWorld();

    /// <summary>
    /// Looked up at each use, since the bar is built again when the character enters anew.
    /// </summary>
    private CQ7UIBase Taskbar => _main.m_pUITaskbar25!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_buttons_open_and_close_the_main_windows()
    {
        (string Button, CQ7UIBase Window)[] cases = [("btn_05", _main.m_pUIVar), ("btn_06", _main.m_pUIInventory), ("btn_04", _main.m_pUISkillTreeDlg)];
        foreach (var (button, window) in cases)
        {
            Press(button);
            Assert.True(window.m_bVisible, button);
            _client.Picture($"taskbar/{button}");
            Press(button);
            Assert.False(window.m_bVisible, button);
        }

        // Opening the skills must close the inventory, so the two are not open together.
        Press("btn_06");
        Press("btn_04");
        Assert.Equal((false, true), (_main.m_pUIInventory.m_bVisible, _main.m_pUISkillTreeDlg.m_bVisible));
        Press("btn_globalmap");
        Assert.True(COffline2622GlobalMap.s_pInstance?.m_bVisible);
    }

    [Fact]
    public void The_menu_closes_at_its_first_click_and_leads_to_the_exit()
    {
        Press("btn_menu");
        Press("btn_menu");
        Assert.False(_main.m_pUITaskbarSub25!.m_bVisible);
        Press("btn_menu");
        // A click beside the menu closes it just as a second press of its button does.
        _client.Click(600, 300);
        Assert.False(_main.m_pUITaskbarSub25.m_bVisible);
        Press("btn_menu");
        _client.Picture("taskbar/menu");
        Assert.True(CQ7UIBase.s_pTooltipCtrl!.IsShowing25);
        // The button's tip must begin at or below the lower edge of the exit row, so that it does
        // not cover the menu.
        Assert.InRange(CQ7UIBase.s_pTooltipCtrl.m_rcRegion.top, _main.m_pUITaskbarSub25.GetChildByID("btn_exit")!.m_rcRegion.bottom, int.MaxValue);
        _client.Click(_main.m_pUITaskbarSub25.GetChildByID("btn_exit")!);
        Assert.Equal((false, true), (_main.m_pUITaskbarSub25.m_bVisible, _main.m_pUIExitMenu.m_bVisible));
        _client.Click("btn_cancel");
        Press("btn_exit");
        _client.Click("btn_chr");
        _client.UntilCharactersStand();
    }

    [Fact]
    public void Escape_closes_the_window_in_front()
    {
        // Stays open behind the others through the whole loop, to show that Escape takes just the
        // window in front.
        _main.m_pUIVar.Open();
        _client.Wait(1);
        foreach (var open in (Action[])[COffline2622StatPreset.Toggle, () => _main.m_pUIAchieve25!.Open25(), () => Press("btn_menu")])
        {
            open();
            var window = CGameProcedure.s_pUIMgr!.m_pUIFocused!;
            // Without this check, a window that failed to open would leave the character window in
            // focus and the test would watch the wrong one.
            Assert.NotSame(_main.m_pUIVar, window);
            _client.Strike(Key.Escape);
            Assert.Equal((false, true), (window.m_bVisible, _main.m_pUIVar.m_bVisible));
        }
        Press("btn_exit");
        _client.Strike(Key.Escape);
        Assert.False(_main.m_pUIExitMenu.m_bVisible);
    }

    [Fact]
    public void Sitting_trading_and_the_event_page()
    {
        Press("btn_01");
        // Sitting is read from the server's player, so the press has to have travelled there and
        // not just changed the bar.
        _client.Until(() => _client.Server.World.Zones[0].Players.Single().IsSitting);
        _client.Strike(Key.C);
        _client.Step(2);
        // Standing up by key must switch the pair of buttons back as well.
        Assert.Equal((false, true), (Part("btn_00").m_bVisible, Part("btn_01").m_bVisible));

        Press("btn_03");
        Assert.Equal("Target a player next to you to trade.", WholeClient.LastInfoLine);
        Assert.Equal("4800", _client.SentBy(() => _main.TaskbarButton25("btn_07")));
        // An unknown button is answered with false.
        Assert.False(_main.TaskbarButton25("btn_nothing"));

        _main.m_pUINotice.RemoveNotice();
        CGameBase.s_szSiteUrl = "";
        Press("btn_event");
        Assert.Equal("No event notice.", WholeClient.LastInfoLine);
        // An address that does not belong to the web must not be opened; the player gets a
        // message.
        CGameBase.s_szSiteUrl = "file:///etc/";
        Press("btn_event");
        _client.Answer("No browser could be opened.");
    }

    [Fact]
    public void A_bar_that_was_switched_off_comes_back_whole_after_a_new_entry_and_only_for_its_character()
    {
        // Visible parts with their places, kept to compare with the bar after it was switched off,
        // entered anew and switched on.
        var before = Places();
        Press("btn_option");
        _main.m_pTbAlpha25!.SetCurrentPos(1);
        _client.Click(_main.m_pTbAlpha25.m_rcRegion.left + 5, _main.m_pTbAlpha25.m_rcRegion.top + 5);
        _client.Picture("taskbar/options");
        _client.Click("btn_uishow");
        _client.Click(_main.m_pTbMenu25!.GetChildByID("btn_close")!);

        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        _client.UntilCharactersStand();
        _client.StartSelected();
        _client.UntilInWorld();
        // Switched off, the bar keeps a single part, through which the options can still be
        // reached.
        Assert.Equal(["btn_option2"], Taskbar.m_Children.Where(part => part.m_bVisible).Select(part => part.m_szID));
        // The highest byte of the colour is its opacity: 77 of 255 is about 30 percent, as set by
        // the click near the left end of the slider.
        Assert.Equal(77u, ((CQ7UIImage)Part("img_backboard")).m_Color >> 24);
        _client.Click("btn_option2");
        _client.Click("btn_uishow");
        _client.Click(_main.m_pTbMenu25!.GetChildByID("btn_close")!);
        Assert.Equal(before, Places());

        // Under another character's name nothing is stored, so the given default of 7 comes back.
        CGameBase.s_pPlayer!.m_InfoBase.szID = "Odo";
        Assert.Equal(7, CGameProcMain.TbOption25("Alpha", 7));

        (string, _RECT)[] Places() => [.. Taskbar.m_Children.Where(part => part.m_bVisible).Select(part => (part.m_szID, part.m_rcRegion))];
    }

    [Fact]
    public void Rows_of_the_menu_that_are_empty_close()
    {
        var menu = _main.m_pUITaskbarSub25!;
        var (height, last) = (menu.GetHeight(), menu.GetChildByID("btn_exit")!);
        var ground = menu.GetChildByPath("base_backboard", "img_ground")!;
        var margin = ground.m_rcRegion.bottom - last.m_rcRegion.bottom;
        // Under this name PackSub treats the row as empty. The menu must become 20 lower, and the
        // distance from its last button to the edge of the ground must stay.
        menu.GetChildByID("btn_genie")!.m_szID = "btn_movie_record";
        TaskbarLayout.PackSub(menu);
        Assert.Equal((height - 20, margin), (menu.GetHeight(), ground.m_rcRegion.bottom - last.m_rcRegion.bottom));
    }

    /// <summary>
    /// Looks on the bar itself, then in base_menu, then in base_TaskBar, because the sets of
    /// windows nest the buttons differently. An unknown id gives null in spite of the return type.
    /// </summary>
    private CQ7UIBase Part(string id) =>
        Taskbar.GetChildByID(id) ?? Taskbar.GetChildByPath("base_menu", id) ?? Taskbar.GetChildByPath("base_TaskBar", id)!;

    private void Press(string id)
    {
        _client.Click(Part(id));
        _client.Wait(1); // Windows slide
    }
}
