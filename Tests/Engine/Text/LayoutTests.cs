/*
 * Checks where GuiText puts its lines and characters, by asking one text for caret boxes,
 * characters at points, wanted sizes and mesh vertices. The constructor builds that text at size
 * 20 under a canvas, and each test changes it before reading. Carets answer at once, while sizing
 * itself, the mesh and the news of a new layout are read after Ombra.Loop.Step. GuiText.Rebuilt is
 * shared by all texts, so Dispose empties it before the next test listens.
 */
namespace Velquor.Tests.Engine.Text;

public class LayoutTests : EngineTest
{
    private readonly GuiText text;
    private readonly List<GuiText> told = [];

    // A box of 400 x 100 whose lower left corner is the origin.
    public LayoutTests()
    {
        var canvas = new Entity("canvas", rect: true).Add<GuiCanvas>();
        var node = new Entity("text", canvas.Entity, rect: true);
        (node.Rect!.Pivot, node.Rect.Size) = (default, new(400, 100));
        text = node.Add<GuiText>();
        text.Size = 20;
        GuiText.Rebuilt.Add(told.Add);
    }

    public override void Dispose()
    {
        GuiText.Rebuilt.Clear();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Theory]
    [InlineData(TextAlign.Left | TextAlign.Top, 0, 1)]
    [InlineData(TextAlign.Center | TextAlign.Middle, 0.5f, 0.5f)]
    [InlineData(TextAlign.Right | TextAlign.Bottom, 1, 0)]
    public void Alignment_puts_the_lines_into_the_room(TextAlign align, float x, float y)
    {
        (text.Text, text.Align) = ("Pazar\nyeri", align);
        // The room left over is shared out by x and y: 0.5 puts half of it before the text, 1 all
        // of it. Since y points up, Top is 1.
        var free = new Vector2(400, 100) - text.Preferred();
        Assert.Equal(free.X * x, text.CaretAt(0).X, 2);
        // Index 5 is the feed, so its caret stands at the end of "Pazar", the wider line, which
        // alone sets the preferred width.
        Assert.Equal(free.X * x + text.Preferred().X, text.CaretAt(5).X, 2);
        Assert.Equal(100 - free.Y * (1 - y), text.CaretAt(0).Max.Y, 2);
        // Index 10 is the end of the text and so lies on the last line.
        Assert.Equal(free.Y * y, text.CaretAt(10).Y, 2);
    }

    [Fact]
    public void A_text_from_a_builder_is_laid_out_and_read_like_any_other()
    {
        text.Text = "12 saniye";
        var end = text.CaretAt(9);
        var builder = new System.Text.StringBuilder("1 saniye");
        // Only eight characters now, so index 9 lies past the end and must still get an answer.
        text.SetText(builder);
        Assert.NotEqual(end, text.CaretAt(9));
        // The same builder with other contents: comparing references would miss the change.
        text.SetText(builder.Insert(1, '2'));
        Assert.Equal(end, text.CaretAt(9));
        Assert.Equal("12 saniye", text.Text);
        text.SetText(builder.Clear());
        Assert.Equal((0, ""), (text.CaretAt(9).X, text.Text));
        text.Text = "12 saniye";
        Assert.Equal(end, text.CaretAt(9));
    }

    [Fact]
    public void Justified_lines_fill_the_width_but_for_the_last()
    {
        (text.Text, text.Align) = ("Bir iki üç dört beş altı yedi sekiz dokuz on on bir", TextAlign.Justified | TextAlign.Top);
        // The point lies 30 below the top, which is the second line for line heights between 15
        // and 30.
        var second = text.CharAt(new(0, 70));
        // The character before the second line is the blank it broke at, whose caret stands where
        // the last word ends.
        Assert.Equal(400, text.CaretAt(second - 1).X, 2);
        Assert.True(text.CaretAt(text.Text.Length).X < 200);
    }

