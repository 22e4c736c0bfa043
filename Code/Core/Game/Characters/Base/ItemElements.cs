namespace Velquor.Core;

/// <summary>Which of an item's elements shows.</summary>
internal static class ItemElements
{
    /// <summary>The elemental damage that a common item must exceed for its element to show.</summary>
    public const int CommonThreshold = 63;

    /// <summary>The first element that the item has at all.</summary>
    public static ItemElement First(__TABLE_ITEM_EXT ext) => Visible(ext, special: true);

    /// <summary>The first element that shows: any on a special item, only a strong one on a common item.</summary>
    public static ItemElement Visible(__TABLE_ITEM_EXT ext, bool special)
    {
        var threshold = special ? 0 : CommonThreshold;
        return ext.byDamageFire > threshold ? ItemElement.Fire
            : ext.byDamageIce > threshold ? ItemElement.Ice
            : ext.byDamageThuner > threshold ? ItemElement.Lightning
            : ext.byDamagePoison > threshold ? ItemElement.Poison
            : ItemElement.None;
    }
}
