/*
 * Tests feature panels with two small subclasses, item tables and a layout built in memory.
 * Panel.Get finds or makes the one panel for the current window manager; opening it fills in
 * title, captions and contents, and clicks are imitated by calling OnButton and OnSlot. The main
 * procedure, the window manager, the layout set and the failure switch are static, so the
 * constructor must set up tables, bag and layout before a panel is asked for, and Dispose takes
 * back what would disturb the next test.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

/// <summary>The base of feature panels on the game's side alone.</summary>
public sealed class FeaturePanelTests : IDisposable
{
    /// <summary>
    /// Item numbers as in the tables below; adding 10 to Sword names the same item with row 10 of
    /// Item_Ext_0.
    /// </summary>
    private const uint Sword = 120010000, Bread = 389010000;

    private static readonly _RECT s_row = new(0, 40, 100, 60);

    private readonly UiStage _stage = new();
    private readonly GameTables _game;
    private readonly CUIInventory _bag;

    public FeaturePanelTests()
    {
        // Makes panels look for their layout under PcId, here "re_test", the name under which it
        // is registered below.
        UiSets.Override = UiSet.PC;
        _game = new GameTables()
            .Add("Item_Org",
                new __TABLE_ITEM_BASIC { dwID = Sword, szName = "Sword", byAttachPoint = 3, dwIDIcon = 120010001 },
                new __TABLE_ITEM_BASIC { dwID = Bread, szName = "Bread", byAttachPoint = 15, byContable = 1, dwIDIcon = 389010001 })
            .Add("Item_Ext_0", new __TABLE_ITEM_EXT { dwID = 0 }, new __TABLE_ITEM_EXT { dwID = 10, byMagicOrRare = 5 })
            .Start();
        // Panels find the bag through the main procedure, so tests change the slots of _bag
        // directly and the panel sees it.
        _bag = (CGameProcedure.s_pProcMain = new CGameProcMain()).m_pUIInventory = new CUIInventory();
        // The measures matter to the tests: the list is 220 high and its row 20, and the two cells
        // named canta_0 and canta_1 show bag slots 0 and 1.
        _stage.Layout(@"ui\re_test.uif", new UifNode
        {
            Region = new _RECT(0, 0, 200, 280),
            Children =
            [
                new UifNode
                {
                    Id = "list",
                    Region = new _RECT(0, 40, 200, 260),
                    Children =
                    [
                        new UifNode
                        {
                            Id = "row", Region = s_row,
                            Children = [new UifNode { Type = UiNodeType.Button, Id = "btn_ac", Region = s_row, Children = [new UifNode { Type = UiNodeType.String }] }],
                        },
                    ],
                },
                new UifNode { Type = UiNodeType.String, Id = "txt_baslik_pencere" },
                new UifNode { Type = UiNodeType.String, Id = "txt_sayfa" },
                new UifNode { Type = UiNodeType.String, Id = "txt_bilgi" },
                new UifNode { Type = UiNodeType.Button, Id = "btn_onceki" },
                new UifNode { Type = UiNodeType.Button, Id = "btn_sonraki" },
                new UifNode { Type = UiNodeType.Button, Id = "btn_x" },
                new UifNode { Type = UiNodeType.Area, Id = "canta_0", Region = new _RECT(100, 0, 140, 30) },
                new UifNode { Type = UiNodeType.Area, Id = "canta_1", Region = new _RECT(140, 0, 180, 30) },
            ],
        });
    }

    public void Dispose()
    {
        // Left on, the switch would make the panels of later tests throw while they load.
        Panel.Fails = false;
        CGameProcedure.s_pProcMain = null;
        _stage.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void There_is_one_of_each_panel_for_a_window_manager_and_none_without_a_layout()
    {
        // A panel has to open and close even when there is no main procedure, and so no bag.
        CGameProcedure.s_pProcMain = null;
        var panel = Panel.Get()!;
        panel.Open();
        Assert.Same(panel, Panel.Get());
        Assert.True(panel.OnButton("btn_x", panel));
        Assert.False(panel.m_bVisible);

        // The kept panel belongs to the manager it was made for: another manager gets a new one,
        // and without a manager there is none.
        CGameProcedure.s_pUIMgr = new CUIManager();
        Assert.NotSame(panel, Panel.Get());
        CGameProcedure.s_pUIMgr = null;
        Assert.Null(Panel.Get());
        // The stage's own manager is put back, so that the null for Homeless comes from its
        // missing layout alone.
        CGameProcedure.s_pUIMgr = _stage.Manager;
        Homeless? none = null;
        Assert.Null(CUIMobil25.Get(ref none));
    }

    [Fact]
    public void A_panel_that_fails_to_start_or_open_is_there_all_the_same()
    {
        using var log = new LogLines(LogLevel.warn);
        // Both OnLoaded and OnOpen throw now. Each exception ends as one warning naming the panel
        // and the stage it failed in, and the panel still becomes visible.
        Panel.Fails = true;
        var panel = Panel.Get()!;
        panel.Open();
        Assert.True(panel.m_bVisible);
        Assert.Equal(["warn [mobil] re_test kurulum: as told", "warn [mobil] re_test açılış: as told"], log.Where(line => line.StartsWith("warn")));
    }

    [Fact]
    public void Title_captions_and_contents_follow_the_language()
    {
        var panel = Panel.Get()!;
        panel.Open();
        Assert.Equal(("Test", "Open", "EN"), Shown());
        // Changing the language does not redraw by itself; ReapplyLanguage does, and is told the
        // language being left. The code in txt_bilgi proves that Ciz ran again.
        Q7Lang.SetLanguage(1);
        panel.ReapplyLanguage(0);
        Assert.Equal(("Deneme", "Aç", "TR"), Shown());

        (string, string, string) Shown() =>
            (panel.Str("txt_baslik_pencere")!.m_szString, Q7Lang.Plain(((CQ7UIString)panel.Find("btn_ac")!.m_Children[0]).m_szString), panel.Str("txt_bilgi")!.m_szString);
    }

    /// <summary>
    /// The page is given counting from zero and shown counting from one: page 2 of 3 reads "3 / 3"
    /// and has only an earlier neighbour. With no pages the text is empty and both buttons are
    /// disabled.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "", false, false)]
    [InlineData(0, 2, "1 / 2", false, true)]
    [InlineData(2, 3, "3 / 3", true, false)]
    public void Pages_count_from_one_and_lead_to_their_neighbours(int page, int pages, string text, bool hasEarlier, bool hasLater)
    {
        var panel = Panel.Get()!;
        panel.Sayfa(page, pages);
        Assert.Equal((text, hasEarlier, hasLater), (panel.Str("txt_sayfa")!.m_szString, IsEnabled("btn_onceki"), IsEnabled("btn_sonraki")));

        bool IsEnabled(string id) => panel.Find(id)!.m_eState != UI_STATE_BUTTON_DISABLE;
    }

    /// <summary>
    /// The number is what follows the prefix; a missing id, a missing number or one that cannot be
    /// read gives -1.
    /// </summary>
    [Theory]
    [InlineData("canta_12", 12)]
    [InlineData("canta_", -1)]
    [InlineData("canta_x", -1)]
    [InlineData(null, -1)]
    public void The_number_of_a_cell_stands_in_its_id(string? id, int number) => Assert.Equal(number, CUIMobil25.Index(id, "canta_"));

    /// <summary>
    /// Negative times count as zero. 3000 minutes are two days of 1440 and 120 minutes over, hence
    /// "2 d 2 h"; once there are days, minutes are left out.
    /// </summary>
    [Theory]
    [InlineData(-5, "0 min")]
    [InlineData(59, "59 min")]
    [InlineData(60, "1 h 0 min")]
    [InlineData(1439, "23 h 59 min")]
    [InlineData(3000, "2 d 2 h")]
    public void A_time_is_told_in_its_two_largest_units(int minutes, string text) => Assert.Equal(text, CUIMobilYalniz25.Sure(minutes));

    [Fact]
    public void A_list_makes_its_rows_once_and_has_as_many_as_its_container_has_room_for()
    {
        var panel = Panel.Get()!;
        List<CQ7UIBase> made = [];
        var rows = new CUIMobil25.RowList(panel, "list", "row", 20, true) { Created = made.Add };
        // Rows stand 22 apart, so 220 has room for 10 although 20 are allowed. A limit of 5 holds
        // below that, and a row missing from the layout gives no capacity.
        Assert.Equal((10, 5, 0), (rows.Capacity, NewList("row", 5).Capacity, NewList("gone", 5).Capacity));

        // Showing fewer rows hides the surplus and keeps it: five are made and two stay visible.
        // IndexOf also finds the row from an element inside it, as a click would deliver.
        rows.Show(5);
        rows.Show(2);
        var fourth = rows.Row(3)!;
        Assert.Equal((5, 3, s_row.top + 3 * 22 + panel.m_rcRegion.top), (made.Count, rows.IndexOf(fourth.m_Children[0]), fourth.m_rcRegion.top));
        Assert.Equal((-1, 2), (rows.IndexOf(panel), made.Count(row => row.m_bVisible)));
        Assert.Null(NewList("gone", 5).Row(0));

        // The spacing is the row's height times the factor: 20 by 1.375 is 27.5, rounded to 28.
        // Nine rows are asked for but the limit is 3, so index 3 has no row.
        var shortList = new CMobilSatirlar25(panel, "row", 1.375f, 3);
        shortList.Goster(9);
        Assert.Equal((28, 2, null), (shortList.Satir(1)!.m_rcRegion.top - shortList.Satir(0)!.m_rcRegion.top, shortList.Sira(shortList.Satir(2)), shortList.Satir(3)));

        CUIMobil25.RowList NewList(string row, int most) => new(panel, "list", row, most, false);
    }

    [Fact]
    public void A_pick_goes_with_its_item_and_not_with_the_slot()
    {
        (_bag.m_pMyInvWnd[0], _bag.m_pMyInvWnd[1]) = (Item(Sword + 10, 1), Item(Bread, 12));
        var panel = Panel.Get()!;
        panel.Open();
        // Only the bread, marked byContable, shows its count; picking it hides the label.
        Assert.Equal(["12"], Counts());
        panel.OnSlot("canta_1", panel);
        Assert.Empty(Counts());
        // AzamiSecim allows one pick, so the second is refused and the bread stays picked. The
        // message stands in txt_bilgi, where Ciz writes the language code, so no redraw may follow
        // it.
        panel.OnSlot("canta_0", panel);
        Assert.Equal(("The selection is full.", Bread), (panel.Str("txt_bilgi")!.m_szString, Assert.Single(panel.Picked)));

        // The picked bread has left its slot. The pick lapses instead of passing to the sword now
        // lying there, and that frees the single place for the next pick.
        _bag.m_pMyInvWnd[1] = Item(Sword, 1);
        Assert.Empty(panel.Picked);
        panel.OnSlot("canta_0", panel);
        Assert.Equal((Sword + 10, 10, 0), (Assert.Single(panel.Picked), CUIMobilCanta25.ArtiOf(Sword + 10), CUIMobilCanta25.ArtiOf(Sword)));

        // Collects the visible texts directly inside the panel's children, which here are the
        // count labels of the cells.
        string[] Counts() => [.. panel.m_Children.SelectMany(cell => cell.m_Children).OfType<CQ7UIString>().Where(text => text.m_bVisible).Select(text => text.m_szString)];
        static __IconItemSkill? Item(uint number, int count) => COffline2622Window.ItemIcon(number, count, null, default);
    }

    private sealed class Panel : CUIMobilCanta25
    {
        public static bool Fails;

        /// <summary>
        /// Each panel class keeps its own reference and hands it to the shared Get, which replaces
        /// it when the manager has changed.
        /// </summary>
        private static Panel? s_p;

        public static Panel? Get() => Get(ref s_p);

        public override string PcId => "re_test";
        public override string MobilId => "mobil_test";
        public override string Baslik => Q7Lang.L("Test", "Deneme");
        public override int AzamiSecim => 1;

        public IEnumerable<uint> Picked => Picks.Select(pick => pick.Item);

        public override void OnLoaded()
        {
            base.OnLoaded();
            Fail();
        }

        /// <summary>
        /// Fails only after drawing, so the contents are already in place when the exception
        /// leaves.
        /// </summary>
        public override void OnOpen()
        {
            base.OnOpen();
            Ciz();
            Fail();
        }

        protected override void Ciz()
        {
            base.Ciz();
            Txt(this, "txt_bilgi", Q7Lang.LanguageCodes[Q7Lang.Current]);
        }

        private static void Fail()
        {
            if (Fails)
                throw new InvalidOperationException("as told");
        }
    }

    /// <summary>
    /// Names layouts that the stage does not have, so asking for this panel gives null.
    /// </summary>
    private sealed class Homeless : CUIMobil25
    {
        public override string PcId => "re_gone";
        public override string MobilId => "mobil_gone";
        public override string Baslik => "";
    }
}
