using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>Shows one model on the engine: an entity for each joint, part and plug, made at its first pose.</summary>
public sealed partial class OmbraChrVisual(CQ7Chr chr) : IQ7ChrVisual
{
    /// <summary>What all characters stand under; none for the root of the scene.</summary>
    public static Entity? s_Parent;

    /// <summary>The layer of characters in the world.</summary>
    public static int s_Layer = Layers.World;

    /// <summary>Whether meshes and textures of the catalogs may stand in for those of the game's files.</summary>
    public static bool s_UseVornuAssets = true;

    /// <summary>The time that all poses took, and their number.</summary>
    public static double PoseMs;
    public static long PoseCalls;

    private readonly CQ7Chr m_Chr = chr;
    private readonly MaterialBlock m_Mpb = new();
    private Matrix4x4[] m_BindPoses = [];
    private CQ7Joint? m_JointBuilt;
    private int m_iBonesBuilt = -1;
    private int m_iLayerApplied = -1;
    private bool m_bVisible = true;
    private bool m_bPartsDirty = true, m_bPlugsDirty = true;

    // How opaque the character was at its last pose.
    private float m_fFade = 1;

    /// <summary>None before the first pose.</summary>
    public CharacterView? View { get; private set; }

    public Entity? Root => View?.Entity;

    public Entity[] Bones => View?.Bones ?? [];

    private int Layer => m_iLayerApplied >= 0 ? m_iLayerApplied : s_Layer;

    private bool Fading => m_fFade < 1;

    /// <summary>Has every model of the game shown by one of these.</summary>
    public static void Install(Entity? parent)
    {
        s_Parent = parent;
        CQ7Chr.HostCreateVisual = static model => new OmbraChrVisual(model);
        CQ7Chr.HostJointJobs = new JointJobHost();
        OmbraCloakVisual.Install();
        CharacterAnimSource.Install();
    }

    /// <summary>The engine's matrix of one of the game's. Both multiply rows from the left, so the numbers are the same.</summary>
    public static Matrix4x4 ToOmbra(in __Matrix44 matrix) => Unsafe.BitCast<__Matrix44, Matrix4x4>(matrix);

    /// <summary>Puts an entity where a matrix says, in its parent's space or in the world. The scale is always the local one.</summary>
    public static void SetTransform(Entity entity, in __Matrix44 matrix, bool local)
    {
        var (position, rotation, scale) = Decompose(matrix);
        if (local)
            (entity.LocalPosition, entity.LocalRotation) = (position, rotation);
        else
            (entity.Position, entity.Rotation) = (position, rotation);
        entity.LocalScale = scale;
    }

    /// <summary>The key of a file in the catalogs: lower case, without the extension, with "_" for all but letters and digits.</summary>
    public static string KeyOf(string? path)
    {
        path ??= "";
        var length = path.LastIndexOf('.') is > 0 and var dot ? dot : path.Length;
        return string.Create(length, path, static (key, name) =>
        {
            for (var i = 0; i < key.Length; i++)
                key[i] = char.IsLetterOrDigit(name[i]) ? char.ToLowerInvariant(name[i]) : '_';
        });
    }

    public void SetParts(CQ7Chr model) => m_bPartsDirty = true;

    public void SetPlugs(CQ7Chr model) => m_bPlugsDirty = true;

    public void SetVisible(bool visible)
    {
        m_bVisible = visible;
        if (View)
            View.SetVisible(visible);
    }

    public void UpdatePose(CQ7Chr model, in __Matrix44 world, List<__Matrix44> joints)
    {
        var start = Stopwatch.GetTimestamp();
        try
        {
            UpdatePoseCore(world, CollectionsMarshal.AsSpan(joints));
        }
        finally
        {
            PoseMs += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            PoseCalls++;
        }
    }

    public void Dispose()
    {
        DropSlots();
        if (View)
        {
            PoseBatch.Unregister(View);
            View.Entity.Destroy();
        }
        View = null;
    }

