namespace Ombra;

/// <summary>Outline and shadow of texts. Texts share one until they ask for their own.</summary>
public sealed class GlyphStyle : EngineObject
{
    /// <summary>1 = a tenth of the font size outwards.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; } = Color.Black;
    public Color ShadowColor { get; set; }
    public Vector2 ShadowOffset { get; set; }
    public float ShadowGrow { get; set; }
    public float ShadowSoft { get; set; }
}
