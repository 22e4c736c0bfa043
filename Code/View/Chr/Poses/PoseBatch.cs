using System.Numerics;

namespace Velquor.View;

/// <summary>Moves the bones of all characters in one parallel job a frame. Each bone has a slot, into which its matrix is written.</summary>
public static class PoseBatch
{
    public const int MinCapacity = 1024;

    private const int FewestHoles = 256;
    private const int SlotsPerUnit = 256;

    // The bones of a few characters stand sooner than the workers wake up.
    private const int FewestForWorkers = 2 * SlotsPerUnit;

    /// <summary>False: every character moves its bones itself.</summary>
    public static bool Enabled = true;

    private static readonly List<CharacterView> s_Members = [], s_Pending = [];
    private static readonly PoseJob s_Job = new();
    private static TransformBatch? s_Taa;
    private static __Matrix44[] s_Mats = [];

    // A slot is applied when it has the stamp of the job, which means that it was written since the job before.
    private static int[] s_PosedStamp = [];
    private static int s_Stamp = 1;

    private static JobHandle s_Handle;
    private static bool s_Scheduled, s_PosedSinceSchedule;

    /// <summary>The characters with slots.</summary>
    public static int Count => s_Members.Count;

    /// <summary>The slots in use, with the holes.</summary>
    public static int Slots => s_Taa?.Count ?? 0;

    /// <summary>The slots of characters that are gone.</summary>
    public static int Holes { get; private set; }

    /// <summary>How often the holes were closed.</summary>
    public static int Rebuilds { get; private set; }

    /// <summary>Takes a pose. False when the view has no slots yet, and so moves its bones itself in this frame.</summary>
    public static bool Write(CharacterView view, ReadOnlySpan<__Matrix44> joints, int nBones)
    {
        if (!Enabled)
            return false;
        if (view.m_PoseSlot < 0)
        {
            if (!view.m_PosePending)
                s_Pending.Add(view);
            view.m_PosePending = true;
            return false;
        }
        CompleteOnly();
        var count = Math.Min(Math.Min(nBones, joints.Length), view.m_PoseCount);
        joints[..count].CopyTo(s_Mats.AsSpan(view.m_PoseSlot));
        s_PosedStamp.AsSpan(view.m_PoseSlot, count).Fill(s_Stamp);
        return s_PosedSinceSchedule = true;
    }

    /// <summary>As <see cref="Write"/>, from native memory.</summary>
    public static unsafe bool WriteNative(CharacterView view, __Matrix44* matrices, int nJoints, int nBones) =>
        Write(view, new ReadOnlySpan<__Matrix44>(matrices, nJoints), nBones);

    /// <summary>Takes a view's slots away; they stay as holes.</summary>
    public static void Release(CharacterView view)
    {
        if (view.m_PosePending)
            s_Pending.Remove(view);
        view.m_PosePending = false;
        if (view.m_PoseSlot < 0)
            return;
        CompleteOnly();
        s_PosedStamp.AsSpan(view.m_PoseSlot, view.m_PoseCount).Clear();
        s_Members.Remove(view);
        Holes += view.m_PoseCount;
        (view.m_PoseSlot, view.m_PoseCount) = (-1, 0);
    }

    public static void BonesChanged(CharacterView view) => Release(view);

    public static void Unregister(CharacterView? view)
    {
        if (view is not null)
            Release(view);
    }

    /// <summary>Starts the job, when the game has drawn its frame.</summary>
    public static void Schedule()
    {
        CompleteOnly();
        AppendPending();
        if (!s_PosedSinceSchedule || Slots == 0)
            return;
        s_Job.Stamp = s_Stamp++;
        if (Slots >= FewestForWorkers)
            s_Handle = Jobs.Start(s_Job, Slots, SlotsPerUnit);
        else
            s_Job.Run(0, Slots);
        (s_Scheduled, s_PosedSinceSchedule) = (true, false);
    }

    /// <summary>Has all poses of this frame stand in the bones, before the engine draws.</summary>
    public static void Complete()
    {
        CompleteOnly();
        if (s_PosedSinceSchedule)
        {
            Schedule();
            CompleteOnly();
        }
        if (Holes >= Math.Max(FewestHoles, Slots / 2))
            Compact();
    }

    /// <summary>Waits for a job that runs, and hands its results to the bones.</summary>
    public static void CompleteOnly()
    {
        if (!s_Scheduled)
            return;
        s_Scheduled = false;
        s_Handle.Complete();
        s_Taa!.Apply();
    }

    [Reset(Lifetime.Host)]
    public static void Shutdown()
    {
        CompleteOnly();
        foreach (var view in s_Members.Concat(s_Pending))
        {
            view.m_PoseSlot = -1;
            view.m_PoseCount = 0;
            view.m_PosePending = false;
        }
        s_Members.Clear();
        s_Pending.Clear();
        s_Taa = null;
        s_Mats = [];
        s_PosedStamp = [];
        Holes = 0;
        Rebuilds = 0;
        s_PosedSinceSchedule = false;
    }

    private static void AppendPending()
    {
        foreach (var view in s_Pending)
        {
            view.m_PosePending = false;
            Append(view);
            s_Members.Add(view);
        }
        s_Pending.Clear();
    }

    private static void Append(CharacterView view)
    {
        s_Taa ??= new TransformBatch();
        (view.m_PoseSlot, view.m_PoseCount) = (Slots, view.BoneCount);
        EnsureCapacity(Slots + view.BoneCount);
        s_PosedStamp.AsSpan(Slots, view.BoneCount).Clear();
        foreach (var bone in view.Bones)
            s_Taa.Add(bone);
    }

    private static void EnsureCapacity(int total)
    {
        if (total <= s_Mats.Length)
            return;
        var size = Math.Max(MinCapacity, (int)BitOperations.RoundUpToPowerOf2((uint)total));
        Array.Resize(ref s_Mats, size);
        Array.Resize(ref s_PosedStamp, size);
    }

    private static void Compact()
    {
        while (Slots > 0)
            s_Taa!.RemoveLast();
        foreach (var view in s_Members)
            Append(view);
        Holes = 0;
        Rebuilds++;
    }

    // While it runs, the main thread changes none of the arrays: all that do complete it first.
    private sealed class PoseJob : IJobBody
    {
        public int Stamp;

        public void Run(int from, int to)
        {
            for (var i = from; i < to; i++)
            {
                if (s_PosedStamp[i] != Stamp)
                    continue;
                var (position, rotation, scale) = OmbraChrVisual.Decompose(s_Mats[i]);
                s_Taa!.Set(i, position, rotation, scale);
            }
        }
    }
}
