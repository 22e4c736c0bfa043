/*
 * Places the parts of the character window, whose nodes are found by name and put at coordinates
 * of the window. Tabs arranges the row of tabs; State builds a StatePage, which goes through the
 * page section by section from the cards down to the resistances. Labels are measured first, and
 * their values get what is left of the room, so the columns follow the length of the texts. Pair
 * and Put do much of the placing for the sections.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the character window.</summary>
internal static class CharacterArrangement
{
    /// <summary>Lays out the tabs. The quests have a window of their own on phones.</summary>
    [Arranges("re_various_frame")]
    public static void Tabs(UiWindow w)
    {
        var around = w.Entity;
        if (Yazi(Bul(around, "btn_state")) is { } caption)
            caption.Text = Dil("Info", "Bilgi");
        if (Bul(around, "btn_tab_gorev") is { Active: true } quests)
            quests.Active = false;
        var tabs = Array.ConvertAll(["btn_state", "btn_knights", "btn_friends", "btn_title"], id => Bul(around, id));
        foreach (var tab in tabs)
        {
            if (Yazi(tab) is { } text)
                text.Wrap = false;
        }
        Sekmeler(around, tabs, 47, 681, 94, 65, 5, 14);
    }

    /// <summary>Lays out the page of values in four cards; a tap on a stat spends points.</summary>
    public static void State(UiWindow w, Entity page) => new StatePage(w.Entity, page).Arrange();

    /// <summary>
    /// Parts are looked up under page but placed relative to around, so the numbers here count from
    /// the window's corner.
    /// </summary>
    private readonly struct StatePage(Entity around, Entity page)
    {
        // The two columns, and the width of both together and of one.
        private const float Left = 66, Second = 369, Wide = 596, Half = 293, Row = 42;

        /// <summary>
        /// From top to bottom, with 6 between cards: 212 + 142 = 354, and the next starts at 360.
        /// The cards are matched to these by order.
        /// </summary>
        private static readonly (float Y, float Height)[] s_cards = [(212, 142), (360, 226), (592, 260), (858, 136)];
        private static readonly string[] s_stats = ["Strength", "Stamina", "Dexterity", "MagicAttack", "Intelligence"];
        private static readonly Color s_attack = new Color32(79, 179, 255);

        public void Arrange()
        {
            Cards();
            Put("Text_Id", 50, 160, 628, 48, TextAlign.Center | TextAlign.Middle);
            Who();
            Values();
            FreePoints();
            Stats();
            // Fills the place a sixth stat would have, in the right column and third row.
            KutuCocuklu(Bul(page, "btn_preset"), around, Second, 784, Half, 58);
            Resistances();
        }

        private void Cards()
        {
            // A lambda in a struct cannot use a parameter of the primary constructor, so it
            // captures this copy.
            var window = around;
            // Exact names only, sorted by where they stand now. The boxes run downward too, so a
            // second run pairs the same card with the same box; cards past the fourth are left
            // alone.
            var cards = ChildrenCalled(Bul(page, "Gorunum_alt"), "div.kp").Where(static card => card.Name == "div.kp").OrderBy(card => Yer(card, window).Y);
            foreach (var (card, (y, height)) in cards.Zip(s_cards))
                Kutu(card, around, 50, y, 628, height);
        }

        private void Who()
        {
            // One label width for both halves of the row, so the two values start at the same
            // offset.
            var first = LabelWidth("span 'Seviye'", "span 'Ulus'");
            Pair("span 'Seviye'", "Text_Level", Left, 220, first, Half);
            Pair("span 'Ulus'", "Text_Nation", Second, 220, first, Half);
            var second = LabelWidth("span 'Meslek'", "span 'Klan'");
            Pair("span 'Meslek'", "Text_Class", Left, 262, second, Wide);
            Pair("span 'Klan'", "txt_klan", Left, 304, second, Wide);
        }

        private void Values()
        {
            ReadOnlySpan<(string Label, string Value)> rows =
            [
                ("span 'Saldırı · Savunm'", "Text_AP"), ("span 'Can'", "Text_HP"), ("span 'Mana'", "Text_MP"), ("span 'Tecrübe'", "Text_Exp"), ("span 'Savaş Puanı'", "Text_RealmPoint"),
            ];
            var width = 0f;
            foreach (var (label, _) in rows)
                width = Math.Max(width, LabelWidth(label));
            for (var i = 0; i < rows.Length; i++)
                Pair(rows[i].Label, rows[i].Value, Left, 368 + Row * i, width, Wide);
            if (Yazi(Bul(page, rows[0].Label)) is { } attack)
                attack.Color = s_attack;
        }

        private void FreePoints()
        {
            const string label = "span 'Stat Puanı'", reset = "btn_stat_sifirla";
            var width = LabelWidth(label);
            Put(label, Left, 600, width, 54, MiddleLeft);
            Kutu(Bul(page, "zemin:Text_BonusPoint"), around, Left + width, 604, 110, 46);
            Kutu(Bul(page, "Text_BonusPoint"), around, Left + width, 604, 110, 46);
            // The button is as wide as its caption plus 36 and ends at the right edge of the
            // columns, 66 + 596 = 662: a caption of 120 gives a width of 156, starting at 506.
            var button = MathF.Ceiling(EnPayli(Yazi(Bul(page, reset)))) + 36;
            KutuCocuklu(Bul(page, reset), around, Left + Wide - button, 602, button, 50);
            TakeTouches(Bul(page, reset), 12, 25, 12, 3);
        }

        private void Stats()
        {
            const float row = 62, plus = 58, beyond = 16;
            var label = LabelWidth([.. s_stats.Select(static stat => "Title_" + stat)]);
            // Label and value together take 227; with 8 between, the button at x + 235 ends at the
            // column's 293. A label of 100 leaves 127 for the value.
            var value = Half - label - plus - 8;
            for (var i = 0; i < s_stats.Length; i++)
            {
                var (x, y) = (i % 2 == 0 ? Left : Second, 658 + row * (i / 2));
                Put("Title_" + s_stats[i], x, y, label, row, MiddleLeft);
                Kutu(Bul(page, "zemin:Text_" + s_stats[i]), around, x + label, y + 10, value, 42);
                Put("Text_" + s_stats[i], x + label, y + 10, value, 42, TextAlign.Center | TextAlign.Middle);
                KutuCocuklu(Bul(page, "Btn_" + s_stats[i]), around, x + 235, y + 2, plus, plus);
                // The lambda needs its own copy: a for loop has one i, which would be 5 by the
                // time of a tap.
                var (stat, area) = (i, $"mobil_stat_dokun_{i}");
                DokunAlan(page, around, area, x, y, 231, row, () => CUIMobilStat25.Open25(stat));

                // Above the first ones, below the last one and beside the window's edge there is room.
                var (above, below) = (i == 0 ? beyond : i == 1 ? 3 : 0, i == s_stats.Length - 1 ? beyond : 0);
                TakeTouches(page.Child(area), 0, above, 0, below);
                // The button starts 2 below the row's top and ends 2 above its bottom, which the
                // extra 2 make up for. The second stat reaches up to 655, just where the reset
                // button's touch room ends (602 + 50 + 3).
                TakeTouches(Bul(page, "Btn_" + s_stats[i]), 2, above + 2, x == Left ? 5 : beyond + 2, below + 2);
            }
        }

        private void Resistances()
        {
            Put("div.ksec 'Dirençler'", Left, 864, Wide, 40, MiddleLeft);
            ReadOnlySpan<(string Label, string Value)> rows =
                [("span 'Ateş'", "Text_RegistFire"), ("span 'Zehir'", "Text_RegistPoison"), ("span 'Buz'", "Text_RegistIce"), ("span 'Şimşek'", "Text_RegistLightR")];
            var width = 0f;
            foreach (var (label, _) in rows)
                width = Math.Max(width, LabelWidth(label));
            for (var i = 0; i < rows.Length; i++)
                Pair(rows[i].Label, rows[i].Value, i % 2 == 0 ? Left : Second, 904 + Row * (i / 2), width, Half);
        }

        // The widest of some labels.
        private float LabelWidth(params ReadOnlySpan<string> labels)
        {
            var widest = 0f;
            foreach (var label in labels)
                widest = Math.Max(widest, EnPayli(Yazi(Bul(page, label))));
            // Rounded up with 10 to spare: 83.2 gives 94.
            return MathF.Ceiling(widest) + 10;
        }

        // A label, and on its plate the value that has the rest of the room.
        private void Pair(string label, string value, float x, float y, float width, float room)
        {
            Put(label, x, y, width, Row, MiddleLeft);
            // The plate and the value share one box, 3 in from the row's top and bottom.
            Kutu(Bul(page, "zemin:" + value), around, x + width, y + 3, room - width, Row - 6);
            Put(value, x + width, y + 3, room - width, Row - 6, TextAlign.Center | TextAlign.Middle);
        }

        private void Put(string name, float x, float y, float width, float height, TextAlign align)
        {
            var node = Bul(page, name);
            Kutu(node, around, x, y, width, height);
            YaziAyar(node, align);
        }
    }
}
