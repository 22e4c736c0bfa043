namespace Ombra;

/// <summary>Draws a texture as it is.</summary>
public sealed class GuiPicture : GuiGraphic
{
    private Texture? texture;
    private RectF uv = new(0, 0, 1, 1);

    [Stored]
    public override Texture? Texture
    {
        get => texture;
        set
        {
            if (Change(ref texture, value)) Mark(GuiChanges.Look);
        }
    }

    /// <summary>The part of the texture that is shown; a negative height flips it.</summary>
    [Stored]
    public RectF Uv
    {
        get => uv;
        set
        {
            if (Change(ref uv, value)) Dirty();
        }
    }

    protected override void Build(VertexBuilder into) => into.Quad(Entity.Rect!.Rect, (Color32)Color, uv, new RectF(0, 0, 1, 1));
}
