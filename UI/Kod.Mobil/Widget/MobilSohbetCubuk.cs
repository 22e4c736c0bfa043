namespace Velquor.UI.Mobil;

/// <summary>The bar of <see cref="MobilSohbetKaydir"/>, which hears of each press and move on it. In English: "mobile chat: bar".</summary>
public sealed class MobilSohbetCubuk : Component, IPointerDown, IDrag
{
    /// <summary>Whose bar it is.</summary>
    public MobilSohbetKaydir? K;

    public void OnPointerDown(PointerEvent e) => K?.CubukKonum(e);

    public void OnDrag(PointerEvent e) => K?.CubukKonum(e);
}
