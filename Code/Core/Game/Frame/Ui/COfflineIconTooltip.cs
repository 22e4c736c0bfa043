using System.Runtime.CompilerServices;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Shows what the icon under the pointer stands for.</summary>
public static class COfflineIconTooltip
{
    private static readonly ConditionalWeakTable<CQ7UIIcon, __IconItemSkill> s_records = [];

    // The window whose icon a tooltip shows: several share one, and only this one may hide it.
    private static CQ7UIBase? s_showing;

    // The tooltip of those who ask for it in each frame, and the last frame in which one did.
    private static CUIImageTooltipDlg? s_asked;
    private static int s_askedFrame;

    // The icon that was pointed at last.
    private static CQ7UIIcon? s_pointedAt;

    // There is no layout for tooltips: nobody looks for it again.
    private static bool s_isMissing;

    /// <summary>Notes the record that an icon shows.</summary>
    public static void Register(CQ7UIIcon icon, __IconItemSkill record) => s_records.AddOrUpdate(icon, record);

    /// <summary>Has an icon show no tooltip.</summary>
    public static void Forget(CQ7UIIcon icon) => s_records.Remove(icon);

    /// <summary>Whether the pointer is on a highlighted icon. A search highlights icons too.</summary>
    /// <remarks>On small screens that holds until the icon is let go: meanwhile the finger presses the buttons beside the tooltip.</remarks>
    public static bool IsPointedAt(CQ7UIIcon icon, _POINT pointer)
    {
        if ((icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) == 0)
        {
            if (icon == s_pointedAt)
                s_pointedAt = null;
            return false;
        }
        if (!icon.IsIn(pointer.x, pointer.y))
            return icon == s_pointedAt && COfflineUI.Mobil25;
        s_pointedAt = icon;
        return true;
    }

    /// <summary>Shows the item of the highlighted icon of a window at the pointer, or hides the tooltip that it showed.</summary>
    /// <param name="window">The window; a hidden one shows nothing.</param>
    /// <param name="dialog">The tooltip, made when it is first needed.</param>
    /// <param name="resolver">The record of an icon; without an answer the one that was registered counts.</param>
    public static void Tick(CQ7UIBase window, ref CUIImageTooltipDlg? dialog, Func<CQ7UIIcon, __IconItemSkill?> resolver)
    {
        var mouse = CUIManager.MousePoint;
        // Most windows have neither: they need not be searched.
        var mayShow = window.m_bVisible && (window.IsIn(mouse.x, mouse.y) || COfflineUI.Mobil25 && s_pointedAt?.IsBelow25(window) == true);
        var icon = mayShow ? Highlighted(window, mouse) : null;
        Show(window, ref dialog, icon == null ? null : resolver(icon) ?? Registered(icon), icon);
    }

    /// <summary>Shows an item of a window at the pointer; null hides the tooltip that the window showed.</summary>
    public static void Show(CQ7UIBase window, ref CUIImageTooltipDlg? dialog, __IconItemSkill? item, CQ7UIIcon? icon = null)
    {
        if (item != null)
        {
            var mouse = CUIManager.MousePoint;
            dialog ??= Create();
            dialog?.DisplayTooltipsEnable(mouse.x, mouse.y, item, false, true, icon);
            s_showing = window;
        }
        else if (s_showing == window)
        {
            dialog?.DisplayTooltipsDisable();
            s_showing = null;
        }
    }

    /// <summary>Shows an item at a place, for as long as this is called in each frame.</summary>
    public static void ShowNow(int x, int y, __IconItemSkill item)
    {
        s_asked ??= Create();
        s_asked?.DisplayTooltipsEnable(x, y, item, false, true);
        s_askedFrame = Utilities.FrameCount();
    }

    /// <summary>Once a tick: hides the tooltip that nobody asks for any more.</summary>
    [EachFrame(230)]
    public static void HideForgotten()
    {
        if (s_asked is { m_bVisible: true } && Utilities.FrameCount() > s_askedFrame + 1)
            s_asked.DisplayTooltipsDisable();
    }

    private static CQ7UIIcon? Highlighted(CQ7UIBase root, _POINT mouse)
    {
        foreach (var child in root.m_Children)
        {
            if (!child.m_bVisible)
                continue;
            if (child is CQ7UIIcon icon && IsPointedAt(icon, mouse))
                return icon;
            if (Highlighted(child, mouse) is { } below)
                return below;
        }
        return null;
    }

    private static __IconItemSkill? Registered(CQ7UIIcon icon) => s_records.TryGetValue(icon, out var record) ? record : null;

    private static CUIImageTooltipDlg? Create()
    {
        if (s_isMissing)
            return null;
        var dialog = new CUIImageTooltipDlg();
        if (!dialog.LoadFile25(COfflineUI.UITable()))
        {
            s_isMissing = true;
            dialog.Dispose();
            return null;
        }
        dialog.InitPos();
        dialog.SetVisibleWithNoSound(false);
        return dialog;
    }

    [Reset(Lifetime.Character)]
    private static void ForgetIcon() => s_pointedAt = null;

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_showing = null;
        s_asked = null;
        s_isMissing = false;
    }
}
