using System.Globalization;

namespace Velquor.View;

/// <summary>The slots of a window that belong together, and what the player does with them.</summary>
/// <remarks>Where fingers play, nothing is ever just under the pointer: a touch chooses a slot, and <see cref="Hovered"/> tells of that. Of all grids at most one has a chosen slot.</remarks>
public sealed class UiSlotGrid
{
    // The grids with a chosen slot.
    private static readonly List<UiSlotGrid> s_Secili = []; // In English: "selected".

    private static readonly List<UiNodeMeta> s_nodes = [];

    private UiSlot? _sticky;

    public UiSlotGrid(UiWindow? window) : this(window, window?.Set)
    {
    }

    public UiSlotGrid(UiWindow? window, UiSetRoot? set) => (Window, Drag) = (window, set ? UiDragIcon.For(set) : null);

    public List<UiSlot> Slots { get; } = [];

    public UiWindow? Window { get; }

    /// <summary>Shows what is dragged.</summary>
    public UiDragIcon? Drag { get; }

    /// <summary>Whether a touch chooses slots.</summary>
    public bool StickyHover { get; init; }

    /// <summary>The chosen slot.</summary>
    public UiSlot? Sticky => _sticky;

    /// <summary>Whether any grid has a chosen slot. In English: "there is a selected one".</summary>
    public static bool SeciliVar => s_Secili.Count > 0;

    /// <summary>The chosen slot of all grids. In English: "the selected one".</summary>
    public static UiSlot? Secili => s_Secili.Count > 0 ? s_Secili[^1].Sticky : null;

    /// <summary>Tells whether something lies in a slot, and the picture that shows it while it is dragged; else the slots know.</summary>
    public Func<UiSlot, bool>? Occupied { get; set; }
    public Func<UiSlot, Sprite?>? DragSpriteOf { get; set; }

    public event Action<UiSlot>? Clicked, DoubleClicked, RightClicked, DragStarted;

    /// <summary>A drag broke off, and nothing was dropped.</summary>
    public event Action<UiSlot>? DragAborted;

    /// <summary>The pointer came to a slot or left it; or the slot is the chosen one, or no more.</summary>
    public event Action<UiSlot, bool>? Hovered;

    /// <summary>Something was dragged out of the first slot into the second one, or out of all slots. The grid of the slot where it ends hears of it.</summary>
    public event Action<UiSlot, UiSlot?>? Dropped;

    public int Count => Slots.Count;

    /// <summary>The slot at a place in the list.</summary>
    public UiSlot? this[int place] => (uint)place < (uint)Slots.Count ? Slots[place] : null;

    /// <summary>The font of the counts in slots.</summary>
    public static FontFace TmpFontForSlots() => FontFace.Default;

    /// <summary>A grid for the slots of one of the game's windows.</summary>
    public static UiSlotGrid ForBridge(UiWindow? window, UiSetRoot? set) => new(window, set) { StickyHover = PortBridge.TouchFirst(set) };

    /// <summary>A grid of the areas whose ids are a prefix and a number below <paramref name="max"/>.</summary>
    public static UiSlotGrid FromAreas(UiWindow window, string prefix, int max)
    {
        var grid = new UiSlotGrid(window);
        window.Entity.All(s_nodes, inactive: true);
        List<(int Index, Entity Node)> areas = [];
        foreach (var node in s_nodes)
        {
            if (node.type == UiNodeType.Area && node.id.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(node.id.AsSpan(prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index < max)
                areas.Add((index, node.Entity));
        }
        s_nodes.Clear();
        foreach ((var index, var node) in areas.OrderBy(static area => area.Index))
            grid.Add(node, index);
        return grid;
    }

    /// <summary>A grid of the nodes with these ids; those that the window lacks leave gaps in the numbers.</summary>
    public static UiSlotGrid FromIds(UiWindow window, params string[] ids)
    {
        var grid = new UiSlotGrid(window);
        for (var i = 0; i < ids.Length; i++)
        {
            if (window.Node(ids[i]) is { } node)
                grid.Add(node, i);
        }
        return grid;
    }

    /// <summary>Makes an object a slot of the grid.</summary>
    internal UiSlot Add(Entity node, int index)
    {
        var slot = UiSlot.Attach(node, TmpFontForSlots());
        (slot.Grid, slot.Index) = (this, index);
        Slots.Add(slot);
        return slot;
    }

    /// <summary>The first slot with a number.</summary>
    public UiSlot? ByIndex(int index) => Slots.Find(slot => slot.Index == index);

    public void ClearAll()
    {
        foreach (var slot in Slots)
            slot.Clear();
    }

    /// <summary>Chooses a slot, in place of any other.</summary>
    public void TouchSelect(UiSlot slot)
    {
        if (_sticky != null && _sticky != slot)
            Hovered?.Invoke(_sticky, false);
        if (_sticky == null)
        {
            HepsiniBirak();
            s_Secili.Add(this);
        }
        _sticky = slot;
        Hovered?.Invoke(slot, true);
    }

    /// <summary>No slot is chosen any more.</summary>
    public void ClearSticky()
    {
        if (_sticky is not { } old)
            return;
        _sticky = null;
        s_Secili.Remove(this);
        Hovered?.Invoke(old, false);
    }

    /// <summary>No slot of any grid is chosen any more. In English: "let go of all".</summary>
    public static void HepsiniBirak()
    {
        while (s_Secili.Count > 0)
            s_Secili[^1].ClearSticky();
    }

    public void RaiseClick(UiSlot slot) => Clicked?.Invoke(slot);

    public void RaiseDoubleClick(UiSlot slot) => DoubleClicked?.Invoke(slot);

    public void RaiseRightClick(UiSlot slot) => RightClicked?.Invoke(slot);

    public void RaiseHover(UiSlot slot, bool on) => Hovered?.Invoke(slot, on);

    /// <summary>A right click that no pointer made.</summary>
    public void RightClick(UiSlot slot) => RaiseRightClick(slot);

    /// <summary>The pointer's coming or going, where there is no pointer.</summary>
    public void SimulateHover(UiSlot slot, bool on) => RaiseHover(slot, on);

    public void RaiseDragStarted(UiSlot slot)
    {
        HepsiniBirak();
        DragStarted?.Invoke(slot);
    }

    public void RaiseDragAborted(UiSlot slot) => DragAborted?.Invoke(slot);

    public void RaiseDrop(UiSlot source, UiSlot? target)
    {
        Dropped?.Invoke(source, target);
        HepsiniBirak();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Secili.Clear();
}
