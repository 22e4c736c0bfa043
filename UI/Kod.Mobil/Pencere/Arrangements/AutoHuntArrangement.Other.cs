/*
 * Lays out the page "etc", which Arrange hands to HuntOther while that page is active. The rows
 * are sorted from the top, and a row's index then picks its tick, its place and its text in
 * s_GenieDiger. The first two rows also hold a count with buttons for less and more. Etiket,
 * PlaceTick and the edges come from the other half of the class.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

// When the auto-hunt goes to town, and what it uses up unasked. In English: "other".
internal static partial class AutoHuntArrangement
{
    // In the order of the rows.
    private static readonly (string English, string Turkish)[] s_GenieDiger =
    [
        ("Return to town when HP potions drop below this count", "HP iksiri bu sayının altına düşünce şehre dön"),
        ("Return to town when MP potions drop below this count", "MP iksiri bu sayının altına düşünce şehre dön"),
        ("Return to town when arrows run out (Rogue only)", "Ok bitince şehre dön (yalnız Okçu)"),
        ("Return to town when the party breaks up", "Parti dağılınca şehre dön"),
        ("Return to town when you are the party's only survivor", "Partide hayatta kalan tek kişi kalınca şehre dön"),
        ("Return to town when weapon durability reaches 0", "Silah dayanıklılığı 0 olunca şehre dön"),
        ("Repair items below 10% durability with Ridod Hammer", "Ridod Hammer ile dayanıklılığı %10'un altına düşen eşyaları onar"),
        ("Use Spirit of Ridod when the Ridod time runs out (if in bag)", "Ridod süresi bitince Spirit of Ridod kullan (çantada varsa)"),
    ];

    private static void HuntOther(UiWindow w, Entity page)
    {
        const float top = 172, step = 75, rowHeight = 70;
        var around = w.Entity;
        // Sorted by where the rows stand now, because the index decides what each one is. The new
        // places keep that order, so another run pairs them alike. Just rows with this exact name
        // count.
        var rows = ChildrenCalled(Bul(page, "div.kgn-etc"), "div.kgn-etcr").Where(static row => row.Name == "div.kgn-etcr").OrderBy(row => Yer(row, around).Y).ToArray();
        for (var i = 0; i < rows.Length; i++)
        {
            var y = top + i * step;
            Kutu(rows[i], around, HuntLeft, y, HuntRight - HuntLeft, rowHeight);
            // Ticks are numbered from 1 and rows from 0: row 0 goes with btn_etc_1.
            if (Bul(page, FormattableString.Invariant($"btn_etc_{i + 1}")) is { } tick)
                PlaceTick(around, tick, 56, y + 2, 78, 66, 74, y + 14);
            if (i < 2)
                PlaceCount(around, page, i == 0 ? "hp" : "mp", y + 6);
            // The text begins at 420 where a count stands before it, which ends at 331 + 71 = 402;
            // elsewhere it moves left to 152.
            PlaceReason(around, rows[i], i, i < 2 ? 420 : 152, y, rowHeight);
        }
    }

    private static void PlaceCount(Entity around, Entity page, string kind, float y)
    {
        const float height = 58;
        // From left to right: the button for less from 152 to 223, the field from 229 to 325, the
        // button for more from 331 to 402, with 6 between them. Ground, frame and number share the
        // field's box.
        var ground = Bul(page, $"zemin:txt_{kind}_adet");
        KutuCocuklu(Bul(page, $"btn_{kind}_adet_azalt"), around, 152, y, HuntButton, height);
        Kutu(ground, around, 229, y, 96, height);
        Kutu(ground?.Child("cerceve"), around, 229, y, 96, height);
        Etiket(Bul(page, $"txt_{kind}_adet"), around, 229, y, 96, height, Centred);
        KutuCocuklu(Bul(page, $"btn_{kind}_adet_artir"), around, 331, y, HuntButton, height);
    }

    private static void PlaceReason(Entity around, Entity row, int index, float x, float y, float height)
    {
        const float right = 1388;
        var nodes = new List<Entity>();
        row.Tree(nodes);
        // Searches the row's whole tree, as the reason may lie deeper than its direct children. A
        // row without one keeps its place and tick.
        if (nodes.Find(static node => node.Name.StartsWith("span.kgn-etct", StringComparison.Ordinal)) is not { } reason)
            return;
        var texts = new List<GuiText>();
        reason.All(texts, inactive: true);
        texts.ForEach(MobilMetinKaydir.Coz);
        Kutu(reason, around, x, y, right - x, height);
        // The text sits either on the reason itself or on its child "metin"; whichever holds it is
        // written and aligned below.
        var holder = reason.Get<GuiText>() != null ? reason : reason.Child("metin");
        // A row beyond the table keeps the words it has, but is still placed.
        if (holder?.Get<GuiText>() is { } text && index < s_GenieDiger.Length)
            text.Text = Dil(s_GenieDiger[index].English, s_GenieDiger[index].Turkish);
        Etiket(holder, around, x, y, right - x, height, MiddleLeft);
    }
}
