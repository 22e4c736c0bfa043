/*
 * Places the controls of two windows that break pieces, Stacks for whole stacks and Generator for
 * the generator. Both start with PieceOptions, which sets the headings, piles up the option rows
 * that are active and returns the top for what comes next. From that top each window gets its
 * buttons, a separator and then the bag, whose cells are handed to CantaKaydir. Nothing is
 * remembered between runs, so the places follow from what is active at the time of the call.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the two windows that break pieces open.</summary>
internal static class PieceBreakingArrangement
{
    /// <summary>Lays out the panel that opens whole stacks.</summary>
    [Arranges("mobil_gem", Watched = true)]
    public static void Stacks(UiWindow w)
    {
        const float width = 208;
        const float height = 71;
        var around = w.Entity;
        var top = PieceOptions(around, "chk_elle", "btn_depo");
        KutuCocuklu(Bul(around, "btn_baslat"), around, PanelLeft, top, width, height);
        // btn_adet gets the middle place only if btn_drop does not exist; a btn_drop that is
        // merely hidden still counts here.
        KutuCocuklu(Bul(around, "btn_drop") ?? Bul(around, "btn_adet"), around, 276, top, width, height);
        KutuCocuklu(Bul(around, "btn_durdur"), around, 500, top, width, height);
        Kutu(Bul(around, "div.nvsep"), around, PanelLeft, top + 85, PanelWidth, 2);
        // The separator starts 85 below the buttons' top and is 2 high, so 97 leaves 10 under it.
        top += 97;

        // What has come out is told in three lines; more of them scroll.
        if (Bul(around, "txt_ilerleme") is { } report)
        {
            const float lines = 94;
            Kutu(report, around, PanelLeft, top, PanelWidth, lines);
            // Only a window with a report moves the bag down, by 94 + 4 = 98.
            top += lines + 4;
        }
        CantaKaydir(w, CantaSatiri(around, PanelLeft, PanelWidth, top, Bul(around, "span.lab 'Envanter'"), "txt_crell"), "canta_", null);
    }

    /// <summary>Lays out the generator's window.</summary>
    [Arranges("re_piecechange")]
    public static void Generator(UiWindow w)
    {
        const float height = 65;
        const float right = PanelLeft + PanelWidth;
        var around = w.Entity;
        var top = PieceOptions(around, "chk_elle", "chk_depo");
        // A hidden btn_drop counts as none. With it the three buttons are 208 wide and it starts
        // at 208 + 68 = 276; without it the other two are 320 wide.
        var drops = Bul(around, "btn_drop") is { Active: true } found ? found : null;
        var width = drops ? 208 : 320;
        KutuCocuklu(Bul(around, "btn_start"), around, PanelLeft, top, width, height);
        KutuCocuklu(drops, around, width + 68, top, width, height);
        KutuCocuklu(Bul(around, "btn_stop"), around, right - width, top, width, height);
        Kutu(Bul(around, "div.nvsep"), around, PanelLeft, top + 79, PanelWidth, 2);

        Say(around, "span.lab 'Envanter'", Dil("Bag · tap to place", "Çanta · dokun, koy"));
        CantaKaydir(w, CantaSatiri(around, PanelLeft, PanelWidth, top + 91, Bul(around, "span.lab 'Envanter'"), "text_gold"), "a_slot_", "s_count_");
    }

    // The headings, and below the cells a row for each choice that shows; gives the top of what comes next.
    private static float PieceOptions(Entity around, params ReadOnlySpan<string> options)
    {
        const float height = 60;
        Head("div.lab 'KIRILACAK'", PanelLeft, 174);
        Head("div.lab 'ÇIKACAK EŞYALAR'", 304, 375);
        var top = 273f;
        foreach (var option in options)
        {
            // A missing or hidden option takes no room: two active rows move top from 273 to 339
            // and 405, and 409 is returned; none gives 277.
            if (Bul(around, option) is not { Active: true } row)
                continue;
            Kutu(row, around, PanelLeft, top, PanelWidth, height);
            Kutu(row.Child("kutu"), around, PanelLeft, top, PanelWidth, height);
            Kutu(row.Child("span.box"), around, 67, top + 9, 42, 42);
            foreach (var child in row)
            {
                // The label is known by the beginning of its name. It starts at 124, right of the
                // box that ends at 67 + 42 = 109.
                if (!child.Name.StartsWith("span '", StringComparison.Ordinal))
                    continue;
                Kutu(child, around, 124, top, 572, height);
                YaziAyar(child, MiddleLeft);
            }
            top += height + 6;
        }
        return top + 4;

        void Head(string name, float x, float width)
        {
            var node = Bul(around, name);
            Kutu(node, around, x, 88, width, 36);
            YaziAyar(node, TextAlign.Center | TextAlign.Middle);
        }
    }
}
