namespace Ombra;

/// <summary>Draws a texture as it is.</summary>
public sealed class GuiPicture : GuiGraphic
{
    [Stored] public override Texture? Texture { get; set => SetLook(ref field, value); }

    /// <summary>The part of the texture that is shown; a negative height flips it.</summary>
    [Stored] public RectF Uv { get; set => Set(ref field, value); } = new(0, 0, 1, 1);

    protected override void Build(VertexBuilder into) => into.Quad(Entity.Rect!.Rect, (Color32)Color, Uv, new RectF(0, 0, 1, 1));
}
