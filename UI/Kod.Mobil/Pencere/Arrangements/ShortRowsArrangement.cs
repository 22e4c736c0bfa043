/*
 * Places the texts of four windows at fixed coordinates or by the boxes of their neighbours.
 * Arrange picks the method by the window's id, and each method looks its nodes up by name. Slot
 * captions are shared by the puppet market and the drops. Where a price or a balance can outgrow
 * its box, its text is measured and the space is taken from what stands left of it.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out windows of short rows: the puppet market, the market's list, drops and premiums.</summary>
internal static class ShortRowsArrangement
{
    internal const string PuppetMarket = "mobil_slave", MarketList = "mobil_auc", Drops = "mobil_loots", Premium = "mobil_premium";

    public static void Arrange(UiWindow w)
    {
        if (w.Id.Value == PuppetMarket)
            PlacePuppetMarket(w.Entity);
        else if (w.Id.Value == Drops)
            PlaceDrops(w.Entity);
        else if (w.Id.Value == Premium)
            PlacePremium(w.Entity);
        else
            PlaceMarketList(w);
    }

    private static void PlacePuppetMarket(Entity around)
    {
        Put("txt_sure", 74, 102, 350, 44, MiddleLeft);
        Put("txt_satilan", 430, 102, 304, 44, MiddleRight);
        PlaceSlotCaptions(around, "txt_yuva_durum_", CUIMobilKukla25.DURUM, 8, 28, 14, 24);
        if (Bul(around, "lst_gecmis") is { } sales)
        {
            // The list reaches down to 417 + 358 = 775, so the line with the total, 728 to 768,
            // lies over its lower end.
            Kutu(sales, around, 52, 417, 705, 358);
            foreach (var child in sales)
            {
                if (child.Name == "div")
                    Kutu(child, around, 75, 730, 660, 36);
                else if (child.Name.StartsWith("satir", StringComparison.Ordinal))
                    PlaceSale(around, child);
            }
        }
        Put("span 'Kasadaki toplam'", 75, 728, 400, 40, MiddleLeft);
        Put("txt_kasa", 480, 728, 255, 40, MiddleRight);
        Put("div.lab 'Satış geçmişi'", 75, 430, 660, 40, MiddleLeft);

        void Put(string name, float x, float y, float width, float height, TextAlign align) => PutText(Bul(around, name), around, x, y, width, height, align);
    }

    private static void PlaceDrops(Entity around)
    {
        PutText(Bul(around, "txt_canavar"), around, 55, 90, 430, 48, MiddleLeft);
        // Starts 10 after the name's box, which ends at 55 + 430 = 485.
        PutText(Bul(around, "txt_esya_sayisi"), around, 495, 90, 161, 48, MiddleRight);
        PlaceSlotCaptions(around, "txt_oran_", CUIMobilGanimet25.ORAN, 6, 30, 16, 26);
    }

    private static void PlacePremium(Entity around)
    {
        PutText(Bul(around, "txt_premium_tur"), around, 74, 108, 560, 48, MiddleLeft);
        PutText(Bul(around, "txt_premium_kalan"), around, 644, 108, 252, 48, MiddleRight);
    }

    private static void PlaceMarketList(UiWindow w)
    {
        var (around, middle) = (w.Entity, TextAlign.Center | TextAlign.Middle);
        MobilAcilirListe.Kur(w);
        if (Bul(around, "div.gold 'ZuREV'") is { } banner)
        {
            // Only the height and the vertical place are fixed; left edge and width stay as they
            // are. The two texts then share the 102: 64 for the first, 2 between them and 36 for
            // the second.
            var (x, width) = (Yer(banner, around).X, Yer(banner, around).Width);
            Kutu(banner, around, x, 60, width, 102);
            PutText(Bul(banner, "metin"), around, x, 60, width, 64, middle);
            PutText(Bul(banner, "div 'MÜZAYEDE'"), around, x, 126, width, 36, middle);
        }
        if (Bul(around, "div.inp") is { } frame && Bul(around, "txt_bakiye") is { } balance)
            PlaceBalance(around, frame, balance);
        List<Entity> nodes = [];
        // The rows are gathered before any price is moved. Without the list there are none, and
        // the loop does nothing.
        Bul(around, "lst_pazar")?.Tree(nodes);
        foreach (var row in nodes.Where(static node => node.Name.StartsWith("satir_pazar", StringComparison.Ordinal)))
            PlacePrice(around, row);
    }

    // A large price has a second line, for which the first one goes up.
    private static void PlacePrice(Entity around, Entity row)
    {
        const float firstLine = 54;
        if (Bul(row, "txt_fiyat") is not { } price || Yazi(Bul(row, "txt_fiyat_gb")) is not { } large)
            return;
        var (box, line) = (Yer(price, around), Yer(row, around));
        // The box starts at the row's top. It is 54 high if the second text has something in it,
        // else as high as the row, which centres a lone price if its text is aligned to the
        // middle.
        Kutu(price, around, box.X, line.Y, box.Width, large.Text.Length > 0 ? firstLine : line.Height);
    }

    // The frame grows to the left.
    private static void PlaceBalance(Entity around, Entity frame, Entity balance)
    {
        const float coin = 32, beforeCoin = 14, beforeLabel = 56, gap = 8, height = 44;
        var label = Bul(around, "span 'Bakiye'");
        var (box, labelWidth) = (Yer(frame, around), MathF.Ceiling(EnPayli(Yazi(label))) + gap);
        // Everything from the frame's left edge to its right one: a label of 70 and a balance of
        // 200 need 78 + 56 + 8 + 200 + 12 + 14 = 368. A change to one of the distances below has
        // to be made here too.
        var needed = labelWidth + beforeLabel + gap + MathF.Ceiling(EnPayli(Yazi(balance))) + 12 + beforeCoin;
        var (right, middle) = (box.X + box.Width, box.Y + box.Height / 2);
        // The right edge stays. A frame from 500 to 800 that needs 368 starts at 432, while one
        // that is wide enough keeps its left edge.
        var x = Math.Min(box.X, right - needed);
        Kutu(frame, around, x, box.Y, right - x, box.Height);
        Kutu(Bul(around, "span.coin"), around, x + beforeCoin, middle - coin / 2, coin, coin);
        PutText(label, around, x + beforeLabel, middle - height / 2, labelWidth, height, MiddleLeft);
        var amount = x + beforeLabel + gap + labelWidth;
        PutText(balance, around, amount, middle - height / 2, right - beforeCoin - amount, height, MiddleRight);
    }

    private static void PlaceSale(Entity around, Entity row)
    {
        const float height = 27;
        const float left = 75, width = 660, leastPrice = 155, gap = 5;
        var (top, price) = (Yer(row, around).Y, row.Child("txt_fiyat"));
        // A wide price takes its room from the item's name: 180.4 gives 181, so the name has 660 -
        // 5 - 181 = 474 and ends 5 before the price.
        var priceWidth = Math.Max(leastPrice, MathF.Ceiling(EnPayli(Yazi(price))));
        Kutu(row, around, left, top, width, height);
        PutText(row.Child("txt_esya"), around, left, top, width - gap - priceWidth, height, MiddleLeft);
        PutText(price, around, left + width - priceWidth, top, priceWidth, height, MiddleRight);
    }

    /// <summary>Puts captions below the first slots of a window, a little wider than those.</summary>
    private static void PlaceSlotCaptions(Entity around, string prefix, int count, float beyond, float height, float smallest, float largest)
    {
        for (var i = 0; i < count; i++)
        {
            // A caption without its slot, or a slot without its caption, is passed over, and the
            // others are still placed.
            if (Bul(around, prefix + Digits(i)) is not { } caption || Bul(around, "slot_" + Digits(i)) is not { } slot)
                continue;
            var box = Yer(slot, around);
            // With 8 beyond, a slot 80 wide gets a caption 96 wide that starts 8 further left, 2
            // below the slot.
            PutText(caption, around, box.X - beyond, box.Y + box.Height + 2, box.Width + 2 * beyond, height, TextAlign.Center | TextAlign.Middle);
            if (caption.Get<GuiText>() is not { } text)
                continue;
            FitBetween(text, smallest, largest);
            text.Overflow = TextOverflow.Overflow;
            text.Margins = text.Margins with { Y = -1, W = -1 }; // a line is a little higher than its letters
        }
    }
}
