using System.Numerics;

namespace Velquor.UI.Mobil;

// The pictures of the rows' buttons, which the design for a mouse does not have in this size.
public sealed partial class MobilGenieCubuk
{
    private const string Overlay = "gn_resim";

    // By button, the picture over it; by picture, the name that it was to show last. In English: "layer" and "wanted".
    private static readonly Dictionary<RectNode, GuiImage> s_Katman87 = [];
    private static readonly Dictionary<GuiImage, string> s_Istenen87 = [];

    // In English: "button".
    private static void Dugme(RectNode? button, float x, float y, float w, float h)
    {
        if (!button)
            return;
        MobilStandart.Kutu(button, x, y, w, h);
        foreach (var child in button.Entity)
            MobilStandart.Kutu(child.Rect, 0, 0, w, h);
    }

    // In English: "picture".
    private static void Resim(RectNode? button, string name)
    {
        if (!button)
            return;
        if (!s_Katman87.TryGetValue(button, out var overlay) || !overlay)
            Note(button, overlay = button.Entity.Child(Overlay)?.Get<GuiImage>() ?? NewOverlay(button.Entity));
        if (overlay.Entity.SiblingIndex != button.Entity.ChildCount - 1)
            overlay.Entity.SiblingIndex = int.MaxValue;
        foreach (var child in button.Entity)
        {
            if (child != overlay.Entity && child.Get<GuiImage>() is { Enabled: true } other)
                other.Enabled = false;
        }
        if (overlay.Sprite && overlay.Enabled && s_Istenen87.GetValueOrDefault(overlay) == name)
            return;
        s_Istenen87[overlay] = name;
        Request(overlay, name);
    }

    // Apart from the check above, which would make room for what the answer needs in every frame.
    private static void Request(GuiImage overlay, string name) => UiAtlasBinder.AtlasSprite("ui_hud", name, sprite =>
    {
        if (!sprite || !overlay)
            return;
        overlay.Sprite = sprite;
        overlay.Color = Color.White;
        overlay.Enabled = true;
    });

    private static GuiImage NewOverlay(Entity button)
    {
        var rect = new Entity(Overlay, button, rect: true, button.Layer).Rect!;
        rect.Fill();
        var image = rect.Entity.Add<GuiImage>();
        image.Hits = image.Enabled = false;
        return image;
    }

    // Each character has a bar of its own, whose buttons would keep the whole of it.
    private static void Note(RectNode button, GuiImage overlay)
    {
        s_Katman87[button] = overlay;
        foreach (var (gone, picture) in s_Katman87.Where(static known => !known.Key || !known.Value).ToArray())
        {
            s_Katman87.Remove(gone);
            s_Istenen87.Remove(picture);
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetPictures()
    {
        s_Katman87.Clear();
        s_Istenen87.Clear();
    }
}
