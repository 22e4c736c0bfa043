namespace Velquor.UI.Mobil;

/// <summary>Pictures of items. Only their upper left part is drawn on.</summary>
internal static class ItemPicture
{
    private static readonly RectF s_whole = new(0, 0, 1, 1);
    private static readonly RectF s_drawn = new(0, 1 - __IconItemSkill.IconExtent, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);

    /// <summary>Whether a texture is the picture of an item, by its name.</summary>
    public static bool IsOfItem(string? texture) => texture?.Contains("itemicon", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Shows a picture that has come, or nothing when there is none.</summary>
    public static void Show(GuiImage? image, Sprite? sprite, bool isItem = true)
    {
        if (!image)
            return;
        image.Sprite = sprite;
        image.Crop = isItem ? s_drawn : s_whole;
        image.Enabled = sprite;
    }
}
