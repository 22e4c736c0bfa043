namespace Ombra;

/// <summary>Moves its content behind a viewport, by dragging, by the wheel and by a scroll bar.</summary>
public sealed class GuiScrollView : Component, IDragInit, IDragBegin, IDrag, IDragEnd, IScroll
{
    public Signal<Vector2> Changed { get; } = new();

    [Stored] public RectNode? Viewport { get; set; }
    [Stored] public RectNode? Content { get; set; }
    [Stored] public bool Horizontal { get; set; }
    [Stored] public bool Vertical { get; set; } = true;

    /// <summary>The content never leaves its ends, not even while it is dragged.</summary>
    [Stored] public bool Clamped { get; set; } = true;

    /// <summary>The content goes on for a while after it was let go.</summary>
    [Stored] public bool Inertia { get; set; } = true;

    /// <summary>How far a notch of the wheel goes.</summary>
    [Stored] public float Sensitivity { get; set; } = 1;

    [Stored] public GuiScrollBar? Bar { get; set; }

    /// <summary>What is shown, from 0 to 1; y 0 is the bottom, 1 the top.</summary>
    public Vector2 Place { get; set; } = Vector2.One;

    public void OnDragInit(PointerEvent e) { }

    public void OnDragBegin(PointerEvent e) { }

    public void OnDrag(PointerEvent e) { }

    public void OnDragEnd(PointerEvent e) { }

    public void OnScroll(PointerEvent e) { }
}
