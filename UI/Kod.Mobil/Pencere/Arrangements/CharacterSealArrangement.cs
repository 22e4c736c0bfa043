/*
 * Stacks the steps, picture, texts, code field and buttons from top to bottom with one Yigin,
 * whose y tells where the next part goes, then makes the window as high as the stack needs.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the steps to the sealing of a character.</summary>
internal static class CharacterSealArrangement
{
    [Arranges("mobil_css", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float width = 608, button = 71;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        var steps = Enumerable.Range(1, 4).Select(step => Bul(around, "txt_adim_" + Digits(step))).ToArray();
        foreach (var step in steps)
            YaziAyar(step, middle);
        var stack = new Yigin(around, 84, 52, width, 14)
            .Izgara(steps, 2, 52, 6)
            .Orta(Bul(around, "div.nvbig-ic"), width, 90)
            .Yazi(Bul(around, "txt_bilgi"), OneLineNote, 300, middle)
            .Yazi(Bul(around, "txt_kalan"), 0, OneLineNote, middle)
            .Sabit(Bul(around, "edit_kod"), 78);

        // Of these one shows. Where the other lay before it would keep touches from it.
        foreach (var either in new[] { "btn_kodu_gir", "btn_kod_gonder" })
            KutuCocuklu(Bul(around, either), around, 52, stack.y, width, button);
        stack.Bosluk(button + 14).Sabit(Bul(around, "btn_karakter"), button);
        // Takes off the gap of 14 after the last button and leaves 36 below it. The inner ground
        // is placed afterwards, since it needs this height: 74 + size.Y - 100 ends 26 above the
        // lower edge.
        var size = w.Rect.Rect.Size with { Y = stack.y - 14 + 36 };
        PencereBoyut(w, size.X, size.Y);
        Kutu(Bul(around, "div.nvb"), around, 26, 74, size.X - 52, size.Y - 100);
    }
}
