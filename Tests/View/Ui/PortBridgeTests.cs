/*
 * Checks that a game window, a tree of CQ7UIBase controls, and the engine entities built for it
 * from a template stay in step. Tests register a template, load a control by its .uif name and
 * then change one side. The game's regions are absolute pixels with y growing downwards, while the
 * engine's rects are relative to the parent with y growing upwards. Changes by the game show in
 * the rects at once; changes to the rects reach the regions after RequestSyncFromNative and a
 * Loop.Step. The expected numbers rest on a window that starts at (100, 50).
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

public sealed class PortBridgeTests : BridgeTest
{
    /// <summary>
    /// The color runs from 0 to 1 as red, green, blue and alpha; the first test reads it back as
    /// the ARGB value 0xFFFF0000.
    /// </summary>
    private const string Text = """{ "type": "GuiText", "text": "Ferry", "size": 12, "color": [1, 0, 0, 1] }""";

    [Fact]
    public void A_window_is_built_from_its_template_front_child_first()
    {
        // Neither the ornament, which is no node, nor the flash node becomes a control, and their
        // kids are dropped with them. That is why "unseen" must be missing from the lists below.
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.String, "title", 10, 20, 80, 16, Text),
            """{ "name": "ornament", "rect": {}, "kids": [ """ + Node(UiNodeType.String, "unseen", 0, 0, 9, 9) + "] }",
            Node(UiNodeType.Flash, "flash", 0, 0, 9, 9, kids: Node(UiNodeType.String, "unseen", 0, 0, 9, 9)),
            Node(UiNodeType.Group15, "group", 20, 40, 100, 50, kids: Node(UiNodeType.Area, "4", 5, 5, 32, 32, meta: """, "areaType": 6 """)),
            Node(UiNodeType.Image, "hidden", 0, 0, 9, 9, meta: """, "visibleInUif": false """)));
        var window = Load(new Linked());
        // The last node of the template comes first in m_Children, hence the reversed order.
        Assert.Equal(["hidden", "group", "title"], window.m_Children.Select(child => child.m_szID));
        Assert.Equal([false, true, true], window.m_Children.Select(child => child.m_bVisible));
        // Found is filled in LinkChildren25, so the nested "4" shows that the whole tree stands
        // before that hook runs.
        Assert.Equal(["4", "hidden", "group", "title"], window.Found);
        var title = (CQ7UIString)window.m_Children[2];
        // The title lies at (10, 20) in a window at (100, 50) and is 80 by 16: left 110, top 70,
        // right 190, bottom 86.
        Assert.Equal((new _RECT(110, 70, 190, 86), "Ferry", 0xFFFF0000), (title.m_rcRegion, title.m_szString, title.m_Color));
        Assert.Equal(6, COfflineUI.Find<CQ7UIArea>(window, "4")!.m_eAreaType);
        Assert.Same(title, Bridge.PortOf(Go(title)));

        var shown = Assert.IsType<PortBridgeWindow>(Set.Find("ferry"));
        Assert.Equal((true, window, false), (shown.IsOpen, shown.Port, shown.Explicit));
    }

    [Fact]
    public void The_pointer_and_windows_without_a_template_are_read_from_their_files()
    {
        Template("ferry");
        using var log = Warnings();
        // The cursor is refused although its template exists, weir has no template, and the last
        // control was not prepared before. The three refusals leave one warning between them.
        Assert.False(Bridge.PrepareWindow(new CGameCursor(), @"ui\ferry.uif"));
        Assert.False(Bridge.PrepareWindow(new CQ7UIBase(), @"ui\weir.uif"));
        Assert.False(Bridge.BuildTree(new CQ7UIBase()));
        Assert.Single(log);
    }

    [Fact]
    public void A_window_that_fails_leaves_nothing_behind()
    {
        Template("ferry", kids: Node(UiNodeType.Image, "a", 0, 0, 9, 9));
        using var log = Warnings();
        var window = new Linked { Fails = true };
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.False(window.LoadFromFile(@"ui\ferry.uif"));
        // LinkChildren25 threw halfway through the load. The caller gets false instead of the
        // exception, and neither the window nor its node stays registered.
        Assert.Equal((0, false), (Set.WindowCount, Bridge.TryGetNode(window, out _)));
        window.Fails = false;
        // The same object loads on the second try, so nothing of the failed one stands in its way.
        Assert.True(window.LoadFromFile(@"ui\ferry.uif"));
    }

    [Fact]
    public void What_the_game_moves_moves_on_the_screen_too()
    {
        // For the picture, inX and inY are the absolute origin of its group, 100 + 10 and 50 + 10,
        // which puts it 5 pixels inside the group.
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.Group15, "group", 10, 10, 100, 50, kids: Node(UiNodeType.Image, "picture", 5, 5, 20, 10, inX: 110, inY: 60)),
            Node(UiNodeType.Image, "middle", 0, 0, 9, 9, hold: """ "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0.5, 0.5] """)));
        var window = Load(new CQ7UIBase());
        var picture = COfflineUI.Find(window, "picture")!;
        var before = Go(picture).Position;
        window.SetPos(130, 40);
        Assert.Equal(new Vector2(130, -40), Go(window).Rect!.Pos);
        Assert.Equal(new Vector2(5, -5), Go(picture).Rect!.Pos);
        // The window went from (100, 50) to (130, 40), so 30 right and 10 up. World positions are
        // larger than game pixels by 1080 / 768.
        Assert.Equal(new Vector3(30, 10, 0) * (1080 / 768f), Go(picture).Position - before, Near);

        picture.m_pParent!.SetPos(170, 80);
        // The group's place is taken relative to the window: 170 - 130 and 80 - 40. The picture
        // moved along with it, so its own offset is unchanged.
        Assert.Equal((new Vector2(40, -40), new Vector2(5, -5)), (Go(picture.m_pParent).Rect!.Pos, Go(picture).Rect!.Pos));
        picture.SetSize(31, 11);
        Assert.Equal(new Vector2(31, 11), Go(picture).Rect!.Size);

        var middle = COfflineUI.Find(window, "middle")!;
        middle.SetRegion(new _RECT(140, 60, 171, 71));
        // With the pivot in the middle, the position is the centre of the region: 140 + 31 / 2 -
        // 130 and 60 + 11 / 2 - 40 both give 25.5.
        Assert.Equal((new Vector2(25.5f, -25.5f), new Vector2(31, 11)), (Go(middle).Rect!.Pos, Go(middle).Rect!.Size));
    }

    [Fact]
    public void A_window_that_the_player_has_dragged_opens_there_again()
    {
        TestPlayer.Name = "Merel";
        Template("ferry");
        var window = Load(new CQ7UIBase());
        window.SetState(UI_STATE_COMMON_MOVE);
        window.SetPos(10, 20);
        Loop.Step();
        // The window is still in its moving state, and a place is stored only once that state has
        // ended.
        Assert.Equal(0, WindowLayoutStore.Instance.Count("Merel"));
        window.SetState(UI_STATE_COMMON_NONE);
        Loop.Step();
        Assert.Equal(1, WindowLayoutStore.Instance.Count("Merel"));
        // This move happens outside the moving state and does not count as the player's, so Open
        // goes back to (10, 20).
        window.SetPos(300, 300);
        Set.Find("ferry")!.Open();
        Assert.Equal(new _POINT(10, 20), window.GetPos());
    }

    [Fact]
    public void What_code_moves_on_the_screen_the_game_finds_there()
    {
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.Group15, "group", 10, 20, 50, 40, kids: Node(UiNodeType.Image, "picture", 5, 5, 20, 10, inX: 110, inY: 70)),
            Node(UiNodeType.Image, "wide", 0, 0, 0, 9, hold: """ "anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0, 1] """)));
        var window = Load(new CQ7UIBase());
        var shown = Set.Find("ferry")!;
        shown.Rect.Pos = new Vector2(100, -50);
        Go(COfflineUI.Find(window, "group")!).Rect!.Pos = new Vector2(40, -20);
        // Five requests before a single step must give the same result as one.
        for (var i = 0; i < 5; i++)
            Bridge.RequestSyncFromNative(shown);
        Loop.Step();
        // 100 + 40 and 50 + 20 give the corner of the group; the picture keeps its 5 pixels inside
        // it.
        Assert.Equal(new _RECT(140, 70, 190, 110), COfflineUI.Find(window, "group")!.m_rcRegion);
        Assert.Equal(new _RECT(145, 75, 165, 85), COfflineUI.Find(window, "picture")!.m_rcRegion);
        Assert.Equal(0, COfflineUI.Find(window, "wide")!.GetWidth()); // it follows the window by itself
    }

    [Fact]
    public void What_the_game_put_into_a_design_goes_with_it()
    {
        // In absolute pixels the cell covers 110 to 150 by 60 to 100, and the ground 200 to 240 by
        // 50 to 90. The controls added below lie on them but are unknown to the template, so the
        // sync has to work out what each one belongs to.
        Template("bag", kids: string.Join(',',
            Node(UiNodeType.Area, "wide", 0, 0, 80, 80), Node(UiNodeType.Area, "cell", 10, 10, 40, 40),
            Node(UiNodeType.Group15, "group", 100, 0, 90, 40, kids: Node(UiNodeType.Image, "ground", 0, 0, 40, 40, inX: 200))));
        var window = Load(new CQ7UIBase(), "bag");
        var group = COfflineUI.Find(window, "group")!;
        // Its centre is (130, 80), the same as the cell's; the centre of the wide area is (140,
        // 90).
        var icon = Added(new CQ7UIIcon(), window, new _RECT(116, 66, 144, 94));
        var label = Added(new CQ7UIString(), group, new _RECT(210, 60, 230, 70));
        var loose = Added(new CQ7UIIcon(), group, new _RECT(210, 70, 230, 90));
        var picture = Added(new CQ7UIImage(), label, new _RECT(215, 60, 225, 70));
        var note = Added(new CQ7UIImage(), COfflineUI.Find(group, "ground")!, new _RECT(205, 55, 215, 65));

        Go(COfflineUI.Find(window, "wide")!).Rect!.Pos = new Vector2(5, 0);
        Go(COfflineUI.Find(window, "cell")!).Rect!.Pos = new Vector2(50, -60);
        Go(COfflineUI.Find(window, "ground")!).Rect!.Pos = new Vector2(30, 0);
        Sync();
        // The cell went 40 right and 50 down, and the icon with it; the wide area's shift of 5 is
        // ignored.
        Assert.Equal(new _RECT(156, 116, 184, 144), icon.m_rcRegion); // in the middle of the slot, not of the wider area around it
        Assert.Equal((icon.m_rcRegion, new Vector2(56, -66)), (icon.m_rcMovable, Go(icon).Rect!.Pos));
        // Both are children of the group, which stood still, yet they follow the ground under them
        // by 30.
        Assert.Equal((new _RECT(240, 60, 260, 70), new _RECT(240, 70, 260, 90)), (label.m_rcRegion, loose.m_rcRegion));
        Assert.Equal((new _RECT(245, 60, 255, 70), new _RECT(235, 55, 245, 65)), (picture.m_rcRegion, note.m_rcRegion));
        // Unchanged local positions show that nested controls moved once, with their parent, and
        // were not shifted a second time.
        Assert.Equal((new Vector2(5, 0), new Vector2(5, -5)), (Go(picture).Rect!.Pos, Go(note).Rect!.Pos));

        // While an icon is being moved the sync must leave it alone. Otherwise the cell's jump of
        // 50 to the left would pull it from 156 to 106.
        window.SetState(UI_STATE_ICON_MOVING);
        Go(COfflineUI.Find(window, "cell")!).Rect!.Pos = default;
        Sync();
        Assert.Equal(156, icon.m_rcRegion.left);

        void Sync()
        {
            Bridge.RequestSyncFromNative(Set.Find("bag"));
            Loop.Step();
        }
        // The region is in absolute pixels, whatever the parent. Init comes first because it ties
        // the control to that parent.
        static T Added<T>(T control, CQ7UIBase parent, _RECT region) where T : CQ7UIBase
        {
            control.Init(parent);
            control.SetRegion(region);
            return control;
        }
    }

    [Fact]
    public void The_filling_of_a_bar_grows_with_it()
    {
        Template("ferry", kids: Node(UiNodeType.Progress, "water", 0, 0, 100, 10, """{ "type": "UiProgressBar", "fill": "&filling" }""",
            Node(UiNodeType.Image, "filling", 2, 1, 50, 8, """{ "type": "GuiImage" }""")));
        var bar = COfflineUI.Find(Load(new CQ7UIBase()), "water")!;
        var filling = bar.m_Children[0];
        filling.SetRegion(filling.m_rcRegion);
        bar.SetSize(200, 10);
        filling.SetRegion(filling.m_rcRegion);
        // The bar is twice as wide as in its template, so x and width are doubled: 2 becomes 4 and
        // 50 becomes 100. Its height is the same, and so are the other two numbers.
        Assert.Equal((new Vector2(4, -1), new Vector2(100, 8)), (Go(filling).Rect!.Pos, Go(filling).Rect!.Size));
    }

    [Fact]
    public void A_window_without_a_parent_shows_as_long_as_it_is_drawn()
    {
        Template("ferry");
        var box = new CQ7UIBase();
        // It is loaded without Init and so has no parent. Such a window is marked Explicit and
        // stays closed until the game renders it.
        Assert.True(box.LoadFromFile(@"ui\ferry.uif"));
        var shown = (PortBridgeWindow)Set.Find("ferry")!;
        Assert.Equal((true, false), (shown.Explicit, shown.IsOpen));
        box.Render();
        Assert.True(shown.IsOpen);
        // One step without a Render is let pass, and the second closes the window. The game's own
        // m_bVisible is not touched by that.
        Loop.Step();
        Assert.True(shown.IsOpen);
        Loop.Step();
        Assert.False(shown.IsOpen);
        Assert.True(box.m_bVisible);
    }

    [Fact]
    public void A_window_that_the_game_draws_shows_where_the_game_has_it()
    {
        TestPlayer.Name = "Merel";
        Template("ferry");
        // A stored place in the corner must not pull away a window that the game places and draws
        // by itself.
        WindowLayoutStore.Instance.Put("Merel", "win/ferry", new Dock(Edge.TopLeft, default, default));
        var box = new CQ7UIBase();
        Assert.True(box.LoadFromFile(@"ui\ferry.uif"));
        box.Render();
        Assert.Equal((new _POINT(100, 50), new Vector2(100, -50)), (box.GetPos(), Go(box).Rect!.Pos));
    }

    [Fact]
    public void A_window_closes_as_the_player_closes_it()
    {
        Template("ferry", kids: Node(UiNodeType.Button, "Btn_Exit", 0, 0, 9, 9) + "," + Node(UiNodeType.Button, "btn_close", 0, 0, 9, 9));
        var window = Load(new Linked());
        var shown = Set.Find("ferry")!;
        Assert.False(shown.OnEscape());
        shown.Close();
        // Close goes through btn_close alone, though Btn_Exit is there too. Linked only records
        // the message, so the hiding is done by Close itself.
        Assert.Equal(["btn_close"], window.Clicked);
        Assert.False(window.m_bVisible);
        shown.Open();
        Assert.True(window.m_bVisible);
    }

    private static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f;

    /// <summary>
    /// Records the ids present when children are linked and the senders of messages. Fails makes
    /// the linking throw, which breaks a load halfway.
    /// </summary>
    private sealed class Linked : CQ7UIBase
    {
        public bool Fails { get; set; }
        public List<string> Found { get; } = [];
        public List<string> Clicked { get; } = [];

        public override void LinkChildren25()
        {
            if (Fails)
                throw new InvalidOperationException("It fails.");
            Found.AddRange(Ids(this));
        }

        public override bool ReceiveMessage(CQ7UIBase sender, uint message)
        {
            Clicked.Add(sender.m_szID);
            return true;
        }

        /// <summary>
        /// Goes depth first: what lies below the children comes before the children themselves, so
        /// "4" is listed ahead of its parent "group".
        /// </summary>
        private static IEnumerable<string> Ids(CQ7UIBase ui) => ui.m_Children.SelectMany(child => Ids(child)).Concat(ui.m_Children.Select(child => child.m_szID));
    }
}
