namespace Velquor.Core;

// What the model plays, and its tick.
public sealed partial class CQ7Chr
{
    private const float LongFreeze = 1000;
    private const float HeadHeight = 1.8f;

    /// <summary>Is called after each tick in which a model played its animation.</summary>
    public static Action<CQ7Chr>? HostAnimTicked;

    /// <summary>Plays the whole body.</summary>
    public readonly __FrmCtrl m_FrmCtrl = new();

    /// <summary>While it plays, it takes the upper body away from <see cref="m_FrmCtrl"/>.</summary>
    public readonly __FrmCtrl m_FrmCtrlUpper = new();

    public float m_fAniSpeedDelta = 1;

    // The controller whose events count.
    private __FrmCtrl Leading => m_FrmCtrlUpper.pAniData != null ? m_FrmCtrlUpper : m_FrmCtrl;

    public int AniIndexCur() => m_FrmCtrl.iAni;

    public __AnimData? AniDataCur() => m_pAniCtrlRef?.DataGet(m_FrmCtrl.iAni);

    public float FrmCur() => m_FrmCtrl.fFrmCur;

    public float FrmPrev() => m_FrmCtrl.fFrmPrev;

    public float AniSpeedDelta() => m_fAniSpeedDelta;

    /// <summary>Takes a speed factor between 0.1 and 10 and ignores any other.</summary>
    public void AniSpeedDeltaSet(float factor)
    {
        if (factor is > 0.1f and < 10)
            m_fAniSpeedDelta = factor;
    }

    /// <summary>How far the blend of the whole body has come, 0 without one.</summary>
    public float AniBlendDelta() => m_FrmCtrl.fBlendTime == 0 ? 0 : m_FrmCtrl.fBlendTimeCur / m_FrmCtrl.fBlendTime;

    /// <summary>Starts an animation of the whole body. Gives the one before it; −1 when it plays already or does not exist.</summary>
    public int AniCurSet(
        int iAni, bool bOnceAndFreeze = false, float fBlendTime = Q7ChrDef.CHR_FLT_MIN, float fFreezeTime = 0, bool bStopUpperAnimation = true)
    {
        if (OtherAnimation(m_FrmCtrl, iAni) is not { } data)
            return -1;
        var (before, frameBefore) = (m_FrmCtrl.iAni, m_FrmCtrl.fFrmCur);
        if (bStopUpperAnimation)
            m_FrmCtrlUpper.Init();
        m_FrmCtrl.Start(iAni, data, fFreezeTime);
        m_FrmCtrl.bOnceAndFreeze = bOnceAndFreeze;
        if (fBlendTime == Q7ChrDef.CHR_FLT_MIN)
            fBlendTime = data.fTimeBlend;
        m_FrmCtrl.BlendFrom(fBlendTime > 0 ? frameBefore : data.fFrmStart, fBlendTime);
        return before;
    }

    /// <summary>Shows the last frame of an animation and holds it, as for a corpse that was dead before it came into view.</summary>
    public void AniFixToLastFrame(int iAni)
    {
        if (OtherAnimation(m_FrmCtrl, iAni) is not { } data)
            return;
        m_FrmCtrl.Start(iAni, data, LongFreeze);
        m_FrmCtrl.bOnceAndFreeze = true;
        m_FrmCtrl.fFrmCur = m_FrmCtrl.fBlendFrm = data.fFrmEnd;
    }

    /// <summary>Plays an animation once with the upper body, while the legs go on.</summary>
    public void AniUpperSet(int iAni, float fFreezeTime = 0)
    {
        if (OtherAnimation(m_FrmCtrlUpper, iAni) is not { } data)
            return;
        m_FrmCtrlUpper.Start(iAni, data, fFreezeTime);
        m_FrmCtrlUpper.BlendFrom(m_FrmCtrl.fFrmCur, data.fTimeBlend);
    }

    public bool IsAnimEnd() => Leading.iAniLoop > 0;

    public bool IsLoopingAgain() => m_FrmCtrl.pAniData != null && Leading.iAniLoop >= 1 && Leading.fFrmPrev > Leading.fFrmCur;

    public bool NeedPlaySound0() => Reached(Leading.pAniData?.fFrmSound0, belowZero: Leading == m_FrmCtrlUpper);

    public bool NeedPlaySound1() => Reached(Leading.pAniData?.fFrmSound1);

