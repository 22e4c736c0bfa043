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

    // Into the middle of the point, from where a hand has as far to each side.
    private static void PutPointer(int x, int y) => Mouse.Current?.Warp(VirtualScreen.ClientToScreen(x + 0.5f, y + 0.5f));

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

    // While the game shows a pointer of its own.
    private static void HideSystemPointer()
    {
        if (Mouse.Current is { } mouse)
            mouse.CursorVisible = CQ7Base.s_Options is { bWindowCursor: true } || !AppWindow.Focused || !UiNative25.PortMouse || !PortBridge.SoftCursorVisible;
    }

    private static bool HasAttention() =>
        !InputHost.SuspendGame && (AppWindow.Focused || DebugMouseClient != null || DebugKeys.Count > 0 || TouchInput.Enabled);
}
