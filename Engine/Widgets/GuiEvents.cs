namespace Ombra;

/// <summary>Turns what pointers do into gestures for the components under them. The enabled one is <see cref="Current"/>.</summary>
public partial class GuiEvents : Component
{
    public static GuiEvents? Current { get; private set; }

    /// <summary>Pixels that a press may move before it becomes a drag.</summary>
    [Stored] public float DragPixels { get; set; } = Feel.DragPixels;

    /// <summary>Seconds within which a second click belongs to the first.</summary>
    [Stored] public double ClickTime { get; set; } = Feel.ClickTime;

    /// <summary>Whether any pointer is held down.</summary>
    public bool PressedNow => false;

    /// <summary>Where the pointer is.</summary>
    public Vector2 Position => default;

    /// <summary>Whether a GUI object took this frame's press.</summary>
    public bool UsedPress => false;

    public Entity? Selected { get; private set; }

    public void Select(Entity? entity) => Selected = entity;

    /// <summary>Whether a pointer is over something that takes touches; false on any error.</summary>
    public bool Over(int pointer = PointerEvent.Mouse) => false;

    /// <summary>The front-most thing that takes touches at this window pixel.</summary>
    public Entity? Top(Vector2 pixel) => null;

    /// <summary>Replaces the list's content by everything that takes touches there, the front-most first.</summary>
    public void All(Vector2 pixel, List<Entity> into) => into.Clear();

    protected override void OnEnable() => Current = this;

    protected override void OnDisable()
    {
        if (ReferenceEquals(Current, this)) Current = null;
    }

    /// <summary>Delivers the frame's clicks and drags, before any update.</summary>
    internal static void DeliverAll() { }
}
