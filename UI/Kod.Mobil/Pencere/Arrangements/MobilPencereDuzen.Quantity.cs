/*
 * Lays out the small window that asks for a quantity: a message, a number field and two answers.
 * An opaque ground goes in first and the parts are then brought to the front one after another, so
 * a new part needs its own ToFront call. A MobilAdetKutusu is attached and set up on the first
 * pass only.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

// The question for a quantity.
public static partial class MobilPencereDuzen
{
    internal const string QuantityField = "edit_trade";

    internal static readonly RectF QuantityBox = new(78, 58, 200, 42);

    /// <summary>Lays out the question, its field and its answers. In English: "quantity box".</summary>
    [Arranges("re_personal_trade_edit")]
    public static void AdetKutusu(UiWindow w)
    {
        const float inset = 8, buttons = 116, width = 124, height = 48;
        var around = w.Entity;
        if (around.Get<MobilAdetKutusu>() is null)
            around.Add<MobilAdetKutusu>().Kur(w);
        OpakZemin(around, 10, 10, 337, 164);
        ToFront(Bul(around, "resim0"));

        var message = Bul(around, "String_PersonTradeEdit_Msg");
        Kutu(message, around, 18, 12, 321, 34);
        YaziAyar(message, TextAlign.Center | TextAlign.Middle);
        ToFront(message);

        if (Bul(around, QuantityField) is { } field)
        {
            Kutu(field, around, QuantityBox.X, QuantityBox.Y, QuantityBox.Width, QuantityBox.Height);
            ToFront(field);
            field.GetOrAdd<MarkedByTouch>();
            if (Bul(field, "edit_trade_resim0")?.Get<GuiImage>() is { } ground)
                Dress(ground, "edit_answer__arka__re_message_box", Color.White);
            // Parts of the field are stretched to it; one that holds text gets 8 at its sides so
            // that digits keep off the edge, while pictures get 0.
            foreach (var part in field)
            {
                if (part.Rect is not { } rect)
                    continue;
                var side = part.Get<GuiText>() is null ? 0 : inset;
                rect.Fill(new Vector2(side, 0));
            }
            if (Yazi(field) is { } number)
                number.Align = TextAlign.Left | TextAlign.Midline;
        }
        Answer("btn_ok", 44, Dil("Confirm", "Onayla"));
        Answer("btn_cancel", 189, Dil("Cancel", "İptal"));

        // The answers span 44 to 168 and 189 to 313, which centres the pair on 178.5, the middle
        // of the message.
        void Answer(string id, float x, string caption)
        {
            var button = Bul(around, id);
            YazisizDugme(w, button, x, buttons, width, height, caption);
            ToFront(button);
        }
    }
}
