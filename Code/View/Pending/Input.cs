namespace Velquor.View;

// Touch input: signatures only.

public static class TouchInput
{
    public static bool Enabled => false;

    /// <summary>The pointer that fingers move, on the game's screen.</summary>
    public static _POINT Cursor;
    public static bool Simulated => false;
    public static bool JoystickActive => false;
}
