namespace Velquor.Core;

/// <summary>The skins of a part, one for each level of detail; 0 is the finest.</summary>
public sealed class CQ7CPartSkins : CQ7BaseFileAccess
{
    public readonly CQ7Skin[] m_Skins = [new(), new(), new(), new()];

    public CQ7CPartSkins() => m_dwType |= My3D.OBJ_CHARACTER_PART_SKINS;

    public CQ7Skin? SkinGet(int lod) => (uint)lod < Q7ChrDef.MAX_CHR_LOD ? m_Skins[lod] : null;

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        foreach (var skin in m_Skins)
        {
            skin.m_iFileFormatVersion = m_iFileFormatVersion;
            if (!skin.Load(reader))
                return false;
        }
        return true;
    }

    /// <summary>Empties the skins; the file name stays.</summary>
    public override void Release()
    {
        foreach (var skin in m_Skins)
            skin.Release();
    }

    public override void Dispose()
    {
        foreach (var skin in m_Skins)
            skin.Dispose();
        base.Dispose();
    }
}
