/*
 * Sets the event list's heads and cells into four common columns, and fits the pane beside it to
 * the length of the chosen event's description. Arrange stops if the list or its parent is
 * missing, and then the pane is left alone too. Otherwise it places the heads and every row from
 * the same tables, then calls EventDescription, where each box's place follows from the measured
 * text height.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the calendar of events in columns, and ends what is told of one below its last line.</summary>
internal static class EventCalendarArrangement
{
    /// <summary>
    /// These five arrays belong together by index: head, cell, left edge, width and alignment of
    /// one column. A new column needs an entry in each.
    /// </summary>
    private static readonly string[] s_eventHeads = ["span 'Saat'", "span 'Etkinlik'", "span 'Bölge'", "span 'Durum'"];
    private static readonly string[] s_eventCells = ["txt_saat", "txt_ad", "txt_bolge", "txt_durum"];
    /// <summary>
    /// Each column ends 4 before the next begins, as 62 + 172 = 234 and then 238. The last ends at
    /// 920, short of the pane at 937.
    /// </summary>
    private static readonly float[] s_eventX = [62, 238, 500, 746];
    private static readonly float[] s_eventWidths = [172, 258, 242, 174];
    private static readonly TextAlign[] s_eventAligns = [MiddleLeft, MiddleLeft, MiddleLeft, MiddleLeft];

    [Arranges("mobil_events", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float fontSize = 30, smallest = 28.5f; // narrow screens show the window smaller
        var around = w.Entity;
        if (Bul(around, "lst_etkinlik") is not { Parent: { } above } list)
            return;
        MobilEtkinlikGunleri.Kur(w);
        if (Bul(above, "div.nvtr") is { } head)
            Hucreler(head, around, s_eventHeads, s_eventX, s_eventWidths, s_eventAligns);

        list.Tree(s_BulListe);
        // The matches are copied out and the shared list is emptied before the loop calls other
        // layout helpers.
        var rows = s_BulListe.FindAll(static node => node.Name.StartsWith("satir_etkinlik", StringComparison.Ordinal));
        s_BulListe.Clear();
        foreach (var row in rows)
        {
            Hucreler(row, around, s_eventCells, s_eventX, s_eventWidths, s_eventAligns);
            foreach (var name in s_eventCells)
            {
                if (Bul(row, name)?.Get<GuiText>() is not { } text)
                    continue;
                FitBetween(text, smallest, fontSize); // else tomorrow's times would lose their minutes, and most names their ends
                text.Wrap = false;
                // A text too long even at the smallest size stays on one line and ends in dots.
                text.Overflow = TextOverflow.Ellipsis;
            }
        }
        EventDescription(around);
    }

    private static void EventDescription(Entity around)
    {
        const float width = 647, left = 937, paneWidth = 693;
        if (Bul(around, "txt_aciklama") is not { } description || description.Get<GuiText>() is not { } text)
            return;
        MobilMetinKaydir.Coz(text);
        text.Wrap = true;
        text.Overflow = TextOverflow.Overflow;
        text.Align = TextAlign.Left | TextAlign.Top;
        // A short text still gets 44, and a long one stops at 176, which leaves the picture below
        // at least 233 even with the button shown.
        var height = Math.Clamp(YaziBoyu(text, width, 8), 44, 176);
        Kutu(description, around, 960, 370, width, height);
        Kutu(Bul(around, "div.sink"), around, left, 165, paneWidth, height + 219);
        var join = Bul(around, "btn_katilim");
        KutuCocuklu(join, around, left, height + 398, paneWidth, 65);

        // A picture fills what is left below; its foot stays.
        const float gap = 14, bottom = 886, pictureTop = 442;
        // With a text of 100 the sunken box ends at 484 and the button fills 498 to 563, so the
        // picture starts at 577. Without an active button it moves up to 498.
        var top = (join is { Active: true } ? height + 398 + 65 : 165 + height + 219) + gap;
        Kutu(Bul(around, "view"), around, left, top, paneWidth, bottom - top);
        Kutu(Bul(around, "shores"), around, left, pictureTop, paneWidth, bottom - pictureTop);
    }
}
