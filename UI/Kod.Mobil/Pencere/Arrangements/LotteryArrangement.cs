/*
 * Stacks the draw, the tickets and the prizes down the left column and puts the list of
 * participants beside them. Arrange works from top to bottom: the end of each block, read from the
 * Yigin stack or returned by PlaceTickets, gives the start of the next, so the blocks can't change
 * their order. A frame gets its box only after its contents are placed, since they decide its
 * height. The prizes and the participants take what is left down to a common floor.
 */
using System.Numerics;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the lottery: the draw and the tickets in frames at the left, and who takes part at the right.</summary>
internal static class LotteryArrangement
{
    [Arranges("mobil_lucky", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        // The frames end at 55 + 579 = 634, which leaves 22 before the list at 656. What stands in
        // them runs from 78 to 612, so it keeps 22 or 23 from either side.
        const float frameLeft = 55, frameWidth = 579, frameTop = 97, list = 656, listWidth = 420, heading = 40;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var around = w.Entity;
        List<Entity> nodes = [];
        around.Tree(nodes);
        // Both frames bear the same name, so only their height tells them apart: the upper one is
        // for the draw, the next for the tickets. The order is fixed here, before any box moves,
        // and the layout keeps it for a later call.
        Entity[] frames = [.. nodes.Where(static node => node.Name == "div.sink").OrderBy(node => Yer(node, around).Y)];

        var draw = new Yigin(around, frameTop + 12, DrawLeft, DrawWidth, 8)
            .Yazi(Bul(around, "txt_cekilis_ad"), OneLineNote, 60, middle)
            .Yazi(Bul(around, "txt_cekilis_bilgi"), OneLineNote, 190, middle)
            .Yazi(Bul(around, "txt_cekilis_bitis"), OneLineNote, 100, middle);
        var top = draw.y + 4;
        Kutu(frames.ElementAtOrDefault(0), around, frameLeft, frameTop, frameWidth, top - frameTop);
        top += 14;

        var bottom = PlaceTickets(around, top + 12) + 4;
        Kutu(frames.ElementAtOrDefault(1), around, frameLeft, top, frameWidth, bottom - top);

        // In a window 800 high the floor is 752. If the tickets end at 600, the prizes run from
        // 614 to 752; if they end at 650, only 88 would be left, so they take their least height
        // of 120 and pass the floor.
        var floor = w.Rect.Rect.Height - 48;
        top = bottom + 14;
        var (prizes, caption) = (Bul(around, "txt_odul"), Bul(around, "div.lab 'Ödül'"));
        Kutu(prizes, around, frameLeft, top, frameWidth, Math.Max(120, floor - top));
        Kutu(caption, around, DrawLeft, top + 12, DrawWidth, heading);
        YaziAyar(caption, MiddleLeft);
        MobilCekilisOdul.Kur(prizes?.Rect, Yazi(caption));

        var (count, box) = (Bul(around, "txt_katilimci_sayisi"), Bul(around, "lst_katilimci"));
        Kutu(count, around, list, frameTop, listWidth, heading);
        YaziAyar(count, MiddleLeft);
        // Starts at 97 + 40 + 4 = 141, below the count, and ends exactly on the floor.
        Kutu(box, around, list, frameTop + heading + 4, listWidth, floor - frameTop - heading - 4);
        MobilKaydirmaliYazi.Kur(box?.Rect, Bul(around, "txt_katilimci")?.Rect);
        // Other designs tell who has won before, which nobody sends.
        foreach (var name in (ReadOnlySpan<string>)["div.lab 'Önceki kazananla'", "txt_onceki_kazananlar"])
            Bul(around, name)?.Active = false;
    }

    private const float DrawLeft = 78, DrawWidth = 534;

    // Gives the top of what comes below.
    private static float PlaceTickets(Entity around, float top)
    {
        // The row of fewer, count and more runs from 207 to 483 with 4 between its parts, so its
        // middle is 345, that of the column (78 + 534 / 2). The count is 66 high and stands 6
        // lower, which centres it on the buttons of 78.
        const float button = 78, buy = 71;
        const TextAlign middle = TextAlign.Center | TextAlign.Middle;
        var stack = new Yigin(around, top, DrawLeft, DrawWidth, 8).Yazi(Bul(around, "txt_biletlerim"), 40, 80, middle);
        Entity? fewer = Bul(around, "btn_azalt"), more = Bul(around, "btn_artir"), count = Bul(around, "txt_adet");
        KutuCocuklu(fewer, around, 207, stack.y, button, button);
        Kutu(count, around, 289, stack.y + 6, 112, 66);
        YaziAyar(count, middle);
        KutuCocuklu(more, around, 405, stack.y, button, button);
        MobilPasifSoluk.Kur(fewer?.Rect);
        MobilPasifSoluk.Kur(more?.Rect);
        // The row above was placed without the stack, which must therefore be moved past it by
        // hand, or the price would cover the buttons.
        stack.Bosluk(button + 8).Yazi(Bul(around, "txt_tutar"), 40, 80, middle);
        // Without a button to buy, the block ends below the price and the prizes move up.
        if (Bul(around, "btn_bilet_al") is not { } ticket)
            return stack.y;
        KutuCocuklu(ticket, around, DrawLeft, stack.y, DrawWidth, buy);
        CentreCaption(ticket, DrawWidth, buy);
        MobilPasifSoluk.Kur(ticket.Rect);
        return stack.y + buy + 8;
    }

    // The sign and the words of a button stand in its middle together.
    private static void CentreCaption(Entity button, float width, float height)
    {
        const float sign = 37, gap = 12, widest = 400;
        if (button.Child("metin") is not { } caption || caption.Get<GuiText>() is not { } text)
            return;
        // Sign, gap and words are centred as one. For words of 201 in a button of 534, 534 - 201 -
        // 37 - 12 leaves 284, so the sign starts at 142 and the words at 191, with 142 free behind
        // them.
        var words = MathF.Ceiling(text.Preferred(text.Text, widest, height).X) + 4;
        var left = MathF.Round((width - words - sign - gap) / 2);
        Put(button.Child("img.kosv")?.Rect, left, -(height - sign) / 2, new Vector2(sign));
        Put(caption.Rect, left + sign + gap, 0, new Vector2(words, height));
        text.Align = TextAlign.Left | TextAlign.Midline;
        MobilYaziSerbest.Kur(caption);

        static void Put(RectNode? rect, float x, float y, Vector2 size)
        {
            if (!rect)
                return;
            // The position counts from the anchors and the pivot, so these are set to the top left
            // first; from there downwards is negative, hence the minus for the sign's y.
            rect.Pivot = rect.AnchorMin = rect.AnchorMax = s_topLeft;
            (rect.Pos, rect.Size) = (new Vector2(x, y), size);
        }
    }
}
