namespace Velquor.UI.Mobil;

/// <summary>Takes the finger for a text that scrolls. In English: "mobile text: drag".</summary>
public sealed class MobilMetinSurukle : Component, IDragBegin, IDrag
{
    /// <summary>In English: "scroll".</summary>
    public MobilMetinKaydir? Kaydir;

    public void OnDragBegin(PointerEvent e) => Kaydir?.BeginDrag(e);

    public void OnDrag(PointerEvent e) => Kaydir?.Drag(e);
}
