/*
 * Checks how a vertical stack places and sizes its rows, and how a fitter then sizes the stack's
 * own node. Tests change rows or the list, run one canvas update, in which the layout happens, and
 * compare boxes counted from the list's top left corner. The numbers follow from the padding and
 * spacing that the constructor sets.
 */
namespace Velquor.Tests.Engine.Gui;

public class GuiStackTests : EngineTest
{
    private readonly RectNode list;
    private readonly GuiStack stack;

    public GuiStackTests()
    {
        var canvas = new Entity("canvas", null, rect: true).Add<GuiCanvas>();
        list = new Entity("list", canvas.Entity, rect: true).Rect!;
        list.Size = new(200, 300);
        // The padding below reads left 10, bottom 20, right 30, top 40, so a list 200 wide leaves
        // 160 for its rows.
        stack = list.Entity.Add<GuiStack>();
        (stack.Padding, stack.Spacing) = (new(10, 20, 30, 40), 5);
    }

    private RectNode Row(float least = -1, float preferred = -1, float share = -1)
    {
        var size = new Entity("row", list.Entity, rect: true).Add<GuiSize>();
        size.MinHeight = least;
        size.PreferredHeight = preferred;
        size.FlexibleHeight = share;
        return size.Entity.Rect!;
    }

    // Counted from the top left corner of the list.
    private RectF Box(RectNode row)
    {
        var (rect, place) = (row.Rect, row.Entity.LocalPosition);
        // A node's rectangle counts from its own pivot and its place from the list's pivot, so the
        // two add up; y is turned over because it grows upwards.
        return new(place.X + rect.X - list.Rect.X, list.Rect.Max.Y - place.Y - rect.Max.Y, rect.Width, rect.Height);
    }

    /// <summary>
    /// Padding and two gaps take 70 of the height. Of 300, 230 remain: 160 are preferred and the
    /// third row gets the other 70. Of 205, 135 remain, midway between the least sum of 110 and
    /// 160. Of 100, only 30 remain, so the rows keep their least heights and overflow.
    /// </summary>
    [Theory]
    [InlineData(300, 50, 100, 80)] // what all prefer, and the rest for the one with a share
    [InlineData(205, 45, 80, 10)] // halfway between the least and the preferred heights
    [InlineData(100, 40, 60, 10)] // not even the least fits
    public void Controlled_rows_share_the_height(float height, float first, float second, float third)
    {
        stack.ControlHeight = true;
        stack.ControlWidth = true;
        stack.ExpandWidth = true;
        list.Size = new(200, height);
        RectNode[] rows = [Row(40, 50), Row(60, 100), Row(10, 10, 1)];
        GuiCanvas.UpdateAll();
        Assert.Equal([new(10, 40, 160, first), new(10, 45 + first, 160, second), new(10, 50 + first + second, 160, third)], rows.Select(Box));
    }

    [Fact]
    public void Other_rows_keep_their_size_and_stand_where_the_stack_aligns_them()
    {
        RectNode[] rows = [Row(), Row(), Row(), Row()];
        foreach (var row in rows)
            row.Size = new(60, 20);
        rows[1].Entity.Active = false;
        rows[2].Entity.Get<GuiSize>()!.Ignore = true;
        stack.Align = GuiAlign.Bottom;
        GuiCanvas.UpdateAll();
        // The inactive and the ignored row take neither room nor a gap. The other two need 20 + 5
        // + 20 and end at 300 - 20 = 280, centred in the 160 units of width.
        Assert.Equal([new(60, 235, 60, 20), new(60, 260, 60, 20)], new[] { rows[0], rows[3] }.Select(Box));
        Assert.Equal(default, rows[2].Pos);

        rows[1].Entity.Active = true;
        rows[3].Entity.SiblingIndex = 0;
        rows[0].Size = new(160, 30);
        GuiCanvas.UpdateAll();
        // The order of siblings decides, not that of creation: heights 20, 30 and 20 with two gaps
        // make 80, so the first row starts at 200.
        Assert.Equal([new(60, 200, 60, 20), new(10, 225, 160, 30), new(60, 260, 60, 20)], new[] { rows[3], rows[0], rows[1] }.Select(Box));
        rows[1].Entity.Destroy();
        GuiCanvas.UpdateAll();
        Assert.Equal(new(10, 250, 160, 30), Box(rows[0]));
    }

    [Fact]
    public void A_fitter_follows_its_content_whose_height_follows_the_width()
    {
        list.AnchorMin = new(0, 1);
        list.AnchorMax = new(1, 1);
        list.Pivot = new(0.5f, 1);
        list.Size = new(-1520, 0);
        (stack.ControlHeight, stack.ControlWidth) = (true, true);
        list.Entity.Add<GuiFit>().Height = true;
        var text = new Entity("text", list.Entity, rect: true).Add<Paragraph>();
        var told = list.Entity.Add<Listener>();
        GuiCanvas.UpdateAll();
        // The canvas is 1920 wide, so 360 are left for 1200 units of text.
        Assert.Equal((new RectF(10, 40, 360, 40), 100), (Box(text.Entity.Rect!), list.Rect.Height));
        // The listener hears of the rectangle once, with its final size; no height from between
        // the steps of the layout gets out.
        Assert.Equal([new(400, 100)], told.Sizes);

        list.Size = new(-1760, 0);
        GuiCanvas.UpdateAll();
        Assert.Equal((new RectF(10, 40, 120, 100), 160), (Box(text.Entity.Rect!), list.Rect.Height));
        text.Length = 100;
        // Length is a plain field, so the layout learns of the new value only through this call.
        text.Dirty();
        GuiCanvas.UpdateAll();
        Assert.Equal((new RectF(10, 40, 100, 10), 70), (Box(text.Entity.Rect!), list.Rect.Height));
    }

    public sealed class Paragraph : GuiGraphic
    {
        internal float Length = 1200;

        /// <summary>
        /// Without a width the text asks for one line. Otherwise it wraps: 1200 units in 360 make
        /// 3.3, rounded up to 4 lines of 10.
        /// </summary>
        internal override Vector2 SizeWanted(float width) =>
            width <= 0 ? new(Length, 10) : new(Math.Min(width, Length), MathF.Ceiling(Length / width) * 10);
    }

    public sealed class Listener : Component
    {
        internal List<Vector2> Sizes { get; } = [];

        protected override void OnRectChanged() => Sizes.Add(Entity.Rect!.Rect.Size);
    }
}
