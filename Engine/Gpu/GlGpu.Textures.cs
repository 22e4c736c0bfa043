/*
 * Creates, fills, reads and frees textures, and binds them for draws together with samplers that
 * say how they are read. Callers pass only a name, so the target and format of each texture are
 * kept in a dictionary from creation until it is freed. Changes go through Edit, which uses unit
 * 0, while draws go through BindTexture, which skips what a unit holds already. Both share the
 * record of bound textures, so Edit has to wipe the entry of the unit that it disturbs.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    private readonly Dictionary<uint, Stored> stored = [];

    // One for each way of reading a texture, made when it is first needed.
    private readonly uint[] samplers = new uint[2048];
    private readonly uint[] boundTextures = new uint[GpuTextures.Most], boundSamplers = new uint[GpuTextures.Most];
    private int activeUnit = -1;
    private uint comparer;

    public bool Supports(TextureFormat format) => format switch
    {
        TextureFormat.Bc1 or TextureFormat.Bc3 => Has("GL_EXT_texture_compression_s3tc"),
        TextureFormat.Bc7 => Has("GL_ARB_texture_compression_bptc") || Has("GL_EXT_texture_compression_bptc"),
        _ => true,
    };

    public int CreateTexture(int width, int height, TextureFormat format, int mips, int layers)
    {
        var texture = gl.GenTexture();
        var target = layers > 0 ? TextureTarget.Texture2DArray : TextureTarget.Texture2D;
        stored[texture] = new Stored(target, format);
        Edit(target, texture);
        var (inside, order, type) = Kinds(format);
        for (var level = 0; level < mips; level++)
        {
            // Each level halves the one before, but no side falls below 1: level 7 of 256 by 64 is
            // 2 by 1, as 64 >> 7 is 0.
            uint w = (uint)Math.Max(1, width >> level), h = (uint)Math.Max(1, height >> level);
            var bytes = (uint)format.Bytes((int)w, (int)h);
            if (format.Compressed())
            {
                // A driver may ask for data when the level is made, whatever they are. A pool of arrays would keep that much for minutes.
                var anything = NativeMemory.Alloc(bytes, (nuint)Math.Max(1, layers));
                if (layers > 0)
                    gl.CompressedTexImage3D(target, level, inside, w, h, (uint)layers, 0, bytes * (uint)layers, anything);
                else
                    gl.CompressedTexImage2D(target, level, inside, w, h, 0, bytes, anything);
                // GL has read the memory by the time the call returns, so it can go at once.
                NativeMemory.Free(anything);
            }
            else if (layers > 0)
                gl.TexImage3D(target, level, inside, w, h, (uint)layers, 0, order, type, null);
            else
                gl.TexImage2D(target, level, inside, w, h, 0, order, type, null);
        }
        // The limit is 1000 by default, and a texture without all levels down to 1 by 1 would then
        // count as incomplete when read with mipmaps.
        gl.TexParameter(target, TextureParameterName.TextureMaxLevel, mips - 1);
        return (int)texture;
    }

    /// <summary>
    /// The layer counts only for arrays. Rows lie without padding, as the constructor sets the
    /// alignment to 1: a part of 5 by 3 in R8 takes 15 bytes.
    /// </summary>
    public void Upload(int texture, int level, int layer, RectI part, ReadOnlySpan<byte> data)
    {
        var (target, format) = stored[(uint)texture];
        Edit(target, (uint)texture);
        var (inside, order, type) = Kinds(format);
        uint width = (uint)part.Width, height = (uint)part.Height;
        var array = target == TextureTarget.Texture2DArray;
        fixed (byte* from = data)
        {
            if (format.Compressed())
            {
                if (array)
                    gl.CompressedTexSubImage3D(target, level, part.X, part.Y, layer, width, height, 1, inside, (uint)data.Length, from);
                else
                    gl.CompressedTexSubImage2D(target, level, part.X, part.Y, width, height, inside, (uint)data.Length, from);
            }
            else if (array)
                gl.TexSubImage3D(target, level, part.X, part.Y, layer, width, height, 1, order, type, from);
            else
                gl.TexSubImage2D(target, level, part.X, part.Y, width, height, order, type, from);
        }
    }

    /// <summary>
    /// The driver converts the stored format, unpacking compressed ones, so the span needs 4 bytes
    /// for each pixel of the level.
    /// </summary>
    public void ReadTexture(int texture, int level, Span<byte> into)
    {
        var target = stored[(uint)texture].Target;
        Edit(target, (uint)texture);
        fixed (byte* to = into)
            gl.GetTexImage(target, level, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        Check();
    }

    /// <summary>
    /// With 2, a texture 1024 wide reads as one 256 wide. The larger levels keep their memory, and
    /// 0 brings them back.
    /// </summary>
    public void SkipLevels(int texture, int levels)
    {
        var target = stored[(uint)texture].Target;
        Edit(target, (uint)texture);
        gl.TexParameter(target, TextureParameterName.TextureBaseLevel, levels);
    }

    /// <summary>
    /// For compressed formats only the first value is used, since their uploads name no order or
    /// type.
    /// </summary>
    private static (InternalFormat Inside, PixelFormat Order, PixelType Type) Kinds(TextureFormat format) => format switch
    {
        TextureFormat.R8 => (InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte),
        TextureFormat.Bc1 => (InternalFormat.CompressedRgbaS3TCDxt1Ext, PixelFormat.Rgba, PixelType.UnsignedByte),
        TextureFormat.Bc3 => (InternalFormat.CompressedRgbaS3TCDxt5Ext, PixelFormat.Rgba, PixelType.UnsignedByte),
        TextureFormat.Bc7 => (InternalFormat.CompressedRgbaBptcUnorm, PixelFormat.Rgba, PixelType.UnsignedByte),
        TextureFormat.Rgba16F => (InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat),
        _ => (InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte),
    };

    private void FreeTexture(uint texture)
    {
        // Deleting a texture also unbinds it from the units of the context, which the zeros below
        // record.
        stored.Remove(texture);
        gl.DeleteTexture(texture);
        // The name may come back for another texture.
        for (var unit = 0; unit < boundTextures.Length; unit++)
            if (boundTextures[unit] == texture)
                boundTextures[unit] = 0;
    }

    // Makes a texture the one that the calls below change.
    private void Edit(TextureTarget target, uint texture)
    {
        Activate(0);
        gl.BindTexture(target, texture);
        // No created texture is called 0, so the next draw that uses unit 0 binds its own texture
        // again.
        boundTextures[0] = 0;
    }

    private void Activate(int unit)
    {
        if (activeUnit == unit)
            return;
        activeUnit = unit;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
    }

    /// <summary>
    /// Texture and sampler are compared apart, so the same texture read in another way changes only
    /// the sampler.
    /// </summary>
    private void BindTexture(int unit, in GpuTexture texture)
    {
        var name = (uint)texture.Name;
        if (boundTextures[unit] != name)
        {
            boundTextures[unit] = name;
            Activate(unit);
            gl.BindTexture(texture.Array ? TextureTarget.Texture2DArray : TextureTarget.Texture2D, name);
        }
        var sampler = texture.Compares ? Comparer() : Sampler(texture.Sampler, texture.Coarser);
        if (boundSamplers[unit] == sampler)
            return;
        boundSamplers[unit] = sampler;
        // A sampler overrides the wrapping and filters of the texture itself, but not its first
        // and last level, so SkipLevels still holds.
        gl.BindSampler((uint)unit, sampler);
    }

    private uint Comparer()
    {
        if (comparer != 0)
            return comparer;
        comparer = gl.GenSampler();
        gl.SamplerParameter(comparer, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(comparer, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
        // The default filter would want mipmaps, which a shadow map with one level lacks. The
        // comparison stays at its default, less or equal.
        gl.SamplerParameter(comparer, SamplerParameterI.MinFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(comparer, SamplerParameterI.CompareMode, (int)GLEnum.CompareRefToTexture);
        return comparer;
    }

    private uint Sampler(SamplerState state, int coarser)
    {
        // Where anisotropy has no effect it becomes 0, so that states differing only in it share
        // one sampler.
        var aniso = reducesAniso || state.Filter == TextureFilter.Point ? 0 : Math.Clamp(state.Aniso, 0, 16);
        // Bits 0 to 2 hold wrapping and filter, 3 to 7 the anisotropy up to 16, and 8 to 10 the
        // bias, where -1 becomes 7. With the low bits all set, 16 and -1 give 7 + 128 + 1792 =
        // 1927, within the 2048 places. Another value for wrapping or filter would need wider
        // fields and a larger array.
        var place = (int)state.WrapU | (int)state.WrapV << 1 | (int)state.Filter << 2 | aniso << 3 | (coarser & 7) << 8;
        var sampler = samplers[place];
        if (sampler != 0)
            return sampler;

        samplers[place] = sampler = gl.GenSampler();
        var smooth = state.Filter == TextureFilter.Linear;
        gl.SamplerParameter(sampler, SamplerParameterI.WrapS, Wrap(state.WrapU));
        gl.SamplerParameter(sampler, SamplerParameterI.WrapT, Wrap(state.WrapV));
        gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)(smooth ? GLEnum.Linear : GLEnum.Nearest));
        // Mixing two levels doubles the work of every pixel in software.
        var smaller = software ? GLEnum.LinearMipmapNearest : GLEnum.LinearMipmapLinear;
        gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)(smooth ? smaller : GLEnum.NearestMipmapNearest));
        // From -4 to 3 this gives -1 to 0.75 levels; above 0, smaller levels are read sooner.
        gl.SamplerParameter(sampler, SamplerParameterF.LodBias, coarser / 4f);
        if (aniso > 1)
            gl.SamplerParameter(sampler, SamplerParameterF.MaxAnisotropy, (float)aniso);
        return sampler;

        static int Wrap(TextureWrap wrap) => (int)(wrap == TextureWrap.Clamp ? GLEnum.ClampToEdge : GLEnum.Repeat);
    }

    private readonly record struct Stored(TextureTarget Target, TextureFormat Format);
}
