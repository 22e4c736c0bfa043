/*
 * Checks how option values are tied to controls, how changes wait in memory for a save, how a text
 * list scrolls, and how the sub-windows for loot and skill icons are made. The tests register
 * small layouts with a started TestClient, load windows from them, send click messages to the
 * controls and compare labels and states with what COption25 returns. The private helpers build
 * the layout nodes, and Load joins such a layout to a binding callback. COption25 is static, so
 * windows and direct calls work on the same values; xUnit makes a new instance, and with it a new
 * client, for each test.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class OptionPanelTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Every_kind_of_control_shows_and_changes_its_option()
    {
        var window = Load(
            window =>
            {
                window.Check(window, "check", "SkillIconViewer/Is Option", "label", value => value != 0 ? "ON" : "OFF");
                window.Radio(window, "one", "Narration/Narration_Type", 1);
                window.Radio(window, "two", "Narration/Narration_Type", 2);
                window.Bit(window, "bit", "NewLootingSystem/Flag", 0);
                window.Step(window, "down", "up", "number", "Graphic2/Bright");
                window.BindScroll(window, "bar", "Sound/BGMVolume");
                // The last two calls must bind nothing and must not throw: no option has the first
                // path, and the layout has no control named "missing". That leaves 6 bindings out
                // of eight calls.
                window.Check(window, "check", "Unknown/Option");
                window.Check(window, "missing", "Sound/Bgm");
            },
            Button("check"), Text("label"), Button("one"), Button("two"), Button("bit"), Button("down"), Text("number"), Button("up"), Bar("bar"));
        Assert.Equal(6, window.BindCount25);

        // ShowValues brings the current option values into the controls before the first look at
        // them. After that, each click has to refresh label and state by itself.
        window.ShowValues();
        Assert.Equal(("ON", true, true), (Label("label"), IsOn("check"), IsOn("bit")));
        Click("check");
        Assert.Equal(("OFF", 0), (Label("label"), COption25.Get("SkillIconViewer/Is Option")));
        Click("check");
        // On is stored as 2 and off as 0, which is why the label callback asks for a value other
        // than 0 instead of comparing with 1.
        Assert.Equal(2, COption25.Get("SkillIconViewer/Is Option")); // never 1

        Click("two");
        // The second click on the radio button that is already chosen must leave it on, unlike a
        // check button, which would flip.
        Click("two");
        Assert.Equal((false, true, 2), (IsOn("one"), IsOn("two"), COption25.Get("Narration/Narration_Type")));

        Click("bit");
        // -65537 has each bit set except bit 16. The click clears bit 0 alone, which gives -65538,
        // and the next click sets it again; the other bits share the same number and must survive
        // both.
        Assert.Equal((-65538, false), (COption25.Get("NewLootingSystem/Flag"), IsOn("bit")));
        Click("bit");
        Assert.Equal(-65537, COption25.Get("NewLootingSystem/Flag"));

        // Steps are 1 wide, as the later move from 10 to 9 shows. Eight clicks reach 10 from a
        // start of 2 or more only if the value stops there and does not count on unseen, because
        // then one click down would not show 9.
        for (var i = 0; i < 8; i++)
            Click("up");
        Assert.Equal("10", Label("number"));
        Click("down");
        Assert.Equal("9", Label("number"));

        var bar = window.GetChildByID<CQ7UIScrollBar>("bar")!;
        // The track bar's layout payload holds nothing but zeros and ones, so the range of 0 to
        // 100 and the line size of 5 must come from the binding.
        Assert.Equal((0, 100, 5, 100), (bar.GetMinPos(), bar.GetMaxPos(), bar.m_iLineSize, bar.GetCurrentPos()));
        // Moving the track is enough to change the option in memory; no button and no save is
        // involved.
        bar.m_pTrackBarRef!.MoveTo(30);
        Assert.Equal(30, COption25.Get("Sound/BGMVolume"));

        string Label(string id) => window.GetChildByID<CQ7UIString>(id)!.m_szString;
        bool IsOn(string id) => window.GetChildByID<CQ7UIButton>(id)!.CheckOn25;
        void Click(string id) => window.GetChildByID(id)!.NotifyParent25(UIMSG_BUTTON_CLICK);
    }

    [Fact]
    public void Changes_count_at_once_and_only_saving_them_writes_them()
    {
        CUIOption.HostIniPath = () => _client.OptionFile;
        // Writes the present values first, so that the file has a BGMVolume of 100 to compare with
        // later.
        COption25.Save(_client.OptionFile);
        // 500 lies above the range, and the value that counts afterwards is its upper end, 100.
        COption25.Change("Sound/BGMVolume", 500);
        Assert.Equal(100, COption25.Get("Sound/BGMVolume"));
        COption25.Change("Sound/BGMVolume", 40);
        COption25.Set("Sound/Bgm", 0);
        // A plain Save must not carry the pending 40 into the file, and Load must not lose it: Get
        // still answers 40 while the file says 100. Only SaveChanges writes it.
        COption25.Save(_client.OptionFile); // another window saves, and all read again
        COption25.Load(_client.OptionFile);
        Assert.Equal((40, "100"), (COption25.Get("Sound/BGMVolume"), Stored("BGMVolume")));
        Assert.True(COption25.SaveChanges());
        Assert.Equal(("40", "0"), (Stored("BGMVolume"), Stored("Bgm")));

        COption25.Change("Sound/BGMVolume", 10);
        // Dropping returns to the last saved value, 40, and not to the 100 from the start of the
        // test.
        COption25.DropChanges();
        Assert.Equal(40, COption25.Get("Sound/BGMVolume"));

        COption25.Change("Sound/BGMVolume", 10);
        COption25.Change("Sound/BGMVolume", 40); // taken back, so another window's change counts
        COption25.Write(_client.OptionFile, ("Sound", "BGMVolume", "70"));
        // Going to 10 and back to 40 leaves no net change, so SaveChanges succeeds without writing
        // 40 over the 70 that came in from elsewhere.
        Assert.True(COption25.SaveChanges());
        Assert.Equal("70", Stored("BGMVolume"));

        string? Stored(string key)
        {
            var ini = CIni.Read(_client.OptionFile);
            return ini.GetRaw("Sound", key);
        }
    }

    [Fact]
    public void A_list_scrolls_and_finds_the_text_under_the_pointer()
    {
        _client.Layout("list.uif", new UifNode
        {
            Region = new _RECT(0, 0, 200, 120),
            Children = [Text("row") with { Region = new _RECT(0, 0, 100, 10) }, new UifNode { Id = "area", Region = new _RECT(10, 10, 180, 82) }, Bar("bar")],
        });
        var group = TestClient.Open(new CQ7UIBase());
        Assert.True(group.LoadFromFile("list.uif"));
        var rows = new CTextRows25(group, "row", "area", "bar");
        rows.Set(Enumerable.Range(0, 10).Select(i => $"text {i}"));
        // The area is 82 - 10 = 72 high, which holds 4 rows of 18. With 10 texts the last scroll
        // position is 10 - 4 = 6.
        Assert.Equal((18, 4, 6), (rows.RowH, rows.Visible, rows.Scroll!.GetMaxPos()));
        // (30 - 10) / 18 is 1 in whole numbers, so the pointer is on the second text.
        Assert.Equal(1, rows.HitTest(new _POINT(50, 30)));
        rows.Scroll.SetCurrentPos(6);
        Assert.True(rows.OnScroll(rows.Scroll));
        // With the scroll at 6, y = 80 gives row (80 - 10) / 18 = 3 and text 6 + 3 = 9. y = 100 is
        // below the area's lower edge of 82 and gives -1.
        Assert.Equal((9, -1), (rows.HitTest(new _POINT(50, 80)), rows.HitTest(new _POINT(50, 100))));

        // A shorter list has to pull the scroll back from 6 to 0; otherwise the first row would
        // point past the only text. The empty second row answers -1 although it lies inside the
        // area.
        rows.Set(["alone"]);
        Assert.Equal((0, -1, 0), (rows.HitTest(new _POINT(50, 15)), rows.HitTest(new _POINT(50, 30)), rows.Scroll.GetMaxPos()));
        group.SetVisible(false);
        Assert.Equal(-1, rows.HitTest(new _POINT(50, 15)));
    }

    [Fact]
    public void The_windows_for_loot_and_skill_icons_serve_contents_that_have_them()
    {
        _client.Layout("loot.uif", new UifNode
        {
            Children =
            [
                Group("base_effect", Button("btn_on"), Button("btn_off")), Group("base_type", Button("btn_nomal"), Button("btn_upgrade")),
                Group("base_testoption", Button("btn_image_percent_down"), Button("btn_image_percent_up"), Text("str_image_percent"), Button("btn_textmove_up"), Text("str_textmove")),
            ],
        });
        _client.Layout("icons.uif", new UifNode { Children = [Group("base_option", Button("btn_onoff"), Text("str_onoff"))] });
        var row = new __TABLE_UI_RESRC { szUiReNewLootingOption = "loot.uif", szUiReSkillIconViewerOption = "icons.uif" };
        // Calling it repeatedly must not stack up windows: three rounds leave one window for each
        // of the two layouts that the row names, and none for the option whose layout is not
        // given.
        for (var entry = 0; entry < 3; entry++)
            CUIQuenbyHelper25.CreateSubWindows25(CGameProcedure.s_pUIMgr!, row, 1024, 768);
        Assert.Equal(2, CGameProcedure.s_pUIMgr!.m_Children.Count(window => window is CUIOptionSubWnd25));
        Assert.Null(CUIQuenbyHelper25.s_pDxOption25);

        CUIQuenbyHelper25.s_pLootOption25!.Open();
        CUIQuenbyHelper25.s_pSkillIconOption25!.Open();
        Assert.Equal(["6:4", "2.0", Q7Lang.L("ON", "AÇIK")], new[] { "str_image_percent", "str_textmove", "str_onoff" }.Select(id => COfflineUI.Find<CQ7UIString>(CGameProcedure.s_pUIMgr, id)!.m_szString));
        COfflineUI.Find(CUIQuenbyHelper25.s_pLootOption25, "btn_upgrade")!.NotifyParent25(UIMSG_BUTTON_CLICK);
        // The upgrade button clears bit 5 (32) of the shared flag number and leaves the other bits
        // as they were.
        Assert.Equal(-65537 & ~32, COption25.Get("NewLootingSystem/Flag"));
    }

    private CUIOptionSubWnd25 Load(Action<CUIOptionSubWnd25> bind, params UifNode[] children)
    {
        // The layout has to be registered before LoadFromFile asks for it by name. Each call
        // reuses the name, so a test that needs two panels at once would need two names.
        _client.Layout("panel.uif", new UifNode { Region = new _RECT(0, 0, 300, 300), Children = [.. children] });
        var window = TestClient.Open(new CUIOptionSubWnd25(bind, null));
        Assert.True(window.LoadFromFile("panel.uif"));
        return window;
    }

    private static UifNode Group(string id, params UifNode[] children) => new() { Type = UiNodeType.Base, Id = id, Children = [.. children] };

    private static UifNode Text(string id) => new() { Type = UiNodeType.String, Id = id, Payload = new UifText("", new UifFont("Arial", 9, 0, 0xFFFFFFFF)) };

    private static UifNode Button(string id) => new() { Type = UiNodeType.Button, Id = id, Region = new _RECT(0, 0, 30, 20) };

    private static UifNode Bar(string id) => new()
    {
        Type = UiNodeType.ScrollBar, Id = id, Region = new _RECT(180, 0, 196, 100),
        Children = [new UifNode { Type = UiNodeType.TrackBar, Region = new _RECT(180, 0, 196, 100), Payload = new UifRange(0, 1, 0, 1, 1) }],
    };
}
