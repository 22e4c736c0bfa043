namespace Velquor.UI.Mobil;

/// <summary>Has a drag that begins beside a slot take along what lies in the slot.</summary>
public sealed class SlotHandle : Component, IDragInit, IDrag
{
    /// <summary>In English: "slot".</summary>
    public Entity? Yuva;

    public void OnDragInit(PointerEvent e) => e.Dragged = Yuva;

    // The slot hears of it in place of this.
    public void OnDrag(PointerEvent e)
    {
    }
}
