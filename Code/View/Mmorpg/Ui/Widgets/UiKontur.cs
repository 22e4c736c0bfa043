namespace Velquor.View;

/// <summary>Outlines texts. In English: "outline".</summary>
public static class UiKontur
{
    /// <summary>Gives a text an outline; a width of 1 is a tenth of its size. In English: "set".</summary>
    public static void Ayarla(GuiText? t, float w, Color32 c)
    {
        if (!t)
            return;
        var style = t.OwnStyle();
        (style.OutlineWidth, style.OutlineColor) = (w, c);
    }
}
