namespace Ombra;

/// <summary>Draws a texture as it is.</summary>
public sealed class GuiPicture : GuiGraphic
{
    [Stored] public override Texture? Texture { get; set; }

    /// <summary>The part of the texture that is shown; a negative height flips it.</summary>
    [Stored] public RectF Uv { get; set; } = new(0, 0, 1, 1);
}
