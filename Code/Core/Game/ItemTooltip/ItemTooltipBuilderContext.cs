namespace Velquor.Core;

/// <summary>Counts the lines of a tooltip while they are written, and keeps room for the price.</summary>
public readonly struct ItemTooltipBuilderContext(bool price)
{
    public const int MAX_TOOLTIP_COUNT = 30;

    private readonly bool _price = price;

    /// <exception cref="ItemTooltipTooLargeException">No further line fits.</exception>
    public void IncIndex(ref int index, int step = 1)
    {
        index += step;
        if (index >= MAX_TOOLTIP_COUNT - (_price ? 1 : 0))
            throw new ItemTooltipTooLargeException("Too many entries for this tooltip");
    }
}
