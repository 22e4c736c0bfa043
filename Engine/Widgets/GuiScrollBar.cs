namespace Ombra;

/// <summary>A place between 0 and 1, shown by that of a knob which is as long as its share of the bar.</summary>
public sealed class GuiScrollBar() : GuiBar(GuiDirection.TopToBottom)
{
    /// <summary>The knob's share of the bar.</summary>
    [Stored] public float Size { get; set => Arrange(ref field, value); } = 0.2f;

    /// <summary>How many values there are; 0 = any.</summary>
    [Stored] public int Steps { get; set => Arrange(ref field, value); }

    [Stored] public RectNode? Knob { get; set => Arrange(ref field, value); }

    private protected override (float Low, float High) Ends => (0, 1);

    private protected override RectNode? Grip => Knob;

    private protected override float Length => Math.Clamp(Size, 0, 1);

    private protected override float Fit(float value) => Steps > 1 ? MathF.Round(value * (Steps - 1)) / (Steps - 1) : value;

    private protected override void Arrange(float low) => Span(Knob, low, low + Length);
}
