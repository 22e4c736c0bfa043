namespace Ombra;

/// <summary>Outline and shadow of texts. Texts share one until they ask for their own.</summary>
public sealed class GlyphStyle : EngineObject
{
    private Color outlineColor = Color.Black, shadowColor;
    private float outlineWidth, shadowGrow, shadowSoft;
    private Vector2 shadowOffset;

    /// <summary>1 = a tenth of the font size outwards.</summary>
    public float OutlineWidth
    {
        get => outlineWidth;
        set => Set(ref outlineWidth, value);
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set => Set(ref outlineColor, value);
    }

    /// <summary>Without alpha there is no shadow.</summary>
    public Color ShadowColor
    {
        get => shadowColor;
        set => Set(ref shadowColor, value);
    }

    /// <summary>To the right and up; 1 = a tenth of the font size.</summary>
    public Vector2 ShadowOffset
    {
        get => shadowOffset;
        set => Set(ref shadowOffset, value);
    }

    /// <summary>How much larger than the glyph the shadow is on each side; 1 = a tenth of the font size.</summary>
    public float ShadowGrow
    {
        get => shadowGrow;
        set => Set(ref shadowGrow, value);
    }

    /// <summary>How wide the shadow's edge is; 1 = a tenth of the font size.</summary>
    public float ShadowSoft
    {
        get => shadowSoft;
        set => Set(ref shadowSoft, value);
    }

    internal GlyphStyle Copy() => new()
    {
        Name = Name, outlineWidth = outlineWidth, outlineColor = outlineColor, shadowColor = shadowColor,
        shadowOffset = shadowOffset, shadowGrow = shadowGrow, shadowSoft = shadowSoft,
    };

    // Styles change seldom, so they need not know their texts.
    private void Set<T>(ref T field, T value)
    {
        if (!Change(ref field, value))
            return;
        var living = ComponentType<GuiText>.Info.Living;
        for (var i = 0; i < living.Count; i++)
            if (living.Items[i] is GuiText text && ReferenceEquals(text.SharedStyle, this))
                text.Dirty();
    }
}
