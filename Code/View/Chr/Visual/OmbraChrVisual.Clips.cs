/*
 * Hands the state of the game's frame controllers to a ClipSampler. StartClips prepares the view's
 * sampler and forgets the remembered animations; SampleOmbraPath then compares the controllers
 * with them to find what to blend from, adds the upper body if there is such a layer, and
 * evaluates last.
 */
namespace Velquor.View;

// Poses from the engine's clips, for models whose content has them. The game's controllers still say which frame is shown.
public sealed partial class OmbraChrVisual
{
    // The animations that are shown, and those that they blend from.
    private int m_iCurAni = -1, m_iPrevAni = -1, m_iUpperAni = -1, m_iUpperBlendAni = -1;

    /// <summary>Whether the poses come from clips.</summary>
    public bool OmbraAnimPath { get; private set; }

    /// <summary>
    /// The elapsed part of the blend: 0.1 of 0.4 gives 0.25. Without a blend time the current
    /// animation counts fully, which also avoids a division by zero.
    /// </summary>
    private static float WeightOf(CQ7Chr.__FrmCtrl control) => control.fBlendTime > 0 ? control.fBlendTimeCur / control.fBlendTime : 1;

    /// <summary>
    /// A set whose number of joints differs from the model's is refused.
    /// </summary>
    private AnimSet? ResolveOmbraAnimSet(int joints) =>
        VisualCatalogs.Character?.FindModel(KeyOf(m_Chr.m_szFileName)) is { animPath: (int)CharacterAnimPath.Ombra, animSet: { } set }
        && set.jointParents.Count == joints ? set : null;

    private bool StartClips(CharacterView view, AnimSet set, List<string> names, List<int> parents)
    {
        view.ModelKey = set.modelKey;
        m_iCurAni = m_iPrevAni = m_iUpperAni = m_iUpperBlendAni = -1;
        return view.EnsureSampler(set, names, parents, m_Chr.m_nJointPartStarts[1], m_Chr.m_nJointPartEnds[1]) != null;
    }

    private void SampleOmbraPath(ClipSampler sampler)
    {
        var whole = m_Chr.m_FrmCtrl;
        // After the reset, animation 4 becomes both current and previous, so it blends with
        // itself; a change to 7 then leaves 4 as the previous one.
        if (whole.iAni != m_iCurAni)
            (m_iPrevAni, m_iCurAni) = (m_iCurAni < 0 ? whole.iAni : m_iCurAni, whole.iAni);
        sampler.Sample(whole.iAni, whole.fFrmCur, whole.bProcessingDelayNow ? whole.iAni : m_iPrevAni, whole.fBlendFrm, WeightOf(whole));
        if (sampler.HasUpperLayer)
            SampleUpperBody(sampler);
        if (ClipSampler.Deferred)
            sampler.EvaluateDeferred();
        else
            sampler.Evaluate();
    }

    private void SampleUpperBody(ClipSampler sampler)
    {
        var upper = m_Chr.m_FrmCtrlUpper;
        var plays = upper.pAniData != null;
        // A newly started upper animation blends from what the whole body plays now, even if
        // another upper animation ran before it.
        if (plays && upper.iAni != m_iUpperAni)
            m_iUpperBlendAni = m_Chr.m_FrmCtrl.iAni;
        // Back to -1 when nothing plays, so that the same animation counts as new when it starts
        // again.
        m_iUpperAni = plays ? upper.iAni : -1;
        sampler.SampleUpper(plays, upper.iAni, upper.fFrmCur, upper.iAniLoop > 0 ? upper.iAni : m_iUpperBlendAni, upper.fBlendFrm, WeightOf(upper));
    }
}
