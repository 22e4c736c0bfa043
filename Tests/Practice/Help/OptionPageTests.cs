/*
 * Works the option pages of the help window as a player does and checks what comes of it in the
 * game's settings, on the server and in the option file. xUnit makes a new instance for each test,
 * so each has its own client, already in the world, and disposes of it afterwards. A change is
 * first pending in the window; btn_save stores it, and closing the window drops it. Several tests
 * put other windows, a locked file or a made-up screen beside this one to see that neither side
 * loses its values.
 */
using static Velquor.Core.CUIQuenbyHelper25;

namespace Velquor.Tests.Practice;

/// <summary>The options of the help window in the world. The pictures stay in artifacts/pictures/help.</summary>
public sealed class OptionPageTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CGameProcMain _main;

    /// <summary>
    /// The client has been started by its field's initializer, which runs before this body.
    /// </summary>
    public OptionPageTests() => _main = _client.EnterWorld();

    private CUIQuenbyHelper25 Window => _main.m_pUIQuenbyHelper25!;

    private static VelquorGraphicsSettings Graphics => VelquorGraphics.G!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Each_row_does_something_once_it_is_saved()
    {
        // The window has to be open for the rows below. Each names a page, a control on it and a
        // reading that must differ once the control was clicked and saved. The language stands
        // last, as it changes the texts of the whole window.
        _client.Strike(Key.F10);
        (string Page, string Control, Func<object?> Effect)[] rows =
        [
            ("game", "btn_state_trade", () => COption25.RejectTrade25()),
            ("game", "btn_state_whisper", () => COption25.RejectWhisper25()),
            ("game", "btn_state_party", () => COption25.RejectParty25()),
            ("game", "btn_state_chat", () => _main.m_pUIChatDlg.m_bVisible),
            ("game", "btn_state_infomation", () => _main.m_pUIMsgDlg.m_bVisible),
            ("game", "btn_state_minimenu", () => _main.m_pUITaskbar25!.m_bVisible),
            ("game", "scroll_scale_rate", () => OmbraOptionWindow.UIScalePercent),
            ("grapic", "scroll_sight", () => Graphics.viewDist),
            ("grapic", "scroll_frame", () => VelquorSettings.Current.frameLimit),
            ("grapic", "btn_state_weaponeffect", () => Graphics.weaponFx > 0),
            ("grapic", "btn_state_windowmode", () => CQ7Base.s_Options!.bWindowMode),
            ("sound", "btn_state_bgm", () => CQ7Base.s_Options!.bSndBgmEnable),
            ("sound", "btn_state_effectsound", () => CQ7Base.s_Options!.bSndEffectEnable),
            ("sound", "btn_state_bgm_vol", () => AudioSystem.BusGain(AudioBus.Bgm)),
            ("sound", "btn_state_effectsound_vol", () => AudioSystem.BusGain(AudioBus.Sfx)),
            ("effect", "btn_fx_earthquake", () => CGameProcMain.s_bOfflineEarthquake),
            ("effect", "btn_local_effect", () => Graphics.otherPlayerFx > 0),
            ("effect", "btn_fxnpc_view", () => Graphics.npcFx),
            ("effect", "btn_target_fx", () => CGameProcMain.s_bOfflineTargetFx),
            ("effect", "scroll_mouse_roate", () => CHaldrethMain.s_iMouseSensitivity),
            ("Looting", "btn_pet_count_loot", () => _main.m_Loot25[(int)LootKind.Consumable]),
            ("subhp", "btn_mainhponoff", () => _main.m_pUIStateBarAndMiniMap.m_bVisible),
            ("subhp", "btn_onoff", () => COffline2622SubHpBar.s_pInstance is { m_bVisible: true }),
            ("narration", "btn_system", () => COffline2622Narration.UseSystem),
            ("narration", "btn_killcount", () => COffline2622Narration.UseChain),
            ("narration", "btn_right", () => COffline2622Narration.SystemType),
            ("narration", "scr_system", () => COffline2622Narration.SystemVolume),
            ("narration", "scr_killcount", () => COffline2622Narration.ChainVolume),
            ("language", "btn_state_lang_turkey", () => Q7Lang.IsTurkish),
        ];
        // Where is lazy, so the clicking happens row by row while Assert.Empty goes through the
        // result, which holds the controls without effect.
        var idle = rows.Where(row => !Changes(row.Page, row.Control, row.Effect)).Select(row => row.Control);
        Assert.Empty(idle);
        // The titles change when the tables of the new language are there, which may take some
        // frames after the save.
        _client.Until(() => Q7Lang.Plain(FirstString25(Window.MenuItem25(0))!.m_szString) == "Oyun");
        Assert.Contains("Ayarların kaydedildi.", _client.InfoLines);
        _client.Picture("help/options-TR");
    }

    [Fact]
    public void Each_row_about_the_picture_reaches_the_graphics()
    {
        _client.Strike(Key.F10);
        Show("grapic");
        _client.Click("Btn_Dx");
        _client.Picture("help/picture");
        (string Control, Func<object?> Effect)[] rows =
        [
            ("btn_shaow_high", () => Graphics.shadowQuality), ("btn_dx9_trr_high", () => Graphics.terrainDetail), ("btn_cfilter_3", () => Graphics.colorFilter),
            ("btn_up", () => Graphics.brightness), ("btn_water", () => Graphics.waterQuality), ("btn_dx9_bluer", () => Graphics.bloom), ("btn_filter", () => Graphics.aniso),
        ];
        // The readings from before, in the order of the rows, so that both comparisons below can
        // go by index.
        var before = Array.ConvertAll(rows, row => row.Effect());
        foreach (var (control, _) in rows)
            _client.Click(s_pDxOption25!.GetChildByID(control)!);
        Assert.Equal(before, rows.Select(row => row.Effect())); // nothing before it is saved
        _client.Click("btn_aply");
        // Lists the controls whose reading is still the old one, so a failure names them.
        Assert.Empty(rows.Where((row, i) => Equals(before[i], row.Effect())).Select(row => row.Control));
        Assert.False(s_pDxOption25!.m_bVisible);

        var sight = (CQ7UIScrollBar)_client.Find("scroll_sight");
        // Just inside the right end of the bar and at half its height, which moves the distance
        // well up without saving it.
        _client.Click(sight.m_rcRegion.right - 2, (sight.m_rcRegion.top + sight.m_rcRegion.bottom) / 2);
        Assert.True(sight.GetCurrentPos() > 256);
        _client.Click("Btn_Dx");
        _client.Click("btn_shaow_low"); // which is not saved, nor is that distance
        // Applies a whole preset at once. It must win over both pending changes: the distance goes
        // to 256 in the graphics and on the bar, and the shadows to none instead of low.
        _client.Click("btn_all_low");
        Assert.Equal("cokdusuk", Graphics.preset);
        Assert.Equal((256, 256), (Graphics.viewDist, sight.GetCurrentPos()));
        Assert.True(((CQ7UIButton)s_pDxOption25.GetChildByID("btn_shaow_no")!).CheckOn25);
    }

    [Fact]
    public void The_announcer_has_a_call_for_each_event_in_each_voice()
    {
        var asked = new List<string>();
        COffline2622Narration.Speaking += (file, _) => asked.Add(file);
        // Warnings that came before are skipped below, so that only those of the announcer count.
        var warnings = _client.Warnings.Count();
        for (var voice = 0; voice < COffline2622Narration.VOICES.Length; voice++)
        {
            for (var step = 0; step < COffline2622Narration.Kill.Length; step++)
                COffline2622Narration.PreviewKill(step, voice);
            for (var step = 0; step < COffline2622Narration.Assist.Length; step++)
                COffline2622Narration.PreviewAssist(step, voice);
        }
        COffline2622Narration.PlaySystem(0);
        // Voices times the steps of kills and assists make 8 * 16 = 128 files, and the system call
        // adds one, 129 in all. Two events sharing a file would lower the distinct count.
        Assert.Equal(8 * 16 + 1, asked.Distinct().Count());

        _client.Strike(Key.F10);
        Show("narration");
        _client.Click("btn_system_Play");
        _client.Click("btn_kill_play");
        Assert.Empty(_client.Warnings.Skip(warnings));
        COffline2622Narration.PlaySystem(24); // which has no text, and so no call
        // Exactly one new warning, from the call just above; the trials before it gave none.
        Assert.Single(_client.Warnings.Skip(warnings));
    }

    [Fact]
    public void A_trial_of_the_announcer_ends_the_one_before_it()
    {
        _client.Strike(Key.F10);
        Show("narration");
        _client.Click("btn_kill_play");
        Assert.True(Call("Kill").IsPlayingNow());
        _client.Click("btn_system_Play");
        Assert.Equal((false, true), (Call("Kill").IsPlayingNow(), Call("System").IsPlayingNow()));

        // Asks for the sound by its path and relies on getting the object that the window plays,
        // otherwise IsPlayingNow would tell nothing about the trial.
        static CQ7SndObj Call(string kind) => CQ7Base.s_SndMgr.CreateObj($@"Snd\Narration\{kind}\m1\01.ogg", CQ7SndObj.SNDTYPE_2D)!;
    }

    [Fact]
    public void Three_windows_keep_what_the_others_have_changed()
    {
        _client.Strike(Key.F10);
        Show("sound");
        _client.Click("btn_state_bgm"); // not saved yet
        // A second window over the first, whose change of the music is still pending. The settings
        // panel opened from it is the third.
        CUIOption.Open();
        _client.Step();
        _client.Click("sel_l_uiscale");
        _client.Click("sel_r_gamesettings");
        var binder = VelquorSettingsPanel.Current!.Binder;
        binder.SetValue("vsync", 0);
        binder.SetValue("g_viewDist", 4);
        binder.SetValue("language", 1);
        new PanelHands(_client).Click("btn_close");
        _client.Step(2);
        _client.Click("btn_ok");
        // The other two windows have stored their values by now. The pending music must not have
        // slipped into the file with them, but its button must still show it.
        Assert.Contains("Bgm=1", _client.Read("Option.ini"));
        Assert.False(((CQ7UIButton)_client.Find("btn_state_bgm")).CheckOn25);
        // Must write the music and keep what the others stored, though this window was opened
        // before their changes.
        _client.Click("btn_save");

        // Split into whole lines, so "Distance=300" cannot be met by a longer value that begins
        // alike.
        var stored = _client.Read("Option.ini").Split("\r\n");
        Assert.All(["Bgm=0", "VSyncEnabled=0", "Distance=300", "Language=TR", "Scale=90"], line => Assert.Contains(line, stored));
        Assert.Equal((300, false, true, false), (Graphics.viewDist, VelquorSettings.Current.vsync, Q7Lang.IsTurkish, CQ7Base.s_Options!.bSndBgmEnable));
    }

    [Fact]
    public void A_limit_of_frames_is_taken_where_there_was_none_and_hidden_names_stay_hidden()
    {
        VelquorSettings.Current.frameLimit = 0;
        // Carries the absence of a limit over to the options before the window opens and reads
        // them.
        VelquorGraphics.ToOption25();
        _client.Strike(Key.O);
        _client.Strike(Key.F10);
        Show("grapic");
        Assert.Equal("over 120", ((CQ7UIString)_client.Find("txt_FrameRate")).m_szString);
        var bar = _client.Find("scroll_frame").m_rcRegion;
        // Near the left end, the lowest limit. The test reads the number back from the options
        // instead of assuming it.
        _client.Click(bar.left + 2, (bar.top + bar.bottom) / 2);
        _client.Click("btn_save");
        // The names were hidden with the O key outside the window, and saving the page must not
        // bring them back.
        Assert.Equal((COption25.Get("Frame/SecPerFrame"), true), (VelquorSettings.Current.frameLimit, CPlayerBase.s_bHideUserID25));
    }

    [Fact]
    public void The_arrows_for_the_windows_size_leave_the_games_own_screen_to_the_host()
    {
        COptionDlg.HostEnumDisplaySettings = static () => [new(1920, 1080), new(1600, 900), new(1280, 800)];
        // Gives the arrows a known place in the list to start from, so it is written before the
        // window opens.
        COption25.Write(OmbraOptionWindow.IniPath, ("ViewPort", "Width", "1920"), ("ViewPort", "Height", "1080"));
        _client.Strike(Key.F10);
        var options = CQ7Base.s_Options!;
        // A copy of the game's own size, which must be the same after the arrow has changed the
        // window's.
        var screen = (options.iViewWidth, options.iViewHeight);
        Show("grapic");
        _client.Click("btn_right_resolution");
        Assert.Equal("1600 x 900", ((CQ7UIString)_client.Find("str_output_resolution")).m_szString);
        Assert.Equal(screen, (options.iViewWidth, options.iViewHeight));
        // The size is in the file as soon as the arrow is clicked, while the window mode further
        // down waits for the save.
        Assert.Contains("Width=1600", File.ReadAllLines(OmbraOptionWindow.IniPath));

        Assert.False(options.bWindowMode);
        _client.Click("btn_state_windowmode");
        _client.Click("btn_save");
        Assert.Equal((true, 1600, 900), (OmbraOptionWindow.IniWindowMode, OmbraOptionWindow.IniWidth, OmbraOptionWindow.IniHeight));
    }

    [Fact]
    public void The_arrows_get_past_a_size_for_which_the_screen_has_no_room()
    {
        COptionDlg.HostEnumDisplaySettings = static () => [new(1920, 1200), new(1920, 1080), new(1600, 1200), new(1280, 800)];
        var window = new Resolution(1280, 800);
        COptionDlg.HostWindowSize = () => window;
        // Plays a screen with room for a height of 1120: 1600 x 1200 is asked for and the window
        // becomes 1600 x 1120. HostWindowSize reads the same variable and so reports what was
        // really given.
        CUIOption.HostApplyScreen = (_, width, height, _) => window = new Resolution((uint)width, (uint)Math.Min(height, 1120));
        COption25.Write(OmbraOptionWindow.IniPath, ("ViewPort", "Width", "1280"), ("ViewPort", "Height", "800"));
        _client.Strike(Key.F10);
        Show("grapic");
        // From 1280 x 800, left asks for 1600 x 1200 and gets 1120 in height, then comes 1920 x
        // 1080, then 1920 x 1200 cut to 1120. Right returns to 1920 x 1080. The cut sizes are not
        // in the list, and the arrows must find their way on from them all the same.
        Assert.Equal(["1600 x 1120", "1920 x 1080", "1920 x 1120", "1920 x 1080"], new[] { "left", "left", "left", "right" }.Select(Shown));

        string Shown(string arrow)
        {
            _client.Click($"btn_{arrow}_resolution");
            return ((CQ7UIString)_client.Find("str_output_resolution")).m_szString;
        }
    }

    [Fact]
    public void An_option_file_that_cannot_be_read_is_left_alone()
    {
        var file = OmbraOptionWindow.IniPath;
        COption25.Set("Mouse/RoateSpeed", 250);
        // Gives the file a value that is not lost on anyone: it has to survive in the file and
        // hold in the game.
        COption25.Save(file);
        var before = File.ReadAllText(file);
        // FileShare.None keeps the client from opening the file until the block ends, for reading
        // as well as for writing.
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None)) // another program holds it
        {
            _client.Strike(Key.F10);
            Show("sound");
            _client.Click("btn_state_bgm");
            _client.Click("btn_save");
            Assert.StartsWith("Your settings could not be saved.", _client.Message);
            _client.Click("Btn_Ok");
            // An arrow writes the size at once, so it is a second way by which the file could be
            // touched.
            Window.StepResolution25(1);
            _client.Step();
        }
        // Read after the block, since the lock would stop the test as well.
        Assert.Equal(before, File.ReadAllText(file));
        Assert.Equal((250, false), (CHaldrethMain.s_iMouseSensitivity, CQ7Base.s_Options!.bSndBgmEnable)); // they hold all the same
        // With the file free again, the same button stores what could not be saved before.
        _client.Click("btn_save");
        Assert.Contains("Bgm=0", File.ReadAllLines(file));
    }

    [Fact]
    public void Opening_the_window_does_not_change_what_the_server_keeps_about_loot()
    {
        // The chat commands below must come after the server's own values, or these could replace
        // what they set.
        _client.Until(() => _main.m_bLootKnown25);
        _client.Say("/loot consumable off");
        _client.Say("/loot price 70");
        _client.Wait(1);
        _client.Strike(Key.F10);
        _client.Wait(1);
        // Opening the window must not send its own defaults over what the commands have set.
        Assert.Equal((0, 70u), (_main.m_Loot25[(int)LootKind.Consumable], _main.m_dwLootPrice25));
        Show("Looting");
        var price = (CQ7UIEdit)_client.Find("edit_pet_loot_money");
        Assert.Equal("70", price.GetString());
        _client.Click(price);
        _client.Type("90"); // in place of what stands there
        _client.Click("btn_pet_count_loot");
        // The kind of loot takes effect by the click, without the save.
        _client.Until(() => _main.m_Loot25[(int)LootKind.Consumable] == 1);
        _client.Wait(1);
        _client.Click("btn_save"); // without setting it first
        _client.Until(() => _main.m_dwLootPrice25 == 90);
    }

    [Fact]
    public void What_was_not_saved_is_dropped_with_the_window()
    {
        _client.Strike(Key.F10);
        Show("game");
        _client.Click("btn_state_trade");
        Show("grapic");
        _client.Click("Btn_Dx");
        _client.Click("btn_cfilter_3");
        // Both pending values already hold in the game, which is why closing the window has to
        // take them back.
        Assert.Equal((true, 3), (COption25.RejectTrade25(), COption25.Get("Graphic2/ColorFilter")));
        _client.Strike(Key.F10);
        Assert.Equal((false, 0, false), (COption25.RejectTrade25(), COption25.Get("Graphic2/ColorFilter"), s_pDxOption25!.m_bVisible));
    }

    [Fact]
    public void Twenty_entries_leave_no_more_windows_than_one()
    {
        var manager = CGameProcedure.s_pUIMgr!;
        // The count is taken after one more set-up, so the nineteen that follow are compared with
        // a world entered anew.
        _main.InitUI();
        var windows = manager.m_Children.Count;
        for (var entry = 1; entry < 20; entry++)
            _main.InitUI();
        Assert.Equal(windows, manager.m_Children.Count);
        Assert.Single(manager.m_Children, window => window is CUIOptionSubWnd25);

        // The way back to the characters must remove the option panels too.
        CGameProcedure.BeginReconnectToCharacterSelect25(0.5f);
        _client.UntilCharactersStand();
        Assert.DoesNotContain(manager.m_Children, window => window is CUIOptionPanel25);
    }

    private void Show(string page)
    {
        var names = Array.FindAll(OptionPageGroups, name => Window.OptGroup25(name) != null);
        // A menu entry's number is its place among the pages that the window has. If a group is
        // missing, those after it move up by one, so its place in OptionPageGroups would hit the
        // wrong entry.
        _client.Click(Window.MenuItem25(Array.IndexOf(names, "group_option_" + page))!);
    }

    private bool Changes(string page, string id, Func<object?> effect)
    {
        Show(page);
        var before = effect();
        var control = _client.Find(id);
        // A scroll bar is clicked near the right end of its track, or near the left when the thumb
        // is already there. On a track from 100 to 200, a thumb ending at 150 gives 198, one
        // ending at 196 gives 102. Other controls are clicked in the middle.
        var (x, y) = control is CQ7UIScrollBar { m_pTrackBarRef: { m_pThumbRef: { m_rcRegion: var thumb } } track }
            ? (track.m_rcRegion.right - 2 > thumb.right + 4 ? track.m_rcRegion.right - 2 : track.m_rcRegion.left + 2, (thumb.top + thumb.bottom) / 2)
            : ((control.m_rcRegion.left + control.m_rcRegion.right) / 2, (control.m_rcRegion.top + control.m_rcRegion.bottom) / 2);
        _client.Click(x, y);
        _client.Click("btn_save");
        _client.Step(3);
        // Equals compares the boxed values and copes with null, where != on object would compare
        // references and find a change each time.
        return !Equals(before, effect());
    }
}
