namespace Ombra;

/// <summary>What a pointer does, as its handlers see it. One object is reused for a whole gesture.</summary>
public sealed class PointerEvent
{
    /// <summary>The number of the mouse among the pointers.</summary>
    public const int Mouse = -1;

    /// <summary>-1 for the mouse, from 1 on for touches.</summary>
    public int Pointer { get; internal set; } = Mouse;

    public PointerButton Button { get; internal set; }

    /// <summary>Whether a finger does it, or a mouse that plays one.</summary>
    public bool IsFinger => Pointer != Mouse || (Button == PointerButton.Left && Input.Settings.MouseIsFinger);

    /// <summary>In window pixels, like all places here.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The frame in which it was pressed.</summary>
    public int PressFrame { get; internal set; }

    /// <summary>
    /// What it pressed: the front-most thing there, whether it handles anything or not; none for the world behind all. The whole gesture
    /// belongs to that, even when it has gone since.
    /// </summary>
    public Entity? Owner { get; internal set; }

    /// <summary>How far the pointer moved since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>How many clicks followed each other quickly, this one included.</summary>
    public int Clicks { get; internal set; }

    /// <summary>The front-most thing under the pointer, whether it handles anything or not.</summary>
    public Entity? Hit { get; internal set; }

    /// <summary>What took the press; none once something around it is dragged.</summary>
    public Entity? Pressed { get; internal set; }

    /// <summary>What is dragged, or would be when the pointer moves. <see cref="IDragInit"/> may hand the drag on to something else.</summary>
    public Entity? Dragged { get; set; }

    public bool Dragging { get; internal set; }

    /// <summary>Whether the press may still become a click; a drag never does.</summary>
    public bool Click { get; set; }

    /// <summary>
    /// Whether the gesture was broken off, as when the player turns to another program or a call comes in: he has let go of nothing, and what he
    /// dragged was not dropped.
    /// </summary>
    public bool Canceled { get; internal set; }

    /// <summary>How many pixels the pointer moves before it drags. <see cref="IDragInit"/> may change that.</summary>
    public float Threshold { get; set; }

    /// <summary>Notches of the wheel, up positive.</summary>
    public float Scroll { get; internal set; }
}
