/*
 * Copies the key tracks of a joint tree from managed arrays into native blocks laid out for eight
 * joints at a time. Mirror is the way in: it numbers the parents and checks the tracks before it
 * allocates, so a refused skeleton leaves no native memory behind. CopyJoints must run before
 * CopyTracks, which writes each group's range of tracks into the Desc that CopyJoints allocates.
 * The blocks then live until FreeSkel25, which does not look at Refs: its caller must know that no
 * reader is left.
 */
using System.Runtime.Intrinsics;
using static Velquor.Core.JointState25;

namespace Velquor.Core;

/// <summary>The keys of a skeleton in native memory, shared by all its models. Joints lie in groups of eight.</summary>
internal sealed unsafe class JointSkel25
{
    public readonly CQ7Joint Root;
    public readonly int N;

    /// <summary>The number of blocks that use it.</summary>
    public int Refs = 1;

    public JointDesc25* Desc;
    public KeyDesc25* Tracks;
    public VectorLanes* KeysV;
    public RotationKey* KeysQ;

    private JointSkel25(CQ7Joint root, int joints) => (Root, N) = (root, joints);

    /// <summary>Null when a joint stands twice or before its parent, or a track lacks keys.</summary>
    public static JointSkel25? Mirror(CQ7Joint root, List<CQ7Joint> joints)
    {
        var tracks = joints.SelectMany(TracksOf).Where(static track => track.HasKeys).ToList();
        if (ParentsOf(joints) is not { } parents || tracks.Exists(static track => !track.IsWhole))
            return null;
        var skeleton = new JointSkel25(root, joints.Count);
        skeleton.CopyJoints(joints, parents);
        // GroupBy yields its groups by first appearance, and the tracks arrive by joint number, so
        // those of joints 0 to 7 come before those of 8 to 15. Rate and length must match exactly,
        // since one KeyDesc25 holds a single Count and Rate for all its lanes.
        skeleton.CopyTracks([.. tracks.GroupBy(static track => (track.Joint / Lanes, track.Kind, track.Keys.m_nCount, track.Keys.m_fSamplingRate))
            .Select(static alike => alike.ToArray())]);
        return skeleton;
    }

    public void FreeSkel25()
    {
        JointMem25.Free(Desc);
        JointMem25.Free(Tracks);
        JointMem25.Free(KeysV);
        JointMem25.Free(KeysQ);
        // With the pointers null, a second call does nothing, as freeing null has no effect.
        Desc = null;
        Tracks = null;
        KeysV = null;
        KeysQ = null;
    }

    private static Track[] TracksOf(CQ7Joint joint, int number) =>
    [
        new(number, JointTrack.Pos, joint.m_KeyPos), new(number, JointTrack.Rot, joint.m_KeyRot),
        new(number, JointTrack.Scale, joint.m_KeyScale), new(number, JointTrack.Orient, joint.m_KeyOrient),
    ];

    private static int[]? ParentsOf(List<CQ7Joint> joints)
    {
        // Holds just the joints already passed, compared by reference, so a parent that comes
        // later is not found and the list is refused. A joint without a parent keeps -1.
        var numbers = new Dictionary<CQ7Joint, int>(joints.Count, ReferenceEqualityComparer.Instance);
        var parents = new int[joints.Count];
        foreach (var (i, joint) in joints.Index())
        {
            parents[i] = -1;
            if ((joint.m_pParent != null && !numbers.TryGetValue(joint.m_pParent, out parents[i])) || !numbers.TryAdd(joint, i))
                return null;
        }
        return parents;
    }

    // The last key stands twice.
    private static int KeyLen25(Track[] alike) => alike[0].Keys.m_nCount + 1;

    /// <summary>
    /// Lanes without a track stay at the zeros that Alloc leaves.
    /// </summary>
    private static void CopyKeyV25(Track[] alike, Span<VectorLanes> keys)
    {
        foreach (var track in alike)
        {
            var stored = (__Vector3[])track.Keys.m_pDatas!;
            for (var key = 0; key < keys.Length; key++)
                keys[key].Set(track.Joint % Lanes, stored[key]);
        }
    }

