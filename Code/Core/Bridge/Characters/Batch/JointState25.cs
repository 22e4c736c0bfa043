using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Velquor.Core;

/// <summary>The places of a group of eight joints in their parents' spaces. Each joint has one lane of every vector.</summary>
internal struct JointState25
{
    /// <summary>The joints of a group.</summary>
    public const int Lanes = 8;

    public VectorLanes Pos, Scale;
    public QuaternionLanes Rot, Orient;

    public static int GroupsOf(int joints) => (joints + Lanes - 1) / Lanes;

    public static ref float Lane(ref Vector256<float> lanes, int lane) => ref Unsafe.Add(ref Unsafe.As<Vector256<float>, float>(ref lanes), lane);

    /// <summary>Sets all bits of a lane.</summary>
    public static void Mark(ref Vector256<float> lanes, int lane) => lanes = lanes.AsInt32().WithElement(lane, -1).AsSingle();

    public void Set(int lane, CQ7Joint joint)
    {
        Pos.Set(lane, joint.m_vPos);
        Rot.Set(lane, joint.m_qRot);
        Scale.Set(lane, joint.m_vScale);
        Orient.Set(lane, joint.m_qOrient);
    }
}
