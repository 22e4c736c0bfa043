namespace Velquor.View;

/// <summary>Outlines texts.</summary>
public static class UiKontur
{
    /// <summary>Gives a text an outline; a width of 1 is a tenth of its size.</summary>
    public static void Ayarla(GuiText? t, float w, Color32 c)
    {
        if (!t) return;
        GlyphStyle style = t.OwnStyle();
        (style.OutlineWidth, style.OutlineColor) = (w, c);
    }
}
