/*
 * Checks where canvases and their nodes lie in the window and in which order they are drawn,
 * without drawing a picture. Each test starts with one root canvas in a window of 1920 by 1080,
 * builds nodes below it with Node or Inner, and reads places with Corner or the order with Drawn.
 * Changes to the window, the camera or the parents are followed by GuiCanvas.UpdateAll where the
 * test needs the canvases laid out anew.
 */
namespace Velquor.Tests.Engine.Gui;

public class GuiCanvasTests : EngineTest
{
    private readonly GuiCanvas canvas;

    public GuiCanvasTests() => canvas = new Entity("canvas", null, rect: true).Add<GuiCanvas>();

    private static Entity Node(Entity parent, Vector2 anchor, Vector2 pivot, Vector2 pos, Vector2 size)
    {
        // Both anchors are the same point, so Size is the size itself and does not depend on the
        // parent. Pos leads from the anchor to the pivot.
        var rect = new Entity("node", parent, rect: true).Rect!;
        rect.AnchorMin = anchor;
        rect.AnchorMax = anchor;
        rect.Pivot = pivot;
        rect.Pos = pos;
        rect.Size = size;
        return rect.Entity;
    }

    private static GuiCanvas Inner(Entity parent, string name, int? order = null)
    {
        // Without an order the canvas gets 99 but no right to use it. Below another canvas that
        // number must have no effect; the image gives the canvas something to draw.
        var inner = new Entity(name, parent, rect: true).Add<GuiCanvas>();
        (inner.OwnOrder, inner.Order) = (order is not null, order ?? 99);
        inner.Entity.Add<GuiImage>();
        return inner;
    }

