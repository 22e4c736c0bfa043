/*
 * Lays out the loot window: the monster's name and the item count in a row at the top, and a
 * chance below each of the first slots. Each chance takes its place from its slot, so it follows
 * wherever the slot lies.
 */
namespace Velquor.UI.Mobil;

// What a monster drops. In English: "loot".
public static partial class MobilPencereDuzen
{
    /// <summary>Puts the chances below the first slots.</summary>
    [Duzen("mobil_loots", Izle = true)]
    private static void PlaceDrops(UiWindow w)
    {
        var around = w.Entity;
        Put(Bul(around, "txt_canavar"), 55, 90, 430, 48, MiddleLeft);
        Put(Bul(around, "txt_esya_sayisi"), 495, 90, 161, 48, MiddleRight);
        for (var i = 0; i < CUIMobilGanimet25.ORAN; i++)
        {
            // A missing chance or slot skips only that number.
            if (Bul(around, "txt_oran_" + i) is not { } chance || Bul(around, "slot_" + i) is not { } slot)
                continue;
            var box = Yer(slot, around);
            // Wider than the slot by 6 on each side: a slot at 100, 64 wide, gets a text at 94, 76
            // wide.
            Put(chance, box.X - 6, box.Max.Y + 2, box.Width + 12, 32, TextAlign.Center | TextAlign.Middle);
            if (chance.Get<GuiText>() is not { } text)
                continue;
            MobilYaziSerbest.Kur(chance);
            text.Overflow = TextOverflow.Overflow;
            text.AutoSize = true;
            text.AutoMin = 16;
            text.AutoMax = 26;
        }

        void Put(Entity? node, float x, float y, float width, float height, TextAlign align)
        {
            Kutu(node, around, x, y, width, height);
            YaziAyar(node, align);
        }
    }
}
