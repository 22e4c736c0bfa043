/*
 * Turns fingers that lie on the world into long presses, zoom and camera turns, and the joystick's
 * direction into the player's heading. TickGestures looks at the fingers' kinds and passes at most
 * two of them to Pinch, while Move calls CameraDrag for a single finger. They share s_Pinching,
 * which keeps a drag from turning the camera during a pinch, and the finger's Kind, which decides
 * whether lifting it still counts as a tap.
 */
using System.Numerics;

namespace Velquor.View;

// Gestures in the world: long presses, pinches, turns of the camera, and steps by joystick.
public static partial class TouchInput
{
    private const float DeadZone = 0.18f;
    private const float PinchNotchPx = 100, ZoomPerNotch = 6, SmallestPinch = 0.5f;
    private const float DragSpeed = 0.02f;
    private const float Smallest = 1e-4f; // squared; a shorter direction is none

    private static float s_PinchDist;
    private static bool s_Pinching;

    /// <summary>Where the joystick points, at most 1 long.</summary>
    public static Vector2 Joystick { get; private set; }

    /// <summary>Whether the joystick steers the player.</summary>
    public static bool JoystickActive => Joystick.LengthSquared() > DeadZone * DeadZone;

    private static void TickGestures()
    {
        Finger? first = null, second = null;
        foreach (var finger in s_Fingers)
        {
            if (!finger.Alive || finger.Kind is not (Kind.World or Kind.Camera))
                continue;
            // Only a finger that has not moved beyond the tap distance is still World. Done takes
            // it out of later pinches and makes End skip the tap.
            if (finger.Kind == Kind.World && Clock.Unscaled - finger.T0 >= LongPressSec)
            {
                finger.Kind = Kind.Done;
                LongPress(finger.Last, WorldTapClick);
            }
            else if (first == null)
            {
                first = finger;
            }
            else
            {
                second ??= finger;
            }
        }
        Pinch(first, second);
    }

    private static void LongPress(Vector2 at, bool click)
    {
        Cursor = Client(at);
        if (!click)
            return;
        s_RbPulse = PulseFrames;
        LongPresses++;
    }

    /// <summary>
    /// The first frame with two fingers only stores their distance, as there is nothing to compare
    /// it with; zooming starts on the next.
    /// </summary>
    private static void Pinch(Finger? first, Finger? second)
    {
        if (first == null || second == null)
        {
            s_Pinching = false;
            return;
        }
        var distance = Vector2.Distance(first.Last, second.Last);
        if (!s_Pinching)
            Pinches++;
        else if (MathF.Abs(distance - s_PinchDist) > SmallestPinch)
            Zoom(distance - s_PinchDist);
        (s_Pinching, s_PinchDist) = (true, distance);
        // As Camera fingers, neither can become a long press or a tap, and the one left after the
        // pinch goes on turning the camera.
        first.Kind = second.Kind = Kind.Camera;
    }

    private static void Zoom(float pixels)
    {
        // Fingers that part by 50 pixels give 50 / 100 * 6 = 3, times PerGesture; closing fingers
        // give a negative value.
        if (InGameplay)
            CGameProcedure.s_pEng?.CameraZoom(pixels / PinchNotchPx * ZoomPerNotch * CGameEng.PerGesture);
    }

    private static void CameraDrag(Vector2 by)
    {
        if (!InGameplay || CGameProcedure.s_pEng is not { } camera || CGameBase.s_pPlayer is not { } player)
            return;
        var turn = by * (MathF.PI * CHaldrethMain.s_fHostPixelScale * CHaldrethMain.s_iMouseSensitivity * DragSpeed / 100 * CGameEng.PerGesture);
        // A dead player stops the sideways turn only; pitch below still works. Outside third
        // person the player turns instead of the camera, unless stunned.
        if (turn.X != 0 && player.IsAlive())
        {
            if (camera.m_eViewPoint == GameEngDef.VP_THIRD_PERSON)
                camera.CameraYawAdd(turn.X);
            else if (!player.m_bStun)
                player.RotAdd(turn.X);
        }
        if (turn.Y != 0 && DragPitch)
            camera.CameraPitchAdd(turn.Y);
    }

    // The player runs where the joystick points on the screen. The key for it is held by ApplyKeys.
    private static void SteerToJoystick()
    {
        if (TessunGame.Instance?.MainCamera is not { } camera || CGameBase.s_pPlayer is not { m_bStun: false } player || player.IsDead())
            return;
        var ahead = OnGround(camera.Entity.Forward);
        if (ahead.LengthSquared() < Smallest)
            ahead = OnGround(camera.Entity.Upward); // it looks straight down
        if (ahead.LengthSquared() < Smallest)
            return;
        ahead = Vector2.Normalize(ahead);
        // The second vector is ahead turned a quarter to the right. With ahead (0, 1) and the
        // joystick at (1, 0), way is (1, 0) and the angle π/2, counted from +Z towards +X.
        var way = ahead * Joystick.Y + new Vector2(ahead.Y, -ahead.X) * Joystick.X;
        player.RotateTo(MathF.Atan2(way.X, way.Y), true);
    }

    private static Vector2 OnGround(Vector3 direction) => new(direction.X, direction.Z);

    [Reset(Lifetime.Host)]
    private static void ResetGesturesStatics()
    {
        s_PinchDist = 0;
        s_Pinching = false;
        Joystick = default;
    }
}
