/*
 * Mirrors a model's joints into native memory for the kernel and brings the results back.
 * EnsureJointBlock25 gives the model a block of its own and a skeleton that models with the same
 * root share, counted in Refs. BuildJointItem25 then gathers the pointers and animation times for
 * one run. A result from the batch has to pass SameJointInputs25 before CommitJointItem25 makes it
 * the current pose and copies it to m_MtxJoints. The running job is waited for before memory is
 * released, as it works through raw pointers.
 */
using System.Runtime.InteropServices;

namespace Velquor.Core;

// The model's joints in native memory. Nothing of it is freed while the job runs.
public sealed unsafe partial class CQ7Chr
{
    internal static readonly Dictionary<CQ7Joint, JointSkel25> s_JointSkels25 = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Lets ShutdownJoints25 free the blocks without knowing their models, which go on holding a
    /// block whose Mem and Skel are null.
    /// </summary>
    internal static readonly HashSet<JointBlock25> s_JointBlocks25 = [];

    private JointBlock25? m_JointBlock25;

    // The root of a skeleton that could not be mirrored.
    private CQ7Joint? m_pJointNoJob25;

    // The block's current matrices are those of m_MtxJoints.
    private bool m_bMtxNative25;

    /// <summary>The current pose where it lies in native memory, when it does; good until the joints are updated again.</summary>
    public bool JointMtxNative25(out __Matrix44* matrices, out int count)
    {
        // A model may still hold a block that ShutdownJoints25 has freed; its StateMtx must not be
        // handed out, hence the test of Mem.
        var native = m_bMtxNative25 && m_JointBlock25 is { } block && block.Mem != null && block.N == m_MtxJoints.Count;
        matrices = native ? m_JointBlock25!.StateMtx : null;
        count = native ? m_MtxJoints.Count : 0;
        return native;
    }

    private static JointSkel25? AcquireSkel25(CQ7Joint root, List<CQ7Joint> joints)
    {
        if (s_JointSkels25.TryGetValue(root, out var skeleton))
        {
            // Parents and tracks go by joint number, so a model with another count cannot share
            // this mirror and is posed joint by joint.
            if (skeleton.N != joints.Count)
                return null;
            skeleton.Refs++;
            return skeleton;
        }
        skeleton = JointSkel25.Mirror(root, joints);
        if (skeleton != null)
            s_JointSkels25.Add(root, skeleton);
        return skeleton;
    }

    private static void ReleaseSkel25(JointSkel25 skeleton)
    {
        if (--skeleton.Refs > 0)
            return;
        CompleteJointJob25();
        s_JointSkels25.Remove(skeleton.Root);
        skeleton.FreeSkel25();
    }

    private bool EnsureJointBlock25()
    {
        if (m_pRootJointRef is not { } root || m_JointRefs.Count == 0)
            return false;
        // A freed block has no Skel, so it fails this test and is replaced.
        if (m_JointBlock25?.Skel?.Root == root && m_JointBlock25.N == m_JointRefs.Count)
            return true;
        if (root == m_pJointNoJob25)
            return false;
        FreeJointBlock25();
        if (AcquireSkel25(root, m_JointRefs) is not { } skeleton)
        {
            // Set after FreeJointBlock25, which clears it. It spares mirroring the same root in
            // vain at the next call.
            m_pJointNoJob25 = root;
            return false;
        }

        var block = m_JointBlock25 = new JointBlock25(skeleton);
        for (var i = 0; i < block.N; i++)
        {
            var joint = m_JointRefs[i];
            // Eight joints share a group: joint 19 goes to group 2, lane 3.
            block.State[i / JointState25.Lanes].Set(i % JointState25.Lanes, joint);
            block.StateMtx[i] = MatrixGet(i) ?? joint.m_Matrix;
        }
        JointMem25.Copy(block.Res, block.State, (long)JointState25.GroupsOf(block.N) * sizeof(JointState25)); // what has no keys never changes
        s_JointBlocks25.Add(block);
        return true;
    }

    private void FreeJointBlock25()
    {
        m_bMtxNative25 = false;
        m_iJointItem25 = -1;
        m_pJointNoJob25 = null;
        if (m_JointBlock25 is not { } block)
            return;
        CompleteJointJob25();
        m_JointBlock25 = null;
        s_JointBlocks25.Remove(block);
        // Null when ShutdownJoints25 has already freed the skeleton, which must not be released
        // once more.
        if (block.Skel != null)
            ReleaseSkel25(block.Skel);
        block.Free();
    }

