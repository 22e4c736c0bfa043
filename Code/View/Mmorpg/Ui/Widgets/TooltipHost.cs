using System.Numerics;

namespace Velquor.View;

/// <summary>One box with a text beside a point. The game's own tooltip goes before it.</summary>
public sealed class TooltipHost : Component
{
    private const float Padding = 8;
    private const float Away = 16;

    private RectNode _canvasRt = null!;
    private GuiLabel _text = null!;
    private GuiSize _size = null!;
    private Vector2 _point;

    public bool Visible => Entity.Active;

    public static TooltipHost Create(RectNode parent, int uiLayer)
    {
        var entity = new Entity("Tooltip", parent.Entity, rect: true, uiLayer);
        var rect = entity.Rect!;
        rect.AnchorMin = rect.AnchorMax = default;
        rect.Pivot = new Vector2(0, 1);
        var ground = entity.Add<GuiImage>();
        (ground.Color, ground.Hits) = (new Color(0, 0, 0, 0.82f), false);
        var fit = entity.Add<GuiFit>();
        fit.Width = fit.Height = true;
        var stack = entity.Add<GuiStack>();
        stack.Padding = new Vector4(Padding);
        stack.ControlWidth = true;
        stack.ControlHeight = true;

        var host = entity.Add<TooltipHost>();
        host._canvasRt = parent;
        host._text = new Entity("Text", entity, rect: true).Add<GuiLabel>();
        (host._text.Size, host._text.Hits) = (18, false);
        host._size = host._text.Entity.Add<GuiSize>();
        entity.Active = false;
        return host;
    }

    /// <summary>Shows a text beside a point of the canvas, counted from its bottom left; without a text the box goes.</summary>
    public void Show(string? text, Vector2 point)
    {
        if (string.IsNullOrEmpty(text) || CQ7UIBase.s_pTooltipCtrl is { IsShowing25: true })
        {
            Hide();
            return;
        }
        _text.Text = text;
        // Only what is wider than the screen is broken into lines.
        var widest = _canvasRt.Rect.Width - 2 * Padding;
        _size.PreferredWidth = _text.PreferredWidth > widest ? widest : -1;
        Entity.Active = true;
        _point = point;
        Place();
    }

    /// <summary>Shows a text beside a point of the game's screen.</summary>
    public void ShowAtPort(string? text, float x, float y) => Show(text, PortToCanvas(_canvasRt, x, y));

    public void Hide() => Entity.Active = false;

    // The box gets its size in the layout of the frame.
    protected override void OnRectChanged() => Place();

    private void Place()
    {
        Vector2 canvas = _canvasRt.Rect.Size, box = Entity.Rect!.Rect.Size;
        var x = _point.X + Away + box.X > canvas.X ? Math.Max(0, _point.X - Away - box.X) : _point.X + Away;
        var y = _point.Y - Away - box.Y < 0 ? Math.Min(canvas.Y, _point.Y + Away + box.Y) : _point.Y - Away;
        Entity.Rect.Pos = new Vector2(x, y);
    }

    /// <summary>A point of the game's screen on a canvas, counted from its bottom left.</summary>
    public static Vector2 PortToCanvas(RectNode canvas, float x, float y)
    {
        var size = canvas.Rect.Size;
        return new Vector2(size.X * x / Screen(VirtualScreen.VirtualW), size.Y - size.Y * y / Screen(VirtualScreen.VirtualH));

        static float Screen(int length) => length < 2 ? 1 : length;
    }
}
