using System.Globalization;

namespace Velquor.Core;

/// <summary>Where the windows of the HUD stand, whether they are locked there, and the frame in the middle of the screen that they keep to.</summary>
/// <remarks>A place is a text as "L,12,T,34": how far from which side of the frame, and from the top or bottom of the screen.</remarks>
public static class CHudPos25
{
    // The windows of the HUD.
    public const string CHAT = "Chat", INFO = "Info", HOTKEY = "Hotkey", MAP = "Map", PARTY = "Party", GENIE = "Ridod", STATE = "State";

    private static readonly string[] s_All = [CHAT, INFO, HOTKEY, MAP, PARTY, STATE];

    /// <summary>The frame's width for each pixel of its height; 0 for no frame.</summary>
    public static float s_fFrameAspect25;

    /// <summary>What the device covers of the screen's sides, in pixels of the game's screen.</summary>
    public static int s_iSafeLeft25, s_iSafeRight25;

    /// <summary>Keeps the places; without one they are kept among the options.</summary>
    public static IHudPosStore25? s_Store;

    /// <summary>Puts back what the character has moved of a HUD that keeps its own places.</summary>
    public static Action? HostPutBack;

    /// <summary>Whether the player wants the frame.</summary>
    public static bool s_bFrameEnabled25;

    public static bool FrameOn => s_bFrameEnabled25 && s_fFrameAspect25 > 0;

    public static int FrameW => FrameOn ? Math.Min(SafeW, (int)MathF.Round(s_fFrameAspect25 * ScreenH)) : SafeW;

    public static int FrameL => s_iSafeLeft25 + (SafeW - FrameW) / 2;

    public static int FrameR => FrameL + FrameW;

    /// <summary>The name of the player's character, empty without one.</summary>
    public static string Player => CGameBase.s_pPlayer?.IDString() ?? "";

    private static int ScreenW => CQ7Base.s_CameraData.vp.Width;

    private static int ScreenH => CQ7Base.s_CameraData.vp.Height;

    private static int SafeW => ScreenW - s_iSafeLeft25 - s_iSafeRight25;

    /// <summary>The option that has a window's place.</summary>
    public static string Key(string window) => Key(window, Player);

    /// <inheritdoc cref="Key(string)"/>
    public static string Key(string window, string player) => $"HudPos_{player}_{window}";

    public static string LockKey(string window) => $"HudLock_{Player}_{window}";

    private static string SizeKey(string window) => $"HudSize_{Player}_{window}";

    /// <summary>The place of a window, empty for none.</summary>
    public static string GetPos(string window) => (s_Store != null ? s_Store.Get(Player, window) : COption25.GetText(Key(window), "")) ?? "";

    public static void SetPos(string window, string place)
    {
        if (s_Store != null)
            s_Store.Set(Player, window, place);
        else
            COption25.SetText(Key(window), place);
    }

    /// <summary>Whether the player has moved a window.</summary>
    public static bool Has(string window) => GetPos(window).Length > 0;

    /// <summary>Keeps where a window stands, once it is brought back onto the screen.</summary>
    public static void Save(string window, CQ7UIBase? ui)
    {
        if (ui == null || Player.Length == 0)
            return;
        CGameProcedure.ClampToScreen(ui);
        var at = ui.m_rcRegion;
        int left = at.left - FrameL, right = FrameR - at.right, bottom = ScreenH - at.bottom;
        (var across, var dx) = right < left ? ('R', right) : ('L', left);
        (var down, var dy) = bottom < at.top ? ('B', bottom) : ('T', at.top);
        SetPos(window, string.Create(CultureInfo.InvariantCulture, $"{across},{dx},{down},{dy}"));
    }

    /// <summary>Where a window stood when it was kept, brought onto the screen; false when nothing is kept.</summary>
    public static bool TryResolve(string window, CQ7UIBase? ui, out int x, out int y)
    {
        x = y = 0;
        if (ui == null || GetPos(window).Split(',') is not [var across, var dx, var down, var dy])
            return false;
        if (!int.TryParse(dx, CultureInfo.InvariantCulture, out var fromSide) || !int.TryParse(dy, CultureInfo.InvariantCulture, out var fromEdge))
            return false;
        int width = ui.GetWidth(), height = ui.GetHeight();
        x = Math.Clamp(across == "R" ? FrameR - width - fromSide : FrameL + fromSide, 0, Math.Max(0, ScreenW - width));
        y = Math.Clamp(down == "B" ? ScreenH - height - fromEdge : fromEdge, 0, Math.Max(0, ScreenH - height));
        return true;
    }

    /// <summary>Puts a window where it stood; false when nothing is kept.</summary>
    public static bool Restore(string window, CQ7UIBase? ui)
    {
        if (!TryResolve(window, ui, out var x, out var y))
            return false;
        ui!.SetPos(x, y);
        return true;
    }

    public static void Clear(string window) => SetPos(window, "");

    /// <summary>Whether a window is locked at its place.</summary>
    public static bool GetLock(string window, bool usual) => COption25.GetText(LockKey(window), "") is { Length: > 0 } locked ? locked != "0" : usual;

    public static void SetLock(string window, bool locked) => COption25.SetText(LockKey(window), locked ? "1" : "0");

    /// <summary>The size that the player has pulled a window to; null for none.</summary>
    public static _SIZE? GetSize(string window) => COption25.GetText(SizeKey(window), "").Split(',') is [var width, var height]
        && int.TryParse(width, CultureInfo.InvariantCulture, out var x) && int.TryParse(height, CultureInfo.InvariantCulture, out var y) ? new _SIZE(x, y) : null;

    public static void SetSize(string window, _SIZE size) =>
        COption25.SetText(SizeKey(window), string.Create(CultureInfo.InvariantCulture, $"{size.cx},{size.cy}"));

    /// <summary>Forgets all places, sizes and locks of the character.</summary>
    public static void ClearAll()
    {
        s_Store?.ClearAll(Player);
        foreach (var window in s_All)
        {
            Clear(window);
            COption25.SetText(LockKey(window), "");
            COption25.SetText(SizeKey(window), "");
        }
        HostPutBack?.Invoke();
    }

    /// <summary>Passes a key that a HUD's window got on to the window with the focus; false without a window manager.</summary>
    public static bool Escape25(CQ7UIBase self, int key)
    {
        if (CGameProcedure.s_pUIMgr is not { } manager)
            return false;
        if (manager.ReFocusUI() is { } focused && focused != self)
            focused.TakeKey(key);
        else
            CGameProcedure.s_pProcMain?.CloseHudMenus(); // no window wants the key
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_fFrameAspect25 = 0;
        s_iSafeLeft25 = s_iSafeRight25 = 0;
        s_Store = null;
        HostPutBack = null;
        s_bFrameEnabled25 = false;
    }
}
