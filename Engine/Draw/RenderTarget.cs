namespace Ombra;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTarget(int width, int height, bool depth = true, bool hdr = false, int samples = 1)
    : Texture(width, height, hdr ? TextureFormat.Rgba16F : TextureFormat.Rgba8)
{
    public bool Depth { get; } = depth;
    public int Samples { get; } = samples;

    /// <summary>Gives the target another size; its content is lost.</summary>
    public void Resize(int width, int height) => (Width, Height) = (width, height);
}
