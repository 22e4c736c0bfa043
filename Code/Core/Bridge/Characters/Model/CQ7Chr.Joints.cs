namespace Velquor.Core;

// The pose joint by joint, and how often far models need a new one.
public sealed partial class CQ7Chr
{
    private const int NeverPosed = int.MinValue;

    /// <summary>From 2 on far models are posed only in every second or fourth frame.</summary>
    public static int s_iAnimThin25;

    /// <summary>Counts the engine's frames.</summary>
    public static int s_iFrame25;

    public static int s_iThinSeedNext25;

    // Spreads the models over the frames.
    private readonly int m_iThinSeed25 = s_iThinSeedNext25++;

    // When and at which level the joints were updated last.
    private int m_iJointsFrame25 = NeverPosed;
    private int m_iJointsLOD25 = -2;

    /// <summary>Poses the shared joints as the controllers say, and copies their matrices.</summary>
    public void TickJoints()
    {
        m_bMtxNative25 = false;
        if (m_FrmCtrlUpper.pAniData == null)
        {
            PoseJoints(m_FrmCtrl, 0, m_JointRefs.Count - 1);
            return;
        }
        PoseJoints(m_FrmCtrl, 0, 0);
        if (m_nJointPartStarts[0] > 0)
            PoseJoints(m_FrmCtrl, m_nJointPartStarts[0], m_nJointPartEnds[0]);
        if (m_nJointPartStarts[1] > 0)
            PoseJoints(m_FrmCtrlUpper, m_nJointPartStarts[1], m_nJointPartEnds[1]);
    }

    /// <summary>Whether the joints are to be updated in this frame; when so, that is noted.</summary>
    public bool JointsDue25()
    {
        if (!JointsDuePeek25(m_nLOD))
            return false;
        (m_iJointsFrame25, m_iJointsLOD25) = (s_iFrame25, m_nLOD);
        return true;
    }

    private bool JointsDuePeek25(int lod)
    {
        if (lod <= 0 || s_iAnimThin25 < 2 || m_iJointsFrame25 == NeverPosed || lod != m_iJointsLOD25)
            return true;
        var period = lod == 1 ? 2 : 4;
        return s_iFrame25 - m_iJointsFrame25 >= period || (s_iFrame25 + m_iThinSeed25) % period == 0;
    }

    // A file's range may reach past the last joint.
    private void PoseJoints(__FrmCtrl control, int first, int last)
    {
        for (var i = first; i <= Math.Min(last, m_JointRefs.Count - 1); i++)
        {
            var joint = m_JointRefs[i];
            if (control.fBlendTime > 0)
                joint.ReCalcMatrixBlended(control.fFrmCur, control.fBlendFrm, control.fBlendTimeCur / control.fBlendTime);
            else
                joint.TickSelf25(control.fFrmCur);
            m_MtxJoints[i] = joint.m_Matrix;
        }
    }
}
