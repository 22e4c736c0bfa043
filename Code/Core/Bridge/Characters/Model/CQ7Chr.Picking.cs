using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.Core;

// The pose on the processor: bounds, skinning for shadows, and the pick.
public sealed partial class CQ7Chr
{
    private const float ThinnestBox = 0.5f;

    private static readonly HashSet<string> s_OfflineBadJointLogged = [];

    private readonly Dictionary<CQ7Skin, (long Key, int? Joint)> m_OfflineBadJointCache = [];

    /// <summary>The first joint that a skin names and a skeleton of that many joints lacks.</summary>
    public static int? OfflineFirstBadJoint(ReadOnlySpan<__VertexSkinned> vertices, int joints)
    {
        foreach (ref readonly var vertex in vertices)
        {
            foreach (var joint in vertex.pnJoints.AsSpan())
            {
                if ((uint)joint >= (uint)joints)
                    return joint;
            }
        }
        return null;
    }

    /// <summary>Tells the log, once for a model and a part, that the part does not fit the skeleton.</summary>
    public void OfflineBadJoint(CQ7CPart part, int joint, int joints)
    {
        var key = m_szFileName + " / " + part.m_szFileName;
        lock (s_OfflineBadJointLogged)
        {
            if (s_OfflineBadJointLogged.Add(key))
                Log.warn("Velquor: part {} uses joint {} of {}", key, joint, joints);
        }
    }

    /// <summary>Takes bounds and radius from the joints in the current pose.</summary>
    public override void FindMinMax()
    {
        m_vMin = m_vMax = default;
        m_fRadius = 0;
        if (m_JointRefs.Count == 0)
            return;
        TickAnimationKey(m_FrmCtrl.fFrmCur);
        TickJoints();
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var joint in m_MtxJoints)
            (min, max) = (Vector3.Min(min, joint.Simd.Translation), Vector3.Max(max, joint.Simd.Translation));
        var padding = Vector3.ConditionalSelect(Vector3.LessThan(max - min, new Vector3(ThinnestBox)), new Vector3(ThinnestBox / 2), Vector3.Zero);
        (m_vMin, m_vMax) = (new __Vector3(min - padding), new __Vector3(max + padding));
        m_fRadius = (m_vMax - m_vMin).Magnitude() / 2;
    }

    /// <inheritdoc cref="BuildMesh(int)"/>
    public void BuildMesh() => BuildMesh(m_nLOD);

    /// <summary>Writes the pose into the positions of the skins. They are shared: use them before another model does this.</summary>
    public void BuildMesh(int lod)
    {
        var joints = Math.Min(m_MtxJoints.Count, m_MtxInverses.Count);
        if ((uint)lod >= Q7ChrDef.MAX_CHR_LOD || joints == 0)
            return;
        DebugUtils.__ASSERT(m_pRootJointRef != null, "Joint pointer is NULL!");
        var moves = joints <= Q7ChrDef.MAX_CHR_JOINT ? stackalloc Matrix4x4[joints] : new Matrix4x4[joints];
        for (var i = 0; i < joints; i++)
            moves[i] = m_MtxInverses[i].Simd * m_MtxJoints[i].Simd;
        foreach (var part in m_Parts)
        {
            if (part.Skin(lod) is not { m_pVertices: { } posed, m_pSkinVertices: { } bound } skin)
                continue;
            if (FitsSkeleton(part, skin, joints))
            {
                Deform(bound, moves, posed);
                continue;
            }
            foreach (ref var vertex in posed.AsSpan())
                vertex.x = vertex.y = vertex.z = 0;
        }
    }

    /// <summary>The part under a pixel, or −1. For a far model any hit of its box gives 1.</summary>
    public int CheckCollisionPrecisely(int x, int y, Span<__Vector3> pick = default)
    {
        s_CameraData.RayThrough(x, y, out var start, out var direction);
        if (m_pMeshCollision == null || !m_pMeshCollision.Pick(m_Matrix, start, direction, pick))
            return -1;
        if (m_nLOD >= Q7ChrDef.MAX_CHR_LOD - 1)
            return 1;
        var inverse = m_Matrix.Inverse();
        return CheckCollisionPrecisely(start * inverse, new __Vector3(Vector3.TransformNormal(direction.Simd, inverse.Simd)), pick);
    }

    /// <summary>The first part that a ray in the model's space meets, or −1. The point is given in the world's space.</summary>
    public int CheckCollisionPrecisely(__Vector3 start, __Vector3 direction, Span<__Vector3> pick = default)
    {
        TickJoints();
        BuildMesh();
        for (var i = 0; i < m_Parts.Count; i++)
        {
            if (m_Parts[i].Skin(m_nLOD)?.CheckCollisionPrecisely(start, direction, pick) != true)
                continue;
            if (!pick.IsEmpty)
                pick[0] *= m_Matrix;
            return i;
        }
        return -1;
    }

    private static void Deform(ReadOnlySpan<__VertexSkinned> bound, ReadOnlySpan<Matrix4x4> moves, Span<__VertexXyzNormal> posed)
    {
        for (var i = 0; i < Math.Min(bound.Length, posed.Length); i++)
        {
            ref readonly var vertex = ref bound[i];
            if (vertex.nAffect < 1)
                continue;
            var position = Vector3.Zero;
            for (var k = 0; k < vertex.nAffect; k++)
                position += Vector3.Transform(vertex.vOrigin.Simd, moves[vertex.pnJoints![k]]) * (vertex.nAffect > 1 ? vertex.pfWeights![k] : 1);
            posed[i].x = position.X;
            posed[i].y = position.Y;
            posed[i].z = position.Z;
        }
    }

    private bool FitsSkeleton(CQ7CPart part, CQ7Skin skin, int joints)
    {
        var key = joints + ((long)skin.m_nVC << 32);
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(m_OfflineBadJointCache, skin, out _);
        if (known.Key != key)
        {
            known = (key, OfflineFirstBadJoint(skin.m_pSkinVertices, joints));
            if (known.Joint is { } bad)
                OfflineBadJoint(part, bad, joints);
        }
        return known.Joint == null;
    }
}