    [Fact]
    public void A_negative_top_margin_scrolls_to_the_last_line()
    {
        text.Text = string.Join('\n', Enumerable.Repeat("satır", 9));
        var over = text.Preferred().Y - 100;
        Assert.Equal(-over, text.CaretAt(text.Text.Length).Y, 2);
        // The second value is the top margin. A negative one moves the first line above the box by
        // the amount that stuck out below.
        text.Margins = new(0, -over, 0, 0);
        Assert.Equal(0, text.CaretAt(text.Text.Length).Y, 2);
        Assert.Equal(over + 100, text.Preferred().Y, 2);
    }

    [Theory]
    [InlineData(1.1f, 22, 32, 29)]
    [InlineData(2, 22, 32, 22)]
    [InlineData(1.25f, 10, 20, 16)]
    [InlineData(0.5f, 22, 32, 32)]
    public void A_text_that_sizes_itself_takes_the_largest_size_that_fits(float tooWide, float least, float most, float expected)
    {
        text.Text = "Kahraman Ayşegül";
        text.Size = most;
        text.Wrap = false;
        // At the largest size the text is tooWide times the box, so most / tooWide would fit: 32 /
        // 1.1 gives 29 in whole sizes, 32 / 2 is raised to the least, 22, and 32 / 0.5 is held at
        // 32.
        text.Entity.Rect!.Size = new(text.Preferred().X / tooWide, 60);
        text.AutoSize = true;
        text.AutoMin = least;
        text.AutoMax = most;
        Ombra.Loop.Step();
        Assert.Equal(expected, text.Size, 3);
    }

    [Theory]
    [InlineData(TextOverflow.Overflow, false)]
    [InlineData(TextOverflow.Ellipsis, true)]
    [InlineData(TextOverflow.Masking, true)]
    [InlineData(TextOverflow.Truncate, true)]
    public void Letters_beyond_the_room_are_cut_unless_the_text_may_overflow(TextOverflow overflow, bool cut)
    {
        (text.Text, text.Overflow) = (string.Join(' ', Enumerable.Repeat("kahraman", 50)), overflow);
        foreach (var wrap in (bool[])[false, true])
        {
            text.Wrap = wrap;
            Ombra.Loop.Step();
            var letters = text.Mesh.Vertices.ToArray();
            // The pictures of letters have a clear edge.
            Assert.Equal(cut, letters.Max(static v => v.Position.X) < 402 && letters.Min(static v => v.Position.Y) > -2);
            // An empty mesh would also lie within the room, so enough letters must remain.
            Assert.True(letters.Length > 100);
        }
    }

    [Fact]
    public void A_place_in_the_text_and_its_character_find_each_other()
    {
        text.Text = "Ölü <b>şehir</b> kapısı\n\nson";
        // Indices count the tags of the source: the second "ş" word starts at 7, 16 is the blank
        // after the closing tag, 23 and 24 are the feeds and 28 is the end.
        foreach (var index in (int[])[0, 3, 8, 16, 17, 23, 24, 25, 28])
        {
            var caret = text.CaretAt(index);
            Assert.Equal(index, text.CharAt(caret.Center));
        }
        Assert.Equal((0, 28), (text.CharAt(new(-50, 500)), text.CharAt(new(900, -500))));
        var marks = new List<RectF>();
        // One box for each line touched, the empty one included, hence three.
        text.Mark(4, 28, marks);
        Assert.Equal([text.CaretAt(4).Y, text.CaretAt(24).Y, text.CaretAt(28).Y], marks.Select(static m => m.Y));
        Assert.Equal((text.CaretAt(4).X, text.CaretAt(28).X), (marks[0].X, marks[2].Max.X));
    }

    [Fact]
    public void Each_new_layout_is_told_once_in_the_layout_pass()
    {
        text.Text = "Yetenek";
        // Laying out by hand tells nobody; the news waits for the step.
        text.Rebuild();
        Assert.Empty(told);
        Ombra.Loop.Step();
        Assert.Equal([text], told);
        // Neither a colour, nor equal words in a new string, nor measuring other words counts as a
        // new layout.
        text.Color = Color.Black;
        text.Text = new string("Yetenek");
        text.Preferred("Başka", 100, 100);
        Ombra.Loop.Step(3);
        Assert.Single(told);
        text.Entity.Rect!.Size = new(300, 100);
        Ombra.Loop.Step(3);
        Assert.Equal([text, text], told);
    }
}
