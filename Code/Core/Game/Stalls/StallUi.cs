using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What all stall windows have in common. Their icons show items that stay where they are, in a bag or at another player's.</summary>
internal static class StallUi
{
    public const int Handled = UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;

    // One for all: a market has a hundred previews.
    private static CUIImageTooltipDlg? s_tooltip;

    public static bool IsIconMessage(uint message) => message is UIMSG_ICON_DOWN_FIRST or UIMSG_ICON_DOWN or UIMSG_ICON_UP or UIMSG_ICON_RUP;

    /// <summary>The first area that has a point in it, without its right and bottom edges; -1 for none.</summary>
    public static int IndexAt(CQ7UIArea?[] areas, _POINT point)
    {
        for (var i = 0; i < areas.Length; i++)
        {
            if (areas[i]?.m_rcRegion is { } box && point.x >= box.left && point.x < box.right && point.y >= box.top && point.y < box.bottom)
                return i;
        }
        return -1;
    }

    /// <summary>Fills an array with the controls whose ids are a prefix and a number.</summary>
    public static void Bind<T>(CQ7UIBase window, T?[] controls, string prefix, int first = 0) where T : CQ7UIBase
    {
        for (var i = 0; i < controls.Length; i++)
        {
            controls[i] = COfflineUI.Find<T>(window, prefix + Digits(first + i));
            (controls[i] as CQ7UIString)?.SetString("");
        }
    }

    public static string Digits(long number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public static void Put(CQ7UIIcon icon, CQ7UIArea area)
    {
        icon.SetRegion(area.m_rcRegion);
        icon.m_rcMovable = area.m_rcRegion;
    }

    public static void Raise(CQ7UIBase? control) => control?.m_pParent?.AddChild(control);

    /// <summary>Shows the item under the pointer. A window calls it when it draws, and once more when it was hidden.</summary>
    /// <param name="window">The window.</param>
    /// <param name="isAsking">It asks something: the item's card would lie over the question.</param>
    public static void TickTooltip(CQ7UIBase window, bool isAsking = false)
    {
        if (isAsking)
            COfflineIconTooltip.Show(window, ref s_tooltip, null);
        else
            COfflineIconTooltip.Tick(window, ref s_tooltip, static _ => null);
    }

    public static void Warn(string text) => CGameProcedure.s_pProcMain?.MsgOutput(text, LineColor.Loss);

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_tooltip = null;
}
