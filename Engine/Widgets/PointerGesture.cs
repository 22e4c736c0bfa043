namespace Ombra;

/// <summary>What one button of the mouse, or one finger, does from its press to its release.</summary>
internal sealed class PointerGesture(GuiEvents events, PointerButton button)
{
    private readonly PointerEvent e = new() { Button = button };
    private readonly LastPress last = new(events);

    // What the pointer is over, with everything around it.
    private readonly List<Entity> inside = new(16);

    // What gets the click.
    private Entity? clickable;

    internal bool Held { get; private set; }

    /// <summary>
    /// Whether the last press was for nobody: the second one of a double click, on another window than the first, or on what stands now where a
    /// control was; or one on what has just come to mean something else, or where something has just gone by itself.
    /// </summary>
    internal bool Stray { get; private set; }

    internal int Pointer => e.Pointer;

    /// <summary>What it does, or did last.</summary>
    internal PointerEvent Event => e;

    /// <summary>What it drags now.</summary>
    internal Entity? Drags => Held && e.Dragging ? e.Dragged : null;

    private float Tolerance => e.IsFinger ? Feel.FingerPixels : events.DragPixels;

    /// <summary>Whether a press there would be for nobody now.</summary>
    internal bool Misses(Vector2 at, Entity? hit)
    {
        if (GuiRenewal.HappenedTo(hit, events.Seen - events.ClickTime) || events.IsVacated(at))
            return true;
        return IsSecond(at) && last.IsElsewhere(hit, Tolerance);
    }

    /// <summary>What a press there would stop.</summary>
    internal static Entity? Gliding(Entity? hit)
    {
        for (var around = Handlers.Nearest<IGlide>(hit); around is not null; around = Handlers.Nearest<IGlide>(around.Parent))
        {
            if (around.Get<IGlide>()!.Glides(hit!))
                return around;
        }
        return null;
    }

    internal void Appear(Vector2 at) => e.Position = at;

    /// <summary>The pointer is here now, over this.</summary>
    internal void Move(Vector2 to, Entity? hit)
    {
        e.Delta = to - e.Position;
        e.Position = to;
        e.Hit = hit;
        if (Held)
            Drag();
    }

    /// <summary>Tells what the pointer left, entered, and moved over.</summary>
    internal void Hover()
    {
        for (var i = 0; i < inside.Count; i++)
        {
            var left = inside[i];
            if (left.ActiveInTree && e.Hit is { ActiveInTree: true } hit && hit.IsUnder(left))
                continue;
            inside.RemoveAt(i--);
            Handlers.Tell<IPointerExit, PointerEvent>(left, e, static (h, e) => h.OnPointerExit(e));
        }
        for (var around = e.Hit; around is { ActiveInTree: true }; around = around.Parent)
        {
            if (inside.Contains(around))
                continue;
            inside.Add(around);
            Handlers.Tell<IPointerEnter, PointerEvent>(around, e, static (h, e) => h.OnPointerEnter(e));
        }
        if (e.Delta != default)
            Handlers.Tell<IPointerMove, PointerEvent>(Handlers.Nearest<IPointerMove>(e.Hit), e, static (h, e) => h.OnPointerMove(e));
    }

    internal void Leave()
    {
        e.Hit = null;
        Hover();
    }

    internal void Roll(float notches)
    {
        e.Scroll = notches;
        Handlers.Tell<IScroll, PointerEvent>(Handlers.Nearest<IScroll>(e.Hit), e, static (h, e) => h.OnScroll(e));
        e.Scroll = 0;
    }

