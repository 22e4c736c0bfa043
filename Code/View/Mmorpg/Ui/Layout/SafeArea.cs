using System.Numerics;

namespace Velquor.View;

/// <summary>Keeps its rectangle on the part of the screen that the device leaves free.</summary>
public sealed class SafeArea : Component
{
    private static readonly RectI s_unknown = new(-1, -1, -1, -1);

    /// <summary>Also tells the HUD what is covered at the sides.</summary>
    public bool hudFrame;

    private RectI _last = s_unknown;
    private (int Width, int Height, int Game) _lastScreen;

    /// <summary>Follows the screen, if anything has changed.</summary>
    public void Apply()
    {
        var safe = AppWindow.SafeArea;
        (int Width, int Height, int Game) screen = (Graphics.Width, Graphics.Height, VirtualScreen.VirtualW);
        if (safe == _last && screen == _lastScreen)
            return;
        (_last, _lastScreen) = (safe, screen);
        if (screen.Width < 1 || screen.Height < 1)
            return;

        var rect = Entity.Rect!;
        var size = new Vector2(screen.Width, screen.Height);
        (rect.AnchorMin, rect.AnchorMax) = (safe.Min / size, safe.Max / size);
        rect.OffsetMin = rect.OffsetMax = default;
        if (hudFrame)
            PushHudInsets(safe, screen.Width);
    }

    /// <summary>Follows the screen anew.</summary>
    public void Refresh()
    {
        _last = s_unknown;
        Apply();
    }

    /// <summary>Tells the HUD what is covered at the sides, which places it again.</summary>
    public static void PushHudInsets(RectI safe, int screenWidth)
    {
        var toGame = (float)VirtualScreen.VirtualW / screenWidth;
        int left = (int)MathF.Round(safe.X * toGame), right = (int)MathF.Round((screenWidth - safe.X - safe.Width) * toGame);
        if (left == CHudPos25.s_iSafeLeft25 && right == CHudPos25.s_iSafeRight25)
            return;
        (CHudPos25.s_iSafeLeft25, CHudPos25.s_iSafeRight25) = (left, right);
        UiHost.RelayoutHud();
    }

    protected override void OnEnable() => Apply();

    // The game's screen may change its size while the window keeps its own.
    protected override void OnLateUpdate() => Apply();
}