    public bool NeedStrike0() => Reached(Leading.pAniData?.fFrmStrike0);

    public bool NeedStrike1() => Reached(Leading.pAniData?.fFrmStrike1);

    /// <summary>Whether the animation has passed all frames in which it strikes.</summary>
    public bool HasStruck() => Leading is not { pAniData: { } data } playing || playing.fFrmCur > Math.Max(data.fFrmStrike0, data.fFrmStrike1);

    /// <summary>Shows a frame, or plays on with <see cref="My3D.FRAME_SELFPLAY"/>. Out of view the animation stands still.</summary>
    public override void Tick(float frame = My3D.FRAME_SELFPLAY)
    {
        // Also out of view, or it would go on passing the frame that it passed last.
        m_FrmCtrl.fFrmPrev = m_FrmCtrl.fFrmCur;
        m_FrmCtrlUpper.fFrmPrev = m_FrmCtrlUpper.fFrmCur;
        if (m_pRootJointRef == null || !InView())
        {
            m_nLOD = -1;
            VisualHide();
            return;
        }
        var ratio = DistanceRatio();
        m_nLOD = LevelOf(ratio, 0);
        if (BitConverter.SingleToInt32Bits(frame) == BitConverter.SingleToInt32Bits(My3D.FRAME_SELFPLAY)) // a denormal: it may compare as 0
        {
            TickAnimationFrame();
            HostAnimTicked?.Invoke(this);
            RegisterTicked25();
        }
        else
        {
            ShowFrame(frame);
        }
        TickPlugs(ratio);
        m_pFXPlug?.Tick(this);
    }

    /// <summary>Moves both controllers on by the time of a frame.</summary>
    public void TickAnimationFrame()
    {
        if (m_FrmCtrl.pAniData == null)
            return;
        var seconds = s_fSecPerFrm * m_fAniSpeedDelta;
        m_FrmCtrl.TickWholeBody(m_FrmCtrl.pAniData, seconds);
        if (m_FrmCtrlUpper.pAniData != null)
            m_FrmCtrlUpper.TickUpperBody(m_FrmCtrlUpper.pAniData, seconds);
    }

    /// <summary>Sets the plugs' detail by the distance ratio and builds their trails.</summary>
    public void TickPlugs(float ratio)
    {
        if (m_pRootJointRef == null)
            return;
        var frame = m_FrmCtrl.fFrmCur;
        for (var i = 0; i < m_Plugs.Count; i++)
        {
            var plug = m_Plugs[i];
            plug.m_PMeshInst.SetLOD(ratio);
            if (plug.m_ePlugType != Q7ChrDef.PLUGTYPE_NORMAL || Leading.pAniData is not { } data)
                continue;
            plug.m_bRenderTrace = false;
            var swings = data.fFrmPlugTraceStart != data.fFrmPlugTraceEnd && frame >= data.fFrmPlugTraceStart && frame <= data.fFrmPlugTraceEnd;
            if (swings && plug.m_nTraceStep > 0 && !s_bOfflineNoTrace)
                OfflineTickTrace(i, plug, data, frame);
        }
    }

    private __AnimData? OtherAnimation(__FrmCtrl control, int index) => index == control.iAni ? null : m_pAniCtrlRef?.DataGet(index);

    // The frame 0 stands for "no event".
    private bool Reached(float? frame, bool belowZero = false) =>
        m_FrmCtrl.pAniData != null && frame is { } at && (at > 0 || (belowZero && at < 0)) && Leading.Passed(at);

    private bool InView()
    {
        var camera = s_CameraData;
        if ((m_vPos - camera.vEye).Magnitude() > camera.fFP + 2 * m_fRadius)
            return false;
        var reach = m_fRadius * 3 + 2;
        return !camera.IsOutOfFrustum(m_vPos, reach) || !camera.IsOutOfFrustum(m_vPos + new __Vector3(0, HeadHeight, 0), reach);
    }

    private void ShowFrame(float frame)
    {
        m_FrmCtrl.fFrmCur = m_FrmCtrl.fBlendFrm = frame;
        m_FrmCtrl.fBlendTime = 0;
        m_bMtxNative25 = false;
        PoseJoints(m_FrmCtrl, 0, m_JointRefs.Count - 1);
        VisualPose();
    }
}
