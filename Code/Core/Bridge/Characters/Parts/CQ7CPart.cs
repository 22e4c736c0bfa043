namespace Velquor.Core;

/// <summary>What fills one slot of a body: hair, face, coat or boots. Its skins and textures are shared.</summary>
public sealed class CQ7CPart : CQ7BaseFileAccess
{
    /// <summary>The material in use, which the game may change.</summary>
    public __Material m_Mtl;

    /// <summary>The material as it was loaded.</summary>
    public __Material m_MtlOrg;

    public uint m_dwReserved;
    public bool m_bVisible = true;
    public CQ7Texture? m_pTexRef;
    public CQ7Texture? m_pTexOverlapRef;
    public CQ7CPartSkins? m_pSkinsRef;

    public CQ7CPart()
    {
        m_dwType |= My3D.OBJ_CHARACTER_PART;
        m_MtlOrg.Init();
        m_Mtl = m_MtlOrg;
    }

    public CQ7Texture? Tex() => m_pTexRef;

    public CQ7Texture? TexOverlap() => m_pTexOverlapRef;

    public CQ7CPartSkins? Skins() => m_pSkinsRef;

    public CQ7Skin? Skin(int lod) => m_pSkinsRef?.SkinGet(lod);

    public CQ7Texture? TexSet(string fileName) => ChrTextures.TexSet(ref m_pTexRef, fileName);

    /// <summary>Takes over the caller's reference.</summary>
    public void TexSet(CQ7Texture? texture) => ChrTextures.TexSet(ref m_pTexRef, texture);

    public CQ7Texture? TexOverlapSet(string fileName) => ChrTextures.OverlapSet(ref m_pTexOverlapRef, fileName);

    /// <summary>Takes over the caller's reference.</summary>
    public void TexOverlapSet(CQ7Texture? texture) => ChrTextures.OverlapSet(ref m_pTexOverlapRef, texture);

    public CQ7CPartSkins? SkinsSet(string fileName)
    {
        s_MngSkins.Delete(ref m_pSkinsRef);
        return m_pSkinsRef = s_MngSkins.Get(fileName);
    }

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        reader.Read(out m_dwReserved);
        if (!reader.ReadMaterial(out m_MtlOrg))
            throw new Q7RuntimeError("CQ7CPart: the material is cut short");
        m_Mtl = m_MtlOrg;
        var texture = reader.ReadName();
        var skins = reader.ReadName();
        if (texture.Length > 0)
            TexSet(texture);
        if (skins.Length > 0)
            SkinsSet(skins);
        return true;
    }

    /// <summary>Records nothing: the host draws the visible parts from their skins.</summary>
    public void Render(int lod)
    {
    }

    public override void Release()
    {
        m_bVisible = true;
        m_dwReserved = 0;
        m_MtlOrg.Init();
        m_Mtl = m_MtlOrg;
        ReturnResources();
        base.Release();
    }

    public override void Dispose()
    {
        ReturnResources();
        base.Dispose();
    }

    private void ReturnResources()
    {
        s_MngTex.Delete(ref m_pTexRef);
        s_MngTex.Delete(ref m_pTexOverlapRef);
        s_MngSkins.Delete(ref m_pSkinsRef);
    }
}
