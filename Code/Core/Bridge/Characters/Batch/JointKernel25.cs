using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.Core;

/// <summary>Poses a model in native memory, on any thread, with exactly the results of <see cref="CQ7Joint"/>.</summary>
[SkipLocalsInit]
internal static unsafe class JointKernel25
{
    private const MethodImplOptions Inline = MethodImplOptions.AggressiveInlining;

    public static void Run(in JointItem25 item)
    {
        JointMem25.Copy(item.Res, item.State, (long)item.N * sizeof(JointState25));
        if (item.Upper == 0)
        {
            Joints(item, 0, item.N - 1, item.Cur0, item.Blend0, item.BT0, item.BTC0);
            return;
        }
        JointMem25.Copy(item.ResMtx, item.StateMtx, (long)item.N * sizeof(__Matrix44)); // joints in neither range stay
        Joints(item, 0, 0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        if (item.S0 > 0)
            Joints(item, item.S0, item.E0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        if (item.S1 > 0)
            Joints(item, item.S1, item.E1, item.Cur1, item.Blend1, item.BT1, item.BTC1);
    }

    private static void Joints(in JointItem25 item, int first, int last, float frame, float blendFrame, float blendTime, float blended)
    {
        KeyCursor now = new(frame), before = new(blendFrame);
        for (var joint = first; joint <= last; joint++)
        {
            if (blendTime > 0)
                TickBlended(item, joint, ref now, ref before, blended / blendTime);
            else
                TickAnimationKey(item, joint, ref now);
            ReCalcMatrix(item, joint);
        }
    }

    [MethodImpl(Inline)]
    private static void TickAnimationKey(in JointItem25 item, int joint, ref KeyCursor frame)
    {
        var desc = item.Desc + joint;
        var state = item.Res + joint;
        DataGetV(desc->Pos, item.KeysV, ref frame, ref state->Pos);
        DataGetQ(desc->Rot, item.KeysQ, ref frame, ref state->Rot);
        DataGetV(desc->Scale, item.KeysV, ref frame, ref state->Scale);
        DataGetQ(desc->Orient, item.KeysQ, ref frame, ref state->Orient);
    }

    private static void TickBlended(in JointItem25 item, int joint, ref KeyCursor frame0, ref KeyCursor frame1, float weight0)
    {
        var desc = item.Desc + joint;
        var state = item.Res + joint;
        __Vector3 v0 = default, v1 = default;
        __Quaternion q0 = default, q1 = default;
        if (DataGetV(desc->Pos, item.KeysV, ref frame0, ref v0) && DataGetV(desc->Pos, item.KeysV, ref frame1, ref v1))
            state->Pos = v0 * weight0 + v1 * (1 - weight0);
        if (DataGetQ(desc->Rot, item.KeysQ, ref frame0, ref q0) && DataGetQ(desc->Rot, item.KeysQ, ref frame1, ref q1))
            state->Rot.Slerp(q0, q1, 1 - weight0);
        if (DataGetV(desc->Scale, item.KeysV, ref frame0, ref v0) && DataGetV(desc->Scale, item.KeysV, ref frame1, ref v1))
            state->Scale = v0 * weight0 + v1 * (1 - weight0);
        if (DataGetQ(desc->Orient, item.KeysQ, ref frame0, ref q0) && DataGetQ(desc->Orient, item.KeysQ, ref frame1, ref q1))
            state->Orient.Slerp(q0, q1, 1 - weight0);
    }

    [MethodImpl(Inline)]
    private static void ReCalcMatrix(in JointItem25 item, int joint)
    {
        var desc = item.Desc + joint;
        var state = item.Res + joint;
        var matrix = Matrix4x4.CreateFromQuaternion((desc->OrientCount > 0 ? state->Rot * state->Orient : state->Rot).Simd);
        if (state->Scale.x != 1 || state->Scale.y != 1 || state->Scale.z != 1)
            matrix *= Matrix4x4.CreateScale(state->Scale.Simd);
        matrix.W = new Vector4(state->Pos.Simd, 1);
        item.ResMtx[joint].Simd = desc->Parent < 0 ? matrix : matrix * item.ResMtx[desc->Parent].Simd;
    }

    // A sample that fails leaves the value as it was.
    [MethodImpl(Inline)]
    private static bool DataGetV(in KeyDesc25 track, __Vector3* keys, ref KeyCursor frame, ref __Vector3 value)
    {
        if (!frame.Find(track, out var index, out var part))
            return false;
        value = part == 0 ? keys[index] : keys[index] * (1 - part) + keys[index + 1] * part;
        return true;
    }

    [MethodImpl(Inline)]
    private static bool DataGetQ(in KeyDesc25 track, __Quaternion* keys, ref KeyCursor frame, ref __Quaternion value)
    {
        if (!frame.Find(track, out var index, out var part))
            return false;
        if (part == 0)
            value = keys[index];
        else
            value.Slerp(keys[index], keys[index + 1], part);
        return true;
    }

    // A frame's place among the keys. The tracks of a skeleton mostly have one rate and length, so it is found once for all.
    private struct KeyCursor(float frame)
    {
        private float _rate, _part;
        private int _count, _key;
        private bool _found;

        [MethodImpl(Inline)]
        public bool Find(in KeyDesc25 track, out int index, out float part)
        {
            (index, part) = (0, 0);
            if (track.Ok == 0)
                return false;
            if (track.Count != _count || track.Rate != _rate)
            {
                (_count, _rate) = (track.Count, track.Rate);
                _found = CQ7AnimKey.Find(frame, _rate, _count, out _key, out _part);
            }
            (index, part) = (track.Offset + _key, _part);
            return _found;
        }
    }
}
