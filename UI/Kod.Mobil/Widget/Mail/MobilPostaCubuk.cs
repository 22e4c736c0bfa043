namespace Velquor.UI.Mobil;

/// <summary>The bar beside the letters of the mail box. In English: "mobile mail: bar".</summary>
public sealed class MobilPostaCubuk : Component, IPointerDown, IDragInit, IDrag
{
    /// <summary>What it scrolls.</summary>
    public MobilPostaKaydir? K;

    public void OnPointerDown(PointerEvent e) => K?.CubukKonum(e);

    public void OnDragInit(PointerEvent e) => e.Threshold = 0;

    public void OnDrag(PointerEvent e) => K?.CubukKonum(e);
}
