namespace Velquor.Core;

public sealed partial class CUIInventory
{
    /// <summary>Shows a page of the further bags, the next one for -1; false when there are none. In English: "mobile: extra".</summary>
    public bool MobilEkstra25(int page) => false;
}
