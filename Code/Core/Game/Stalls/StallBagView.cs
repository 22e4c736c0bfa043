/*
 * Mirrors the bag into the slots of a stall window. Refresh reads the inventory on each call and
 * Clear blanks the slots; both go through Show, which skips unchanged slots and disposes the icons
 * it replaces.
 */
namespace Velquor.Core;

/// <summary>Shows the player's bag in the window of another's stall. The records stay with the inventory.</summary>
internal sealed class StallBagView(CQ7UIBase window, CQ7UIArea?[] areas, CQ7UIString?[] labels)
{
    private readonly CQ7UIIcon?[] _icons = new CQ7UIIcon?[areas.Length];
    /// <summary>
    /// Starts as (null, 0), which differs from the (null, -1) of Clear, so even a first Clear
    /// blanks the labels.
    /// </summary>
    private readonly (__IconItemSkill? Item, int Count)[] _shown = new (__IconItemSkill?, int)[areas.Length];

    public static long OwnMoney => CGameBase.s_pPlayer?.m_InfoExt.iGold ?? 0;

    /// <summary>
    /// An item that lacks its basic or extension row counts as an empty slot.
    /// </summary>
    public static __IconItemSkill? ItemAt(int slot) =>
        CGameProcedure.s_pProcMain?.m_pUIInventory.BagSlot(slot) is { pItemBasic: not null, pItemExt: not null } item ? item : null;

    public bool HasIcon(int slot) => slot >= 0 && _icons[slot] != null;

    /// <summary>Draws the slots anew that have changed.</summary>
    public void Refresh()
    {
        for (var slot = 0; slot < areas.Length; slot++)
        {
            var item = ItemAt(slot);
            Show(slot, item, CUIInventory.GosterilenAdet25(item));
        }
    }

    public void Clear()
    {
        for (var slot = 0; slot < areas.Length; slot++)
            Show(slot, null, -1);
    }

    private void Show(int slot, __IconItemSkill? item, int count)
    {
        // A changed count alone, say 5 to 4, also rebuilds the icon.
        if (_shown[slot] == (item, count))
            return;
        _shown[slot] = (item, count);
        _icons[slot]?.Dispose();
        _icons[slot] = item == null ? null : BuyStore25.Icon(window, item, areas[slot], labels[slot]);
        labels[slot]?.SetString(count >= 0 ? StallUi.Digits(count) : "");
    }
}
