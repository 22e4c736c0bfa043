/*
 * Arranges the shop from the top down: the title in the middle, the bag's caption with the switch
 * beside it, the page number and the money. Texts are measured first and their boxes derived from
 * that, mostly against fixed edges. The switch has to be placed before the bag's caption, because
 * its left edge is where the caption must end. A missing part is passed over, and the money comes
 * last since its missing label ends the method.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the shop, whose goods stand left and the player's bag right: title, captions and money by the widths of their texts.</summary>
internal static class ShopArrangement
{
    [Arranges("re_transaction", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float bag = 818, right = 1497, captions = 91, captionHeight = 44, money = 765, moneyRight = 1492, gap = 12;
        var middle = TextAlign.Center | TextAlign.Middle;
        if (Bul(w.Entity, "text_title") is { } title)
        {
            var box = Yer(title, w.Entity);
            // At least 435 wide, and 80 stay free at each side of the window. A text of 500.4
            // gives 501 + 90 = 591, one of 300.2 gives 435.
            var width = Math.Min(w.Rect.Rect.Width - 160, Math.Max(MathF.Ceiling(EnPayli(Yazi(title))) + 90, 435));
            var left = (w.Rect.Rect.Width - width) / 2;
            Kutu(Bul(w.Entity, "zemin:text_title"), w.Entity, left, box.Y, width, box.Height);
            Kutu(title, w.Entity, left, box.Y, width, box.Height);
            YaziAyar(title, middle);
        }
        var end = Bul(w.Entity, "btn_coklu_sec") is { } several ? PlaceSeveral(w, several, right) - gap : right;
        var caption = Bul(w.Entity, "span 'Envanter · Sat'");
        Kutu(caption, w.Entity, bag, captions, end - bag, captionHeight);
        YaziAyar(caption, TextAlign.Left | TextAlign.Middle);
        MobilDukkan.Kur(w, 812, 580, 682);

        if (Bul(w.Entity, "btn_page_up") is { } earlier && Bul(w.Entity, "btn_page_down") is { } later && Bul(w.Entity, "string_page") is { } page)
        {
            RectF first = Yer(earlier, w.Entity), second = Yer(later, w.Entity);
            // The space between the buttons, whichever of them stands left: at 100 to 150 and 250
            // to 300 it runs from 150 to 250. Buttons that touch or overlap leave none, and the
            // page keeps its box.
            float from = Math.Min(first.Max.X, second.Max.X), to = Math.Max(first.X, second.X);
            if (to > from)
                Kutu(page, w.Entity, from, first.Y, to - from, first.Height);
            YaziAyar(page, middle);
        }
        if (Bul(w.Entity, "span.lab 'Crell'") is not { } label)
            return;
        var at = Yer(label, w.Entity).X;
        var needed = MathF.Ceiling(EnPayli(Yazi(label))) + 8;
        Kutu(label, w.Entity, at, money, needed, captionHeight);
        YaziAyar(label, TextAlign.Left | TextAlign.Middle);
        var value = Bul(w.Entity, "text_mypoint");
        // The amount takes the rest of the line: a label at 830 that needs 69 puts it at 909 with
        // a width of 583, so it ends at 1492.
        Kutu(value, w.Entity, at + needed + 10, money, moneyRight - at - needed - 10, captionHeight);
        YaziAyar(value, TextAlign.Right | TextAlign.Middle);
    }

    // The switch with which several items are sold together. Gives its left edge.
    private static float PlaceSeveral(UiWindow w, Entity button, float right)
    {
        const float tick = 36, beforeText = 56, beforeTick = 10;
        var caption = Bul(button, "metin");
        var (text, box) = (MathF.Ceiling(EnPayli(Yazi(caption))) + 12, Yer(button, w.Entity));
        // A caption of 120.5 gives 121 + 12 = 133, so the button is 189 wide and starts at 1497 -
        // 189 = 1308. The tick takes 10 to 46 of that, and the text begins at 56.
        var left = right - text - beforeText;
        Kutu(button, w.Entity, left, box.Y, text + beforeText, box.Height);
        Kutu(Bul(button, "kutu"), w.Entity, left, box.Y, text + beforeText, box.Height);
        Kutu(Bul(button, "span.box"), w.Entity, left + beforeTick, box.Y + (box.Height - tick) / 2, tick, tick);
        Kutu(caption, w.Entity, left + beforeText, box.Y, text, box.Height);
        YaziAyar(caption, TextAlign.Left | TextAlign.Middle);
        return left;
    }
}
