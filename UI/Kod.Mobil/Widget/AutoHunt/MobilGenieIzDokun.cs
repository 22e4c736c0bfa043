namespace Velquor.UI.Mobil;

/// <summary>Has a slider of the auto-hunt's window go where the finger is. In English: "mobile auto-hunt: touch of a track".</summary>
public sealed class MobilGenieIzDokun : Component, IPointerDown, IDragInit, IDragBegin, IDrag
{
    /// <summary>The slider's id (kimlik).</summary>
    public string Kimlik = "";

    /// <summary>In English: "track".</summary>
    public RectNode? Iz;

    public void OnPointerDown(PointerEvent e) => Uygula(e);

    // The press has moved it already, so a drag needs no way to begin.
    public void OnDragInit(PointerEvent e) => e.Threshold = 0;

    public void OnDragBegin(PointerEvent e) => Uygula(e);

    public void OnDrag(PointerEvent e) => Uygula(e);

    // In English: "apply".
    private void Uygula(PointerEvent e)
    {
        if (Iz && GuiMath.ScreenToLocal(Iz, e.Position, out var at))
            COffline2622Genie.MobilKaydir25(Kimlik, Math.Clamp((at.X - Iz.Rect.X) / Math.Max(1, Iz.Rect.Width), 0, 1));
    }
}
