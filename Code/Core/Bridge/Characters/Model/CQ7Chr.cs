namespace Velquor.Core;

/// <summary>The skinned model under every character: a shared skeleton, parts, plugs and a list of animations. Its host visual draws it.</summary>
public sealed partial class CQ7Chr : CQ7TransformCollision
{
    private const int MaxSlotsOfFile = 64;

    public CQ7Joint? m_pRootJointRef;

    /// <summary>The joints, each before its children. A joint's number is its place here.</summary>
    public readonly List<CQ7Joint> m_JointRefs = [];

    /// <summary>The pose: each joint's matrix in the model's space.</summary>
    public readonly List<__Matrix44> m_MtxJoints = [];

    /// <summary>The inverse of each joint's matrix in the bind pose, which is frame 0.</summary>
    public readonly List<__Matrix44> m_MtxInverses = [];

    /// <summary>The first and last joint of the lower body (0) and the upper body (1).</summary>
    public readonly int[] m_nJointPartStarts = [-1, -1], m_nJointPartEnds = [-1, -1];

    public CQ7AnimControl? m_pAniCtrlRef;
    public CQ7FXPlug? m_pFXPlug;

    // The box around the joints. It stands in for the collision mesh, which a file may take from the manager.
    private CQ7VMesh? _box;

    public CQ7Chr() => m_dwType |= My3D.OBJ_CHARACTER;

    public CQ7Joint? Joint() => m_pRootJointRef;

    public CQ7AnimControl? AniCtrl() => m_pAniCtrlRef;

    public float Height() => m_vMax.y * m_vScale.y;

    public List<__Matrix44> MtxInversesGet() => m_MtxInverses;

    public __Matrix44? MatrixGet(int joint) => (uint)joint < (uint)m_MtxJoints.Count ? m_MtxJoints[joint] : null;

    public int JointPartStart(int part) => (uint)part < Q7ChrDef.MAX_CHR_ANI_PART ? m_nJointPartStarts[part] : -1;

    public int JointPartEnd(int part) => (uint)part < Q7ChrDef.MAX_CHR_ANI_PART ? m_nJointPartEnds[part] : -1;

    /// <summary>Says which joints are the lower (0) or upper (1) body; a range that the skeleton does not have is ignored.</summary>
    public void JointPartSet(int part, int start, int end)
    {
        if ((uint)part < Q7ChrDef.MAX_CHR_ANI_PART && m_JointRefs.Count > 0 && start <= end && end < m_JointRefs.Count)
            (m_nJointPartStarts[part], m_nJointPartEnds[part]) = (start, end);
    }

    public void JointSet(string? name)
    {
        if (m_pRootJointRef != null && m_pRootJointRef.m_szFileName == name)
            return;
        ReleaseSkeleton();
        m_pRootJointRef = s_MngJoint.Get(name);
        m_FrmCtrl.fFrmCur = m_FrmCtrl.fFrmPrev = 0; // the former skeleton's frame would bend this one, and it is measured now
        Init();
        VisualPartsChanged();
        VisualPlugsChanged();
    }

    /// <summary>Numbers the joints and takes the bind pose and the bounds from the skeleton.</summary>
    public void Init()
    {
        if (m_pRootJointRef == null)
            return;
        ClearJoints();
        m_pRootJointRef.Flatten(m_JointRefs);
        m_pRootJointRef.Tick(0);
        foreach (var joint in m_JointRefs)
        {
            m_MtxJoints.Add(joint.m_Matrix);
            m_MtxInverses.Add(joint.m_Matrix.Inverse());
        }
        RemakePlugTracePolygons();
        RegenerateCollisionMesh();
    }

    /// <summary>Makes the collision mesh the box around the joints as they stand.</summary>
    public void RegenerateCollisionMesh()
    {
        FindMinMax();
        _box ??= new CQ7VMesh();
        if (m_pMeshCollision != _box)
            s_MngVMesh.Delete(ref m_pMeshCollision);
        m_pMeshCollision = _box;
        _box.CreateCube(m_vMin, m_vMax);
    }

    /// <summary>Takes another list of animations; the whole body plays none of them yet.</summary>
    public void AniCtrlSet(string? name)
    {
        s_MngAniCtrl.Delete(ref m_pAniCtrlRef);
        m_pAniCtrlRef = s_MngAniCtrl.Get(name);
        m_FrmCtrl.pAniData = null;
        m_FrmCtrl.iAni = -1;
        m_FrmCtrl.bOnceAndFreeze = false;
        m_FrmCtrl.fFrmCur = m_FrmCtrl.fFrmPrev = 0;
        m_FrmCtrl.iAniLoop = 0;
    }

    public CQ7FXPlug? FXPlugGet() => m_pFXPlug;

