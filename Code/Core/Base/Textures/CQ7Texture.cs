namespace Velquor.Core;

/// <summary>A texture of the game's data. Its picture belongs to the host, which draws with it.</summary>
public partial class CQ7Texture : CQ7BaseFileAccess
{
    /// <summary>The device's record of the texture; null while nothing is loaded.</summary>
    public IDirect3DTexture9? m_lpTexture;

    /// <summary>The levels as the file stores them, largest first, until the host has the picture.</summary>
    public byte[][]? m_LevelBits;

    /// <summary>The pixels, four bytes for each from the top left, of a texture loaded under <see cref="s_bKeepRGBA32"/>.</summary>
    public byte[]? m_RGBA32;

    public CQ7Texture() => m_dwType |= My3D.OBJ_TEXTURE;

    /// <summary>The width of the largest level loaded.</summary>
    public int Width { get; private set; }

    /// <summary>The height of the largest level loaded.</summary>
    public int Height { get; private set; }

    /// <summary>Makes an empty texture to be written through <see cref="IDirect3DTexture9.LockRect"/>; false for an impossible size.</summary>
    public bool Create(int width, int height, int format, int levels)
    {
        Drop();
        if (width is < 1 or > TextureFormat.MaxSide || height is < 1 or > TextureFormat.MaxSide)
            return false;
        Attach(width, height, format, Math.Max(1, levels));
        return true;
    }

    /// <summary>
    /// Loads a texture by name: the content source's own, a texture file ("*.dxt") or a picture that the host can decode.
    /// On a failure the texture is empty, the log tells why and the result is false.
    /// </summary>
    public override bool LoadFromFile(string? name)
    {
        Drop();
        FileNameSet(name);
        var path = s_szPath + m_szFileName;
        if (m_szFileName.Length > 0 && HostLoadTexture != null && HostLoadTexture(path, s_bKeepRGBA32, out var texture))
        {
            Share(texture);
            return true;
        }
        if (m_szFileName.Length == 0 || m_szFileName.EndsWith("dxt", StringComparison.Ordinal))
            return base.LoadFromFile(name);
        if (LoadPicture(path))
            return true;

        Log.warn("Q7Texture - Failed to load texture({})", path);
        Release();
        return false;
    }

    /// <summary>Gives the picture back; the texture may be loaded again.</summary>
    public override void Release()
    {
        Drop();
        base.Release();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    private void Drop()
    {
        m_lpTexture?.Release();
        m_lpTexture = null;
        m_LevelBits = null;
        m_RGBA32 = null;
        Width = 0;
        Height = 0;
    }

    private IDirect3DTexture9 Attach(int width, int height, int format, int levels)
    {
        Width = width;
        Height = height;
        return m_lpTexture = new IDirect3DTexture9(width, height, levels, format) { DebugName = m_szFileName };
    }
}
