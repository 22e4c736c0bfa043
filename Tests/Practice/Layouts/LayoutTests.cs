/*
 * Builds windows from layout sources and checks both results: the .uif file that the game's own
 * controls load, and the template that the engine spawns. Build must come first, as it writes the
 * files and packages into the test's temporary folder and adds their catalog; Plain then loads the
 * game's side and Spawn the engine's. Most sources are one small window named "sample", written by
 * Source, while some tests read the real content folder. Game regions count y downwards from the
 * top and engine positions upwards from the bottom, so expected heights are written as 768 minus
 * the top.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>One source of a window, seen from both sides: the game's layout file and the engine's template.</summary>
public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// Holds the sources, the game's files and the packages of one test, in "layouts", "data" and
    /// "packages".
    /// </summary>
    private readonly TempFolder _folder = new();

    /// <summary>
    /// The size matches the screen that Spawn makes; the 768 in the expected positions is this
    /// height.
    /// </summary>
    public LayoutTests() => Loop.Init(new LoopOptions { Headless = true, Width = 1024, Height = 768 });

    public void Dispose()
    {
        // Catalogs are shared by the whole process, so a window of this test would otherwise still
        // be found by the next one. This also runs after tests that built nothing.
        Assets.RemoveCatalog("built");
        _folder.Dispose();
    }

    [Fact]
    public void The_windows_of_the_desktop_are_known_without_building_them()
    {
        // The quick list has to agree in ids, files and order. Windows with only a phone design
        // are left out, as they have no file for the game.
        var built = new LayoutBuilder(ContentSources.Folder).Windows.Where(static window => window.Desktop != null);
        Assert.Equal(built.Select(static window => (window.Id, window.File!)), LayoutBuilder.DesktopWindows(ContentSources.Folder));
    }

    [Fact]
    public void Every_button_clicks()
    {
        var windows = new LayoutBuilder(ContentSources.Folder).Windows;
        // Looks through the desktop's and the phone's design of each window; OfType drops the one
        // that is missing. Distinct names a button once when both designs have it. Parts of other
        // controls are not asked for a sound.
        string[] silent =
        [
            .. windows.SelectMany(static window => new[] { window.Desktop, window.Mobile }.OfType<LayoutDesign>().SelectMany(design => Below(design.Root))
                .Where(static node => node is { Type: UiNodeType.Button, IsPart: false, Sounds.Second: "" }).Select(node => $"{window.Id}/{node.Id}")).Distinct(),
        ];
        Assert.True(silent.Length == 0, string.Join(", ", silent));

        // The node itself comes first, then all below it, so the root of a design is looked at
        // too.
        static IEnumerable<LayoutNode> Below(LayoutNode node) => node.Kids.SelectMany(Below).Prepend(node);
    }

    [Fact]
    public void Both_sides_have_the_same_controls_in_the_same_places_and_order()
    {
        Build(ContentSources.Folder);
        var plain = Plain("practice");
        var window = Spawn("ui/pc/practice");
        var mirrored = MirroredTree.Build(window);

        // The engine scrolls the rows of a list itself; all else is there on both sides.
        Assert.Equal(Lines(plain, withListBars: false), Lines(mirrored, withListBars: true));
        // The practice window has to show every type of control but these three. A type newly
        // added to the enum fails here until the window has one of it.
        Assert.Equal(Enum.GetValues<UiNodeType>().Except([UiNodeType.Flash, UiNodeType.IconManager, UiNodeType.Unknown]), All(plain).Select(control => control.m_eType).Distinct().Order());
        // Ids may repeat among siblings. A search by id cannot tell such controls apart, so their
        // order must survive the build.
        Assert.Equal(["1", "0", "1", "0"], plain.m_Children.Where(child => child.m_szID is "0" or "1").Select(child => child.m_szID));

        var entities = new List<Entity>();
        window.Tree(entities);
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var entity in entities)
        {
            // Entities without this have no counterpart in the source and so no region to compare.
            if (entity.Get<UiNodeMeta>() is not { } meta)
                continue;
            entity.Rect!.Corners(corners);
            // The thumb of a bar may stand between pixels.
            Vector4 wanted = new(meta.region.X, meta.region.Y, meta.region.Width, meta.region.Height);
            // Corner 1 is the upper left one and corner 3 the lower right one. Subtracting from
            // 768 turns the engine's height into the game's distance from the top.
            Vector4 found = new(corners[1].X, 768 - corners[1].Y, corners[3].X - corners[1].X, corners[1].Y - corners[3].Y);
            // The distance is taken over left, top, width and height together, so their errors add
            // up to less than one pixel.
            Assert.True(Vector4.Distance(wanted, found) < 1, $"{entity.Name} stands at {found} instead of {wanted}.");
        }
    }

    [Fact]
    public void A_window_and_what_is_in_it_stand_where_the_source_says()
    {
        Build(Source("""
            { "size": [200, 100], "at": [100, 50],
              "kids": [ { "group15": "outer", "box": [5, 5, 150, 90], "kids": [ { "button": "inner", "box": [10, 20, 30, 10] } ] } ],
              "mobil": { "size": [200, 100], "place": { "yatay": "Sag", "uzaklik": [8, 0] },
                "kids": [ { "button": "inner", "box": [160, 20, 30, 10], "pin": [1, 1, 1, 1], "act": "win:achieve", "add": { "UiProgressBar": { "fill": "&inner" } } } ] } }
            """));
        // Boxes count from the window's corner, not from the group around them: 100 + 10 and 50 +
        // 20 give 110, 70, and the size 30 by 10 leads to 140, 80. The group's own 5, 5 adds
        // nothing.
        Assert.Equal(new _RECT(110, 70, 140, 80), Plain("sample").m_Children[0].m_Children[0].m_rcRegion);
        var inner = Spawn("ui/pc/sample").ChildAt(0).ChildAt(0);
        Assert.Equal(new Vector3(110, 768 - 70, 0), inner.Position);

        var window = Spawn("ui/mobil/sample");
        var pinned = window.Child("inner")!;
        // The phone's box starts at 160, 20, and the window still stands at 100, 50, which gives
        // 260, 70. The "place" does not move the spawned window here; it is only handed to its
        // MobilRefAnchor.
        Assert.Equal(new Vector3(260, 768 - 70, 0), pinned.Position);
        // The window grows to the right by 50. The button is pinned to the right edge, so it moves
        // by all of it, from 260 to 310, and keeps its size.
        window.Rect!.Size += new Vector2(50, 0);
        Assert.Equal(new Vector3(310, 768 - 70, 0), pinned.Position);
        Assert.Equal((UiWindowRoot.ReferenceDesign, MobilRefYatay.Sag), (window.Get<UiWindowRoot>()!.generatorVersion, window.Get<MobilRefAnchor>()!.yatay));
        Assert.Equal("achieve", pinned.Get<MobilRefAction>()!.Arg);
        // "&inner" in an added component names a node of the same window, and the field gets that
        // node's image.
        Assert.Same(pinned.Get<GuiImage>(), pinned.Get<UiProgressBar>()!.fill);
    }

    [Fact]
    public void A_phone_takes_over_the_desktops_design_larger_and_with_changes()
    {
        Build(Source("""
            { "size": [200, 100], "kids": [
                { "group15": "outer", "box": [5, 5, 150, 90], "kids": [
                  { "button": "near", "box": [10, 20, 30, 11] }, { "button": "far", "box": [60, 20, 30, 11] }, { "string": "count {n}", "times": [2, 1, 7, 0], "box": [10, 40, 5, 5] } ] },
                { "string": "title", "text": "Eels", "box": [0, 0, 200, 9], "font": ["Arial", 10] }, { "area": "{n}", "times": [3, 1, 33, 0], "box": [10, 60, 30, 30] } ],
              "mobil": { "from": 1.5, "place": { "yatay": "Sag" }, "drop": ["string count {n}"], "kids": [
                { "button": "far", "box": [200, 30, 90, 60], "act": "win:inv" }, { "button": "new", "box": [250, 100, 40, 40], "act": "win:map" } ] } }
            """));
        var window = Spawn("ui/mobil/sample");
        // "from" multiplies the desktop's size: 200 by 100 times 1.5.
        Assert.Equal(new Vector2(300, 150), window.Get<UiWindowRoot>()!.designSize);
        var found = new List<Entity>();
        window.Tree(found);
        // The drop names the pattern with its {n}, and that removes every copy made from it.
        Assert.DoesNotContain(found, node => node.Name.StartsWith("count", StringComparison.Ordinal));
        // Positions and sizes are scaled and come out whole: the areas start at 10, 43 and 76,
        // which are 15, 64.5 and 114 after scaling and stand at 15, 65 and 114. "far" is in the
        // phone's own list, so it takes that box unscaled but keeps its place inside "outer".
        // "new" has no counterpart on the desktop and comes last.
        Assert.Equal(
            ["outer 8,8 224x134", "near 15,30 45x16", "far 200,30 90x60", "title 0,0 300x14", "0 15,90 45x45", "1 65,90 45x45", "2 114,90 45x45", "new 250,100 40x40"],
            found.Where(node => node != window && node.Get<UiNodeMeta>() != null).Select(node => $"{node.Name} {Place(node)}"));
        // The desktop's 10 points times 1.5 are 15, and 15 points are 20 pixels at 96 to the inch.
        Assert.Equal(20, found.Single(node => node.Name == "title").Get<GuiText>()!.Size); // 15 points
        // The game presses its own buttons itself.
        Assert.Equal((false, true), (window.Child("outer")!.Child("far")!.Get<MobilRefAction>()!.sentetik, window.Child("new")!.Get<MobilRefAction>()!.sentetik));

        string Place(Entity node)
        {
            var box = MobilPencereDuzen.Yer(node, window);
            return $"{box.X},{box.Y} {box.Width}x{box.Height}";
        }
    }

    [Fact]
    public void Small_buttons_of_a_phone_reach_half_the_way_to_each_other()
    {
        Build(Source("""
            { "size": [700, 500], "family": "Hud", "kids": [
                { "button": "left", "box": [100, 100, 40, 200] }, { "button": "right", "box": [160, 120, 40, 40] }, { "button": "alone", "box": [400, 400, 200, 31] } ] }
            """));
        // On the desktop a button is hit just where it is drawn.
        Assert.Equal(default, Spawn("ui/pc/sample").Child("left")!.Get<GuiImage>()!.HitInset);
        var window = Spawn("ui/mobil/sample");
        // A negative inset reaches outwards; the first and third numbers are left and right. The
        // gap between "left" and "right" is 20, so each takes 10 of it and gets the rest on its
        // free side: 81 + 40 + 10 is 131. With room on both sides it is shared evenly: 45 + 40 +
        // 45, or 50 + 31 + 50. The sides that are 200 long are large enough and get nothing.
        Assert.Equal(
            [new Vector4(-81, 0, -10, 0), new Vector4(-10, -45, -81, -45), new Vector4(0, -50, 0, -50)],
            new[] { "left", "right", "alone" }.Select(name => window.Child(name)!.Get<GuiImage>()!.HitInset));
    }

    [Fact]
    public void The_same_English_text_may_have_a_Turkish_wording_for_each_sense()
    {
        var sources = Source("""
            { "size": [200, 100], "kids": [
              { "string": "shut", "text": ["Close", "Kapat"] },
              { "string": "near", "text": ["Close", "Yakın", "distance"], "tip": ["Close", "Yakın", "distance"] } ] }
            """);
        Build(sources);
        Q7Lang.Reset();
        // The game's text lookup now reads the texts of this sample. It is static, as is the
        // language, so the finally block has to put both back for other tests.
        UifTextMap.HostLoad = () => new LayoutBuilder(sources).Texts;
        try
        {
            foreach (var (language, expected) in new[] { (0, "Close Close Close"), (1, "Kapat Yakın Yakın") })
            {
                Q7Lang.SetLanguage(language);
                Assert.Equal(expected, Shown(Plain("sample")));
                var near = Spawn("ui/pc/sample").Child("near")!;
                // The template holds the English text in either language; the Turkish one is found
                // through the key beside it.
                Assert.Equal("Close", near.Get<GuiText>()!.Text);
                // The expected line ends with the wording for "near", so the looked-up text must
                // be its end. With a key made from the English text alone, "Kapat" would come back
                // here.
                Assert.EndsWith(Q7Lang.Plain(Q7Lang.Ui(near.Get<GuiLocalized>()!.Key)), expected);
            }
        }
        finally
        {
            UifTextMap.HostLoad = null;
            Q7Lang.Reset();
        }

        static string Shown(CQ7UIBase window) => Q7Lang.Plain(string.Join(' ',
            window.GetChildByID<CQ7UIString>("shut")!.m_szString, window.GetChildByID<CQ7UIString>("near")!.m_szString, window.GetChildByID("near")!.m_szToolTip));
    }

    [Fact]
    public void A_feature_keeps_its_windows_and_parts_in_a_folder_but_no_name_stands_twice()
    {
        // "vault" is defined nowhere yet; the common.json of the folder "bank" brings it, and its
        // 5 shows that the part was found.
        var sources = Source("""{ "size": [9, 9], "kids": [ { "base": "b", "like": "vault" } ] }""");
        Directory.CreateDirectory(_folder["layouts/bank"]);
        File.WriteAllText(_folder["layouts/bank/common.json"], """{ "parts": { "vault": { "reserved": 5 } } }""");
        File.Move(_folder["layouts/sample.json"], _folder["layouts/bank/sample.json"]);
        Build(sources);
        Assert.Equal(5, Plain("sample").m_Children[0].m_dwReserved);

        // Now "sample" stands both in the folder and above it. Reading the sources is enough to be
        // refused; nothing has to be built.
        File.Copy(_folder["layouts/bank/sample.json"], _folder["layouts/sample.json"]);
        Assert.Contains("a window of this name is in", Assert.Throws<SourceFault>(() => new LayoutBuilder(sources)).Message);
        // Source has already put a "loop" into the upper common.json. The double window is still
        // there, so this also shows that parts are checked before windows.
        File.WriteAllText(_folder["layouts/bank/common.json"], """{ "parts": { "loop": {} } }""");
        Assert.Contains("\"loop\" is in", Assert.Throws<SourceFault>(() => new LayoutBuilder(sources)).Message);
    }

    /// <summary>
    /// The \n in these raw strings is a backslash and a letter until the test replaces it with a
    /// line break, which puts the fault on the line that the message names. A picture path with an
    /// n right after a backslash would be broken up too. Only the end of the message is compared,
    /// because a path stands before it.
    /// </summary>
    [Theory]
    [InlineData("""{ "kids": [] }""", "(1): the window has neither kids nor a design for small screens.")]
    [InlineData("""{ "size": [9, 9], "kids": [\n{ "buton": "x" } ] }""", "(2): the node has no kind.")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "button": "btn_x",\n"max": 3 } ] }""", "(2): btn_x: \"max\" has no meaning here.")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "button": "btn_x", "style":\n"BTN_CHEK" } ] }""", "(2): btn_x: there is no UISTYLE_BTN_CHEK.")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "image": "img", "pic":\n"ui\\gone.dxt" } ] }""", "(2): img: there is no picture \"ui\\gone.dxt\".")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "base": "b", "like":\n"loop" } ] }""", "common.json(2): \"loop\" is like itself.")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "base": "b", "tip": ["a", "b"] },\n{ "base": "c", "tip": ["a", "d"] } ] }""", "(2): c: \"a\" is \"d\" here and \"b\" in sample.json(1); a third text, a word for the sense, keeps both.")]
    [InlineData("""{ "size": [9, 9], "kids": [ { "base": "b" } ], "mobil": { "from": 2, "drop":\n["base a"] } }""", "(2): the desktop's design has no \"base a\" to drop.")]
    [InlineData("""{ "size": [9, 9], "mobil": { "kids": [ { "node": "n", "add":\n{ "NoSuchThing": {} } } ] } }""", "(2): n: There is no component class \"NoSuchThing\".")]
    [InlineData("""{ "size": [9, 9], "mobil": { "kids": [ { "node": "n", "add": { "UiListStyle":\n{ "colour": 1 } } } ] } }""", "(2): UiListStyle has no field \"colour\".")]
    [InlineData("""{ "size": [9, 9], "mobil": { "kids": [ { "node": "n", "add": { "UiListStyle":\n{ "content": "&m" } } } ] } }""", "(2): there is no RectNode \"&m\".")]
    public void A_bad_source_is_refused_with_line_and_control(string source, string message) =>
        Assert.EndsWith(message, Assert.Throws<SourceFault>(() => Build(Source(source.Replace("\\n", "\n")))).Message);

    private static IEnumerable<CQ7UIBase> All(CQ7UIBase control) => [control, .. control.m_Children.SelectMany(All)];

    /// <summary>
    /// Gives one line for each control, parents first. The path holds the types and ids of all
    /// controls above, so a control that moved to another parent differs even if its region is the
    /// same.
    /// </summary>
    private static IEnumerable<string> Lines(CQ7UIBase control, bool withListBars, string path = "")
    {
        path += $"/{control.m_eType} {control.m_szID}";
        yield return $"{path} {control.m_rcRegion.left},{control.m_rcRegion.top},{control.m_rcRegion.right},{control.m_rcRegion.bottom} {control.m_dwStyle:x} {control.m_dwReserved} {control.m_szToolTip}";
        foreach (var child in control.m_Children)
        {
            // Leaves out the bar together with all that is in it.
            if (!withListBars && control is CQ7UIList && child is CQ7UIScrollBar)
                continue;
            foreach (var line in Lines(child, withListBars, path))
                yield return line;
        }
    }

    // A folder with one window, "sample".
    private string Source(string window)
    {
        Directory.CreateDirectory(_folder["layouts"]);
        File.WriteAllText(_folder["layouts/common.json"], "{ \"parts\": {\n\"loop\": { \"like\": \"loop\" } } }");
        File.WriteAllText(_folder["layouts/sample.json"], window);
        return _folder.Path;
    }

    private void Build(string sources)
    {
        var layouts = new LayoutBuilder(sources);
        layouts.WriteFiles(_folder["data"]);
        Assets.AddCatalog(WindowPackages.Save(layouts, _folder["packages"]), "built");
    }

    private CQ7UIBase Plain(string window)
    {
        // The file source is static: it has to point at this test's folder before the window is
        // loaded.
        FileIO.FileSource = new FolderContentSource(_folder["data"]).Read;
        var loaded = new CQ7UIBase();
        Assert.True(loaded.LoadFromFile($"ui\\{window}.uif"));
        return loaded;
    }

    private static Entity Spawn(string address)
    {
        // Anchors, pivot and position at zero put the lower left corner of the screen at the
        // origin, so that positions of the spawned window can be read as pixels.
        var screen = new Entity("screen", null, rect: true);
        screen.Rect!.AnchorMin = default;
        screen.Rect.AnchorMax = default;
        screen.Rect.Pivot = default;
        screen.Rect.Pos = default;
        screen.Rect.Size = new Vector2(1024, 768);
        return Assets.Load<Template>(address).Wait()!.Spawn(screen, active: false);
    }
}
