namespace Velquor.View;

/// <summary>Lets one cape swing as cloth, while it is among the nearest ones. A cape is a plug whose file name starts with "cloak_".</summary>
public sealed partial class CloakCloth
{
    /// <summary>Seconds from a change of the mesh to the next build, and from a failed build to the second try.</summary>
    public const float RebuildDelay = 1, RetryDelay = 2;

    public const int MaxBuildsPerFrame = 1, MaxFails = 2;

    // A cape that was not drawn for more frames rests.
    private const int PatienceFrames = 2;
    private const int LongAgo = -10;

    private MeshRenderer? m_Renderer;
    private Entity? m_Attach, m_Root, m_Pelvis;
    private ClothSolver? m_Cloth;
    private int m_Slot = -1, m_LastFrame = LongAgo, m_Fails;
    private bool m_MeshDirty;
    private double m_NextBuild;

    public Entity? PlugObject => m_Renderer?.Entity;

    public Mesh? DisplayedMesh => m_Renderer?.Mesh;

    public bool HasCloth => m_Cloth;

    public bool IsBuilt => m_Cloth && m_Cloth.Result == ClothResult.Built;

    public bool IsSimulating => IsBuilt && m_Cloth!.Running;

    /// <summary>Whether it was among the nearest at the last choice.</summary>
    public bool Allowed { get; private set; }

    /// <summary>No cloth can be made of it, until its mesh changes.</summary>
    public bool Failed { get; private set; }

    /// <summary>From the camera, at the last choice.</summary>
    public float Distance { get; private set; } = float.MaxValue;

    public static bool IsCloakPlug(string? fileName) =>
        fileName.AsSpan(fileName.AsSpan().LastIndexOfAny('\\', '/') + 1).StartsWith("cloak_", StringComparison.OrdinalIgnoreCase);

    /// <param name="renderer">The cape.</param>
    /// <param name="attach">The bone that it hangs on.</param>
    /// <param name="root">The wearer, whose up is up.</param>
    /// <param name="pelvis">The wearer's first bone.</param>
    public void Bind(MeshRenderer renderer, Entity? attach, Entity? root, Entity? pelvis)
    {
        Unbind();
        m_Renderer = renderer;
        m_Attach = attach;
        m_Root = root;
        m_Pelvis = pelvis;
        Distance = float.MaxValue;
        Failed = false;
        Allowed = false;
        m_LastFrame = LongAgo;
        m_Fails = 0;
        Register();
    }

    public void Unbind()
    {
        DestroyCloth();
        m_Collider?.Entity.Destroy();
        Unregister();
        m_Renderer = null;
        m_Attach = null;
        m_Root = null;
        m_Pelvis = null;
        m_Collider = null;
        BuiltMesh = null;
        (m_FixedMask, FixedCount) = ([], 0);
    }

    /// <summary>The cape's mesh was filled anew. The cloth follows when it has stayed so for a while.</summary>
    public void MeshChanged()
    {
        if (m_Slot < 0)
            return;
        m_NextBuild = Math.Max(m_NextBuild, Clock.Unscaled + RebuildDelay);
        m_MeshDirty = HasCloth;
        if (Failed)
            (Failed, m_Fails) = (false, 0);
    }

    /// <summary>Says that the cape is drawn in this frame. The first one to say so does the work of all.</summary>
    public void Tick()
    {
        m_LastFrame = Clock.Frame;
        if (m_LastFrame != s_Frame)
            GlobalTick(m_LastFrame);
    }

    /// <summary>The state in one line, for the diagnostics ("kumaş yok": no cloth).</summary>
    public string Diag() => !m_Cloth
        ? "kumaş yok"
        : FormattableString.Invariant(
            $"enabled={m_Cloth.Enabled} active={m_Cloth.Running} valid={IsBuilt} running={m_Cloth.Swinging} rendererVisible={m_Renderer!.Visible}")
        + FormattableString.Invariant(
            $" mesh={DisplayedMesh?.Name ?? "null"} sameAsBuilt={DisplayedMesh == BuiltMesh} verts={DisplayedMesh?.VertexCount ?? 0}")
        + FormattableString.Invariant($" timeScale={Clock.Scale:0.##} result={m_Cloth.Result}");

    private void Step(int frame, double now)
    {
        if (!m_Renderer)
        {
            Unbind();
            return;
        }
        var wanted = Allowed && frame - m_LastFrame <= PatienceFrames && m_Renderer.Entity.ActiveInTree;
        if (wanted && (m_MeshDirty || !HasCloth) && !Failed && now >= m_NextBuild && s_BuildsThisFrame < MaxBuildsPerFrame)
        {
            s_BuildsThisFrame++;
            RebuildCount += m_MeshDirty ? 1 : 0;
            DestroyCloth();
            Build(m_Renderer);
        }
        else if (m_Cloth)
        {
            m_Cloth.Enabled = wanted;
        }
    }

    private void DestroyCloth()
    {
        m_Cloth?.Destroy();
        (m_Cloth, m_MeshDirty) = (null, false);
    }
}
