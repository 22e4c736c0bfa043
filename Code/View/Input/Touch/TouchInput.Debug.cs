using System.Numerics;

namespace Velquor.View;

// Gestures without fingers, for tests and tools. Places are window pixels from the bottom left.
public static partial class TouchInput
{
    /// <summary>Where the joystick points while no finger has it.</summary>
    public static Vector2 DebugJoystick;

    /// <summary>How far a finger drags the camera in each frame, in pixels of the game's screen.</summary>
    public static Vector2 DebugDrag;

    /// <summary>Has the mouse play a finger from now on.</summary>
    public static void EnableSimulation() => Enabled = Simulated = true;

    /// <summary>Clicks with the left button.</summary>
    public static void DebugTap(Vector2 at)
    {
        Cursor = Client(at);
        s_LbPulse = PulseFrames;
        Taps++;
    }

    /// <summary>Clicks with the right button.</summary>
    public static void DebugLongPress(Vector2 at) => LongPress(at, true);

    private static void TickDebug()
    {
        if (s_JoyFinger < 0)
            Joystick = DebugJoystick;
        if (DebugDrag == default)
            return;
        CameraDrag(DebugDrag);
        CameraDrags++;
    }

    [Reset(Lifetime.Host)]
    private static void ResetDebugStatics()
    {
        DebugJoystick = default;
        DebugDrag = default;
    }
}
