/*
 * Shows the time left until m_fEnd and hides itself when none remains. Start sets the end and
 * calls Tick at once, so the text is right from the first frame.
 */
namespace Velquor.Core;

/// <summary>Counts down at the top of the screen.</summary>
public sealed class CUITimer25 : CUIClickThrough
{
    private const int Top = 32;

    public float m_fEnd;
    public int m_iShownLeft25 = -1;

    private CQ7UIString? m_pTime;

    public void Start(int seconds, string note)
    {
        m_fEnd = EventClock.EndIn(seconds);
        CUIClanSub25.Set(CUIClanSub25.F(this, "str_note"), note);
        this.At((WindowSetUp.Screen.Width - GetWidth()) / 2, Top);
        SetVisible(seconds > 0);
        Tick();
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        var left = EventClock.LeftUntil(m_fEnd);
        // Start need not reset the shown number: if it is equal, the text already says so.
        if (left != m_iShownLeft25)
        {
            m_iShownLeft25 = left;
            (m_pTime ??= COfflineUI.Find<CQ7UIString>(this, "str_time"))?.SetString(EventClock.Minutes(left));
        }
        if (left <= 0)
            SetVisible(false);
    }

    public override void Release()
    {
        base.Release();
        // The next Tick that writes looks the text up again.
        m_pTime = null;
    }
}
