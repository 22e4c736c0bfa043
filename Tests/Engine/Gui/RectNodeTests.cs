/*
 * Checks the arithmetic that turns anchors, pivot, position and size of a node into a place and a
 * rectangle, and back. Nearly all tests use the small parent and child from the constructor,
 * without a canvas and without running a frame, so results must be right as soon as a value is
 * set. World coordinates serve as screen points here.
 */
namespace Velquor.Tests.Engine.Gui;

public class RectNodeTests : EngineTest
{
    // A parent of 200 x 100 whose pivot is its lower left corner.
    private readonly RectNode parent, child;

    public RectNodeTests()
    {
        parent = new Entity("parent", null, rect: true).Rect!;
        parent.Pivot = Vector2.Zero;
        parent.Size = new(200, 100);
        child = new Entity("child", parent.Entity, rect: true).Rect!;
    }

    /// <summary>
    /// The size is added to the span between the anchors: 200 - 20 = 180 in the first case, 21 *
    /// 200 = 4200 in the last. The place is the pivot's share of that span plus the position, so
    /// the last gives -2000 + 0.5 * 4200 = 100.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 0, 0, -20, -10, 100, 50, 180, 90)] // fills the parent but for a border
    [InlineData(0, 1, 0, 1, 0, 1, 10, -20, 30, 40, 10, 80, 30, 40)] // from the top left corner
    [InlineData(1, 0.5f, 1, 0.5f, 1, 0.5f, -5, 0, 10, 10, 195, 50, 10, 10)] // at the right edge
    [InlineData(-10, 0, 11, 1, 0.5f, 0, 0, 0, 0, 0, 100, 0, 4200, 100)] // anchors far outside
    public void Place_and_size_follow_anchors_pivot_and_numbers(float minX, float minY, float maxX, float maxY, float pivotX, float pivotY,
        float x, float y, float width, float height, float placeX, float placeY, float wide, float high)
    {
        child.AnchorMin = new(minX, minY);
        child.AnchorMax = new(maxX, maxY);
        child.Pivot = new(pivotX, pivotY);
        (child.Pos, child.Size) = (new(x, y), new(width, height));
        Assert.Equal(new Vector3(placeX, placeY, 0), child.Entity.LocalPosition);
        Assert.Equal(new RectF(-wide * pivotX, -high * pivotY, wide, high), child.Rect);
    }

    [Fact]
    public void An_offset_moves_one_edge_only()
    {
        child.OffsetMin = new(-30, -30);
        child.OffsetMax = new(10, 20);
        Assert.Equal(new Vector2(-30, -30), child.OffsetMin);
        // The size is the distance between the offsets, 10 + 30 by 20 + 30, and the position is
        // the point between them that the pivot marks, here the middle.
        Assert.Equal((new Vector2(40, 50), new Vector2(-10, -5)), (child.Size, child.Pos));
    }

    // Window layouts place a node by a box that counts from the window's top left corner, in whole units; it keeps its anchor unless it is stretched.
    [Theory]
    [InlineData(0, 1, 0, 1, 0, 1, 10.5f, 10, 0, 1)]
    [InlineData(0, 1, 0, 1, 0, 1, 11.5f, 12, 0, 1)]
    [InlineData(0, 0, 1, 1, 0.5f, 0.5f, 20, 20, 0, 1)]
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 20, 20, 0.5f, 0.5f)]
    public void A_node_can_be_put_at_a_box_of_its_window(float minX, float minY, float maxX, float maxY, float pivotX, float pivotY, float x, float left, float anchorX, float anchorY)
    {
        var window = new Entity("window", null, rect: true).Rect!;
        (window.Size, window.Entity.LocalScale) = (new(400, 300), new(0.5f));
        parent.Entity.SetParent(window.Entity);
        child.AnchorMin = new(minX, minY);
        child.AnchorMax = new(maxX, maxY);
        child.Pivot = new(pivotX, pivotY);

        Vector2 topLeft = At(x, 30), bottomRight = At(x + 40, 50);
        // The size of a stretched node only adds to its parent's, so the anchors have to meet in
        // one point before a plain size can be set.
        if (child.AnchorMin != child.AnchorMax)
            child.AnchorMin = child.AnchorMax = new(0, 1);
        var size = Round(new(bottomRight.X - topLeft.X, topLeft.Y - bottomRight.Y));
        child.Size = size;
        // Goes from the box's lower left corner to its pivot, then takes off the point of the
        // parent where the anchor lies. It needs the size and the anchors set above.
        child.Pos = Round(new Vector2(topLeft.X, bottomRight.Y) + size * child.Pivot - parent.Rect.Min - parent.Rect.Size * child.AnchorMin);

        var corners = new Vector3[4];
        child.Corners(corners);
        Assert.True(GuiMath.ScreenToLocal(window, new(corners[1].X, corners[1].Y), out var corner));
        // Corner 1 is the upper left one. The box must come back in window units, although the
        // window is scaled by half.
        Assert.Equal(new Vector2(left, 30), new Vector2(corner.X - window.Rect.X, window.Rect.Max.Y - corner.Y));
        Assert.Equal((new Vector2(40, 20), new Vector2(anchorX, anchorY)), (child.Rect.Size, child.AnchorMin));

        Vector2 At(float right, float down)
        {
            var world = Vector3.Transform(new Vector3(window.Rect.X + right, window.Rect.Max.Y - down, 0), window.Entity.ToWorld);
            Assert.True(GuiMath.ScreenToLocal(parent, new(world.X, world.Y), out var point));
            return point;
        }

        // MathF.Round takes halves to the even neighbour, so the cases at 10.5 and 11.5 end at 10
        // and 12.
        static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));
    }

    [Fact]
    public void A_change_above_shows_at_once_below_even_while_all_is_off()
    {
        parent.Entity.Active = false;
        child.Fill();
        var grandchild = new Entity("grandchild", child.Entity, rect: true).Rect!;
        grandchild.AnchorMin = Vector2.One;
        grandchild.AnchorMax = Vector2.One;
        grandchild.Pos = Vector2.Zero;
        // The grandchild hangs on the upper right corner of a child that fills its parent, so its
        // position shows the parent's size directly.
        Assert.Equal(new Vector3(200, 100, 0), grandchild.Entity.Position);
        parent.Size = new(300, 50);
        Assert.Equal(new Vector3(300, 50, 0), grandchild.Entity.Position);
        parent.Entity.LocalPosition = new(10, 0, 0);
        Assert.Equal(new Vector2(10, 0), parent.Pos);
        parent.Entity.LocalScale = new(-1, 1, 1);

        var corners = new Vector3[4];
        child.Corners(corners);
        // The corners keep their order in the node's own terms. Mirrored about x = 10, the lower
        // left one is now on the right and the width of 300 reaches to -290.
        Assert.Equal([new(10, 0, 0), new(10, 50, 0), new(-290, 50, 0), new(-290, 0, 0)], corners);
        Assert.True(GuiMath.ScreenToLocal(child, new(-140, 25), out var middle));
        Assert.Equal(Vector2.Zero, middle);
        // A width of zero cannot be mapped back to local units, so no point counts as inside.
        parent.Entity.LocalScale = new(0, 1, 1);
        Assert.False(GuiMath.Contains(child, new(10, 10)));
    }
}
