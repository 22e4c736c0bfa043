/*
 * Narrows the command menu to a fixed width and cuts its height to just below the lowest active
 * command. Arrange finds the rows by name and drops those the window lacks, measures them, hangs
 * the window from the top, sizes it, then places the head and title. Last come the icons:
 * ExchangeIcons swaps pictures between two rows, and CommandRow gives each row its frame, icon and
 * caption. Rows keep the vertical place and height they already have; only their left edge and
 * width are set.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the menu of commands, and ends it below the last one.</summary>
internal static class CommandMenuArrangement
{
    private const string StallsButton = "btn_kukla_pazari", PartySearch = "btn_parti_ara", ForumButton = "btn_forum";

    // In English: "store", "open a stall", "puppet market", "search a party", "settings", "support" and "forum".
    private static readonly string[] s_commands = ["btn_magaza", "btn_pazar_ac", StallsButton, PartySearch, "btn_ayarlar", "btn_destek", ForumButton];

    [Arranges("mobil_cmd")]
    public static void Arrange(UiWindow w)
    {
        const float width = 430, belowLast = 40, headHeight = 97;
        var around = w.Entity;
        var rows = s_commands.Select(name => Bul(around, name)).OfType<Entity>().ToArray();
        var height = w.Rect.Rect.Height;
        // The check comes first because Max throws on an empty sequence. The height can only
        // shrink: with the lowest active row ending at 600, a window of 800 becomes 640, and one
        // of 620 stays as it is.
        if (Array.Exists(rows, static row => row.Active))
            height = Math.Min(height, rows.Where(static row => row.Active).Max(row => Yer(row, around).Max.Y) + belowLast);
        HangBelowTop(w);
        PencereBoyut(w, width, height);
        Kutu(Bul(around, "once"), around, 0, 0, width, height);
        Kutu(Bul(around, "div.w-head"), around, 26, 0, width - 52, headHeight);
        if (Bul(around, "h2 'KOMUTLAR'") is { } title && Yer(title, around) is var box)
            KutuCocuklu(title, around, MathF.Round((width - box.Width) / 2), box.Y, box.Width, box.Height);
        ExchangeIcons(around);
        foreach (var row in rows)
            CommandRow(row, around);
    }

    // The menu belongs below the buttons at the top, wherever its design has it.
    private static void HangBelowTop(UiWindow w)
    {
        const float top = 252, tolerance = 0.5f;
        // An anchor already at the top within half a unit is left alone, so a repeated pass does
        // not have the window placed again.
        if (w.Root is not { } root || root.Entity.Get<MobilRefAnchor>() is not { } anchor || (anchor.dikey == MobilRefDikey.Ust && Math.Abs(anchor.uzaklik.Y - top) <= tolerance))
            return;
        anchor.dikey = MobilRefDikey.Ust;
        anchor.uzaklik = anchor.uzaklik with { Y = top };
        root.designSize = default; // has the window placed anew
    }

    // Some designs have the picture of the stalls on the search for a party.
    private static void ExchangeIcons(Entity around)
    {
        const string stalls = "btn_02", party = "btn_00__normal";
        // The swap runs only while the search row shows the stalls' picture. Once that row has its
        // own sprite the name no longer matches, so later passes change nothing.
        if (CommandIcon(Bul(around, StallsButton)) is not { } stallsIcon || CommandIcon(Bul(around, PartySearch)) is not { Sprite: { } shown } partyIcon
            || !shown.Name.StartsWith(stalls, StringComparison.Ordinal))
            return;
        stallsIcon.Sprite = shown;
        // If the party sprite can't be found the row keeps its picture, and the next pass tries
        // again.
        partyIcon.Sprite = SpriteBul(party) ?? shown;
    }

    private static GuiImage? CommandIcon(Entity? row) => Bul(Bul(row, "span.koi"), "img")?.Get<GuiImage>();

    private static void CommandRow(Entity row, Entity around)
    {
        const float left = 40, width = 350, margin = 9, leastIcon = 24, largerIcon = 1.4f;
        var (y, height) = (Yer(row, around).Y, Yer(row, around).Height);
        // The icon fills the row's height less both margins: a row of 60 gives 42, while one of 30
        // would give 12 and is raised to 24.
        var icon = Math.Max(leastIcon, height - 2 * margin);
        Kutu(row, around, left, y, width, height);
        Kutu(Bul(row, "cerceve"), around, left, y, width, height);
        Kutu(Bul(row, "span.koi"), around, left + margin, y + margin, icon, icon);
        if (CommandIcon(row)?.Entity is { } picture)
        {
            Kutu(picture, around, left + margin, y + margin, icon, icon);
            // The scale is written for every row, so only the forum's picture stands enlarged,
            // whatever scale a row had before.
            picture.LocalScale = row.Name == ForumButton ? new Vector3(largerIcon, largerIcon, 1) : Vector3.One;
        }
        var caption = Bul(row, "metin");
        // The icon's size cancels out at the right edge: with an icon of 42 the caption runs from
        // 105 for 273 units, and it ends at 378 for any other icon too.
        Kutu(caption, around, icon + 63, y, 315 - icon, height);
        YaziAyar(caption, MiddleLeft);
    }
}
