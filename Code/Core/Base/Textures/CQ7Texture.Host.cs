namespace Velquor.Core;

// The way of the pixels to the host.
public partial class CQ7Texture
{
    /// <summary>Gives a texture that is ready for the engine, and its pixels when wanted; false when it has none of this name.</summary>
    public delegate bool HostLoadTextureFn(string path, bool wantPixels, out ContentTexture texture);

    /// <summary>Decodes a picture file to four bytes for each pixel, rows from the top.</summary>
    public delegate bool HostDecodeImageFn(byte[] data, string name, out byte[]? rgba, out int width, out int height);

    /// <summary>Uploads the levels of a DXT1 or DXT5 texture; false when the host cannot draw them as they are.</summary>
    public delegate bool HostCreateFromCompressedFn(IDirect3DTexture9 texture, int format, byte[][] levels, int width, int height);

    /// <summary>Asked first for every texture; the bound content source answers.</summary>
    public static HostLoadTextureFn? HostLoadTexture;

    public static HostDecodeImageFn? HostDecodeImage;

    public static HostCreateFromCompressedFn? HostCreateFromCompressed;

    /// <summary>Uploads plain pixels: texture, four bytes for each pixel, width, height.</summary>
    public static Action<IDirect3DTexture9, byte[], int, int>? HostCreateFromRgba;

    /// <summary>While true, textures keep their pixels in <see cref="m_RGBA32"/>; callers put the old value back.</summary>
    public static bool s_bKeepRGBA32;

    /// <summary>Hands the levels that were read to the host, compressed when it takes them so, and drops them.</summary>
    public void UploadToHost()
    {
        if (m_lpTexture == null || m_LevelBits is not { Length: > 0 } levels)
            return;
        m_LevelBits = null;
        if (!s_bKeepRGBA32 && UploadCompressed(m_lpTexture, levels))
            return;
        if (!s_bKeepRGBA32 && HostCreateFromRgba == null)
            return;
        Upload(m_lpTexture, TextureFormat.DecodeRgba32((D3DFormat)m_lpTexture.Format, levels[0], Width, Height));
    }

    private static bool UploadCompressed(IDirect3DTexture9 texture, byte[][] levels)
    {
        if (HostCreateFromCompressed == null)
            return false;
        return texture.Format switch
        {
            D3D9.D3DFMT_DXT1 or D3D9.D3DFMT_DXT5 =>
                HostCreateFromCompressed(texture, texture.Format, levels, texture.Width, texture.Height),
            D3D9.D3DFMT_DXT3 =>
                HostCreateFromCompressed(texture, D3D9.D3DFMT_DXT5, Array.ConvertAll(levels, level => DxtEncoder.Dxt3ToDxt5(level)), texture.Width, texture.Height),
            _ => false,
        };
    }

    private void Upload(IDirect3DTexture9 texture, byte[] rgba)
    {
        if (s_bKeepRGBA32)
            m_RGBA32 = rgba;
        HostCreateFromRgba?.Invoke(texture, rgba, Width, Height);
    }

    private bool LoadPicture(string path)
    {
        using var reader = new FileReader();
        if (HostDecodeImage == null || !reader.OpenExisting(path))
            return false;
        if (!HostDecodeImage(reader.Memory(), path, out var rgba, out var width, out var height) || rgba == null)
            return false;
        if (width is < 1 or > TextureFormat.MaxSide || height is < 1 or > TextureFormat.MaxSide || rgba.Length < width * height * 4)
            return false;
        Upload(Attach(width, height, D3D9.D3DFMT_A8R8G8B8, 1), rgba);
        return true;
    }

    private void Share(in ContentTexture texture)
    {
        var record = Attach(texture.Width, texture.Height, texture.D3DFormat, Math.Max(1, texture.Mips));
        record.HostTexture = texture.Host;
        record.HostShared = true;
        record.OwnerRelease = texture.Release;
        m_RGBA32 = texture.Rgba32;
    }

    [Reset(Lifetime.Host)]
    private static void ResetHostStatics()
    {
        HostLoadTexture = null;
        HostDecodeImage = null;
        HostCreateFromCompressed = null;
        HostCreateFromRgba = null;
        s_bKeepRGBA32 = false;
    }
}
