/*
 * Lays out two rows of money in the storage window, the stored money with the page buttons above
 * and the carried money with the bag's caption below. Arrange runs again whenever the contents
 * change, so each step must give the same result when repeated. It first decides whether the
 * window is the system inventory, which gets another title and shows no stored money or gold
 * buttons, and then places both rows through its local functions Line and Beside.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the warehouse, the clan bank and the system inventory, which has no money: the rows of money and pages.</summary>
internal static class StorageArrangement
{
    [Arranges("re_warehouse", Watched = true)]
    public static void Arrange(UiWindow w)
    {
        const float left = 52, right = 708, stored = 476, carried = 567, height = 48, coin = 32;
        var around = w.Entity;
        var isSystem = w is PortBridgeWindow { Port: CUIWareHouseDlg { m_bSistem79: true } };
        Entity? upper = Bul(around, "div.kwh-row"), lower = Bul(around, "div.kwh-row2");
        var storedCoins = Bul(upper, "div.nvcoin");
        if (isSystem)
            TitleSystem(around);
        // The flag is passed in both cases, so a later run with the other kind of storage brings
        // these parts back.
        foreach (var ofMoney in (ReadOnlySpan<Entity?>)[storedCoins, Bul(around, "string_wareitem_name"), Bul(around, "btn_gold"), Bul(around, "btn_gold_warehouse")])
            GorunurYap(ofMoney, !isSystem);

        Kutu(storedCoins, around, left, stored, 240, height);
        // The coin is 32 high in a row of 48, hence 8 below the row's top of 476.
        Kutu(Bul(storedCoins, "span.coin"), around, 58, 484, coin, coin);
        Line("string_wareitem_name", 92, stored, 194, height, MiddleRight); // as wide as the most that a storage can hold
        Beside("btn_page_up", 298);
        Line("string_page", 358, stored, 92, height, TextAlign.Center | TextAlign.Middle);
        Beside("btn_page_down", 452);

        var caption = Bul(lower, "span.lab 'Envanter · dokun'");
        var words = isSystem ? Dil("Bag", "Çanta") : Dil("Bag · tap to store", "Çanta · dokun, koy");
        if (Yazi(caption) is { } text && text.Text != words)
            text.Text = words;
        // Without the carried money there is no width to share out, so the caption has its words
        // by now but keeps its place.
        if (Bul(lower, "div.nvcoin") is not { } coins || Bul(around, "string_item_name") is not { } money)
            return;
        // The box grows leftwards from 708 with the amount. A text of 100 gives a width of 170 and
        // x = 538, the coin at 552, the amount from 590 to 700, and the caption from 52 to 526, 12
        // short of the box.
        var width = MathF.Ceiling(EnPayli(Yazi(money))) + 70;
        var x = right - width;
        Kutu(coins, around, x, carried, width, height);
        Kutu(Bul(coins, "span.coin"), around, x + 14, 575, coin, coin);
        Line("string_item_name", x + 52, 569, width - 60, 44, MiddleRight);
        Kutu(caption, around, left, 569, x - 64, 44);
        YaziAyar(caption, MiddleLeft);

        void Line(string name, float x, float y, float width, float height, TextAlign align)
        {
            var node = Bul(around, name);
            Kutu(node, around, x, y, width, height);
            YaziAyar(node, align);
        }

        void Beside(string name, float x)
        {
            if (Bul(around, name) is not { } button)
                return;
            // Only x changes; the button keeps its height and size, and children that cover it
            // move along.
            var box = Yer(button, around);
            KutuCocuklu(button, around, x, box.Y, box.Width, box.Height);
        }
    }

    private static void TitleSystem(Entity around)
    {
        List<GuiText> texts = [];
        around.All(texts, inactive: true);
        var title = Dil("System Inventory", "Sistem Envanteri");
        foreach (var text in texts)
        {
            if (text.Name == "metin" && text.Entity.Parent?.Name.StartsWith("h2", StringComparison.Ordinal) == true && text.Text != title)
                text.Text = title;
        }
    }
}
