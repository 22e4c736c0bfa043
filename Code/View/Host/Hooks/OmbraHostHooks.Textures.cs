namespace Velquor.View;

// The engine's textures of the game's: made, filled and destroyed here. The first row of pixels is the top one.
public static partial class OmbraHostHooks
{
    private const int MostUploadBufs = 32;

    private static readonly HashSet<Texture> s_Textures = [];

    // By their number of pixels: textures that change in every frame need no new ones.
    private static readonly Dictionary<int, byte[]> s_UploadBufs = [];

    /// <summary>How many textures made here stand.</summary>
    public static int LiveTextureCount => s_Textures.Count;

    /// <summary>Another number tells whoever keeps materials that textures were destroyed.</summary>
    public static int TextureEpoch { get; private set; }

    /// <summary>The engine's texture of a record in that size, a new one when it has none or another size.</summary>
    private static Texture EnsureTex(IDirect3DTexture9 tex, int w, int h)
    {
        var isOwn = !tex.HostShared && tex.HostTexture is Texture { Alive: true, Format: TextureFormat.Rgba8 } old && old.Width == w && old.Height == h;
        return isOwn ? (Texture)tex.HostTexture! : Replace(tex, new Texture(w, h) { Name = tex.DebugName, TopFirst = true });
    }

    /// <summary>Shows pixels of four bytes each.</summary>
    internal static void CreateFromRgba(IDirect3DTexture9 tex, byte[] rgba, int w, int h)
    {
        if (w < 1 || h < 1)
            return;
        var texture = EnsureTex(tex, w, h);
        texture.Set(rgba);
        texture.Finish(keepPixels: true);
    }

    /// <summary>Shows what the game wrote into a texture; false for a format that has no plain pixels.</summary>
    internal static bool Upload(IDirect3DTexture9 tex)
    {
        if (tex.Bits is not { } bits)
            return false;
        var pixels = tex.Width * tex.Height;
        if (!s_UploadBufs.TryGetValue(pixels, out var rgba))
        {
            rgba = new byte[pixels * 4];
            if (s_UploadBufs.Count < MostUploadBufs)
                s_UploadBufs[pixels] = rgba;
        }
        if (!ToRgba(tex.Format, bits, rgba))
            return false;
        CreateFromRgba(tex, rgba, tex.Width, tex.Height);
        tex.Dirty = false;
        return true;
    }

    /// <summary>Destroys a texture that was made here; others are left alone.</summary>
    internal static void ReleaseTex(object o)
    {
        if (o is not Texture texture || !s_Textures.Remove(texture))
            return;
        texture.Destroy();
        TextureEpoch++;
    }

    /// <summary>Destroys all textures that were made here, at the end of the game.</summary>
    public static void DestroyAllTextures()
    {
        foreach (var texture in s_Textures)
            texture.Destroy();
        s_Textures.Clear();
        TextureEpoch++;
    }

    private static Texture Replace(IDirect3DTexture9 tex, Texture texture)
    {
        if (tex.HostShared)
            tex.DetachShared();
        if (tex.HostTexture is { } old)
            ReleaseTex(old);
        tex.HostTexture = texture;
        s_Textures.Add(texture);
        return texture;
    }

    private static bool ToRgba(int format, ReadOnlySpan<byte> bits, Span<byte> rgba)
    {
        switch (format)
        {
            case D3D9.D3DFMT_A8R8G8B8 or D3D9.D3DFMT_X8R8G8B8:
                var hasAlpha = format == D3D9.D3DFMT_A8R8G8B8;
                for (var at = 0; at + 4 <= Math.Min(bits.Length, rgba.Length); at += 4)
                {
                    rgba[at] = bits[at + 2];
                    rgba[at + 1] = bits[at + 1];
                    rgba[at + 2] = bits[at];
                    rgba[at + 3] = hasAlpha ? bits[at + 3] : (byte)255;
                }
                return true;
            case D3D9.D3DFMT_R5G6B5 or D3D9.D3DFMT_X1R5G5B5 or D3D9.D3DFMT_A1R5G5B5 or D3D9.D3DFMT_A4R4G4B4:
                for (var i = 0; 2 * i + 2 <= bits.Length && 4 * i < rgba.Length; i++)
                {
                    var v = bits[2 * i] | bits[2 * i + 1] << 8;
                    (var r, var g, var b, var a) = format switch
                    {
                        D3D9.D3DFMT_R5G6B5 => (E5(v >> 11), (v >> 5 & 63) * 255 / 63, E5(v), 255),
                        D3D9.D3DFMT_A4R4G4B4 => ((v >> 8 & 15) * 17, (v >> 4 & 15) * 17, (v & 15) * 17, (v >> 12) * 17),
                        _ => (E5(v >> 10), E5(v >> 5), E5(v), format == D3D9.D3DFMT_X1R5G5B5 || v >> 15 != 0 ? 255 : 0),
                    };
                    rgba[4 * i] = (byte)r;
                    rgba[4 * i + 1] = (byte)g;
                    rgba[4 * i + 2] = (byte)b;
                    rgba[4 * i + 3] = (byte)a;
                }
                return true;
            default:
                return false;
        }

        static int E5(int v) => (v & 31) * 255 / 31;
    }
}
