namespace Velquor.Tests.Engine.Gui;

/// <summary>What canvases show, on the pixels of a real window.</summary>
public class GuiPictureTests : Drawing.DrawingTest
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    private readonly GuiCanvas canvas;

    public GuiPictureTests() => canvas = new Entity("canvas", rect: true).Add<GuiCanvas>();

    private static GuiImage Box(Entity parent, RectF place, Color color)
    {
        var node = new Entity("box", parent, rect: true);
        var rect = node.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.Pos, rect.Size) = (default, default, default, place.Min, place.Size);
        var image = node.Add<GuiImage>();
        image.Color = color;
        return image;
    }

    [Fact]
    public void Later_siblings_lie_in_front_and_children_in_front_of_their_parent()
    {
        var back = Box(canvas.Entity, new RectF(10, 10, 40, 40), Red);
        Box(back.Entity, new RectF(10, 10, 10, 10), Green);
        Box(canvas.Entity, new RectF(30, 10, 40, 10), Blue);
        var shot = Shot();
        Assert.Equal([(Color32)Red, (Color32)Green, (Color32)Blue], [shot[10, 49], shot[20, 20], shot[30, 10]]);
        back.Entity.SiblingIndex = 1;
        shot = Shot();
        Assert.Equal([(Color32)Red, (Color32)Blue], [shot[49, 19], shot[50, 19]]);
    }
}
