/*
 * Shows completed achievements one at a time from a static queue. Show adds an entry and calls
 * Next only if no window is on screen; otherwise OnRender calls Next once the four seconds of the
 * current one are over.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Tells of completed achievements, one after the other.</summary>
public sealed class COffline2622AchieveComplete : COffline2622Sign
{
    private const float Top = 0.12f, ShownSeconds = 4;

    public static readonly string[] TAB_ICONS = CUIAchieve25.s_BolumSimge25;

    public static readonly Queue<(string Name, int Points, int Section)> s_Queue = [];

    public static COffline2622AchieveComplete? s_pInstance;

    /// <summary>When the next one may come, by the real time.</summary>
    public float m_fUntil;

    private CQ7UIImage? m_pIcon;

    public static void Show(string? szName, int iPoints, int iTab)
    {
        s_Queue.Enqueue((szName ?? "", iPoints, iTab));
        if (s_pInstance is not { m_bVisible: true, m_pParent: not null })
            Next();
    }

    /// <summary>Shows the next one, or hides the window after the last.</summary>
    public static void Next()
    {
        if (s_Queue.Count == 0)
        {
            s_pInstance?.SetVisible(false);
            return;
        }
        s_pInstance = Made(s_pInstance, @"ui\re_achieve_title.uif", 0);
        // If no window could be made, Dequeue is not evaluated either, so the entry stays queued
        // for a later call.
        s_pInstance?.Tell(s_Queue.Dequeue());
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        if (Utilities.RealTime() <= m_fUntil)
        {
            base.OnRender();
            return;
        }
        SetVisible(false);
        Next();
    }

    private void Tell((string Name, int Points, int Section) achievement)
    {
        Text("str_Title", achievement.Name);
        Text("str_Score", achievement.Points.ToString(CultureInfo.InvariantCulture));
        // The icon is made once, in the area's place, and only its texture changes afterwards.
        if (Find("Area_Icon") is { } area)
            m_pIcon ??= Image(this, TAB_ICONS[0], area.m_rcRegion, 0, 0, 1, 1);
        // A section outside the icons takes the nearest one: −1 shows the first.
        m_pIcon?.SetTex(TAB_ICONS[Math.Clamp(achievement.Section, 0, TAB_ICONS.Length - 1)]);
        m_fUntil = (float)Utilities.RealTime() + ShownSeconds;
        ShowAt(Top);
    }

    /// <summary>
    /// Clears the queue too, so that the next character is not told of this one's achievements.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        s_Queue.Clear();
        WindowSetUp.Drop(ref s_pInstance);
    }
}
