/*
 * Lays out the window of a box in the window's own coordinates: frame and title plate behind, then
 * twenty item cells, the detail text, the pager and two buttons. Arrange drives it all, and order
 * matters where parts overlap, since each ToFront puts its part over those moved before. The count
 * of filled cells, the detail text and whether there are pages are read from
 * COffline2622RightExchange at each run. Nodes that the layout makes itself are looked up by name
 * first, so a further run reuses them and only refreshes them.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the window that opens a box of the bag.</summary>
internal static class BoxOpeningArrangement
{
    /// <summary>
    /// Twenty cells in five columns make four rows. The five cells after them, item_21 to item_25,
    /// are turned off.
    /// </summary>
    private const int BoxCells = 20, BoxColumns = 5, HiddenBoxCells = 5;
    private const string BoxFrame = "mobil_kutu_cerceve", BoxPlate = "mobil_kutu_plaka", BoxGround = "mobil_kutu_ayrinti_zemin", BoxDetails = "mobil_kutu_ayrinti";

    private static readonly Color s_detailGround = new(0.1f, 0.115f, 0.09f), s_detailText = new(0.86f, 0.92f, 0.8f), s_boxTitle = new(1, 0.953f, 0.784f);

    public static void Arrange(UiWindow w)
    {
        const float pages = 406, buttons = 442;
        var (around, size) = (w.Entity, w.Rect.Rect.Size);
        GroundWithin(w, 6);
        var behind = around.Child(Background) ?? around;
        Kutu(Framed(behind, BoxFrame, "fr_pop", 1), around, 0, 0, size.X, size.Y);
        if (Bul(around, "txt_title") is { } title)
        {
            Kutu(Framed(behind, BoxPlate, "pl_std", 2), around, 20, 4, size.X - 40, 44);
            PlaceBoxTitle(title, around, size.X);
        }
        PlaceBoxCells(around, size.X);
        ShowBoxDetails(around, size.X);
        // Comes after ShowBoxDetails, which moves the detail ground and text to the front; done
        // earlier, the selection group would end up behind them.
        ToFront(Bul(around, "grp_selected"));

        Entity? earlier = Bul(around, "btn_down"), page = Bul(around, "page"), later = Bul(around, "btn_next");
        foreach (var part in new[] { earlier, page, later })
            GorunurYap(part, COffline2622RightExchange.MobilSayfaVar25);
        var middle = size.X / 2;
        KutuCocuklu(earlier, around, middle - 70, pages, 28, 28);
        Kutu(page, around, middle - 36, pages, 72, 28);
        YaziAyar(page, TextAlign.Center | TextAlign.Middle);
        KutuCocuklu(later, around, middle + 42, pages, 28, 28);
        // The added touch room goes left, top, right, bottom. It grows away from the page number,
        // and up to 396 and down to 438, between the details that end at 393 and the buttons that
        // start at 442.
        TakeTouches(earlier, 12, 10, 0, 4);
        TakeTouches(later, 0, 10, 12, 4);

        var left = MathF.Round((size.X - 264) / 2);
        BoxButton(Bul(around, "btn_exchange"), left);
        BoxButton(Bul(around, "btn_close"), left + 144);

        void BoxButton(Entity? button, float x)
        {
            const float width = 120, height = 36;
            KutuCocuklu(button, around, x, buttons, width, height);
            foreach (var caption in ChildrenCalled(button, ""))
            {
                if (caption.Get<GuiText>() is null)
                    continue;
                Kutu(caption, around, x, buttons, width, height);
                YaziAyar(caption, TextAlign.Center | TextAlign.Middle);
            }
        }
    }

    private static void PlaceBoxTitle(Entity title, Entity around, float width)
    {
        const float smallest = 10, atLeast = 18;
        Kutu(title, around, 36, 10, width - 72, 44);
        YaziAyar(title, TextAlign.Center | TextAlign.Middle);
        MobilYaziSerbest.Kur(title); // it fits itself
        if (Yazi(title) is not { } text)
            return;
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
        // The range is taken only before AutoSize is first set, so a later run does not derive it
        // from a size already fitted. A size of 14 gives 10 to 18, one of 22 gives 10 to 22.
        if (!text.AutoSize)
            (text.AutoMin, text.AutoMax) = (smallest, Math.Max(text.Size, atLeast));
        text.AutoSize = true;
        text.Color = s_boxTitle;
    }

    // As many columns and rows as are filled stand in the middle.
    private static void PlaceBoxCells(Entity around, float width)
    {
        const float step = 64, cell = 52, inset = 4, rowsTop = 62;
        var count = COffline2622RightExchange.MobilAdet25;
        var columns = Math.Clamp(count, 1, BoxColumns);
        // Rounds up to whole rows and keeps at least one: 7 filled give (7 + 4) / 5 = 2, none
        // gives 1, and 20 or more give 4.
        var rows = Math.Max(1, (Math.Clamp(count, 0, BoxCells) + BoxColumns - 1) / BoxColumns);
        var left = MathF.Round((width - (cell * columns + (step - cell) * (columns - 1))) / 2);
        // Half a step down for each row that is not filled: two rows start at 2 * 64 / 2 + 62 =
        // 126, four at 62.
        var top = (BoxCells / BoxColumns - rows) * step / 2 + rowsTop;
        // Each of the twenty cells gets a place, filled or not. With three filled, the fourth and
        // fifth stand right of the centred group.
        for (var k = 0; k < BoxCells; k++)
        {
            var (x, y) = (left + step * (k % BoxColumns), top + step * (k / BoxColumns));
            var item = Bul(around, $"item_{k + 1}");
            KutuCocuklu(item, around, x, y, cell, cell);
            PlaceBoxSlot(Bul(item, "img_slotbg"), around, x, y, cell);
            Kutu(Bul(item, "area_slot"), around, x + inset, y + inset, cell - 2 * inset, cell - 2 * inset);
            foreach (var below in (ReadOnlySpan<string>)["percent_", "count_"])
            {
                var figure = Bul(around, $"{below}{k + 1}");
                Kutu(figure, around, x - 6, y + 50, 64, 12);
                YaziAyar(figure, TextAlign.Center | TextAlign.Middle);
            }
        }
        for (var k = 1; k <= HiddenBoxCells; k++)
            GorunurYap(Bul(around, $"item_{BoxCells + k}"), false);
        GorunurYap(Bul(around, "click_area"), false);
    }

    private static void PlaceBoxSlot(Entity? slot, Entity around, float x, float y, float size)
    {
        if (!slot)
            return;
        Kutu(slot, around, x, y, size, size);
        slot.Active = true;
        // Once the sprite is in place, mode and colour are left alone. If it cannot be found, the
        // old picture stays, though the slot has been made active.
        if (slot.Get<GuiImage>() is not { } image || SpriteBul("cell") is not { } sprite || image.Sprite == sprite)
            return;
        image.Sprite = sprite;
        image.Mode = GuiDraw.Simple;
        image.Color = Color.White;
        image.Enabled = true;
    }

    private static void ShowBoxDetails(Entity around, float width)
    {
        var ground = around.Child(BoxGround);
        if (ground == null)
        {
            ground = new Entity(BoxGround, around, rect: true);
            var image = ground.Add<GuiImage>();
            image.Color = s_detailGround;
            image.Hits = false;
        }
        Kutu(ground, around, 18, 322, width - 36, 71);
        ToFront(ground);

        var details = around.Child(BoxDetails);
        if (details == null)
        {
            details = new Entity(BoxDetails, around, rect: true);
            var written = details.Add<GuiText>();
            // The font is borrowed from the title when the node is made; without a title the text
            // keeps the font it starts with.
            if (Yazi(Bul(around, "txt_title")) is { } title)
                written.Font = title.Font;
            written.Hits = written.Rich = written.ControlCodes = false;
            written.Wrap = true;
            written.Overflow = TextOverflow.Truncate;
            written.Align = TextAlign.Left | TextAlign.Top;
            written.Color = s_detailText;
            details.Add<MobilKutuAyrinti>();
        }
        Kutu(details, around, 28, 327, width - 56, 61);
        ToFront(details);
        var text = details.Get<GuiText>()!;
        text.Text = COffline2622RightExchange.MobilAyrinti25;
        FitBetween(text, 9, 14);
    }

    // A picture behind the window's parts, off while the sprite is not loaded.
    private static Entity Framed(Entity parent, string name, string sprite, int index)
    {
        var node = parent.Child(name);
        if (node == null)
        {
            node = new Entity(name, parent, rect: true);
            var made = node.Add<GuiImage>();
            made.Hits = false;
            made.Mode = GuiDraw.Sliced;
        }
        var image = node.Get<GuiImage>()!;
        // Looked up again at each run as long as it is missing, so a sprite that loads late
        // appears at the next layout.
        if (!image.Sprite)
            image.Sprite = SpriteBul(sprite);
        image.Enabled = image.Sprite;
        // Clamped to the last place there is: in a parent with two children, index 2 becomes 1.
        node.SiblingIndex = Math.Min(index, parent.ChildCount - 1);
        return node;
    }
}