    /// <summary>Place, turn and size of a matrix. A mirrored one gets a negative size along x. Any thread may ask.</summary>
    internal static (Vector3 Position, Quaternion Rotation, Vector3 Scale) Decompose(in __Matrix44 matrix)
    {
        var m = ToOmbra(matrix);
        Vector3 x = m.X.AsVector3(), y = m.Y.AsVector3(), z = m.Z.AsVector3();
        var scale = new Vector3(Vector3.Dot(Vector3.Cross(x, y), z) < 0 ? -x.Length() : x.Length(), y.Length(), z.Length());
        var flat = scale.X == 0 || scale.Y == 0 || scale.Z == 0;
        return (m.Translation, flat ? Quaternion.Identity : Num.Look(z / scale.Z, y / scale.Y), scale);
    }

    private static void CollectJointNames(CQ7Joint joint, List<string> names, List<int> parents, int parent)
    {
        var index = names.Count;
        names.Add(joint.m_szName);
        parents.Add(parent);
        foreach (var child in joint.m_Children)
            CollectJointNames(child, names, parents, index);
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        ClearCaches25();
        s_Parent = null;
        s_Layer = Layers.World;
        s_UseVornuAssets = true;
        PoseMs = 0;
        PoseCalls = 0;
        s_Shader = s_ShaderOverlay = null;
    }

    private void UpdatePoseCore(in __Matrix44 world, ReadOnlySpan<__Matrix44> joints)
    {
        var view = EnsureRoot();
        view.MarkPosed(Clock.Frame);
        if (m_bVisible)
            view.SetVisible(true);
        if (m_JointBuilt != m_Chr.m_pRootJointRef || joints.Length != m_iBonesBuilt)
            BuildBones(view, joints.Length);
        SetTransform(view.Entity, world, local: false);
        if (OmbraAnimPath)
            SampleOmbraPath(view.Sampler!);
        else if (!PoseBatch.Write(view, joints, view.BoneCount))
            PoseAtOnce(view.Bones, joints);
        m_fFade = CQ7Chr.s_fHostAlphaFactor;
        SyncParts(view);
        SyncPlugs(view);
        ChooseLayer(view);
    }

    private static void PoseAtOnce(Entity[] bones, ReadOnlySpan<__Matrix44> joints)
    {
        for (var i = 0; i < Math.Min(bones.Length, joints.Length); i++)
            SetTransform(bones[i], joints[i], local: true);
    }

    // Also after a change of scene has taken the entities away from a model that lives on.
    private CharacterView EnsureRoot()
    {
        if (View)
            return View;
        m_iBonesBuilt = -1;
        View = CharacterView.Create("Chr " + m_Chr.m_szName, s_Layer, s_Parent);
        View.RuntimeDriven = true;
        return View;
    }

    private void BuildBones(CharacterView view, int count)
    {
        DropSlots();
        PoseBatch.BonesChanged(view);
        List<string> names = [];
        List<int> parents = [];
        if (m_Chr.m_pRootJointRef is { } root)
            CollectJointNames(root, names, parents, -1);
        var set = ResolveOmbraAnimSet(count);
        var nested = set != null && count == names.Count;
        view.BuildBones(count, names, nested ? parents : null, s_Layer);
        (view.AnimSet, view.AnimPath) = (set, nested ? CharacterAnimPath.Ombra : CharacterAnimPath.Port);
        OmbraAnimPath = nested && StartClips(view, set!, names, parents);

        m_BindPoses = new Matrix4x4[count];
        for (var i = 0; i < count; i++)
            m_BindPoses[i] = i < m_Chr.m_MtxInverses.Count ? ToOmbra(m_Chr.m_MtxInverses[i]) : Matrix4x4.Identity;
        (m_JointBuilt, m_iBonesBuilt) = (m_Chr.m_pRootJointRef, count);
        m_bPartsDirty = m_bPlugsDirty = true;
        m_iLayerApplied = -1;
    }

    private void DropSlots()
    {
        ResizeParts(0);
        ResizePlugs(0);
    }

    private void ChooseLayer(CharacterView view)
    {
        __D3DViewport9 viewport = default;
        var preview = OmbraUIChrCameras.IsUIViewport(ref viewport);
        if (preview)
            OmbraUIChrCameras.Submit(viewport, view.Entity);
        var layer = preview ? OmbraUIChrCameras.Layer : s_Layer;
        if (layer != m_iLayerApplied)
            view.ApplyLayer(m_iLayerApplied = layer);
    }
}
