/*
 * Leaves the making of vertices to a delegate: each build calls Builder with the VertexBuilder to
 * fill, and without a delegate the graphic adds nothing.
 */
namespace Ombra;

/// <summary>Draws vertices that its owner makes.</summary>
public sealed class GuiShape : GuiGraphic
{
    private Texture? texture;
    private Action<VertexBuilder>? builder;

    [Stored]
    public override Texture? Texture
    {
        get => texture;
        set
        {
            if (Change(ref texture, value)) Mark(GuiChanges.Look);
        }
    }

    /// <summary>Called when the graphic is dirty.</summary>
    public Action<VertexBuilder>? Builder
    {
        get => builder;
        set
        {
            // When the same delegate would draw something else, call Dirty().
            if (Change(ref builder, value)) Dirty();
        }
    }

    protected override void Build(VertexBuilder into) => builder?.Invoke(into);
}
