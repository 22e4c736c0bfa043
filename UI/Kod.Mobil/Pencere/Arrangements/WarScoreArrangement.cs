/*
 * Places the two teams' frames, names and scores side by side, the time and the rule between them,
 * and the table of fighters below. Arrange runs again when the contents change, and uses fixed
 * numbers throughout, so repeated runs end in the same places. Heads and rows share one set of
 * columns, which keeps them aligned.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the boards of wars: two nations with what stands between them, and their fighters below.</summary>
internal static class WarScoreArrangement
{
    /// <summary>
    /// The five arrays belong together by index: entry 2 is the head, cell, left end, width and
    /// alignment of one column.
    /// </summary>
    private static readonly string[] s_fighterHeads = ["span 'Oyuncu'", "span 'Klan'", "span 'Öldürme'", "span 'Ölüm'", "span 'NP'"];
    private static readonly string[] s_fighterCells = ["txt_ad", "txt_klan", "txt_oldurme", "txt_olum", "txt_np"];
    /// <summary>
    /// Each column ends 10 before the next begins, as 65 + 265 = 330 does before 340.
    /// </summary>
    private static readonly float[] s_fighterColumns = [65, 340, 530, 700, 850], s_fighterWidths = [265, 180, 160, 140, 153];

    private static readonly TextAlign[] s_fighterAligns =
        [MiddleLeft, MiddleLeft, TextAlign.Center | TextAlign.Middle, TextAlign.Center | TextAlign.Middle, TextAlign.Center | TextAlign.Middle];

    [Arranges("mobil_score_mw", "mobil_score_csw", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        // The middle starts at 110 + 242 + 8 = 360 and is 347 wide, so it ends at 707, 8 before
        // the second team.
        const float first = 110, second = 715, team = 242, between = first + team + 8;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        List<Entity> nodes = [];
        around.Tree(nodes);
        // Both frames have the same name, so only their order from left to right tells them apart.
        // A missing one becomes null below, which Kutu ignores.
        Entity[] frames = [.. nodes.Where(static node => node.Name == "div.nvteam").OrderBy(node => Yer(node, around).X)];
        Kutu(frames.ElementAtOrDefault(0), around, first, 84, team, 123);
        Kutu(frames.ElementAtOrDefault(1), around, second, 84, team, 123);
        Put("txt_do_ad", first, 90, team, 42);
        Put("txt_do_skor", first, 134, team, 64);
        Put("txt_va_ad", second, 90, team, 42);
        Put("txt_va_skor", second, 134, team, 64);
        Put("txt_sure", between, 96, second - 8 - between, 48);
        Put("txt_kural", between, 146, second - 8 - between, 44);

        foreach (var row in ChildrenCalled(Bul(around, "lst_oyuncu"), ""))
        {
            if (row.Name == "div.nvtr")
                Hucreler(row, around, s_fighterHeads, s_fighterColumns, s_fighterWidths, s_fighterAligns);
            else if (row.Name.StartsWith("satir_oyuncu", StringComparison.Ordinal))
                Hucreler(row, around, s_fighterCells, s_fighterColumns, s_fighterWidths, s_fighterAligns);
        }

        void Put(string name, float x, float y, float width, float height) => PutText(Bul(around, name), around, x, y, width, height, middle);
    }
}
