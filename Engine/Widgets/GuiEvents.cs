using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Turns what pointers do into gestures for the components under them. The one enabled last is <see cref="Current"/>.</summary>
public partial class GuiEvents : Component
{
    private static readonly List<GuiEvents> Listening = [];

    private readonly List<PointerEvent> ended = [];

    private Entity? selected;

    public static GuiEvents? Current => Listening.Count > 0 ? Listening[^1] : null;

    /// <summary>Pixels that a press may move before it becomes a drag.</summary>
    [Stored] public float DragPixels { get; set; } = Feel.DragPixels;

    /// <summary>Seconds within which a second click belongs to the first.</summary>
    [Stored] public double ClickTime { get; set; } = Feel.ClickTime;

    /// <summary>The clicks, taps and drags that ended in this frame; what they did is done.</summary>
    public ReadOnlySpan<PointerEvent> Ended => CollectionsMarshal.AsSpan(ended);

    /// <summary>The control that has the player's attention; a press on another one or on none moves it.</summary>
    public Entity? Selected => selected ? selected : null;

    public void Select(Entity? entity)
    {
        if (ReferenceEquals(selected, entity))
            return;
        var before = selected;
        selected = entity;
        Handlers.Tell<IDeselect, GuiEvents>(before, this, static (h, _) => h.OnDeselect());
        // Unless a handler selected something else.
        if (ReferenceEquals(selected, entity))
            Handlers.Tell<ISelect, GuiEvents>(entity, this, static (h, _) => h.OnSelect());
    }

    /// <summary>What a pointer does, or did last: where it pressed, and on what. None for one that never pressed.</summary>
    public PointerEvent? Gesture(int pointer)
    {
        if (pointer == PointerEvent.Mouse)
            return buttons[0].Event;
        foreach (var finger in fingers)
            if (finger.Pointer == pointer)
                return finger.Event;
        return null;
    }

    /// <summary>Whether a pointer is over something that takes touches.</summary>
    public bool Over(int pointer = PointerEvent.Mouse) => PlaceOf(pointer) is { } pixel && GuiFrame.Current.Touched(pixel) is not null;

    /// <summary>The front-most thing that takes touches at this window pixel.</summary>
    public Entity? Top(Vector2 pixel) => GuiFrame.Current.Touched(pixel)?.Entity;

    /// <summary>Replaces the list's content by everything that takes touches there, the front-most first.</summary>
    public void All(Vector2 pixel, List<Entity> into)
    {
        into.Clear();
        var touched = new List<GuiGraphic>();
        GuiFrame.Current.Touched(pixel, touched);
        foreach (var graphic in touched)
            into.Add(graphic.Entity);
    }
}
