namespace Ombra;

/// <summary>Draws the graphic beside it four more times behind itself, once towards each corner.</summary>
public sealed class GuiOutline : GuiEffect
{
    internal override void Apply(VertexBuilder built)
    {
        var (x, y) = (Distance.X, Distance.Y);
        built.Underlay([new(x, y), new(x, -y), new(-x, y), new(-x, -y)], Color, UseAlpha);
    }
}
