namespace Ombra;

/// <summary>A value between two ends, shown by the length of a filling and the place of a handle.</summary>
public sealed class GuiSlider() : GuiBar(GuiDirection.LeftToRight)
{
    [Stored] public float Min { get; set => Arrange(ref field, value); }
    [Stored] public float Max { get; set => Arrange(ref field, value); } = 1;

    /// <summary>Whole numbers only.</summary>
    [Stored] public bool Whole { get; set => Arrange(ref field, value); }

    [Stored] public RectNode? Fill { get; set => Arrange(ref field, value); }

    /// <summary>Keeps the distance of its anchors along the line.</summary>
    [Stored] public RectNode? Handle { get; set => Arrange(ref field, value); }

    private protected override (float Low, float High) Ends => (Min, Max);

    private protected override RectNode? Grip => Handle ? Handle : Fill;

    private protected override float Length => Handle ? Along(Handle.AnchorMax - Handle.AnchorMin) : 0;

    private protected override float Fit(float value) => Whole ? MathF.Round(value) : value;

    private protected override void Arrange(float low)
    {
        var length = Length;
        Span(Fill, 0, low + length / 2);
        Span(Handle, low, low + length);
    }
}
