namespace Velquor.Tests.Engine.Widgets;

/// <summary>A canvas of 1920 x 1080 that takes touches, and a mouse to play with it.</summary>
public abstract class WidgetTest : EngineTest
{
    private MouseState mouse;

    protected WidgetTest()
    {
        new Entity("events").Add<GuiEvents>();
        Canvas = new Entity("canvas", rect: true);
        Canvas.Add<GuiCanvas>();
        Canvas.Add<GuiHits>();
    }

    protected Entity Canvas { get; }

    /// <summary>A picture whose lower left corner stands at this place of its parent.</summary>
    protected static Entity Box(string name, Entity parent, float x, float y, float width, float height)
    {
        var rect = new Entity(name, parent, rect: true).Rect!;
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = default;
        rect.Pos = new(x, y);
        rect.Size = new(width, height);
        rect.Entity.Add<GuiImage>();
        return rect.Entity;
    }

    protected void Point(float x, float y) => Play(mouse with { Position = new(x, y) });

    /// <summary>Holds these buttons and no others.</summary>
    protected void Hold(bool left = false, bool right = false) => Play(mouse with { Left = left, Right = right });

    protected void Click()
    {
        Hold(left: true);
        Hold();
    }

    protected void Roll(float notches)
    {
        Play(mouse with { Scroll = new(0, notches * 120) });
        mouse.Scroll = default;
    }

    private void Play(MouseState state)
    {
        mouse = state;
        Input.Queue(Mouse.Current!, mouse);
        Ombra.Loop.Step();
    }
}
