/*
 * Dresses the confirm button of the new mail notice when that window opens. Kur replaces the
 * pictures in the button, sets the sprites for its states and adds a caption; Show fetches each
 * sprite by name and hands it to a callback. The caption's node also marks the work as done, so a
 * later call on the same window returns early.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Gives the notice of new mail a button that says what it does. In English: "mobile mail notice".</summary>
public static class MobilPostaUyari
{
    private const string Caption = "mobil_tamam", Atlas = "ui_ortak", Normal = "btn_ok__normal__re_chatroom", Pressed = "btn_ok__basili__re_chatroom";

    private static readonly Color s_text = new(0.95f, 0.85f, 0.5f);

    /// <summary>In English: "set up".</summary>
    [OnOpening("re_mailsystem_alarm")]
    public static void Kur(UiWindow w)
    {
        if (!w || MobilPencereDuzen.Bul(w.Entity, "btn_ok") is not { } node || node.Child(Caption) is not null)
            return;
        var images = new List<GuiImage>();
        node.All(images, inactive: true);
        foreach (var image in images)
        {
            // The node's name decides: one ending in "_basili" gets the pressed picture, any other
            // the normal one.
            Show(image.Name.EndsWith("_basili", StringComparison.Ordinal) ? Pressed : Normal, sprite =>
            {
                // Checked again inside the callback, as the image may be gone by the time the
                // sprite is handed over.
                if (!image)
                    return;
                image.Sprite = sprite;
                image.Mode = GuiDraw.Sliced;
            });
        }
        if (node.Get<GuiButton>() is { } button)
        {
            Show("btn_ok__ustunde__re_chatroom", sprite => button.OnHighlighted = sprite);
            Show(Pressed, sprite => button.OnPressed = sprite);
            Show(Normal, sprite => button.OnSelected = sprite);
            Show("btn_ok__pasif__re_chatroom", sprite => button.OnDisabled = sprite);
        }
        // The text to copy the font from is looked up before the caption exists, so the caption
        // can't be found as its own model.
        AddCaption(node, w.Entity.Down<GuiText>(inactive: true));
    }

    private static void Show(string name, Action<Sprite> take) => UiAtlasBinder.AtlasSprite(Atlas, name, sprite =>
    {
        // A sprite that isn't found leaves the present picture or state untouched.
        if (sprite)
            take(sprite);
    });

    private static void AddCaption(Entity button, GuiText? like)
    {
        var rect = new Entity(Caption, button, rect: true, button.Layer).Rect!;
        rect.Fill();
        MobilYaziSerbest.Kur(rect.Entity);
        var text = rect.Entity.Add<GuiText>();
        if (like)
        {
            text.Font = like.Font;
            text.SharedStyle = like.SharedStyle;
        }
        // The caption takes no touches, so they reach the button beneath it.
        text.Hits = text.Wrap = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.AutoSize = true;
        text.AutoMin = 8;
        text.AutoMax = 20;
        text.Bits = FontBits.Bold;
        text.Color = s_text;
        text.Text = MobilPencereDuzen.Dil("OK", "Tamam");
    }
}
