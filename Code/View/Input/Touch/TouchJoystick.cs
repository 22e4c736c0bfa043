using System.Numerics;

namespace Velquor.View;

/// <summary>A joystick at the lower left of the window and a menu button at the upper right, for fingers.</summary>
/// <remarks>
/// At first the joystick floats: a finger in the lower left part of the window takes it along. Once the HUD has given it a place of
/// its own it stays there. Lengths are units of the canvas.
/// </remarks>
public sealed partial class TouchJoystick : Component, ITouchOverlay
{
    private const float BaseSize = 260, KnobSize = 110;
    private const float CenterX = 230, CenterY = 430;
    private const float HitScale = 1.35f; // fingers are not exact
    private const float FloatWidth = 0.5f, FloatHeight = 0.66f; // of the window

    private Vector2 _center;
    private bool _floatActive;
    private float _baseSize = BaseSize, _knobSize = KnobSize;
    private Vector2 _refCenter = new(CenterX, CenterY);
    private bool _visible = true;

    /// <summary>The joystick, null until there is one.</summary>
    public static TouchJoystick? Instance { get; private set; }

    /// <summary>Whether fingers take the joystick along.</summary>
    public static bool Floating { get; private set; } = true;

    /// <summary>Whether the menu button shows from the start.</summary>
    public static bool MenuButton { get; set; } = true;

    /// <summary>Whether the joystick is away because something covers its place.</summary>
    public bool Obscured { get; private set; }

    /// <summary>Window pixels for one unit.</summary>
    public float Scale => _canvas.ScaleFactor;

    /// <summary>Where the joystick rests, in window pixels.</summary>
    public Vector2 DefaultCenterScreen => _refCenter * Scale;

    /// <summary>Where the joystick is, in window pixels.</summary>
    public Vector2 BaseCenterScreen => _floatActive ? _center : DefaultCenterScreen;

    /// <summary>The window pixels that the joystick covers.</summary>
    public RectF BaseScreenRect => Around(BaseCenterScreen, _baseSize);

    private Vector2 MenuCenterScreen => new Vector2(AppWindow.Size.Width, AppWindow.Size.Height) + s_menuPlace * Scale;

    /// <summary>The joystick, made if there is none, and hidden until the player plays.</summary>
    public static TouchJoystick Ensure(Entity? parent)
    {
        if (Instance is { Alive: true } standing)
            return standing;
        var joystick = Instance = new Entity("Velquor TouchOverlay", parent, rect: true, Layers.Gui).Add<TouchJoystick>();
        joystick.Build();
        TouchInput.Overlay = joystick;
        joystick.SetVisible(false);
        return joystick;
    }

    /// <summary>Whether a finger there takes a floating joystick along.</summary>
    public static bool InFloatZone(Vector2 position) =>
        position.X < AppWindow.Size.Width * FloatWidth && position.Y < AppWindow.Size.Height * FloatHeight;

    public bool Hit(Vector2 position, out bool joystick)
    {
        joystick = false;
        if (MenuHit(position))
            return true;
        var reach = _baseSize / 2 * Scale * HitScale;
        return joystick = _visible && !Obscured && Vector2.DistanceSquared(position, BaseCenterScreen) <= reach * reach;
    }

    public bool MenuHit(Vector2 position) => _visible && _menu.Entity.Active && Around(MenuCenterScreen, MenuSize).Contains(position);

    public bool FloatZone(Vector2 position) => _visible && !Obscured && Floating && !_floatActive && InFloatZone(position);

    public Vector2 JoystickBegin(Vector2 position)
    {
        if (Floating && InFloatZone(position))
        {
            (_center, _floatActive) = (position, true);
            _base.Pos = position / Scale;
        }
        return JoystickMove(position);
    }

    public Vector2 JoystickMove(Vector2 position)
    {
        // Whoever walks stops when a window opens over the joystick.
        if (Obscured)
            return default;
        var direction = (position - BaseCenterScreen) / (_baseSize / 2 * Scale);
        if (direction.LengthSquared() > 1)
            direction = Vector2.Normalize(direction);
        _knob.Pos = direction * (_baseSize / 2 - _knobSize / 4);
        return direction;
    }

    public void JoystickEnd()
    {
        _knob.Pos = default;
        _floatActive = false;
        _base.Pos = _refCenter;
    }

    public void SetVisible(bool visible)
    {
        if (_visible == visible)
            return;
        _visible = visible;
        _canvas.Entity.Active = visible;
        if (!visible)
            JoystickEnd();
    }

    /// <summary>Takes the joystick away while something covers its place. The menu button stays.</summary>
    public void SetObscured(bool on)
    {
        if (Obscured == on)
            return;
        Obscured = on;
        _base.Entity.Active = !on;
        if (on)
            JoystickEnd();
    }

    public void SetMenuVisible(bool on) => _menu.Entity.Active = on;

    private RectF Around(Vector2 center, float size) => RectF.From(center - new Vector2(size / 2 * Scale), new Vector2(size * Scale));

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Instance = null;
        Floating = true;
        MenuButton = true;
    }
}
