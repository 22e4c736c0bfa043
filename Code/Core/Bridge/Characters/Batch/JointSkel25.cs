namespace Velquor.Core;

/// <summary>The keys of a skeleton in native memory, shared by all its models.</summary>
internal sealed unsafe class JointSkel25
{
    public readonly CQ7Joint Root;
    public readonly int N;

    /// <summary>The number of blocks that use it.</summary>
    public int Refs = 1;

    public JointDesc25* Desc;
    public __Vector3* KeysV;
    public __Quaternion* KeysQ;

    private JointSkel25(CQ7Joint root, List<CQ7Joint> joints)
    {
        (Root, N) = (root, joints.Count);
        Desc = JointMem25.Alloc<JointDesc25>(N);
        KeysV = JointMem25.Alloc<__Vector3>(joints.Sum(static joint => KeyLen25<__Vector3>(joint.m_KeyPos) + KeyLen25<__Vector3>(joint.m_KeyScale)));
        KeysQ = JointMem25.Alloc<__Quaternion>(
            joints.Sum(static joint => KeyLen25<__Quaternion>(joint.m_KeyRot) + KeyLen25<__Quaternion>(joint.m_KeyOrient)));
    }

    /// <summary>Null when a joint stands twice or before its parent, or a track lacks keys.</summary>
    public static JointSkel25? Mirror(CQ7Joint root, List<CQ7Joint> joints)
    {
        var skeleton = new JointSkel25(root, joints);
        if (skeleton.CopyJoints(joints))
            return skeleton;
        skeleton.FreeSkel25();
        return null;
    }

    public void FreeSkel25()
    {
        JointMem25.Free(Desc);
        JointMem25.Free(KeysV);
        JointMem25.Free(KeysQ);
        Desc = null;
        KeysV = null;
        KeysQ = null;
    }

    private static int KeyLen25<T>(CQ7AnimKey track) => track.m_nCount > 0 && track.m_pDatas is T[] keys ? keys.Length : 0;

    private static bool CopyKeyV25(CQ7AnimKey track, __Vector3* keys, ref int offset, out KeyDesc25 desc) =>
        CopyKeys(track, CQ7AnimKey.KEY_VECTOR3, keys, ref offset, out desc);

    private static bool CopyKeyQ25(CQ7AnimKey track, __Quaternion* keys, ref int offset, out KeyDesc25 desc) =>
        CopyKeys(track, CQ7AnimKey.KEY_QUATERNION, keys, ref offset, out desc);

    private static bool CopyKeys<T>(CQ7AnimKey track, uint type, T* keys, ref int offset, out KeyDesc25 desc) where T : unmanaged
    {
        desc = new KeyDesc25 { Offset = offset, Count = track.m_nCount, Rate = track.m_fSamplingRate };
        if (track.m_eType != type || track.m_nCount < 1)
            return true;
        if (track.m_pDatas is not T[] stored || stored.Length <= track.m_nCount)
            return false;
        stored.CopyTo(new Span<T>(keys + offset, stored.Length));
        offset += stored.Length;
        desc.Ok = 1;
        return true;
    }

    private bool CopyJoints(List<CQ7Joint> joints)
    {
        var numbers = new Dictionary<CQ7Joint, int>(N, ReferenceEqualityComparer.Instance);
        int vectors = 0, rotations = 0;
        for (var i = 0; i < N; i++)
        {
            var joint = joints[i];
            ref var desc = ref Desc[i];
            (desc.Parent, desc.OrientCount) = (-1, joint.m_KeyOrient.m_nCount);
            var copied = (joint.m_pParent == null || numbers.TryGetValue(joint.m_pParent, out desc.Parent))
                && numbers.TryAdd(joint, i)
                && CopyKeyV25(joint.m_KeyPos, KeysV, ref vectors, out desc.Pos)
                && CopyKeyQ25(joint.m_KeyRot, KeysQ, ref rotations, out desc.Rot)
                && CopyKeyV25(joint.m_KeyScale, KeysV, ref vectors, out desc.Scale)
                && CopyKeyQ25(joint.m_KeyOrient, KeysQ, ref rotations, out desc.Orient);
            if (!copied)
                return false;
        }
        return true;
    }
}
