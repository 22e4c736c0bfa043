namespace Velquor.Core;

/// <summary>How parts and plugs hold their textures.</summary>
internal static class ChrTextures
{
    /// <summary>Gives the held texture back and takes the named one at the characters' level of detail.</summary>
    public static CQ7Texture? TexSet(ref CQ7Texture? held, string? name)
    {
        CQ7Base.s_MngTex.Delete(ref held);
        return held = CQ7Base.s_MngTex.Get(name, true, CQ7Base.s_Options?.iTexLOD_Chr ?? 0);
    }

    /// <summary>Gives the held texture back and takes over the caller's reference.</summary>
    public static void TexSet(ref CQ7Texture? held, CQ7Texture? texture)
    {
        CQ7Base.s_MngTex.Delete(ref held);
        held = texture;
    }

    /// <summary>Changes an overlay unless it has that name already.</summary>
    public static CQ7Texture? OverlapSet(ref CQ7Texture? held, string? name) =>
        held != null && held.m_szFileName.Equals(name, StringComparison.OrdinalIgnoreCase) ? held : TexSet(ref held, name);

    /// <summary>Changes an overlay unless it is that one already.</summary>
    public static void OverlapSet(ref CQ7Texture? held, CQ7Texture? texture)
    {
        if (held != texture)
            TexSet(ref held, texture);
    }
}
