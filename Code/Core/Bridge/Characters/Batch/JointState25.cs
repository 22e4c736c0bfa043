using System.Numerics;

namespace Velquor.Core;

/// <summary>A joint's place in its parent's space: 14 floats.</summary>
internal struct JointState25(CQ7Joint joint)
{
    public Vector3 Pos = joint.m_vPos.Simd;
    public Vector4 Rot = joint.m_qRot.Simd.AsVector4();
    public Vector3 Scale = joint.m_vScale.Simd;
    public Vector4 Orient = joint.m_qOrient.Simd.AsVector4();
}
