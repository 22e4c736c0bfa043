using System.Numerics;

namespace Velquor.View;

// Where the game's windows stand, kept for each character.
public sealed partial class UiHost
{
    /// <summary>The name of the player's character, empty without one.</summary>
    public static string Character => CHudPos25.Player;

    /// <summary>The game's screen.</summary>
    public static RectI ScreenRect => new(0, 0, CQ7Base.s_CameraData.vp.Width, CQ7Base.s_CameraData.vp.Height);

    public static int ViewH => WindowLayoutStore.ViewH;

    /// <summary>Where the HUD's windows keep to.</summary>
    public static RectI HudFrameRect => new(CHudPos25.FrameL, 0, CHudPos25.FrameW, ScreenRect.Height);

    public static RectI RegionOf(CQ7UIBase ui) => new(ui.m_rcRegion.left, ui.m_rcRegion.top, ui.GetWidth(), ui.GetHeight());

    /// <summary>Puts a window where the character left it.</summary>
    public void RestoreWindowLayout(CQ7UIBase? ui)
    {
        if (LayoutId(ui) is { } id && WindowLayoutStore.Instance.TryGet(Character, id, out var dock))
            ApplyDock(ui!, dock, ScreenRect);
    }

    /// <summary>Keeps where a window stands.</summary>
    public void StoreWindowLayout(CQ7UIBase? ui)
    {
        if (LayoutId(ui) is { } id)
            WindowLayoutStore.Instance.Put(Character, id, Dock.FromRect(RegionOf(ui!), ScreenRect, ViewH));
    }

    /// <summary>Has the windows stand in the middle again that the character has moved, before their places are forgotten.</summary>
    internal static void PutWindowsBack()
    {
        foreach (var window in CGameProcedure.s_pUIMgr?.m_Children ?? [])
        {
            if (LayoutId(window) is { } id && WindowLayoutStore.Instance.TryGet(Character, id, out _))
                window.SetPosCenter();
        }
    }

    /// <summary>Puts a window at a dock, but never outside the screen.</summary>
    public static void ApplyDock(CQ7UIBase ui, in Dock dock, RectI frame)
    {
        RectI region = RegionOf(ui), screen = ScreenRect;
        var at = dock.Resolve(region.Width, region.Height, frame, ViewH);
        int x = (int)Math.Clamp(at.X, 0, Math.Max(0, screen.Width - region.Width)), y = (int)Math.Clamp(at.Y, 0, Math.Max(0, screen.Height - region.Height));
        if (x != region.X || y != region.Y)
            ui.SetPos(x, y);
    }

    /// <summary>Switches the HUD's frame on or off.</summary>
    public static void SetHudFrame(bool on)
    {
        var aspect = on ? HudAspect : 0;
        if (aspect == CHudPos25.s_fFrameAspect25)
            return;
        CHudPos25.s_fFrameAspect25 = aspect;
        RelayoutHud();
    }

    /// <summary>Places the HUD's windows again.</summary>
    public static void RelayoutHud()
    {
        if (CGameProcedure.s_pProcMain is { m_pUITaskbar25: not null } main && CGameProcedure.s_pProcActive == main)
            main.HudFrameRelayout25();
    }

    /// <summary>Forgets where the character left its windows.</summary>
    public static void ResetLayout()
    {
        if (CGameProcedure.s_pProcMain is { m_pUITaskbar25: not null } main)
            main.HudResetLayout25();
        else
            CHudPos25.ClearAll();
    }

    // Null for windows whose place is not kept here.
    private static string? LayoutId(CQ7UIBase? ui)
    {
        if (ui is null or COffline2622Window { KeepsPlace25: false } || Classify(ui) is WindowKind.Hud or WindowKind.Overlay)
            return null;
        var id = WindowId.From(ui);
        return id.IsEmpty ? null : WindowLayoutStore.WindowPrefix + id;
    }
}
