/*
 * Finds the active page by name and hands it to its own method, then sizes the plate of the time
 * to its text. Nodes are searched under the page but placed in the window's coordinates, which is
 * why the window's entity goes along as "around". Widths that depend on words are measured first,
 * so a language with longer texts shifts or shrinks its neighbours. Etiket, Cift and PlaceTick do
 * the placing for texts, pairs of buttons and ticks, and the other half of the class uses the
 * first and last of them too.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the auto-hunt's window. Of its four pages the one that shows is laid out.</summary>
internal static partial class AutoHuntArrangement
{
    // The edges of what the pages hold, and the sizes of slots, buttons and rows.
    private const float HuntLeft = 52, HuntRight = 1404, HuntSlot = 123, HuntButton = 71, HuntRow = 78, ChoiceWidth = 149;

    // A pair of buttons, the gap between it and its label, and that between it and the next label.
    private const float PairWidth = 2 * ChoiceWidth + 18, Beside = 8, BetweenPairs = 16;

    // A pair of buttons for one setting.
    private const string HuntPair = "span.kgn-oo";

    public static void Arrange(UiWindow w)
    {
        MobilGenieYuva.Kur(w);
        foreach (var (name, arrange) in ((string, Action<UiWindow, Entity>)[])[("attack", HuntAttack), ("recovery", HuntRecovery), ("assist", HuntAssist), ("etc", HuntOther)])
        {
            // A hidden page is skipped, so it needs another run once it shows.
            if (Bul(w.Entity, name) is { Active: true } page)
                arrange(w, page);
        }
        if (Bul(w.Entity, "txt_sure") is not { } time)
            return;
        // The measured text, rounded up, with 36 to spare: 100.2 gives 101 + 36 = 137. Plate and
        // text get the same box.
        var width = MathF.Ceiling(EnPayli(Yazi(time))) + 36;
        var plate = Bul(w.Entity, "zemin:txt_sure");
        Kutu(plate, w.Entity, HuntLeft, 856, width, 56);
        // An empty text hides its plate; so does a missing text component, as a comparison with
        // null is false.
        if (plate)
            plate.Active = Yazi(time)?.Text.Length > 0;
        Kutu(time, w.Entity, HuntLeft, 856, width, 56);
        YaziAyar(time, Centred);
    }

    private static void HuntAttack(UiWindow w, Entity page)
    {
        const float modes = 170, skills = 264, slots = 360, captions = 494, steps = 592, bars = 618, captionHeight = 90, barWidth = 503, barHeight = 19;
        const int count = 8;
        var around = w.Entity;
        // Listed before anything moves, since Ciftler goes by position. The code below counts on
        // this order: fight, recovery, then the style of skills.
        var pairs = Ciftler(page, around);

        // Large texts share what the pairs leave, and are fitted to it.
        const float pairX = 1088, shared = HuntRight - HuntLeft - 2 * PairWidth - 2 * Beside - BetweenPairs;
        // The right pair starts at 1088, as it is 316 wide and ends at 1404. What both labels may
        // share is 1352 - 632 - 16 - 16 = 688.
        var (fight, heal) = (MathF.Ceiling(EnPayli(Yazi(N("str_att_mode")))) + 12, MathF.Ceiling(EnPayli(Yazi(N("str_rc_mode")))) + 12);
        // Labels that are too wide shrink in proportion: 500 and 300 become 430 and 258. Rounding
        // down keeps their sum within 688, so neither runs into a pair.
        if (fight + heal > shared)
            (fight, heal) = (MathF.Floor(shared * fight / (fight + heal)), MathF.Floor(shared * heal / (fight + heal)));
        Etiket(N("str_att_mode"), around, HuntLeft, modes, fight, HuntRow, MiddleLeft);
        Cift(around, pairs.ElementAtOrDefault(0), N("btn_auto_attack_on"), N("btn_auto_attack_off"), HuntLeft + fight + Beside, modes, ChoiceWidth, ChoiceWidth);
        Etiket(N("str_rc_mode"), around, pairX - Beside - heal, modes, heal, HuntRow, MiddleLeft);
        Cift(around, pairs.ElementAtOrDefault(1), N("btn_auto_recovery_on"), N("btn_auto_recovery_off"), pairX, modes, ChoiceWidth, ChoiceWidth);

        Etiket(N("str_add_skill"), around, HuntLeft, skills, 420, HuntRow, MiddleLeft);
        Entity? attacks = N("btn_attack_style"), cures = N("btn_recovery_style");
        float first = MathF.Ceiling(EnPayli(Yazi(attacks))) + 32, second = MathF.Ceiling(EnPayli(Yazi(cures))) + 32;
        // Set from the right edge: buttons of 150 and 170 need a frame of 338, which starts at
        // 1066 and ends at 1404.
        Cift(around, pairs.ElementAtOrDefault(2), attacks, cures, HuntRight - first - second - 18, skills, first, second);
        // The slots are the page's children named "1" to "8". The step is (1352 - 123) / 7, so the
        // eighth starts at 1281 and ends on the right edge, 1404.
        for (var i = 0; i < count; i++)
            Kutu(page.Child(FormattableString.Invariant($"{i + 1}")), around, MathF.Round(HuntLeft + i * 175.57143f), slots, HuntSlot, HuntSlot);

        Etiket(N("str_skill_rate"), around, HuntLeft, captions, 550, captionHeight, MiddleLeft);
        if (N("str_skill_rate")?.Get<GuiText>() is { } rate)
            rate.Wrap = true;
        Etiket(N("Attack_autorecovery_str"), around, 606, captions, 110, captionHeight, MiddleRight);
        Etiket(N("str_att_range"), around, 739, captions, 520, captionHeight, MiddleLeft);
        Etiket(N("Attack_range_str"), around, 1264, captions, 140, captionHeight, MiddleRight);
        // Both sliders have one pattern, moved by x: a button, the bar from x + 81 to x + 584, and
        // a button from x + 593. Bar and buttons share the middle 627.5, so steps and bars must
        // change together.
        foreach (var (setting, slider, x) in ((string, string, float)[])[("btn_oran", "scr_autorecovery_rate", HuntLeft), ("btn_menzil", "scr_att_range", 739)])
        {
            KutuCocuklu(N(setting + "_azalt"), around, x, steps, HuntButton, HuntButton);
            Kutu(N(slider), around, x + 81, bars, barWidth, barHeight);
            KutuCocuklu(N(setting + "_artir"), around, x + 593, steps, HuntButton, HuntButton);
        }

        Onay("btn_not_attack", "str_not_attack", HuntLeft, 680);
        // Has no label name, so Onay takes the text from inside the row.
        Onay("scr_act_range", null, 742, 680);
        Onay("btn_hide_attack_range", "str_hide_attack_range", HuntLeft, 750);
        Onay("btn_no_enemy_stay_in_place", "str_no_enemy_stay_in_place", 742, 750);

        Entity? N(string name) => Bul(page, name);

        // A row with a box to tick. In English: "tick".
        void Onay(string button, string? label, float x, float y)
        {
            const float rowWidth = 661, rowHeight = 65;
            if (N(button) is not { } row)
                return;
            PlaceTick(around, row, x, y, rowWidth, rowHeight, x + 15, y + 11);
            // Falls back to the row's last child whose name begins with "span '" when no label is
            // named or the named one isn't found.
            Etiket((label != null ? N(label) : null) ?? LastCalled(row, "span '"), around, x + 76, y, 573, rowHeight, MiddleLeft);
        }
    }

    private static void HuntRecovery(UiWindow w, Entity page)
    {
        const float top = 174, step = 268;
        var around = w.Entity;
        // Order from the top decides the meaning: the first row becomes HP and the second MP. The
        // new places keep that order for the next run.
        var rows = ChildrenCalled(page, "div.kgn-rec").Where(static row => row.Name == "div.kgn-rec").OrderBy(row => Yer(row, around).Y).ToArray();
        for (var i = 0; i < Math.Min(rows.Length, 2); i++)
        {
            // The slots "17" and "19" are children of the page, not of the row, so they don't
            // follow it and are placed from the same y.
            var (kind, value, slot) = i == 0 ? ("hp", "RecoveryHp_str", "17") : ("mp", "RecoveryMp_str", "19");
            var y = top + i * step;
            Kutu(rows[i], around, HuntLeft, y, HuntRight - HuntLeft, 249);
            var head = rows[i].Child("div.kgn-rech");
            Kutu(head, around, 75, y + 14, 1306, HuntRow);
            Etiket(LastCalled(head, "b.gold"), around, 75, y + 14, 520, HuntRow, MiddleLeft);
            Cift(around, head?.Child(HuntPair), N($"btn_{kind}_recovery_on"), N($"btn_{kind}_recovery_off"), 1065, y + 14, ChoiceWidth, ChoiceWidth);

            Etiket(N($"txt_{kind}_oran_yazi"), around, 75, y + 106, 960, 46, MiddleLeft);
            Etiket(N(value), around, 1040, y + 106, 137, 46, MiddleRight);
            KutuCocuklu(N($"btn_{kind}_oran_azalt"), around, 75, y + 156, HuntButton, HuntButton);
            Kutu(N($"scr_{kind}_recovery_rate"), around, 156, y + 182, 940, 19);
            KutuCocuklu(N($"btn_{kind}_oran_artir"), around, 1106, y + 156, HuntButton, HuntButton);
            Kutu(page.Child(slot), around, 1258, y + 104, HuntSlot, HuntSlot);
        }

        Entity? N(string name) => Bul(page, name);
    }

    private static void HuntAssist(UiWindow w, Entity page)
    {
        const float top = 170, cards = 312, columnStep = 228.6f, rowStep = 212;
        const int columns = 6;
        var around = w.Entity;
        var row = Bul(page, "div.kgn-row");
        Kutu(row, around, HuntLeft, top, HuntRight - HuntLeft, HuntRow);
        Entity? label = LastCalled(row, "span.kgn-l"), note = LastCalled(row, "span.lab");
        // Without a label, 300 is held free for it, so that the pair still has a place to start.
        var width = label ? MathF.Ceiling(EnPayli(Yazi(label))) + 12 : 300;
        Etiket(label, around, HuntLeft, top, width, HuntRow, MiddleLeft);
        // width + 60 is the left edge, 52, plus the label and a gap of 8.
        Cift(around, LastCalled(row, HuntPair), Bul(page, "btn_assist_on"), Bul(page, "btn_assist_off"), width + 60, top, ChoiceWidth, ChoiceWidth);
        var needed = MathF.Ceiling(EnPayli(Yazi(note))) + 8;
        // The note stays in the row if label, pair (316), a gap of 24 and the note end by 1404: a
        // label of 300 leaves it 704. Otherwise it gets a line of its own from 254 to 298, between
        // the row, which ends at 248, and the cards at 312.
        if (width + 60 + 316 + 24 + needed <= HuntRight)
            Etiket(note, around, HuntRight - needed, top, needed, HuntRow, MiddleRight);
        else
            Etiket(note, around, HuntLeft, 254, HuntRight - HuntLeft, 44, MiddleLeft);

        var members = Bul(page, "div.kgn-ast");
        Kutu(members, around, HuntLeft, cards, HuntRight - HuntLeft, 424);
        // Not sorted by position, unlike the rows of the other pages: the order of the children
        // decides which card goes with which btn_party number.
        var found = ChildrenCalled(members, "div.kgn-astc");
        for (var i = 0; i < found.Count; i++)
        {
            const float cardWidth = 209;
            // Six to a line; the remainder gives the column and the whole-number division the
            // line. Card 7 comes to x = 281, y = 524, and the sixth column ends at 1195 + 209 =
            // 1404.
            var (x, y) = (MathF.Round(HuntLeft + columnStep * (i % columns)), cards + rowStep * (i / columns));
            Kutu(found[i], around, x, y, cardWidth, 194);
            // Centred in the card: (209 - 123) / 2 = 43.
            Kutu(found[i].Child("button.nvas"), around, x + 43, y, HuntSlot, HuntSlot);
            if (Bul(page, FormattableString.Invariant($"btn_party_{i + 1}")) is not { } tick)
                continue;
            // From here y is the top of the tick's strip, which fills the card's foot: 129 + 65 =
            // 194, the card's height.
            y += 129;
            PlaceTick(around, tick, x, y, cardWidth, 65, x + 16, y + 11);
            Etiket(LastCalled(tick, "span '"), around, x + 68, y, 133, 65, MiddleLeft);
        }
    }

    // A pair of buttons in its frame. In English: "pair".
    private static void Cift(Entity around, Entity? frame, Entity? on, Entity? off, float x, float y, float onWidth, float offWidth)
    {
        const float height = 64;
        // The 18 are 7 at the left, 4 between the buttons and 7 at the right. Callers that reckon
        // with a pair's width, such as PairWidth, depend on it.
        Kutu(frame, around, x, y, onWidth + offWidth + 18, HuntRow);
        KutuCocuklu(on, around, x + 7, y + 9, onWidth, height);
        KutuCocuklu(off, around, x + 11 + onWidth, y + 9, offWidth, height);
    }

    // The frames of pairs, as one reads them. In English: "pairs".
    private static List<Entity> Ciftler(Entity page, Entity around)
    {
        // Takes in the page's whole tree, so the depth of a frame doesn't matter, just its exact
        // name and place.
        var nodes = new List<Entity>();
        page.Tree(nodes);
        return [.. nodes.Where(static node => node.Name == HuntPair).OrderBy(node => Yer(node, around).Y).ThenBy(node => Yer(node, around).X)];
    }

    // In English: "label".
    private static void Etiket(Entity? node, Entity around, float x, float y, float width, float height, TextAlign align)
    {
        // A missing node is passed over, so callers hand in what they found without checking it.
        if (!node)
            return;
        MobilMetinKaydir.Coz(node.Get<GuiText>());
        Kutu(node, around, x, y, width, height);
        YaziAyar(node, align);
    }

    private static void PlaceTick(Entity around, Entity row, float x, float y, float width, float height, float boxX, float boxY)
    {
        const float box = 42;
        Kutu(row, around, x, y, width, height);
        // The child "kutu" gets the row's own box, while the square to tick goes to boxX and boxY,
        // which count from the window and not from the row.
        Kutu(row.Child("kutu"), around, x, y, width, height);
        Kutu(row.Child("span.box"), around, boxX, boxY, box, box);
    }

    /// <summary>
    /// Gives null when no child matches, which the callers pass on to Etiket or Cift.
    /// </summary>
    private static Entity? LastCalled(Entity? parent, string beginning) => ChildrenCalled(parent, beginning).LastOrDefault();
}