    private static void CopyKeyQ25(Track[] alike, Span<RotationKey> keys)
    {
        // Lanes without a track hold a rotation that stays as it is, which is the cheapest to sample.
        keys.Fill(new RotationKey { Value = { W = Vector256<float>.One } });
        foreach (var track in alike)
        {
            var stored = (__Quaternion[])track.Keys.m_pDatas!;
            for (var key = 0; key < keys.Length; key++)
                keys[key].Value.Set(track.Joint % Lanes, stored[key]);
        }
        // Stops one short, as the extra key at the end has no next one. With 10 keys there are 11
        // entries, and entries 0 to 9 get an arc.
        for (var key = 0; key < keys.Length - 1; key++)
            keys[key].ToNext = new ArcLanes(keys[key].Value, keys[key + 1].Value);
    }

    private void CopyJoints(List<CQ7Joint> joints, int[] parents)
    {
        // Ten joints take two groups, and joint 9 is lane 1 of group 1. Parent stays 0 in the six
        // lanes left over, not -1.
        Desc = JointMem25.Alloc<JointDesc25>(GroupsOf(N));
        for (var i = 0; i < N; i++)
        {
            Desc[i / Lanes].Parent[i % Lanes] = parents[i];
            if (joints[i].m_KeyOrient.m_nCount > 0)
                Mark(ref Desc[i / Lanes].Oriented, i % Lanes);
        }
    }

    // They come in the order of their groups.
    private void CopyTracks(Track[][] tracks)
    {
        Tracks = JointMem25.Alloc<KeyDesc25>(tracks.Length);
        KeysV = JointMem25.Alloc<VectorLanes>(tracks.Where(static alike => !alike[0].Turns).Sum(KeyLen25));
        KeysQ = JointMem25.Alloc<RotationKey>(tracks.Where(static alike => alike[0].Turns).Sum(KeyLen25));
        int vectors = 0, rotations = 0;
        foreach (var (i, alike) in tracks.Index())
        {
            var first = alike[0];
            // Vectors and rotations lie in separate blocks, so each has its own running offset. A
            // vector track of 10 keys at offset 0 puts the next one at 11.
            ref var offset = ref first.Turns ? ref rotations : ref vectors;
            Tracks[i] = new KeyDesc25 { Kind = first.Kind, Offset = offset, Count = first.Keys.m_nCount, Rate = first.Keys.m_fSamplingRate };
            foreach (var track in alike)
                Mark(ref Tracks[i].Lanes, track.Joint % Lanes);
            if (first.Turns)
                CopyKeyQ25(alike, new Span<RotationKey>(KeysQ + offset, KeyLen25(alike)));
            else
                CopyKeyV25(alike, new Span<VectorLanes>(KeysV + offset, KeyLen25(alike)));
            offset += KeyLen25(alike);

            // EndTrack is still 0 until a group gets its first track, because i + 1 is at least 1.
            // If tracks 0 to 2 belong to group 0 and track 3 to group 1, the ranges become 0 to 3
            // and 3 to 4, with the end excluded. A group without tracks keeps the empty range 0 to
            // 0.
            ref var group = ref Desc[first.Joint / Lanes];
            (group.FirstTrack, group.EndTrack) = (group.EndTrack == 0 ? i : group.FirstTrack, i + 1);
        }
    }

    private sealed record Track(int Joint, JointTrack Kind, CQ7AnimKey Keys)
    {
        public bool Turns => Kind is JointTrack.Rot or JointTrack.Orient;

        /// <summary>
        /// Keys of another type count as no keys: the track is left out, and the skeleton is still
        /// mirrored.
        /// </summary>
        public bool HasKeys => Keys.m_nCount > 0 && Keys.m_eType == (Turns ? CQ7AnimKey.KEY_QUATERNION : CQ7AnimKey.KEY_VECTOR3);

        /// <summary>
        /// One element more than the count is needed, because KeyLen25 makes the copy read index
        /// m_nCount too.
        /// </summary>
        public bool IsWhole => (Turns ? Keys.m_pDatas is __Quaternion[] : Keys.m_pDatas is __Vector3[]) && Keys.m_pDatas!.Length > Keys.m_nCount;
    }
}