    internal void Press(int pointer)
    {
        (Held, e.Pointer, e.Canceled) = (true, pointer, false);
        Stray = Misses(e.Position, e.Hit) || (e.IsFinger ? events.FingerMisses(e.Position, e.Hit) : events.IsRenewed(e.Position, e.Hit));
        if (Stray)
        {
            (e.Clicks, clickable) = (0, null);
            return;
        }
        var glides = Gliding(e.Hit);
        var meant = glides is null ? e.Hit : null;
        var takes = Handlers.Nearest<IPointerClick>(meant);
        e.Clicks = IsSecond(e.Position) && e.Clicks > 0 && ReferenceEquals(takes, clickable) ? e.Clicks + 1 : 1;
        last.Begin(e.Hit, meant);
        clickable = takes;
        (e.PressPosition, e.PressFrame, e.Owner) = (e.Position, Clock.Frame, e.Hit);
        e.Click = true;
        e.Threshold = Tolerance;
        var presses = Handlers.Nearest<IPointerDown>(meant);
        if (events.IsDragged(presses, pointer))
            presses = null;
        (e.Pressed, e.Dragged) = (presses ?? takes, glides ?? Handlers.Nearest<IDrag>(e.Hit));
        // Who turns the view with the right button meanwhile goes on typing.
        if (button == PointerButton.Left)
            events.SelectPressed(Handlers.Nearest<GuiSelectable>(meant));
        Handlers.Tell<IPointerDown, PointerEvent>(presses, e, static (h, e) => h.OnPointerDown(e));
        Handlers.Tell<IDragInit, PointerEvent>(e.Dragged, e, static (h, e) => h.OnDragInit(e));
    }

    internal void Release()
    {
        Held = false;
        if (GuiRenewal.HappenedTo(clickable, last.At))
            clickable = null; // it meant something else when it was pressed
        if (!Stray)
            last.End(e.Dragging);
        Handlers.Tell<IPointerUp, PointerEvent>(e.Pressed, e, static (h, e) => h.OnPointerUp(e));
        // A finger that lifts a little beside what it pressed has tapped that all the same.
        if (e.Click && clickable is not null && (e.IsFinger && !IsFar(e.Position) || ReferenceEquals(clickable, Handlers.Nearest<IPointerClick>(e.Hit))))
        {
            Handlers.Tell<IPointerClick, PointerEvent>(clickable, e, static (h, e) => h.OnPointerClick(e));
        }
        else
        {
            e.Clicks = 0;
            if (e.Dragging)
                Handlers.Tell<IDrop, PointerEvent>(Handlers.Nearest<IDrop>(e.Hit), e, static (h, e) => h.OnDrop(e));
        }
        if (e.Dragging)
            Handlers.Tell<IDragEnd, PointerEvent>(e.Dragged, e, static (h, e) => h.OnDragEnd(e));
        e.Pressed = null;
        e.Dragged = null;
        e.Dragging = false;
        e.Click = false;
    }

    /// <summary>Ends the gesture as if the pointer was let go over nothing.</summary>
    internal void Cancel()
    {
        if (!Held)
            return;
        (e.Click, e.Hit, e.Canceled) = (false, null, true);
        Release();
    }

    private bool IsFar(Vector2 at) => Vector2.Distance(at, e.PressPosition) > Tolerance;

    private bool IsSecond(Vector2 at) =>
        events.Seen - last.At <= events.ClickTime && Vector2.Distance(at, e.PressPosition) <= (e.IsFinger ? Feel.SecondTapPixels : Tolerance);

    private void Drag()
    {
        // What was off meanwhile gets nothing more, even if it is on again.
        if (e.Pressed is { ActiveInTree: false })
            (e.Pressed, clickable) = (null, null);
        if (e.Dragged is { ActiveInTree: false })
            (e.Dragged, e.Dragging) = (null, false);
        if (e.Dragged is null || e.Delta == default)
            return;
        if (!e.Dragging)
        {
            if (Vector2.Distance(e.Position, e.PressPosition) <= e.Threshold)
                return;
            e.Click = false;
            if (events.IsDragged(e.Dragged, e.Pointer))
            {
                e.Dragged = null;
                return;
            }
            e.Dragging = true;
            e.Delta = e.Position - e.PressPosition; // what is dragged makes up for the way until now
            if (!ReferenceEquals(e.Dragged, e.Pressed))
                LetGo();
            Handlers.Tell<IDragBegin, PointerEvent>(e.Dragged, e, static (h, e) => h.OnDragBegin(e));
        }
        Handlers.Tell<IDrag, PointerEvent>(e.Dragged, e, static (h, e) => h.OnDrag(e));
    }

    // Something around what was pressed is dragged.
    private void LetGo()
    {
        e.Click = false;
        Handlers.Tell<IPointerUp, PointerEvent>(e.Pressed, e, static (h, e) => h.OnPointerUp(e));
        e.Pressed = null;
    }
}
