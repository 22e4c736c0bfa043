namespace Velquor.View;

// The pointer as the game sees it, in pixels of its own screen, and whether the game has the player's attention.
public sealed partial class TessunGame
{
    private static void InstallPointer()
    {
        CLocalInput.HostGetCursorClientPos = PointerPosition;
        CLocalInput.HostIsWindowActive = HasAttention;
        Win32.HostSetCursorPos = PutPointer;
    }

    // To the same place within the point: what the hand moved beyond whole points counts with what it moves next.
    private static void PutPointer(int x, int y)
    {
        if (Mouse.Current is not { } mouse)
            return;
        var now = VirtualScreen.ScreenToClient(mouse.Position.X, mouse.Position.Y);
        mouse.Warp(VirtualScreen.ClientToScreen(x + Rest(now.X), y + Rest(now.Y)));

        // A hair from the next point, or rounding would make a movement of it.
        static float Rest(float place) => Math.Clamp(place % 1, -0.99f, 0.99f);
    }

    private static _POINT PointerPosition()
    {
        if (DebugMouseClient is { } set)
            return new _POINT((int)set.X, (int)set.Y);
        if (TouchInput.Enabled)
            return TouchInput.Cursor;
        if (Mouse.Current is not { } mouse)
            return default;
        var point = VirtualScreen.ScreenToClient(mouse.Position.X, mouse.Position.Y);
        return new _POINT((int)point.X, (int)point.Y);
    }

    // While the game shows a pointer of its own, or hides it because the right button turns the view.
    private static void HideSystemPointer()
    {
        if (Mouse.Current is not { } mouse)
            return;
        var isHidden = PortBridge.SoftCursorVisible || mouse.Right.Down || mouse.Right.WentUp;
        mouse.CursorVisible = CQ7Base.s_Options is { bWindowCursor: true } || !AppWindow.Focused || !UiNative25.PortMouse || !isHidden;
    }

    private static bool HasAttention() =>
        !InputHost.SuspendGame && (AppWindow.Focused || DebugMouseClient != null || DebugKeys.Count > 0 || TouchInput.Enabled);
}
