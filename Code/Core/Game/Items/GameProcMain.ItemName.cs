namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>What players call an item; "" for none, "#" and its number for one that the tables lack.</summary>
    public static string ItemName25(uint item) =>
        item == 0 ? "" : BasicRowOf(item) != null ? COffline2622Window.ItemName(item) : FormattableString.Invariant($"#{item}");
}
