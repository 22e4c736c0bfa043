/*
 * Checks which graphics a touch at a screen point finds, and in what order. Each test builds a
 * small tree of boxes below one canvas, changes it step by step and compares the names found at
 * chosen points, the frontmost first. The canvases are updated before each question, so a test can
 * change a node and ask again at once.
 */
namespace Velquor.Tests.Engine.Gui;

public class GuiHitsTests : EngineTest
{
    private readonly GuiCanvas canvas;

    public GuiHitsTests()
    {
        canvas = new Entity("canvas", null, rect: true).Add<GuiCanvas>();
        canvas.Entity.Add<GuiHits>();
    }

    // Places count from the lower left corner of the parent.
    private static GuiImage Box(string name, Entity parent, float x, float y, float width, float height)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = default;
        rect.Pos = new(x, y);
        rect.Size = new(width, height);
        return rect.Entity.Add<GuiImage>();
    }

    private static string At(float x, float y)
    {
        GuiCanvas.UpdateAll();
        var found = new List<GuiGraphic>();
        GuiFrame.Current.Touched(new(x, y), found);
        return string.Join(' ', found.Select(static g => g.Name));
    }

    [Fact]
    public void What_was_drawn_last_is_touched_first()
    {
        var back = Box("back", canvas.Entity, 0, 0, 100, 100);
        Box("child", back.Entity, 10, 10, 50, 50).Color = default;
        var window = Box("window", canvas.Entity, 20, 20, 50, 50).Entity;
        window.Add<GuiCanvas>();
        Box("front", canvas.Entity, 0, 0, 100, 100);
        Box("label", canvas.Entity, 0, 0, 100, 100).Hits = false;
        Assert.Equal("front child back", At(30, 30));
        window.Add<GuiHits>();
        Assert.Equal("front window child back", At(30, 30));
        // Until here the window's canvas took its turn among its siblings, behind front; an order
        // of its own lifts it before them.
        window.Get<GuiCanvas>()!.OwnOrder = true;
        Assert.Equal("window front child back", At(30, 30));
        back.Entity.Active = false;
        Assert.Equal("front", At(90, 90));
        // Mirrored about its pivot at x = 20, the window now reaches from -30 to 20. So 0 hits it,
        // yet -1 finds nothing although the rectangle goes on there.
        window.LocalScale = new(-1, 1, 1);
        Assert.Equal("window front", At(0, 30));
        Assert.Equal("", At(-1, 30));
    }

    [Fact]
    public void A_node_that_changes_its_canvas_leaves_the_old_one()
    {
        var other = Box("other", canvas.Entity, 0, 0, 100, 100).Entity;
        other.Add<GuiCanvas>();
        other.Add<GuiHits>();
        var node = Box("node", canvas.Entity, 0, 0, 50, 50).Entity;
        Assert.Equal("node other", At(10, 10));
        // Under either parent the node lies in front of other, as its child or as a later sibling,
        // so no name may get lost or be listed twice.
        foreach (var parent in new[] { other, canvas.Entity, other })
        {
            node.SetParent(parent);
            Assert.Equal("node other", At(10, 10));
        }
    }

    [Fact]
    public void What_moves_or_grows_is_found_where_it_now_is()
    {
        var window = Box("window", canvas.Entity, 0, 0, 50, 50).Entity;
        var box = Box("box", window, 0, 0, 20, 20);
        Assert.Equal("box window", At(10, 10));
        box.Entity.Rect!.Pos = new(100, 0);
        Assert.Equal("box", At(110, 10));
        box.HitInset = new(0, 0, -100, 0);
        Assert.Equal("box", At(210, 10));
        // Scaling doubles place, size and inset alike: the box now reaches from 200 to 200 + 2 *
        // (20 + 100) = 440.
        window.LocalScale = new(2);
        Assert.Equal("box", At(430, 10));
        (box.Entity.Rect.AnchorMax, window.Rect!.Size) = (new(0, 1), new(50, 500));
        // Stretched over the window's height, the box is 500 + 20 units high, which is 1040 on the
        // screen.
        Assert.Equal("box", At(210, 900));
    }

    [Fact]
    public void Enlarged_neighbours_are_touched_up_to_their_insets()
    {
        Box("left", canvas.Entity, 50, 50, 20, 20).HitInset = new(-12, -12, -5, -12);
        Box("right", canvas.Entity, 80, 50, 20, 20).HitInset = new(-5, -12, -12, -12);
        // Left ends at 70 + 5 and right begins at 80 - 5, both 75. Lower and left edges belong to
        // a box, upper and right ones do not, so 75 goes to right alone.
        Assert.Equal(["left", "left", "right", "right"], [At(38, 60), At(74.9f, 81), At(75, 60), At(111, 38)]);
        Assert.Equal(["", "", ""], [At(37, 60), At(112, 60), At(60, 82)]);
    }

    [Fact]
    public void Masks_groups_and_filters_keep_touches_out()
    {
        var mask = Box("mask", canvas.Entity, 0, 0, 100, 100).Entity.Add<GuiRectMask>();
        mask.Padding = new(0, 0, 30, 0);
        var inside = Box("inside", mask.Entity, 50, 0, 200, 100);
        // The padding moves the mask's right edge in to 70. That cuts the child at 80, but not the
        // graphic of the mask's own node.
        Assert.Equal(["inside mask", "mask", ""], [At(60, 50), At(80, 50), At(120, 50)]);
        var own = inside.Entity.Add<GuiCanvas>();
        inside.Entity.Add<GuiHits>();
        own.OwnOrder = true;
        Assert.Equal("inside", At(120, 50));
        var group = mask.Entity.Add<GuiGroup>();
        group.BlocksHits = false;
        Assert.Equal("", At(60, 50));
        group.Enabled = false;
        inside.Entity.Add<UpperHalf>();
        Assert.Equal(["mask", "inside mask"], [At(60, 40), At(60, 60)]);
    }

    public sealed class UpperHalf : Component, IHitFilter
    {
        public bool Accepts(Vector2 pixel) => pixel.Y > 50;
    }
}
