/*
 * Plays the answer to a request as a small state machine that Tick drives through TickAnimation.
 * Animate enters Start, FlipFlop runs the frames, Result puts the item in its place, and AnimClose
 * returns to None and unlocks the window. An effect or a gauge is played by Tick25; the classic
 * pictures go through TickClassic, which adds CoverOpening before the end. Both share the timer,
 * the frame number and m_bUpgradeSucceeded, so AnimClose must reset them between two runs.
 * BindAnimations finds the controls, and ForgetAnimations lets them go.
 */
namespace Velquor.Core;

// What plays between the answer and its result. The layout decides: frames of an effect, a gauge, or the classic frames with two covers.
public partial class CUIItemUpgrade
{
    public const float FX_FRAME_DELAY25 = 0.05f;
    /// <summary>
    /// A gauge alone takes 30 × 0.05 = 1.5 seconds, the classic frames 19 × 0.1 = 1.9 seconds
    /// before the covers open.
    /// </summary>
    public const int GAUGE_FRAMES25 = 30, FLIPFLOP_MAX_FRAMES = 19;

    protected const int FullGauge = 100;

    private const float ClassicFrameSeconds = 0.1f, CoverSeconds = 0.8f;

    public AnimationState m_eAnimationState;

    protected CQ7UIProgress? m_pGauge25;
    protected CQ7UIBase? m_pResultFx25;

    private readonly CQ7UIImage?[] m_pImgSuccess = new CQ7UIImage?[FLIPFLOP_MAX_FRAMES], m_pImgFail = new CQ7UIImage?[FLIPFLOP_MAX_FRAMES];
    /// <summary>
    /// Null, not empty, when the layout has no frames: TickAnimation and ShowFrame25 choose the
    /// kind of animation by it.
    /// </summary>
    private CQ7UIBase[]? m_pFx25;
    private CQ7UIBase? m_pCover25;
    private CQ7UIImage? m_pImageCover1, m_pImageCover2;
    private float m_fAnimationTimer;
    private int m_iCurrentFrame;

    // How far the covers have slid. An offset stays true when the window is dragged meanwhile.
    private int _coverGap;

    public enum AnimationState : byte
    {
        None,
        Start,
        FlipFlop,
        Result,
        CoverOpening,
        Done,
    }

    /// <summary>The frame of the effect that shows, -1 for none. In English: "mobile: effect frame".</summary>
    public int MobilFxKare25 => m_eAnimationState == AnimationState.FlipFlop && m_pFx25 != null ? m_iCurrentFrame : None;

    /// <summary>Ends an animation at once, and unlocks the window.</summary>
    public void AnimClose()
    {
        // Also serves to bring a freshly bound layout to rest. The result effect is not hidden
        // here, so it outlasts the animation.
        m_eAnimationState = AnimationState.None;
        m_fAnimationTimer = 0;
        m_iCurrentFrame = 0;
        m_bUpgradeInProgress = false;
        SlideCovers(0);
        m_pGauge25?.SetCurValue(0);
        foreach (var picture in (CQ7UIBase?[])[m_pImageCover1, m_pImageCover2, m_pCover25, .. m_pImgSuccess, .. m_pImgFail, .. m_pFx25 ?? []])
            picture?.SetVisible(false);
    }

    /// <summary>Plays the end of the request that is out; a window that was closed meanwhile has none.</summary>
    protected void Animate(bool succeeded)
    {
        m_bUpgradeSucceeded = succeeded;
        // Without a request in progress only the outcome is noted and nothing plays.
        if (m_bUpgradeInProgress)
            m_eAnimationState = AnimationState.Start;
    }

    private static void ShowInFront(CQ7UIBase? picture)
    {
        // The parent stays the same; setting it again is meant to renew the picture's place among
        // its siblings, so that it is drawn over them.
        picture?.SetParent(picture.m_pParent);
        picture?.SetVisible(true);
    }

    private void BindAnimations()
    {
        (m_pImageCover1, m_pImageCover2) = (GetChildByID<CQ7UIImage>("img_cover_01"), GetChildByID<CQ7UIImage>("img_cover_02"));
        for (var frame = 0; frame < FLIPFLOP_MAX_FRAMES; frame++)
            (m_pImgSuccess[frame], m_pImgFail[frame]) = (Numbered<CQ7UIImage>("img_s_load_", frame), Numbered<CQ7UIImage>("img_f_load_", frame));
        if (GetChildByID("group_fx") is { } effect)
        {
            // Counts up from 0 and ends at the first number that is missing: frames 0, 1, 2 and 4
            // give three. The sequence has no end of its own, so TakeWhile must stop it.
            CQ7UIBase[] frames = [.. Enumerable.InfiniteSequence(0, 1)
                .Select(frame => COfflineUI.Find(effect, FormattableString.Invariant($"group_img_load_{frame}")))
                .TakeWhile(frame => frame != null).OfType<CQ7UIBase>()];
            (m_pFx25, m_pCover25) = (frames.Length > 0 ? frames : null, COfflineUI.Find(effect, "img_cover"));
        }
        AnimClose();
    }