    /// <summary>Loads the model's effects; null when that fails.</summary>
    public CQ7FXPlug? FXPlugSet(string? name)
    {
        m_pFXPlug?.Release();
        m_pFXPlug ??= new CQ7FXPlug();
        return m_pFXPlug.LoadFromFile(name) ? m_pFXPlug : null;
    }

    /// <summary>An empty effect plug: the one there is, or a new one named after the model.</summary>
    public CQ7FXPlug FXPlugCreate()
    {
        if (m_pFXPlug != null)
        {
            m_pFXPlug.Release();
            return m_pFXPlug;
        }
        m_pFXPlug = new CQ7FXPlug();
        m_pFXPlug.FileNameSet($@"Chr\{(m_szName.Length > 0 ? m_szName : "Default")}.Q7FXPlug");
        return m_pFXPlug;
    }

    public void FXPlugDelete()
    {
        m_pFXPlug?.Dispose();
        m_pFXPlug = null;
    }

    /// <summary>Reads a character file. What it names and cannot be loaded is left out.</summary>
    public override bool Load(FileReader reader)
    {
        if (m_pRootJointRef != null)
        {
            var file = m_szFileName;
            Release();
            m_szFileName = file;
        }
        if (!base.Load(reader))
            return false;
        JointSet(reader.ReadName());
        PartAlloc(ReadSlotCount(reader));
        LoadSlots(reader, m_Parts);
        PlugAlloc(ReadSlotCount(reader));
        LoadSlots(reader, m_Plugs);
        if (reader.ReadName() is { Length: > 0 } animations)
            AniCtrlSet(animations);
        reader.ReadInt32s(m_nJointPartStarts, Q7ChrDef.MAX_CHR_ANI_PART);
        reader.ReadInt32s(m_nJointPartEnds, Q7ChrDef.MAX_CHR_ANI_PART);
        if (reader.ReadName() is { Length: > 0 } effects)
            FXPlugSet(effects);
        Init();
        VisualPartsChanged();
        VisualPlugsChanged();
        return true;
    }

    public override void Release() => ReleaseChr();

    /// <summary>Empties the model, which keeps its visual and may be filled again.</summary>
    public void ReleaseChr()
    {
        m_nLOD = 0;
        ReleaseContents();
        Array.Fill(m_nJointPartStarts, -1);
        Array.Fill(m_nJointPartEnds, -1);
        m_FrmCtrl.Init();
        m_FrmCtrlUpper.Init();
        m_fAniSpeedDelta = 1;
        base.Release();
        m_pVisual?.SetParts(this);
        m_pVisual?.SetPlugs(this);
    }

    public override void Dispose()
    {
        ReleaseContents();
        m_pVisual?.Dispose();
        m_pVisual = null;
        base.Dispose();
    }

    private static int ReadSlotCount(FileReader reader)
    {
        reader.Read(out int count);
        return count <= MaxSlotsOfFile ? count : throw new Q7RuntimeError("CQ7Chr: too many parts or plugs");
    }

    private static void LoadSlots<T>(FileReader reader, List<T> slots) where T : CQ7BaseFileAccess
    {
        foreach (var slot in slots)
        {
            if (reader.ReadName() is { Length: > 0 } name)
                slot.LoadFromFile(name);
        }
    }

    private void ReleaseContents()
    {
        ReleaseSkeleton();
        DisposeAll(m_Parts);
        DisposeAll(m_Plugs);
        RemakePlugTracePolygons();
        m_OfflineBadJointCache.Clear();
        s_MngAniCtrl.Delete(ref m_pAniCtrlRef);
        if (m_pMeshCollision == _box)
            m_pMeshCollision = null;
        _box?.Dispose();
        _box = null;
        FXPlugDelete();
    }

    private void ReleaseSkeleton()
    {
        ClearJoints();
        s_MngJoint.Delete(ref m_pRootJointRef);
    }

    private void ClearJoints()
    {
        FreeJointBlock25();
        m_JointRefs.Clear();
        m_MtxJoints.Clear();
        m_MtxInverses.Clear();
    }

    [Reset(Lifetime.Client)]
    private static void ResetModels()
    {
        ShutdownJoints25();
        s_iLODDelta = s_iFrame25 = s_iThinSeedNext25 = 0;
        s_fHostAlphaFactor = 1;
        s_bOfflineNoTrace = false;
        ProfJointsMs = 0;
        lock (s_OfflineBadJointLogged)
            s_OfflineBadJointLogged.Clear();
    }

    [Reset(Lifetime.Host)]
    private static void ResetHost()
    {
        HostCreateVisual = null;
        HostAnimTicked = null;
        HostJointJobs = null;
        s_bJointJob25 = true;
        s_iAnimThin25 = 0;
        s_iTraceMaxSteps25 = MostTraceSteps;
    }
}
