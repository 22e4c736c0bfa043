namespace Velquor.UI.Mobil;

/// <summary>The bar beside the lines of the chat. In English: "mobile chat bar".</summary>
public sealed class MobilSohbetCubuk : Component, IPointerDown, IDragInit, IDrag
{
    /// <summary>What it scrolls.</summary>
    public MobilSohbetKaydir? K;

    public void OnPointerDown(PointerEvent e) => K?.CubukKonum(e);

    public void OnDragInit(PointerEvent e) => e.Threshold = 0;

    public void OnDrag(PointerEvent e) => K?.CubukKonum(e);
}
