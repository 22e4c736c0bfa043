using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Turns what pointers do into gestures for the components under them. The one enabled last is <see cref="Current"/>.</summary>
public partial class GuiEvents : Component
{
    private static readonly List<GuiEvents> Listening = [];

    private readonly List<PointerEvent> ended = [];

    private Entity? selected;

    // What has gone by itself last, and when.
    private Entity? vacated;
    private double vacatedAt;

    private readonly GoneWindows gone = new();

    // What has come to mean something else within the last moments.
    private readonly List<GuiRenewal> renewed = [];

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

    /// <summary>Selects what is pressed, unless a box holds on to what is typed.</summary>
    internal void SelectPressed(Entity? entity)
    {
        if (Selected?.Get<GuiInput>() is not { Holds: true, Accepting: true } || entity?.Get<GuiInput>() is not null)
            Select(entity);
    }

    /// <summary>Whether a pointer is over something that takes touches.</summary>
    public bool Over(int pointer = PointerEvent.Mouse) => PlaceOf(pointer) is { } pixel && GuiFrame.Current.Touched(pixel) is not null;

    /// <summary>
    /// Whether the last press is for nobody, the world behind all windows included: the second one of a double click belongs to the window
    /// that took the first, and there to nothing that has come since.
    /// </summary>
    public bool IsStray(PointerButton button) => buttons[(int)button].Stray;

    /// <inheritdoc cref="IsStray(PointerButton)"/>
    public bool IsStray(int finger) => Array.Exists(fingers, gesture => gesture.Pointer == finger && gesture.Stray);

    /// <summary>Whether a press at this window pixel would be stray now, or only stop what glides there, as a player who looks before he clicks knows.</summary>
    internal bool Misses(Vector2 pixel)
    {
        var hit = Top(pixel);
        return Array.Exists(buttons, gesture => gesture.Misses(pixel, hit)) || FingerMisses(pixel, hit) || PointerGesture.Gliding(hit) is not null
            || (TouchScreen.Current is null && !Input.Settings.MouseIsFinger && IsRenewed(pixel, hit));
    }

    /// <summary>Something has gone, and not because the player wanted it: for a moment no press counts where it stood.</summary>
    internal void Vacate(Entity entity) => (vacated, vacatedAt) = (entity, Seen);

    /// <summary>Tells that a window closes. Unless the player has just done something, it does so by itself, and for a moment no press counts where it stood.</summary>
    public void Closes(Entity window)
    {
        if (!Acts)
            gone.Add(window, Seen);
    }

    internal void NoteRenewed(GuiRenewal renewal)
    {
        renewed.RemoveAll(earlier => earlier == renewal || earlier.At < Seen - ClickTime);
        renewed.Add(renewal);
    }

    /// <summary>
    /// Whether a click there would be for something renewed that takes none itself: the ground of its window does, or nothing, and the game finds out
    /// what was meant. A finger may begin there to scroll.
    /// </summary>
    internal bool IsRenewed(Vector2 pixel, Entity? hit)
    {
        if (hit?.Up<GuiSelectable>() is not null)
            return false;
        foreach (var renewal in renewed)
        {
            if (renewal.At >= Seen - ClickTime && renewal is { Alive: true, Entity: { ActiveInTree: true, Rect: { } place } shown }
                && GuiMath.Contains(place, pixel) && (hit is null || ReferenceEquals(WindowOf(hit), WindowOf(shown))))
                return true;
        }
        return false;
    }

    /// <summary>Whether a press there would be for what has just gone by itself.</summary>
    internal bool IsVacated(Vector2 pixel) => gone.Took(pixel, Seen)
        || (Seen - vacatedAt < ClickTime && vacated is { Alive: true, ActiveInTree: false, Rect: { } place } && GuiMath.Contains(place, pixel));

    /// <summary>Whether a tap would be for nobody now. The second tap of two has another number than the first when a thumb has left the glass between them.</summary>
    internal bool FingerMisses(Vector2 pixel, Entity? hit)
    {
        foreach (var finger in fingers)
        {
            if (finger.Misses(pixel, hit))
                return true;
        }
        return false;
    }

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

    /// <summary>What opens and closes as one with something that takes touches. Here nobody knows, and all is one.</summary>
    public virtual Entity? WindowOf(Entity? hit) => null;
}
