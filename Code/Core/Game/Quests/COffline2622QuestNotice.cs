/*
 * Shows the progress of a hunt in one shared banner that hides itself after SHOW_MS. Show gets the
 * window from Get, which makes it on first use, fills and places it, and sets m_iHideAt. Tick then
 * hides it when that time has passed, or else keeps it below the achievement banner. Another Show
 * reuses the window and starts the time afresh.
 */
namespace Velquor.Core;

/// <summary>A banner that tells for a moment how far a hunt is.</summary>
public sealed class COffline2622QuestNotice : COffline2622Window
{
    public const int LINES = 10, SHOW_MS = 5000;

    private const string Layout = @"ui\re_quest_completed.uif";
    private const uint TitleText = 7420;
    private const float ShareAbove = 0.18f;
    private const int BelowBanner = 6;

    public static COffline2622QuestNotice? s_pInstance;

    private int m_iHideAt;

    private static int Milliseconds => (int)Utilities.timeGetTime();

    public static void Show(string quest, IReadOnlyList<string> lines)
    {
        if (Get() is not { } notice)
            return;
        var title = fmt.format_text_resource(TitleText, quest);
        // An empty text, or one that still holds a percent sign, gives way to the plain quest name
        // in brackets.
        notice.Text("txt_title", title.Length == 0 || title.Contains('%') ? $"<< {quest} >>" : title);
        // Runs over all LINES rows, not just the given ones, so that rows left from a longer
        // notice are hidden; lines past the tenth are dropped.
        for (var i = 0; i < LINES; i++)
        {
            notice.Show(QuestTexts.Numbered("group_", i), i < lines.Count);
            notice.Text(QuestTexts.Numbered("txt_msg_", i), lines.ElementAtOrDefault(i));
        }
        var screen = s_CameraData.vp;
        notice.SetPos(Math.Max(0, ((int)screen.Width - notice.GetWidth()) / 2), (int)(screen.Height * ShareAbove));
        notice.m_iHideAt = Milliseconds + SHOW_MS;
        notice.SetVisible(true);
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        // The difference is compared with 0, not the two times with each other, so the test still
        // holds when the int count of milliseconds wraps to negative.
        if (Milliseconds - m_iHideAt > 0)
            SetVisible(false);
        else
            MakeRoom();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;

    // The kill that ends a hunt may complete an achievement as well.
    private void MakeRoom()
    {
        // With the other banner's bottom at 200, a top of 150 moves to 206, where the condition no
        // longer holds and the notice rests.
        if (COffline2622AchieveComplete.s_pInstance is { m_bVisible: true } banner && m_rcRegion.top < banner.m_rcRegion.bottom + BelowBanner)
            SetPos(m_rcRegion.left, banner.m_rcRegion.bottom + BelowBanner);
    }

    private static COffline2622QuestNotice? Get()
    {
        if (s_pInstance == null && QuestWindows.Create<COffline2622QuestNotice>(Layout, 0) is { } made)
        {
            FixShortStrings(made);
            made.StayWhileWalking();
            s_pInstance = made;
        }
        return s_pInstance;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => QuestWindows.Drop(ref s_pInstance);
}
