/*
 * Places the parts of the player's stall window, and the questions for a count and a price inside
 * it, in design pixels. Arrange runs when the window opens: it hides one heading, places the line
 * of worth and the bag's heading, and leaves what is below to PlaceBelowBag, which measures from
 * the bag's first cell, a0, and makes the window higher if its buttons would not fit. Count and
 * Price are entries of their own that Arrange does not call; each gets the question's object and
 * places its parts relative to the window.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out what sets up the player's stall: its slots above, the bag below.</summary>
internal static class StallArrangement
{
    private const int StallSlots = 12, FirstExtraCell = 21, FirstBagCount = 200;

    /// <summary>Lays out what the stall brings, the bag's last row, the puppet's switch and the buttons.</summary>
    [Arranges("re_tradeinventory")]
    public static void Arrange(UiWindow w)
    {
        var around = w.Entity;
        MobilPazarSurukle.Kur(w);
        if (Bul(around, "div.lab 'Satılık eşyaları'") is { Active: true } heading)
            heading.Active = false;
        PlaceWorth(around);
        var bag = Bul(around, "div.lab 'Envanter'");
        Kutu(bag, around, 52, 429, 705, 40);
        YaziAyar(bag, MiddleLeft);
        // Without a0 there is nothing to measure from, so the switch, the extra row and the
        // buttons then keep the places they have.
        if (Bul(around, "a0") is { } first)
            PlaceBelowBag(w, first);
        MobilUstKatman.Kur(w, [
            .. Enumerable.Range(FirstBagCount, BagCells).Select(Digits),
            .. Enumerable.Range(0, StallSlots).Select(static slot => "st" + Digits(slot)),
        ]);
    }

    private static void PlaceWorth(Entity around)
    {
        const float left = 123, top = 365, height = 44, right = 731;
        if (Bul(around, "span.lab 'Seçili eşya fiya'") is not { } label || Bul(around, "text_sell_money") is not { } money)
            return;
        // The label is as wide as its text, and the money takes the rest of the line up to 731.
        // With a text of 200 the label runs from 123 to 331 and the money from 341 to 731, which
        // leaves 10 between them.
        var width = MathF.Ceiling(EnPayli(Yazi(label))) + 8;
        Kutu(label, around, left, top, width, height);
        YaziAyar(label, MiddleLeft);
        Kutu(money, around, width + 133, top, right - (width + 133), height);
        YaziAyar(money, MiddleRight);
    }

    private static void PlaceBelowBag(UiWindow w, Entity first)
    {
        const float switchTop = 404, switchWidth = 705, switchHeight = 52, buttonsTop = 468, belowButtons = 144, wide = 300;
        var around = w.Entity;
        var cell = Yer(first, around);
        MobilKuklaTik.Kur(w, cell.X, cell.Y + switchTop, switchWidth, switchHeight);
        var top = cell.Y + buttonsTop;
        // The window only grows, never shrinks, and half a pixel of rounding does not count. With
        // a0 at 480 the buttons start at 948 and the window must be 1092 high.
        if (top + belowButtons > w.Rect.Rect.Height + 0.5f)
            PencereBoyut(w, w.Rect.Rect.Width, top + belowButtons);
        PlaceExtraRow(around, cell, first.Get<GuiImage>());

        List<Entity> nodes = [];
        around.Tree(nodes);
        // The questions have buttons of the same names, but Count and Price make theirs 200 and
        // 289 wide, so the width keeps them out of this row.
        foreach (var button in nodes.Where(static node => node.Name is "btn_ok" or "btn_cancel" && node.Rect!.Rect.Width > wide))
        {
            var box = Yer(button, around);
            // Only the height at which a button stands changes; one that is already there within
            // half a pixel is left alone.
            if (Math.Abs(box.Y - top) > 0.5f)
                KutuCocuklu(button, around, box.X, top, box.Width, box.Height);
        }
    }

    // A design may have three rows of the bag's four.
    private static void PlaceExtraRow(Entity around, RectF first, GuiImage? look)
    {
        const float below = 302, step = 102;
        for (var i = FirstExtraCell; i < BagCells; i++)
        {
            if (Bul(around, "a" + Digits(i)) is not { } cell)
                continue;
            if (!cell.Active)
                cell.Active = true;
            // The row continues from a0 in steps of 102: a23 stands 204 to the right of it and 302
            // below.
            Kutu(cell, around, first.X + (i - FirstExtraCell) * step, first.Y + below, first.Width, first.Height);
            var image = cell.GetOrAdd<GuiImage>();
            // A cell takes the whole look of a0 only while its sprite differs, so a cell that
            // already has that sprite keeps its own colour and mode.
            if (look && image.Sprite != look.Sprite)
            {
                image.Sprite = look.Sprite;
                image.Mode = look.Mode;
                image.Color = look.Color;
                image.Hits = look.Hits;
            }
            image.Enabled = true;
        }
    }

    /// <summary>Lays out the question for how many of a thing, in the middle of the stall's window.</summary>
    public static void Count(UiWindow w, Entity box)
    {
        const float width = 552, height = 260;
        var around = w.Entity;
        var size = w.Rect.Rect.Size;
        // Centred and rounded to whole pixels: in a window of 760 by 1100 the box starts at 104,
        // 420.
        var (x, y) = (MathF.Round((size.X - width) / 2), MathF.Round((size.Y - height) / 2));
        Ustte(box);
        Kutu(box, around, x, y, width, height);
        AltZemin(box);
        Kutu(Bul(box, "resim0"), around, x, y, width, height);
        var title = Bul(box, "text_title");
        Kutu(title, around, x + 20, y + 22, 512, 48);
        YaziAyar(title, TextAlign.Center | TextAlign.Middle);
        if (Bul(box, "edit_count") is { } field)
        {
            Kutu(field, around, x + 76, y + 84, 400, 58);
            foreach (var child in field)
                Stretch(child, child.Get<GuiText>() == null ? 0 : 10);
            if (Yazi(field) is { } typed)
                typed.Align = TextAlign.Left | TextAlign.Midline;
        }
        // Both buttons are 200 wide and stand 56 from the box's sides, with 40 between them.
        YazisizDugme(w, Bul(box, "btn_ok"), x + 56, y + 170, 200, 64, Dil("OK", "Tamam"));
        YazisizDugme(w, Bul(box, "btn_cancel"), x + 296, y + 170, 200, 64, Dil("Cancel", "İptal"));
    }

    /// <summary>Lays out the question for a price where it stands.</summary>
    public static void Price(UiWindow w, Entity box)
    {
        var around = w.Entity;
        Ustte(box);
        var own = Yer(box, around);
        // Unlike Count, this keeps the box where it is and only moves its parts. The column starts
        // 26 inside; the buttons below fill 26 to 315 and 331 to 620 of the box.
        var (x, y) = (own.X + 26, own.Y);
        List<GuiText> texts = [];
        box.All(texts, inactive: true);
        if (texts.Find(static text => text.Name.StartsWith("div '", StringComparison.Ordinal)) is { } caption)
        {
            MobilMetinKaydir.Coz(caption);
            caption.Wrap = true;
            caption.Overflow = TextOverflow.Overflow;
            caption.Align = TextAlign.Center | TextAlign.Middle;
            Kutu(caption.Entity, around, x, y + 38, 595, 76);
        }
        if (Bul(box, "edit_money") is { } field)
        {
            Kutu(field, around, x, y + 118, 595, 62);
            foreach (var child in field)
            {
                // Children that are switched off keep their shape here, whereas Count stretches
                // them too.
                if (child.Active)
                    Stretch(child, 6);
            }
        }
        KutuCocuklu(Bul(box, "btn_ok"), around, x, y + 196, 289, 65);
        KutuCocuklu(Bul(box, "btn_cancel"), around, own.X + 331, y + 196, 289, 65);
    }

    private static void Stretch(Entity child, float side)
    {
        if (child.Rect is not { } rect)
            return;
        rect.Fill(new Vector2(side, 0));
    }
}
