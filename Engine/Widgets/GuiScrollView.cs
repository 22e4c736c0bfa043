namespace Ombra;

/// <summary>Moves its content behind a viewport, by dragging, by the wheel and by a scroll bar.</summary>
public sealed partial class GuiScrollView : Component, IGlide, IDragBegin, IDragEnd, IScroll
{
    // What drags the content, and where that and the content were when it began.
    private PointerEvent? drag;
    private Vector2 grip, start;

    // Units a second, learnt from where the content was in the last frame.
    private Vector2 speed, before;

    // The view that has moved this one last.
    private GuiScrollView? leader;

    /// <summary><see cref="Place"/> changed, for whatever reason.</summary>
    public Signal<Vector2> Changed { get; } = new();

    /// <summary>What the content is seen through; without one, the view itself.</summary>
    [Stored] public RectNode? Viewport { get; set; }

    [Stored] public RectNode? Content { get; set; }
    [Stored] public bool Horizontal { get; set; }
    [Stored] public bool Vertical { get; set; } = true;

    /// <summary>The content never leaves its ends, not even while it is dragged.</summary>
    [Stored] public bool Clamped { get; set; } = true;

    /// <summary>The content goes on for a while after it was let go.</summary>
    [Stored] public bool Inertia { get; set; } = true;

    /// <summary>The units of a line. A notch of the wheel moves the content by <see cref="Feel.WheelLines"/>.</summary>
    [Stored] public float Sensitivity { get; set; } = 15;

    /// <summary>Moves with the content and moves it; sideways when the view does not scroll up and down.</summary>
    [Stored] public GuiScrollBar? Bar { get; set; }

    /// <summary>What is shown, from 0 to 1; y 0 is the bottom, 1 the top. Content that fits stands at the top left.</summary>
    public Vector2 Place
    {
        get => Measure().Place;
        set
        {
            speed = default;
            MoveTo(new Vector2(value.X, 1 - value.Y) * Measure().Hidden);
        }
    }

    /// <summary>Stands where another view of the same content does. As long as that one glides, a press here stops both.</summary>
    public void Follow(GuiScrollView other)
    {
        Place = other.Place;
        leader = other;
    }

    public bool Glides(Entity part) => (!IsSlow || leader is { Alive: true, IsSlow: false }) && !(Bar && part.IsUnder(Bar.Entity));

    public void OnDragInit(PointerEvent e)
    {
        speed = default;
        leader?.speed = default;
    }

    public void OnDragBegin(PointerEvent e)
    {
        if (drag is not null || e.Button != PointerButton.Left || !TryPoint(e.PressPosition, out grip))
            return;
        drag = e;
        start = before = Measure().Shift;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!ReferenceEquals(drag, e) || !TryPoint(e.Position, out var point))
            return;
        var wanted = start + new Vector2(grip.X - point.X, point.Y - grip.Y);
        var inside = Measure().Inside(wanted);
        MoveTo(Clamped ? inside : (inside + wanted) / 2);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (ReferenceEquals(drag, e))
            drag = null;
    }

    public void OnScroll(PointerEvent e)
    {
        var by = -e.Scroll * Sensitivity * Feel.WheelLines;
        var room = Measure();
        speed = default;
        MoveTo(room.Inside(room.Shift + (Vertical ? new Vector2(0, by) : new Vector2(by, 0))));
    }

    protected override void OnLateUpdate()
    {
        ObeyBar();
        var time = Math.Clamp(Clock.RealDelta, 0.001f, 0.1f);
        var room = Measure();
        if (drag is not null)
            speed = Vector2.Lerp(speed, (room.Shift - before) / time, MathF.Min(1, time * Feel.ScrollLearning));
        else
            Coast(room, time);
        before = Measure().Shift;
        Tell();
    }

    protected override void OnDisable()
    {
        drag = null;
        speed = default;
    }

    // So slow that it stands still. Most views do, and need no measuring.
    private bool IsSlow => speed == default || speed.Length() * MathF.Abs(Entity.WorldScale.Y) <= Feel.SlowestScroll;

    private void Coast(in Room room, float time)
    {
        speed = Inertia && !IsSlow ? speed * MathF.Pow(Feel.Inertia, time) : default;
        var wanted = room.Shift + speed * time;
        var inside = room.Inside(wanted);
        if (inside != wanted)
            speed = default;
        MoveTo(Clamped ? inside : Vector2.Lerp(wanted, inside, MathF.Min(1, time * Feel.ScrollReturn)));
    }
}
