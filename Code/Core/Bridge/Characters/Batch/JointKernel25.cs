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
        if (item.Upper == 0)
        {
            Joints(item, 0, item.N - 1, item.Cur0, item.Blend0, item.BT0, item.BTC0);
            return;
        }
        // Joints in neither range stay as they are.
        JointMem25.Copy(item.Res, item.State, (long)item.N * sizeof(JointState25));
        JointMem25.Copy(item.ResMtx, item.StateMtx, (long)item.N * sizeof(__Matrix44));
        Joints(item, 0, 0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        if (item.S0 > 0)
            Joints(item, item.S0, item.E0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        if (item.S1 > 0)
            Joints(item, item.S1, item.E1, item.Cur1, item.Blend1, item.BT1, item.BTC1);
    }

    // All samples first, then all matrices: the processor overlaps joints that do not wait for each other.
    private static void Joints(in JointItem25 item, int first, int last, float frame, float blendFrame, float blendTime, float blended)
    {
        if (blendTime > 0)
            TickBlended(item, first, last, frame, blendFrame, blended / blendTime);
        else
            TickAnimationKey(item, first, last, frame);
        ReCalcMatrix(item, first, last);
    }

    private static void TickAnimationKey(in JointItem25 item, int first, int last, float frame)
    {
        var cursor = new KeyCursor(frame);
        for (var joint = first; joint <= last; joint++)
        {
            ref readonly var desc = ref item.Desc[joint];
            ref var state = ref item.Res[joint];
            state = item.State[joint];
            if (DataGetV(desc.Pos, item.KeysV, ref cursor, out var position))
                state.Pos = position;
            if (DataGetQ(desc.Rot, item.KeysQ, ref cursor, out var rotation))
                state.Rot = rotation;
            if (DataGetV(desc.Scale, item.KeysV, ref cursor, out var scale))
                state.Scale = scale;
            if (DataGetQ(desc.Orient, item.KeysQ, ref cursor, out var orientation))
                state.Orient = orientation;
        }
    }

    private static void TickBlended(in JointItem25 item, int first, int last, float frame0, float frame1, float weight0)
    {
        KeyCursor one = new(frame0), other = new(frame1);
        for (var joint = first; joint <= last; joint++)
        {
            ref readonly var desc = ref item.Desc[joint];
            ref var state = ref item.Res[joint];
            state = item.State[joint];
            if (DataGetV(desc.Pos, item.KeysV, ref one, out var v0) && DataGetV(desc.Pos, item.KeysV, ref other, out var v1))
                state.Pos = v0 * weight0 + v1 * (1 - weight0);
            if (DataGetQ(desc.Rot, item.KeysQ, ref one, out var q0) && DataGetQ(desc.Rot, item.KeysQ, ref other, out var q1))
                state.Rot = Slerp(q0, q1, 1 - weight0);
            if (DataGetV(desc.Scale, item.KeysV, ref one, out v0) && DataGetV(desc.Scale, item.KeysV, ref other, out v1))
                state.Scale = v0 * weight0 + v1 * (1 - weight0);
            if (DataGetQ(desc.Orient, item.KeysQ, ref one, out q0) && DataGetQ(desc.Orient, item.KeysQ, ref other, out q1))
                state.Orient = Slerp(q0, q1, 1 - weight0);
        }
    }

    private static void ReCalcMatrix(in JointItem25 item, int first, int last)
    {
        for (var joint = first; joint <= last; joint++)
        {
            ref readonly var desc = ref item.Desc[joint];
            ref readonly var state = ref item.Res[joint];
            var matrix = Assign(desc.OrientCount > 0 ? Mul(state.Rot, state.Orient) : state.Rot);
            var scale = new Vector4(state.Scale, 0);
            matrix = Matrix4x4.Create(matrix.X * scale, matrix.Y * scale, matrix.Z * scale, new Vector4(state.Pos, 1));
            item.ResMtx[joint].Simd = desc.Parent < 0 ? matrix : matrix * item.ResMtx[desc.Parent].Simd;
        }
    }

    // The rotation matrix, from the diagonal, the sums and the differences of the products.
    [MethodImpl(Inline)]
    private static Matrix4x4 Assign(Vector4 q)
    {
        Vector4 yzx = Vector4.Shuffle(q, 1, 2, 0, 3), zxy = Vector4.Shuffle(q, 2, 0, 1, 3);
        Vector4 mixed = q * yzx, withW = zxy * q.W;
        Vector4 diagonal = Vector4.One - (yzx * yzx + zxy * zxy) * 2, sums = (mixed + withW) * 2, differences = (mixed - withW) * 2;
        return Matrix4x4.Create(
            new Vector4(diagonal.X, sums.X, differences.Z, 0),
            new Vector4(differences.X, diagonal.Y, sums.Y, 0),
            new Vector4(sums.Z, differences.Y, diagonal.Z, 0),
            Vector4.UnitW);
    }

    private static Vector4 Mul(Vector4 a, Vector4 b) =>
        Unsafe.BitCast<__Quaternion, Vector4>(Unsafe.BitCast<Vector4, __Quaternion>(a) * Unsafe.BitCast<Vector4, __Quaternion>(b));

    [MethodImpl(Inline)]
    private static Vector4 Slerp(Vector4 a, Vector4 b, float t)
    {
        var products = a * b;
        var (weightA, weightB) = __Quaternion.SlerpWeights(products.X + products.Y + products.Z + products.W, t);
        return a * weightA + b * weightB;
    }

    [MethodImpl(Inline)]
    private static bool DataGetV(in KeyDesc25 track, __Vector3* keys, ref KeyCursor frame, out Vector3 value)
    {
        var found = frame.Find(track, out var index, out var part);
        var key = (Vector3*)keys + index;
        value = !found ? default : part == 0 ? key[0] : key[0] * (1 - part) + key[1] * part;
        return found;
    }

    [MethodImpl(Inline)]
    private static bool DataGetQ(in KeyDesc25 track, __Quaternion* keys, ref KeyCursor frame, out Vector4 value)
    {
        var found = frame.Find(track, out var index, out var part);
        var key = (Vector4*)keys + index;
        value = !found ? default : part == 0 ? key[0] : Slerp(key[0], key[1], part);
        return found;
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
