namespace Velquor.UI.Mobil;

// The exchange of items for others of their kind. In English: "exchange".
public static partial class MobilPencereDuzen
{
    /// <summary>Lays out its headings and the names of the old and the new item. In English: "cross exchange".</summary>
    [Duzen("mobil_cross", Izle = true)]
    public static void CaprazTakas(UiWindow w)
    {
        Put("div.lab 'PUS EŞYALARIN · '", 52, 82, 673, 36, MiddleLeft);
        Put("div.lab 'Eski'", 67, 389, 242, 34);
        Put("div.lab 'Yeni'", 467, 389, 242, 34);
        Put("txt_eski", 67, 544, 242, 36);
        Put("txt_yeni", 467, 544, 242, 36);

        void Put(string name, float x, float y, float width, float height, TextAlign align = TextAlign.Center | TextAlign.Middle)
        {
            var node = Bul(w.Entity, name);
            Kutu(node, w.Entity, x, y, width, height);
            YaziAyar(node, align);
        }
    }
}
