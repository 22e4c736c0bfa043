namespace Velquor.View;

// Buttons whose captions the game writes on the engine's side alone.
public sealed partial class PortBridge
{
    // The touch layer's mark for texts that its fitter leaves alone. Only phones load the layer, and nothing here knows it.
    private const string FreeText = "Velquor.UI.Mobil.MobilYaziSerbest";

    private const float CaptionEdges = 12, NarrowestCaption = 10, LargestCaption = 32, SmallestCaption = 22;

    void IUiNativeNodes.Caption(object button, string text)
    {
        var entity = (Entity)button;
        var room = (entity.Rect?.Rect.Width ?? 0) - CaptionEdges;
        entity.All(s_written, inactive: true);
        foreach (var caption in s_written)
        {
            caption.Text = UiText.ToDisplay(text);
            UiLocalizeOnce.PortOwned(caption.Entity);
            if (ComponentTypes.Find(FreeText) != null && caption.Entity.Get(FreeText) == null)
                caption.Entity.Add(FreeText);
            if (room <= NarrowestCaption)
                continue;
            FitCaption(caption, room);
            caption.Entity.GetOrAdd<UiYaziIz>().muaf = true; // it fits as it is
        }
        s_written.Clear();
    }

    private static void FitCaption(GuiText caption, float room)
    {
        caption.AutoSize = false;
        caption.Overflow = TextOverflow.Overflow;
        var largest = LargestCaption * UiYaziStandardi.Carpan; // as the captions that the design has
        caption.Size = largest;
        if (caption.Preferred().X is var needed && needed > room)
            caption.Size = Math.Max(SmallestCaption, MathF.Floor(room * largest / needed));
    }
}
