/*
 * Stacks the parts of the item sealing window in one column and makes the window as high as the
 * stack. Each call on the stack places a part at its current height and moves that height on, so
 * the order of the calls is the order on screen. The step list and the heading are placed by hand
 * at stack.y, which must then be moved on separately.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out what shows of the two steps to seal an item below each other.</summary>
internal static class ItemSealArrangement
{
    [Arranges("mobil_seal", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float left = 52, width = 673, buttons = 71, steps = 110, heading = 40;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        var (icon, intro) = (Bul(around, "grp_s1_ikon"), Bul(around, "grp_s1_metin"));
        var stack = new Yigin(around, 92, left, width, 14)
            .Orta(icon, steps, steps, Bul(icon, "img.kosv"))
            .YaziGrup(intro, Bul(intro, "metin"), OneLineNote, 260, middle)
            .Sabit(Bul(around, "edt_sifre"), buttons)
            .Sabit(Bul(around, "btn_tamam"), buttons);

        if (Bul(around, "grp_adimlar") is { Active: true } list)
        {
            Kutu(list, around, left, stack.y, width, steps);
            var cells = ChildrenCalled(list, "span");
            foreach (var cell in cells)
                YaziAyar(Bul(cell, "metin"), middle);
            // The cells lie over the list's own box, which has not moved the stack on. Two rows of
            // 52 with 6 between them make up its 110.
            stack.Izgara(cells, 2, 52, 6);
        }
        if (Bul(around, "grp_kilitli_bas") is { ActiveInTree: true } caption)
        {
            Kutu(caption, around, left, stack.y, width, heading);
            YaziAyar(caption, MiddleLeft);
            stack.Bosluk(heading + 6);
        }
        foreach (var name in (ReadOnlySpan<string>)["lst_kilitli", "grp_s2_ust", "grp_s2_btn", "grp_s2_env", "grp_s2_grid"])
            stack.Kaydir(Bul(around, name));
        // The gap of 14 after the last part is taken back before the lower margin of 40 is added:
        // a stack at 700 gives a window of 726, unless the limit is lower.
        PencereBoyut(w, w.Rect.Rect.Width, Math.Min(HighestWindow, stack.y - 14 + 40));
    }
}
