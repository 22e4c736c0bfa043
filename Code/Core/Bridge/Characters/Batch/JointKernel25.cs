/*
 * Turns one item into a pose: it reads the skeleton's keys and the model's State and writes Res
 * and ResMtx. Run splits the body into ranges, and Joints handles each in two passes. The first
 * samples the keys, at one frame or blended between two, into Res; the second, ReCalcMatrix,
 * builds the matrices from Res, parents before children. Nothing is kept between runs, and making
 * the result current is left to the caller.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using static Velquor.Core.JointState25;

namespace Velquor.Core;

/// <summary>Poses a model in native memory, eight joints at a time and on any thread, with exactly the results of <see cref="CQ7Joint"/>.</summary>
[SkipLocalsInit]
internal static unsafe class JointKernel25
{
    private const MethodImplOptions Inline = MethodImplOptions.AggressiveInlining;

    // Three axes and a place
    private const int LocalNumbers = 12;

    /// <summary>
    /// Needs at least one joint, and ranges that end before N when the upper body plays;
    /// BuildJointItem25 refuses others.
    /// </summary>
    public static void Run(in JointItem25 item)
    {
        if (item.Upper == 0)
        {
            // All joints are sampled anew, and what has no keys is alike in both states.
            Joints(item, 0, item.N - 1, item.Cur0, item.Blend0, item.BT0, item.BTC0);
            return;
        }
        // Joints in neither range stay as they are.
        JointMem25.Copy(item.Res, item.State, (long)GroupsOf(item.N) * sizeof(JointState25));
        // A joint in a range may have its parent outside of it, and ReCalcMatrix reads that
        // parent's matrix from ResMtx.
        JointMem25.Copy(item.ResMtx, item.StateMtx, (long)item.N * sizeof(__Matrix44));
        // The root follows the whole body's animation, whatever the ranges say. It comes first
        // because the others build on its matrix.
        Joints(item, 0, 0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        if (item.S0 > 0)
            Joints(item, item.S0, item.E0, item.Cur0, item.Blend0, item.BT0, item.BTC0);
        // After the lower body, so that an upper joint whose parent lies there gets this run's
        // matrix and not the copied one.
        if (item.S1 > 0)
            Joints(item, item.S1, item.E1, item.Cur1, item.Blend1, item.BT1, item.BTC1);
    }

    // All samples first, then all matrices: the processor overlaps joints that do not wait for each other.
    private static void Joints(in JointItem25 item, int first, int last, float frame, float blendFrame, float blendTime, float blended)
    {
        if (last < first)
            return;
        // The weight is the share of frame; blendFrame has the rest. With a blend time of 0.2 of
        // which 0.05 has passed, frame counts 0.25 and blendFrame 0.75.
        if (blendTime > 0)
            TickBlended(item, first, last, frame, blendFrame, blended / blendTime);
        else
            TickAnimationKey(item, first, last, frame);
        ReCalcMatrix(item, first, last);
    }

    private static void TickAnimationKey(in JointItem25 item, int first, int last, float frame)
    {
        var cursor = new KeyCursor(frame);
        for (var group = first / Lanes; group <= last / Lanes; group++)
        {
            // The range 5 to 18 touches groups 0 to 2: lanes 5 to 7 of the first, all of the
            // second and lanes 0 to 2 of the third. Together with the track's own lanes this
            // leaves the other joints untouched.
            var wanted = LanesOf(group, first, last);
            ref var state = ref item.Res[group];
            for (var i = item.Desc[group].FirstTrack; i < item.Desc[group].EndTrack; i++)
            {
                ref readonly var track = ref item.Tracks[i];
                if (!cursor.Find(track))
                {
                    Keep(item, group, track);
                    continue;
                }
                // A track's keys lie in a row from Offset, each as wide as a group; the cursor
                // gives the key before the frame and the part of the way to the next.
                if (track.Kind is JointTrack.Pos or JointTrack.Scale)
                    VectorsOf(ref state, track).Take(wanted & track.Lanes, DataGetV(item.KeysV + track.Offset + cursor.Key, cursor.Part));
                else
                    RotationsOf(ref state, track).Take(wanted & track.Lanes, DataGetQ(item.KeysQ + track.Offset + cursor.Key, cursor.Part));
            }
        }
    }

    private static void TickBlended(in JointItem25 item, int first, int last, float frame0, float frame1, float weight0)
    {
        KeyCursor one = new(frame0), other = new(frame1);
        for (var group = first / Lanes; group <= last / Lanes; group++)
        {
            var wanted = LanesOf(group, first, last);
            ref var state = ref item.Res[group];
            for (var i = item.Desc[group].FirstTrack; i < item.Desc[group].EndTrack; i++)
            {
                ref readonly var track = ref item.Tracks[i];
                // Both frames must be found: a pose is not blended from one side alone, the track
                // then holds its last sample.
                if (!one.Find(track) || !other.Find(track))
                {
                    Keep(item, group, track);
                    continue;
                }
                if (track.Kind is JointTrack.Pos or JointTrack.Scale)
                    VectorsOf(ref state, track).Take(wanted & track.Lanes, BlendV(item.KeysV + track.Offset, one, other, weight0));
                else
                    RotationsOf(ref state, track).Take(wanted & track.Lanes, BlendQ(item.KeysQ + track.Offset, one, other, weight0));
            }
        }
    }

    // Where a track ends before the frame, its last sample holds. With two ranges that is copied already.
    private static void Keep(in JointItem25 item, int group, in KeyDesc25 track)
    {
        if (item.Upper != 0)
            return;
        // Commit swaps the two states, so Res still has an older pose here and the last one must
        // be fetched from State. The range is the whole body in this case, so the track's lanes
        // need no further mask.
        if (track.Kind is JointTrack.Pos or JointTrack.Scale)
            VectorsOf(ref item.Res[group], track).Take(track.Lanes, VectorsOf(ref item.State[group], track));
        else
            RotationsOf(ref item.Res[group], track).Take(track.Lanes, RotationsOf(ref item.State[group], track));
    }

    /// <summary>
    /// Goes upwards through the joints. As a parent has a lower number than its children, its
    /// matrix is ready when they need it.
    /// </summary>
    private static void ReCalcMatrix(in JointItem25 item, int first, int last)
    {
        // Twelve numbers for each of eight joints. The memory is not cleared, but Assign fills all
        // of it for each group before it is read.
        var local = stackalloc Vector256<float>[LocalNumbers];
        var matrices = (Matrix4x4*)item.ResMtx;
        // Starting at −1 with the identity also suits the root, whose parent is −1.
        var (latest, matrix) = (-1, Matrix4x4.Identity); // mostly the next joint's parent
        for (var group = first / Lanes; group <= last / Lanes; group++)
        {
            var desc = item.Desc + group;
            // Works out all eight lanes, even those outside the range; the loop below writes only
            // the wanted matrices.
            Assign(local, item.Res[group], desc->Oriented);
            var end = Math.Min(last + 1 - group * Lanes, Lanes);
            // For joints 5 to 18 this runs over lanes 5 to 7 in group 0 and, as end is 19 − 16 =
            // 3, over lanes 0 to 2 in group 2.
            for (var lane = Math.Max(first - group * Lanes, 0); lane < end; lane++)
            {
                var parent = desc->Parent[lane];
                if (parent != latest)
                    matrix = parent < 0 ? Matrix4x4.Identity : matrices[parent];
                latest = group * Lanes + lane;
                matrices[latest] = matrix = Mul((float*)local + lane, matrix);
            }
        }
    }

    // The matrices of a group in their parents' spaces, row by row and without the fourth column: turn, size, place.
    [MethodImpl(Inline)]
    private static void Assign(Vector256<float>* local, in JointState25 state, Vector256<float> oriented)
    {
        // A copy: were the orientation multiplied into the state itself, it would add up from run
        // to run wherever Rot is kept.
        var q = state.Rot;
        if (oriented.ExtractMostSignificantBits() != 0)
            q.Take(oriented, QuaternionLanes.Mul(state.Rot, state.Orient));
        Vector256<float> xx = q.X * q.X, yy = q.Y * q.Y, zz = q.Z * q.Z, xy = q.X * q.Y, yz = q.Y * q.Z, zx = q.Z * q.X;
        Vector256<float> xw = q.X * q.W, yw = q.Y * q.W, zw = q.Z * q.W, one = Vector256<float>.One;
        ref readonly var size = ref state.Scale;
        // Each column takes one axis of the size, so a point is turned first and then scaled. A
        // quarter turn about Z (z = w = 0.7071) with size (2, 3, 1) makes the first row (0, 3, 0)
        // and the second (−2, 0, 0).
        local[0] = (one - (yy + zz) * 2) * size.X;
        local[1] = (xy + zw) * 2 * size.Y;
        local[2] = (zx - yw) * 2 * size.Z;
        local[3] = (xy - zw) * 2 * size.X;
        local[4] = (one - (zz + xx) * 2) * size.Y;
        local[5] = (yz + xw) * 2 * size.Z;
        local[6] = (zx + yw) * 2 * size.X;
        local[7] = (yz - xw) * 2 * size.Y;
        local[8] = (one - (xx + yy) * 2) * size.Z;
        local[9] = state.Pos.X;
        local[10] = state.Pos.Y;
        local[11] = state.Pos.Z;
    }

    // One lane of such matrices times the parent's, rounded as the product of two whole matrices is.
    [MethodImpl(Inline)]
    private static Matrix4x4 Mul(float* local, in Matrix4x4 parent)
    {
        // One number of all eight joints fills a vector, so a joint's next row is 24 floats on.
        // Only the last row is a place, hence only it adds the parent's.
        const int row = 3 * Lanes;
        return Matrix4x4.Create(Row(local, parent), Row(local + row, parent), Row(local + 2 * row, parent), Row(local + 3 * row, parent) + parent.W);
    }

    /// <summary>
    /// The three numbers of a row stand eight floats apart. The order of the additions decides the
    /// rounding, so changing it would change the results.
    /// </summary>
    [MethodImpl(Inline)]
    private static Vector4 Row(float* local, in Matrix4x4 parent) => Vector4.MultiplyAddEstimate(
        parent.Z, new Vector4(local[2 * Lanes]), Vector4.MultiplyAddEstimate(parent.Y, new Vector4(local[Lanes]), parent.X * local[0]));

    // All bits are set for those of a group's joints that lie in a range.
    [MethodImpl(Inline)]
    private static Vector256<float> LanesOf(int group, int first, int last)
    {
        // A joint lies in the range when clamping leaves it as it is. For group 2 and the range 5
        // to 18, joints 16 to 23 become 16, 17, 18, 18 and so on, so only the first three lanes
        // match.
        var joints = Vector256<int>.Indices + Vector256.Create(group * Lanes);
        return Vector256.Equals(joints, Vector256.Clamp(joints, Vector256.Create(first), Vector256.Create(last))).AsSingle();
    }

    /// <summary>
    /// Returned by reference, so that Take writes into the state. Kinds other than Pos end up at
    /// Scale, so callers check the kind first.
    /// </summary>
    [MethodImpl(Inline)]
    private static ref VectorLanes VectorsOf(ref JointState25 state, in KeyDesc25 track) =>
        ref track.Kind == JointTrack.Pos ? ref state.Pos : ref state.Scale;

    [MethodImpl(Inline)]
    private static ref QuaternionLanes RotationsOf(ref JointState25 state, in KeyDesc25 track) =>
        ref track.Kind == JointTrack.Rot ? ref state.Rot : ref state.Orient;

    /// <summary>
    /// With part 0 the next key is not touched, so the last key needs none behind it. A part of
    /// 0.25 mixes 0.75 of this key with 0.25 of the next.
    /// </summary>
    [MethodImpl(Inline)]
    private static VectorLanes DataGetV(VectorLanes* key, float part) => part == 0 ? key[0] : VectorLanes.Mix(key[0], 1 - part, key[1], part);

    /// <summary>
    /// The way to the next key is stored with the key, which spares working out its angle at each
    /// sample.
    /// </summary>
    [MethodImpl(Inline)]
    private static QuaternionLanes DataGetQ(RotationKey* key, float part) =>
        part == 0 ? key->Value : QuaternionLanes.Slerp(key->Value, key[1].Value, key->ToNext, part);

    [MethodImpl(Inline)]
    private static VectorLanes BlendV(VectorLanes* keys, in KeyCursor one, in KeyCursor other, float weight0) =>
        VectorLanes.Mix(DataGetV(keys + one.Key, one.Part), weight0, DataGetV(keys + other.Key, other.Part), 1 - weight0);

    private static QuaternionLanes BlendQ(RotationKey* keys, in KeyCursor one, in KeyCursor other, float weight0)
    {
        QuaternionLanes a = DataGetQ(keys + one.Key, one.Part), b = DataGetQ(keys + other.Key, other.Part);
        // This pair depends on both frames, so its way cannot be stored. Slerp wants the share of
        // the second, hence 1 − weight0.
        return QuaternionLanes.Slerp(a, b, new ArcLanes(a, b), 1 - weight0);
    }

    // A frame's place among the keys. The tracks of a skeleton mostly have one rate and length, so it is found once for all.
    private struct KeyCursor(float frame)
    {
        /// <summary>
        /// Key and Part count only after Find has returned true.
        /// </summary>
        public int Key;
        public float Part;

        private float _rate;
        private int _count;
        private bool _found;

        [MethodImpl(Inline)]
        public bool Find(in KeyDesc25 track)
        {
            // Only the last count and rate are remembered, so tracks that alternate between two
            // lengths are searched for each time. A failed search is remembered as well.
            if (track.Count != _count || track.Rate != _rate)
            {
                (_count, _rate) = (track.Count, track.Rate);
                _found = CQ7AnimKey.Find(frame, _rate, _count, out Key, out Part);
            }
            return _found;
        }
    }
}
