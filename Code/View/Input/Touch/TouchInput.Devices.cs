/*
 * Feeds the finger code from a device: a mouse played as one finger, or the touch screen, each
 * turned into Begin, Move and End calls by finger id. Begin in turn asks the hit tests here
 * whether the point is on a window, which decides what the finger may do. Windows the engine
 * answers for are recognised by its own gesture for that id, the game's others by walking the
 * window list.
 */
using System.Numerics;

namespace Velquor.View;

// Where fingers come from, and what lies below them.
public static partial class TouchInput
{
    private const int MouseFinger = 0; // those of a touch screen count from 1

    private static void SimulatedTouches()
    {
        if (Mouse.Current is not { } mouse)
            return;
        var at = mouse.Position;
        if (mouse.Left.WentDown)
            Begin(MouseFinger, at);
        // Release is tested apart from the press, so a click that starts and ends within one frame
        // runs Begin and then End. A button found up without a release cancels its finger; End
        // ignores an id that is not alive.
        if (mouse.Left.WentUp)
            End(MouseFinger, at, GuiEvents.Current?.Gesture(PointerEvent.Mouse) is { Canceled: true });
        else if (!mouse.Left.Down)
            End(MouseFinger, at, true);
        else if (!mouse.Left.WentDown)
            Move(MouseFinger, at);

        if (mouse.Right.WentDown && InGameplay && !OnEngineUi(at) && Overlay?.Hit(at, out _) != true)
            LongPress(at, true);
    }

    private static void RealTouches()
    {
        if (TouchScreen.Current is not { Enabled: true } screen)
        {
            CancelAll();
            return;
        }
        foreach (var touch in screen.Touches)
        {
            switch (touch.Phase)
            {
                // A repeated Began for a living finger goes to Move below, so its start point and
                // time stay.
                case TouchPhase.Began when Find(touch.Id) == null:
                    Begin(touch.Id, touch.Position);
                    break;
                case TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary:
                    Move(touch.Id, touch.Position);
                    break;
                case TouchPhase.Ended or TouchPhase.Canceled:
                    if (touch.Phase == TouchPhase.Ended && Find(touch.Id) == null) // it came and went between two frames
                        Begin(touch.Id, touch.Start);
                    End(touch.Id, touch.Position, touch.Phase == TouchPhase.Canceled);
                    break;
            }
        }
        // A touch that left the list without an end phase would otherwise keep its slot, and any
        // joystick or window it holds. Canceling frees these without a tap.
        foreach (var finger in s_Fingers)
        {
            if (finger.Alive && !IsDown(screen, finger.Id))
                End(finger.Id, finger.Last, true);
        }
    }

    private static bool IsDown(TouchScreen screen, int id)
    {
        foreach (var touch in screen.Touches)
        {
            if (touch.Id == id && touch.Phase != TouchPhase.None)
                return true;
        }
        return false;
    }

    private static bool OnEngineUi(Vector2 at) => GuiEvents.Current?.Top(at) != null;

    // What it pressed may have gone with its tap, within the same frame.
    private static bool PressedEngineUi(int id) => GuiEvents.Current?.Gesture(id == MouseFinger ? PointerEvent.Mouse : id)?.Owner is not null;

    // Whether a window of the game is there that the engine does not answer for.
    private static bool ZuUiHit(_POINT at)
    {
        if (CGameProcedure.s_pUIMgr is not { } windows)
            return false;
        foreach (var window in windows.m_Children)
        {
            if (window.m_bVisible && window.IsIn(at.x, at.y) && !IsEngines(window))
                return true;
        }
        return CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { } box && box.IsIn(at.x, at.y) && !IsEngines(box);
    }

    /// <summary>
    /// A window without an engine object is the game's. With PortMouse on, so is one whose object
    /// is active unless its root has at least the ReferenceDesign version.
    /// </summary>
    private static bool IsEngines(CQ7UIBase window) => PortBridge.ObjectOf(window) is { } shown
        && (!UiNative25.PortMouse || !shown.ActiveInTree || shown.Get<UiWindowRoot>() is { generatorVersion: >= UiWindowRoot.ReferenceDesign });
}
