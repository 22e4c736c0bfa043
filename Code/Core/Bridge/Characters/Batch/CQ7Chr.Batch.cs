namespace Velquor.Core;

// The joints of all models in one parallel job: they register in their tick, the job starts when all have ticked, and each takes its
// result when it is rendered.
public sealed unsafe partial class CQ7Chr
{
    private const int MostRegistered = 8192;
    private const int FewestItems = 256;
    private const int ItemsPerUnit = 2;

    /// <summary>Runs the job; without it each model is posed when it takes its result.</summary>
    public static IJointJobHost? HostJointJobs;

    /// <summary>False: every model is posed joint by joint.</summary>
    public static bool s_bJointJob25 = true;

    /// <summary>Of the last batch: its items, those that were taken, and the models that were posed on the spot.</summary>
    public static int JointBatchItems25, JointTaken25, JointSync25;

    private static readonly List<CQ7Chr> s_JointTicked25 = new(FewestItems);
    private static readonly JointJob25 s_JointJob25 = new();
    private static JointItem25* s_JointItems25;
    private static int s_itemCapacity, s_nJointItems25, s_nTaken25, s_nSync25;
    private static int s_iJointBatch25 = 1;

    // Who runs the job that is not completed yet.
    private static IJointJobHost? s_JointHandle25;

    // Whether the host poses the batch. When it has too few joints for that, each model is posed as it is taken: then its matrices are still in the
    // processor's cache when they are copied.
    private static bool s_bJointScheduled25;

    private bool m_bJointTicked25;
    private int m_iJointItem25 = -1;
    private int m_iJointItemBatch25;

    /// <summary>Whether jobs have a compiler of their own. They have not: the kernel is plain code.</summary>
    public static bool JointJobBurst25 => false;

    /// <summary>Starts posing the models that ticked; between the ticks and the renders of a frame.</summary>
    public static void BeginJointBatch25()
    {
        NextBatch();
        if (s_JointTicked25.Count == 0)
            return;
        using var step = VelquorMarkers.Sample(VelquorMarkers.ChrJointsBatch);
        if (s_bJointJob25)
        {
            EnsureJointItems25(s_JointTicked25.Count);
            foreach (var model in s_JointTicked25)
                model.PrepareJointItem25();
        }
        ResetTicked25();
        ScheduleJointItems25();
    }

    public static void EndJointBatch25()
    {
        JointBatchItems25 = s_nJointItems25;
        JointTaken25 = s_nTaken25;
        JointSync25 = s_nSync25;
        s_nTaken25 = s_nSync25 = 0;
        NextBatch();
    }

    /// <summary>Frees all native memory. Models that live on make theirs anew.</summary>
    public static void ShutdownJoints25()
    {
        NextBatch();
        foreach (var block in s_JointBlocks25)
            block.Free();
        s_JointBlocks25.Clear();
        foreach (var skeleton in s_JointSkels25.Values)
            skeleton.FreeSkel25();
        s_JointSkels25.Clear();
        JointMem25.Free(s_JointItems25);
        s_JointItems25 = null;
        s_itemCapacity = 0;
        ResetTicked25();
    }

    /// <summary>Poses these models in a batch of their own, whether they are in view or not.</summary>
    public static void TickJointsBatchForTest25(ReadOnlySpan<CQ7Chr> models)
    {
        NextBatch();
        EnsureJointItems25(models.Length);
        foreach (var model in models)
            model.AddJointItem();
        ScheduleJointItems25();
        foreach (var model in models)
            model.TickJointsJob25();
        EndJointBatch25();
    }

    /// <summary>Takes a skeleton that does not come from a file.</summary>
    public void JointSetForTest25(CQ7Joint root)
    {
        ReleaseSkeleton();
        m_pRootJointRef = root;
        Init();
    }

    /// <summary>Takes the model's pose from the batch, or works it out now when the batch has none that is still right.</summary>
    public void TickJointsJob25()
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.ChrJoints);
        if (TakeJointItem())
            s_nTaken25++;
        else if (TickJointsManagedKernel25())
            s_nSync25++;
    }

    /// <summary>Runs the kernel on this thread; false when the model had to be posed joint by joint.</summary>
    public bool TickJointsManagedKernel25()
    {
        if (!EnsureJointBlock25() || !BuildJointItem25(out var item))
        {
            TickJoints();
            return false;
        }
        CompleteJointJob25();
        m_iJointItem25 = -1; // what the batch had for this model is overwritten
        JointKernel25.Run(item);
        CommitJointItem25(item);
        return true;
    }

    private static void NextBatch()
    {
        CompleteJointJob25();
        s_nJointItems25 = s_JointJob25.Joints = 0;
        s_iJointBatch25++;
    }

    private static void ResetTicked25()
    {
        foreach (var model in s_JointTicked25)
            model.m_bJointTicked25 = false;
        s_JointTicked25.Clear();
    }

    private static void EnsureJointItems25(int count)
    {
        if (count <= s_itemCapacity)
            return;
        s_itemCapacity = Math.Max(FewestItems, s_itemCapacity);
        while (s_itemCapacity < count)
            s_itemCapacity *= 2;
        JointMem25.Free(s_JointItems25);
        s_JointItems25 = JointMem25.Alloc<JointItem25>(s_itemCapacity);
    }

    private static void ScheduleJointItems25()
    {
        if (s_nJointItems25 == 0)
            return;
        s_JointJob25.Items = s_JointItems25;
        s_bJointScheduled25 = HostJointJobs?.Start(s_JointJob25, s_nJointItems25, ItemsPerUnit) == true;
        s_JointHandle25 = s_bJointScheduled25 ? HostJointJobs : null;
    }

    private static void CompleteJointJob25()
    {
        var running = s_JointHandle25;
        s_JointHandle25 = null;
        running?.Complete();
    }

    private void RegisterTicked25()
    {
        if (!s_bJointJob25 || m_bJointTicked25)
            return;
        if (s_JointTicked25.Count >= MostRegistered) // nobody begins a batch
            ResetTicked25();
        m_bJointTicked25 = true;
        s_JointTicked25.Add(this);
    }

    private void PrepareJointItem25()
    {
        if (IsDrawn && JointsDuePeek25(FinalLOD25()))
            AddJointItem();
    }

    private void AddJointItem()
    {
        m_iJointItem25 = -1;
        if (!EnsureJointBlock25() || !BuildJointItem25(out s_JointItems25[s_nJointItems25]))
            return;
        (m_iJointItem25, m_iJointItemBatch25) = (s_nJointItems25++, s_iJointBatch25);
        s_JointJob25.Joints += m_JointRefs.Count;
    }

    private bool TakeJointItem()
    {
        if (m_iJointItem25 < 0 || m_iJointItemBatch25 != s_iJointBatch25)
            return false;
        ref readonly var item = ref s_JointItems25[m_iJointItem25];
        m_iJointItem25 = -1;
        CompleteJointJob25();
        if (m_JointBlock25 == null || item.Res != m_JointBlock25.Res || !SameJointInputs25(item))
            return false;
        if (!s_bJointScheduled25)
            JointKernel25.Run(item);
        CommitJointItem25(item);
        return true;
    }
}
