/*
 * Drives the option window from outside, through the ids of its controls, and checks what it
 * shows, what it writes to the option file and what it hands to the host. The constructor replaces
 * the host callbacks with ones that add a line to _applied, writes a known option file, starts the
 * client and registers the small layouts from which the window is put together. A test then opens
 * CUIOption, uses Click or a key press, and reads rows back with TestValue. Changes live in the
 * window until OK, Apply or Enter; Cancel, Close and Escape throw them away. The callbacks and the
 * table row are static state, so tests change them before the step that reads them.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class OptionWindowTests : IDisposable
{
    /// <summary>
    /// Not started here, unlike a client that needs no prepared file: the constructor first writes
    /// the option file and sets the callbacks.
    /// </summary>
    private readonly TestClient _client = new();
    private readonly List<string> _applied = [];

    public OptionWindowTests()
    {
        UiSets.Override = UiSet.PC;
        // The order of this list matters to the arrows: right moves from 1280 x 800 towards the
        // larger sizes at the front.
        COptionDlg.HostEnumDisplaySettings = () => [new(1920, 1080), new(1600, 900), new(1280, 800)];
        CUIOption.HostApplyScreen = (windowed, width, height, vsync) => _applied.Add($"{(windowed ? "window" : "screen")} {width}x{height} {vsync}");
        CUIOption.HostSetUIScale = percent => _applied.Add($"{percent} %");
        CUIOption.HostAfterSave25 = (distance, shadows, textures) => _applied.Add($"{distance} {shadows} {textures}");
        // These are the values that the tests expect as the first ones shown. The Login entry is
        // no option of this window and is there to show that saving keeps foreign entries.
        File.WriteAllText(_client.OptionFile, "[Velquor]\nLanguage=EN\n[Screen]\nWindowMode=1\n[ViewPort]\nWidth=1280\nHeight=800\nDistance=300\n[Login]\nAccount=ada\n");
        _client.Start();
        // The window borrows its frame and buttons from this help layout, and its sliders from the
        // catapult layout below. Without the help layout it does not open.
        _client.Layout("help.uif", new UifNode
        {
            Children =
            [
                Text(" [F10] Help"), Text("Page 1"), Button("btn_close", 0), Button("btn_left", 0), Button("btn_right", 0),
                Button("btn_dontdisplayagain", UISTYLE_BTN_CHECK),
            ],
        });
        _client.Layout("box.uif", new UifNode { Children = [Button("btn_ok", 0), Button("btn_cancel", 0)] });
        _client.Layout("catapult.uif", new UifNode
        {
            Children = [new UifNode { Type = UiNodeType.ScrollBar, Id = "scroll_bar", Children = [new UifNode { Type = UiNodeType.TrackBar, Region = new _RECT(0, 0, 168, 16), Payload = new UifRange(0, 1, 0, 1, 1) }] }],
        });
        (CGameBase.s_pTbl_UI.Find(1)!.szHelp, CGameBase.s_pTbl_UI.Find(1)!.szCatapult) = ("help.uif", "catapult.uif");
    }

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// The columns are the key of the row, the value at first, the value after one click right, and
    /// then one value for each click left. Sizes go round: left of 1280 X 800 comes 1920 X 1080.
    /// Numbers stop: from 268 a step of 32 would give 236, so the view distance ends at 256 and
    /// stays there.
    /// </summary>
    [Theory]
    [InlineData("resolution", "1280 X 800", "1600 X 900", "1280 X 800", "1920 X 1080")]
    [InlineData("viewdist", "300", "332", "300", "268", "256", "256")]
    [InlineData("snddist", "48", "48", "44")]
    [InlineData("texture", "High", "Low", "High")]
    [InlineData("language", "English", "Türkçe", "English")]
    [InlineData("mouse", "100%", "125%", "100%", "75%", "50%", "25%", "25%")]
    [InlineData("uiscale", "100 %", "100 %", "90 %", "80 %", "70 %", "60 %", "60 %")]
    public void Arrows_step_through_the_values_and_stop_or_begin_again_at_the_end(string key, string stored, string right, params string[] left)
    {
        CGameBase.s_pTbl_UI.Find(1)!.szCatapult = ""; // sliders have arrows then
        CUIOption.Open();
        Assert.Equal(stored, CUIOption.TestValue(key));
        Click("sel_r_" + key);
        Assert.Equal(right, CUIOption.TestValue(key));
        foreach (var value in left)
        {
            Click("sel_l_" + key);
            Assert.Equal(value, CUIOption.TestValue(key));
        }
    }

    [Fact]
    public void Only_OK_and_Apply_keep_what_the_player_changes()
    {
        // The whole text is kept, so that even a rewritten but equal-valued file with another
        // layout would be noticed.
        var before = File.ReadAllText(_client.OptionFile);
        // Each way of leaving gets the same changes, and each reopening must begin with the old
        // values; otherwise the view distance and the other rows would start from leftovers.
        foreach (var end in (string[])["btn_cancel", "btn_close", "Escape"])
        {
            CUIOption.Open();
            Change();
            if (end == "Escape")
                CGameProcedure.s_pUIMgr!.m_pUIFocused!.OnKeyPress(DInput.DIK_ESCAPE);
            else
                Click(end);
            Assert.False(CUIOption.IsOpen);
        }
        Assert.Equal(before, File.ReadAllText(_client.OptionFile));
        Assert.Empty(_applied);

        CUIOption.Open();
        Assert.Equal(("300", "1280 X 800", "on"), (CUIOption.TestValue("viewdist"), CUIOption.TestValue("resolution"), CUIOption.TestValue("shadow")));
        Change();
        Click("btn_apply");
        Assert.True(CUIOption.IsOpen);
        // One line for each callback, in the order of the calls: screen, scale, then view distance
        // 400, shadows 0 and textures 1, where 1 stands for Low.
        Assert.Equal(["window 1600x900 True", "90 %", "400 0 1"], _applied);
        var ini = CIni.Read(_client.OptionFile);
        string?[] stored = [ini.GetRaw("ViewPort", "Distance"), ini.GetRaw("Texture", "LOD_Shape"), ini.GetRaw("Velquor", "UIScale"), ini.GetRaw("UIScale", "Scale"), ini.GetRaw("Cursor", "WindowCursor"), ini.GetRaw("Login", "Account")];
        // The scale is stored under two sections, and both have to agree.
        Assert.Equal(["400", "1", "90", "90", "0", "ada"], stored);
        Assert.Equal((400, 90), (CQ7Base.s_Options!.iViewDist, COption25.Get("UIScale/Scale")));

        _applied.Clear();
        // A second Apply without a change still calls the host for everything again; it is not
        // skipped as unchanged.
        Click("btn_apply");
        Assert.Equal(["window 1600x900 True", "90 %", "400 0 1"], _applied);

        Click("sel_l_uiscale");
        // Enter works like OK: it keeps the scale of 80 and closes the window.
        CGameProcedure.s_pUIMgr!.m_pUIFocused!.OnKeyPress(DInput.DIK_RETURN);
        Assert.False(CUIOption.IsOpen);
        Assert.Equal(80, COption25.Get("UIScale/Scale"));

        void Change()
        {
            // From the prepared file this leads to 1600 x 900, low textures, a scale of 90 and no
            // shadows. The slider counts from the least distance, 256, so 400 is position 144.
            Click("sel_r_resolution");
            Click("sel_r_texture");
            Click("sel_l_uiscale");
            Click("chk_shadow");
            ((CQ7UITrackBar)CUIOption.TestControl("sld_viewdist")!).MoveTo(400 - 256);
            Assert.Equal("400", CUIOption.TestValue("viewdist"));
        }
    }

    [Fact]
    public void A_size_that_was_chosen_stays_when_the_game_moves_to_a_larger_screen()
    {
        CUIOption.Open();
        Click("sel_r_resolution");
        // The choice must be held as a size and not as a place in the list. 1600 x 900 was at
        // index 1; in the longer list index 1 is 1920 x 1080.
        COptionDlg.HostEnumDisplaySettings = () => [new(3840, 2160), new(1920, 1080), new(1600, 900), new(1280, 800)];
        Click("btn_apply");
        Assert.Equal(("window 1600x900 True", "1600 X 900"), (_applied[0], CUIOption.TestValue("resolution")));
    }

    [Fact]
    public void The_row_shows_the_size_that_the_program_s_window_has_and_another_one_can_be_chosen()
    {
        var size = new Resolution(1300, 730);
        // The callback reads the local variable each time, so whatever HostApplyScreen assigns to
        // it is the size that the window reports next.
        COptionDlg.HostWindowSize = () => size;
        CUIOption.HostApplyScreen = (_, _, _, _) => size = new Resolution(1280, 760); // the screen has no more room
        CUIOption.Open();
        Assert.Equal("1300 X 730", CUIOption.TestValue("resolution"));
        // 1300 x 730 is not among the listed sizes. An arrow must still find a neighbour, here
        // 1280 x 800 on the left.
        Click("sel_l_resolution");
        Assert.Equal("1280 X 800", CUIOption.TestValue("resolution"));
        Click("btn_apply");
        // After a frame the row shows the 1280 x 760 that the host really gave, not the 1280 x 800
        // that was asked for.
        CHaldrethMain.Tick();
        Assert.Equal("1280 X 760", CUIOption.TestValue("resolution"));
    }

    [Fact]
    public void The_window_follows_the_language_while_it_is_open()
    {
        CUIOption.Open();
        // The file starts with WindowMode=1, so this click switches to full screen, where the row
        // shows a text instead of a size.
        Click("chk_window");
        Assert.Equal("Full screen: desktop", CUIOption.TestValue("resolution"));
        Click("sel_l_language");
        Click("btn_apply");
        // The new language reaches the open window with the next frame, including rows whose value
        // did not change, such as the texture quality.
        CHaldrethMain.Tick();
        Assert.Equal(("Tam ekran: masaüstü", "Yüksek", "Türkçe"), (CUIOption.TestValue("resolution"), CUIOption.TestValue("texture"), CUIOption.TestValue("language")));
        // The caption is the button's first child, which is why the Button helper gives each
        // button an empty text node.
        Assert.Equal("İptal", Q7Lang.Plain(((CQ7UIString)CUIOption.TestControl("btn_cancel")!.m_Children[0]).m_szString));
    }

    [Fact]
    public void The_settings_of_the_engine_have_a_row_where_there_are_any()
    {
        CUIOption.Open();
        Assert.Null(CUIOption.TestValue("gamesettings"));
        Assert.Equal((580, 509), Size());
        // The open window has no such row, so it is disposed, and the second Open can build one
        // with the callback set. The extra row makes it 561 - 509 = 52 higher.
        CGameProcedure.s_pUIMgr!.m_pUIFocused!.Dispose();

        var opened = 0;
        CUIOption.HostOpenGameSettings25 = () => opened++;
        CUIOption.Open();
        Click("sel_r_gamesettings");
        Assert.Equal((1, (580, 561)), (opened, Size()));

        static (int, int) Size() => (CGameProcedure.s_pUIMgr!.m_pUIFocused!.GetWidth(), CGameProcedure.s_pUIMgr.m_pUIFocused.GetHeight());
    }

    [Fact]
    public void A_client_without_the_borrowed_layouts_goes_on_without_the_window()
    {
        CGameBase.s_pTbl_UI.Find(1)!.szHelp = "";
        CUIOption.Open();
        Assert.False(CUIOption.IsOpen);
        Assert.Null(CUIOption.TestValue("window"));
    }

    [Fact]
    public void A_file_that_cannot_be_written_is_told_and_the_options_hold_all_the_same()
    {
        CUIOption.Open();
        // A directory with the file's name makes the write fail.
        File.Delete(_client.OptionFile);
        Directory.CreateDirectory(_client.OptionFile);
        Click("sel_l_uiscale");
        Click("sel_r_language");
        Click("btn_ok");
        // The message is already in the newly chosen language, and the scale is applied although
        // nothing could be stored.
        Assert.StartsWith("Ayarların kaydedilemedi.", TestClient.Message);
        Assert.Contains("90 %", _applied);
    }

    private static void Click(string id)
    {
        var control = CUIOption.TestControl(id)!;
        // The click message alone does not flip a check button of this style, so its state is
        // turned over first, as the window reads the state when the message arrives.
        if (control.m_dwStyle == UISTYLE_BTN_CHECK)
            control.SetState(((CQ7UIButton)control).CheckOn25 ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN);
        control.NotifyParent25(UIMSG_BUTTON_CLICK);
    }

    private static UifNode Text(string text) => new() { Type = UiNodeType.String, Payload = new UifText(text, new UifFont("Arial", 9, 0, 0xFFFFFFFF)) };

    private static UifNode Button(string id, uint style) =>
        new() { Type = UiNodeType.Button, Id = id, Style = style, Region = new _RECT(0, 0, 30, 20), Children = [Text("")] };
}
