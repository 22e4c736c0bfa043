namespace Velquor.View;

// Buttons whose captions the game writes on the engine's side alone.
public sealed partial class PortBridge
{
    // The touch layer's mark for texts that its fitter leaves alone. Only phones load the layer, and nothing here knows it.
    private const string FreeText = "Velquor.UI.Mobil.MobilYaziSerbest";

    private const float CaptionEdge = 6, NarrowestCaption = 10, LargestCaption = 32, SmallestCaption = 22;

    void IUiNativeNodes.Caption(object button, string text)
    {
        var entity = (Entity)button;
        var room = (entity.Rect?.Rect.Width ?? 0) - 2 * CaptionEdge;
        entity.All(s_written, inactive: true);
        foreach (var caption in s_written)
        {
            caption.Text = UiText.ToDisplay(text);
            UiLocalizeOnce.PortOwned(caption.Entity);
            if (ComponentTypes.Find(FreeText) != null && caption.Entity.Get(FreeText) == null)
                caption.Entity.Add(FreeText);
            caption.Overflow = TextOverflow.Overflow;
            if (room <= NarrowestCaption)
                continue;
            caption.Margins = caption.Margins with { X = Math.Max(CaptionEdge, caption.Margins.X), Z = Math.Max(CaptionEdge, caption.Margins.Z) };
            UiYaziStandardi.Give(caption, SmallestCaption, LargestCaption);
        }
        s_written.Clear();
    }
}
