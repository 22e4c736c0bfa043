namespace Ombra;

/// <summary>Draws vertices that its owner makes.</summary>
public sealed class GuiShape : GuiGraphic
{
    [Stored] public override Texture? Texture { get; set => SetLook(ref field, value); }

    /// <summary>Called when the graphic is dirty.</summary>
    public Action<VertexBuilder>? Builder { get; set => Set(ref field, value); }

    protected override void Build(VertexBuilder into) => Builder?.Invoke(into);
}
