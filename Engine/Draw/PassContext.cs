namespace Ombra;

/// <summary>What a pass may do while it runs.</summary>
public sealed class PassContext
{
    internal PassContext(Camera camera, RenderTarget color) => (Camera, Color, Depth) = (camera, color, color);

    public Camera Camera { get; }

    /// <summary>What the camera has drawn so far.</summary>
    public RenderTarget Color { get; }

    public Texture Depth { get; }

    /// <summary>A target for this frame only, of the same kind as another.</summary>
    public RenderTarget Temp(int width, int height, RenderTarget like) => new(width, height, like.Depth, like.Format == TextureFormat.Rgba16F);

    /// <summary>Draws go here from now on; none = back to the camera's own.</summary>
    public void SetTarget(RenderTarget? target) { }

    /// <summary>Draws a picture over the whole target.</summary>
    public void Blit(Texture source, Material material, int pass = 0) { }

    /// <summary>Draws the camera's renderers and immediate draws of these queues.</summary>
    public void DrawItems(int fromQueue, int toQueue) { }

    /// <summary>Draws the frame's GUI here instead of at the end of the frame.</summary>
    public void DrawGui() { }
}
