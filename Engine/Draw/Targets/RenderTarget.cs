namespace Ombra;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTarget(int width, int height, bool depth = true, bool hdr = false, int samples = 1)
    : Texture(width, height, hdr ? TextureFormat.Rgba16F : TextureFormat.Rgba8)
{
    private GpuHandle? target, color;
    private DepthTexture? depthTexture;
    private bool drawnInto;

    public bool Depth { get; } = depth;
    public int Samples { get; } = samples;

    /// <summary>With its depth, and all of it once more for each sample when there are several.</summary>
    public override long MemoryBytes => (base.MemoryBytes + (Depth ? 4L * Width * Height : 0)) * (Samples > 1 ? Samples + 1 : 1);

    /// <summary>The depth of what was drawn; none without <see cref="Depth"/>.</summary>
    internal Texture? DepthPicture
    {
        get
        {
            Open();
            return depthTexture;
        }
    }

    /// <summary>Gives the target another size; its content is lost.</summary>
    public void Resize(int width, int height)
    {
        if ((Width, Height) == (width, height) || !Alive)
            return;
        ArgumentOutOfRangeException.ThrowIfLessThan(width, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, 1);
        Free();
        (Width, Height) = (width, height);
    }

    /// <summary>The pixels as they were drawn; RGBA, bottom row first.</summary>
    public override byte[]? Pixels(int level = 0)
    {
        if (!Alive || level != 0)
            return null;
        var pixels = new byte[Width * Height * 4];
        Graphics.Gpu.Read(Open(), new RectI(0, 0, Width, Height), pixels);
        return pixels;
    }

    /// <summary>Has draws and clears go into this part.</summary>
    internal void Enter(RectI part, bool writesAlpha)
    {
        Graphics.Gpu.SetTarget(Open(), part, writesAlpha);
        drawnInto = true;
    }

    internal int Open()
    {
        if (target is { Current: true })
            return target.Name;
        var gpu = Graphics.Gpu;
        var name = gpu.CreateTarget(Width, Height, Format, Depth, Samples, out var colorName, out var depthName);
        target = new GpuHandle(gpu, GpuKind.Target, name, MemoryBytes);
        color = new GpuHandle(gpu, GpuKind.Texture, colorName);
        depthTexture = Depth ? new DepthTexture(this, new GpuHandle(gpu, GpuKind.Texture, depthName)) : null;
        return name;
    }

    private protected override int Shown()
    {
        Update();
        return color!.Name;
    }

    private protected override void Free()
    {
        target?.Dispose();
        color?.Dispose();
        depthTexture?.Destroy();
        target = null;
        color = null;
        depthTexture = null;
    }

    // With several samples the textures follow only when somebody looks.
    private void Update()
    {
        var name = Open();
        if (Samples > 1 && drawnInto)
            Graphics.Gpu.Resolve(name);
        drawnInto = false;
    }

    /// <summary>The depth of a target, to be read like any picture.</summary>
    private sealed class DepthTexture : Texture
    {
        private readonly RenderTarget owner;
        private readonly GpuHandle name;

        internal DepthTexture(RenderTarget owner, GpuHandle name) : base(owner.Width, owner.Height)
        {
            (this.owner, this.name) = (owner, name);
            (Wrap, Filter) = (TextureWrap.Clamp, TextureFilter.Point);
        }

        private protected override int Shown()
        {
            owner.Update();
            return name.Name;
        }

        private protected override void Free() => name.Dispose();
    }
}
