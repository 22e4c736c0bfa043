namespace Ombra;

/// <summary>A graphic in the order of drawing, as it was packed. The shape of a mask comes twice more, around what it masks.</summary>
internal struct GuiItem(GuiGraphic graphic)
{
    internal readonly GuiGraphic Graphic = graphic;

    internal GuiStencil Stencil;

    /// <summary>Its shape masks what stands below it.</summary>
    internal bool IsMask;

    /// <summary>Its first vertex in the canvas's buffer.</summary>
    internal int First;

    internal GuiPaint Paint;
}

/// <summary>What decides which items can be one draw, and which may change their order.</summary>
internal readonly record struct GuiPaint(Material Material, Texture? Texture, SamplerState? Sampler, RectF? Clip, int Masks)
{
    // The corners around all vertices, in the canvas's space.
    internal Vector2 Min { get; init; }
    internal Vector2 Max { get; init; }

    /// <summary>Whether there is anything to see.</summary>
    internal bool Visible { get; init; }

    internal bool Joins(in GuiPaint other) =>
        ReferenceEquals(Material, other.Material) && ReferenceEquals(Texture, other.Texture) && Masks == other.Masks
        && Sampler == other.Sampler && Clip == other.Clip;

    internal bool Overlaps(Vector2 min, Vector2 max) => Min.X < max.X && Max.X > min.X && Min.Y < max.Y && Max.Y > min.Y;
}
