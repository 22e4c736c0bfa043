namespace Ombra;

/// <summary>Draws the graphic beside it once more behind itself.</summary>
public sealed class GuiShadow : GuiEffect
{
    internal override void Apply(VertexBuilder built) => built.Underlay([Distance], Color, UseAlpha);
}