    [Theory]
    [InlineData(1920, 1080, 1, 1920, 1080)]
    [InlineData(1280, 540, 2 / 3f, 1920, 810)]
    public void A_root_canvas_covers_its_pixels_in_units_of_its_scaler(int width, int height, float factor, float unitsWide, float unitsHigh)
    {
        canvas.Entity.Add<LeastHeight>();
        AppWindow.Resize(width, height);
        GuiCanvas.UpdateAll();
        // For a height of 540 the scaler counts 720, and 720 / 1080 is 2/3. The window is then
        // 1280 / (2/3) = 1920 units wide and 540 / (2/3) = 810 high, while corner 2, the upper
        // right, stays in pixels.
        Assert.Equal(factor, canvas.ScaleFactor, 1e-6);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), canvas.Entity.Rect!.Rect.Size);
        Assert.Equal(new Vector3(width, height, 0), Corner(canvas.Entity, 2));
        // A window without height gives nothing to lay out, so the canvas must keep its last size.
        AppWindow.Resize(width, 0);
        GuiCanvas.UpdateAll();
        Assert.Equal(new Vector2(unitsWide, unitsHigh), canvas.Entity.Rect!.Rect.Size);
    }

    [Fact]
    public void A_canvas_with_a_camera_lies_on_the_part_of_the_window_that_this_one_shows()
    {
        AppWindow.Resize(2400, 1080);
        canvas.Camera = new Entity("camera").Add<Camera>();
        canvas.Camera.View = new RectF(0.2f, 0, 0.6f, 1);
        GuiCanvas.UpdateAll();
        // 0.2 of 2400 is 480, and 0.6 more ends at 1920. Once the camera is destroyed, the canvas
        // takes the whole window again.
        Assert.Equal([new(480, 0, 0), new(1920, 1080, 0)], new[] { Corner(canvas.Entity, 0), Corner(canvas.Entity, 2) });
        canvas.Camera.Entity.Destroy();
        GuiCanvas.UpdateAll();
        Assert.Equal(new Vector3(2400, 1080, 0), Corner(canvas.Entity, 2));
    }

    [Fact]
    public void World_units_below_a_canvas_are_window_pixels_counted_from_the_bottom_left()
    {
        var topLeft = new Vector2(0, 1);
        var window = Node(canvas.Entity, topLeft, topLeft, new(100, -50), new(400, 300));
        var child = Node(window, topLeft, topLeft, new(10, -20), new(30, 30));
        Assert.Equal(new Vector3(110, 1080 - 70, 0), Corner(child, 1));
        // The odd size and the half position cancel out: 25.5 - 31 / 2 = 10 on the left and 25.5 -
        // 11 / 2 = 20 from the top, so the edges fall on whole pixels.
        var centred = Node(canvas.Entity, topLeft, new(0.5f), new(25.5f, -25.5f), new(31, 11));
        Assert.Equal([new(10, 1080 - 20, 0), new(41, 1080 - 31, 0)], new[] { Corner(centred, 1), Corner(centred, 3) });

        // A drag in pixels is one in units of the node, whatever stands above the canvas.
        canvas.Entity.SetParent(new Entity("elsewhere") { LocalPosition = new(500, 500, 0) });
        Assert.True(GuiMath.ScreenToLocal(window.Rect!, new(200, 300), out var from));
        Assert.True(GuiMath.ScreenToLocal(window.Rect!, new(200, 410), out var to));
        Assert.Equal(new Vector2(0, 110), to - from);
    }

    [Fact]
    public void A_canvas_stands_on_the_window_or_in_the_canvas_around_it()
    {
        var layer = Node(canvas.Entity, default, default, new(100, 50), new(400, 300));
        var made = new Entity("made", null, rect: true).Add<GuiCanvas>();
        Assert.Equal(new Vector3(1920, 1080, 0), Corner(made.Entity, 2));
        made.Entity.SetParent(layer);
        made.Entity.Rect!.Pos = default;
        made.Entity.Rect.Size = new(20, 10);
        made.Entity.LocalScale = Vector3.One;
        // The layer begins at (100, 50) and its middle is (200, 150) further. The canvas is
        // centred there, so half its own size, (10, 5), leads to its upper right corner.
        Assert.Equal(new Vector3(100 + 200 + 10, 50 + 150 + 5, 0), Corner(made.Entity, 2));
        var group = Node(canvas.Entity, default, default, default, default);
        made.Entity.SetParent(group);
        // The canvas itself is not touched here, only the group above it. It must still notice
        // that no canvas is around it any more and cover the window again.
        group.SetParent(null);
        GuiCanvas.UpdateAll();
        Assert.Equal(new Vector3(1920, 1080, 0), Corner(made.Entity, 2));
        // Without the component the rect is an ordinary one, and its own Size counts again.
        made.Destroy();
        made.Entity.Rect.Size = new(30, 10);
        Assert.Equal(30, made.Entity.Rect.Rect.Width);
        group.SetParent(layer);
        GuiCanvas.UpdateAll();
        Assert.Equal(100, group.Position.X);
    }

    [Fact]
    public void Canvases_are_drawn_by_their_number_and_those_without_an_own_one_in_their_place()
    {
        canvas.Order = 100;
        canvas.Entity.Add<GuiImage>();
        Inner(canvas.Entity, "window");
        var card = Inner(canvas.Entity, "card", 30500);
        Inner(card.Entity, "button");
        Node(canvas.Entity, default, default, default, new(10)).Add<GuiImage>();
        var aim = Inner(new Entity("aim", null, rect: true), "aim");
        aim.Order = 30000;
        Inner(new Entity("back", null, rect: true), "back").Order = -1;
        // The root canvas appears twice, because window has no own number and is drawn in its
        // place between two images of the root. Card leaves that place for its 30500 and takes
        // button along. Aim has no canvas above it, so its number counts without OwnOrder.
        Assert.Equal("back canvas window canvas aim card button", Drawn());
        aim.Order = 30600;
        card.Entity.Active = false;
        Assert.Equal("back canvas window canvas aim", Drawn());
        card.Entity.Active = true;
        // An alpha of 0 hides everything below the canvas, even card, which has its own number.
        canvas.Entity.Add<GuiGroup>().Alpha = 0;
        Assert.Equal("back aim", Drawn());
    }

    private static string Drawn()
    {
        // The list is only up to date after the update. A canvas appears in it once for each piece
        // that is drawn.
        GuiCanvas.UpdateAll();
        return string.Join(' ', GuiFrame.Current.Canvases.Select(static c => c.Canvas.Name));
    }

    private static Vector3 Corner(Entity node, int which)
    {
        var corners = new Vector3[4];
        node.Rect!.Corners(corners);
        return corners[which];
    }

    // Below 720 pixels the picture gets smaller no more.
    public sealed class LeastHeight : GuiScaler
    {
        public override float Factor() => Math.Max(Graphics.Height, 720) / 1080f;
    }
}
