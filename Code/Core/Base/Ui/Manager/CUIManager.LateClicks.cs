using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>Clicks on items that came while the server's answer was awaited.</remarks>
public partial class CUIManager
{
    // Where the icon lies whose right click is done now; the pointer is elsewhere by then.
    private static _POINT? s_clickedAt;

    /// <summary>Whether what happens to an icon now is what the player did with it a while ago.</summary>
    internal static bool IsActingLate => s_clickedAt != null;

    /// <summary>Tells an icon's window of a whole right click, as if the pointer were there.</summary>
    internal static void RightClick(CQ7UIIcon icon)
    {
        s_clickedAt = MiddleOf(icon);
        try
        {
            icon.NotifyParent25(UIMSG_ICON_RDOWN_FIRST);
            icon.NotifyParent25(UIMSG_ICON_RUP);
        }
        finally
        {
            s_clickedAt = null;
        }
    }

    private static _POINT MiddleOf(CQ7UIIcon icon)
    {
        var (left, top, right, bottom) = icon.m_rcRegion;
        return new _POINT((left + right) / 2, (top + bottom) / 2);
    }

    private void DoLateClicks()
    {
        while (!s_bWaitFromServer && !IsAmountAsked && s_lateClicks.TryDequeue(out var click))
        {
            var changes = _focusChanges;
            try
            {
                click();
            }
            catch (Exception e)
            {
                FrameFaults.Report(this, "late click", e);
            }

            // It has opened a window of which the player did not know when he clicked on.
            if (changes != _focusChanges && !IsStackCounted)
                s_lateClicks.Clear();
        }
    }
}
