namespace Velquor.UI.Mobil;

// Watches over what the player has chosen and touches.
public sealed partial class MobilRefHud
{
    private const double ChoiceSeconds = 0.1;
    private const float LeastShift = 0.5f;

    private static readonly List<UiSlot> s_slots = [];

    private float _invVoz = float.NaN; // In English: "the bag's left edge".
    private double _secimSonraki; // In English: "next check of the choice".

    // The card of an item, and those in the loot's list and the exchange.
    private ShownSince _card, _loot, _exchange;

    // The ring of skills makes room for the bag. In English: "watch the bag's edge".
    private void EnvanterVozIzle()
    {
        var left = float.NaN;
        var open = _set.OpenWindows;
        for (var i = 0; i < open.Count && float.IsNaN(left); i++)
        {
            if (open[i] is { Alive: true, IsOpen: true } window && window.Id.Value == "re_inventory")
                left = MobilTakimCerceve.GorunurVoz(window);
        }
        if (float.IsNaN(left))
        {
            _invVoz = left; // what closed the bag has moved the ring
            return;
        }
        if (Math.Abs(left - _invVoz) < LeastShift)
            return;
        _invVoz = left;
        Run(HalkaKaydirCo());
    }

    // Lets go of a slot whose item has gone. In English: "watch the choice".
    private void SecimIzle()
    {
        if (Clock.Unscaled < _secimSonraki || PortBridge.Current is not { } bridge)
            return;
        _secimSonraki = Clock.Unscaled + ChoiceSeconds;
        if (!UiSlotGrid.SeciliVar)
            return;
        for (var i = _set.OpenWindows.Count - 1; i >= 0; i--)
        {
            if (_set.OpenWindows[i] is PortBridgeWindow { Alive: true, IsOpen: true, Port: { } port } window)
                CheckChoice(bridge, window, port);
        }
    }

    private static void CheckChoice(PortBridge bridge, UiWindow window, CQ7UIBase port)
    {
        window.Entity.All(s_slots);
        UiSlotGrid? chosen = null;
        foreach (var slot in s_slots)
        {
            if (slot.Grid is not { Sticky: not null } grid)
                continue;
            chosen = grid;
            break;
        }
        s_slots.Clear();
        if (chosen != null && (bridge.IconIn(port, chosen.Sticky) is not { } icon || (icon.m_dwStyle & Q7UIDef.UISTYLE_ICON_HIGHLIGHT) == 0))
            chosen.ClearSticky();
    }

    // A touch beside a card closes it, once its tap is done. In English: "watch touches outside".
    private void DisDokunusIzle()
    {
        _card.Follow((object?)UiSlotGrid.Secili ?? PortBridge.Current?.TapSelIcon);
        _loot.Follow(CUIMobilGanimet25.Chosen25);
        _exchange.Follow(CUICrossExchange25.Chosen25);
        foreach (var touch in GuiEvents.Current is { } events ? events.Ended : [])
        {
            if (_loot.IsBefore(touch))
                CUIMobilGanimet25.DisDokunus25(touch.Owner);
            if (_exchange.IsBefore(touch))
                CUICrossExchange25.DisDokunus25(touch.Owner);
            if (_card.IsBefore(touch) && IsCardOpen && !IsOfCard(touch.Owner))
                KartlariKapat80();
        }
    }

    private static bool IsOfCard(Entity? touched)
    {
        if (touched is null)
            return false;
        if (touched.Up<UiSlot>() != null || touched.Up<UiIconTap>() != null)
            return true;
        for (var node = touched; node != null; node = node.Parent)
        {
            if (IsCard(node))
                return true;
        }
        return false;
    }
}
