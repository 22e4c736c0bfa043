namespace Velquor.Core;

/// <summary>Counts a timed challenge down.</summary>
public sealed class COffline2622AchieveTime : COffline2622Sign
{
    private const float Top = 0.08f;

    public static COffline2622AchieveTime? s_pInstance;

    /// <summary>When it ends, by the real time.</summary>
    public float m_fEnd;

    /// <summary>The seconds that are written, -1 for none.</summary>
    public int m_iShown = -1;

    /// <summary>Starts it, or starts it anew. The challenge's name is not shown.</summary>
    public static void Start(string szName, int iSeconds)
    {
        s_pInstance = Made(s_pInstance, @"Ui\co_time.uif", 0);
        if (s_pInstance is not { } window)
            return;
        window.Text("str_note", Q7Lang.Ui("Time left"));
        (window.m_iShown, window.m_fEnd) = (-1, (float)Utilities.RealTime() + iSeconds);
        window.ShowAt(Top);
    }

    public static void Stop() => s_pInstance?.SetVisible(false);

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var seconds = (int)MathF.Ceiling(m_fEnd - (float)Utilities.RealTime());
        if (seconds < 1)
        {
            SetVisible(false);
            COffline2622Achieve.ChallengeTimeOver();
            return;
        }
        if (seconds != m_iShown)
        {
            m_iShown = seconds;
            Text("str_time", EventClock.Minutes(seconds));
        }
        base.OnRender();
    }

    [Reset(Lifetime.Character)]
    private static void Forget() => WindowSetUp.Drop(ref s_pInstance);
}
