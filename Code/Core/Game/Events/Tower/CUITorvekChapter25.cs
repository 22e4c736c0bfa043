/*
 * Shows the time left and the time passed of a tower stage in a large and a small form. Start
 * turns the two durations of a timer message into fixed points on the TimeGet clock, and Tick
 * works out both times from them, so no further message is needed to keep counting. The buttons
 * only switch between the forms; both are always written.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The plainer clock of a stage of the tower, for content that lacks the layouts of <see cref="COffline2622TorvekChapter"/>.</summary>
public sealed class CUITorvekChapter25 : CUIClanSub25
{
    private const int FromRight = 230, Top = 140;

    /// <summary>When the time runs out, and when the stage began.</summary>
    public float m_fLimitEnd, m_fStart;

    /// <summary>
    /// The seconds last written. Start sets -1, which the total never is, so the next Tick on a
    /// visible window writes the texts.
    /// </summary>
    public int m_iShownLeft25 = -1, m_iShownTotal25 = -1;

    public void Start(int stage, int part, uint limit, uint elapsed)
    {
        (m_fLimitEnd, m_fStart) = (TimeGet() + limit, TimeGet() - elapsed);
        (m_iShownLeft25, m_iShownTotal25) = (-1, -1);
        Set(F(F("base_L"), "str_Chapter"), $"{Q7Lang.L("Torvek Tower ", "Torvek Kulesi ")}{stage}-{part}");
        Set(F(F("base_s"), "str_Chapter"), $"{stage}-{part}");
        // A window already on screen keeps the form and the place it has; only a hidden one is
        // opened large at the corner.
        if (m_bVisible)
            return;
        ShowLarge(true);
        EventCorner.AtRight(this, FromRight, Top);
        SetVisible(true);
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        var (left, total) = (EventClock.LeftUntil(m_fLimitEnd), (int)Math.Max(0, TimeGet() - m_fStart));
        // The texts are rewritten only when one of the two whole seconds has changed.
        if ((left, total) == (m_iShownLeft25, m_iShownTotal25))
            return;
        (m_iShownLeft25, m_iShownTotal25) = (left, total);
        foreach (var form in (ReadOnlySpan<string>)["base_L", "base_s"])
        {
            Set(F(F(form), "str_Time"), EventClock.ShortMinutes(left));
            Set(F(F(form), "str_Total"), EventClock.ShortMinutes(total));
        }
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK || sender.m_szID is not ("btn_OnL" or "Btn_OnS"))
            return base.ReceiveMessage(sender, message);
        ShowLarge(sender.m_szID == "btn_OnL");
        return true;
    }

    private void ShowLarge(bool large)
    {
        F("base_L")?.SetVisible(large);
        F("base_s")?.SetVisible(!large);
    }
}
