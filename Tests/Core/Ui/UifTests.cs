/*
 * Builds interface layouts in memory, writes them with UifWriter and checks what UifReader and the
 * controls make of the bytes. Sample() is the layout that the larger tests share; it is served
 * through FileIO.FileSource or a FileReader, loaded into a window on the stage, then clicked and
 * drawn. The damage tests patch single bytes of a written file, because the writer refuses to
 * produce such files itself. Window, at the end, records when its children were linked and how
 * many clicks reached it.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class UifTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no window is left on the stage
    /// from one test to the next.
    /// </summary>
    private readonly UiStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void What_the_writer_writes_the_reader_reads()
    {
        var file = UifWriter.Write(Sample());
        var read = UifReader.Read(file);
        // Writing the tree that was read must give the same bytes, so a field that the reader
        // drops or alters shows up here without being named.
        Assert.Equal(file, UifWriter.Write(read));
        Assert.Equal("İptal çok", ((UifText)read.Children[1].Children[0].Payload!).Text);
        // Sample() builds new objects on each call, so this passes only because payloads compare
        // by value.
        Assert.Equal(Sample().Children.Select(node => node.Payload), read.Children.Select(node => node.Payload));
    }

    [Fact]
    public void A_window_gets_the_controls_of_its_layout()
    {
        // Only the lower-case path is answered, while the window asks for "UI\\Sample.uif", so the
        // load succeeds only if the name is lowered on the way.
        FileIO.FileSource = path => path == "ui\\sample.uif" ? UifWriter.Write(Sample()) : null;
        var window = _stage.Add(new Window());
        Assert.True(window.LoadFromFile("UI\\Sample.uif"));

        Assert.Equal(new _RECT(100, 50, 500, 450), window.m_rcRegion);
        // The file holds the movable strip relative to the window: (0, 0, 400, 30) moved by the
        // window's corner (100, 50) gives (100, 50, 500, 80).
        Assert.Equal(new _RECT(100, 50, 500, 80), window.m_rcMovable);
        var button = window.GetChildByID<CQ7UIButton>("btn_close")!;
        Assert.Equal(new _RECT(110, 70, 160, 90), button.m_rcRegion);
        Assert.Equal("\uE157", button.m_szToolTip);
        // The button's text is stored as (12, 22, 58, 38) and lands at (112, 72, 158, 88). It is
        // moved by the window's corner alone, not by the button's as well, so regions at every
        // depth count from the window.
        Assert.Equal(new _RECT(112, 72, 158, 88), button.m_Children[0].m_rcRegion);
        // A Flash node gives no control. The others keep the order of the file, the group
        // included.
        Assert.Equal(Sample().Children.Where(node => node.Type != UiNodeType.Flash).Select(node => node.Id), window.m_Children.Select(child => child.m_szID));
        Assert.True(window.FoundScroll, "The window's parts are linked before the window is.");
        Assert.Equal((7, 2), (window.GetChildByID<CQ7UIScrollBar>("scroll")!.GetCurrentPos(), window.GetChildByID<CQ7UIScrollBar>("scroll")!.m_iLineSize));

        // The point lies inside the button, (110, 70, 160, 90). The image covers it too, but is
        // not visible.
        _stage.Click(120, 75);
        Assert.Equal(1, window.Clicks);
        Assert.NotEmpty(_stage.Draw());
    }

    [Fact]
    public void Nothing_in_a_damaged_layout_is_trusted()
    {
        var sample = UifWriter.Write(Sample());
        Fuzz.Run<Q7RuntimeError>(sample, copy => UifReader.Read(copy));

        // What can be read must also be usable.
        var window = _stage.Add(new CQ7UIBase());
        // One window takes all the copies in turn, so whatever a refused copy leaves behind is met
        // by the next load. Nothing is asserted about the click and the drawing: they only have to
        // end without an exception.
        foreach (var copy in Fuzz.Copies(sample, 500, seed: 2))
        {
            using var reader = new FileReader();
            reader.OpenMemory(copy, "sample");
            if (!window.Load(reader))
                continue;
            _stage.Click(120, 75);
            _stage.Draw();
        }
    }

    [Fact]
    public void A_window_tells_why_it_cannot_use_its_layout()
    {
        using var log = new LogLines();
        var file = UifWriter.Write(new UifNode { Id = "base", Children = [new UifNode { Type = UiNodeType.Edit, Id = "edit_id" }] });
        // The file ends with the edit's child count, two bytes with the low one first, so this
        // byte alone turns 0 into 9.
        file[^2] = 9; // children of the edit
        FileIO.FileSource = path => path == "damaged.uif" ? file : null;
        var window = new CQ7UIBase();
        Assert.False(window.LoadFromFile("damaged.uif"));
        Assert.Equal("warn The layout damaged.uif is damaged: base/edit_id: 9 children cannot be in the 0 bytes left", Assert.Single(log));
        // A refused layout must leave no controls behind, not even those read before the fault.
        Assert.Empty(window.m_Children);

        Assert.False(window.LoadFromFile("nowhere.uif"));
        // The second request for a missing file must fail as well, but add no second line to the
        // log.
        Assert.False(window.LoadFromFile("nowhere.uif"));
        Assert.Single(log, line => line.Contains("nowhere.uif"));
    }

    [Fact]
    public void Controls_lie_at_most_32_deep()
    {
        // The root counts as a level: Nested(1) is a single node, and Nested(32) is the deepest
        // tree that both writer and reader accept.
        static UifNode Nested(int depth) => new() { Children = depth > 1 ? [Nested(depth - 1)] : [] };
        var file = UifWriter.Write(Nested(32));
        UifReader.Read(file);
        Assert.Throws<InvalidDataException>(() => UifWriter.Write(Nested(33)));

        // One more node in the place of the innermost one's missing children.
        var innermost = file[^66..];
        // The last 66 bytes, copied above while their count was still 0, are the whole record of
        // the innermost node. With the count now 1, the appended copy becomes its child at level
        // 33.
        file[^2] = 1;
        var fault = Assert.Throws<Q7RuntimeError>(() => UifReader.Read([.. file, .. innermost]));
        Assert.Contains("32 deep", fault.Message);
    }

    /// <summary>
    /// Each case has one fault: the star comes with the height 9 that Sample() also uses, and the
    /// plain text comes with a height of 0.
    /// </summary>
    [Theory]
    [InlineData("★", 9)]
    [InlineData("text", 0)]
    public void The_writer_names_the_control_that_does_not_fit(string text, short height)
    {
        var node = new UifNode { Type = UiNodeType.String, Id = "str_bad", Payload = new UifText(text, new UifFont("Arial", height, 0, 0)) };
        Assert.Contains("str_bad", Assert.Throws<InvalidDataException>(() => UifWriter.Write(node)).Message);
        // The copy keeps its text payload under the type of a button, a pair that must not be
        // written either.
        Assert.Throws<InvalidDataException>(() => UifWriter.Write(node with { Type = UiNodeType.Button }));
    }

    /// <summary>
    /// Returns a new tree on each call, with most node types in it and a payload of the kind that
    /// each type takes. The base's region is in screen coordinates; the regions below it, and the
    /// movable strip, count from the base's corner. Tests depend on the ids, the order and the
    /// numbers here.
    /// </summary>
    private static UifNode Sample()
    {
        var font = new UifFont("Arial", 9, 1, 0xFFFFD54A);
        // Turns a size into edges: Box(10, 20, 50, 20) is (10, 20, 60, 40).
        static _RECT Box(int left, int top, int width, int height) => new(left, top, left + width, top + height);
        return new UifNode
        {
            Id = "base",
            Region = Box(100, 50, 400, 400),
            Movable = Box(0, 0, 400, 30),
            Style = UISTYLE_ALWAYSTOP,
            Children =
            [
                new UifNode { Type = UiNodeType.Area, Id = "0", Region = Box(300, 10, 20, 20), Payload = new UifArea(UI_AREA_TYPE_INV) },
                new UifNode
                {
                    Type = UiNodeType.Button, Id = "btn_close", ToolTip = "×", Region = Box(10, 20, 50, 20), Payload = new UifButton("over", "click"),
                    Children = [new UifNode { Type = UiNodeType.String, Region = Box(12, 22, 46, 16), Payload = new UifText("İptal çok", font) }],
                },
                new UifNode { Type = UiNodeType.Image, Id = "img", Region = Box(0, 0, 400, 400), Visible = false, Payload = new UifImage("ui\\a.dxt", new __FLOAT_RECT(0, 0, 0.5f, 1), 0x80FFFFFF, 10) },
                new UifNode { Type = UiNodeType.List, Id = "list", Region = Box(10, 50, 100, 100), Payload = font },
                new UifNode { Type = UiNodeType.Edit, Id = "edit", Region = Box(10, 160, 100, 20), Payload = new UifEdit(20) },
                new UifNode
                {
                    Type = UiNodeType.ScrollBar, Id = "scroll", Region = Box(200, 50, 20, 100), Payload = new UifRange(0, 10, 7, 2, 5),
                    Children = [new UifNode { Type = UiNodeType.TrackBar, Region = Box(200, 60, 20, 80) }],
                },
                new UifNode { Type = UiNodeType.Progress, Id = "hp", Region = Box(10, 200, 100, 10), Payload = new UifRange(0, 100, 50, 1, 1) },
                new UifNode { Type = UiNodeType.Icon, Id = "icon", Region = Box(150, 50, 40, 40) },
                new UifNode { Type = UiNodeType.Flash, Id = "flash" },
                new UifNode { Type = UiNodeType.Group15, Id = "group" },
            ],
        };
    }

    private sealed class Window : CQ7UIBase
    {
        public bool FoundScroll;
        public int Clicks;

        /// <summary>
        /// Runs during the load. The scroll bar's own link to its track bar is set only if children
        /// are linked before their parent, so the reverse order would leave this false.
        /// </summary>
        public override void LinkChildren25() => FoundScroll = GetChildByID<CQ7UIScrollBar>("scroll")?.m_pTrackBarRef != null;

        /// <summary>
        /// Clicks arrive here from the child that was pressed; other messages are accepted without
        /// being counted.
        /// </summary>
        public override bool ReceiveMessage(CQ7UIBase sender, uint message)
        {
            if (message == UIMSG_BUTTON_CLICK)
                Clicks++;
            return true;
        }
    }
}
