/*
 * Exercises how places of windows are docked to edges, read from older texts, kept in a JSON file
 * per character and found by a window's id. Dock turns a rectangle into an edge and an offset
 * measured at a height of 1080, and back into a position at another height. WindowLayoutStore
 * takes places through Put and writes them on Flush; PathFor names the file that the tests then
 * read, or that Write prepares beforehand.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class WindowLayoutTests : UiTest
{
    private readonly WindowLayoutStore _store = WindowLayoutStore.Instance;

    [Theory]
    [InlineData(4, 500, 1080, Edge.Left, 4, 720, 3)]
    [InlineData(100, 98, 1080, Edge.None, 0, 720, 99)]
    [InlineData(101, 98, 1080, Edge.Right, 98, 540, 150)]
    public void A_window_keeps_to_the_nearer_edge_or_to_the_middle(int left, int right, int height, Edge edge, float offset, int later, float resolved)
    {
        // Gaps of 100 and 98 are near enough for the middle: (208 - 10) / 2 = 99. Gaps of 101 and
        // 98 are not, so the right edge is kept: 98 becomes 49 at height 540, and 209 - 10 - 49 =
        // 150. The left gap of 4 becomes 2.67 at 720, rounded to 3.
        var dock = Dock.FromRect(new RectI(left, 0, 10, 10), new RectI(0, 0, left + 10 + right, 500), height);
        // The window lies at the top, so the mask takes away the vertical edge, which is not under
        // test.
        Assert.Equal((edge, offset), (dock.Edge & (Edge.Left | Edge.Right), dock.Offset.X));
        Assert.Equal(resolved, dock.Resolve(10, 10, new RectI(0, 0, left + 10 + right, 500), later).X);
    }

    [Theory]
    [InlineData("R,10,B,20", Edge.BottomRight, "R,10,B,20")]
    [InlineData("X,10,T,-20", Edge.TopLeft, "L,10,T,-20")]
    [InlineData("L,10,T", null, null)]
    [InlineData("L,ten,T,20", null, null)]
    public void The_places_of_older_versions_are_read(string text, Edge? edge, string? again)
    {
        // The unknown letter X is read as left and a negative offset is kept, but a missing part
        // or a word in place of a number refuses the whole text.
        Assert.Equal(edge != null, Dock.TryParseHud(text, 768, out var dock));
        if (edge != null)
            Assert.Equal((edge, again), (dock.Edge, dock.ToHudString(768)));
        // An offset of 21 at 1080 is 10.5 at 540, and is written as the whole number 10.
        Assert.Equal("L,10,T,0", new Dock(Edge.TopLeft, default, new Vector2(21, 0)).ToHudString(540));
    }

    [Fact]
    public void Places_are_kept_in_a_file_for_each_character()
    {
        var dock = new Dock(Edge.TopRight, new Vector2(0.5f), new Vector2(12.5f, 40));
        _store.Put("Aria", "win/inventory", dock);
        // A default dock is a kept place like another: Harl's count below is 1.
        _store.Put("Harl", "win/inventory", default);
        // The file is read next, so what Put left in memory must be written first.
        _store.Flush();
        Assert.Equal("""
            {
              "version": 1,
              "character": "Aria",
              "refHeight": 1080,
              "windows": [
                {
                  "id": "win/inventory",
                  "edge": 6,
                  "nx": 0.5,
                  "ny": 0.5,
                  "ox": 12.5,
                  "oy": 40
                }
              ]
            }
            """, File.ReadAllText(WindowLayoutStore.PathFor("Aria")), ignoreLineEndingDifferences: true);
        Assert.True(_store.TryGet("Aria", "win/inventory", out var read));
        Assert.Equal(dock, read);
        _store.Remove("Aria", "win/inventory");
        Assert.Equal((0, 1), (_store.Count("Aria"), _store.Count("Harl")));
    }

    [Fact]
    public void What_a_newer_version_wrote_stays_in_the_file()
    {
        Write("Aria", """{ "version": 7, "theme": "reed", "windows": [ { "id": "win/map", "edge": 5, "ox": 3, "screen": 2 }, null, { "id": "" } ] }""");
        // The null entry and the one with an empty id do not count, which leaves one of three.
        Assert.Equal(1, _store.Count("Aria"));
        _store.Put("Aria", "win/map", new Dock(Edge.TopLeft, default, new Vector2(9, 0)));
        _store.Flush();
        var text = File.ReadAllText(WindowLayoutStore.PathFor("Aria"));
        // Put changes the entry in place: ox goes from 3 to 9, while the version and the unknown
        // names "theme" and "screen" outlive the rewriting.
        Assert.All(["\"version\": 7", "\"theme\": \"reed\"", "\"screen\": 2", "\"ox\": 9"], part => Assert.Contains(part, text, StringComparison.Ordinal));
        _store.Remove("Aria", "win/map");
        Assert.Equal(0, _store.Count("Aria"));
    }

    [Theory]
    [InlineData("{ \"windows\": 12 }")]
    [InlineData("\0\0\0")]
    [InlineData("null")]
    public void A_damaged_file_is_as_none_until_the_next_place_is_kept(string content)
    {
        Write("Aria", content);
        Assert.Equal(0, _store.Count("Aria"));
        // Counting has read the file but must not rewrite it.
        Assert.Equal(content, File.ReadAllText(WindowLayoutStore.PathFor("Aria")));
        _store.Put("Aria", "win/map", default);
        // Changing to another character without a Flush must not lose Aria's new place.
        _store.Use("Harl");
        Assert.Equal(1, _store.Count("Aria"));
    }

    [Fact]
    public void Places_of_the_hud_that_older_versions_kept_are_taken_over()
    {
        COption25.SetText("HudPos_Una_Chat", "L,12,B,34");
        Assert.Equal("L,12,B,34", _store.Get("Una", "Chat"));
        Assert.True(_store.TryGet("Una", "hud/Chat", out _));
        // A text that cannot be parsed adds no place, and the count stays at 1.
        _store.Set("Una", "Chat", "nonsense");
        Assert.Equal(1, _store.Count("Una"));
        _store.ClearAll("Una");
        _store.Use("Harl");
        // The old option still holds its text here, so null shows that a cleared place is not
        // taken over a second time.
        Assert.Null(_store.Get("Una", "Chat"));
        COption25.SetText("HudPos_Una_Chat", "");
    }

    /// <summary>
    /// Slashes and colons become underscores, and an empty name becomes one. Device names of
    /// Windows get one in front, whatever their case and even with an extension; Connie only begins
    /// like one and stays.
    /// </summary>
    [Theory]
    [InlineData("Şükrü", "Şükrü")]
    [InlineData("..", "..")]
    [InlineData("", "_")]
    [InlineData("a/b\\c:d", "a_b_c_d")]
    [InlineData("con", "_con")]
    [InlineData("LPT1.x", "_LPT1.x")]
    [InlineData("Connie", "Connie")]
    public void A_characters_name_becomes_a_file_name_on_every_system(string name, string file) => Assert.Equal(file, WindowLayoutStore.Sanitize(name));

    /// <summary>
    /// Here a dot is replaced as well, while LPT1.x above keeps its own.
    /// </summary>
    [Theory]
    [InlineData("Aux", "_Aux")]
    [InlineData("Auxil.ia", "Auxil_ia")]
    public void So_do_the_names_of_whispers(string name, string file) => Assert.Equal(file, CPmGecmis25.Guvenli(name));

    [Fact]
    public void A_window_is_known_by_its_layout_or_by_its_class()
    {
        var window = new CQ7UIBase { m_szID = "chat" };
        // Without a layout file, class name and m_szID make the id. With one, its bare name in
        // lower case is enough, and both kinds of slash part the path.
        Assert.Equal("CQ7UIBase/chat", WindowId.From(window).Value);
        window.FileNameSet("UI\\Quest/QuestList.uif");
        Assert.Equal("questlist", WindowId.From(window).Value);
        Assert.True(WindowId.From(null).IsEmpty);
        Assert.Equal(default, new WindowId(""));
    }

    /// <summary>
    /// Puts a file in place past the store. The folder may not exist yet, and the tests call this
    /// before they ask the store about the character.
    /// </summary>
    private static void Write(string character, string content)
    {
        Directory.CreateDirectory(WindowLayoutStore.Folder);
        File.WriteAllText(WindowLayoutStore.PathFor(character), content);
    }
}
