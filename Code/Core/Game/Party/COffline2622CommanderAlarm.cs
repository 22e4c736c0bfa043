/*
 * Shows the animated sign of an order in the upper part of the screen and hides it after 2.5
 * seconds. COffline2622Commander.ShowOrder calls Show, which makes the window when needed and has
 * Fill choose picture, colour and frames. From then on OnRender does the work: it picks the frames
 * by the time since m_fStart, or hides the window when that time is over. An order that arrives
 * meanwhile refills the same window and restarts the clock.
 */
using static Velquor.Core.COffline2622Commander;

namespace Velquor.Core;

/// <summary>The sign of an order, which stands for a moment over the world and takes no input.</summary>
public sealed class COffline2622CommanderAlarm : COffline2622Window
{
    private const double Seconds = 2.5, SecondsAFrame = 0.08, ShareAbove = 0.22;
    private const int BaseFrames = 10, LightFrames = 9;

    private static readonly (int Order, string Id)[] s_pictures =
    [
        (Forward, "img_center_forward"), (Back, "img_center_back"), (Home, "img_center_backhome"),
        (Right, "img_center_right"), (Left, "img_center_left"), (0, "img_center_symbol"),
    ];

    public static COffline2622CommanderAlarm? s_pInstance;

    private CQ7UIBase?[] _baseFrames = [], _lightFrames = [];
    private double m_fStart;

    public override bool CloseOnWorkHide25 => false;

    public static void Show(int order)
    {
        s_pInstance = Made(s_pInstance, @"ui\re_commander_center_skill.uif", 0);
        s_pInstance?.AlsoStyled(Q7UIDef.UISTYLE_FOCUS_UNABLE).Fill(order);
    }

    public override bool OnKeyPress(int key) => false;

    public override int MouseProc(int flags, _POINT current, _POINT previous) => Q7UIDef.UI_MOUSEPROC_NONE;

    public override void OnRender()
    {
        if (Utilities.RealTime() - m_fStart > Seconds)
        {
            SetVisible(false);
            return;
        }
        Animate();
        base.OnRender();
    }

    private static void ShowOnly(CQ7UIBase?[] frames, int frame)
    {
        // The remainder repeats the animation: of 10 frames, step 23 shows number 3. With an empty
        // array the loop body never runs, so nothing is divided by zero.
        for (var i = 0; i < frames.Length; i++)
            frames[i]?.SetVisible(i == frame % frames.Length);
    }

    private void Fill(int order)
    {
        foreach (var picture in s_pictures)
            Show(picture.Id, picture.Order == order);
        var isRed = IsRetreat(order);
        Show("Base_Ani_Red", isRed);
        Show("Base_Ani_Blue", !isRed);
        _baseFrames = isRed ? Frames("Base_Ani_Red", "r_", BaseFrames) : Frames("Base_Ani_Blue", "b_", BaseFrames);
        _lightFrames = Frames("Base_Ani_Light", "l_", LightFrames);
        SetPos((WindowSetUp.Screen.Width - GetWidth()) / 2, (int)(WindowSetUp.Screen.Height * ShareAbove));
        // Must precede Animate, which counts from it; an old start would begin the sign in
        // mid-animation.
        m_fStart = Utilities.RealTime();
        Animate();
        SetVisible(true);
    }

    /// <summary>
    /// A missing group or frame leaves a null in its place, which keeps the rhythm and is skipped
    /// by ShowOnly.
    /// </summary>
    private CQ7UIBase?[] Frames(string group, string prefix, int count) =>
        [.. Enumerable.Range(0, count).Select(frame => Find(group)?.GetChildByID($"{prefix}{frame}"))];

    private void Animate()
    {
        // After 1 s this is 12, so the 10 base frames show number 2 and the 9 light frames number
        // 3.
        var frame = (int)((Utilities.RealTime() - m_fStart) / SecondsAFrame);
        ShowOnly(_baseFrames, frame);
        ShowOnly(_lightFrames, frame);
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
