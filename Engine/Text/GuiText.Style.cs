namespace Ombra;

public sealed partial class GuiText
{
    private static readonly GlyphStyle Plain = new() { Name = "plain" };

    private GlyphStyle style = Plain;
    private bool ownsStyle;

    /// <summary>Outline and shadow, shared with other texts.</summary>
    [Stored]
    public GlyphStyle SharedStyle
    {
        get => style;
        set
        {
            if (!Change(ref style, value ? value : Plain))
                return;
            ownsStyle = false;
            Dirty();
        }
    }

    /// <summary>This text's own style, made from the shared one at the first call.</summary>
    public GlyphStyle OwnStyle()
    {
        if (ownsStyle)
            return style;
        SharedStyle = style.Copy();
        ownsStyle = true;
        return style;
    }
}