    // False also when the upper body plays and a range reaches past the last joint.
    private bool BuildJointItem25(out JointItem25 item)
    {
        item = default;
        if (m_JointBlock25 is not { Skel: { } skeleton } block)
            return false;
        __FrmCtrl whole = m_FrmCtrl, upper = m_FrmCtrlUpper;
        item.Desc = skeleton.Desc;
        item.Tracks = skeleton.Tracks;
        item.KeysV = skeleton.KeysV;
        item.KeysQ = skeleton.KeysQ;
        item.State = block.State;
        item.Res = block.Res;
        item.StateMtx = block.StateMtx;
        item.ResMtx = block.ResMtx;
        (item.N, item.Upper) = (block.N, upper.pAniData != null ? 1 : 0);
        item.S0 = m_nJointPartStarts[0];
        item.E0 = m_nJointPartEnds[0];
        item.S1 = m_nJointPartStarts[1];
        item.E1 = m_nJointPartEnds[1];
        item.Cur0 = whole.fFrmCur;
        item.Blend0 = whole.fBlendFrm;
        item.BT0 = whole.fBlendTime;
        item.BTC0 = whole.fBlendTimeCur;
        item.Cur1 = upper.fFrmCur;
        item.Blend1 = upper.fBlendFrm;
        item.BT1 = upper.fBlendTime;
        item.BTC1 = upper.fBlendTimeCur;
        // The kernel does not clamp its ranges: with 40 joints an end of 39 fits, while 40 would
        // write past the arrays. A range that starts at 0 is not run, so its end does not matter.
        return item.Upper == 0 || !((item.S0 > 0 && item.E0 >= item.N) || (item.S1 > 0 && item.E1 >= item.N));
    }

    /// <summary>
    /// The model may have moved on between the start of the batch and its render. The times are
    /// compared exactly, and any difference makes the caller pose the model anew; those of the
    /// upper body count only while it plays.
    /// </summary>
    private bool SameJointInputs25(in JointItem25 item)
    {
        __FrmCtrl whole = m_FrmCtrl, upper = m_FrmCtrlUpper;
        return item.Upper != 0 == (upper.pAniData != null)
            && (item.Cur0, item.Blend0, item.BT0, item.BTC0) == (whole.fFrmCur, whole.fBlendFrm, whole.fBlendTime, whole.fBlendTimeCur)
            && (item.Upper == 0
                || (item.Cur1, item.Blend1, item.BT1, item.BTC1) == (upper.fFrmCur, upper.fBlendFrm, upper.fBlendTime, upper.fBlendTimeCur))
            && (item.S0, item.E0, item.S1, item.E1) == (m_nJointPartStarts[0], m_nJointPartEnds[0], m_nJointPartStarts[1], m_nJointPartEnds[1]);
    }

    private void CommitJointItem25(in JointItem25 item)
    {
        // Only the block's pointers change places, so item.ResMtx still leads to the new matrices,
        // now the block's StateMtx.
        m_JointBlock25!.Commit();
        var result = new ReadOnlySpan<__Matrix44>(item.ResMtx, Math.Min(item.N, m_MtxJoints.Count));
        var pose = CollectionsMarshal.AsSpan(m_MtxJoints);
        if (item.Upper == 0)
        {
            result.CopyTo(pose);
            m_bMtxNative25 = item.N == pose.Length;
            return;
        }
        // The kernel poses the root apart from both ranges, so it is copied apart too. Joints in
        // neither range keep what m_MtxJoints holds.
        CopyJoints(result, pose, 0, 0);
        if (item.S0 > 0)
            CopyJoints(result, pose, item.S0, item.E0);
        if (item.S1 > 0)
            CopyJoints(result, pose, item.S1, item.E1);

        static void CopyJoints(ReadOnlySpan<__Matrix44> from, Span<__Matrix44> to, int first, int last)
        {
            last = Math.Min(last, from.Length - 1);
            if (first <= last)
                from[first..(last + 1)].CopyTo(to[first..]);
        }
    }
}
