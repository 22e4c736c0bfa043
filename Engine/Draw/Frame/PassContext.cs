namespace Ombra;

/// <summary>What a pass may do while it runs.</summary>
public sealed class PassContext
{
    private readonly CameraDrawing drawing;

    internal PassContext(CameraDrawing drawing) => this.drawing = drawing;

    public Camera Camera => drawing.Camera;

    /// <summary>What the camera has drawn so far. It cannot be read and drawn into in one draw.</summary>
    public RenderTarget Color => drawing.Target;

    /// <summary>The pixels of <see cref="Color"/> that the camera draws on.</summary>
    public RectI Part => drawing.Part;

    /// <summary>The depth of <see cref="Color"/>; white when it has none.</summary>
    public Texture Depth => drawing.Target.DepthPicture ?? Texture.White;

    /// <summary>A target for this frame only, of the same kind as another. Its content is whatever was drawn there last.</summary>
    public RenderTarget Temp(int width, int height, RenderTarget like) => TargetPool.Take(width, height, like.Depth, like.Format == TextureFormat.Rgba16F);

    /// <summary>Draws go here from now on, to all of it or to a part; none = back to the camera's own.</summary>
    public void SetTarget(RenderTarget? target, RectI? part = null)
    {
        if (target is null)
            drawing.Enter();
        else
            target.Enter(part ?? new RectI(0, 0, target.Width, target.Height), writesAlpha: target != Color || Camera.Target);
    }

    /// <summary>Empties the target; a colour of none is kept.</summary>
    public void Clear(Color? color, bool depth) => Graphics.Gpu.Clear(color, depth);

    /// <summary>Draws a picture over the whole target, as the material's "_BaseMap".</summary>
    public void Blit(Texture source, Material material, int pass = 0)
    {
        CameraBlock.BindPlain(source.Width, source.Height);
        FullPicture.Draw(material, source, pass);
        drawing.BindView();
    }

    /// <summary>Draws a part of a mesh at once, as the camera sees it.</summary>
    public void Mesh(Mesh mesh, int part, in Matrix4x4 world, Material material, MaterialBlock? block = null,
        SamplerState? sampler = null)
    {
        if (!mesh || !material)
            return;
        var item = new DrawItem { Mesh = mesh, Part = part, World = world, Material = material, Sampler = sampler };
        if (block is { IsEmpty: false })
            (item.Block, item.BlockCount) = (block.Array, block.Values.Length);
        DrawQueue.DrawNow(item);
    }

    /// <summary>Draws the frame's GUI here instead of at the end of the frame. Before the last stage the target may have another size than the window.</summary>
    public void DrawGui()
    {
        drawing.DrawGui();
        drawing.Enter();
    }
}
