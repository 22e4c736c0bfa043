using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the item creator: the result, what is put together for it, what the panel says, and the bag below.</summary>
internal static class ItemCreatorArrangement
{
    private const float TwoLineNote = 92;
    private const int CreatorCells = 10;

    [Arranges("mobil_creator", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float cell = 81;
        const float step = 87;
        const float cellsLeft = 285;
        var around = w.Entity;
        Say(around, "h2 'Item Creator'", Dil("Item Creator", "Eşya Birleştirme"));
        var top = 84f;
        if (Bul(around, "div.lab 'BİRLEŞTİRME EŞYA'") is { } intro)
            top += NoteAt(intro, around, top, PanelWidth, OneLineNote, 96, TextAlign.Left | TextAlign.Top) + 8;

        Kutu(Bul(around, "div.lab 'SONUÇ'"), around, PanelLeft, top, 207, 40);
        YaziAyar(Bul(around, "div.lab 'SONUÇ'"), TextAlign.Center | TextAlign.Middle);
        KutuCocuklu(Bul(around, "yuva_sonuc"), around, 97.5f, top + 44, 116, 116);
        PlaceRate(Bul(around, "txt_oran"), around, top + 164);
        for (var i = 0; i < CreatorCells; i++)
            KutuCocuklu(Bul(around, "yuva_" + i), around, cellsLeft + i % 5 * step, top + 10 + i / 5 * step, cell, cell);
        top += 214;

        // The eleventh cell stands below the last column, beside what the panel says.
        var last = Bul(around, "yuva_" + CreatorCells);
        const float lastLeft = cellsLeft + 4 * step;
        KutuCocuklu(last, around, lastLeft, top, cell, cell);
        if (Bul(around, "txt_bilgi") is { } note)
        {
            var (width, least) = last ? (lastLeft - 12 - PanelLeft, cell) : (PanelWidth, OneLineNote);
            top += NoteAt(note, around, top, width, least, TwoLineNote, TextAlign.Center | TextAlign.Middle) + 10;
        }
        KutuCocuklu(Bul(around, "btn_birlestir"), around, PanelLeft, top, 320, 71);
        KutuCocuklu(Bul(around, "btn_iptal"), around, 388, top, 320, 71);
        Kutu(Bul(around, "div.nvsep"), around, PanelLeft, top + 85, PanelWidth, 2);

        Say(around, "span.lab 'Envanter · dokun'", Dil("Bag · tap to add", "Çanta · dokun, ekle"));
        CantaKaydir(w, CantaSatiri(around, PanelLeft, PanelWidth, top + 97, Bul(around, "span.lab 'Envanter · dokun'"), "txt_crell"), "canta_", null);
    }

    // The rates of several recipes are longer than their column, and go on below the cells beside it.
    private static void PlaceRate(Entity? rate, Entity around, float top)
    {
        const float column = 207;
        const float most = 360;
        const float belowCells = 10;
        var width = Math.Clamp(EnPayli(Yazi(rate)), column, most);
        Kutu(rate, around, PanelLeft, width > column ? top + belowCells : top, width, OneLineNote);
        YaziAyar(rate, TextAlign.Center | TextAlign.Middle);
    }

    // A text as high as its lines, within limits; gives its height.
    private static float NoteAt(Entity node, Entity around, float top, float width, float least, float most, TextAlign align)
    {
        var text = node.Get<GuiText>();
        var height = Math.Clamp(YaziBoyu(text, width, 8), least, most);
        Kutu(node, around, PanelLeft, top, width, height);
        if (text)
            text.Align = align;
        return height;
    }
}
