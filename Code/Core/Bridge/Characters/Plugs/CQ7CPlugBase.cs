namespace Velquor.Core;

/// <summary>A rigid thing that hangs on one joint of a model.</summary>
public class CQ7CPlugBase : CQ7BaseFileAccess
{
    /// <summary>The log already says that the plug's joint is missing.</summary>
    public bool m_bJointWarned25;

    /// <summary>A PLUGTYPE_ number of <see cref="Q7ChrDef"/>.</summary>
    public uint m_ePlugType;

    public bool m_bVisible = true;
    public int m_nJointIndex;
    public __Vector3 m_vPosition;
    public __Vector3 m_vScale = new(1, 1, 1);
    public __Material m_Mtl;

    /// <summary>From the plug into its joint's space.</summary>
    public __Matrix44 m_Matrix = __Matrix44.GetIdentity();

    public readonly CQ7PMeshInstance m_PMeshInst = new();
    public CQ7Texture? m_pTexRef;
    public CQ7Texture? m_pTexOverlapRef;
    public __Matrix44 m_MtxRot = __Matrix44.GetIdentity();

    // How a cape is painted: the game sets them, the host reads them.
    public int m_iOfflineOverlapMode;
    public uint m_dwOfflinePaint;
    public CQ7Texture? m_pOfflineSymbolTex;

    public CQ7CPlugBase()
    {
        m_dwType |= My3D.OBJ_CHARACTER_PLUG;
        m_Mtl.Init();
    }

    /// <summary>The type that the last two letters of a file name tell.</summary>
    public static uint GetPlugTypeByFileName(string? fileName) => fileName switch
    {
        [.., 'u', 'g'] => Q7ChrDef.PLUGTYPE_NORMAL,
        [.., 'a', 'k'] => Q7ChrDef.PLUGTYPE_CLOAK,
        _ => Q7ChrDef.PLUGTYPE_UNDEFINED,
    };

    public __Vector3 Position() => m_vPosition;

    public __Matrix44 Rotation() => m_MtxRot;

    public __Vector3 Scale() => m_vScale;

    public CQ7Texture? Tex() => m_pTexRef;

    public CQ7Texture? TexOverlap() => m_pTexOverlapRef;

    public CQ7PMeshInstance PMeshInst() => m_PMeshInst;

    public CQ7PMesh? PMesh() => m_PMeshInst.GetMesh();

    public void PositionSet(__Vector3 position)
    {
        m_vPosition = position;
        ReCalcMatrix();
    }

    public void RotationSet(in __Matrix44 rotation)
    {
        m_MtxRot = rotation;
        ReCalcMatrix();
    }

    public void ScaleSet(__Vector3 scale)
    {
        m_vScale = scale;
        ReCalcMatrix();
    }

    /// <summary>Builds the matrix; the offset grows with the plug.</summary>
    public void ReCalcMatrix()
    {
        m_Matrix.Scale(m_vScale);
        m_Matrix *= m_MtxRot;
        m_Matrix.PosSet(m_vPosition * m_vScale);
    }

    public CQ7Texture? TexSet(string fileName) => ChrTextures.TexSet(ref m_pTexRef, fileName);

    /// <summary>Takes over the caller's reference.</summary>
    public void TexSet(CQ7Texture? texture) => ChrTextures.TexSet(ref m_pTexRef, texture);

    public CQ7Texture? TexOverlapSet(string fileName) => ChrTextures.OverlapSet(ref m_pTexOverlapRef, fileName);

    /// <summary>Takes over the caller's reference.</summary>
    public void TexOverlapSet(CQ7Texture? texture) => ChrTextures.OverlapSet(ref m_pTexOverlapRef, texture);

    public void PMeshSet(string fileName) => m_PMeshInst.Create(fileName);

    /// <summary>Records what the plug shows besides its mesh, which the host draws.</summary>
    public virtual void Render(in __Matrix44 parent, in __Matrix44 joint)
    {
    }

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        reader.Read(out m_ePlugType);
        if (m_ePlugType > Q7ChrDef.PLUGTYPE_MAX)
            m_ePlugType = Q7ChrDef.PLUGTYPE_NORMAL;
        reader.Read(out m_nJointIndex);
        reader.Read(out m_vPosition);
        reader.Read(out m_MtxRot);
        reader.Read(out m_vScale);
        if (!reader.ReadMaterial(out m_Mtl))
            throw new Q7RuntimeError("CQ7CPlugBase: the record is cut short");
        var mesh = reader.ReadName();
        var texture = reader.ReadName();
        if (mesh.Length > 0)
            PMeshSet(mesh);
        if (texture.Length > 0)
            TexSet(texture);
        ReCalcMatrix();
        return true;
    }

    public override void Release()
    {
        m_ePlugType = Q7ChrDef.PLUGTYPE_NORMAL;
        m_nJointIndex = 0;
        m_PMeshInst.Release();
        ReturnTextures();
        m_Mtl.Init();
        m_vPosition = default;
        m_vScale = new __Vector3(1, 1, 1);
        m_MtxRot.Identity();
        m_Matrix.Identity();
        base.Release();
    }

    public override void Dispose()
    {
        ReturnTextures();
        m_PMeshInst.Dispose();
        base.Dispose();
    }

    private void ReturnTextures()
    {
        s_MngTex.Delete(ref m_pTexRef);
        s_MngTex.Delete(ref m_pTexOverlapRef);
        s_MngTex.Delete(ref m_pOfflineSymbolTex);
    }
}
