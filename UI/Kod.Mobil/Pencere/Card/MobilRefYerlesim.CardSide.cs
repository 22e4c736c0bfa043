namespace Velquor.UI.Mobil;

// For which slot the card shows, and on which side of its window that lies.
public static partial class MobilRefYerlesim
{
    private const int NoSide = -1;

    private static readonly List<UiSlot> s_cardSlots = [];

    /// <summary>The window whose item a card shows.</summary>
    internal static UiWindow? OwnerOf(Entity card)
    {
        if (card.Parent?.Up<UiWindow>() is { } around)
            return around;
        var tapped = PortBridge.Current?.TapSelIcon is { } icon && PortBridge.Current.TryGetNode(icon, out var node) ? node.Up<UiWindow>() : null;
        foreach (var window in card.Up<UiWindow>()?.Set?.OpenWindows ?? [])
        {
            if (tapped is null && ChosenIn(window) is not null)
                tapped = window;
        }
        return tapped;
    }

    /// <summary>The chosen slot of a window.</summary>
    internal static UiSlot? ChosenIn(UiWindow? window)
    {
        if (!window)
            return null;
        window.Entity.All(s_cardSlots);
        var chosen = s_cardSlots.Find(static slot => slot.Grid is { } grid && ReferenceEquals(grid.Sticky, slot));
        s_cardSlots.Clear();
        return chosen;
    }

    // In English: "selected slot".
    private static UiSlot? SeciliYuva(Entity kart, out UiWindow? owner) => ChosenIn(owner = OwnerOf(kart));

    // 0 among the goods, 1 in the player's bag. In English: "shop's side".
    private static int DukkanTarafi(Entity kart) =>
        SeciliYuva(kart, out _) is { } slot && CGameProcedure.s_pProcMain?.m_pUITransactionDlg is { } shop && PortBridge.Current is { } bridge
            ? shop.MobilAlanTuru25(bridge.AreaOf(slot)) : NoSide;

    // 0 in the storage, 1 in the player's bag. In English: "storage's side".
    private static int DepoTarafi(Entity kart) =>
        SeciliYuva(kart, out var owner) is { } slot && owner is PortBridgeWindow { Port: CUIWareHouseDlg storage } && PortBridge.Current is { } bridge
            ? storage.MobilAlanTuru25(bridge.AreaOf(slot)) : NoSide;

    // What the button does in a window where items are put somewhere; null in any other.
    private static PlacingAction? Placing(Entity card)
    {
        if (OwnerOf(card) is not PortBridgeWindow { Port: { } port } owner || port is not IPlacingWindow window || PortBridge.Current is not { } bridge)
            return null;
        var icon = ChosenIn(owner) is { } slot ? bridge.IconIn(port, slot) : bridge.TapSelIcon;
        return icon == null ? null : window.ActionOf(icon);
    }

    // In English: "inventory's action".
    private static int EnvanterEylemi(Entity kart) =>
        SeciliYuva(kart, out var owner) is { } slot && owner is PortBridgeWindow { Port: CUIInventory bag } && PortBridge.Current?.IconIn(bag, slot) is { } icon
            ? bag.MobilKartEylemi25(icon) : CUIInventory.MOBIL_KART_YOK25;
}
