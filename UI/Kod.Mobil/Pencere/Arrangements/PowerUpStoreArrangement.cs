/*
 * Arranges the store window in one pass: product cards, balances, tabs, campaign banners,
 * additions and basket. StoreBalances has to run before the tabs, because the room for tabs and
 * search is measured from the place it gives the first balance's frame. It also makes the frame
 * and text of the second currency by cloning the first, and finds them by name on later runs. The
 * right edge of the balances is remembered for each window entity, so that running Arrange again
 * does not move them.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the power-up store: its cards, the balances and the basket.</summary>
internal static class PowerUpStoreArrangement
{
    private const int MostCards = 12;
    /// <summary>
    /// Both frames are sized for this amount and not for the current one, so their width does not
    /// jump when a balance changes.
    /// </summary>
    private const string SecondFrame = "div.inp_tl82", SecondBalance = "txt_tl82", LargestBalance = "9.999.999";

    private static readonly string[] s_storeTabs = ["btn_tab_yeni", "btn_tab_onerilen", "btn_tab_etkinlik", "btn_tab_premium", "btn_tab_sepet"];

    // Where the balances of each store end at the right. In English: "balance's right edge".
    private static readonly ConditionalWeakTable<Entity, StrongBox<float>> _bakiyeSag82 = [];

    public static void Arrange(UiWindow w)
    {
        const float gap = 16, beforeSearch = 12, lastTabEnd = 1120, tabGap = 7, beyondRow = 20;
        var around = w.Entity;
        for (var card = 0; card < MostCards; card++)
            StoreCard(around, card);
        StoreBalances(around);

        var tabs = s_storeTabs.Select(name => Bul(around, name)).ToArray();
        foreach (var tab in tabs)
        {
            if (Yazi(tab) is { } caption)
                caption.Wrap = false;
        }
        // Only X, Y and height of this row are used, so the fallback for a missing first tab can
        // have no width.
        var row = tabs[0] is { } first ? Yer(first, around) : new RectF(58, 91, 0, 65);
        var frame = Bul(around, "div.inp");
        var balance = frame != null ? Yer(frame, around) : new RectF(1600, 0, 0, 0);
        // The search gets what is left after tabs ending at 1120, between 240 and 440. With the
        // balance at 1500 it is 352 wide; at 1300 only 152 is left, so it takes 240 and the tabs
        // must end at 1032.
        var search = Math.Clamp(balance.X - gap - lastTabEnd - beforeSearch, 240, 440);
        Sekmeler(around, tabs, row.X, Math.Min(balance.X - gap - search - beforeSearch, lastTabEnd), row.Y, row.Height, tabGap, 14);
        // Each tab reaches half of the gap, 3.5, towards its neighbour, so the touch areas meet
        // without overlapping. The first one has room for 16 on its left.
        foreach (var tab in tabs)
            TakeTouches(tab, tab == tabs[0] ? gap : tabGap / 2, beyondRow, tabGap / 2, beyondRow);

        Afis(Bul(around, "kampanya_1"));
        var second = Bul(around, "kampanya_2");
        Afis(second);
        var additions = MobilMagazaEk.Kur(w);
        if (Bul(around, "div.lab 'Haftanın en çok '") is { Active: true } caption2)
            caption2.Active = false;
        var column = second != null ? Yer(second, around) : new RectF(58, 449, 582, 194);
        // Without a frame, balance is only the fallback place, so the additions are not placed by
        // it.
        if (frame != null)
            additions?.Yerlestir(balance, new RectF(column.X, column.Y + column.Height + 24, column.Width, 78), search);
        StoreBasket(around);
    }

    private static void StoreCard(Entity around, int number)
    {
        const float icon = 78, side = 16, priceTop = 222, priceHeight = 42, aboveButton = 48, nameTop = 128, nameHeight = 90, nameAbovePrice = 92;
        // Arrange tries twelve numbers; one without a card ends here.
        if (Bul(around, Name("kart_")) is not { } card)
            return;
        if (Bul(card, "div.tipic") is { } holder)
        {
            var place = Yer(holder, around);
            var (x, y) = (place.X + place.Width / 2 - icon / 2, place.Y + place.Height / 2 - icon / 2);
            var picture = Bul(card, Name("img_urun_"));
            // The picture and the nodes around it share one square of 78, centred in the holder.
            foreach (var node in (ReadOnlySpan<Entity?>)[Bul(holder, "span.koi"), picture, Bul(picture, "kutu")])
                Kutu(node, around, x, y, icon, icon);
        }
        var box = Yer(card, around);
        var price = box.Y + priceTop;
        // The price stands 222 below the card's top, or 48 above the buy button if that is higher.
        // A button 250 below the top puts the price at 202.
        if (Bul(card, Name("btn_satin_al_")) is { } buy)
            price = Math.Min(price, Yer(buy, around).Y - aboveButton);
        var middle = TextAlign.Center | TextAlign.Middle;
        var name = Bul(card, Name("txt_urun_ad_"));
        // The name gives way in the same manner: for a price at 202 it starts at 110 instead of
        // 128 and ends at 200, just above the price.
        Kutu(name, around, box.X + side, Math.Min(box.Y + nameTop, price - nameAbovePrice), box.Width - 2 * side, nameHeight);
        YaziAyar(name, middle);
        if (Yazi(name) is { } text)
            text.Wrap = true;
        var cost = Bul(card, Name("txt_urun_fiyat_"));
        Kutu(cost, around, box.X + side, price, box.Width - 2 * side, priceHeight);
        YaziAyar(cost, middle);

        string Name(string beginning) => string.Create(CultureInfo.InvariantCulture, $"{beginning}{number}");
    }

    // Both currencies side by side, with the button for more at the right end.
    private static void StoreBalances(Entity around)
    {
        const float between = 10, inset = 16, textHeight = 48, button = 52, beforeButton = 8, end = 6;
        if (Bul(around, "txt_elmas") is not { } balance || Bul(around, "btn_elmas_yukle") is not { } more || Bul(around, "div.inp") is not { } frame)
            return;
        var box = Yer(frame, around);
        // The edge is measured once for each entity, and the weak table does not keep the entity
        // alive. Measured again it would creep left: after a run the outermost thing is the
        // button, which ends 6 before the edge.
        if (!_bakiyeSag82.TryGetValue(around, out var right))
            _bakiyeSag82.Add(around, right = new StrongBox<float>(Math.Max(box.Max.X, Yer(more, around).Max.X)));
        if (around.Child(SecondFrame) is not { } secondFrame)
        {
            secondFrame = frame.Clone(around, SecondFrame);
            // Only the ground of the frame is wanted, so the copied children go. The loop relies
            // on Destroy lowering ChildCount at once.
            while (secondFrame.ChildCount > 0)
                secondFrame.ChildAt(0).Destroy();
        }
        if (around.Child(SecondBalance) is not { } second)
        {
            second = balance.Clone(around, SecondBalance);
            List<Component> behaviours = [];
            second.All(behaviours, inactive: true);
            // The copy keeps its text but loses its other components, which would otherwise go on
            // acting on it as on the first balance. Components of its children stay.
            foreach (var behaviour in behaviours.Where(behaviour => behaviour.Entity == second && behaviour is not GuiText))
                behaviour.Destroy();
        }
        if (Bul(frame, "span.coin") is { Active: true } coin)
            coin.Active = false;

        var width = Yazi(balance) is { } text ? Needed(text, "TC : ") + 2 * inset : 260;
        // The second frame also holds the button for more: a text of 150 needs 150 + 16 + 8 + 52 +
        // 6 = 232.
        var secondWidth = Yazi(second) is { } text2 ? Needed(text2, "TL : ") + inset + beforeButton + button + end : 320;
        var left = right.Value - secondWidth;
        var middle = box.Y + box.Height / 2 - textHeight / 2;
        Kutu(frame, around, left - between - width, box.Y, width, box.Height);
        Kutu(balance, around, left - between - width + inset, middle, width - 2 * inset, textHeight);
        YaziAyar(balance, MiddleLeft);
        Kutu(secondFrame, around, left, box.Y, secondWidth, box.Height);
        Kutu(second, around, left + inset, middle, secondWidth - inset - beforeButton - button - end, textHeight);
        if (second.Get<GuiText>() is { } amount)
        {
            amount.Align = TextAlign.Left | TextAlign.Midline;
            amount.Text = MobilMagazaEk.TlYazi82();
        }
        Kutu(more, around, left + secondWidth - button - end, box.Y + (box.Height - button) / 2, button, button);
        // The copied ground comes right after the first frame, and then the second amount and the
        // button go to the front, so that it does not cover them.
        secondFrame.SiblingIndex = frame.SiblingIndex + 1;
        ToFront(second);
        ToFront(more);

        static float Needed(GuiText text, string currency) => MathF.Ceiling(text.Preferred(currency + LargestBalance, Endless, Endless).X);
    }

    private static void StoreBasket(Entity around)
    {
        const float gap = 16, footerHeight = 65, rowText = 44, priceWidth = 300;
        const float aboveButton = 12, belowButton = 11; // to the middle between two rows' buttons
        if (Bul(around, "grp_sepet") is not { ActiveInTree: true } basket)
            return;
        var box = Yer(basket, around);
        var rows = ChildrenCalled(basket, "sepet_satir");
        // The footer follows the lowest active row: rows ending at 300 and 420 put it at 436.
        // Appending the basket's own top keeps Max from failing on an empty basket.
        var footer = rows.Where(static row => row.Active).Select(row => Yer(row, around).Max.Y).Append(box.Y).Max() + gap;
        // The second test for the exact name leaves out children whose names only contain or begin
        // with it.
        foreach (var ground in ChildrenCalled(basket, "div").Where(static child => child.Name == "div"))
        {
            Kutu(ground, around, box.X, footer, box.Width, footerHeight);
            if (Bul(ground, "b 'Toplam:'") is { Active: true } label)
                label.Active = false;
        }
        var buy = Bul(basket, "btn_sepet_al");
        MobilPasifSoluk.Kur(buy?.Rect);
        // A caption of 150 gives 198, so the least width of 260 holds; one of 240 gives 288.
        // Without a button the width is 0 and the total gets that room.
        var width = buy == null ? 0 : Math.Max((Yazi(buy) is { } caption ? MathF.Ceiling(EnPayli(caption)) : 220) + 48, 260);
        KutuCocuklu(buy, around, box.Max.X - width, footer, width, footerHeight);
        TakeTouches(buy, gap, gap / 2, gap, 2 * gap);
        var total = Bul(basket, "txt_sepet_toplam");
        // The total ends 24 before the buy button: 20 at the left and 24 at the right make the 44.
        Kutu(total, around, box.X + 20, footer + 8, box.Width - width - 44, 49);
        YaziAyar(total, MiddleRight);
        if (total?.Get<GuiText>() is { } sum)
            sum.Overflow = TextOverflow.Overflow;

        foreach (var row in rows)
        {
            var place = Yer(row, around);
            var button = Bul(row, "btn_sepet_cikar_0");
            TakeTouches(button, gap, aboveButton, gap, belowButton);
            // Price and name are measured back from the remove button, or from 200 before the
            // row's end if there is none.
            var remove = button != null ? Yer(button, around).X : place.Max.X - 200;
            var top = place.Y + (place.Height - rowText) / 2;
            var price = Bul(row, "txt_sepet_fiyat_0");
            Kutu(price, around, remove - gap - priceWidth, top, priceWidth, rowText);
            YaziAyar(price, MiddleRight);
            var name = Bul(row, "txt_sepet_ad_0");
            // 348 is the price's 300 and three gaps of 16: before the name, between name and
            // price, and before the button.
            Kutu(name, around, place.X + gap, top, remove - place.X - 348, rowText);
            YaziAyar(name, MiddleLeft);
        }
    }
}
