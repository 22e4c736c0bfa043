/*
 * Arranges the windows of a clan: its main window, the warning on leaving, the alliance list and
 * the question for a name. In the main window PlaceMembers takes the columns from the outer edges
 * of the headings and gives them to each row of members. For the alliance, NameColumns shortens
 * the headings and PlaceAllianceCommands spreads the commands over the window's width, with all
 * but the first two shown only while their buttons are active.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the windows of clans.</summary>
internal static class ClanArrangement
{
    private const float MemberTextHeight = 44;

    // Role, member, level, class and status.
    private static readonly string[] s_memberLabels = ["span 'Rol'", "span 'Üye'", "span 'Sv.'", "span 'Sınıf'", "span 'Durum'"];
    private static readonly string[] s_memberCells = ["text_duty", "text_character", "text_level", "text_memo", "text_last_access"];
    /// <summary>
    /// Labels, cells and shares go together by index, and the shares add up to 1, so the columns
    /// fill the span of the headings.
    /// </summary>
    private static readonly float[] s_memberShares = [0.14f, 0.24f, 0.08f, 0.38f, 0.16f];

    /// <summary>Lays out the clan's head, its commands, and the table of members.</summary>
    public static void Clan(UiWindow w)
    {
        var around = w.Entity;
        PlaceLine(Bul(around, "text_clan_name"), around, 191, 98, 900, 52);
        PlaceLine(Bul(around, "text_clan_grade"), around, 191, 150, 900, 42);
        if (Bul(around, "title_notice") is { } title)
            PlaceNotice(around, title);
        if (Bul(around, "btn_klan_bankasi") is { } bank)
            PlaceClanBank(around, bank);
        if (CGameProcedure.s_pProcMain?.m_pUIClan25 is { } clan)
            Bul(around, "tab_derece")?.Get<MobilRefAction>()?.SekmeGorunum(clan.m_iMobilSekme25 == CUIClanWindow25.GradesTab);
        KlanDugmeleri(w);
        PlaceMembers(around);
    }

    /// <summary>Has a finger scroll the members.</summary>
    [OnOpening("re_clan_window")]
    public static void Members(UiWindow w)
    {
        const float rowHeight = 73;
        MobilSatirSurukle.Kur<CUIClanWindow25>(w, rowHeight, static (clan, rows) => clan.ScrollMembers(rows));
    }

    /// <summary>Has the warning before a clan is left wrap.</summary>
    public static void Leaving(UiWindow w)
    {
        if (Bul(w.Entity, "base_warning_metin11") is { } warning)
        {
            if (warning.Get<GuiText>() is { } text)
                FreeText(text, 9, 13.5f, TextAlign.Left | TextAlign.Top);
            Kutu(warning, w.Entity, 63, 130, 300, 30);
        }
        if (Bul(w.Entity, "mobil_metin_surukle") is { Active: true } handle)
            handle.Active = false;
    }

    /// <summary>Names the columns of an alliance, and puts its commands above the list.</summary>
    public static void Alliance(UiWindow w)
    {
        NameColumns(w.Entity);
        PlaceAllianceCommands(w);
        GroundWithin(w, 12);
    }

    /// <summary>Lays out the question for a new clan's name.</summary>
    [Arranges("re_creat_clan")]
    public static void Founding(UiWindow w)
    {
        GroundWithin(w, 10);
        NameOnce(w, "btn_yes", new RectF(52, 130, 116, 38), Dil("OK", "Tamam"));
        NameOnce(w, "btn_no", new RectF(189, 130, 116, 38), Dil("Cancel", "İptal"));
        // Moved only while its width is off from 220 by more than half a unit, so a further run
        // leaves a placed field alone.
        if (Bul(w.Entity, "Edit_Clan") is { } field && Math.Abs(Yer(field, w.Entity).Width - 220) > 0.5f)
            KutuCocuklu(field, w.Entity, 68, 98, 220, 28);
    }

    private static void PlaceNotice(Entity around, Entity title)
    {
        var width = MathF.Ceiling(EnPayli(Yazi(title))) + 8;
        PlaceLine(title, around, 70, 300, width, 47);
        ToFront(title);
        // Starts 10 after the title and ends at 1388 whatever the title's width: a width of 112
        // gives a start of 192 and a width of 1196.
        PlaceLine(Bul(around, "text_notice"), around, width + 80, 297, 1388 - width - 80, 53);
    }

    private static void PlaceClanBank(Entity around, Entity bank)
    {
        const float right = 1404, top = 105, height = 65;
        var caption = Bul(bank, "metin");
        // The right edge stays at 1404 and the button grows to the left. The caption starts 54 in,
        // after the icon, and ends 8 before the edge: 150 of text give a width of 240 and a left
        // of 1164.
        var width = MathF.Ceiling(EnPayli(Yazi(caption))) + 90;
        var left = right - width;
        Kutu(bank, around, left, top, width, height);
        Kutu(Bul(bank, "cerceve"), around, left, top, width, height);
        Kutu(Bul(bank, "svg"), around, left + 18, 123, 29, 29);
        Kutu(caption, around, left + 54, top, width - 62, height);
        YaziAyar(caption, TextAlign.Center | TextAlign.Middle);
    }

    private static void PlaceMembers(Entity around)
    {
        // OfType drops headings that were not found, so a shorter array means that one is missing.
        var labels = s_memberLabels.Select(name => Bul(around, name)).OfType<Entity>().ToArray();
        if (labels.Length < s_memberLabels.Length)
            return; // rows without headings stand as they were drawn
        var (from, last) = (Yer(labels[0], around).X, Yer(labels[^1], around));
        // Shares out the span from the left edge of the first heading to the right edge of the
        // last. A span of 1000 gives widths of 140, 240, 80, 380 and 160.
        var widths = Array.ConvertAll(s_memberShares, share => MathF.Round((last.X + last.Width - from) * share));
        var columns = new float[widths.Length];
        for (var i = 0; i < widths.Length; i++)
        {
            columns[i] = i == 0 ? from : columns[i - 1] + widths[i - 1];
            // The label is moved here but its row is not, so measuring from the row gives the same
            // top at each run.
            var top = labels[i].Parent is { Rect: not null } row ? Yer(row, around).Y + 4 : Yer(labels[i], around).Y;
            PlaceLine(labels[i], around, columns[i], top, widths[i], 40);
        }
        List<Entity> nodes = [];
        around.Tree(nodes);
        foreach (var row in nodes.Where(static node => node.Name.StartsWith("grp_member_list_", StringComparison.Ordinal)))
        {
            var box = Yer(row, around);
            // Centres the text in the row: in one 73 high it starts 14.5 down. The 8 taken off
            // keep the columns apart.
            for (var i = 0; i < s_memberCells.Length; i++)
                PlaceLine(Bul(row, s_memberCells[i]), around, columns[i], box.Y + (box.Height - MemberTextHeight) / 2, widths[i] - 8, MemberTextHeight);
        }
    }

    private static void NameColumns(Entity around)
    {
        List<GuiText> texts = [];
        around.All(texts, inactive: true);
        foreach (var text in texts)
        {
            // Both languages are matched, as the text may stand in either. Once renamed it matches
            // neither, so a second run leaves it alone.
            if (text.Text is "Karakter adı" or "Character name")
                text.Text = Dil("Member", "Üye");
            else if (text.Text is "Konum" or "Position")
                text.Text = Dil("Role", "Rol");
            else if (text.Text.StartsWith("Sıra", StringComparison.Ordinal) || text.Text.StartsWith("Rank", StringComparison.Ordinal))
                (text.Overflow, text.Wrap) = (TextOverflow.Overflow, false);
        }
    }

    private static void PlaceAllianceCommands(UiWindow w)
    {
        const float side = 40, gap = 10, above = 58, height = 44;
        var around = w.Entity;
        if (Bul(around, "scrollbar_list_yukari") is not { } up || Bul(around, "btn_knights") is not { } clan)
            return;
        // These two hold a slot even if the refresh button is missing; the others join only while
        // active, from left to right in the order of the Add calls.
        List<(Entity? Button, string Caption)> commands = [(clan, Dil("Clan", "Klan")), (Bul(around, "btn_knights_refresh"), Dil("Refresh", "Yenile"))];
        Add("btn_ally_teklif", Dil("Offer alliance", "İttifak teklif et"));
        Add("btn_knights_leave", Dil("Leave alliance", "İttifaktan ayrıl"));
        Add("btn_knights_remove", Dil("Remove clan", "Klanı çıkar"));
        Add("btn_knights_notice", Dil("Write notice", "Duyuru yaz"));
        // The slots share the width evenly: 1000 wide with four commands gives (1000 - 80 - 30) /
        // 4 = 222.5.
        var (top, width) = (Yer(up, around).Y - above, (w.Rect.Rect.Width - 2 * side - (commands.Count - 1) * gap) / commands.Count);
        for (var i = 0; i < commands.Count; i++)
        {
            if (commands[i].Button is not { } button)
                continue;
            var (x, now) = (side + i * (width + gap), Yer(button, around));
            // Spares a button that already has its caption, left edge and width. A change in the
            // number of commands alters the widths, so the buttons are then laid out again.
            var stands = button.Child(CaptionName)?.Get<GuiText>()?.Text == commands[i].Caption && Math.Abs(now.X - x) <= 1 && Math.Abs(now.Width - width) <= 1;
            if (!stands)
                YazisizDugme(w, button, x, top, width, height, commands[i].Caption);
        }

        void Add(string name, string caption)
        {
            if (Bul(around, name) is { Active: true } button)
                commands.Add((button, caption));
        }
    }
}
