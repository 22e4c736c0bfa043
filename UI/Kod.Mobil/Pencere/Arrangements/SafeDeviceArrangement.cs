/*
 * Stacks the window's parts downwards at one running position, gives the device list only the room
 * that its active rows take, and sizes the window by where the stack ended.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the trusted devices below each other.</summary>
internal static class SafeDeviceArrangement
{
    [Arranges("mobil_safe", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float icon = 110, button = 71;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        var (sign, devices) = (Bul(around, "div.nvbig-ic"), Bul(around, "lst_cihaz"));
        var stack = new Yigin(around, 118, 58, 780, 18)
            .Orta(sign, icon, icon, Bul(sign, "img.kosv"))
            .Yazi(Bul(around, "txt_durum"), OneLineNote, 260, middle);
        if (ChildrenCalled(devices, "satir_cihaz").LastOrDefault(static row => row.Active) is { } last)
        {
            // As high as the rows that show
            var (list, row) = (Yer(devices!, around), Yer(last, around));
            Kutu(devices, around, list.X, stack.y, list.Width, list.Height);
            // The list keeps its own height, but the stack goes on 18 below the last active row: a
            // row that ends 300 below the list's top moves it by 318.
            stack.Bosluk(row.Y + row.Height - list.Y + 18);
        }
        stack.Sabit(Bul(around, "btn_ac"), button)
            .Sabit(Bul(around, "btn_ekle"), button)
            .Yazi(Bul(around, "txt_bilgi"), OneLineNote, 260, middle)
            .Sabit(Bul(around, "btn_close"), button);
        TakeTouches(Bul(around, "btn_close"), 0, 4, 0, 4);
        // Takes off the gap of 18 that follows the last button and leaves 40 below it instead.
        PencereBoyut(w, w.Rect.Rect.Width, stack.y - 18 + 40);
    }
}
