using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the exchange of items for others of their kind: its headings, and the names of the old and the new item.</summary>
internal static class CrossExchangeArrangement
{
    [Arranges("mobil_cross", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        Put("div.lab 'PUS EŞYALARIN · '", 52, 82, 673, 36, MiddleLeft);
        Put("div.lab 'Eski'", 67, 389, 242, 34);
        Put("div.lab 'Yeni'", 467, 389, 242, 34);
        PutName("txt_eski", 188);
        PutName("txt_yeni", 588);

        // A long name goes beyond its column, but not into the other one's.
        void PutName(string name, float middle)
        {
            const float column = 242;
            const float most = 320;
            var width = Math.Clamp(EnPayli(Yazi(Bul(w.Entity, name))), column, most);
            Put(name, middle - width / 2, 544, width, 36);
        }

        void Put(string name, float x, float y, float width, float height, TextAlign align = TextAlign.Center | TextAlign.Middle)
        {
            var node = Bul(w.Entity, name);
            Kutu(node, w.Entity, x, y, width, height);
            YaziAyar(node, align);
        }
    }
}
