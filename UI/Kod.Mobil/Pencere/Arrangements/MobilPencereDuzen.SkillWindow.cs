/*
 * Arranges the skill window from the top down: tabs, point counters of the trees, rows of skills
 * and page number. The names of tabs and trees come from CUISkillTreeDlg, while BeceriSatirlari
 * places the rows. Each visible counter also gets a touch area that opens the skill stat for its
 * tree.
 */
namespace Velquor.UI.Mobil;

// The skill window.
public static partial class MobilPencereDuzen
{
    /// <summary>Lays out the tabs, the counters of the trees, the rows of skills and the number of the page.</summary>
    [Arranges("re_skill", Watched = true)]
    public static void Beceri(UiWindow w)
    {
        var around = w.Entity;
        var tabs = Array.ConvertAll(CUISkillTreeDlg.MobilSekmeKimlikleri25(), id => Bul(around, id));
        foreach (var tab in tabs)
            MobilRefHud.TekSatir(Yazi(tab));
        Sekmeler(around, tabs, 48, 824, 323, 65, 6, 12);

        var names = CUISkillTreeDlg.MobilEtiketKimlikleri25();
        // Runs one round past the names, and that last round is for the mastery label. With three
        // names, trees 0 to 3 use string_4 to string_7.
        for (var tree = 0; tree <= names.Length; tree++)
            TreeCounter(around, tree < names.Length ? names[tree] : "span 'Ustalık'", tree);
        BeceriSatirlari(around);
        PageBetweenArrows(around);
    }

    // A tap on the name of a tree or its points collects points for it.
    private static void TreeCounter(Entity around, string name, int tree)
    {
        var value = $"string_{tree + 4}";
        const float wide = 220, beyond = 4, reach = 13;
        MobilRefHud.TekSatir(Yazi(Bul(around, name)));
        AdDeger(around, name, value);
        if (Bul(around, value) is not { ActiveInTree: true } counter)
            return;
        var box = Yer(counter, around);
        // The area starts at the label, so label and points answer as one; without a label it
        // reaches 220 left of the counter.
        var left = Bul(around, name) is { } label ? Yer(label, around).X : box.X - wide;
        var area = "mobil_agac_dokun_" + value;
        DokunAlan(around, around, area, left, box.Y - beyond, box.Max.X - left, box.Height + 2 * beyond, () => CUIMobilStat25.BeceriAc25(tree));
        TakeTouches(around.Child(area), 0, reach, 0, reach);
    }

    private static void PageBetweenArrows(Entity around)
    {
        const float gap = 4;
        if (Bul(around, "string_page") is not { } page || Bul(around, "btn_left") is not { } left || Bul(around, "btn_right") is not { } right)
            return;
        // The gap is already off the right end here and comes off once more at the left: arrows
        // ending at 100 and starting at 200 give the page 104 to 196.
        var (from, to) = (Yer(left, around), Yer(right, around).X - gap);
        Kutu(page, around, from.Max.X + gap, from.Y, to - from.Max.X - gap, from.Height);
        YaziAyar(page, TextAlign.Center | TextAlign.Middle);
    }
}
