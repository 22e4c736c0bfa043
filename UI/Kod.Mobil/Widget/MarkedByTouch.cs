namespace Velquor.UI.Mobil;

/// <summary>Marks what a box proposes when a finger touches it: otherwise that could only write behind it.</summary>
public sealed class MarkedByTouch : Component, IPointerDown
{
    public void OnPointerDown(PointerEvent e) => Entity.Get<GuiInput>()?.MarkAll();
}
