/*
 * Lays out two account safety windows, the list of trusted devices and the sealing of a character.
 * Each method builds a Yigin that runs down the window and hands its running height, y, from one
 * element to the next, so the order of the chained calls is the order on screen. The window is
 * sized last, because its height comes from where the stack ended.
 */
namespace Velquor.UI.Mobil;

// What keeps an account safe. In English: "security".
public static partial class MobilPencereDuzen
{
    /// <summary>Lays out the trusted devices below each other. In English: "secure device".</summary>
    [Duzen("mobil_safe", Izle = true)]
    public static void GuvenliCihaz(UiWindow w)
    {
        const float icon = 110, button = 71;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        var (sign, devices) = (Bul(around, "div.nvbig-ic"), Bul(around, "lst_cihaz"));
        var stack = new Yigin(around, 118, 58, 660, 18)
            .Orta(sign, icon, icon, Bul(sign, "img.kosv"))
            .Yazi(Bul(around, "txt_durum"), OneLineNote, 260, middle);
        // Rows can be hidden, so the stack moves on by the lowest one that shows and not by the
        // list's full height. Both boxes are measured before the list moves, as the difference
        // must come from one state: a list at 200 with its last row at 280, 70 high, gives 280 +
        // 70 - 200 + 18 = 168.
        if (ChildrenCalled(devices, "satir_cihaz").LastOrDefault(static row => row.Active) is { } last)
        {
            // As high as the rows that show
            var (list, row) = (Yer(devices!, around), Yer(last, around));
            Kutu(devices, around, list.X, stack.y, list.Width, list.Height);
            stack.Bosluk(row.Y + row.Height - list.Y + 18);
        }
        stack.Sabit(Bul(around, "btn_ac"), button)
            .Sabit(Bul(around, "btn_ekle"), button)
            .Yazi(Bul(around, "txt_bilgi"), OneLineNote, 260, middle)
            .Sabit(Bul(around, "btn_close"), button);
        TakeTouches(Bul(around, "btn_close"), 0, 4, 0, 4);
        // Takes off the gap of 18 after the last button and leaves 40 below it.
        PencereBoyut(w, w.Rect.Rect.Width, stack.y - 18 + 40);
    }

    /// <summary>Lays out the steps to the sealing of a character. In English: "character seal".</summary>
    [Duzen("mobil_css", Izle = true)]
    public static void KarakterMuhur(UiWindow w)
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
            .Sabit(Bul(around, "edit_kod"), 78)
            .Sabit(Bul(around, "btn_kodu_gir"), button)
            .Sabit(Bul(around, "btn_kod_gonder"), button)
            .Sabit(Bul(around, "btn_karakter"), button);
        // The width stays as it is; only the height follows the stack, without its last gap of 14
        // and with 36 below.
        var size = w.Rect.Rect.Size with { Y = stack.y - 14 + 36 };
        PencereBoyut(w, size.X, size.Y);
        Kutu(Bul(around, "div.nvb"), around, 26, 74, size.X - 52, size.Y - 100);
    }
}
