/*
 * Widens a label up to the weight beside it, turns an object into the title's plate, has the slots
 * show their counts and puts an opaque ground behind them.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays a ground behind the VIP storage, and writes the counts on its slots.</summary>
internal static class VipStorageArrangement
{
    [Arranges("re_cash_warehouse")]
    public static void Arrange(UiWindow w)
    {
        if (Bul(w.Entity, "metin77") is { } label && Bul(w.Entity, "text_weight") is { } weight)
        {
            var box = Yer(label, w.Entity);
            // The label ends 4 before the weight: with the weight at 460 it runs from 360 to 456.
            Kutu(label, w.Entity, 360, box.Y, Yer(weight, w.Entity).X - 364, box.Height);
            YaziAyar(label, MiddleLeft);
        }
        YaziliPlaka(w, Bul(w.Entity, "resim16"), 465, 14, 160, 40, Dil("VIP Warehouse", "VIP Depo"), 20);
        MobilYuvaAdet.Kur(w);
        OpakZemin(w.Entity, 6, 6, 323, 465);
    }
}
