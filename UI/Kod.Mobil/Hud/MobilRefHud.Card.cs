namespace Velquor.UI.Mobil;

// The buttons on the card of an item.
public sealed partial class MobilRefHud
{
    // What the card's buttons are for in the layout: "equip", "sell" and "use".
    private static readonly string[] s_cardActions = ["Kuşan", "Sat", "Kullan"];

    /// <summary>Does with the chosen item what its window does with it. In English: "item's card".</summary>
    private static void EsyaKarti(MobilRefAction a, string arg)
    {
        if (!Array.Exists(s_cardActions, action => arg.StartsWith(action, StringComparison.Ordinal)))
            return;
        var window = OwnerOf(a);
        var slot = MobilRefYerlesim.ChosenIn(window);
        if (slot is null && PortBridge.Current is { TapSelIcon: not null } bridge)
        {
            bridge.IconTapAction();
            EsyaKartiKapat(a);
            return;
        }
        var caption = MobilPencereDuzen.Yazi(a.Entity)?.Text;
        EsyaKartiKapat(a);
        if (slot?.Grid is not { } grid)
            return;
        if (caption is "Use" or "Kullan" && window is PortBridgeWindow { Port: CUIInventory bag })
            Use(bag, slot);
        else
            grid.RightClick(slot);
    }

    /// <summary>In English: "close the item's card".</summary>
    private static void EsyaKartiKapat(MobilRefAction a)
    {
        if (OwnerOf(a) is { } window)
        {
            window.Entity.All(s_slots);
            foreach (var slot in s_slots)
                slot.Grid?.ClearSticky();
            s_slots.Clear();
        }
        PortBridge.Current?.IconTapClear();
        TouchInput.CursorAway();
    }

    private static UiWindow? OwnerOf(MobilRefAction a)
    {
        for (var node = a.Entity; node != null; node = node.Parent)
        {
            if (IsCard(node))
                return MobilRefYerlesim.OwnerOf(node);
        }
        return a.Entity.Up<UiWindow>();
    }

    // Several windows have a card of their own, whose objects are numbered.
    private static bool IsCard(Entity node) => node.Name.StartsWith(Card, StringComparison.Ordinal);

    private static void Use(CUIInventory bag, UiSlot slot)
    {
        if (PortBridge.Current?.IconIn(bag, slot) is { } icon && bag.MobilKullan25(icon))
            return;
        CGameProcedure.s_pProcMain?.Reply(Q7Lang.L("The item cannot be used right now.", "Eşya şu an kullanılamıyor."), LineColor.Yellow);
    }
}