    private void ForgetAnimations()
    {
        Array.Clear(m_pImgSuccess);
        Array.Clear(m_pImgFail);
        m_pFx25 = null;
        m_pCover25 = null;
        m_pGauge25 = null;
        m_pResultFx25 = null;
        m_pImageCover1 = null;
        m_pImageCover2 = null;
        // Comes after the references are dropped, so it resets only the state and the cover gap
        // and touches no released control.
        AnimClose();
    }

    private void TickAnimation()
    {
        if (m_eAnimationState == AnimationState.None)
            return;
        // An effect or a gauge wins over the classic covers if a layout has both.
        if (m_pFx25 != null || m_pGauge25 != null)
        {
            Tick25();
        }
        else if (m_pImageCover1 != null && m_pImageCover2 != null)
        {
            TickClassic();
        }
        else
        {
            // With nothing to play the window must not stay locked.
            ShowOutcome();
            AnimClose();
        }
    }

    private void Tick25()
    {
        switch (m_eAnimationState)
        {
            case AnimationState.Start:
                m_pCover25?.SetVisible(true);
                m_pResultFx25?.SetVisible(false);
                ShowFrame25(0, true);
                m_eAnimationState = AnimationState.FlipFlop;
                break;
            case AnimationState.FlipFlop:
                AdvanceEffect();
                break;
            case AnimationState.Result:
                // The outcome is shown first, because AnimClose ends the state that leads here.
                ShowOutcome();
                AnimClose();
                break;
        }
    }

    private void AdvanceEffect()
    {
        // Time left over is carried on, and a slow frame may skip ahead: 0.12 seconds from zero
        // advance two frames and leave 0.02.
        for (m_fAnimationTimer += s_fSecPerFrm; m_fAnimationTimer >= FX_FRAME_DELAY25; m_fAnimationTimer -= FX_FRAME_DELAY25)
        {
            ShowFrame25(m_iCurrentFrame, false);
            // The number now lies past the last frame, so the method must leave before it is
            // shown. AnimClose clears the rest of the timer in the next tick.
            if (++m_iCurrentFrame >= (m_pFx25?.Length ?? GAUGE_FRAMES25))
            {
                m_pCover25?.SetVisible(false);
                m_eAnimationState = AnimationState.Result;
                return;
            }
            ShowFrame25(m_iCurrentFrame, true);
        }
    }

    private void ShowFrame25(int frame, bool isShown)
    {
        if (m_pFx25 != null)
            m_pFx25[frame].SetVisible(isShown);
        else if (isShown)
            m_pGauge25?.SetCurValue((frame + 1) * FullGauge / GAUGE_FRAMES25);
    }

    private void ShowOutcome()
    {
        // After a failure the target stays where it is and the result effect stays hidden.
        if (!m_bUpgradeSucceeded)
            return;
        PutOn(Target, m_pAreaResult);
        Target?.pUIIcon?.SetVisible(true);
        m_pResultFx25?.SetVisible(true);
    }

    private void TickClassic()
    {
        switch (m_eAnimationState)
        {
            case AnimationState.Start:
                StartUpgradeAnim();
                break;
            case AnimationState.FlipFlop:
                UpdateFlipFlopAnimation();
                break;
            case AnimationState.Result:
                ShowOutcome();
                m_eAnimationState = AnimationState.CoverOpening;
                break;
            case AnimationState.CoverOpening:
                UpdateCoverAnimation();
                break;
        }
    }

    private void StartUpgradeAnim()
    {
        ShowInFront(m_pImageCover1);
        ShowInFront(m_pImageCover2);
        m_eAnimationState = AnimationState.FlipFlop;
    }

    private void UpdateFlipFlopAnimation()
    {
        // Moves on by one picture at most in a tick, unlike AdvanceEffect; the surplus time counts
        // for the next.
        if ((m_fAnimationTimer += s_fSecPerFrm) < ClassicFrameSeconds)
            return;
        var frames = m_bUpgradeSucceeded ? m_pImgSuccess : m_pImgFail;
        m_fAnimationTimer -= ClassicFrameSeconds;
        frames[m_iCurrentFrame]?.SetVisible(false);
        if (++m_iCurrentFrame < FLIPFLOP_MAX_FRAMES)
            ShowInFront(frames[m_iCurrentFrame]);
        else
            (m_eAnimationState, m_fAnimationTimer) = (AnimationState.Result, 0);
    }

    private void UpdateCoverAnimation()
    {
        // The share of time left falls from 1 to 0, and its square makes the covers start fast and
        // end slowly. After 0.4 of 0.8 seconds it is 0.5, so covers 100 high have slid 75.
        // TickAnimation has made sure that both covers exist.
        var left = 1 - (m_fAnimationTimer += s_fSecPerFrm) / CoverSeconds;
        if (left > 0)
            SlideCovers((int)((1 - left * left) * m_pImageCover1!.GetHeight()));
        else
            AnimClose();
    }

    private void SlideCovers(int gap)
    {
        // Moves by the difference to the last gap, the two covers in opposite directions: from 30
        // to 50 the first moves by -20 and the second by 20. A gap of 0 brings both home.
        m_pImageCover1?.MoveOffset(0, _coverGap - gap);
        m_pImageCover2?.MoveOffset(0, gap - _coverGap);
        _coverGap = gap;
    }
}
