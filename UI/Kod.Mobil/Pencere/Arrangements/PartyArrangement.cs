/*
 * Lays out the party's panel, which has a page of members and a page of scores. Arrange moves the
 * parts of the member rows, places the tabs, lets PartySummary fit the summary and the list, and
 * then sets the buttons, the level range and the score table. PartySummary must run before the row
 * of buttons, because it stores their top in s_PartiDugmeY. That field is static and so outlasts a
 * single call.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the party's panel.</summary>
internal static class PartyArrangement
{
    private const string MemberRow = "satir_uye", ScoreRow = "satir_pskor";
    private const float PartyLeft = 52, PartyRight = 757, PartyWidth = PartyRight - PartyLeft;

    private static readonly string[] s_partyTabs = ["tab_uyeler", "tab_skor"];
    private static readonly string[] s_partyButtons = ["btn_lider", "btn_cikar", "btn_ayril", "btn_dagit"];

    // How far below its row each part of a member begins.
    private static readonly (string Name, float Below)[] s_memberParts = [("txt_ad", 4), ("txt_sinif", 4), ("prg_hp", 48), ("prg_mp", 58)];

    // In English: "player", "player kills" and "damage".
    private static readonly string[] s_scoreCells = ["txt_ps_ad", "txt_ps_pk", "txt_ps_hasar"];
    /// <summary>
    /// Shares its index with s_scoreCells and s_scoreWidths, so a new column needs an entry in all
    /// three.
    /// </summary>
    private static readonly float[] s_scoreX = [65, 340, 560];
    private static readonly float[] s_scoreWidths = [260, 180, 184];

    // The top of the buttons, which the page of the score leaves as it is. In English: "party's buttons' y".
    private static float s_PartiDugmeY = 582;

    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        var members = Named(around, MemberRow);
        foreach (var row in members)
        {
            foreach (var (name, below) in s_memberParts)
            {
                // Positions grow upwards, so a distance below the row is negative. A part already
                // within 0.01 of its place is not written again.
                if (row.Child(name)?.Rect is { } part && Math.Abs(part.Pos.Y + below) > 0.01f)
                    part.Pos = part.Pos with { Y = -below };
            }
        }
        Row(s_partyTabs, 84, 8);
        // The list may stretch to the height of the root; the window's own height serves when
        // there is no root or it has no rect.
        PartySummary(around, w.Root?.Entity.Rect?.Rect.Height ?? w.Rect.Rect.Height);
        Say(around, "btn_lider", Dil("Make leader", "Lider yap"));
        Say(around, "btn_dagit", Dil("Disband", "Dağıt"));
        Row(s_partyButtons, s_PartiDugmeY, 10);
        var ranges = Bul(around, "grp_sv_0");
        Say(around, "grp_sv_0", Dil("Level range you can party with", "Parti kurabileceğin seviye aralığı"));
        Kutu(ranges, around, PartyLeft, 657, PartyWidth, 40);
        YaziAyar(ranges, MiddleLeft);
        members.ForEach(PartyMember);
        PartyScore(around);

        void Row(string[] names, float y, float gap)
        {
            // Buttons that are not found are left out, and the others share the whole width
            // between them.
            var buttons = names.Select(name => Bul(around, name)).Where(static button => button != null).ToArray();
            foreach (var button in buttons)
                Yazi(button)?.Wrap = false;
            Sekmeler(around, buttons, PartyLeft, PartyRight, y, 65, gap, 16);
        }
    }

    private static void PartySummary(Entity around, float height)
    {
        // With the summary hidden, s_PartiDugmeY keeps its last value, so the buttons stay where
        // they were.
        if (Bul(around, "grp_ozet") is not { Active: true } summary)
            return;
        const float top = 163, usualEnd = 566;
        var rule = Bul(around, "txt_kural");
        // The rule is as high as its wrapped text, but within 40 to 92; without a rule it takes no
        // room.
        var ruleHeight = rule ? Math.Clamp(YaziBoyu(Yazi(rule), PartyWidth, 8), 40, 92) : 0;
        Place(summary, top, ruleHeight + 46);
        var state = Bul(around, "txt_ozet");
        Place(state, top, 44);
        YaziAyar(state, MiddleLeft);
        Place(rule, top + 46, ruleHeight);
        rule?.Get<GuiText>()?.Align = TextAlign.Left | TextAlign.Top;

        // Without the ranges of levels the list has their room.
        var list = Bul(around, "lst_uye");
        var isLong = Bul(around, "grp_sv_0") is { Active: false } && list is { Active: true };
        // At a height of 800 the long list ends at 675 and the buttons start at 687. The usual end
        // of 566 puts them at 582, the field's first value.
        var end = isLong ? height - 125 : usualEnd;
        s_PartiDugmeY = end + (isLong ? 12 : 16);
        // The list starts 8 below the rule, as 163 + 46 + 8 = 217. A rule of 40 gives a list from
        // 257, and the subtraction keeps its end fixed.
        Place(list, ruleHeight + 217, end - ruleHeight - 217);

        void Place(Entity? node, float y, float high) => Kutu(node, around, PartyLeft, y, PartyWidth, high);
    }

    // A text that stretches with its row keeps its box.
    private static void PartyMember(Entity row)
    {
        if (row.Child("txt_ad")?.Rect is { } name && name.AnchorMin == name.AnchorMax)
        {
            // The position is that of the pivot, so this keeps the left edge 64 from the anchor
            // whatever the pivot: at 0.5 it is 224, for a span of 64 to 384.
            name.Pos = name.Pos with { X = name.Pivot.X * 320 + 64 };
            name.Size = name.Size with { X = 320 };
        }
        if (row.Child("txt_sinif")?.Rect is not { } job || job.AnchorMin != job.AnchorMax)
            return;
        // Replaces the height that Arrange set from s_memberParts. The top edge lies 10 below the
        // anchor for each pivot: a pivot of 1 gives -10, and 0 gives -46.
        job.Pos = new Vector2(job.Pivot.X * 296 + 394, -10 - (1 - job.Pivot.Y) * 36);
        job.Size = new Vector2(296, 36);
        YaziAyar(job.Entity, MiddleRight);
        job.Entity.Get<GuiText>()?.Overflow = TextOverflow.Ellipsis;
    }

    private static void PartyScore(Entity around)
    {
        const TextAlign centre = TextAlign.Center | TextAlign.Middle;
        if (Bul(around, "grp_skor_bas") is { } head)
        {
            var top = Yer(head, around).Y;
            // Take keeps a further heading from indexing past the end of the column arrays.
            foreach (var (column, caption) in ChildrenCalled(head, "span '").Take(s_scoreX.Length).Index())
                Cell(caption, column, top, 40);
        }
        around.Tree(s_BulListe);
        // FindAll makes a list of its own, so the shared s_BulListe can be emptied before the rows
        // are worked on.
        var rows = s_BulListe.FindAll(static node => node.Name.StartsWith(ScoreRow, StringComparison.Ordinal));
        s_BulListe.Clear();
        foreach (var row in rows)
        {
            foreach (var (column, name) in s_scoreCells.Index())
                Cell(Bul(row, name), column, Yer(row, around).Y, 44);
        }

        void Cell(Entity? cell, int column, float top, float height)
        {
            Kutu(cell, around, s_scoreX[column], top + 4, s_scoreWidths[column], height);
            YaziAyar(cell, column == 0 ? MiddleLeft : centre);
        }
    }
}
