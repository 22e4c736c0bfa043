using System.Numerics;

namespace Velquor.View;

/// <summary>What lies over the picture for fingers: a joystick and a menu button. All places are window pixels from the bottom left.</summary>
public interface ITouchOverlay
{
    /// <summary>Whether something of the overlay is there; <paramref name="joystick"/> tells the joystick from the menu button.</summary>
    bool Hit(Vector2 position, out bool joystick);

    /// <summary>Whether the menu button is there.</summary>
    bool MenuHit(Vector2 position);

    /// <summary>A finger takes the joystick. What it gives is where the joystick points, at most 1 long.</summary>
    Vector2 JoystickBegin(Vector2 position);

    /// <inheritdoc cref="JoystickBegin"/>
    Vector2 JoystickMove(Vector2 position);

    void JoystickEnd();

    void SetVisible(bool visible);

    /// <summary>Whether a finger that moves from there may take the joystick along.</summary>
    bool FloatZone(Vector2 position) => false;
}
