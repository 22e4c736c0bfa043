namespace Velquor.Core;

/// <summary>One mesh of a shape, with its place in it, its material and its textures.</summary>
public sealed partial class CQ7SPart : CQ7BaseFileAccess
{
    /// <summary>The fewest bytes of a part in a file.</summary>
    internal const int LeastBytes = 116;

    private const float UsualTexFPS = 10;

    /// <summary>Told of a part that goes, so that the host forgets the mesh it made for it.</summary>
    public static Action<CQ7SPart>? HostDispose;

    /// <summary>Its place in the shape.</summary>
    public __Vector3 m_vPivot;

    /// <summary>The matrix from the mesh into the world.</summary>
    public __Matrix44 m_Matrix = __Matrix44.GetIdentity();

    public bool m_bOutOfCameraRange = true;
    public __Material m_Mtl;
    public readonly CQ7PMeshInstance m_PMInst = new();

    public CQ7SPart()
    {
        m_dwType |= My3D.OBJ_SHAPE_PART;
        m_Mtl.Init();
    }

    public CQ7PMeshInstance MeshInstance() => m_PMInst;

    public CQ7PMesh? Mesh() => m_PMInst.m_pPMesh;

    public bool MeshSet(string fileName) => m_PMInst.Create(fileName);

    /// <summary>The lower corner of the mesh's box, moved into the world; zeros without a mesh.</summary>
    public __Vector3 Min() => Mesh() is { } mesh ? mesh.m_vMin * m_Matrix : default;

    /// <summary>The opposite corner of <see cref="Min"/>.</summary>
    public __Vector3 Max() => Mesh() is { } mesh ? mesh.m_vMax * m_Matrix : default;

    public float Radius() => Mesh()?.m_fRadius ?? 0;

    /// <summary>Reads the record of a part, which has no object header. Throws for bad counts.</summary>
    public override bool Load(FileReader reader)
    {
        reader.Read(out m_vPivot);
        MeshSet(reader.ReadName());
        reader.ReadMaterial(out m_Mtl);
        LoadTextures(reader);
        return true;
    }

    public void ReCalcMatrix(in __Matrix44 parent)
    {
        m_Matrix = parent;
        m_Matrix.PosSet(m_vPivot * parent);
    }

    /// <summary>Records nothing: the host draws the whole shape.</summary>
    public void Render()
    {
    }

    /// <inheritdoc cref="Render"/>
    public void PartialRender(int count, ushort[] indices)
    {
    }

    public override void Release()
    {
        m_vPivot = default;
        m_bOutOfCameraRange = true;
        m_fTexIndex = 0;
        m_fTexFPS = UsualTexFPS;
        m_fTimeToSetWind = m_fWindFactorToReach = m_fWindFactorCur = 0;
        m_Matrix.Identity();
        m_Mtl.Init();
        ReturnTextures();
        m_PMInst.Release();
    }

    public override void Dispose()
    {
        HostDispose?.Invoke(this);
        ReturnTextures();
        m_PMInst.Dispose();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        HostDispose = null;
        s_iTexDeferred25 = 0;
        s_iTexDeferredLoaded25 = 0;
    }
}
