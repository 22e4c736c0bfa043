using System.Buffers;

namespace Ombra;

public partial class Texture
{
    private GpuHandle? handle;
    private int skipped;

    // So many of the largest levels are not on the card at all.
    private int lacked;

    // The driver may lack a format; it then gets plain pixels.
    private TextureFormat storedAs;

    private protected virtual int LayerCount => 0;

    /// <summary>
    /// Fills the texture once more out of its package. One that can do so takes no memory for levels that its group's limit hides.
    /// </summary>
    internal Func<Texture>? Again { private get; set; }

    /// <summary>Whether the card that draws now has the picture.</summary>
    internal bool Stored => handle is { Current: true };

    /// <summary>The texture as a draw reads it: without a sampler as the texture itself says, and white when there is none.</summary>
    internal static GpuTexture Read(Texture? texture, SamplerState? sampler, bool array)
    {
        // A picture of the wrong kind would be an error in the driver.
        if (!texture || texture is TextureArray != array)
            texture = array ? TextureArray.WhiteArray : White;
        var state = sampler ?? new SamplerState(texture.Wrap, texture.Wrap, texture.Filter);
        // Without smaller levels there is nothing to gain, and a palette would bleed.
        if (Graphics.Aniso > state.Aniso && texture.Mips > 1)
            state = state with { Aniso = Graphics.Aniso };
        return new GpuTexture(texture.Shown(), state, array);
    }

    /// <summary>The name under which the card has the picture, ready to be read.</summary>
    private protected virtual int Shown()
    {
        var skip = Hidden;
        if (Again is not null && skip != lacked)
        {
            Free();
            Again();
        }
        var name = Stores();
        skip -= lacked;
        if (skip != skipped)
            Graphics.Gpu.SkipLevels(name, skipped = skip);
        return name;
    }

    private int Hidden => Group.Length == 0 ? 0 : Math.Min(Graphics.MipLimit(Group), Mips - 1);

    /// <summary>Refills a level of a layer; nothing is allocated.</summary>
    internal void Upload(ReadOnlySpan<byte> data, int level, int layer)
    {
        MainThread.Check();
        if (!Alive)
            return;
        if ((uint)level >= (uint)Mips)
            throw new ArgumentException($"The texture has no level {level}.", nameof(level));
        var bytes = LevelBytes(level);
        if (data.Length < bytes)
            throw new ArgumentException($"Level {level} takes {bytes} bytes, not {data.Length}.", nameof(data));
        var name = Stores();
        if (level < lacked)
            return;
        var whole = new RectI(0, 0, Math.Max(1, Width >> level), Math.Max(1, Height >> level));
        data = data[..bytes];
        if (storedAs == Format)
        {
            Graphics.Gpu.Upload(name, level - lacked, layer, whole, data);
            return;
        }
        var length = whole.Width * whole.Height * 4;
        var plain = ArrayPool<byte>.Shared.Rent(length);
        Blocks.Decode(Format, data, whole.Width, whole.Height, plain.AsSpan(0, length));
        Graphics.Gpu.Upload(name, level - lacked, layer, whole, plain.AsSpan(0, length));
        ArrayPool<byte>.Shared.Return(plain);
    }

    private protected override void Free()
    {
        handle?.Dispose();
        handle = null;
    }

    // The name under which the card has the picture; room is made at the first call.
    private int Stores()
    {
        if (handle is { Current: true })
            return handle.Name;
        storedAs = Graphics.Supports(Format) ? Format : TextureFormat.Rgba8;
        skipped = 0;
        lacked = Again is null ? 0 : Hidden;
        var name = Graphics.Gpu.CreateTexture(Math.Max(1, Width >> lacked), Math.Max(1, Height >> lacked), storedAs, Mips - lacked, LayerCount);
        handle = new GpuHandle(Graphics.Gpu, GpuKind.Texture, name, Bytes(storedAs, lacked) * Math.Max(1, LayerCount));
        return handle.Name;
    }
}
