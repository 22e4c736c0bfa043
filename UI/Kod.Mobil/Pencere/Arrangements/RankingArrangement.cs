/*
 * Arranges four windows of rankings, each by a method of its own that works on the window's
 * entity. Columns have fixed places across, while the height at which a cell stands is mostly
 * measured from its row, so cells are centred wherever the row lies. NationPoints runs PlaceNation
 * for each of the two nations, and that method takes its columns from the shared arrays. Missing
 * nodes are passed over, or end the part that depends on them.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out rankings.</summary>
internal static class RankingArrangement
{
    private static readonly string[] s_pointHeads = ["span '#'", "span 'Sembol'", "span 'Ad'", "span 'Klan'", "span 'Puan'"];
    /// <summary>
    /// The index joins these arrays with s_pointHeads, so they must stay equally long and in the
    /// same order. The columns are counted from the left edge of a nation's section.
    /// </summary>
    private static readonly float[] s_pointColumns = [13, 73, 208, 473, 688], s_pointWidths = [55, 130, 255, 206, 206];

    /// <summary>Lays out the ranking of one nation, and the ways to the others.</summary>
    public static void Nation(UiWindow w)
    {
        const float symbols = 566, symbolWidth = 140;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        if (Bul(around, "txt_odul_bilgi") is { } rewards)
        {
            Kutu(rewards, around, 52, 590, 385, 440);
            var text = Bul(rewards, "metin");
            // The text stands 16 inside its box at both sides and 10 at top and bottom.
            Kutu(text, around, 68, 600, 353, 420);
            text?.Get<GuiText>()?.Align = TextAlign.Left | TextAlign.Top;
        }
        if (Bul(around, "span.colh '#'") is { } number && Bul(around, "span.colh 'Sembol'") is { } symbol)
        {
            var box = Yer(number, around);
            PutText(number, around, 496, box.Y, 70, box.Height, middle);
            // The head of the symbols starts at 566, where the head of the numbers ends.
            PutText(symbol, around, symbols, box.Y, symbolWidth, box.Height, middle);
        }
        foreach (var row in ChildrenCalled(Bul(around, "lst_siralama"), "satir"))
        {
            var box = Yer(row, around);
            // A row 64 high puts the text of 44 at 10 below its top; the cell ends at 566, where
            // the symbols begin.
            PutText(Bul(row, "txt_sira"), around, 497, box.Y + (box.Height - 44) / 2, 69, 44, middle);
            // The same column as in the head, so each symbol stands under the middle of its
            // heading.
            CentreAcross(Bul(row, "img_sembol"), around, symbols, symbolWidth);
        }
        Entity?[] tabs = [Bul(around, "btn_ulus_puani"), Bul(around, "btn_saatlik_cz"), Bul(around, "btn_sembol_odulleri")];
        foreach (var tab in tabs)
            Yazi(tab)?.Wrap = false;
        Sekmeler(around, tabs, 1480, 2334, 960, 71, 14, 18);
        PanelYazisi(Bul(around, "txt_benim_siram"));
    }

    /// <summary>Lays out the symbols of the month's ranking, and its rewards.</summary>
    [Arranges("mobil_monthly", Watched = true)]
    public static void MonthlyRewards(UiWindow w)
    {
        const float headingHeight = 66;
        var around = w.Entity;
        PencereBoyut(w, w.Rect.Rect.Width, 720);
        List<Entity> nodes = [];
        around.Tree(nodes);
        foreach (var row in nodes.Where(static node => node.Name == "satir_sembol"))
        {
            var box = Yer(row, around);
            var top = box.Y + (box.Height - 44) / 2;
            var place = Bul(row, "txt_bonus");
            // The cell starts 269 into the row and ends 14 before its right edge.
            PutText(place, around, box.X + 269, top, box.Width - 283, 44, MiddleRight);
            // What marks the player's own symbol needs more room than its name, and the place leaves some.
            var free = box.Width - 14 - 89 - MathF.Ceiling(EnPayli(Yazi(place))) - 10;
            // In a row of 664 with a place text of 200, the symbol's name gets 664 - 14 - 89 - 200
            // - 10 = 351. It keeps at least 170, which ends 10 before the place's cell.
            PutText(Bul(row, "txt_sembol"), around, box.X + 89, top, Math.Max(170, free), 44, MiddleLeft);
        }
        PutText(Bul(around, "div.lab 'Sıralama semboll'"), around, 52, 78, 664, 40, MiddleLeft);
        if (Bul(around, "div.lab 'Aylık ödül (ırk '") is { } caption)
        {
            PutText(caption, around, 739, 78, 664, 92, TextAlign.Left | TextAlign.Top);
            Yazi(caption)?.Wrap = true;
        }
        if (Bul(around, "lst_odul") is not { } rewards)
            return;
        foreach (var row in rewards)
        {
            // Only the heading row and the reward rows are moved; other children of the list stay
            // where they are.
            if (row.Name == "div.nvtr" || row.Name.StartsWith("satir_odul", StringComparison.Ordinal))
                KayY(row, around, headingHeight);
        }
    }

    /// <summary>Lays out the two nations' rankings beside each other.</summary>
    [Arranges("re_monthly_radder", Watched = true)]
    public static void NationPoints(UiWindow w)
    {
        var around = w.Entity;
        TakeTouches(Bul(around, "title"), 0, 20, 0, 8);
        PutText(Bul(around, "st_notice"), around, 52, w.Rect.Rect.Height - 86, 1836, 46, MiddleRight);
        // The two letters begin the name of every node that belongs to a nation's section, as in
        // "DO_base" or "DO_num_0".
        foreach (var nation in (ReadOnlySpan<string>)["DO", "VA"])
        {
            if (Bul(around, nation + "_base") is { } section)
                PlaceNation(around, section, nation);
        }
    }

    /// <summary>Lays out the two nations' fighters of an hour beside each other.</summary>
    [Arranges("mobil_hourly", Watched = true)]
    public static void Hourly(UiWindow w)
    {
        const float right = 1403, listTop = 204, listWidth = 640; // below the nations' names, which stay when a list scrolls
        var (around, height) = (w.Entity, w.Rect.Rect.Height);
        var left = Bul(around, "txt_kalan");
        // The box fits its text: 100 gives 136, so it starts at 1267 and the title before it ends
        // at 1251.
        var width = MathF.Ceiling(EnPayli(Yazi(left))) + 36;
        Kutu(Bul(around, "zemin:txt_kalan"), around, right - width, 82, width, 46);
        PutText(left, around, right - width, 82, width, 46, TextAlign.Center | TextAlign.Middle);
        PutText(Bul(around, "txt_baslik"), around, 52, 82, right - width - 68, 46, MiddleLeft);

        var note = Bul(around, "txt_aciklama");
        // The note takes the height its text needs, within 50 and 150. Without a note the height
        // is 0 and the lists grow by that much.
        var noteHeight = note == null ? 0 : Math.Clamp(YaziBoyu(Yazi(note), 1306, 8), 50, 150);
        // The lower part is measured from the bottom. In a window of 720 a note of 100 starts at
        // 584, its ground at 572, and the lists end at 204 + 350 = 554.
        var noteTop = height - 36 - noteHeight;
        Kutu(note, around, 74, noteTop, 1306, noteHeight);
        note?.Get<GuiText>()?.Align = TextAlign.Left | TextAlign.Top;
        Kutu(Bul(around, "div.sink"), around, 52, noteTop - 12, 1352, noteHeight + 20);
        Kutu(Bul(around, "lst_dorvask"), around, 64, listTop, listWidth, noteTop - 234);
        Kutu(Bul(around, "lst_vantiel"), around, 751, listTop, listWidth, noteTop - 234);
    }

    private static void PlaceNation(Entity around, Entity section, string nation)
    {
        const int mostRows = 20;
        const float height = 44;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var left = Yer(section, around).X;
        // Of the rows with exactly this name and a "#" head, the last one is taken as the heading.
        if (ChildrenCalled(section, "div.nvtr").LastOrDefault(static row => row.Name == "div.nvtr" && row.Child("span '#'") != null) is { } heading)
        {
            var top = Yer(heading, around).Y + 4;
            // Only the head of the symbols is centred, because CentreAcross centres the symbols in
            // that column too.
            for (var i = 0; i < s_pointHeads.Length; i++)
                PutText(heading.Child(s_pointHeads[i]), around, left + s_pointColumns[i], top, s_pointWidths[i], 40, i == 1 ? middle : MiddleLeft);
        }
        // Rows are numbered from 0 without gaps: the first missing number ends the loop, and at
        // most 20 are placed.
        for (var i = 0; i < mostRows && Bul(section, nation + "_num_" + Digits(i)) is { } number; i++)
        {
            var box = Yer(number, around);
            // Read before the number is moved, as the whole row is placed by it. A cell of 30 at
            // 100 gives 93; a cell of 44 at 93 gives 93 again, so another run changes nothing.
            var top = box.Y + (box.Height - height) / 2;
            Put("_num_", 0);
            ShowWhole(number);
            CentreAcross(Bul(section, nation + "_mark_" + Digits(i)), around, left + s_pointColumns[1], s_pointWidths[1]);
            Put("_id_", 2);
            Put("_clan_", 3);
            Put("_ladder_", 4);

            void Put(string cell, int column) => PutText(
                Bul(section, nation + cell + Digits(i)), around, left + s_pointColumns[column], top, s_pointWidths[column], height, MiddleLeft);
        }
    }

    // A place from 100 on is wider than its column on narrow screens, and the symbol leaves it the room.
    private static void ShowWhole(Entity place)
    {
        if (Yazi(place) is not { } text)
            return;
        MobilYaziSerbest.Kur(text.Entity);
        (text.Wrap, text.Overflow) = (false, TextOverflow.Overflow);
    }

    // It keeps its height and its top.
    private static void CentreAcross(Entity? node, Entity around, float x, float width)
    {
        if (!node)
            return;
        var box = Yer(node, around);
        // A symbol 40 wide in a column of 140 from 566 starts at 616.
        Kutu(node, around, x + (width - box.Width) / 2, box.Y, box.Width, box.Height);
    }
}
